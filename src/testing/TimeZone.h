#pragma once

#include <cstdlib>
#include <ctime>
#include <string>

namespace testing {

// Sets another time zone for as long as it exists, such as "EST5".
class TimeZone {
 public:
  explicit TimeZone(const char* stRule) {
    if (const char* st = std::getenv("TZ")) m_stBefore = st;
    m_fBefore = std::getenv("TZ");
    setenv("TZ", stRule, 1);
    tzset();
  }
  ~TimeZone() {
    m_fBefore ? setenv("TZ", m_stBefore.c_str(), 1) : unsetenv("TZ");
    tzset();
  }
  TimeZone(const TimeZone&) = delete;

 private:
  std::string m_stBefore;
  bool m_fBefore;
};

}  // namespace testing
