#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace app {

// The pictures for emoticon codes such as ":)" in the chat log and in speech bubbles. A code only counts as a whole
// word.
class EmoticonsGpu {
 public:
  struct Emoticon {
    std::string_view code, name;
    std::string txname() const { return std::string("shared/emoticons/").append(name); }
  };
  static const std::vector<Emoticon>& all();

  // Splits a plain text into emoticon codes and the text between them, in order.
  static std::vector<std::string> splitByEmoticons(std::string_view st);
  // Empty for a piece that is no emoticon code.
  static std::string getTextureFromEmoticon(std::string_view piece);

  // Emoticons that are bought travel as a chat line that is nothing but their item's path. Returns the name in it, such
  // as "devil", or an empty text for any other line.
  static std::string_view specialEmoticonOf(std::string_view stLine);
};

}  // namespace app
