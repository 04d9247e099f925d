#include "platform/network/OpenUrl.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>

#include "base/Log.h"
#include "base/Text.h"
#include "platform/network/Url.h"

namespace platform {

namespace openUrl_cpp {

ScriptedBrowser* scripted = nullptr;

// The address is passed as an argument, without a shell. The new process inherits none of our file descriptors: a
// browser outlives the client, and would keep the connections to the game server open.
int start(const char* program, std::string url) {
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addopen(&files, STDIN_FILENO, "/dev/null", O_RDWR, 0);
  posix_spawn_file_actions_adddup2(&files, STDIN_FILENO, STDOUT_FILENO);
  posix_spawn_file_actions_adddup2(&files, STDIN_FILENO, STDERR_FILENO);
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
  posix_spawnattr_t attributes;
  posix_spawnattr_init(&attributes);
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);

  char* arguments[] = {const_cast<char*>(program), url.data(), nullptr};
  pid_t pid = -1;
  int error = posix_spawnp(&pid, program, &files, &attributes, arguments, environ);
  posix_spawnattr_destroy(&attributes);
  posix_spawn_file_actions_destroy(&files);

  // Processes that have ended are collected here (to avoid zombies), since nobody waits for them.
  static std::vector<pid_t> rgpid;
  std::erase_if(rgpid, [](pid_t pid) { return waitpid(pid, nullptr, WNOHANG) != 0; });
  if (!error) rgpid.push_back(pid);
  return error;
}

}  // namespace openUrl_cpp

bool openUrl(std::string_view url) {
  std::string scheme = urlScheme(url);
  if (scheme != "http" && scheme != "https" && scheme != "mailto") {
    logLine(LogLevel::Warn, "openUrl", text("openUrl: an address of the kind \"", scheme, "\" is not opened"));
    return false;
  }
  if (openUrl_cpp::scripted) {
    openUrl_cpp::scripted->rgurl.push_back(urlEncoded(url));
    return true;
  }
  int error = openUrl_cpp::start("xdg-open", urlEncoded(url));
  if (error) logLine(LogLevel::Warn, "openUrl", text("openUrl: cannot start xdg-open: ", std::strerror(error)));
  return !error;
}

ScriptedBrowser::ScriptedBrowser() : m_browserBefore(openUrl_cpp::scripted) {
  openUrl_cpp::scripted = this;
}

ScriptedBrowser::~ScriptedBrowser() {
  openUrl_cpp::scripted = m_browserBefore;
}

}  // namespace platform
