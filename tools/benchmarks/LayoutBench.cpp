#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "display/layout/Layr.h"
#include "platform/glaze/Shapes.h"

// Measures the layout of a screen with 3,000 objects, which happens when its window changes: 300 rows of nine objects,
// each row a container, and the rows in a column.

namespace layoutBench_cpp {

using namespace display;

void layOutAgain(benchmark::State& state) {
  Ref<Container> screen = make<Container>();
  std::vector<Ref<Container>> rgrow;
  std::vector<std::vector<Layp>> rgline;
  std::vector<Layp> rgcolumn;
  for (int row = 0; row < 300; ++row) {
    rgrow.push_back(make<Container>());
    rgline.emplace_back();
    for (int i = 0; i < 9; ++i) {
      Ref<glaze::Quad> quad = make<glaze::Quad>(20 + (row + i) % 50, 30);
      rgrow.back()->addChild(quad);
      rgline.back().push_back(quad);
      rgline.back().push_back(10);
    }
    screen->addChild(rgrow.back());
    rgcolumn.push_back(rgrow.back());
  }
  int width = 1000;
  int64_t callocationBefore = callocation();
  for (auto _ : state) {
    width = width == 1000 ? 1200 : 1000;
    for (const std::vector<Layp>& line : rgline) {
      Layr::listH(Krefpt::Center, width / 2, line);
      Layr::alignY(Krefpt::Center, 20, line);
    }
    Layr::listV(Krefpt::Top, 0, rgcolumn);
    Layr::centerX(width / 2, screen);
  }
  state.counters["allocations"] = double(callocation() - callocationBefore) / double(state.iterations());
}
BENCHMARK(layOutAgain)->Unit(benchmark::kMicrosecond);

}  // namespace layoutBench_cpp

BENCHMARK_MAIN();
