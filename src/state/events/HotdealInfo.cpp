/*
 * Keeps a record of the offers that the server has opened for the player, and asks it to open
 * further ones when something the player did meets an offer's condition. SetupEvent hooks the
 * checks to level-ups, cleared stages and new heroes, and they all go through OpenOffers, which
 * sends requests and changes nothing here. Offers enter InfoDic through UpdateHotdealInfo, which
 * then raises OnHotdealUpdated to refresh the lobby.
 */
#include "state/events/HotdealInfo.h"

#include "core/TimeHelpers.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/UILobby.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/items/Hot_Deal_Table.h"
#include "ui/UIManager.h"

using namespace shorthands;

void HotdealData::UpdateData(std::string_view tid, JToken token) {
    const auto offer = ServerMap::Of(token);
    if (!offer) return;
    // The start has to be read before the end is worked out from it. The end isn't taken from the
    // token: it is the start plus the deal_period of the table row, so a tid without a row leaves
    // EndTick as it was.
    if (DateTime start; offer.Read("ST", start)) StartTick = start.Ticks();
    offer.Read("PS", PurchaseState);
    if (const auto* deal = Tables().Hot_Deal_Table().TryGetData(tid))
        EndTick = StartTick + ExtensionMethod::HourToTick(deal->deal_period);
}

void HotdealInfo::UpdateHotdealInfo(JToken section) {
    if (!section) return;
    ReadSection("hotdealinfo", section, [&] {
        for (const auto [tid, offer] : ServerMap::Of(section).Map("HD"))
            if (!ServerMap::Of(offer).empty()) InfoDic[tid].UpdateData(tid, offer);
    });
    // Raised after the whole section is read, so that listeners find InfoDic up to date.
    OnHotdealUpdated.Raise();
}

void HotdealInfo::SetupEvent() {
    // The exchange gives the old flag, so a second call leaves here and no handler is added twice.
    if (std::exchange(_isListening, true)) return;
    GameInfoManager& player = Player();
    OnHotdealUpdated.Add(this, &HotdealInfo::Show);
    player.AccountInfo.OnClearLevelUp.Add(this, &HotdealInfo::CheckLevelupEvent);
    player.StageInfo.OnClearStage.Add(this, &HotdealInfo::CheckStageEvent);
    player.CharacterInfo.OnCharacterAdded.Add(this, &HotdealInfo::CheckCharacterEvent);
}

void HotdealInfo::UpdateCheck() {
    for (const auto& [tid, offer] : InfoDic) _checkSet.Add(tid);
}

void HotdealInfo::Show() {
    const UIManager* screens = UIManager::Instance();
    if (UILobby* lobby = screens ? screens->GetUI<UILobby>() : nullptr) lobby->ShowHotdeal();
}

void HotdealInfo::CheckLevelupEvent(int level) {
    // Compares with "at least", so a level that was jumped over still counts: a value of 30 is met
    // at level 31. A value that is no number is never met.
    OpenOffers(Consts::DEAL_TRIGGER::ac_lv, [&](const std::string& value) {
        const auto needed = Parse<int>(value);
        return needed && level >= *needed;
    });
}

void HotdealInfo::CheckStageEvent(const std::string& stageTid) {
    OpenOffers(Consts::DEAL_TRIGGER::clear, [&](const std::string& value) { return value == stageTid; });
}

void HotdealInfo::CheckCharacterEvent(const std::string& heroTid) {
    OpenOffers(Consts::DEAL_TRIGGER::character, [&](const std::string& value) { return value == heroTid; });
}

void HotdealInfo::OpenOffers(Consts::DEAL_TRIGGER trigger,
                             const std::function<bool(const std::string&)>& isReached) const {
    const auto& deals = Tables().Hot_Deal_Table();
    // Any offer on record is passed over, even one that was bought or has run out, so it isn't
    // asked for again.
    for (const auto& tid : deals.GetTidsByTrigger(trigger))
        if (!InfoDic.Contains(tid) && isReached(deals[tid]->deal_trigger_value))
            RestApiManager::Instance()->RequestHotdealAdd(tid);
}
