#pragma once

#include "ui/cells/CharacterCellData.h"
#include "ui/lists/RecordCell.h"

class Animator;
class Image;

// The badge of a hero's tier: one object for each, from the lowest.
class UITeamGradeImage final : public Component {
public:
    void SetImage(int grade);

    FIELDS(UITeamGradeImage, _gradeList)

private:
    std::vector<Ref<Object>> _gradeList;
};

// The round button of a hero in the list beside a hero's screen.
class CharacterSlideCell final : public RecordCell<CharacterCellData> {
public:
    void UpdateData(const CharacterCellData& data);
    void UpdateSelectUI(bool animate);
    void PlayAnim(bool isOn, float time);
    std::string GetTid() const { return Record() ? Record()->Tid : ""; }
    bool Selected() const { return Record() && Record()->Selected; }
    void OnClickCell();

    FIELDS(CharacterSlideCell, _potraitImage, _selected, _frameImage, _favoriteImage, _gradeImage, _anim)
    OPERATIONS(CharacterSlideCell, OnClickCell)

private:
    void ShowRecord(CharacterCellData& data) override { UpdateData(data); }

    Ref<Image> _potraitImage;
    Ref<Object> _selected;
    Ref<Image> _frameImage;
    Ref<Object> _favoriteImage;
    Ref<UITeamGradeImage> _gradeImage;
    Ref<Animator> _anim;
};
