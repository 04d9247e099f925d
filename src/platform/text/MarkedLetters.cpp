#include "platform/text/MarkedLetters.h"

#include <algorithm>

#include "platform/text/FontFaces.h"

namespace platform {

namespace markedLetters_cpp {

// Of the client's languages, only Romanian has letters that some fonts lack.
constexpr MarkedLetter kMarked[] = {
    {U'ă', U'a', U'˘', false}, {U'Ă', U'A', U'˘', false}, {U'ș', U's', U',', true},
    {U'Ș', U'S', U',', true},  {U'ț', U't', U',', true},  {U'Ț', U'T', U',', true},
};

}  // namespace markedLetters_cpp

const MarkedLetter* markedLetter(const FontFace& face, char32_t character) {
  auto found = std::ranges::find(markedLetters_cpp::kMarked, character, &MarkedLetter::letter);
  if (found == std::end(markedLetters_cpp::kMarked) || face.has(character)) return nullptr;
  return face.has(found->plain) && face.has(found->mark) ? found : nullptr;
}

}  // namespace platform
