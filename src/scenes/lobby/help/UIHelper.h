#pragma once

#include "tables/screens/Help_Table.h"
#include "ui/UIBase.h"

class ExImage;
class ExTMPUI;
class UIPaging;

// One way of laying out a page of help.
class HelperLayout final : public Component {
public:
    void SetData(const HelperImageTextPair* page);
    // Without a page it draws the last one.
    void UpdateUI(const HelperImageTextPair* page);

    FIELDS(HelperLayout, _helpImage, _helpTextTmp)

private:
    Ref<ExImage> _helpImage;
    Ref<ExTMPUI> _helpTextTmp;
    std::optional<HelperImageTextPair> _data;
};

// Shows one of the layouts below it, by name: at first "Default".
class HelperLayoutController final : public Component {
public:
    void UpdateLayout(const HelperImageTextPair& page);
    void SwapLayout(const std::string& name);

    void OnCreated() override { SwapLayout("Default"); }

private:
    Ref<HelperLayout> _currentLayout;
};

// The pages of help on one subject. It is a screen of its own, and a part of the index of all subjects.
//
// Options: EnumType (HELP_LOCATION_TYPE).
class UIHelper final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void SetData(Consts::HELP_LOCATION_TYPE type);
    void UpdateUI();
    void UpdateUI(Consts::HELP_LOCATION_TYPE type);

    // "Left" or "Right".
    void OnClickArrowButton(const std::string& direction);
    void OnClickExitButton() { Close(true); }

    FIELDS(UIHelper, _uiPaging, _helperLayoutController, _arrows)
    OPTIONAL_FIELDS(UIHelper, _titleTmp)
    OPERATIONS(UIHelper, OnClickArrowButton)
    OPTIONAL_OPERATIONS(UIHelper, OnClickExitButton)

private:
    Ref<UIPaging> _uiPaging;
    Ref<HelperLayoutController> _helperLayoutController;
    std::vector<Ref<Object>> _arrows;  // left and right, shown while there is a page on their side
    Ref<ExTMPUI> _titleTmp;
    std::vector<HelperImageTextPair> _dataList;
    int _pageIndex = 0;
};
