/*
 * Sends the requests that raise, dress and draw heroes, and checks the client's state after the
 * replies. Most tests give the player exactly what an order costs, often read from the game's
 * tables, then check the refusal before the condition is met, the success, and the amounts left
 * over. Two tests work differently: one keeps settings on the device and reads them back after a
 * new sign-in, the other hands ready-made replies straight to the session to rebuild another
 * player's team.
 */
#include "combat/units/UnitStates.h"
#include "state/account/AccountInfo.h"
#include "state/events/EventInfo.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"
#include "support/game/SignedInTest.h"
#include "tables/AllTables.h"

using testing::HasSubstr;

namespace {

class HeroRequestsTest : public OverHttpTest {
protected:
    static inline const std::string Noa = "CH_noa_01";

    // Looked up anew at each call, because signing in again may put another object in its place.
    static SarnInfo& Hero() { return *State().CharacterInfo.GetSarn(Noa); }
    static const TableManager& Tables() { return *TableManager::Instance(); }
};

// The hero is first too low to awaken, then reaches its cap with pellets, and awakening lifts that
// cap.
TEST_F(HeroRequestsTest, PelletsRaiseAHeroToItsCapAndAwakeningLiftsIt) {
    auto goods = Tables().Character_Awakening_Table().GetMaterialData(Hero().GetCharacterClassType(),
                                                                      Hero().GetAttribute(), 0);
    // 40 pellets take the hero to the cap. The 41st is there so that the last order is refused for
    // the level and not for a missing pellet.
    goods.Set("i_exp_pellet_03", 41);
    goods.Set("i_gold", 100000);
    Give(goods);
    // Read after the goods have arrived, so the differences below come from the orders alone.
    const int gold = State().GetAmount("i_gold"), power = Hero().CombatPower, cap = Hero().GetMaxLevel();
    EXPECT_THAT(RefusalOf(Session().AwakeningCharacter(Noa, 1)), HasSubstr("too low"));
    EXPECT_THAT(RefusalOf(Session().AddExpPellet(Noa, 2, {CountedItem("i_equip_reinforce_01", 1)})),
                HasSubstr("can't be used"));

    ASSERT_TRUE(Await(Session().AddExpPellet(Noa, cap, {CountedItem("i_exp_pellet_03", 40)})));
    EXPECT_EQ(Hero().Level, cap);
    EXPECT_GT(Hero().CombatPower, power);
    // Each pellet costs 1250 gold, so 40 cost 50000 of the 100000 given, and the rest stays for
    // the awakening.
    EXPECT_EQ(State().GetAmount("i_gold"), gold - 40 * 1250);
    EXPECT_THAT(RefusalOf(Session().AddExpPellet(Noa, cap, {CountedItem("i_exp_pellet_03", 1)})),
                HasSubstr("highest level"));

    ASSERT_TRUE(Await(Session().AwakeningCharacter(Noa, 1)));
    EXPECT_GT(Hero().GetMaxLevel(), cap);
    ExpectSameAfterSignIn();
}

// A breakthrough opens the first option slot. Its option is rolled, rolled again with the kind
// kept, and then raised, with one item given for each of the three modes.
TEST_F(HeroRequestsTest, BreakthroughsOpenASlotWhoseOptionCanBeRolledKeptAndRaised) {
    using enum EquipRebalanceOptionMode;
    const std::string pieces = Hero().Row()->str_item_piece_tid;
    Give({{pieces, 12},
          {"i_char_breakthrough_01", 15},
          {"i_equip_option_change_01", 1},
          {"i_equip_option_change_02", 1},
          {"i_equip_option_change_03", 1}});
    EXPECT_THAT(RefusalOf(Session().ChangeCharacterOption(Noa, 1, all)), HasSubstr("locked"));
    ASSERT_TRUE(Await(Session().BreakthroughCharacter(Noa, 1, "")));
    // Step 1 is done, so asking for it again is refused and step 2 must come next.
    EXPECT_THAT(RefusalOf(Session().BreakthroughCharacter(Noa, 1, "stone")), HasSubstr("next step"));
    ASSERT_TRUE(Await(Session().BreakthroughCharacter(Noa, 2, "stone")));
    // The two steps leave 2 of the 12 pieces given.
    EXPECT_EQ(std::pair(Hero().Breakthrough(), State().GetAmount(pieces)), std::pair(2, 2));
    EXPECT_FALSE(Hero().IsBreakthroughAble());

    // Requests count slots from 1 and GetRebalanceOption from 0, so slot 1 in an order is option 0
    // here.
    ASSERT_FALSE(Hero().GetRebalanceOption(0)->IsEmpty());
    EXPECT_TRUE(Hero().GetRebalanceOption(1)->IsEmpty());
    std::vector<RolledOption> rolls;
    // The order matters: all draws the kind of option, while fix and fixup keep it and change just
    // the value. That is why each of the three rolls must name the tid the hero ends up with.
    for (const auto mode : {all, fix, fixup})
        ASSERT_TRUE(Await(Session().ChangeCharacterOption(
            Noa, 1, mode, [&](const RolledOption& roll) { rolls.push_back(roll); })));
    EXPECT_THAT(rolls,
                testing::Each(testing::Field(&RolledOption::tid, Hero().GetRebalanceOption(0)->OptionTid)));
    // Index 2 is the raise and index 1 the roll before it, so the value must have grown.
    EXPECT_GT(Parse<float>(rolls[2].value), Parse<float>(rolls[1].value));
    EXPECT_EQ(Parse<float>(rolls[2].value), Hero().GetRebalanceOption(0)->GetBaseValue());
    ExpectSameAfterSignIn();
}

// One roll in forty is the highest; a rise adds what the list of possible options says.
TEST_F(HeroRequestsTest, TheHighestOptionCanBeRolledAndRisenTo) {
    using enum EquipRebalanceOptionMode;
    // The loop below makes at most 299 rolls with fix, and the 300th item pays for the roll after
    // it. Nine items bound the number of raises.
    Give({{Hero().Row()->str_item_piece_tid, 25},
          {"i_equip_option_change_02", 300},
          {"i_equip_option_change_03", 9}});
    for (const int step : {1, 2}) ASSERT_TRUE(Await(Session().BreakthroughCharacter(Noa, step, "")));
    // Returns a copy of the option as it is now, so it must be called again after each roll to see
    // the new value.
    const auto option = [] { return *Hero().GetRebalanceOption(0); };
    const auto roll = [&](auto mode) { return Await(Session().ChangeCharacterOption(Noa, 1, mode)); };
    for (int rolls = 1; rolls < 300 && !option().IsHighest(); ++rolls) ASSERT_TRUE(roll(fix));
    EXPECT_TRUE(option().IsHighest());
    // There is nothing above the highest value, so a raise is refused.
    EXPECT_THAT(RefusalOf(Session().ChangeCharacterOption(Noa, 1, fixup)), HasSubstr("highest"));

    // Rolls away from the highest so that there is room to rise. If the highest comes up again,
    // the loop below has nothing to do.
    ASSERT_TRUE(roll(fix));
    // Taken after the last roll with fix. Raises keep the kind of option, so this row holds for
    // the whole loop.
    const auto& row = *option().CharacterSubOptionData;
    const auto value = [&] { return ExtensionMethod::GetSubOptionValue(row, option().GetBaseValue()); };
    while (!option().IsHighest()) {
        const float before = value();
        ASSERT_TRUE(roll(fixup));
        constexpr float shown = 0.101f;
        // A rise is one of the row's two steps, give or take a tenth, or whatever is left up to
        // the maximum. With a maximum of 10, a value of 9.5 and a step of 1, the rise would be
        // 0.5.
        EXPECT_THAT(value() - before,
                    testing::AnyOf(testing::FloatNear(row.retune_01, shown),
                                   testing::FloatNear(row.retune_02, shown), row.opt_01_max - before));
    }
}

TEST_F(HeroRequestsTest, ASkillGetsItsOwnNewLevelForWhatTheScreenShows) {
    const auto& row = *Hero().Row();
    const auto& costs = Tables().Skill_Reinforce_Cost_Table();
    // Exactly the cost of the first level, so the order for level 2 further down fails for lack of
    // materials.
    const auto materials =
        costs.GetMaterialData(row.attribute, row.class_type, Consts::SKILL_CATEGORY::ActiveA, 1);
    Give(materials);
    const int gold = State().GetAmount("i_gold");
    ASSERT_TRUE(
        Await(Session().CharacterSkillReinforce(Noa, "activeA", 1, State().GetSkillInfo(row.skill_02))));
    EXPECT_EQ(State().GetSkillInfo(row.skill_02)->Reinforce(), 1);
    EXPECT_EQ(State().GetAmount("i_gold"), gold - costs.GetCostGold(Consts::SKILL_CATEGORY::ActiveA, 1));
    EXPECT_EQ(QuestCount("feat_skill"), 1);
    EXPECT_THAT(RefusalOf(Session().CharacterSkillReinforce(Noa, "activeA", 2, nullptr)),
                HasSubstr("enough"));
    ExpectSameAfterSignIn();
    EXPECT_EQ(State().GetSkillInfo(row.skill_02)->Reinforce(), 1);
    // The passive skill stays at 0: the level belongs to one skill and not to the hero.
    EXPECT_EQ(State().GetSkillInfo(row.skill_passive)->Reinforce(), 0);
}

TEST_F(HeroRequestsTest, FavouritesCostumesAndGiftsAreKept) {
    const std::string costume = Tables().Costume_Table().GetDatas(Noa).front()->tid;
    // Changes the flag on the client first; the request then tells the server, and the sign-in
    // below shows that it was kept.
    Hero().UpdateFavorite();
    // The second argument is the hero who represents the player, who must be owned, as the refusal
    // for CH_canna_01 shows.
    ASSERT_TRUE(
        Await(Session().UpdateCharacterDatas({ItemEntry{{"key", Noa}, {"favorite", "1"}}}, "CH_shion_01")));
    ASSERT_TRUE(Await(Session().RequestCharacterSetCostume(costume)));
    ASSERT_TRUE(Await(Session().RequestCharacterAddLikeAbility(Noa, {CountedItem("i_like_gift_01", 2)})));
    EXPECT_THAT(RefusalOf(Session().UpdateCharacterDatas({}, "CH_canna_01")), HasSubstr("don't have"));
    ExpectSameAfterSignIn();
    EXPECT_TRUE(Hero().IsFavorites);
    EXPECT_EQ(Hero().CostumeTid, costume);
    EXPECT_EQ(State().AccountInfo.Representative, "CH_shion_01");
    EXPECT_EQ(State().LikeAbilityinfo.GetData(Noa)->GiftCount, 2);
}

TEST_F(HeroRequestsTest, HowThePlayerAimsAndTouchesStaysOnTheDevice) {
    constexpr auto manual = Consts::SKILL_ACTION_TYPE::manual;
    const std::string skill = Hero().Row()->skill_02;
    // Nothing has been saved for this hero yet, so there is nothing to load.
    EXPECT_FALSE(Hero().LoadCustomeSkillKey());
    Hero().CustomeSkillKey[CharacterState::Skill2][1] = {skill, manual, 1};
    Hero().SaveCustomeSkillKey();
    Hero().SaveSpecialTouch(1);
    // Loaded before the list is touched, here and after the sign-in, since at(0) throws where
    // there is no entry.
    State().GetSkillInfo(skill)->LoadCustomeKey();
    State().GetSkillInfo(skill)->SkillActionTypes.at(0) = {manual};
    State().GetSkillInfo(skill)->SaveCustomeKey();

    // Signing in builds the state anew, so what is read below comes from what was saved on the
    // device.
    SignInAgain();
    ASSERT_TRUE(Hero().LoadCustomeSkillKey());
    EXPECT_EQ(Hero().CustomeSkillKey[CharacterState::Skill2][1].Tid, skill);
    EXPECT_EQ(Hero().GetSpecialTouch(), 1);
    State().GetSkillInfo(skill)->LoadCustomeKey();
    EXPECT_EQ(State().GetSkillInfo(skill)->SkillActionTypes.at(0).SkillActionType, manual);
}

// Ten draws with tickets and ten with cash make 20 points. Ten are too few for the first reward,
// twenty are enough, and it can be claimed once.
TEST_F(HeroRequestsTest, DrawsCountTowardsRewardsThatCanBeHadOnce) {
    const std::string draw = "draw_hero_01", ticket = "i_character_gacha_ticket_01";
    Give({{"i_cash", 1000}});
    ASSERT_TRUE(Await(Session().Draw(draw, ticket, 10)));
    EXPECT_THAT(RefusalOf(Session().UseGachaPoint(draw, 0)), HasSubstr("drawn enough"));
    ASSERT_TRUE(Await(Session().Draw(draw, "i_cash", 10)));
    // The cash given pays for exactly the second ten draws, so neither cash nor tickets are left.
    EXPECT_EQ(State().GetAmount("i_cash") + State().GetAmount(ticket), 0);
    EXPECT_EQ(State().EventInfo.PickupPoint, 20);
    ASSERT_TRUE(Await(Session().UseGachaPoint(draw, 0)));
    EXPECT_EQ(State().GetAmount(ticket), 1);
    EXPECT_THAT(RefusalOf(Session().UseGachaPoint(draw, 0)), HasSubstr("already"));
    ExpectSameAfterSignIn();
}

TEST_F(HeroRequestsTest, OtherPlayersHeroesAreRebuiltWithWhatTheirOwnersHave) {
    // The rival has five places in T. Noa stands at index 1 with a reinforced sword, and Canna at
    // index 4 is the supporter. CH_sinsi_01 is owned but has no place.
    const auto sections = server::Typed(*ParseJson(R"({
        "equipmentinfo": {"sword": {"T": "equip_01_aries_t0", "R": 1, "E": 0, "CE": 0, "L": 0, "B": "", "BO1": []}},
        "characterinfo": {"CH_noa_01": {"L": 1, "SE": 0, "EL0": ["sword"]}, "CH_canna_01": {"L": 5}, "CH_sinsi_01": {"L": 7}},
        "likeAbilityInfo": {"CH_canna_01": {"L": 4}},
        "defenceConfig": {"N": "Rival", "I": "", "F": "", "NT": "", "CN": "", "CP": 9, "LS": [], "C": [],
                          "T": ["", "CH_noa_01", "", "", "CH_canna_01"], "P": [-1, 3, -1, -1, 12]}})"));
    // Kept across both replies, so it relies on them filling this same team and not putting a new
    // one in its place.
    const PvPTeam& enemy = *State().PvpInfo.EnemyTeam;
    Session().ResponsePvpGetRevengeData(&sections, 0);
    // After this reply the power is the 9 stated in the defence settings, and the supporter's
    // level is 1 although the owner has 4. The battle data below brings the real values.
    EXPECT_EQ(std::pair(enemy.CombatPower, enemy.SupporterInfo->LikeAbility->Level), std::pair(9, 1));

    const server::Json reply = server::JsonObject{{"result", sections.at("M")}};
    Session().ResponsePvpGetBattleData(&reply, -1, true);
    ASSERT_THAT(KeysOf(*enemy.SarnInfos), testing::ElementsAre(1)) << "a hero without a place stays out";
    // The same hero at the same level without equipment, so the difference of 44 in attack is the
    // owner's sword.
    const SarnInfo plain(Noa, 1, CHARACTER_USE_TYPE::None);
    EXPECT_EQ(enemy.SarnInfos->Get(1)->RuntimeStat->Current_Attack(),
              plain.RuntimeStat->Current_Attack() + 44);
    EXPECT_EQ(enemy.SupporterInfo->LikeAbility->Level, 4);
    EXPECT_GT(enemy.CombatPower, 2 * plain.CombatPower);

    // A reply with a plain word where the player's data should be counts as a refusal, and the
    // same call with the data succeeds.
    const server::Json refused = server::JsonObject{{"result", "NotAvailable"}};
    EXPECT_FALSE(Session().ResponseHelperChoose(&refused, "friend", "0"));
    EXPECT_TRUE(Session().ResponseHelperChoose(&reply, "friend", "0"));
}

}  // namespace
