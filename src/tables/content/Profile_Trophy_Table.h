/*
 * Finds the medals of a leaderboard; where several rows name the same one, the first counts.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ProfileRows.h"

// The trophies of each leaderboard.
class Profile_Trophy_Table : public BaseTable<Profile_Trophy_TableData> {
public:
    const Profile_Trophy_TableData* GetData(Consts::LEADERBOARDID id) const {
        return FirstWith(&Profile_Trophy_TableData::leaderboardid, id);
    }
};
