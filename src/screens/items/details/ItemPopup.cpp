/*
 * Draws the details of one item from its id. UIItemPopup chooses a layout and passes the id to
 * that ItemPopup, which stores it, switches between the objects for packs and for the rest, and
 * hands it to the ItemPopupCell parts below it. The stored id serves later clicks on the
 * navigation button, which swap the details for the list of places.
 */
#include "screens/items/details/ItemPopup.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Layout.h"
#include "screens/items/details/ItemPopupCells.h"
#include "screens/items/details/PieceTexts.h"
#include "screens/items/details/UIItemPopupNavigation.h"
#include "state/Shorthands.h"
#include "state/items/EquipInfo.h"
#include "story/tutorial/TutorialManager.h"
#include "tables/items/Navi_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// Whether the player may leave this place for another one.
bool CanGoElsewhere() {
    // Without a TutorialManager, no tutorial counts as running.
    const auto* tutorial = TutorialManager::Instance();
    return SceneManager::Current() == SceneState::LobbyScene && !(tutorial && tutorial->isTutorialing) &&
           !ScreenInSight("UIStage") && !ScreenInSight("UIResult");
}

}  // namespace

std::string ItemPopup::IdIn(const UIOptions& options) {
    const Value* id = options.Find(UIOption::Tid);
    return (id ? *id : options.Get(UIOption::Uid)).Get<std::string>();
}

void ItemPopup::Show(const std::string& id, bool hideNavigation) {
    if (id.empty()) return;
    _id = id;
    // Goes back to the details first, or an item opened after another would start with the places
    // of the previous one.
    ShowNavigation(false);
    const bool isPack = Player().GetInfinityPackInfo(id) != nullptr;
    SetShown(_baseObjs, !isPack);
    SetShown(_infinityPackObjs, isPack);
    // The parts all get the same id and decide for themselves whether it concerns them.
    for (ItemPopupCell* cell : GetObject().GetAllInChildren<ItemPopupCell>()) cell->UpdateUI(id);
    if (isPack) UpdateInfinityPack();
    UpdateAmount();
    // The places are looked up by what TidOf makes of the id, here and in OnClickNavigationButton,
    // so the button appears just when the table has an entry for the id that the list will be
    // given.
    _navigationObject->SetActive(!hideNavigation && CanGoElsewhere() &&
                                 Tables().Navi_Table().ContainsNaviData(UIItemPopupNavigation::TidOf(id)));
}

// The details and the places take turns, each with the button that leads to the other. The title
// is optional.
void ItemPopup::ShowNavigation(bool shown) {
    _infoObject->SetActive(!shown);
    _infoButtonObject->SetActive(shown);
    _uiItemNavigation->SetActive(shown);
    if (_titleText)
        ExtensionMethod::ToTableText(*_titleText, shown ? "str_ui_item_obtain" : "str_ui_more information");
}

void ItemPopup::OnClickNavigationButton() {
    if (_id.empty()) return;
    ShowNavigation(true);
    _uiItemNavigation->Show(UIItemPopupNavigation::TidOf(_id));
}

// Call it only when _id is that of a pack: the lookup is dereferenced unchecked, and Show has
// tested it before.
void ItemPopup::UpdateInfinityPack() {
    const auto texts = PieceTexts::OfPack(*Player().GetInfinityPackInfo(_id));
    if (!texts || !_infinityPackBaseText || !_infinityPackEnhanceText) return;
    _infinityPackBaseText->SetText(texts->effect);
    _infinityPackEnhanceText->SetText(texts->steps);
}

// A piece with an id of its own is one of a kind.
void ItemPopup::UpdateAmount() {
    if (!_haveAmountText) return;
    _haveAmountText->SetActive(!Player().GetAniUUIDInfo(_id));
    ExtensionMethod::ToTableText(*_haveAmountText, "str_ui_amount_001", {Player().CountEquipmentByTid(_id)});
}

// An id that is neither equipment nor a pack falls to the layout for counted things.
void UIItemPopup::ShowUI(const std::string& id, bool hideNavigation) {
    if (id.empty()) return;
    const bool isPiece = Player().GetEquipInfo(id) || Player().GetInfinityPackInfo(id);
    _countableItemPopup->SetActive(!isPiece);
    _equipmentItemPopup->SetActive(isPiece);
    (isPiece ? _equipmentItemPopup : _countableItemPopup)->Show(id, hideNavigation);
    // Comes last, because the parts have by then changed their texts and hidden or shown
    // themselves.
    RebuildLayout(Rect());
}
