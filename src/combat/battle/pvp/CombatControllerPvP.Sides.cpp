/*
 * Builds the two sides and follows their deaths. InitializePlayer picks the teams, BuildSide gives
 * each hero a point, and SetupHero creates him and enters him in the lists of his side. Enlist
 * ties his death to OnCheckEndPvp. The first death on a side with a supporter brings the supporter
 * in; later ones end the battle once nobody on that side is left.
 */
#include "combat/battle/pvp/CombatControllerPvP.h"

#include "combat/battle/hud/PlayerBoxUnSelect.h"
#include "combat/battle/pvp/PvPController.h"
#include "combat/units/AIModule.h"
#include "core/Cases.h"
#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "core/scene/SceneHelpers.h"
#include "engine/audio/AudioSource.h"
#include "state/GameInfoManager.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/PvpInfo.h"
#include "state/stats/RuntimeStat.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/CharacterTableCombiner.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace {

// The point of each slot that has a hero. Codes come from the server: a hero whose code is missing, unknown
// or taken gets a point that is free.
OrderedMap<int, glm::vec3> PointsOfSlots(const PvPTeam& team, PvpPosition free) {
    // `free` is passed by value, so striking points off it here does not use them up for the next
    // caller.
    OrderedMap<int, glm::vec3> points;
    const auto take = [&](int slot, int code) {
        if (!free.Contains(code)) return;
        points.Add(slot, free.Get(code));
        free.Remove(code);
    };
    // Valid codes are served before anybody gets a leftover. If two heroes both ask for point 4,
    // the first one takes it, and the other gets the first free point in the second loop.
    for (const auto& [slot, hero] : *team.SarnInfos)
        if (hero && slot >= 0 && slot < std::ssize(team.Positions)) take(slot, team.Positions[slot]);
    for (const auto& [slot, hero] : *team.SarnInfos)
        if (hero && !points.Contains(slot) && !free.empty()) take(slot, free.begin()->first);
    return points;
}

void AddStyleBonus(RuntimeStat& stats, const Character_PC_TableData& row) {
    using enum Consts::ATTRIBUTE;
    using Channels = std::pair<AddtiveValue*, AddtiveValue*>;
    const auto [attack, defence] = CaseOf<Channels>(
        row.character_style,
        {{red, {&stats.Addtive_Attribute_Attack_Red, &stats.Addtive_Attribute_Defence_Red}},
         {purple, {&stats.Addtive_Attribute_Attack_Purple, &stats.Addtive_Attribute_Defence_Purple}},
         {blue, {&stats.Addtive_Attribute_Attack_Blue, &stats.Addtive_Attribute_Defence_Blue}},
         {green, {&stats.Addtive_Attribute_Attack_Green, &stats.Addtive_Attribute_Defence_Green}}},
        {});
    // A style outside the four colours leaves both pointers null. They are set in pairs, so
    // testing one is enough.
    if (!attack) return;
    attack->AddPlus("pvp_Character_Style_Attack_Up", row.character_style_attack_up);
    defence->AddPlus("pvp_Character_Style_Defence_Up", row.character_style_defence_up);
}

}  // namespace

void CombatControllerPvP::InitializePlayer() {
    const PvpInfo& arena = GameInfoManager::Instance()->PvpInfo;
    // One team without heroes is enough to put dummies on both sides.
    _isEditorMode = !arena.MyTeam->SarnInfos || !arena.EnemyTeam->SarnInfos;
    if (_isEditorMode) {
        _myTeam.SetupDummy(HasLines());
        _enemyTeam.SetupDummy(HasLines());
    } else {
        _myTeam = *arena.MyTeam;
        _enemyTeam = *arena.EnemyTeam;
    }
    // All boxes are hidden first, as BindBox shows only those that get a hero.
    for (const auto* boxes : {&_myBoxs, &_enemyBoxs})
        for (PlayerBoxUnSelect* box : *boxes) box->SetActive(false);
    for (const bool isEnemy : {false, true}) {
        BuildSide(isEnemy);
        for (std::size_t place = 0; AIModule * hero : HeroesOf(isEnemy)) BindBox(isEnemy, place++, *hero);
    }
}

void CombatControllerPvP::BuildSide(bool isEnemy) {
    const PvPTeam& team = Team(isEnemy);
    const auto points = PointsOfSlots(team, GameManager::Instance()->PvPController()->Positions(isEnemy));
    for (const auto& [slot, record] : *team.SarnInfos)
        if (record) SetupHero(*record, points.Get(slot), isEnemy, false);
    // His point does not matter yet, since BringSupporter sets the real one when he is called.
    if (team.SupporterInfo && !HasLines()) SetupHero(*team.SupporterInfo, glm::vec3(0), isEnemy, true);
}

void CombatControllerPvP::SetupHero(SarnInfo& record, glm::vec3 position, bool isEnemy, bool isSupporter) {
    AIModule* hero = CreateHero(record, false, _sides[isEnemy].parent);
    if (!hero) return;
    hero->SetPosition(position);
    hero->Stats().PvpStatInit(*TableManager::Instance()->CharacterTableCombiner().GetData(record.Tid), hero);
    if (const Character_PC_TableData* row = record.Row()) AddStyleBonus(hero->Stats(), *row);
    // Has to be set before the hero is enlisted: AddPlayer chooses the side by it, and Enlist the
    // colour.
    hero->IsPvPEnemy = isEnemy;
    PrepareHero(*hero, record);
    // The supporter is kept apart from the side's heroes and from _playerArray, so he neither
    // appears at the start nor counts as a fighter until he is called.
    if (isSupporter) {
        hero->IsSupporter = true;
        _sides[isEnemy].supporter = hero;
        Enlist(*hero);
    } else {
        AddPlayer(*hero);
    }

    hero->OutSideInit();
    hero->Init();
    hero->Setting();
    hero->IgnoreAudomatic = true;
    // Heroes wait blind and inactive. Appear and RunBattle wake the ordinary ones, BringSupporter
    // the supporter.
    hero->SetEnableDetect(false);
    FinishHero(*hero);
    // The camera is far away, and everybody is to be heard.
    for (AudioSource* source : hero->GetObject().GetAllInChildren<AudioSource>()) source->spatialBlend = 0;
    GameInfoManager::Instance()->OnAddBuffPlayer(*hero);
    hero->SetActiveInBattle(false);
}

void CombatControllerPvP::PrepareHero(AIModule& hero, const SarnInfo& record) {
    hero.Breakthrough = record.Breakthrough();
}

void CombatControllerPvP::FinishHero(AIModule& hero) {
    hero.SetRadius(30);
    hero.OnKillEvent.Add(&hero, [&hero] {
        if (hero.BattleStat) hero.BattleStat->AddKillCount();
    });
}

void CombatControllerPvP::AddPlayer(AIModule& hero) {
    if (hero.IsEgo) return;
    _playerArray.emplace_back(&hero);
    _sides[hero.IsPvPEnemy].heroes.emplace_back(&hero);
    Enlist(hero);
}

// Marks a hero with the colour of his side, and watches for his death.
void CombatControllerPvP::Enlist(AIModule& hero) {
    const std::string colour = hero.IsPvPEnemy ? "Blue" : "Red";
    ResourceManager& resources = *ResourceManager::Instance();
    resources.Create("CH_Change_VFX_" + colour, &hero.GetObject(), true);
    if (const Object* ring = resources.Create("CH_Target_VFX_" + colour, &hero.GetObject(), true)) {
        // The ring keeps its place on the ground plane and is put at a height of 0.1.
        const glm::vec3 place = ring->GetTransform().Position();
        ring->GetTransform().SetPosition({place.x, 0.1f, place.z});
    }
    hero.OnDeathEvent.Add(this, &CombatControllerPvP::OnCheckEndPvp);
}

void CombatControllerPvP::BindBox(bool isEnemy, std::size_t place, AIModule& hero) {
    const auto& boxes = isEnemy ? _enemyBoxs : _myBoxs;
    // Heroes beyond the number of boxes fight without one.
    if (place >= boxes.size()) return;
    boxes[place]->SetActive(true);
    boxes[place]->ImportPvpPlayer(hero);
}

CombatControllerPvP::Units CombatControllerPvP::GetAllPlayers(bool isEnemy) const {
    Units heroes = HeroesOf(isEnemy);
    if (AIModule* supporter = _sides[isEnemy].supporter) heroes.push_back(supporter);
    return heroes;
}

CombatControllerPvP::Units CombatControllerPvP::GetPlayers(bool isPvpEnemy) const {
    const Side& side = _sides[isPvpEnemy];
    // Until the supporter is in the field the side is just its heroes. After that he replaces the
    // one whose death called him, so the number stays the same.
    if (!side.supporter || !side.supporter->isActive()) return HeroesOf(isPvpEnemy);
    Units heroes = GetAllPlayers(isPvpEnemy);
    std::erase(heroes, side.firstDead.Get());
    return heroes;
}

void CombatControllerPvP::OnCheckEndPvp(AIModule& dead) {
    const bool isEnemy = dead.IsPvPEnemy;
    const Side& side = _sides[isEnemy];
    if (_isEndPvp) return;
    // This comes before the check for the end, so a side that loses its only hero fights on with
    // its supporter.
    if (side.supporter && !side.hasSupporterCome) return BringSupporter(dead);
    const auto isOut = [](const AIModule* hero) {
        // Copies count as out, so they cannot keep a side alive.
        return hero->IsCopyObj || (hero->IsSupporter ? hero->This() : *hero).IsDead();
    };
    // The flag of the beaten side is also the player's result: he wins when it is the enemy's.
    if (std::ranges::all_of(GetAllPlayers(isEnemy), isOut)) OnEndPvp(isEnemy);
}

void CombatControllerPvP::BringSupporter(AIModule& dead) {
    const bool isEnemy = dead.IsPvPEnemy;
    Side& side = _sides[isEnemy];
    AIModule& supporter = *side.supporter;
    // Set at once, so that the next death goes on to the check for the end and does not call him
    // again.
    side.hasSupporterCome = true;
    side.firstDead = &dead;
    // He takes over the dead hero's entry among the fighters. The side's own list keeps the dead
    // one, whose place is needed for the box below.
    std::erase_if(_playerArray, [&](const AIModule* hero) { return hero == &dead; });
    _playerArray.emplace_back(&supporter);

    supporter.SuperArmorActive();
    supporter.SetPosition(GameManager::Instance()->PvPController()->GetSupPosition(isEnemy));
    supporter.SetActiveInBattle(true);
    supporter.SetEnableDetect(true);
    // He faces the last of the living opponents.
    glm::vec3 facing(0);
    for (const AIModule* opponent : HeroesOf(!isEnemy)) {
        const glm::vec3 way = ExtensionMethod::Vector2(opponent->Position() - supporter.Position());
        // The distance is squared, so this takes in opponents just under 100 units away. Each
        // match overwrites the one before.
        if (!opponent->IsDead() && glm::dot(way, way) < 9999) facing = way;
    }
    supporter.SetRotation(LookRotation(facing));
    supporter.SkillButtonInputDown(CharacterState::Skill4);

    const Units heroes = HeroesOf(isEnemy);
    // The index of the dead hero leads to his box: if the second of the side fell, box 1 now shows
    // the supporter.
    BindBox(isEnemy, static_cast<std::size_t>(std::ranges::find(heroes, &dead) - heroes.begin()), supporter);
    AudioManager::Instance()->PoolPlayAudio("sfx_pvp_sarn_spawn_01");
}
