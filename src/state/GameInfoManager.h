#pragma once

#include "core/Singleton.h"
#include "state/ClanInfo.h"
#include "state/TotalInfo.h"
#include "state/account/AccountInfo.h"
#include "state/account/PostInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/StageInfo.h"

#include <memory>
#include <string>

class ItemInfo;
class SkillInfo;
class Skill_Reinforce_Table;
class Skill_Table;
enum class SkillContentType : std::int32_t;
struct Stage_TableData;

// The one container of the player's game state.
class GameInfoManager : public Singleton<GameInfoManager> {
public:
    bool UseCheat = false;
    bool IsStageAllOpen = false;
    bool IsQuit = false;
    bool EnteredLobby = false;             // once in this run
    bool IsSkipInteractionSounde = false;  // the heroes in the lobby keep silent
    // The row id of the stage that the player entered last.
    std::string EnterStageTid;
    ClanInfo claninfo;
    ::StageInfo StageInfo;
    ::EventStoryInfo EventStoryInfo;
    ::CharacterInfo CharacterInfo;
    ::LikeAbilityinfo LikeAbilityinfo;
    ::OrganizationInfo OrganizationInfo;
    AllEquipInfo AllEquipInfos;
    ::AccountInfo AccountInfo;
    ::PostInfo PostInfo;
    ::DungeonInfo DungeonInfo;
    ::TotalInfo TotalInfo;

    void InitializeDirect() override;

    const Stage_TableData* GetCurrentStageData() const;
    int GetAmount(const std::string& itemTid) const;
    int GetCurrency(const std::string& itemTid) const;
    // The first stack of an item, or none.
    const ItemInfo* GetItemInfo(const std::string& itemTid) const;
    // The player's piece of equipment, or infinity pack, by its own id. For the id of a row it is a new one,
    // as it comes out of a stack.
    std::shared_ptr<EquipInfo> GetEquipInfo(const std::string& uid) const;
    std::shared_ptr<EquipInfo> GetInfinityPackInfo(const std::string& uid) const;
    // How many stores below a main tab of the store have something to sell; a tab with none is not shown.
    int CheckMainTabIsDisable(const std::string& mainTab) const;
    // Counts anew what waits in the ranked contents.
    void SetActiveContentReddot();
    // Forgets what helps in the stage that was entered.
    void ClearStageBonus();
    // The voice language: "ko" or "jp".
    std::string GetSavedSoundLan() const;

    using SkillInfos = OrderedMap<std::string, std::shared_ptr<SkillInfo>>;

    // Builds both sets anew; levels and bonuses stay.
    void SetupSkillInfo();
    static SkillInfos SetupSkillInfo(const Skill_Table& skills, const Skill_Reinforce_Table& reinforcements,
                                     bool editorMode, SkillContentType type);
    // None for an unknown skill. Without a type it is the set of the battle that runs.
    std::shared_ptr<SkillInfo> GetSkillInfo(const std::string& skillTid, SkillContentType type = {}) const;
    void SetSkillReinforce(const std::string& skillTid, int reinforce, bool isPvp = false);

private:
    SkillInfos _skillInfos;
    SkillInfos _pvpSkillInfos;
};
