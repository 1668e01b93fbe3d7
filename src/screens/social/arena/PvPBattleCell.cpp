/*
 * Fills the arena's lines for opponents, past attackers and the ranking from the same two records,
 * PvpConfig for the team and RankData for the player behind it. Each kind of cell picks its list
 * and index, then uses UpdateMain for profile and tier and UpdateSlot for the heroes. UpdateSlot
 * also stores _targetKey, without which the click handlers do nothing. A click requests the
 * battle's data, and the reply leads through ShowReadyScreen to UIPvpReady.
 */
#include "screens/social/arena/PvPBattleCell.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/ranking/PvpInfo.h"
#include "tables/BaseTable.h"
#include "ui/UIManager.h"
#include "ui/cells/CellHelpers.h"
#include "ui/cells/RankerProfile.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

#include <cmath>

using namespace shorthands;

void PvPBattleCell::UpdateCellData(int dataIndex) {
    _dataIndex = dataIndex;
    if (const auto opponents = Player().PvpInfo.BattleData)
        UpdateUI(opponents->GetConfig(dataIndex), opponents->GetRankData(dataIndex),
                 opponents->GetState(dataIndex));
}

void PvPBattleCell::UpdateUI(const PvpConfig& config, const RankData& rank, int state) {
    SetActive(true);
    UpdateMain(config, rank);
    UpdateSlot(&config, rank);
    SetState(state);
}

void PvPBattleCell::UpdateMain(const PvpConfig& config, const RankData& rank) {
    _profile->Show(config);
    _uiPvpTier->ShowPvp(&rank);
}

// A null config stands for a player without a team: each slot is emptied, the combat power reads 0
// and the profile falls back to its usual icon.
void PvPBattleCell::UpdateSlot(const PvpConfig* config, const RankData& rank) {
    constexpr int supportPosition = 12;
    const bool isOther = rank.PublicKey != RestApiManager::Instance()->publicKey;
    for (int place = 0; place < std::ssize(_slots); ++place) {
        UITeamSlot& slot = *_slots[place];
        // A place needs both a level and a hero id. With 5 slots and 3 levels, places 3 and 4 are
        // emptied, and so is place 1 if its id is blank.
        if (config && place < std::ssize(config->Levels) && !ItemAt(config->Team, place).empty()) {
            slot.SetupBattle(place, ItemAt(config->Levels, place), rank.Tier, ItemAt(config->Team, place),
                             isOther, false, ItemAt(config->Positions, place) == supportPosition);
        } else {
            slot.Empty();
            slot.SetActiveHide(false);
        }
    }
    _targetKey = rank.PublicKey;
    if (_scoreTMP) _scoreTMP->SetText(ToText(rank.Score, "N0"));
    _combatPowerTMP->SetText(ToText(config ? config->CombatPower : 0, "N0"));
    if (!config) _profile->ShowUsualIcon();
}

void PvPBattleCell::SetState(int state) {
    SetShown(_battleObj, state == PvpBattleData::NotFought);
    SetShown(_victoryObj, state == PvpBattleData::Won);
    SetShown(_defeatObj, state == PvpBattleData::Lost);
}

void PvPBattleCell::OnClickPvPDetail() {
    if (_targetKey.empty()) return;
    // -1 marks an ordinary attack. Without this, the index left by an earlier revenge would still
    // stand.
    Player().PvpInfo.RevengeIndex = -1;
    RestApiManager::Instance()->RequestPvpGetBattleData(_targetKey, false, [](auto) { ShowReadyScreen(); });
}

void PvPBattleCell::ShowReadyScreen() {
    // The player may have left the arena meanwhile.
    const auto show = [] {
        if (UIManager::Instance()->IsInSight("UIPvP")) UIManager::Instance()->Show("UIPvpReady");
    };
    if (Player().PvpInfo.OffenceData)
        show();
    else
        RestApiManager::Instance()->RequestPvpGetOffenceConfig(show);
}

void PvpDefenceCell::UpdateCellData(int dataIndex) {
    _dataIndex = dataIndex;
    const auto attacks = Player().PvpInfo.DefenceList;
    if (!attacks) return;
    UpdateMain(attacks->GetConfig(dataIndex), attacks->GetRankData(dataIndex));
    UpdateSlot(&attacks->GetConfig(dataIndex), attacks->GetRankData(dataIndex));
    // The result tells whether the player held out; the state tells how the revenge went, if there
    // was one.
    const bool held = attacks->GetResult(dataIndex) != 0;
    const int revenge = attacks->GetState(dataIndex);
    ShowOutcome(held, revenge);
    // The cell may have shown another attack before, whose countdown would otherwise go on writing
    // into this line.
    _countdown.Stop();
    if (!held && revenge == PvpBattleData::NotFought)
        _countdown.Restart(*this, OfferRevenge(DateTime(attacks->GetExpiredTime(dataIndex))));
}

void PvpDefenceCell::ShowOutcome(bool held, int revenge) {
    // This covers a revenge that has been fought at all, lost ones included; the text below tells
    // the two apart.
    const bool isAvenged = !held && revenge != PvpBattleData::NotFought;
    ExtensionMethod::SetColor(*_stateBg, held ? "#546899" : "#bd5a46");
    _coinObj->SetActive(held);
    _coinTMP->SetText(Format("+{0}", _victoryCoin == 0 ? 1 : _victoryCoin));
    SetShown(_victoryObj, held);
    SetShown(_defeatObj, !held && !isAvenged);
    // Hidden at first; OfferRevenge shows it again while time is left.
    ShowRevenge(false);
    _dimmedObj->SetActive(isAvenged);
    _revengeResultTMP->SetActive(isAvenged);
    _revengeResultTMP->SetText(ExtensionMethod::ToTableText(
        revenge == PvpBattleData::Won ? "str_ui_pvp_revenge_succeed_01" : "str_ui_pvp_revenge_failed_01"));
}

void PvpDefenceCell::ShowRevenge(bool isPossible) {
    SetShown(_battleObj, isPossible);
    _expiredTMP->SetActive(isPossible);
}

Routine PvpDefenceCell::OfferRevenge(DateTime end) {
    constexpr double minute = 60;
    for (TimeSpan left; (left = ExtensionMethod::GetRemainTime(end)).Ticks() > 0;) {
        ShowRevenge(true);
        // Rounded up to whole minutes: 3661 seconds give 62, shown as 1 hour and 2 minutes.
        const int minutes = SaturatingCast<int>(std::ceil(left.TotalSeconds() / minute));
        ExtensionMethod::ToTableArgs(*_expiredTMP, {minutes / 60, minutes % 60});
        // Waits a minute at most, and only the rest at the end: with 20 seconds left it wakes
        // after 20, and the loop's test then ends the offer.
        co_await RealSeconds(static_cast<float>(std::min(left.TotalSeconds(), minute)));
    }
    ShowRevenge(false);
}

void PvpDefenceCell::OnClickRevenge() {
    if (_targetKey.empty()) return;
    // The index is copied at the click, since the cell may show another attack by the time the
    // reply comes.
    RestApiManager::Instance()->RequestPvpGetRevengeData(DataIndex(), [attack = DataIndex()](auto) {
        Player().PvpInfo.RevengeIndex = attack;
        ShowReadyScreen();
    });
}

void PvpRankCell::UpdateCellData(int dataIndex) {
    _dataIndex = dataIndex;
    const auto data = _cellDatas ? ItemAt(*_cellDatas, dataIndex) : nullptr;
    if (!data) return;
    UpdateMain(data->Config, data->RankData);
    UpdateSlot(&data->Config, data->RankData);
    UpdateRank(data->RankData);
}

void PvpRankCell::UpdateRank(const RankData& rank) {
    Utils::ShowRankBadge(_rankObjList, rank.Rank);
    _rankTMP->SetText(rank.Rank > 0 ? ToText(rank.Rank) : "-");
}

void PvpRankCell::AllEmpty(const RankData* rank, const std::string& publicKey, const std::string& name) {
    // This has to come first: it sets the key and the combat power from the rank, and both are
    // overwritten below.
    UpdateSlot(nullptr, rank ? *rank : RankData());
    Utils::ShowRankBadge(_rankObjList, 0);
    _profile->ShowOwn(name);
    _uiPvpTier->ShowPvp(rank);
    _targetKey = publicKey;
    _combatPowerTMP->SetText("-");
    _rankTMP->SetText("-");
}
