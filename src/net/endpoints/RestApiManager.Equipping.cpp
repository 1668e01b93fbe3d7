/*
 * Equips heroes, saves presets, and gives a piece out of a stack a uuid of its own. Requests that
 * equip name the hero, the preset and, for single pieces, the slot number. TakeIssuedUuid finds a
 * new uuid in the reply, takes in the entries and puts the piece on its wearer.
 * UpdateEquiptmentDatas builds on this: for a piece still in a stack it has a uuid issued first
 * and then sends the change, with one returned request standing for both.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "net/endpoints/GrowthReplies.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/AllEquipInfo.h"
#include "tables/TableManager.h"
#include "tables/items/Equipment_Table.h"

#include <fmt/format.h>

using Consts::ITEM_TYPE;

namespace {

// Where the reply to a request for a uuid has it: in the new piece's record, or else in its wearer's list.
struct UuidPlace {
    // Either "equipmentinfo" or "infinitypackinfo", depending on which request asked.
    std::string Section;
    std::string HeroTid;
    // The list's name ends in the preset number: preset 2 gives "EL2" for equipment and "IPL2" for
    // infinity packs.
    std::string List;
    // Index into List. It is -1 for a piece that nobody wears, which IssuedUuid raises to 0.
    int Slot;
};

// Goes through the whole reply before choosing, because the piece's own record may come after the
// wearer's. The result is empty if neither has a uuid.
std::string IssuedUuid(JToken entries, const UuidPlace& place) {
    std::string own, worn;
    for (const auto& entry : ItemsOf(entries)) {
        const ServerMap item(At(&entry, {"Item"}));
        for (const auto [key, piece] : item.Map(place.Section)) ServerMap::Of(piece).Read("U", own);
        const auto list =
            ExtensionMethod::StringsOf(item.Map("characterinfo").Map(place.HeroTid)[place.List]);
        // The clamp keeps the index from going negative: slot -1 reads position 0 and slot 3 reads
        // position 3.
        if (!list.empty()) worn = ItemAt(list, std::max(place.Slot, 0));
    }
    return own.empty() ? worn : own;
}

// The new piece takes the place of the one out of the stack.
ReplyAction TakeIssuedUuid(UuidPlace place, int preset, RestApiManager::OnUuid done) {
    const ReplyAction read = [=](JToken reply) {
        const std::string uuid = IssuedUuid(EntryListOf(reply), place);
        // The new piece has to be in the player's data before GetEquip can find it, so the entries
        // are taken in ahead of the lookups.
        RestApiManager::Instance()->UpdateEntries(EntryListOf(reply));
        const auto hero = PlayerState().CharacterInfo.GetSarn(place.HeroTid);
        const auto piece = PlayerState().AllEquipInfos.GetEquip(uuid);
        // Needs both hero and piece, so issuing a uuid for an unworn piece equips nothing. done
        // gets the uuid either way.
        if (hero && piece) hero->Equip(preset, piece->ItemType, piece);
        Call(done, uuid);
    };
    return read.OnlyOk();
}

}  // namespace

RestRequest RestApiManager::EquipInfinityPack(int preset, ITEM_TYPE slot, Text heroTid, Text itemId,
                                              Done done) {
    return Post(Needs::Init, "usercharacter/equipinfinitypack",
                {{"character", heroTid},
                 {"infinitypack", itemId},
                 {"preset", ToText(preset)},
                 {"slot", ToText(Utils::ItemTypeToSlotInt(slot))}},
                Entries(NameOf(slot)).Then(done).OnlyOk());
}

RestRequest RestApiManager::EquipEquipment(int preset, ITEM_TYPE slot, Text heroTid, Text itemId, Done done) {
    // Infinity packs have an endpoint and a field name of their own. Callers can therefore use
    // this method for whichever slot they have.
    if (slot == ITEM_TYPE::infinity_pack)
        return EquipInfinityPack(preset, slot, heroTid, itemId, std::move(done));
    return Post(Needs::Init, "usercharacter/equipequipment",
                {{"character", heroTid},
                 {"equipment", itemId},
                 {"preset", ToText(preset)},
                 {"slot", ToText(Utils::ItemTypeToSlotInt(slot))}},
                Entries(NameOf(slot)).Then(done).OnlyOk());
}

RestRequest RestApiManager::EquipTotals(int preset, Text heroTid, const std::array<std::string, 6>& itemIds,
                                        Text infinityPackId, Done done) {
    Fields pieces;
    // The position in itemIds is the slot number, so the six ids are sent under the keys "0" to
    // "5". The reply action turns the same positions back into item types.
    for (std::size_t slot = 0; slot < itemIds.size(); ++slot) pieces.Set(ToText(slot), itemIds[slot]);
    const ReplyAction read = [=, this](JToken reply) {
        const auto hero = PlayerState().CharacterInfo.GetSarn(heroTid);
        // For a hero the player doesn't have, done isn't called either.
        if (!hero) return;
        hero->AllUnEquipToNoServer(preset);
        // Index 1 is the second entry. Its data is taken in before the pieces go on, and the
        // pieces come from the ids that were sent, not from the reply.
        if (const JToken entry = NthOf(EntryListOf(reply), 1)) {
            UpdateInfo(At(entry, {"Item"}));
            for (int slot = 0; slot < std::ssize(itemIds); ++slot)
                hero->Equip(preset, Utils::IntToItemType(slot), itemIds[slot]);
            hero->Equip(preset, ITEM_TYPE::infinity_pack, infinityPackId);
        }
        Call(done);
    };
    return Post(Needs::Init, "usercharacter/equiptotals",
                {{"character", heroTid},
                 {"equipmentdata", ToIndentedJson(pieces)},
                 {"infinitypackdata", ToIndentedJson(Fields{{"0", infinityPackId}})},
                 {"preset", ToText(preset)}},
                read);
}

RestRequest RestApiManager::SetPreset(const std::vector<OrderedMap<std::string, int>>& presets, Done done) {
    return Post(Needs::Init, "usercharacter/updatepreset", {{"presetdata", ToIndentedJson(presets)}},
                ReplyAction(done).OnlyOk());
}

RestRequest RestApiManager::UpdateEquiptmentDatas(ItemEntry change, Text heroTid, int preset,
                                                  std::function<void(Text uuid, bool created)> done) {
    // Sends the change for a piece that has a uuid; created tells the caller whether that uuid was
    // issued just now. Used directly for a single piece and as the second step for a stacked one.
    const auto lock = [=, this](Text uuid, bool created) {
        ItemEntry named = change;
        // For a stacked piece the key in change is its table id, so it is replaced by the uuid
        // here. For a single piece this sets the same key again.
        named.Set("key", uuid);
        const ReplyAction read = [=](JToken reply) {
            // The section may stand under "result" or at the top of the reply, and RecordIn needs
            // the level that holds it.
            const JToken sections = At(reply, {"result", "equipmentinfo"}) ? ResultOf(reply) : reply;
            const int isLock = ExtensionMethod::N_Int(RecordIn(sections, "equipmentinfo", uuid).Need("L"));
            if (const auto piece = PlayerState().AllEquipInfos.GetEquip(uuid)) piece->SetLock(isLock);
            Call(done, uuid, created);
        };
        return Post(Needs::Init, "userequipment/updateequiptmentdatas",
                    {{"equipmentdata", ToIndentedJson(ItemEntries{named})}}, read.OnlyOk());
    };
    const std::string key = change.Get("key");
    // A key that finds a piece is already a uuid, so one request is enough.
    if (PlayerState().AllEquipInfos.GetEquip(key)) return lock(key, false);

    // One out of a stack needs a uuid first; the request that is given back stands for both.
    const auto* row = TableManager::Instance()->Equipment_Table().TryGetData(key);
    const bool isWorn = !heroTid.empty();
    // Checked before anything is sent: with no session, an id missing from the table or a hero the
    // player lacks, the caller gets a blank request and done isn't called.
    if (!Has(Needs::Init) || !row || (isWorn && !PlayerState().CharacterInfo.HasSarn(heroTid))) return {};
    const RestRequest both = RestRequest::Pending();
    // The second request doesn't exist until the uuid arrives. The shared pointer gives both
    // lambdas one place for it: the uuid callback fills it, and the WhenEnded handler reads it
    // afterwards, so the callback has to run first.
    const auto second = std::make_shared<RestRequest>();
    // An unworn piece is sent with -1 as preset and as slot.
    EquipmentUuidIssuance(key, isWorn ? preset : -1, heroTid,
                          isWorn ? Utils::ItemTypeToSlotInt(row->item_type) : -1,
                          [=](Text uuid) { *second = lock(uuid, true); })
        .WhenEnded([=](bool) { second->WhenEnded([both](bool answered) { both.End(answered); }); });
    return both;
}

RestRequest RestApiManager::EquipmentUuidIssuance(Text equipmentTid, int preset, Text heroTid, int slot,
                                                  OnUuid done) {
    return Post(Needs::Login, "userequipment/uuidissuance",
                {{"character", heroTid},
                 {"slot", ToText(slot)},
                 {"preset", ToText(preset)},
                 {"equipment", equipmentTid}},
                TakeIssuedUuid({"equipmentinfo", heroTid, fmt::format("EL{}", preset), slot}, preset,
                               std::move(done)));
}

// The slot goes to the server as given, but the uuid is looked up at position 0 of the hero's
// "IPL" list, unlike equipment, where the slot is also the position.
RestRequest RestApiManager::InfinityPackUuidIssuance(Text packTid, int preset, Text heroTid, int slot,
                                                     OnUuid done) {
    return Post(Needs::Login, "userinfinitypack/uuidissuance",
                {{"character", heroTid},
                 {"slot", ToText(slot)},
                 {"preset", ToText(preset)},
                 {"infinitypack", packTid}},
                TakeIssuedUuid({"infinitypackinfo", heroTid, fmt::format("IPL{}", preset), 0}, preset,
                               std::move(done)));
}
