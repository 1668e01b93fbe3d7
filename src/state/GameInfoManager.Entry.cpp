/*
 * Leads the player from a chosen stage into its scene and keeps the bonuses that his heroes and
 * other units get there. OnEnterDungeon checks team, cost and room, then loads the scene at once
 * or leaves that to WaitEnter, which waits until EnterStatus is no longer Wait. LoadStageScene
 * starts the change of scene, drops the bonuses of the last battle and notes the new ones by unit
 * id. OnAddBuffPlayer and OnAddBuffGenObject hand them to the units they are called with, so the
 * notes have to be made before.
 */
#include "state/GameInfoManager.h"
#include "combat/units/AIModule.h"
#include "combat/units/Buff.h"
#include "core/Call.h"
#include "core/Cases.h"
#include "core/text/TextHelpers.h"
#include "engine/object/World.h"
#include "screens/stage/info/StageEntry.h"
#include "screens/store/popups/UIPopupPurchaseGoods.h"
#include "state/Shorthands.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/RuntimeStatInfo.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/Stage_Buff_Table.h"
#include "tables/battle/Stage_Option_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

namespace {

bool IsBossContent(CONTENTS_TYPE_ID content) {
    using enum CONTENTS_TYPE_ID;
    return content == challenge || content == total || content == trial;
}

// Whether the scene has to wait for EnterStatus. Force spares only a main stage the wait; boss,
// sub and character stages wait even then.
bool NeedsConsent(CONTENTS_TYPE_ID content, bool force) {
    using enum CONTENTS_TYPE_ID;
    return content == stage_sub || content == stage_character || IsBossContent(content) ||
           (content == stage_main && !force);
}

// Always false, so that a check can return it directly. The message is used only for
// NotEnoughTicket.
bool RefuseEntry(StageCondition reason, const std::string& message = {}) {
    GameInfoManager::ShowEnterStageAlert(reason, message);
    return false;
}

bool CheckEntryTeam(const Stage_TableData& stage, const SarnTeamData& team, Consts::LEVEL_DIFFICULTY level) {
    // The difficulty picks the row of rules; without a row no hero is required.
    if (const auto* rules = Tables().Stage_Option_Table().GetStageOptionInfo(stage.ToOptionTid(level)))
        for (const std::string& needed : rules->NeedList)
            if (!team.HasSarn(needed)) return RefuseEntry(StageCondition::NeedOption);
    // Only PvP may be entered with an empty team.
    return team.HasSarn() || stage.contents_type_id == CONTENTS_TYPE_ID::pvp ||
           RefuseEntry(StageCondition::AllEmpty);
}

bool CheckEntryCost(const Stage_TableData& stage) {
    // Boss contents pass here without a look at their cost.
    if (IsBossContent(stage.contents_type_id)) return true;
    if (Player().GetAmount(stage.need_cost_type) >= stage.need_cost_value) return true;

    using enum Consts::TICKET_TYPE;
    // A cost that is no ticket becomes none, which is not for sale, and so ends in the toast
    // below.
    const auto ticket = Parse<Consts::TICKET_TYPE>(stage.need_cost_type).value_or(none);
    constexpr Consts::TICKET_TYPE forSale[] = {i_resource_ticket, i_boss_ticket, i_pvp_ticket,
                                               i_action_point};
    if (std::ranges::count(forSale, ticket)) {
        // The offer to buy replaces the toast. The entry is refused all the same, so the player
        // has to start it again after buying.
        UIManager::Instance()->Show<UIPopupPurchaseGoods>({{UIOption::Tid, stage.need_cost_type}});
        return false;
    }
    const auto* item = Tables().Item_Table().TryGetData(stage.need_cost_type);
    // Without a row for the item, the id of the cost itself is looked up as the text.
    const std::string name =
        ExtensionMethod::ToTableText(item ? item->item_name_text_id : stage.need_cost_type);
    return RefuseEntry(StageCondition::NotEnoughTicket,
                       ExtensionMethod::ToTableArgs("str_ui_ticketplz_msg", {name}));
}

bool CheckEntryRoom(const Stage_TableData& stage) {
    if (Player().InventoryIsFullInStage(stage)) {
        Toast("str_stage_play_deny_01");
        return false;
    }
    // Full equipment slots refuse the entry even if the test for the stage has passed.
    return !Player().IsFullSlot(Consts::ITEM_TYPE::equipment) || RefuseEntry(StageCondition::FullEquip);
}

// select_type says which one column counts: 0 takes every hero, 1 goes by attribute, 2 by any of
// the hero's subtypes, 3 by class. A `none` in that column takes everybody; an unknown type takes
// nobody.
bool IsSelectedBy(const Stage_Buff_TableData& row, const Character_PC_TableData& hero) {
    switch (row.select_type) {
        case 0: return true;
        case 1: return row.attribute == Consts::ATTRIBUTE::none || row.attribute == hero.attribute;
        case 2:
            return row.char_subtype == Consts::CHAR_SUBTYPE::none ||
                   std::ranges::count(hero.char_subtype, row.char_subtype) > 0;
        case 3: return row.class_type == Consts::CLASS_TYPE::none || row.class_type == hero.class_type;
        default: return false;
    }
}

// A condition whose `_apply` is above 0 need not hold, but one of the three has to.
bool GetsStageBuff(const Stage_Buff_TableData& row, const Character_PC_TableData& hero) {
    const bool selected = IsSelectedBy(row, hero);
    const bool graded = row.condition_grade == 0 || row.condition_grade == hero.tier_grade;
    // A condition left open counts as held, so a row that names no hero already meets the demand
    // for one of the three.
    const bool named = row.condition_character.empty() || row.condition_character == hero.tid;
    // If all three are set and all `_apply` values are 1, a hero of the right grade gets the buff
    // whatever his attribute and name. If all are 0, he has to meet all three.
    return (selected || row.condition_attribute_apply > 0) && (graded || row.condition_grade_apply > 0) &&
           (named || row.condition_character_apply > 0) && (selected || graded || named);
}

// Adds to what is noted, so a buff noted twice is given twice. Empty input must not create a
// group, because OnAddBuffPlayer takes an empty map to mean a battle without buffs.
void NoteBuffs(ValueGroups<>& noted, const std::string& unitTid, const std::vector<std::string>& buffTids) {
    if (!unitTid.empty() && !buffTids.empty())
        std::ranges::copy(buffTids, std::back_inserter(noted[unitTid]));
}

// The notes stay, so every later unit with the same key gets them too. A buff id without a row is
// skipped.
void GiveNotedBuffs(const ValueGroups<>& noted, AIModule& unit) {
    for (const std::string& tid : GroupOf(noted, unit.TableKey()))
        if (const auto* row = Tables().Buff_Table().TryGetData(tid))
            unit.AddBuff({.row = row, .source = &unit});
}

}  // namespace

void GameInfoManager::OnEnterDungeon(const std::string& stageTid, const Action& enterCallback, bool force) {
    const auto* stage = Tables().Stage_Table().TryGetData(stageTid);
    if (!stage) return Log::Error("There is no stage \"{}\" to enter.", stageTid);
    // Ends the wait for an earlier stage, which could otherwise still load its scene.
    _waitEnter.Stop();
    // Set before the callback, which may bring about the answer: set afterwards, it would wipe out
    // an answer already given.
    EnterStatus = EnterStatus::Wait;
    // Force skips the whole check, including the making of a team and the taking of food.
    if (!force && !IsVerifyEnterStage(*stage)) return;
    Call(enterCallback);
    if (NeedsConsent(stage->contents_type_id, force))
        _waitEnter.Restart(*this, WaitEnter(stage));
    else
        LoadStageScene(*stage);
}

// Whoever has gone back while the server was slow stays where he is.
Routine GameInfoManager::WaitEnter(const Stage_TableData* stage) {
    const UIBase* screen = UIManager::Instance()->TopFullUI();
    // There is no time limit: the wait lasts until the status changes or another entry stops it.
    co_await Until([this] { return EnterStatus != EnterStatus::Wait; });
    if (EnterStatus == EnterStatus::Success && UIManager::Instance()->TopFullUI() == screen)
        co_return LoadStageScene(*stage);
    // The notice of a new day has waited.
    _waitEnter.Forget();
    // It holds the notice back while _waitEnter is running, so the routine has to be let go before
    // this call.
    IsDailyInitialization();
}

bool GameInfoManager::IsVerifyEnterStage(const Stage_TableData& stage) {
    const CONTENTS_TYPE_ID content = stage.contents_type_id;
    if (content == CONTENTS_TYPE_ID::character_guide) return true;
    // A reference, so a new team made below becomes the selected one.
    auto& team = OrganizationInfo.SelectedTeam;
    const bool isStory = content == CONTENTS_TYPE_ID::story_main || content == CONTENTS_TYPE_ID::story_event;
    // A story gets a new team object, so that its fixed heroes are not written into the team the
    // player had selected.
    if (isStory || !team) team = std::make_shared<SarnTeamData>();
    if (isStory) team->SetStoryTeam(stage.stage_team_apply, true);

    if (!CheckEntryTeam(stage, *team, StageDifficulty)) return false;
    // Reached only with a valid team, but before cost and room are checked, so it has run even if
    // one of those refuses.
    StageEntry::TakeFood(stage);
    return CheckEntryCost(stage) && CheckEntryRoom(stage);
}

void GameInfoManager::ShowEnterStageAlert(StageCondition condition, const std::string& message) {
    using enum StageCondition;
    const auto text = CaseOf<std::string>(condition,
                                          {{AllEmpty, "str_ui_part_error_001"},
                                           {NeedOption, "str_stage_play_deny_02"},
                                           {NotEnoughTicket, message},
                                           {FullEquip, "str_ui_hopae_full_error_msg_01"},
                                           {FullConsum, "소비창 FULL!!!"},
                                           {FullEquip_Consum, "장비 + 소비창 FULL!!!"},
                                           {FullStuff, "재료창 FULL!!!"},
                                           {FullEquip_Stuff, "장비 + 재화창 FULL!!!"},
                                           {FullConsum_Stuff, "소비 + 재화창 FULL!!!"},
                                           {FullInventory, "인벤토리 부족!!!"},
                                           {Expired, "str_ui_toast_message_enter_deny_01"}},
                                          "");
    // A condition without an entry, or a missing ticket without a message, shows nothing.
    if (!text.empty()) Toast(text);
}

// The loading screen closes all others as soon as it covers them.
void GameInfoManager::LoadStageScene(const Stage_TableData& stage) {
    if (OrganizationInfo.SelectedTeam)
        for (const auto& hero : OrganizationInfo.SelectedTeam->Heroes()) hero->RestorePvpSkills();
    if (stage.contents_type_id == CONTENTS_TYPE_ID::pvp) {
        // EnterStageTid is not touched here, so GetCurrentStageData keeps to the stage entered
        // before.
        SceneManager::Instance()->ChangeSceneState(SceneState::PvPScene);
    } else {
        EnterStageTid = stage.tid;
        SceneManager::Instance()->LoadCombatScene(stage.stage_scene);
    }
    // Only now: leaving a battle forgets its buffs, and the new scene comes no sooner than the next frame.
    ClearStageBonus();
    const auto* option = Tables().Stage_Option_Table().TryGetData(stage.stage_scene_opt);
    // The bonuses of the scene's option and those of the stage add up; a hero can get both.
    if (option) UpdateStageBonus(option->bonus_group_id);
    UpdateStageBonus(stage.stage_buff);
}

const Stage_TableData* GameInfoManager::GetCurrentStageData() const {
    // Null if the tables are gone or no stage has that id.
    return TableManager::IsInstance() ? Tables().Stage_Table().TryGetData(EnterStageTid) : nullptr;
}

std::string GameInfoManager::GetSceneName() {
    using enum SceneState;
    constexpr SceneState named[] = {PrologueSequence, LobbyScene, CombatScene, MapScene};
    return std::ranges::count(named, SceneManager::Current()) ? World::Current().ActiveScene().Name() : "";
}

// Collects the buffs by hero id from all rows of the group that suit him. Heroes without a row in
// the character table are passed over.
ValueGroups<> GameInfoManager::GetStageBuff(const std::string& bonusGroupId,
                                            const std::vector<std::string>& sarnTids) {
    ValueGroups<> buffs;
    if (bonusGroupId.empty()) return buffs;
    const auto& table = Tables().Stage_Buff_Table();
    for (const auto* row : table.GetGroupData(bonusGroupId))
        for (const std::string& tid : sarnTids) {
            const auto* hero = Tables().Character_PC_Table().TryGetData(tid);
            if (hero && GetsStageBuff(*row, *hero)) NoteBuffs(buffs, tid, table.GetBuffList(row->tid));
        }
    return buffs;
}

void GameInfoManager::UpdateStageBonus(const std::string& bonusGroupId) {
    if (!OrganizationInfo.SelectedTeam) return;
    for (const auto& [hero, buffs] : GetStageBuff(bonusGroupId, OrganizationInfo.SelectedTeam->GetTids()))
        AddDungeonPlayerBuff(hero, buffs);
}

void GameInfoManager::ApplyDungeonBonus(const std::string& bonusGroupId, bool isApplyBuff) {
    if (isApplyBuff) UpdateStageBonus(bonusGroupId);
}

void GameInfoManager::AddDungeonPlayerBuff(const std::string& pcTid, const std::string& buffTid) {
    // Tested here because the list made of an empty id would not itself be empty and would pass
    // NoteBuffs.
    if (!buffTid.empty()) NoteBuffs(_playerAddBuffs, pcTid, {buffTid});
}

void GameInfoManager::AddDungeonPlayerBuff(const std::string& pcTid,
                                           const std::vector<std::string>& buffTids) {
    NoteBuffs(_playerAddBuffs, pcTid, buffTids);
}

void GameInfoManager::AddDungeonGenBuff(const std::string& unitTid,
                                        const std::vector<std::string>& buffTids) {
    NoteBuffs(_genAddBuffs, unitTid, buffTids);
}

void GameInfoManager::AddDungeonPlayerStat(const std::string& pcTid, RuntimeStatInfo bonus) {
    // Only bonuses above 0 with a key are kept, so a penalty cannot be noted this way.
    if (bonus.Value > 0 && !bonus.Key.empty()) _playerAddStats[pcTid].push_back(std::move(bonus));
}

void GameInfoManager::OnAddBuffPlayer(AIModule& unit) const {
    if (_playerAddBuffs.empty()) return;  // bonuses to stats count only in a battle with buffs
    GiveNotedBuffs(_playerAddBuffs, unit);
    for (const RuntimeStatInfo& bonus : GroupOf(_playerAddStats, unit.TableKey())) {
        AddtiveValue* channel = unit.Stats().GetAddtiveStat(bonus.StatApply);
        // A stat for which the unit has no channel is skipped; its other bonuses still count.
        if (!channel) continue;
        // Rates are noted in percent: 15 becomes a multiplier of 0.15 under its key, while other
        // types are added as they are.
        if (bonus.OptType == Consts::OPT_TYPE::rate)
            channel->AddMultiply(bonus.Key, bonus.Value * 0.01f);
        else
            channel->AddPlus(bonus.Key, bonus.Value);
    }
}

// These units get buffs only; bonuses to stats are noted for the player's heroes alone.
void GameInfoManager::OnAddBuffGenObject(AIModule& unit) const { GiveNotedBuffs(_genAddBuffs, unit); }

// All three are emptied together, so that nothing noted for one battle reaches the next. Whatever
// is meant for a new stage has to be noted after this.
void GameInfoManager::ClearStageBonus() {
    _playerAddBuffs.clear();
    _playerAddStats.clear();
    _genAddBuffs.clear();
}
