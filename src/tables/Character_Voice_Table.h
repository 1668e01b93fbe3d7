#pragma once

#include "tables/BaseTable.h"
#include "tables/rows/VoiceRows.h"

// The heroes' voice lines.
class Character_Voice_Table : public BaseTable<Character_Voice_TableData> {
public:
    const std::vector<const Character_Voice_TableData*>& GetCharacterVoiceData(std::string_view characterTid) const;
    // The number of a line, from 0, among the hero's lines of the same title.
    int GetVoiceStringIndex(std::string_view characterTid, std::string_view voiceTid) const;

protected:
    void UpdateData() override;

private:
    OrderedMap<std::string, std::vector<const Character_Voice_TableData*>> _groupData;
};
