#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"
#include "state/heroes/SarnLikeAbilityInfo.h"
#include "state/stats/UnitInfo.h"

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class AbilityInfo;
class AllEquipInfo;
struct CollectionInfo;
class EquipInfo;
class RestRequest;
struct Equipment_Set_TableData;
enum class CharacterState : std::int32_t;

// What another player has that makes their heroes stronger. Each of it may be unknown.
struct HeroOwnerState {
    const AbilityInfo* Abilities = nullptr;
    const std::vector<CollectionInfo>* Collection = nullptr;
    const AllEquipInfo* Equipment = nullptr;
};

// A hero of the player, of somebody else who lends or fights with it, or of a story. Everything that makes it
// stronger contributes to its stats under a key of its own, so applying a source again replaces its share,
// and the stats and the combat power are always those of the present state.
//
// It has two presets of equipment, of which only the selected one counts. Records are held by shared_ptr.
class SarnInfo : public UnitInfo, public std::enable_shared_from_this<SarnInfo> {
public:
    using StatValues = OrderedMap<Consts::STAT_APPLY, float>;
    using Equipments = OrderedMap<Consts::ITEM_TYPE, std::shared_ptr<EquipInfo>>;
    using Callback = std::function<void()>;
    // What the player has put on one skill button.
    struct CustomeSkillKeyData {
        std::string Tid;
        Consts::SKILL_ACTION_TYPE SkillActionType{};
        int Index = 0;
        FIELDS(CustomeSkillKeyData, Tid, SkillActionType, Index)
    };
    static constexpr int PresetCount = 2;

    SarnInfo() = default;
    // A hero that has nothing but a level.
    SarnInfo(const std::string& tid, int level, CHARACTER_USE_TYPE usetype);
    // A new hero of the player from the server's record, with all that the account gives to heroes.
    SarnInfo(const std::string& tid, JToken token, CHARACTER_USE_TYPE usetype, const std::string& argument);
    // The copy shares the stats and the pieces of equipment.
    std::shared_ptr<SarnInfo> Clone() const { return std::make_shared<SarnInfo>(*this); }

    std::string CostumeTid;       // the costume that it wears; empty: its own clothes
    bool UsedTotal = false;       // has fought in this rotation of the boss raid
    bool SettingHelper = false;   // picked in the choice of helpers
    bool IsLevelUp = false;       // the server's last record changed the level
    std::string HelperTargetKey;  // of a borrowed hero: the public key of its owner
    std::string HelperSlotIndex;  // and the slot in which they lend it
    bool IsLent() const { return !HelperTargetKey.empty(); }
    std::optional<SarnLikeAbilityInfo> LikeAbility;
    OrderedMap<CharacterState, OrderedMap<int, CustomeSkillKeyData>> CustomeSkillKey;

    // Takes the members of the hero's record. `argument` names the slot that a request has just equipped;
    // otherwise it is empty.
    void UpdsateSarnInfoData(const std::string& tid, JToken token, CHARACTER_USE_TYPE usetype,
                             const std::string& argument);
    // These fill a new record: with the hero of another player, of a story, and one that is only shown.
    void SetupPvp(const std::string& tid, JToken character, const HeroOwnerState& owner, int likeAbility,
                  CHARACTER_USE_TYPE type);
    void SetupStory(const std::string& tid, int level, int awaken, const std::string& equipTid,
                    int equipLevel, CHARACTER_USE_TYPE type);
    void SetupHelper(const std::string& tid, int level, int combatPower);
    void UpdateHelperBaseInfo(std::string helperTargetKey, std::string helperSlotIndex);

    void UpdateLevel(int level) override;
    void UpdateBreakthroughInfo(int breakthrough);
    void SetLikeAbility(int likeabilityLevel, int likeabilityExp);
    void UpdateLikeAbility(int level);
    // Takes the "CT" of the members of the hero's record.
    void UpdateCostume(JToken token);
    // The records of skills for PvP hold one hero of each name: the one who came last. This brings back what
    // they had of this one, if it is another player's.
    void RestorePvpSkills() const;
    // Whether the player can pay for the next breakthrough.
    bool IsBreakthroughAble() const;
    int GetTotalCombatPower() const { return GetCombatPower(); }

    // The way of every source into the stats. With `dictKey` it goes to one group of the stat.
    void AddRuntimeStat(const std::string& key, float value, Consts::STAT_APPLY statApply,
                        Consts::StatType statType);
    void AddRuntimeStat(const std::string& dictKey, const std::string& key, float value,
                        Consts::STAT_APPLY statApply, Consts::StatType statType);
    void RemoveRuntimeStat(const std::string& key, Consts::STAT_APPLY statApply, Consts::StatType statType);
    void RemoveRuntimeStat(const std::string& dictKey, const std::string& key, Consts::STAT_APPLY statApply,
                           Consts::StatType statType);

    // The account's abilities: the player's of a style, or those given.
    void UpdateUserAbility(Consts::ATTRIBUTE style);
    void UpdateUserAbility(const StatValues& statDic);
    void AddUserAbilityStat(float value, Consts::STAT_APPLY statApply, Consts::StatType statType);
    void RemoveUserAbilityStat();
    // The monster collection: one entry, those given, or all of the player's.
    void UpdateCollectionStat(const CollectionInfo& info);
    void UpdateCollectionStat(const std::vector<CollectionInfo>& infos);
    void UpdateCollectionStat();
    // What the player's affection for this hero gives; below level 1 nothing changes.
    void UpdateLikeAbilityStat(int likeAbilityLevel);
    StatValues GetLikeAbilityStat() const;
    // What a breakthrough adds to attack, defence and hp; -1 means the hero's own.
    StatValues GetBreakthoughStat(int customValue = -1) const;
    void UpdateBreakthroughStat();
    // Gives a slot, counted from 0, an option with its roll.
    void UpdateRebalanceInfo(int slot, const std::string& tid, float roll);
    void UpdateRebalanceStat();
    // Shows what another option would do in a slot, and takes a slot's share away.
    void AddRebalanceStat(const OptionInfo& option, int slotIndex);
    void RemoveRebalanceStat(int slotIndex);
    // Hp, attack, defence, critical rate and critical damage as the hero's row has them.
    StatValues GetCharacterBasicStat() const { return GetCharacterBasicStat(Level); }
    StatValues GetCharacterBasicStat(int targetLevel) const;
    // All that it would have at another level, with everything that makes it stronger.
    std::shared_ptr<const ::RuntimeStat> StatsAtLevel(int level) const;

    int SelectPreset() const { return _selectPreset; }
    // Of the selected preset unless another is named; a preset that doesn't exist is empty.
    const Equipments& GetEquipments() const { return GetEquipments(_selectPreset); }
    const Equipments& GetEquipments(int presetIndex) const;
    const std::array<Equipments, PresetCount>& GetAllEquipments() const { return _equipmentDictArray; }
    std::shared_ptr<EquipInfo> GetEquipment(Consts::ITEM_TYPE slot) const {
        return GetEquipments().Get(slot);
    }
    bool IsEquip(Consts::ITEM_TYPE slot) const { return GetEquipments().Contains(slot); }
    std::string GetEquipmentUid(Consts::ITEM_TYPE slot) const;
    std::string GetEquipmentTid(Consts::ITEM_TYPE slot) const { return GetEquipmentTid(slot, _selectPreset); }
    std::string GetEquipmentTid(Consts::ITEM_TYPE slot, int preset) const;
    // The basic stats of what the hero wears, summed up.
    StatValues GetOnlyEquipStat() const;
    // The sets that it completes.
    std::vector<const Equipment_Set_TableData*> GetSetEffectList() const;
    // The best that the player has for this hero; none when the tables have no advice.
    std::optional<Equipments> GetRecomendEquipDict(Consts::RECOMMEND_TYPE_ID type) const;

    // These change this record only. Preset -1 is the selected one.
    void Equip(int preset, Consts::ITEM_TYPE slot, std::shared_ptr<EquipInfo> equipInfo);
    void Equip(int preset, Consts::ITEM_TYPE slot, const std::string& uid);
    void UnEquip(std::shared_ptr<EquipInfo> info, int preset = -1);
    void UnEquip(Consts::ITEM_TYPE slot);
    void AllUnEquipToNoServer(int preset);
    void UpdateTotalEquipToPreset(int index);
    // Gives or takes the stats of a piece or a pack, whatever the presets say.
    void UpdateEquipmentStat(const EquipInfo& equipInfo, bool isAttach);

    // These ask the server, step by step: the piece comes off its wearer, the slot is cleared, the piece goes
    // on. A request that fails ends the chain, so that the hero may have lost the old piece already. What
    // they give back stands for the whole chain. With `ignoreEquipCheck` the server is not asked.
    RestRequest UpdateEquipment(int preset, Consts::ITEM_TYPE slot, std::shared_ptr<EquipInfo> equipInfo,
                                Callback callback, bool ignoreEquipCheck = false);
    RestRequest UpdateUnEquipment(int preset, std::shared_ptr<EquipInfo> equipInfo, Callback callback);

    // Settings on this device.
    int GetSpecialTouch() const;
    void SaveSpecialTouch(int value);
    void SaveCustomeSkillKey() const;
    // Says whether there was something saved.
    bool LoadCustomeSkillKey();

private:
    // One contribution to the stats. Sources whose stats can change remember theirs, and so take back exactly
    // what they gave.
    struct Share {
        std::string Key;
        float Value = 0;
        Consts::STAT_APPLY Stat{};
        Consts::StatType Type = Consts::StatType::Plus;
        std::string Group = {};
    };
    using Shares = std::vector<Share>;

    static Share ShareOf(std::string key, const OptionInfo& option);
    void Replace(Shares& held, Shares wanted);

    void ReadGrowth(const std::string& tid, const ServerMap& record, CHARACTER_USE_TYPE usetype);
    void ReadRebalanceOptions(const ServerMap& record);
    void ReadSkillLevels(const ServerMap& record);
    void WriteSkillLevels() const;
    void ReadPresets(const ServerMap& record, const std::string& argument);
    void ApplyAbilities(const AbilityInfo& abilities, Consts::ATTRIBUTE style);

    void TakeOff(int preset, Consts::ITEM_TYPE slot);
    Shares SharesOfPiece(const EquipInfo& piece) const;
    static Shares SharesOfPack(const EquipInfo& pack);
    void UpdateSetEffects();
    void ChangeSetSkillLevels(bool isAdd) const;
    void UpdateEquipSetEffectStat();

    std::array<Equipments, PresetCount> _equipmentDictArray;
    int _selectPreset = 0;
    std::vector<const Equipment_Set_TableData*> _currentActiveEquipSetEffect;
    OrderedMap<Consts::ITEM_TYPE, Shares> _equipmentShares;
    Shares _setShares;
    std::array<Shares, RebalanceSlots> _rebalanceShares;
    std::vector<int> _skillLevels;  // as the server has last sent them
    bool _isForeign = false;        // another player's, whose skills are kept among those for PvP
};
