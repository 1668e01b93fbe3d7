#pragma once

#include "combat/battle/CombatControllerBase.h"
#include "state/ranking/PvPTeam.h"

#include <array>

class Animator;
class ExTMPUI;
class PlayerBoxUnSelect;

// How a battle has moved the player among the arena's tiers. `FirstUp` is into one that he never had.
ENUM(ChangeType, Equal, FirstUp, Up, Down)

// A battle of the arena: the player's team against the one that defends another player, both played by the
// computer. It ends when a side is wiped out or the time is up; leaving before that is a defeat.
//
// Where the arena has prepared no teams, those that the scene names fight, and nothing is reported.
class CombatControllerPvP : public CombatControllerBase {
public:
    std::vector<Ref<Object>> _speedObjs;  // one marker for each speed
    Ref<Animator> _startAnimator;
    std::vector<Ref<PlayerBoxUnSelect>> _myBoxs;
    std::vector<Ref<PlayerBoxUnSelect>> _enemyBoxs;
    Ref<ExTMPUI> _limitTMP;
    glm::quat _myRot{1, 0, 0, 0};
    glm::quat _enemyRot{1, 0, 0, 0};
    PvPTeam _myTeam;
    PvPTeam _enemyTeam;
    Ref<Object> PvpAniObj;  // the introduction, which waits for the scene to be shown
    Ref<Animator> _pvpAnim;
    FIELDS(CombatControllerPvP, _speedObjs, _startAnimator, _myBoxs, _enemyBoxs, _limitTMP, _myRot, _enemyRot,
           _myTeam, _enemyTeam)
    OPTIONAL_FIELDS(CombatControllerPvP, PvpAniObj, _pvpAnim)

    // The course of the battle (CombatControllerPvP.cpp).
    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;
    // The scene is shown.
    void StartPvp();
    bool IsEndPvp() const { return _isEndPvp; }
    bool IsEditorMode() const { return _isEditorMode; }
    int GetRemainTime() const { return _limitTime - _playTime; }
    // What is left of a blow against a target that is this many levels above the attacker.
    float OverCompensation(int overLevel) const;
    virtual bool IsActiveLine(int /*index*/) const { return false; }

    void OnClickPause();
    void OnClickSpeed();
    void ForceResult(bool isVictory) { OnEndPvp(isVictory); }
    void PvpAllNerverDie();
    OPERATIONS(CombatControllerPvP, OnClickPause, OnClickSpeed)
    OPTIONAL_OPERATIONS(CombatControllerPvP, ForceResult, PvpAllNerverDie)

    // The two sides (.Sides.cpp).
    Units PlayerArray() const override { return Existing(_playerArray); }
    Units GetPlayers(bool isPvpEnemy) const override;
    // A side's heroes and its supporter, whatever their state.
    Units GetAllPlayers(bool isEnemy) const;
    std::string GetUserName(bool isEnemy) const { return Team(isEnemy).GetName(); }
    void AddPlayer(AIModule& hero) override;

    // The result (.Result.cpp). Tiers that are no numbers have not changed. Only a tier that is reached for
    // the first time is rewarded.
    static ChangeType TierChange(const std::string& before, const std::string& after, bool isRewarded);

protected:
    const Component* BarCamera() const override;
    virtual bool HasLines() const { return false; }
    // What this kind of battle gives a hero before he joins his side, and after he is ready.
    virtual void PrepareHero(AIModule& hero, const SarnInfo& record);
    virtual void FinishHero(AIModule& hero);
    // Without the supporter.
    Units HeroesOf(bool isEnemy) const { return Existing(_sides[isEnemy].heroes); }

private:
    struct Side {
        Ref<Object> parent;
        std::vector<Ref<AIModule>> heroes;
        Ref<AIModule> supporter;
        Ref<AIModule> firstDead;  // whose death has called the supporter
        bool hasSupporterCome = false;
        bool hasAppeared = false;
    };

    const PvPTeam& Team(bool isEnemy) const { return isEnemy ? _enemyTeam : _myTeam; }
    void ShowTime(int seconds);
    void SetSpeed(int speed);
    Routine RunBattle();
    Routine Appear(bool isEnemy);
    Routine RunTimer();
    bool IsAheadAtTimeOut() const;
    void OnEndPvp(bool isVictory);

    void InitializePlayer();
    void BuildSide(bool isEnemy);
    void SetupHero(SarnInfo& record, glm::vec3 position, bool isEnemy, bool isSupporter);
    void Enlist(AIModule& hero);
    void BindBox(bool isEnemy, std::size_t place, AIModule& hero);
    void OnCheckEndPvp(AIModule& dead);
    void BringSupporter(AIModule& dead);

    void SendResult(bool isVictory);

    std::array<Side, 2> _sides;  // the player's, and the opponent's
    std::vector<Ref<AIModule>> _playerArray;
    bool _isEditorMode = true;
    bool _isEndPvp = false;
    int _limitTime = 60;
    int _playTime = 0;
    int _curSpeed = 1;
    RoutineSlot _course;
};
