#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "Allocations.h"
#include "core/debugging/Output.h"
#include "display/texture_assets/ImageX.h"
#include "platform/formats/Json.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

// Measures a manifest that lists 2,000 pictures, as large games have. `parse` runs on a worker thread, `read` on the
// main thread; together they are what loading a manifest costs once its file has come. `find` looks up one picture,
// `screen` makes 60 images and disposes them.

namespace textureBench_cpp {

using namespace display;

struct Manifest : testing::Textures {
  Manifest() {
    std::string stTextures;
    for (int i = 0; i < 2000; ++i) {
      stTextures += text(i ? "," : "", R"({"name":")", name(i), R"(","format":"lossless","width":)", 40 + i % 7 * 20,
                         R"(,"height":)", 60 + i % 5 * 20, R"(,"sourceScale":2160})");
    }
    addManifest("games/manifest", stTextures);
  }
  static std::string name(int itexture) {
    return text("games/slotmachines/theme", itexture % 20, "/pieces/picture_", itexture);
  }
};

void parse(benchmark::State& state) {
  Manifest manifest;
  const std::string& stFile = manifest.mp_path_file["png/zv/en/2160/games/manifest.json"];
  for (auto _ : state) benchmark::DoNotOptimize(platform::Json::parse(stFile));
}

void read(benchmark::State& state) {
  Manifest manifest;
  int64_t callocationInAll = 0;
  for (auto _ : state) {
    ManifestTexture::load(nullptr, "games/manifest", nullptr);
    manifest.step();
    // By then the manifest is parsed, and waits for the next frame.
    std::this_thread::sleep_for(std::chrono::milliseconds(30));
    int64_t callocationBefore = callocation();
    auto start = std::chrono::steady_clock::now();
    platform::handOverFinished();
    state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    callocationInAll += callocation() - callocationBefore;
    manifest.settle();
    if (!ManifestTexture::fTxnameInLoadedManifest(Manifest::name(5))) state.SkipWithError("not loaded");
    ManifestTexture::unload("games/manifest");
  }
  state.counters["allocations"] = benchmark::Counter(double(callocationInAll), benchmark::Counter::kAvgIterations);
}

void find(benchmark::State& state) {
  Manifest manifest;
  ManifestTexture::load(nullptr, "games/manifest", nullptr);
  manifest.settle();
  std::string txname = Manifest::name(1234);
  for (auto _ : state) benchmark::DoNotOptimize(ManifestTexture::getWidth(txname));
}

void screen(benchmark::State& state) {
  Manifest manifest;
  ManifestTexture::load(nullptr, "games/manifest", nullptr);
  manifest.settle();
  auto owner = make<testing::Owner>();
  for (auto _ : state) {
    auto txman = make<Txman>(owner);
    for (int i = 0; i < 60; ++i) txman->createImage(Manifest::name(i));
    txman->dispose();
  }
}

BENCHMARK(parse)->Unit(benchmark::kMillisecond);
BENCHMARK(read)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(30);
BENCHMARK(find)->Unit(benchmark::kNanosecond);
BENCHMARK(screen)->Unit(benchmark::kMillisecond);

}  // namespace textureBench_cpp

int main(int argc, char** argv) {
  core::Output::setTraceLevel(core::Output::kQuiet);
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
