/*
 * Covers two containers: a factory, with the registry that holds factories by name, and a queue
 * that several threads fill at once.
 */
#include "framework/Factories.h"

#include "framework/threading/ConcurrentQueue.h"
#include "framework/threading/ThreadUtils.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;

using FactoriesTest = FrameworkTest;

TEST_F(FactoriesTest, TheFirstValueOfAKeyStays) {
    const auto factory = std::make_shared<AbstractFactory<std::string, int>>();
    factory->Add("early", 1);
    factory->Init(true);
    factory->Add("key", 2);
    factory->Add("key", 3);
    // Neither the value added before Init nor the second one for "key" counts.
    EXPECT_EQ(factory->Count(), 1);
    EXPECT_EQ(factory->Get("key"), 2);

    const auto other = std::make_shared<AbstractFactory<std::string, int>>();
    EXPECT_FALSE(FactoryContainer::Register("", factory));
    EXPECT_TRUE(FactoryContainer::Register("numbers", factory));
    // With false, a name that is taken is refused and the old factory stays. Without the flag, the
    // new one takes its place.
    EXPECT_FALSE(FactoryContainer::Register("numbers", other, false));
    EXPECT_EQ(FactoryContainer::Get("numbers"), factory);
    EXPECT_TRUE(FactoryContainer::Register("numbers", other));
    EXPECT_EQ(FactoryContainer::Remove("numbers"), other);
    EXPECT_EQ(FactoryContainer::Size(), 0);
}

TEST(ConcurrentQueueTest, LosesNothingBetweenThreads) {
    auto queue = ConcurrentQueue<int>::InitFromArray({1, 2, 3});
    std::vector<std::thread> writers;
    for (int writer = 0; writer < 4; ++writer) {
        writers.push_back(ThreadUtils::runOnThread([&queue] {
            for (int i = 0; i < 1000; ++i) queue.Enqueue(i);
        }));
    }
    for (std::thread& writer : writers) writer.join();
    // 3 from the array and 4 times 1000 from the writers. The joins above make this count final.
    EXPECT_EQ(queue.Count(), 4003);
    // The array went in before the writers started, so 1 comes first.
    EXPECT_EQ(queue.Dequeue(), 1);
    EXPECT_EQ(queue.Peek(), 2);
    queue.Clear();
    EXPECT_THROW(queue.Dequeue(), std::out_of_range);
}
