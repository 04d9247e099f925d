/*
 * Converts simple markup into plain text and a list of runs, each with a format and the offset in
 * the text where it ends. readHtml() goes through the input once, passing `<` to readElement() and
 * `&` to readEntity(). These move the position only if they succeed; otherwise the character is
 * copied, so broken markup appears as text. A stack of open elements keeps the run from outside
 * each one, which its end tag restores after apply() has changed it.
 */
#include <algorithm>
#include <charconv>

#include "base/Text.h"
#include "platform/text/TextFormat.h"

namespace platform {

namespace htmlText_cpp {

// Limits for markup, since longer elements and deeper nesting aren't written by people, and would only take time.
constexpr std::size_t kMaxElement = 1000, kMaxDepth = 50;

bool fSpace(char character) {
  return character == ' ' || character == '\t' || character == '\n' || character == '\r';
}

// Reads a character entity at `position`, appends its character and moves past it. An unknown one is copied as text.
bool readEntity(std::string_view html, std::size_t& position, std::string& out) {
  struct Entity {
    std::string_view name;
    char32_t character;
  };
  constexpr Entity kEntities[] = {{"amp", '&'},   {"lt", '<'},    {"gt", '>'},    {"quot", '"'},
                                  {"apos", '\''}, {"nbsp", 0xA0}, {"copy", 0xA9}, {"reg", 0xAE}};
  // The semicolon must come within 11 characters after the `&`, so a lone `&` doesn't search the
  // whole text. The longest forms in use, such as `&#x1F600;`, fit.
  std::size_t end = html.substr(0, position + 12).find(';', position);
  if (end == std::string_view::npos) return false;
  std::string_view name = html.substr(position + 1, end - position - 1);
  unsigned character = 0;
  if (name.starts_with('#')) {
    bool fHex = name.size() > 1 && (name[1] == 'x' || name[1] == 'X');
    const char* first = name.data() + (fHex ? 2 : 1);
    const char* last = name.data() + name.size();
    auto [stop, error] = std::from_chars(first, last, character, fHex ? 16 : 10);
    // The digits must fill the whole name: `&#65;` and `&#x41;` give A, while `&#6x;`, `&#;` and
    // zero are refused.
    if (error != std::errc() || stop != last || !character) return false;
  } else {
    auto* entity =
        std::find_if(std::begin(kEntities), std::end(kEntities), [&](auto& known) { return known.name == name; });
    if (entity == std::end(kEntities)) return false;
    character = entity->character;
  }
  appendCharacter(out, character);
  position = end + 1;
  return true;
}

struct Attribute {
  std::string name, value;
};

struct Element {
  std::string name;
  bool fEnd = false, fAlone = false;
  std::vector<Attribute> attributes;
};

// Reads an element at `position` and moves past it. Returns false if there is none.
bool readElement(std::string_view html, std::size_t& position, Element& element) {
  // The cut limits the work for a `<` that is never closed. Offsets stay the same, as the view
  // still begins at the start of the text.
  html = html.substr(0, position + kMaxElement);
  std::size_t at = position + 1;
  // Past the end this gives a zero character, which matches no case below and so ends the reading
  // with false.
  auto now = [&] { return at < html.size() ? html[at] : '\0'; };
  auto skipSpace = [&] {
    while (fSpace(now())) ++at;
  };
  auto readName = [&] {
    std::size_t start = at;
    while (fLetter(now()) || fDigit(now()) || now() == '-' || now() == ':') ++at;
    return lowerCase(html.substr(start, at - start));
  };
  // The caller uses one element for the whole text, so the previous attributes must go.
  element = {};
  if (now() == '/') {
    element.fEnd = true;
    ++at;
  }
  // In "3 < 5" a space follows, so the sign stays text.
  if (!fLetter(now())) return false;
  element.name = readName();
  while (true) {
    skipSpace();
    if (now() == '/') {
      element.fAlone = true;
      ++at;
    } else if (now() == '>') {
      position = at + 1;
      return true;
    } else if (fLetter(now())) {
      Attribute attribute{readName(), {}};
      skipSpace();
      if (now() == '=') {
        ++at;
        skipSpace();
        char quote = now();
        if (quote == '"' || quote == '\'') ++at;
        bool fQuoted = quote == '"' || quote == '\'';
        // A quoted value runs to the same quote and may contain `>`; an unquoted one ends at a
        // space or `>`. Entities are resolved in both, and readEntity() then moves `at` itself.
        while (at < html.size() && (fQuoted ? html[at] != quote : !fSpace(html[at]) && html[at] != '>')) {
          if (html[at] != '&' || !readEntity(html, at, attribute.value)) attribute.value += html[at++];
        }
        // Without its closing quote the whole element is refused.
        if (fQuoted && now() != quote) return false;
        if (fQuoted) ++at;
      }
      element.attributes.push_back(std::move(attribute));
    } else {
      return false;
    }
  }
}

// Reads the number at the start and ignores what follows, so "12px" gives 12. std::from_chars
// doesn't accept a plus sign and leaves the value alone if it fails, so `otherwise` remains.
double number(std::string_view text, double otherwise) {
  double value = otherwise;
  std::from_chars(text.data(), text.data() + text.size(), value);
  return value;
}

// Applies an element's attributes to the format of the text in it.
void apply(const Element& element, TextRun& run, double scale) {
  if (element.name == "b") run.format.style.fBold = true;
  if (element.name == "i") run.format.style.fItalic = true;
  if (element.name == "u") run.format.fUnderline = true;
  for (const auto& [name, value] : element.attributes) {
    if (element.name == "p" && name == "align") {
      std::string align = lowerCase(value);
      run.format.align = align == "center" ? TextAlign::Center : align == "right" ? TextAlign::Right : TextAlign::Left;
    }
    if (element.name != "font") continue;
    if (name == "face") run.format.stFont = value;
    if (name == "color" && value.starts_with('#')) {
      // Colours without `#` are ignored, and unreadable digits leave the present colour. The mask
      // keeps the lowest 24 bits.
      std::from_chars(value.data() + 1, value.data() + value.size(), run.format.color, 16);
      run.format.color &= 0xFFFFFF;
    }
    if (name == "size") {
      // A size with a sign is relative to the present one.
      bool fMore = value.starts_with('+'), fLess = value.starts_with('-');
      // The flag serves as the number of characters to skip. `scale` applies to the number in the
      // markup, not to the present size: at scale 1, "+8" turns 17 into 25, and "-20" stops at 1.
      // Without a number the result is 0 and the size stays.
      double size = number(std::string_view(value).substr(fMore || fLess), 0) * scale;
      if (size > 0)
        run.format.size = std::max(1., fMore ? run.format.size + size : fLess ? run.format.size - size : size);
    }
  }
}

}  // namespace htmlText_cpp

std::string readHtml(std::string_view html, const TextFormat& format, double scale, std::vector<TextRun>& runs) {
  using namespace htmlText_cpp;
  struct Open {
    std::string name;
    // The run as it was before the element began.
    TextRun outside;
  };
  std::vector<Open> open;
  TextRun run{0, format};
  std::string plain;
  // The line break after `</p>` waits until something follows, so the last paragraph leaves no
  // empty line behind.
  bool fParagraphEnded = false;
  runs.clear();

  auto endRun = [&] {
    // No run is added if there is no text since the last one, as between two adjacent tags.
    if (plain.size() == (runs.empty() ? 0 : runs.back().end)) return;
    run.end = plain.size();
    runs.push_back(run);
  };
  auto beginParagraph = [&] {
    // `<p>a</p><p>b</p>` gives "a\nb": the first paragraph finds no text and adds nothing, the
    // second writes the break that was waiting.
    if (fParagraphEnded || (!plain.empty() && plain.back() != '\n')) plain += '\n';
    fParagraphEnded = false;
  };

  Element element;
  for (std::size_t position = 0; position < html.size();) {
    if (html[position] == '<' && readElement(html, position, element)) {
      if (element.name == "br") {
        plain += '\n';
      } else if (element.fEnd) {
        // Searches from the innermost element outwards. In `<b><i>x</b>y` the `</b>` closes both,
        // so y is plain. An end tag without a beginning is dropped.
        auto begin = std::find_if(open.rbegin(), open.rend(), [&](auto& known) { return known.name == element.name; });
        if (begin == open.rend()) continue;
        // The text so far has to be closed off before `run` changes, here and for a new element
        // below.
        endRun();
        run = begin->outside;
        // The base of a reverse iterator points one past its element, hence the -1.
        open.erase(begin.base() - 1, open.end());
        if (element.name == "p") fParagraphEnded = true;
      } else {
        if (element.name == "p") beginParagraph();
        // `<p/>` still begins a paragraph, but such elements and those nested too deeply don't
        // change the format.
        if (element.fAlone || open.size() >= kMaxDepth) continue;
        endRun();
        open.push_back({element.name, run});
        apply(element, run, scale);
      }
      continue;
    }
    // Text directly after `</p>` begins a new line even without a `<p>`.
    if (fParagraphEnded) beginParagraph();
    if (html[position] != '&' || !readEntity(html, position, plain)) plain += html[position++];
  }
  endRun();
  // Gives an empty text one run too, so its format isn't lost.
  if (runs.empty()) runs.push_back({0, format});
  return plain;
}

}  // namespace platform
