/*
 * Fills and runs a popup with two faces, of which one page is shown at a time: the clan's
 * information or its skills. Show picks the page by `_isInfo` and gives it the shared clan data.
 * The Open methods put up an entry panel whose result goes back to the information page.
 * OnClickSubmitEdit leaves the sending to the page shown, while HoldSubmit keeps the button
 * covered.
 */
#include "screens/social/clan/UIPopupEditClan.h"

#include "core/text/TextHelpers.h"
#include "screens/social/clan/UIEditClanInfo.h"
#include "screens/social/clan/UIEditClanSkill.h"
#include "screens/social/profile/UIUserProfileIconPopup.h"
#include "screens/social/profile/UIUserProfileIntroductionPopup.h"
#include "screens/social/profile/UIUserProfileNicknamePopup.h"
#include "state/Shorthands.h"
#include "state/clan/ClanData.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIPopupEditClan::Show(const UIOptions& options) {
    UIPopup::Show(options);
    // An option that is not given leaves the value of the last Show in place.
    if (const auto* given = options.Find(UIOption::Data)) _data = given->Get<std::shared_ptr<ClanData>>();
    if (const auto* given = options.Find(UIOption::Bool)) _isInfo = given->Get<bool>();
    if (!_data) _data = std::make_shared<ClanData>();
    // Close may have stopped HoldSubmit before it took the cover off, so that is done here.
    _submitDimd->SetActive(false);
    ShowEditPopup(false, false, false);

    _titleTMP->SetText(
        ExtensionMethod::ToTableText(_isInfo ? "str_clan_info_edit_title" : "str_clan_skill_edit_title"));
    _uiEditClanInfo->SetActive(_isInfo);
    _uiEditClanSkill->SetActive(!_isInfo);
    if (_isInfo)
        _uiEditClanInfo->InitInfoData(_data);
    else
        _uiEditClanSkill->InitClanSkills(_data);
}

void UIPopupEditClan::Close(bool needCached) {
    _submit.Stop();
    UIPopup::Close(needCached);
}

void UIPopupEditClan::ShowEditPopup(bool icon, bool name, bool notice) {
    _iconPopup->SetActive(icon);
    _nameEditPopup->SetActive(name);
    _noticeEditPopup->SetActive(notice);
}

void UIPopupEditClan::OpenEditIconPopup(const std::string& iconTid) {
    // The choice only reaches the page; nothing is submitted from here.
    _iconPopup->ShowClanIcon(iconTid,
                             [this](const std::string& chosen) { _uiEditClanInfo->SetClanIcon(chosen); });
}

void UIPopupEditClan::OpenEditNamePopup(const std::string& title, const std::string& message,
                                        const std::string& name) {
    _nameEditPopup->Show(title, message, name,
                         [this](const std::string& chosen) { _uiEditClanInfo->SetClanName(chosen); });
}

void UIPopupEditClan::OpenEditNoticePopup(const std::string& title, const std::string& notice) {
    _noticeEditPopup->Show(title, notice,
                           [this](const std::string& written) { _uiEditClanInfo->SetClanNotice(written); });
}

void UIPopupEditClan::OnClickSubmitEdit() {
    // Restart begins the second anew at each submit.
    _submit.Restart(*this, HoldSubmit());
    if (_isInfo) return _uiEditClanInfo->SubmitEditClanInfo(Guard(this, [this] { Close(); }));
    // The skill page stays open after a success, so the cover is taken off without waiting for
    // HoldSubmit.
    _uiEditClanSkill->SubmitEditClanSkill(Guard(this, [this] {
        Toast("str_ui_skill_custom_change_01");
        _submitDimd->SetActive(false);
    }));
}

Routine UIPopupEditClan::HoldSubmit() {
    _submitDimd->SetActive(true);
    co_await RealSeconds(1);
    _submitDimd->SetActive(false);
}
