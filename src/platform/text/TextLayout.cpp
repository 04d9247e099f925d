/*
 * Turns plain or marked-up text into lines, placed glyphs and underlines, answers questions about
 * carets, and draws the result. setText() and setHtml() store the text and its runs, then layOut()
 * decodes characters, chooses faces, finds directions, shapes glyphs and fills lines, in that
 * order, because each step reads what the one before it stored. Callers count in bytes of the
 * plain text, while the inner steps count in indices of m_characters. The HarfBuzz buffer and the
 * bidirectional arrays are shared by all layouts, so two threads must not lay out text at the same
 * time.
 */
#include "platform/text/TextLayout.h"

#include <fribidi.h>
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include "base/Text.h"
#include "platform/picture/Pixels.h"
#include "platform/text/MarkedLetters.h"

namespace platform {

namespace textLayout_cpp {

// kInvisible is the zero width space. shape() passes it on in place of control characters, so that
// they keep their index but show nothing.
constexpr char32_t kZeroWidthJoiner = 0x200D, kPictureSelector = 0xFE0F, kInvisible = 0x200B;
constexpr int kTabSpaces = 4;

// One buffer serves every call of shape() and is never destroyed. Its old contents must be cleared
// before use.
hb_buffer_t* buffer() {
  static hb_buffer_t* buffer = hb_buffer_create();
  return buffer;
}

bool fLineEnd(char32_t code) {
  return code == '\n' || code == '\r';
}

// The no-break space is left out on purpose: a line must not break after it.
bool fSpace(char32_t code) {
  return code == ' ' || code == '\t';
}

hb_unicode_general_category_t categoryOf(char32_t code) {
  return hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
}

bool fJoins(char32_t code) {
  // The combining marks begin at U+0300, so most Latin text is spared the table lookup.
  if (code < 0x300) return false;
  // The joiner and the skin tones U+1F3FB to U+1F3FF aren't marks by category, so they need a test
  // of their own.
  if (code == kZeroWidthJoiner || (code >= 0xFE00 && code <= 0xFE0F) || (code >= 0x1F3FB && code <= 0x1F3FF))
    return true;
  hb_unicode_general_category_t category = categoryOf(code);
  return category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
         category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK;
}

// The working memory of the Unicode bidirectional algorithm, for texts with right-to-left letters. One text is laid out
// at a time.
struct Bidi {
  std::vector<FriBidiChar> characters;
  std::vector<FriBidiCharType> types;
  std::vector<FriBidiBracketType> brackets;
  // Odd levels run from right to left. reorder() reads them again for each line, so they must
  // outlive findDirections().
  std::vector<FriBidiLevel> levels;
  std::vector<FriBidiStrIndex> order;
} bidi;

bool fLeftwards(char32_t code) {
  // No right-to-left letter comes before the Hebrew block at U+0590, so the comparison saves a
  // lookup.
  return code >= 0x590 && FRIBIDI_IS_RTL(fribidi_get_bidi_type(code));
}

// Chinese and Japanese signs, which stand without spaces. Korean has them.
bool fIdeograph(char32_t code) {
  // Kana and the punctuation from U+3000 are in the first range. The Hangul syllables, from
  // U+AC00, lie between the first two.
  return (code >= 0x2E80 && code < 0xA4D0) || (code >= 0xF900 && code < 0xFB00) || (code >= 0x20000 && code < 0x40000);
}

// A line may end beside an ideograph, unless a bracket or full stop would be left alone.
bool fBreaksBesideIdeograph(char32_t last, char32_t next) {
  if (!fIdeograph(last) && !fIdeograph(next)) return false;
  hb_unicode_general_category_t category = categoryOf(next);
  // In "日本。" a line may end after 日 but not after 本, since the full stop would begin the next
  // line. Nor may it end after an opening 「.
  return categoryOf(last) != HB_UNICODE_GENERAL_CATEGORY_OPEN_PUNCTUATION &&
         category != HB_UNICODE_GENERAL_CATEGORY_CLOSE_PUNCTUATION &&
         category != HB_UNICODE_GENERAL_CATEGORY_OTHER_PUNCTUATION;
}

// Whether a line may be broken between `last` and `next`. "-5" and "555-1234" aren't broken.
bool fBreaks(char32_t before, char32_t last, char32_t next) {
  if (fSpace(last) || fBreaksBesideIdeograph(last, next)) return true;
  // In " -5" the space before the hyphen forbids the break, in "555-1234" the digit after it.
  // "well-known" may be broken after the hyphen.
  return last == '-' && !fSpace(before) && !fSpace(next) && !fDigit(next);
}

// The offset of a mark that is centred above or below a letter, from the letter's origin.
Point placeOfMark(hb_font_t* font, hb_codepoint_t letter, hb_codepoint_t mark, bool fBelow) {
  hb_glyph_extents_t under{}, over{};
  hb_font_get_glyph_extents(font, letter, &under);
  hb_font_get_glyph_extents(font, mark, &over);
  // Lines up the two centres. With a letter of bearing 64 and width 640, and a mark of bearing 0
  // and width 320, x is 64 + 320 - 0 - 160 = 224, or 3.5 pixels.
  double x = under.x_bearing + under.width / 2. - over.x_bearing - over.width / 2.;
  double gap = std::abs(over.height) / 4.;
  // Heights are negative in HarfBuzz: a glyph's extents begin at its top.
  double y = fBelow ? over.y_bearing - (under.y_bearing + under.height) + gap
                    : over.y_bearing + over.height - under.y_bearing - gap;
  // HarfBuzz counts 64 units to a pixel here. Its y grows upwards, but the result grows downwards:
  // a negative y lifts the mark.
  return {x / 64, y / 64};
}

// Asks the face that really shows the character, which may be a substitute. shape() and
// placeGlyphs() must both use this test, or the widths wouldn't fit the glyphs.
bool fFakeBold(const TextFormat& format, const FontFace& face) {
  return format.style.fBold && !face.fHeavy();
}

// NaN fails every comparison and so ends as `low`, where std::clamp would let it through. A size
// of 0.5 becomes 1.
double sound(double value, double low, double high) {
  return value >= low ? std::min(value, high) : low;  // also for NaN
}

}  // namespace textLayout_cpp

void TextLayout::setText(std::string_view text, const TextFormat& format, double widthBox, Wrap wrap) {
  m_text = text;
  m_runs.resize(1);
  m_runs[0].end = text.size();
  m_runs[0].format = format;
  layOut(widthBox, wrap);
}

void TextLayout::setHtml(std::string_view html, const TextFormat& format, double widthBox, Wrap wrap, double scale) {
  // The run ends count bytes of the returned text, not of the markup, and so do all positions
  // given to the caret methods.
  m_text = readHtml(html, format, scale, m_runs);
  layOut(widthBox, wrap);
}

void TextLayout::layOut(double widthBox, Wrap wrap) {
  using textLayout_cpp::fLineEnd;
  m_characters.clear();
  m_shaped.clear();
  m_lines.clear();
  m_glyphs.clear();
  m_rules.clear();
  m_runFaces.clear();
  m_width = m_height = m_leading = 0;
  m_ishaped = 0;
  m_fLeftwards = false;
  for (TextRun& run : m_runs) {
    run.format.size = textLayout_cpp::sound(run.format.size, 1, kMaxFontSize);
    run.format.leading = textLayout_cpp::sound(run.format.leading, -kMaxFontSize, kMaxFontSize);
    run.format.letterSpacing = textLayout_cpp::sound(run.format.letterSpacing, -kMaxFontSize, kMaxFontSize);
    // One face per run, with the same index as in m_runs. An entry is needed for run 0 even if the
    // text is empty.
    m_runFaces.push_back(FontFaces::instance().find(run.format.stFont, run.format.style));
  }
  if (!m_runFaces[0]) {  // the device has no fonts
    // A single line without size lets the caret methods work while m_characters is empty.
    m_lines.push_back({0, m_text.size(), kInset, kInset, 0, 0, kInset});
    return;
  }

  readCharacters();
  chooseFaces();
  // Text without right-to-left letters skips the algorithm and keeps the flags false from
  // readCharacters().
  if (m_fLeftwards) findDirections();
  std::size_t count = m_characters.size(), ifrom = 0;
  for (std::size_t i = 1; i <= count; ++i) {
    // HarfBuzz takes one font and one direction at a time, so a stretch ends where face, run or
    // direction changes. If "ab" and "cd" are in different runs, shape() gets 0 to 2, then 2 to 4.
    if (i < count && m_characters[i].face == m_characters[ifrom].face &&
        m_characters[i].irun == m_characters[ifrom].irun && m_characters[i].fTurned == m_characters[ifrom].fTurned) {
      continue;
    }
    shape(ifrom, i);
    ifrom = i;
  }

  // A box narrower than its two insets leaves a width of 0. endOfLine() still takes at least one
  // character per line then, so the loop below ends.
  double widthMax = wrap == Wrap::Words && widthBox < kUnbounded ? std::max(widthBox - 2 * kInset, 0.) : kUnbounded;
  // `<=` gives a line to empty text and to the end of "a\n": after the line break, iline is 2,
  // equal to the count, and an empty line follows for the caret.
  for (std::size_t iline = 0; iline <= count;) {
    std::size_t iparagraph = iline;
    while (iparagraph < count && !fLineEnd(m_characters[iparagraph].code)) ++iparagraph;
    // The body runs at least once, so an empty paragraph gets its line too.
    do {
      std::size_t iend = endOfLine(iline, iparagraph, widthMax);
      placeLine(iline, iend, widthBox);
      iline = iend;
    } while (iline < iparagraph);
    // A carriage return followed by a line feed is one line break.
    if (iline + 1 < count && m_characters[iline].code == '\r' && m_characters[iline + 1].code == '\n') ++iline;
    ++iline;
  }
  // Empty text has no height although it has a line. The maximum guards against a strongly
  // negative leading, which can move the last line above the first.
  m_height = m_text.empty() ? 0 : std::max(m_lines.back().y + m_lines.back().height - kInset, 0.);
}

void TextLayout::readCharacters() {
  std::size_t irun = 0;
  for (std::size_t position = 0; position < m_text.size();) {
    while (irun + 1 < m_runs.size() && position >= m_runs[irun].end) ++irun;
    // nextCharacter() moves `position` on, so the start must be kept before the call. With runs
    // that end at 3 and 5, byte 3 already belongs to the second.
    auto begin = uint32_t(position);
    char32_t code = nextCharacter(m_text, position);
    m_characters.push_back({code, begin, uint32_t(irun), 0, 0, nullptr, false, false, false, false});
    m_fLeftwards |= textLayout_cpp::fLeftwards(code);
  }
}

bool TextLayout::fJoined(char32_t before, char32_t character) {
  // The joiner ties both neighbours: it joins the character before it, and the next one joins the
  // joiner. So an emoji made of several parts counts as one character for the caret, but a mark
  // after a line break stands alone.
  return !textLayout_cpp::fLineEnd(before) &&
         (textLayout_cpp::fJoins(character) || before == textLayout_cpp::kZeroWidthJoiner);
}

void TextLayout::chooseFaces() {
  for (std::size_t i = 0; i < m_characters.size(); ++i) {
    Character& character = m_characters[i];
    const Character* before = i ? &m_characters[i - 1] : nullptr;
    const FontFace* wanted = m_runFaces[character.irun];
    character.fJoined = before && fJoined(before->code, character.code);
    if (character.fJoined) {
      // The character before has its face already, as the loop runs forwards. Sharing it lets
      // shape() see a letter and its mark together.
      character.face = before->face;
    } else if (character.code < ' ') {
      // Control characters show nothing, so a substitute face would only split the stretch.
      character.face = wanted;
    } else {
      // U+2764 alone is a text sign. Followed by U+FE0F it asks for a picture.
      bool fPicture = character.code >= 0x1F000 ||
                      (i + 1 < m_characters.size() && m_characters[i + 1].code == textLayout_cpp::kPictureSelector);
      character.face =
          FontFaces::instance().findFor(character.code, wanted, m_runs[character.irun].format.style, fPicture);
    }
  }
}

// A paragraph has the direction of its first letter with a direction.
void TextLayout::findDirections() {
  // The names are bound by position, so they must keep the order of the fields in Bidi.
  auto& [characters, types, brackets, levels, order] = textLayout_cpp::bidi;
  std::size_t count = m_characters.size();
  characters.resize(count);
  types.resize(count);
  brackets.resize(count);
  // Level 0 means left to right. It stays in place if the algorithm fails below, and reorder() can
  // still read it.
  levels.assign(count, 0);
  order.resize(count);
  for (std::size_t i = 0; i < count; ++i) characters[i] = m_characters[i].code;
  fribidi_get_bidi_types(characters.data(), FriBidiStrIndex(count), types.data());
  fribidi_get_bracket_types(characters.data(), FriBidiStrIndex(count), types.data(), brackets.data());
  for (std::size_t ifrom = 0, ito = 0; ifrom < count; ifrom = ito) {
    while (ito < count && !textLayout_cpp::fLineEnd(characters[ito++])) continue;
    // The neutral direction lets FriBidi choose from the letters, and the call writes its choice
    // back here.
    FriBidiParType direction = FRIBIDI_PAR_ON;
    if (!fribidi_get_par_embedding_levels_ex(&types[ifrom], &brackets[ifrom], FriBidiStrIndex(ito - ifrom), &direction,
                                             &levels[ifrom])) {
      return;  // out of memory: the letters keep the order in which they were written
    }
    for (std::size_t i = ifrom; i < ito; ++i) {
      // A number within Hebrew text has level 2: it isn't turned itself, though its paragraph is.
      m_characters[i].fTurned = FRIBIDI_LEVEL_IS_RTL(levels[i]);
      m_characters[i].fParagraphTurned = FRIBIDI_IS_RTL(direction);
    }
  }
}

// Converts characters with the same font, format and direction to glyphs, in the order of the characters.
void TextLayout::shape(std::size_t ifrom, std::size_t ito) {
  const TextFormat& format = m_runs[m_characters[ifrom].irun].format;
  const FontFace& face = *m_characters[ifrom].face;
  hb_buffer_t* buffer = textLayout_cpp::buffer();
  // Clearing also resets the content type, which hb_buffer_add() doesn't set, so it is set again
  // next.
  hb_buffer_clear_contents(buffer);
  hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
  std::vector<hb_feature_t> features;
  // The range counts clusters, which are indices of m_characters here, and excludes its end.
  auto joinNoLetters = [&](unsigned ifrom, unsigned ito) {
    for (hb_tag_t tag : {HB_TAG('l', 'i', 'g', 'a'), HB_TAG('c', 'l', 'i', 'g')})
      features.push_back({tag, 0, ifrom, ito});
  };
  for (std::size_t i = ifrom; i < ito; ++i) {
    char32_t code = m_characters[i].code;
    if (code < ' ' || code == 0x7F) code = code == '\t' ? U' ' : textLayout_cpp::kInvisible;
    const MarkedLetter* marked = markedLetter(face, code);
    // The cluster is the index in the whole text, so each glyph leads straight back to its
    // character. A mark added below shares the index of its letter.
    hb_buffer_add(buffer, marked ? marked->plain : code, unsigned(i));
    if (!marked) continue;
    hb_buffer_add(buffer, marked->mark, unsigned(i));
    if (i > ifrom) joinNoLetters(unsigned(i - 1), unsigned(i));  // a mark needs a letter of its own
  }
  bool fLeftwards = m_characters[ifrom].fTurned;
  hb_buffer_set_direction(buffer, fLeftwards ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  // Fills in script and language. The direction is already set and isn't guessed again.
  hb_buffer_guess_segment_properties(buffer);
  if (!format.fKerning) features.push_back({HB_TAG('k', 'e', 'r', 'n'), 0, 0, unsigned(-1)});
  // Space can't be added inside a ligature, so spaced text does without them.
  if (format.letterSpacing != 0) joinNoLetters(0, unsigned(-1));
  hb_shape(face.shaper(format.size), buffer, features.data(), unsigned(features.size()));
  // HarfBuzz returns right-to-left glyphs in visual order. placeGlyphs() needs them with rising
  // character indices, so the clusters are turned round.
  if (fLeftwards) hb_buffer_reverse_clusters(buffer);

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  double widthBold = textLayout_cpp::fFakeBold(format, face) ? fakeBoldWidth(format.size) : 0;
  for (unsigned i = 0; i < count; ++i) {
    unsigned icharacter = infos[i].cluster;
    Character& character = m_characters[icharacter];
    double advance = places[i].x_advance / 64.;
    float dx = float(places[i].x_offset / 64.), dy = float(-places[i].y_offset / 64.);
    // fCluster was set by the character's first glyph, so this one is the mark and the glyph
    // before it is the letter.
    if (const MarkedLetter* marked = markedLetter(face, character.code); marked && character.fCluster) {
      Point place = textLayout_cpp::placeOfMark(face.shaper(format.size), infos[i - 1].codepoint, infos[i].codepoint,
                                                marked->fBelow);
      // The pen has already passed the letter. If the letter is 10 wide and the mark belongs at 3,
      // dx is -7.
      dx = float(place.x) - m_shaped.back().advance, dy = float(place.y);
      advance = 0;
    }
    // A tab is four spaces wide wherever it stands. There are no tab stops.
    if (character.code == '\t') advance *= textLayout_cpp::kTabSpaces;
    // Glyphs that don't move the pen, such as combining marks, get no extra width.
    if (advance > 0) advance += widthBold;
    // The spacing is added once per cluster, after its last glyph.
    if (i + 1 == count || infos[i + 1].cluster != icharacter) advance += format.letterSpacing;
    m_shaped.push_back({icharacter, infos[i].codepoint, dx, dy, float(advance)});
    character.advance += float(advance);
    character.fCluster = true;
  }
  // The width of a ligature is divided among its letters.
  for (std::size_t i = ifrom; i < ito;) {
    std::size_t inext = i + 1, cshare = 1;
    // Characters without fCluster belong to the cluster before them. Joined marks don't count as
    // letters, so "e" with a combining accent isn't divided.
    for (; inext < ito && !m_characters[inext].fCluster; ++inext) cshare += !m_characters[inext].fJoined;
    if (cshare > 1) {
      // An "ffi" ligature 15 wide gives each letter 5, so the caret can stand between them.
      float share = m_characters[i].advance / float(cshare);
      m_characters[i].advance = share;
      for (std::size_t j = i + 1; j < inext; ++j) m_characters[j].advance = m_characters[j].fJoined ? 0 : share;
    }
    i = inext;
  }
}

// Finds the end of a line: after a space or a hyphen, or within a word that is longer than the line. Spaces at the end
// may exceed the width.
std::size_t TextLayout::endOfLine(std::size_t ifrom, std::size_t ito, double widthMax) const {
  if (widthMax >= kUnbounded) return ito;
  double width = 0;
  // While ibreak equals ifrom, no place for a break has been found.
  std::size_t ibreak = ifrom;
  for (std::size_t i = ifrom; i < ito; ++i) {
    const Character& character = m_characters[i];
    // The start of a line counts as a space before it, so a hyphen there isn't parted from its
    // word.
    if (i > ifrom && textLayout_cpp::fBreaks(i > ifrom + 1 ? m_characters[i - 2].code : ' ', m_characters[i - 1].code,
                                             character.code)) {
      ibreak = i;
    }
    width += character.advance;
    // With letters and spaces 10 wide and a limit of 45, "abc def" reaches 40 with the space and
    // 50 with "d". The break was noted at index 4, so "def" goes to the next line.
    if (width <= widthMax || textLayout_cpp::fSpace(character.code)) continue;
    if (ibreak > ifrom) return ibreak;
    // Goes back to the start of the cluster, so that no ligature or marked letter is cut in two.
    std::size_t iend = i;
    while (iend > ifrom && !m_characters[iend].fCluster) --iend;
    if (iend > ifrom) return iend;
    // Even the first cluster is too wide. It is taken whole, since returning ifrom would keep
    // layOut() on the same line forever.
    for (iend = i + 1; iend < ito && !m_characters[iend].fCluster;) ++iend;
    return iend;
  }
  return ito;
}

void TextLayout::placeLine(std::size_t ifrom, std::size_t ito, double widthBox) {
  // An empty line has the height of the text around it.
  std::size_t ifirst = std::min(ifrom, m_characters.size() - 1);
  std::size_t irun = m_characters.empty() ? 0 : m_characters[ifirst].irun;
  std::size_t irunLast = ito > ifrom ? m_characters[ito - 1].irun : irun;
  TextAlign align = m_runs[irun].format.align;
  double ascent = 0, descent = 0, leading = 0;
  // The line is as high as its largest run needs, and takes the leading of its last run. The
  // heights come from the faces of the runs, so a substitute face for a single sign doesn't change
  // the line.
  for (; irun <= irunLast; ++irun) {
    const TextFormat& format = m_runs[irun].format;
    ascent = std::max(ascent, std::ceil(m_runFaces[irun]->ascent() * format.size));
    descent = std::max(descent, std::ceil(m_runFaces[irun]->descent() * format.size));
    leading = format.leading;
  }

  double width = 0, widthWithoutSpaces = 0;
  for (std::size_t i = ifrom; i < ito; ++i) {
    m_characters[i].x = float(width);
    width += m_characters[i].advance;
    if (!textLayout_cpp::fSpace(m_characters[i].code)) widthWithoutSpaces = width;
  }
  bool fWrapped = ito < m_characters.size() && !textLayout_cpp::fLineEnd(m_characters[ito].code);
  std::size_t iend = ito;
  // Spaces at a wrapped end would shift centred and right-aligned text. At the end of a paragraph
  // they count, so that the caret moves when one is typed.
  if (fWrapped) {
    width = widthWithoutSpaces;
    while (iend > ifrom && textLayout_cpp::fSpace(m_characters[iend - 1].code)) --iend;
  }

  TextLine line;
  line.fLeftwards = ifrom < m_characters.size() && m_characters[ifrom].fParagraphTurned;
  // Must come before line.x is added further down, because reorder() writes x from 0 again.
  if (m_fLeftwards) reorder(ifrom, iend, line.fLeftwards);
  line.begin = ifrom < m_characters.size() ? m_characters[ifrom].position : m_text.size();
  line.end = ito < m_characters.size() ? m_characters[ito].position : m_text.size();
  line.x = kInset;
  double room = widthBox - 2 * kInset - width;
  // With 30 pixels to spare, a centred line moves by 15 and a right-aligned one by 30. A line
  // wider than the box stays at the left inset.
  if (widthBox < kUnbounded && room > 0 && align != TextAlign::Left) {
    line.x += align == TextAlign::Center ? room / 2 : room;
  }
  // m_leading is still that of the line above. It is replaced just after, so no leading follows
  // the last line.
  line.y = m_lines.empty() ? kInset : m_lines.back().y + m_lines.back().height + m_leading;
  line.width = width;
  line.height = ascent + descent;
  line.baseline = line.y + ascent;
  m_leading = leading;
  m_width = std::max(m_width, width);
  for (std::size_t i = ifrom; i < ito; ++i) m_characters[i].x += float(line.x);
  m_lines.push_back(line);

  placeGlyphs(ito, line.baseline);
  // The glyphs of a line begin where those of the line before ended.
  m_lines.back().endGlyph = m_glyphs.size();
  addRules(ifrom, ito, line.baseline);
}

// Puts the characters of a line into visual order (from left to right).
void TextLayout::reorder(std::size_t ifrom, std::size_t ito, bool fLeftwards) {
  auto& [characters, types, brackets, levels, order] = textLayout_cpp::bidi;
  // An empty last line starts past the end of the arrays, where no element may be addressed.
  if (ifrom == ito) return;
  // The entries start as indices of the whole text, so after the call they still point into
  // m_characters.
  std::iota(&order[ifrom], &order[ifrom] + (ito - ifrom), FriBidiStrIndex(ifrom));
  if (!fribidi_reorder_line(0, &types[ifrom], FriBidiStrIndex(ito - ifrom), 0,
                            fLeftwards ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_LTR, &levels[ifrom], nullptr, &order[ifrom])) {
    return;
  }
  double x = 0;
  for (std::size_t i = ifrom; i < ito; ++i) {
    // For "abc" and three Hebrew letters, each 10 wide, the order is 0 1 2 5 4 3: the last letter
    // gets x 30 and the first Hebrew one 50.
    Character& character = m_characters[std::size_t(order[i])];
    character.x = float(x);
    x += character.advance;
  }
}

void TextLayout::placeGlyphs(std::size_t ito, double baseline) {
  // No glyph has this index, so the first one counts as a new cluster. m_ishaped carries on from
  // the line before, so lines must be placed from top to bottom.
  std::size_t icluster = m_characters.size();
  for (double x = 0; m_ishaped < m_shaped.size() && m_shaped[m_ishaped].icharacter < ito; ++m_ishaped) {
    const Shaped& shaped = m_shaped[m_ishaped];
    const Character& character = m_characters[shaped.icharacter];
    if (std::exchange(icluster, shaped.icharacter) != shaped.icharacter) {
      // In right-to-left text, the last letter of a ligature is the leftmost.
      std::size_t ileft = icluster;
      while (character.fTurned && ileft + 1 < ito && !m_characters[ileft + 1].fCluster) ++ileft;
      // Each cluster starts at the place of its character, which reorder() may have changed.
      // Within the cluster, the advances move x.
      x = m_characters[ileft].x;
    }
    // Spaces and control characters get no glyph, but their advance still counts.
    if (character.code > ' ' && character.code != 0xA0) {
      const TextFormat& format = m_runs[character.irun].format;
      PlacedGlyph placed;
      // A slant is asked for only if the face isn't italic itself. placed.x is filled in by this
      // call.
      placed.key =
          glyphKey(*character.face, format.size, shaped.iglyph, textLayout_cpp::fFakeBold(format, *character.face),
                   format.style.fItalic && !character.face->style().fItalic, x + shaped.dx, placed.x);
      placed.y = int(std::lround(baseline + shaped.dy));
      placed.color = format.color;
      m_glyphs.push_back(placed);
    }
    x += shaped.advance;
  }
}

void TextLayout::addRules(std::size_t ifrom, std::size_t ito, double baseline) {
  for (std::size_t i = ifrom; i < ito;) {
    std::size_t irun = m_characters[i].irun, iend = i;
    while (iend < ito && m_characters[iend].irun == irun) ++iend;
    const TextFormat& format = m_runs[irun].format;
    if (format.fUnderline) {
      double left = kUnbounded, right = 0;
      for (std::size_t j = i; j < iend; ++j) {
        // Takes the outermost edges, as the first character of a run needn't be the leftmost in
        // mixed directions.
        left = std::min(left, std::floor(double(m_characters[j].x)));
        right = std::max(right, std::ceil(double(m_characters[j].x + m_characters[j].advance)));
      }
      // At a thickness of 0.05, size 12 gives 0.6, rounded to 1, and size 40 gives 2. Small text
      // keeps a visible line.
      double thickness = std::max(1., std::round(m_runFaces[irun]->underlineThickness() * format.size));
      double top = std::round(baseline + std::max(m_runFaces[irun]->underlineTop() * format.size, 1.));
      m_rules.push_back({{left, top, right - left, thickness}, format.color});
    }
    i = iend;
  }
}

std::size_t TextLayout::indexOf(std::size_t position) const {
  auto after = std::upper_bound(m_characters.begin(), m_characters.end(), position,
                                [](std::size_t wanted, const Character& known) { return wanted < known.position; });
  // A byte inside a character gives that character: in "aé", bytes 1 and 2 both give index 1. The
  // end of the text gives the count, which is no valid index.
  if (position >= m_text.size() || after == m_characters.begin()) return m_characters.size();
  return std::size_t(after - m_characters.begin()) - 1;
}

const TextLine& TextLayout::lineAt(double y) const {
  for (const TextLine& line : m_lines) {
    // A point above the text gives the first line, and one in the leading between two lines gives
    // the lower.
    if (y < line.y + line.height) return line;
  }
  return m_lines.back();
}

Rect TextLayout::characterBounds(std::size_t character) const {
  if (m_lines.empty()) return {};
  std::size_t index = indexOf(character);
  std::size_t position = index < m_characters.size() ? m_characters[index].position : m_text.size();
  auto after = std::upper_bound(m_lines.begin(), m_lines.end(), position,
                                [](std::size_t wanted, const TextLine& known) { return wanted < known.begin; });
  const TextLine& line = after == m_lines.begin() ? *after : *(after - 1);
  // A line break or the end of the text has no width. Returning here also keeps the count from
  // being used as an index below.
  if (position >= line.end) return {line.fLeftwards ? line.x : line.x + line.width, line.y, 0, line.height};
  return {m_characters[index].x, line.y, m_characters[index].advance, line.height};
}

Rect TextLayout::caretBounds(std::size_t character) const {
  Rect bounds = characterBounds(character);
  std::size_t index = indexOf(character);
  // Right-to-left text is read from the right edge of a letter, so the caret before it stands
  // there.
  if (index < m_characters.size() && m_characters[index].fTurned) bounds.x = bounds.right();
  bounds.width = 0;
  return bounds;
}

std::size_t TextLayout::caretAt(Point point) const {
  if (m_lines.empty()) return 0;
  const TextLine& line = lineAt(point.y);
  std::size_t ibegin = indexOf(line.begin), iend = indexOf(line.end), itapped = iend, ilast = iend;
  double distance = kUnbounded;
  for (std::size_t i = ibegin; i < iend; ++i) {
    if (m_characters[i].fJoined) continue;
    ilast = i;
    double middle = m_characters[i].x + m_characters[i].advance / 2;
    // Negative inside a character. For one from 10 to 20, x = 13 gives -3, while its neighbour
    // from 20 to 30 gives 7.
    double beside = std::abs(point.x - middle) - m_characters[i].advance / 2;
    if (beside < distance) distance = beside, itapped = i;
  }
  // Beside a line, a click means its beginning or its end, whichever letters are there.
  bool fEnd = line.fLeftwards ? point.x < line.x : point.x >= line.x + line.width;
  if (line.fLeftwards && point.x >= line.x + line.width) return line.begin;
  if (!fEnd && itapped < iend) {
    const Character& tapped = m_characters[itapped];
    // The left half of a letter means the place before it, and in right-to-left text the right
    // half does. Otherwise the caret goes behind it, past its joined marks.
    if ((point.x < tapped.x + tapped.advance / 2) != tapped.fTurned) return tapped.position;
    do ++itapped;
    while (itapped < iend && m_characters[itapped].fJoined);
    if (itapped < iend) return m_characters[itapped].position;
  }
  // After a wrapped line, the same position is the beginning of the next line, so the caret stays before the last
  // character.
  bool fWrapped = iend < m_characters.size() && !textLayout_cpp::fLineEnd(m_characters[iend].code);
  return fWrapped && ilast < iend ? m_characters[ilast].position : line.end;
}

void TextLayout::draw(Picture& picture, int x, int y) const {
  if (picture.fEmpty()) return;
  uint32_t* pixels = picture.pixelsForWriting();
  int width = picture.width(), height = picture.height();
  for (const PlacedGlyph& placed : m_glyphs) {
    const Glyph& letter = glyph(placed.key);
    // 64 bits keep the sums from overflowing for text far outside the picture.
    int64_t left = int64_t(x) + placed.x + letter.left, top = int64_t(y) + placed.y + letter.top;
    // Cuts the glyph to the picture. If 10 wide at left = -3, it is drawn from column 3; at 95 in
    // a picture 100 wide, up to column 5. Wholly outside, the range is empty.
    int ifrom = int(std::clamp<int64_t>(-left, 0, letter.width)),
        ito = int(std::clamp<int64_t>(width - left, 0, letter.width));
    int jfrom = int(std::clamp<int64_t>(-top, 0, letter.height)),
        jto = int(std::clamp<int64_t>(height - top, 0, letter.height));
    uint32_t color = 0xFF000000 | placed.color;
    for (int j = jfrom; j < jto && ifrom < ito; ++j) {
      uint32_t* out = pixels + (top + j) * width + (left + ifrom);
      std::size_t from = std::size_t(j) * std::size_t(letter.width) + std::size_t(ifrom);
      int count = ito - ifrom;
      // Coloured glyphs bring their own pixels, so the colour of the text doesn't affect them.
      if (letter.fColored()) {
        const uint32_t* in = letter.colored.pixels() + from;
        for (int i = 0; i < count; ++i) out[i] = over(in[i], out[i]);
      } else {
        const uint8_t* coverage = letter.coverage.data() + from;
        for (int i = 0; i < count; ++i) {
          if (coverage[i]) out[i] = over(scalePixel(color, coverage[i]), out[i]);
        }
      }
    }
  }
  // Drawn last, so an underline covers the letters that reach below it.
  for (const Rule& rule : m_rules) picture.fill(rule.rect.moved(x, y), 0xFF000000 | rule.color);
}

}  // namespace platform
