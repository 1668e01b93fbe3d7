/*
 * Asks the player one question at a time and brings back those that were interrupted. Alert packs
 * its fields into options, which Show copies into the public fields before it opens the small or
 * middle panel. An accepted tap ends in Answer, which runs the chosen action and then closes,
 * returns to a covered question or leaves a new one standing. Both rely on _shows, _isAnswered and
 * _covered.
 */
#include "ui/UIPopupAlert.h"

#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "ui/UIManager.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/ScrollAnimationStopper.h"
#include "ui/screens/AlertInfo.h"

UIOptions Alert::Options() const {
    return {{UIOption::EnumType, buttonType},
            {UIOption::EnumType2, alerType},
            {UIOption::Bool, isExitHide.value_or(false)},
            {UIOption::Bool2, isUseDimdClose},
            {UIOption::Title, title},
            {UIOption::Message, message},
            {UIOption::OkButtonText, ok},
            {UIOption::CancelButtonText, cancel},
            {UIOption::OnClickOk, onClickOK},
            {UIOption::OnClickCancel, onClickCancel},
            {UIOption::OnClickExit, onClickExit},
            {UIOption::OnClickClosed, onClickClosed}};
}

void Alert::ShowOn(UIPopupAlert& popup) const {
    UIOptions options = Options();
    // Options() turns an unset isExitHide into false; here it has to become true, while a value
    // that was set wins in both.
    options[UIOption::Bool] = isExitHide.value_or(true);
    popup.SetActive(true);
    popup.Show(options);
}

// The same question again, such as the notice of one more new day, takes the place of the first.
bool UIPopupAlert::IsCoveredBy(const UIOptions& next) const {
    const auto isSame = [&](UIOption key, const std::string& text) {
        return next.Get(key).Get<std::string>() == text;
    };
    // An answered question is never kept, nor one on a pop-up without a UI name. The same title
    // and message count as the same question even if the actions differ.
    return IsShow && !_isAnswered && !UIName().empty() &&
           !(isSame(UIOption::Title, Title) && isSame(UIOption::Message, Message));
}

void UIPopupAlert::Show(const UIOptions& options) {
    // Must run before _shown and _isAnswered are overwritten, since it judges the question still
    // on display.
    if (IsCoveredBy(options)) _covered.push_back(_shown);
    _shown = options;
    _isAnswered = false;
    UIPopup::Show(options);
    ++_shows;
    if (EventSystem* events = EventSystem::Current()) events->Taps().ForgetClicked();
    const auto action = [&](UIOption key) { return options.Get(key).Get<std::function<void()>>(); };
    Title = options.Get(UIOption::Title).Get<std::string>();
    Message = options.Get(UIOption::Message).Get<std::string>();
    Ok = options.Get(UIOption::OkButtonText).Get<std::string>();
    Cancel = options.Get(UIOption::CancelButtonText).Get<std::string>();
    _onClickOk = action(UIOption::OnClickOk);
    _onClickCancel = action(UIOption::OnClickCancel);
    _onClickExit = action(UIOption::OnClickExit);
    _onClickClosed = action(UIOption::OnClickClosed);
    ButtonType = options.Get(UIOption::EnumType).Get(Consts::PopupButtonType::OK);
    IsExitButtonHide = options.Get(UIOption::Bool).Get(false);
    IsUseDimdClose = options.Get(UIOption::Bool2).Get(IsUseDimdClose);

    const bool isMiddle =
        options.Get(UIOption::EnumType2).Get(Consts::AlerType::Small) == Consts::AlerType::Middle;
    (isMiddle ? _small : _middle)->Close();
    (isMiddle ? _middle : _small)->Show(*this);
    if (_cancelButton) _cancelButton->SetActive(ButtonType == Consts::PopupButtonType::OK_CANCEL);
    if (_scrollStopper) {
        _scrollStopper->SetScroll(options.Get(UIOption::Object).Get<RecycleScroll*>());
        _scrollStopper->ScollMoveStop();
    }
    IsShow = true;
    StandInFrontOfTopMenu();
}

void UIPopupAlert::StandInFrontOfTopMenu() {
    const UIManager* screens = UIManager::Instance();
    const UIBase* menu = screens ? screens->GetUIByName("UITopMenu") : nullptr;
    // Sibling indices compare only under one parent. With the pop-up at 2 and the menu at 5 it
    // moves to 5; at 6 it stays.
    if (!menu || !menu->ActiveInHierarchy() || menu->GetObject().Parent() != GetObject().Parent()) return;
    const int place = menu->GetObject().SiblingIndex();
    if (GetObject().SiblingIndex() < place) GetObject().SetSiblingIndex(place);
}

// Drops the covered questions too, so Answer must not call this while one is still waiting.
void UIPopupAlert::Close(bool needCached) {
    UIPopup::Close(needCached);
    IsShow = false;
    _covered.clear();
}

// The answer may lead to the next question, which this same pop-up asks.
void UIPopupAlert::Answer(const std::function<void()>& action) {
    const int shows = _shows;
    // Set before the action runs, so that a question it opens doesn't push this one onto _covered.
    _isAnswered = true;
    // Runs a copy, because action refers to a member that a Show inside the call overwrites.
    if (const auto run = action) run();
    // A changed count means that the action has shown a new question here, which must stay open.
    if (shows != _shows) return;
    if (_covered.empty()) return Close(true);
    // With A covered by B, answering B shows A and leaves _covered empty.
    const UIOptions earlier = std::move(_covered.back());
    _covered.pop_back();
    UIManager::Instance()->Show<UIPopupAlert>(earlier);
}

void UIPopupAlert::OnClickOk() { Answer(_onClickOk); }
void UIPopupAlert::OnClickCancel() { Answer(_onClickCancel); }
void UIPopupAlert::OnClickExit() { Answer(_onClickExit); }
void UIPopupAlert::OnClickClosed() {
    if (IsUseDimdClose) Answer(_onClickClosed);
}
