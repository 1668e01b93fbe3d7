#include "core/GameManager.h"
#include "engine/ui/EventSystem.h"
#include "pictures/Pictures.h"
#include "story/player/SequenceManager.h"
#include "story/player/SequencePlayerUI.h"

namespace {

// Plays a story as far as a step.
void PlayStory(const std::string& sheet, const std::string& name, int steps) {
    if (Object* skipper = World::Current().Find("StorySkipper")) skipper->DestroyNow();
    ASSERT_TRUE(GameManager::Instance()->StoryPlay("Sequence_Table_" + sheet, name, {}, {}));
    auto& words = *World::Current().FindComponent<SequenceManager>(true)->GetInChildren<SequencePlayerUI>();
    ASSERT_TRUE(WaitFor([&] { return words.IsPlay(); }));
    Pass(2);
    for (; steps > 1; --steps) {
        for (int taps = 0; taps < 2; ++taps) Tap("OnClickTouchArea");
        Pass(1);
    }
    Pass(4);
}

}  // namespace

PICTURE(Story) {
    PlayStory("S01_01", "S01_01_001", 1);
    Take("title");
    for (const char* step : {"one", "two", "jump", "two_more", "three"}) {
        Tap("OnClickTouchArea");
        Tap("OnClickTouchArea");
        Pass(4);
        Take(step);
    }
    Tap("OnClickTouchArea");
    Tap("OnClickTouchArea");
    Pass(2);
    Take("answers");
    Tap("optionButton0");
    Pass(3);
    Tap("OnClickLog");
    Pass(1);
    Take("log");
    Press(*World::Current().Find("sequenceLogWindow"), "Close");
    Tap("OnClickSkip");
    Pass(1);
}
