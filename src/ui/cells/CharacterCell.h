#pragma once

#include "ui/cells/CharacterCellData.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class HeroPortrait;
class Image;
struct Character_PC_TableData;

// The ornaments of one tier, behind the portrait and before it.
struct CharacterGradeImages {
    Ref<Object> GradeBackImage;
    Ref<Object> GradeFrontImage;
    FIELDS(CharacterGradeImages, GradeBackImage, GradeFrontImage)

    void SetActiveImage(bool shown) const;
};

// One step of a hero's awakening.
class CharacterAwakenImages final : public Component {
public:
    Ref<Object> OnImage;
    Ref<Object> OffImage;
    FIELDS(CharacterAwakenImages, OnImage, OffImage)

    void SetActiveImage(bool isOn);
};

// The card of a hero in every list of heroes: portrait, tier, attribute, class, level and awakening, and the
// marks that the list's purpose asks for. A click hands the hero to the screen; a helper is borrowed first.
class CharacterCell final : public RecordCell<CharacterCellData> {
public:
    // The name gives way to the tier or the combat power when the list is sorted by that.
    void SetDataCells(SharedList<CharacterCellData>& records, Consts::CharacterSortType sortType);
    void UpdateData(CharacterCellData& data);
    void ConnectMonster(CharacterCellData& data) { UpdateData(data); }
    void Refresh() { UpdateCellData(DataIndex()); }
    // The hero as such, with nothing of what the player has made of it.
    void UpdateInfo(const CharacterCellData& data);

    void SetInfoText();
    void SetIsEventCharacter(const std::string& eventTid);
    void SetActiveUsed(bool used);
    void SetFavoriteState(bool isFavorite);
    void UpdateSelectUI();
    void UpdateSelectText();
    void UpdateHelperIsUsed(bool isOn);
    void UpdateHelperIsSame(bool isOn);
    void SetIsAlreadySetUI(const CharacterCellData& data);
    // -1: in no team.
    void SetTeamDataSlot(int slot);

    void OnClickCell();
    void OnClickTeamSetting();
    void UnFormationTeam();
    bool Selected() const { return Record() && Record()->Selected; }
    bool Equals(const std::string& tid) const { return Record() && _tid == tid; }
    bool IsSelect = false;  // as it is shown

    FIELDS(CharacterCell, _portrait, _infoObj, _nameTMP, _attributeImage, _classImage, _attDecoImages,
           _gradeObj, _charGradeImage, _awakenImage, _limitObj, _limitImageList, _levelObj, _levelTMP,
           _favoriteImage, _representiveImage, _storyObj, _usedObj, _dim, _eventObj, _eventIcon, _eventTMP,
           _helperObject, _helperDimd, _helperInfoTMP, _alreadySettingObj, _connectSlotObj, _connectedTMP,
           _selectedObj, _selectText)
    OPERATIONS(CharacterCell, OnClickCell)

private:
    void ShowRecord(CharacterCellData& data) override { UpdateData(data); }
    void ShowEmpty();
    const Character_PC_TableData* ShowRow(const CharacterCellData& data);
    void ShowGrowth(const CharacterCellData& data, const SarnInfo* hero);
    void ShowInfoText(const CharacterCellData& data);
    void ShowHelperState(bool isOn, DisableHelperState state);
    void ChooseHelper(const std::shared_ptr<CharacterCellData>& data);

    Ref<HeroPortrait> _portrait;
    Ref<Object> _infoObj;  // all that an empty card lacks
    Ref<ExTMPUI> _nameTMP;
    Ref<Image> _attributeImage;
    Ref<Image> _classImage;
    std::vector<Ref<Image>> _attDecoImages;
    Ref<Object> _gradeObj;
    std::vector<CharacterGradeImages> _charGradeImage;
    std::vector<Ref<CharacterAwakenImages>> _awakenImage;
    Ref<Object> _limitObj;
    std::vector<Ref<Object>> _limitImageList;
    Ref<Object> _levelObj;
    Ref<ExTMPUI> _levelTMP;
    Ref<Object> _favoriteImage;
    Ref<Object> _representiveImage;
    Ref<Object> _storyObj;
    Ref<Object> _usedObj;
    Ref<Object> _dim;
    Ref<Object> _eventObj;
    Ref<Image> _eventIcon;
    Ref<ExTMPUI> _eventTMP;
    Ref<Object> _helperObject;
    Ref<Object> _helperDimd;
    Ref<ExTMPUI> _helperInfoTMP;
    Ref<Object> _alreadySettingObj;
    Ref<Object> _connectSlotObj;
    Ref<ExTMPUI> _connectedTMP;
    Ref<Object> _selectedObj;
    Ref<ExTMPUI> _selectText;

    std::string _tid;
    Consts::CharacterSortType _currentSortType = Consts::CharacterSortType::Tid;
};
