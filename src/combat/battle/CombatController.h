#pragma once

#include "combat/battle/CombatControllerBase.h"

#include <span>

class Renderer;

// The battle of a stage: the player's team against the monsters that the stage's script brings. It builds the
// team, decides which hero is on the field, and shows how the battle ends.
class CombatController : public CombatControllerBase {
public:
    // Only the first spawner makes its monsters in advance, the others when they are triggered.
    bool _monsterPreLoadFirstGenPrefabOnly = false;
    FIELDS(CombatController, _monsterPreLoadFirstGenPrefabOnly)

    // The beginning and the end (CombatController.cpp).
    void OnCreated() override;
    void OnStarted() override;
    void CustomInit() override;
    glm::vec3 GetStartPoint(int index) const override;
    glm::quat GetStartRotation(int index) const override;
    void UnitAllStop() override;

    // The team (.Team.cpp). A hero's index is his place in it; nobody ever leaves.
    Units Players() const override { return PlayerArray(); }
    Units PlayerArray() const override;
    AIModule* TryGetPlayer(int index) const override;
    void AddPlayer(AIModule& hero) override;
    // The heroes of a fixed team join, off the field.
    void OnChangeTeam(const std::string& teamGroupId);
    // A unit that is in the stage already joins.
    void ChangePlayer(AIModule& unit);
    void PlayerSwitchOn() override { ShowPlayers(true); }
    void PlayerSwitchOff() override { ShowPlayers(false); }
    void AllPlayerAutoOffAttackOrder() override;
    void SquadSpecialSkill(int index) override;
    void UpdateFollowObjects() override;
    AIModule* GetMvp() const override;
    // The living one that is nearest to the selected hero, or none.
    AIModule* FindNearestMonster() const;

    // Who of them the player drives (.Selection.cpp).
    AIModule* GetNextSeletModule() const override;
    bool OtherAnyModuleLive() const override { return GetNextSeletModule(); }
    bool SetNewSelectModule(bool force) override;
    bool SelectCharacterSwap(int index, bool force) override;
    void SelectCharacterSwap() override;
    void ChangePreSelectCharacter() override;
    void ChangeNextSelectCharacter() override;
    void SetAutoControllMode(AutoControllState mode) override;
    // Swaps in the next hero who is ready, as automatic play does every now and then.
    void SwapNextSelectCharacter();

    // Overlays (.Overlays.cpp).
    void VictoryView(bool shown) override;
    void VictoryAni(float share) override;
    void LostView(bool shown) override;
    void LostAni(float share) override;
    void BlackWihteEnable(int key) override;
    void BlackWihteDisable(int key) override;
    void SetBlackWihteValue(int key, float value) override;

protected:
    void CharacterControllerTypeChangeEvent(CharacterControllerType type) override;
    Routine WaitGround() override;

private:
    void FindStage() const;
    void SetupInfinity();
    void ForgetDeadMonster(AIModule* unit, bool isMonster);

    bool IsPrologue() const;
    void InitializePlayer();
    void InitializePrologueUnit();
    void InsertPlayers();
    void InsertPlayer(AIModule& hero);
    void ApplyFood();
    void ShowFirstCharacter();
    void ShowPlayers(bool shown);
    Units TeamAndSummons() const;

    std::vector<int> IndexesAfterSelected(int count) const;
    AIModule* FirstLiving(std::span<const int> indexes) const;
    void BringIn(AIModule* hero);
    Routine AutoChange();

    void FindOverlays();

    std::vector<Ref<AIModule>> _playerArray;
    std::string _sceneId;
    RoutineSlot _autoChange;

    Ref<Renderer> _victory;
    Ref<Renderer> _lost;
    Ref<Renderer> _blackWhite;  // the original of the following
    OrderedMap<int, Ref<Renderer>> _blackWhites;
    std::vector<Ref<Renderer>> _freeBlackWhites;
};
