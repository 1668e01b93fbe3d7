/*
 * Checks in what order a StateChanger tells its listeners of an assignment and what it hands them.
 * The watcher turns every call into words with the number of the gear, so one list shows both
 * order and arguments. Listeners for any change come first, then those for the new value, then the
 * pre-enum ones, which are also looked up by the new value but get the old one.
 */
#include "core/events/StateChanger.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace {

enum class Gear { Park, Low, High };

struct GearWatcher : Referable {
    void Changed(Gear from, Gear to) { Note("changed", from), Note("to", to); }
    void Entered(Gear gear) { Note("entered", gear); }
    void Left(Gear gear) { Note("left", gear); }
    bool Differs(Gear from, Gear to) const { return from != to; }
    // Park is 0, Low 1 and High 2, so a change from Park to Low is heard as "changed0" and "to1".
    void Note(const std::string& what, Gear gear) {
        heard.push_back(what + std::to_string(static_cast<int>(gear)));
    }

    std::vector<std::string> heard;
};

TEST(StateChangerTest, TellsOfEveryAssignmentThatNoCheckRefuses) {
    StateChanger<Gear> gear;
    GearWatcher watcher;
    gear.AddOnStateChangePreEnumEvent(Gear::Low, &watcher, &GearWatcher::Left);
    gear.AddOnStateChangeEnumEvent(Gear::Low, &watcher, &GearWatcher::Entered);
    gear.AddOnStateChangedEvent(&watcher, &GearWatcher::Changed);
    gear.SetValue(Gear::Low);
    gear.SetValue(Gear::Low);
    EXPECT_THAT(
        std::exchange(watcher.heard, {}),
        testing::ElementsAre("changed0", "to1", "entered1", "left0", "changed1", "to1", "entered1", "left1"));

    gear.AddOnStateChangedCheckEvent([](Gear, Gear) { return true; });
    gear.AddOnStateChangedCheckEvent(&watcher, &GearWatcher::Differs);
    gear.SetValue(Gear::Low);
    EXPECT_FALSE(gear.IsChanged()) << "the last check decides";
    EXPECT_TRUE(watcher.heard.empty());

    gear.RemoveOnStateChangedCheckEvent(&watcher, &GearWatcher::Differs);
    gear.RemoveOnStateChangedEvent(&watcher, &GearWatcher::Changed);
    EXPECT_TRUE(gear.RemoveOnStateChangeEnumEvent(Gear::Low, &watcher, &GearWatcher::Entered));
    EXPECT_FALSE(gear.RemoveOnStateChangeEnumEvent(Gear::High, &watcher, &GearWatcher::Entered));
    // The check that agrees to everything is still there, so the assignment goes through and
    // reaches the one listener left.
    gear.SetValue(Gear::Low);
    EXPECT_THAT(watcher.heard, testing::ElementsAre("left1"));
}

TEST(StateChangerTest, ListenersWhoComeLaterHearOfAValueThatWasSetMeanwhile) {
    StateChanger<Gear> gear;
    GearWatcher watcher;
    gear.AddOnStateChangedEvent([&](Gear, Gear to) {
        // This sets High in the middle of telling about Low. The inner round hands Left the old
        // gear Low, then the outer round goes on with High and its own old gear Park, so Entered
        // hears nothing.
        if (to == Gear::Low) gear.SetValue(Gear::High);
    });
    gear.AddOnStateChangeEnumEvent(Gear::Low, &watcher, &GearWatcher::Entered);
    gear.AddOnStateChangePreEnumEvent(Gear::High, &watcher, &GearWatcher::Left);
    gear.SetValue(Gear::Low);
    EXPECT_EQ(gear.Value(), Gear::High);
    EXPECT_THAT(watcher.heard, testing::ElementsAre("left1", "left0"));
}

}  // namespace
