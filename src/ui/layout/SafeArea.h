#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// Keeps an object that fills the screen's width clear of a phone's notch and round corners, by the same
// margin at both sides.
class SafeArea final : public Component {
public:
    void OnEnabled() override { OnFrame(); }
    void OnFrame() override;

    FIELDS(SafeArea, _isCombat)

private:
    bool _isCombat = false;  // wide screens keep some more room, for the thumbs
};
