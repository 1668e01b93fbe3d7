#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExTMPUI;
class Image;

// The price on a button that enters a stage; it is red when the player can't pay it.
class UICombatButton final : public Component {
public:
    void Init(const std::string& stageTid);

    FIELDS(UICombatButton, _ticketObject, _ticketImage, _needCostTMP)

private:
    Ref<Object> _ticketObject;
    Ref<Image> _ticketImage;
    Ref<ExTMPUI> _needCostTMP;
};
