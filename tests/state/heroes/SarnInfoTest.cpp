/*
 * Sends records of heroes and of the account and checks the levels, stats, combat power, options
 * and skills that follow from them. The expected numbers start from the rows of HeroTest: 1000 hit
 * points, attack 100 and defence 50 at level 1. Several tests send a second record to the same
 * hero, because a repeated or partial record must neither count twice nor wipe out what it leaves
 * unsaid. Tables that only one test needs are given before the step that depends on them.
 */
#include "state/account/AbilityInfo.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/HeroTest.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/items/CollectionInfo.h"

using Consts::STAT_APPLY;
using testing::ElementsAre;

namespace {

class SarnInfoTest : public HeroTest {};

TEST_F(SarnInfoTest, TakesWhatARecordHasAndKeepsTheRest) {
    // SL lists the levels of _passive, _normal, _activeA, _activeB and _special, in this order.
    const std::string record =
        R"({"L": 3, "E": 7, "B": 1, "F": 1, "A": 2, "C": 4, "LAL": 5, "CT": "summer", "SL": [2, 3, 4, 5, 6]})";
    const SarnInfo& ari = Send(Ari, record);
    EXPECT_TRUE(ari.IsLevelUp && ari.IsFavorites);
    EXPECT_EQ(ari.LikeAbilityLevel, 1) << "not without its experience";
    // Level 3 makes the attack 100 + 2 * 10 = 120, and breakthrough 1 multiplies that by 1.5.
    EXPECT_EQ(ari.RuntimeStat->Current_Attack(), 180);
    // A fifth of the hit points plus twice the attack and twice the defence, all after the
    // breakthrough: 300 + 360 + 150 = 810.
    EXPECT_EQ(ari.CombatPower, 1500 / 5 + 180 * 2 + 75 * 2);
    std::vector<int> levels;
    // _swap and _otherActiveA have no entry of their own in SL and follow _activeA to 4. The 5
    // sent for _activeB is dropped.
    for (const char* skill :
         {"_passive", "_normal", "_activeA", "_activeB", "_special", "_swap", "_otherActiveA"})
        levels.push_back(SkillOfAri(skill)->Reinforce());
    EXPECT_THAT(levels, ElementsAre(2, 3, 4, 0, 6, 4, 4)) << "the lowest grade has no third skill";

    // The stats are built anew with each record, not added to, so the same record gives 810 again.
    // It is no level-up either, as the level was 3 before.
    EXPECT_EQ(Send(Ari, record).CombatPower, 810);
    EXPECT_FALSE(ari.IsLevelUp);
    // F is 1 for a favourite and 2 for one no longer. An SL of one entry doesn't reach _normal,
    // which keeps its 3.
    Send(Ari, R"({"F": 2, "SL": [9]})");
    EXPECT_FALSE(ari.IsFavorites);
    EXPECT_EQ(ari.CostumeTid, "summer");
    EXPECT_EQ(SkillOfAri("_normal")->Reinforce(), 3);
}

TEST_F(SarnInfoTest, AWrongHeroIsReportedWithItsPathAndTheOthersArrive) {
    player.CharacterInfo.UpdateCharacter(
        Members(R"({"CH_ari_01": {"L": 2, "SL": [1, "x"]}, "CH_nobody": {"L": 1}, "CH_bo_01": {"L": 4}})"));
    // The path leads down to the element that couldn't be read, the second one of SL. Bo comes
    // after both wrong entries and must still arrive.
    EXPECT_THAT(TestLog::TakeErrors(),
                ElementsAre(testing::StartsWith("characterinfo.M.CH_ari_01.M.SL.L[1]: "),
                            testing::HasSubstr("CH_nobody")));
    // Bo at level 4 has 200 + 2 * 130 + 2 * 50 = 560; Ari could have 520 at most, with the level 2
    // of her record.
    EXPECT_THAT(player.CharacterInfo.GetCombatSort(), ElementsAre(Bo, Ari));
    // The power is changed here without a record, so the order has to be worked out at the call
    // and can't be one kept from before.
    player.CharacterInfo.GetSarn(Ari)->CombatPower = 9999;  // by a better piece, or an ability
    EXPECT_THAT(player.CharacterInfo.GetCombatSort(), ElementsAre(Ari, Bo));
    // A hero marked as used still belongs to the player but drops out of the available ones.
    player.CharacterInfo.GetSarn(Bo)->UsedTotal = true;
    EXPECT_EQ(player.CharacterInfo.GetCombatSortToAvailable().size(), 1u);
}

TEST_F(SarnInfoTest, ExperienceRaisesTheLevelUpToTheCap) {
    // Each row holds the price of leaving its level: 100 from 1 to 2, 120 from 2 to 3, and so on.
    // Four rows therefore lead to level 5 at most.
    tables.Give<Character_Level_Table>({{.tid = "a", .character_exp = 100},
                                        {.tid = "b", .character_exp = 120},
                                        {.tid = "c", .character_exp = 50},
                                        {.tid = "d", .character_exp = 9}});
    // base_lv is the highest level for an awakening: 4 without one, 9 after the first.
    tables.Give<Character_Awakening_Table>({{.tid = "a0", .group_id = "awaken_gua_red_01", .base_lv = 4},
                                            {.tid = "a1", .group_id = "awaken_gua_red_01", .base_lv = 9}});
    Send(Ari, R"({"L": 1})");
    SarnInfo& ari = Send(Ari, R"({"L": 1})");
    int levelUps = 0;
    ari.OnLevelUpEvent.Add([&] { ++levelUps; });
    const auto after = [&](int exp) { return ari.AddExp(exp), std::pair(ari.Level, ari.Exp); };
    // 250 - 100 - 120 leaves 30 at level 3, too little for the next 50.
    EXPECT_EQ(after(250), std::pair(3, 30));
    // Reaching the cap discards the surplus, here 5030 - 50 = 4980. Experience gained while
    // already at the cap is kept, as the next line shows.
    EXPECT_EQ(after(5000), std::pair(4, 0));
    EXPECT_EQ(after(7), std::pair(4, 7));
    ari.Awakening = 1;
    // The 7 from before count too: 57 - 9 = 48. Here the end of the table stops the rise, not the
    // cap of 9, and the surplus stays.
    EXPECT_EQ(after(50), std::pair(5, 48)) << "the table has no further level";
    // The event fires for each level, not for each call: two levels, then one, none and one.
    EXPECT_EQ(levelUps, 4);
    EXPECT_EQ(ari.RuntimeStat->Current_Attack(), 140);
}

TEST_F(SarnInfoTest, CombatPowerIsRoundedUp) {
    SarnInfo hero(Ari, 1, CHARACTER_USE_TYPE::Story);
    hero.AddRuntimeStat("test", 1, STAT_APPLY::hp, Consts::StatType::Plus);
    // 1001 / 5 + 2 * 100 + 2 * 50 = 500.2, which becomes 501.
    hero.UpdateCombatPower();
    EXPECT_EQ(hero.CombatPower, 501);
}

TEST_F(SarnInfoTest, ARerolledOptionLeavesNothingOfTheOldOne) {
    using enum Consts::OPT_TYPE;
    tables.Give<Character_SubOption_Table>({{.tid = "might",
                                             .stat_apply = STAT_APPLY::attack,
                                             .opt_01_type = rate,
                                             .opt_01_min = 10,
                                             .opt_01_max = 20},
                                            {.tid = "thrift",
                                             .stat_apply = STAT_APPLY::subtype_decrease_mp,
                                             .retune_subtype = Consts::CHAR_SUBTYPE::subtype_02,
                                             .opt_01_type = float_value,
                                             .opt_01_max = 25}});
    // The second entry of an option is its roll, a share of the way from minimum to maximum: 10 +
    // 0.55 * 10 = 15.5. CO2 is read back under index 1.
    const SarnInfo& ari = Send(Ari, R"({"L": 1, "CO1": [], "CO2": ["might", 0.55]})");
    EXPECT_EQ(ari.GetRebalanceOption(1)->ValueString, "15.5%");
    EXPECT_FLOAT_EQ(ari.RuntimeStat->Current_Attack(), 115.5f);
    // A record with a roll alone keeps the option's name. A roll above 1 counts as 1, so might
    // stands at its maximum of 20%.
    Send(Ari, R"({"CO2": [1.5]})");
    EXPECT_FLOAT_EQ(ari.RuntimeStat->Current_Attack(), 120);
    // Another option takes the same place: the attack falls back to 100, and the full 25 of thrift
    // leaves 0.75 of the cost for subtype_02.
    Send(Ari, R"({"CO2": ["thrift", 1]})");
    EXPECT_EQ(ari.RuntimeStat->Current_Attack(), 100);
    EXPECT_EQ(ari.RuntimeStat->Current_SubType_Decrease_Mp(Consts::CHAR_SUBTYPE::subtype_02), 0.75f);
}

TEST_F(SarnInfoTest, TheAccountsBonusesReachOldAndNewHeroesAlike) {
    using enum Consts::ATTRIBUTE;
    tables.Give<User_Ability_Table>({{.tid = "red1",
                                      .ability_level = 1,
                                      .ability_style = red,
                                      .cost_point = 2,
                                      .stat_apply = STAT_APPLY::defence,
                                      .apply_stat_value = 5},
                                     {.tid = "red2",
                                      .ability_level = 2,
                                      .ability_style = red,
                                      .cost_point = 3,
                                      .stat_apply = STAT_APPLY::hp,
                                      .apply_stat_value = 70}});
    tables.Give<Collection_Monster_Table>({{.tid = "wolf",
                                            .stat_apply = STAT_APPLY::attack,
                                            .stat_upgrade_type = Consts::OPT_TYPE::rate,
                                            .stat_upgrade_value = 5}});
    tables.Give<LikeAbility_Stat_Type_Table>(
        {{.tid = "t",
          .likeability_character = Bo,
          .likeability_stat_type = Consts::LIKEABILITY_STAT_TYPE::gur_def}});
    tables.Give<LikeAbility_Stat_Table>(
        {{"s", Consts::LIKEABILITY_STAT_TYPE::gur_def, 1, {STAT_APPLY::defence}, {0}, {3}}});

    const SarnInfo& ari = Send(Ari, R"({"L": 1})");
    player.AbilityInfo.UpdateAbilityInfo(Wrapped(R"({"point": 1, "red1": 1, "red2": 1})"));
    player.SetCollectionInfoDic("wolf", {"wolf", 0, 2});
    AccountInfo::UpdateCollectionStat({"wolf", 0, 2});
    const SarnInfo& bo = Send(Bo, R"({"L": 1})");
    // Ari was there before the bonuses and Bo came after them. Both have 100 * (1 + 2 * 0.05) =
    // 110, as the wolf counts twice, and 1000 + 70 hit points.
    for (const SarnInfo* hero : {&ari, &bo}) {
        EXPECT_FLOAT_EQ(hero->RuntimeStat->Current_Attack(), 110);
        EXPECT_EQ(hero->RuntimeStat->Max_Hp(), 1070);
    }
    // 50, plus 5 from red1, plus 3 that only Bo gets for his own affection at level 1.
    EXPECT_EQ(bo.RuntimeStat->Current_Defence(), 58);
    // The unspent point counts together with the cost of both abilities: 1 + 2 + 3.
    EXPECT_EQ(player.AbilityInfo.TotalAbilityPoint(), 6);

    // In an ordinary update a 0 doesn't take an ability away.
    player.AbilityInfo.UpdateAbilityInfo(Wrapped(R"({"red2": 0})"));
    EXPECT_EQ(player.AbilityInfo.GetLevel(red), 2);
    // With "reset" the record replaces everything: red2, which it doesn't name, is gone with its
    // 70 hit points, while red1 still gives 5.
    player.AbilityInfo.UpdateAbilityInfo(Wrapped(R"({"point": 4, "red1": 1})"), "reset");
    EXPECT_EQ(ari.RuntimeStat->Max_Hp(), 1000);
    EXPECT_EQ(ari.RuntimeStat->Current_Defence(), 55);
}

TEST_F(SarnInfoTest, AffectionUnlocksTheProfileAndTheMemorials) {
    tables.Give<Define_Table>({{.tid = "qn_likeability_level_02",
                                .opt_01_str = "likeability_like",
                                .opt_02_str = "interaction_lv2"},
                               {.tid = "qn_likeability_level_04", .opt_01_str = "likeability_story_03"},
                               {.tid = "qn_likeability_level_10", .opt_01_str = "likeability_story_04"},
                               {.tid = "qn_daily_like_push", .opt_01_int = 10}});
    // A reference to the hero's own pointer, not a copy of it, so the checks further down see what
    // a later record puts there.
    const auto& unlocked = Send(Ari, R"({"L": 1, "LAL": 9, "LAE": 0})").LikeAbility;
    // Level 9 has passed the rows for 2 and 4 but not the one for 10, so the story stands at 3.
    EXPECT_EQ(std::tuple(unlocked->Likeability_Like, unlocked->Likeability_Hate, unlocked->Likeability_Story,
                         unlocked->Interaction),
              std::tuple(true, false, 3, 2));
    EXPECT_EQ(SarnLikeAbilityInfo(15).Likeability_Story, 4);

    tables.Give<SarnTalk_Profile_Table>({{.tid = "p",
                                          .sarn_talk_character = Bo,
                                          .sarntalk_stage = {"memorial_bo_01_1", "memorial_bo_01_2"}}});
    LikeAbilityinfo& affection = player.LikeAbilityinfo;
    EXPECT_FALSE(affection.IsClearMemorial("memorial_bo_01_1"));
    // TC counts the touches of one hero, and all heroes share the daily 10: 10 - 4 - 3 leaves 3.
    // With an ID of 1 only the first of Bo's memorials is open.
    affection.UpdateCharacterLikeAbility(
        Members(R"({"CH_ari_01": {"TC": 4}, "CH_bo_01": {"TC": 3, "ID": 1}})"));
    EXPECT_TRUE(affection.IsClearMemorial("memorial_bo_01_1"));
    EXPECT_FALSE(affection.IsClearMemorial("memorial_bo_01_2"));
    EXPECT_EQ(affection.LeftTouchCount(), 3);

    // The heroes follow their records, whichever of the two comes first.
    affection.UpdateCharacterLikeAbility(
        Members(R"({"CH_ari_01": {"L": 10, "E": 6}, "CH_bo_01": {"L": 4}})"));
    EXPECT_EQ(player.CharacterInfo.GetSarn(Ari)->LikeAbilityExp, 6);
    EXPECT_EQ(unlocked->Likeability_Story, 4);
    // Bo had no record when his affection arrived. It must have been kept, for his level 4 opens
    // story 3 as soon as he is there.
    EXPECT_EQ(Send(Bo, R"({"L": 1})").LikeAbility->Likeability_Story, 3);
}

TEST_F(SarnInfoTest, SkillRecordsKeepTheirLevelsThroughARebuild) {
    player.SetSkillReinforce(std::string(Ari) + "_activeA", 1);
    for (const char* skill : {"_activeA", "_passive"}) SkillOfAri(skill)->IncreaseSkillLevel("set", 3);
    // The level set by SetSkillReinforce and the increase by "set" both have to outlive this.
    player.SetupSkillInfo();

    const auto active = SkillOfAri("_activeA");
    active->AddCoolTimeAddtiveValue("haste", 0.8f, true);
    // Level 4 has no row, so the highest one, step 2, applies. Factors come before the addend: 10
    // * 0.9 * 0.8 - 1 = 6.2.
    EXPECT_FLOAT_EQ(active->GetCoolTime(), 6.2f);
    // 1 of its own and 3 from "set".
    EXPECT_EQ(active->TotalSkillReinforce(), 4);
    EXPECT_EQ(active->GetSkillReinforceMultiplier(), 1.5f);
    EXPECT_EQ(SkillOfAri("_swap")->TotalSkillReinforce(), 4);
    // A passive skill takes no increase, and a skill has separate levels for pvp.
    EXPECT_EQ(SkillOfAri("_passive")->TotalSkillReinforce(), 0);
    EXPECT_EQ(SkillOfAri("_activeA", SkillContentType::pvp)->TotalSkillReinforce(), 0);
    EXPECT_EQ(player.GetSkillInfo("CH_bo_01_swap")->Reinforce(), 0) << "it is linked to itself";
}

}  // namespace
