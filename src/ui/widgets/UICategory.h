#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExButton;
class ExImage;
class ExTMPUI;
class UIRedDot;

// A button for one category, with an icon, a title and a badge. The selected look lies over the normal one
// and has an icon and a title of its own.
class UICategory : public Component {
public:
    // Titles are text ids; an empty red dot means no badge.
    void SetCategory(const std::string& name, const std::string& sprite, const std::string& reddotid);
    // What the layout says. The badge stays as it is.
    void SetCategory();
    void SetIcon(const std::string& name);
    void SetCategoryReddot(const std::string& reddotId);
    void SetReddotUI(bool isOn);
    // Shows or hides the selected look.
    void Active(bool isOn);

    void SetType(std::string type) { _typeString = std::move(type); }
    const std::string& GetType() const { return _typeString; }
    ExButton* Button() const { return _button; }

    FIELDS(UICategory, _titleText, _iconText, _typeString, _icon, _title, _button)
    OPTIONAL_FIELDS(UICategory, _icon2, _title2, _on, _uiReddot)

private:
    std::string _titleText;
    std::string _iconText;
    std::string _typeString;
    Ref<ExImage> _icon;
    Ref<ExImage> _icon2;
    Ref<ExTMPUI> _title;
    Ref<ExTMPUI> _title2;
    Ref<Object> _on;
    Ref<UIRedDot> _uiReddot;
    Ref<ExButton> _button;
    std::string _reddotTid;
};
