/*
 * Runs one check as a coroutine and publishes its state. start() resets the properties and begins
 * run(), which awaits the row's function and turns an exception into stError. Steps that wait hand
 * their handle to resumeAfter(), whose Delayer resumes them later. drop() cancels that Delayer and
 * destroys the coroutine with its local objects.
 */
#include "developer/test_runner/Autotest.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"

namespace developer {

Autotest::Autotest(Autocleaner* autocleanerParent, MavShellZV* mavShell, const Row& row)
    : SubscriberAndBroadcastBase(autocleanerParent), mavShell(mavShell), m_row(row) {}

std::string Autotest::name() const {
  return m_row.name;
}

std::string Autotest::stDescription() const {
  return m_row.stDescription;
}

// The steps may be running now, if they have caused this. So they are destroyed in the next frame.
void Autotest::onDispose() {
  cancelAndClear(m_delayer);
  SubscriberAndBroadcastBase::onDispose();
  if (fRunning()) Delayer::nextFrame({this, &Autotest::drop});
}

void Autotest::start() {
  drop();
  pausePropertyDispatch();
  fRunning_(true);
  fDone_(false);
  stError_({});
  resumePropertyDispatch();
  // The coroutine is suspended when it is made. It is stored before it begins, so that drop() can
  // find it even if the first steps cause a disposal.
  m_steps = run();
  m_steps.begin();
}

void Autotest::drop() {
  cancelAndClear(m_delayer);
  m_steps = {};
  autoclean().disposeChildren();
}

Steps Autotest::run() {
  std::optional<std::string> stErrorEnd;
  try {
    // If drop() destroys the coroutine while it waits here, nothing below runs and finish()
    // reports no result.
    co_await m_row.runTest(*this);
  } catch (const std::exception& exception) {
    stErrorEnd = exception.what();
  }
  autoclean().disposeChildren();
  finish(stErrorEnd);
}

void Autotest::finish(std::optional<std::string> stErrorEnd) {
  Output::info(this, m_row.name, stErrorEnd ? " has failed: " : " has passed", stErrorEnd.value_or(""));
  pausePropertyDispatch();
  fRunning_(false);
  fDone_(true);
  stError_(std::move(stErrorEnd));
  resumePropertyDispatch();
}

void Autotest::resumeAfter(int32_t dtick, std::coroutine_handle<> steps) {
  // Once disposed, the steps stay suspended until drop() destroys them.
  if (fDisposed()) return;
  m_delayer = Delayer::call(std::max(dtick, 1),
                            {this, [](Autotest*, const std::coroutine_handle<>& steps) { steps.resume(); }, steps});
}

Steps Autotest::waitField(Ref<Broadcast> objectParent, const char* fieldname, bool fNullResultOkay,
                          int32_t dtickTimeout) {
  std::string stWhat = text("object: ", Value(objectParent).toString(), " field: ", fieldname);
  const ModelMember* member = objectParent->listeners().model()->find(fieldname);
  require(member, "There is no such ", stWhat);
  auto fSet = [&] { return bool(reflection::read(*objectParent, *member).value()); };
  co_await until(stWhat, fSet, dtickTimeout);
  // The value is tested again after the pause, because it may have become null meanwhile.
  co_await pause();
  Assert::check(fNullResultOkay || fSet(),
                "Value became non-null and then returned to null during our field delay window.  This is typeically "
                "unexpected.  Set fNullResultOkay to true in order to deal with this.");
}

Steps Autotest::executeFunctionVector(std::vector<Callback<void()>> rgselect) {
  for (; !rgselect.empty(); rgselect.pop_back()) {
    rgselect.back()();
    co_await pause();
  }
}

}  // namespace developer
