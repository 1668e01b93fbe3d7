/*
 * Finds and taps widgets, waits for the game and clears away what it puts in between. LooksUpUntil
 * is the loop beneath the waiting here; PlaysOnUntil adds ReactsToTheGame to it, and Follows adds
 * a named tap to that. A tap made through Touches ends in Rests, so the next step meets a game
 * whose requests are done, unless an alert is open or the wait ran out. The trail of taps is kept
 * for Situation, which explains a failed way home.
 */
#include "life/Newcomer.h"
#include "combat/battle/CombatController.h"
#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/script/EventController.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "net/RestApiManager.h"
#include "net/ServerCanvas.h"
#include "story/player/SequenceManager.h"
#include "story/tutorial/TutorialManager.h"
#include "story/tutorial/TutorialTarget.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/toasts/UIToastMessage.h"

#include <glm/geometric.hpp>

#include <gtest/gtest.h>

namespace {

// What he needs for one tap, and to read a line of a story.
constexpr double SecondsOfATap = 1, SecondsOfALine = 3;

// A screen listed here is closed by whichever wait comes next, so a caller that wants to see it
// must ask for it in its own condition.
constexpr const char* Notices[] = {"UIRewardList",    "UIPopupAccountLvUp",        "UIPopupSupplyLvUp",
                                   "UIUnlockPopup",   "UIReinforceResultUI",       "UIEquipReinforceResultUI",
                                   "UIPvpChangeTier", "UILikeabilityUpResultInfo", "UIPopupTotalResult",
                                   "UIPopupHotdeal"};

}  // namespace

bool NewcomerTest::InSight(const std::string& screen) { return UIManager::Instance()->IsInSight(screen); }
// The screen has to exist, as the pointer is followed unchecked.
Object& NewcomerTest::Screen(const std::string& name) {
    return UIManager::Instance()->GetUIByName(name)->GetObject();
}

void NewcomerTest::Rests(float seconds) {
    // An open alert ends the wait as well, because it needs an answer before anything else.
    WaitFor([] { return RestApiManager::Instance()->IsIdle() || ServerCanvas::Current()->OpenAlert(); }, 30);
    Pass(seconds);
    NotesWhatIsSaid();
}

void NewcomerTest::NotesWhatIsSaid() {
    if (diary.Days().empty()) return;
    for (const auto* toast : UIManager::Instance()->GetObject().GetAllInChildren<UIToastMessage>(false))
        if (const auto* text = toast->GetObject().GetInChildren<Text>())
            if (_heard.insert(toast->GetObject().Id()).second) diary.IsTold(text->GetText());
}

bool NewcomerTest::Touches(Object& widget) {
    // Copied before the tap, which may destroy the widget.
    const std::string name = widget.Name();
    if (!EventSystem::Current() || !EventSystem::Current()->Tap(widget)) return false;
    _trail.push_back(name);
    if (_trail.size() > 12) _trail.pop_front();
    _thought += SecondsOfATap;
    Rests();
    return true;
}

bool NewcomerTest::Touches(std::string_view name, const Object* below) {
    const auto parts = below ? below->GetAllInChildren<RectTransform>(false)
                             : World::Current().FindComponents<RectTransform>();
    // Several parts can share a name, so the search goes on until one takes the tap. It then stops
    // at once, since the tap may have changed the screen that the list was gathered from.
    for (const auto* part : parts)
        if (part->Name() == name && Touches(part->GetObject())) return true;
    return false;
}

bool NewcomerTest::Follows(std::initializer_list<std::string_view> names) {
    for (const std::string_view name : names) {
        if (PlaysOnUntil([&] { return Touches(name); }, 10)) continue;
        // Tells a widget that isn't there from one that lies under another, and names what lies on
        // top.
        const Object* there = World::Current().Find(name);
        const Object* above = there ? EventSystem::TopHit(there->GetTransform().Position()) : nullptr;
        ADD_FAILURE() << name
                      << (there ? " is covered by " + (above ? above->Name() : "nothing") : " is missing");
        return false;
    }
    return true;
}

void NewcomerTest::GoesHome() {
    // LooksUpUntil is enough here, as IsHome itself reacts to the game.
    EXPECT_TRUE(LooksUpUntil([&] { return IsHome(); }, 60)) << Situation();
    Rests();
}

// Nobody looks at everything in every frame.
bool NewcomerTest::LooksUpUntil(const std::function<bool()>& isThere, float longestSeconds) {
    // Unscaled time runs on when the game slows or stops its own. With 10 seconds there are about
    // forty looks at most, fewer when the condition itself takes time.
    const double latest = Clock::UnscaledTime() + longestSeconds;
    for (; Clock::UnscaledTime() < latest; Pass(0.25f))
        if (isThere()) return true;
    return false;
}

// More than a question: each call may answer a popup or press Escape, one step at a time. Having
// reacted counts as not home, so the next look judges the changed screen.
bool NewcomerTest::IsHome() {
    if (ReactsToTheGame() || !UIManager::IsInstance() || InSight("UILoading")) return false;
    if (SceneManager::Current() != SceneState::LobbyScene) return false;
    if (InSight("UILobby") && UIManager::Instance()->IsDefault()) return true;
    PressKey(KeyCode::Escape);
    return false;
}

std::string NewcomerTest::Situation() const {
    std::string screens = "in " + World::Current().ActiveScene().Name() + ":";
    for (const auto* screen : UIManager::Instance()->GetObject().GetAllInChildren<UIBase>(false))
        screens += " " + screen->Name();
    screens += "; he tapped";
    for (const std::string& name : _trail) screens += " " + name;
    return screens;
}

bool NewcomerTest::PlaysOnUntil(const std::function<bool()>& isThere, float longestSeconds) {
    // The condition goes first, so the caller can use a screen before the reaction closes it.
    return LooksUpUntil([&] { return isThere() || (ReactsToTheGame(), false); }, longestSeconds);
}

// Handles one thing per call, the most pressing first, and returns true if it acted. The server's
// alert precedes the check of the managers, because it can be open before they exist.
bool NewcomerTest::ReactsToTheGame() {
    if (const auto* canvas = ServerCanvas::Current(); canvas && canvas->OpenAlert()) {
        if (!diary.Days().empty()) diary.IsTold(canvas->OpenAlert()->Message);
        return Touches("OnClickOk", &canvas->GetObject());
    }
    if (!UIManager::IsInstance() || !GameManager::IsInstance()) return false;
    if (GoesOnInTheStory() || DoesAsTold()) return true;
    for (const char* notice : Notices)
        if (InSight(notice)) {
            if (!Touches("Close", &Screen(notice)) && !Touches("OnClickClose", &Screen(notice)))
                PressKey(KeyCode::Escape);
            return true;
        }
    if (InSight("UIPopupCharacterIntroduction")) return Touches("Fight");
    for (const char* result : {"UIResult", "UIResultDefeat"})
        if (InSight(result)) return LeavesTheResult(Screen(result));
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle || battle->IsEndStage || !battle->CanUseController() || !battle->SelectModule()) return false;
    auto* autoPlay = World::Current().FindComponent<AutoButtonController>();
    if (!autoPlay) return FightsByHand(), true;
    if (autoPlay->IsOn()) return false;
    // Lets go of the direction keys, or those held from fighting by hand would stay down under
    // automatic play.
    Walks({});
    return Touches(autoPlay->GetObject());
}

bool NewcomerTest::LeavesTheResult(const Object& result) {
    const auto ways = {"nextObj", "okObj", "Leave", "OnClickOk"};
    // Stops at the first button that takes the tap, so the order decides where he goes from here.
    return std::ranges::any_of(ways, [&](const char* way) { return Touches(way, &result); });
}

bool NewcomerTest::GoesOnInTheStory() {
    if (World::Current().Find("storyNameInput")) {
        World::Current().Find("inputField")->Get<InputField>()->SetText("Thistledown");
        return Touches("OnClickSubmit");
    }
    const auto* story = World::Current().FindComponent<SequenceManager>();
    if (!story || !story->IsPlaying()) return false;
    // An option is tried before the touch area. Each tap adds 1.5 seconds of thought.
    if (Tap("optionButton0") || Tap("OnClickTouchArea")) _thought += SecondsOfALine / 2;
    // True even when no tap was taken, so that nothing else is touched while a story plays.
    return true;
}

bool NewcomerTest::DoesAsTold() {
    if (!TutorialManager::IsInstance() || !TutorialManager::Instance()->isTutorialing) return false;
    // A target that can't be tapped yet gives false, and the other reactions get their turn.
    if (auto* target = World::Current().FindComponent<TutorialTarget>()) return Touches(target->GetObject());
    return Touches("touchButton");
}

// Walks up to the next monster, or else to the next task, and strikes whatever is near.
void NewcomerTest::FightsByHand() {
    constexpr float Reach = 1.5f;
    // Null for a battle of another kind, in which he then does nothing.
    auto* battle = dynamic_cast<CombatController*>(GameManager::CurrentBattle());
    if (!battle || !battle->EventController()) return;
    const AIModule* monster = battle->FindNearestMonster();
    const Transform* goal =
        monster ? &monster->GetTransform() : battle->EventController()->GetCurrentEventControllerNode();
    const glm::vec3 hero = battle->SelectModule()->Position();
    const glm::vec3 way = goal ? goal->Position() - hero : glm::vec3(0);
    const bool walks = goal && glm::length(way) > Reach;
    const auto onScreen = [&](glm::vec3 place) {
        return glm::vec2(battle->MainCamera()->WorldToScreen(place));
    };
    // The keys follow the screen, not the world, so a step of one unit is projected and its
    // direction on the screen taken. A goal within Reach is never normalized, which also keeps out
    // a way of length zero.
    Walks(walks ? glm::normalize(onScreen(hero + glm::normalize(way)) - onScreen(hero)) : glm::vec2(0));
    // He strikes only when he stands, with the keys released by the line above.
    if (monster && !walks) PressKey(KeyCode::J);
}

void NewcomerTest::Walks(glm::vec2 way) {
    // Each key is set either down or up, so an old direction ends by itself. A way of (0.8, 0.6)
    // holds D and W, one of (0.98, 0.2) only D, and zero releases all four.
    InputEvents::Key(KeyCode::D, way.x > 0.3f);
    InputEvents::Key(KeyCode::A, way.x < -0.3f);
    InputEvents::Key(KeyCode::W, way.y > 0.3f);
    InputEvents::Key(KeyCode::S, way.y < -0.3f);
}
