#pragma once

#include "app/model_view/Mav.h"

namespace shell {

// The base of the test runner's Mav. While a test runs, the shell keeps the runner's dialog out of its way.
class InterfaceMavTestRunner : public Mav {
 public:
  using Mav::Mav;

  PROPERTY(bool, fTestInProcess)
};

}  // namespace shell
