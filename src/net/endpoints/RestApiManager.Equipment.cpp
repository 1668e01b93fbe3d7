/*
 * Sends the requests that improve, link and break up equipment and infinity packs, and applies the
 * replies to what the player holds. Replies about one piece's growth go through ReadGrowthOfPiece,
 * which books the costs, finds the piece by its uuid and passes its record to a small function for
 * that kind of growth. Both ways of decomposing share one reply action. Pieces used up as material
 * are removed locally after the reply, not when the request is sent.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "engine/base/Numbers.h"
#include "net/endpoints/GrowthReplies.h"
#include "state/items/AllEquipInfo.h"

namespace {

using ChangePiece = std::function<void(EquipInfo& piece, const ServerMap& record)>;

// Both reinforcing requests send these two conditions as "questdata". Awakening builds its own
// list, with the gold condition alone.
const std::vector<RestApiManager::QuestCondition> reinforcingQuests = {
    {Consts::QUEST_CONDITION_TYPE::EquipmentEnchant, "none"},
    {Consts::QUEST_CONDITION_TYPE::ConsumCurrency, "i_gold"}};

// Applies what a piece's growth has cost, and hands its new record to `change`: a piece stays the object that
// heroes wear and screens show.
void ReadGrowthOfPiece(JToken reply, std::string_view section, const std::string& uuid,
                       const ChangePiece& change) {
    // Costs and the piece's record may come in separate entries or together in one, so both are
    // looked for in each. change doesn't run when the player holds no piece with this uuid or the
    // entry lacks the section.
    for (const auto& entry : ItemsOf(EntryListOf(reply))) {
        const JToken item = At(&entry, {"Item"});
        if (At(item, {"datainfo"}) || At(item, {"inventoryinfo"}))
            RestApiManager::Instance()->UpdateInfo(item);
        const auto piece = PlayerState().AllEquipInfos.GetEquip(uuid);
        if (piece && At(item, {section})) change(*piece, RecordIn(item, section, uuid));
    }
}

// Awakening replies have the same three fields as reinforcing ones, so both kinds of growth end
// here.
void TakeReinforcement(EquipInfo& piece, const ServerMap& record) {
    using ExtensionMethod::N_Int;
    const int level = N_Int(record.Need("R"));
    piece.SetExp(N_Int(record.Need("E")), N_Int(record.Need("CE")));
    piece.SetReinforce(level);
}

// Gives the new level; 0 when the reply doesn't have the piece.
int ReadReinforcement(JToken reply, std::string_view section, const std::string& uuid) {
    int level = 0;
    ReadGrowthOfPiece(reply, section, uuid, [&](EquipInfo& piece, const ServerMap& record) {
        TakeReinforcement(piece, record);
        // Taken from the piece after the change, so the caller is told the level that the piece
        // now shows. If several entries have the piece, the last one counts.
        level = piece.Reinforce;
    });
    return level;
}

// Without a readable "BO1" the piece keeps its option and the result is empty. The callers differ
// on this: LinkEquipment then clears the option, while ChangeLinkOption leaves it and reports a
// blank one.
std::optional<RolledOption> TakeLinkOption(EquipInfo& piece, const ServerMap& record) {
    const OptionInfo* present = piece.GetSubStatToIndex(0);
    const auto rolled = ReadRolledOption(record["BO1"], present ? present->OptionTid : "");
    // A value that can't be parsed as a number is stored as 0, but the returned option still has
    // the original text.
    if (rolled) piece.SetBelongingOption({{rolled->tid, Parse<float>(rolled->value).value_or(0)}});
    return rolled;
}

// How often each id occurs.
std::string CountsAsJson(const std::vector<std::string>& tids) {
    // A new id starts at 0 before it is counted, so the ids a, b, a give 2 for a and 1 for b.
    OrderedMap<std::string, int> counts;
    for (const auto& tid : tids) ++counts[tid];
    return ToIndentedJson(counts);
}

}  // namespace

RestRequest RestApiManager::ReinforceEquipment(Text uuid, const ItemEntries& items,
                                               const ItemEntries& stacked, const Tids& uuids, OnLevel done) {
    const ReplyAction read = [=](JToken reply) {
        const int level = ReadReinforcement(reply, "equipmentinfo", uuid);
        // Takes the used pieces off their stacks: 10 held and a count of "3" leave 7, and an
        // unreadable count takes off nothing. The subtraction is done in 64 bits and then clamped
        // to the int range, so it can't overflow. For items, the first material, nothing is
        // subtracted here.
        for (const ItemEntry& used : stacked)
            if (int* held = PlayerState().AllEquipInfos.StackEquipInfos.Find(used.Get("key")))
                *held = SaturatingCast<int>(std::int64_t{*held} - Parse<int>(used.Get("count")).value_or(0));
        for (const auto& used : uuids) PlayerState().RemoveEquipment(used);
        // Runs last, so the caller sees the new level and the reduced materials together.
        Call(done, level);
    };
    return Post(Needs::Login, "userequipment/reinforceequipment",
                {{"equipment", uuid},
                 {"material1", ToIndentedJson(items)},
                 {"material2", ToIndentedJson(stacked)},
                 {"material3", ToIndentedJson(uuids)},
                 {"questdata", QuestField(reinforcingQuests)}},
                read.OnlyOk());
}

RestRequest RestApiManager::ReinforceInfinityPack(Text uuid, const ItemEntries& items, OnLevel done) {
    // Unlike ReinforceEquipment, this removes no materials itself; costs are booked as far as the
    // reply reports them.
    const ReplyAction read = [=](JToken reply) {
        Call(done, ReadReinforcement(reply, "infinitypackinfo", uuid));
    };
    return Post(Needs::Login, "userinfinitypack/reinforceinfinitypack",
                {{"infinitypack", uuid},
                 {"material1", ToIndentedJson(items)},
                 {"questdata", QuestField(reinforcingQuests)}},
                read.OnlyOk());
}

RestRequest RestApiManager::AwakenEquipment(Text uuid, int awaken, Done done) {
    const ReplyAction read = [=](JToken reply) {
        ReadGrowthOfPiece(reply, "equipmentinfo", uuid, [](EquipInfo& piece, const ServerMap& record) {
            // The piece takes its new "T" from the reply. The awaken argument just tells the
            // server what is wanted.
            piece.SetAwaken(ExtensionMethod::S_String(record.Need("T")));
            TakeReinforcement(piece, record);
        });
    };
    return Post(Needs::Login, "userequipment/awakenequipmentcard",
                {{"equipment", uuid},
                 {"awaken", ToText(awaken)},
                 {"questdata", QuestField({{Consts::QUEST_CONDITION_TYPE::ConsumCurrency, "i_gold"}})}},
                read.Then(done).OnlyOk());
}

RestRequest RestApiManager::ChangeLinkOption(Text uuid, EquipRebalanceOptionMode mode, OnOption done) {
    const ReplyAction read = [=](JToken reply) {
        // Filled by the lambda while ReadGrowthOfPiece runs, which is why capturing it by
        // reference works. It stays empty if the reply doesn't have the piece, and done then gets
        // a blank option.
        std::optional<RolledOption> rolled;
        ReadGrowthOfPiece(reply, "equipmentinfo", uuid, [&](EquipInfo& piece, const ServerMap& record) {
            rolled = TakeLinkOption(piece, record);
        });
        Call(done, rolled.value_or(RolledOption()));
    };
    return PostUnblocked(Needs::Login, "userequipment/changelinkoption",
                         {{"equipment", uuid}, {"mode", NameOf(mode)}}, read.OnlyOk());
}

RestRequest RestApiManager::LinkEquipment(Text uuid, Text heroTid, Done done) {
    const ReplyAction read = [=](JToken reply) {
        ReadGrowthOfPiece(reply, "equipmentinfo", uuid, [](EquipInfo& piece, const ServerMap& record) {
            piece.SetBelonging(ExtensionMethod::S_String(record.Need("B")));
            // The piece may still have an option from an earlier link, which must not pass to the
            // new hero when the reply brings none.
            if (!TakeLinkOption(piece, record)) piece.SetBelongingOption({});
        });
    };
    return Post(Needs::Login, "userequipment/linkequipment", {{"equipment", uuid}, {"character", heroTid}},
                read.Then(done).OnlyOk());
}

RestRequest RestApiManager::UnLinkEquipment(Text uuid, Done done) {
    const ReplyAction read = [=](JToken reply) {
        ReadGrowthOfPiece(reply, "equipmentinfo", uuid, [](EquipInfo& piece, const ServerMap& record) {
            // The owner is read from the record here too, so the piece follows the server's answer
            // instead of assuming that it is free.
            piece.SetBelonging(ExtensionMethod::S_String(record.Need("B")));
            piece.SetBelongingOption({});
        });
    };
    return Post(Needs::Login, "userequipment/unlinkequipment", {{"equipment", uuid}},
                read.Then(done).OnlyOk());
}

RestRequest RestApiManager::SetCardMainOption(Text cardUuid, Text option1, Text option2, Done done) {
    // Nothing is read from the reply, so the caller has to show the chosen options himself.
    return Post(Needs::Init, "userequipment/setcardmainoption",
                {{"card", cardUuid}, {"option1", option1}, {"option2", option2}}, done);
}

RestRequest RestApiManager::AddInfinityPack(Text equipmentTid, OnReply done) {
    const ReplyAction read = [](JToken reply) {
        // Counts one pack, the first in the section, under its name there: a stack of 2 becomes 3,
        // and an id not yet held starts at 1.
        if (const auto packs = ServerMap(ResultOf(reply)).Map("infinitypackinfo"); !packs.empty())
            ++PlayerState().AllEquipInfos.StackEquipInfos[(*packs.begin()).Name];
    };
    return Post(Needs::Login, "userequipment/addequipmentcard", {{"equipment", equipmentTid}},
                read.Then(done));
}

ReplyAction RestApiManager::Decomposition(const Tids& uuids, bool showReward, OnReply done) {
    return [=, this](JToken reply) {
        // An array under "server" marks a reply that can be used. Otherwise there is no reward,
        // the pieces stay and done isn't called, so a caller must not rely on done to end a
        // waiting state.
        if (const JToken entries = At(reply, {"result", "server"}); !entries || !entries->is_array()) return;
        UpdateReward(reply, showReward);
        for (const auto& uuid : uuids) PlayerState().RemoveEquipment(uuid);
        Call(done, reply);
    };
}

// items are ids out of stacks and may repeat, so they go out as counts, while uuids name single
// pieces. Decomposition gets the uuids alone and removes those.
RestRequest RestApiManager::DecompositionEquipment(const Tids& items, const Tids& uuids, bool showReward,
                                                   OnReply done) {
    return Post(Needs::Init, "userequipment/decompositionequipment",
                {{"equipments", CountsAsJson(items)}, {"uuids", ToIndentedJson(uuids)}},
                Decomposition(uuids, showReward, std::move(done)));
}

RestRequest RestApiManager::DecompositionInfinityPack(const Tids& items, const Tids& uuids, bool showReward,
                                                      OnReply done) {
    return Post(Needs::Init, "userinfinitypack/decompositioninfinitypack",
                {{"infinitypacks", CountsAsJson(items)}, {"uuids", ToIndentedJson(uuids)}},
                Decomposition(uuids, showReward, std::move(done)));
}

RestRequest RestApiManager::ChangeinventoryItem(const std::vector<std::pair<std::string, int>>& items,
                                                Done done) {
    std::vector<Tids> pairs;
    // Each pair becomes a list of two texts: the id a with count 2 is sent as ["a", "2"].
    for (const auto& [tid, count] : items) pairs.push_back({tid, ToText(count)});
    return Post(Needs::Init, "userinventory/changeinventoryitem", {{"itemdatas", ToIndentedJson(pairs)}},
                Rewards(Popup::Shown).Then(done));
}
