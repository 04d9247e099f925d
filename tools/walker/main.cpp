// Runs the whole client without a screen, by a script of a few lines: walks/README.md.

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <span>

#include "base/Error.h"
#include "core/debugging/HelperStackTrace.h"
#include "core/debugging/OutputDelegates.h"
#include "platform/device/Heap.h"
#include "platform/picture/PictureFile.h"
#include "services/localization/Klocale.h"
#include "standin/StandIn.h"
#include "standin/friends/Friends.h"
#include "standin/players/Profile.h"
#include "testing/Headless.h"
#include "tools/walker/ContactSheet.h"
#include "tools/walker/Together.h"
#include "tools/walker/Translation.h"
#include "tools/walker/Walk.h"

namespace walker::main_cpp {

namespace fs = std::filesystem;

constexpr const char* kUsage = R"(corvella-walk: plays the client by the steps that walks/README.md lists.

  corvella-walk [OPTION…] [FILE | FOLDER | -]…   without any: the standard input
    --pictures FOLDER      where pictures go ("pictures" beside this program)
    --client "ARGUMENTS"   for the client, in each walk
    --language fr          in that language (fr, pt, ro), for looking: texts that aren't found are passed over
    --small                as on a phone: after each picture lists what is too small there
    --log                  prints the client's log as it comes
    --jobs NUMBER          so many walks at once (3)
    --random SEED MINUTES  clicks and types at random, after the steps of a file if one is given
  corvella-walk --sheet SHEET.png PICTURE.png…   makes one picture of many
)";

// The longest real time for each life of the client.
constexpr unsigned kSecondsMost = 900;

struct Options {
  std::vector<std::string> rgstPath;
  std::string stPictures = fs::read_symlink("/proc/self/exe").parent_path() / "pictures";
  std::string stClient, stRandom;
  bool fLog = false;
  std::size_t cjob = 3;
};

Options readOptions(Step arguments) {
  Options options;
  while (!arguments.fEmpty()) {
    std::string st = arguments.take().st;
    if (st == "--pictures") {
      options.stPictures = arguments.take().st;
    } else if (st == "--client") {
      options.stClient += " " + arguments.take().st;
    } else if (st == "--small") {
      Walk::fListsSmall = true;
      options.stClient += " --device android";
    } else if (st == "--language") {
      stLanguage = arguments.take().st;
      auto fSpoken = [](const services::Klocale* klocale) { return klocale->st() == stLanguage; };
      if (std::ranges::none_of(services::Klocale::rgklocalSupported(), fSpoken)) {
        throw Error("No texts are written in ", stLanguage);
      }
    } else if (st == "--log") {
      options.fLog = true;
    } else if (st == "--jobs") {
      options.cjob = std::size_t(std::max(arguments.takeNumber(), 1.));
    } else if (st == "--random") {
      options.stRandom = text(arguments.takeNumber());
      options.stRandom += text(" ", arguments.takeNumber());
    } else if (st.starts_with("--")) {
      throw Error("What is ", st, "?");
    } else if (fs::is_directory(st)) {
      std::size_t cbefore = options.rgstPath.size();
      for (const fs::directory_entry& entry : fs::recursive_directory_iterator(st)) {
        if (entry.path().extension() == ".walk") options.rgstPath.push_back(entry.path());
      }
      if (options.rgstPath.size() == cbefore) throw Error("There are no walks in ", st);
    } else {
      options.rgstPath.push_back(st);
    }
  }
  std::ranges::sort(options.rgstPath);
  return options;
}

std::string contentOf(const fs::path& path) {
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

// Runs a function in a process of its own. Its result is the exit code. The process ends normally, so that the
// sanitizers check for leaks.
template <class F>
pid_t inProcess(F function) {
  std::fflush(nullptr);
  pid_t process = fork();
  if (process < 0) throw Error("No process can be started: ", std::strerror(errno));
  if (process > 0) return process;
  prctl(PR_SET_PDEATHSIG, SIGKILL);
  int code = 1;
  try {
    code = function();
  } catch (const std::exception& error) {
    std::printf("FAILED: %s\n", error.what());
  }
  std::exit(code);
}

// Prints a stack trace when the program crashes. The sanitizers do that better, so it is left to them. Few functions
// are safe to call in a signal handler, but the process is lost anyway.
void tellOfCrashes() {
#ifndef __SANITIZE_ADDRESS__
  for (int number : {SIGSEGV, SIGBUS, SIGFPE, SIGABRT, SIGALRM}) {
    std::signal(number, [](int number) {
      std::signal(number, SIG_DFL);
      // The stack trace allocates memory. It would wait for ever if the crash happened inside the allocator.
      std::signal(SIGALRM, SIG_DFL);
      alarm(10);
      std::printf("%s\n%s\n", Walk::stWhere.c_str(), number == SIGALRM ? "It hangs here:" : strsignal(number));
      std::printf("%.4000s\n", core::HelperStackTrace::getStacktTrace().c_str());
      std::raise(number);
    });
  }
#endif
}

void settleProcess(const Options& options, const fs::path& folder) {
  setenv("XDG_DATA_HOME", (folder / "data").c_str(), 1);
  setenv("XDG_CACHE_HOME", (folder / "cache").c_str(), 1);
  setenv("MESA_SHADER_CACHE_DIR", (fs::read_symlink("/proc/self/exe").parent_path() / "shaders").c_str(), 0);
  setenv("TZ", "UTC", 1);
  platform::settleHeap();
  testing::runHeadless();
  tellOfCrashes();
  core::DefaultOutputDelegate::fMuted = !options.fLog;
}

// Runs one life of the client, since there can be only one in a process. The data of client and stand-in, and the date,
// are kept in the folder for the next life.
int live(std::span<const Step> rgstep, const Script& script, const Options& options, const fs::path& folder, bool fKeep,
         bool fKilled = false) {
  if (options.stRandom.empty()) alarm(kSecondsMost);
  settleProcess(options, folder);
  Session session;
  std::string stDate = contentOf(folder / "date");
  if (!stDate.empty()) session.clock.setDate(std::stod(stDate));
  session.startStandIn(fKeep ? folder / "standin" : "");
  session.rgstArgument = Step("--client", options.stClient).takeRest();
  session.fSignIn = stDate.empty();
  Walk walk(session, text(options.stPictures, "/", script.stName, "-"));
  walk.stPathRandom = folder / "random";
  bool fPassed = true;
  for (const Step& step : rgstep) {
    fPassed = walk.carryOut(step) && fPassed;
    if (!fPassed && (stLanguage == "en" || session.fEnded())) break;
  }
  fPassed = fPassed && (fKilled ? !session.findings->fAny() : walk.finish());
  std::ofstream(folder / "date") << text(session.clock.date());
  if (fPassed && fKilled) std::raise(SIGKILL);
  std::ofstream(folder / "minutes") << text(walk.minutesRandomLeft);
  std::fflush(stdout);
  if (!fPassed) _exit(1);  // skips the leak check, whose output would bury the report of the failure
  return 0;
}

// Runs one process of a walk with several players. Number 0 is the stand-in.
int liveTogether(std::size_t number, const Line& line, double msPassed, const std::vector<std::string>& rgstName,
                 Script script, const Options& options, const fs::path& folder) {
  std::string stName = number ? rgstName[number - 1] : "the stand-in";
  fs::create_directories(folder / stName);
  settleProcess(options, folder / stName);
  Session session;
  session.clock.setDate(session.clock.date() + msPassed);
  session.line = &line;
  if (!number) {
    session.startStandIn(folder / "standin");
    standin::World& world = session.standin()->world;
    for (int32_t userid = 1001; const std::string& stPlayer : rgstName) {
      standin::Player& player = world.player(userid++);
      player.state<standin::Profile>().name = stPlayer;
      player.state<standin::Profile>().fChoseName = true;
      player.state<standin::Profile>().stLocale = stLanguage;
      for (int32_t useridBefore = 1001; useridBefore < player.userid; ++useridBefore)
        standin::befriend(player, world.player(useridBefore));
    }
  }
  session.userid = int32_t(1000 + number);
  session.fSignIn = true;
  session.rgstArgument = Step("--client", options.stClient).takeRest();
  for (Step& step : script.rgstep) step.stPlace += " " + stName;

  Walk walk(session, text(options.stPictures, "/", script.stName, "-", stName, "-"));
  walk.stPathRandom = folder / stName / "random";
  std::string st = session.waitForTurn(getenv("CORVELLA_SERVERS"));
  for (; st != "finish"; st = session.waitForTurn("done")) {
    if (st == "tell") walk.tellState();
    if (st != "tell" && walk.carryOut(script.rgstep[std::stoul(st)])) continue;
    std::string stRandom = contentOf(walk.stPathRandom);
    if (!stRandom.empty()) std::printf("%s at random:\n%s", stName.c_str(), stRandom.c_str());
    std::fflush(stdout);
    _exit(1);
  }
  return !walk.finish();
}

int walkTogether(Script script, const Options& options, const fs::path& folder) {
  auto fRandom = [](const Step& step) { return step.stLine.find("random") != std::string::npos; };
  if (std::ranges::none_of(script.rgstep, fRandom)) alarm(kSecondsMost);
  tellOfCrashes();
  std::vector<std::string> rgstName = script.rgstep[0].takeRest();
  script.rgstep.erase(script.rgstep.begin());
  auto start = [&](std::size_t number, const Line& line, double msPassed) {
    return inProcess([&] { return liveTogether(number, line, msPassed, rgstName, script, options, folder); });
  };
  return !Together(rgstName, script.rgstep, start).run();
}

// The steps with which random play continues after a sign-out: the next life has the same options for the client, and
// the same settings for the simulated people.
std::vector<Step> goOnAtRandom(const Script& script, int seed, double minutes, const fs::path& folder) {
  std::vector<Step> rgstep;
  std::ofstream written(folder / "random", std::ios::app);
  written << "restart\n";
  for (Step step : script.rgstep) {
    if (step.fTake("client")) {
      rgstep.emplace_back(step.stPlace, step.stLine);
    } else if (step.stLine.find("lively=on") != std::string::npos) {
      rgstep.emplace_back(step.stPlace, "set lively=on");
    }
  }
  for (const Step& step : rgstep) written << step.stLine << "\n";
  rgstep.emplace_back("--random", text("random ", seed, " ", minutes));
  return rgstep;
}

// Returns the exit status of the last process.
int walkAlone(const Script& script, const Options& options, const fs::path& folder) {
  auto fKill = [](Step step) { return step.fTake("kill") && step.fEmpty(); };
  auto fRestart = [&](Step step) { return fKill(step) || (step.fTake("restart") && step.fEmpty()); };
  bool fKeep = !options.stRandom.empty() || std::ranges::any_of(script.rgstep, fRestart);
  int status = 0;
  for (std::span<const Step> rest = script.rgstep; !rest.empty() && status == 0;) {
    std::size_t cstep = std::size_t(std::ranges::find_if(rest, fRestart) - rest.begin());
    bool fKilled = cstep < rest.size() && fKill(rest[cstep]);
    waitpid(inProcess([&] { return live(rest.first(cstep), script, options, folder, fKeep, fKilled); }), &status, 0);
    if (fKilled && WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) status = 0;
    rest = rest.subspan(std::min(cstep + 1, rest.size()));
  }
  for (int ilife = 1; status == 0 && !options.stRandom.empty(); ++ilife) {
    double minutes = std::atof(contentOf(folder / "minutes").c_str());
    if (minutes <= 0) break;
    std::vector<Step> rgstep =
        goOnAtRandom(script, std::atoi(options.stRandom.c_str()) + 1000 * ilife, minutes, folder);
    waitpid(inProcess([&] { return live(rgstep, script, options, folder, fKeep); }), &status, 0);
  }
  return status;
}

bool walk(const std::string& stPath, const Options& options) {
  Script script = stPath.empty() ? Script{.stName = "random"} : Script::read(stPath);
  if (!options.stRandom.empty()) script.rgstep.emplace_back("--random", "random " + options.stRandom);
  if (script.rgstep.empty()) throw Error(stPath, " has no steps");
  std::string folder = fs::temp_directory_path() / "corvella-walk-XXXXXX";
  if (!mkdtemp(folder.data())) throw Error("No folder can be made: ", std::strerror(errno));

  int status = 0;
  if (script.rgstep[0].fTake("players")) {
    waitpid(inProcess([&] { return walkTogether(script, options, folder); }), &status, 0);
  } else {
    status = walkAlone(script, options, folder);
  }
  if (WIFSIGNALED(status))
    std::printf("FAILED: %s\n", WTERMSIG(status) == SIGALRM ? "It hangs" : strsignal(WTERMSIG(status)));
  if (status != 0 && fs::exists(folder + "/random")) {
    std::printf("The walk that leads there:\n");
    if (!options.stClient.empty()) std::printf("client%s\n", options.stClient.c_str());
    for (Step step : script.rgstep) {
      if (!step.fTake("random")) std::printf("%s\n", step.stLine.c_str());
    }
    std::printf("%s", contentOf(folder + "/random").c_str());
  }
  fs::remove_all(folder);
  return status == 0;
}

// Runs several walks in parallel. The output of each is held back until it has ended. Returns the number of walks that
// failed.
int walkSideBySide(const Options& options) {
  std::map<pid_t, std::pair<std::string, FILE*>> running;
  int cfailed = 0;
  for (std::size_t inext = 0; inext < options.rgstPath.size() || !running.empty();) {
    if (inext < options.rgstPath.size() && running.size() < options.cjob) {
      const std::string& stPath = options.rgstPath[inext++];
      FILE* output = std::tmpfile();
      if (!output) throw Error("No file can be made: ", std::strerror(errno));
      pid_t process = inProcess([&] {
        dup2(fileno(output), STDOUT_FILENO);
        dup2(fileno(output), STDERR_FILENO);
        return int(!walk(stPath, options));
      });
      running[process] = {stPath, output};
      continue;
    }
    int status = 0;
    auto [stPath, output] = running.extract(wait(&status)).mapped();
    std::rewind(output);
    for (int character; (character = std::fgetc(output)) != EOF;) std::putchar(character);
    std::fclose(output);
    if (status != 0) std::printf("FAILED: %s\n\n", stPath.c_str());
    cfailed += status != 0;
  }
  return cfailed;
}

void makeSheet(Step arguments) {
  std::string stSheet = arguments.take().st;
  std::vector<CaptionedPicture> rgpicture;
  for (fs::path path : arguments.takeRest()) {
    rgpicture.push_back({platform::readPicture(contentOf(path), path.string()), path.stem()});
    if (rgpicture.back().picture.fEmpty()) throw Error(path.string(), " is no picture");
  }
  savePng(contactSheet(rgpicture), stSheet);
}

int run(Step arguments) {
  if (arguments.fTake("--help")) return std::puts(kUsage) < 0;
  if (arguments.fTake("--sheet")) return makeSheet(arguments), 0;
  Options options = readOptions(arguments);
  int cwalk = std::max(int(options.rgstPath.size()), 1), cfailed;
  if (cwalk > 1) {
    cfailed = walkSideBySide(options);
  } else {
    cfailed = !walk(!options.rgstPath.empty() ? options.rgstPath[0] : options.stRandom.empty() ? "-" : "", options);
  }
  std::printf("%d passed, %d failed\n", cwalk - cfailed, cfailed);
  return cfailed > 0;
}

}  // namespace walker::main_cpp

int main(int argc, char** argv) {
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  try {
    return walker::main_cpp::run(walker::Step(std::vector<std::string>(argv + 1, argv + argc)));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
