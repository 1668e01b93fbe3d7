/*
 * Runs the guide: a list of heroes, the details of the chosen one, and the try-out battle with a
 * ready-made team. UpdateData rebuilds the records and clears the choice, so a Select has to
 * follow it; Select moves the marks and redraws the details through Guide and Stage, which look up
 * the rows of _selectedIndex. The popup edits the breakthrough and hands it back through
 * SetBreakThrough, which saves it, and EnterStage applies it to the team. The place in the guide
 * table ties together records, red dots and saved breakthroughs.
 */
#include "screens/heroes/guide/UICharacterGuide.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/storage/SaveFile.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/heroes/guide/GuideCharacterCell.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/RewardInfo.h"
#include "tables/PlainTables.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

using ExtensionMethod::SetSprite;
using ExtensionMethod::ToTableText;

namespace {

// The public key is part of the name, so the saved levels are kept apart by key.
std::string BreakthroughKey() { return Session().GetPublicKey() + "_breakthroughDic"; }

}  // namespace

// Starts from the level in use. Picking another changes just _select and the marks; the guide
// learns of it in Save, on OK, so cancelling leaves the old level.
void UICharacterGuideBreakPopup::Show() {
    Load(_uICharacterGuide->BreakThrough());
    _alertInfo->Show(Consts::PopupButtonType::OK_CANCEL, {}, true, ToTableText("str_ui_awaken_stat_001"),
                     [this] { Save(); });
}

void UICharacterGuideBreakPopup::Load(int level) {
    _select = level;
    ShowOnly(_ons, level);
}

void UICharacterGuideBreakPopup::Save() {
    _uICharacterGuide->SetBreakThrough(_select);
    _alertInfo->Close();
}

// Whatever RewardInfo doesn't call receivable counts as received here. The guide's rows share
// their ids with the heroes, so callers may pass either.
bool UICharacterGuide::IsRewardReceived(const std::string& heroTid) {
    return !Player().RewardInfo.IsReceivable(RewardType::guide, heroTid);
}

void UICharacterGuide::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    _cellList = _recycleScroll->GetCellToList<GuideCharacterCell>();
    for (const auto& cell : _cellList) {
        cell->SetCellDatas(_dataList);
        cell->OnClickedCell = [this](int index) { OnClickedCell(index); };
    }
    // The dots are numbered by the row's place, the same number that UpdateData sets and that a
    // cell passes as its DataIndex.
    for (int index = 0; index < Tables().Character_Guide_Table().ArrayCount(); ++index)
        RedDots().Renew(TabDot, index);
}

void UICharacterGuide::Show(const UIOptions& options) {
    // Loaded before Select, which prints the level of the chosen hero. With nothing saved the map
    // stays as it is.
    if (auto saved = SaveFile::Load<OrderedMap<int, int>>(BreakthroughKey()))
        _breakthroughDic = std::move(*saved);
    UpdateData();
    const int index = options.Get(UIOption::Index).Get<int>();
    Select(index);
    // Select clamps the place, so the list scrolls to the result and not to the request: 50 in a
    // guide of 20 heroes ends at 19.
    _recycleScroll->FocusLine(_selectedIndex);
}

// The player may have won the try-out meanwhile.
void UICharacterGuide::Refresh() {
    UIBase::Refresh();
    // Kept aside because UpdateData sets _selectedIndex to -1.
    const int index = _selectedIndex;
    UpdateData();
    Select(index);
}

void UICharacterGuide::UpdateData() {
    _dataList.clear();
    for (const auto& guide : Tables().Character_Guide_Table().DataArray()) {
        // The size before the push is the place of this row. The dots are set before the cells are
        // activated below, since a cell reads its dot when it is drawn.
        RedDots().SetActiveRedDot(TabDot, static_cast<int>(_dataList.size()),
                                  !Player().GuideInfo.IsClear(guide.guide_stage));
        _dataList.push_back(std::make_shared<GuideCharacterCellData>(GuideCharacterCellData{guide.tid}));
    }
    // With no former choice, the next Select has nobody to unmark and leaves the earlier portrait
    // empty.
    _selectedIndex = -1;
    SetSprite(*_beforePortraitImage, "UI_Empty");
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}

void UICharacterGuide::Select(int index) {
    if (_dataList.empty()) return;
    index = std::clamp(index, 0, static_cast<int>(_dataList.size()) - 1);
    // Has to run while _selectedIndex is still the old place. Going from 2 to 5 animates just the
    // cells showing 2 and 5; if one is out of sight, its record is updated below and it is drawn
    // correctly when it scrolls in.
    for (const auto& cell : _cellList)
        if (cell->ActiveSelf() && (cell->DataIndex() == index || cell->DataIndex() == _selectedIndex))
            cell->SetActiveLook(cell->DataIndex() == index);
    if (const auto before = ItemAt(_dataList, _selectedIndex)) {
        // Unmarked before the new one is marked, so that selecting the same place again leaves it
        // selected.
        before->IsSelected = false;
        if (const auto* hero = Tables().Character_PC_Table().TryGetData(before->Tid))
            SetSprite(*_beforePortraitImage, hero->char_icon_square_01);
    }
    _selectedIndex = index;
    _dataList[index]->IsSelected = true;
    UpdateUI();
}

void UICharacterGuide::OnClickedCell(int index) {
    // A click on the chosen hero would otherwise replay the animation and make him his own
    // predecessor in the earlier portrait.
    if (index == _selectedIndex) return;
    Select(index);
    if (_portraitAnimator) _portraitAnimator->Play("Appear", 0, 0);
}

// Null while nothing is chosen (-1) or the row is missing; Stage passes this on, so callers test
// the result.
const Character_Guide_TableData* UICharacterGuide::Guide() const {
    const auto hero = ItemAt(_dataList, _selectedIndex);
    return hero ? Tables().Character_Guide_Table().TryGetData(hero->Tid) : nullptr;
}

const Stage_TableData* UICharacterGuide::Stage() const {
    return Guide() ? Tables().Stage_Table().TryGetData(Guide()->guide_stage) : nullptr;
}

void UICharacterGuide::UpdateUI() {
    // Two digits, so 3 reads 03.
    _breakthrouhTMP->SetText(Format("{0:00}", BreakThrough()));
    const auto* guide = Guide();
    const auto* hero = guide ? Tables().Character_PC_Table().TryGetData(guide->tid) : nullptr;
    if (!hero) return;
    SetSprite(*_portraitImage, hero->char_icon_square_01);
    SetSprite(*_portraitImage2, hero->char_icon_square_01);
    SetSprite(*_btnChImage, hero->char_icon_square_02);
    SetSprite(*_attributeImage, ExtensionMethod::ToIconId(hero->character_style));
    SetSprite(*_classIconImage, ExtensionMethod::ToClassIconId(hero->class_type));
    _nameTmp->SetText(ToTableText(hero->str));
    ExtensionMethod::ToTableArgs(*_traitTmp,
                                 {ToTableText(ExtensionMethod::AttributeString(hero->character_style))});
    _classNameTmp->SetText(ExtensionMethod::ToTableText(hero->class_type));
    if (_aboutTmp) _aboutTmp->SetText(ToTableText(guide->str_character_guide));

    const bool isReceived = IsRewardReceived(guide->tid);
    // Three cases: not yet won shows the "not received" icon in the dull colour, won but unpaid
    // the same icon in _receivableColor, and paid the "received" icon in _notreceivableColor.
    const bool isWaiting = Player().GuideInfo.IsClear(guide->guide_stage) && !isReceived;
    SetSprite(*_rewardReceivedImage, isReceived ? _rewardReceivedIconId : _rewardNotReceivedIconId);
    _rewardReceivedImage->colour = isWaiting ? _receivableColor : _notreceivableColor;
    UpdateRewardUI();
}

void UICharacterGuide::UpdateRewardUI() {
    const auto* stage = Stage();
    if (!stage || stage->first_reward_clear.empty()) return;
    // The stage names groups of rewards, which are joined into one row in their order. With 3
    // rewards and 5 cells, cells 3 and 4 are hidden; rewards beyond the last cell aren't shown.
    std::vector<const Reward_TableData*> rewards;
    for (const std::string& group : stage->first_reward_clear)
        for (const auto* reward : Tables().Reward_Table().GetDatas(group)) rewards.push_back(reward);
    for (std::size_t i = 0; i < _rewardItemCellArray.size(); ++i) {
        const auto& cell = _rewardItemCellArray[i];
        cell->SetActive(i < rewards.size());
        if (i >= rewards.size()) continue;
        cell->ShowReward(*rewards[i]);
        cell->SetActiveAcquired(Player().GuideInfo.IsClear(stage->tid));
    }
}

void UICharacterGuide::ShowBreakThroughPopup() { _uICharacterGuideBreakPopup->Show(); }

void UICharacterGuide::SetBreakThrough(int level) {
    // Stored under the hero's place, not his id, so the saved levels depend on the order of the
    // guide's rows. The whole map is written at once.
    _breakthroughDic.Set(_selectedIndex, level);
    SaveFile::Save(BreakthroughKey(), _breakthroughDic);
    _breakthrouhTMP->SetText(Format("{0:00}", level));
}

void UICharacterGuide::OnClickEnter() {
    const auto* guide = Guide();
    if (!guide) return;
    // A first try starts directly; one that is already won asks before it is played again.
    if (!Player().GuideInfo.IsClear(guide->guide_stage)) return EnterStage();
    UIManager::Instance()->ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
                                      .message = ToTableText("str_ui_character_guide_already_01"),
                                      .ok = ToTableText("str_ui_ok_default"),
                                      .cancel = ToTableText("str_ui_default_cancel"),
                                      .isUseDimdClose = true,
                                      .onClickOK = Guard(this, [this] { EnterStage(); })});
}

void UICharacterGuide::EnterStage() {
    const auto* stage = Stage();
    if (!stage) return;
    // The team comes from the stage's row, not from the player's own heroes. The chosen level goes
    // both to its heroes and to GuideBreakthrough, and the dungeon is entered last, when team and
    // level are in place.
    const auto team = std::make_shared<SarnTeamData>();
    team->SetGuideTeam(stage->stage_team_apply);
    for (const auto& hero : team->Heroes()) hero->UpdateBreakthroughInfo(BreakThrough());
    Player().GuideBreakthrough = BreakThrough();
    Player().OrganizationInfo.SelectedTeam = team;
    Player().AccountInfo.SelectedCookItemTid.clear();  // that of the last battle
    Player().OnEnterDungeon(stage->tid, {}, true);
}

void UICharacterGuide::OnClickPreview() {
    if (const auto* guide = Guide())
        UIManager::Instance()->Show("UICharacter", {{UIOption::Tid, guide->tid}});
}

void UICharacterGuide::OnClickGoVaruvaStore() {
    constexpr const char* HeroStore = "store_char_01";
    // The store screen needs the type of the shelf besides its id; if the table has none, nothing
    // opens.
    const std::string type = Tables().Store_Table().GetStoreType(HeroStore);
    if (!type.empty())
        UIManager::Instance()->Show("UIStore", {{UIOption::Index, type}, {UIOption::Tid, HeroStore}});
}
