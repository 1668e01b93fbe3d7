#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "core/consts/Item.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <span>
#include <string>
#include <vector>

class ExTMPUI;
class Image;
class StatText;
struct Stage_TableData;

// The class that a hero goes for first in the arena.
class UIArenaAttackTarget final : public Component {
public:
    void UpdateUI(Consts::CLASS_TYPE type);

    FIELDS(UIArenaAttackTarget, _classIcon, _classText, _targetDescText)

private:
    Ref<Image> _classIcon;
    Ref<ExTMPUI> _classText;
    Ref<ExTMPUI> _targetDescText;
};

// What something adds to one stat.
struct StatBonus {
    Consts::STAT_APPLY stat{};
    Consts::OPT_TYPE type{};
    float value = 0;
};

// A window that lists stats: all of a hero's or a boss's, or just those that something raises.
class UIStatInfo final : public Component {
public:
    // A hero that the player doesn't have is shown at level 100.
    void Show(const std::string& pcTid);
    void Show(const Stage_TableData& stage);
    // Bonuses of one stat add up.
    void Show(std::span<const StatBonus> bonuses);
    void ShowForUserAbility(std::span<const StatBonus> bonuses);
    // Only its lines.
    void Hide();
    void OnClickClose() { SetActive(false); }

    FIELDS(UIStatInfo, _statTexts)
    OPTIONAL_FIELDS(UIStatInfo, _arenaAttackTargetUI)
    OPERATIONS(UIStatInfo, OnClickClose)

private:
    void Open(bool withAllLines);
    void ShowBonuses(std::span<const StatBonus> bonuses,
                     void (StatText::*show)(Consts::STAT_APPLY, Consts::OPT_TYPE, float));

    std::vector<Ref<StatText>> _statTexts;
    Ref<UIArenaAttackTarget> _arenaAttackTargetUI;
};

// Some stats of a hero in a panel of another screen.
class UIDetailStat final : public Component {
public:
    void UpdateStat(const std::string& tid);
    void Close() { _parent->SetActive(false); }

    FIELDS(UIDetailStat, _statList, _parent)
    OPTIONAL_OPERATIONS(UIDetailStat, Close)

private:
    std::vector<Ref<StatText>> _statList;
    Ref<Object> _parent;
};
