#pragma once

#include <gtest/gtest.h>

#include "standin/StandIn.h"

namespace testing {

// Runs the stand-in beside the client, on free ports, with the faults that a test wants. A request that the stand-in
// can't answer fails the test, and so does a fault that was never triggered.
class Servers {
 public:
  explicit Servers(const std::vector<std::string>& rgfault = {})
      : standin(base::make<standin::StandIn>(standin::Options{.rgfault = rgfault, .fPlainSessions = true})) {}
  ~Servers() {
    standin->dispose();
    for (const std::string& report : standin->world.rgreport) ADD_FAILURE() << "the stand-in reports: " << report;
    for (const std::string& fault : standin->faults.rgstUnused()) ADD_FAILURE() << "this fault never came: " << fault;
  }
  Servers(const Servers&) = delete;

  // Whether the stand-in has reported this. The report is removed.
  bool reported(std::string_view fragment) {
    return std::erase_if(standin->world.rgreport,
                         [&](const std::string& report) { return report.find(fragment) != std::string::npos; }) > 0;
  }

  const base::Ref<standin::StandIn> standin;
  standin::World& world = standin->world;
};

}  // namespace testing
