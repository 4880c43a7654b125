#include "engine/drive/Program.h"

#include <csignal>

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/TestFolder.h"

using namespace Quorlan::Engine;

namespace {

class Keeper : public Component {
  public:
    static inline int s_timesAskedToKeep = 0;
    void OnQuit() override { ++s_timesAskedToKeep; }
};

class ProgramTest : public EngineTest {
  protected:
    TestFolder m_folder;
};

TEST_F(ProgramTest, WhoeverEndsItFromOutsideLetsItSaveFirst) {
    Options options;
    options.headless = options.step = true;
    options.dataFolder = options.contentFolder = m_folder.Path();
    for (const int signal : {SIGHUP, SIGTERM}) {
        Keeper::s_timesAskedToKeep = 0;
        RunProgram(options, [signal] {
            SceneObject::Create("Keeper").AddComponent<Keeper>();
            std::raise(signal);
        });
        EXPECT_EQ(Keeper::s_timesAskedToKeep, 1);
    }
    Log::SetFile("");
}

TEST_F(ProgramTest, WhoPutsItAsideMissesNothing) {
    m_folder.Write("aside.txt", "pause\nwait 1000\nresume\nwait 10");
    Options options;
    options.headless = options.step = true;
    options.dataFolder = options.contentFolder = m_folder.Path();
    options.scriptFile = m_folder.Path("aside.txt");
    RunProgram(options, [] {});
    EXPECT_GT(Time::FrameCount(), 0);
    EXPECT_LT(Time::FrameCount(), 100);
    Log::SetFile("");
}

}  // namespace
