#pragma once

#include "ui/UIPopup.h"

// Where the lobby's clan button leads: to the clan, or to the heroes that the player lends.
class UIClanMenu final : public UIPopup {
public:
    void Show(const UIOptions& options) override;

    void OnClickGoClan();
    void OnClickGoHelper();
    // Says why he can't lend any.
    void OnClickHelperDimd();

    FIELDS(UIClanMenu, _helperDimd)
    OPERATIONS(UIClanMenu, OnClickGoClan, OnClickGoHelper, OnClickHelperDimd)

private:
    Ref<Object> _helperDimd;
};
