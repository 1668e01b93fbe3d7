/*
 * Holds a draft of the clan's emblem, name, notice and joining rule beside the ClanData it was
 * filled from. InitInfoData loads both; after that the setters change the draft and its widget
 * together, while the click handlers pass the draft's values to the entries of UIPopupEditClan.
 * SubmitEditClanInfo compares the two and sends one request, so InitInfoData must have run before
 * it.
 */
#include "screens/social/clan/UIEditClanInfo.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/ClanHelpers.h"
#include "screens/social/clan/UIClanInfo.h"
#include "screens/social/clan/UIPopupEditClan.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableText;

namespace {

UIPopupEditClan* ClanEditor() { return UIManager::Instance()->GetUIInSight<UIPopupEditClan>(); }

// None: it stays as it is.
std::optional<std::string> ChangeOf(const std::string& chosen, const std::string& present) {
    return chosen == present ? std::nullopt : std::optional(chosen);
}

}  // namespace

void UIEditClanInfo::InitInfoData(const std::shared_ptr<ClanData>& clan) {
    _data = clan;
    SetClanIcon(clan->Icon);
    SetClanName(clan->Name);
    SetClanNotice(clan->Notice);
    // Every join type but Immediately counts as needing approval.
    SetIsApproval(clan->JoinType != ToInt(ApproveClanType::Immediately));
}

void UIEditClanInfo::SetClanIcon(const std::string& iconTid) {
    _currentIcon = iconTid;
    ShowClanEmblem(*_icon, iconTid);
}

void UIEditClanInfo::SetClanName(const std::string& name) {
    _currentName = name;
    _nameTMP->SetText(name);
}

void UIEditClanInfo::SetClanNotice(const std::string& notice) {
    _currentNotice = notice;
    // The hint is only drawn: _currentNotice stays empty, so the hint is neither offered for
    // editing nor sent.
    _noticeTMP->SetText(notice.empty() ? ToTableText("str_clan_notice_edit_msg_02") : notice);
}

void UIEditClanInfo::SetIsApproval(bool needed) {
    _isApproval = needed;
    _approveOnObj->SetActive(!needed);
}

void UIEditClanInfo::OnClickSelectClanIcon() {
    if (UIPopupEditClan* editor = ClanEditor()) editor->OpenEditIconPopup(_currentIcon);
}

void UIEditClanInfo::OnClickEditClanName() {
    if (!Player().EnableEditClanName()) return;
    if (UIPopupEditClan* editor = ClanEditor())
        editor->OpenEditNamePopup(ToTableText("str_clan_name_edit_title"),
                                  ToTableText("str_clan_name_edit_msg_01"), _currentName);
}

void UIEditClanInfo::OnClickEditClanNotice() {
    if (UIPopupEditClan* editor = ClanEditor())
        editor->OpenEditNoticePopup(ToTableText("str_clan_notice_edit_title"), _currentNotice);
}

void UIEditClanInfo::SubmitEditClanInfo(const std::function<void()>& onSaved) {
    // A press while the last request still runs is dropped, and its onSaved is not called.
    if (!_request.Ended()) return;
    // With only the notice changed, Name and Icon are empty optionals and Notice holds the new
    // text. JoinType is filled in either way.
    const EditClanData settings{
        .Name = ChangeOf(_currentName, _data->Name),
        .Notice = ChangeOf(_currentNotice, _data->Notice),
        .Icon = ChangeOf(_currentIcon, _data->Icon),
        .JoinType = ToInt(_isApproval ? ApproveClanType::Approval : ApproveClanType::Immediately)};
    // False ends here with a toast; nothing is sent.
    if (!GameInfoManager::CheckIsNothingEdit(*_data, settings))
        return Toast("str_ui_profile_info_change_check_01");

    const auto show = [this, onSaved] {
        // The clan as it is now becomes what the next submit compares with. The draft itself is
        // not loaded again.
        _data = Player().ClanInfo.MyClanData;
        if (auto* clan = UIManager::Instance()->GetUIInSight<UIClanInfo>()) clan->UpdateUI(_data);
        Toast("str_info_change_default");
        Call(onSaved);
    };
    _request = Session().RequestClanSetSettings(_data->Id, settings, Guard(this, [show](JToken reply) {
                                                    Session().CheckIsEmptyResult(reply, show);
                                                }));
}
