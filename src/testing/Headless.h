#pragma once

namespace testing {

// Must be called first in a program that tests. It prevents windows on the screen and sound, and settles what the
// sanitizers need to work with the GL driver.
void runHeadless();

}  // namespace testing
