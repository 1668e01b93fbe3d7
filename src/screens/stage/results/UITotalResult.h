#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExTMPUI;
struct Stage_TableData;

// What the score of a battle against a ranked boss is made of.
class UITotalResult final : public Component {
public:
    void Show(const Stage_TableData& stage, const std::string& bossTid, int score, float clearSeconds);

    FIELDS(UITotalResult, _recordObj, _titleTMP, _difficultyTMP, _clearTimeTMP, _timeScoreTMP, _hpScoreTMP,
           _difficultyScoreTMP, _rankingScoreTMP)

private:
    void ShowTitle(const Stage_TableData& stage);

    Ref<Object> _recordObj;
    Ref<ExTMPUI> _titleTMP;
    Ref<ExTMPUI> _difficultyTMP;
    Ref<ExTMPUI> _clearTimeTMP;
    Ref<ExTMPUI> _timeScoreTMP;
    Ref<ExTMPUI> _hpScoreTMP;
    Ref<ExTMPUI> _difficultyScoreTMP;
    Ref<ExTMPUI> _rankingScoreTMP;
};

// A time of a battle down to its milliseconds: "01:23.250".
std::string ToBattleTimeText(float seconds);
