#pragma once

#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/screens/Define_Table.h"

class RedDotManager;
class RestApiManager;
class UIBase;

// What nearly every rule on the player's state reaches for. Only source files include this.
namespace shorthands {

inline const TableManager& Tables() { return *TableManager::Instance(); }
// A constant of the design; all its columns are 0 when the table lacks it.
inline const Define_TableData& Define(std::string_view key) { return Tables().Define_Table().Get(key); }
inline GameInfoManager& Player() { return *GameInfoManager::Instance(); }
RestApiManager& Session();
RedDotManager& RedDots();

// The rules also run where there are no screens; then these show and find nothing.
void Toast(const std::string& textOrId);
UIBase* ScreenInSight(const std::string& name);

}  // namespace shorthands
