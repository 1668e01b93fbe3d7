/*
 * Collects what the skills of a hero are seen to do and compares it with what their data promises.
 * Bring sets the examiner up in front of the hero and listens to the buffs of both. TryButtons
 * then works through the skills, and for each TryButton lets Watch open a time span in which
 * BringAbout prepares the skill and the button is pressed. During that span the buff events,
 * HitFromOther and OnFrame write into `_seen` under the watched slot. ExpectEveryEffect holds the
 * result against PromiseOf, so it belongs at the very end, when all skills have been watched.
 */
#include "Examiner.h"
#include "StandIn.h"

#include "combat/heroes/shion/ShionUnit.h"
#include "combat/heroes/verorov/VerorovUnit.h"
#include "combat/skills/SkillData.h"
#include "combat/units/Buff.h"
#include "state/stats/RuntimeStat.h"
#include "support/Play.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillHitRows.h"

#include <gmock/gmock.h>
#include <glm/geometric.hpp>

namespace examiner {
namespace {

using enum CharacterState;

// These words share one set with buff ids, so none of them may equal the id of a buff.
constexpr const char* Hurts = "hurts";
constexpr const char* Heals = "heals";
constexpr const char* Shields = "shields";
constexpr const char* Blocks = "blocks";
constexpr const char* Moves = "moves";
constexpr const char* ChangesButtons = "changes the buttons";

// The skills whose scripts do something else than their hit rows say. No effect: the hero doesn't have it
// yet.
const struct {
    std::string_view skill;
    // Takes the place of what the hit rows say and isn't added to it. An empty set is contained in
    // any other, so such a skill counts as proven before it is pressed.
    Examiner::Effects effects;
    std::optional<int> breakthrough;  // none: at any
} Scripted[] = {
    {"CH_budle_01_skill_dash_01", {"buff_budle_dash"}},
    {"CH_budle_01_skill_activeA_01", {Hurts}, 10},
    {"CH_budle_01_skill_activeB_01", {Hurts}, 10},
    {"CH_budle_01_skill_special_01", {Hurts}, 10},
    {"CH_diziver_01_skill_special_01", {Hurts, "buff_diziver_special_awaken_ov"}, 10},
    {"CH_riza_01_skill_special_01", {ChangesButtons}},
    {"CH_vadodiv_01_skill_activeB_01", {Shields}},
    {"CH_vedodudir_01_skill_dash_01", {Blocks}},
    {"CH_vedodudir_01_skill_counter_01", {}, 0},
    {"CH_verorov_01_skill_activeA_01", {Hurts, ChangesButtons}},
    {"CH_verorov_01_skill_normalB_01", {Hurts, "buff_verorov_01_normal_01"}, 0},
    {"CH_verorov_01_skill_normalB_01", {Hurts, "buff_verorov_01_normal_breakthrough_01"}, 10},
    {"CH_zazu_01_skill_special_01", {Hurts, "buff_zazu_special_ov_03"}, 10},
};

// What has to come before a skill. For second forms that don't stand here it is the special.
const struct {
    std::string_view skill;
    // Runs within the watch, so a buff that it brings about is noted for the watched skill too.
    void (*deed)(Examiner&);
} Openings[] = {
    {"CH_radovero_01_skill_activeC_01", [](Examiner& foe) { foe.Tap(Skill3); }},
    {"CH_radovero_01_skill_activeD_01", [](Examiner& foe) { foe.Tap(Skill3); }},
    {"CH_radovero_01_skill_normalB_01", [](Examiner& foe) { foe.Tap(Skill3); }},
    // Her circle only answers other blows.
    {"CH_raraze_01_skill_special_01",
     [](Examiner& foe) {
         // The hits of Skill1 bear another skill's name, so HitFromOther doesn't count them for
         // the special.
         foe.Tap(Skill4);
         Pass(1);
         foe.Tap(Skill1);
     }},
    {"CH_shion_01_skill_activeB_01",
     [](Examiner& foe) { dynamic_cast<ShionUnit&>(foe.Hero()).AddThreadObject(foe, 1); }},
    {"CH_vadodiv_01_skill_normalB_01",
     [](Examiner& foe) {
         // Ten blows that land on the hero, each at a hundredth of the usual strength so that they
         // cost little.
         for (int blow = 0; blow < 10; ++blow) foe.HitToOther({.target = &foe.Hero(), .multiplier = 0.01f});
     }},
    {"CH_vedodudir_01_skill_counter_01",
     [](Examiner& foe) {
         // The counter needs a blow that comes in during the dash, so the examiner strikes with
         // its own first skill 0.15 seconds after the press.
         foe.Hero().SkillButtonInputDown(Dash);
         Pass(0.15f);
         foe.ApplySkill({.skill = foe.GetSkillData(Skill1), .target = &foe.Hero()});
         Pass(0.1f);
     }},
    {"CH_verorov_01_skill_normalB_01",
     [](Examiner& foe) { dynamic_cast<VerorovUnit&>(foe.Hero()).AddGauge(100); }},
    {"CH_zaziz_02_skill_activeC_01", [](Examiner& foe) { foe.Tap(Skill2); }},
    {"CH_zaziz_02_skill_activeD_01", [](Examiner& foe) { foe.Tap(Skill3); }},
};

Examiner::Effects EffectsOfRows(const SkillData& skill) {
    Examiner::Effects effects;
    if (skill.Slot == Dash) effects.insert(Moves);
    for (int step = 0; step < skill.SkillGroupCount(); ++step) {
        // Stops at the first hit without a row, so the hits of a step have to be numbered without
        // gaps.
        for (int hit = 0; const auto* row = skill.GetSkillHitTableData(step, hit); ++hit) {
            // A row with a multiplier of 0 does no harm and heals nothing; it may still give
            // buffs.
            if (row->skill_multiplier > 0)
                effects.insert(row->hit_use_type == Consts::HIT_USE_TYPE::damage ? Hurts : Heals);
            // Rates count in ten-thousandths: 10000 is certain, while a buff at 9999 is left to
            // chance and not promised. A list of rates shorter than the names makes `at` throw.
            for (std::size_t i = 0; i < row->buff_names.size(); ++i)
                if (row->buff_rates.at(i) >= 10000) effects.insert(row->buff_names[i]);
        }
    }
    // An empty promise would count as kept without a single press, so a skill whose rows say
    // nothing needs an entry in Scripted.
    EXPECT_FALSE(effects.empty()) << "What does " << skill.SkillName() << " do?";
    return effects;
}

Examiner::Effects PromiseOf(const SkillData& skill) {
    const int breakthrough = skill.Master->Breakthrough;
    // An entry without a breakthrough is compared with the hero's own and so fits at any. One for
    // 10 is passed over for a hero at 0, who is then judged by the hit rows.
    for (const auto& one : Scripted)
        if (one.skill == skill.SkillName() && one.breakthrough.value_or(breakthrough) == breakthrough)
            return one.effects;
    return EffectsOfRows(skill);
}

}  // namespace
}  // namespace examiner

Examiner& Examiner::Bring(AIModule& hero) {
    // Three ahead of the hero on the z axis, and turned round below to face it. Later places are
    // reckoned from here.
    const glm::vec3 post = hero.Position() + glm::vec3(0, 0, 3);
    Examiner& foe = StandIn<Examiner>(post);
    foe._hero = &hero;
    foe._post = post;
    foe.SetRotation(Euler({0, 180, 0}));
    // Buffs on the hero and debuffs on the examiner both count. Renewals are needed as well: a
    // buff still running from an earlier skill isn't added anew when the next one gives it.
    for (AIModule* unit : std::initializer_list<AIModule*>{&hero, &foe}) {
        unit->OnAddBuffEvent.Add(&foe, &Examiner::NoteBuff);
        unit->OnRenewalBuffEvent.Add(&foe, &Examiner::NoteBuff);
    }
    return foe;
}

void Examiner::MakeReady(AIModule& hero) {
    hero.SetDPByRate(100);
    for (const auto& [slot, skill] : hero.SkillInventory()) skill->CoolTimeClear();
}

// Those that may change the buttons come after those that they would take away.
void Examiner::TryButtons() {
    using enum CharacterState;
    // A slot that the hero lacks is passed over, and the next distance is tried only while the
    // skill is still unproven.
    for (const CharacterState slot : {Skill1, Skill3, Dash, Skill2, Skill4, Skill7, Skill8, Skill11, Skill9})
        for (const float distance : {2.0f, 4.5f, 1.0f})
            if (const SkillData* skill = Hero().GetSkillData(slot); skill && !IsProven(slot))
                TryButton(*skill, distance);
}

// It is pressed again and again, as for a combo, and held longer each time.
void Examiner::TryButton(const SkillData& skill, float distance) {
    const CharacterState slot = skill.Slot;
    // Done twice: before Watch, which notes the hero's position as the start for Moves, and again
    // after BringAbout, which may have led the hero away from it.
    const auto takePlace = [&] {
        Hero().SetPosition(_post - glm::vec3(0, 0, distance));
        Hero().SetRotation({1, 0, 0, 0});
    };
    takePlace();
    Watch(slot, [&] {
        BringAbout(skill);
        takePlace();
        // Holds of 0.2, 0.25 and so on up to about 0.6 seconds, ending early once all promised
        // effects have been seen.
        for (float held = 0.2f; held < 0.65f && !IsProven(slot); held += 0.05f) {
            // Refilled only between skills, so a running combo isn't touched.
            if (!Hero().IsSkillActive()) MakeReady(Hero());
            Hero().SkillButtonInputDown(slot);
            Pass(held);
            Hero().SkillButtonInputUp(slot);
        }
    });
}

void Examiner::BringAbout(const SkillData& skill) {
    using enum CharacterState;
    const CharacterState slot = skill.Slot;
    const bool isSecondForm = slot == Skill7 || slot == Skill8 || slot == Skill11;
    // A second form can only be pressed while its slot has taken over one of the buttons.
    const auto isOnButton = [&] { return std::ranges::count(SlotsOnButtons(), slot) > 0; };
    if (isSecondForm && isOnButton()) return;
    const auto* opening =
        std::ranges::find(examiner::Openings, skill.SkillName(), [](const auto& one) { return one.skill; });
    if (opening != std::end(examiner::Openings))
        opening->deed(*this);
    else if (isSecondForm)
        Tap(Skill4);
    // For ordinary skills this holds at once and nothing is waited for. A second form gets 2
    // seconds to appear.
    EXPECT_TRUE(!isSecondForm || WaitFor(isOnButton, 2)) << skill.SkillName() << " never comes onto a button";
}

void Examiner::Watch(CharacterState slot, const std::function<void()>& start) {
    SetPosition(_post);
    SetMapHp();
    // At full health a heal couldn't show. The same value goes into `_lastHitPoints`, so that this
    // change isn't taken for a gain or loss in the next frame.
    Hero().SetCurrentHitPoint(_lastHitPoints = Hero().MaxHitPoint() / 2);
    MakeReady(Hero());
    _startPosition = Hero().Position();
    _startSlots = SlotsOnButtons();
    // Set after all preparation, so that none of it is noted, and before `start`, so that nothing
    // of the skill is missed.
    _watched = slot;
    start();
    EXPECT_TRUE(WaitFor([&] { return !Hero().IsSkillActive(); }, 15)) << NameOf(slot) << " never ends";
    // Gives shots still in flight 2 seconds. Running out of time is no failure here, since
    // ExpectEveryEffect judges later.
    WaitFor([&] { return IsProven(slot); }, 2);
    _watched = CharacterState::None;
}

void Examiner::ExpectEveryEffect() {
    for (const auto& [slot, skill] : Hero().SkillInventory()) {
        // The fifth slot holds the dash once more.
        if (slot == CharacterState::Passive || slot == CharacterState::Skill5) continue;
        // More effects than promised are fine. A slot that was never watched gets an empty set
        // here and fails, unless nothing was promised.
        EXPECT_THAT(_seen[slot], testing::IsSupersetOf(examiner::PromiseOf(*skill))) << skill->SkillName();
    }
}

// Holds the button for two frames and waits up to 15 seconds for the end, without complaint if
// that isn't reached.
void Examiner::Tap(CharacterState slot) const {
    Hero().SkillButtonInputDown(slot);
    Frames(2);
    Hero().SkillButtonInputUp(slot);
    WaitFor([&] { return !Hero().IsSkillActive(); }, 15);
}

Examiner::Slots Examiner::SlotsOnButtons() const {
    return {Hero().SelectNormalSkill(), Hero().SelectSkillState(CharacterState::Skill2),
            Hero().SelectSkillState(CharacterState::Skill3)};
}

// `includes` needs both ranges sorted alike, which two sets of the same type are. The hero must
// have the slot, as its skill is dereferenced.
bool Examiner::IsProven(CharacterState slot) const {
    const auto seen = _seen.find(slot);
    return std::ranges::includes(seen == _seen.end() ? Effects() : seen->second,
                                 examiner::PromiseOf(*Hero().GetSkillData(slot)));
}

void Examiner::NoteBuff(Buff& buff) { _seen[_watched].insert(buff.BuffTableData().tid); }

float Examiner::HitFromOther(const Hit& hit) {
    // The base class deals the damage first, so a blow that costs nothing isn't noted as hurting.
    const float damage = AIUnit::HitFromOther(hit);
    const SkillData* watched = Hero().GetSkillData(_watched);
    if (damage > 0 && hit.skill && watched && hit.skill->SkillName() == watched->SkillName())
        _seen[_watched].insert(examiner::Hurts);
    return damage;
}

void Examiner::OnFrame() {
    AIUnit::OnFrame();
    if (_watched == CharacterState::None) return;
    AIModule& hero = Hero();
    // `exchange` hands back the value of the last frame and stores the current one: from 500 to
    // 560 the gain is 60.
    const float gain = hero.CurrentHitPoint() - std::exchange(_lastHitPoints, hero.CurrentHitPoint());
    // A gain counts as healing only when it is more than 1 above the regeneration: with a
    // regeneration of 10, a gain of 11 doesn't count and 12 does. Likewise the hero has to be more
    // than 1 away from its start to count as moved.
    const std::pair<const char*, bool> signs[] = {
        {examiner::Heals, gain > hero.Stats().Current_Hp_Regen() + 1},
        {examiner::Shields, hero.ShieldObjectCheck(*this, 0)},
        {examiner::Blocks, hero.IsBlockChecking},
        {examiner::Moves, glm::distance(hero.Position(), _startPosition) > 1},
        {examiner::ChangesButtons, SlotsOnButtons() != _startSlots}};
    for (const auto& [effect, shows] : signs)
        if (shows) _seen[_watched].insert(effect);
}
