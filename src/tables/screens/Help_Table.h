#pragma once

#include "core/consts/Screen.h"
#include "tables/BaseTable.h"
#include "tables/screens/LobbyRows.h"

// A page of help.
struct HelperImageTextPair {
    std::string ImageId;
    std::string TextId;
};

// The help pages of each screen.
class Help_Table : public BaseTable<Help_TableData> {
public:
    // The first row of a location.
    const Help_TableData* GetData(Consts::HELP_LOCATION_TYPE location) const {
        return ItemAt(GroupOf(_locations, location), 0);
    }
    // The pages of all its rows.
    std::vector<HelperImageTextPair> GetImageTextPairDatas(Consts::HELP_LOCATION_TYPE location) const;

protected:
    void UpdateData() override;

private:
    RowGroups<Help_TableData, Consts::HELP_LOCATION_TYPE> _locations;
};
