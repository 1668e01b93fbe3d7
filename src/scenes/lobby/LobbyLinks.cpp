/*
 * Turns a click or a banner's row into the right screen, web page or toast message. The ways that
 * need fresh data hand the opening over as a callback and return at once, so the screen may come
 * up later. OpenBanner chooses by the kind of link and shares OpenPass with the buttons. The state
 * read here comes from GameInfoManager, the rows from TableManager.
 */
#include "scenes/lobby/LobbyLinks.h"

#include "core/CDNData.h"
#include "core/text/LanguageHelpers.h"
#include "engine/device/Device.h"
#include "net/RestApiManager.h"
#include "screens/contents/events/UIEventMain.h"
#include "screens/store/UIStore.h"
#include "state/GameInfoManager.h"
#include "state/account/PostInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/MiniGameInfo.h"
#include "state/ranking/Leaderboards.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/items/Store_Table.h"
#include "tables/screens/Notice_Table.h"
#include "ui/UIManager.h"

namespace {

// The name is moved into the closure, which may be called long after the caller has returned.
std::function<void()> Opener(std::string screen) {
    return [screen = std::move(screen)] { UIManager::Instance()->Show(screen); };
}

// As long as its rewards can be taken.
void OpenEvent(const std::string& tid) {
    const EVENT_STATE state = GameInfoManager::Instance()->CheckEventState(tid);
    if (state == EVENT_STATE::Play || state == EVENT_STATE::End)
        UIManager::Instance()->Show<UIEventMain>({{UIOption::Tid, tid}});
    else
        UIManager::Instance()->ShowToastMessage("str_ui_event_ongoing_01");
}

void OpenNotice(const std::string& tab) {
    const Notice_Table& notices = TableManager::Instance()->Notice_Table();
    for (const auto& tid :
         notices.GetTidListByGroupId(ExtensionMethod::ToNoticeGroupId(Utils::GetLanguage()))) {
        // The first row of the language's group with this tab decides, and the search ends there.
        // Nothing opens when no row fits.
        if (notices[tid]->tap_type != tab) continue;
        // Without a page of its own the news is what its picture says.
        if (notices[tid]->url.empty())
            UIManager::Instance()->Show("UINoticePopup");
        else
            Device::OpenAddress(notices[tid]->url);
        return;
    }
}

}  // namespace

void LobbyLinks::OpenStore(const std::string& index) {
    UIManager::Instance()->Show<UIStore>({{UIOption::Index, index}});
}

void LobbyLinks::OpenPass(const std::string& tid) {
    UIManager& screens = *UIManager::Instance();
    if (GameInfoManager::Instance()->EventInfo.Pass.empty())
        screens.ShowToastMessage("str_ui_pass_ongoing_01");
    else
        screens.Show("UISeasonPass", tid.empty() ? UIOptions() : UIOptions{{UIOption::Tid, tid}});
}

void LobbyLinks::OpenPost() {
    const auto open = Opener("UIPost");
    const PostInfo::PostKeys expired = GameInfoManager::Instance()->PostInfo.GetExpiredPostKeys();
    // With nothing expired the post opens without a request. Otherwise the server settles the
    // expired entries first and the screen waits for it.
    if (expired.empty()) return open();
    RestApiManager::Instance()->RequestPostVerifyExpired(expired, open);
}

// The profile shows how the player did in the last season of each ranked content.
void LobbyLinks::OpenProfile() {
    using enum Consts::LEADERBOARDID;
    const Leaderboards& boards = GameInfoManager::Instance()->Leaderboards;
    std::vector<Consts::LEADERBOARDID> missing;
    for (const auto id : {Challenge, Trial, PvP}) {
        const LeaderboardSetting* season = boards.GetSetting(id);
        // While a season runs, the last finished one is the version before; once it has ended, it
        // is that version itself. Version 7 asks for 6 while running and for 7 after its end.
        // Content without a season setting is passed over, and ranks already held are not
        // requested again.
        if (season && !boards.IsExistSeasonRankData(id, season->Version - (season->IsEnd() ? 0 : 1)))
            missing.push_back(id);
    }
    const auto open = Opener("UIUserProfile");
    if (missing.empty()) return open();
    RestApiManager::Instance()->RequestLeaderboardUpdate(missing, open);
}

void LobbyLinks::OpenClan() {
    GameInfoManager::Instance()->IsCheckAttendance = true;
    GameInfoManager::Instance()->CheckIsUpdateUserConfig(
        [] { GameInfoManager::Instance()->CheckClanConfig(); });
}

void LobbyLinks::OpenMinigame() {
    // The time is fetched first because the running game is looked up in the answer. A row of
    // group "A" would open "UIMiniGame_A"; without a row nothing happens.
    RestApiManager::Instance()->RequestGetNowTime([] {
        if (const auto* game =
                TableManager::Instance()->Minigame_Table()[MiniGameInfo::GetMinigameInProgress()])
            UIManager::Instance()->Show("UIMiniGame_" + game->minigame_group);
    });
}

void LobbyLinks::OpenForum() {
    if (const auto settings = CDNData::Load()) Device::OpenAddress(settings->ForumAddress);
}

void LobbyLinks::OpenBanner(const std::string& linkType, const std::string& linkValue) {
    if (linkType == "store") {
        // The banner names a single article, so the kind of store it belongs to is looked up to
        // open the right page. Kinds of link not listed below do nothing.
        const std::string kind = TableManager::Instance()->Store_Table().GetStoreType(linkValue);
        UIManager::Instance()->Show<UIStore>({{UIOption::Index, kind}, {UIOption::Tid, linkValue}});
    } else if (linkType == "pass") {
        OpenPass(linkValue);
    } else if (linkType == "web") {
        Device::OpenAddress(linkValue);
    } else if (linkType == "event") {
        OpenEvent(linkValue);
    } else if (linkType == "notice") {
        OpenNotice(linkValue);
    }
}
