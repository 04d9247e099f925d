#include <malloc.h>
#include <signal.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <ctime>

#include "Allocations.h"
#include "avatar/animation/AnimationManager.h"
#include "avatar/clothing/ClothingManager.h"
#include "avatar/person/Person.h"
#include "avatar/views/SpritePersonGpu.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperEnterFrame.h"
#include "display/display3d/Camera3D.h"
#include "platform/background/Background.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Engine.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/Kcorvella.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Settings.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloader.h"
#include "standin/people/Wardrobe.h"

// Measures a room full of different avatars, at their size in a window of 1280 by 720: the time while they arrive and
// while they walk, and the memory. Their art comes from a stand-in that runs in a process of its own.
//
//   AvatarBench build/release/corvella-standin [atlas]
//
// Times are processor time of the main thread, for everything in a frame except filling its pixels.

namespace avatarBench_cpp {

using namespace avatar;

double msOfThread() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

// The software renderer's textures are on the heap, too.
double megabytesOfHeap() {
  struct mallinfo2 info = mallinfo2();
  return double(info.uordblks + info.hblkhd) / (1 << 20);
}

struct Walker {
  Walker(glaze::Stage& stage, int number)
      : design(standin::designOf(number % 2, 1 + number / 2)),
        person(make<Person>(design.fMale ? kMale2 : kFemale)),
        clothes(make<ClothingManager>(person)),
        moves(make<AnimationManager>(person)),
        mirror(make<SpritePersonGpu>(person)) {
    auto camera = make<Camera3D>();
    camera->setPosition({0, -1000, 0});
    person->setCamera(camera);
    for (std::size_t icolor = 0; icolor < 4; ++icolor)
      person->setColor(Kavatarcolor(icolor), design.colors.values[icolor]);
    for (const std::string& stPath : design.rgstPath)
      clothes->wear(URLs::urlImage() + stPath, standin::garmentAt(stPath)->stLocation);
    mirror->setPosition(200 + number * 337 % 3440, 800 + number * 211 % 1300);
    stage.addChild(mirror);
    moves->startWalkAnimation();
  }
  ~Walker() {
    for (Object* part : std::initializer_list<Object*>{mirror, moves, clothes, person}) part->dispose();
  }

  const standin::Design design;
  const Ref<Person> person;
  const Ref<ClothingManager> clothes;
  const Ref<AnimationManager> moves;
  const Ref<SpritePersonGpu> mirror;
};

class Room {
 public:
  Room() {
    if (!m_engine->makeContext()) throw std::runtime_error("No GL");
    m_engine->setViewport(m_engine->fittedViewport());
    m_engine->start();
  }

  // Runs a frame, 60 of them in a second, and returns its processor time.
  double frame() {
    double msBefore = msOfThread(), secondsEnd = platform::clock().seconds() + 1 / 60.0;
    platform::frameEvent().fire();
    m_engine->advance();
    m_engine->rehearse();
    while (platform::clock().seconds() < secondsEnd - 0.001) platform::handOverFinished(1);
    platform::handOverFinished(0);
    return msOfThread() - msBefore;
  }
  // Runs some frames, and returns the time of the longest.
  double frames(int cframe) {
    double msMost = 0;
    while (cframe-- > 0) msMost = std::max(msMost, frame());
    return msMost;
  }

  // Lets all avatars enter at once.
  void fill(std::size_t cwalker, bool fTell) {
    double secondsBefore = platform::clock().seconds(), msMost = msOfThread();
    std::size_t cwalkerBefore = rgwalker.size();
    while (rgwalker.size() < cwalker) enter(int(rgwalker.size()));
    msMost = msOfThread() - msMost;
    while (!std::ranges::all_of(rgwalker, [](auto& walker) { return walker->person->isGlaze(); }))
      msMost = std::max(msMost, frame());
    double seconds = platform::clock().seconds() - secondsBefore;
    msMost = std::max(msMost, frames(60));
    if (fTell)
      printf("%3zu arrive: dressed after %.2f s, dearest frame %.1f ms\n", cwalker - cwalkerBefore, seconds, msMost);
  }
  void enter(int number) { rgwalker.push_back(std::make_unique<Walker>(m_engine->stage(), number)); }

  // Turns the avatars through all views, to end in different ones.
  void turn() {
    double msMost = 0;
    for (int round = 0; round < PersonPartView::kNumViews; ++round) {
      for (std::size_t i = 0; i < rgwalker.size(); ++i)
        rgwalker[i]->person->setCameraAngle(PersonPartView::getAngleForView(int(1 + (i + round) % 6)));
      msMost = std::max(msMost, frames(int(rgwalker.size())));
    }
    printf("%3zu turn at once: dearest frame %.1f ms\n", rgwalker.size(), msMost);
  }

  void walk() {
    frames(600);  // afterwards everybody has blinked, so that all parts have been drawn
    constexpr int kFrames = 300;
    double rgms[kFrames];
    int64_t callocationBefore = callocation();
    uint32_t cuploadBefore = m_engine->gpu().cupload();
    for (double& ms : rgms) {
      double msBefore = msOfThread();
      platform::frameEvent().fire();
      m_engine->advance();
      m_engine->rehearse();
      ms = msOfThread() - msBefore;
      usleep(15'000);
    }
    std::ranges::sort(rgms);
    printf(
        "%3zu walk: %.2f ms a frame (dearest %.2f); in %d frames %ld allocations, %u uploads; %.1f MB, %.1f of them "
        "textures\n",
        rgwalker.size(), rgms[kFrames / 2], rgms[kFrames - 1], kFrames, long(callocation() - callocationBefore),
        m_engine->gpu().cupload() - cuploadBefore, megabytesOfHeap(), double(m_engine->gpu().cbyte()) / (1 << 20));
  }

  // Lets avatars enter and leave again within twenty frames, some of them while they are still loading.
  void churn(int cwalker) {
    for (int i = 0; i < cwalker; ++i) {
      enter(i % 100);
      frame();
      if (i % 20 == 19) rgwalker.clear();
    }
    rgwalker.clear();
    while (frames(30), Qloader::fAnyLoadingInProgress()) continue;
    printf("%4d made and destroyed: %.1f MB, %d textures\n", cwalker, megabytesOfHeap(), m_engine->gpu().ctexture());
  }

  std::vector<std::unique_ptr<Walker>> rgwalker;

 private:
  Ref<platform::Window> m_window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 1280, .height = 720, .fOffscreen = true});
  Ref<glaze::Engine> m_engine = make<glaze::Engine>(m_window, 3840, 2160);
};

}  // namespace avatarBench_cpp

int main(int argc, char** argv) {
  using namespace avatarBench_cpp;
  if (argc < 2) return puts("AvatarBench PATH-OF-corvella-standin [atlas]"), 2;
  FILE* standin = popen(text("echo $$; exec '", argv[1], "' --web 0 --game 0").c_str(), "r");
  int pid = 0;
  char stServers[100] = "";
  if (fscanf(standin, "%d READY %99[^\n]", &pid, stServers) != 2) return puts("The stand-in didn't start"), 1;

  Output::setTraceLevel(Output::kWarn);
  Output::fShowTrace = false;
  Debugging::fUseAtlasAvatars = argc > 2;
  HelperEnterFrame::init();
  HelperDeveloper::overrideServers(stServers);
  Kruntime::initialize("installed");
  Kenv::init(Kenv::Home);
  Kworld::init(Kworld::Corvella);
  AxiomaticSettings::mkFromJSON(HelperDeveloper::genAxiomaticJson());
  WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());

  Room room;
  room.fill(100, false);  // makes the stand-in draw its art before anything is measured
  room.rgwalker.clear();
  room.churn(100);
  for (std::size_t cwalker : {1, 30, 60, 100}) {
    room.rgwalker.clear();
    room.fill(cwalker, true);
    room.turn();
    room.walk();
  }
  room.rgwalker.clear();
  room.churn(1000);
  kill(pid, SIGTERM);
  pclose(standin);
}
