/*
 * Puts on, reinforces, awakens, tunes, locks and uses up equipment through its screens, and ends
 * with crafting and the choice of a dish. Choose opens a hero's slot, Grow opens a page for one
 * piece, and Piece finds a piece by its tid. A piece out of a stack has its tid for a uid until
 * reinforcing or locking gives it an id of its own, and many tests watch that the player's choice
 * follows it through that step. Where the server's data matters too, ExpectSameAfterSignIn closes
 * the test.
 */
#include "core/TimeHelpers.h"
#include "engine/ui/Slider.h"
#include "screens/crafting/UICraft.h"
#include "screens/crafting/UIUseCookFilter.h"
#include "screens/crafting/UIUseCookPopup.h"
#include "screens/equipment/TuningWish.h"
#include "screens/equipment/UIEquip.h"
#include "screens/equipment/UIEquipmentEquip.h"
#include "screens/equipment/UIEquipmentList.h"
#include "screens/equipment/UIEquipmentTierFilter.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/FoodInfo.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/TapsTest.h"
#include "tables/battle/Stage_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/UIItemFilterButtons.h"

using Consts::ITEM_TYPE;
using testing::HasSubstr;

namespace {

constexpr const char* Noa = "CH_noa_01";
constexpr const char* Shion = "CH_shion_01";

// A new player has three Aries pieces of T0, each in a stack of its own, and ten stones.
class EquipmentScreensTest : public TapsTest {
protected:
    // After a fatal failure in here googletest skips the test's body, so no test starts without
    // the lobby.
    void SetUp() override {
        TapsTest::SetUp();
        ASSERT_TRUE(GoToLobby());
    }

    static SarnInfo& Hero(const std::string& tid) { return *State().CharacterInfo.GetSarn(tid); }
    static float Attack(const std::string& tid) { return Hero(tid).RuntimeStat->Current_Attack(); }
    // Looks among the pieces in EquipInfos first and then in the stacks, so where a tid has both,
    // the former wins. Null means that the player has neither, which the tests use to see that a
    // piece was used up. Among several with the same tid the first one found is returned.
    static std::shared_ptr<EquipInfo> Piece(const std::string& tid) {
        for (const auto& [uid, piece] : State().AllEquipInfos.EquipInfos)
            if (piece->Tid == tid) return piece;
        return State().AllEquipInfos.GetStackEquip(tid) > 0 ? State().GetEquipInfo(tid) : nullptr;
    }

    void Choose(const std::string& hero, ITEM_TYPE slot, int preset = 0) {
        UIManager::Instance()->Show<UIEquipmentEquip>(
            {{UIOption::EnumType, slot}, {UIOption::Name, hero}, {UIOption::Index, preset}});
        Rest();
    }
    // Piece(tid) is used without a check, so the player must have the piece before this is called.
    void Grow(const std::string& tid, EquipMenuType page) {
        UIManager::Instance()->Show<UIEquip>({{UIOption::Tid, Piece(tid)->Uid}, {UIOption::EnumType, page}});
        Rest();
    }
    // This method hides the free function of the same name, hence the colons inside. It rests
    // after each press; tests call ::Press themselves where the next step has to come before the
    // screen has settled.
    void Press(std::initializer_list<const char*> names) {
        for (const char* name : names) {
            ::Press(UIManager::Instance()->GetObject(), name);
            Rest();
        }
    }
    // Several tiles can carry the same uid, and one that can't be reached doesn't take the tap, so
    // the search goes on until one does. If none does, the uid is reported as a failure, but the
    // test goes on.
    void TapsPiece(const std::string& uid) {
        for (ItemCell* tile : UIManager::Instance()->GetObject().GetAllInChildren<ItemCell>(false))
            if (tile->ItemUid() == uid && EventSystem::Current()->Tap(tile->GetObject())) return Rest();
        ADD_FAILURE() << uid;
    }
    static std::string Says(const char* name) { return TextOf(UIManager::Instance()->GetObject(), name); }
};

TEST_F(EquipmentScreensTest, APieceGoesFromHeroToHeroAndFromPresetToPreset) {
    // Read before anything is worn, so the 40 of the sword shows as a difference, whatever the
    // heroes' own attack is.
    const float bare = Attack(Noa), shions = Attack(Shion);
    Choose(Noa, ITEM_TYPE::equip_01);
    // Once the piece is on, the same button takes it off. A second tap that counted would
    // therefore undo the first, and the attack would be bare again.
    TapsTwiceIn("UIEquipmentEquip", "Equip");
    EXPECT_EQ(Attack(Noa), bare + 40);
    EXPECT_EQ(TextOf(*World::Current().Find("Equip"), "Caption"), "Take off");
    EXPECT_EQ(Hero(Noa).GetEquipmentTid(ITEM_TYPE::equip_01), "equip_01_aries_t0");

    // What heroes wear is in the other half of the list.
    Choose(Shion, ITEM_TYPE::equip_01);
    Taps({"onlyEquipedButton"});
    EXPECT_EQ(TextOf(*World::Current().Find("Equip"), "Caption"), "Take over");
    Taps({"Equip"});
    EXPECT_EQ(std::pair(Attack(Noa), Attack(Shion)), std::pair(bare, shions + 40));

    // Put into preset 1, the sword adds nothing to Noa's attack, since preset 0 is in use. The 40
    // appear only after UpdateTotalEquipToPreset(1).
    Choose(Noa, ITEM_TYPE::equip_01, 1);
    Taps({"onlyEquipedButton", "Equip"});
    EXPECT_EQ(Attack(Noa), bare);
    Hero(Noa).UpdateTotalEquipToPreset(1);
    EXPECT_EQ(Attack(Noa), bare + 40);
}

TEST_F(EquipmentScreensTest, APieceIsReinforcedAndAwakened) {
    // With the ten that a new player has, there are fourteen reinforcing stones. Four are gone
    // after +3, which leaves the 10 checked below, and the awakening takes those together with
    // both awakening stones.
    Give({{"i_equip_awaken_01", 2}, {"i_equip_reinforce_01", 4}});
    const int gold = State().GetAmount("i_gold");
    Grow("equip_01_aries_t0", EquipMenuType::Reinforce);
    Press({"OnClickShowReinforceInfoPopup"});
    PressKey(KeyCode::Escape);
    EXPECT_TRUE(InSight("UIEquip")) << "only the help is closed";
    Press({"OnClickAutoSelectMaterial"});
    EXPECT_EQ(Says("nextReinforceText"), "+3");
    // No rest between the presses, so the second comes before the first has been dealt with. Still
    // only one request may reach the server.
    for (int tap = 0; tap < 2; ++tap) ::Press(UIManager::Instance()->GetObject(), "OnClickReinforce");
    Settle();
    EXPECT_EQ(peer->CountOf("userequipment/reinforceequipment"), 1);
    EXPECT_TRUE(WaitFor([] { return InSight("UIEquipReinforceResultUI"); }));
    EXPECT_EQ(Says("reinforceBeforeValueText") + Says("reinforceCurrentValueText"), "+0+3");
    // Three steps raise the value from 40 to 52, which is 4 for each.
    EXPECT_EQ(Says("statValueText") + " " + Says("nextStatNameText"), "40.0 52.0");
    EXPECT_EQ(State().GetAmount("i_equip_reinforce_01"), 10);
    UIManager::Instance()->Close("UIEquipReinforceResultUI", true);

    Press({"AwakenTab", "OnClickAwaken"});
    // Awakening changes the tid from t0 to t1, so the piece has to be looked up anew. Its +3 has
    // to come along.
    const auto awakened = Piece("equip_01_aries_t1");
    ASSERT_TRUE(awakened);
    EXPECT_EQ(awakened->Reinforce, 3);
    EXPECT_EQ(State().GetAmount("i_equip_reinforce_01") + State().GetAmount("i_equip_awaken_01"), 0);
    // The gold was read before the reinforcing, so the 3000 are the price of both steps together.
    EXPECT_EQ(State().GetAmount("i_gold"), gold - 3000);
    ExpectSameAfterSignIn();
}

// The bag's button for tuning is there for every piece.
TEST_F(EquipmentScreensTest, APieceBelowT3CanBeReinforcedButNotTuned) {
    // Asked for the tuning page with a T0 piece, the screen explains itself with a toast and opens
    // on reinforcing instead. The two buttons tell which page is there.
    Grow("equip_01_aries_t0", EquipMenuType::Rebalance);
    ExpectToast("str_ui_equip_engrave_nouse_01");
    EXPECT_TRUE(World::Current().Find("OnClickReinforce"));
    EXPECT_FALSE(World::Current().Find("OnClickEngraveSubmitButton"));
}

TEST_F(EquipmentScreensTest, AChosenPieceStaysChosenWhileItGrows) {
    Give({{"equip_01_gemini_t2", 1}});
    Choose(Noa, ITEM_TYPE::equip_01);
    auto& screen = *UIManager::Instance()->GetUI<UIEquipmentEquip>();
    const std::string sword = Piece("equip_01_aries_t0")->Uid;
    // With the T2 piece in the bag the screen begins with another choice, so the tap on the sword
    // really changes it.
    EXPECT_NE(screen.SelectedItemUid, sword);
    TapsPiece(sword);
    Taps({"Reinforce", "OnClickAutoSelectMaterial", "OnClickReinforce"});
    EXPECT_TRUE(WaitFor([] { return InSight("UIEquipReinforceResultUI"); }));
    UIManager::Instance()->Close("UIEquipReinforceResultUI", true);
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_TRUE(InSight("UIEquipmentEquip"));
    // sword still holds the uid from before. For a piece out of a stack that is the tid, so Piece
    // can use it to find the same sword under its new id.
    EXPECT_EQ(screen.SelectedItemUid, Piece(sword)->Uid);  // it got an id of its own
    EXPECT_EQ(Says("itemReinforceTMP"), "+3");
}

TEST_F(EquipmentScreensTest, APieceThatWasPutOnStaysChosenWhileItGrows) {
    Give({{"equip_01_gemini_t2", 1}});
    Choose(Noa, ITEM_TYPE::equip_01);
    for (const char* tid : {"equip_01_aries_t0", "equip_01_gemini_t2"}) {
        SCOPED_TRACE(tid);
        // Piece(tid) is asked again after the reinforcing and not kept, because the piece out of
        // the stack has another uid by then.
        TapsPiece(Piece(tid)->Uid);
        Taps({"Equip", "Reinforce", "OnClickAutoSelectMaterial", "OnClickReinforce"});
        EXPECT_TRUE(WaitFor([] { return InSight("UIEquipReinforceResultUI"); }));
        UIManager::Instance()->Close("UIEquipReinforceResultUI", true);
        PressKey(KeyCode::Escape);
        Rest();
        EXPECT_EQ(UIManager::Instance()->GetUI<UIEquipmentEquip>()->SelectedItemUid, Piece(tid)->Uid);
        EXPECT_EQ(TextOf(*World::Current().Find("Equip"), "Caption"), "Take off");
        // The first round may have used up the stones, so the second gets new ones.
        Give({{"i_equip_reinforce_01", 40}});
        ASSERT_TRUE(GoToLobby());
        Choose(Noa, ITEM_TYPE::equip_01);
        // Noa wears a piece now, so the screen opens on what is worn. The toggle leads to the free
        // pieces, where the one for the next round lies.
        Taps({"onlyEquipedButton"});
    }
}

// What a hero wears out of a stack has the same id as the free ones.
TEST_F(EquipmentScreensTest, TheRestOfAStackStaysChosenToo) {
    const std::string tid = "equip_02_taurus_t0";
    Edit([&](server::Player& player) { player.Section("equipmentinfo").Set(tid, 2); });
    ASSERT_TRUE(GoToLobby());
    Choose(Noa, ITEM_TYPE::equip_02);
    TapsPiece(tid);
    Taps({"Equip"});
    // The worn piece and the one left over share a uid, so TapsPiece couldn't tell them apart.
    // NoUUIDEquip can: it is set on the tile of the worn one and empty on the other, which is
    // wanted here.
    for (ItemCell* tile : UIManager::Instance()->GetObject().GetAllInChildren<ItemCell>(false))
        if (tile->Record() && tile->Record()->Uid == tid && !tile->Record()->NoUUIDEquip)
            EXPECT_TRUE(EventSystem::Current()->Tap(tile->GetObject()));
    Rest();
    EXPECT_EQ(TextOf(*World::Current().Find("Equip"), "Caption"), "Put on");
    // Going to another page and back is where a search by uid alone could end at the worn piece.
    // The caption would then read Take off.
    Taps({"Reinforce"});
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_EQ(TextOf(*World::Current().Find("Equip"), "Caption"), "Put on");
}

// Heroes who wear one piece each out of the same stack.
TEST_F(EquipmentScreensTest, ThePieceOfOneHeroStaysChosenAmongEquals) {
    const std::string tid = "equip_02_taurus_t0";
    const std::array heroes{Shion, "CH_dedoze_01"};
    Edit([&](server::Player& player) { player.Section("equipmentinfo").Set(tid, 2); });
    // Each hero takes one piece out of the stack of two, so both are worn and equal in tid and
    // uid.
    for (const char* hero : heroes)
        ASSERT_TRUE(Await(Hero(hero).UpdateEquipment(0, ITEM_TYPE::equip_02, Piece(tid), {})));
    Choose(Noa, ITEM_TYPE::equip_02);
    Taps({"onlyEquipedButton"});
    for (const char* hero : heroes) {
        // The tile is found by the very record that the hero wears, as nothing else sets it apart
        // from its twin.
        for (ItemCell* tile : UIManager::Instance()->GetObject().GetAllInChildren<ItemCell>(false))
            if (tile->Record() && tile->Record()->NoUUIDEquip == Hero(hero).GetEquipment(ITEM_TYPE::equip_02))
                EXPECT_TRUE(EventSystem::Current()->Tap(tile->GetObject()));
        Rest();
        Taps({"Reinforce"});
        PressKey(KeyCode::Escape);
        Rest();
        // Taking the piece over reveals which of the equals was chosen: it has to be missing from
        // the hero of this round.
        Taps({"Equip"});
        EXPECT_FALSE(Hero(hero).IsEquip(ITEM_TYPE::equip_02)) << hero;
    }
}

TEST_F(EquipmentScreensTest, WhatWasTakenOffIsFoundAmongTheFreePieces) {
    // These two and the new player's sword are the three weapons that the list has to show once
    // nobody wears one.
    Give({{"equip_01_gemini_t1", 1}, {"equip_01_aries_t1", 1}});
    // The first piece has an id of its own, while the second comes out of a stack and goes back
    // into it when it is taken off. Both have to be found again after the visit to another page.
    for (const char* tid : {"equip_01_gemini_t1", "equip_01_aries_t0"}) {
        SCOPED_TRACE(tid);
        ASSERT_TRUE(Await(Hero(Noa).UpdateEquipment(0, ITEM_TYPE::equip_01, Piece(tid), {})));
        Choose(Noa, ITEM_TYPE::equip_01);
        Taps({"Equip"});
        EXPECT_EQ(TextOf(*World::Current().Find("Equip"), "Caption"), "Put on") << "and nobody else's piece";
        Taps({"Reinforce"});
        PressKey(KeyCode::Escape);
        Rest();
        const auto& screen = *UIManager::Instance()->GetUI<UIEquipmentEquip>();
        EXPECT_EQ(screen.SelectedItemUid, Piece(tid)->Uid);
        EXPECT_EQ(screen.GetObject().GetAllInChildren<ItemCell>(false).size(), 4u)
            << "three in the list, and one in the panel";
    }
}

// The hero wears his only weapon; nobody wears a helmet, and there are no shoes.
TEST_F(EquipmentScreensTest, EachSlotListsWhatThereIs) {
    ASSERT_TRUE(Await(Hero(Noa).UpdateEquipment(0, ITEM_TYPE::equip_01, Piece("equip_01_aries_t0"), {})));
    Choose(Noa, ITEM_TYPE::equip_01);
    // A reference, so each check below reads the choice of that moment.
    const auto& chosen = UIManager::Instance()->GetUI<UIEquipmentEquip>()->SelectedItemUid;
    // Slot2 has a free helmet, which is chosen at once; Slot4 has nothing, so the choice becomes
    // empty. After either one, Slot1 has to find the worn sword again.
    for (const char* other : {"Slot2", "Slot4"}) {
        Taps({other});
        EXPECT_EQ(chosen, other == std::string("Slot2") ? "equip_02_aries_t0" : "");
        Taps({"Slot1"});
        EXPECT_EQ(chosen, "equip_01_aries_t0");
        EXPECT_EQ(TextOf(*World::Current().Find("Equip"), "Caption"), "Take off");
    }
}

// What other heroes wear is offered once the player asks for it.
TEST_F(EquipmentScreensTest, AnEmptySlotListsWhatIsFree) {
    Give({{"equip_02_gemini_t1", 1}});
    ASSERT_TRUE(Await(Hero(Noa).UpdateEquipment(0, ITEM_TYPE::equip_01, Piece("equip_01_aries_t0"), {})));
    ASSERT_TRUE(Await(Hero(Shion).UpdateEquipment(0, ITEM_TYPE::equip_02, Piece("equip_02_aries_t0"), {})));
    Choose(Noa, ITEM_TYPE::equip_01);
    const auto caption = [] { return TextOf(*World::Current().Find("Equip"), "Caption"); };
    Taps({"Slot2"});
    EXPECT_EQ(caption(), "Put on");
    Taps({"onlyEquipedButton"});
    EXPECT_EQ(caption(), "Take over");
    // The toggle has to outlast the way to another slot and back, so the caption is still the one
    // for a piece that somebody else wears.
    Taps({"Slot1", "Slot2"});
    EXPECT_EQ(caption(), "Take over");
}

TEST_F(EquipmentScreensTest, ThePieceBesideTheChosenOneChangesWithoutBeingChosen) {
    Give({{"equip_01_gemini_t1", 1}});
    const std::string chosen = Piece("equip_01_gemini_t1")->Uid;
    ASSERT_TRUE(Await(Hero(Noa).UpdateEquipment(0, ITEM_TYPE::equip_01, Piece("equip_01_aries_t0"), {})));
    Choose(Noa, ITEM_TYPE::equip_01);
    Taps({"onlyEquipedButton"});
    TapsPiece(chosen);
    // Opens the panel of the worn piece beside that of the chosen one. Both have buttons of the
    // same names, so from here on TapsIn says which panel is meant.
    Taps({"OnClickShowCharacaterEquipUI"});
    const auto& screen = *UIManager::Instance()->GetUI<UIEquipmentEquip>();
    const auto tapsBeside = [&](const char* button) {
        TapsIn("uiEquipedEquipmentInfo", button);
        EXPECT_EQ(screen.SelectedItemUid, chosen) << button;
    };
    tapsBeside("OnClickLock");  // by which it gets an id of its own
    TapsIn("uiEquipedEquipmentInfo", "Reinforce");
    Taps({"OnClickAutoSelectMaterial", "OnClickReinforce"});
    EXPECT_TRUE(WaitFor([] { return InSight("UIEquipReinforceResultUI"); }));
    UIManager::Instance()->Close("UIEquipReinforceResultUI", true);
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_EQ(screen.SelectedItemUid, chosen);
    // The first Equip belongs to the worn piece, the second to the chosen one. Only the second may
    // decide what Noa wears in the end.
    tapsBeside("Equip");
    TapsIn("uiSelectedEquipmentInfo", "Equip");
    EXPECT_EQ(Hero(Noa).GetEquipmentUid(ITEM_TYPE::equip_01), chosen);
}

TEST_F(EquipmentScreensTest, ALockedPieceStaysInSightUntilAFilterHidesIt) {
    Give({{"equip_01_gemini_t1", 60}, {"equip_01_aries_t1", 1}});
    Choose(Noa, ITEM_TYPE::equip_01);
    auto& screen = *UIManager::Instance()->GetUI<UIEquipmentEquip>();
    auto& list = *screen.GetObject().GetInChildren<RecycleScroll>();
    // With more than sixty pieces the list has to scroll. It is moved before the sword is tapped,
    // and the second round needs the sword's tile again, so a list that jumped away after locking
    // would fail there.
    list.OnValueChagedScrollbar(1);
    for (const bool isLocked : {true, false}) {
        const auto tiles = list.GetObject().GetAllInChildren<ItemCell>(false);
        const auto sword = std::ranges::find(tiles, Piece("equip_01_aries_t1")->Uid, &ItemCell::ItemUid);
        ASSERT_TRUE(sword != tiles.end() && EventSystem::Current()->Tap((*sword)->GetObject()));
        Taps({"OnClickLock"});
        EXPECT_EQ(Piece("equip_01_aries_t1")->IsLock, isLocked);
    }
    // Neither has another piece come under the finger.
    InventoryFilterDataList gemini;
    // This filter hides the chosen Aries piece. The choice goes with it, and without a choice
    // there is no lock button.
    gemini.SetEffectList = {3};
    screen.UIEquipmentList()->UpdateFilterData(gemini);
    EXPECT_FALSE(world.Find("OnClickLock"));
    InventoryFilterDataList locked;
    locked.EquipStateList = {Consts::EQUIP_FILTER_TYPE::islock};
    // An empty filter brings the pieces back, so that another one can be chosen and locked.
    screen.UIEquipmentList()->UpdateFilterData({});
    TapsPiece(Piece("equip_01_gemini_t1")->Uid);
    Taps({"OnClickLock"});
    screen.UIEquipmentList()->UpdateFilterData(locked);
    // Unlocked under a filter for locked pieces, the piece falls out of the list and takes the
    // choice with it.
    Taps({"OnClickLock"});
    EXPECT_FALSE(world.Find("OnClickLock"));
}

TEST_F(EquipmentScreensTest, TheChoiceOfMaterialsLeavesWhatThePlayerHasReinforced) {
    Give({{"equip_01_aries_t1", 1}, {"equip_01_gemini_t1", 1}, {"equip_01_taurus_t1", 1}});
    // The shared pointer keeps the record alive, so its uid can still be read for the tap further
    // down.
    const auto spare = Piece("equip_01_gemini_t1");
    // Takes all ten stones that a new player has, so the choice of materials that follows has only
    // pieces to pick from.
    ASSERT_TRUE(
        Await(Session().ReinforceEquipment(spare->Uid, {CountedItem("i_equip_reinforce_01", 10)}, {}, {})));
    Grow("equip_01_aries_t1", EquipMenuType::Reinforce);
    Press({"OnClickAutoSelectMaterial", "OnClickReinforce"});
    EXPECT_TRUE(Piece("equip_01_gemini_t1"));
    EXPECT_FALSE(Piece("equip_01_taurus_t1") || Piece("equip_01_aries_t0"));
    TapsPiece(spare->Uid);
    Press({"OnClickReinforce"});
    EXPECT_FALSE(Piece("equip_01_gemini_t1")) << "he chose it himself";
}

TEST_F(EquipmentScreensTest, EachPieceBeginsWithItsMaterialsInTheOrderThatTheBarNames) {
    Give({{"equip_01_aries_t1", 1}, {"equip_01_gemini_t1", 1}, {"equip_01_taurus_t2", 1}});
    // Written straight into the state: a sort by reinforcement now puts this T1 piece before the
    // T2 one.
    Piece("equip_01_gemini_t1")->Reinforce = 3;
    // Stones lie in the same list, so the first tile that holds equipment is looked for. The
    // result is read without a check, which means that at least one piece has to be listed.
    const auto firstPiece = [&] {
        const auto tiles = world.Find("ReinforcePage")->GetAllInChildren<ItemCell>(false);
        const auto first = std::ranges::find_if(
            tiles, [](const ItemCell* tile) { return ExtensionMethod::IsEquip(tile->Record()->ItemType); });
        return (*first)->Record()->Tid;
    };
    Grow("equip_01_aries_t0", EquipMenuType::Reinforce);
    world.Find("ReinforcePage")
        ->GetInChildren<UIItemFilterButtons>()
        ->UpdateSort(Consts::INVENTORY_FILTER_SORT_OPTION::Reinforce);
    EXPECT_EQ(firstPiece(), "equip_01_gemini_t1");
    // The sort was picked for the piece before. Opening the page for another one starts with the
    // usual order again, in which the T2 piece comes first.
    Grow("equip_01_aries_t1", EquipMenuType::Reinforce);
    EXPECT_EQ(firstPiece(), "equip_01_taurus_t2");
}

// The piece needs 7,120; the player has 10, 25 and 3 stones worth 50, 250 and 1,000.
TEST_F(EquipmentScreensTest, TheChoiceOfMaterialsKeepsTheRareStones) {
    Give({{"equip_01_aries_t2", 1}, {"i_equip_reinforce_02", 25}, {"i_equip_reinforce_03", 3}});
    Grow("equip_01_aries_t2", EquipMenuType::Reinforce);
    // All the stones of 50 and 250 make 500 + 6250 = 6750, so one of 1,000 can't be avoided. With
    // it, 8 of 50 and 23 of 250 are enough: 400 + 5750 + 1000 = 7150, only 30 too much. Two stones
    // of each kind are left.
    Press({"OnClickAutoSelectMaterial", "OnClickReinforce"});
    EXPECT_TRUE(Piece("equip_01_aries_t2")->IsMaxReinforce());
    for (const char* stone : {"i_equip_reinforce_01", "i_equip_reinforce_02", "i_equip_reinforce_03"})
        EXPECT_EQ(State().GetAmount(stone), 2) << stone;
}

TEST_F(EquipmentScreensTest, APieceThatTheFilterHidesIsStillCounted) {
    Give({{"equip_01_gemini_t2", 1}});
    Grow("equip_01_aries_t0", EquipMenuType::Reinforce);
    auto& page = *world.Find("ReinforcePage");
    TapsPiece(Piece("equip_01_gemini_t2")->Uid);
    EXPECT_EQ(TextOf(page, "hiddenChoiceText"), "(not to be seen)");
    // The true includes inactive objects, so the filter is found even while it isn't shown.
    auto& filter = *page.GetInChildren<UIEquipmentTierFilter>(true);
    // Lets only T1 through, so the chosen T2 piece leaves the list but remains a material. The
    // text has to say so, or the player would use it up unseen.
    filter.UpdateFilterList(InventoryFilterData(Consts::EQUIP_GRADE::t1));
    filter.OnClickSubmit();
    EXPECT_EQ(TextOf(page, "hiddenChoiceText"), "Chosen, but hidden by the filter: 1");
}

TEST_F(EquipmentScreensTest, MaterialsStayAsTheyWereChosenWhileThePlayerLooksElsewhere) {
    Grow("equip_01_aries_t0", EquipMenuType::Reinforce);
    Press({"OnClickAutoSelectMaterial"});
    // The choice lives on a page that the player leaves and comes back to; +3 can only be shown if
    // the materials are still marked.
    LooksElsewhere();
    EXPECT_EQ(Says("nextReinforceText"), "+3");
}

TEST_F(EquipmentScreensTest, AFullBagOpensTheStagesAgainOncePiecesAreUsedUp) {
    Give({{"equip_01_gemini_t1", 300}, {"equip_01_aries_t1", 1}});
    const auto& stage = *shorthands::Tables().Stage_Table()["stage_main_01_01"];
    EXPECT_TRUE(State().InventoryIsFullInStage(stage));
    Grow("equip_01_aries_t1", EquipMenuType::Reinforce);
    // The uids are collected before the request goes out, because it takes these pieces from the
    // map that the loop walks through.
    std::vector<std::string> used;
    for (const auto& [uid, piece] : State().AllEquipInfos.EquipInfos)
        if (piece->Tid == "equip_01_gemini_t1" && used.size() < 20) used.push_back(uid);
    ASSERT_TRUE(Await(Session().ReinforceEquipment(Piece("equip_01_aries_t1")->Uid, {}, {}, used)));
    EXPECT_FALSE(State().InventoryIsFullInStage(stage));
}

TEST_F(EquipmentScreensTest, WhatIsMarkedIsWhatTheNextPressSends) {
    Grow("equip_01_aries_t0", EquipMenuType::Reinforce);
    Press({"OnClickAutoSelectMaterial"});
    // An empty reply answers each request, so the press can't succeed. Nothing may be used up or
    // reinforced then, and the marks have to stay for another try.
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
    ::Press(UIManager::Instance()->GetObject(), "OnClickReinforce");
    Pass(30);
    peer->GoBetween = nullptr;
    EXPECT_EQ(Piece("equip_01_aries_t0")->Reinforce, 0);
    EXPECT_EQ(State().GetAmount("i_equip_reinforce_01"), 10);
    EXPECT_EQ(Says("nextReinforceText"), "+3");
}

TEST_F(EquipmentScreensTest, AnEngravedPieceIsTunedAndStaysOnItsHero) {
    Give({{"equip_01_gemini_t3", 1}, {"i_equip_engrave_01", 5}, {"i_equip_option_change_01", 9}});
    const auto piece = Piece("equip_01_gemini_t3");
    // Worn in preset 1, so the check after the tuning covers a preset other than the first.
    ASSERT_TRUE(Await(Hero(Noa).UpdateEquipment(1, ITEM_TYPE::equip_01, piece, {})));
    // Comes before the tuning page is opened, as the option that is tuned there comes with the
    // link to a hero.
    ASSERT_TRUE(Await(Session().LinkEquipment(piece->Uid, Noa)));

    Grow("equip_01_gemini_t3", EquipMenuType::Rebalance);
    UIManager::Instance()
        ->GetUI<UIEquip>()
        ->GetObject()
        .FindDescendant("targetValueSlider")
        ->Get<Slider>()
        ->SetValue(1);
    Taps({"AddTen"});
    EXPECT_EQ(Says("countTMP"), "9") << "as many as there are stones";
    Taps({"OnClickMin", "OnClickPlus", "OnClickPlus"});
    ::Press(UIManager::Instance()->GetObject(), "OnClickRebalanceBtn");
    EXPECT_TRUE(WaitFor([] { return InSight("UIEquipReinforceResultUI"); }));
    // A run can end early when the wish comes true, so the number of rolls is taken from the
    // server and not assumed. Each roll costs one stone.
    const int rolls = peer->CountOf("userequipment/changelinkoption");
    EXPECT_EQ(State().GetAmount("i_equip_option_change_01"), 9 - rolls);
    EXPECT_EQ(Says("rebalanceOptionValueText"), piece->GetSubStat().at(0).ValueString);
    UIManager::Instance()->Close("UIEquipReinforceResultUI", true);

    const std::string option = piece->GetSubStat().at(0).OptionTid;
    // The roll is kept, because the option is set to 1 by hand for a moment. At the highest value
    // the button gives a toast and starts no run; the old roll is put back after that.
    const float roll = piece->GetSubStat().at(0).GetBaseValue();
    piece->SetBelongingOption({{option, 1}});
    Taps({"OnClickOptionFixupButton"});
    ::Press(UIManager::Instance()->GetObject(), "OnClickRebalanceBtn");
    ExpectToast("str_ui_tuning_highest");
    piece->SetBelongingOption({{option, roll}});
    Taps({"OnClickOptionFixupButton"});

    // Leaving ends a run.
    ::Press(UIManager::Instance()->GetObject(), "OnClickRebalanceBtn");
    UIManager::Instance()->Close<UIEquip>();
    Pass(5);
    // Compared with the pointer from before the tuning: the hero has to wear this very piece and
    // not a copy or a new one.
    EXPECT_EQ(Hero(Noa).GetEquipments(1).Get(ITEM_TYPE::equip_01), piece);

    Grow("equip_01_gemini_t3", EquipMenuType::Engrave);
    Press({"Remove", "OnClickOk"});
    EXPECT_TRUE(piece->GetSubStat().empty());
    EXPECT_EQ(State().GetAmount("i_cash"), 400);
    ExpectSameAfterSignIn();
}

TEST_F(EquipmentScreensTest, AWishIsNoLessThanWhatThereIsOfItsKind) {
    const auto has = [](const char* kind, float roll) {
        OptionInfo option;
        option.Init(kind, roll, SUBOPTION_TABLE_TYPE::equip);
        return option;
    };
    // For an option of its own kind the wish is never below the roll that is there: 0.2 gives the
    // starting 0.5, but 0.9 gives 0.9. For another kind the roll doesn't count, so attack at 0.9
    // still gives 0.5.
    TuningWish wish("hp");
    EXPECT_EQ(wish.Least(has("hp", 0.2f)), 0.5f);
    EXPECT_EQ(wish.Least(has("hp", 0.9f)), 0.9f);
    EXPECT_EQ(wish.Least(has("attack", 0.9f)), 0.5f);
    // The 0.8 belongs to hp, the kind at the time. Under attack the wish is back at 0.5, and once
    // the kind is hp again the 0.8 is there as well.
    wish.SetLeast(0.8f);
    EXPECT_EQ(wish.Least(has("hp", 0.9f)), 0.9f);
    EXPECT_EQ(wish.Least(has("attack", 0.9f)), 0.8f);
    wish.Kind = "attack";
    EXPECT_EQ(wish.Least(has("hp", 1)), 0.5f) << "set by hand for another kind";
    wish.Kind = "hp";
    EXPECT_EQ(wish.Least(has("attack", 1)), 0.8f);
}

TEST_F(EquipmentScreensTest, TuningGoesOnWithWhatWasChosenAndBrought) {
    Give({{"equip_01_gemini_t3", 1}, {"i_equip_engrave_01", 5}, {"i_equip_option_change_03", 3}});
    const std::string uid = Piece("equip_01_gemini_t3")->Uid;
    ASSERT_TRUE(Await(Session().LinkEquipment(uid, Noa)));
    // The link gives a roll by chance, so it is overwritten with 0.4. That lies below the 0.5
    // where a wish begins, and the slider has to show 0.5.
    Edit([&](server::Player& player) {
        player.Section("equipmentinfo")[uid].Set("BO1", server::JsonArray{"option_equip_01_hp", 0.4});
    });
    ASSERT_TRUE(GoToLobby());
    Grow("equip_01_gemini_t3", EquipMenuType::Rebalance);
    const Slider& wish = *world.Find("targetValueSlider")->Get<Slider>();
    // Both are references, so the checks after the roll read the new values without another
    // search.
    const auto& option = Piece("equip_01_gemini_t3")->GetSubStat().at(0);
    EXPECT_EQ(wish.Value(), 0.5f);
    Taps({"OnClickOptionFixupButton", "OnClickPlus"});
    const auto looksElsewhere = [&] {
        LooksElsewhere();
        // The option is opened again after the return, and the mark has to stand on the one that
        // was picked before.
        Taps({"optionCell"});
        EXPECT_TRUE(Sees("Mark", "OnClickOptionFixupButton"));
    };
    looksElsewhere();
    EXPECT_EQ(Says("countTMP"), "2");
    Taps({"OnClickMin", "OnClickRebalanceBtn"});
    EXPECT_TRUE(WaitFor([] { return InSight("UIEquipReinforceResultUI"); }));
    PressKey(KeyCode::Escape);
    EXPECT_GT(option.GetBaseValue(), 0.5f);
    // The new roll is above the old wish of 0.5. A wish can't ask for less than what is there, so
    // the slider has to have moved up to the same value.
    EXPECT_EQ(wish.Value(), option.GetBaseValue());
    looksElsewhere();
    EXPECT_EQ(wish.Value(), option.GetBaseValue());
}

// Also while a roll is on its way. A new day holds the run until the player ends it.
TEST_F(EquipmentScreensTest, ARunOfTuningStopsWhenThePlayerSaysSo) {
    Give({{"equip_01_gemini_t3", 1}, {"i_equip_engrave_01", 5}, {"i_equip_option_change_01", 9}});
    ASSERT_TRUE(Await(Session().LinkEquipment(Piece("equip_01_gemini_t3")->Uid, Noa)));
    Grow("equip_01_gemini_t3", EquipMenuType::Rebalance);
    // At 1 the wish isn't met by lesser rolls, so the run lasts long enough to be stopped.
    world.Find("targetValueSlider")->Get<Slider>()->SetValue(1);
    const auto rolls = [&] { return peer->CountOf("userequipment/changelinkoption"); };
    // Returns once the stop button is there, which shows that the run is under way.
    const auto start = [&] {
        Taps({"OnClickMax"});
        EXPECT_TRUE(Tap("OnClickRebalanceBtn"));
        EXPECT_TRUE(WaitFor([] { return World::Current().Find("OnClickStopRebalance"); }));
    };
    const auto seeResult = [] {
        EXPECT_TRUE(WaitFor([] { return InSight("UIEquipReinforceResultUI"); }));
        UIManager::Instance()->Close("UIEquipReinforceResultUI", true);
    };

    start();
    std::function<void()> reply;
    // Holds the next roll back, so that the stop comes between its request and its reply. That
    // roll still counts when the reply arrives: one before it and this one make two, and a third
    // may not follow.
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        reply = [=, this] { answer(peer->Ask(request)); };
    };
    ASSERT_TRUE(WaitFor([&] { return reply != nullptr; }));
    EXPECT_TRUE(Tap("OnClickStopRebalance"));
    peer->GoBetween = {};
    reply();
    seeResult();
    EXPECT_EQ(rolls(), 2);

    start();
    Skip(State().DailyResetTime - ExtensionMethod::ServerNow());
    State().InvokeResetTimeEvent(true);
    State().InvokeResetTimeEvent(true);
    EXPECT_FALSE(State().IsDaily) << "the player was told before";
    Settle();
    // The notice of the new day is closed with the other popups. The count has to stay at 3, one
    // roll more than after the first run, until the player stops the run himself.
    UIManager::Instance()->CloseAllPopup();
    Pass(5);
    EXPECT_EQ(rolls(), 3);
    EXPECT_TRUE(Tap("OnClickStopRebalance"));
    seeResult();
}

TEST_F(EquipmentScreensTest, OneOutOfAStackIsLockedWhereItIsWorn) {
    const std::string tid = "equip_02_taurus_t0";
    Edit([&](server::Player& player) { player.Section("equipmentinfo").Set(tid, 2); });
    for (const int preset : {0, 1})
        ASSERT_TRUE(
            Await(Hero(Noa).UpdateEquipment(preset, ITEM_TYPE::equip_02, State().GetEquipInfo(tid), {})));
    const auto second = Hero(Noa).GetEquipments(1).Get(ITEM_TYPE::equip_02);
    // Both presets hold a piece with this tid, so the tid alone wouldn't say which is meant. The
    // Info option hands over the very piece from preset 1.
    UIManager::Instance()->Show<UIEquip>({{UIOption::Tid, tid}, {UIOption::Info, second}});
    Press({"OnClickLock"});
    // The lock gives the piece in preset 1 an id of its own. The one in preset 0 has to stay a
    // nameless part of the stack.
    EXPECT_FALSE(Hero(Noa).GetEquipments(0).Get(ITEM_TYPE::equip_02)->IsHaveUUID());
    EXPECT_TRUE(Hero(Noa).GetEquipments(1).Get(ITEM_TYPE::equip_02)->IsLock);
    ExpectSameAfterSignIn();
}

TEST_F(EquipmentScreensTest, ThingsAreCraftedAndDishesChosen) {
    Give({{"i_equip_reinforce_01", 10}, {"i_cook_rice_01", 2}, {"i_cook_herb_01", 3}});
    UIManager::Instance()->Show<UICraft>();
    Rest();
    const int dishes = State().GetAmount("i_cook_bibimbap_01");
    Press({"OnClickCraftButton"});
    EXPECT_EQ(State().GetAmount("i_cook_bibimbap_01"), dishes + 1);
    UIManager::Instance()->Close("UIRewardList", true);
    // The plus raises the number to two, so a single press on the craft button brings two stones.
    Taps({"CraftTab", "OnClickPlus", "OnClickCraftButton"});
    EXPECT_EQ(State().GetAmount("i_equip_reinforce_02"), 2);

    const auto choose = [&] {
        UIManager::Instance()->Show<UIUseCookPopup>(
            {{UIOption::EnumType, Consts::CONTENTS_TYPE_ID::stage_sub}});
        Rest();
    };
    choose();
    const auto& popup = UIManager::Instance()->GetUI<UIUseCookPopup>()->GetObject();
    const auto dishesListed = [&] { return popup.GetAllInChildren<UIUseCookItemCell>(false).size(); };
    const auto all = dishesListed();
    // Searches inside the filter only, as the popup around it has an OnClickSubmit of its own.
    const auto pressesInFilter = [&](const char* button) {
        ::Press(popup.GetInChildren<UIUseCookFilter>()->GetObject(), button);
    };
    Taps({"OnClickFilterButton"});
    pressesInFilter("button");
    pressesInFilter("OnClickSubmit");
    EXPECT_LT(dishesListed(), all);
    Taps({"OnClickFilterButton"});
    pressesInFilter("OnClickClear");
    EXPECT_EQ(dishesListed(), all) << "without a confirmation";
    pressesInFilter("Outside");
    Press({"itemCell", "OnClickSubmit"});
    // The popup was opened for stage_sub, yet the dish is kept under the key stage.
    EXPECT_THAT(State().FoodInfo.FoodDict.Get("stage"), HasSubstr("i_cook_"));
    ExpectSameAfterSignIn();
    choose();
    // With the dish already in use, the same button takes it back, and the entry is empty again.
    Press({"OnClickSubmit"});
    EXPECT_EQ(State().FoodInfo.FoodDict.Get("stage"), "");
}

}  // namespace
