/*
 * Compares whole exception texts, which depend on whether the caller passes its own text, none, or
 * an empty one.
 */
#include "framework/errors/QLException.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;

TEST(QLExceptionTest, TextsNameCodeReasonAndSource) {
    const auto text = [](const QLException& exception) { return std::string(exception.what()); };
    using QLExceptionHelper::CreateException;
    EXPECT_EQ(
        text(CreateException(10003, std::nullopt)),
        "[10003] Service has dependecy to \"{0}\" but cannot dependent service is null or not initialized. "
        "[source:undefined_source]");
    EXPECT_EQ(text(CreateException(10000, std::nullopt, {"unused"})), "[10000] [message_not_defined]");
    // Placeholders go by index, not by order of appearance, and {2} stays as written because there
    // are just two arguments.
    EXPECT_EQ(text(CreateException(10000, std::string("{1} and {0}, {2}"), {"a", "b"})),
              "[10000] b and a, {2}");
    EXPECT_EQ(text(CreateException(10000, std::string(), {"a", "b"})),
              "[10000]  [message_not_defined][args:a, b]");
}
