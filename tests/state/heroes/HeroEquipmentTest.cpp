/*
 * Checks what equipment does to a hero: the stats and skills it adds, their removal when a piece
 * goes, and which pieces are recommended. The constructor fills the tables, Own puts a piece into
 * the player's equipment, and Send gives a hero a record that names what it wears. Results are
 * mostly read from the hero's running stats, where Ari at level 1 starts from 100 attack and 50
 * defence. Within a test, pieces and heroes carry over from step to step.
 */
#include "state/heroes/HeroTest.h"
#include "state/items/AllEquipInfo.h"

#include <fmt/format.h>

using Consts::ITEM_TYPE;
using Consts::STAT_APPLY;

namespace {

// Three sets with a piece for each slot: "swift" is a factor on attack, "wise" raises skills and "stout"
// turns attack into defence and hp. The player's piece of a row is named like it, with a "#" in front.
class HeroEquipmentTest : public HeroTest {
protected:
    HeroEquipmentTest() {
        using enum Consts::EQUIP_ATTRIBUTE;
        tables.Give<Define_Table>({{.tid = "qn_equip_set_condition_count", .opt_01_int = 3}});
        tables.Give<Equipment_Set_Table>(
            {{.tid = "swift",
              .equip_attribute = equip_set_11,
              .set_effect_value = 1000,
              .stat_apply = STAT_APPLY::attack},
             {.tid = "wise", .equip_attribute = equip_set_03, .set_effect_value = 1},
             {.tid = "stout",
              .equip_attribute = equip_set_12,
              .set_effect_value = 2000,
              .stat_apply = STAT_APPLY::atk_base_increased_def_hp}});
        std::vector<Equipment_TableData> rows;
        for (int set = 1; set <= 3; ++set)
            for (int slot = 1; slot <= 6; ++slot) {
                const std::string& name = tables.Equipment_Set_Table()[set - 1]->tid;
                // Names run from swift1 to stout6, and the slot picks the item type, counted up
                // from equip_01. A worn piece adds the stat of its slot: slot 1 gives attack, and
                // of the six slots two give attack, two defence and two hp.
                rows.push_back({.tid = fmt::format("{}{}", name, slot),
                                .item_type = ITEM_TYPE{ToInt(ITEM_TYPE::equip_01) + slot - 1},
                                .equip_attribute = set,
                                .attack_min = 10,
                                .attack_max = 20,
                                .defense_min = 4,
                                .defense_max = 8,
                                .hp_min = 100,
                                .hp_max = 300,
                                .set_effect_id = name});
            }
        tables.Give<Equipment_Table>(rows);
        tables.Give<Equipment_Reinforce_Table>(
            {{.tid = "r0"}, {.tid = "r1", .reinforce_level = 1, .riseup_attack = 5}});
        tables.Give<Equipment_SubOption_Table>(
            {{.tid = "sharp", .stat_apply = STAT_APPLY::attack, .opt_01_max = 7},
             {.tid = "hard", .stat_apply = STAT_APPLY::defence, .opt_01_max = 9}});
        // The option's 25 percent times multiply 2 makes 50 percent.
        tables.Give<InfinityPack_Table>({{.tid = "pack",
                                          .item_type = ITEM_TYPE::infinity_pack,
                                          .infinity_pack_type = Consts::INFINITY_PACK_TYPE::Attack,
                                          .multiply = 2}});
        tables.Give<InfinityPack_Option_Table>({{.tid = "o",
                                                 .group_id = "Attack",
                                                 .stat_apply = STAT_APPLY::attack,
                                                 .opt_type = Consts::OPT_TYPE::rate,
                                                 .opt_value = 25}});
    }

    EquipInfo& Own(const std::string& tid) {
        auto& piece = player.AllEquipInfos.EquipInfos.Set("#" + tid, std::make_shared<EquipInfo>());
        piece->Init("#" + tid, tid, 0, 0, 0, {}, {}, 0);
        return *piece;
    }
    static float AttackOf(const SarnInfo& hero) { return hero.RuntimeStat->Current_Attack(); }
};

TEST_F(HeroEquipmentTest, APieceKnowsItsValues) {
    // A roll goes from least to most: 0.5 between 10 and 20 is 15, while -1 and 2 are cut to the
    // ends, 4 and 300.
    const EquipBasicOption rolled({0.5f, -1, 2}, *tables.Equipment_Table()["swift1"]);
    EXPECT_THAT(rolled.GetReinforceBasicStats(nullptr), testing::ElementsAre(15, 4, 300));
    tables.Give<Equipment_Awaken_Table>(
        {{.tid = "a0", .group_id = "equip_01"},
         {.tid = "a1", .group_id = "equip_01", .awaken_stat = STAT_APPLY::attack, .awaken_stat_value = 3},
         {.tid = "a2", .group_id = "equip_01", .awaken_stat = STAT_APPLY::attack, .awaken_stat_value = 4}});
    EquipInfo& piece = Own("swift1");
    piece.Awaken = 1;
    EXPECT_EQ(piece.GetTierStat().Get(STAT_APPLY::attack), 3);
    // Beyond the last reinforcement row the last one counts: 20 + 5. The 3 from awakening is not
    // part of this value.
    EXPECT_EQ(piece.GetReinforceBasicStat(99, STAT_APPLY::attack), 25);
    // Attack and defence count double, and 300 hp count for 60, a fifth.
    EXPECT_EQ(piece.GetCombatPower(), 20 * 2 + 8 * 2 + 60);

    player.AllEquipInfos.StackEquipInfos = {{"wise1", 2}, {"wise2", 0}, {"unknown", 1}, {"pack", 1}};
    const auto all = player.AllEquipInfos.GetAllEquipList();
    // The player's own piece, the stack of wise1 and the pack; an amount of 0 and a tid without a
    // row give no entry.
    ASSERT_EQ(all.size(), 3u);
    EXPECT_TRUE(all[0]->IsHaveUUID() && !all[1]->IsHaveUUID());
    EXPECT_EQ(all[1]->Amount(), 2);
    EXPECT_FALSE(player.AllEquipInfos.GetEquipAllDict("pack"));
}

TEST_F(HeroEquipmentTest, APieceThatIsReplacedComesOffWithAllItGave) {
    EquipInfo& first = Own("swift1");
    first.Belonging = Ari;
    first.SetBelongingOption({{"sharp", 1}});
    Own("wise1").SetBelongingOption({{"sharp", 1}});
    const SarnInfo& ari = Send(Ari, R"({"L": 1, "EL0": ["#swift1", "", "unknown"]})");
    // 100, 20 from the piece and 7 from its option, which counts because the piece belongs to Ari.
    // The empty and the unknown name add nothing.
    EXPECT_EQ(AttackOf(ari), 127);

    // The piece is changed while it is worn, so the old option has to come off before the new one
    // counts: 100 + 20 + 5 attack, and 50 + 9 defence.
    first.SetReinforce(1);
    first.SetBelongingOption({{"hard", 1}});
    EXPECT_EQ(AttackOf(ari), 125);
    EXPECT_EQ(ari.RuntimeStat->Current_Defence(), 59);

    // The third argument limits the update to that slot, so wise2 is not put on.
    Send(Ari, R"({"EL0": ["#wise1", "wise2"]})", "equip_01");
    EXPECT_EQ(ari.GetEquipments().size(), 1u);
    EXPECT_EQ(AttackOf(ari), 120) << "its option is for nobody";
    EXPECT_EQ(ari.RuntimeStat->Current_Defence(), 50);
    EXPECT_EQ(std::pair(first.EquipCharacter, first.EquipPreset), std::pair(std::string(), -1));
}

TEST_F(HeroEquipmentTest, OnlyTheSelectedPresetCounts) {
    EquipInfo& aside = Own("swift1");
    SarnInfo& ari = Send(Ari, R"({"L": 1, "SE": 0, "EL1": ["#swift1"], "IPL0": ["pack"], "IPL1": ["pack"]})");
    aside.SetReinforce(1);
    // Preset 0 has just the pack, so swift1 and its reinforcement wait: 100 x 1.5.
    EXPECT_EQ(AttackOf(ari), 150);
    ari.UpdateTotalEquipToPreset(1);
    // The rate works on the base alone: 150 + 25, not 125 x 1.5.
    EXPECT_EQ(AttackOf(ari), 175);
    Send(Ari, R"({"SE": 0})");
    // Emptying a preset that is not selected leaves the stats alone.
    ari.AllUnEquipToNoServer(1);
    EXPECT_EQ(AttackOf(ari), 150);
    EXPECT_EQ(ari.GetEquipmentTid(ITEM_TYPE::infinity_pack, 2), "");
    ari.UnEquip(ITEM_TYPE::infinity_pack);
    EXPECT_EQ(ari.CombatPower, 500);
}

TEST_F(HeroEquipmentTest, SetsGiveTheirBonusWhileTheyAreComplete) {
    SarnInfo& ari =
        Send(Ari, R"({"L": 1, "EL0": ["swift1", "swift2", "swift3", "swift4", "swift5", "swift6"]})");
    // Six pieces complete the set of three twice, at 10 percent each; the two attack pieces add 40
    // after the factor.
    EXPECT_FLOAT_EQ(AttackOf(ari), 100 * 1.2f + 40);
    EXPECT_EQ(ari.GetOnlyEquipStat().Get(STAT_APPLY::hp), 600);

    Send(Ari, R"({"L": 2, "EL0": ["wise1", "wise2", "wise3", "stout4", "stout5", "stout6"]})");
    EXPECT_EQ(AttackOf(ari), 150);
    // Two defence pieces give 16, and stout adds a fifth of the base attack of level 2, which is
    // 110.
    EXPECT_FLOAT_EQ(ari.RuntimeStat->Current_Defence(), 50 + 16 + 110 * 0.2f);
    EXPECT_EQ(SkillOfAri("_normal")->TotalSkillReinforce(), 1);

    ari.AllUnEquipToNoServer(0);
    EXPECT_EQ(ari.RuntimeStat->Current_Defence(), 50);
    EXPECT_EQ(SkillOfAri("_normal")->TotalSkillReinforce(), 0);
}

TEST_F(HeroEquipmentTest, AnotherPlayersHeroLeavesThePlayersSkillsAlone) {
    // The second round would show a set bonus that piled up: the total must stay at 2 from SL plus
    // 1 from wise, not become 4. SE 1 selects EL1, so swift4 does not count, and junk is passed
    // over.
    for (int time = 0; time < 2; ++time) {
        SarnInfo rival;
        rival.SetupPvp(
            Ari,
            Members(
                R"({"L": 1, "SL": [1, 2, 1, 1, 1], "SE": 1, "EL0": ["swift4"], "EL1": ["wise1", "wise2", "wise3", "junk"]})"),
            {}, 1, CHARACTER_USE_TYPE::None);
        EXPECT_EQ(AttackOf(rival), 120);
    }
    EXPECT_EQ(SkillOfAri("_normal", SkillContentType::pvp)->TotalSkillReinforce(), 3);
    EXPECT_EQ(SkillOfAri("_normal")->TotalSkillReinforce(), 0);
}

// The records for PvP hold one hero of each name.
TEST_F(HeroEquipmentTest, ABorrowedHeroKeepsItsSkillsWhateverOpponentIsLookedAt) {
    SarnInfo borrowed, rival;
    borrowed.SetupPvp(Ari, Members(R"({"L": 1, "SL": [1, 2], "EL0": ["wise1", "wise2", "wise3"]})"), {}, 1,
                      CHARACTER_USE_TYPE::Helper);
    rival.SetupPvp(Ari, Members(R"({"L": 1, "SL": [1, 1]})"), {}, 1, CHARACTER_USE_TYPE::None);
    const auto skill = SkillOfAri("_normal", SkillContentType::pvp);
    // The rival's record has overwritten the shared one, which leaves 1; RestorePvpSkills brings
    // back the borrowed hero's 2 and the 1 of its set.
    EXPECT_EQ(skill->TotalSkillReinforce(), 1);
    borrowed.RestorePvpSkills();
    EXPECT_EQ(skill->TotalSkillReinforce(), 3);
}

TEST_F(HeroEquipmentTest, RecommendsWholeSetsFirstAndNothingThatOthersWear) {
    tables.Give<Equipment_Recommend_Table>(
        {{"r", Ari, Consts::RECOMMEND_TYPE_ID::pve, {"swift", "wise", "stout"}}});
    for (const char* tid :
         {"swift1", "swift2", "swift3", "wise2", "wise3", "wise4", "stout1", "stout5", "stout6"})
        Own(tid);
    player.AllEquipInfos.StackEquipInfos = {{"pack", 1}};
    Send(Bo, R"({"L": 1, "EL0": ["", "", "#swift3"]})");
    const SarnInfo& ari = Send(Ari, R"({"L": 1})");

    std::vector<std::string> picked;
    const auto advice = ari.GetRecomendEquipDict(Consts::RECOMMEND_TYPE_ID::pve);
    for (const auto& [slot, piece] : advice.value()) picked.push_back(piece->Tid);
    // Bo wears swift3, so swift cannot reach three pieces and is dropped although it is listed
    // first. Wise fills slots 2 to 4 and stout 1, 5 and 6.
    EXPECT_THAT(picked, testing::UnorderedElementsAre("pack", "wise2", "wise3", "wise4", "stout1", "stout5",
                                                      "stout6"));
    // Without a row for boss there is no advice at all, rather than an empty one.
    EXPECT_FALSE(ari.GetRecomendEquipDict(Consts::RECOMMEND_TYPE_ID::boss));
}

// Taking wise4 or stout5 would leave five swift pieces or fewer, and so one full set instead of
// two.
TEST_F(HeroEquipmentTest, RecommendsASetTwiceBeforeStrongerSinglePieces) {
    tables.Give<Equipment_Recommend_Table>({{"r", Ari, Consts::RECOMMEND_TYPE_ID::pve, {"swift"}}});
    for (int slot = 1; slot <= 6; ++slot) Own(fmt::format("swift{}", slot));
    for (const char* strong : {"wise4", "stout5"}) Own(strong).Reinforce = 1;
    const SarnInfo& ari = Send(Ari, R"({"L": 1})");
    const auto advice = ari.GetRecomendEquipDict(Consts::RECOMMEND_TYPE_ID::pve);
    for (const auto& [slot, piece] : advice.value()) EXPECT_THAT(piece->Tid, testing::StartsWith("swift"));
}

TEST_F(HeroEquipmentTest, RecommendsNothingMuchWeakerThanWhatIsWorn) {
    tables.Give<Equipment_Recommend_Table>({{"r", Ari, Consts::RECOMMEND_TYPE_ID::pve, {"swift"}}});
    tables.Give<Equipment_Reinforce_Table>({{.tid = "r0"}, {.reinforce_level = 1, .riseup_attack = 6}});
    // Copies the row out first, since the table is then given anew with both.
    InfinityPack_TableData pack = *tables.InfinityPack_Table()["pack"], better = pack;
    better.tid = "better";
    better.equip_grade = Consts::EQUIP_GRADE::t1;
    tables.Give<InfinityPack_Table>({pack, better});
    for (const char* tid : {"swift1", "swift2", "swift3", "wise1", "wise2", "wise3", "pack"}) Own(tid);
    player.AllEquipInfos.EquipInfos.Get("#swift1")->Belonging = Ari;
    player.AllEquipInfos.EquipInfos.Get("#wise1")->Reinforce = 1;
    player.AllEquipInfos.StackEquipInfos = {{"pack", 1}};
    // The full swift set is recommended, but the worn wise1 has 26 attack against the 20 of
    // swift1, so the worn pieces stay. The loop compares the pieces themselves, so an equal pack
    // from the stack would fail.
    const SarnInfo& ari = Send(Ari, R"({"L": 1, "EL0": ["#wise1", "#wise2", "#wise3"], "IPL0": ["#pack"]})");
    const auto advice = [&] { return ari.GetRecomendEquipDict(Consts::RECOMMEND_TYPE_ID::pve).value(); };
    for (const auto& [slot, worn] : ari.GetEquipments()) EXPECT_EQ(advice().Get(slot), worn) << worn->Uid;
    Own("better");
    EXPECT_EQ(advice().Get(ITEM_TYPE::infinity_pack)->Tid, "better") << "neither is reinforced";
}

// In slot 1 wise1 and stout1 have equal values, and no set can reach three pieces, so the worn
// stout1 stays.
TEST_F(HeroEquipmentTest, RecommendsNoEqualPieceInPlaceOfAWornOne) {
    tables.Give<Equipment_Recommend_Table>({{"r", Ari, Consts::RECOMMEND_TYPE_ID::pve, {"swift"}}});
    for (const char* tid : {"wise1", "wise2", "stout1"}) Own(tid);
    const SarnInfo& ari = Send(Ari, R"({"L": 1, "EL0": ["#stout1", "#wise2"]})");
    const auto advice = ari.GetRecomendEquipDict(Consts::RECOMMEND_TYPE_ID::pve).value();
    EXPECT_EQ(advice.Get(ITEM_TYPE::equip_01)->Tid, "stout1");
}

}  // namespace
