#pragma once

#include "screens/team/UICharacterList.h"

class CharacterSlideCell;

// A bar with a round button for every hero, owned or not. It can open a big list of the same records, and
// follows that list's order.
class UICharacterSlide final : public Component {
public:
    // Only heroes (`pc`) are listed.
    void Init(CharacterCellData::Click onClick, Consts::CHAR_TYPE type);
    void SetupCellData();
    void UpdateCellData(const UICharacterList::Records& records);
    void UpdateSlideData();
    void ChangeType(Consts::CHAR_TYPE type);

    // No filter and the highest level first; only the first one sorts, and chooses the first hero.
    void SettingInit();
    void FilterInit();
    void Refreash();

    void SelectCharacter(const std::string& tid) { _selectedTid = tid; }
    void SelectSlideCell(int index);
    void SelectSlideCell(const std::string& tid);
    void AllDeSelect() { SelectSlideCell(std::string()); }
    void UpdateSelectCell();
    void UpdateTargetCellToTid(const std::string& tid);
    void FocusSlide(int index);

    // Empty and -1 when there is none.
    std::string GetFirstTid() const;
    int GetIndexToTid(const std::string& tid) const;

    void ShowBigScroll(bool shown) { _bigScroll->SetActive(shown); }
    void OnClickOpenBigScroll() { ShowBigScroll(true); }
    void CloseEvent() { ShowBigScroll(false); }

    FIELDS(UICharacterSlide, _slideScroll, _bigScroll)
    OPERATIONS(UICharacterSlide, OnClickOpenBigScroll)
    OPTIONAL_OPERATIONS(UICharacterSlide, CloseEvent)

private:
    Ref<RecycleScroll> _slideScroll;
    Ref<UICharacterList> _bigScroll;

    UICharacterList::Records _characterCellDataList;
    std::vector<Ref<CharacterSlideCell>> _slideCellArr;
    CharacterCellData::Click _onClick;
    Consts::CHAR_TYPE _type{};
    std::string _selectedTid;
};
