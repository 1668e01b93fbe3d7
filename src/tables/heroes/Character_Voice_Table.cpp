/*
 * Groups the voice lines by hero and numbers a line among those of its title by counting the equal
 * titles before it.
 */
#include "tables/heroes/Character_Voice_Table.h"

int Character_Voice_Table::GetVoiceStringIndex(std::string_view characterTid,
                                               std::string_view voiceTid) const {
    const auto& voices = GetCharacterVoiceData(characterTid);
    const auto voice = std::ranges::find(voices, voiceTid, &Character_Voice_TableData::tid);
    // An unknown line gives 0, the same as the first line of a title.
    if (voice == voices.end()) return 0;
    // The count stops before the line itself: for the titles A, B, A the third line gets 1.
    return static_cast<int>(std::count_if(voices.begin(), voice, [&](const auto* earlier) {
        return earlier->voice_str == (*voice)->voice_str;
    }));
}

void Character_Voice_Table::UpdateData() {
    _groupData = GroupBy(DataArray(), &Character_Voice_TableData::voice_character);
}
