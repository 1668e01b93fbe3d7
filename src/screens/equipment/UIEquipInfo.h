/*
 * Shows the stats and the lock of the current piece; its request is kept here so that a new lock
 * click can be refused while the last is under way.
 */
#pragma once

#include "net/RestRequest.h"
#include "screens/equipment/UIEquipBase.h"

#include <vector>

class ItemStatText;

// Says what the piece gives, and locks it.
class UIEquipInfo final : public UIEquipBase {
public:
    void UpdateUI() override;
    void OnClickLock();

    FIELDS(UIEquipInfo, _lockIconOn, _lockIconOff)
    OPTIONAL_FIELDS(UIEquipInfo, _basicStatList, _subStatList)
    OPERATIONS(UIEquipInfo, OnClickLock)

private:
    std::vector<Ref<ItemStatText>> _basicStatList;
    std::vector<Ref<ItemStatText>> _subStatList;
    Ref<Object> _lockIconOn;
    Ref<Object> _lockIconOff;
    RestRequest _request;
};
