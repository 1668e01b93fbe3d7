#pragma once

#include "core/Singleton.h"
#include "engine/base/Macros.h"

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

class CharacterTableCombiner;
class TableBase;

// Every table that the game reads, by what it is about. A table's class is the name of its sheet with
// "_Table" behind it.
#define HERO_TABLES                                                                                         \
    Breakthrough_Skill_Table, Character_Awakening_Table, Character_Breakthrough_Table,                      \
        Character_Guide_Table, Character_Level_Table, Character_LikeAbility_Table, Character_Monster_Table, \
        Character_PC_Table, Character_SubOption_Table, Character_Voice_Table, Collection_Character_Table,   \
        Collection_Mission_Table, Collection_Monster_Table, Costume_Table, Formation_Sound_Table,           \
        LikeAbility_Item_Table, LikeAbility_Level_Table, LikeAbility_Sound_Table, LikeAbility_Stat_Table,   \
        LikeAbility_Stat_Type_Table, LikeAbility_Talk_Reward_Table, Record_Group_Table, Tribe_Table
#define BATTLE_TABLES                                                                                \
    Buff_Table, EventController_Table, Infinity_Road_Table, PvP_Correction_Table, Pvp_NpcTeam_Table, \
        Skill_Hit_Table, Skill_Info_Table, Skill_Reinforce_Cost_Table, Skill_Reinforce_Item_Table,   \
        Skill_Reinforce_Table, Skill_Table, Speech_Table, Stage_Bonus_Table, Stage_Buff_Table,       \
        Stage_Mission_Table, Stage_Option_Table, Stage_Star_Table, Stage_Table, Team_Table
#define ITEM_TABLES                                                                                        \
    Ad_Table, Attendance_Reward_Table, Attendance_Table, Coupon_Table, Equipment_Awaken_Table,             \
        Equipment_Recommend_Table, Equipment_Reinforce_Table, Equipment_Set_Table,                         \
        Equipment_SubOption_Table, Equipment_Table, Hot_Deal_Table, InfinityPack_Option_Table,             \
        InfinityPack_Reinforce_Table, InfinityPack_Table, Item_Bonus_Table, Item_Charge_Table, Item_Table, \
        Item_Use_Table, Navi_Table, Pass_Reward_Table, Pass_Table, Post_Table, Push_Table, Reward_Table,   \
        Store_MainOption_Table, Store_Option_Table, Store_Table, Supplies_Table
#define CONTENT_TABLES                                                                                       \
    Challenge_Reward_Table, Challenge_Table, Challenge_Tier_Table, Clan_Icon_Table, Clan_Level_Table,        \
        Clan_Skill_Table, Content_Season_Table, Content_Table, Event_Bonus_Character_Table,                  \
        Event_Story_Table, Event_Table, Liberation_Quest_Table, Liberation_Table, Minigame_Flappybird_Table, \
        Minigame_Mission_Table, Minigame_Shaft_Table, Minigame_Snake_Table, Minigame_Table,                  \
        Navi_Quest_Table, Profile_Trophy_Table, PvP_Tier_Table, Quest_Table, Total_Reward_Table,             \
        Total_Table, Total_Tier_Table, Trial_Reward_Table, Trial_Table, Trial_Tier_Table,                    \
        User_Ability_Table, UserAccount_Level_Table
#define SCREEN_TABLES                                                                                      \
    Ban_Table, Banner_Table, Define_Table, Help_Table, Interaction_Data_Table, Loading_Table, Lobby_Table, \
        Localizing_Table, Lock_Table, Nation_Table, Notice_Table, RedDot_Table, SarnTalk_Profile_Table,    \
        SarnTalk_Room_Table, SarnTalk_Table, Start_Sound_Table, Story_Group_Table, StringTableCombiner,    \
        TestTable, Tutorial_Table
#define GAME_TABLES HERO_TABLES, BATTLE_TABLES, ITEM_TABLES, CONTENT_TABLES, SCREEN_TABLES

// Tables that the manager does not hold under their name: whoever needs one loads it from the content.
#define OTHER_TABLES                                                                                \
    Account_Table, Character_Enhance_Level_Table, Draw_Cinema_Table, Draw_Reward_Table, Draw_Table, \
        Sequence_Table, String_Intro_Table

#define DECLARE_TABLE(context, Table) class Table;
FOR_EACH(DECLARE_TABLE, , GAME_TABLES, OTHER_TABLES)
#undef DECLARE_TABLE

// The design of the game: all tables, loaded once when the game starts and never changed. Each is reached by
// its name, its rows by their keys:
//
//     const auto* stage = TableManager::Instance()->Stage_Table()[tid];
//
// Every table is there, if only empty, so that nobody has to ask.
class TableManager : public Singleton<TableManager> {
public:
    TableManager();
    ~TableManager() override;

    // Loads everything. Where a table is missing, it names it and ends the game.
    void InitializeDirect() override;

    // Takes a table in; a second one of the same class replaces the first.
    void Store(std::shared_ptr<TableBase> table);
    // Gives tables what they take from others, once all are in.
    void ConnectTables();

#define TABLE_ACCESS(context, Table) \
    const ::Table& Table() const { return *_the##Table; }
    FOR_EACH(TABLE_ACCESS, , GAME_TABLES)
#undef TABLE_ACCESS
    // Heroes and monsters together.
    const ::CharacterTableCombiner& CharacterTableCombiner() const { return *_characters; }
    // A sheet of stories by its name: "Sequence_Table_S01_00".
    const ::Sequence_Table* Sequence_Table(std::string_view sheetName) const;

private:
    std::vector<std::string> Missing() const;

    std::vector<std::shared_ptr<TableBase>> _tables;
#define TABLE_MEMBER(context, Table) ::Table* _the##Table = nullptr;
    FOR_EACH(TABLE_MEMBER, , GAME_TABLES)
#undef TABLE_MEMBER
    std::unique_ptr<::CharacterTableCombiner> _characters;
};
