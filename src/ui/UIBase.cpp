/*
 * Opens, shows, hides and closes a screen and keeps the top menu in step with it. `Open` clears
 * away what the last showing left, displays the screen and lets its own `Show` fill it; `Close`
 * goes through `UIManager` and then hides it. Only `Full` screens fade in and change the menu.
 */
#include "ui/UIBase.h"

#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"
#include "ui/screens/UITopMenu.h"
#include "ui/widgets/UIInteractive.h"

void UIBase::OnCreated() {
    if (_uiType == UIType::None) _uiType = UIType::Common;
}

void UIBase::Init() { RectTransform::Of(GetObject()); }

RectTransform& UIBase::Rect() const { return RectTransform::Of(GetObject()); }

void UIBase::Close(bool needCached) {
    // A screen that was never opened has no name and is only hidden.
    if (UIManager* screens = UIManager::Instance(); screens && !_uiName.empty())
        screens->Close(*this, needCached);
    Hide();
}

void UIBase::Hide() {
    SetActive(false);
    IsHide = true;
}

void UIBase::Display() {
    // The last sibling is drawn over the others.
    GetObject().SetAsLastSibling();
    SetActive(true);
    IsHide = false;
    UIManager* screens = UIManager::Instance();
    if (_uiType == UIType::Full && screens && screens->FadeController())
        screens->FadeController()->StartFade(0, _fadeTime);
}

void UIBase::Open(const UIOptions& options, const std::string& uiName) {
    // Set before `Show`, which may close the screen at once and needs the name to reach the
    // manager.
    _uiName = uiName;
    // Whoever has just closed one notice hasn't seen what the next one says.
    EventSystem* events = EventSystem::Current();
    if (events && !ActiveSelf()) events->Taps().ForgetClickedBelow(GetObject());
    // However the player left it, no panel is open over it, and its lists begin at their start.
    for (UIInteractive* panel : GetObject().GetAllInChildren<UIInteractive>()) panel->Close();
    Display();
    // This comes before `Show`, so a screen can still move its list elsewhere.
    for (ScrollView* list : GetObject().GetAllInChildren<ScrollView>()) list->SetNormalisedPosition({0, 1});
    Show(options);
    // It may have had nothing to show.
    if (ActiveSelf()) ShowTopMenu();
}

void UIBase::ShowTopMenu() {
    UIManager* screens = UIManager::Instance();
    if (_uiType != UIType::Full || !screens) return;
    if (!_useTopMenu) return screens->Close<UITopMenu>();
    screens->Show<UITopMenu>({{UIOption::List, _ticketType},
                              {UIOption::Index, GetObject().Layer()},
                              {UIOption::Transform, _topMenuParent.Get()},
                              {UIOption::EnumType, _helpLocationType}});
}

void UIBase::UpdateTopMenu(Consts::HELP_LOCATION_TYPE helpLocation, std::vector<std::string> ticketTypes) {
    // Other types leave before the setters, so their tickets and help type stay untouched.
    if (_uiType != UIType::Full) return;
    SetTicket(std::move(ticketTypes));
    SetHelpType(helpLocation);
    ShowTopMenu();
}

void UIBase::SetParentTopMenu(Object& parent) {
    UIManager* screens = UIManager::Instance();
    UITopMenu* menu = screens ? screens->GetUI<UITopMenu>() : nullptr;
    // Without a top menu there is nothing to move.
    if (menu) menu->SetParent(parent, GetObject().Layer());
}
