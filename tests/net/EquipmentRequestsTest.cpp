/*
 * Sends the requests that change a player's equipment and checks what the client holds once the
 * server has replied. A test stocks the player through Edit or Give, sends requests through
 * Session() and compares heroes, pieces and stacks with the numbers it expects. Gear exists in two
 * forms, which the tests move between: a single piece with a uuid, found in EquipInfos, and a bare
 * count under its tid, read by InStack. Orders the server must turn down go through RefusalOf and
 * are matched by a fragment of the text.
 */
#include "state/heroes/CharacterInfo.h"
#include "state/items/AllEquipInfo.h"
#include "support/game/SignedInTest.h"

using Consts::ITEM_TYPE;
using testing::HasSubstr;

namespace {

// The player has three pieces of one set and a pack, each with a uuid.
class EquipmentRequestsTest : public OverHttpTest {
protected:
    static inline const std::string Noa = "CH_noa_01", Shion = "CH_shion_01";
    static inline const std::string Sword = "equip_01_aries_t0", Shield = "equip_02_aries_t0",
                                    Pack = "infinity_attack_01";
    // Goes into the same slot as Shield, equip_02, so each can push the other out. Tests hand it
    // out as a count without a uuid.
    static inline const std::string Stacked = "equip_02_taurus_t0";

    // A count under the same tid is erased before the piece is added, so the piece with the uuid
    // is the one copy a test can meet.
    void SetUp() override {
        OverHttpTest::SetUp();
        Edit([](server::Player& player) {
            for (const char* tid : {"equip_01_aries_t0", "equip_02_aries_t0", "equip_03_aries_t0"}) {
                player.Section("equipmentinfo").Erase(tid);
                player.AddPiece(tid);
            }
        });
    }

    // Looked up anew at each call, so a test needs no reference that outlives a sign-in. The hero
    // must be owned, as the result is dereferenced unchecked.
    static SarnInfo& Hero(const std::string& tid = Noa) { return *State().CharacterInfo.GetSarn(tid); }
    // The player's first piece of a row, and its uuid.
    static std::shared_ptr<EquipInfo> Piece(const std::string& tid) {
        for (const auto& [uuid, piece] : State().AllEquipInfos.EquipInfos)
            if (piece->Tid == tid) return piece;
        // Null is a result the tests rely on: it shows that a piece was used up, decomposed or
        // turned into another row.
        return nullptr;
    }
    static std::string Uuid(const std::string& tid) { return Piece(tid) ? Piece(tid)->Uid : ""; }
    static int InStack(const std::string& tid) { return State().AllEquipInfos.GetStackEquip(tid); }

    // Sets the count and doesn't add to it, so an earlier stack of the same tid is replaced. Packs
    // have a section of their own, infinitypackinfo.
    void GiveStack(const char* section, const std::string& tid, int count) {
        Edit([&](server::Player& player) { player.Section(section).Set(tid, count); });
    }
    // The piece must not be null, since its ItemType is read at once. The callback runs when the
    // change has gone through; if it hasn't by the time things settle, the failure shows the
    // server's message. A failed ASSERT leaves this helper but not the test that called it.
    void Wear(const std::string& hero, int preset, const std::shared_ptr<EquipInfo>& piece) {
        bool isOn = false;
        Hero(hero).UpdateEquipment(preset, piece->ItemType, piece, [&] { isOn = true; });
        Settle();
        ASSERT_TRUE(isOn) << ServerMessage().value_or("");
    }
};

// Noa takes the shield and the pack, and Shion the one piece of the stack, which falls from 1 to
// 0. When the shield then moves to Shion, Noa loses it and the stacked piece goes back, so the
// stack is 1 again.
TEST_F(EquipmentRequestsTest, APieceMovesFromHeroToHeroAndPushesOutWhatWasThere) {
    GiveStack("equipmentinfo", Stacked, 1);
    const int bare = Hero().CombatPower;
    Wear(Noa, 0, Piece(Shield));
    Wear(Noa, 0, Piece(Pack));
    Wear(Shion, 0, State().GetEquipInfo(Stacked));
    EXPECT_GT(Hero().CombatPower, bare);
    EXPECT_EQ(InStack(Stacked), 0);
    // Both orders name slot equip_02 on Shion: the shield is still on Noa, and the sword belongs
    // in equip_01.
    EXPECT_THAT(RefusalOf(Session().EquipEquipment(0, ITEM_TYPE::equip_02, Shion, Uuid(Shield))),
                HasSubstr("worn already"));
    EXPECT_THAT(RefusalOf(Session().EquipEquipment(0, ITEM_TYPE::equip_02, Shion, Uuid(Sword))),
                HasSubstr("that slot"));
    ExpectSameAfterSignIn();

    Wear(Shion, 0, Piece(Shield));
    // The pack goes into preset 1 while Shion uses preset 0, so it leaves Noa but isn't counted
    // among Shion's equipment, which stays at one piece.
    Wear(Shion, 1, Piece(Pack));
    EXPECT_EQ(Hero().CombatPower, bare);
    EXPECT_EQ(Hero(Shion).GetEquipments().size(), 1u);
    EXPECT_EQ(Piece(Shield)->EquipCharacter, Shion);
    EXPECT_EQ(InStack(Stacked), 1);
    ExpectSameAfterSignIn();
}

TEST_F(EquipmentRequestsTest, AWholePresetIsFilledSelectedAndEmptied) {
    const int bare = Hero().CombatPower;
    ASSERT_TRUE(Await(
        Session().EquipTotals(1, Noa, {Uuid(Sword), Uuid(Shield), Uuid("equip_03_aries_t0")}, Uuid(Pack))));
    // Preset 1 is filled but not yet chosen, so the hero's power must not move.
    EXPECT_EQ(Hero().CombatPower, bare);
    // The callback switches the hero on the client once the server has agreed. The three pieces of
    // one set then give one set effect, and with the pack they make the four pieces counted below.
    ASSERT_TRUE(Await(Session().SetPreset({{{Noa, 1}}}, [] { Hero().UpdateTotalEquipToPreset(1); })));
    EXPECT_EQ(Hero().GetSetEffectList().size(), 1u);
    ExpectSameAfterSignIn();
    EXPECT_EQ(Hero().GetEquipments().size(), 4u);

    // An empty list and an empty pack uuid clear the preset. It is still the chosen one, so the
    // power drops back to the bare value.
    ASSERT_TRUE(Await(Session().EquipTotals(1, Noa, {}, "")));
    EXPECT_EQ(Hero().CombatPower, bare);
    ExpectSameAfterSignIn();
}

// A lock belongs to one piece, not to a count. Locking by tid therefore turns the worn one into a
// piece with a uuid, reported to the callback with true; a second change by that uuid reports
// false.
TEST_F(EquipmentRequestsTest, OneOutOfAStackGetsAUuidBeforeItIsLocked) {
    GiveStack("equipmentinfo", Stacked, 2);
    GiveStack("infinitypackinfo", "infinity_precision_01", 1);
    Wear(Noa, 0, State().GetEquipInfo(Stacked));
    const int power = Hero().CombatPower;
    std::pair<std::string, bool> told;
    const auto note = [&](const std::string& uuid, bool created) { told = {uuid, created}; };
    ASSERT_TRUE(Await(Session().UpdateEquiptmentDatas({{"key", Stacked}, {"lock", "1"}}, Noa, 0, note)));
    EXPECT_EQ(told, std::pair(Hero().GetEquipmentUid(ITEM_TYPE::equip_02), true));
    EXPECT_TRUE(Piece(Stacked)->IsLock);
    // Getting a uuid changes neither the power nor the stack: of 2, one is worn and 1 is left.
    EXPECT_EQ(std::pair(Hero().CombatPower, InStack(Stacked)), std::pair(power, 1));

    ASSERT_TRUE(
        Await(Session().UpdateEquiptmentDatas({{"key", Uuid(Stacked)}, {"lock", "0"}}, Noa, 0, note)));
    // Passes when both are false: no new uuid was made and the lock is off.
    EXPECT_FALSE(told.second || Piece(Stacked)->IsLock);
    // This callback brings just the uuid, so the lambda fills in the flag that note expects.
    ASSERT_TRUE(Await(Session().InfinityPackUuidIssuance(
        "infinity_precision_01", -1, "", -1, [&](const std::string& uuid) { note(uuid, true); })));
    EXPECT_EQ(told.first, Uuid("infinity_precision_01"));
    ExpectSameAfterSignIn();
}

TEST_F(EquipmentRequestsTest, ReinforcingAndAwakeningReachTheWearer) {
    GiveStack("equipmentinfo", Stacked, 3);
    Give({{"i_equip_awaken_01", 2}, {"i_equip_reinforce_01", 3}, {"i_infinity_stone_01", 3}});
    Wear(Noa, 0, Piece(Sword));
    const std::string sword = Uuid(Sword);
    const int power = Hero().CombatPower;
    // A worn piece can't be used up as material for another.
    EXPECT_THAT(RefusalOf(Session().ReinforceEquipment(Uuid(Shield), {}, {}, {sword})), HasSubstr("worn"));

    int level = 0;
    const auto note = [&](int reached) { level = reached; };
    ASSERT_TRUE(Await(Session().ReinforceEquipment(sword, {CountedItem("i_equip_reinforce_01", 1)},
                                                   {CountedItem(Stacked, 2)}, {}, note)));
    // One stone and two stacked pieces count 50 each, 150 in all. The first level takes 50 and the
    // second 70, which leaves level 2 with 30 over.
    EXPECT_EQ(std::pair(level, Piece(Sword)->ReinforceExp), std::pair(2, 3 * 50 - 50 - 70));
    EXPECT_EQ(QuestCount("feat_equip"), 1);
    // Each of the two levels adds 8 to the wearer's power.
    EXPECT_EQ(Hero().CombatPower, power + 8 * 2);
    EXPECT_EQ(InStack(Stacked), 1);

    // Level 2 isn't enough to awaken. Another stone and the shield bring the sword to 3, after
    // which the same order is accepted.
    EXPECT_THAT(RefusalOf(Session().AwakenEquipment(sword, 1)), HasSubstr("fully reinforced"));
    ASSERT_TRUE(Await(Session().ReinforceEquipment(sword, {CountedItem("i_equip_reinforce_01", 1)}, {},
                                                   {Uuid(Shield)}, note)));
    EXPECT_FALSE(Piece(Shield));
    ASSERT_TRUE(Await(Session().AwakenEquipment(sword, 1)));
    // Awakening replaces the row in the slot, t0 by t1, while the piece keeps its reinforcement of
    // 3.
    EXPECT_EQ(Hero().GetEquipmentTid(ITEM_TYPE::equip_01), "equip_01_aries_t1");
    EXPECT_EQ(Piece("equip_01_aries_t1")->Reinforce, 3);
    EXPECT_EQ(Piece("equip_01_aries_t1")->ReinforceCExp, 410 + 50);
    ASSERT_TRUE(
        Await(Session().ReinforceInfinityPack(Uuid(Pack), {CountedItem("i_infinity_stone_01", 3)}, note)));
    EXPECT_EQ(level, 2);
    ExpectSameAfterSignIn();
}

TEST_F(EquipmentRequestsTest, AnEngravingGivesAnOptionUntilItIsCancelled) {
    EXPECT_THAT(RefusalOf(Session().LinkEquipment(Uuid(Sword), Noa)), HasSubstr("before T3"));
    // Hides the fixture's constant: above this line Sword is the t0 row, which can't be engraved,
    // and below it the t3 row.
    const std::string Sword = "equip_01_aries_t3";
    Give({{"i_equip_engrave_01", 5}, {"i_equip_option_change_01", 1}, {Sword, 1}});
    Wear(Noa, 0, Piece(Sword));
    const int power = Hero().CombatPower;
    EXPECT_THAT(RefusalOf(Session().UnLinkEquipment(Uuid(Sword))), HasSubstr("not engraved"));
    ASSERT_TRUE(Await(Session().LinkEquipment(Uuid(Sword), Noa)));
    EXPECT_EQ(Piece(Sword)->Belonging, Noa);

    RolledOption rolled;
    ASSERT_TRUE(Await(Session().ChangeLinkOption(Uuid(Sword), EquipRebalanceOptionMode::all,
                                                 [&](const RolledOption& roll) { rolled = roll; })));
    // The roll told to the callback must be the option that the piece now has.
    EXPECT_EQ(rolled.tid, Piece(Sword)->GetSubStat().at(0).OptionTid);
    ExpectSameAfterSignIn();

    ASSERT_TRUE(Await(Session().UnLinkEquipment(Uuid(Sword))));
    // Cancelling takes the option away too, so the power is what it was before the engraving.
    EXPECT_EQ(Hero().CombatPower, power);
    EXPECT_EQ(State().GetAmount("i_cash"), 400);
    ExpectSameAfterSignIn();
}

TEST_F(EquipmentRequestsTest, WhatIsDecomposedOrSoldBecomesItsRewards) {
    GiveStack("equipmentinfo", Stacked, 3);
    Give({{"i_cook_rice_01", 4}});
    const int stones = State().GetAmount("i_equip_reinforce_01"), gold = State().GetAmount("i_gold");
    // No hero wears the shield, so the hero's name is left empty.
    ASSERT_TRUE(Await(Session().UpdateEquiptmentDatas({{"key", Uuid(Shield)}, {"lock", "1"}}, "", 0)));
    EXPECT_THAT(RefusalOf(Session().DecompositionEquipment({}, {Uuid(Shield)}, false)), HasSubstr("locked"));

    // Not awaited: requests go out one after another, so waiting for the next one covers this one
    // as well.
    Session().DecompositionEquipment({Stacked, Stacked}, {}, false);
    ASSERT_TRUE(Await(Session().DecompositionEquipment({}, {Uuid(Sword)}, false)));
    ASSERT_TRUE(Await(Session().DecompositionInfinityPack({}, {Uuid(Pack)}, false)));
    ASSERT_TRUE(Await(Session().ChangeinventoryItem({{"i_cook_rice_01", 3}})));
    // Two stacked pieces and the sword give one stone each. Three of four portions of rice sell
    // for 20 gold each, so gold rises by 60 and 1 portion is left.
    EXPECT_EQ(State().GetAmount("i_equip_reinforce_01"), stones + 3);
    EXPECT_EQ(State().GetAmount("i_infinity_stone_01"), 1);
    EXPECT_EQ(std::pair(State().GetAmount("i_gold"), State().GetAmount("i_cook_rice_01")),
              std::pair(gold + 3 * 20, 1));
    EXPECT_EQ(InStack(Stacked), 1);
    EXPECT_FALSE(Piece(Sword) || Piece(Pack));
    ExpectSameAfterSignIn();
}

}  // namespace
