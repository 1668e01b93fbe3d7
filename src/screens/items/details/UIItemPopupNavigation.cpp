/*
 * Lists the ways to get an item and takes the player along the one that is chosen. Show asks
 * MakeWay to turn each place in the item's Navi row into a record, and the scroll's cells draw
 * those records from the shared _dataList. A cell passes its record to its lock, which decides
 * whether the way is open, and its shortcut button later picks a screen by the record's type.
 * Stage ways differ throughout: their target, their lock and their message come from the stage
 * itself, not from the layout's dictionaries.
 */
#include "screens/items/details/UIItemPopupNavigation.h"

#include "core/text/TextHelpers.h"
#include "screens/contents/events/UIEventStage.h"
#include "screens/contents/hub/UIContent.h"
#include "screens/crafting/UICraft.h"
#include "screens/items/UIInventory.h"
#include "screens/stage/info/UIStageInfoPopup.h"
#include "screens/store/UIStore.h"
#include "state/Shorthands.h"
#include "state/events/EventInfo.h"
#include "state/helpers/ContentHelpers.h"
#include "state/items/EquipInfo.h"
#include "state/progress/DungeonInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "ui/UIManager.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

using Consts::INVENTORY_TAB_TYPE;
using enum Consts::ITEM_NAVI_SORT_TYPE;

// The stage by which the game finds each content.
const OrderedMap<std::string, std::string> stagesOfContents{
    {"instance_elemental_red", "con_elemental_red_lv1"},
    {"instance_elemental_green", "con_elemental_green_lv1"},
    {"instance_elemental_blue", "con_elemental_blue_lv1"},
    {"instance_elemental_purple", "con_elemental_purple_lv1"},
    {"instance_road", "con_road_001"},
    {"instance_gold_dungeon", "con_gold_01_lv1"},
    {"instance_expdungeon", "con_exp_01_lv1"},
    {"instance_challenge", "challenge_01_lv1"},
    {"instance_trial", "trial_01_lv1"},
    {"instance_position_01", "con_position_01_lv1"},
    {"instance_position_02", "con_position_02_lv1"},
    {"instance_position_03", "con_position_03_lv1"},
    {"instance_position_04", "con_position_04_lv1"},
    {"instance_relay_boss_01", "con_relay_boss_01_lv1"},
    {"instance_relay_boss_02", "con_relay_boss_02_lv1"},
    {"instance_relay_boss_03", "con_relay_boss_03_lv1"},
    {"instance_pvp", "instance_pvp_01"},
    {"instance_total", "instance_total"}};

// The keys are the values of ways of type change; a value that isn't here makes the shortcut do
// nothing.
const OrderedMap<std::string, INVENTORY_TAB_TYPE> tabsOfChanges{
    {"hopae", INVENTORY_TAB_TYPE::equipment},
    {"consumables", INVENTORY_TAB_TYPE::consumables},
    {"currency", INVENTORY_TAB_TYPE::stuff},
    {"cook_inventory", INVENTORY_TAB_TYPE::cook}};

// The range test needs the three stage types to stand next to each other in the enum, from normal
// to veryhard.
bool IsStage(Consts::ITEM_NAVI_SORT_TYPE type) { return type >= stage_normal && type <= stage_veryhard; }
bool IsCraft(Consts::ITEM_NAVI_SORT_TYPE type) { return type == cook || type == production || type == like; }

// "Hard 1 - 3", and for a side stage "Normal 1 - 3 Side 1".
std::string NameOfStage(const Stage_TableData& stage) {
    const Stage_Table& stages = Tables().Stage_Table();
    const std::string mainStage =
        stages.GetMainStageName(stage.theme_id, stage.level_difficulty, stage.stage_id);
    const int number =
        stages.GetStageNumber(stage.theme_id, stage.level_difficulty, stage.level_type, mainStage);
    const std::string difficulty =
        ExtensionMethod::ToTableText(ExtensionMethod::ToStringTid(stage.level_difficulty));
    const std::string name = Format("{0} {1} - {2}", difficulty, stage.theme_id, number);
    if (stage.contents_type_id != Consts::CONTENTS_TYPE_ID::stage_sub) return name;
    return name + " " + ExtensionMethod::ToTableArgs("str_stage_sub_number_default", {stage.extra_id});
}

// Some stores offer only a few of their goods at a time.
bool IsOnSale(const std::string& itemTid, const std::string& storeTid) {
    // One offer is enough: goods that are sold out don't count, but others in the same store with
    // the same item still do. The item is sought among the rewards of the product, since goods can
    // be bundles.
    return std::ranges::any_of(Player().CheckExpiredTime(storeTid), [&](const Store_TableData* goods) {
        const auto items = Tables().Reward_Table().GetRewardItems({goods->product});
        return std::ranges::count(items, itemTid) > 0 && !Player().GetSoldOutItem(goods->tid);
    });
}

// Until when an event runs; one that the player doesn't have is over.
DateTime EndOfEvent(const std::string& number) {
    // A number that doesn't parse is looked up as -1. The default DateTime stands for an event
    // that is over, and the lock compares it with the present time.
    const auto& event = Tables().Event_Story_Table().GetEventData(Parse<int>(number).value_or(-1));
    const auto* times = Player().EventInfo.Event.Find(event.event_connect_tid);
    return times ? DateTime(times->End) : DateTime();
}

void CloseAll() {
    const std::string lobby[] = {"UILobby"};
    UIManager::Instance()->CloseAllUI(lobby);
}

// Opens a screen over nothing but the lobby.
void GoTo(const std::string& screen, const UIOptions& options = {}) {
    CloseAll();
    UIManager::Instance()->Show(screen, options);
}

void GoToStage(const std::string& stageTid) {
    CloseAll();
    UIManager::Instance()->GoContent(stageTid);
}

// A dungeon shows the panel of the level that it is opened with.
std::string HighestOpenLevel(const std::string& firstLevel) {
    // The last open level in the order of GetDatas wins, so the rows must run from low to high. If
    // levels 1 to 3 are open, this gives level 3; if none is open, or firstLevel has no row, it
    // gives firstLevel back.
    std::string highest = firstLevel;
    const Stage_Table& stages = Tables().Stage_Table();
    if (const auto* first = stages[firstLevel])
        for (const auto* level : stages.GetDatas(first->theme_id, first->contents_type_id))
            if (Player().DungeonInfo.IsOpen(level->tid)) highest = level->tid;
    return highest;
}

void GoToStore(const std::string& storeTid) {
    if (!storeTid.empty()) GoTo("UIStore", {{UIOption::Tid, storeTid}});
}

void ShowStage(const std::string& stageTid) {
    UIManager& screens = *UIManager::Instance();
    // With the inventory in sight the player stays there: this popup gives way to the stage's
    // details. From anywhere else the screens are closed and the game goes to the stage.
    if (!screens.GetUIInSight<UIInventory>()) return GoToStage(stageTid);
    screens.Close<UIItemPopupNavigation>();
    screens.Show<UIStageInfoPopup>({{UIOption::Data, Tables().Stage_Table()[stageTid]}});
}

}  // namespace

// Works out afresh whether the way is open, since a cell can be given another record. TID must be
// set first, because the base class's check takes no argument. A way without a lock id stays open,
// even when it has an end date.
void ItemPopupNavigationCellLock::ContentStateUpdate(const ItemPopupNavigationCellData& way) {
    TID = way.LockTid;
    _stage = IsStage(way.NavigationType) ? Tables().Stage_Table().TryGetData(TID) : nullptr;
    _isDateLock = false;
    _isOpen = true;
    if (!TID.empty()) {
        if (IsStage(way.NavigationType))
            _isOpen = Player().IsOpened(TID);
        else
            UIContentLcok::ContentStateUpdate();
        // The date is looked at only if the way is otherwise open, so a way that is still locked
        // keeps the message of its own lock. The moment of the end already counts as over.
        _isDateLock = _isOpen && way.EndDate && Player().NowTime() >= *way.EndDate;
        if (_isDateLock) _isOpen = false;
    }
    UpdateContentIsOpen(_isOpen);
}

void ItemPopupNavigationCellLock::OnClickLockObject() {
    // The date comes first, as it was the reason for closing the way; after it, a stage explains
    // its own lock and the base class explains the others.
    if (_isDateLock) return Toast("str_ui_event_enter_error_02");
    if (!_stage) return UIContentLcok::OnClickLockObject();
    Toast(Player().StageLockMessage(_stage->lock_tid));
}

void ItemPopupNavigationCell::ShowRecord(ItemPopupNavigationCellData& way) {
    const std::string title = "[" + ExtensionMethod::ToTableText(way.ItemTitleId) + "]";
    _onlyTypeObject->SetActive(way.ItemDetailId.empty());
    _typeValuePairObject->SetActive(!way.ItemDetailId.empty());
    _onlyTypeTmp->SetText(title);
    _typeTmp->SetText(title);
    // The detail can be a finished text, as for a store that doesn't sell the item now, so
    // ToTableText has to let such a text through.
    _valueTmp->SetText(ExtensionMethod::ToTableText(way.ItemDetailId));
    _lockObject->ContentStateUpdate(way);
    _shortcutButtonObject->SetActive(way.NavigationType != massage);
}

void ItemPopupNavigationCell::OnClickShortcutButton() {
    if (!Record()) return;
    const ItemPopupNavigationCellData way = *Record();  // the cell may be gone with its screen
    const std::string& target = way.NavigationValue;
    switch (way.NavigationType) {
        // A content without an entry in stagesOfContents has an empty target and leads to the
        // general content screen.
        case content: return target.empty() ? GoTo("UIContent") : GoToStage(HighestOpenLevel(target));
        case store: return GoToStore(target);
        case stage_normal:
        case stage_hard:
        case stage_veryhard: return ShowStage(target);
        case cook: return GoTo("UICraft", {{UIOption::EnumType, UICraft::UICraftTabType::Cook}});
        case production: return GoTo("UICraft", {{UIOption::EnumType, UICraft::UICraftTabType::Craft}});
        case like: return GoTo("UICraft", {{UIOption::EnumType, UICraft::UICraftTabType::Likeability}});
        case quest: return GoTo("UIQuest");
        case change:
            if (const auto* tab = tabsOfChanges.Find(target))
                GoTo("UIInventory", {{UIOption::EnumType, *tab}});
            return;
        case event_main: return GoTo("UIEventStage", {{UIOption::Tid, target}, {UIOption::Index, 1}});
        case massage:
        case exception:
        case collection_character: return;
    }
}

std::string UIItemPopupNavigation::TidOf(const std::string& id) {
    // An id that fits no piece of the player's is taken for a row's id and returned unchanged.
    const auto piece = Player().GetAniUUIDInfo(id);
    return piece ? piece->Tid : id;
}

void UIItemPopupNavigation::Show(const UIOptions& options) {
    Show(options.Get(UIOption::Tid).Get<std::string>());
}

void UIItemPopupNavigation::Show(const std::string& itemTid) {
    // The scroll is set up and its cells are given the list on the first call alone. Later calls
    // refill that same list, and must do so before the cells are activated.
    if (!std::exchange(_isInit, true)) {
        _recycleScroll->Init();
        for (const auto& cell : _recycleScroll->GetCellToList<ItemPopupNavigationCell>())
            cell->SetCellDatas(_dataList);
    }
    _dataList.clear();
    for (const NaviTypeValuePair& place : Tables().Navi_Table().GetNaviDataList(itemTid))
        if (auto way = MakeWay(itemTid, place)) _dataList.push_back(std::make_shared<Way>(std::move(*way)));
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}

// Builds the record of one place. It gives none only for a stage type in which no stage is found
// for the item, and Show then leaves the line out.
std::optional<ItemPopupNavigationCellData> UIItemPopupNavigation::MakeWay(
    const std::string& itemTid, const NaviTypeValuePair& place) const {
    const std::string type = NameOf(place.Type), &value = place.Value;
    Way way{.ItemTid = itemTid, .NavigationType = place.Type, .NavigationValue = value};
    // The three crafting types share one title, and their own name becomes the detail further
    // down: cook has the title under "craft" and the detail under "cook".
    way.ItemTitleId = _navigationStrDic.Get(IsCraft(place.Type) ? "craft" : type);
    if (IsStage(place.Type)) {
        // The place's own value isn't used for a stage. The stage found here serves as both target
        // and lock, which is what ContentStateUpdate expects when it looks TID up in the stage
        // table.
        way.NavigationValue = Player().GetItemDropBestStageData(itemTid, place.Type);
        if (way.NavigationValue.empty()) return {};
        way.LockTid = way.NavigationValue;
        if (const auto* stage = Tables().Stage_Table().TryGetData(way.NavigationValue))
            way.ItemDetailId = NameOfStage(*stage);
        return way;
    }
    // A lock for this very place goes before the one for its whole type, so a single store can
    // have its own while the rest share the entry under "store".
    way.LockTid = _navigationLockTidDic.Get(value);
    if (way.LockTid.empty()) way.LockTid = _navigationLockTidDic.Get(type);
    if (place.Type == store) {
        const auto* tab = Tables().Store_Option_Table().TryGetData(value);
        if (tab) way.ItemDetailId = tab->store_str_tid;
        // The store stays in the list when it doesn't offer the item at present; only its name is
        // put into a text that says so.
        if (tab && !IsOnSale(itemTid, value))
            way.ItemDetailId = ExtensionMethod::ToTableArgs(
                "str_ui_item_source_not_now", {ExtensionMethod::ToTableText(tab->store_str_tid)});
        return way;
    }
    way.ItemDetailId = _navigationStrDic.Get(IsCraft(place.Type) ? type : value);
    if (place.Type == content) {
        // This changes the record's target but not value, which still refers to the place, so the
        // content row below is found by the original id. That row only fills in what the layout's
        // dictionaries left empty.
        way.NavigationValue = stagesOfContents.Get(value);
        const auto* row = Tables().Content_Table().TryGetData(value);
        if (row && way.ItemDetailId.empty()) way.ItemDetailId = row->str;
        if (row && way.LockTid.empty()) way.LockTid = row->str_error_guide;
    }
    // The date takes effect only if a lock id was found above.
    if (place.Type == event_main) way.EndDate = EndOfEvent(value);
    return way;
}
