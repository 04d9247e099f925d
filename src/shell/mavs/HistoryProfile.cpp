#include "shell/mavs/HistoryProfile.h"

namespace shell {

HistoryProfile* HistoryProfile::instance() {
  static const auto& history = *new Ref<HistoryProfile>(make<HistoryProfile>());
  return history;
}

void HistoryProfile::add(int32_t userid) {
  std::erase(m_rguserid, userid);
  m_rguserid.push_back(userid);
  fCanGoBack_(m_rguserid.size() > 1);
}

void HistoryProfile::clear() {
  m_rguserid.clear();
  fCanGoBack_(false);
}

}  // namespace shell
