/*
 * Runs an arena battle from the creation of the scene to its end. OnCreated sets the time limit
 * and the parents of both sides, and OnStarted fills them with heroes. StartPvp then starts
 * RunBattle, which brings the heroes in, lets them loose and counts the time down. A wiped-out
 * side, the end of the time and a forced result all lead to OnEndPvp, where _isEndPvp lets only
 * the first one through.
 */
#include "combat/battle/pvp/CombatControllerPvP.h"

#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/QNPlayerPrefs.h"
#include "core/audio/AudioManager.h"
#include "core/input/InputManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "screens/stage/results/UIPause.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/screens/Define_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

namespace {

constexpr int TopPvpSpeed = 3;
constexpr const char* PvpSpeedPreference = "pvpSpeed";

}  // namespace

void CombatControllerPvP::OnCreated() {
    CombatControllerBase::OnCreated();
    CombatType = Consts::CombatType::Pvp;
    // Without this row the default limit of the class stays.
    if (const auto* limit = TableManager::Instance()->Define_Table().TryGetData("qn_pvp_limit_time"))
        _limitTime = limit->opt_01_int;
    ShowTime(_limitTime);
    // SetupHero puts the heroes under these parents, so they have to exist before InitializePlayer
    // runs.
    _sides[false].parent = &Object::Create("MyTeam");
    _sides[true].parent = &Object::Create("EnemyTeam");
    if (const Component* camera = _virtualCamera ? _virtualCamera.Get() : BarCamera()) TakeBaseAngle(*camera);
    InitBatchedDisplays();
}

const Component* CombatControllerPvP::BarCamera() const { return _mainCamera; }

void CombatControllerPvP::OnStarted() {
    CombatControllerBase::OnStarted();
    GameInfoManager::Instance()->SetupSkillInfo();
    InitializePlayer();
    // A stored speed outside 1 to 3 is brought back into that range.
    SetSpeed(std::clamp(QNPlayerPrefs::GetInt(PvpSpeedPreference, 1, true), 1, TopPvpSpeed));
    CombatStart();
    PrepareSound();
    if (_isEditorMode) StartPvp();
}

void CombatControllerPvP::OnFrame() {
    // The scene is loaded without waiting for the server's consent.
    if (_isEditorMode || _isEndPvp || GameInfoManager::Instance()->EnterStatus != EnterStatus::Failed) return;
    // With the flag set, OnDestroyed does not report this battle as a defeat.
    _isEndPvp = true;
    _course.Stop();
    SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
}

void CombatControllerPvP::OnDestroyed() {
    // The flag is still clear only if the battle was left before its end.
    if (!std::exchange(_isEndPvp, true)) SendResult(false);
    CombatControllerBase::OnDestroyed();
}

void CombatControllerPvP::ShowTime(int seconds) {
    _limitTMP->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
}

void CombatControllerPvP::SetSpeed(int speed) {
    _curSpeed = speed;
    for (int number = 1; Object * marker : _speedObjs) marker->SetActive(number++ == speed);
    const auto scale = static_cast<float>(speed);
    TimeScaleManual(scale, scale, scale);
}

void CombatControllerPvP::OnClickSpeed() {
    // Goes round 1, 2, 3 and back to 1.
    SetSpeed(_curSpeed % TopPvpSpeed + 1);
    QNPlayerPrefs::SetInt(PvpSpeedPreference, _curSpeed, false, true);
}

void CombatControllerPvP::OnClickPause() {
    if (!InputManager::Instance()->EnableInput() || _isEndPvp) return;
    Pause(true);
    UIManager::Instance()->Show<UIPause>({{UIOption::Tid, GameInfoManager::Instance()->EnterStageTid}});
}

void CombatControllerPvP::StartPvp() {
    // A second call while the battle runs must not start it over.
    if (_course.Running() || _isEndPvp) return;
    if (_pvpAnim) _pvpAnim->SetEnabled(true);
    _course.Restart(*this, RunBattle());
}

Routine CombatControllerPvP::RunBattle() {
    co_await Seconds(4.5f);
    // Both sides come in at the same time, each in a routine of its own that sets hasAppeared when
    // it is done.
    StartRoutine(Appear(false));
    StartRoutine(Appear(true));
    co_await Seconds(0.5f);
    _startAnimator->SetTrigger("Start");
    AudioManager::Instance()->PoolPlayAudio("sfx_pvp_start_01");
    // The wait is over as soon as either the animation has played through or both sides are in.
    while (_startAnimator->CurrentState().normalizedTime < 1 &&
           !std::ranges::all_of(_sides, &Side::hasAppeared))
        co_await NextFrame();
    co_await Seconds(2);

    for (AIModule* hero : PlayerArray()) {
        hero->SetEnableDetect(true);
        // Nobody opens with his special skill.
        if (SkillData* special = hero->GetSkillData(CharacterState::Skill4)) {
            special->SkillUseData.SetLocalStack(0);
            special->CoolTimeOnly();
        }
    }
    co_await RunTimer();
}

Routine CombatControllerPvP::Appear(bool isEnemy) {
    // Loops over a copy, because the routine pauses between heroes and AddPlayer may extend the
    // list meanwhile. A hero may also be gone by his turn, hence the test for null.
    for (const auto heroes = _sides[isEnemy].heroes; const Ref<AIModule>& hero : heroes) {
        if (!hero || hero->IsCopyObj) continue;
        co_await Seconds(Random::Range(0.25f, 0.5f));
        hero->SetActiveInBattle(true);
        hero->SetRotation(isEnemy ? _enemyRot : _myRot);
        AudioManager::Instance()->PoolPlayAudio("sfx_pvp_sarn_spawn_01");
    }
    _sides[isEnemy].hasAppeared = true;
}

Routine CombatControllerPvP::RunTimer() {
    // Counts whole seconds, which SendResult also reports as the play time. A limit of 60 shows
    // 01:00 first and 00:01 last, and 00:00 follows after the loop.
    for (_playTime = 0; _playTime < _limitTime; ++_playTime) {
        ShowTime(GetRemainTime());
        co_await Seconds(1);
    }
    ShowTime(0);
    OnEndPvp(IsAheadAtTimeOut());
}

// More heroes alive win, and then more hit points. There is no draw.
bool CombatControllerPvP::IsAheadAtTimeOut() const {
    const auto standing = [this](bool isEnemy) {
        std::pair<int, float> aliveAndHealth{0, 0};
        for (const AIModule* hero : HeroesOf(isEnemy)) {
            aliveAndHealth.first += !hero->IsDead();
            aliveAndHealth.second += hero->HitPointWeight();
        }
        return aliveAndHealth;
    };
    // Pairs compare their first members before the second: three alive with little health beat two
    // with full health. On an exact tie this is false, and the player loses.
    return standing(false) > standing(true);
}

void CombatControllerPvP::OnEndPvp(bool isVictory) {
    // The last death and the end of the time can both arrive here, but the result may be sent only
    // once.
    if (std::exchange(_isEndPvp, true)) return;
    IsEndStage = true;
    TimeScaleManual(1, 1, 1);
    _course.Stop();
    // Heroes who have not come in yet, such as a supporter who was never called, are inactive and
    // need no holding.
    for (const bool isEnemy : {false, true})
        for (AIModule* hero : GetAllPlayers(isEnemy))
            if (hero->isActive()) HoldUnit(*hero);
    SendResult(isVictory);
}

void CombatControllerPvP::PvpAllNerverDie() {
    for (const bool isEnemy : {false, true})
        for (AIModule* hero : GetAllPlayers(isEnemy)) hero->NeverDie = true;
}

// Each level of the gap takes a share, and from a threshold on a larger one.
float CombatControllerPvP::OverCompensation(int overLevel) const {
    const auto* rule = TableManager::Instance()->Define_Table().TryGetData("qn_pvp_level_correction");
    if (!rule || rule->opt_group_int != 1) return 1;
    const float first = static_cast<float>(rule->opt_01_int) * 0.01f;
    const float further = static_cast<float>(rule->opt_03_int) * 0.01f;
    const int threshold = rule->opt_02_int;
    // With shares of 2% and 5% and a threshold of 5, a gap of 4 loses 4 * 2 = 8%, and a gap of 6
    // loses 4 * 2 + 2 * 5 = 18%, which leaves 0.82.
    const float lost = overLevel < threshold ? first * static_cast<float>(overLevel)
                                             : first * static_cast<float>(std::max(0, threshold - 1)) +
                                                   further * static_cast<float>(overLevel - threshold + 1);
    // At least a hundredth of the blow remains, and a target of lower level does not make it
    // stronger.
    return std::clamp(1 - lost, 0.01f, 1.0f);
}
