/*
 * Turns a UTF-8 name into its sorting key by replacing accented letters one by one through a
 * table, then lowering the case of the whole.
 */
#include "core/helpers/sortingKey.h"

#include "base/Text.h"

namespace core {

std::string sortingKey(std::string_view name) {
  // The letters U+00C0 to U+017F without their accents.
  constexpr char kLetters[] =
      "aaaaaaaceeeeiiiidnoooooxouuuuyts"
      "aaaaaaaceeeeiiiidnooooo/ouuuuyty"
      "aaaaaaccccccccddddeeeeeeeeeegggg"
      "gggghhhhiiiiiiiiiiiijjkkklllllll"
      "lllnnnnnnnnnoooooooorrrrrrssssss"
      "ssttttttuuuuuuuuuuuuwwyyyzzzzzzs";
  // One letter per code point, 192 in all, plus the terminating zero; a missing letter would shift
  // those after it.
  static_assert(sizeof kLetters == 0x180 - 0xC0 + 1);
  std::string key;
  for (std::size_t position = 0; position < name.size();) {
    // `nextCharacter` moves `position` on, so the loop has no step of its own.
    char32_t character = nextCharacter(name, position);
    if (character >= 0xC0 && character < 0x180) character = char32_t(kLetters[character - 0xC0]);
    if (character >= 0x218 && character < 0x21C) character = character < 0x21A ? 's' : 't';  // Romanian
    appendCharacter(key, character);
  }
  return lowerCase(key);
}

}  // namespace core
