/*
 * Fills the window with one cell for each skill and starts the list at its top, both on opening
 * and on closing.
 */
#include "screens/stage/info/UISkillDetail.h"

#include "engine/ui/ScrollView.h"
#include "ui/cells/SkillCells.h"
#include "ui/helpers/Copies.h"

void UISkillDetail::Show(const std::vector<std::string>& skillTids) {
    constexpr std::size_t longList = 6;
    SetActive(true);
    ShowCopies(_cells, *_skillObj, skillTids.size());
    for (std::size_t i = 0; i < skillTids.size(); ++i) _cells[i]->UpdateData(skillTids[i]);
    // Six skills still count as a short list with clamped scrolling; the seventh makes it elastic.
    _scrollRect->movement = skillTids.size() > longList ? ScrollMovement::Elastic : ScrollMovement::Clamped;
    _scrollRect->SetVerticalPosition(1);
}

void UISkillDetail::OnClickClose() {
    _scrollRect->SetVerticalPosition(1);
    SetActive(false);
}
