/*
 * Shows why or when a battle ended without a win and offers the ways on from there. Show stores
 * the stage's tid, which OnClickOk uses to return to the content, while restarting relies on
 * StageEntry alone.
 */
#include "screens/stage/results/UIResultDefeat.h"

#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/EventSystem.h"
#include "screens/stage/info/StageEntry.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/results/UITotalResult.h"
#include "screens/team/UIBattleStat.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIResultDefeat::Show(const UIOptions& options) {
    if (EventSystem* events = EventSystem::Current()) events->Taps().IgnoreTaps();
    AudioManager::Instance()->StopBGM();
    AudioManager::Instance()->PlayBGM("bgm_result_failed");

    const auto message = options.Get(UIOption::Message).Get<std::string>();
    // A message takes precedence over the time: the time is shown only if the message is empty and
    // the option was really passed, so a missing time doesn't appear as zero.
    _notiTMP->SetActive(!message.empty());
    _notiTMP->SetText(ExtensionMethod::ToTableText(message));
    _timeObj->SetActive(message.empty() && options.Contains(UIOption::Time));
    _timeTMP->SetText(ToBattleTimeText(options.Get(UIOption::Time).Get<float>()));

    _stageID = options.Get(UIOption::Tid).Get<std::string>();
    const auto* stage = Tables().Stage_Table().TryGetData(_stageID);
    // A raid has taken the defeat into its record, and refuses a second result of the same heroes.
    _restartObj->SetActive(stage && StageRules::Of(*stage).canRestart &&
                           stage->contents_type_id != Consts::CONTENTS_TYPE_ID::total);
    Player().IsDailyInitialization();
}

void UIResultDefeat::OnClickBattleStat() { _uiBattleStat->Show(false, false); }

void UIResultDefeat::OnClickOk() {
    // Done before leaving for the content's screen; a restart doesn't pass through here.
    StageEntry::RestoreAutoMode();
    Player().IsSkipInteractionSounde = true;
    UIManager::Instance()->GoContent(_stageID);
}

void UIResultDefeat::OnClickReStart() { StageEntry::Restart(); }
