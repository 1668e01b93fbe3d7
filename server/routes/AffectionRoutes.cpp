/*
 * Answers the requests about heroes' affection, gifts, memories and conversations. Touches and
 * gifts both end in RaiseAffection, which climbs the levels and grants each reward that they reach
 * once. The highest memory, which OpenMemorial keeps under "ID", and the level under "L" are among
 * what IsOpen looks at before SaveTalk rewards a conversation. Some rules are checked only after
 * records have changed, and rely on a Refusal to drop what was done.
 */
#include "server/Routes.h"
#include "server/routes/SharedRules.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/LikeAbility_Item_Table.h"
#include "tables/heroes/LikeAbility_Level_Table.h"
#include "tables/heroes/LikeAbility_Talk_Reward_Table.h"
#include "tables/screens/SarnTalk_Profile_Table.h"
#include "tables/screens/SarnTalk_Table.h"

namespace server {
namespace {

constexpr int AffectionOfATouch = 10;

// Also of a hero that the player doesn't own yet.
Record AffectionOf(const Call& call, const std::string& heroTid) {
    // RowOf refuses an unknown hero before a record can be made for it.
    Record affection =
        call.player.Section("likeabilityinfo")[RowOf(call.tables.Character_PC_Table(), heroTid).tid];
    // A record without a level starts at 1, so even asking for it can write to the player's data.
    if (!affection.Has("L")) affection.Set("L", 1);
    return affection;
}

// Quests count each of the gifts that bring it.
void RaiseAffection(Call& call, const std::string& heroTid, std::int64_t exp, std::int64_t gifts = 1) {
    const auto& levels = call.tables.LikeAbility_Level_Table();
    Record affection = AffectionOf(call, heroTid);
    Climb(affection, exp, levels.GetMaxLevel(), [&](int level) { return levels.GetExpByLevel(level); });
    affection.Set("NT", call.now.Ticks());
    call.player.CountQuests(Consts::QUEST_CONDITION_TYPE::CharacterLike, "none", gifts);

    // Goes through all levels up to the present one, because a single gift can climb several: from
    // 2 to 5 grants the rows of 3, 4 and 5, while a row of level 2 that is enlisted already is
    // skipped.
    for (const auto& reward : call.tables.LikeAbility_Talk_Reward_Table().DataArray()) {
        if (reward.likeability_character != heroTid || reward.likeability_lv > affection.Int("L")) continue;
        if (!call.player.Section("rewardinfo").Enlist("likeability", reward.tid)) continue;
        affection.Add("R", 1);
        call.player.GrantGroup(reward.likeability_reward_01);
        call.player.GrantGroup(reward.likeability_reward_02);
    }
}

// Each hero once a day, and only so many of them.
bool Touch(Call& call, const std::string& heroTid) {
    // Only reads until both limits are passed, so a touch that is turned down makes no record.
    // Five heroes touched once each use up a limit of 5.
    const Record all = call.player.Section("likeabilityinfo");
    int touches = 0;
    for (const std::string& hero : all.Keys()) touches += all[hero].Int("TC");
    if (all[heroTid].Int("TC") > 0 || touches >= call.tables.Define("qn_daily_like_push").opt_01_int)
        return false;
    AffectionOf(call, heroTid).Add("TC", 1);
    RaiseAffection(call, heroTid, AffectionOfATouch);
    return true;
}

Reply AddAffection(Call& call) {
    const std::string hero = call.request.Text("character");
    if (call.request.Text("addtype") == "gift")
        GiveGifts(call, hero);
    else if (!Touch(call, hero))
        return Result("no more today", 201);
    if (call.player.Granted().empty()) return call.Entries();
    return call.Entries().Beside("levelupreward",
                                 JsonObject{{"reward", call.player.Granted()},
                                            {"rewardinfo", call.player.Section("rewardinfo").Wire()}});
}

Reply ResetGifts(Call& call) {
    Record affection = call.player.Section("likeabilityinfo")[call.request.Text("character")];
    // Comes before Pay, so that a reset without effect costs nothing; an unknown hero reads 0 and
    // ends here too.
    if (affection.Int("GC") == 0) return Result("nothing to reset", 201);
    call.player.Pay("i_cash", call.tables.Define("qn_gift_reset_price").opt_01_int);
    affection.Set("GC", 0);
    affection.Add("GCR", 1);
    return call.Entries();
}

Reply OpenMemorial(Call& call) {
    const std::string hero = call.request.Text("character");
    const auto* profile = call.tables.SarnTalk_Profile_Table().TryGetDataByCharacterTid(hero);
    const int index = call.request.Int("index");
    Require(profile && index > 0 && index <= std::ssize(profile->sarntalk_stage),
            "This hero has no such memory.");
    Record affection = AffectionOf(call, hero);
    // Keeps the highest: opening memory 2 after 3 leaves 3, so what was open stays open.
    affection.Set("ID", std::max(affection.Int("ID"), index));
    return call.Changed();
}

// Both parts are in the answer even when the player has neither, since Wire then gives an empty
// map. They are typed already, so the maps around them are wrapped by hand; Typed would wrap them
// twice.
Reply WithTalk(Reply reply, const Player& player) {
    const Record talk = player.Section("talkinfo");
    return std::move(reply).With(
        "talkinfo", JsonObject{{"M", JsonObject{{"O", talk["O"].Wire()}, {"H", talk["H"].Wire()}}}});
}

// A conversation's first line names the heroes, the memories and the affection that it waits for.
bool IsOpen(const Call& call, const SarnTalk_TableData& first) {
    const Record affections = call.player.Section("likeabilityinfo");
    const auto hasMemory = [&](const std::string& memorial) {
        for (const auto& profile : call.tables.SarnTalk_Profile_Table().DataArray())
            if (std::ranges::count(profile.sarntalk_stage, memorial) > 0)
                return affections[profile.sarn_talk_character].Int("ID") >=
                       call.tables.SarnTalk_Profile_Table().GetMemorialStageIndex(memorial);
        return false;
    };
    // Each kind of condition goes with the value at the same index, and a single one that fails
    // keeps the conversation closed.
    for (std::size_t i = 0; i < first.open_type.size(); ++i) {
        const std::string &kind = first.open_type[i], value = ItemAt(first.open_type_value_01, i);
        if ((kind == "char" && !call.player.Owns(value)) || (kind == "stage" && !hasMemory(value)))
            return false;
        const Record affection =
            affections[call.tables.SarnTalk_Table().GetCharacterTidByRoomId(first.sarn_talk_id)];
        if (kind == "like" && affection.Exists() && affection.Int("L") < Parse<int>(value).value_or(0))
            return false;
    }
    return true;
}

// A finished conversation brings its reward the first time that it was read to the end.
Reply SaveTalk(Call& call) {
    const Record talk = call.player.Section("talkinfo");
    const SarnTalk_Table& lines = call.tables.SarnTalk_Table();
    if (call.request.Has("options"))
        for (const auto& [tid, answer] : call.request.Read<OrderedMap<std::string, int>>("options")) {
            Require(answer == 0 || answer == 1, "There is no such answer.");
            talk["O"].Set(RowOf(lines, tid).tid, answer);
        }
    // Saved before talkTid is checked, because that check reads "H": one request can bring the
    // last line and finish the conversation with it.
    if (call.request.Has("history"))
        for (const auto& [room, tid] : call.request.Read<OrderedMap<std::string, std::string>>("history")) {
            Require(RowOf(lines, tid).sarn_talk_id == room, "This was said in another room.");
            talk["H"].Set(room, tid);
        }
    if (call.request.Has("talkTid")) {
        const auto& last = RowOf(lines, call.request.Text("talkTid"));
        Require(lines.IsEnd(last.tid) && talk["H"].Text(last.sarn_talk_id) == last.tid,
                "This conversation goes on.");
        Require(IsOpen(call, RowOf(lines, lines.GetTidByChatGroupId(last.chat_group_id, 1))),
                "This conversation hasn't begun yet.");
        // Enlist is false from the second time on, so finishing the same group again is answered
        // without a new reward.
        if (call.player.Private("talks").Enlist("rewarded", last.chat_group_id))
            call.player.GrantGroup("reward_talk");
    }
    return WithTalk(call.Rewarded(), call.player);
}

}  // namespace

void GiveGifts(Call& call, const std::string& heroTid) {
    Require(AffectionOf(call, heroTid).Int("L") < call.tables.LikeAbility_Level_Table().GetMaxLevel(),
            "This hero can't like you any better.");
    std::int64_t exp = 0, gifts = 0;
    for (const auto& [tid, count] : call.request.Items("data")) {
        const auto& gift = RowOf(call.tables.LikeAbility_Item_Table(), tid);
        const bool isFavourite = std::ranges::count(gift.likeability_bonus_character, heroTid) > 0;
        call.player.Pay(tid, count);
        AffectionOf(call, heroTid).Add("GC", count);
        gifts += count;
        // The count is widened before the multiplication, so that a large one can't overflow an
        // int.
        exp +=
            std::int64_t{count} * (isFavourite ? gift.likeability_item_exp_bonus : gift.likeability_item_exp);
    }
    // Checked on the sum after the loop, so all kinds of gift share one limit, and reaching it
    // exactly is allowed: from 8 with a limit of 10, two more pass and three refuse. The payments
    // above must then be dropped with the request.
    Require(AffectionOf(call, heroTid).Int("GC") <= call.tables.Define("qn_gift_reset").opt_01_int,
            "This hero takes no more gifts today.");
    RaiseAffection(call, heroTid, exp, gifts);
}

void AddAffectionRoutes(Routes& routes) {
    routes.AddBare("likeability/getdata", "likeabilityinfo");
    routes.Add("likeability/addexp", AddAffection);
    routes.Add("likeability/reset", ResetGifts);
    routes.Add("likeability/setindex", OpenMemorial);
    routes.Add("talk/getdata", [](Call& call) { return WithTalk(call.Whole({}), call.player); });
    routes.Add("talk/setdata", SaveTalk);
}

}  // namespace server
