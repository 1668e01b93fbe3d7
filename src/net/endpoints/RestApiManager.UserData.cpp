/*
 * Sends changes to the player's account, such as profile, teams, tutorials, abilities, food,
 * tickets and liberation quests, and collects the rewards tied to them. Most replies are read into
 * the player's state by a shared action before the caller's done runs. The requests for teams
 * store nothing themselves and hand the reply to done. Changes of name, icon and frame are also
 * passed on to the clan.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "net/Replies.h"
#include "state/account/AccountInfo.h"
#include "state/items/CurrencyInfo.h"
#include "state/items/TicketInfo.h"
#include "ui/cells/ItemCellData.h"

namespace {

// The clan shows its members by name, icon and frame.
void TellClanOfProfile() { PlayerState().RequestConfigChange(); }

// SetFood and FoodCheck both go through this, so food set for "total" is found again under
// "total1". Other ids pass unchanged.
std::string FoodKeyOf(const std::string& contentId) { return contentId == "total" ? "total1" : contentId; }

}  // namespace

RestRequest RestApiManager::RequestUserDataSetNation(Text nationTid, Done done) {
    return Post(Needs::Nothing, "userdata/setnation", {{"nationTid", nationTid}}, Sections().Then(done));
}

RestRequest RestApiManager::SetUserName(Text name, OnReply done, bool force) {
    // Without user data in the reply the name was not taken over, so neither the state nor the
    // clan hears of it; done is called all the same. The state is updated before the clan is told,
    // so the new name is in place by then.
    const ReplyAction read = [this](JToken reply) {
        const JToken section = At(reply, {"result", "datainfo"});
        if (!section) return;
        UpdateUserData(section);
        TellClanOfProfile();
    };
    // The field carries the opposite of the argument: force true sends "0", force false sends "1".
    return Post(Needs::Login, "userdata/setusername", {{"value", name}, {"force", force ? "0" : "1"}},
                read.Then(done));
}

RestRequest RestApiManager::SetAbout(Text about, OnReply done) {
    return Post(Needs::Login, "userdata/setabout", {{"value", about}}, Sections().Then(done));
}

RestRequest RestApiManager::EquipmentIcon(Text iconTid, OnReply done) {
    // OnlyWithResult stands after the sections and the clan's notice but before done, so it covers
    // those two and leaves done outside the condition.
    return Post(Needs::Login, "userdata/equipmenticon", {{"tid", iconTid}},
                Sections().Then(TellClanOfProfile).OnlyWithResult().Then(done));
}

RestRequest RestApiManager::EquipmentLine(Text frameTid, OnReply done) {
    // The same order as in EquipmentIcon holds here: done is added after the condition.
    return Post(Needs::Login, "userdata/equipmentline", {{"tid", frameTid}},
                Sections().Then(TellClanOfProfile).OnlyWithResult().Then(done));
}

RestRequest RestApiManager::SetPrograssIndex(OnReply done) {
    // The index is taken from the player's state, so it must be set there before this call.
    return Post(Needs::Login, "userdata/setprograssindex",
                {{"prograssindex", ToText(ToInt(PlayerState().AccountInfo.PrograssIndex))}},
                UserData().Then(done));
}

RestRequest RestApiManager::GetOrganization(OnReply done) {
    // Without keys the first two teams are asked for. Naming the type Tids picks the overload
    // below.
    return GetOrganization(Tids{"team1", "team2"}, std::move(done));
}

RestRequest RestApiManager::GetOrganization(const Tids& keys, OnReply done) {
    // The teams are not stored here; done has to read them from the reply.
    return Post(Needs::Login, "userdata/getorganization", {{"organizationKeys", ToIndentedJson(keys)}}, done);
}

RestRequest RestApiManager::SetOrganization(const OrderedMap<std::string, Tids>& teams, OnReply done) {
    // Both overloads post to the same address and differ only in what stands for a team: a plain
    // list of ids here, a NamedTeam in the other. Neither changes the player's state, so the
    // caller has to keep its own copy in step.
    return Post(Needs::Login, "userdata/setorganization", {{"organizations", ToIndentedJson(teams)}}, done);
}

RestRequest RestApiManager::SetOrganization(const OrderedMap<std::string, NamedTeam>& teams, OnReply done) {
    return Post(Needs::Login, "userdata/setorganization", {{"organizations", ToIndentedJson(teams)}}, done);
}

RestRequest RestApiManager::RequestTutorialClear(Text groupId, OnReply done) {
    const ReplyAction read = [this](JToken reply) {
        // The reply comes in two shapes. With a "server" part it is read as a reward, otherwise
        // its result is read as plain information.
        At(reply, {"result", "server"}) ? UpdateReward(reply, false) : UpdateInfo(ResultOf(reply));
    };
    return Post(Needs::Login, "userdata/tutorialclear", {{"groupId", groupId}}, read.Then(done));
}

RestRequest RestApiManager::TutorialCheck(Text tid, Text groupId, OnReply done) {
    // Unlike RequestTutorialClear, this reads only the "server" entries and gives out no reward.
    const ReplyAction read = [this](JToken reply) { UpdateEntries(At(reply, {"result", "server"})); };
    return Post(Needs::Login, "userdata/tutorialcheck", {{"tid", tid}, {"groupId", groupId}},
                read.Then(done));
}

RestRequest RestApiManager::AbilityReset(OnReply done) {
    return Ask(Needs::Login, "userdata/abilityreset", Sections("reset").Then(done));
}

RestRequest RestApiManager::AbilityActive(const Tids& tids, OnReply done) {
    return Post(Needs::Login, "userdata/abilityactive", {{"tids", ToJsonText(tids)}}, Sections().Then(done));
}

RestRequest RestApiManager::AddAbility(int point) {
    // There is no done here: the caller sees the effect only through the updated state.
    return Post(Needs::Login, "userdata/addability", {{"point", ToText(point)}}, Sections());
}

RestRequest RestApiManager::TestUserExpAdd(OnReply done) {
    // Adds a fixed 100 points of experience. The reply is not read into the state here; it goes
    // straight to done.
    return Post(Needs::Login, "userdata/forceaddaccountexp", {{"exp", "100"}}, done);
}

RestRequest RestApiManager::SetFood(Text contentId, Text foodTid, Done done) {
    return Post(Needs::Init, "userdata/setfood", {{"tid", FoodKeyOf(contentId)}, {"food", foodTid}},
                Sections().Then(done));
}

RestRequest RestApiManager::FoodCheck(Text stageTid, std::function<void(bool)> done) {
    return Post(Needs::Init, "userdata/foodcheck", {{"tid", FoodKeyOf(stageTid)}}, [done](JToken reply) {
        const JToken enter = At(reply, {"enter"});
        // True only if the reply has "enter" and it is 0. An "enter" of 1 gives false, and so does
        // a reply without the field, which is why its presence is tested before its value.
        Call(done, enter && ExtensionMethod::PlainInt(enter) == 0);
    });
}

RestRequest RestApiManager::RequestUserPurchaseTicket(Text chargeTid, int purchasedCount, OnReply done) {
    // This reply is read by hand instead of through Rewards. Currency and tickets are updated
    // first, so the numbers are right when the rewards appear. Each pair of id and amount in
    // "reward" becomes one cell.
    const ReplyAction read = [](JToken reply) {
        const JToken data = At(reply, {"result", "datainfo", "M"});
        PlayerState().CurrencyInfo.UpdateCurrency(At(data, {"currency"}));
        PlayerState().TicketInfo.UpdateTicketInfo(At(data, {"ticket", "M"}));
        SharedList<ItemCellData> cells;
        for (const auto [tid, amount] : ServerMap(At(reply, {"result", "reward"})))
            cells.push_back(std::make_shared<ItemCellData>(
                RewardCellData{.Tid = tid, .Amount = ExtensionMethod::PlainInt(amount)},
                Consts::ItemCustomValueType::RewardAmount));
        ShowRewards(cells);
    };
    return Post(Needs::Login, "userdata/purchaseticket",
                {{"chargeTid", chargeTid}, {"purchasedCount", ToText(purchasedCount)}}, read.Then(done));
}

// Neither of the two advert requests passes on a reply action, so the caller is not told of the
// outcome through one.
RestRequest RestApiManager::RequestUserGetRewardAds() { return Ask(Needs::Nothing, "userdata/getrewardads"); }
RestRequest RestApiManager::RequestUserRefreshAds() { return Ask(Needs::Nothing, "userdata/refreshads"); }

RestRequest RestApiManager::RequestUserLiberationQuestGetReward(Text liberationQuestTid, OnReply done) {
    // The reward of a single quest is shown in a popup, while RequestUserLiberationGetReward below
    // asks for none and leaves the showing to its caller.
    return Post(Needs::Login, "userdata/getliberationquestreward",
                {{"liberationQuestTid", liberationQuestTid}}, Rewards(Popup::Shown).Then(done));
}

RestRequest RestApiManager::RequestUserLiberationGetReward(Text liberationTid, OnReply done) {
    return Post(Needs::Login, "userdata/getliberationreward", {{"liberationTid", liberationTid}},
                Rewards(Popup::None).Then(done));
}

RestRequest RestApiManager::RequestUserLiberationDonation(Text liberationQuestTid, int count, Text questType,
                                                          Text condition, OnReply done) {
    Fields body{{"liberationQuestTid", liberationQuestTid}, {"count", ToText(count)}};
    // Only a donation counts as spending, with the condition naming the currency. For other quest
    // types the condition is not used and no quest data is sent.
    if (questType == "Donation")
        body.Set("questdata", QuestField({{Consts::QUEST_CONDITION_TYPE::ConsumCurrency, condition}}));
    return Post(Needs::Login, "userdata/liberationdonation", body, UserData().Then(done));
}

RestRequest RestApiManager::RequestUserGetNaviQuestReward(Text naviQuestTid, OnReply done) {
    return Post(Needs::Login, "userdata/getnaviquestreward", {{"naviQuestTid", naviQuestTid}},
                Rewards(Popup::Shown).Then(done));
}
