/*
 * Collects the client's log lines in one shared delegate, and turns the errors that are left over
 * into test failures when the guard ends. Guards share its list and flags, so they must not
 * overlap: a second one would clear the first one's lines.
 */
#include "testing/Log.h"

#include <gtest/gtest.h>

#include "core/debugging/OutputDelegates.h"

namespace testing {

struct Log::Lines : core::IOutputDelegate {
  void log(int32_t level, const core::Source&, std::string_view message) override {
    if (fListening) rgline.push_back({level, std::string(message)});
  }
  struct Line {
    int32_t level;
    std::string message;
  };
  std::vector<Line> rgline;
  bool fListening = true;
};

Log::Log() {
  // Made and registered once. The static reference keeps it, so m_lines stays valid and a further
  // Log adds no second delegate.
  static base::Ref<Lines> lines = [] {
    base::Ref<Lines> made = base::make<Lines>();
    core::Output::addDelegate(made);
    return made;
  }();
  m_lines = lines.get();
  m_lines->rgline.clear();
  m_lines->fListening = true;
  core::DefaultOutputDelegate::fMuted = true;
}

Log::~Log() {
  m_lines->fListening = false;
  core::DefaultOutputDelegate::fMuted = false;
  for (const Lines::Line& line : m_lines->rgline) {
    if (core::fFault(line.level, line.message)) ADD_FAILURE() << "an error that no test asked for: " << line.message;
  }
}

bool Log::took(const std::string& fragment) {
  for (auto line = m_lines->rgline.begin(); line != m_lines->rgline.end(); ++line) {
    if (line->message.find(fragment) == std::string::npos) continue;
    // Erasing invalidates the iterator, hence the immediate return. An error that is logged twice
    // needs two calls.
    m_lines->rgline.erase(line);
    return true;
  }
  return false;
}

bool Log::fListening() {
  return core::DefaultOutputDelegate::fMuted;
}

std::string Log::all() const {
  std::string all;
  for (const Lines::Line& line : m_lines->rgline) all += line.message + "\n";
  return all;
}

}  // namespace testing
