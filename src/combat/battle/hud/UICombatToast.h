#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec2.hpp>

#include <deque>
#include <optional>
#include <string>

class Animator;
class ExTMPUI;
class RectTransform;

// The strip in which a battle shows its messages, one after another. Its animator has the states "Show" and
// "Hide", and says when each has ended.
class UICombatToast : public Component {
public:
    Ref<Animator> _animator;
    Ref<RectTransform> _rect;  // the strip, below this object
    Ref<ExTMPUI> _tmp;
    float _toastDisplayTime = 2;
    FIELDS(UICombatToast, _animator, _rect, _tmp, _toastDisplayTime)

    // A time of 0 is the usual one. The time of the latest request holds for those that wait, too.
    void ToastMessage(const std::string& text, float displayTime);
    void ToastMessageId(const std::string& stringId, float displayTime);
    // The same, and from now on the strip moves in the heroes' time.
    void Init(const std::string& stringId, float displayTime);
    // The next message follows.
    void ForceEndEvent();

    void ShowAnimationEndEvent();
    void HideAnimationEvent();
    void TestToast() { ToastMessage("Test", 0); }
    OPTIONAL_OPERATIONS(UICombatToast, ShowAnimationEndEvent, HideAnimationEvent, TestToast)

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowNext();
    Routine WaitHide();

    std::deque<std::string> _toastQueue;
    float _localDisplayTime = 0;
    std::optional<glm::vec2> _initSize;
    bool _isShow = false;
    bool _isEnd = false;
    bool _init = false;
    RoutineSlot _waitHide;
};
