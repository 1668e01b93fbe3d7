#pragma once

#include "tables/BaseTable.h"
#include "tables/items/OfferRows.h"

// Offers for a limited time that appear when the player gains a hero, reaches a level or clears a stage.
class Hot_Deal_Table : public BaseTable<Hot_Deal_TableData> {
public:
    const std::vector<std::string>& GetTidsByTrigger(Consts::DEAL_TRIGGER trigger) const {
        return GroupOf(_triggers, trigger);
    }

protected:
    void UpdateData() override;

private:
    ValueGroups<std::string, Consts::DEAL_TRIGGER> _triggers;
};
