#pragma once

#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class Image;
class RecycleScroll;
class UIRedDot;

// Two or three heroes who belong together.
struct CharacterCollectionCellData {
    explicit CharacterCollectionCellData(std::string groupId);

    std::string GroupId;
    std::vector<std::string> CharacterTids;

    // Whether the player has all of them.
    bool CheckActivated() const;
};

// A group with the faces of its heroes, dark while the player doesn't have them.
class CharacterCollectionCell final : public RecordCell<CharacterCollectionCellData> {
public:
    void OnClickCell();

    FIELDS(CharacterCollectionCell, _twoCharacter, _twoCharacterImages, _threeCharacter,
           _threeCharacterImages, _collectionNameTmp, _uiReddot)
    OPERATIONS(CharacterCollectionCell, OnClickCell)

private:
    void ShowRecord(CharacterCollectionCellData& group) override;

    Ref<Object> _twoCharacter;
    std::vector<Ref<Image>> _twoCharacterImages;
    Ref<Object> _threeCharacter;
    std::vector<Ref<Image>> _threeCharacterImages;
    Ref<ExTMPUI> _collectionNameTmp;
    Ref<UIRedDot> _uiReddot;
};

// The hero collection: all groups, and how many of them are complete.
class UICharacterCollection final : public UIBase {
public:
    UICharacterCollection() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    void OnClickAbilityBonusButton();

    FIELDS(UICharacterCollection, _recycleScroll, _activatedCountTmp)
    OPERATIONS(UICharacterCollection, OnClickAbilityBonusButton)

private:
    void UpdateUI();

    Ref<RecycleScroll> _recycleScroll;
    Ref<ExTMPUI> _activatedCountTmp;
    SharedList<CharacterCollectionCellData> _dataList;
};
