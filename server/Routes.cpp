/*
 * Fills the table of paths once, when a Routes is made: each group of functions registers its
 * handlers there, for Find to look up later.
 */
#include "server/Routes.h"

#include <cassert>

namespace server {

Routes::Routes() {
    AddAccountRoutes(*this);
    AddAffectionRoutes(*this);
    AddEventRoutes(*this);
    AddLeaderboardRoutes(*this);
    AddMailRoutes(*this);
    AddMinigameRoutes(*this);
    AddQuestRoutes(*this);
    AddRewardRoutes(*this);
    AddStageRoutes(*this);
    AddUserDataRoutes(*this);

    AddHeroRoutes(*this);
    AddEquipmentRoutes(*this);

    AddBossRoutes(*this);
    AddClanRoutes(*this);
    AddHelperRoutes(*this);
    AddPvpRoutes(*this);
    AddStoreRoutes(*this);
}

void Routes::Add(const std::string& path, Route route) {
    // Add is called outside the assert, because a build with NDEBUG drops the whole assert and
    // would drop the route with it.
    [[maybe_unused]] const bool isNew = _routes.Add(path, std::move(route));
    assert(isNew && "a path has one route");
}

void Routes::AddBare(const std::string& path, const std::string& section) {
    // The name is captured by value, since the route is called after this argument is gone.
    Add(path, [section](Call& call) { return call.Bare(section); });
}

void Routes::AddNamed(const std::string& path, const std::string& section) {
    Add(path, [section](Call& call) {
        // A player without this section gets the same answer as on an acknowledged path.
        return call.player.Section(section).Exists() ? call.Whole({section}) : call.Whole({});
    });
}

void Routes::Acknowledge(std::initializer_list<const char*> paths) {
    for (const char* path : paths) Add(path, [](Call& call) { return call.Whole({}); });
}

}  // namespace server
