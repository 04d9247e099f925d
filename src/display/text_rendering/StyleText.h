#pragma once

#include <cstdint>

#include "core/data_structures/Kenum.h"
#include "display/styles/Style.h"
#include "display/text_rendering/Ktypeface.h"

namespace platform {
struct TextFormat;
}

namespace display {

class BuilderStyleText;
class Kalign;
class Numformat;

// What happens to a text that is wider than its box. Only wrapping is built: any other kind is drawn like None or Wrap.
class Ktextfit : public TableRow<Ktextfit> {
 public:
  static const Ktextfit None, Ellipses, Shrink, Scale, Wrap, WrapEllipses, WrapShrink, WrapScale;

  std::string_view name() const { return valueBase(); }
  const bool fWordWrap;

 private:
  Ktextfit(std::string_view name, bool fWordWrap) : TableRow(name), fWordWrap(fWordWrap) {}
};

struct FieldsText {
  const Ktypeface* ktypeface = Ktypeface::Arial;
  double size = 24;
  uint32_t color = 0xFFFFFF;
  double alpha = 1;
  double leading = 0;
  const Kalign* kalignX = nullptr;
  const Kalign* kalignY = nullptr;
  const Ktextfit* ktextfit = Ktextfit::Wrap;
  const Numformat* numformat = nullptr;
  bool fShowAsPassword = false;
  bool fAllCaps = false;

  friend bool operator==(const FieldsText&, const FieldsText&) = default;
};

// How a text looks. A style never changes; a variant is made from a copy:
//
//   KstyleText::BodyLarge->clone().color(0xFFE82E).centerX().finish()
class StyleText : public Style<FieldsText, BuilderStyleText> {
 public:
  using Style::Style;

  const Ktypeface* ktypeface() const { return m_fields.ktypeface; }
  double size() const { return m_fields.size; }  // in design units
  uint32_t color() const { return m_fields.color; }
  double alpha() const { return m_fields.alpha; }
  double leading() const { return m_fields.leading; }  // extra space between lines, in design units
  const Kalign* kalignX() const { return m_fields.kalignX; }
  const Kalign* kalignY() const { return m_fields.kalignY; }
  const Ktextfit* ktextfit() const { return m_fields.ktextfit; }
  const Numformat* numformat() const { return m_fields.numformat; }  // null: plain digits
  bool fShowAsPassword() const { return m_fields.fShowAsPassword; }  // a star for each character
  bool fAllCaps() const { return m_fields.fAllCaps; }

  bool compare(const StyleText* style) const { return m_fields == style->m_fields; }
  // The same format for a text field in window pixels, with `pctScale` pixels to a design unit.
  platform::TextFormat buildVellumTextformat(double pctScale) const;
};

// Makes any number of text styles.
class BuilderStyleText : public StyleBuilder<StyleText, FieldsText> {
 public:
  using Self = BuilderStyleText;

  Self& ktypeface(const Ktypeface* ktypeface) { return m_fields.ktypeface = ktypeface, *this; }
  Self& size(double size) { return m_fields.size = size, *this; }
  Self& color(uint32_t color) { return m_fields.color = color, *this; }
  Self& alpha(double alpha) { return m_fields.alpha = alpha, *this; }
  Self& leading(double leading) { return m_fields.leading = leading, *this; }
  // Null stands for Left, Top and None.
  Self& kalignX(const Kalign* kalign) { return m_fields.kalignX = kalign, *this; }
  Self& kalignY(const Kalign* kalign) { return m_fields.kalignY = kalign, *this; }
  Self& ktextfit(const Ktextfit* ktextfit) { return m_fields.ktextfit = ktextfit, *this; }
  Self& numformat(const Numformat* numformat) { return m_fields.numformat = numformat, *this; }
  Self& fShowAsPassword(bool flag) { return m_fields.fShowAsPassword = flag, *this; }
  Self& fAllCaps(bool flag) { return m_fields.fAllCaps = flag, *this; }
  Self& centerX();
  Self& centerY();
  Self& centerXY() { return centerX().centerY(); }

  Ref<StyleText> finish() const;
};

}  // namespace display
