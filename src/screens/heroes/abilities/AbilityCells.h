#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "engine/base/Colour.h"
#include "engine/base/Ordered.h"
#include "ui/lists/RecordCell.h"

#include <string>
#include <vector>

class ExTMPUI;

struct AbilityBonusStatCellData {
    Consts::STAT_APPLY StatType = Consts::STAT_APPLY::None;
    float StatValue = 0;
    bool IsChanged = false;
};

// A stat that abilities give, in another colour where the levels about to be bought raise it.
class AbilityBonusStatCell final : public RecordCell<AbilityBonusStatCellData> {
public:
    using Stats = OrderedMap<Consts::STAT_APPLY, float>;

    // A line for each stat, marked where it is more than before.
    static SharedList<AbilityBonusStatCellData> LinesOf(const Stats& stats, const Stats& before);

    FIELDS(AbilityBonusStatCell, _normalColor, _changedColor, _statTypeTmp, _statValueTmp)

private:
    void ShowRecord(AbilityBonusStatCellData& stat) override;

    Colour _normalColor{201 / 255.0f, 202 / 255.0f, 205 / 255.0f};
    Colour _changedColor{112 / 255.0f, 211 / 255.0f, 96 / 255.0f};
    Ref<ExTMPUI> _statTypeTmp;
    Ref<ExTMPUI> _statValueTmp;
};

struct AbilityBonusPopupCellData {
    std::string Tid;
};

// A level of an ability: what it costs and what it gives.
class AbilityBonusPopupCell final : public RecordCell<AbilityBonusPopupCellData> {
public:
    // The levels of an attribute's ability that come after this one.
    static SharedList<AbilityBonusPopupCellData> LevelsAfter(int level, Consts::ATTRIBUTE style);

    FIELDS(AbilityBonusPopupCell, _levelTmp, _needPointTmp, _statTmps)

private:
    void ShowRecord(AbilityBonusPopupCellData& level) override;

    Ref<ExTMPUI> _levelTmp;
    Ref<ExTMPUI> _needPointTmp;
    std::vector<Ref<ExTMPUI>> _statTmps;
};
