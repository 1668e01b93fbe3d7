/*
 * Runs a stage's clock and writes it as minutes and seconds. OnStarted reads the limit and settles
 * whether the clock runs down or up; OnFrame then moves it and redraws.
 */
#include "combat/battle/hud/MapInfoUI.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Text.h"
#include "state/GameInfoManager.h"
#include "tables/battle/StageRows.h"

void MapInfoUI::SetMonsterCount(int count) {
    _monsterCount = count;
    _monsterCountTmp->SetText(std::to_string(count));
}

void MapInfoUI::OnStarted() {
    AudioManager::Instance()->CashAndPoolAudio(_soundKey);
    const Stage_TableData* stage = GameInfoManager::Instance()->GetCurrentStageData();
    _infinityTime = !stage || stage->limit_time <= 0;
    // The table counts in milliseconds: a limit_time of 180000 is 180 seconds, shown as 03:00.
    _timeValue = _infinityTime ? 0 : static_cast<float>(stage->limit_time) * 0.001f;
    ShowTime();
}

void MapInfoUI::OnFrame() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle || battle->IsEndStage || GameManager::Instance()->IsStoryActive()) return;
    if (_infinityTime)
        _timeValue += Clock::DeltaTime();
    else
        CountDown();
    ShowTime();
}

void MapInfoUI::CountDown() {
    constexpr float TickingSeconds = 5;
    _timeValue = std::max(_timeValue - Clock::DeltaTime(), 0.0f);
    if (_timeValue <= _redSine) _timeTmp->colour = {1, 0, 0, 1};
    // The clamp above makes the last value exactly 0. This is called again in each frame until
    // IsEndStage stops OnFrame.
    if (_timeValue == 0) return GameManager::CurrentBattle()->TimeOut();
    const int second = SaturatingCast(_timeValue);
    // Plays once for each whole second: from 4.9 down to 4.0 only the first frame sounds.
    if (_timeValue <= TickingSeconds && std::exchange(_soundedSecond, second) != second)
        AudioManager::Instance()->PoolPlayAudio(_soundKey);
}

void MapInfoUI::ShowTime() {
    const int second = SaturatingCast(_timeValue);
    // Sets the text only when the second changes. Minutes wrap at the hour, so 3725 seconds read
    // 02:05.
    if (std::exchange(_shownSecond, second) != second)
        _timeTmp->SetText(Format("{0:D2}:{1:D2}", second / 60 % 60, second % 60));
}

void MapInfoUI::OnDestroyed() {
    if (AudioManager* audio = AudioManager::Instance()) audio->DisposeAudio(_soundKey);
}
