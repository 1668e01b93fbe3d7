/*
 * Shows the player's current guide quest with its progress and rewards, claims the reward and
 * leads to the screen where the quest is done. InitInfo finds the guide row and the quest row
 * linked to it, and the other methods work on these two pointers. UpdateUI draws them and lights
 * the alert through CheckIsClear, which relies on either a cleared stage or Progress. After a
 * claim the reply starts the cycle again with InitInfo, or hides the panel after the last quest.
 */
#include "ui/panels/UINaviQuest.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/contents/hub/UIContent.h"
#include "screens/stage/maps/UIChapter.h"
#include "screens/stage/maps/UIStage.h"
#include "state/Shorthands.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/NaviQuestInfo.h"
#include "state/progress/StageInfo.h"
#include "state/quests/QuestBase.h"
#include "tables/PlainTables.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Quest_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/CellHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;

void UINaviQuest::InitInfo() {
    const TableManager& tables = Tables();
    _currentNavi = tables.Navi_Quest_Table().TryGetData(Player().NaviQuestInfo.Tid);
    // _questinfo is set only if _currentNavi is, so a check of _questinfo alone covers both
    // pointers in the methods below.
    _questinfo = _currentNavi ? tables.Quest_Table().TryGetData(_currentNavi->connect_quest_id) : nullptr;
    SetActive(_questinfo);
    UpdateUI();
}

void UINaviQuest::UpdateUI() {
    if (!_questinfo) return;
    std::string name = ExtensionMethod::ToTableText(_currentNavi->str_desc_navi_quest);
    // Only accruing quests show their count, such as 3 of 10, after the name.
    if (_questinfo->completed_type == "accrue") {
        name += "  (" +
                ExtensionMethod::ToTableArgs("str_ui_collection_count",
                                             {Progress(), _questinfo->completed_value}) +
                ") ";
    }
    _questNameTMP->SetText(name);
    const auto& rewards = Tables().Reward_Table().GetDatas(_currentNavi->quest_reward);
    ShowFirst(_rewardImgs, static_cast<int>(rewards.size()));
    // Bounded by both lists, as a quest may have more rewards than the layout has images, or
    // fewer.
    for (std::size_t i = 0; i < std::min(rewards.size(), _rewardImgs.size()); ++i)
        if (const auto look = ItemLook::Of(rewards[i]->item_tid, rewards[i]->item_type))
            ExtensionMethod::SetSprite(*_rewardImgs[i], look->icon);
    _rewardAlertObj->SetActive(CheckIsClear());
}

bool UINaviQuest::CheckIsClear() const {
    if (!_questinfo) return false;
    // A stage is asked for only when the step follows a quest, that is with a check type other
    // than 0, and the quest is "normal"; all else compares counts.
    const bool asksForStage = _currentNavi->quest_check_type != 0 && _questinfo->completed_type == "normal";
    return asksForStage ? IsStageCleared() : Progress() >= _questinfo->completed_value;
}

// The quest's condition value is the tid of a stage here. Main, sub, event and story stages are
// looked up in StageInfo by tid, and other contents in DungeonInfo, which needs the type as well.
// An unknown stage counts as not cleared.
bool UINaviQuest::IsStageCleared() const {
    using enum Consts::CONTENTS_TYPE_ID;
    const GameInfoManager& player = Player();
    const auto* stage = Tables().Stage_Table().TryGetData(_questinfo->quest_condition_value);
    if (!stage) return false;
    switch (stage->contents_type_id) {
        case stage_main:
        case stage_sub:
        case event_main:
        case story_main:
        case story_event: return player.StageInfo.IsClear(stage->tid);
        default: return player.DungeonInfo.IsClear(stage->contents_type_id, stage->tid);
    }
}

// Some steps count what happens from their beginning on, others follow a quest, which as an achievement may
// be at a later step already.
int UINaviQuest::Progress() const {
    // Capped at the goal, so 12 of 10 shows as 10 and still passes the comparison in CheckIsClear.
    if (_currentNavi->quest_check_type == 0)
        return std::min(Player().NaviQuestInfo.Count, _questinfo->completed_value);
    const auto progress =
        Player().QuestBase.GetQuestData(_questinfo->quest_type, _questinfo->tid, _questinfo->group_id);
    if (!progress) return 0;
    const auto* step = Tables().Quest_Table().TryGetData(progress->Tid);
    // The value kept for a later step doesn't belong to this one, so being past it counts as done.
    // If the player is at the step for 50 and this quest is the one for 30, the full
    // completed_value is returned. A quest without any data gives 0.
    const bool isPast = step && step->quest_type_value > _questinfo->quest_type_value;
    return isPast ? _questinfo->completed_value : std::min(progress->Value, _questinfo->completed_value);
}

void UINaviQuest::OnClickReward() {
    if (!_questinfo) return;
    // Read before the request and captured by value, so the reply doesn't depend on what
    // _currentNavi points to by then. InitInfo takes the new quest from NaviQuestInfo.Tid, so the
    // player's state has to be updated before this callback runs.
    const bool isLast = _currentNavi->next_tid.empty();
    RestApiManager::Instance()->RequestUserGetNaviQuestReward(
        _currentNavi->tid,
        Guard(this, [this, isLast](RestApiManager::JToken) { isLast ? SetActive(false) : InitInfo(); }));
}

void UINaviQuest::OnClickMoveBtn() {
    static const OrderedMap<std::string, std::string> screens{{"content", "UIContent"},
                                                              {"hero", "UICharacterListViewer"},
                                                              {"inven", "UIInventory"},
                                                              {"talk", "UISarnTalk"}};
    if (!_questinfo) return;
    // Stages are handled first because they need a target from the quest, while the map only names
    // screens to open. A move type found in neither does nothing.
    if (_currentNavi->quest_navi_move_type == "stage") return GoToStage();
    if (const std::string* screen = screens.Find(_currentNavi->quest_navi_move_type))
        UIManager::Instance()->Show(*screen);
}

void UINaviQuest::GoToStage() const {
    const auto* stage = Tables().Stage_Table().TryGetData(_questinfo->quest_condition_value);
    if (!stage) return;
    UIManager& screens = *UIManager::Instance();
    // This one content type opens as a dungeon from the content screen. Other stages open the
    // chapter screen and then the stage screen, which gets the theme as its index and the stage
    // row as its data.
    if (stage->contents_type_id == Consts::CONTENTS_TYPE_ID::manjang) {
        screens.Show<UIContent>();
        screens.ShowDungeon(stage->contents_type_id);
    } else {
        screens.Show<UIChapter>();
        screens.Show<UIStage>({{UIOption::Index, stage->theme_id}, {UIOption::Data, stage}});
    }
}
