/*
 * Shows what the paused content allows and carries out the player's choice. Show works out the
 * content from the scene or the stage and switches the buttons to match. Restarting and giving up
 * pass through Confirm, which runs the chosen method on OK, while continuing simply closes the
 * screen and lets the battle run again.
 */
#include "screens/stage/results/UIPause.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "screens/stage/info/StageEntry.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/results/UITotalResult.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/options/UISetting.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

namespace {

// The arena has scenes of its own, in which the stage that was entered last means nothing.
CONTENTS_TYPE_ID PausedContent(const std::string& stageTid) {
    // The scene is checked before the stage, since the tid may still name a stage from outside the
    // arena.
    const SceneState scene = SceneManager::Current();
    if (scene == SceneState::PvPScene || scene == SceneState::PvPLineScene) return CONTENTS_TYPE_ID::pvp;
    const auto* stage = Tables().Stage_Table().TryGetData(stageTid);
    // An unknown stage counts as the prologue, so neither giving up nor restarting is offered for
    // it.
    return stage ? stage->contents_type_id : CONTENTS_TYPE_ID::prologue;
}

}  // namespace

void UIPause::Show(const UIOptions& options) {
    _stageTid = options.Get(UIOption::Tid).Get<std::string>();
    const CONTENTS_TYPE_ID content = PausedContent(_stageTid);
    const ContentRules rules = StageRules::Of(content);
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    // From the prologue there is nowhere to go.
    const bool isPrologue = content == CONTENTS_TYPE_ID::prologue;
    _giveUpObj->SetActive(content != CONTENTS_TYPE_ID::pvp && !isPrologue);
    _restartObj->SetActive(rules.canRestart && !isPrologue);
    _timeObj->SetActive(rules.showsTime);
    // Without a running battle the remaining time is shown as 0.
    _remainTMP->SetText(ToBattleTimeText(battle ? battle->RemainTime() : 0));
}

void UIPause::Close(bool needCached) {
    // Resuming belongs here and not in OnClickContinue, so that other ways of closing the screen
    // release the battle too.
    if (CombatControllerBase* battle = GameManager::CurrentBattle()) battle->Pause(false);
    UIBase::Close(needCached);
}

void UIPause::OnClickSetting() { UIManager::Instance()->Show<UISetting>(); }

void UIPause::OnClickReStart() { Confirm("str_ui_pause_popup_info_01", &UIPause::OnReStart); }

void UIPause::OnClickGiveUp() { Confirm("str_ui_pause_popup_info_02", &UIPause::OnGiveUp); }

void UIPause::Confirm(const std::string& questionId, void (UIPause::*action)()) {
    UIManager::Instance()->ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
                                      .message = ExtensionMethod::ToTableText(questionId),
                                      .isUseDimdClose = true,
                                      .onClickOK = Guard(this, [this, action] { (this->*action)(); })});
}

// Here and below, the battle stands still behind the pause until the loading screen covers both.
void UIPause::OnReStart() {
    // The auto mode is noted first, then the script is stopped as given up, and the battle is
    // marked as ended last. The restart below goes ahead even if there is no battle or script to
    // stop.
    if (CombatControllerBase* battle = GameManager::CurrentBattle()) {
        battle->TempAutoState = battle->AutoControllMode();
        if (EventController* script = battle->EventController()) {
            script->EndStageStop(ResultType::GiveUp);
            script->IsEnd = true;
        }
        battle->IsEndStage = true;
    }
    StageEntry::Restart();
}

void UIPause::OnGiveUp() {
    // The notice of a new day leads home as well.
    if (Player().IsDaily) return Player().IsDailyInitialization();
    // Reached only if no new day has begun; otherwise the line above has already left the method.
    Player().IsSkipInteractionSounde = true;
    UIManager::Instance()->GoContent(_stageTid, {}, true);
}
