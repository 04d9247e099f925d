/*
 * Checks that codes are split off only as whole words with the spaces around them kept, and that a
 * special emoticon needs a listed name and a line without spaces.
 */
#include "app/chat/EmoticonsGpu.h"

#include <gtest/gtest.h>
#include <utility>

namespace app {

TEST(EmoticonsGpu, onlyWholeWordsAreFaces) {
  using Pieces = std::vector<std::string>;
  for (const auto& [st, pieces] : std::vector<std::pair<std::string, Pieces>>{
           {"", {}},
           {":) >:( so  :D", {":)", " ", ">:(", " so  ", ":D"}},
           {"http://x ID: 8O8 (:)", {"http://x ID: 8O8 (:)"}},
       }) {
    EXPECT_EQ(EmoticonsGpu::splitByEmoticons(st), pieces);
  }
  EXPECT_EQ(EmoticonsGpu::specialEmoticonOf("i/zv/emoticons/ninja"), "ninja");
  // The first line fails because of its space; the others because "../x" and an empty name aren't
  // listed.
  for (const char* st : {"see i/zv/emoticons/ninja", "i/zv/emoticons/../x", "/emoticons/"}) {
    EXPECT_EQ(EmoticonsGpu::specialEmoticonOf(st), "") << st;
  }
}

}  // namespace app
