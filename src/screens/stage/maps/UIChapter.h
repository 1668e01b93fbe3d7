#pragma once

#include "ui/UIBase.h"

#include <vector>

class Button;
class ChapterCell;
class ScrollView;
class UIPaging;

// The chapters of the main story as a strip of cards. It opens at the one that the player was in last.
class UIChapter final : public UIBase {
public:
    int ClickedChpater = 0;  // other than 0: the chapter to open at instead

    void Show(const UIOptions& options) override;
    void Refresh() override;

    // A chapter without a card leaves the strip where it is.
    void FocusChapterCell(int chapterNo);
    int FocusedChapter() const;
    // At the end of a drag.
    void FocusClosestItem();
    // The wheel goes from card to card. A touchpad's small steps add up.
    void OnWheel();
    void OnClickLeftArrow() { FocusCard(_curNaviIndex - 1); }
    void OnClickRighrArrow() { FocusCard(_curNaviIndex + 1); }

    FIELDS(UIChapter, _scrollRect, _chapterObject, _paging, _arrowLeft, _arrowRight)
    OPERATIONS(UIChapter, OnClickLeftArrow, OnClickRighrArrow)
    OPTIONAL_OPERATIONS(UIChapter, FocusClosestItem, OnWheel)

private:
    void UpdateUI();
    void SetChapterCellList();
    int ChapterToFocus() const;
    void FocusCard(int index);
    float CardWidth() const;

    Ref<ScrollView> _scrollRect;
    Ref<ChapterCell> _chapterObject;  // its width includes the gap to its neighbours
    Ref<UIPaging> _paging;
    Ref<Button> _arrowLeft;
    Ref<Button> _arrowRight;
    std::vector<Ref<ChapterCell>> _cards;
    int _curNaviIndex = 0;  // of the card in the middle
    float _notches = 0;     // of the wheel, since the last card
};
