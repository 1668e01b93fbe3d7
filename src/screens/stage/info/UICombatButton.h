#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExTMPUI;
class Image;
struct Stage_TableData;

// The price on a button that enters a stage; it is red when the player can't pay it.
class UICombatButton final : public Component {
public:
    void Init(const std::string& stageTid);
    // The player may have another amount of what the stage costs.
    void UpdateUI();

    FIELDS(UICombatButton, _ticketObject, _ticketImage, _needCostTMP)

private:
    Ref<Object> _ticketObject;
    Ref<Image> _ticketImage;
    Ref<ExTMPUI> _needCostTMP;
    const Stage_TableData* _stage = nullptr;
};
