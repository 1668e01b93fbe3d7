/*
 * Tests how a unit's values are worked out from its table row, its level and the shares that buffs
 * and equipment add to separate channels. The first tests take a single channel, and the others
 * build a RuntimeStat from the fixture's row, change channels and read the resulting values.
 * Copies, arena rows and stages are then laid over such a unit to see what is carried along and
 * what is replaced. The last test drives the correction for juggled units through hits and passing
 * time, for which it needs a battle to be set up.
 */
#include "state/stats/RuntimeStat.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/UnitStates.h"
#include "core/GameManager.h"
#include "state/RecordTest.h"
#include "state/stats/CorrectionData.h"
#include "support/Play.h"

#include <set>

using Consts::STAT_APPLY;

namespace {

TEST(AddtiveValueTest, EachSourceReplacesAndWithdrawsItsOwnShare) {
    AddtiveValue channel;
    int updates = 0;
    channel.ValueUpdateEvent.Add([&] { ++updates; });
    channel.AddPlus("ring", 5);
    channel.AddPlus("ring", 3);
    channel.AddSumPlus("ring", 4);
    channel.AddMultiply("ring", 0.1f);
    channel.AddMultiply("rage", 0.2f);
    // The second AddPlus replaces the 5 by 3 and AddSumPlus adds 4 to it, which makes 7. The rates
    // are summed to 0.3 and apply to the base alone: 100 * 1.3 + 7 = 137.
    EXPECT_FLOAT_EQ(channel.ConvertValue(100), 137);
    channel.RemovePlus("nobody");
    channel.RemoveMultiply("ring");
    EXPECT_FLOAT_EQ(channel.ConvertValue(100), 127);
    // Five additions and one removal were announced. Withdrawing the share of nobody changed
    // nothing and stays silent.
    EXPECT_EQ(updates, 6);

    AddtiveValue cost;
    cost.MultiMode = true;
    cost.DecreaseDP("ring", 0.1f);
    cost.DecreaseDP("rage", 0.2f);
    // In this mode the rates are multiplied with each other, 0.9 * 0.8, where a sum would leave
    // 0.7.
    EXPECT_FLOAT_EQ(cost.MultiplyValue(), 0.72f);
}

TEST(AddtiveValueTest, FindsSharesByWhatTheirKeysSay) {
    AddtiveValue channel;
    // Each share is a different power of two, so a sum tells exactly which keys were found.
    channel.AddPlus("attackequip_01", 1);
    channel.AddPlus("attackinfinity_pack", 2);
    channel.AddPlus("ring_shield_hp", 4);
    channel.AddPlus("shield", 8);
    EXPECT_EQ(channel.GetEquipmentStat(STAT_APPLY::attack), 3);
    float sum = 16;
    // The shares are added to what the variable already holds: 16 + 4 + 8. The word may stand
    // anywhere in the key, as in ring_shield_hp.
    channel.GetPlusValueForAnormalityDamage(Consts::BUFF_EFFECT::shield, sum);
    EXPECT_EQ(sum, 28);
}

class RuntimeStatTest : public RecordTest {
protected:
    CharacterTableExtension row{
        .tid = "wolf", .char_type = Consts::CHAR_TYPE::npc, .hp = 1000, .attack = 100, .attack_growth = 10};
};

TEST_F(RuntimeStatTest, ValuesStayInTheirRangesAndRatesAreShares) {
    // This replaces the whole row of the fixture, so hp and attack are 0 and show their lower
    // limits.
    row = {.move_speed = 120};
    row.critical_rate = 500;
    row.life_steal = 3;
    row.hit_recovery = 0.3f;
    row.dp_charge_damage_value = 50;
    RuntimeStat stats(1, row);
    // The two negative shares differ on purpose: finish damage stops at its lower limit of -1e6,
    // while the charge hit has none at -2 and passes it through.
    stats.Addtive_Finish_Damage.AddPlus("curse", -1e9f);
    stats.Addtive_Dp_Charge_Hit.AddPlus("curse", -2);
    // Some fields are percentages, such as 500 for a critical rate of 5, and others are shares
    // already. Hit recovery is turned round: 0.3 in the row gives 1 - 0.3 = 0.7.
    const std::pair<float, float> values[] = {{stats.Max_Hp(), 1},
                                              {stats.Current_Attack(), 1},
                                              {stats.Current_Defence(), 1},
                                              {stats.Current_Move_Speed(), 99},
                                              {stats.Current_Attack_Speed(), 0.1f},
                                              {stats.Current_Critical_Rate(), 5},
                                              {stats.Currnet_Life_Steal(), 3},
                                              {stats.Currnet_Hit_Recovery(), 0.7f},
                                              {stats.Current_Dp_Charge_Damage_Value(), 0.5f},
                                              {stats.Current_Dp_Charge_Hit(), -2},
                                              {stats.Current_Finish_Damage(), -1e6f},
                                              {stats.Current_Type_Damage(), 0.01f},
                                              {stats.Current_Skill_Special_CoolTime(), 1},
                                              {stats.Current_Attribute_Attack_Red(), 1},
                                              {stats.Real_Attribute_Defence_Red(), 0},
                                              {stats.Real_Attribute_Defence_Green(), 0.52f},
                                              {RuntimeStat::GetRealAttributeDefence(0.5f), 0.5f},
                                              {RuntimeStat::GetRealAttributeDefence(1), 0.59f},
                                              {RuntimeStat::GetRealAttributeDefence(0.005f), -0.09f}};
    // The distance from the start of the array is the index of the case, which is needed to find
    // the pair that failed.
    for (const auto& value : values) EXPECT_FLOAT_EQ(value.first, value.second) << "case " << &value - values;
}

TEST_F(RuntimeStatTest, EveryKindHasAChannelOfItsOwn) {
    RuntimeStat stats(1, row);
    std::set<const AddtiveValue*> channels;
    // A set of addresses keeps one entry for channels that are shared, so equal sizes prove that
    // no two kinds write to the same one.
    for (const auto kind : ValuesOf<STAT_APPLY>()) channels.insert(&stats.GetAddtiveValue(kind));
    EXPECT_EQ(channels.size(), ValuesOf<STAT_APPLY>().size());
    // A number outside the listed kinds still has to yield a reference, and Temp takes it. The
    // look-ups that return pointers give null for a kind that isn't theirs.
    EXPECT_EQ(&stats.GetAddtiveValue(STAT_APPLY{62}), &stats.Temp);
    EXPECT_EQ(stats.GetAddtiveStat(STAT_APPLY::status_all_abnormality_receivedamage), nullptr);
    EXPECT_EQ(stats.GetAddtiveDictStat(STAT_APPLY::attack), nullptr);

    stats.UpdateStat(STAT_APPLY::skill_activeA_damage, "buff", 25, true);
    stats.UpdateStat(STAT_APPLY::weight, "buff", 0.5f, true);
    stats.UpdateStat(STAT_APPLY::TMP_charge_hit, "buff", 1, true);
    // The 25 is a percentage and becomes 0.25, whereas the 0.5 for weight is a rate on top of 1.
    // The charge hit must not be moved by the kind with the similar name.
    EXPECT_FLOAT_EQ(stats.GetSkillRuntimeStat(CharacterState::Skill7), 0.25f);
    EXPECT_EQ(stats.Addtive_Weight.MultiplyValue(), 1.5f);
    EXPECT_EQ(stats.Current_Dp_Charge_Hit(), 0);
}

TEST_F(RuntimeStatTest, GroupsKeepApartFromEachOtherAndFromThePlainChannel) {
    RuntimeStat stats(1, row);
    stats.GetAddtiveDictStat(STAT_APPLY::subtype_decrease_mp)->DecreaseDP("subtype_02", "option", 0.25f);
    stats.Addtive_Status_Abnormality_Damage.AddPlus("poison", "option", 30);
    // Without a group this goes to the plain channel, where burn is merely the name of a source.
    // The group burn therefore stays at 0 below.
    stats.Addtive_Status_Abnormality_Damage.AddPlus("burn", 50);
    // Reading from the copy shows at the same time that groups are copied along with the plain
    // channels.
    const RuntimeStat copy(stats, nullptr);
    EXPECT_EQ(copy.Current_SubType_Decrease_Mp(Consts::CHAR_SUBTYPE::subtype_02), 0.75f);
    EXPECT_EQ(copy.Current_SubType_Decrease_Mp(Consts::CHAR_SUBTYPE::subtype_03), 1);
    EXPECT_FLOAT_EQ(copy.Current_Status_Abnormality(Consts::BUFF_EFFECT::poison), 0.3f);
    EXPECT_EQ(copy.Current_Status_Abnormality(Consts::BUFF_EFFECT::burn), 0);
}

TEST_F(RuntimeStatTest, GrowsWithTheLevelAndACopyGoesItsOwnWay) {
    RuntimeStat stats(3, row);
    stats.Addtive_Attack_Growth.AddPlus("gift", 5);
    // Level 3 has grown twice: 100 + 2 * 10. The 5 just added takes effect when ChangeLevel works
    // the value out again, 100 + 4 * (10 + 5) = 160.
    EXPECT_EQ(stats.Current_Attack(), 120) << "growth counts from the next change on";
    stats.ChangeLevel(5);
    EXPECT_EQ(stats.Current_Attack(), 160);

    RuntimeStat inBattle(stats, nullptr);
    inBattle.Addtive_Attack.AddMultiply("rage", 1);
    EXPECT_EQ(inBattle.Current_Attack(), 320);
    EXPECT_EQ(stats.Current_Attack(), 160);

    const CharacterTableExtension arenaRow{.attack = 50, .attack_growth = 1};
    inBattle.PvpStatInit(arenaRow, nullptr);
    // The base comes from the arena's row, but the level of 5 and the copied shares remain. Growth
    // is 1 + 5 over four levels, and rage doubles the result to 148.
    EXPECT_EQ(inBattle.Current_Attack(), 2 * (50 + 6 * 4));
}

TEST_F(RuntimeStatTest, AStageStrengthensItsMonstersAndGivesThemItsAttribute) {
    tables.Give<Stage_Table>(
        {{.tid = "cave", .stage_attribute = "blue", .s_hp = 1.5f}, {.tid = "tower", .s_attack = 1.2f}});
    player.EnterStageTid = "cave";
    row.character_style = Consts::ATTRIBUTE::red;
    row.character_style_value = 0.2f;
    row.UpdateATTRIBUTE();
    RuntimeStat monster(1, row);
    // The second call must not strengthen the monster again: 1000 * 1.5 is taken from the base
    // value each time.
    for (int time = 0; time < 2; ++time) monster.StageStatInit(*tables.Stage_Table()["cave"]);
    EXPECT_EQ(monster.Max_Hp(), 1500);
    EXPECT_EQ(monster.Current_Attack(), 100);
    EXPECT_EQ(monster.Currnet_ATTRIBUTE(), Consts::ATTRIBUTE::blue);
    // The row's 0.2 now works for blue, the attribute of the stage: it raises the blue attack to 1
    // + 0.2 and lowers the red defence to 1 - 0.2.
    EXPECT_EQ(monster.Current_Attribute_Attack_Blue(), 1.2f);
    EXPECT_EQ(monster.Current_Attribute_Attack_Red(), 1);
    EXPECT_EQ(monster.Current_Attribute_Defence_Red(), 0.8f);
    EXPECT_EQ(monster.Current_Attribute_Defence_Green(), 0);
    // A copy falls back on the attribute of the row, so the stage has to be applied to it anew.
    EXPECT_EQ(RuntimeStat(monster, nullptr).Currnet_ATTRIBUTE(), Consts::ATTRIBUTE::red);
    monster.StageStatInit(*tables.Stage_Table()["tower"]);
    EXPECT_EQ(monster.Max_Hp(), 1000) << "it has left the cave";
    EXPECT_FLOAT_EQ(monster.Current_Attack(), 120);
    row.char_type = Consts::CHAR_TYPE::pc;
    // The player is still in the cave, but a unit of type pc keeps the attribute of its own row.
    EXPECT_EQ(RuntimeStat(1, row).Currnet_ATTRIBUTE(), Consts::ATTRIBUTE::red);
}

TEST_F(RuntimeStatTest, AUnitThatIsJuggledGetsHeavyAndThenArmoured) {
    using Status = RuntimeStat::CorrectionData::Status;
    Add<GameManager>().SetCombatController(&Object::Create("Battle").Add<CombatControllerBase>());
    row.weight_correction = 2;
    row.hit_recovery_correction = 0.5f;
    row.correction_start_hp = 0.1f;
    row.correction_max_hp = 0.3f;
    row.super_armour_hp = 0.5f;
    row.correction_duration = row.super_armour_duration = 1;
    RuntimeStat stats(1, row);
    int armours = 0;
    float animation = 0;
    stats.CorrectionEventInit([&] { ++armours; }, [&] { --armours; },
                              [&](float factor) { animation = factor; });

    // The unit has lost 0.2 of its health, halfway between the start at 0.1 and the maximum at
    // 0.3. It therefore gets half of each correction: a weight of 2 * 0.5 and a recovery of 1 -
    // 0.5 * 0.5.
    stats.CorrectionCheck(1000, 800);
    EXPECT_FLOAT_EQ(stats.Currnet_Weight(), 1);
    EXPECT_FLOAT_EQ(stats.Currnet_Hit_Recovery(), 0.75f);
    EXPECT_FLOAT_EQ(animation, 1.2f);
    stats.CorrectionCheck(800, 690);
    Pass(0.8f);
    stats.CorrectionCheck(690, 680);
    Pass(0.8f);
    // 1.6 seconds have passed since the second hit, more than the duration of 1, but only 0.8
    // since the third. The next 0.3 seconds complete the wait.
    EXPECT_EQ(stats.Correction().GetStatus(), Status::End) << "each hit restarts the wait";
    Pass(0.3f);
    EXPECT_EQ(stats.Currnet_Weight(), 0);

    // This hit takes 0.58 of the health and exceeds the armour's threshold of 0.5 by itself, so
    // only the missing second hit can hold the armour back.
    stats.CorrectionCheck(680, 100);
    EXPECT_EQ(armours, 0) << "one hit is no juggle";
    stats.CorrectionCheck(100, 99);
    EXPECT_EQ(armours, 1);
    stats.CorrectionAttack();
    Pass(1.2f);
    // The callbacks count up and down, so an end that is announced twice would show as -1.
    EXPECT_EQ(armours, 0) << "it ends once";
    EXPECT_EQ(stats.Correction().GetStatus(), Status::Ready);
}

}  // namespace
