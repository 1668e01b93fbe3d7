#pragma once

#include "core/SharedList.h"
#include "engine/base/DateTime.h"
#include "net/RestRequest.h"
#include "state/ServerValues.h"
#include "ui/lists/ChatScrollCell.h"

#include <functional>
#include <string>

class ExImage;
class ExTMPUI;

// An entry in the list of friends. A hero whose birthday is near has another one above.
struct SarnTalkProfileCellData {
    std::string ProfileTid;
    std::string CharacterTid;
    int DaysToBirthday = -1;  // below 0: the hero has none
    bool IsBirthday = false;
    std::string MessageId;  // of the heading above the entry; empty for none
    bool IsSecret = false;  // the card shows the other message
    bool IsSelected = false;
};

class SarnTalkProfileCell final : public ChatScrollCell {
public:
    std::function<void(int dataIndex)> OnClickedCell;
    std::function<void()> OnTouchDailyLikeAbility;

    void SetData(SharedList<SarnTalkProfileCellData>& records) { _dataList = &records; }
    void UpdateCellData(int dataIndex) override;
    void OnClickCell();
    // The hero is greeted for today.
    void OnClickDailyLikeAbilityButton();

    FIELDS(SarnTalkProfileCell, _systemCellObject, _systemMessageTmp, _characterIconImage, _characterNameTmp,
           _characterTodayObject, _characterBirthdayObject, _characterBirthdayTmp, _characterStatusMessageTmp,
           _heartOnObject, _heartOffObject, _characterLikeAbilityTmp, _selectedObject)
    OPERATIONS(SarnTalkProfileCell, OnClickCell, OnClickDailyLikeAbilityButton)

private:
    void UpdateBirthdayUI(const SarnTalkProfileCellData& entry);
    void OnTouched(const std::string& heroTid, int levelBefore, int expBefore, ExtensionMethod::JToken reply);

    Ref<Object> _systemCellObject;
    Ref<ExTMPUI> _systemMessageTmp;
    Ref<ExImage> _characterIconImage;
    Ref<ExTMPUI> _characterNameTmp;
    Ref<Object> _characterTodayObject;
    Ref<Object> _characterBirthdayObject;
    Ref<ExTMPUI> _characterBirthdayTmp;
    Ref<ExTMPUI> _characterStatusMessageTmp;
    Ref<Object> _heartOnObject;
    Ref<Object> _heartOffObject;
    Ref<ExTMPUI> _characterLikeAbilityTmp;
    Ref<Object> _selectedObject;
    const SharedList<SarnTalkProfileCellData>* _dataList = nullptr;
    RestRequest _request;
};
