#pragma once

#include "core/SharedList.h"
#include "core/consts/Character.h"
#include "engine/base/DateTime.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <vector>

class ChatRecycleScroll;
class ExImage;
class ExTMPUI;
class RecyclableDropDown;
class UISarnTalkProfile;
struct SarnTalkProfileCellData;

// The days from one to a month and day that comes back each year; -1 without a date. 29 February is the 28th
// in years that don't have it.
int DaysToBirthday(const std::vector<int>& monthAndDay, DateTime today);

// The player's heroes as friends in the messenger. Who has his birthday within a week stands above as well.
class UISarnTalkProfileTab final : public Component {
public:
    void Initialize();
    void UpdateData();
    void Show();
    // Adds whoever has joined the player elsewhere; order, place and card stay.
    void Refresh();
    void Select(int dataIndex);

    void OnClickAscendingButton() { SetAscendingValue(!_isAscending); }
    void OnAlignValueChanged(int value);

    FIELDS(UISarnTalkProfileTab, _uiTalkProfile, _recycleScroll, _dropDown, _characterCountTmp,
           _upLikeAbilityCountTmp, _ascendingIconImg, _emptyObject)
    OPERATIONS(UISarnTalkProfileTab, OnClickAscendingButton)

private:
    void UpdateUI();
    void SetAscendingValue(bool isAscending);
    void SortProfile();
    void OnClickProfileCell(int dataIndex);
    void Redraw();

    Ref<UISarnTalkProfile> _uiTalkProfile;
    Ref<ChatRecycleScroll> _recycleScroll;
    Ref<RecyclableDropDown> _dropDown;
    Ref<ExTMPUI> _characterCountTmp;
    Ref<ExTMPUI> _upLikeAbilityCountTmp;
    Ref<ExImage> _ascendingIconImg;
    Ref<Object> _emptyObject;  // shown while no card is open

    SharedList<SarnTalkProfileCellData> _dataList;
    int _birthdayCount = 0;
    Consts::CharacterSortType _selectedAlignTab = Consts::CharacterSortType::Alphabet;
    bool _isAscending = false;
};
