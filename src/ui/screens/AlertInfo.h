#pragma once

#include "core/consts/Screen.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

class ExTMPUI;
class UIPopupAlert;

// A panel that asks or tells the player something: title, message, OK, and where wanted cancel and a close
// button. The alert pop-up has one for each size. A screen that has one of its own fills it directly; its
// buttons then run the given actions and leave the panel open, or close it when there is none.
class AlertInfo final : public Component {
public:
    using Action = std::function<void()>;

    void Show(UIPopupAlert& popup);
    void Show(Consts::PopupButtonType buttonType, const std::string& message, bool isShowExit,
              const std::string& popupTitle = {}, Action onClickOk = {}, Action onClickCancel = {},
              Action onClickClose = {}, Action onClickExit = {}, bool isUseDimdClose = true);
    void Close() { SetActive(false); }

    void OnClickOk();
    void OnClickCancel();
    void OnClickExit();
    void OnClickClose();  // the dim background

    FIELDS(AlertInfo, _title, _message, _ok, _cancel)
    OPTIONAL_FIELDS(AlertInfo, _exit)
    OPERATIONS(AlertInfo, OnClickOk, OnClickCancel, OnClickExit, OnClickClose)

private:
    void Run(const Action& action);
    void ShowCancel(Consts::PopupButtonType buttonType, const std::string& text);

    Ref<ExTMPUI> _title;
    Ref<ExTMPUI> _message;
    Ref<ExTMPUI> _ok;  // the captions of the two buttons
    Ref<ExTMPUI> _cancel;
    Ref<Object> _exit;
    Ref<UIPopupAlert> _popup;
    Action _onClickOk;
    Action _onClickCancel;
    Action _onClickClose;
    Action _onClickExit;
    bool _isUseDimdClose = true;
};
