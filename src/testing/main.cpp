#include <gtest/gtest.h>

#include <cstdlib>

#include "base/Log.h"
#include "base/Uncaught.h"
#include "core/helpers/HelperEnterFrame.h"
#include "platform/storage/Folder.h"
#include "testing/Headless.h"
#include "testing/Log.h"

int main(int argc, char** argv) {
  testing::runHeadless();
  // Uses temporary folders, so that tests don't read or change the developer's own data.
  platform::TemporaryFolders folders;
  // Some tests start this program anew, and end it without cleaning up. Its folders lie in these.
  setenv("TMPDIR", folders.root.path().c_str(), 1);
  base::setUncaughtReporter([](const std::string& message) {
    if (!testing::Log::fListening()) ADD_FAILURE() << "a listener has thrown: " << message;
    base::logLine(base::LogLevel::Error, "Uncaught", "Uncaught: " + message);
  });
  core::HelperEnterFrame::init();  // done here, or a test's result would depend on those before it
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
