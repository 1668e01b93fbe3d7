/*
 * Fills the window of spoken lines and runs the question about skipping. The log keeps one list:
 * its cells are bound to it, and a new Show clears and refills it before the scroll lays out its
 * cells. The skip window holds the caller's callback until the player agrees.
 */
#include "story/player/SequenceWindows.h"

#include "core/Call.h"
#include "core/QNPlayerPrefs.h"
#include "story/player/ChatCells.h"
#include "story/player/SequenceManager.h"
#include "ui/lists/ChatRecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

constexpr const char* QuickSkipKey = "AlwaysQuickSkip";

}  // namespace

void SequenceLogWindow::Show(const std::vector<SequenceLogData>& lines, const std::string& storyName) {
    SetActive(true);
    // Set up once only. The handler is attached after Initialize, so the cells there by then are
    // bound by hand.
    if (!std::exchange(_isSetUp, true)) {
        _scroll->Initialize();
        _scroll->OnCellCountChanged = Guard(this, [this] { BindCells(); });
        BindCells();
    }
    _name->SetLocalizeID("str_title_skip_" + storyName);
    _cellDatas.clear();
    // Lines without text get no cell: of five lines with two empty, three cells are activated.
    for (const SequenceLogData& line : lines)
        if (!line.Text.empty())
            _cellDatas.push_back(std::make_shared<SequenceLogCellData>(
                SequenceLogCellData{line.Tid, line.Text, line.IsPlayer, line.IsOption}));
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
    _scroll->FocusLast();
}

void SequenceLogWindow::BindCells() {
    for (const auto& cell : _scroll->GetCellToList<SequenceLogCell>()) cell->SetCellDatas(_cellDatas);
}

bool SequenceSkipWindow::AlwaysSkips() { return QNPlayerPrefs::GetInt(QuickSkipKey) == 1; }

void SequenceSkipWindow::Show(const std::string& storyName, std::function<void()> skip) {
    _callback = std::move(skip);
    _check->SetActive(_isCheck);
    _name->SetLocalizeID("str_title_skip_" + storyName);
    _description->SetLocalizeID("str_desc_skip_" + storyName);
    SetActive(true);
}

void SequenceSkipWindow::OnClickCheck() {
    _isCheck = !_isCheck;
    _check->SetActive(_isCheck);
}

// The tick is stored only here, so closing the window instead leaves the preference as it was.
void SequenceSkipWindow::OnClickSkip() {
    QNPlayerPrefs::SetInt(QuickSkipKey, _isCheck ? 1 : 0);
    Close();
    Call(_callback);
}
