#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "core/consts/Item.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExTMPUI;
class RuntimeStat;
class SarnInfo;

// A line of the collection adds up what it is given since it was shown; any other just shows it.
ENUM(STAT_TEXT_CONTENT, collection = 0, userability = 1)

// The line of one stat, wherever stats are listed, so that they read alike everywhere.
class StatText final : public Component {
public:
    Consts::STAT_APPLY StatApply() const { return _statApply; }

    // A hero's value: what its row says, or with `isTotal` all that it has. For a hero that the player
    // doesn't have, that is the row's value at the level.
    void UpdateUI(const std::string& tid, bool isTotal, int level = 1);
    void UpdateUI(const RuntimeStat& unit);
    // Adds to the line's sum.
    void UpdateStat(Consts::STAT_APPLY stat, Consts::OPT_TYPE type, float value);
    // The same, in which `rate` counts like `add_rate`.
    void UpdateStatToDetailEquipStat(Consts::STAT_APPLY stat, Consts::OPT_TYPE type, float value);
    // A value and its bonus, which has a sign.
    void UpdateStat(Consts::STAT_APPLY stat, Consts::OPT_TYPE type, float base, float bonus);
    void UpdateStatForUserAbility(Consts::STAT_APPLY stat, Consts::OPT_TYPE type, float value);

    // What a hero has, and what it would have at a level, after its next breakthrough, or at the step after
    // one of awakening. Stats that don't grow that way stay as they are.
    void UpdateLevelUpStat(const SarnInfo& hero, int targetLevel);
    void UpdateLimitStat(const SarnInfo& hero);
    void UpdateAwakenStat(const std::string& tid, int step, bool showTotal);

    // As they are shown: shares in percent.
    static float GetTotalStatPower(Consts::STAT_APPLY stat, const RuntimeStat& unit);
    static float GetBaseStatPower(Consts::STAT_APPLY stat, const std::string& tid, bool isBoss);

    void OnEnabled() override;

    FIELDS(StatText, _statApply, _statNameTMP, _baseStatPowerTMP, _contentType)
    OPTIONAL_FIELDS(StatText, _bonusStatPowerTMP, _nextCustomStatTMP, _riseStatLayer)

private:
    void ShowAs(STAT_TEXT_CONTENT content, Consts::STAT_APPLY stat);
    void ShowBonus(float bonus);
    void ShowBonusText(std::string text);

    Consts::STAT_APPLY _statApply{};
    Ref<ExTMPUI> _statNameTMP;
    Ref<ExTMPUI> _baseStatPowerTMP;
    Ref<ExTMPUI> _bonusStatPowerTMP;
    Ref<ExTMPUI> _nextCustomStatTMP;
    Ref<Object> _riseStatLayer;  // shown when the next value is another one
    STAT_TEXT_CONTENT _contentType = STAT_TEXT_CONTENT::userability;
    float _sum = 0;
};
