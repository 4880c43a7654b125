#pragma once

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>

/// Runs code in a process of its own that is killed in the midst of a file operation. Include it in one file
/// of a test program: all its file operations come by here.
namespace KilledProcess {

inline constexpr int k_killed = 9;
/// File operations until this process ends; negative while nobody wants that.
inline int s_operationsLeft = -1;

inline bool EndsNow() {
    return s_operationsLeft >= 0 && s_operationsLeft-- == 0;
}
inline bool IsRegularFile(int file) {
    struct stat status {};
    return ::fstat(file, &status) == 0 && S_ISREG(status.st_mode);
}

/// Ends in the n-th file operation. True when the action came to its end before.
template <class Action>
bool Run(int operations, Action action) {
    const pid_t child = ::fork();
    if (child == 0) {
        // Machines may be busy with other builds.
        constexpr unsigned k_secondsToHang = 300;
        ::alarm(k_secondsToHang);
        s_operationsLeft = operations;
        action();
        ::_exit(0);
    }
    int status = 0;
    ::waitpid(child, &status, 0);
    EXPECT_TRUE(WIFEXITED(status)) << "signal " << WTERMSIG(status);
    return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

}  // namespace KilledProcess

extern "C" {
int rename(const char* from, const char* to) noexcept {
    if (KilledProcess::EndsNow()) ::_exit(KilledProcess::k_killed);
    return ::renameat(AT_FDCWD, from, AT_FDCWD, to);
}
int remove(const char* path) noexcept {
    if (KilledProcess::EndsNow()) ::_exit(KilledProcess::k_killed);
    const int result = ::unlink(path);
    return result != 0 && (errno == EISDIR || errno == EPERM) ? ::rmdir(path) : result;
}
ssize_t write(int file, const void* bytes, std::size_t count) {
    if (KilledProcess::IsRegularFile(file) && KilledProcess::EndsNow()) {
        ::syscall(SYS_write, file, bytes, count / 2);
        ::_exit(KilledProcess::k_killed);
    }
    return ::syscall(SYS_write, file, bytes, count);
}
}
