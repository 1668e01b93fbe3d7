/*
 * Shows how an arena battle ended and, on a second screen, a change of tier. UIPvpResult copies
 * the result from its options and draws the outcome, rewards, tier progress and a portrait from
 * that copy. The callback it is given waits until the screen is disabled on the way to the lobby,
 * and runs once the lobby has loaded. UIPvpChangeTier draws everything from the kind of change and
 * the tier in its options.
 */
#include "screens/social/arena/UIPvpResult.h"

#include "combat/battle/pvp/CombatControllerPvP.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "screens/contents/hub/UIContent.h"
#include "screens/social/arena/UIPvP.h"
#include "screens/team/UIBattleStat.h"
#include "state/Shorthands.h"
#include "story/player/SequenceCharacter.h"
#include "tables/PlainTables.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/cells/RewardRow.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/Gauge.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;

void UIPvpResult::Show(const UIOptions& options) {
    if (EventSystem* events = EventSystem::Current()) events->Taps().IgnoreTaps();
    AudioManager::Instance()->StopBGM();
    // Kept for OnDisabled. It is read before the check of Data, so it is kept even when there is
    // no result to draw.
    _onChangedTier = options.Get(UIOption::Action).Get<std::function<void()>>();
    const Value* result = options.Find(UIOption::Data);
    if (!result) return;
    _result = result->Get<PvPResultInfo>();
    UpdateUI();
}

void UIPvpResult::UpdateUI() {
    AudioManager::Instance()->PlayBGM(_result.IsVictory ? "bgm_result" : "bgm_result_failed");
    _victoryObj->SetActive(_result.IsVictory);
    _defeatObj->SetActive(!_result.IsVictory);
    _coinValueTMP->SetText(ToText(_result.Coin));
    // The plus in the format writes the sign of gains too: 12 reads "+12" and -8 reads "-8".
    _scoreValueTMP->SetText(fmt::format("{:+}", _result.Score));
    for (const auto& value : {_coinValueTMP, _scoreValueTMP})
        value->colour = _result.IsVictory ? _victoryRewardColor : _defeatRewardColor;
    // 125 seconds become "02:05".
    const TimeSpan time = TimeSpan::FromSeconds(std::int64_t{_result.PlayTime});
    _timeTMP->SetText(fmt::format("{:02}:{:02}", time.Minutes(), time.Seconds()));
    ShowTier();
    ShowPortrait();
}

// Tiers are keyed by numbers written as text, so tier "3" takes its goal from row "4". In the
// highest tier there is no such row; then the present one serves as the next, and start and goal
// are equal. Text that isn't a number counts as 0, which makes row "1" the goal.
void UIPvpResult::ShowTier() {
    const auto& tiers = Tables().PvP_Tier_Table();
    const int tier = Parse<int>(_result.RankData.Tier).value_or(0);
    const auto* present = tiers.TryGetData(_result.RankData.Tier);
    const auto* next = tiers.TryGetData(std::to_string(tier + 1));
    if (!next) next = present;
    const int start = present ? present->pvp_point : 0, goal = next ? next->pvp_point : 0;
    _remainScoreTMP->SetText(fmt::format("{}/{}", _result.RankData.Score, goal));
    ShowScore(*_scoreSlider, start, goal, _result.RankData.Score);
    _curTier->ShowPvp(present ? present->tid : "");
    _nextTier->ShowPvp(next ? next->tid : "");
}

// The hero who hit hardest, or somebody who is angry about the defeat.
void UIPvpResult::ShowPortrait() {
    // A defeat always shows the same character. A victory without an MVP shows no portrait.
    if (!_result.IsVictory) {
        if (auto* portrait = SequenceCharacter::Create("CH_raraze_01", *_defeatCHparent))
            portrait->SetEmotion("angry");
    } else if (!_result.MvpTid.empty()) {
        if (auto* portrait = SequenceCharacter::Create(_result.MvpTid, *_victoryCHparent))
            portrait->EmotionImage()->SetActive(false);
    }
}

// Not only its own buttons lead home: so does the notice of a new day.
void UIPvpResult::OnDisabled() {
    // The exchange empties the member, so the same callback can't be handed over a second time.
    if (SceneManager::Current() == SceneState::LobbyScene)
        SceneManager::Instance()->AddOnce(SceneState::LobbyScene, SceneEventType::LoadCompleted,
                                          std::exchange(_onChangedTier, nullptr));
    // Each Show creates a new portrait under one of these parents, so the old ones have to go or
    // they would pile up when the screen is shown again.
    for (const auto& parent : {_victoryCHparent, _defeatCHparent})
        if (parent)
            for (auto* portrait : parent->GetAllInChildren<SequenceCharacter>())
                portrait->GetObject().Destroy();
}

void UIPvpResult::OnClickBattleStat() { _uiBattleStat->Show(true, _result.IsVictory); }

void UIPvpResult::Leave(bool toArena) {
    SceneManager& scenes = *SceneManager::Instance();
    if (toArena) {
        Player().IsSkipInteractionSounde = true;
        // Registered before the scene change starts, so that the load can't complete unnoticed.
        // The tab is captured by value because the handler runs after this screen has been left. A
        // revenge leads back to the Defence tab, other battles to Battle, with UIContent opened
        // beneath.
        scenes.AddOnce(SceneState::LobbyScene, SceneEventType::LoadCompleted,
                       [tab = _result.IsRevenge ? UIPvP::Defence : UIPvP::Battle] {
                           UIManager& screens = *UIManager::Instance();
                           screens.Show<UIContent>({{UIOption::EnumType, Consts::CONTENTS_TYPE_ID::pvp}});
                           screens.Show<UIPvP>({{UIOption::Index, ToInt(tab)}});
                       });
    }
    scenes.ChangeSceneState(SceneState::LobbyScene);
}

void UIPvpChangeTier::Show(const UIOptions& options) {
    const auto change = options.Get(UIOption::EnumType).Get(ChangeType::Equal);
    const bool isUp = change == ChangeType::FirstUp || change == ChangeType::Up;
    const auto* tier = Tables().PvP_Tier_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>());
    // The test compares addresses, so it needs TryGetData to return the row inside DataArray
    // itself, and the lowest tier to be the first row. The first tier gets its own text and no
    // rise badge, but still plays the "Up" animation.
    if (!tier) return;
    // Nobody rises into the lowest tier: it is the one that the first fight brings, also a lost one.
    const bool isFirst = isUp && tier == &Tables().PvP_Tier_Table().DataArray().front();
    _upObj->SetActive(isUp && !isFirst);
    _downObj->SetActive(change == ChangeType::Down);
    _uiTier->ShowPvp(tier->tid);
    ExtensionMethod::ToTableText(*_tierNameTMP, tier->str_tier);
    ExtensionMethod::ToTableText(*_tierDescTMP, isFirst ? "str_ui_pvp_first_tier_01"
                                                : isUp  ? "str_ui_pvp_upgrade_tier_01"
                                                        : "str_ui_pvp_downgrade_tier_01");
    if (_animator) _animator->Play(isUp ? "Up" : "Down", 0, 0.0f);
    // Only a first promotion shows rewards. A return to a tier reached before is an Up and keeps
    // the row hidden, though it is filled all the same.
    _rewards->SetActive(change == ChangeType::FirstUp);
    _rewards->ShowGroup(tier->reward_upgrade);
}
