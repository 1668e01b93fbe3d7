#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "state/stats/AddtiveValue.h"
#include "state/stats/StatCells.h"

#include <array>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>

class AIModule;
struct CharacterTableExtension;
struct Character_Monster_TableData;
struct Character_PC_TableData;
struct Stage_TableData;
enum class CharacterState : std::int32_t;

// All stats of one unit or hero. Nobody writes a value: sources contribute to the stat's channel, and the
// value is derived anew at once from the character's row, the level and the channel. Reading costs nothing.
//
// A unit in battle gets a copy of its hero's record, so that nothing of the battle reaches the roster.
class RuntimeStat {
    using Kind = Consts::STAT_APPLY;

public:
    class CorrectionData;

    // These two take the character as the running battle plays it. The unit may be none.
    RuntimeStat(int level, const Character_PC_TableData& hero, AIModule* aiModule = nullptr);
    RuntimeStat(int level, const Character_Monster_TableData& monster, AIModule* aiModule = nullptr);
    RuntimeStat(int level, const CharacterTableExtension& row, AIModule* aiModule = nullptr);
    // A copy with all contributions, for a unit.
    RuntimeStat(const RuntimeStat& source, AIModule* aiModule);
    RuntimeStat(const RuntimeStat&) = delete;
    RuntimeStat& operator=(const RuntimeStat&) = delete;
    ~RuntimeStat();

    // A unit keeps a record that has this mark, and builds none from its row.
    bool InitOutside = false;
    float CurrentHp = 0;

    AddtiveValue Addtive_Dp, Addtive_Dp_Charge_Hit, Addtive_Dp_Charge_Damage, Addtive_Dp_Charge_Damage_Value,
        Addtive_Dp_Charge_Damage_Limit, Addtive_Dp_Regen, Addtive_Dp_Decrease_Use_Value,
        Addtive_Get_Dp_Increased;
    AddtiveValue Addtive_Hp_Growth, Addtive_Hp, Addtive_Hp_Regen_Growth, Addtive_Hp_Regen,
        Addtive_Attack_Growth, Addtive_Attack, Addtive_Defence_Growth, Addtive_Defence;
    AddtiveValue Addtive_Critical_Rate, Addtive_Critical_Damage, Addtive_Critical_Resist,
        Addtive_Critical_Defence, Addtive_Penetration, Addtive_Patience, Addtive_Life_Steal,
        Addtive_Attack_Speed, Addtive_Move_Speed, Addtive_Weight, Addtive_Hit_Recovery, Addtive_Mark_Rate,
        Addtive_Dodge_Rate;
    AddtiveValue Addtive_Attribute_Attack_Red, Addtive_Attribute_Attack_Purple, Addtive_Attribute_Attack_Blue,
        Addtive_Attribute_Attack_Green, Addtive_Attribute_Defence_Red, Addtive_Attribute_Defence_Purple,
        Addtive_Attribute_Defence_Blue, Addtive_Attribute_Defence_Green;
    AddtiveValue Addtive_Skill_Normal_Damage, Addtive_Skill_ActiveA_Damage, Addtive_Skill_ActiveB_Damage,
        Addtive_Skill_Special_Damage, Addtive_Skill_Type_Damage, Addtive_Skill_ActiveA_Decrease_Mp,
        Addtive_Skill_ActiveB_Decrease_Mp, Addtive_Skill_Special_CoolTime, Addtive_Skill_Type_CoolTime;
    AddtiveValue Addtive_Status_All_Abnormality_Receive_Damage, Addtive_Finish_Damage,
        Addtive_Finish_Receive_Damage, Addtive_Pvp_Finish_Damage_Up, Addtive_Pvp_Finish_Damage_Down,
        Addtive_Boss_Finish_Damage_Up, Addtive_Boss_Finish_Damage_Down,
        Addtive_NormalMonster_Finish_Damage_Up, Addtive_NormalMonster_Finish_Damage_Down;
    AddtiveValue Addtive_AtkBase_Increased_Def_Hp, Addtive_DefBase_Increased_Atk_Hp,
        Addtive_HpBase_Increased_Atk_Def;
    // Grouped by status effect, and by the kind of hero.
    AddtiveDict Addtive_Status_Abnormality_Damage, Addtive_Status_Abnormality_Receive_Damage;
    AddtiveDict Addtive_SubType_Damage, Addtive_SubType_Decrease_Mp, Addtive_SubType_Party_Damage;
    // Takes what is meant for a kind without a channel; nothing reads it.
    AddtiveValue Temp;

    const CharacterTableExtension& CharacterTableData() const { return *_characterTableData; }
    int Current_Level() const { return _local_Current_Level.Value(); }
    float CurrentDp() const { return _local_CurrentDp.Value(); }
    void SetCurrentDp(float dp) { _local_CurrentDp.Assign(dp); }
    float DpStart() const;
    float Current_Rotation_Speed() const;
    float Current_Velocity_Power() const;
    // Monsters take these from a stage that names an attribute.
    Consts::ATTRIBUTE Currnet_ATTRIBUTE() const { return _attribute; }
    Consts::ATTRIBUTE Currnet_ATTRIBUTE_ATTACK() const { return _attackAttribute; }
    Consts::ATTRIBUTE Currnet_ATTRIBUTE_DEFENCE() const { return _defenceAttribute; }

    float Max_Dp() const { return Value(Kind::TMP); }
    float Current_Dp_Charge_Hit() const { return Value(Kind::TMP_charge_hit); }
    float Current_Dp_Charge_Damage() const { return Value(Kind::TMP_charge_damage); }
    float Current_Dp_Charge_Damage_Value() const { return Value(Kind::TMP_charge_damage_value); }
    float Current_Dp_Charge_Damage_Limit() const { return Value(Kind::TMP_charge_damage_limit); }
    float Current_Dp_Regen() const { return Value(Kind::dp_regen); }
    float Max_Hp() const { return Value(Kind::hp); }
    float Current_Hp_Regen() const { return Value(Kind::hp_regen); }
    float Current_Attack() const { return Value(Kind::attack); }
    float Current_Defence() const { return Value(Kind::defence); }
    float Currnet_Life_Steal() const { return Value(Kind::life_steal); }
    float Current_Attack_Speed() const { return Value(Kind::attack_speed); }
    float Current_Move_Speed() const { return Value(Kind::move_speed); }
    float Current_Attribute_Attack_Red() const { return Value(Kind::attribute_attack_red); }
    float Current_Attribute_Attack_Purple() const { return Value(Kind::attribute_attack_purple); }
    float Current_Attribute_Attack_Blue() const { return Value(Kind::attribute_attack_blue); }
    float Current_Attribute_Attack_Green() const { return Value(Kind::attribute_attack_green); }
    float Current_Attribute_Defence_Red() const { return Value(Kind::attribute_defence_red); }
    float Current_Attribute_Defence_Purple() const { return Value(Kind::attribute_defence_purple); }
    float Current_Attribute_Defence_Blue() const { return Value(Kind::attribute_defence_blue); }
    float Current_Attribute_Defence_Green() const { return Value(Kind::attribute_defence_green); }
    // These two include the correction for damage taken.
    float Currnet_Weight() const;
    float Currnet_Hit_Recovery() const;

    // Shares: 1 is 100 %.
    float Current_Critical_Rate() const { return Value(Kind::critical_rate); }
    float Current_Critlcal_Damage() const { return Value(Kind::critical_damage); }
    float Current_Critical_Resist() const { return Value(Kind::critical_resist); }
    float Current_Critical_Defence() const { return Value(Kind::critical_defence); }
    float Current_Penetration() const { return Value(Kind::penetration); }
    float Current_Patience() const { return Value(Kind::patience); }
    float Current_Mark_Rate() const { return Value(Kind::mark_rate); }
    float Current_Dodge_Rate() const { return Value(Kind::dodge_rate); }
    float Current_Skill_Normal_Damage() const { return Value(Kind::skill_normal_damage); }
    float Current_Skill_ActiveA_Damage() const { return Value(Kind::skill_activeA_damage); }
    float Current_Skill_ActiveB_Damage() const { return Value(Kind::skill_activeB_damage); }
    float Current_Skill_Special_Damage() const { return Value(Kind::skill_special_damage); }
    float Current_Type_Damage() const { return Value(Kind::skill_type_damage); }
    float Current_Status_All_Abnormality_ReceiveDamage() const {
        return Value(Kind::status_all_abnormality_receivedamage);
    }
    float Current_Finish_Damage() const { return Value(Kind::finish_damage); }
    float Current_Finish_Receive_Damage() const { return Value(Kind::finish_receive_damage); }
    float Current_Pvp_Finish_Damage_Up() const { return Value(Kind::pvp_finish_damage_up); }
    float Current_Pvp_Finish_Damage_Down() const { return Value(Kind::pvp_finish_damage_down); }
    float Current_Boss_Finish_Damage_Up() const { return Value(Kind::boss_finish_damage_up); }
    float Current_Boss_Finish_Damage_Down() const { return Value(Kind::boss_finish_damage_down); }
    float Current_NormalMonster_Finish_Damage_Up() const {
        return Value(Kind::normal_monster_finish_damage_up);
    }
    float Current_NormalMonster_Finish_Damage_Down() const {
        return Value(Kind::normal_monster_finish_damage_down);
    }
    float Current_AtkBase_Increased_Def_Hp() const { return Value(Kind::atk_base_increased_def_hp); }
    float Current_DefBase_Increased_Atk_Hp() const { return Value(Kind::def_base_increased_atk_hp); }
    float Current_HpBase_Increased_Atk_Def() const { return Value(Kind::hp_base_increased_atk_def); }
    float Current_Get_Dp_Increased() const { return Value(Kind::get_dp_increased); }
    float Current_Status_Abnormality(Consts::BUFF_EFFECT type) const;
    float Current_Status_Abnormality_ReceiveDamage(Consts::BUFF_EFFECT type) const;
    float Current_SubType_Damage(Consts::CHAR_SUBTYPE type) const;
    float Current_SubType_Party_Damage(Consts::CHAR_SUBTYPE type) const;
    // The damage bonus of the skill in a slot.
    float GetSkillRuntimeStat(CharacterState skill) const;

    // Factors on costs and cooldowns.
    float Current_Skill_ActiveA_Decrease_Mp() const { return Value(Kind::skill_activeA_decrease_mp); }
    float Current_Skill_ActiveB_Decrease_Mp() const { return Value(Kind::skill_activeB_decrease_mp); }
    float Current_Dp_Decrease_Use_Value() const { return Value(Kind::dp_decerase_use_value); }
    float Current_Skill_Special_CoolTime() const { return Value(SpecialCoolTime); }
    float Current_Skill_Type_CoolTime() const { return Value(TypeCoolTime); }
    float Current_SubType_Decrease_Mp(Consts::CHAR_SUBTYPE type) const;

    // The share of an attack of that colour which the defence against it takes away.
    float Real_Attribute_Defence_Red() const;
    float Real_Attribute_Defence_Purple() const;
    float Real_Attribute_Defence_Blue() const;
    float Real_Attribute_Defence_Green() const;
    static float GetRealAttributeDefence(float local);

    // The channel of a kind: in battle, where a kind without one gets `Temp`; for the sources of a hero's
    // record; and for contributions to a group. The last two may be none.
    AddtiveValue& GetAddtiveValue(Consts::STAT_APPLY stat);
    AddtiveValue* GetAddtiveStat(Consts::STAT_APPLY stat);
    AddtiveDict* GetAddtiveDictStat(Consts::STAT_APPLY stat);
    // Adds or removes a contribution in the way that is usual for the kind; some kinds have no such way.
    void UpdateStat(Consts::STAT_APPLY stat, const std::string& key, float value, bool isAdd);

    void ChangeLevel(int level);
    // Derives everything from another row; level and contributions stay.
    void PvpStatInit(const CharacterTableExtension& row, AIModule* aiModule);
    // Makes a monster as strong as its stage wants it, no matter how strong it was in another.
    void StageStatInit(const Stage_TableData& stageData);
    // A factor of 0 or less leaves the stat as it is without the key.
    static void StageAddMultiply(AddtiveValue& channel, const std::string& key, float value);

    // The correction makes a unit harder to juggle the more damage it takes in one exchange. New data has no
    // callbacks.
    void UpdateCorrection(const CharacterTableExtension& row, AIModule* aiModule);
    void UpdateCorrection(const RuntimeStat& source, AIModule* aiModule);
    void CorrectionEventInit(std::function<void()> saStart, std::function<void()> saEnd,
                             std::function<void(float)> weightUpdate);
    void CorrectionCheck(float startHp, float currentHp);
    void CorrectionAttack();
    void CorrectionRiseUp();
    void CorrectionDeath();
    const CorrectionData& Correction() const { return *_correctionData; }

private:
    // How one value is derived.
    struct Rule;

    // The two values that have no kind of their own stand behind those that have.
    static constexpr Kind SpecialCoolTime{62};
    static constexpr Kind TypeCoolTime{63};
    static constexpr std::size_t ValueCount = 64;

    static std::span<const Rule> Rules();
    static const Rule* RuleOf(Kind kind);
    float Value(Kind kind) const { return _values[static_cast<std::size_t>(kind)].Value(); }
    float GroupValue(Kind kind, std::string_view group) const;
    void Derive();
    void Recompute(const Rule& rule);
    void RecomputeAll();

    const CharacterTableExtension* _characterTableData;
    Stat<int> _local_Current_Level;
    Stat<float> _local_CurrentDp;
    Consts::ATTRIBUTE _attribute{};
    Consts::ATTRIBUTE _attackAttribute{};
    Consts::ATTRIBUTE _defenceAttribute{};
    std::array<Stat<float>, ValueCount> _values;
    OrderedMap<Kind, ExtensionStat<float>> _groupValues;
    std::shared_ptr<CorrectionData> _correctionData;
};
