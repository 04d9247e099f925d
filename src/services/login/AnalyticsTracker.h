#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace services {

// Sends hits to one property (account) of the analytics service. Nobody waits for the answers, and failures are
// ignored.
class AnalyticsTracker {
 public:
  explicit AnalyticsTracker(std::string_view stPropertyId) : m_stPropertyId(stPropertyId) {}

  void pageView(std::string_view stSite, std::string_view stPage) const;
  void screenView(std::string_view stScreen) const;
  void event(std::string_view stCategory, std::string_view stAction, std::string_view stLabel = {},
             std::string_view stValue = {}) const;

 private:
  std::string m_stPropertyId;
};

}  // namespace services
