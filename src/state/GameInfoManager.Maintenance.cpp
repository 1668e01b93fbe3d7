/*
 * Watches for announced maintenance, warns the player as it draws near and finally holds the game
 * with a popup that quits it. SetCehckMaintenanceEvent chooses between two routines: the poll,
 * which calls it again, and the countdown, whose time replies end up in SetMaintenanceInfo. From
 * there the countdown goes on, gives way to the poll, or ends in SetInspectionPopup.
 */
#include "state/GameInfoManager.h"
#include "core/Call.h"
#include "core/Cases.h"
#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "net/RestApiManager.h"
#include "net/ServerCanvas.h"
#include "state/Shorthands.h"
#include "state/account/MaintenanceInfo.h"

using namespace shorthands;

// While no maintenance is announced, the server is asked once a minute. Once one is, a countdown takes over,
// which warns the player and at last stops the game.

void GameInfoManager::SetCehckMaintenanceEvent(Action callback) {
    MaintenanceInfo.Check(Guard(this, [this, callback = std::move(callback)] {
        // The check can also be called from outside while the poll is waiting. Stopping it here
        // leaves the choice of routine to the branches below.
        _maintenancePoll.Stop();
        TakeMaintenanceWindow();
        if (MaintenanceInfo.IsExist()) {
            const auto countDown = [this] {
                // Runs once the server's time has come, since NowTime is compared with the end of
                // the window.
                if (NowTime() < _mEndTime && !_maintenanceCountdown.Running())
                    _maintenanceCountdown.Restart(*this, CheckMaintenanceTime());
            };
            // One that is over may be announced for a while; the next one is still to be noticed.
            Session().RequestGetNowTimeNoLogin(Guard(this, countDown)).WhenEnded(Guard(this, [this](bool) {
                if (!_maintenanceCountdown.Running())
                    _maintenancePoll.Restart(*this, CheckIsMaintenanceExit());
            }));
        } else {
            _maintenancePoll.Restart(*this, CheckIsMaintenanceExit());
        }
        Call(callback);
    }));
}

void GameInfoManager::TakeMaintenanceWindow() {
    if (_mOpenTime == MaintenanceInfo.StartTime || _mEndTime == MaintenanceInfo.EndTime) return;
    _mOpenTime = MaintenanceInfo.StartTime;
    _mEndTime = MaintenanceInfo.EndTime;
}

Routine GameInfoManager::CheckIsMaintenanceExit() {
    while (!_maintenanceCountdown.Running()) {
        co_await Seconds(60);
        SetCehckMaintenanceEvent();
    }
}

Routine GameInfoManager::CheckMaintenanceTime() {
    while (true) {
        MaintenanceInfo.Check(Guard(this, [this] { TakeMaintenanceWindow(); }));
        Session().RequestGetNowTimeNoLogin(Guard(this, [this] { SetMaintenanceInfo(); }));
        // At least a second, or a 0 in the table would send requests without a pause.
        co_await Seconds(static_cast<float>(std::max(Define("qn_maintance_popup").opt_02_int, 1)));
    }
}

void GameInfoManager::SetMaintenanceInfo() {
    // A reply may come in after the countdown was stopped; it must not open the popup or start the
    // poll again.
    if (!_maintenanceCountdown.Running()) return;
    if (!MaintenanceInfo.IsExist()) {  // it was called off
        _maintenanceCountdown.Stop();
        return _maintenancePoll.Restart(*this, CheckIsMaintenanceExit());
    }
    if (NowTime() < MaintenanceInfo.GetStartTime()) return;

    // Once StartTime has passed this is negative, so a game opened during the maintenance is
    // stopped too.
    const int minutes = SaturatingCast((MaintenanceInfo.StartTime - NowTime()).TotalMinutes());
    if (minutes < 1) return SetInspectionPopup();
    ServerCanvas* canvas = ServerCanvas::Current();
    // The division drops the rest: 330 gives 5, and the running text appears from 6 minutes up.
    if (!canvas || minutes <= Define("qn_maintance_popup").opt_03_int / 60) return;
    const auto textTid = CaseOf<std::string>(MaintenanceInfo.Type,
                                             {{MaintenanceType::Regular, "str_ui_maintance_info_01"},
                                              {MaintenanceType::Emergency, "str_ui_maintance_info_02"}},
                                             "");
    canvas->ShowTextMover(ExtensionMethod::ToTableArgs(textTid, {minutes}));
}

void GameInfoManager::SetInspectionPopup() {
    // Stopped first, so that later replies end at the check in SetMaintenanceInfo and the popup
    // opens once.
    _maintenanceCountdown.Stop();
    Clock::SetTimeScale(0);
    // Players read the end in the time of their own device.
    const DateTime end = ExtensionMethod::ToDeviceTime(MaintenanceInfo.EndTime);
    if (ServerCanvas* canvas = ServerCanvas::Current())
        canvas->ShowMaintenenacePopup(
            ExtensionMethod::ToTableArgs("str_ui_maintance_info_03",
                                         {end.Year(), end.Month(), end.Day(), end.ToString("HH:mm")}),
            ExtensionMethod::ToTableText("str_ui_info_popup_title"), Device::Quit, Device::Quit);
}
