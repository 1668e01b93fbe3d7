/*
 * Puts words on a toast, brings it in front of its siblings and hides it after a wait. Show looks
 * up an id and counts game time, then goes through ShowText, which takes finished words and any
 * wait.
 */
#include "ui/toasts/UIToastMessage.h"

#include "core/text/TextHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void UIToastMessage::Show(const std::string& textId, float displayTime) {
    ShowText(ExtensionMethod::ToTableText(textId), Seconds(displayTime));
}

void UIToastMessage::ShowText(const std::string& text, RoutineWait displayTime) {
    GetObject().SetAsLastSibling();
    SetActive(true);
    // Below a hidden canvas nothing would ever hide it again.
    if (!ActiveInHierarchy()) return SetActive(false);
    _tmp->SetText(text);
    // Restarting the one routine keeps an earlier message's wait from hiding this one too soon.
    _hide.Restart(*this, HideAfter(displayTime));
}

Routine UIToastMessage::HideAfter(RoutineWait displayTime) {
    co_await displayTime;
    SetActive(false);
}

// Also reached when a parent is switched off; the toast then stays hidden when the parent returns.
void UIToastMessage::OnDisabled() { SetActive(false); }

// Adds to the present position, so calls add up: 10 twice moves it by 20.
void UIToastMessage::SetPositionY(float y) {
    RectTransform& box = RectTransform::Of(GetObject());
    box.SetAnchoredPosition(box.AnchoredPosition() + glm::vec2(0, y));
}

void UIImageToastMessage::SetImage(const std::string& spriteName) {
    // Cleared first, since an empty name would leave the old sprite. If none is set afterwards,
    // the picture is hidden.
    _image->sprite = nullptr;
    _image->SetLocalizeId(spriteName);
    _image->SetActive(_image->sprite != nullptr);
}
