/*
 * Presents a won battle or a sweep and leads the player on from it. Show keeps the result and its
 * table row, which nearly all other methods read, so it closes at once if either is missing.
 * UpdateContentResult opens the first page, or goes straight to the rewards when the content has
 * nothing to count. ShowReward opens the second page, and the state of _nextObj tells which of the
 * two is open.
 */
#include "screens/stage/results/UIResult.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/AnalyticsManager.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "core/audio/SoundHelpers.h"
#include "core/input/InputManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Random.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/UILobby.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "screens/stage/info/StageEntry.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/info/UIFoodButton.h"
#include "screens/stage/info/UIStageRewardInfo.h"
#include "screens/stage/results/UIExpResult.h"
#include "screens/stage/results/UIStageResultStars.h"
#include "screens/stage/results/UISweepResult.h"
#include "screens/stage/results/UITotalResult.h"
#include "screens/team/UIBattleStat.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/battle/ResultData.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCellData.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

namespace {

// A sweep's result has closed the lobby's screen without leaving its scene.
void ReopenLobbyAfterSweep() {
    // Everything has to be closed before the lobby is shown, or the lobby's screen would be closed
    // with the rest.
    UIManager::Instance()->CloseAllUI();
    UIManager::Instance()->Show<UILobby>({{UIOption::Bool, true}});
    CustomLobbyManager::Instance()->RefreshLobby();
}

// A later match replaces an earlier one and nothing is summed: 50 of the first tid followed by 20
// of the second gives 20. No match gives 0.
int LastRewardAmount(const SharedList<ItemCellData>& rewards, std::initializer_list<std::string_view> tids) {
    int amount = 0;
    for (const auto& reward : rewards)
        if (std::ranges::count(tids, reward->Tid)) amount = reward->RewardAmount;
    return amount;
}

}  // namespace

void UIResult::Init() {
    UIBase::Init();
    _rewardScroll->Init();
    _uiSweepResult->Init();
}

void UIResult::Show(const UIOptions& options) {
    _resultData = options.Get(UIOption::Data).Get<std::shared_ptr<ResultData>>();
    // A missing result leads to a null stage, so the one check below covers both. Close copes with
    // a null result for this reason.
    _stage = _resultData ? Tables().Stage_Table().TryGetData(_resultData->StageTid) : nullptr;
    if (!_stage) return Close(true);
    // A sweep leaves this list empty, because its rewards go to _uiSweepResult, grouped by run.
    _cellDatas.clear();
    if (IsSweep())
        _uiSweepResult->SetDatas(options.Get(UIOption::List).Get<UISweepResult::Runs>());
    else
        _cellDatas = options.Get(UIOption::List).Get<SharedList<ItemCellData>>();

    if (EventSystem* events = EventSystem::Current()) events->Taps().IgnoreTaps();
    UIManager::Instance()->Show<UIResultBg>();
    // The background was shown just now, so this screen moves behind it in the sibling order to be
    // drawn over it.
    GetObject().SetAsLastSibling();
    AudioManager::Instance()->StopBGM();
    AudioManager::Instance()->PlayBGM("bgm_result");

    _victoryTitleObj->SetActive(!IsSweep());
    _sweepTitleObj->SetActive(IsSweep());
    _battleStatObj->SetActive(!IsSweep());
    // ShowReward hides this title for a sweep, so it is switched on again here, before
    // UpdateContentResult, which may call ShowReward.
    _stageTitleObj->SetActive(true);
    _stageTitleTMP->SetText(GameInfoManager::GetStageName(_stage->tid));
    ShowHero();
    UpdateContentResult();
    SetActiveContinueButton();
    CheckContentRedDot();
    SendAnalytics();
}

// Needs a result; Close therefore checks the pointer before it asks.
bool UIResult::IsSweep() const { return _resultData->ResultType == ResultType::Sweep; }

void UIResult::ShowHero() {
    const auto* hero = Tables().Character_PC_Table().TryGetData(_resultData->SelectedSarn);
    if (!hero) return;
    // The position in the team is also the index into the use types: the third member has place 2
    // and is looked up at 2.
    const auto place = std::ranges::find(_resultData->Team, hero->tid) - _resultData->Team.begin();
    const bool isLent = ItemAt(_resultData->TeamUseType, place) == CHARACTER_USE_TYPE::Helper;
    const std::string& portrait = hero->char_icon_square_01;
    // A borrowed hero keeps the plain portrait, while the player's own goes through the costume
    // key.
    ExtensionMethod::SetSprite(*_characterImg,
                               isLent ? portrait : ExtensionMethod::ToCostumeKey(portrait, hero->tid));
    ExtensionMethod::ToTableText(*_victoryMessage, hero->str_victory);
    if (hero->victory_sound.empty()) return;

    const auto voices = Utils::ToSoundKeyList(hero->victory_sound);
    // The chosen voice is remembered so that OnDisabled can stop it if the screen goes away.
    _voice = ItemAt(voices, Random::Range(0, static_cast<int>(voices.size())));
    AudioManager::Instance()->PoolPlayAudio(_voice);
}

// All parts are hidden first, because an earlier result may have left others open. After that at
// most one of the experience, the score and the rewards is shown.
void UIResult::UpdateContentResult() {
    _uiExpResult->SetActive(false);
    _uiTotalResult->SetActive(false);
    _uiSweepResult->SetActive(false);
    _rewardListObj->SetActive(false);
    SetActiveOkButton(false);
    ShowStars();

    const StageFamily family = StageRules::FamilyOf(*_stage);
    if (family == StageFamily::Story || family == StageFamily::Event) return _uiExpResult->Show(*_resultData);
    if (family == StageFamily::Road) Player().IsSuppliesLevelUP(_stage->tid);

    // The type of the result decides: only a TotalResultData has a score to count, and a sweep
    // skips that page even then.
    const auto* ranked = dynamic_cast<const TotalResultData*>(_resultData.get());
    if (!ranked || IsSweep()) return ShowReward();
    // The limit is in milliseconds and the remaining time in seconds: 90000 with 30.5 left gives
    // 59.5 seconds played.
    const float seconds = static_cast<float>(_stage->limit_time / 1000) - ranked->RemainTime;
    _uiTotalResult->Show(*_stage, ranked->Tid, ranked->Score, seconds);
}

void UIResult::ShowStars() {
    std::vector<int> stars;
    if (const auto* event = dynamic_cast<const EventStageResultData*>(_resultData.get()))
        stars = event->Stars;
    // This cast comes second, so its stars win over those of the first. A sweep takes none from
    // here.
    if (const auto* stage = dynamic_cast<const StageResutlData*>(_resultData.get()); stage && !IsSweep())
        stars = stage->Stars;
    if (stars.empty())
        _uiStarRsult->Close();
    else
        _uiStarRsult->Show(stars, *_stage);
}

// Reached from the first page by OnClickNext or directly from UpdateContentResult, so the parts of
// the first page are hidden here again.
void UIResult::ShowReward() {
    _uiExpResult->SetActive(false);
    _uiTotalResult->SetActive(false);
    SetActiveOkButton(true);
    _stageTitleObj->SetActive(!IsSweep());
    _rewardListObj->SetActive(!IsSweep());
    if (IsSweep()) {
        _uiStarRsult->Close();
        _uiSweepResult->Show(*_stage);
    } else {
        ShowItemList(*_rewardScroll, _cellDatas);
    }
    // Comes last, when the rewards are already on display, since a new day may lead the player
    // away from this screen.
    Player().IsDailyInitialization();
}

// False means the first page, with Next; true means the second, with OK and Lobby. The Road family
// has its own buttons on both pages and never shows OK or Lobby.
void UIResult::SetActiveOkButton(bool shown) {
    const bool isRoad = StageRules::FamilyOf(*_stage) == StageFamily::Road;
    _okObj->SetActive(shown && !isRoad);
    _lobbyObj->SetActive(shown && !isRoad);
    _challangeBtnsObj->SetActive(isRoad);
    _nextObj->SetActive(!shown);
}

// The stage that can be entered from here, or none.
const Stage_TableData* UIResult::NextStage() const {
    const CONTENTS_TYPE_ID content = _stage->contents_type_id;
    if (content != CONTENTS_TYPE_ID::manjang && (content != CONTENTS_TYPE_ID::stage_main || IsSweep()))
        return nullptr;
    // Only the same theme, content and difficulty are searched: stage 4 asks for stage 5, and the
    // last stage of a theme doesn't lead into the next theme.
    return Tables().Stage_Table().GetData(_stage->theme_id, _stage->stage_id + 1, content,
                                          _stage->level_difficulty);
}

void UIResult::SetActiveContinueButton() {
    const Stage_TableData* next = NextStage();
    // False as well when there is no next stage, which keeps the cost check below from reading a
    // null row.
    const bool goesOnInChapter = next && next->contents_type_id == CONTENTS_TYPE_ID::stage_main;
    _continueObj->SetActive(next);
    // Holding exactly the cost is enough: 10 held for a cost of 10 shows the button.
    _stageContinueObj->SetActive(goesOnInChapter &&
                                 Player().GetAmount(next->need_cost_type) >= next->need_cost_value);
    _foodButton->SetActive(goesOnInChapter);
    _foodButton->Show(_stage->contents_type_id);
}

void UIResult::CheckContentRedDot() const {
    const CONTENTS_TYPE_ID content = _stage->contents_type_id;
    const std::string dot = fmt::format("reddot_content_{}", NameOf(content));
    // Contents without a registered dot are skipped. For the others, the dot stays on while the
    // player holds at least one of the currency that entry costs.
    if (RedDots().RedDotDic.Contains(dot))
        RedDots().SetActiveRedDot(
            dot, Player().GetAmount(Tables().Stage_Table().GetStageNeedCostType(content)) > 0);
}

void UIResult::SendAnalytics() const {
    AnalyticsManager* analytics = AnalyticsManager::Instance();
    const auto team = Player().OrganizationInfo.GetTeam();
    if (!analytics || !analytics->IsInitialized() || !team) return;

    // There may be no battle, as after a sweep; auto_play is then sent as 0.
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    boost::json::object event{{"time", AnalyticsManager::SetKoreaTime()},
                              {"uid", Session().GetPublicKey()},
                              {"name", Player().AccountInfo.Name},
                              {"stage_tid", _stage->tid},
                              {"play_time", SaturatingCast(_resultData->RemainTime)},
                              {"auto_play", battle ? ToInt(battle->AutoControllMode()) : 0},
                              {"stage_result", NameOf(_resultData->ResultType)},
                              {"stage_play_type", NameOf(team->TeamType)},
                              {"get_cash", LastRewardAmount(_cellDatas, {"i_cash", "i_free_cash"})},
                              {"have_cash", Player().GetAmount("i_cash")},
                              {"get_gold", LastRewardAmount(_cellDatas, {"i_gold"})},
                              {"have_gold", Player().GetAmount("i_gold")}};
    const auto uses = team->GetUseTypes();
    for (int slot = 0; const std::string& member : _resultData->Team) {
        // The increment makes the slot count from 0 for the lookup and from 1 for the keys: the
        // first member uses index 0 and is sent as ch_01. Story heroes are sent with an empty tid.
        const std::string tid = ItemAt(uses, slot++) == CHARACTER_USE_TYPE::Story ? "" : member;
        const auto hero = Player().CharacterInfo.GetSarn(tid);
        event[fmt::format("ch_{:02}_tid", slot)] = tid;
        event[fmt::format("ch_{:02}_level", slot)] = hero ? hero->Level : 0;
    }
    analytics->SendCustomEvent("SarnContentUtilizationRate", event);
}

// On the second page this acts as OK even for the Road family, whose OK button is hidden.
void UIResult::GoBack() { _nextObj->ActiveSelf() ? OnClickNext() : OnClickOk(); }

void UIResult::OnClickOk() {
    // No main stage follows a side stage, and what was swept once is often swept again.
    const std::string next = IsSweep() ? "" : Tables().Stage_Table().GetNextStageId(*_stage);
    Player().IsSkipInteractionSounde = true;
    // The lobby has to be rebuilt before GoContent, because rebuilding closes every open screen,
    // the content's own included.
    if (IsSweep()) {
        ReopenLobbyAfterSweep();
        InputManager::Instance()->InitEnableCount();
    }
    // With no following stage, the player returns to the one just played.
    UIManager::Instance()->GoContent(next.empty() ? _stage->tid : next);
}

void UIResult::OnClickLobby() {
    // In the lobby scene only the screens need rebuilding; from a battle the whole scene has to
    // change.
    if (SceneManager::Current() == SceneState::LobbyScene)
        ReopenLobbyAfterSweep();
    else
        SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
}

void UIResult::OnClickContinue() {
    const Stage_TableData* next = NextStage();
    if (!next) return;
    // This content is entered directly, without the team check, the food and the request to the
    // server that a main stage needs.
    if (next->contents_type_id == CONTENTS_TYPE_ID::manjang) return Player().OnEnterDungeon(next->tid);
    // A borrowed hero fights one battle.
    OrganizationInfo& teams = Player().OrganizationInfo;
    // The team is changed before CheckTeam, so that the check and the request below both concern
    // the team that will really fight.
    if (StageEntry::HasHelper()) teams.SelectedTeam = teams.GetLastTeam(next->contents_type_id);
    if (!StageEntry::CheckTeam()) return;
    StageEntry::TakeFood(*next);
    // The dungeon is entered only from the request's callback, not right after sending it.
    Session().RequestStageEnter(next->tid, teams.GetTeam()->GetTids(),
                                WhileInSight(this, [next] { Player().OnEnterDungeon(next->tid, {}, true); }));
}

void UIResult::OnClickBattleStat() { _uiBattleStat->Show(false, false); }

void UIResult::Close(bool needCached) {
    StageEntry::RestoreAutoMode();
    UIManager::Instance()->Close<UIResultBg>();
    UIBase::Close(needCached);
    // Only a sweep needs the lobby's music back here, as it never left the lobby's scene.
    if (_resultData && IsSweep()) AudioManager::Instance()->ReturnToLobbyBGM();
}

void UIResult::OnDisabled() {
    // The name is taken out and cleared in one step, so a second call finds nothing to stop. The
    // audio manager may be gone by now, hence the null check.
    const std::string voice = std::exchange(_voice, {});
    if (AudioManager* audio = AudioManager::Instance(); audio && !voice.empty()) audio->DisposeAll(voice);
}
