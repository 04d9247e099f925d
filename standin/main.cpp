// The local stand-in for the servers, as a program of its own.

#include <cstdio>
#include <cstdlib>
#include <string_view>

#include "base/Error.h"
#include "platform/background/Background.h"
#include "platform/clock/Clock.h"
#include "standin/StandIn.h"
#include "standin/web/Content.h"

namespace {

constexpr const char* kUsage = R"(corvella-standin: answers in the servers' place, for a client on this machine.

  --web PORT       where the web server listens (8080; 0: any free port)
  --game PORT      where the game server listens (9310)
  --seed NUMBER    another run of chance (1)
  --time DATE      the date at the start, in milliseconds since 1970 began (this machine's)
  --fault "WHAT [NTH] HOW"
                   what goes wrong, as often as you like: "GetSystemInfo 2 late:500"
                   HOW: refuse drop silent skip late:MS error:CODE server malformed:short|cut|type

When it is ready it prints a line such as "READY web=8080 game=9310".
)";

standin::Options readArguments(int argc, char** argv) {
  standin::Options options{.portWeb = 8080, .portGame = 9310};
  for (int i = 1; i < argc; i += 2) {
    std::string_view name = argv[i];
    if (i + 1 == argc) throw base::Error(name, " needs a value");
    const char* value = argv[i + 1];
    if (name == "--web") {
      options.portWeb = std::atoi(value);
    } else if (name == "--game") {
      options.portGame = std::atoi(value);
    } else if (name == "--seed") {
      options.seed = std::atoi(value);
    } else if (name == "--time") {
      options.dateStart = core::Date{std::atof(value)};
    } else if (name == "--fault") {
      options.rgfault.push_back(value);
    } else {
      throw base::Error("There is no ", name);
    }
  }
  return options;
}

}  // namespace

int main(int argc, char** argv) {
  if (argc == 2 && std::string_view(argv[1]) == "--help") return std::puts(kUsage) < 0;
  try {
    base::Ref<standin::StandIn> standin = base::make<standin::StandIn>(readArguments(argc, argv));
    standin::keepContentOnDisk();
    std::printf("READY web=%d game=%d\n", standin->portWeb(), standin->portGame());
    std::fflush(stdout);
    while (true) {
      platform::handOverFinished(50);
      platform::frameEvent().fire();
      for (const std::string& report : standin->rgreport) std::fprintf(stderr, "%s\n", report.c_str());
      standin->rgreport.clear();
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n%s", error.what(), kUsage);
    return 1;
  }
}
