#pragma once

#include "core/consts/Combat.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class Image;
class ScrollView;
class UILayoutGroup;

struct CharacterSkillIntroductionCellData {
    Consts::SKILL_CATEGORY Category{};
    std::string Tid;
};

// One skill in the introduction, as high as its description needs.
class CharacterSkillIntroductionCell final : public RecordCell<CharacterSkillIntroductionCellData> {
public:
    FIELDS(CharacterSkillIntroductionCell, _iconImage, _categoryTmp, _nameTmp, _descriptionTmp)

private:
    void ShowRecord(CharacterSkillIntroductionCellData& skill) override;

    Ref<Image> _iconImage;
    Ref<ExTMPUI> _categoryTmp;
    Ref<ExTMPUI> _nameTmp;
    Ref<ExTMPUI> _descriptionTmp;
};

// Introduces a hero and what he can do before the player first fights with him. The battle waits meanwhile.
//
// Options: Tid (the hero).
class UIPopupCharacterIntroduction final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void OnDisabled() override;

    FIELDS(UIPopupCharacterIntroduction, _characterImage, _characterAttributeImage, _characterClassImage,
           _characterClassTmp, _characterNameTmp, _characterSubTypeTmp, _scroll, _cells)
    OPTIONAL_FIELDS(UIPopupCharacterIntroduction, _layoutGroup)

private:
    void UpdateUI(const std::string& heroTid);
    void HoldTime();

    Ref<Image> _characterImage;
    Ref<Image> _characterAttributeImage;
    Ref<Image> _characterClassImage;
    Ref<ExTMPUI> _characterClassTmp;
    Ref<ExTMPUI> _characterNameTmp;
    Ref<ExTMPUI> _characterSubTypeTmp;
    Ref<ScrollView> _scroll;
    std::vector<Ref<CharacterSkillIntroductionCell>> _cells;
    std::vector<Ref<UILayoutGroup>> _layoutGroup;

    SharedList<CharacterSkillIntroductionCellData> _dataList;
    std::function<void()> _letTimeGo;  // while it is held
};
