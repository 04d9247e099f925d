// The local stand-in for the servers, as a program of its own.

#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <csignal>
#include <cstdio>
#include <limits>
#include <string_view>

#include "base/Error.h"
#include "platform/background/Background.h"
#include "platform/clock/Clock.h"
#include "standin/StandIn.h"
#include "standin/Store.h"
#include "standin/sound/SoundFiles.h"
#include "standin/web/Content.h"

namespace {

constexpr const char* kUsage = R"(corvella-standin: answers in the servers' place, for a client on this machine.

  --web PORT       where the web server listens: 8080 without this option, and any free port with 0
  --game PORT      the same for the game server, and 9310
  --seed NUMBER    for tests: runs with the same seed deal alike. Without it, nobody can foretell what they deal
  --time DATE      the date at the start, in milliseconds since 1970 began. Without it, this machine's
  --data FOLDER    keeps accounts and all that they own there for the next run; without it they end with this one. If
                   another stand-in keeps its world there already, this one prints the READY line of that
  --window PID     the process that starts this one, and is or becomes a client: the servers stay while it runs
  --set KEY=VALUE  a setting of those below. May be given several times
  --fault "WHAT [NTH] HOW"
                   something that goes wrong, as in "GetSystemInfo 2 late:500". May be given several times
                   HOW: refuse drop silent skip twice late:MS error:CODE server malformed:short|cut|type

When the servers are ready, it prints a line such as "READY web=8080 game=9310". It ends when no client is connected
any more and all processes of --window have ended. Without --window, Ctrl+C tells it to end then. SIGTERM ends it at
once; open games are settled first.

Settings:
)";

constexpr int kPortMost = 65'535;

struct Arguments {
  standin::Options options{.portWeb = 8080, .portGame = 9310, .seed = {}};
  pid_t processWindow = 0;  // 0 without --window
};

template <class Number>
Number readNumber(std::string_view name, std::string_view value, Number most = std::numeric_limits<Number>::max()) {
  Number number = 0;
  auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
  if (error != std::errc() || end != value.data() + value.size() || number < 0 || number > most)
    throw base::Error(name, " takes a number up to ", most, ", not ", value, ".");
  return number;
}

Arguments readArguments(int argc, char** argv) {
  Arguments arguments;
  standin::Options& options = arguments.options;
  for (int i = 1; i < argc; i += 2) {
    std::string_view name = argv[i];
    if (i + 1 == argc) throw base::Error("There is no option ", name, ", or it needs a value.");
    const char* value = argv[i + 1];
    if (name == "--web") {
      options.portWeb = readNumber(name, value, kPortMost);
    } else if (name == "--game") {
      options.portGame = readNumber(name, value, kPortMost);
    } else if (name == "--seed") {
      options.seed = readNumber<int32_t>(name, value);
    } else if (name == "--time") {
      options.dateStart = core::Date{double(readNumber<int64_t>(name, value))};
    } else if (name == "--data") {
      options.stFolderData = value;
    } else if (name == "--window") {
      arguments.processWindow = readNumber<pid_t>(name, value);
    } else if (name == "--set") {
      options.rgsetting.push_back(value);
    } else if (name == "--fault") {
      options.rgfault.push_back(value);
    } else {
      throw base::Error("There is no option ", name, ".");
    }
  }
  return arguments;
}

volatile std::sig_atomic_t fEndWhenIdle = false, fEnd = false;

// A process that has ended isn't the parent of those it has started any more.
bool fWindowOpen(pid_t processWindow) {
  return processWindow && getppid() == processWindow;
}

// A lock on a file of the data folder. It ends with its process, however that ends.
class Lock {
 public:
  // `how` is LOCK_SH or LOCK_EX. Waits for others if necessary. Without a folder it locks nothing.
  Lock(const std::string& stFolder, const char* name, int how) {
    if (stFolder.empty()) return;
    m_file = standin::openToLock(stFolder, name);
    if (m_file >= 0) flock(m_file, how);
  }
  ~Lock() { release(); }
  Lock(const Lock&) = delete;

  void release() {
    if (m_file >= 0) close(std::exchange(m_file, -1));
  }
  // A line for whoever has this lock next. It is written in place, since that also works when the disk is full.
  bool fWrite(std::string_view line) {
    return m_file < 0 || pwrite(m_file, line.data(), line.size(), 0) == ssize_t(line.size());
  }
  std::string read() const {
    char rgch[100];
    std::string st(rgch, std::max<ssize_t>(pread(m_file, rgch, sizeof rgch, 0), 0));
    return st.substr(0, st.find('\n') + 1);
  }
  // Makes a shared lock exclusive, unless another process has one too. From then on they have to wait.
  bool fTakeWhole() { return m_file < 0 || flock(m_file, LOCK_EX | LOCK_NB) == 0; }

 private:
  int m_file = -1;
};

// Each stand-in of a folder holds the second lock, also one that has only joined another: so that one sees that it is
// still needed. The first lets them start one after the other, and hands on the READY line.
constexpr const char *kFileStarting = "starting", *kFileNeeded = "needed";

void serve(const Arguments& arguments, Lock& starting, Lock& needed) {
  const standin::Options& options = arguments.options;
  base::Ref<standin::StandIn> standin = base::make<standin::StandIn>(options);
  standin::keepContentOnDisk();
  standin::setSoundsAudible(true);
  std::string stReady = base::text("READY web=", standin->portWeb(), " game=", standin->portGame(), "\n");
  if (!starting.fWrite(stReady)) std::fputs("The disk is full, so that a second ./play can't join this one\n", stderr);
  std::fputs(stReady.c_str(), stdout);
  std::fflush(stdout);
  starting.release();
  auto fStay = [&] {
    bool fOwn = arguments.processWindow ? fWindowOpen(arguments.processWindow) : !fEndWhenIdle;
    return fOwn || standin->fHasClients() || !needed.fTakeWhole();
  };
  while (!fEnd && fStay()) {
    platform::handOverFinished(50);
    platform::frameEvent().fire();
    for (const std::string& report : std::exchange(standin->world.rgreport, {})) {
      std::fprintf(stderr, "%s\n", report.c_str());
    }
  }
}

// Leaves all to the stand-in that uses the folder, and holds that for as long as the window is open.
int join(const Arguments& arguments, Lock& starting) {
  std::string stReady = starting.read(), stFolder = arguments.options.stFolderData;
  if (stReady.empty())
    throw base::Error("Another stand-in uses ", stFolder, ", and doesn't say there where it listens.");
  if (std::fputs(stReady.c_str(), stdout) < 0) return 1;
  std::fflush(stdout);
  starting.release();
  while (!fEnd && fWindowOpen(arguments.processWindow)) sleep(1);
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  if (argc == 2 && std::string_view(argv[1]) == "--help") {
    return std::printf("%s%s", kUsage, standin::helpOfSettings().c_str()) < 0;
  }
  // Ctrl+C reaches the window of the same terminal, too, and a closed terminal ends it. Its game is settled first, as
  // with any broken connection.
  for (int signal : {SIGHUP, SIGINT}) std::signal(signal, [](int) { fEndWhenIdle = true; });
  std::signal(SIGTERM, [](int) { fEnd = true; });
  std::signal(SIGPIPE, SIG_IGN);  // who reads the first window's output may end before the second window
  try {
    Arguments arguments = readArguments(argc, argv);
    Lock starting(arguments.options.stFolderData, kFileStarting, LOCK_EX);
    Lock needed(arguments.options.stFolderData, kFileNeeded, LOCK_SH);
    try {
      serve(arguments, starting, needed);
    } catch (const standin::Store::InUse&) {
      return join(arguments, starting);
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "corvella-standin: %s\nSee --help.\n", error.what());
    return 1;
  }
}
