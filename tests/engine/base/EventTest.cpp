/*
 * Checks the order in which an Event calls its handlers, and what happens when handlers are added,
 * removed or destroyed during a raise. Receiver keeps a log of its calls, which the tests compare
 * as one text. The last test asks the same of an OrderedMap that is changed while it is walked.
 */
#include "engine/base/Event.h"

#include "engine/base/Ordered.h"

#include <gtest/gtest.h>

namespace {

struct Receiver : Referable {
    std::string log;
    Event<int>* event = nullptr;

    void A(int value) { log += "a" + std::to_string(value) + " "; }
    void B() { log += "b "; }
    // The first raise still logs b after this, because it keeps to the handlers it began with; the
    // second finds only A and logs a2.
    void Swap(int) {
        log += "swap ";
        event->Remove(this, &Receiver::B);
        event->Add(this, &Receiver::A);
        event->Remove(this, &Receiver::Swap);
    }
};

TEST(EventTest, DuplicatesRunTwiceAndRemovingTakesTheLast) {
    Event<int> event;
    Receiver receiver;
    event.Add(&receiver, &Receiver::A);
    event.Add(&receiver, &Receiver::B);
    event.Add(&receiver, &Receiver::A);
    event.Raise(1);
    // Takes the later of the two A entries, so the second raise logs a2 before b.
    event.Remove(&receiver, &Receiver::A);
    event.Remove(&receiver, &Receiver::Swap);
    event.Raise(2);
    EXPECT_EQ(receiver.log, "a1 b a1 a2 b ");
}

TEST(EventTest, ARaiseWalksTheHandlersThatStoodAtItsStart) {
    auto event = std::make_unique<Event<int>>();
    Receiver receiver;
    receiver.event = event.get();
    event->Add(&receiver, &Receiver::Swap);
    event->Add(&receiver, &Receiver::B);
    event->Raise(1);
    event->Raise(2);
    EXPECT_EQ(receiver.log, "swap b a2 ");

    auto gone = std::make_unique<Receiver>();
    // This destroys the receiver whose handler comes next, and a later lambda destroys the event
    // itself; the last b must be logged all the same.
    event->Add([&](int) { gone.reset(); });
    event->Add(gone.get(), &Receiver::A);
    event->Add([&](int) { event.reset(); });
    event->Add(&receiver, &Receiver::B);
    event->Raise(3);
    EXPECT_EQ(receiver.log, "swap b a2 a3 b ");
}

TEST(OrderedTest, KeepsItsOrderWhileItIsChangedAndWalked) {
    OrderedMap<std::string, int> map{{"a", 1}, {"b", 2}, {"c", 3}};
    map.Set("a", 4);
    std::string walked;
    for (const auto& [key, value] : map) {
        walked += key + std::to_string(value) + " ";
        if (key == "a") map.Remove("b");
        // Adds b at the end, where the walk that now stands at c still reaches it.
        if (key == "c") map.Set("b", 5);
    }
    EXPECT_EQ(walked, "a4 c3 b5 ");
    const OrderedMap<std::string, int> copy = map;
    map.Remove(map.begin()->first);
    EXPECT_EQ(map, (OrderedMap<std::string, int>{{"c", 3}, {"b", 5}}));
    EXPECT_EQ(copy.Get("a"), 4);
}

}  // namespace
