/*
 * Gives row types a table class of their own without adding code: loading, keys and lookups come
 * from BaseTable, and its empty UpdateData stays as it is, so there are no indexes besides the
 * keys. The separate classes matter because registration, the manager's accessors and its
 * dynamic_cast tell tables apart by class. A row type needs at least one std::string field, from
 * which BaseTable takes the key. With `[]`, the text "3" gives the fourth row if no row has that
 * key, while TryGetData gives null.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/PvPRows.h"
#include "tables/battle/TeamRows.h"
#include "tables/content/AccountRows.h"
#include "tables/content/ClanRows.h"
#include "tables/content/MinigameRows.h"
#include "tables/content/ProfileRows.h"
#include "tables/content/QuestRows.h"
#include "tables/heroes/GrowthRows.h"
#include "tables/heroes/VoiceRows.h"
#include "tables/items/DrawRows.h"
#include "tables/items/EquipmentRows.h"
#include "tables/items/ItemRows.h"
#include "tables/items/OfferRows.h"
#include "tables/items/PostRows.h"
#include "tables/screens/LobbyRows.h"
#include "tables/screens/TestTableData.h"
#include "tables/screens/TextRows.h"

// The tables that are only asked for their rows, by key or position.

class Account_Table : public BaseTable<Account_TableData> {};
class Ad_Table : public BaseTable<Ad_TableData> {};
class Ban_Table : public BaseTable<Ban_TableData> {};
class Banner_Table : public BaseTable<Banner_TableData> {};
// Belongs to OTHER_TABLES, so TableManager has no accessor for it and its check for missing tables
// passes over it.
class Character_Enhance_Level_Table : public BaseTable<Character_Enhance_Level_TableData> {};
class Character_Guide_Table : public BaseTable<Character_Guide_TableData> {};
class Character_SubOption_Table : public BaseTable<Character_SubOption_TableData> {};
class Clan_Level_Table : public BaseTable<Clan_Level_TableData> {};
// Also one of OTHER_TABLES: code that needs these rows can't get them through a TableManager
// accessor.
class Draw_Cinema_Table : public BaseTable<Draw_Cinema_TableData> {};
class Equipment_Set_Table : public BaseTable<Equipment_Set_TableData> {};
class Equipment_SubOption_Table : public BaseTable<Equipment_SubOption_TableData> {};
class Formation_Sound_Table : public BaseTable<Formation_Sound_TableData> {};
class InfinityPack_Reinforce_Table : public BaseTable<InfinityPack_Reinforce_TableData> {};
class InfinityPack_Table : public BaseTable<InfinityPack_TableData> {};
class Item_Bonus_Table : public BaseTable<Item_Bonus_TableData> {};
class Item_Charge_Table : public BaseTable<Item_Charge_TableData> {};
class Loading_Table : public BaseTable<Loading_TableData> {};
class Localizing_Table : public BaseTable<Localizing_TableData> {};
class Minigame_Flappybird_Table : public BaseTable<Minigame_Flappybird_TableData> {};
class Minigame_Shaft_Table : public BaseTable<Minigame_Shaft_TableData> {};
class Minigame_Snake_Table : public BaseTable<Minigame_Snake_TableData> {};
class Minigame_Table : public BaseTable<Minigame_TableData> {};
class Nation_Table : public BaseTable<Nation_TableData> {};
class Navi_Quest_Table : public BaseTable<Navi_Quest_TableData> {};
class Post_Table : public BaseTable<Post_TableData> {};
class Push_Table : public BaseTable<Push_TableData> {};
// Unlike Challenge_Tier_Table, this one derives straight from BaseTable and not from
// RankingTierTable.
class PvP_Tier_Table : public BaseTable<PvP_Tier_TableData> {};
// The spelling `Pvp` counts: the manager's list turns the class name into the string by which
// AssetClass::Find looks it up.
class Pvp_NpcTeam_Table : public BaseTable<Pvp_NpcTeam_TableData> {};
class Start_Sound_Table : public BaseTable<Start_Sound_TableData> {};
class String_Intro_Table : public BaseTable<String_Intro_TableData> {};
// Stands in SCREEN_TABLES like ordinary tables, so the game doesn't start if the content lacks it.
class TestTable : public BaseTable<TestTableData> {};
class Tribe_Table : public BaseTable<Tribe_TableData> {};
