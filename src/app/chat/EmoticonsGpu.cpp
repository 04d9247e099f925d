/*
 * Finds emoticon codes in chat text by comparing whole words, cut at spaces, with one fixed table.
 * splitByEmoticons asks getTextureFromEmoticon about each word, so the table alone decides what is
 * split off. specialEmoticonOf doesn't use that table: it matches the end of a path against its
 * own list of names.
 */
#include "app/chat/EmoticonsGpu.h"

#include <algorithm>

namespace app {

const std::vector<EmoticonsGpu::Emoticon>& EmoticonsGpu::all() {
  static const std::vector<Emoticon> all = {
      {":)", "smile"},     {":(", "frown"},  {";)", "wink"},     {":D", "laugh"},   {":P", "tongue"},
      {":O", "surprise"},  {":*", "kiss"},   {":'(", "cry"},     {":|", "deadpan"}, {":/", "skeptical"},
      {":S", "confusion"}, {">:(", "angry"}, {"8O", "big_eyes"}, {":&", "disgust"}, {"D:", "yell"},
  };
  return all;
}

std::string EmoticonsGpu::getTextureFromEmoticon(std::string_view piece) {
  for (const Emoticon& emoticon : all()) {
    if (emoticon.code == piece) return emoticon.txname();
  }
  return {};
}

// ichText marks where the text that isn't output yet begins. For "a :) b" the word at 2 is a code,
// so "a " and ":)" go out and ichText becomes 4; the rest, " b", follows after the loop. Joined
// together, the pieces give the input again.
std::vector<std::string> EmoticonsGpu::splitByEmoticons(std::string_view st) {
  std::vector<std::string> rgpiece;
  std::size_t ichText = 0;
  for (std::size_t ich = 0; ich < st.size();) {
    std::size_t ichEnd = std::min(st.find(' ', ich), st.size());
    if (std::string_view word = st.substr(ich, ichEnd - ich); !getTextureFromEmoticon(word).empty()) {
      if (ich > ichText) rgpiece.emplace_back(st.substr(ichText, ich - ichText));
      rgpiece.emplace_back(word);
      ichText = ichEnd;
    }
    // Steps over the space. Two spaces in a row give an empty word, which matches no code.
    ich = ichEnd + 1;
  }
  if (ichText < st.size()) rgpiece.emplace_back(st.substr(ichText));
  return rgpiece;
}

std::string_view EmoticonsGpu::specialEmoticonOf(std::string_view stLine) {
  constexpr std::string_view kFolder = "/emoticons/";
  constexpr std::string_view kNames[] = {"devil", "electric", "laugh",  "mad",       "mystery", "ninja", "sad",
                                         "sassy", "sick",     "sleepy", "surprise2", "twoface", "wink"};
  std::size_t ich = stLine.find(kFolder);
  if (ich == stLine.npos || stLine.find(' ') != stLine.npos) return {};
  auto found = std::find(std::begin(kNames), std::end(kNames), stLine.substr(ich + kFolder.size()));
  return found == std::end(kNames) ? std::string_view() : *found;
}

}  // namespace app
