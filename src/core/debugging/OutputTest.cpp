/*
 * Tests the logger, the file delegate and the parsing of stack traces. The switches and callbacks
 * of `Output` and `Debugging` are shared by the whole process, so the tests that change them put
 * them back before they end.
 */
#include "core/debugging/Output.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <sstream>

#include "base/Error.h"
#include "base/Log.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/HelperStackTrace.h"
#include "core/debugging/OutputDelegates.h"
#include "testing/Calls.h"
#include "testing/Log.h"

namespace core {

struct Reporter : virtual Object {};

TEST(Output, prefixesLinesAndDropsLevels) {
  testing::Log lines;
  Ref<Reporter> reporter = make<Reporter>();
  Output::warn(reporter.get(), "a", 1);
  // The line already begins with its source, which must not appear twice in the result.
  logLine(LogLevel::Warn, "Below", "Below: from the device layer");
  EXPECT_TRUE(lines.took("Reporter: a1"));
  EXPECT_TRUE(lines.took("Below: from the device layer"));
  Output::setTraceLevel(Output::kWarn);
  Output::debug("Test", "unheard");
  Output::setTraceLevel(Output::kQuiet);
  Output::error("Test", "unheard");
  EXPECT_EQ(lines.all(), "");
  // Besides throwing, this switches all levels on again after `kQuiet`, which the warning below
  // needs.
  EXPECT_THROW(Output::setTraceLevel(7), Error);
  EXPECT_TRUE(Output::fShowInfo);
  Output::sendServerLog("Test", "lost");
  EXPECT_TRUE(lines.took("Trying to send server log before functionSendServerLog has been assigned."));
}

TEST(Output, showsAndThrowsErrorsToDevelopers) {
  testing::Log lines;
  std::string shown;
  testing::Calls show([&](const std::string& text) { shown = text; });
  Output::functionShowException(show);
  Output::error("Test", "first");
  EXPECT_TRUE(lines.took("Test: first"));
  EXPECT_EQ(shown, "");
  Debugging::fShowExceptionDialogs = Debugging::fDevDebugMode = true;
  EXPECT_THROW(Assert::check(false, "second"), Error);
  // The first "Assert: " is the source's name, the second is the text that `check` adds. The panel
  // got this before the throw.
  EXPECT_TRUE(shown.starts_with("Assert: Assert: second\nError: Stacktrace\n\tat "));
  logLine(LogLevel::Error, "Below", "Below: nothing is thrown in the device layer");
  Debugging::fDevDebugMode = false;
  EXPECT_TRUE(lines.took("Assert: Assert: second"));
  EXPECT_TRUE(lines.took("Below: nothing is thrown"));

  // An error while the panel opens doesn't open another one.
  int cshown = 0;
  // The limit of 5 ends the recursion if the protection ever breaks, so that the test fails on the
  // count instead of overflowing the stack.
  testing::Calls fail([&] {
    if (++cshown < 5) Output::error("Panel", "no font");
  });
  Output::functionShowException(fail);
  Output::error("Test", "third");
  EXPECT_EQ(cshown, 1);
  EXPECT_TRUE(lines.took("Panel: no font"));
  EXPECT_TRUE(lines.took("Test: third"));
  Debugging::fShowExceptionDialogs = false;
  Output::functionShowException({});
}

TEST(FileOutputDelegate, hasEachLineOnDiskAtOnceAndFailsQuietly) {
  // `mkdtemp` writes the final name over the X's, so this must be an array that can be changed.
  char stFolder[] = "/tmp/corvella-log-XXXXXX";
  ASSERT_TRUE(mkdtemp(stFolder));
  std::string path = text(stFolder, "/log.txt");
  // Old content shows that the first line truncates the file: the log must then begin with its own
  // heading.
  std::ofstream(path) << "from an earlier run";
  auto contents = [&] {
    std::ostringstream all;
    all << std::ifstream(path).rdbuf();
    return all.str();
  };
  Ref<FileOutputDelegate> file = make<FileOutputDelegate>(stFolder);
  file->log(Output::kInfo, "Test", "Test: one");
  EXPECT_TRUE(contents().starts_with("Log started at "));
  EXPECT_TRUE(contents().ends_with("\nTest: one\n"));
  file->log(Output::kInfo, "Test", "Test: two");
  EXPECT_TRUE(contents().ends_with("Test: one\nTest: two\n"));
  std::remove(path.c_str());
  std::remove(stFolder);
  // The folder doesn't exist, so opening fails. The call only has to return without throwing.
  make<FileOutputDelegate>("/nowhere")->log(Output::kInfo, "Test", "lost");
}

TEST(HelperStackTrace, readsCallersFromATrace) {
  std::string trace = "Error: Stacktrace\n\tat A()[a.cpp:1]\n\tat B()\n\tat C::c()[c.cpp:3]\n\tat D()";
  EXPECT_EQ(HelperStackTrace::getCallerLocation(trace), "C::c");
  EXPECT_EQ(HelperStackTrace::getCallerLocation(trace, 1), "D");
  // Offset 2 needs five line ends, but the trace has four.
  EXPECT_EQ(HelperStackTrace::getCallerLocation(trace, 2), "unknown");
  EXPECT_EQ(HelperStackTrace::cleanup(trace, 3), "C::c()[c.cpp:3]\nD()");
  EXPECT_EQ(HelperStackTrace::cleanup("\tat A()"), "A()");
}

}  // namespace core
