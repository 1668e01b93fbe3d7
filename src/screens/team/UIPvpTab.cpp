/*
 * Fills three small widgets: a tab with two looks, the summary of one side of a duel, and a
 * portrait. They write what the caller or a table row gives them straight into their child objects
 * and keep no copy, so a change in the data shows after the next call.
 */
#include "screens/team/UIPvpTab.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "state/Shorthands.h"
#include "state/ranking/PvPTeam.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Store_MainOption_Table.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

void UIPvpTab::Active(bool isSelected) {
    _active->SetActive(isSelected);
    _deActive->SetActive(!isSelected);
}

void UIPvpTab::SetTabTitle(const std::string& textId) {
    // Both looks get the title, as Active merely switches between them and sets no text.
    for (const Ref<Object>& look : {_active, _deActive})
        for (ExTMPUI* title : look->GetAllInChildren<ExTMPUI>())
            title->SetText(ExtensionMethod::ToTableText(textId));
}

void UIPvpTab::SetRedDot(int index, const std::string& mainOptionTid, int parentIndex) {
    if (!_uiRedDot) return;
    const auto* row = Tables().Store_MainOption_Table().TryGetData(mainOptionTid);
    const std::string store = row ? row->store_classification : "";
    // An unknown option and a classification other than these two both end in an empty kind. The
    // badge is still updated with it, rather than left with the kind of an earlier call.
    const char* kind = store == "none"   ? "reddot_store_sub_tab"
                       : store == "cash" ? "reddot_cashstore_sub_tab"
                                         : "";
    _uiRedDot->UpdateRedDot(kind, index, parentIndex);
}

void UIPvpTierInfo::Show(const PvPTeam& side) {
    _pvpTier->ShowPvp(side.GetTier());
    _combatPowerTMP->SetText(ToText(side.CombatPower, "N0"));
    _nameTMP->SetText(side.Name);
}

void UIPvpCharacter::Show(const std::string& tid, RectTransform& place) {
    SetActive(true);
    if (const auto* row = Tables().Character_PC_Table().TryGetData(tid))
        ExtensionMethod::SetSprite(*_portrait, row->char_icon_circle_01);
    // The portrait goes under its place first, since the anchored position counts from the parent.
    // Zero then puts it right on its anchor.
    GetObject().SetParent(&place.GetObject(), false);
    RectTransform::Of(GetObject()).SetAnchoredPosition({0, 0});
}
