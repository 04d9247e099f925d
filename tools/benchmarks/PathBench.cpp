// Measures finding the longest paths in the largest room: from behind the diving board's corner to the far side, and to
// the last seat.

#include <benchmark/benchmark.h>

#include "platform/formats/Json.h"
#include "rooms/model/ClubLayout.h"
#include "rooms/pathfinder/RoomGrid.h"
#include "standin/rooms/Venue.h"

namespace {

void longestPath(benchmark::State& state, display::Position from, display::Position to) {
  rooms::ClubLayout layout(platform::Json::parse(standin::poolside().layoutFile()));
  rooms::RoomGrid grid(layout.floor->gridsquare, layout.floor->perimeter, layout.floor->nowalk);
  for (auto _ : state) benchmark::DoNotOptimize(grid.getShortestPath(from, to));
}

BENCHMARK_CAPTURE(longestPath, RoundTheBoard, {2300, 2380}, {-2100, 2030});
BENCHMARK_CAPTURE(longestPath, ToASeat, {-2100, 2030}, {735, 2300});

}  // namespace

BENCHMARK_MAIN();
