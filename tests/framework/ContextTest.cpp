/*
 * Checks which writes to the shared context replace a value that is already there, first through
 * the chained builder and then directly on the singleton the builder wrote to.
 */
#include "framework/context/Context.h"

#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;

using ContextTest = FrameworkTest;

TEST_F(ContextTest, AKeyChangesOnlyWithTheUpdateFlag) {
    ContextBuilder::Create()
        .BeginContext("bell")
        .PutData("sound", "ding", false)
        .EndContext()
        .BeginContext("bell")
        .PutData("sound", "dong", false)
        .PutData("count", 3, false)
        .PutData("count", 4, true);
    Context& context = Context::GetInstance();
    EXPECT_EQ(context.Get<std::string>("bell", "sound", ""), "ding");
    EXPECT_EQ(context.Get("bell", "count", 0), 4);
    EXPECT_EQ(context.Get("bell", "sound", 7), 7) << "another type than asked for";

    EXPECT_FALSE(context.PutData("never created", "key", 1, true));
    EXPECT_FALSE(context.HasContext("never created"));
    // With true, an existing context is emptied: "count" is gone afterwards.
    EXPECT_TRUE(context.CreateContext("bell", true));
    EXPECT_FALSE(context.ContainsData("bell", "count"));
    // An empty name counts as success, yet no such context can be found.
    EXPECT_TRUE(context.CreateContext(""));
    EXPECT_FALSE(context.HasContext(""));
}
