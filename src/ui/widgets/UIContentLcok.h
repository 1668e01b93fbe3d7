#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>

// Covers the button of a content that the player has not reached yet; a click on the cover says what is
// missing. It stands beside that button and looks at its lock whenever it is shown.
class UIContentLcok : public Component {
public:
    std::string TID;  // of a row of the Lock table; without one the content is open

    // A non-empty id takes the place of `TID`.
    void ContentStateUpdate(const std::string& lockTid = {});
    void UpdateContentIsOpen(bool isOpen);
    bool IsOpen() const { return _isOpen; }
    bool IsCovered() const { return _lockBtn && _lockBtn->ActiveInHierarchy(); }
    Object* LockBtn() const { return _lockBtn; }

    // Runs after the cover has said why.
    void AddClickAction(std::function<void()> action) { _closeAction = std::move(action); }
    virtual void OnClickLockObject();

    void OnEnabled() override { ContentStateUpdate(); }

    FIELDS(UIContentLcok, TID, _lockBtn)
    OPTIONAL_OPERATIONS(UIContentLcok, OnClickLockObject)

protected:
    Ref<Object> _lockBtn;  // the cover
    bool _isOpen = false;

private:
    std::function<void()> _closeAction;
};
