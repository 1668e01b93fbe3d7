/*
 * Makes a long-time player out of a test fixture and takes him through the screens and battles of
 * the game. The constructor fills his account on the server and lengthens a room of the messenger
 * before it enters the lobby, so that the lobby already opens with all of it. The two tours then
 * call back to whoever measures: `OpenAll` hands over a function that opens the screen, and
 * `FightEverywhere` reports while each battle is still open.
 */
#include "Veteran.h"

#include "core/ManagerLoader.h"
#include "engine/object/ComponentClass.h"
#include "messenger/UISarnTalk.h"
#include "support/game/LobbyTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "ui/UIManager.h"

namespace {

// What a player has chosen before these open.
UIOptions OptionsOf(const std::string& screen) {
    static const OrderedMap<std::string, UIOptions> options{
        {"UICharacter", {{UIOption::Tid, "CH_noa_01"}}},
        {"UICharacterCollectionGroup", {{UIOption::Index, 2}}},
        {"UICharacterGuide", {{UIOption::Index, 20}}},
        {"UIEventMain", {{UIOption::Tid, "event_moon_story"}}},
        {"UIEventQuest", {{UIOption::Tid, std::string("event_moon_quest")}}},
        {"UIEventStore", {{UIOption::Tid, "store_main_event_moon"}}},
        {"UIInventory", {{UIOption::EnumType, Consts::INVENTORY_TAB_TYPE::equipment}}},
        {"UIPopupGiveGift", {{UIOption::Tid, "CH_noa_01"}}},
        {"UISkinPage", {{UIOption::Tid, "CH_noa_01"}}},
        {"UIStage", {{UIOption::Index, 1}}},
        {"UITeam", {{UIOption::Tid, "stage_main_01_03"}}},
    };
    // Screens that aren't listed open with empty options.
    const UIOptions* chosen = options.Find(screen);
    return chosen ? *chosen : UIOptions();
}

}  // namespace

// No test runner drives this object, so it calls the steps of the fixture itself, in the runner's
// order.
Veteran::Veteran() {
    SetUpTestSuite();
    SetUp();
    ManagerLoader::Instance()->Release1 = ManagerLoader::Instance()->Release2 = true;  // as the game does
    peer->Listen();
    Edit([](server::Player& player) {
        const TableManager& tables = *TableManager::Instance();
        for (const auto& hero : tables.Character_PC_Table().DataArray())
            if (hero.party_page_print) player.AddHero(hero.tid);
        // Goes through the table as often as it takes to reach 300. With 120 rows of grade t3 that
        // is 120, 240 and then 60 more. The inner loop still runs to its end, where the second
        // test stops further pieces. At least one such row is needed, or this wouldn't end.
        for (int pieces = 0; pieces < 300;)
            for (const auto& piece : tables.Equipment_Table().DataArray())
                if (piece.equip_grade == Consts::EQUIP_GRADE::t3 && pieces++ < 300)
                    player.AddPiece(piece.tid);
        for (int i = 0; i < 500; ++i) player.Mail("post_reward", {{"i_gold", 100}});
    });
    FillRoom();
    std::ignore = GoToLobby();
}

// Noa has told the same three stories again and again, and then a fourth one.
void Veteran::FillRoom() {
    const auto* room = TableManager::Instance()->SarnTalk_Room_Table().TryGetData("room_noa");
    // This is the row in the shared table and not a copy, so whoever reads the room sees the
    // longer sequence.
    auto& stories = const_cast<SarnTalk_Room_TableData*>(room)->sarn_talk_sequence;
    // A copy, since a vector can't be given a range of itself to insert.
    const std::vector<std::string> once(stories.begin(), stories.end() - 1);
    // With the stories A, B, C and D, `once` is A, B, C. Afterwards there are 22 rounds of these
    // and then D: 67 in all.
    for (int i = 0; i < 21; ++i) stories.insert(stories.begin(), once.begin(), once.end());
    std::ignore = Await(Session().RequestTalkSetData({}, {{"room_noa", "talk_noa_04_07"}}, {}));
}

void Veteran::OpenAll(
    const std::function<void(const std::string& name, const std::function<void()>& open)>& visit) {
    UIManager& screens = *UIManager::Instance();
    const ComponentClass& screenClass = *ComponentClass::Find(typeid(UIBase));
    for (const ComponentClass* one : ComponentClass::All()) {
        // Passes over whatever isn't a screen that can be made, and over screens that are there
        // already, which closing would take away from the lobby.
        if (one->IsAbstract() || !one->DerivesFrom(screenClass) || screens.GetUIByName(one->Name())) continue;
        Ref<UIBase> screen;
        // The visitor has to call `open` during the visit and must not keep it, as it refers to
        // variables of this round. If it never calls it, `screen` stays empty and there is nothing
        // to close.
        visit(one->Name(), [&] { screen = screens.Show(one->Name(), OptionsOf(one->Name())); });
        if (screen) screen->Close(true);
        Pass(1);
        // Every screen starts from the same place, whatever the one before has left open.
        screens.GoHome();
    }
    // Shown outside the visit, so that only the change to the long room is measured.
    UISarnTalk& messenger = *screens.Show<UISarnTalk>();
    visit("a room of the messenger",
          [&] { messenger.ChangeTab(1, {{UIOption::Id, std::string("room_noa")}}); });
    messenger.Close(true);
}

// The stages follow each other without a lobby between them. The first one that doesn't open ends
// the tour at once, and then the player isn't brought back to the lobby.
bool Veteran::FightEverywhere(const std::function<void()>& afterEach) {
    for (const char* tid : {"stage_main_01_04", "con_gold_01_lv1", "con_exp_01_lv1", "con_elemental_red_lv1",
                            "con_position_01_lv1", "con_relay_boss_01_lv1", "trial_01_lv1", "instance_total",
                            "event_moon_01", "con_road_001"}) {
        UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01"}, 20);
        // `Open` is told only the scene, so the stage has to be in the state before.
        State().EnterStageTid = tid;
        if (!Open(TableManager::Instance()->Stage_Table().TryGetData(tid)->stage_scene)) return false;
        Pass(10);
        afterEach();
    }
    return GoToLobby();
}
