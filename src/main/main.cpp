/*
 * Runs the client from the command line: reads the options, starts the log, runs frames until the
 * client ends, disposes of it and turns the outcome into an exit code. An exception on the way is
 * printed to the terminal and gives exit code 1.
 */
#include <unistd.h>

#include <cstdio>
#include <exception>

#include "core/debugging/OutputDelegates.h"
#include "main/Client.h"
#include "platform/device/Heap.h"
#include "platform/storage/Folder.h"

namespace {

using namespace core;

// Writes only errors to the terminal.
struct ErrorsToTerminal : IOutputDelegate {
  void log(int32_t level, const Source&, std::string_view message) override {
    if (level == Output::kError) std::fprintf(stderr, "%.*s\n", int(message.size()), message.data());
  }
};

void startLog(const client::Options& options) {
  platform::cacheFolder().write("log.txt", "");
  Output::addDelegate(make<FileOutputDelegate>(platform::cacheFolder().path()));
  if (options.fStandAlone) return;
  DefaultOutputDelegate::fMuted = true;
  Output::addDelegate(make<ErrorsToTerminal>());
}

}  // namespace

int main(int argc, char** argv) {
  std::vector<std::string> rgstArgument(argv + 1, argv + argc);
  // `puts` returns a negative number if it fails, so printing the usage gives exit code 0.
  if (rgstArgument == std::vector<std::string>{"--help"}) return std::puts(client::Options::kUsage) < 0;
  platform::settleHeap();
  try {
    client::Options options = client::Options::read(rgstArgument);
    startLog(options);
    auto client = make<client::Client>(options);
    while (!client->fEnded()) client->frame();
    client->dispose();
    // `execv` returns only if it fails, so a restart that is still wanted on the next line counts
    // as a failure.
    if (client->fRestart()) execv("/proc/self/exe", argv);
    return client->fFailed() || client->fRestart();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
