#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <vector>

class AIModule;
class ExTMPUI;
class Image;
class Slider;
class UITeamSlot;
struct BattleStat;

// The line of one hero in the statistics of a battle.
class UIBattleStatInfo final : public Component {
public:
    // A bar is full at `top`.
    void Show(const std::string& tid, int level, int top, const BattleStat& stat, bool isOthers);
    void ShowPvpInfo(bool isPvp, int killCount, bool isMvp, bool isEnemy);
    void Hide() { SetActive(false); }

    FIELDS(UIBattleStatInfo, _nameTMP, _uiTeamSlot, _mvpObj, _killObj, _killCount, _attackDamage,
           _receiveDamage, _recovery, _attackSlider, _receiveSlider, _healSlider)

private:
    Ref<ExTMPUI> _nameTMP;
    Ref<UITeamSlot> _uiTeamSlot;
    Ref<Object> _mvpObj;
    Ref<Object> _killObj;
    Ref<ExTMPUI> _killCount;
    Ref<ExTMPUI> _attackDamage;
    Ref<ExTMPUI> _receiveDamage;
    Ref<ExTMPUI> _recovery;
    Ref<Slider> _attackSlider;
    Ref<Slider> _receiveSlider;
    Ref<Slider> _healSlider;
};

// What each hero has dealt, taken and healed in the battle that has just ended. The result screens embed it
// as the template of this name; it covers them and closes itself.
class UIBattleStat final : public Component {
public:
    using Rows = std::vector<Ref<UIBattleStatInfo>>;

    void Show(bool isPvp, bool isVictory);
    void Hide() { SetActive(false); }

    // All bars of one side share a scale. Copies of units count for the scale but get no line.
    static void UpdateBattleStat(const std::vector<AIModule*>& units, const Rows& rows, bool isPvp,
                                 bool isEnemy);
    void UpdateResult(bool isVictory);

    FIELDS(UIBattleStat, _stageInfos, _pvpMyInfos, _pvpEnemyInfos, _normalObj, _pvpObj, _pvpMyNameTMP,
           _pvpEnemyNameTMP, _myWinObj, _myLoseObj, _enemyWinObj, _enemyLoseObj)
    OPERATIONS(UIBattleStat, Hide)

private:
    Rows _stageInfos;
    Rows _pvpMyInfos;
    Rows _pvpEnemyInfos;
    Ref<Object> _normalObj;
    Ref<Object> _pvpObj;
    Ref<ExTMPUI> _pvpMyNameTMP;
    Ref<ExTMPUI> _pvpEnemyNameTMP;
    Ref<Object> _myWinObj;
    Ref<Object> _myLoseObj;
    Ref<Object> _enemyWinObj;
    Ref<Object> _enemyLoseObj;
};

// A hero on a result screen, which fills in the parts itself.
class UIResultCharacterSlot final : public Component {
public:
    Ref<Image> Img;
    Ref<ExTMPUI> lvText;
    Ref<ExTMPUI> expText;
    Ref<Slider> slider;

    FIELDS(UIResultCharacterSlot, Img, lvText, expText, slider)
};
