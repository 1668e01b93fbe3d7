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
    void UpdateStatForUserAbility(Consts::STAT_APPLY stat, Consts::OPT_TYPE type, float value);

    // As they are shown: shares in percent.
    static float GetTotalStatPower(Consts::STAT_APPLY stat, const RuntimeStat& unit);
    static float GetBaseStatPower(Consts::STAT_APPLY stat, const std::string& tid, bool isBoss);

    void OnEnabled() override;

    FIELDS(StatText, _statApply, _statNameTMP, _baseStatPowerTMP, _contentType)
    OPTIONAL_FIELDS(StatText, _bonusStatPowerTMP)

private:
    void ShowAs(STAT_TEXT_CONTENT content, Consts::STAT_APPLY stat);
    void ShowBonus(float bonus);

    Consts::STAT_APPLY _statApply{};
    Ref<ExTMPUI> _statNameTMP;
    Ref<ExTMPUI> _baseStatPowerTMP;
    Ref<ExTMPUI> _bonusStatPowerTMP;
    STAT_TEXT_CONTENT _contentType = STAT_TEXT_CONTENT::userability;
    float _sum = 0;
};
