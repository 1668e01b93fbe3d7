/*
 * Shows the player's own clan with its members, and the buttons that his rank allows. Show takes
 * the options, sends the attendance if asked to, and draws. UpdateUI sets _clanData and _myConfig
 * together, and the button handlers work from these two, so Show has to come before them.
 * FetchClan loads the clan again and either redraws it or sends the player home when he is no
 * longer in it.
 */
#include "screens/social/clan/UIClanInfo.h"

#include "core/text/TextHelpers.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/ClanHelpers.h"
#include "screens/social/clan/UIClanInfoObject.h"
#include "screens/social/clan/UIHelperCharacter.h"
#include "screens/social/clan/UIPopupClanManagement.h"
#include "screens/social/clan/UIPopupEditClan.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

using namespace shorthands;
using ExtensionMethod::ToTableArgs;
using ExtensionMethod::ToTableText;

void UIClanInfo::Init() {
    UIBase::Init();
    _members.Init(*_scroll);
}

void UIClanInfo::Show(const UIOptions& options) {
    // An option that is missing leaves its field as it was, so showing the screen again without
    // Data keeps the former clan. Only when there has never been one does an empty clan take its
    // place.
    if (const auto* given = options.Find(UIOption::Data)) _clanData = given->Get<std::shared_ptr<ClanData>>();
    if (const auto* given = options.Find(UIOption::Bool)) _isCheckAttendance = given->Get<bool>();
    if (const auto* given = options.Find(UIOption::Bool2)) _isConfirm = given->Get<bool>();
    if (!_clanData) _clanData = std::make_shared<ClanData>();
    if (_isCheckAttendance) CheckAttence();
    _uiClanInfoObject->InitData(_clanData);
    UpdateUI(_clanData);
}

void UIClanInfo::UpdateUI(const std::shared_ptr<ClanData>& clan) {
    _clanData = clan;
    // Has to be set before SetMemberGradeUI, which reads the rank from it.
    _myConfig = GameInfoManager::GetMyClanCongfig(clan->Configs);
    _uiClanInfoObject->UpdateUI(clan);
    SetMemberGradeUI();
    UpdateClanMemberList(clan->Configs);
}

// Handing over the clan changes the player's own buttons, too.
void UIClanInfo::UpdateClanMemberList(const SharedList<ClanConfig>& members) {
    _members.ShowMembers(members, [this] {
        SetMemberGradeUI();
        _members.Redraw();
    });
    // Replaces the count that UIClanInfoObject::UpdateUI took from clan->Members with the length
    // of the list drawn here.
    _uiClanInfoObject->SetClanMember(static_cast<int>(members.size()));
}

void UIClanInfo::SetMemberGradeUI() {
    const int grade = _myConfig->Grade;
    const bool isMaster = grade == ToInt(MemberGrade::master);
    // The <= tests take a smaller number for a higher rank: the join list is open to a manager and
    // to those above him, while the other buttons compare with master exactly.
    _managementObj->SetActive(grade <= ToInt(MemberGrade::member));
    _editClanButton->SetActive(isMaster);
    _editClanSkillButton->SetActive(isMaster);
    _joinListButton->SetActive(grade <= ToInt(MemberGrade::manager));
    _deleteClanButton->SetActive(isMaster);
}

void UIClanInfo::UpdateUserClanInfo() {
    // Only swaps the entry, and keeps the old one if there is no membership. SetMemberGradeUI has
    // to follow before the buttons change.
    if (const auto& membership = Player().ClanInfo.UserClanData) _myConfig = membership->ClanConfig;
}

int UIClanInfo::CountGradeMembers(int grade) const {
    // The projection reads Grade through each shared pointer, so entries are compared by rank and
    // not by address.
    return static_cast<int>(std::ranges::count(_clanData->Configs, grade, &ClanConfig::Grade));
}

void UIClanInfo::PostJoinClan() {
    Player().CancleJoinClan(*_clanData);
    Close();
}

void UIClanInfo::CheckAttence() {
    if (!Player().ClanInfo.IsJoinClan()) return;
    const auto own = Player().ClanInfo.GetUserClanConfig();
    // Sends nothing if his last attendance already falls after the daily reset, so opening the
    // screen again on the same day asks only once.
    if (!Player().IsBeforeDailyReset(DateTime(own->AttendanceTime))) return;
    const auto light = [](bool on) { RedDots().SetActiveRedDot("reddot_clan_attendance", 0, 0, on); };
    Session().RequestClanAttendance(Guard(this,
                                          [this, light] {
                                              light(false);
                                              FetchClan();  // which has grown by it
                                          }),
                                    Guard(this, [this] {
                                        // Needs both flags: the screen was opened with Bool2, and
                                        // the player has not confirmed the message yet.
                                        // ConfirmNewMaster sets the second one, which keeps the
                                        // message from coming back.
                                        if (_isConfirm && !Player().IsCheckConfirm) ShowNewMaster();
                                    }));
    // The dot is lit while the attendance is under way, and only the first callback above puts it
    // out. Without that callback it stays lit.
    light(true);
}

void UIClanInfo::ShowNewMaster() {
    // The clan's own record of the former master comes first, and the player's is used when that
    // is empty.
    const std::string& before =
        _clanData->PrevMasterName.empty() ? Player().PrevMasterName : _clanData->PrevMasterName;
    const std::string message =
        fmt::format("{}\n{}\n{}", ToTableText("str_clan_auto_commission_msg_01"),
                    ToTableArgs("str_clan_before_master", {before}),
                    ToTableArgs("str_clan_after_master", {_clanData->GetClanMasterInfo()->Name}));
    // Each way of leaving the alert runs the same handler, cancelling and closing included, so the
    // message counts as read however it goes away.
    const std::function<void()> confirm = Guard(this, [this] { ConfirmNewMaster(); });
    UIManager::Instance()->ShowAlert({.alerType = Consts::AlerType::Middle,
                                      .buttonType = Consts::PopupButtonType::OK_CANCEL,
                                      .message = message,
                                      .isUseDimdClose = true,
                                      .onClickOK = confirm,
                                      .onClickCancel = confirm,
                                      .onClickClosed = confirm,
                                      .onClickExit = confirm});
}

void UIClanInfo::ConfirmNewMaster() {
    Player().IsCheckConfirm = true;
    Player().PrevMasterName.clear();
    FetchClan();
}

void UIClanInfo::Refresh() {
    UIBase::Refresh();
    FetchClan();
}

void UIClanInfo::FetchClan() {
    const auto show = [this](JToken reply) {
        const auto clan = std::make_shared<ClanData>(ResultOf(reply));
        // The entry that was found is his own only if its key is the session's. Otherwise he is
        // out of the clan: his membership is reset before the home screen opens, and a toast tells
        // him.
        if (GameInfoManager::GetMyClanCongfig(clan->Configs)->PublicKey == Session().GetPublicKey())
            return UpdateUI(Player().ClanInfo.MyClanData);  // which the reply has brought up to date
        Player().ClanInfo.UserClanData->InitializeUserData();
        UIManager::Instance()->GoHome();
        Toast("str_clan_fire_msg_03");
    };
    Session().RequestClanGetClanData(_clanData->Id, {}, false, false, Guard(this, [show](JToken reply) {
                                         Session().CheckIsEmptyResult(reply, [&] { show(reply); });
                                     }));
}

// Somebody may have taken the clan over since the screen was opened.
void UIClanInfo::Edit(bool isInfo) {
    if (Player().CheckEnableGrade(ToInt(MemberGrade::master))) {
        UIManager::Instance()->Show<UIPopupEditClan>({{UIOption::Bool, isInfo}, {UIOption::Data, _clanData}});
        return;
    }
    // He is not the master any more. The entry is renewed first because SetMemberGradeUI reads it,
    // and then the edit buttons disappear.
    UpdateUserClanInfo();
    SetMemberGradeUI();
}

void UIClanInfo::OnClickMemberJoinList() { UIPopupClanManagement::Open(_clanData->Id); }

void UIClanInfo::OnClickHelper() { UIManager::Instance()->Show<UIHelperCharacter>(); }

void UIClanInfo::OnClickClanDelete() {
    const std::string title = ToTableText("str_ui_clan_button_05");
    // A clan can be deleted only by its last member: with two entries the alert appears and
    // nothing is sent.
    if (_clanData->Configs.size() > 1) {
        UIManager::Instance()->ShowAlert(
            {.title = title, .message = ToTableText("str_ui_clan_out_error_01")});
        return;
    }
    // The button is shown to a master only, so another rank here means that the entry has changed
    // since the buttons were drawn.
    if (_myConfig->Grade != ToInt(MemberGrade::master)) {
        UIManager::Instance()->GoHome();
        return Toast("str_ui_data_error_01");
    }
    // The id is copied and the screen itself is not captured, so the answer can still be handled
    // after the screen has closed.
    AskInClan(title, ToTableText("str_clan_delet_msg_01"), [id = _clanData->Id] {
        Session().RequestClanDelete(id, [] {
            // Success is judged by the player's state and not by a reply: if he is still in a
            // clan, the deletion did not go through.
            const bool isGone = !Player().ClanInfo.IsJoinClan();
            UIManager::Instance()->GoHome();
            Toast(isGone ? "str_clan_delet_msg_02" : "str_ui_data_error_01");
        });
    });
}
