/*
 * Shows the main chapters as a strip of cards with one card in focus. UpdateUI builds the cards,
 * lays out the strip and focuses again; arrows, wheel, drag end and chapter lookup all end in
 * FocusCard. That is the one place that changes _curNaviIndex, so the strip, the paging and the
 * arrows stay in step.
 */
#include "screens/stage/maps/UIChapter.h"

#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "screens/stage/maps/ChapterCell.h"
#include "state/Shorthands.h"
#include "state/progress/SavedStoryStageData.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "ui/helpers/Copies.h"
#include "ui/lists/UIPaging.h"

#include <cmath>

using namespace shorthands;

void UIChapter::Show(const UIOptions&) {
    UpdateUI();
    FocusChapterCell(ChapterToFocus());
}

void UIChapter::Refresh() {
    UIBase::Refresh();
    UpdateUI();
}

void UIChapter::UpdateUI() {
    SetChapterCellList();
    RebuildLayout(*_scrollRect->content);  // the strip can't scroll further than it is long
    // Keeps the card in focus over a rebuild, and clamps the index if there are fewer cards now.
    // Show moves on to its own chapter afterwards.
    FocusCard(_curNaviIndex);
}

void UIChapter::SetChapterCellList() {
    std::vector<const Content_TableData*> chapters;
    // A chapter without a content row gets no card, so an index isn't a chapter number less one:
    // without a row for chapter 2, chapter 3 has index 1. FocusChapterCell therefore searches by
    // number.
    for (const int number : Tables().Stage_Table().GetMainChapterList(Consts::CONTENTS_TYPE_ID::stage_main))
        if (const auto* row = ItemAt(Tables().Content_Table().GetDataByChapter(number), 0))
            chapters.push_back(row);

    ShowCopies(_cards, *_chapterObject, chapters.size());
    // FocusCard takes the last index from the size of _cards, so the list must hold no more than
    // the chapters shown.
    _cards.resize(chapters.size());
    for (std::size_t i = 0; i < chapters.size(); ++i) {
        _cards[i]->GetObject().SetName("Chapter_" + ToText(i + 1));
        _cards[i]->SetChapterCellData(*chapters[i]);
    }
    _paging->ActivateCell(static_cast<int>(chapters.size()));
}

int UIChapter::ChapterToFocus() const {
    if (ClickedChpater != 0) return ClickedChpater;
    if (const auto saved = GameInfoManager::GetSavedData()) return saved->ChapterNo;
    const auto open = Player().GatCheckChapterIsOpend(Consts::CONTENTS_TYPE_ID::stage_main);
    return open.empty() ? 1 : open.back();
}

void UIChapter::FocusChapterCell(int chapterNo) {
    const auto card =
        std::ranges::find_if(_cards, [=](const auto& one) { return one->ChapterNo() == chapterNo; });
    if (card != _cards.end()) FocusCard(static_cast<int>(card - _cards.begin()));
}

int UIChapter::FocusedChapter() const {
    const auto card = ItemAt(_cards, _curNaviIndex);
    return card ? card->ChapterNo() : 0;
}

// The strip moves left as the index grows, hence the minus. With cards 400 wide, a position of
// -900 gives 2.25 and so card 2.
void UIChapter::FocusClosestItem() {
    FocusCard(SaturatingCast(std::nearbyint(-_scrollRect->content->AnchoredPosition().x / CardWidth())));
}

void UIChapter::OnWheel() {
    if (Input::MouseHeld(0)) return;  // it may be dragged
    _notches += Input::Wheel();
    // Two steps of 0.5 make a whole notch, which goes from card 3 to card 2. The exchange sets the
    // sum back to 0, so any fraction over the notch is dropped.
    if (std::abs(_notches) >= 1) FocusCard(_curNaviIndex - SaturatingCast(std::exchange(_notches, 0.0f)));
}

void UIChapter::FocusCard(int index) {
    // Without cards the last index would be -1, and std::clamp needs a lower bound that isn't
    // above the upper one.
    if (_cards.empty()) return;
    const int last = static_cast<int>(_cards.size()) - 1;
    _curNaviIndex = std::clamp(index, 0, last);

    RectTransform& strip = *_scrollRect->content;
    // Otherwise the speed left from a drag could carry the strip away from the position set next.
    _scrollRect->StopMovement();
    strip.SetAnchoredPosition({-CardWidth() * static_cast<float>(_curNaviIndex), strip.AnchoredPosition().y});
    _paging->UpdateCell(_curNaviIndex);
    _arrowLeft->interactable = _curNaviIndex > 0;
    _arrowRight->interactable = _curNaviIndex < last;
}

float UIChapter::CardWidth() const { return RectTransform::Of(_chapterObject->GetObject()).Width(); }
