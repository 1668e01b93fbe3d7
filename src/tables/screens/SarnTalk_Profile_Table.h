#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/MessengerRows.h"

// The heroes' profiles in the messenger.
class SarnTalk_Profile_Table : public BaseTable<SarnTalk_Profile_TableData> {
public:
    const SarnTalk_Profile_TableData* TryGetDataByCharacterTid(std::string_view characterTid) const {
        return FirstWith(&SarnTalk_Profile_TableData::sarn_talk_character, characterTid);
    }
    // The place of a memorial among its hero's, counted from 1; -1 when it is none. The memorial's key names
    // the hero: "memorial_noa_01_1" belongs to CH_noa_01.
    int GetMemorialStageIndex(std::string_view tid) const;
};
