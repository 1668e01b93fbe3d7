/*
 * Gives four UIBase types a Show that does nothing, so the options a caller passes to it have no
 * effect on them.
 */
#pragma once

#include "ui/UIBase.h"

// Screens that show just what their layout says.
class UISynergyInfoPopup final : public UIBase {
public:
    void Show(const UIOptions&) override {}
};
class UIClassInfoPopup final : public UIBase {
public:
    void Show(const UIOptions&) override {}
};
class UIProfile final : public UIBase {
public:
    void Show(const UIOptions&) override {}
};
class UITypeInfoPopup final : public UIBase {
public:
    void Show(const UIOptions&) override {}
};
