/*
 * Keeps an arena formation and lets the player rearrange it by dragging. PvpFormation is a plain
 * value with two parallel lists, in which an entry holds both a hero and a position or neither,
 * and no position occurs twice. UIPvpTeamFormation draws such a value by putting each hero's cell
 * under the slot of its position. A drop goes through Move, and only an accepted move redraws the
 * team and calls OnChanged. Initialize has to run first, as it connects the cells to that path.
 */
#include "screens/social/arena/UIPvpTeamFormation.h"

#include "core/Call.h"
#include "screens/social/arena/PvpTeamCell.h"
#include "screens/social/arena/UIPvpFormationSlot.h"
#include "state/Shorthands.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "tables/PlainTables.h"
#include "ui/UIBase.h"

#include <algorithm>

using namespace shorthands;

// Heroes keep their entry index, so gaps stay gaps. If two entries claim position 4, the first
// gets it and the second is left empty with -1.
PvpFormation::PvpFormation(const std::vector<std::string>& team, const std::vector<int>& positions) {
    for (int entry = 0; entry < Entries; ++entry) {
        const std::string tid = ItemAt(team, entry);
        const int position = entry < std::ssize(positions) ? positions[entry] : -1;
        const bool isPlaced = position >= 0 && position <= PvPTeam::SupporterPosition;
        if (!tid.empty() && isPlaced && EntryAt(position) < 0) {
            Team[entry] = tid;
            Positions[entry] = position;
        }
    }
}

// Searching for an empty text finds the first free entry, which Add and IsFull rely on.
int PvpFormation::EntryOf(const std::string& tid) const {
    const auto found = std::ranges::find(Team, tid);
    return found == Team.end() ? -1 : static_cast<int>(found - Team.begin());
}

int PvpFormation::EntryAt(int position) const {
    const auto found = std::ranges::find(Positions, position);
    return found == Positions.end() ? -1 : static_cast<int>(found - Positions.begin());
}

bool PvpFormation::CanFight() const {
    return std::ranges::any_of(
        Positions, [](int position) { return position >= 0 && position != PvPTeam::SupporterPosition; });
}

// Does nothing when the team is full, the position is negative or taken, or the hero is already in
// the team.
void PvpFormation::Add(const std::string& tid, int position) {
    const int entry = EntryOf("");
    if (entry < 0 || position < 0 || EntryAt(position) >= 0 || EntryOf(tid) >= 0) return;
    Team[entry] = tid;
    Positions[entry] = position;
}

// Leaves a gap instead of closing up, because the index of an entry decides whether it is hidden
// from others.
void PvpFormation::Remove(const std::string& tid) {
    const int entry = EntryOf(tid);
    if (entry < 0 || tid.empty()) return;
    Team[entry].clear();
    Positions[entry] = -1;
}

// With A on 3 and B on 7, moving A to 7 puts B on 3. B must get its place before A's is
// overwritten. A supporter may leave for an empty position only while some entry has no position,
// that is, while the team isn't full. False means that nothing has changed.
bool PvpFormation::Move(const std::string& tid, int position) {
    const int entry = EntryOf(tid), other = EntryAt(position);
    if (tid.empty() || entry < 0 || entry == other) return false;
    int& place = Positions[entry];
    if (other >= 0)
        Positions[other] = place;
    else if (place == PvPTeam::SupporterPosition && EntryAt(-1) < 0)
        return false;
    place = position;
    return true;
}

void UIPvpTeamFormation::Initialize() {
    for (const auto& cell : _formationCells) {
        cell->SetupTeam(*_dragCell);
        cell->SetCallback(
            [this](UIPvpFormationSlot& slot, const std::string& tid, bool, bool) { OnDropped(slot, tid); },
            {});
    }
    _dragCell->SetActive(false);
    // In front of all that the screen shows.
    if (UIBase* screen = GetObject().GetInParent<UIBase>())
        _dragCell->GetObject().SetParent(&screen->GetObject(), false);
}

void UIPvpTeamFormation::SetRoster(const std::vector<Ref<PvpTeamCell>>& roster) {
    for (const auto& cell : _formationCells) cell->SetListCells(roster);
}

// The tier hides entries from the end: with condition_tier 2, entries 3 and 4 of the five. Without
// a rank or a known tier nothing is hidden.
bool UIPvpTeamFormation::IsHidden(int entry) {
    const auto& rank = Player().PvpInfo.UserRankData;
    const auto* tier = rank ? Tables().PvP_Tier_Table().TryGetData(rank->Tier) : nullptr;
    return tier && entry >= PvpFormation::Entries - tier->condition_tier;
}

void UIPvpTeamFormation::UpdateUI(const PvpFormation& formation) {
    _formation = formation;
    _dragCell->SetActive(false);
    // All slots are cleared first, since a hero who has moved would otherwise still be noted in
    // the slot he left.
    for (const auto& slot : _slots) slot->SetPcTid("");
    for (int entry = 0; entry < std::ssize(_formationCells); ++entry) {
        PvpDragCell& cell = *_formationCells[entry];
        const std::string tid = ItemAt(_formation.Team, entry);
        const auto slot =
            tid.empty() ? Ref<UIPvpFormationSlot>() : ItemAt(_slots, ItemAt(_formation.Positions, entry));
        cell.SetActive(static_cast<bool>(slot));
        if (!slot) continue;
        cell.UpdateUI(tid, IsHidden(entry) ? HiddenType::My : HiddenType::None, false, slot->IsSupport());
        cell.IsSupport = false;  // the supporter can be dragged as well
        cell.GetObject().SetParent(&slot->GetObject(), false);
        // Comes after SetParent, so that the cell sits at the origin of its new slot.
        cell.Rect().SetAnchoredPosition({0, 0});
        slot->SetPcTid(tid);
    }
}

int UIPvpTeamFormation::SupporterPosition() const { return static_cast<int>(_slots.size()) - 1; }

// With four heroes placed and the supporter's position free, the fifth goes there. Otherwise the
// lowest free position is taken: with 0, 1 and 3 occupied it is 2.
int UIPvpTeamFormation::FreePosition() const {
    const auto placed =
        std::ranges::count_if(_formation.Positions, [](int position) { return position >= 0; });
    if (placed == PvpFormation::Entries - 1 && _formation.EntryAt(SupporterPosition()) < 0)
        return SupporterPosition();
    for (int position = 0; position < std::ssize(_slots); ++position)
        if (_formation.EntryAt(position) < 0) return position;
    return -1;
}

void UIPvpTeamFormation::OnDropped(UIPvpFormationSlot& slot, const std::string& tid) {
    if (!_formation.Move(tid, slot.SlotIndex())) return;
    // Passes a copy, because UpdateUI assigns its argument to this very member.
    UpdateUI(PvpFormation(_formation));
    Call(OnChanged);
}
