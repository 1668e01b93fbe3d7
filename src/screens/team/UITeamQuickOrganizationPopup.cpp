/*
 * Edits all places of a preset in the working team. Taps on the list or on a place change _team,
 * and ShowTeam then redraws the places, the marks and the submit button from it. The preset gets
 * the changes at the submit, after the helper and the team have passed their checks. The ids noted
 * at the opening tell who is new and may be greeted.
 */
#include "screens/team/UITeamQuickOrganizationPopup.h"

#include "core/Call.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/ui/Image.h"
#include "screens/team/TeamRules.h"
#include "state/Shorthands.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/OrganizationInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UITeamQuickTeamSlot::UpdateUI(const std::string& tid, bool isSupport) {
    _characterTid = tid;
    _slotNumberText->SetText(ToText(Index + 1));
    _characterLayer->SetActive(!GetEmpty());
    _emptyLayer->SetActive(GetEmpty());
    _supportIcon->SetActive(!GetEmpty() && isSupport);
    // Without a row the icon keeps its former sprite.
    if (const auto* row = Tables().Character_PC_Table().TryGetData(tid))
        ExtensionMethod::SetSprite(*_charIcon, ExtensionMethod::ToCostumeKey(row->char_icon_square_02, tid));
}

void UITeamQuickTeamSlot::OnClickSlot() {
    if (!GetEmpty()) Call(_onClickCallback, Index);
}

void UITeamQuickOrganizationPopup::OnCreated() {
    UITeamOrganizationPopupBase::OnCreated();
    for (const auto& slot : _teamSlotArr) slot->SetCallback([this](int index) { SetEmptySlot(index); });
}

void UITeamQuickOrganizationPopup::Show(Preset preset) {
    if (!Open(std::move(preset))) return;
    // Taken after Open, which loads _team, and before the player can change it.
    _firstCharList = _team.GetTids();
    ShowTeam();
}

void UITeamQuickOrganizationPopup::Refresh() {
    // The working team isn't loaded again, so changes not yet submitted stay.
    OnClickCharacterTab(_tabIndex);
    ShowTeam();
}

void UITeamQuickOrganizationPopup::ShowTeam() {
    for (const auto& slot : _teamSlotArr)
        slot->UpdateUI(_team.GetTid(slot->Index), TeamRules::IsHelper(_team.SarnInfos.at(slot->Index)));
    UpdateCharacterCellUIState(_charList->Shown(), false);
    CheckSumitAble(_team.Helper());
}

// Sorting brings the team to the front, also those of it that the filter has dropped.
void UITeamQuickOrganizationPopup::UpdateCharacterCellUIState(UICharacterList::Records records,
                                                              bool useSort) {
    const bool showsOwn = _tabIndex == OwnTab;
    const bool bringsTeam = useSort && showsOwn;
    // Adds just the members whose Tid is not in the records, so that nobody shows twice: with
    // records A and B and a team of B and C, only C is added.
    for (const Hero& hero : bringsTeam ? _team.Heroes() : SharedList<SarnInfo>())
        if (std::ranges::count(records, hero->Tid, &CharacterCellData::Tid) == 0)
            records.push_back(std::make_shared<CharacterCellData>(CharacterCellData::OfRoster(
                hero->Tid, [this](Hero tapped) { CharacterClickCallback(tapped); })));
    for (const auto& record : records) {
        // On the helper tab a member isn't marked as selected and keeps its text.
        record->Selected = MarkMember(*record) && showsOwn;
        if (record->Selected) record->SelectText.clear();
    }
    _charList->ShowRecords(useSort ? Sorted(records, false) : records, Consts::CharacterSortType::Tid);
}

void UITeamQuickOrganizationPopup::CharacterClickCallback(const Hero& hero) {
    if (!hero) return;
    for (int slot = 0; slot < TeamRules::SlotCount; ++slot) {
        if (_team.GetTid(slot) != hero->Tid) continue;
        // The very same hero leaves the team. A like of it, borrowed or the player's own, changes
        // nothing, and the return keeps it from taking a free place as well.
        if (_team.SarnInfos[slot]->HelperTargetKey == hero->HelperTargetKey) SetEmptySlot(slot);
        return;
    }
    if (TeamRules::IsHelper(hero) && IsIncludeHelperCharacter()) return Toast("str_ui_formation_ban_04");
    const int free = GetEmptySlotIndex();
    if (free == -1) return Toast("str_team_formation_deny_txt_05");
    _team.SarnInfos.at(free) = hero;
    ShowTeam();
}

void UITeamQuickOrganizationPopup::SetEmptySlot(int index) {
    _team.SarnInfos.at(index) = nullptr;
    ShowTeam();
}

int UITeamQuickOrganizationPopup::GetEmptySlotIndex() const {
    // Asks the drawn places and not _team. So ShowTeam has to follow each change of the team, or
    // the next tap could put its hero into a place that is already taken.
    const auto free = std::ranges::find_if(_teamSlotArr, [](const auto& slot) { return slot->GetEmpty(); });
    return free == _teamSlotArr.end() ? -1 : (*free)->Index;
}

bool UITeamQuickOrganizationPopup::CheckOrganizationAble() const {
    // At least one hero must be the player's own: an empty team and a lone helper are both
    // refused, each with its own text.
    if (_team.HasSarn() && !_team.IsOnlyHelper()) return true;
    Toast(_team.HasSarn() ? "str_ui_team_formation_error_02" : "str_ui_formation_ban_02");
    return false;
}

void UITeamQuickOrganizationPopup::OnClickSubmit() {
    using enum TeamRules::HelperVerdict;
    if (RefusesHelper()) return;
    // Kept for the callback, which has to remove this same hero from the team.
    const Hero helper = _team.Helper();
    TeamRules::CheckHelper(helper, Guard(this, [this, helper](TeamRules::HelperVerdict verdict) {
                               // A replaced helper leaves the stored preset too, not just the
                               // working copy. The page stays open without saving, so the player
                               // can fill the place.
                               if (verdict == Replaced) {
                                   TeamRules::RemoveHelper(_team, *helper);
                                   TeamRules::RemoveHelper(
                                       *Player().OrganizationInfo.GetTeam(_preset.content, _preset.index),
                                       *helper);
                                   ShowTeam();
                               }
                               if (verdict != Stays || !CheckOrganizationAble()) return;
                               GreetNewcomer();
                               Save();
                           }));
}

void UITeamQuickOrganizationPopup::GreetNewcomer() const {
    auto newcomers = _team.Heroes();
    // Leaves those who weren't in the team at the opening. From A and B to B, C and D, either C or
    // D speaks; if nobody is new, there is no sound.
    std::erase_if(newcomers,
                  [this](const Hero& hero) { return std::ranges::count(_firstCharList, hero->Tid) > 0; });
    // The size is the upper bound, so Range must exclude it for the index to be valid.
    if (!newcomers.empty())
        PlayOrganizationSound(newcomers[Random::Range(0, static_cast<int>(newcomers.size()))]->Tid);
}
