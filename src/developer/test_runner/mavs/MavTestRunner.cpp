/*
 * Wraps each self-check in a MavAutotest for display and follows their fRunning properties. Any
 * change leads to onRunning(), which goes through the whole list again to find the one that runs.
 */
#include "developer/test_runner/mavs/MavTestRunner.h"

#include "core/debugging/Output.h"
#include "developer/test_runner/tests/HelperAutotest.h"

namespace developer {

Autotest* MavAutotest::autotest() const {
  return m_autotest;
}

void MavAutotest::command_start() {
  m_autotest->start();
}

MavTestRunner::MavTestRunner(Autocleaner* autocleanerParent, MavShellZV* mavShell)
    : InterfaceMavTestRunner(autocleanerParent) {
  for (Autotest* autotest : HelperAutotest::buildAll(this, mavShell)) {
    m_rgmavAutotest->push(make<MavAutotest>(this, autotest));
    subscribe(autotest, autotest->prop_fRunning, {this, &MavTestRunner::onRunning});
  }
}

MvectorOf_RO<MavAutotest>* MavTestRunner::rgmavAutotest() const {
  return m_rgmavAutotest;
}

void MavTestRunner::onRunning() {
  bool fAny = false;
  pausePropertyDispatch();
  for (MavAutotest* mav : *m_rgmavAutotest) {
    if (!mav->autotest()->fRunning()) continue;
    // The exchange returns the old value, so a second running check fails here.
    Assert::check(!std::exchange(fAny, true), "Why is more than one test running at once?");
    // Left alone when none runs, so the last one stays known.
    mavAutotestLast_(mav);
  }
  fTestInProcess_(fAny);
  resumePropertyDispatch();
}

}  // namespace developer
