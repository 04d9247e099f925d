/*
 * Runs the same ping-pong movement through tweens and through plain arithmetic, each with an even
 * and a sine curve. Both kinds share Scene, which holds the quads and moves a manual clock, so a
 * frame covers the same span however fast the machine is. Set-up stays outside the measured loop,
 * and the allocations are counted from after it.
 */
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "core/helpers/HelperEnterFrame.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Container.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Tweener.h"

// Measures a frame with 400 running tweens that each change three numbers of a display object, and compares it with the
// same movement written by hand.

namespace tweenBench_cpp {

using namespace services;

constexpr int kObjects = 400;
constexpr double kRun = 5000;

struct Scene : virtual Object, Autocleaner {
  Scene() : node(nullptr, this) {
    HelperEnterFrame::init();
    for (int i = 0; i < kObjects; ++i) {
      rgquad.push_back(make<glaze::Quad>(10, 10));
      root->addChild(rgquad.back());
    }
  }
  Autoclean& autoclean() override { return node; }
  void onDispose() override { node.dispose(this); }
  // The clock moves before the event fires, so that whatever runs in the event can work with the
  // new time.
  void frame() {
    clock.advance(16);
    platform::frameEvent().fire();
  }

  Autoclean node;
  platform::ManualClock clock;
  Ref<glaze::Container> root = make<glaze::Container>();
  std::vector<Ref<glaze::Quad>> rgquad;
};

// `kAvgIterations` divides by the iterations, so the counter shows allocations per frame. The
// caller must take `callocationBefore` after its set-up.
void count(benchmark::State& state, int64_t callocationBefore) {
  state.counters["allocations"] =
      benchmark::Counter(double(callocation() - callocationBefore), benchmark::Counter::kAvgIterations);
}

template <class... Curve>
void tweens(benchmark::State& state, Curve... curve) {
  Ref<Scene> scene = make<Scene>();
  for (auto& quad : scene->rgquad) {
    Tweener::mk(scene, quad, int32_t(kRun), curve...)
        ->tweenTo("x", 700)
        ->tweenTo("y", 500)
        ->tweenTo("alpha", 0.25)
        ->setPingPong(true)
        ->setCountPlayback(0)
        ->start();
  }
  // One frame runs ahead of the count, which keeps out what only the first frame allocates.
  scene->frame();
  int64_t callocationBefore = callocation();
  for (auto _ : state) scene->frame();
  count(state, callocationBefore);
  scene->dispose();
}

// The movement written by hand, with one number after the other.
struct Lerp {
  glaze::Quad* quad;
  int32_t tickStart;
  double xStart, xEnd, yStart, yEnd, alphaStart, alphaEnd;

  void step(double (*curve)(double)) {
    // Time folds back after `kRun`: 6000 ticks after the start give (10000 - 6000) / 5000 = 0.8,
    // so with the even curve x is 560 on its way back.
    double dtick = std::fmod(platform::tick() - tickStart, 2 * kRun);
    double pct = curve((dtick < kRun ? dtick : 2 * kRun - dtick) / kRun);
    quad->setX(xStart + (xEnd - xStart) * pct);
    quad->setY(yStart + (yEnd - yStart) * pct);
    quad->setAlpha(alphaStart + (alphaEnd - alphaStart) * pct);
  }
};

void lerps(benchmark::State& state, double (*curve)(double)) {
  Ref<Scene> scene = make<Scene>();
  std::vector<Lerp> rglerp;
  for (auto& quad : scene->rgquad) rglerp.push_back({quad, platform::tick(), 0, 700, 0, 500, 1, 0.25});
  int64_t callocationBefore = callocation();
  for (auto _ : state) {
    // The scene's frame runs here too, so both kinds bear the cost of clock and event.
    scene->frame();
    for (Lerp& lerp : rglerp) lerp.step(curve);
  }
  count(state, callocationBefore);
}

void evenTweens(benchmark::State& state) {
  tweens(state);
}
void evenLerps(benchmark::State& state) {
  lerps(state, [](double pct) { return pct; });
}
void sineTweens(benchmark::State& state) {
  tweens(state, &EasingSine::easeOut);
}
void sineLerps(benchmark::State& state) {
  lerps(state, [](double pct) { return std::sin(pct * 1.5707963267948966); });
}

BENCHMARK(evenTweens);
BENCHMARK(evenLerps);
BENCHMARK(sineTweens);
BENCHMARK(sineLerps);

}  // namespace tweenBench_cpp

BENCHMARK_MAIN();
