/*
 * Sends the player's hero changes and draws to the server and applies the replies to the local
 * player state. A method packs its arguments into text fields, with lists of items or gifts as
 * JSON text inside one field, and gives Post a reply action that ends in the caller's done. Where
 * the reply has the common shape, Entries() or Sections() reads it; where it has its own, a lambda
 * picks the parts out by position or path. Actions that spend gold or raise a hero also send
 * "questdata", built by QuestField from the quest state at the moment of the call, so the server
 * can count them towards quests.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "net/endpoints/GrowthReplies.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/stats/SkillInfo.h"
#include "tables/heroes/SkillLevelOrder.h"

#include <fmt/format.h>

using Consts::QUEST_CONDITION_TYPE;

RestRequest RestApiManager::UpdateCharacterDatas(const ItemEntries& favourites, Text representative,
                                                 Done done) {
    Fields body;
    SetIfGiven(body, "representative", representative);
    // The favourites travel as JSON text in one field, not as fields of their own.
    body.Set("characterdata", ToIndentedJson(favourites));
    const ReplyAction note = [representative] {
        // An empty representative leaves the stored one as it is, so a call that changes just the
        // favourites doesn't wipe it. The new value is noted in the reply action, not when the
        // request is made.
        if (!representative.empty()) PlayerState().AccountInfo.Representative = representative;
    };
    return Post(Needs::Init, "usercharacter/updatecharacterdatas", body, note.Then(done));
}

RestRequest RestApiManager::TestUpdateCharacterDatas() {
    // Sends one fixed entry, and the empty representative keeps the local account info unchanged.
    return UpdateCharacterDatas({ItemEntry{{"key", "CH_zovur_01"}, {"Coin", "6"}}}, {});
}

RestRequest RestApiManager::RequestCharacterSetCostume(Text costumeTid, Done done) {
    return Post(Needs::Login, "usercharacter/setcostume", {{"costumeTid", costumeTid}},
                Sections().Then(done));
}

RestRequest RestApiManager::ActiveCharacter(Text heroTid, Done done) {
    return Post(Needs::Init, "usercharacter/activecharacter", {{"character", heroTid}}, Entries().Then(done));
}

RestRequest RestApiManager::BreakthroughCharacter(Text heroTid, int breakthrough, Text type, Done done) {
    // The quest condition has the value "none" because this step counts whichever hero it is done
    // to. QuestField runs while the fields are being built, so the payload is settled before the
    // request goes out.
    return Post(Needs::Init, "usercharacter/breakthrough",
                {{"character", heroTid},
                 {"breakthrough", ToText(breakthrough)},
                 {"type", type},
                 {"questdata", QuestField({{QUEST_CONDITION_TYPE::CharacterAwaken, "none"}})}},
                Entries().Then(done));
}

RestRequest RestApiManager::AwakeningCharacter(Text heroTid, int awakening, Done done) {
    // Reported to the quests as gold being spent, where BreakthroughCharacter reports the
    // awakening condition.
    return Post(Needs::Init, "usercharacter/awakening",
                {{"character", heroTid},
                 {"awakening", ToText(awakening)},
                 {"questdata", QuestField({{QUEST_CONDITION_TYPE::ConsumCurrency, "i_gold"}})}},
                Entries().Then(done));
}

RestRequest RestApiManager::RequestCharacterAddLikeAbility(Text heroTid, const ItemEntries& gifts,
                                                           Done done) {
    // The reply has two parts to read: the changed entries, and the reward under "json" in the
    // first element of the result. Both go to UpdateReward together, so Entries() alone wouldn't
    // do here.
    const ReplyAction read = [this](JToken reply) {
        UpdateReward(EntryListOf(reply), At(NthOf(ResultOf(reply), 0), {"json", "reward"}), true);
    };
    return Post(Needs::Init, "usercharacter/addlikeability",
                {{"character", heroTid}, {"data", ToIndentedJson(gifts)}}, read.Then(done));
}

RestRequest RestApiManager::AddExpPellet(Text heroTid, int targetLevel, const ItemEntries& items, Done done) {
    // One pellet request can advance two kinds of quest, gold spent and hero level, so both
    // conditions go into the same payload.
    return Post(Needs::Init, "usercharacter/addexppellet",
                {{"character", heroTid},
                 {"targetlevel", ToText(targetLevel)},
                 {"data", ToIndentedJson(items)},
                 {"questdata", QuestField({{QUEST_CONDITION_TYPE::ConsumCurrency, "i_gold"},
                                           {QUEST_CONDITION_TYPE::CharacterLevel, "none"}})}},
                Entries().Then(done));
}

// The entries are the account's data, the inventory and the hero; of the last only the one level is taken.
RestRequest RestApiManager::CharacterSkillReinforce(Text heroTid, Text skillType, int targetLevel,
                                                    std::shared_ptr<SkillInfo> skill, Done done) {
    // The order of the entries is fixed by the server, so the indexes 0, 1 and 2 must stay in step
    // with it. The captured shared_ptr keeps the skill alive until the reply comes, even if the
    // screen that asked has let go of it.
    const ReplyAction read = [=, this](JToken reply) {
        const auto item = [&](std::size_t place) { return At(NthOf(EntryListOf(reply), place), {"Item"}); };
        const auto levels = ExtensionMethod::IntsOf(RecordIn(item(2), "characterinfo", heroTid).Need("SL"));
        UpdateInfo(item(0));
        UpdateInfo(item(1));
        // The skill may be null, the type may have no place in the level order, and the list may
        // be too short; in each case the level stays as it was. With three levels, places 0 to 2
        // are taken and place 3 is passed over.
        if (const auto place = PlaceOfSkillLevel(skillType); skill && place && *place < levels.size())
            skill->SetReinforce(levels[*place]);
    };
    return Post(Needs::Init, "usercharacter/characterskillreinforce",
                {{"character", heroTid},
                 {"skill", skillType},
                 {"targetlevel", ToText(targetLevel)},
                 {"questdata", QuestField({{QUEST_CONDITION_TYPE::CharacterSkill, "none"},
                                           {QUEST_CONDITION_TYPE::ConsumCurrency, "i_gold"}})}},
                read.Then(done));
}

RestRequest RestApiManager::ChangeCharacterOption(Text heroTid, int slot, EquipRebalanceOptionMode mode,
                                                  OnOption done) {
    // done takes a rolled option and not a plain reply, so it is called from inside this action
    // instead of being chained with Then.
    const ReplyAction read = [=, this](JToken reply) {
        UpdateInfo(At(NthOf(EntryListOf(reply), 0), {"Item"}));
        const auto record = RecordIn(At(NthOf(EntryListOf(reply), 1), {"Item"}), "characterinfo", heroTid);
        const auto hero = PlayerState().CharacterInfo.GetSarn(heroTid);
        if (hero) hero->UpdsateSarnInfoData(heroTid, record.Token(), CHARACTER_USE_TYPE::None, {});
        // Slots count from 1 in the request and in the record's keys, but from 0 in the hero: slot
        // 1 reads "CO1" and GetRebalanceOption(0). The option is looked up after the hero has been
        // updated from the same record, and is null if the hero isn't found.
        const OptionInfo* present = hero ? hero->GetRebalanceOption(slot - 1) : nullptr;
        const auto rolled =
            ReadRolledOption(record[fmt::format("CO{}", slot)], present ? present->OptionTid : "");
        // If no rolled option can be read, done still runs and gets a default RolledOption, so
        // callers must be ready for an empty one.
        Call(done, rolled.value_or(RolledOption()));
    };
    return PostUnblocked(Needs::Login, "usercharacter/changecharacteroption",
                         {{"character", heroTid}, {"slot", ToText(slot)}, {"mode", NameOf(mode)}},
                         read.OnlyOk());
}

RestRequest RestApiManager::Draw(Text drawTid, Text type, int count, OnReply done) {
    // These two ticket items are sent under the common type "ticket"; another type goes out
    // unchanged.
    const bool isTicket = type == "i_pickup_gacha_ticket_01" || type == "i_character_gacha_ticket_01";
    const ReplyAction read = [this](JToken reply) {
        // The entries lie one level deeper than usual, under "json" in the result, so that inner
        // part is handed to EntryListOf in place of the whole reply.
        UpdateEntries(EntryListOf(At(reply, {"result", "json"})));
    };
    return Post(Needs::Nothing, "draw/draw",
                {{"tid", drawTid}, {"type", isTicket ? "ticket" : type}, {"count", ToText(count)}},
                read.Then(done));
}

RestRequest RestApiManager::UseGachaPoint(Text drawTid, int index, OnReply done) {
    // OnlyWithResult is put round the whole chain, so it governs done as well as the rewards.
    return Post(Needs::Nothing, "draw/usecharacterdrawpoint", {{"tid", drawTid}, {"index", ToText(index)}},
                Rewards(Popup::Shown).Then(done).OnlyWithResult());
}
