#pragma once

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>

class CanvasGroup;

// An overlay that covers everything while something loads, without the screen manager.
class LoadingCanvas final : public Component {
public:
    // The first callback runs when everything is covered, the other one when the load has ended.
    void LoadingStart(std::function<void()> loadStartCallBack, std::function<void()> loadEndCallBack);
    void LoadEnd(std::function<void()> loadEndCallBack = {});

    FIELDS(LoadingCanvas, _canvasGroup, _obj)

private:
    Routine FadeIn();
    Routine FadeOut();

    Ref<CanvasGroup> _canvasGroup;
    Ref<Object> _obj;
    Event<> _loadStart;
    Event<> _loadEnd;
    RoutineSlot _fade;
};
