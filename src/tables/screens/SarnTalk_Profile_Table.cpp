/*
 * Finds a memorial's place by deriving its hero's key from its own.
 */
#include "tables/screens/SarnTalk_Profile_Table.h"

#include "tables/TidParts.h"

int SarnTalk_Profile_Table::GetMemorialStageIndex(std::string_view tid) const {
    const std::string_view kind = FirstParts(tid, 1);
    // "memorial_noa_01_1" is cut to "memorial_noa_01", then to "_noa_01"; the underscore stays
    // because "CH" is put directly before it.
    const std::string_view hero = FirstParts(tid, 3).substr(kind.size());
    const auto* profile = TryGetDataByCharacterTid(fmt::format("CH{}", hero));
    if (!profile) return -1;
    const auto& memorials = profile->sarntalk_stage;
    const auto found = std::find(memorials.begin(), memorials.end(), tid);
    return found == memorials.end() ? -1 : static_cast<int>(found - memorials.begin()) + 1;
}
