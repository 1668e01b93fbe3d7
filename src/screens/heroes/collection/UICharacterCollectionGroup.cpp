/*
 * Shows one group of the hero collection at a time, with portraits and tabs for its heroes and the
 * missions of the selected one. _pageIndex, _characterTabIndex and _currentMissionTab say what is
 * on screen; clicks change them and redraw what depends on them. StateOf turns missions into
 * records, reading the player's state anew on each call, and the cells of the scroll draw those
 * records. Single claims and the claim for all meet in Claim, whose answer renews dots and
 * records. Init has to come first, as it loads the groups and connects the cells.
 */
#include "screens/heroes/collection/UICharacterCollectionGroup.h"

#include "core/Call.h"
#include "core/ResourceManager.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/heroes/collection/UIPopupCharacterCollectionLevelReward.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/progress/RewardInfo.h"
#include "story/player/SequenceCharacter.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Collection_Character_Table.h"
#include "tables/heroes/Collection_Mission_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

using ExtensionMethod::ToTableText;
using MissionType = Consts::MISSION_CLEAR_CONDITION_TYPE;

namespace {

// Below the page itself: the two kinds of missions, the missions of each, and as many as one digit counts.
constexpr const char* KindDot = "reddot_collection_group_character_mission";
constexpr const char* MissionDot = "reddot_collection_group_character_mission_reward";
constexpr int MostMissions = 10;
// The place here is the index of the kind's dot: 0 for level, 1 for awaken. The cells and the two
// tabs write the same numbers out, so the order is shared with them.
constexpr MissionType Kinds[] = {MissionType::level, MissionType::awaken};

// Without the hero the mission isn't done. If it asks for 30, level 29 is too little and level 30
// is enough. Whether the reward was taken comes from RewardInfo alone, as the opposite of its
// IsReceivable.
CharacterCollectionRewardCellData StateOf(const Collection_Mission_TableData& mission) {
    const auto hero = Player().CharacterInfo.GetSarn(mission.char_tid);
    const bool isLevel = mission.mission_clear_condition_type == MissionType::level;
    return {mission.tid,
            hero && (isLevel ? hero->Level : hero->Breakthrough()) >= mission.mission_clear_value,
            !Player().RewardInfo.IsReceivable(RewardType::collection_mission, mission.tid)};
}

}  // namespace

void CharacterCollectionRewardCell::ShowRecord(CharacterCollectionRewardCellData& data) {
    const auto* mission = Tables().Collection_Mission_Table().TryGetData(data.MissionTid);
    if (!mission) return;
    _rewardReceivableObject->SetActive(data.IsWaiting());
    _rewardReceivedObject->SetActive(data.IsReceived);

    const auto* hero = Tables().Character_PC_Table().TryGetData(mission->char_tid);
    const std::string name = hero ? ToTableText(hero->str) : "";
    _missionTmp->SetText(Format(ToTableText(mission->mission_str), name, mission->mission_clear_value));

    const auto& rewards = Tables().Reward_Table().GetDatas(mission->mission_reward);
    ShowFirst(_rewardCells, static_cast<int>(rewards.size()));
    for (std::size_t i = 0; i < std::min(rewards.size(), _rewardCells.size()); ++i) {
        _rewardCells[i]->ShowReward(*rewards[i]);
        _rewardCells[i]->SetActiveAcquired(data.IsReceived);
    }
    // The record's place is also the mission's place in UpdateReddots, because both go through the
    // same list of tids in the same order.
    _uiReddot->UpdateRedDot(MissionDot, DataIndex(),
                            mission->mission_clear_condition_type == MissionType::level ? 0 : 1);
}

void CharacterCollectionRewardCell::OnClickRewardCell() {
    if (const auto mission = Record(); mission && mission->IsWaiting()) Call(OnClaim, mission);
}

void UICharacterCollectionGroup::Init() {
    UIBase::Init();
    _pageList = Tables().Collection_Character_Table().GetGroupIds();
    _rewardScroll->Init();
    for (const auto& cell : _rewardScroll->GetCellToList<CharacterCollectionRewardCell>()) {
        // The list is handed over once; later it is only cleared and refilled, never replaced.
        cell->SetCellDatas(_cellDatas);
        cell->OnClaim = [this](const auto& mission) { Claim({mission}); };
    }
    for (int kind = 0; kind < 2; ++kind) {
        RedDots().Renew(KindDot, kind, 0);
        for (int mission = 0; mission < MostMissions; ++mission) RedDots().Renew(MissionDot, mission, kind);
    }
    UIPopupCharacterCollectionLevelReward::RegisterReddots();
}

void UICharacterCollectionGroup::Show(const UIOptions& options) {
    if (!_pageList.empty()) ShowPage(options.Get(UIOption::Index).Get<int>());
}

void UICharacterCollectionGroup::Refresh() {
    UIBase::Refresh();
    if (!_pageList.empty()) UpdateUI();
}

// A place in this list serves as the index of the tab, of the portrait and of _characterTabIndex
// alike.
std::vector<std::string> UICharacterCollectionGroup::Heroes() const {
    return ColumnOf(Tables().Collection_Character_Table().GetDataList(GroupId()),
                    &Collection_Character_TableData::character_tid);
}

void UICharacterCollectionGroup::ShowPage(int page) {
    const int pages = static_cast<int>(_pageList.size());
    // The remainder of a negative number is negative in C++, hence the second step: with 5 pages,
    // -1 stays -1, becomes 4 by the addition and remains 4, while 5 gives 0. The arrows therefore
    // run round in both directions.
    _pageIndex = ((page % pages) + pages) % pages;
    _characterTabIndex = 0;
    _currentMissionTab = MissionType::level;
    UpdateUI();
    _rewardScroll->FocusLine(0);
}

void UICharacterCollectionGroup::UpdateUI() {
    _groupNameTmp->SetText(ToTableText(Tables().Collection_Character_Table().GetGroupName(GroupId())));
    const auto heroes = Heroes();
    ShowFirst(_characterTabObjects, static_cast<int>(heroes.size()));
    ShowOnly(_tabSelectedObjects, _characterTabIndex);
    // Names and dots are reached with the same i, though only the images are counted, so the three
    // lists need the same length.
    for (std::size_t i = 0; i < std::min(heroes.size(), _characterTabImages.size()); ++i) {
        const auto* hero = Tables().Character_PC_Table().TryGetData(heroes[i]);
        if (!hero) continue;
        ExtensionMethod::SetSprite(*_characterTabImages[i], hero->char_icon_square_02);
        _characterTabNameTmps[i]->SetText(ToTableText(hero->str));
        _tabReddots[i]->UpdateRedDot("reddot_collection_group_character", static_cast<int>(i), _pageIndex);
    }
    ShowPortraits();
    UpdateReddots();
    _levelTabReddot->UpdateRedDot(KindDot, 0, 0);
    _breakthroughTabReddot->UpdateRedDot(KindDot, 1, 0);
    _levelRewardReddot->UpdateRedDot("reddot_collection_group_level", 0, _pageIndex);
    ShowMissions();
}

// Those whom the player doesn't have are shadows.
void UICharacterCollectionGroup::ShowPortraits() {
    // Portraits of earlier pages stay in the dictionary until Close, so they are all hidden before
    // this group's are shown.
    for (const auto& [tid, portrait] : _sequenceCharacterDic) SetShown(portrait, false);
    const auto heroes = Heroes();
    ShowFirst(_characterTransforms, static_cast<int>(heroes.size()));
    for (std::size_t i = 0; i < std::min(heroes.size(), _characterTransforms.size()); ++i) {
        // A portrait is made once and reused when its page comes back. An empty entry counts as
        // missing, so the next call tries again.
        if (!_sequenceCharacterDic.Get(heroes[i]))
            _sequenceCharacterDic.Set(heroes[i],
                                      SequenceCharacter::Create(heroes[i], *_characterTransforms[i]));
        const Ref<SequenceCharacter> portrait = _sequenceCharacterDic.Get(heroes[i]);
        if (!portrait) continue;
        portrait->SetActive(true);
        // Set on every pass, so a hero won since the last one loses the shadow at the next
        // Refresh.
        portrait->SetColorBlack(Player().CharacterInfo.GetSarn(heroes[i]) ? 0.0f : 0.8f);
    }
}

// The portraits are large, so they go with the page.
void UICharacterCollectionGroup::Close(bool needCached) {
    UIBase::Close(needCached);
    // The member is emptied before the loop starts, so a page shown again creates its portraits
    // anew instead of finding released ones.
    for (const auto& [tid, portrait] : std::exchange(_sequenceCharacterDic, {}))
        if (portrait) ResourceManager::Instance()->ReleaseInstance(&portrait->GetObject());
}

void UICharacterCollectionGroup::ShowMissions() {
    const bool isLevel = _currentMissionTab == MissionType::level;
    _levelTabObject->SetActive(isLevel);
    _breakthroughTabObject->SetActive(!isLevel);
    // Comes before ActivateCells, which needs the new count. After a claim UpdateMissions runs
    // alone, as claiming changes no count.
    UpdateMissions();
    _rewardScroll->ActivateCells(static_cast<int>(_cellDatas.size()));
}

void UICharacterCollectionGroup::UpdateMissions() {
    _cellDatas.clear();
    const auto& missions = Tables().Collection_Mission_Table();
    for (const std::string& tid : missions.GetCharacterMissionTidsByType(
             GroupId(), ItemAt(Heroes(), _characterTabIndex), _currentMissionTab))
        _cellDatas.push_back(std::make_shared<CharacterCollectionRewardCellData>(StateOf(*missions[tid])));
    _rewardScroll->UpdateAllActivedCellData();
    _allReceivedDimmedObject->SetActive(
        std::ranges::none_of(_cellDatas, [](const auto& mission) { return mission->IsWaiting(); }));
}

// Covers both kinds for the selected hero, so changing the mission tab needs no update. All ten
// places are written: with four missions, places 4 to 9 are switched off, or they would keep what
// the previous hero left.
void UICharacterCollectionGroup::UpdateReddots() const {
    const auto& missions = Tables().Collection_Mission_Table();
    for (int kind = 0; kind < 2; ++kind) {
        const auto& tids = missions.GetCharacterMissionTidsByType(
            GroupId(), ItemAt(Heroes(), _characterTabIndex), Kinds[kind]);
        for (int place = 0; place < MostMissions; ++place)
            RedDots().SetActiveRedDot(
                MissionDot, place, kind,
                place < std::ssize(tids) && StateOf(*missions[tids[place]]).IsWaiting());
    }
}

void UICharacterCollectionGroup::OnClickCharacter(int index) {
    if (index == _characterTabIndex) return;
    _characterTabIndex = index;
    UpdateUI();
    _rewardScroll->FocusLine(0);
}

void UICharacterCollectionGroup::OnClickMissionTab(MissionType type) {
    _currentMissionTab = type;
    ShowMissions();
    _rewardScroll->FocusLine(0);
}

void UICharacterCollectionGroup::OnClickArrowButton(int direction) { ShowPage(_pageIndex + direction); }

void UICharacterCollectionGroup::OnClickCollectionLevelReward() {
    UIManager::Instance()->Show<UIPopupCharacterCollectionLevelReward>({{UIOption::Tid, GroupId()}});
}

void UICharacterCollectionGroup::OnClickAllCollectioReward() {
    // A copy, because erasing from _cellDatas would take the other missions off the screen. Only
    // the selected hero's missions of the open kind are claimed.
    auto waiting = _cellDatas;
    std::erase_if(waiting, [](const auto& mission) { return !mission->IsWaiting(); });
    if (waiting.empty()) return Toast("str_ui_post_receive_deny_06");
    Claim(std::move(waiting));
}

// Nothing else can be claimed until the server has answered; what it refuses can be tried again.
void UICharacterCollectionGroup::Claim(SharedList<CharacterCollectionRewardCellData> missions) {
    if (!_claim.Ended()) return;
    std::vector<std::string> tids;
    for (const auto& mission : missions) tids.push_back(mission->MissionTid);
    _claim = Session().RequestRewardGetCollecionMissionReward(tids, Guard(this, [this] {
                                                                  UpdateReddots();
                                                                  UpdateMissions();
                                                              }));
}
