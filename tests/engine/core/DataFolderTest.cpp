#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/core/Files.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/TestFolder.h"

using namespace Quorlan::Engine;

namespace {

TEST(DataFolderTest, OneProcessHasItUntilItDies) {
    const TestFolder folder;
    Files::SetDataFolder(folder.Path());
    int isLocked[2];
    ASSERT_EQ(::pipe(isLocked), 0);
    const pid_t other = ::fork();
    if (other == 0) {
        const char answer = Files::LockDataFolder() ? 'y' : 'n';
        ::alarm(20);
        if (::write(isLocked[1], &answer, 1) == 1) ::pause();
        ::_exit(1);
    }
    char answer = 0;
    ASSERT_EQ(::read(isLocked[0], &answer, 1), 1);
    EXPECT_EQ(answer, 'y');
    EXPECT_FALSE(Files::LockDataFolder());
    ::kill(other, SIGKILL);
    ::waitpid(other, nullptr, 0);
    EXPECT_TRUE(Files::LockDataFolder());
    EXPECT_TRUE(Files::LockDataFolder()) << "it is ours already";

    Files::SetDataFolder("/proc/self");
    EXPECT_TRUE(Files::LockDataFolder()) << "nobody can have a lock there";
    Files::SetDataFolder(folder.Path());
}

}  // namespace
