#pragma once

#include "server/Call.h"

#include <functional>

namespace server {

// Which function answers which path.
class Routes {
public:
    using Route = std::function<Reply(Call&)>;
    using OpenRoute = Reply (*)(const Setting&);

    // All of them.
    Routes();

    void Add(const std::string& path, Route route);
    // A path that anybody may ask, signed in or not.
    void AddOpen(const std::string& path, OpenRoute route) { _openRoutes.Set(path, route); }
    // Loads: the answer is a whole section, bare or under its name.
    void AddBare(const std::string& path, const std::string& section);
    void AddNamed(const std::string& path, const std::string& section);
    // Operators' tools, and what the game never asks: the answer is an empty result.
    void Acknowledge(std::initializer_list<const char*> paths);

    const Route* Find(std::string_view path) const { return _routes.Find(path); }
    OpenRoute FindOpen(std::string_view path) const { return _openRoutes.Get(path); }

private:
    OrderedMap<std::string, Route> _routes;
    OrderedMap<std::string, OpenRoute> _openRoutes;
};

// One for each file in routes/.
void AddAccountRoutes(Routes& routes);
void AddAffectionRoutes(Routes& routes);
void AddEventRoutes(Routes& routes);
void AddLeaderboardRoutes(Routes& routes);
void AddMailRoutes(Routes& routes);
void AddMinigameRoutes(Routes& routes);
void AddQuestRoutes(Routes& routes);
void AddRewardRoutes(Routes& routes);
void AddStageRoutes(Routes& routes);
void AddUserDataRoutes(Routes& routes);

void AddHeroRoutes(Routes& routes);
void AddEquipmentRoutes(Routes& routes);

void AddBossRoutes(Routes& routes);
void AddClanRoutes(Routes& routes);
void AddHelperRoutes(Routes& routes);
void AddPvpRoutes(Routes& routes);
void AddStoreRoutes(Routes& routes);

}  // namespace server
