#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "screens/team/RosterFilter.h"

#include <functional>

class ExTMPUI;
class Image;
class UIFilter;

// One value of the filter panel: an attribute, a class or a kind, whichever its layout names first.
class UIFilterButton final : public Component {
public:
    void Init();
    void Select();
    // Takes its state from a selection. A button without a value keeps it.
    void Follow(const RosterFilter& selection);
    void SetSelectImage();

    void OnCreated() override { Init(); }

    bool IsSelect = false;
    Consts::ATTRIBUTE Attribute{};
    Consts::CLASS_TYPE ClassType{};
    Consts::CHAR_SUBTYPE SubType{};
    Ref<UIFilter> parent;

    FIELDS(UIFilterButton, Attribute, ClassType, SubType, _buttonText)
    OPTIONAL_FIELDS(UIFilterButton, _onObject, _buttonIcon)
    OPERATIONS(UIFilterButton, Select)

private:
    Ref<Object> _onObject;
    Ref<Image> _buttonIcon;
    Ref<ExTMPUI> _buttonText;
};

// The filter panel of the lists of heroes. Its buttons change a working copy of the selection, which counts
// only when the player confirms it.
class UIFilter final : public Component {
public:
    // A category in which nothing is selected comes with all its values.
    std::function<void(const RosterFilter&)> FilterUpdateCallback;

    void ShowFilter();
    void Close() { SetActive(false); }
    void Submit();
    // While the panel is open this clears the working copy only. Nobody is told.
    void ResetFilter();
    // Forgets the confirmed selection, too.
    void DictRefresh() { _working = _confirmed = {}; }
    void UpdateButtonUI();
    // Changes each value that is not `none`.
    void SetFilter(bool isSelected, Consts::ATTRIBUTE attribute, Consts::CLASS_TYPE classType,
                   Consts::CHAR_SUBTYPE subType);

    OPERATIONS(UIFilter, Submit, ResetFilter, Close)

private:
    RosterFilter _working;
    RosterFilter _confirmed;
};

// Base of the buttons of other filters, such as those of the inventory and of cooking.
class UIFilterButtonBase : public Component {
public:
    virtual void Init() {}
    virtual void Toggle();
    void SetSelectImageColor();
    void SetSelectImageOnOff();
    void InitSelectIamge(bool selected);

    void OnCreated() override { Init(); }

    bool isSelect = false;

    FIELDS(UIFilterButtonBase, _selectColor, _unSelectColor, _selectImage)
    OPTIONAL_OPERATIONS(UIFilterButtonBase, Toggle)

protected:
    Colour _selectColor{1};
    Colour _unSelectColor{1};
    Ref<Image> _selectImage;
};
