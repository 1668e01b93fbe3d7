/*
 * Lists the players who have applied to a clan and keeps the list current as they are answered.
 * Open fetches the applicants before the popup exists and passes them in as options; after each
 * answer UpdateJoinList fetches them again. Both ways end in SetClanJoinList, which sets the
 * counter and the cells from the same list.
 */
#include "screens/social/clan/UIPopupClanManagement.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/EventSystem.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/UIClanInfo.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// Without any, the reply names that as its state.
void FetchApplicants(const std::string& clanId, std::function<void(const SharedList<ClanConfig>&)> done) {
    Session().RequestClanGetMemberJoinList(clanId, [done](JToken reply) {
        const auto read = [&] {
            SharedList<ClanConfig> players;
            for (const auto& element : ItemsOf(At(reply, {"result", "claninfos", "L"})))
                players.push_back(std::make_shared<ClanConfig>(At(&element, {"M", "config", "M"})));
            done(players);
        };
        // An empty result still calls done, with an empty list, so that the popup can open or
        // clear itself. read borrows the reply and is meant for this callback alone.
        Session().CheckIsEmptyResult(reply, read, [done] { done({}); });
    });
}

}  // namespace

void UIPopupClanManagement::Open(const std::string& clanId) {
    const auto show = [clanId](const SharedList<ClanConfig>& players) {
        UIManager::Instance()->Show<UIPopupClanManagement>(
            {{UIOption::List, players}, {UIOption::Id, clanId}});
    };
    FetchApplicants(clanId, WhileInSight(UIManager::Instance()->GetUI<UIClanInfo>(), show));
}

void UIPopupClanManagement::Init() {
    UIPopup::Init();
    _applicants.Init(*_scroll);
}

void UIPopupClanManagement::Show(const UIOptions& options) {
    UIPopup::Show(options);
    // Without an Id the last one stays, while a missing List below means no applicants.
    if (const auto* given = options.Find(UIOption::Id)) _clanId = given->Get<std::string>();
    const auto* given = options.Find(UIOption::List);
    SetClanJoinList(given ? given->Get<SharedList<ClanConfig>>() : SharedList<ClanConfig>());
}

void UIPopupClanManagement::SetClanJoinList(const SharedList<ClanConfig>& players) {
    // Three applicants with a limit of 20 give the text the numbers 3 and 20.
    _joinListInfoTMP->SetText(ExtensionMethod::ToTableArgs(
        "str_ui_collection_monster_cost", {players.size(), Define("qn_clan_max_join_request").opt_01_int}));
    _applicants.ShowApplicants(players, [this](bool accepted) { UpdateJoinList(accepted); });
}

void UIPopupClanManagement::UpdateJoinList(bool accepted) {
    auto* screen = UIManager::Instance()->GetUIInSight<UIClanInfo>();
    // Only an accepted player changes the members, so a refusal leaves the clan's screen as it is.
    if (const auto& clan = Player().ClanInfo.MyClanData; accepted && screen && clan)
        screen->UpdateClanMemberList(clan->Configs);
    // The whole list is fetched again instead of taking out the one answered, so new applicants
    // turn up as well.
    FetchApplicants(_clanId, Guard(this, [this](const SharedList<ClanConfig>& players) {
                        SetClanJoinList(players);
                        if (EventSystem* events = EventSystem::Current())
                            events->Taps().NoteChange(&_scroll->GetObject());
                    }));
}
