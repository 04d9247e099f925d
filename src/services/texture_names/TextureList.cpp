/*
 * Parses the line-based texture listing into manifests, skeletons and a sorted index of names. The
 * constructor joins continued lines, then treats each joined line as a comment, a manifest header
 * or a folder of the manifest opened last, so the order of lines matters. Names pass through
 * listedNames(), which expands number ranges, and skeleton lines through armaturesOf(). Once the
 * whole text is read, the textures of the manifests are gathered and sorted for has().
 */
#include "services/texture_names/TextureList.h"

#include <algorithm>
#include <cstdlib>

#include "base/Error.h"
#include "base/Text.h"
#include "core/helpers/HelperString.h"

namespace services {

namespace textureList_cpp {

// Strips spaces but not tabs. A text of nothing but spaces gives an empty view, which split()
// relies on.
std::string_view trimmed(std::string_view text) {
  std::size_t begin = text.find_first_not_of(' '), end = text.find_last_not_of(' ');
  return begin == std::string_view::npos ? std::string_view() : text.substr(begin, end - begin + 1);
}

// Splits a text, and leaves out empty parts.
std::vector<std::string_view> split(std::string_view text, char separator) {
  std::vector<std::string_view> parts = core::HelperString::split(text, separator);
  // Trimming has to come before the erasure, so that the blank part in "a, ,b" disappears too. The
  // parts are views, valid only as long as the text they were cut from.
  for (std::string_view& part : parts) part = trimmed(part);
  std::erase(parts, std::string_view());
  return parts;
}

// Reads a list such as "emoji_mad (anim), assets/fx_steam (on off)".
std::vector<ListedArmature> armaturesOf(std::string_view text) {
  std::vector<ListedArmature> armatures;
  for (std::string_view part : split(text, ',')) {
    std::size_t ibracket = part.find('(');
    ListedArmature armature{std::string(trimmed(part.substr(0, ibracket))), {}};
    // For "Dice (on off)" the bracket is at 5 and the size is 13, so 6 characters from position 6
    // are read: "on off". Without a closing bracket at the end, the armature gets no animations.
    if (ibracket != std::string_view::npos && part.ends_with(')')) {
      for (std::string_view name : split(part.substr(ibracket + 1, part.size() - ibracket - 2), ' ')) {
        armature.rganimation.emplace_back(name);
      }
    }
    armatures.push_back(std::move(armature));
  }
  return armatures;
}

}  // namespace textureList_cpp

std::vector<std::string> listedNames(std::string_view text) {
  using namespace textureList_cpp;
  std::vector<std::string> names;
  for (std::string_view part : split(text, ',')) {
    std::size_t idots = part.find("..");
    if (idots == std::string_view::npos) {
      names.emplace_back(part);
      continue;
    }
    // Widens the range over the digits on both sides. In "b_08..10_thumb" the dots are at 4,
    // ifirst becomes 2 and iend 8, which leaves "b_" and "_thumb" as the fixed parts.
    std::size_t ifirst = idots, iend = idots + 2;
    while (ifirst > 0 && fDigit(part[ifirst - 1])) --ifirst;
    while (iend < part.size() && fDigit(part[iend])) ++iend;
    // atoi stops at the first character that is not a digit, so the text after the number need not
    // be cut off.
    int last = std::atoi(std::string(part.substr(idots + 2)).c_str());
    for (int i = std::atoi(std::string(part.substr(ifirst)).c_str()); i <= last; ++i) {
      std::string number = std::to_string(i);
      // Pads to the width of the first number: with a width of 2, "8" gets one zero and "10" none.
      // The min() keeps the unsigned subtraction from wrapping when a number outgrows that width,
      // as in 08..100.
      if (part[ifirst] == '0') number.insert(0, idots - ifirst - std::min(number.size(), idots - ifirst), '0');
      names.push_back(base::text(part.substr(0, ifirst), number, part.substr(iend)));
    }
  }
  return names;
}

TextureList::TextureList(std::string_view text) {
  using namespace textureList_cpp;
  std::string folder;
  Manifest* manifest = nullptr;
  while (!text.empty()) {
    // Joins a line with the indented ones below it.
    std::string line;
    // Runs at least once, and takes the rest of the text if no newline is left. Lines indented
    // below a comment are joined to it and skipped with it.
    do {
      std::size_t end = std::min(text.find('\n'), text.size());
      line += text.substr(0, end);
      text.remove_prefix(std::min(end + 1, text.size()));
    } while (text.starts_with(' '));

    if (line.empty() || line[0] == '#') continue;
    std::size_t icolon = line.find(line[0] == '[' ? ']' : ':');
    if (icolon == std::string::npos || (line[0] != '[' && !manifest)) {
      throw base::Error("A line of a textures.txt is neither a manifest nor a folder in one: ", line);
    }
    std::string_view rest = std::string_view(line).substr(icolon + 1);
    if (line[0] == '[') {
      std::vector<std::string_view> parts = split(std::string_view(line).substr(1, icolon - 1), '=');
      folder = parts.empty() ? "" : parts[0];
      // A repeated header finds the existing entry and adds to it. The pointer stays valid while
      // further manifests are inserted, because a std::map does not move its elements.
      manifest = &mp_folder_manifest[folder];
      if (parts.size() > 1) manifest->stCatalogue = parts[1];
      for (const std::string& name : listedNames(rest)) manifest->rgatlas.push_back(folder + "/" + name);
      continue;
    }
    std::string stFolder = line.starts_with(".:") ? folder : folder + "/" + line.substr(0, icolon);
    // The folder itself is the texture here, and the rest of the line names armatures instead of
    // files.
    if (stFolder.find("/animations/") != std::string::npos) {
      manifest->rgtexture.push_back(stFolder);
      mp_texture_armatures[stFolder] = armaturesOf(rest);
      continue;
    }
    manifest->rgfolder.push_back(stFolder);
    for (const std::string& name : listedNames(rest)) manifest->rgtexture.push_back(stFolder + "/" + name);
  }
  for (const auto& [stFolder, listed] : mp_folder_manifest) {
    m_rgtexture.insert(m_rgtexture.end(), listed.rgtexture.begin(), listed.rgtexture.end());
  }
  // Sorted because has() uses a binary search. The index is built once, so later changes to the
  // public maps do not reach it.
  std::sort(m_rgtexture.begin(), m_rgtexture.end());
}

bool TextureList::has(std::string_view stTexture) const {
  return std::binary_search(m_rgtexture.begin(), m_rgtexture.end(), stTexture);
}

}  // namespace services
