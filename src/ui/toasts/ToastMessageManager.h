#pragma once

#include "ui/UIBase.h"

class UIImageToastMessage;
class UIToastMessage;

// Shows the toasts that every screen asks `UIManager` for: at most one with a text alone and one with a
// picture. They keep to real time, so that they also go while the game stands still. A display time of 0 or
// less means the usual one.
//
// Options: Message (a text id, or the text beside a picture) and Tid (the picture, or empty); both are
// needed.
class ToastMessageManager final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    void ShowToastMessage(const std::string& textId, float displayTime = -1);
    void ShowImageToastMessage(const std::string& message, const std::string& imageId,
                               float displayTime = -1);
    // Reads the usual display time.
    void Setting();

private:
    template <class T>
    T* Make(Ref<T>& toast, const char* name);
    void ShowFor(UIToastMessage& toast, const std::string& text, float displayTime);

    Ref<UIToastMessage> _uiToastMessage;
    Ref<UIImageToastMessage> _uiImageToastMessage;
    float _defaultDisplayTime = 0;
};
