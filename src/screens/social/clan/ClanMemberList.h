#pragma once

#include "screens/social/clan/ClanMemberCell.h"

class RecycleScroll;

// The list of a clan's members on a screen, or of those who want to join. The list says by itself when there
// are none.
class ClanMemberList {
public:
    // Once, when the screen is made.
    void Init(RecycleScroll& scroll);
    void ShowMembers(const SharedList<ClanConfig>& members, ClanMemberCell::UpdateCells onChanged) {
        Show(members, true, std::move(onChanged), {});
    }
    void ShowApplicants(const SharedList<ClanConfig>& players, ClanMemberCell::UpdateJoinCells onAnswered) {
        Show(players, false, {}, std::move(onAnswered));
    }
    void Redraw();

private:
    void Show(const SharedList<ClanConfig>& players, bool areMembers, ClanMemberCell::UpdateCells onChanged,
              ClanMemberCell::UpdateJoinCells onAnswered);

    Ref<RecycleScroll> _scroll;
    std::vector<Ref<ClanMemberCell>> _cells;
    SharedList<ClanMemberCellData> _cellDatas;
};
