/*
 * Shows the player's account on the options screen and carries out what can be done with it: log
 * out, leave, link, copy the id. Logging out and leaving both end in Clear, which wipes the
 * preferences and hands over to GoIntro for the title scene; leaving an address or Apple account
 * first takes a request to the server. Linking runs from ProveAccount to the server and, when that
 * succeeds, back to CheckGuest, which sets the linkage marks and the leave button anew.
 */
#include "ui/options/UISetting.h"

#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Guid.h"
#include "engine/device/Device.h"
#include "engine/device/SocialLogin.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/social/profile/UIEmailLink.h"
#include "screens/social/profile/UIInputCouponPopup.h"
#include "state/account/AccountInfo.h"
#include "tables/PlainTables.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/cells/CellHelpers.h"
#include "ui/dialogs/UISettingAccountLeavePopup.h"
#include "ui/options/UISettingParts.h"
#include "ui/widgets/ExTMPUI.h"

#include <boost/json/serialize.hpp>
#include "state/Shorthands.h"
#include "ui/UIPopupAlert.h"

using namespace shorthands;

namespace {

// Calls back with the service's proof of who the player is. When that fails, the service has said so.
void ProveAccount(LoginType type, std::function<void(const std::string& proof)> done) {
    // The answer is stored in the shared SocialLogin before `done` runs, so code reached from
    // `done` already finds it there. The proof is that same answer as JSON text.
    const auto keep = [done = std::move(done)](const boost::json::value& result) {
        SocialLogin::Current().current = result;
        done(boost::json::serialize(result));
    };
    // Whatever is not APPLE is sent to Google, so callers must pass only these two types. On
    // failure `done` is not called, and nothing that hangs on the proof happens.
    SocialLogin::Current().LogIn(type == LoginType::APPLE ? SocialAccount::Apple : SocialAccount::Google,
                                 keep, [](const std::string&) {});
}

// The handle is taken by value, so it lives in the coroutine while it waits. The scene changes
// only once the clearing has stopped running.
Routine ToTitleAfter(RoutineHandle clearing) {
    co_await Until([&] { return !clearing.Running(); });
    SceneManager::Instance()->ChangeSceneState(SceneState::IntroScene);
}

}  // namespace

void UISetting::ShowAccount() {
    const std::string& nationTid = Player().AccountInfo.Nation;
    // An unknown nation gives a null row: the flag is hidden and the name becomes "-".
    const auto* nation = Tables().Nation_Table().TryGetData(nationTid);
    _nationImage->SetActive(nation);
    _nationTMP->SetText(nation ? ExtensionMethod::ToTableText(nation->nation_name) : "-");
    Utils::ShowFlag(*_nationImage, nationTid);
    _uidText->SetText(RestApiManager::Instance()->publicKey);
    _versionText->SetText("Ver-" + Device::AppVersion());
    CheckGuest();
}

// Called when the screen is shown and again after a link succeeds, since both the leave button and
// the marks depend on the login type. A guest gets no leave button.
void UISetting::CheckGuest() {
    const LoginType type = RestApiManager::Instance()->GetLoginType(true);
    _leaveAccountObj->SetActive(type != LoginType::GUEST);
    for (const auto& linkage : _uiLinkages) linkage->Show(type);
}

void UISetting::OnClickCopyId() {
    Device::SetClipboard(_uidText->GetText());
    UIManager::Instance()->ShowToastMessage("str_ui_profile_uidcopy_01");
}

void UISetting::OnClickLogout() {
    using ExtensionMethod::ToTableText;
    UIManager& screens = *UIManager::Instance();
    const std::string title = ToTableText("str_option_logout_01");
    // With a known account OK logs out. In the guest's alert below the roles are swapped: Clear
    // hangs on the cancel button, which bears the log-out title, while OK has no handler.
    if (RestApiManager::Instance()->GetLoginType(true) != LoginType::GUEST)
        return screens.ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
                                  .title = title,
                                  .message = ToTableText("str_account_logout"),
                                  .isUseDimdClose = true,
                                  .onClickOK = &UISetting::Clear});
    // Nothing but this device knows a guest, so his account is gone: the first answer keeps it.
    screens.ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
                       .title = title,
                       .message = ToTableText("str_account_logout_guest"),
                       .ok = ToTableText("str_account_logout_stay"),
                       .cancel = title,
                       .isUseDimdClose = true,
                       .onClickCancel = &UISetting::Clear});
}

// Static, so it can be handed to alerts and server requests as a plain callback that needs no
// living screen. The preferences go before GoIntro, so the title scene starts without them.
void UISetting::Clear() {
    if (RestApiManager::Instance()->GetLoginType() == LoginType::GOOGLE) SocialLogin::Current().LogOut();
    QNPlayerPrefs::DeleteAll();
    GoIntro();
}

// The screen doesn't outlive the log-out, so the loader waits in its place.
void UISetting::GoIntro() {
    ManagerLoader& loader = *ManagerLoader::Instance();
    // Clear gives back the handle of the clearing, and the loader itself runs the wait for it.
    loader.StartRoutine(ToTitleAfter(loader.Clear()));
}

void UISetting::OnClickAccountLeave() { _accountLeavePopup->Show(&UISetting::AccountLeaveRevoke); }

// Takes one of three ways: an address goes to the server with an empty proof, Apple goes there
// with a fresh proof, and any other type is cleared on this device at once. In the first two Clear
// is the callback of the request, so the device keeps its data until then.
void UISetting::AccountLeaveRevoke() {
    RestApiManager& server = *RestApiManager::Instance();
    // Only the server can delete an account that is signed in with an address.
    if (server.GetLoginType(true) == LoginType::EMAIL) {
        server.RequestAccountRevokeLogin(LoginType::EMAIL, "", &UISetting::Clear);
        return;
    }
    if (server.GetLoginType() != LoginType::APPLE) return Clear();
    ProveAccount(LoginType::APPLE, [](const std::string& proof) {
        RestApiManager::Instance()->RequestAccountRevokeLogin(LoginType::APPLE, proof, &UISetting::Clear);
    });
}

// The order of the tests matters, as each relies on those before it. An account linked with GOOGLE
// that picks APPLE passes the first two and stops at the third with the toast ending in _02; only
// a guest gets as far as ProveAccount.
void UISetting::OnClickLinkage(LoginType type) {
    const RestApiManager& server = *RestApiManager::Instance();
    UIManager& screens = *UIManager::Instance();
    SocialLogin::Current().LogOut();
    if (type == LoginType::EMAIL && server.GetEmail().empty())
        return _emailLinkPopup->Show([this] { CheckGuest(); });
    // EMAIL gets here only when an address is already known, so it counts as linked whatever the
    // login type is.
    if (type == LoginType::EMAIL || type == server.GetLoginType())
        return screens.ShowToastMessage("str_ui_option_account_link_01");
    if (server.GetLoginType() != LoginType::GUEST)
        return screens.ShowToastMessage("str_ui_option_account_link_02");
    if (type != LoginType::GOOGLE && type != LoginType::APPLE) return;
    // The player may leave the screen while the sign-in and the request run, so the callback holds
    // a Ref and tests it before use. The toast needs no screen and is shown either way.
    ProveAccount(type, [type, screen = Ref(this)](const std::string& proof) {
        RestApiManager::Instance()->RequesetAccountLinkage(type, proof, NewGuid(), [screen] {
            UIManager::Instance()->ShowToastMessage("str_ui_option_account_link_04");
            if (screen) screen->CheckGuest();
        });
    });
}

void UISetting::OnClickCoupon() { _uiInputCouponPopup->Show(); }
void UISetting::OnClickCustomerCenter() { Device::OpenAddress(_customerCenterUrl); }
