/*
 * Works out the timing of one step of a skill and turns it into an animator state and a figure's
 * clip. The constructor fixes the times of the hits and the length, and everything else is derived
 * from these two, mostly as shares of the length, so that movement, sounds, hits and poses stay in
 * step. Values in the settings go before the usual ones.
 */
#include "combat/figures/StepPlan.h"

#include "combat/skills/states/AiModuleAnimationEventReciver.h"
#include "combat/skills/states/MoveStateMachine.h"
#include "combat/skills/states/SkillStateMachine.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

#include <algorithm>

namespace {

// Seconds before the first hit, between two hits, and after the last.
struct StepRhythm {
    float windUp, between, recovery;
};
// One hit of this rhythm lands at 0.18 and the step lasts 0.6 seconds; three hits land at 0.18,
// 0.35 and 0.52 and it lasts 0.94.
constexpr StepRhythm HeroAttack{0.18f, 0.17f, 0.42f};
constexpr StepRhythm HeroSkill{0.32f, 0.2f, 0.45f};
constexpr StepRhythm HeroSpecial{0.55f, 0.26f, 0.55f};
constexpr StepRhythm MonsterAttack{0.6f, 0.28f, 0.55f};
constexpr StepRhythm MonsterSkill{1.1f, 0.35f, 0.7f};

constexpr float DashSeconds = 0.3f;
constexpr float SwingSeconds = 0.07f;      // from the top of the wind-up to the hit
constexpr float ComboAfterHit = 0.16f;     // when the next step of a combo may begin
constexpr float WalkAwayAfterHit = 0.26f;  // when walking cuts the step off
constexpr float FadeToIdle = 0.1f;

bool StrikesEnemies(const Skill_Hit_TableData& hit) {
    return hit.apply_target == Consts::APPLY_TARGET::tg_enemy ||
           hit.apply_target == Consts::APPLY_TARGET::tg_all;
}

bool IsSpecial(const Skill_TableData& row) { return row.skill_type == Consts::SKILL_TYPE::s_special; }

StepRhythm RhythmOf(const StepPlan::Step& step) {
    // Monsters are sorted out first, so their specials have the rhythm of any other monster skill.
    if (step.isMonster) return step.isNormalAttack ? MonsterAttack : MonsterSkill;
    if (step.isNormalAttack) return HeroAttack;
    // Only the first step of a special has the long wind-up.
    return IsSpecial(*step.row) && step.index == 0 ? HeroSpecial : HeroSkill;
}

// As the figures' lists of strikes are named.
const char* KindOfHit(const Skill_Hit_TableData& hit) {
    // The first match wins: a projectile with a box collider is a "shot", not a "line".
    if (!StrikesEnemies(hit)) return "help";
    if (!hit.projectile_prefab.empty()) return "shot";
    if (hit.collider_type == Consts::COLLIDER_TYPE::box) return "line";
    if (hit.center_z > 2.5f) return "far";
    if (hit.abnormal_state == Consts::ABNORMAL_STATE::airborn) return "launch";
    // A full circle, with an angle of 0, is "around" from a radius of 2 on; a smaller one still
    // counts as "near".
    return hit.collider_angle > 0 || hit.sphere_radius_max < 2 ? "near" : "around";
}

}  // namespace

StepPlan::StepPlan(Step step, StepSettings settings)
    : _step(std::move(step)), _settings(std::move(settings)) {
    // UsualHitTimes reads `_step`, which is set by then, but must not rely on `_length`, which
    // isn't.
    _hits = _settings.hits.value_or(UsualHitTimes());
    // Spare times are cut off, because each time is used as an index into the rows of hits. Rows
    // without a time are left out of the step.
    _hits.resize(std::min<std::size_t>(_hits.size(), _step.row->HitDataCount()));
    const StepRhythm rhythm = RhythmOf(_step);
    const float usual =
        _step.isDash ? DashSeconds : (_hits.empty() ? rhythm.windUp : _hits.back()) + rhythm.recovery;
    // The length is what shares are measured against, so it must not be zero.
    _length = std::max(_settings.length.value_or(usual), 0.01f);
}

std::vector<float> StepPlan::UsualHitTimes() const {
    // The empty rhythm puts all hits of a dash at its very start.
    const StepRhythm rhythm = _step.isDash ? StepRhythm{} : RhythmOf(_step);
    std::vector<float> times;
    for (int hit = 0; hit < _step.row->HitDataCount(); ++hit)
        times.push_back(rhythm.windUp + rhythm.between * static_cast<float>(hit));
    return times;
}

AnimatorState StepPlan::State(const std::string& variant) const {
    AnimatorState state;
    // Transitions build the name of the next step in the same way, so both must change together.
    state.name = _step.row->tid + variant;
    state.length = _length;
    state.loop = !_settings.holdUntil.empty();
    state.speedParameter = _settings.speedParameter;
    if (state.speedParameter.empty() && _step.isNormalAttack) state.speedParameter = "AttackSpeed";
    state.transitions = Transitions(variant);
    // Behaviours in the settings take the driver's place, but the events are added in either case.
    state.behaviours = _settings.behaviours.empty() ? std::vector{Driver()} : _settings.behaviours;
    state.behaviours.push_back(Events());
    return state;
}

BehaviourSettings StepPlan::Driver() const {
    if (_step.isDash) {
        MoveStateMachine dash;
        // Steep at first and flat at the end: the dash starts fast and slows down.
        dash._animationCurve = Curve({{0, 0, 1.6f, 1.6f}, {1, 1, 0.2f, 0.2f}});
        return BehaviourSettings(dash);
    }
    const bool isSpecial = IsSpecial(*_step.row) && !_step.isMonster;
    SkillStateMachine driver;
    driver._key = _step.skillName;
    driver._prograssIndex = _step.index;
    driver._moveLength = _settings.move.value_or(0);
    const float arrival = Share(LastHit());
    // The move starts 0.2 seconds before the first hit and arrives with the last. A monster's
    // attack with one hit at 0.6 moves from 0.4 to 0.6 seconds.
    const float start = _hits.empty() ? 0 : std::max(Share(_hits.front() - 0.2f), 0.0f);
    // The end is kept behind the start, even for a step without hits or with a very early one.
    driver._animationCurve = Curve({{start, 0}, {std::max(arrival, start + 0.01f), 1}});
    driver._useMoveInput = driver._useRotationInput = _settings.moveInput > 0;
    driver._moveCurve = Curve::Constant(_settings.moveInput);
    driver._useAITargetRotation = true;
    driver._superArmor = _settings.superArmor.value_or(false);
    driver._perfectDefense = _settings.perfectDefense.value_or(isSpecial);

    using enum SkillCancelState;
    // Held steps, steps that are steered, and steps that lead on without being a combo are not cut
    // off by walking.
    const bool runsOn = !_settings.holdUntil.empty() || _settings.moveInput > 0 ||
                        (_step.next && _step.row->skill_atk_type != Consts::SKILL_ATK_TYPE::a_combo);
    // Specials are decided first, then normal attacks, then other skills.
    const SkillCancelState usual = isSpecial              ? (runsOn ? None : AllWithMove)
                                   : _step.isNormalAttack ? (runsOn ? All : AllLerpAllWithMove)
                                                          : (runsOn ? Dash : DashLerpAllWithMove);
    driver._skillCancle = _settings.cancel.value_or(usual);
    // A hero's attack with one hit can be walked out of from (0.18 + 0.26) / 0.6, about 0.73 of
    // its length.
    driver._skillProgressBar = runsOn ? 0 : std::min(Share(LastHit() + WalkAwayAfterHit), 1.0f);
    return BehaviourSettings(driver);
}

BehaviourSettings StepPlan::Events() const {
    using enum AiModuleEventType;
    const Skill_TableData& row = *_step.row;
    AiModuleAnimationEventReciver reciver;
    auto& events = reciver._animationEventDatas;
    const bool loops = !_settings.holdUntil.empty();
    if (!row.attack_voice.empty()) events.push_back({PlayVoiceSound, 0, row.tid});
    if (!row.custom_sound.empty()) events.push_back({PlayCustomSound, Share(LastHit()), row.tid});
    for (int i = 0; i < std::ssize(_hits); ++i) {
        const Skill_Hit_TableData& hit = *row._hitData[i];
        const float time = Share(_hits[i]);
        if (!hit.attack_sound.empty()) events.push_back({PlayAttackSound, time, hit.tid, 0, {}, loops});
        // Where a script strikes, the sound of the hit stays, but neither the hit itself nor its
        // warning is added.
        if (_settings.scriptStrikes) continue;
        events.push_back({AnimationAttackActiveEvent, time, hit.tid, 0, {}, loops});
        if (row.indicator_type == Consts::INDICATOR_TYPE::none || !_step.isMonster || !StrikesEnemies(hit))
            continue;
        // The warning runs from the hit before, or from the start, up to this hit. The size is
        // read before the event is added, so the link is the event's own index; nothing may be
        // inserted ahead of it later.
        events.push_back({.Eventkey = Indicator,
                          .EventStringArg = hit.tid,
                          .MultiProgressBar = {i == 0 ? 0 : Share(_hits[i - 1]), time},
                          .LinkIndex = static_cast<int>(events.size())});
    }
    events.insert(events.end(), _settings.events.begin(), _settings.events.end());
    return BehaviourSettings(reciver);
}

std::vector<AnimatorTransition> StepPlan::Transitions(const std::string& variant) const {
    std::vector<AnimatorTransition> ways = _settings.transitions;
    if (!_settings.holdUntil.empty()) {
        // "!Flag" waits until "Flag" is unset, and "Flag" until it is set.
        const AnimatorCondition letsGo =
            _settings.holdUntil.starts_with('!')
                ? AnimatorCondition{_settings.holdUntil.substr(1), AnimatorCheck::Unset}
                : AnimatorCondition{_settings.holdUntil};
        ways.push_back({_step.next ? _step.next->tid + variant : "Idle", {letsGo}, {}, 0.05f});
        // A held step gets no timed way out: without this return it would also fall back to idle
        // at its end.
        return ways;
    }
    if (_step.next) {
        // For a hero's attack with one hit this is (0.18 + 0.16) / 0.6, about 0.57. The cap keeps
        // it ahead of the way to idle at 1.
        const float exitTime = std::min(Share(LastHit() + ComboAfterHit), 0.95f);
        ways.push_back({_step.next->tid + variant, {{"Combo"}}, exitTime, 0.05f});
    }
    ways.push_back({"Idle", {}, 1.0f, _step.isDash ? 0 : FadeToIdle});
    return ways;
}

std::string StepPlan::StrikeOf(const FigureDesign& figure, int hit) const {
    const std::vector<std::string>* strikes = &_settings.strikes;
    if (strikes->empty()) strikes = figure.strikes.Find(KindOfHit(*_step.row->_hitData[hit]));
    // Lists of the figure go on from step to step, so a combo doesn't repeat its first strike:
    // with three strikes, hit 1 of step 2 takes the first again. Strikes in the settings belong to
    // this step alone and start at its first hit.
    const int turn = _settings.strikes.empty() ? _step.index + hit : hit;
    // Also covers a figure that has no strikes for this kind of hit.
    return strikes && !strikes->empty() ? (*strikes)[turn % strikes->size()] : "cast";
}

FigureClip StepPlan::Clip(const FigureDesign& figure) const {
    if (_step.isDash && _settings.strikes.empty()) return figure.clips.Get("Dash");
    FigureClip clip;
    const auto add = [&](float seconds, std::string pose) {
        // Each time is pushed at least 0.001 past the one before, so the times keep rising even
        // when hits fall together.
        clip.times.push_back(std::max(Share(seconds), clip.times.empty() ? 0 : clip.times.back() + 0.001f));
        clip.poses.push_back(std::move(pose));
    };
    // A step without hits gathers strength for the next.
    if (_hits.empty()) {
        add(0, (_settings.strikes.empty() ? "cast" : _settings.strikes.front()) + "Ready");
        return clip;
    }
    const bool loops = !_settings.holdUntil.empty();
    // A loop starts in the ready pose instead of standing, and as the clip ends in its first pose,
    // it closes without a jump.
    add(0, loops ? StrikeOf(figure, 0) + "Ready" : "stand");
    float before = 0;
    for (int hit = 0; hit < std::ssize(_hits); ++hit) {
        const std::string strike = StrikeOf(figure, hit);
        // Hits in quick succession leave no time for a full swing, which then starts where the
        // last strike ended.
        const float swing = std::max(_hits[hit] - SwingSeconds, before);
        // A long wind-up is held for a while, as a warning.
        if (swing - before > 0.3f) add(std::lerp(before, swing, 0.65f), strike + "Ready");
        add(swing, strike + "Ready");
        // The strike pose is reached just after the hit, and the next wind-up counts from here.
        before = _hits[hit] + 0.02f;
        add(before, strike);
    }
    // The last strike is held for half of the time that is left: from 0.62 to about 0.89 in a
    // monster's attack of 1.15 seconds. Only then does the figure return to its first pose.
    if (!loops) add(std::lerp(before, _length, 0.5f), std::string(clip.poses.back()));
    add(_length, std::string(clip.poses.front()));
    return clip;
}
