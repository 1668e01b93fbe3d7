/*
 * Turns a finished battle or sweep into experience gauges, one for the account and one for each
 * hero slot. The gains are worked out from the stage's table row and the clear count, while levels
 * and gauges come from the player's current state. Both kinds of line share the rule for "MAX".
 */
#include "screens/stage/results/UIExpResult.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/battle/ResultData.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/UserAccount_Level_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/Gauge.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// Who stood at the highest level before the battle has gained nothing.
std::string GainText(int exp, bool isMaxLevel, bool isLevelUp) {
    // A gain of 120 reads "+120", also for a hero who has just reached the highest level, and
    // "MAX" if the level was already the highest.
    return isMaxLevel && !isLevelUp ? "MAX" : "+" + ToText(exp);
}

}  // namespace

void UICharacterResultExp::Show(const std::string& heroTid, int exp) {
    using namespace ExtensionMethod;
    const auto hero = Player().CharacterInfo.GetSarn(heroTid);
    const auto* row = Tables().Character_PC_Table().TryGetData(heroTid);
    SetActive(hero && row);
    if (!ActiveSelf()) return;

    // The goal is what the hero has plus what is still needed: 300 with 200 to go shows 300 of
    // 500. At the highest level the goal is 0.
    ShowProgress(*_expSlider, hero->Exp, hero->GetIsMaxLevel() ? 0 : hero->Exp + hero->GetNeedLevelUpExp());
    _levelTMP->SetText(ToLevelText(hero->Level));
    _expTMP->SetText(GainText(exp, hero->GetIsMaxLevel(), hero->IsLevelUp));
    _levelUPObj->SetActive(hero->IsLevelUp);
    ToTableText(*_nameTMP, row->str);
    SetSprite(*_portraitImage, ToCostumeKey(row->char_icon_square_02, heroTid));
}

void UIExpResult::Show(const ResultData& result) {
    const auto* stage = Tables().Stage_Table().TryGetData(result.StageTid);
    if (!stage) return;
    SetActive(true);
    // A sweep takes no time.
    const int seconds = result.ResultType == ResultType::Sweep ? 0 : result.PlaySeconds();
    _playTimeTMP->SetText(TimeSpan::FromSeconds(std::int64_t{seconds}).ToString(R"(mm\:ss)"));
    // The table gives the experience of one clear, so three runs at 20 each show as 60.
    ShowAccount(stage->acquire_id_exp * result.ClearCount);

    for (int slot = 0; const auto& line : _resultExpList) {
        const CHARACTER_USE_TYPE use = ItemAt(result.TeamUseType, slot);
        // Story and borrowed heroes are passed on as an empty tid, as their experience isn't the
        // player's.
        const bool isOwn = use != CHARACTER_USE_TYPE::Story && use != CHARACTER_USE_TYPE::Helper;
        line->Show(isOwn ? ItemAt(result.Team, slot) : "", stage->acquire_char_exp * result.ClearCount);
        ++slot;
    }
}

void UIExpResult::ShowAccount(int exp) {
    const AccountInfo& account = Player().AccountInfo;
    const auto* level = Tables().UserAccount_Level_Table().GetDataByLevel(account.Level);
    // Unlike a hero's, this goal is read whole from the row of the current level; a missing row
    // gives 0, like the highest level.
    ShowProgress(*_accountLevelSlider, account.Exp,
                 level && !account.GetIsMaxLevel() ? level->user_account_exp : 0);
    _accountLevelTMP->SetText(ExtensionMethod::ToLevelText(account.Level));
    _accountExpTMP->SetText(GainText(exp, account.GetIsMaxLevel(), account.IsLevelUp));
    _levleupObj->SetActive(account.IsLevelUp);
}
