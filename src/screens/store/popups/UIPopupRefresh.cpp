/*
 * Asks the player to confirm a refresh, shows its cost and count, and runs the caller's action if
 * the checks pass. Show copies the options into members, which the texts and Verify then read.
 * Nothing is paid here: the pop-up compares the cost with the player's stock and leaves the rest
 * to the action.
 */
#include "screens/store/popups/UIPopupRefresh.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "tables/items/Item_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIPopupRefresh::Show(const UIOptions& options) {
    using namespace ExtensionMethod;
    UIPopup::Show(options);
    // The type of the fallback decides the type that is read, so it must match what the caller
    // stored. That is why an empty std::string is passed and not a literal.
    const auto given = [&]<class T>(UIOption option, T fallback) {
        const Value value = options.Get(option);
        return value.IsAbsent() ? fallback : value.Get<T>();
    };
    _current = given(UIOption::Current, 0);
    _max = given(UIOption::Max, 0);
    _cost = given(UIOption::Count, 0);
    _itemTid = given(UIOption::Tid, std::string());
    _descTid = given(UIOption::Desc, std::string());
    _onClickOk = given(UIOption::Callback, std::function<void()>());
    _onVerify = given(UIOption::OnVerify, std::function<bool()>());

    // With both counts at 0 there is no limit to show.
    _refreshCountTMP->SetActive(_current != 0 || _max != 0);
    ToTableArgs(*_refreshCountTMP, {_current, _max});
    const auto* item = Tables().Item_Table().TryGetData(_itemTid);
    if (item) SetSprite(*_costImage, item->icon_id);
    // Without a known item there is no cost: the text stays empty, and Verify skips the
    // comparison.
    _costTMP->SetText(item ? ToText(_cost) : "");
    UpdateDesc();
}

void UIPopupRefresh::UpdateDesc() { _descTMP->SetText(ExtensionMethod::ToTableText(_descTid)); }

void UIPopupRefresh::OnClickRefresh() {
    if (!Verify()) return;
    Call(_onClickOk);
    Close(true);
}

bool UIPopupRefresh::Verify() const {
    // The caller's own check goes first, and this pop-up adds no message when it fails.
    if (_onVerify && !_onVerify()) return false;
    const auto* item = Tables().Item_Table().TryGetData(_itemTid);
    if (item && Player().GetAmount(_itemTid) < _cost) {
        Toast(ExtensionMethod::ToTableArgs("str_ui_ticketplz_msg",
                                           {ExtensionMethod::ToTableText(item->item_name_text_id)}));
        return false;
    }
    // A maximum below 1 means no limit. Otherwise 2 of 3 passes, while 3 of 3 is refused with a
    // message.
    if (_max < 1 || _current < _max) return true;
    Toast("str_ui_shop_failed_refresh");
    return false;
}
