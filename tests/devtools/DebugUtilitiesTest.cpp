#include <filesystem>

#include "devtools/LowFramerateSimulator.h"
#include "devtools/Note.h"
#include "devtools/ScreenshotSetCapture.h"
#include "engine/core/Time.h"
#include "engine/draw/Window.h"
#include "foundation/DevMessage.h"
#include "tests/devtools/ConsoleTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::StartsWith;

using DebugUtilitiesTest = ConsoleTest;

TEST_F(DebugUtilitiesTest, AScreenshotSetLeavesTheGameAsItWas) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Start("Level_Start_2");
    ASSERT_TRUE(Engine::Window::OpenForScreenshots(1280, 720));
    Engine::Time::SetScale(0.5f);
    Engine::SceneObject* score = Engine::World::FindObject("Score");
    ASSERT_TRUE(score);
    PressKey("F10");
    EXPECT_EQ(Engine::Time::Scale(), 0);
    EXPECT_FALSE(score->IsActiveSelf());
    Run(40);
    EXPECT_EQ(Engine::World::Find<ScreenshotSetCapture>(), nullptr);
    EXPECT_EQ(Engine::Time::Scale(), 0.5f);
    EXPECT_TRUE(score->IsActiveSelf());
    EXPECT_EQ(Engine::Input::ScreenSize(), (Engine::Vec2{1280, 720}));
    int pictures = 0;
    for (const auto& file : std::filesystem::directory_iterator(Path("screenshots"))) {
        pictures += file.file_size() > 100'000 ? 1 : 0;
    }
    EXPECT_EQ(pictures, 3);
    Engine::Window::Close();
}

TEST_F(DebugUtilitiesTest, AWeakDeviceIsImitatedAlsoWhileTimeStandsStill) {
    Load("Level_Start_1");
    auto& simulator = *Engine::Templates::CreateChild("LowFramerateSimulator", *GuiManager::UIRoot())
                           ->GetComponent<LowFramerateSimulator>();
    Engine::Time::SetScale(0);
    Run(4);
    EXPECT_EQ(simulator.NumWasterLoops(), 40'000);
    Engine::RunFrame(0.1f);
    EXPECT_EQ(simulator.NumWasterLoops(), 50'000) << "ten frames a second are still more than five";
}

TEST(NoteTest, ComesBackFromItsElement) {
    Engine::SceneObject& object = Engine::SceneObject::Create("Tree");
    Note& note = object.AddComponent<Note>();
    note.text = "Too high & <crooked>";
    note.tags = {"a", "b"};
    note.scrollPos = {1.5f, -2};
    note.isPrefab = true;
    EXPECT_EQ(note.title(), "Prefab: Tree");
    EXPECT_EQ(note.tagsStr(), "a; b");
    pugi::xml_document document;
    pugi::xml_node node = note.GetNode(document);
    EXPECT_STREQ(node.attribute("tags").value(), "a;b");
    EXPECT_STREQ(node.attribute("expanded").value(), "True");
    node.remove_attribute("height");

    Note& copy = object.AddComponent<Note>();
    copy.SetNode(node);
    EXPECT_EQ(copy.text, note.text);
    EXPECT_EQ(copy.tags, note.tags);
    EXPECT_EQ(copy.scrollPos, note.scrollPos);
    EXPECT_EQ(copy.height, 0) << "what isn't told is 0";
    object.DestroyNow();
}

TEST(DevMessageTest, TellsTextExceptionAndCallers) {
    const std::runtime_error error("x");
    EXPECT_EQ(DevMessage(error, "y", false).Message(), "Exception: x\n\ny");
    EXPECT_EQ(DevMessage(error, "", false), DevMessage("x"));
    EXPECT_THAT(DevMessage(error, "y").Message(), StartsWith("Exception: x\n\ny\n\n------"));
    EXPECT_NE(DevMessage("x", true), DevMessage("x"));
}

}  // namespace
}  // namespace Quorlan::Velmora
