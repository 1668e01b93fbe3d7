#pragma once

#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

// Watches the window of the PC variant: when it fills the screen or becomes a window again, everybody who
// left an action here hears of it.
class WindowScreenModeChecker : public Component {
public:
    // A key keeps its action while the owner lives.
    void AddChangeScreenModeEvent(const std::string& key, Referable* owner, std::function<void()> action);

    void OnFrame() override;
    void OnApplicationQuit() override { _screenModeChangeDic.clear(); }

private:
    struct Action {
        Ref<Referable> owner;
        std::function<void()> run;
    };

    bool _isInit = false;
    bool _isFullScreen = false;
    OrderedMap<std::string, Action> _screenModeChangeDic;
};
