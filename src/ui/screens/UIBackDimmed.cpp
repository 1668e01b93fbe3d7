/*
 * Puts a dark sheet directly behind a target object and closes that target when the sheet is
 * tapped. Show sizes the sheet on the target's canvas first and then moves it next to the target.
 */
#include "ui/screens/UIBackDimmed.h"

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "ui/UIManager.h"

UIBackDimmed::UIBackDimmed() { _useEscClose = false; }

void UIBackDimmed::Show(const UIOptions& options) {
    if (Object* target = options.Get(UIOption::Object).Get<Object*>()) {
        Target = target;
        if (const Canvas* canvas = UIManager::Instance()->GetCanvasOfLayer(target->Layer())) {
            // As large as the canvas, wherever the target stands on it.
            GetObject().SetParent(&canvas->GetObject(), false);
            Rect().SetAnchors(glm::vec2(0.5f), glm::vec2(0.5f));
            Rect().SetSizeDelta(RectTransform::Of(canvas->GetObject()).Size());
            Rect().SetAnchoredPosition({0, 0});
        }
        if (target->Parent()) GetObject().SetParent(target->Parent());
        // Going last first makes the index right: with the sheet at 0 and the target at 2, the
        // target slips to 1, the sheet takes 1 and the target ends at 2, in front.
        GetObject().SetAsLastSibling();
        GetObject().SetSiblingIndex(target->SiblingIndex());
    }
    _button->interactable = options.Get(UIOption::Interactable).Get(true);
}

void UIBackDimmed::OnClickBack() {
    if (!Target) return;
    // A screen goes through its own Close; a plain object is just switched off.
    if (auto* screen = Target->Get<UIBase>())
        screen->Close(true);
    else
        Target->SetActive(false);
    SetActive(false);
}
