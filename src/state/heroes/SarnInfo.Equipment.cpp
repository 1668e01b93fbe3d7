/*
 * Puts equipment on and takes it off a hero's presets, and keeps the resulting stats in step. Each
 * preset maps a slot to one piece, and only the selected preset counts towards the stats.
 * UpdateEquipment and UpdateUnEquipment normally ask the server and change the state when it has
 * answered; Equip and TakeOff are the local steps beneath them, also used when a record is read. A
 * change replaces the shares of its slot, and for pieces other than packs it also renews the set
 * effects, the skill levels they raise, the conversions between basic stats and the combat power.
 */
#include "state/heroes/SarnInfo.h"
#include "core/Call.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/EquipRecommendation.h"
#include "state/items/EquipInfo.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Equipment_Recommend_Table.h"
#include "tables/items/InfinityPack_Option_Table.h"

#include <fmt/format.h>

using namespace shorthands;

using Consts::ITEM_TYPE;

namespace {

bool IsPreset(int preset) { return preset >= 0 && preset < SarnInfo::PresetCount; }

// The position keeps the keys apart when two active effects have the same attribute.
std::string SetEffectKey(const Equipment_Set_TableData& set, std::size_t position) {
    return fmt::format("equipSetEffect{}{}", NameOf(set.equip_attribute), position);
}

// Two sets work otherwise than by adding to a stat.
constexpr auto skillLevelSet = Consts::EQUIP_ATTRIBUTE::equip_set_03;
constexpr auto factorSet = Consts::EQUIP_ATTRIBUTE::equip_set_11;

}  // namespace

// The reference leads to the live dictionary of the preset, so later changes show through it. An
// index out of range gets a shared empty one.
const SarnInfo::Equipments& SarnInfo::GetEquipments(int presetIndex) const {
    static const Equipments nothing;
    return IsPreset(presetIndex) ? _equipmentDictArray[presetIndex] : nothing;
}

std::string SarnInfo::GetEquipmentUid(ITEM_TYPE slot) const {
    const auto piece = GetEquipment(slot);
    return piece ? piece->Uid : "";
}

std::string SarnInfo::GetEquipmentTid(ITEM_TYPE slot, int preset) const {
    const auto piece = GetEquipments(preset).Get(slot);
    return piece ? piece->Tid : "";
}

SarnInfo::StatValues SarnInfo::GetOnlyEquipStat() const {
    StatValues stats;
    // Pieces with the same stat add up: two that give 100 and 50 attack make 150. Tier stats,
    // bound options and set effects are not part of this sum.
    for (const auto& [slot, piece] : GetEquipments())
        if (slot != ITEM_TYPE::infinity_pack) stats[piece->StatType()] += piece->GetReinforceBasicStat();
    return stats;
}

std::vector<const Equipment_Set_TableData*> SarnInfo::GetSetEffectList() const {
    SharedList<EquipInfo> pieces;
    for (const auto& [slot, piece] : GetEquipments()) pieces.push_back(piece);
    return ExtensionMethod::GetActiveEquipSetEffect(pieces);
}

std::optional<SarnInfo::Equipments> SarnInfo::GetRecomendEquipDict(Consts::RECOMMEND_TYPE_ID type) const {
    const auto* advice = Tables().Equipment_Recommend_Table().GetCharacterRecommendData(Tid, type);
    // No value means that the tables have no advice for this hero and type, which differs from
    // advice that finds no pieces.
    if (!advice) return std::nullopt;
    return RecommendEquipment(*this, advice->priority_set_all);
}

void SarnInfo::ReadPresets(const ServerMap& record, const std::string& argument) {
    // The selection has to be settled before the pieces are read, because Equip gives stats only
    // to pieces of the selected preset.
    if (int selected = 0; record.Read("SE", selected)) UpdateTotalEquipToPreset(selected);

    // The reply to a request for one slot lists that slot's piece alone.
    const auto onlySlot = Parse<ITEM_TYPE>(argument);
    for (int preset = 0; preset < PresetCount; ++preset) {
        // Without a requested slot, the place in the list decides the slot: the first uid goes to
        // IntToItemType(0), the second to IntToItemType(1).
        const auto pieces = ExtensionMethod::StringsOf(record[fmt::format("EL{}", preset)]);
        if (!onlySlot)
            for (int place = 0; place < std::ssize(pieces); ++place)
                Equip(preset, Utils::IntToItemType(place), pieces[place]);
        else if (!pieces.empty())
            Equip(preset, *onlySlot, pieces.front());
        // Packs have a list of their own, which is read whether or not one slot was requested.
        for (const auto& pack : ExtensionMethod::StringsOf(record[fmt::format("IPL{}", preset)]))
            Equip(preset, ITEM_TYPE::infinity_pack, pack);
    }
}

void SarnInfo::Equip(int preset, ITEM_TYPE slot, const std::string& uid) {
    // An empty uid leaves the slot as it is; it does not take the worn piece off.
    if (uid.empty()) return;
    const GameInfoManager& player = Player();
    Equip(preset, slot,
          slot == ITEM_TYPE::infinity_pack ? player.GetInfinityPackInfo(uid) : player.GetEquipInfo(uid));
}

void SarnInfo::Equip(int preset, ITEM_TYPE slot, std::shared_ptr<EquipInfo> equipInfo) {
    if (preset == -1) preset = _selectPreset;
    if (!equipInfo || !IsPreset(preset)) return;
    // Putting on the same object again skips TakeOff, yet still reaches the stat update below,
    // which takes up changed values of the piece.
    if (const auto before = _equipmentDictArray[preset].Get(slot); before && before != equipInfo)
        TakeOff(preset, slot);
    equipInfo->SetEquippedSarn(Tid, preset);
    _equipmentDictArray[preset].Set(slot, equipInfo);
    if (preset == _selectPreset) UpdateEquipmentStat(*equipInfo, true);
}

void SarnInfo::TakeOff(int preset, ITEM_TYPE slot) {
    // Holding the pointer here keeps the piece alive after the slot lets go of it, since the stat
    // update still reads it.
    const auto piece = GetEquipments(preset).Get(slot);
    if (!piece) return;
    // The same reply may have given it to another hero, or put it into the other preset, already.
    if (piece->EquipCharacter == Tid && piece->EquipPreset == preset) piece->UnEquip();
    // Removed before the stats are renewed, or the set effects would still count the piece.
    _equipmentDictArray[preset].Remove(slot);
    if (preset == _selectPreset) UpdateEquipmentStat(*piece, false);
}

void SarnInfo::UnEquip(std::shared_ptr<EquipInfo> info, int preset) {
    if (!info) return;
    // TakeOff empties the slot of this type whatever lies in it, and unmarks only a piece that
    // still names this hero and preset. The call after it therefore frees the given piece in the
    // remaining cases too.
    TakeOff(preset == -1 ? _selectPreset : preset, info->ItemType);
    info->UnEquip();
}

void SarnInfo::UnEquip(ITEM_TYPE slot) { TakeOff(_selectPreset, slot); }

void SarnInfo::AllUnEquipToNoServer(int preset) {
    // Goes by the keys rather than the entries, because TakeOff removes entries on the way.
    for (const auto slot : KeysOf(GetEquipments(preset))) TakeOff(preset, slot);
}

void SarnInfo::UpdateTotalEquipToPreset(int index) {
    if (index == _selectPreset || !IsPreset(index)) return;
    // The selection changes first, so that the set effects are worked out from the new preset. The
    // old pieces still have to be detached one by one: a slot that is filled in the old preset and
    // empty in the new one would otherwise keep its share.
    const int before = std::exchange(_selectPreset, index);
    for (const auto& [slot, piece] : GetEquipments(before)) UpdateEquipmentStat(*piece, false);
    for (const auto& [slot, piece] : GetEquipments()) {
        // A piece names a single preset as its place, so it is marked with the one that is now in
        // use.
        piece->SetEquippedSarn(Tid, index);
        UpdateEquipmentStat(*piece, true);
    }
}

RestRequest SarnInfo::UpdateEquipment(int preset, ITEM_TYPE slot, std::shared_ptr<EquipInfo> equipInfo,
                                      Callback callback, bool ignoreEquipCheck) {
    // The captured pointer keeps the hero alive until the answer comes.
    const Callback putOn = [=, self = shared_from_this()] {
        self->Equip(preset, slot, equipInfo);
        Call(callback);
    };
    // Here no server is asked: the callback has already run when the method returns.
    if (ignoreEquipCheck) {
        putOn();
        return {};
    }

    // Stands for a chain of up to three requests: take the piece from its wearer, clear this slot,
    // put the piece on. Each step starts from the callback of the one before.
    const RestRequest all = RestRequest::Pending();
    const auto endIfFailed = [all](bool answered) {
        // Success of an early step must not end the whole, as later steps are still to come; only
        // the last request reports success.
        if (!answered) all.End(false);
    };
    const Callback ask = [=, tid = Tid] {
        RestApiManager::Instance()
            ->EquipEquipment(preset, slot, tid, equipInfo->Uid, putOn)
            .WhenEnded([all](bool answered) { all.End(answered); });
    };
    const Callback clearSlot = [=, self = shared_from_this()] {
        // The slot is looked up when this step runs, not when it is set up. If this hero wore the
        // piece in this very slot, it is empty by now and no second removal is sent.
        if (const auto worn = self->GetEquipments(preset).Get(slot))
            self->UpdateUnEquipment(preset, worn, ask).WhenEnded(endIfFailed);
        else
            ask();
    };
    // If hero A wears X and wants Y from hero B, then B gives up Y, A gives up X, and A puts on Y.
    // A wearer who isn't among the player's heroes ends the request as failed before anything is
    // sent. The piece must not be null from here on.
    if (equipInfo->EquipCharacter.empty())
        clearSlot();
    else if (const auto wearer = Player().CharacterInfo.GetSarn(equipInfo->EquipCharacter))
        wearer->UpdateUnEquipment(equipInfo->EquipPreset, equipInfo, clearSlot).WhenEnded(endIfFailed);
    else
        all.End(false);
    return all;
}

RestRequest SarnInfo::UpdateUnEquipment(int preset, std::shared_ptr<EquipInfo> equipInfo, Callback callback) {
    return RestApiManager::Instance()->EquipEquipment(preset, equipInfo->ItemType, Tid, "",
                                                      [=, self = shared_from_this()] {
                                                          // The local change comes before the callback, so the
                                                          // next step of UpdateEquipment finds the piece free.
                                                          self->UnEquip(equipInfo, preset);
                                                          Call(callback);
                                                      });
}

void SarnInfo::UpdateEquipmentStat(const EquipInfo& equipInfo, bool isAttach) {
    Shares shares;
    // When detaching, the shares stay empty, and replacing with them clears what the slot gave
    // before.
    if (isAttach) shares = equipInfo.EquipmentData ? SharesOfPiece(equipInfo) : SharesOfPack(equipInfo);
    Replace(_equipmentShares[equipInfo.ItemType], std::move(shares));
    if (equipInfo.EquipmentData) UpdateSetEffects();
}

SarnInfo::Shares SarnInfo::SharesOfPiece(const EquipInfo& piece) const {
    const std::string slot = NameOf(piece.ItemType);
    // One piece can give the same stat as its basic and its tier value; the source at the end
    // keeps these two keys apart.
    const auto key = [&](Consts::STAT_APPLY stat, std::string_view source) {
        return fmt::format("{}{}{}{}", NameOf(stat), piece.Uid, slot, source);
    };
    Shares shares{{key(piece.StatType(), "CardBasicStat"), piece.GetReinforceBasicStat(), piece.StatType()}};
    for (const auto& [stat, value] : piece.GetTierStat())
        shares.push_back({key(stat, "EquipTierStat"), value, stat});
    // The option counts only for the hero to whom the piece is bound. Anyone else gets just the
    // basic and tier stats.
    if (const auto* option = piece.GetSubStatToIndex(0); option && option->HasRow() && piece.Belonging == Tid)
        shares.push_back(ShareOf("EquipBeloningStat" + slot, *option));
    return shares;
}

SarnInfo::Shares SarnInfo::SharesOfPack(const EquipInfo& pack) {
    const auto* row = pack.InfinityPackData;
    const auto& options = Tables().InfinityPack_Option_Table();
    const auto* option =
        row ? options.GetTableData(NameOf(row->infinity_pack_type), pack.Reinforce) : nullptr;
    if (!option) return {};
    // The pack's multiplier scales the option before it is converted: a value of 2 with a
    // multiplier of 1.5 goes in as 3.
    return {{"EquipInfinityPackStat" + NameOf(pack.ItemType),
             ExtensionMethod::ToStatValue(option->opt_type, option->opt_value * row->multiply),
             option->stat_apply, ExtensionMethod::ToOptionType(option->opt_type)}};
}

void SarnInfo::UpdateSetEffects() {
    // The old levels must go while the old list is still there, because their keys are built from
    // its entries and positions.
    ChangeSetSkillLevels(false);
    _currentActiveEquipSetEffect = GetSetEffectList();
    ChangeSetSkillLevels(true);

    Shares shares;
    for (std::size_t position = 0; position < _currentActiveEquipSetEffect.size(); ++position) {
        const Equipment_Set_TableData& set = *_currentActiveEquipSetEffect[position];
        // The same table value of 500 becomes a factor share of 0.05 for factorSet and 5 for the
        // other sets that add to a stat.
        const auto value = static_cast<float>(set.set_effect_value);
        if (set.equip_attribute == factorSet)
            shares.push_back(
                {SetEffectKey(set, position), value * 0.0001f, set.stat_apply, Consts::StatType::Mul});
        else if (set.equip_attribute != skillLevelSet && set.equip_attribute != Consts::EQUIP_ATTRIBUTE::none)
            shares.push_back(
                {SetEffectKey(set, position), value * 0.01f, set.stat_apply, Consts::StatType::SumPlus});
    }
    Replace(_setShares, std::move(shares));
    UpdateEquipSetEffectStat();
}

void SarnInfo::ChangeSetSkillLevels(bool isAdd) const {
    for (std::size_t position = 0; position < _currentActiveEquipSetEffect.size(); ++position) {
        const Equipment_Set_TableData& set = *_currentActiveEquipSetEffect[position];
        if (set.equip_attribute != skillLevelSet) continue;
        for (const auto& skillTid : Tables().Character_PC_Table().GetSkillTidList(Tid)) {
            // A foreign hero's levels go to the skill looked up for pvp, apart from the one used
            // for the player's own hero.
            const auto skill =
                Player().GetSkillInfo(skillTid, _isForeign ? SkillContentType::pvp : SkillContentType::none);
            if (!skill) continue;
            // Removing first, even when adding, keeps a repeated call from stacking levels under
            // the same key.
            skill->RemoveAddSkillLevel(SetEffectKey(set, position));
            if (isAdd) skill->IncreaseSkillLevel(SetEffectKey(set, position), set.set_effect_value);
        }
    }
}

// Three sets turn a share of one basic stat into the other two.
void SarnInfo::UpdateEquipSetEffectStat() {
    using enum Consts::STAT_APPLY;
    // Without runtime stats the combat power isn't renewed either.
    if (!RuntimeStat) return;
    const struct {
        Consts::STAT_APPLY Kind, From;
        float Share;
    } conversions[] = {{atk_base_increased_def_hp, attack, RuntimeStat->Current_AtkBase_Increased_Def_Hp()},
                       {def_base_increased_atk_hp, defence, RuntimeStat->Current_DefBase_Increased_Atk_Hp()},
                       {hp_base_increased_atk_def, hp, RuntimeStat->Current_HpBase_Increased_Atk_Def()}};
    // Read once before the loop, so that all conversions start from the same values and none
    // builds on another. With 1000 attack and a share of 0.1, defence and hp get 100 each.
    const StatValues basic = GetCharacterBasicStat();
    for (const auto& [kind, from, share] : conversions)
        for (const auto to : {attack, defence, hp})
            if (to != from)
                AddRuntimeStat(NameOf(kind) + "SetOption", basic.Get(from) * share, to,
                               Consts::StatType::Plus);
    UpdateCombatPower();
}
