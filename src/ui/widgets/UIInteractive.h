#pragma once

#include "engine/base/Fields.h"
#include "engine/object/CallEvent.h"
#include "engine/object/Object.h"

#include <memory>

class UIStack;

// For a panel that opens over its screen. The back key closes it before the screen, and the screen opens
// without it the next time. A panel that `_needWait`s keeps the keys off instead, until it says that it may
// be closed.
//
// A wait that is broken off leaves the keys off until they are next reset.
class UIInteractive final : public Component {
public:
    // From now on the back key closes the panel. The second also gives the keys back, whoever has taken them.
    void ActiveEscInteraction();
    void InitInputCount();
    // Begins another wait, and breaks one off.
    void DisableEscInteraction();
    void RefreshEscInteraction();

    // Hides the panel if it was ever shown.
    void Close();

    void OnEnabled() override;
    void OnDisabled() override;

    CallEvent<> _closeCallback;
    FIELDS(UIInteractive, _needWait, _closeCallback)
    OPTIONAL_FIELDS(UIInteractive, _target)
    OPTIONAL_OPERATIONS(UIInteractive, ActiveEscInteraction, InitInputCount, DisableEscInteraction,
                        RefreshEscInteraction)

private:
    Routine Wait();

    Ref<Object> _target;  // none: its own object
    bool _needWait = false;
    std::shared_ptr<UIStack> _uiStack;
    bool _isWait = false;
    bool _isAdd = false;
    RoutineSlot _wait;
};
