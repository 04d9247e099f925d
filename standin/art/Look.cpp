/*
 * Works out from a texture's path what its picture shows: kind, size, colour, state, symbol and
 * options. `lookOf` splits the last part of the path into words, takes the state from the end,
 * guesses symbol and colour from the rest, and then lets the rules in "looks.txt" override the
 * guesses. An armature starts with its skeleton's look and needs a rule of its own. Both word
 * files are read once, on first use, so later changes to them have no effect on a running program.
 */
#include "standin/art/Look.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>

#include "base/Error.h"
#include "base/Text.h"
#include "standin/DataFiles.h"
#include "standin/art/Brush.h"
#include "standin/art/Paint.h"
#include "standin/art/Theme.h"

namespace standin {

namespace look_cpp {

struct NamedColor {
  std::string_view name;
  uint32_t color;
};

// Words that stand for a colour. The first one that occurs in a name counts.
constexpr NamedColor kColors[] = {
    {"blue", theme::kBlue},     {"navy", theme::kBlue},     {"green", theme::kGreen},  {"yellow", theme::kYellow},
    {"orange", theme::kOrange}, {"orngsm", theme::kOrange}, {"red", theme::kRed},      {"pink", theme::kPink},
    {"purple", theme::kPurple}, {"grey", theme::kGrey},     {"brown", theme::kBrown},  {"gold", theme::kBrass},
    {"silver", theme::kSilver}, {"bronze", theme::kBronze}, {"white", theme::kCream},  {"black", theme::kInk},
    {"common", theme::kGrey},   {"uncommon", theme::kTeal}, {"rare", theme::kBlue},    {"epic", theme::kPurple},
    {"diamond", theme::kTeal},  {"facebook", 0x3B5B9D},     {"primary", theme::kGo},   {"confirm", theme::kGo},
    {"play", theme::kGo},       {"action", theme::kGo},     {"main", theme::kGo},      {"spin", theme::kGo},
    {"enter", theme::kGo},      {"go", theme::kGo},         {"buy", theme::kBuy},      {"select", theme::kBuy},
    {"collect", theme::kBuy},   {"add", theme::kBuy},       {"deal", theme::kBuy},     {"secondary", theme::kStay},
    {"tertiary", theme::kStay}, {"cancel", theme::kStay},   {"later", theme::kStay},   {"default", theme::kStay},
    {"close", theme::kLeave},   {"remove", theme::kLeave},  {"report", theme::kLeave}, {"help", theme::kBlue},
    {"wine", theme::kWine},     {"plum", theme::kPlum},     {"cream", theme::kCream},  {"brass", theme::kBrass},
    {"stay", theme::kStay},     {"night", theme::kNight},   {"teal", theme::kTeal},
};

const NamedColor* colorOf(std::string_view word) {
  auto found = std::find_if(std::begin(kColors), std::end(kColors), [&](auto& color) { return color.name == word; });
  return found == std::end(kColors) ? nullptr : found;
}

struct NamedState {
  std::string_view name;
  State state;
};
// Words are compared as a whole, so "unselected" is not taken for "selected".
constexpr NamedState kStates[] = {
    {"up", State::Up},           {"over", State::Over},         {"mouseover", State::Over},
    {"down", State::Down},       {"press", State::Down},        {"mousepress", State::Down},
    {"mousedown", State::Down},  {"mousepressed", State::Down}, {"selected", State::Selected},
    {"active", State::Selected}, {"disabled", State::Disabled}, {"unselected", State::Up},
    {"copy", State::Over},
};

// Reads a file of lines with words. '#' begins a comment.
std::vector<std::vector<std::string>> readWords(std::string_view stFile) {
  std::istringstream lines(dataText(stFile));
  std::vector<std::vector<std::string>> result;
  for (std::string line; std::getline(lines, line);) {
    // Only a '#' at the very start of a line begins a comment, so a colour such as "color=#3B5B9D"
    // survives within a rule.
    if (line.starts_with('#')) continue;
    std::istringstream words(line);
    std::vector<std::string> rgword;
    for (std::string word; words >> word;) rgword.push_back(word);
    // Empty lines are dropped, so every row has a first word, and callers may use it unchecked.
    if (!rgword.empty()) result.push_back(std::move(rgword));
  }
  return result;
}

std::string symbolOf(const std::vector<std::string>& words) {
  static const auto& table = *new auto(readWords("symbols.txt"));
  // A row has the symbol first and then the words that call for it. The first fitting row wins,
  // whatever the order of the words in the name. The symbol's own name counts only if the row
  // repeats it.
  for (const auto& row : table) {
    for (std::size_t i = 1; i < row.size(); ++i) {
      if (std::find(words.begin(), words.end(), row[i]) != words.end()) return row[0];
    }
  }
  return {};
}

// Applies one word of a rule. The order of the tests matters: the keys with a meaning of their own
// come before the general "key=value", which would swallow them. A word with no '=' that is not a
// size sets the kind.
void apply(const std::string& token, Look& look) {
  if (char* end; double width = std::strtod(token.c_str(), &end)) {
    if (*end != 'x') throw base::Error("looks.txt: ", token, " is no size");
    look.width = width;
    look.height = std::strtod(end + 1, nullptr);
    // A size clears the edges, so within a rule "slice=" must follow the size, as in "240x80
    // slice=12".
    look.left = look.top = look.right = look.bottom = 0;
  } else if (token.starts_with("slice=")) {
    double edges[4] = {};
    int cedge = std::sscanf(token.c_str(), "slice=%lf,%lf,%lf,%lf", edges, edges + 1, edges + 2, edges + 3);
    // One number stands for all four edges. With two or three, the remaining edges are 0.
    if (cedge == 1) edges[1] = edges[2] = edges[3] = edges[0];
    look.left = edges[0], look.top = edges[1], look.right = edges[2], look.bottom = edges[3];
  } else if (token.starts_with("color=")) {
    const NamedColor* color = colorOf(std::string_view(token).substr(6));
    // A colour is a name from the table or '#' with hexadecimal digits; anything else stops with
    // an error, so a misspelt name is noticed.
    if (!color && token[6] != '#') throw base::Error("looks.txt: there is no ", token);
    look.color = color ? color->color : uint32_t(std::strtoul(token.c_str() + 7, nullptr, 16));
    look.fColor = true;
  } else if (token.starts_with("shows=")) {
    look.stSymbol = token.substr(6);
  } else if (std::size_t isign = token.find('='); isign != token.npos) {
    look.options[token.substr(0, isign)] = token.substr(isign + 1);
  } else {
    look.kind = token;
  }
}

// Applies the rules for textures, or those for armatures. Returns false if none fits.
bool applyRules(Look& look, bool fArmature) {
  static const auto& rules = *new auto(readWords("looks.txt"));
  bool fFound = false;
  for (const auto& rule : rules) {
    // An armature's name contains its skeleton's, so a broad rule for textures might fit it as
    // well and undo what is already set. Hence only rules with a ':' count for armatures.
    if ((fArmature && rule[0].find(':') == std::string::npos) || !fMatches(rule[0], look.name)) continue;
    // The search goes on after a match, so rules add up, and a later one overrides an earlier one
    // word by word.
    for (std::size_t i = 1; i < rule.size(); ++i) apply(rule[i], look);
    fFound = true;
  }
  return fFound;
}

}  // namespace look_cpp

std::vector<std::string> wordsOf(std::string_view text) {
  std::vector<std::string> words(1);
  bool fAfterDigit = false;
  for (char character : base::lowerCase(text)) {
    bool fGap = character == '_' || character == ' ' || character == '-';
    // A new word also begins where digits start or end: "Btn_play2x-over" gives "btn", "play",
    // "2", "x" and "over". Neighbouring gaps leave empty words, which are erased at the end.
    // Capitals do not separate words, since the text is in lower case by now.
    if (fGap || fDigit(character) != fAfterDigit) words.emplace_back();
    if (!fGap) words.back() += character;
    fAfterDigit = fDigit(character);
  }
  std::erase(words, "");
  return words;
}

std::string Look::option(std::string_view key, std::string_view otherwise) const {
  auto found = options.find(key);
  if (found == options.end()) return std::string(otherwise);
  std::string value = found->second;
  // Rules are split at spaces, so a value is written with underscores: "says=BIG_WIN" gives "BIG
  // WIN".
  std::ranges::replace(value, '_', ' ');
  return value;
}

double Look::number(std::string_view key, double otherwise) const {
  auto found = options.find(key);
  // A value that does not begin with a number counts as 0, not as `otherwise`.
  return found == options.end() ? otherwise : std::atof(found->second.c_str());
}

bool Look::has(std::string_view word) const {
  return std::find(words.begin(), words.end(), word) != words.end();
}

double Look::leastSlice() const {
  double least = 1e9;
  for (double edge : {left, top, right, bottom}) {
    // Edges of 0 are not sliced and do not count. Without any edge the result is a quarter of the
    // shorter side, so 20 for 240 by 80.
    if (edge > 0) least = std::min(least, edge);
  }
  return least == 1e9 ? std::min(width, height) / 4 : least;
}

uint32_t Look::lit(uint32_t color) const {
  return state == State::Over ? theme::lighter(color, 0.2) : state == State::Down ? theme::darker(color, 0.2) : color;
}

Look lookOf(std::string_view stTexture) {
  using namespace look_cpp;
  Look look;
  look.name = stTexture;

  std::size_t islash = stTexture.rfind('/');
  // Without a slash `islash` is the highest value, and adding 1 wraps to 0, so the whole name is
  // taken.
  look.words = wordsOf(stTexture.substr(islash + 1));
  for (bool fMore = true; fMore && !look.words.empty();) {
    auto found = std::find_if(std::begin(kStates), std::end(kStates),
                              [&](const NamedState& state) { return state.name == look.words.back(); });
    fMore = found != std::end(kStates);
    if (!fMore) break;
    // Words are taken from the end, and the first state other than `Up` stays: "selected_over"
    // gives `Over`. The other state words are still removed, so that they do not count as a symbol
    // or a colour.
    if (look.state == State::Up) look.state = found->state;
    look.words.pop_back();
  }
  // If a name only says the state, the words are those of its folder.
  if (look.words.empty() && islash != std::string_view::npos) {
    // For "play/up" the words come from "play". State words in the folder's name are kept.
    std::string_view folder = stTexture.substr(0, islash);
    look.words = wordsOf(folder.substr(folder.rfind('/') + 1));
  }

  look.stSymbol = symbolOf(look.words);
  // The order of the table decides, not that of the name: "play_red" is red, since "red" stands
  // before "play".
  for (const NamedColor& color : kColors) {
    if (!look.has(color.name)) continue;
    look.color = color.color;
    look.fColor = true;
    break;
  }
  // The rules come after the guesses in order to override them, and the measuring comes last, when
  // kind and size are settled.
  applyRules(look, false);
  measureByKind(look);
  return look;
}

std::optional<Look> lookOfArmature(const Look& skeleton, std::string_view stArmature) {
  // The copy passes on state, colour, symbol and options. They are not derived again from the
  // armature's words, so only a rule can change them.
  Look look = skeleton;
  look.name = base::text(skeleton.name, ":", stArmature);
  look.words = wordsOf(stArmature);
  if (!look_cpp::applyRules(look, true)) return std::nullopt;
  measureByKind(look);
  return look;
}

std::string titleOf(const std::vector<std::string>& words) {
  std::string title;
  for (std::string word : words) {
    // Changes a copy of the word, and only the letters a to z; in ASCII their capitals are 32
    // lower. "play" and "now" give "Play Now".
    if (word[0] >= 'a' && word[0] <= 'z') word[0] = char(word[0] - 32);
    title += title.empty() ? word : " " + word;
  }
  return title;
}

}  // namespace standin
