/*
 * Spreads a server reply over the parts of the player's state. UpdateInfo finds the applier of a
 * section by its name; "datainfo" goes on to UpdateUserData, which does the same one level further
 * down. UpdateEntries feeds whole lists of entries into UpdateInfo, and UpdateReward adds the
 * pop-up for what was won. The functions at the end wrap these steps as ReplyActions, so that a
 * request can chain them with its caller's callback. The state is the GameInfoManager singleton,
 * which has to exist before a reply is applied.
 */
#include "net/RestApiManager.h"
#include "net/Replies.h"
#include "screens/stage/popups/ProgressPopups.h"
#include "state/account/AbilityInfo.h"
#include "state/account/AccountInfo.h"
#include "state/account/PostInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/HotdealInfo.h"
#include "state/events/MiniGameInfo.h"
#include "state/helpers/ItemHelpers.h"
#include "state/helpers/RewardHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/CollectionInfo.h"
#include "state/items/CurrencyInfo.h"
#include "state/items/FoodInfo.h"
#include "state/items/SupplyInfo.h"
#include "state/items/TicketInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/LiberationInfo.h"
#include "state/progress/NaviQuestInfo.h"
#include "state/progress/RewardInfo.h"
#include "state/progress/StageInfo.h"
#include "state/quests/QuestBase.h"
#include "state/ranking/Leaderboards.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCellData.h"

namespace {

using ExtensionMethod::Member;

// The fields of a section stand one level down: {"M": {"account": ...}} gives {"account": ...}.
JToken MapOf(JToken section) { return Member(section, "M"); }

struct SectionApplier {
    std::string_view name;
    std::function<void(JToken)> apply;
};

}  // namespace

void RestApiManager::UpdateInfo(JToken sections, Text argument) {
    GameInfoManager& state = PlayerState();
    // The lambdas hold state and argument by reference. That works because the table is used up
    // within this call; an applier must not be kept for later.
    const SectionApplier appliers[] = {
        {"equipmentinfo", [&](JToken section) { UpdateUserEquipment(section); }},
        {"monsterinfo", [&](JToken section) { UpdateUserMonster(section); }},
        {"infinitypackinfo", [&](JToken section) { UpdateUserInfinityPack(section); }},
        {"likeabilityinfo", [&](JToken section) { UpdateLikeAbilityInfo(section); }},
        {"inventoryinfo", [&](JToken section) { UpdateUserInventory(section); }},
        {"guideinfo", [&](JToken section) { state.GuideInfo.UpdateGuideInfo(section); }},
        {"characterinfo", [&](JToken section) { UpdateUserCharacter(section, argument); }},
        {"datainfo", [&](JToken section) { UpdateUserData(section, argument); }},
        {"supplyinfo", [&](JToken section) { state.SupplyInfo.UpdateSupplyInfo(section); }},
        {"eventinfo", [&](JToken section) { UpdateEventData(section); }},
        {"minigameinfo", [&](JToken section) { state.MiniGameInfo.UpdateInfo(section); }},
        {"storeinfo", [&](JToken section) { UpdateUserStore(section); }},
        {"storyinfo", [&](JToken section) { UpdateStoryInfo(section); }},
        {"postinfo", [&](JToken section) { state.PostInfo.UpdatePostData(MapOf(section)); }},
        {"helperinfo", [&](JToken section) { UpdateHelperInfo(section); }},
        {"claninfo", [&](JToken section) { UpdateUserClanInfo(section); }},
        {"hotdealinfo", [&](JToken section) { state.HotdealInfo.UpdateHotdealInfo(section); }}};
    if (!sections || !sections->is_object()) return;
    // The sections are walked as the reply has them, not in the order of the table, so an applier
    // can't count on another one having run before it. A name that isn't in the table is passed
    // over, which lets the server send sections that the game doesn't read.
    for (const auto [name, section] : ServerMap(sections))
        if (const auto* known = std::ranges::find(appliers, name, &SectionApplier::name);
            known != std::end(appliers))
            ReadSection(name, section, [&] { known->apply(section); });
}

void RestApiManager::UpdateEntries(JToken entries, Text argument) {
    // An entry keeps its sections under "Item". When entries is missing or no list, ItemsOf gives
    // an empty one and nothing changes.
    for (const auto& entry : ItemsOf(entries)) UpdateInfo(Member(&entry, "Item"), argument);
}

void RestApiManager::UpdateUserData(JToken section, Text argument) {
    GameInfoManager& state = PlayerState();
    const SectionApplier appliers[] = {
        {"account", [&](JToken part) { state.AccountInfo.UpdateAccount(part); }},
        {"currency", [&](JToken part) { state.CurrencyInfo.UpdateCurrency(part); }},
        {"organization", [&](JToken part) { state.OrganizationInfo.UpdateOrganization(part); }},
        {"stage", [&](JToken part) { state.StageInfo.UpdateStage(part); }},
        {"food", [&](JToken part) { state.FoodInfo.UpdateFood(part); }},
        {"quest", [&](JToken part) { state.QuestBase.UpdateNewQuest(MapOf(part)); }},
        {"ability", [&](JToken part) { state.AbilityInfo.UpdateAbilityInfo(part, argument); }},
        {"leaderboard", [&](JToken part) { state.Leaderboards.SetPrevRankData(part); }},
        {"ticket", [&](JToken part) { state.TicketInfo.SetTicketInfo(MapOf(part)); }},
        {"liberation", [&](JToken part) { state.LiberationInfo.Setup(MapOf(part)); }},
        {"ads", [&](JToken part) { state.AccountInfo.UpdateAdsInfo(part); }},
        {"naviquest", [&](JToken part) { state.NaviQuestInfo.UpdateNaviInfo(MapOf(part)); }}};
    // Here the table sets the order: account first, naviquest last, whatever the reply looks like.
    // A part that is missing is skipped and its state stays as it was.
    for (const auto& [name, apply] : appliers)
        if (const JToken part = Member(MapOf(section), name)) ReadSection(name, part, [&] { apply(part); });
    // Waits until the loop is done, since the tickets are among the parts.
    state.SetContentsTIcketsRedDot();
}

void RestApiManager::UpdateUserCharacter(JToken section, Text argument) {
    PlayerState().CharacterInfo.UpdateCharacter(MapOf(section), argument);
}

void RestApiManager::UpdateUserMonster(JToken section) {
    GameInfoManager& state = PlayerState();
    // SetCollectionMonsterInfo builds the record from the coins, and the outer call stores it
    // under the same tid.
    for (const auto [tid, coins] : ServerMap::Of(section).Map("S"))
        state.SetCollectionInfoDic(tid, state.SetCollectionMonsterInfo(tid, ExtensionMethod::N_Int(coins)));
}

// "stack" and "coin" hold the new totals, the other two what has come or gone; the item's row knows which.
void RestApiManager::UpdateUserInventory(JToken section) {
    const auto categories = ServerMap::Of(section);
    for (const char* category : {"stack", "split", "onlyone", "coin"})
        for (const auto [tid, amount] : categories.Map(category))
            PlayerState().AddItem(tid, ExtensionMethod::N_Int(amount));
    // Once, after all the amounts are in, instead of after each item.
    PlayerState().CharacterInfo.UpdateCharacterRedDot();
}

void RestApiManager::UpdateUserEquipment(JToken section) {
    PlayerState().AddEquipments(Utils::ToEquipInfos(section));
}

// Packs join the other equipment through the same AddEquipments; they differ from it just in how
// the section is read.
void RestApiManager::UpdateUserInfinityPack(JToken section) {
    PlayerState().AddEquipments(Utils::ToInfinityPackInfos(section));
}

void RestApiManager::UpdateUserStore(JToken section) {
    if (!section) return;
    GameInfoManager& state = PlayerState();
    const auto store = ServerMap::Of(section);
    // "S" holds the purchase counts and "SO" the offers by tid. The red dot is renewed last, when
    // both are known.
    state.UpdatePurchaseItemCount(store["S"]);
    for (const auto [tid, offer] : store.Map("SO")) state.UpdateStoreInfo(tid, offer);
    state.UpdateStoreReddot();
}

// The pairs are handed on from EventInfo as they are. The section table and Events() have no use
// for them and drop them.
std::vector<std::pair<std::string, int>> RestApiManager::UpdateEventData(JToken section) {
    return PlayerState().EventInfo.UpdateEvent(section);
}

void RestApiManager::UpdateStoryInfo(JToken section) {
    EventStoryInfo& stories = PlayerState().EventStoryInfo;
    stories.UpdateEventStory(section);
    // The keys of the section are event ids. All the stories are updated first, so each red dot is
    // worked out from the new state.
    for (const auto [eventId, story] : ServerMap::Of(section)) stories.UpdateEventStoryReddot(eventId);
}

void RestApiManager::UpdateLikeAbilityInfo(JToken section) {
    PlayerState().LikeAbilityinfo.UpdateCharacterLikeAbility(MapOf(section));
}

void RestApiManager::UpdateHelperInfo(JToken section) {
    // UpdateReward passes this on without looking whether the reply had the section, so a missing
    // one must leave the helpers alone.
    if (section) PlayerState().HelperInfo.UpdateHelperInfo(MapOf(section));
}

void RestApiManager::UpdateUserClanInfo(JToken section) {
    if (!section) return;
    PlayerState().ClanInfo.UpdateUserClanInfo(section);
    PlayerState().ClanInfo.SetMyClanData(section);
}

// The pop-up takes plain values, so the shared cells are copied. The callback travels with the
// pop-up: without a UIManager nothing is shown, and end isn't called from here.
void RestApiManager::ShowRewards(const SharedList<ItemCellData>& cells, const Done& end) {
    std::vector<ItemCellData> items;
    for (const auto& cell : cells) items.push_back(*cell);
    if (UIManager* screens = UIManager::Instance()) screens->ShowRewardItem(items, end);
}

void RestApiManager::UpdateReward(JToken reply, bool showPopup, Done end) {
    const JToken result = ResultOf(reply), entries = Member(result, "server");
    // A reply without a list under "server" is dropped as a whole: no pop-up, no reward data, no
    // helpers.
    if (!entries || !entries->is_array()) return;
    // The state comes before the pop-up, so that whatever the screen reads already includes the
    // reward.
    UpdateEntries(entries);
    // A reward that can't be shown has been given all the same.
    if (const JToken reward = Member(result, "reward"); showPopup)
        ReadSection("reward", reward, [&] {
            // With no cells there is no pop-up, and then end isn't called from here either.
            if (const auto cells = Utils::ToRewardCellDatas(reward); !cells.empty()) ShowRewards(cells, end);
        });
    PlayerState().RewardInfo.UpdateRewardData(Member(result, "rewardinfo"));
    UpdateHelperInfo(Member(result, "helperinfo"));
}

// For callers that have already taken the entries and the reward out of their reply. It reads
// neither "rewardinfo" nor "helperinfo".
void RestApiManager::UpdateReward(JToken entries, JToken reward, bool showPopup, Done end) {
    UpdateEntries(entries);
    if (!reward || !showPopup) return;
    if (const auto cells = Utils::ToRewardCellDatas(reward); !cells.empty()) ShowRewards(cells, end);
}

// The pop-up has room for one kind of thing: the first.
void RestApiManager::UpdateLevelUPPopup(JToken result) {
    std::optional<RewardCellData> shown;
    // An entry is a list with the tid first, the amount second and the type last.
    for (const auto& entry : ItemsOf(At(result, {"reward", "account"}))) {
        const std::string tid = ExtensionMethod::PlainText(NthOf(&entry, 0));
        const auto type = Parse<Consts::ITEM_TYPE>(ExtensionMethod::PlainText(&ItemsOf(&entry).back()));
        // Equipment and types that don't parse can't become the first kind, nor do they add to it.
        if (!type || ExtensionMethod::IsEquip(*type)) continue;
        if (!shown) shown = {.Tid = tid, .ItemType = *type};
        // Later entries of the same tid are added up. With a 5, b 1 and a 3, the pop-up shows a
        // with 8, and b is left out.
        if (shown->Tid == tid) shown->AddAmount(ExtensionMethod::PlainInt(NthOf(&entry, 1)));
    }
    if (!shown || !UIManager::IsInstance()) return;
    UIManager::Instance()->Show<UIPopupAccountLvUp>({{UIOption::Tid, shown->Tid},
                                                     {UIOption::Amount, shown->Amount},
                                                     {UIOption::EnumType, shown->ItemType}});
}

// The lambda takes the reply alone, so it runs whatever the status is; a caller who minds that
// adds OnlyOk().
ReplyAction RestApiManager::Sections(Text argument) {
    return [this, argument](JToken reply) { UpdateInfo(ResultOf(reply), argument); };
}

ReplyAction RestApiManager::UserData() {
    return [this](JToken reply) { UpdateUserData(At(reply, {"result", "datainfo"})); };
}

// For replies whose "result" is a list of entries; Sections() is for those whose "result" holds
// the sections directly.
ReplyAction RestApiManager::Entries(Text argument) {
    return [this, argument](JToken reply) { UpdateEntries(EntryListOf(reply), argument); };
}

ReplyAction RestApiManager::Rewards(Popup popup, Done end) {
    return [this, popup, end](JToken reply) { UpdateReward(reply, popup == Popup::Shown, end); };
}

ReplyAction RestApiManager::Mail(std::initializer_list<std::string_view> path, bool isClear) {
    // The path is copied into a vector because the array behind an initializer_list is gone by the
    // time the reply comes. The names themselves are still views, so callers should pass literals.
    return [path = std::vector(path), isClear](JToken section) {
        // Goes down one name at a time and then into "M": Mail({"post"}) reads post.M of the
        // reply.
        for (const std::string_view name : path) section = Member(section, name);
        PlayerState().PostInfo.UpdatePostData(MapOf(section), isClear);
    };
}

ReplyAction RestApiManager::Events() {
    return [this](JToken reply) { UpdateEventData(At(reply, {"result", "eventinfo"})); };
}
