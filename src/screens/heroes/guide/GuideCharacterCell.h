#pragma once

#include "ui/lists/RecordCell.h"

#include <functional>
#include <string>

class Animator;
class ExTMPUI;
class Image;
class UIRedDot;

struct GuideCharacterCellData {
    std::string Tid;  // of the hero, and of its row in the guide
    bool IsSelected = false;
};

// A hero in the list of the guide.
class GuideCharacterCell final : public RecordCell<GuideCharacterCellData> {
public:
    std::function<void(int dataIndex)> OnClickedCell;

    // Plays the change of its look, which a redrawn cell has at once.
    void SetActiveLook(bool isSelected);
    void OnEnabled() override;
    void OnClickCell();

    FIELDS(GuideCharacterCell, _attributeImage, _portraitImage, _nameTmp, _classImage, _rewardReceivedObject,
           _selectedObject, _uiReddot)
    OPTIONAL_FIELDS(GuideCharacterCell, _animator)
    OPERATIONS(GuideCharacterCell, OnClickCell)

private:
    void ShowRecord(GuideCharacterCellData& hero) override;
    void PlayLook(float from);

    Ref<Image> _attributeImage;
    Ref<Image> _portraitImage;
    Ref<ExTMPUI> _nameTmp;
    Ref<Image> _classImage;
    Ref<Object> _rewardReceivedObject;
    Ref<Object> _selectedObject;
    Ref<Animator> _animator;
    Ref<UIRedDot> _uiReddot;  // lit until the try-out is won
};
