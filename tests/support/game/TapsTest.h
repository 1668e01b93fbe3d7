#pragma once

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/text/TextHelpers.h"
#include "engine/device/Device.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Text.h"
#include "net/ServerCanvas.h"
#include "support/Play.h"
#include "support/game/LobbyTest.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/cells/CharacterCell.h"
#include "ui/toasts/UIToastMessage.h"

#include <gmock/gmock.h>

// A player in the lobby who taps through screens with lists of heroes. After each tap the server has answered
// and the screen has come to rest.
class TapsTest : public LobbyTest {
protected:
    void SetUp() override {
        QNPlayerPrefs::SetInt("SystemLanguage", ToInt(SystemLanguage::English), true);
        LobbyTest::SetUp();
    }

    void Rest() {
        Settle();
        Pass(0.6f);
    }

    void Taps(std::initializer_list<std::string_view> names) {
        for (const std::string_view name : names) {
            EXPECT_TRUE(Tap(name)) << name;
            Rest();
        }
    }

    // Opens another screen over this one, and comes back.
    void LooksElsewhere() {
        UIManager::Instance()->Show("UIInventory");
        Rest();
        PressKey(KeyCode::Escape);
        Rest();
    }

    // A name may stand in more than one place, so these look only on a screen or below an object, and only
    // for what is in sight.
    static const Object* Place(std::string_view screenOrObject) {
        const UIBase* screen = UIManager::Instance()->GetUIByName(std::string(screenOrObject));
        return screen ? &screen->GetObject() : World::Current().Find(screenOrObject);
    }
    static Object* Sees(std::string_view name, std::string_view below) {
        if (const Object* where = Place(below))
            for (const auto* part : where->GetAllInChildren<RectTransform>(false))
                if (part->Name() == name) return &part->GetObject();
        return nullptr;
    }
    void TapsIn(std::string_view below, std::string_view name) {
        Object* part = Sees(name, below);
        EXPECT_TRUE(part && EventSystem::Current()->Tap(*part)) << name << " in " << below;
        Rest();
    }
    // On a slow connection: a finger that taps again just when the reply to its first tap has come.
    void TapsTwiceIn(std::string_view below, std::string_view name) {
        Object* part = Sees(name, below);
        ASSERT_TRUE(part) << name << " in " << below;
        const glm::vec2 place = MiddleOf(*part);
        std::function<void()> reply;
        peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
            reply = [=, this] { answer(peer->Ask(request)); };
        };
        TouchFor(place);
        Pass(0.5f);
        peer->GoBetween = {};
        ASSERT_TRUE(reply) << name;
        reply();
        Settle();
        TouchFor(place);
        Rest();
    }
    static std::string Says(std::string_view below, const std::string& name) {
        const Object* where = Place(below);
        return where ? TextOf(*where, name) : "(not open)";
    }

    // Taps a button while the server is gone: the player is asked whether to try again, and nothing says that
    // it has worked. He quits instead, and comes back when the server does.
    void TapsWithoutServer(std::string_view name) {
        peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
        EXPECT_TRUE(Tap(name)) << name;
        EXPECT_TRUE(WaitFor([] { return ServerMessage().has_value(); })) << name;
        EXPECT_THAT(World::Current().FindComponents<UIToastMessage>(), testing::IsEmpty());
        peer->GoBetween = {};
        ServerCanvas::Current()->OpenAlert()->OnClickOk();
        SignInAgain();
        ASSERT_TRUE(GoToLobby());
        Rest();
    }

    // The cards in sight, in the order of their list.
    static std::vector<CharacterCell*> Cards() {
        auto cards = World::Current().Find("charList")->GetAllInChildren<CharacterCell>(false);
        std::ranges::sort(cards, {}, &CharacterCell::DataIndex);
        return cards;
    }

    void TapsHero(const std::string& tid) {
        const auto cards = Cards();
        const auto card =
            std::ranges::find_if(cards, [&](const CharacterCell* one) { return one->Equals(tid); });
        ASSERT_NE(card, cards.end()) << tid;
        EXPECT_TRUE(EventSystem::Current()->Tap((*card)->GetObject())) << tid;
        Rest();
    }

    // Waits until the toasts have gone, too.
    static void ExpectToast(const std::string& textId) {
        const auto toasts = [] {
            std::vector<std::string> texts;
            for (const auto* toast :
                 UIManager::Instance()->GetObject().GetAllInChildren<UIToastMessage>(false))
                texts.push_back(toast->GetObject().GetInChildren<Text>()->GetText());
            return texts;
        };
        EXPECT_THAT(toasts(), testing::Contains(ExtensionMethod::ToTableText(textId)));
        EXPECT_TRUE(WaitFor([&] { return toasts().empty(); }));
    }

    // For battles that are not about strength: the next blow fells each monster, and none hits harder than
    // those of the first stage.
    static void WeakenMonsters() {
        for (AIModule* monster : GameManager::CurrentBattle()->Monsters()) {
            if (!monster->isActive() || monster->CurrentHitPoint() <= 1) continue;
            monster->SetLevel(1);
            monster->LevelUpdate();
            monster->SetCurrentHitPoint(1);
        }
    }

    static bool InSight(const std::string& screen) { return UIManager::Instance()->IsInSight(screen); }
};
