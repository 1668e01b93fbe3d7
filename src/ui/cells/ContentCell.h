#pragma once

#include "ui/lists/RecordCell.h"

class ExTMPUI;
class Image;
class UIContentLcok;
class UIRankBoard;
class UIRedDot;
struct Content_TableData;

struct ContentCellData {
    std::string Tid;   // of a row of the Content table
    int TabIndex = 0;  // of the tab that lists it
    bool IsOpen = false;
};

// A dungeon, a boss content or the arena in the list of contents. A click fetches what the content's screen
// needs from the server, and opens it.
class ContentCell final : public RecordCell<ContentCellData> {
public:
    void UpdateUI(const Content_TableData& content);
    // Says which stage opens the content.
    void SetLockTMPUI(const std::string& lockTid);
    void SetAcitiveSeasonOpenObj(bool shown, const std::string& textId = {});
    void OnClickCell();
    // Runs `open` once the arena's data is there.
    static void ShowPvp(const std::function<void()>& open);

    FIELDS(ContentCell, _nameTMP, _bgImage, _itemImage, _uiRankBoard, _uiRedDot, _uiContentLock, _lockTMP,
           _seasonOpenObj, _seasonTMP)
    OPERATIONS(ContentCell, OnClickCell)

private:
    void ShowRecord(ContentCellData& data) override;
    void ShowSeason(const Content_TableData& content);

    Ref<ExTMPUI> _nameTMP;
    Ref<Image> _bgImage;
    Ref<Image> _itemImage;
    Ref<UIRankBoard> _uiRankBoard;
    Ref<UIRedDot> _uiRedDot;
    Ref<UIContentLcok> _uiContentLock;
    Ref<ExTMPUI> _lockTMP;
    Ref<Object> _seasonOpenObj;
    Ref<ExTMPUI> _seasonTMP;
};
