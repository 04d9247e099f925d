// The local stand-in for the servers, as a program of its own.

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <string_view>

#include "base/Error.h"
#include "platform/background/Background.h"
#include "platform/clock/Clock.h"
#include "platform/storage/Folder.h"
#include "standin/StandIn.h"
#include "standin/sound/SoundFiles.h"
#include "standin/web/Content.h"

namespace {

constexpr const char* kUsage = R"(corvella-standin: answers in the servers' place, for a client on this machine.

  --web PORT       where the web server listens (8080; 0: any free port)
  --game PORT      where the game server listens (9310)
  --seed NUMBER    for tests: the same chance in every run that has the same seed (nobody can foretell it)
  --time DATE      the date at the start, in milliseconds since 1970 began (this machine's)
  --data FOLDER    where accounts and all that they own outlive the run (nowhere). If another stand-in keeps its
                   world there, this one prints that one's READY line and ends
  --set KEY=VALUE  as often as you like: see below
  --fault "WHAT [NTH] HOW"
                   what goes wrong, as often as you like: "GetSystemInfo 2 late:500"
                   HOW: refuse drop silent skip twice late:MS error:CODE server malformed:short|cut|type

When it is ready it prints a line such as "READY web=8080 game=9310". After SIGUSR1 or Ctrl+C, or when its terminal
is closed, it ends as soon as no client is connected. SIGTERM ends it at once; open games are settled first.

Settings:
)";

standin::Options readArguments(int argc, char** argv) {
  standin::Options options{.portWeb = 8080, .portGame = 9310, .seed = {}};
  for (int i = 1; i < argc; i += 2) {
    std::string_view name = argv[i];
    if (i + 1 == argc) throw base::Error("There is no option ", name, ", or it needs a value.");
    const char* value = argv[i + 1];
    if (name == "--web") {
      options.portWeb = std::atoi(value);
    } else if (name == "--game") {
      options.portGame = std::atoi(value);
    } else if (name == "--seed") {
      options.seed = std::atoi(value);
    } else if (name == "--time") {
      options.dateStart = core::Date{std::atof(value)};
    } else if (name == "--data") {
      options.stFolderData = value;
    } else if (name == "--set") {
      options.rgsetting.push_back(value);
    } else if (name == "--fault") {
      options.rgfault.push_back(value);
    } else {
      throw base::Error("There is no option ", name, ".");
    }
  }
  return options;
}

volatile std::sig_atomic_t fEndWhenIdle = false, fEnd = false;

// A file in the data folder, for anybody who finds that in use.
constexpr const char* kFileReady = "ready";

void serve(const standin::Options& options) {
  // These signals end the program when it is idle. If a terminal is closed, or Ctrl+C pressed there, the client ends
  // too. Its game is settled first, as with any broken connection.
  for (int signal : {SIGUSR1, SIGHUP, SIGINT}) std::signal(signal, [](int) { fEndWhenIdle = true; });
  // This one breaks the connections itself.
  std::signal(SIGTERM, [](int) { fEnd = true; });
  base::Ref<standin::StandIn> standin = base::make<standin::StandIn>(options);
  standin::keepContentOnDisk();
  standin::setSoundsAudible(true);
  std::string stReady = base::text("READY web=", standin->portWeb(), " game=", standin->portGame(), "\n");
  if (!options.stFolderData.empty()) platform::Folder(options.stFolderData).write(kFileReady, stReady);
  std::fputs(stReady.c_str(), stdout);
  std::fflush(stdout);
  while (!fEnd && (!fEndWhenIdle || standin->fHasClients())) {
    platform::handOverFinished(50);
    platform::frameEvent().fire();
    for (const std::string& report : std::exchange(standin->world.rgreport, {})) {
      std::fprintf(stderr, "%s\n", report.c_str());
    }
  }
}

int join(const standin::Options& options) {
  // The program that uses the folder may have started a moment ago, and the file may still be that of an earlier one.
  platform::handOverFinished(500);
  std::optional<std::string> stReady = platform::Folder(options.stFolderData).read(kFileReady);
  return !stReady || std::fputs(stReady->c_str(), stdout) < 0;
}

}  // namespace

int main(int argc, char** argv) {
  if (argc == 2 && std::string_view(argv[1]) == "--help") {
    return std::printf("%s%s", kUsage, standin::helpOfSettings().c_str()) < 0;
  }
  standin::Options options;
  try {
    options = readArguments(argc, argv);
    serve(options);
  } catch (const standin::Store::InUse&) {
    return join(options);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "corvella-standin: %s\nSee --help.\n", error.what());
    return 1;
  }
}
