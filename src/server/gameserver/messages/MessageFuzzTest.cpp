/*
 * Runs the fuzzer's entry point on each file of the corpus and on random changes of it. A broken
 * rule shows up as an exception, which fails the test with the bytes that caused it.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <random>

#include "server/gameserver/messages/MessageFuzz.cpp"

// The path is relative to the project's folder, in which tests run.
TEST(MessageFuzz, survivesTheCorpusAndChangesOfIt) {
  // The fixed seed gives the same sequence of random numbers in each run.
  std::mt19937 random(1);
  auto below = [&random](std::size_t limit) { return limit ? random() % limit : 0; };
  int cfile = 0;
  for (const auto& file : std::filesystem::directory_iterator("src/server/gameserver/messages/MessageFuzzCorpus")) {
    std::ifstream stream(file.path(), std::ios::binary);
    const std::string original{std::istreambuf_iterator<char>(stream), {}};
    ++cfile;
    std::string bytes = original;
    for (int i = 0; i < 500; ++i) {
      try {
        LLVMFuzzerTestOneInput((const uint8_t*)bytes.data(), bytes.size());
      } catch (const std::exception& exception) {
        FAIL() << file.path() << ", change " << i << ": " << exception.what() << "\n" << testing::PrintToString(bytes);
      }
      // Changes pile up for four rounds before the original returns, so an input differs from it
      // by one to four changes.
      if (i % 4 == 0 || bytes.empty()) bytes = original;
      std::size_t at = below(bytes.size());
      switch (below(4)) {
        case 0:
          bytes[at] = char(random());
          break;
        case 1:
          bytes.resize(at);
          break;
        case 2:
          bytes.insert(at, bytes.substr(below(bytes.size()), below(20)));
          break;
        case 3:
          bytes.erase(at, below(4));
          break;
      }
    }
  }
  // With an empty folder the loop would test nothing and still pass.
  EXPECT_GT(cfile, 0);
}
