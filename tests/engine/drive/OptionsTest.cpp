#include "engine/drive/Options.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using Quorlan::Engine::Options;

TEST(OptionsTest, ReadsWhatItIsTold) {
    const Options options = Options::Parse({"--headless", "--step", "--log", "--frames", "20", "--seed", "5",
                                            "--size", "1024x768", "--level", "Camp", "--console"},
                                           {"level"}, {"console", "party"});
    EXPECT_TRUE(options.headless && options.step && options.log);
    EXPECT_EQ(options.frames, 20);
    EXPECT_EQ(options.seed, 5u);
    EXPECT_EQ(options.width, 1024);
    EXPECT_EQ(options.height, 768);
    EXPECT_EQ(options.others.at("level"), "Camp");
    EXPECT_THAT(options.switches, testing::ElementsAre("console"));
    EXPECT_THAT(options.ToArguments(), testing::Contains("--console")) << "a restart is told the same";
}

TEST(OptionsTest, RefusesWhatItDoesNotKnow) {
    for (const std::vector<std::string>& arguments : {std::vector<std::string>{"--fast"},
                                                      {"--frames"},
                                                      {"--frames", "ten"},
                                                      {"--size", "9"},
                                                      {"--size", "9x9"}}) {
        EXPECT_THROW(Options::Parse(arguments), Options::Error) << arguments[0];
    }
}
