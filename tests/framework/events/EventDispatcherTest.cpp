/*
 * Checks the order in which event listeners are called and what adding and removing them does,
 * before and during a dispatch. The fixture's listeners append a word to one string, so the string
 * that Dispatch returns shows who was called and in which order. Listeners are removed either by
 * the reference that AddEventListener returned or by an equal action.
 */
#include "framework/events/EventDispatcher.h"

#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;

namespace {

class EventDispatcherTest : public FrameworkTest {
  protected:
    EventDispatchAction Says(const std::string& word) {
        return [this, word](const std::string&, const EventPayload*) { heard += word; };
    }
    std::string Dispatch() {
        heard.clear();
        EventDispatcher::DispatchEvent("bell");
        return heard;
    }

    std::string heard;
};

struct Ear {
    void Hear(const std::string&, const EventPayload*) { ++times; }
    int times = 0;
};

}  // namespace

TEST_F(EventDispatcherTest, CallsTheLastRegisteredFirst) {
    EventDispatcher::AddEventListener("bell", Says("a"), false);
    const std::string b = EventDispatcher::AddEventListener("bell", Says("b"), false);
    EventDispatcher::AddEventListener("bell", Says("c"), false);
    EXPECT_EQ(Dispatch(), "cba");
    // An unknown reference is ignored, so all three listeners are still there when b is removed.
    EventDispatcher::RemoveEventListener("bell", "no such reference");
    EventDispatcher::RemoveEventListener("bell", b);
    EXPECT_EQ(Dispatch(), "ca");
    EXPECT_EQ(EventDispatcher::AddEventListener("", Says("d"), false), "");
}

TEST_F(EventDispatcherTest, AOnceListenerRemovesItselfAndNoTwin) {
    Ear ear;
    const EventDispatchAction hear(&ear, &Ear::Hear);
    EventDispatcher::AddEventListener("bell", hear, false);
    EventDispatcher::AddEventListener("bell", {&ear, &Ear::Hear}, true);
    Dispatch();
    // Both registrations were called; the once listener is then gone and the lasting one stays,
    // although they hold equal actions, so the next dispatch makes 3.
    EXPECT_EQ(ear.times, 2);
    Dispatch();
    EXPECT_EQ(ear.times, 3);
    EventDispatcher::RemoveEventListener("bell", {&ear, &Ear::Hear});
    EXPECT_EQ(EventDispatcher::EventListenerCountByType("bell"), 0);
}

TEST_F(EventDispatcherTest, ListenersMayComeAndGoMeanwhile) {
    const std::string doomed = EventDispatcher::AddEventListener("bell", Says("doomed"), false);
    EventDispatcher::AddEventListener("bell", Says("kept"), false);
    EventDispatcher::AddEventListener(
        "bell",
        [&](const std::string&, const EventPayload*) {
            EventDispatcher::RemoveEventListener("bell", doomed);
            EventDispatcher::AddEventListener("bell", Says("new"), false);
        },
        true);
    // The once listener was registered last and runs first: doomed is no longer called in this
    // round, and new has to wait for the next one.
    EXPECT_EQ(Dispatch(), "kept");
    EXPECT_EQ(Dispatch(), "newkept");
}
