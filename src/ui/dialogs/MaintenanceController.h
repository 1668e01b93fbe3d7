#pragma once

#include "core/consts/Screen.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

class AlertInfo;
class UITextMover;

// Tells the player about the server's maintenance, above all screens: before it by a notice that runs over
// the screen, and when it begins, by an alert.
class MaintenanceController final : public Component {
public:
    using Action = std::function<void()>;

    void Init();
    // Before the player is in the game, on the title, there is no such notice.
    void ShowTextMover(const std::string& message);
    void ShowAert(Consts::PopupButtonType buttonType, const std::string& message, bool isShowExit,
                  const std::string& title = {}, Action onClikcOk = {}, Action onClikcCancle = {},
                  Action onClickClose = {});

    FIELDS(MaintenanceController, _uiTextMover, _alertInfo)

private:
    Ref<UITextMover> _uiTextMover;
    Ref<AlertInfo> _alertInfo;
};
