#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class ExTMPUI;
class Image;
class Slider;
class UIContentLcok;
class UIRedDot;
struct Content_TableData;

// The face of a chapter's card: its picture, number and name, and its stars over all difficulties.
class ChapterItem final : public Component {
public:
    void InitData(const Content_TableData& chapter);

    FIELDS(ChapterItem, _image, _title, _chpaternoTitle, _maxCount, _getCount, _checkObj, _gauge)

private:
    void SetGauge(int chapterNo);

    Ref<Image> _image;
    Ref<ExTMPUI> _title;
    Ref<ExTMPUI> _chpaternoTitle;
    Ref<ExTMPUI> _maxCount;
    Ref<ExTMPUI> _getCount;
    Ref<Object> _checkObj;
    Ref<Slider> _gauge;
};

// The card that opens the map of a chapter, or says which chapter comes first.
class ChapterCell final : public Component {
public:
    void SetChapterCellData(const Content_TableData& chapter);
    int ChapterNo() const;

    void OnClickChpaterCell();
    void OnClickChapterDimmed();

    FIELDS(ChapterCell, _uiContentLock, _uiReddot, _chapterItem)
    OPERATIONS(ChapterCell, OnClickChpaterCell, OnClickChapterDimmed)

private:
    Ref<UIContentLcok> _uiContentLock;
    Ref<UIRedDot> _uiReddot;
    Ref<ChapterItem> _chapterItem;
    const Content_TableData* _data = nullptr;
};

// Tells the player that something has to be cleared first.
void ShowClearFirstAlert(const std::string& what, const std::string& title = {});
