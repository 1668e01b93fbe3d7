#pragma once

#include "core/consts/Item.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <functional>
#include <memory>
#include <string>

class EquipInfo;

// The panel that says all about one piece of equipment or one infinity pack, with buttons to wear, lock and
// reinforce it and to see where it is found. It stands on the screens on which pieces are chosen:
//
//     _info->SelectCharacterTid = heroTid;
//     _info->UpdateEquipmentUI(uid, preset);
//
// A piece out of a stack has no id of its own. It goes by the id of its row, or is handed over as a record.
class UIPopupEquipmentInfo final : public Component {
public:
    std::string ItemUid;             // what it shows
    std::string SelectCharacterTid;  // the hero that it is about; empty: none

    // After its lock was changed: the id, and whether the piece got that just now.
    std::function<void(const std::string& uid, bool created)> LockCallback;
    std::function<void()> EquipDataUpdateCallback;  // for the reinforcement screen, after each change
    std::function<void()> UIEquipCloseCallback;     // and when that closes

    // Hides the panel when there is no such piece.
    void UpdateEquipmentUI(const std::string& /*uid*/, int /*preset*/,
                           const std::shared_ptr<EquipInfo>& /*noUuidEquip*/ = nullptr) {
        NOT_BUILT();
    }
    // Whether its hero wears it.
    bool IsEquipItem() const {
        NOT_BUILT();
        return false;
    }
    void Close() { SetActive(false); }
};
