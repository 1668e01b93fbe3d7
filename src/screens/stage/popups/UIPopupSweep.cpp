/*
 * Lets the player choose how many times to sweep a stage, then sends the sweep and shows its
 * result. The pop-up keeps the counter's range in step with the runs available; on OK it packs the
 * stage, team and count into a Sweep, which picks the request by stage family. Each reply ends in
 * ShowUIResult, which closes all screens and opens the result. The Sweep is copied into the
 * callbacks, so nothing in them depends on the pop-up.
 */
#include "screens/stage/popups/UIPopupSweep.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/stage/info/StageEntry.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/results/UIResult.h"
#include "state/ServerValues.h"
#include "state/Shorthands.h"
#include "state/battle/ResultData.h"
#include "state/helpers/ContentHelpers.h"
#include "state/helpers/RewardHelpers.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/ranking/BossInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

namespace {

// Caps free and paid stages; stages that count rewarded runs go by the runs left instead.
constexpr int MaxSweepRuns = 40;

int AvailableRuns(const Stage_TableData& stage) {
    if (StageRules::CountsRewardedRuns(stage)) return StageRules::RewardedRunsLeft(stage);
    // Free stages must return before the division below. With 95 tickets at 10 a run, 9 runs are
    // possible; with 500 it would be 50, cut to 40.
    if (stage.need_cost_value <= 0) return MaxSweepRuns;
    return std::min(Player().GetAmount(stage.need_cost_type) / stage.need_cost_value, MaxSweepRuns);
}

// One sweep from its request to its result. The replies hold copies of it, since the pop-up may be gone by
// then.
class Sweep {
public:
    // Team and count are copied now, so later changes to the team don't reach a sweep under way.
    // The stage is kept as a pointer to its table row, which has to outlive the replies.
    Sweep(const Stage_TableData& stage, const SarnTeamData& team, int count) : _stage(&stage) {
        // The first hero is read only if the team has a sarn; otherwise the field stays empty.
        _result.SelectedSarn = team.HasSarn() ? team.Heroes().front()->Tid : "";
        _result.StageTid = stage.tid;
        _result.ResultType = ResultType::Sweep;
        _result.Team = team.GetTids();
        _result.TeamUseType = team.GetUseTypes();
        _result.ClearCount = count;
        _result.CombatPower = team.GetCombatPower();
    }

    void Send() const {
        // A stage whose rules forbid sweeping sends nothing and shows nothing.
        if (!StageRules::Of(*_stage).canSweep) return;
        switch (StageRules::FamilyOf(*_stage)) {
            case StageFamily::Story:
                // A story stage has to be entered first: the clear request goes out only from the
                // reply to this one, on a copy of the Sweep.
                Session().RequestStageEnter(_stage->tid, _result.Team, [*this] { SweepStage(); });
                return;
            case StageFamily::Event: return SweepEventStory();
            case StageFamily::Ranked: return SweepTotal();
            default: return SweepDungeon();
        }
    }

private:
    void SweepStage() const {
        const std::vector<int> stars = StageRules::StarsOf(*_stage);
        Session().RequestStageClear(
            {.resultType = ResultType::Sweep,
             .stars = {ItemAt(stars, 0), ItemAt(stars, 1), ItemAt(stars, 2)},
             .clearCount = _result.ClearCount,
             .stageTid = _stage->tid},
            [*this](JToken reply) { ShowUIResult(std::make_shared<StageResutlData>(_result), reply); });
    }

    void SweepEventStory() const {
        const std::string event = Tables().Event_Story_Table().GetEventData(_stage->theme_id).tid;
        // Built before the request, so the result shows the stars as they stood when the sweep was
        // sent.
        const auto shown =
            std::make_shared<EventStageResultData>(_result, StageRules::StarsOf(*_stage), event);
        Session().RequestEventStoryClear({.resultType = ResultType::Sweep,
                                          .stars = {1, 1, 1},
                                          .clearCount = _result.ClearCount,
                                          .stageTid = _stage->tid,
                                          .eventStoryTid = event,
                                          .team = _result.Team},
                                         [shown](JToken reply) { ShowUIResult(shown, reply); });
    }

    void SweepTotal() const {
        const CONTENTS_TYPE_ID content = _stage->contents_type_id;
        const std::string boss = StageRules::BossTidOf(*_stage);
        Session().RequestTotalSweep(
            ExtensionMethod::ToLeaderboardId(content), boss, _result.ClearCount, _result.Team,
            Session().GetStageQuestDatas(_stage->tid, false), [=, *this](JToken reply) {
                // Read when the reply arrives, not when the request is sent.
                const int score = Player().GetBossInfo(content).GetHighScore(boss);
                ShowUIResult(std::make_shared<TotalResultData>(_result, boss, score), reply);
            });
    }

    void SweepDungeon() const {
        const auto shown = std::make_shared<ResultData>(_result);
        Session().RequestDungeonClear({.resultType = ResultType::Sweep,
                                       .stageTid = _stage->tid,
                                       .team = _result.Team,
                                       .quests = Session().GetStageQuestDatas(_stage->tid, false),
                                       .clearCount = _result.ClearCount,
                                       .isClear = StageRules::IsCleared(*_stage)},
                                      nullptr, [shown](JToken reply) { ShowUIResult(shown, reply); });
    }

    static void ShowUIResult(std::shared_ptr<ResultData> result, JToken reply) {
        std::vector<SharedList<ItemCellData>> runs;
        // If the reading function isn't run, runs stays empty and the result opens all the same.
        ReadSection("reward", reply, [&] { runs = Utils::ToSweepRewardCellDatas(reply); });
        Player().SetActiveContentReddot();
        // Must come before Show, or the result screen would be closed along with the rest. The
        // level-up check follows last, once the result has been opened.
        UIManager::Instance()->CloseAllUI();
        UIManager::Instance()->Show<UIResult>({{UIOption::Data, std::move(result)}, {UIOption::List, runs}});
        Session().UpdateLevelUPPopup(ExtensionMethod::Member(reply, "result"));
    }

    const Stage_TableData* _stage;
    ResultData _result;
};

}  // namespace

void UIPopupSweep::Show(const UIOptions& options) {
    UIPopup::Show(options);
    _stageData = Tables().Stage_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>());
    // The lines below use _stageData unchecked, so an unknown stage ends here.
    if (!_stageData) return Close(true);

    // An empty name makes UpdateDesc ask the question for a free sweep.
    _ticketName = StageRules::CountsRewardedRuns(*_stageData)
                      ? ExtensionMethod::ToTableText("str_ui_sweep_raid_01")
                      : StageRules::CostName(*_stageData);
    ShowRuns(1);
}

void UIPopupSweep::OnFrame() {
    // The runs can change while the pop-up is open, for instance when the ticket amount does.
    // Comparing with _most rebuilds the counter only on such a change and carries over the chosen
    // count.
    if (AvailableRuns(*_stageData) != _most) ShowRuns(_uiCounter->Count());
}

void UIPopupSweep::ShowRuns(int chosen) {
    _most = AvailableRuns(*_stageData);
    // The lower bound is 1, or 0 when no run is left, so the counter can stand at 0 only in that
    // case.
    _uiCounter->Init(std::min(_most, 1), _most, chosen, nullptr, [this](int count) { UpdateDesc(count); });
}

void UIPopupSweep::UpdateDesc(int count) {
    // The middle argument is the total cost: 3 runs at 10 each ask for 30. A cost of 0 is taken as
    // 1, so where rewarded runs are spent, 3 runs read as 3.
    ExtensionMethod::ToTableText(*_askTMP, _ticketName.empty() ? "str_ui_sweep_ask_free" : "str_ui_sweep_ask",
                                 {_ticketName, count * std::max(_stageData->need_cost_value, 1), count});
}

// The check also settles the food, whose request goes out before the sweep's.
void UIPopupSweep::OnClickOk() {
    if (!Player().IsVerifyEnterStage(*_stageData)) return;
    // Zero means that no run is available, so the player gets a message and no request is sent.
    if (_uiCounter->Count() == 0) return Toast("str_ui_raid_cant_sweep_01");
    // The Sweep is built at the click, which fixes the team and the count before WhileOpen gets
    // the function that sends it.
    StageEntry::WhileOpen(*_stageData, [sweep = Sweep(*_stageData, *Player().OrganizationInfo.GetTeam(),
                                                      _uiCounter->Count())] { sweep.Send(); });
}
