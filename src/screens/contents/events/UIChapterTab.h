#pragma once

#include "ui/UIBase.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;

// The tab of a chapter of the story: dark letters on white while it is selected, light on dark otherwise.
class UIChapterTab final : public Component {
public:
    void Init(int chapterNumber);
    void Select();
    void DeSelect();
    bool Selected() const { return _selected; }
    // A text id.
    const std::string& ChapterName() const { return _chapterName; }

    FIELDS(UIChapterTab, _nameTMP, _decoDots, _bg, _tDecoImage)

private:
    void PaintName(int grey);

    Ref<ExTMPUI> _nameTMP;
    std::vector<Ref<Image>> _decoDots;
    Ref<Image> _bg;
    Ref<Image> _tDecoImage;
    std::string _chapterName;
    bool _selected = false;
};

// The page that tells an event's story; all that it shows stands in its layout.
//
// Options: Tid (of the event).
class UIStory final : public UIBase {
public:
    void Show(const UIOptions& options) override {
        _eventTid = options.Get(UIOption::Tid).Get<std::string>();
    }
    const std::string& EventTid() const { return _eventTid; }

private:
    std::string _eventTid;
};
