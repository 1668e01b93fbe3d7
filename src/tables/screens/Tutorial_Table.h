#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/TutorialRows.h"

// The steps of the tutorials. A tutorial is a group of steps.
class Tutorial_Table : public BaseTable<Tutorial_TableData> {
public:
    // The steps of a tutorial in their order.
    const std::vector<std::string>& GetTidsByGroupId(std::string_view groupId) const {
        return GroupOf(_tutorials, groupId);
    }
    bool Contains(std::string_view groupId) const { return _tutorials.Contains(groupId); }
    bool IsFirst(std::string_view tid) const;
    // The tutorials that start by themselves. A tutorial's first row says what it is.
    const std::vector<std::string>& NormalTutorialList() const { return _normalTutorials; }

protected:
    void UpdateData() override;

private:
    ValueGroups<> _tutorials;
    std::vector<std::string> _normalTutorials;
};
