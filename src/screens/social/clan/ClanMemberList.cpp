/*
 * Wraps each player in a row record with one shared own entry, then lets the scroll draw as many
 * lines as there are records.
 */
#include "screens/social/clan/ClanMemberList.h"

#include "state/Shorthands.h"
#include "ui/lists/RecycleScroll.h"

void ClanMemberList::Init(RecycleScroll& scroll) {
    _scroll = &scroll;
    scroll.Init();
    _cells = scroll.GetCellToList<ClanMemberCell>();
}

void ClanMemberList::Show(const SharedList<ClanConfig>& players, bool areMembers,
                          ClanMemberCell::UpdateCells onChanged, ClanMemberCell::UpdateJoinCells onAnswered) {
    const auto own = shorthands::Player().GetMyClanCongfig();
    _cellDatas.clear();
    for (const auto& player : players)
        _cellDatas.push_back(
            std::make_shared<ClanMemberCellData>(ClanMemberCellData{player, own, areMembers}));
    // The cells take _cellDatas by reference, so it is filled before they get it and before Redraw
    // counts it.
    for (const auto& cell : _cells) cell->SetDatas(_cellDatas, onChanged, onAnswered);
    Redraw();
}

void ClanMemberList::Redraw() { _scroll->ActivateCells(static_cast<int>(_cellDatas.size())); }
