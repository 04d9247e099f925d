/*
 * Times waits and keeps their records in two lists: one to show, which is cut to cmavToKeep, and
 * one of the waits themselves. A tracker passes a record to addMav when a wait begins, gets it
 * back from findOpen when the answer comes, and calls notifyReceived on it.
 */
#include "app/model_view/debugger/MavDebugRoundtrip.h"

#include "core/debugging/Output.h"
#include "core/helpers/HelperEnterFrame.h"
#include "platform/clock/Clock.h"
#include "platform/dates/LocalTime.h"

namespace app {

std::string MavRoundtrip::formatTimestamp(Date date) {
  constexpr std::string_view kWeekdays = "SunMonTueWedThuFriSat", kMonths = "JanFebMarAprMayJunJulAugSepOctNovDec";
  // The names are cut out by position, so weekday counts from 0 for Sunday and month from 1:
  // December starts at 3 * 11 = 33.
  platform::LocalTime time = platform::localTime(date.milliseconds);
  return text("[", time.hour, ":", time.minute, ":", time.second, ",", time.millisecond, "] ",
              kWeekdays.substr(std::size_t(3 * time.weekday), 3), " ",
              kMonths.substr(std::size_t(3 * (time.month - 1)), 3), " ", time.day, " ", time.year);
}

MavRoundtrip::MavRoundtrip() : Mav(nullptr), m_tickSent(platform::tick()), m_cframeStart(HelperEnterFrame::cframe()) {
  stTimestampSent_(formatTimestamp(Date::now()));
}

void MavRoundtrip::notifyReceived() {
  Assert::check(!fResponseReceived(), "Why is notifyReceived being called twice?");
  // Holds back the change reports until the related values have been set, so that a listener
  // doesn't see a half-filled record.
  pausePropertyDispatch();
  dtickRoundtrip_(platform::tick() - m_tickSent);
  fResponseReceived_(true);
  cframe_(int32_t(HelperEnterFrame::cframe() - m_cframeStart));
  stTimestampReceived_(formatTimestamp(Date::now()));
  // Needs the two values set above. An answer within the starting frame has a cframe of 0, which
  // must not be divided by.
  dtickTheoreticalMin_(cframe() ? dtickRoundtrip() / cframe() : 0);
  resumePropertyDispatch();
}

MvectorMav_RO* MavDebugRoundtrip::rgmavRoundtrip() const {
  return m_rgmavRoundtrip;
}

void MavDebugRoundtrip::command_enableTracking() {
  fEnableRoundtripTracking_(true);
}

void MavDebugRoundtrip::command_disableTracking() {
  fEnableRoundtripTracking_(false);
}

void MavDebugRoundtrip::command_clear() {
  // The waits in m_rgwait stay, so an answer can still find its record.
  m_rgmavRoundtrip->removeAll();
}

void MavDebugRoundtrip::addMav(Object* awaited, MavRoundtrip* mav) {
  // Records of requests that were cancelled or have no answer are removed here, since nothing reports their end.
  std::erase_if(m_rgwait, [](const Wait& wait) { return !wait.awaited || wait.mav->fResponseReceived(); });
  m_rgwait.insert(m_rgwait.begin(), {awaited, mav});

  m_rgmavRoundtrip->pauseDispatch();
  m_rgmavRoundtrip->unshift(mav);
  // One record was added, so removing one is enough.
  if (m_rgmavRoundtrip->length() > cmavToKeep) m_rgmavRoundtrip->pop();
  m_rgmavRoundtrip->resumeDispatch();
}

MavRoundtrip* MavDebugRoundtrip::findOpen(const Object* awaited) const {
  for (const Wait& wait : m_rgwait) {
    // A dead object gives null here, so a new object at the same address isn't taken for it.
    if (wait.awaited.get() == awaited && !wait.mav->fResponseReceived()) return wait.mav;
  }
  return nullptr;
}

}  // namespace app
