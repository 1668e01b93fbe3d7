/*
 * Tells the player about a new account level, opened contents and the level of the supplies. The
 * unlock notices are driven by ShowWaiting, a routine that watches the screen each frame and runs
 * the waiting OpenContentUnlock function only after a stretch of calm. IsLed and IsLeftAlone
 * decide what counts as calm, and IsLed also makes the level and unlock notices close themselves
 * during a tutorial.
 */
#include "screens/stage/popups/ProgressPopups.h"

#include "core/Call.h"
#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/helpers/ItemHelpers.h"
#include "story/tutorial/TutorialManager.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/screens/FadeController.h"
#include "ui/screens/UILoading.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;

namespace {

// Without a TutorialManager no tutorial counts as running.
bool IsLed() {
    const TutorialManager* tutorial = TutorialManager::Instance();
    return tutorial && tutorial->isTutorialing;
}

// No tutorial, story, result or pop-up, and no cover over the picture. An open panel belongs to its screen.
bool IsLeftAlone() {
    // The loading screen and the top of the UI stack may be null, which counts as nothing in the
    // way.
    UIManager& screens = *UIManager::Instance();
    const UILoading* loading = screens.UILoading();
    const auto open = screens.PeekUiStack();
    return !IsLed() && !GameManager::Instance()->IsStoryActive() &&
           !(loading && loading->ActiveInHierarchy()) && !screens.IsInSight("UIResult") &&
           !screens.FadeController()->IsCovering() && !(open && open->IsInSight());
}

}  // namespace

void UIPopupAccountLvUp::Show(const UIOptions& options) {
    using namespace ExtensionMethod;
    StartRoutine(CheckTutorial());
    _levelTMP->SetText(ToText(Player().AccountInfo.Level, "D3"));
    ToTableText(*_rewardAmountTMP, "str_ui_plus_value_01", {options.Get(UIOption::Amount).Get<int>()});

    const auto* item = Tables().Item_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>());
    // For equipment, or an unknown item, the image keeps the sprite it already has.
    if (item && !IsEquip(options.Get(UIOption::EnumType).Get<Consts::ITEM_TYPE>()))
        SetSprite(*_rewardImg, item->icon_id);
}

Routine UIPopupAccountLvUp::CheckTutorial() {
    // Waiting for the end of the frame lets a tutorial that starts later in the same frame as Show
    // be noticed too.
    co_await EndOfFrame();
    if (IsLed()) Close(true);
}

Routine UIUnlockPopup::ShowWaiting() {
    // What greets or teaches the player begins in the first frames, however long they are, and goes first.
    constexpr float pause = 0.3f, longestFrame = 0.05f;
    for (float quiet = 0; Player().OpenContentUnlock; co_await NextFrame()) {
        // The cap keeps one slow frame from using up the pause: a frame of 2 s adds only 0.05, so
        // at least six calm frames must pass. Any disturbance starts the count again from zero.
        quiet = IsLeftAlone() ? quiet + std::min(Clock::UnscaledDeltaTime(), longestFrame) : 0;
        if (quiet > pause) {
            Call(Player().OpenContentUnlock);
            // He may be about to press what lies below.
            if (EventSystem* events = EventSystem::Current()) events->Taps().IgnoreTaps();
        }
    }
}

void UIUnlockPopup::Show(const UIOptions& options) {
    _openNextPopup = options.Get(UIOption::Action).Get<std::function<void()>>();
    _unlockTMP->SetText(options.Get(UIOption::Message).Get<std::string>());
}

void UIUnlockPopup::OnFrame() {
    // Closing here skips _openNextPopup, so the next notice doesn't open over the tutorial.
    if (IsLed()) Close(true);
}

void UIUnlockPopup::OnClickClosePopup() {
    if (_openNextPopup)
        Call(_openNextPopup);
    else
        Close(true);
}

void UIPopupSupplyLvUp::Show(const UIOptions& options) {
    // The first opening swaps the level-up title and block for its own title; both level texts are
    // filled in either way.
    const bool isFirst = options.Get(UIOption::Bool).Get<bool>();
    _titleTMP->SetActive(!isFirst);
    _levelUpObj->SetActive(!isFirst);
    _openTitleTMP->SetActive(isFirst);
    ExtensionMethod::ToTableText(*_prevLvTMP, "str_ui_value_default",
                                 {options.Get(UIOption::Int).Get<int>()});
    ExtensionMethod::ToTableText(*_currentLvTMP, "str_ui_value_default",
                                 {options.Get(UIOption::Int2).Get<int>()});
}
