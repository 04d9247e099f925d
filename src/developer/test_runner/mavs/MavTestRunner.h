#pragma once

#include "developer/test_runner/Autotest.h"
#include "shell/mavs/InterfaceMavTestRunner.h"

namespace developer {

class MavAutotest : public Mav {
 public:
  MavAutotest(Autocleaner* autocleanerParent, Autotest* autotest) : Mav(autocleanerParent), m_autotest(autotest) {}

  ACCESSOR(Autotest*, autotest)
  COMMAND(command_start)

 private:
  const Ref<Autotest> m_autotest;
};

// The list of self-checks, and which one runs. They are disposed with this object.
class MavTestRunner : public InterfaceMavTestRunner {
 public:
  MavTestRunner(Autocleaner* autocleanerParent, MavShellZV* mavShell);

  ACCESSOR(MvectorOf_RO<MavAutotest>*, rgmavAutotest)
  // The check that was started last, whether or not it has ended.
  PROPERTY(Ref<MavAutotest>, mavAutotestLast)

 private:
  void onRunning();

  const Ref<MvectorOf<MavAutotest>> m_rgmavAutotest = make<MvectorOf<MavAutotest>>(true);
};

}  // namespace developer
