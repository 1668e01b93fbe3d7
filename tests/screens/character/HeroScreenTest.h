/*
 * Brings a test to the hero screen by asking the UI manager for it directly, with the hero and the
 * page as options, and rests after each step so that a test reads a settled screen.
 */
#pragma once

#include "net/ServerCanvas.h"
#include "screens/character/UICharacter.h"
#include "state/heroes/CharacterInfo.h"
#include "support/game/TapsTest.h"
#include "ui/UIPopupAlert.h"

// A player who looks at Noa.
class HeroScreenTest : public TapsTest {
protected:
    static constexpr const char* Noa = "CH_noa_01";
    using Page = CharacterMainMenuType;

    static SarnInfo& Hero(const std::string& tid = Noa) { return *State().CharacterInfo.GetSarn(tid); }

    UICharacter& Open(Page page = Page::Info, const std::string& tid = Noa) {
        auto& screen =
            *UIManager::Instance()->Show<UICharacter>({{UIOption::Tid, tid}, {UIOption::EnumType, page}});
        Rest();
        return screen;
    }

    void Back() {
        PressKey(KeyCode::Escape);
        Rest();
    }
    // Closes the server's message.
    void AcceptRefusal() {
        ASSERT_TRUE(ServerMessage());
        ServerCanvas::Current()->OpenAlert()->OnClickOk();
        // Emptied before the rest, so that nothing a test has put here is still in place while the
        // screen settles.
        peer->GoBetween = {};
        Rest();
    }
};
