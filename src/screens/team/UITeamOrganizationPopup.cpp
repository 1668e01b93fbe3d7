/*
 * Changes one place of a preset's team. A hero from the list, or the one who stands in the place,
 * goes through Pick, which redraws the card, the button's caption and the marks in the list. What
 * a submit would do is not stored but worked out each time from the picked hero, the chosen place
 * and the working team. A submit has the helper checked, changes a copy of the team, and saves it
 * if the team rules let it pass.
 */
#include "screens/team/UITeamOrganizationPopup.h"

#include "core/Cases.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/ScrollView.h"
#include "screens/team/HeroCard.h"
#include "screens/team/TeamRules.h"
#include "screens/team/UISkillSlot.h"
#include "screens/team/UITeam.h"
#include "state/Shorthands.h"
#include "state/helpers/SkillHelpers.h"
#include "state/stats/SkillInfo.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/UIManager.h"
#include "ui/dialogs/PlaceholderScreens.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using TeamRules::IsHelper;

void UITeamOrganizationPopup::OnCreated() {
    UITeamOrganizationPopupBase::OnCreated();
    for (const auto& slot : _skillSlotArr)
        slot->OnClickCallback = [this](Consts::SKILL_CATEGORY category) { UpdateSkillInfo(category); };
}

void UITeamOrganizationPopup::Show(Preset preset, int slotIndex, const Hero& hero) {
    _selectSlotIndex = slotIndex;
    if (!Open(std::move(preset))) return;
    // A change of tab drops the pick, so the page for a borrowed hero's place opens with nobody
    // picked.
    if (IsHelper(hero)) return OnClickCharacterTab(HelperTab);
    Pick(hero);
    CheckDimmedToShow();
}

void UITeamOrganizationPopup::Refresh() {
    // Held here because the change of tab below ends in Pick(nullptr).
    const Hero picked = _selectCharInfo;
    OnClickCharacterTab(OwnTab);
    Pick(picked);
    CheckDimmedToShow();
}

void UITeamOrganizationPopup::OnClickCharacterTab(int index) {
    UITeamOrganizationPopupBase::OnClickCharacterTab(index);
    _detailButtonObj->SetActive(index == OwnTab);
    Pick(nullptr);
    CheckDimmedToShow();
}

void UITeamOrganizationPopup::Pick(Hero hero) {
    // A hero without a table row counts as none, since the methods that draw the pick use its row
    // without a test.
    _selectCharInfo = hero && hero->Row() ? std::move(hero) : nullptr;
    UpdateCharacterInfoUI();
    const char* caption = CaseOf<const char*>(
        CharacterOrgnizationState(),
        {{Change::Swap, "str_team_formation_change_01"}, {Change::TakeOut, "str_ui_team_formation_out_001"}},
        "str_ui_team_set_formation_001");
    _submitButtonText->SetText(ExtensionMethod::ToTableText(caption));
    // Taking out passes no hero, so a helper whose uses are spent can still leave the team.
    CheckSumitAble(CharacterOrgnizationState() == Change::TakeOut ? nullptr : _selectCharInfo);
    UpdateCharacterCellUIState(_charList->Shown(), false);
}

void UITeamOrganizationPopup::CheckDimmedToShow() {
    // Reads the picked hero, so the test for no pick has to come before none_of, which is also
    // true for an empty team.
    const auto isAnother = [this](const Hero& hero) { return hero->Tid != _selectCharInfo->Tid; };
    _sumitDimmedObj->SetActive(_isNoSumit || !_selectCharInfo ||
                               std::ranges::none_of(_team.Heroes(), isAnother));
}

void UITeamOrganizationPopup::UpdateCharacterCellUIState(UICharacterList::Records records, bool useSort) {
    for (const auto& record : records) {
        MarkMember(*record);
        // The key is compared too, as the player's own hero and a borrowed one can share a Tid.
        record->Selected = _selectCharInfo && record->Tid == _selectCharInfo->Tid &&
                           record->helperTargetKey == _selectCharInfo->HelperTargetKey;
    }
    _charList->ShowRecords(useSort ? Sorted(records, _tabIndex == HelperTab) : records, _charList->SortType);
}

void UITeamOrganizationPopup::UpdateCharacterInfoUI() {
    _mainLayer->SetActive(_selectCharInfo != nullptr);
    _emptyLayer->SetActive(!_selectCharInfo);
    if (!_selectCharInfo) return;
    _card->ShowRow(*_selectCharInfo->Row(), !IsHelper(_selectCharInfo));
    _card->ShowGrowth(_selectCharInfo.get());
    for (const auto& slot : _skillSlotArr) slot->SetActive(slot->UpdateUI(_selectCharInfo->Tid));
    UpdateSkillInfo(Consts::SKILL_CATEGORY::Passive);
}

void UITeamOrganizationPopup::UpdateSkillInfo(Consts::SKILL_CATEGORY category) {
    if (!_selectCharInfo) return;
    const auto skill = Player().GetSkillInfo(_selectCharInfo->Row()->GetSkill(category));
    _skillTypeText->SetText(ExtensionMethod::ToTableString(category));
    _skillDescText->SetText(skill ? skill->GetSkillDesc() : "");
    _scrollRect->SetNormalisedPosition({0, 1});
    for (const auto& slot : _skillSlotArr) slot->UpdateSelectState(category);
}

int UITeamOrganizationPopup::GetTeamSlot() const {
    // Empty places count too, so the result indexes SarnInfos: in {A, none, B} the hero B gives 2.
    for (int slot = 0; const Hero& hero : _team.SarnInfos) {
        if (hero && _selectCharInfo && hero->Tid == _selectCharInfo->Tid &&
            hero->HelperTargetKey == _selectCharInfo->HelperTargetKey)
            return slot;
        ++slot;
    }
    return -1;
}

// With {A, B, none} and place 0 chosen, picking A gives TakeOut, B gives Swap and C gives Place;
// with place 2 chosen, A gives Move. An empty place goes by the Tid alone, so a like of A gives
// Move there as well, and Objection turns it down.
UITeamOrganizationPopup::Change UITeamOrganizationPopup::CharacterOrgnizationState() const {
    if (!_selectCharInfo) return Change::Place;
    if (!_team.SarnInfos.at(_selectSlotIndex))
        return _team.HasSarn(_selectCharInfo->Tid) ? Change::Move : Change::Place;
    const int slot = GetTeamSlot();
    return slot == -1 ? Change::Place : slot == _selectSlotIndex ? Change::TakeOut : Change::Swap;
}

const char* UITeamOrganizationPopup::Objection() const {
    if (!_selectCharInfo) return "str_ui_formation_ban_02";
    SarnTeamData others = _team;
    // A like of the picked hero may be replaced but not stand elsewhere. If a borrowed A is in
    // place 0, the player's own A can go to place 0 but not to place 1.
    others.SarnInfos.at(_selectSlotIndex) = nullptr;
    if (others.HasSarn(_selectCharInfo->Tid) && GetTeamSlot() == -1) return "str_ui_formation_ban_01";
    const bool isSecondHelper =
        IsHelper(_selectCharInfo) && _team.IsIncludeHelper() && CharacterOrgnizationState() == Change::Place;
    return isSecondHelper ? "str_ui_formation_ban_04" : nullptr;
}

bool UITeamOrganizationPopup::CheckOrganizationAble() const {
    const char* objection = Objection();
    if (objection) Toast(objection);
    return !objection;
}

void UITeamOrganizationPopup::OnClickSubmit() {
    if (CharacterOrgnizationState() == Change::TakeOut) return Apply();
    TeamRules::CheckHelper(_selectCharInfo,
                           Guard(this, [this, checked = _selectCharInfo](TeamRules::HelperVerdict verdict) {
                               // The verdict comes through a callback, and counts only if the hero
                               // it was asked for is still the picked one.
                               if (verdict != TeamRules::HelperVerdict::Stays || checked != _selectCharInfo)
                                   return;
                               if (!RefusesHelper() && CheckOrganizationAble()) Apply();
                           }));
}

void UITeamOrganizationPopup::Apply() {
    SarnTeamData changed = _team;
    Hero& place = changed.SarnInfos.at(_selectSlotIndex);
    const bool takesOut = CharacterOrgnizationState() == Change::TakeOut;
    // Whoever stands in the chosen place, or nobody, goes to where the picked hero was. With {A,
    // B, C}, place 0 and C picked, this gives {A, B, A}, and the assignment to `place` makes it
    // {C, B, A}.
    if (const int from = GetTeamSlot(); from != -1) changed.SarnInfos[from] = place;
    if (takesOut && IsHelper(place))
        changed.DropHelper();
    else
        place = takesOut ? nullptr : _selectCharInfo;
    if (!UITeam::CheckPossibleStart(changed)) return;
    _team = std::move(changed);
    // Looks for the hero's friend in _team, so it has to follow the assignment.
    if (!takesOut) PlayOrganizationSound(_selectCharInfo->Tid);
    Save();
}

void UITeamOrganizationPopup::OnClickDetailInfoButton() {
    if (!_selectCharInfo) return Toast("str_ui_formation_ban_05");
    UIManager::Instance()->Show("UICharacter", {{UIOption::Tid, _selectCharInfo->Tid}});
}

void UITeamOrganizationPopup::OnClickShowClassInfoPopup() { UIManager::Instance()->Show("UIClassInfoPopup"); }
void UITeamOrganizationPopup::OnClickShowSynergyInfoPopup() {
    UIManager::Instance()->Show<UISynergyInfoPopup>();
}
void UITeamOrganizationPopup::OnClickShowTypeInfoPopup() { UIManager::Instance()->Show<UITypeInfoPopup>(); }
