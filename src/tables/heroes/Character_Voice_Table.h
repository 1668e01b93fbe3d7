#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/VoiceRows.h"

// The heroes' voice lines.
class Character_Voice_Table : public BaseTable<Character_Voice_TableData> {
public:
    const RowList<Character_Voice_TableData>& GetCharacterVoiceData(std::string_view characterTid) const {
        return GroupOf(_groupData, characterTid);
    }
    // The number of a line, from 0, among the hero's lines of the same title.
    int GetVoiceStringIndex(std::string_view characterTid, std::string_view voiceTid) const;

protected:
    void UpdateData() override;

private:
    RowGroups<Character_Voice_TableData> _groupData;
};
