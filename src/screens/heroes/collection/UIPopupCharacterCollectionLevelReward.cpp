/*
 * Lists the rewards a whole group can earn step by step, and claims one of them or all that are
 * waiting. UpdateData builds a record for each step, whose constructor counts the heroes who have
 * reached it; UpdateUI then draws tabs, dots and cells from these records. Show sets _tid before
 * anything else, because the records, the tabs and the claims all depend on it. After a claim is
 * answered, everything is rebuilt from the player's state.
 */
#include "screens/heroes/collection/UIPopupCharacterCollectionLevelReward.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/progress/RewardInfo.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Collection_Character_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

using ExtensionMethod::ToTableArgs;
using ExtensionMethod::ToTableText;

namespace {

constexpr const char* StepDot = "reddot_collection_group_level_reward";

// Used both for the dots and for the list, so that each step in the list has a dot.
int StepCount() { return Tables().Character_Breakthrough_Table().ArrayCount(); }

}  // namespace

CharacterCollectionLevelRewardCellData::CharacterCollectionLevelRewardCellData(std::string groupId,
                                                                               std::string rewardGroupId,
                                                                               int step, int optionValue)
    : Tid(std::move(groupId)),
      Index(step),
      RewardGroupId(std::move(rewardGroupId)),
      OptionValue(optionValue) {
    // Reads Tid, since groupId has already been moved from. With three heroes, two of them at
    // breakthroughs 2 and 1 and the third missing, steps 0 and 1 count 2 and step 2 counts 1, so
    // no step is complete.
    for (const auto* member : Tables().Collection_Character_Table().GetDataList(Tid)) {
        const auto hero = Player().CharacterInfo.GetSarn(member->character_tid);
        ActivatedCount += hero && hero->Breakthrough() >= step ? 1 : 0;
        ++HeroCount;
    }
    // Each step is kept under its own key: step 2 of group "a" is "a_2".
    IsReceived = !Player().RewardInfo.IsReceivable(RewardType::HC, fmt::format("{}_{}", Tid, step));
    IsReceivable = ActivatedCount >= HeroCount;
}

void CharacterCollectionLevelRewardCell::ShowRecord(CharacterCollectionLevelRewardCellData& step) {
    // Also covers a reward that was already received, not only one out of reach.
    _receivableObject->SetActive(!step.IsWaiting());
    if (const auto* reward = Tables().Reward_Table().GetRewardDataByGroupId(step.RewardGroupId))
        _rewardCell->ShowReward(*reward);
    _rewardCell->SetActiveAcquired(step.IsReceived);
    // Titles count from 1 by the place in the list: place 0 takes the text ending in 01 and shows
    // level 1.
    _mission->SetText(ToTableText(fmt::format("str_collection_character_condition_{:02}", DataIndex() + 1)));
    _missionActivatedCountTmp->SetText(Format("({0} / {1})", step.ActivatedCount, step.HeroCount));
    _level->SetText(ToTableArgs("str_ui_limit_break_level", {DataIndex() + 1}));
    if (_reward) ExtensionMethod::ToTableArgs(*_reward, {step.OptionValue});
    _uiReddot->UpdateRedDot(StepDot, DataIndex(), 0);
}

void CharacterCollectionLevelRewardCell::OnClickRewardCell() {
    // Hands on the step of the record, not the cell's place, because Claim sends steps.
    if (const auto step = Record(); step && step->IsWaiting()) Call(OnClaim, step->Index);
}

void UIPopupCharacterCollectionLevelReward::RegisterReddots() {
    for (int step = 0; step < StepCount(); ++step) RedDots().Renew(StepDot, step, 0);
}

void UIPopupCharacterCollectionLevelReward::Init() {
    UIBase::Init();
    RegisterReddots();
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<CharacterCollectionLevelRewardCell>()) {
        cell->SetCellDatas(_dataList);
        // The braces make a list with the one step in it, so a single claim takes the same way as
        // a claim for all.
        cell->OnClaim = [this](int step) { Claim({step}); };
    }
}

void UIPopupCharacterCollectionLevelReward::Show(const UIOptions& options) {
    _tid = options.Get(UIOption::Tid).Get<std::string>();
    UpdateUI();
    // The number of cells is known only after UpdateUI has filled the list.
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}

void UIPopupCharacterCollectionLevelReward::UpdateData() {
    _dataList.clear();
    const std::size_t heroes = Tables().Collection_Character_Table().GetDataList(_tid).size();
    // Groups of other sizes have no rewards here and leave the list empty.
    if (heroes != 2 && heroes != 3) return;
    for (int step = 0; step < StepCount(); ++step) {
        // Two heroes use reward 1 for step 0 and reward 3 for each further step; three heroes use
        // 2 and 4. All steps after the first thus share one reward.
        const int number = (step == 0 ? 1 : 3) + (heroes == 3 ? 1 : 0);
        const auto& reward = Define(fmt::format("qn_relation_reward_{:02}", number));
        if (const auto value = Parse<int>(reward.opt_02_str))
            _dataList.push_back(std::make_shared<CharacterCollectionLevelRewardCellData>(
                _tid, reward.opt_01_str, step, *value));
        else if (step == 0 && !reward.tid.empty())
            return;  // or each further step would have the title of the one before it
    }
}

void UIPopupCharacterCollectionLevelReward::UpdateUI() {
    UpdateData();
    const auto& members = Tables().Collection_Character_Table().GetDataList(_tid);
    ShowFirst(_tabObjects, static_cast<int>(members.size()));
    for (std::size_t i = 0; i < std::min(members.size(), _characterImages.size()); ++i)
        if (const auto* hero = Tables().Character_PC_Table().TryGetData(members[i]->character_tid)) {
            ExtensionMethod::SetSprite(*_characterImages[i], hero->char_icon_square_02);
            _characterNames[i]->SetText(ToTableText(hero->str));
        }
    for (const auto& step : _dataList) RedDots().SetActiveRedDot(StepDot, step->Index, 0, step->IsWaiting());
    _recycleScroll->UpdateAllActivedCellData();
    // An empty list has nothing waiting either, so the button is dimmed then too.
    _receiveAllDimmedObject->SetActive(
        std::ranges::none_of(_dataList, [](const auto& step) { return step->IsWaiting(); }));
}

void UIPopupCharacterCollectionLevelReward::OnClickReceiveAll() {
    std::vector<int> steps;
    for (const auto& step : _dataList)
        if (step->IsWaiting()) steps.push_back(step->Index);
    if (steps.empty()) return Toast("str_ui_post_receive_deny_06");
    Claim(steps);
}

void UIPopupCharacterCollectionLevelReward::Claim(const std::vector<int>& steps) {
    // One request serves single claims and the claim for all, so a second click does nothing while
    // the first is under way.
    if (!_claim.Ended()) return;
    _claim = Session().RequestRewardReceiveCollection(_tid, steps, Guard(this, [this] { UpdateUI(); }));
}
