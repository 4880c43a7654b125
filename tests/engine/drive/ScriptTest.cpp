#include "engine/drive/Script.h"

#include "engine/core/Files.h"
#include "engine/drive/Frame.h"
#include "engine/drive/Options.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "tests/engine/TestFolder.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace Quorlan::Engine;
using testing::HasSubstr;

namespace {

class ScriptTest : public WidgetTest {
  protected:
    /// What went wrong, or nothing.
    static std::string Play(const std::string& text) {
        try {
            Script script(text, "play.txt");
            while (!script.IsOver()) {
                script.Advance();
                RunFrame(1 / 60.0f);
            }
        } catch (const Script::Error& error) {
            return error.what();
        }
        return "";
    }
    static std::string ErrorOf(const std::vector<std::string>& arguments) {
        try {
            Options::Parse(arguments, {"level"});
        } catch (const Options::Error& error) {
            return error.what();
        }
        return "";
    }
};

}  // namespace

TEST_F(ScriptTest, ClicksCountsAndReads) {
    Templates::LoadText(R"({"Coin": {}})", "t.json");
    Build(R"({ "children": {
        "Buy": { "components": { "Widget": { "size": [200, 100] }, "Button": {} } },
        "Score": { "position": [0, 300], "components": { "Label": { "text": "0 coins" } } } } })");
    Label& score = *World::FindObject("Score")->GetComponent<Label>();
    World::FindObject("Buy")->GetComponent<Button>()->onClick.Add([&score] {
        Templates::Create("Coin");
        score.SetText("1 coin");
    });
    const TestFolder folder;
    EXPECT_EQ(
        Play("# a purchase\nexpect text Score 0 coins\nclick Buy\nexpect exists Coin 1\nexpect text Score 1 "
             "coin\nrepeat 3\ntap 640 360\nend\nexpect exists Coin 4\ndump " +
             folder.Path("dump.json")),
        "");
    EXPECT_THAT(Files::Read(folder.Path("dump.json")).value_or(""), HasSubstr("\"1 coin\""));
}

TEST_F(ScriptTest, WhatFailsIsNamedWithItsLine) {
    const struct {
        const char* text;
        const char* error;
    } cases[] = {
        {"wait 1\nclick Nobody", "play.txt:2: click Nobody: "},
        {"\n\nexpect exists Coin 1", "play.txt:3: expect exists Coin 1: there are 0"},
        {"tap 1 1\nrepeat 2\ntap 1 1", "play.txt:2: repeat 2: it has no \"end\""},
        {"jump 3", "play.txt:1: jump 3: there is no such step"},
        {"tap 640", "a place lacks a number"},
        {"drag 1 1 Coin 2 x", "it takes two places"},
        {"tap Coin", "knows places in pixels only"},
        {"wait long", "\"long\" is no number"},
        {"expect exists Coin many", "\"many\" is no number"},
    };
    for (const auto& [text, error] : cases) EXPECT_THAT(Play(text), HasSubstr(error)) << text;
}

TEST_F(ScriptTest, OptionsAreReadOrRefused) {
    const Options options = Options::Parse(
        {"--headless", "--size", "640x480", "--seed", "7", "--level", "Level_Start_1"}, {"level"});
    EXPECT_TRUE(options.headless);
    EXPECT_EQ(options.width, 640);
    EXPECT_EQ(options.seed, 7u);
    EXPECT_EQ(options.others.at("level"), "Level_Start_1");
    EXPECT_THAT(ErrorOf({"--fames", "3"}), HasSubstr("--fames"));
    EXPECT_THAT(ErrorOf({"--frames", "3x"}), HasSubstr("\"3x\" is no number"));
    EXPECT_THAT(ErrorOf({"--size", "640"}), HasSubstr("no size"));
    EXPECT_THAT(ErrorOf({"--seed"}), HasSubstr("needs a value"));
}
