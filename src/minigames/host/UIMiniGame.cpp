/*
 * Shows the running minigame season and opens its help, missions and player. Show lets UpdateData
 * pick the season first; the table id it stores is the key by which drawing and buttons find their
 * row again. While an outdated record is being refreshed, _isRefreshing makes the best score read
 * 0 and leaves the mission and start buttons without effect.
 */
#include "minigames/host/UIMiniGame.h"

#include "core/Cases.h"
#include "core/QNPlayerPrefs.h"
#include "core/ResourceManager.h"
#include "core/TimeHelpers.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "minigames/host/MinigamePlayer.h"
#include "minigames/host/UIPopupMinigameMission.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/help/UIHelper.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/events/MiniGameInfo.h"
#include "tables/PlainTables.h"
#include "tables/content/MinigameWindow.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

UIMiniGame::UIMiniGame() { _uiType = UIType::Full; }

void UIMiniGame::Show(const UIOptions&) {
    UpdateData();
    if (_tid.empty()) return Close(true);
    UpdateUI();
}

void UIMiniGame::UpdateData() {
    _tid.clear();
    const auto* row = MiniGameInfo::RunningMinigameSeason(false);
    if (!row) return;
    _tid = row->tid;
    const MiniGameData* record = Player().MiniGameInfo.GetMiniGameData(row->minigame_group);
    if (!record) return;

    const auto window = MinigameWindow::At(*row, Player().NowTime());
    // A record from before the opening belongs to an earlier window, so its score must not be
    // shown as this one's.
    if (window && record->IsOlderThan(window->open)) {
        // Set before the request goes out, because Show draws right after this and must already
        // show 0.
        _isRefreshing = true;
        RestApiManager::Instance()->RequestMiniGameRefresh(_tid, {}).WhenEnded(Guard(this, [this](bool) {
            // The result is ignored: after a failed request, too, the buttons work again and the
            // record is drawn as it stands.
            _isRefreshing = false;
            UpdateUI();
        }));
    }
    // The group entered last is stored, so the red dot is switched off once per change of group
    // and not at each opening.
    if (QNPlayerPrefs::GetString(MiniGameInfo::LastEnteredKey) != row->minigame_group) {
        QNPlayerPrefs::SetString(MiniGameInfo::LastEnteredKey, row->minigame_group);
        RedDotManager::Instance()->SetActiveRedDot("reddot_minigame", false);
    }
}

void UIMiniGame::UpdateUI() {
    const auto* row = Tables().Minigame_Table().TryGetData(_tid);
    if (!row) return;
    const MiniGameData* record = Player().MiniGameInfo.GetMiniGameData(row->minigame_group);
    const int best = record && !_isRefreshing ? record->HighScore : 0;
    ExtensionMethod::ToTableArgs(*_bestScoreTmp, {ToText(best, "N0")});
    _logoImage->sprite = ResourceManager::Instance()->GetSprite(row->minigame_logo);

    const auto window = MinigameWindow::At(*row, Player().NowTime());
    if (!_remainTimeTmp || !window) return;
    // A game that closes at midnight can be played on the day before.
    const DateTime last = ExtensionMethod::ToDeviceTime(window->close - TimeSpan::FromMinutes(1));
    // With a close at 00:00 on 10 May and a device in the same zone, the values after the year are
    // 5, 9, 23 and 59.
    ExtensionMethod::ToTableText(*_remainTimeTmp, "str_ui_remaining_time_02",
                                 {last.Year(), last.Month(), last.Day(), last.Hour(), last.Minute()});
}

void UIMiniGame::Display() {
    UIBase::Display();
    if (!_tid.empty()) UpdateUI();
    UpdateTopMenu(Consts::HELP_LOCATION_TYPE::none, {});
    if (!_bgmKey.empty()) AudioManager::Instance()->PlayBGM(_bgmKey);
}

void UIMiniGame::Hide() {
    UIBase::Hide();
    if (!_bgmKey.empty()) AudioManager::Instance()->ReturnToLobbyBGM();
}

void UIMiniGame::OnClickPlayInfoButton() {
    using enum Consts::HELP_LOCATION_TYPE;
    const auto* row = Tables().Minigame_Table().TryGetData(_tid);
    // A missing row gives an empty group, which matches no case; like an unlisted group it ends in
    // none, and no help opens.
    const auto page = CaseOf<Consts::HELP_LOCATION_TYPE>(row ? row->minigame_group : "",
                                                         {{"shaft", system_down},
                                                          {"block", system_block},
                                                          {"flappybird", system_flappy},
                                                          {"snake", system_snake}},
                                                         none);
    if (page != none) UIManager::Instance()->Show<UIHelper>({{UIOption::EnumType, page}});
}

void UIMiniGame::OnClickMissionButton() {
    const auto* row = Tables().Minigame_Table().TryGetData(_tid);
    // The popup wants the group, by which missions and records are kept, whereas the player below
    // gets the table id.
    if (!_isRefreshing && row)
        UIManager::Instance()->Show<UIPopupMinigameMission>({{UIOption::Tid, row->minigame_group}});
}

void UIMiniGame::OnClickStartButton() {
    if (!_isRefreshing) UIManager::Instance()->Show<MinigamePlayer>({{UIOption::Tid, _tid}});
}
