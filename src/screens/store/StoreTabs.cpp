/*
 * Fills the tabs, log lines and reward icons of stores and quests. The tabs share StoreTabButton,
 * which sets the title and switches between open and closed; the special tabs add what they stand
 * for and, for quests, a badge.
 */
#include "screens/store/StoreTabs.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "screens/store/daily/UIQuest.h"
#include "state/Shorthands.h"
#include "tables/items/Attendance_Reward_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

// A tab starts closed with its title, so EnableTab has to come after this.
void StoreTabButton::SetTitle(const std::string& textTid) {
    _title->SetText(ExtensionMethod::ToTableText(textTid));
    DisableTab();
}

void StoreTabButton::Show(bool isOpen) {
    _bg->SetActive(isOpen);
    _button->interactable = !isOpen;
}

void UIStoreMenuTab::InitData(const std::string& tab, const std::string& titleTid) {
    _thisTab = tab;
    SetTitle(titleTid);
}

void UIQuestTab::Init(Consts::QUEST_TYPE questType) {
    _questType = questType;
    SetTitle(GameInfoManager::ReturnQuestTypeString(questType));
    // The tab for all quests gets no badge of its own.
    if (questType != Consts::QUEST_TYPE::all)
        _redDot->UpdateRedDot("reddot_quests_" + NameOf(questType), ToInt(questType));
}

void UIQuestTab::OnClickThisMenu() {
    EnableTab();
    if (auto* screen = UIManager::Instance()->GetUI<UIQuest>()) screen->UpdateTab(_questType);
}

void StoreSubTabCell::ShowRecord(StoreSubTabCellData& data) { _tab->SetTitle(data.Data->store_str_tid); }
void StoreSubTabCell::OnClickSubTab() { _tab->EnableTab(); }

void ProfileCell::SetLogData(const std::string& title, const std::string& amount, Object& parent) {
    SetActive(true);
    // The texts go into the copy; the sample keeps its own and can serve for the next entry.
    ProfileCell& line = Instantiate(*this, &parent);
    line._titleTMP->SetText(title);
    line._amountTMP->SetText(amount);
}

// A subscription stands for what it brings every day.
void PackageItemCell::InitData(const std::string& packageId, const Reward_TableData& reward) {
    // Each lookup may fail, and then the reward's own icon stays.
    const Reward_TableData* shown = &reward;
    if (reward.item_type == Consts::ITEM_TYPE::subscribe)
        if (const auto* day = ItemAt(Tables().Attendance_Reward_Table().GetDatas(reward.item_tid), 0))
            if (const auto* daily = Tables().Reward_Table().GetRewardDataByGroupId(day->attendance_reward))
                shown = daily;
    // The name and the count come from the reward itself, even when the icon is that of the daily
    // one.
    _packageGroupName = packageId + "_" + reward.item_tid;
    _count->SetText("X " + ToText(reward.item_min));
    ExtensionMethod::SetSprite(*_icon, GameInfoManager::GetCostData(shown->item_tid, shown->item_type));
}
