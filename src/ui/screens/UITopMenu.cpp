/*
 * Places the bar over the screens and fills it. Show applies just the options it is given and
 * leaves the rest as it was, so one bar can pass from screen to screen. UpdateTickets builds the
 * row of counters with their amounts, and UpdateCount later changes the amount of a single kind.
 * The buttons hand their work to UIManager.
 */
#include "ui/screens/UITopMenu.h"

#include "core/Consts.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "scenes/lobby/UIMenu.h"
#include "scenes/lobby/help/UIHelper.h"
#include "state/GameInfoManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/UITicketCounter.h"

UITopMenu::UITopMenu() {
    _uiType = UIType::Top;
    _useEscClose = false;
}

// While the player arranges his lobby, the menu is out of reach.
void UITopMenu::OnEnabled() {
    const UIManager& screens = *UIManager::Instance();
    _hbmenu->SetActive(!screens.IsInSight("UILobbySettingPreview") && !screens.IsInSight("UILobbySetting"));
}

void UITopMenu::Show(const UIOptions& options) {
    const UIManager& screens = *UIManager::Instance();
    using enum Consts::UICanvasType;
    // Bool moves the bar to another canvas but keeps its layer. Transform is handled later and so
    // wins if both are given.
    if (const auto* overPopups = options.Find(UIOption::Bool))
        SetParent(screens.GetCanvas(overPopups->Get(false) ? UIPopup : UI)->GetObject(), GetObject().Layer());
    if (const auto* list = options.Find(UIOption::List)) UpdateTickets(list->Get<std::vector<std::string>>());
    if (const auto* help = options.Find(UIOption::EnumType)) {
        _currentHelpLocationType = help->Get(Consts::HELP_LOCATION_TYPE::none);
        _helperButton->SetActive(_currentHelpLocationType != Consts::HELP_LOCATION_TYPE::none);
    }
    // An option that is present but holds null sends the bar to the top canvas, layer included; an
    // absent one changes nothing.
    if (const auto* place = options.Find(UIOption::Transform)) {
        if (Object* parent = place->Get<Object*>())
            SetParent(*parent, GetObject().Layer());
        else
            SetParent(screens.GetCanvas(UITop)->GetObject(), Consts::Layer::UITop);
    }
}

void UITopMenu::SetParent(Object& parent, int layer) {
    GetObject().SetLayer(layer, true);
    GetObject().SetParent(&parent, false);
}

void UITopMenu::UpdateTickets(const std::vector<std::string>& ticketTypes) {
    // The template stays hidden; only its copies show amounts.
    _ticketItem->SetActive(false);
    // Counters are kept for reuse: after a list of 3 tickets a list of 2 hides the third, and the
    // next list of 3 needs no new copy.
    while (_uiTicketList.size() < ticketTypes.size())
        _uiTicketList.emplace_back(&Instantiate(*_ticketItem, _ticketItemsParent));
    for (std::size_t i = 0; i < _uiTicketList.size(); ++i) {
        UITicketCounter& counter = *_uiTicketList[i];
        counter.SetActive(i < ticketTypes.size());
        if (i >= ticketTypes.size()) continue;
        counter.SetTicketType(ticketTypes[i]);
        counter.Show(GameInfoManager::Instance()->GetAmount(ticketTypes[i]));
    }
}

void UITopMenu::UpdateCount(const std::string& key, int amount) {
    for (const auto& counter : _uiTicketList)
        if (counter->TicketType() == key) counter->UpdateTicket(amount);
}

void UITopMenu::OnClickBack() {
    if (_isGoback) UIManager::Instance()->GoBack();
}

void UITopMenu::OnClickHome() { UIManager::Instance()->GoHome(); }
void UITopMenu::OnClickMenu() { UIManager::Instance()->Show<UIMenu>(); }
void UITopMenu::OnClickHelperMenu() {
    UIManager::Instance()->Show<UIHelper>({{UIOption::EnumType, _currentHelpLocationType}});
}
