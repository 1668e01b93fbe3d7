#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class ExTMPUI;
class Image;
class ItemStatText;
class OptionInfo;

// The line of one option of a piece, and what it would become. A layout without room for that leaves the
// parts out.
class UIOptionResult final : public Component {
public:
    // What an option would become.
    struct Change {
        std::string value;
        std::string textColour;
        bool isIncrease = true;
        bool showsArrow = true;
    };

    // Without an option it says that there will be a new one, if there will.
    void Show(const OptionInfo* info, const std::string& optionIconColor = {}, bool isNextNewOption = false);
    void Show(const OptionInfo& info, const Change& change, const std::string& optionIconColor = {});
    void HideMaxUI() { ShowResult(false); }
    void UpdateStatColor(const std::string& code);

    OPTIONAL_FIELDS(UIOptionResult, _newOptionObj, _curOptionObj, _itemStatText, _resultOptionValueTMP,
                    _optionIcon, _upArrowIcon, _resultArrowIcon)

private:
    void ShowResult(bool shown);

    Ref<Object> _newOptionObj;
    Ref<Object> _curOptionObj;
    Ref<ItemStatText> _itemStatText;
    Ref<ExTMPUI> _resultOptionValueTMP;
    Ref<Image> _optionIcon;
    Ref<Image> _upArrowIcon;
    Ref<Object> _resultArrowIcon;  // from the one value to the other
};
