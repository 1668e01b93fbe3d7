#include "story/tutorial/TutorialManager.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/ManagerLoader.h"
#include "core/scene/SceneHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/TapGuard.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/helpers/RewardHelpers.h"
#include "story/tutorial/TutorialTarget.h"
#include "story/tutorial/UITutorial.h"
#include "tables/screens/Tutorial_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/screens/UILoading.h"

#include <algorithm>
#include <limits>

using namespace shorthands;
using Consts::ACT_TYPE;

namespace {

bool IsGiven(const std::string& screen) { return !screen.empty() && screen != "none"; }

bool IsInput(const Tutorial_TableData& row) {
    return row.end_condition_type == Consts::END_CONDITION_TYPE::input;
}

float DimAlpha(const Tutorial_TableData& row) { return static_cast<float>(row.dim_alpha) / 100; }

// The keys that a step asks for, in the player's own layout.
const KeyCodeGroup* KeysOf(const Tutorial_TableData& row) {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    const ControllerData* layout = battle ? battle->ControlleCoupler().SelectControllerData() : nullptr;
    return layout && IsInput(row) ? layout->GetKeyGroup(row.end_condition_value) : nullptr;
}

// A step that lets a hero's linked skill go ends with "linkskill" and his place in the team.
bool LinkedSkillRuns(const std::string& condition) {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle || condition.find("linkskill") == condition.npos) return false;
    const AIModule* hero = battle->TryGetPlayer(condition.back() - '1');
    return hero && hero->GetCharacterState() == CharacterState::Skill6;
}

glm::vec2 Place(const std::string& numbers) {
    return numbers.empty() ? glm::vec2(0) : ExtensionMethod::ParseToVector2(numbers);
}

Object* FindTarget(const Tutorial_TableData& row) {
    Object* found = World::Current().Find(row.act_value);
    if (!found || row.act_target.empty()) return found;
    return found->FindDescendant(row.act_target.substr(row.act_target.rfind('/') + 1));
}

// A cell may lie so far down its list that the player couldn't see it.
void ScrollTo(const Object& widget, const UITutorial& overlay) {
    const auto* cell = widget.GetInParent<ScrollCell>();
    if (!cell || !cell->Scroll() || std::abs(overlay.PlaceOf(cell).y) < overlay.Rect().Height() / 2) return;
    cell->Scroll()->FocusLine(cell->Scroll()->SetScrollLineToItem(cell->DataIndex()));
}

}  // namespace

void TutorialManager::SettingDirect() {
    const ManagerLoader* loader = ManagerLoader::Instance();
    if (!loader || !loader->Tutorial || !SceneManager::IsInstance()) return;
    SceneManager::Instance()->AddOnce(SceneState::LobbyScene, SceneEventType::LoadCompleted,
                                      Guard(this, [this] { ExecuteTutorial(); }));
}

bool TutorialManager::IsClear(const std::string& groupId) const {
    const GameInfoManager* player = GameInfoManager::Instance();
    return player && std::ranges::count(player->AccountInfo.TutorialClearGroups, groupId) > 0;
}

void TutorialManager::ExecuteTutorial(const std::string& justEnded) {
    for (const std::string& group : Tables().Tutorial_Table().NormalTutorialList())
        if (group != justEnded && !IsClear(group)) return StartTutorial(group);
}

void TutorialManager::StartTutorial(const std::string& groupId, std::function<void()> ended) {
    StopTutorial();
    const std::vector<std::string>& steps = Tables().Tutorial_Table().GetTidsByGroupId(groupId);
    if (steps.empty()) return Call(ended);
    _groupId = groupId;
    _onCompleted = std::move(ended);
    _tutorialRoutine.Restart(*this, TutorialRoutine(steps));
}

Routine TutorialManager::TutorialRoutine(std::vector<std::string> tids) {
    for (const std::string& tid : tids) {
        const Tutorial_TableData& row = *Tables().Tutorial_Table()[tid];
        _isNext = false;
        if (!row.open_codition_scene.empty() || IsGiven(row.open_condition_value))
            co_await WaitForConditions(row);
        isTutorialing = _hasBegun = true;
        if (row.save_timing == Consts::SAVE_TIMING::enter_save) {
            // The screen stays dark until the server has answered.
            UIManager::Instance()->Show<UITutorial>()->SetDimmed(DimAlpha(row));
            co_await ClearTutorial(row.group_id);
        }
        _isWaitInput = IsInput(row);
        _step = &row;
        co_await ExecuteBehaviour(row, *UIManager::Instance()->Show<UITutorial>());
        if (_isWaitInput) co_await EndOfFrame();
        _isWaitInput = false;
        if (!HasDone(row)) co_await Until([this, &row] { return HasDone(row); });
        EndBehaviour(row);
        if (row.save_timing == Consts::SAVE_TIMING::exit_save) co_await ClearTutorial(row.group_id);
    }
    const std::string ended = _groupId;
    End();
    GoOnAfter(ended);
}

void TutorialManager::GoOnAfter(const std::string& ended) {
    // Whoever waited for the end may have started another one.
    if (_groupId.empty()) ExecuteTutorial(ended);
    // The notice of a new day has waited.
    if (!IsBattle(SceneManager::Current())) Player().IsDailyInitialization();
}

// A step that waits for a screen to close waits for it to open first. Until the player comes to the scene
// that a step names, he goes his own way.
Routine TutorialManager::WaitForConditions(const Tutorial_TableData& row) {
    if (Tables().Tutorial_Table().IsFirst(row.tid) || !row.open_codition_scene.empty()) isTutorialing = false;
    UIManager::Instance()->Close<UITutorial>();
    const auto holds = [&row](bool isOpen) {
        const UIManager& screens = *UIManager::Instance();
        const std::string& scene = row.open_codition_scene;
        const bool isThere = scene.empty() || SceneManager::Instance()->GetLastSceneName() == scene;
        const UILoading* loading = UIManager::Instance()->UILoading();
        if (!isThere || (loading && loading->ActiveInHierarchy())) return false;
        if (!IsGiven(row.open_condition_value)) return true;
        // After a battle the map lies over the lobby, which is open but not in sight.
        return isOpen ? screens.IsInSight(row.open_condition_value)
                      : screens.GetUIByName(row.open_condition_value) == nullptr;
    };
    while (!holds(true)) co_await NextFrame();
    if (row.open_condition_type != Consts::OPEN_CONDITION_TYPE::exit_ui) co_return;
    while (!holds(false)) co_await NextFrame();
}

// A refusal doesn't hold the player up: the tutorial comes again the next time.
Routine TutorialManager::ClearTutorial(std::string groupId) {
    const RestRequest request = Session().RequestTutorialClear(
        groupId, Guard(this, [this](JToken reply) {
            _reward.Restart(*this, ShowReward(Utils::ToRewardCellDatas(At(reply, {"result", "reward"}))));
        }));
    while (!request.Ended()) co_await NextFrame();
}

// The player first sees what his last tap has done for his hero.
Routine TutorialManager::ShowReward(SharedList<ItemCellData> rewards) {
    if (rewards.empty()) co_return;
    co_await Until([] { return !UIManager::Instance()->IsInSight("UIReinforceResultUI"); });
    RestApiManager::ShowRewards(rewards);
}

Routine TutorialManager::ExecuteBehaviour(const Tutorial_TableData& row, UITutorial& overlay) {
    overlay.SetActiveSkipButton(row.skip);
    overlay.SetDimmed(DimAlpha(row));
    if (!row.act_value.empty()) co_await PointAt(row, overlay);

    const auto position = Place(row.point_position);
    const bool isRelative = row.tid.find("prologue") != row.tid.npos;
    if (row.show_char_type == Consts::SHOW_CHAR_TYPE::speech)
        overlay.ShowSpeechBox(row.show_char_image, row.show_string,
                              position + (isRelative ? overlay.PlaceOf(_target) : glm::vec2(0)));
    if (row.show_char_type == Consts::SHOW_CHAR_TYPE::sequence)
        overlay.ShowSequenceBox(row.show_char_image, row.show_string);
    if (!row.open_image.empty()) overlay.OpenImage(row.open_image);
    if (!row.close_image.empty()) overlay.CloseImage(row.close_image);
    if (!row.light_box_size.empty())
        overlay.ShowLightBox(Place(row.light_box_position) + overlay.PlaceOf(_target),
                             Place(row.light_box_size));

    if (row.act_type == ACT_TYPE::popup) Next();
    if (row.act_type == ACT_TYPE::show_ui) {
        _shownAt = std::numeric_limits<double>::infinity();
        overlay.SetActiveTouch(Guard(this, [this] { ReadOn(); }));
    }
    if (row.act_type == ACT_TYPE::wait) {
        overlay.BlockScreen(true);
        co_await Seconds(row.time_delay);
        overlay.BlockScreen(false);
        Next();
    }
}

// A widget may come a little later than its screen. Without it the step has nothing to ask for, and ends.
Routine TutorialManager::PointAt(const Tutorial_TableData& row, UITutorial& overlay) {
    constexpr float longestWait = 3;
    const double latest = Clock::AwakeTime() + longestWait;
    Object* widget = FindTarget(row);
    for (; !widget && Clock::AwakeTime() < latest; widget = FindTarget(row)) co_await NextFrame();
    if (!widget) co_return Next();
    ScrollTo(*widget, overlay);
    _target = &TutorialTarget::Lift(*widget, row.act_type, Guard(this, [this] { Next(); }));
    if (!row.arrow_direction.empty())
        overlay.ShowArrow(row.arrow_direction, Place(row.arrow_spacing), *widget);
}

bool TutorialManager::HasDone(const Tutorial_TableData& row) const {
    // What the player has tapped may have closed its screen.
    const bool hasLostTarget = !row.act_value.empty() && !(_target && _target->ActiveInHierarchy());
    return _isNext || hasLostTarget || LinkedSkillRuns(row.end_condition_value);
}

void TutorialManager::EndBehaviour(const Tutorial_TableData& row) {
    _step = nullptr;
    if (_target) _target->PutBack();
    _target = nullptr;
    if (auto* overlay = UIManager::Instance()->GetUI<UITutorial>()) overlay->ResetUI();
    // The battle's script holds the controls, so a key or a touch has only ended the step.
    const KeyCodeGroup* keys = KeysOf(row);
    if (keys && !LinkedSkillRuns(row.end_condition_value)) {
        CombatControllerBase& battle = *GameManager::CurrentBattle();
        battle.ForceSkillActive(keys->MainKey());
        battle.ForceSkillUnActive(keys->MainKey());
    }
}

void TutorialManager::OnFrame() {
    // On a slow device the frame that draws a sentence may take long.
    _shownAt = std::min(_shownAt, Clock::UnscaledTime());
    if (!_step || _isWaitInput) return;
    if (const KeyCodeGroup* keys = KeysOf(*_step)) {
        if (keys->KeyDown()) Next();
    } else if (_step->act_type == ACT_TYPE::show_ui && Input::KeyDown(KeyCode::Space)) {
        ReadOn();
    }
}

// What comes sooner, by key or by touch, was meant for the sentence before.
void TutorialManager::ReadOn() {
    if (Clock::UnscaledTime() - _shownAt >= TapGuard::UsualPause) Next();
}

void TutorialManager::Skip() {
    if (_groupId.empty()) return;
    _skip.Restart(*this, SkipRoutine(_groupId));
}

Routine TutorialManager::SkipRoutine(std::string groupId) {
    StopTutorial();
    co_await ClearTutorial(groupId);
    GoOnAfter(groupId);
}

void TutorialManager::StopTutorial() {
    _tutorialRoutine.Stop();
    End();
}

void TutorialManager::End() {
    _groupId.clear();
    _step = nullptr;
    _isWaitInput = false;
    isTutorialing = _hasBegun = false;
    if (_target) _target->PutBack();
    _target = nullptr;
    if (UIManager* screens = UIManager::Instance()) screens->Close<UITutorial>();
    Call(std::exchange(_onCompleted, nullptr));
}
