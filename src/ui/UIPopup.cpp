/*
 * Puts pop-ups on their own layer and clears old answers before each showing.
 */
#include "ui/UIPopup.h"

#include "core/Consts.h"
#include "engine/ui/Button.h"

void UIPopup::OnCreated() {
    UIBase::OnCreated();
    GetObject().SetLayer(Consts::Layer::UIPopup);
}

void UIPopup::Show(const UIOptions&) {
    _onClickOk = nullptr;
    _onClickCancel = nullptr;
}
