#pragma once

#include "app/model_view/Mav.h"

namespace shell {

// The base of the test runner's Mav. While a test runs, the shell hides the runner's dialog.
class InterfaceMavTestRunner : public Mav {
 public:
  using Mav::Mav;

  PROPERTY(bool, fTestInProcess)
};

}  // namespace shell
