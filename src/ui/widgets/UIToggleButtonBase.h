#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>

class ExImage;

// A button with two looks: on and off. Alone it is a switch; several with different numbers are tabs, of
// which the owner turns one on.
class UIToggleButtonBase : public Component {
public:
    int Index = 0;

    void InitButton(bool isOn, std::function<void(bool)> clickCallback);
    void InitButton(std::function<void(int)> onClickIndexCallback);
    void SetImage() { Show(_isOn); }
    // On exactly when it is the selected one.
    void SetOnOffImage(int selectIndex) { Show(selectIndex == Index); }

    void OnClickButton();
    void OnClickIndexCallback();

    FIELDS(UIToggleButtonBase, Index)
    OPTIONAL_FIELDS(UIToggleButtonBase, _onImage, _onImageObj, _offImage, _offImageObj)
    OPTIONAL_OPERATIONS(UIToggleButtonBase, OnClickButton, OnClickIndexCallback)

private:
    void Show(bool on);

    Ref<ExImage> _onImage;
    Ref<Object> _onImageObj;
    Ref<ExImage> _offImage;
    Ref<Object> _offImageObj;
    std::function<void(bool)> _clickCallback;
    std::function<void(int)> _onClickIndexCallback;
    bool _isOn = false;
};
