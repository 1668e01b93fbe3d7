/*
 * Fills and refreshes hero records from a bare level, the server's data, another player's data or
 * a story's settings. Init comes first on these ways, since the later steps add to the stats and
 * read the level; growth from the record follows, then what the account gives. ReadGrowth is the
 * part shared by the player's heroes and those of others. The rest keeps affection and skill
 * levels in step and stores a few settings on the device.
 */
#include "state/heroes/SarnInfo.h"

#include "combat/units/UnitStates.h"
#include "core/QNPlayerPrefs.h"
#include "engine/storage/SaveFile.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/stats/SkillInfo.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_PC_Table.h"

#include <fmt/format.h>
#include <boost/json/array.hpp>

using namespace shorthands;

SarnInfo::SarnInfo(const std::string& tid, int level, CHARACTER_USE_TYPE usetype) {
    Init(tid, level, usetype);
    UpdateBreakthroughStat();
}

SarnInfo::SarnInfo(const std::string& tid, JToken token, CHARACTER_USE_TYPE usetype,
                   const std::string& argument) {
    UpdsateSarnInfoData(tid, token, usetype, argument);
    UpdateUserAbility(GetAttribute());
    UpdateCollectionStat();
    if (const auto* affection = Player().LikeAbilityinfo.GetData(tid))
        UpdateLikeAbilityStat(affection->Level);
}

void SarnInfo::UpdsateSarnInfoData(const std::string& tid, JToken token, CHARACTER_USE_TYPE usetype,
                                   const std::string& argument) {
    ReadSection("characterinfo.M." + tid + ".M", token, [&] {
        const ServerMap record(token);
        ReadGrowth(tid, record, usetype);
        record.Read("E", Exp);
        record.Read("CE", CumulativeExp);
        // Level and experience are taken only as a pair; with one of them alone, both stay as they
        // are.
        if (record["LAL"] && record["LAE"])
            SetLikeAbility(ExtensionMethod::N_Int(record["LAL"]), ExtensionMethod::N_Int(record["LAE"]));
        if (int favourite = 0; record.Read("F", favourite)) IsFavorites = favourite == 1;
        record.Read("C", Coin);
        record.Read("CC", AccumulatedCoin);
        ReadPresets(record, argument);
        UpdateCostume(token);
    });
    // A record may carry a new level without "B". The breakthrough bonus is a share of what the
    // level gives, so it is applied once more for that case.
    UpdateBreakthroughStat();
}

// What the records of the player's heroes and of those of others have in common.
void SarnInfo::ReadGrowth(const std::string& tid, const ServerMap& record, CHARACTER_USE_TYPE usetype) {
    if (int level = 0; record.Read("L", level)) {
        // Has to be compared before Init takes over the new level. A lower level counts as a
        // change too.
        IsLevelUp = level != Level;
        Init(tid, level, usetype);
    } else if (!RuntimeStat) {
        // A first record without a level starts at 1, so that the steps below have stats to add
        // to. A hero that already has stats keeps its level.
        Init(tid, 1, usetype);
    }
    if (int breakthrough = 0; record.Read("B", breakthrough)) UpdateBreakthroughInfo(breakthrough);
    record.Read("A", Awakening);
    ReadRebalanceOptions(record);
    ReadSkillLevels(record);
}

// An option comes as its row and its roll, or as the roll alone when the row stays.
void SarnInfo::ReadRebalanceOptions(const ServerMap& record) {
    for (int slot = 0; slot < RebalanceSlots; ++slot) {
        const JToken token = record[fmt::format("CO{}", slot + 1)];
        const auto* option = token ? ExtensionMethod::L_JArray(token) : nullptr;
        if (!option || option->empty()) continue;
        // With two elements such as ["x", 0.5], the row is "x" and the roll is at index 1; with
        // [0.5], the roll is at index 0 and the slot's present row is kept.
        const bool hasRow = option->size() > 1;
        const std::string tid =
            hasRow ? ExtensionMethod::S_String(&option->front()) : RebalanceOptionInfo[slot].OptionTid;
        UpdateRebalanceInfo(slot, tid, ExtensionMethod::N_Float(&(*option)[hasRow ? 1 : 0]));
    }
}

void SarnInfo::ReadSkillLevels(const ServerMap& record) {
    if (record.Read("SL", _skillLevels)) WriteSkillLevels();
}

// Levels are matched to skills by position. A hero of grade R or below has an empty id in fourth
// place, so that the fifth level still goes to skill_special. Surplus levels are ignored, and
// skills beyond the end of a short list are not written.
void SarnInfo::WriteSkillLevels() const {
    const auto* row = Row();
    if (!row) return;
    // Heroes of the lowest grade have no third skill to raise.
    const std::string skills[] = {row->skill_passive, row->skill_01, row->skill_02,
                                  row->tier_grade > ToInt(Consts::TIER_GRADE::R) ? row->skill_03 : "",
                                  row->skill_special};
    for (std::size_t i = 0; i < std::min(_skillLevels.size(), std::size(skills)); ++i)
        Player().SetSkillReinforce(skills[i], _skillLevels[i], _isForeign);
}

// The lists of added levels are cleared first, because they may still hold those of another hero
// with the same skills. Then come this hero's own levels, and those from its sets last.
void SarnInfo::RestorePvpSkills() const {
    if (!_isForeign) return;
    for (const auto& skillTid : Tables().Character_PC_Table().GetSkillTidList(Tid))
        if (const auto skill = Player().GetSkillInfo(skillTid, SkillContentType::pvp))
            skill->AddSkillLevelList()->clear();
    WriteSkillLevels();
    ChangeSetSkillLevels(true);
}

void SarnInfo::SetupPvp(const std::string& tid, JToken character, const HeroOwnerState& owner,
                        int likeAbility, CHARACTER_USE_TYPE type) {
    // Must be set before ReadGrowth, which passes it on when it writes the skill levels.
    _isForeign = true;
    ReadSection("character " + tid, character, [&] {
        const ServerMap record(character);
        ReadGrowth(tid, record, type);
        int preset = 0;
        record.Read("SE", preset);
        // A nonzero "SE" picks the list "EL1", zero or none picks "EL0". Either one lands in this
        // record's selected preset, so the other preset stays as it is.
        for (const auto& id : ExtensionMethod::StringsOf(record[preset != 0 ? "EL1" : "EL0"])) {
            auto piece = owner.Equipment ? owner.Equipment->GetEquip(id) : nullptr;
            if (!piece) {
                // A piece that the owner's equipment doesn't have is made from its id alone, and
                // skipped if that yields no table data.
                piece = EquipInfo::OutOfStack(id);
                if (!piece->EquipmentData) continue;
            }
            _equipmentDictArray[_selectPreset].Set(piece->ItemType, piece);
            UpdateEquipmentStat(*piece, true);
        }
    });
    UpdateLikeAbility(likeAbility);
    if (owner.Abilities) ApplyAbilities(*owner.Abilities, GetAttribute());
    if (owner.Collection) UpdateCollectionStat(*owner.Collection);
    RestorePvpSkills();
}

// The piece lives only for this call: it gives its stats but enters no preset, so GetEquipments
// doesn't list it. Abilities and collection are the player's own.
void SarnInfo::SetupStory(const std::string& tid, int level, int awaken, const std::string& equipTid,
                          int equipLevel, CHARACTER_USE_TYPE type) {
    Init(tid, level, type);
    Awakening = awaken;
    if (!equipTid.empty()) {
        EquipInfo piece;
        piece.Init(equipTid, equipLevel);
        UpdateEquipmentStat(piece, true);
    }
    UpdateUserAbility(GetAttribute());
    UpdateCollectionStat();
}

void SarnInfo::SetupHelper(const std::string& tid, int level, int combatPower) {
    Init(tid, level, combatPower, CHARACTER_USE_TYPE::Helper);
}

void SarnInfo::UpdateHelperBaseInfo(std::string helperTargetKey, std::string helperSlotIndex) {
    HelperTargetKey = std::move(helperTargetKey);
    HelperSlotIndex = std::move(helperSlotIndex);
}

void SarnInfo::UpdateLevel(int level) {
    UnitInfo::UpdateLevel(level);
    UpdateEquipSetEffectStat();
}

void SarnInfo::UpdateBreakthroughInfo(int breakthrough) {
    SetBreakthrough(breakthrough);
    UpdateBreakthroughStat();
}

void SarnInfo::SetLikeAbility(int likeabilityLevel, int likeabilityExp) {
    LikeAbilityLevel = likeabilityLevel;
    LikeAbilityExp = likeabilityExp;
    UpdateLikeAbility(likeabilityLevel);
}

// An existing record is updated in place, since a new one would forget the likes and dislikes
// already shown.
void SarnInfo::UpdateLikeAbility(int level) {
    if (LikeAbility)
        LikeAbility->UpdateLikeAbility(level);
    else
        LikeAbility.emplace(level);
}

void SarnInfo::UpdateCostume(JToken token) { ServerMap(token).Read("CT", CostumeTid); }

// Either currency is enough: if the next step costs 10 pieces or 5 stones, 3 pieces and 5 stones
// will do. At the highest breakthrough, or without a table row, the answer is no.
bool SarnInfo::IsBreakthroughAble() const {
    const auto& levels = Tables().Character_Breakthrough_Table();
    const auto* row = Row();
    if (!row || Breakthrough() >= levels.GetMaxLimitAble()) return false;
    const auto* next = levels.GetData(Breakthrough() + 1);
    if (!next) return false;
    const GameInfoManager& player = Player();
    return player.GetAmount(row->str_item_piece_tid) >= next->piece_cost ||
           player.GetAmount("i_char_breakthrough_01") >= next->stone_cost;
}

int SarnInfo::GetSpecialTouch() const { return QNPlayerPrefs::GetInt("CharacterSpecialTouch" + Tid); }
void SarnInfo::SaveSpecialTouch(int value) { QNPlayerPrefs::SetInt("CharacterSpecialTouch" + Tid, value); }
void SarnInfo::SaveCustomeSkillKey() const {
    // The account's public key is part of the name, so accounts on one device keep separate
    // buttons for the same hero.
    SaveFile::Save(RestApiManager::Instance()->GetPublicKey() + Tid, CustomeSkillKey);
}

bool SarnInfo::LoadCustomeSkillKey() {
    auto saved = SaveFile::Load<decltype(CustomeSkillKey)>(RestApiManager::Instance()->GetPublicKey() + Tid);
    if (saved) CustomeSkillKey = std::move(*saved);
    // Moving the value out leaves the optional engaged, so this still tells whether something was
    // loaded.
    return saved.has_value();
}
