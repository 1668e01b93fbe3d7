#pragma once

#include "core/consts/Screen.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/base/Value.h"
#include "engine/object/Object.h"

#include <string>
#include <vector>

class RectTransform;

// What a screen is opened with:
//
//     UIManager::Instance()->Show<UIStage>({{UIOption::Index, 3}, {UIOption::Data, stageRow}});
//
// Texts are `std::string`, objects `Object*`, table rows `const Row*`, lists `std::vector`, and callbacks
// without arguments `std::function<void()>`. A screen reads them while it is being shown; none of them is
// kept by others.
using UIOption = Consts::UIOption;
using UIOptions = OrderedMap<Consts::UIOption, Value>;

// How the screen manager stacks a screen. `Default` is the home screen, and `Full` hides what is below it. A
// screen that is still `None` when it is created becomes `Common`.
ENUM(UIType, Default = -1, Common = 0, Popup = 1, Full = 2, Top = 3, None = 4)

// Base of every screen. A screen is opened by the name of its class through `UIManager`, which keeps the
// instance for the next time: `Show` has to reset whatever the last showing left, but for open panels with a
// `UIInteractive`, which are closed by then, and lists, which stand at their start.
//
// What stands in the fields comes from the screen's layout file; a screen that needs other values without one
// sets them in its constructor.
class UIBase : public Component {
public:
    // Reads the options and fills the screen, which is active already.
    virtual void Show(const UIOptions& options) = 0;
    void OnCreated() override;
    // Once, after the screen was made and before it is first shown.
    virtual void Init();
    // The back key.
    virtual void GoBack() { Close(true); }
    virtual void Close(bool needCached = true);
    // Out of sight, but still open: a new `Full` screen does this to those below.
    virtual void Hide();
    virtual void Display();
    // A `Full` screen is on top again after the one above it went back, and so are the pop-ups that stand on
    // it. The player may have more or less by now.
    virtual void Refresh() { ShowTopMenu(); }

    // What the screen manager does to show a screen.
    void Open(const UIOptions& options, const std::string& uiName);
    void OnClickClose() { Close(true); }

    // The bar over a `Full` screen; other screens have none and ignore these. A `Full` screen without
    // `_useTopMenu` puts away the one of the screen before.
    void ShowTopMenu();
    void UpdateTopMenu(Consts::HELP_LOCATION_TYPE helpLocation, std::vector<std::string> ticketTypes);
    void SetParentTopMenu(Object& parent);
    void SetTicket(std::vector<std::string> types) { _ticketType = std::move(types); }
    void SetHelpType(Consts::HELP_LOCATION_TYPE type) { _helpLocationType = type; }
    const std::vector<std::string>& TicketType() const { return _ticketType; }
    Consts::HELP_LOCATION_TYPE HelpLocationType() const { return _helpLocationType; }

    UIType Type() const { return _uiType; }
    bool IsPopup() const { return _isPopup; }
    bool UseEscClose() const { return _useEscClose; }
    bool NeedCached() const { return _needCached; }
    // The name under which it was opened; empty if it never was.
    const std::string& UIName() const { return _uiName; }
    RectTransform& Rect() const;
    bool IsHide = false;

    FIELDS(UIBase, _useEscClose, _needCached, _ticketType, _helpLocationType, _fadeTime, _uiType, _useTopMenu)
    OPTIONAL_FIELDS(UIBase, _topMenuParent)
    OPTIONAL_OPERATIONS(UIBase, OnClickClose)

protected:
    bool _useEscClose = true;  // the back key closes it
    bool _needCached = true;   // the instance is kept for the next showing
    bool _isPopup = false;
    std::vector<std::string> _ticketType;  // the currencies and tickets that the top menu counts
    Consts::HELP_LOCATION_TYPE _helpLocationType = Consts::HELP_LOCATION_TYPE::none;
    Ref<Object> _topMenuParent;  // none: the top canvas
    float _fadeTime = 0.5f;      // how long a `Full` screen takes to appear out of black
    UIType _uiType = UIType::None;
    bool _useTopMenu = true;  // off: a `Full` screen with ways out of its own, which nobody leaves by "home"

private:
    std::string _uiName;
};
