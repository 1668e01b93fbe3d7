#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class Text;

// The stage's clock and the count of its monsters. With a time limit the clock runs down, and ends the battle
// when it has run out; without one it counts up. It stands still during stories.
class MapInfoUI : public Component {
public:
    Ref<Text> _monsterCountTmp;
    Ref<Text> _timeTmp;
    std::string _soundKey = "sfx_stage_time_count_001";  // ticks away the last seconds
    float _redSine = 10;                                 // from this many seconds on the time is red
    FIELDS(MapInfoUI, _monsterCountTmp, _timeTmp, _soundKey, _redSine)

    // Seconds left, or seconds gone.
    float TimeValue() const { return _timeValue; }
    int MonsterCount() const { return _monsterCount; }
    void SetMonsterCount(int count);

    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void CountDown();
    void ShowTime();

    int _monsterCount = 0;
    float _timeValue = 0;
    bool _infinityTime = true;
    int _shownSecond = -1;
    int _soundedSecond = -1;
};
