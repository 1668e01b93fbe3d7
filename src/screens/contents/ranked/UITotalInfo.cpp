/*
 * Prepares a fight against a ranked boss: it shows his life, the team and the ways to enter, sweep
 * or give up. Show resolves the stage to a boss, and UpdateUI draws everything from him and the
 * player's season; Refresh repeats that for the same boss. Every action checks first that there is
 * a boss, since a stage without one leaves the screen undrawn.
 */
#include "screens/contents/ranked/UITotalInfo.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Utf8.h"
#include "engine/ui/Image.h"
#include "screens/contents/ranked/BossHealth.h"
#include "screens/contents/ranked/UIRankContent.h"
#include "screens/stage/info/StageEntry.h"
#include "screens/stage/info/UICombatButton.h"
#include "screens/stage/info/UIFoodButton.h"
#include "screens/team/UIContentTeam.h"
#include "state/Shorthands.h"
#include "state/ranking/BossInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using Consts::LEADERBOARDID;

void UITotalInfo::Show(const UIOptions& options) {
    const auto* stage = Tables().Stage_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>());
    _boss = stage ? RankedBoss::InStage(*stage) : std::nullopt;
    UpdateUI();
}

void UITotalInfo::Refresh() {
    UIBase::Refresh();
    UpdateUI();
}

void UITotalInfo::UpdateUI() {
    if (!_boss) return;
    const Stage_TableData& stage = *_boss->Stage;
    const BossInfo& season = Player().GetBossInfo(stage.contents_type_id);
    const int maxHp = stage.GetBossMaxHp();
    // Damage carries over only in the raid. With 1000 life and a stored damage of 400, the raid
    // shows 600, while the challenge and the trial show the full 1000.
    _hp->Show(maxHp - (_boss->Id == LEADERBOARDID::Total ? season.Damage : 0), maxHp);
    _trialInfoBox->SetActive(_boss->Id == LEADERBOARDID::Trial);
    // Giving up and sweeping exclude each other: an open run offers the first, otherwise the
    // second is there.
    _giveUpObj->SetActive(_boss->HasOpenRun());
    _sweepButton->SetActive(!_boss->HasOpenRun());
    _uiContentTeam->Show(stage);
    // Another team can change whether a sweep is refused, so the cover is worked out again on each
    // change of preset, and once below for the team shown now.
    _uiContentTeam->PresetChanged = [this] { CoverSweep(); };
    CoverSweep();
    _uiCombatButton->Init(stage.tid);
    _foodButton->Show(stage.contents_type_id);
    ShowBoss();
}

// A refusal that isn't empty covers the button. The boss has to be set, which UpdateUI checks
// before it calls this or hands it to the team panel.
void UITotalInfo::CoverSweep() { _sweepDimmed->SetActive(!StageEntry::SweepRefusal(*_boss->Stage).empty()); }

void UITotalInfo::ShowBoss() {
    ExtensionMethod::SetSprite(*_bossBg, _boss->Background);
    ExtensionMethod::SetSprite(*_bossImage, _boss->Stage->stage_boss_icon);
    ExtensionMethod::ToTableText(*_difficultyTMP, ToUpper(NameOf(_boss->Difficulty)));
    // The colours are picked by the number of the difficulty, so their order has to follow the
    // enum.
    _difficultyBg->colour = ItemAt(_difficultyBgColors, ToInt(_boss->Difficulty));

    const auto* monster = Tables().Character_Monster_Table().TryGetData(_boss->Stage->boss_info);
    // Without a monster row the name and the attribute keep what they showed before; background,
    // picture and difficulty come from the boss and the stage and are already drawn.
    if (!monster) return;
    ExtensionMethod::SetSprite(*_attributeIcon, ExtensionMethod::ToIconId(monster->attribute));
    ExtensionMethod::ToTableText(*_bossNameTMP, monster->str);
}

void UITotalInfo::OnClickGiveUp() {
    // The run is checked again at the click, as it may have ended since the button was drawn.
    if (_boss && _boss->HasOpenRun()) UITotal::AskToGiveUp();
}

void UITotalInfo::OnClickMockBattle() { UIManager::Instance()->ShowToastNotImplement(); }

void UITotalInfo::OnClickSweep() {
    if (!_boss) return;
    // The team is chosen before the sweep is offered, and likewise before the fight below, so that
    // both go on from the choice made on this screen.
    _uiContentTeam->Choose();
    StageEntry::OfferSweep(*_boss->Stage);
}

// A click on the cover takes the same way as one on the button, so a refused sweep is left to
// OfferSweep as well.
void UITotalInfo::OnClickSweepDimd() { OnClickSweep(); }

void UITotalInfo::OnClickEnterTotal() {
    if (!_boss) return;
    _uiContentTeam->Choose();
    StageEntry::EnterRanked(*_boss->Stage);
}
