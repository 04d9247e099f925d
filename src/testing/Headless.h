#pragma once

namespace testing {

// First thing in a program that tests: it opens no window on a screen and makes no noise, and the sanitizers get along
// with the GL driver.
void runHeadless();

}  // namespace testing
