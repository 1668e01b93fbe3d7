/*
 * Brings the player from a stage id to the screen on which that stage is played. GoContent looks
 * up the table row and either opens the screen at once in the lobby or leaves the job to a
 * listener that runs when the lobby has loaded. ShowContentOf then chooses by the row's content
 * type. Some screens open directly from table data; others wait for a server reply and open in its
 * callback, with the content list or a fade covering the wait.
 */
#include "ui/UIManager.h"
#include "core/TimerManager.h"
#include "engine/base/Format.h"
#include "engine/ui/EventSystem.h"
#include "net/RestApiManager.h"
#include "screens/contents/dungeons/UIDungeon.h"
#include "screens/contents/dungeons/UIInfinity.h"
#include "screens/contents/dungeons/UILevelDungeon.h"
#include "screens/contents/events/UIEventMain.h"
#include "screens/contents/events/UIEventStage.h"
#include "screens/contents/hub/UIContent.h"
#include "screens/contents/ranked/UIRankContent.h"
#include "screens/social/arena/UIPvP.h"
#include "screens/stage/maps/UIChapter.h"
#include "screens/stage/maps/UIStage.h"
#include "state/GameInfoManager.h"
#include "state/helpers/ContentHelpers.h"
#include "state/progress/DungeonInfo.h"
#include "state/ranking/BossInfo.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/TidParts.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "ui/SceneManager.h"
#include "ui/helpers/Shown.h"
#include "ui/screens/FadeController.h"

#include <algorithm>

namespace {

using Consts::CONTENTS_TYPE_ID;
using Consts::LEADERBOARDID;
using Action = UIManager::Action;

// The list of all contents, at the tab from which the player went into this one.
UIContent* ShowList(CONTENTS_TYPE_ID content) {
    // The list is handed back because ShowPvp and ShowChallenge tie their server replies to it.
    return UIManager::Instance()->Show<UIContent>({{UIOption::EnumType, content}});
}

// Opens a content's own screen over that list.
template <class Screen>
void ShowContent(CONTENTS_TYPE_ID content, const UIOptions& options = {}) {
    ShowList(content);
    UIManager::Instance()->Show<Screen>(options);
}

void ShowPvp() {
    constexpr auto content = CONTENTS_TYPE_ID::pvp;
    // While the timer still runs, the screen opens at once without a request. When it has ended,
    // the list of opponents is asked for first, and the screen opens from the reply.
    if (!TimerManager::Instance()->IsEndTimer(TimerKey::PvpBattleTimer)) return ShowContent<UIPvP>(content);
    auto* list = ShowList(content);
    RestApiManager::Instance()->RequestGetPvpList(
        0, WhileInSight(list, [] { UIManager::Instance()->Show<UIPvP>(); }));
}

// The picture stays dark while a content's data is on the way. Otherwise what stands below, such as the lobby
// after a battle, would flash up between the loading screen and the content.
void HideForAMoment() { UIManager::Instance()->FadeController()->StartFadeRoutine(0, 1.3f, 1, 0.5f); }

void ShowChallenge(CONTENTS_TYPE_ID content) {
    // Held as a Ref because the lambdas below copy it and use it later, when the list may already
    // have been destroyed.
    const Ref<UIContent> list = ShowList(content);
    // Challenge and trial share this path. The leaderboard id is what tells them apart from here
    // on, both in the request and in the option that UIChallenge gets.
    const LEADERBOARDID leaderboard = ExtensionMethod::ToLeaderboardId(content);
    FadeController* fade = UIManager::Instance()->FadeController();
    // The request is sent from the fade's callback, so no reply can open the screen before that
    // callback has run. The second fade starts right after the request and does not wait for the
    // reply.
    fade->StartFadeRoutine(1, 0, 0, 0, [=] {
        const auto show = [=] {
            UIManager::Instance()->Show<UIChallenge>({{UIOption::EnumType, leaderboard}});
        };
        RestApiManager::Instance()->RequestTotalGetData(leaderboard, WhileInSight(list.Get(), show));
        fade->StartFadeRoutine(0, 0.8f, 1, 0);
    });
}

void ShowTotal() {
    HideForAMoment();
    // Two callbacks lie between the request and the screen: the reply, then the one given to
    // GiveUpIfExpired. The list is not opened until the second, together with the screen, so only
    // the fade covers the wait.
    RestApiManager::Instance()->RequestTotalGetData(LEADERBOARDID::Total, [] {
        GameInfoManager::Instance()->TotalInfo.GiveUpIfExpired(
            [] { ShowContent<UITotal>(CONTENTS_TYPE_ID::total); });
    });
}

void ShowInfinity() {
    HideForAMoment();
    RestApiManager::Instance()->RequestInfinityGetMyRanking([](JToken reply) {
        using ExtensionMethod::Member;
        // The rank sits two levels down in the reply, at result, then rankData. The screen gets it
        // as an option and is opened without a content list.
        const RankData rank(Member(Member(reply, "result"), "rankData"));
        UIManager::Instance()->Show<UIInfinity>({{UIOption::Data, rank}});
    });
}

void ShowEvent(const Stage_TableData& stage) {
    const auto& event = TableManager::Instance()->Event_Story_Table().GetEventData(stage.theme_id);
    UIManager& screens = *UIManager::Instance();
    // The event's main page goes first so that the stage page ends up as the newer of the two.
    // Both ids come from the event row that the stage's theme_id selects.
    screens.Show<UIEventMain>({{UIOption::Tid, event.event_connect_tid}});
    screens.Show<UIEventStage>({{UIOption::Tid, event.event_stage},
                                {UIOption::Index, UIEventStage::GetStageType(stage)},
                                {UIOption::Data, &stage}});
}

// The first number among the words of an id; 0 when there is none.
int FirstNumber(std::string_view tid) {
    // One more word than there are underscores: "a_b_3_10" has three, so words 0 to 3 are tried,
    // and word 2 gives 3. The 10 is not reached.
    for (int word = 0; word <= std::ranges::count(tid, '_'); ++word)
        if (const auto number = Parse<int>(TidPart(tid, word))) return *number;
    return 0;
}

void ShowContentOf(const Stage_TableData& stage) {
    UIManager& screens = *UIManager::Instance();
    const CONTENTS_TYPE_ID content = stage.contents_type_id;
    switch (content) {
        case CONTENTS_TYPE_ID::stage_main:
        case CONTENTS_TYPE_ID::stage_sub:
        case CONTENTS_TYPE_ID::stage_character:
            screens.Show<UIChapter>();
            screens.Show<UIStage>({{UIOption::Index, stage.theme_id}, {UIOption::Data, &stage}});
            break;
        case CONTENTS_TYPE_ID::manjang:
            // The stage asked for is not passed on here: ShowDungeon picks the next stage by
            // itself from the player's progress.
            ShowList(content);
            screens.ShowDungeon(content);
            break;
        case CONTENTS_TYPE_ID::elemental: {
            const auto themes = TableManager::Instance()->Stage_Table().GetThemeIds(content);
            const auto place = std::ranges::find(themes, stage.theme_id);
            // The screen wants a position, not a theme id. With themes 11, 12 and 13, a stage of
            // theme 12 gives 1; a theme that is not in the list gives 0, the first one.
            const int index = place == themes.end() ? 0 : static_cast<int>(place - themes.begin());
            ShowContent<UIElementalDungeon>(content, {{UIOption::Index, index}, {UIOption::Data, &stage}});
            break;
        }
        case CONTENTS_TYPE_ID::pvp: ShowPvp(); break;
        case CONTENTS_TYPE_ID::gold: ShowContent<UIGoldDungeon>(content, {{UIOption::Data, &stage}}); break;
        case CONTENTS_TYPE_ID::exp: ShowContent<UIExpDungeon>(content, {{UIOption::Data, &stage}}); break;
        case CONTENTS_TYPE_ID::challenge:
        case CONTENTS_TYPE_ID::trial: ShowChallenge(content); break;
        case CONTENTS_TYPE_ID::total: ShowTotal(); break;
        case CONTENTS_TYPE_ID::infinity: ShowInfinity(); break;
        case CONTENTS_TYPE_ID::event_main: ShowEvent(stage); break;
        case CONTENTS_TYPE_ID::character_guide: {
            const auto& guides = TableManager::Instance()->Character_Guide_Table().DataArray();
            const auto guide = std::ranges::find(guides, stage.tid, &Character_Guide_TableData::guide_stage);
            screens.Show("UICharacterGuide", {{UIOption::Index, static_cast<int>(guide - guides.begin())}});
            break;
        }
        case CONTENTS_TYPE_ID::relay_boss:
            ShowContent<UIBossDungeon>(content, {{UIOption::Int, stage.theme_id}, {UIOption::Data, &stage}});
            break;
        case CONTENTS_TYPE_ID::content_class:
            // Ids count from 1 and the index from 0, so an id whose first number is 3 opens index
            // 2.
            ShowContent<UIPositionDungeon>(
                content, {{UIOption::Index, FirstNumber(stage.tid) - 1}, {UIOption::Data, &stage}});
            break;
        // A content type without a case opens nothing, and the player stays where he is. A new
        // type needs its own case above.
        default: break;
    }
}

}  // namespace

void UIManager::ShowDungeon(CONTENTS_TYPE_ID content) {
    Show<UIDungeon>({{UIOption::EnumType, content},
                     {UIOption::Data, GameInfoManager::Instance()->DungeonInfo.GetNextStage(content)}});
}

void UIManager::GoContent(const std::string& stageTid, const Action& callback, bool waitDim) {
    const Stage_TableData* stage = TableManager::Instance()->Stage_Table()[stageTid];
    // Only the pointer to the row is captured, so the lambda can outlive this call while the lobby
    // loads. With a null row no screen opens, but the callback and the change of scene still
    // happen.
    const auto show = [stage] {
        if (stage) ShowContentOf(*stage);
        // The next battle's button lies where the way here was tapped. Whoever goes on tapping it means it.
        if (EventSystem* events = EventSystem::Current()) events->Taps().WaitForPause(0.7, 2);
    };
    if (callback) callback();
    SceneManager& scenes = *SceneManager::Instance();
    if (scenes.sceneState == SceneState::LobbyScene) return show();
    scenes.IsGoContent = true;
    // Registered before the change of scene is requested, so that the end of the load cannot come
    // before the listener. It is added for one time only, or each later return to the lobby would
    // open this stage again.
    scenes.AddOnce(SceneState::LobbyScene, SceneEventType::LoadCompleted, show);
    scenes.ChangeSceneState(SceneState::LobbyScene, true, false, waitDim);
}
