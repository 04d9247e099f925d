/*
 * Builds a Scene in an offscreen window for each run and repeats one of three steps on it. The
 * packed skeleton must be in g_stPacked before a Scene is made, since the constructor parses it,
 * also when only particles are shown. The constructor also runs the scene for some frames before
 * timing starts, and measure() adds counters for allocations and quads.
 */
#include <benchmark/benchmark.h>

#include <fstream>
#include <iterator>

#include "Allocations.h"
#include "platform/background/Background.h"
#include "platform/clock/Clock.h"
#include "platform/formats/Xml.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/ParticleSystem.h"
#include "platform/glaze/skeleton/SkeletonClock.h"
#include "platform/glaze/skeleton/SkeletonFactory.h"

// Measures moving figures and effects, in milliseconds for each frame: 300 armatures with 8 bones, and 30 particle
// systems with 100 particles. `advance` moves them all on by a 60th of a second, `draw` collects what the GPU gets, and
// `frame` does all that a frame does, with the GPU's own work. The argument: 0 armatures, 1 particles.
//
//   build/release/tools/benchmarks/MotionBench ROBOT.png      packed by tools/make_skeleton.py from the test data

namespace motionBench_cpp {

using namespace glaze;

std::string g_stPacked;

std::string read(const std::string& stFile) {
  std::ifstream stream(stFile, std::ios::binary);
  return {std::istreambuf_iterator<char>(stream), {}};
}

struct Scene {
  explicit Scene(bool fParticles) : fParticles(fParticles) {
    engine->makeContext();
    engine->start();
    // The atlas is not there at once, so the loop hands over finished background work until it is.
    // The textures of the particles come from it too.
    factory->parse(g_stPacked, "robot");
    while (!factory->atlas("robot")) platform::handOverFinished(10);
    for (int i = 0; i < (fParticles ? 0 : 300); ++i) {
      Ref<Armature> armature = factory->build("robot");
      // removes the star, which is an armature of its own, and would be a ninth bone
      armature->setBoneObject("prize", nullptr);
      // Places 30 figures in a row: number 31 is at x = 60 + 1 * 90 = 150 and y = 300 + 1 * 200 =
      // 500.
      armature->setPosition(60 + i % 30 * 90, 300 + i / 30 * 200);
      armature->setScale(0.4);
      armature->play(i % 2 ? "idle" : "hop", 0, -1, 0);
      SkeletonClock::instance().add(armature);
      engine->stage().addChild(armature);
    }
    // The path is relative, so the program must be started in the project's top directory.
    auto settings = ParticleSettings::read(platform::Xml::parse(read("src/platform/glaze/testdata/fountain.pex")));
    settings.countMost = 100;
    settings.lifeSpread = 0;
    for (int i = 0; i < (fParticles ? 30 : 0); ++i) {
      Ref<ParticleSystem> system = make<ParticleSystem>(settings, factory->atlas("robot")->texture("star"));
      system->setPosition(200 + i % 10 * 260, 700 + i / 10 * 500);
      system->start();
      particles->add(system);
      engine->stage().addChild(system);
    }
    // Moves the scene on by 200 / 60, about 3.3 seconds, so that the effects are under way when
    // timing starts. The three rendered frames then take the work of a first drawing out of the
    // measurement.
    for (int iframe = 0; iframe < 200; ++iframe) advance();
    for (int iframe = 0; iframe < 3; ++iframe) engine->render();
  }
  ~Scene() {
    factory->dispose();
    engine->dispose();
  }
  // The manual clock is moved on in milliseconds and the particles in seconds, by the same 60th.
  void advance() {
    clock.advance(1000 / 60.);
    SkeletonClock::instance().advance();
    engine->advance();
    particles->advance(1 / 60.);
  }

  bool fParticles;
  platform::ManualClock clock;
  // Members are initialized in this order, so the window must stay above the engine that is made
  // with it.
  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 1280, .height = 960, .fOffscreen = true});
  Ref<Engine> engine = make<Engine>(window, 2880, 2160);
  Ref<SkeletonFactory> factory = make<SkeletonFactory>();
  Ref<AnimationClock> particles = make<AnimationClock>();
};

template <class Call>
void measure(benchmark::State& state, Scene& scene, const Call& call) {
  int64_t callocationBefore = callocation();
  for (auto _ : state) call(scene);
  state.counters["allocations"] =
      benchmark::Counter(double(callocation() - callocationBefore), benchmark::Counter::kAvgIterations);
  // Reads the engine's own painter. The steps of advance and draw do not call engine->render(), so
  // their number comes from the constructor's frames.
  state.counters["quads"] = scene.engine->painter().cquad();
}

void advance(benchmark::State& state) {
  Scene scene(state.range(0));
  measure(state, scene, [](Scene& scene) { scene.advance(); });
}

void draw(benchmark::State& state) {
  Scene scene(state.range(0));
  Painter painter(scene.engine->gpu());
  measure(state, scene, [&](Scene& scene) {
    painter.begin(1280, 960, {0, 0, 1280, 960}, 0);
    Painter::State drawn = painter.state();
    // Scales the stage of 2880 by 2160 to the window of 1280 by 960, both by 4/9, so x = 2880
    // lands at 1280.
    drawn.matrix = Matrix::scaling(1280 / 2880., 960 / 2160.);
    painter.setState(drawn);
    scene.engine->stage().render(painter);
  });
}

void frame(benchmark::State& state) {
  Scene scene(state.range(0));
  measure(state, scene, [](Scene& scene) {
    scene.advance();
    scene.engine->render();
  });
}

BENCHMARK(advance)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(draw)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(frame)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace motionBench_cpp

int main(int argc, char** argv) {
  benchmark::Initialize(&argc, argv);
  // Initialize() has removed the library's own options by now, so the first argument left is the
  // packed file.
  if (argc > 1) motionBench_cpp::g_stPacked = motionBench_cpp::read(argv[1]);
  benchmark::RunSpecifiedBenchmarks();
}
