#include <gtest/gtest.h>

#include "base/Log.h"
#include "base/Uncaught.h"
#include "core/helpers/HelperEnterFrame.h"
#include "platform/storage/Folder.h"
#include "testing/Headless.h"
#include "testing/Log.h"

int main(int argc, char** argv) {
  testing::runHeadless();
  // No test reads or changes what the developer's own client keeps.
  platform::TemporaryFolders folders;
  base::setUncaughtReporter([](const std::string& message) {
    if (!testing::Log::fListening()) ADD_FAILURE() << "a listener has thrown: " << message;
    base::logLine(base::LogLevel::Error, "Uncaught", "Uncaught: " + message);
  });
  core::HelperEnterFrame::init();  // or a test would depend on those before it
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
