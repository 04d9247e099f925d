/*
 * Keeps a stack of visited profiles, in which going back needs at least two.
 */
#include "app/profile_communication/HistoryProfile.h"
#include "core/debugging/Output.h"

namespace app {

HistoryProfile* HistoryProfile::instance() {
  static const auto& history = *new Ref<HistoryProfile>(make<HistoryProfile>());
  return history;
}

void HistoryProfile::add(int32_t userid) {
  // Visiting 1, 2, 3 and 1 again leaves 2, 3, 1; popToNextPlayer() then returns 3, which stays as
  // the latest.
  std::erase(m_rguserid, userid);
  m_rguserid.push_back(userid);
  fCanGoBack_(m_rguserid.size() > 1);
}

int32_t HistoryProfile::popToNextPlayer() {
  Assert::check(fCanGoBack(), "We don't have a player to retrieve");
  if (fCanGoBack()) m_rguserid.pop_back();
  fCanGoBack_(m_rguserid.size() > 1);
  return m_rguserid.empty() ? 0 : m_rguserid.back();
}

void HistoryProfile::clear() {
  m_rguserid.clear();
  fCanGoBack_(false);
}

}  // namespace app
