/*
 * Works out how large a button becomes and makes the frame that draws it. An explicit length comes
 * first, then the content with its margins, then the style's default, which for a texture style
 * may be the size of the Up texture. Negative lengths mean unset throughout. Builders collect the
 * fields, and finishing one constructs a style, which checks its limits at that moment.
 */
#include "display/buttons/StyleButton.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "display/buttons/Buttonstate.h"
#include "display/texture_assets/ManifestTexture.h"
#include "services/audio/Ksound.h"

namespace display {

namespace styleButton_cpp {

const Ref<services::Ksound>& ksoundStandard() {
  // The sound is made on first use and shared by all styles that keep the default. It is never
  // deleted, so the reference stays valid until the program ends.
  static const auto* ksound = new Ref<services::Ksound>(services::Ksound::mk("i/audio/buttons/standard.mp3"));
  return *ksound;
}

// A negative limit is no limit. For example, 400 with a minimum of 500 gives 500, 200 with a
// maximum of 150 gives 150, and an unset -1 with a minimum of 400 gives 400.
double enforceMinMax(double length, double least, double largest) {
  if (least >= 0 && length < least) return least;
  return largest >= 0 && length > largest ? largest : length;
}

}  // namespace styleButton_cpp

StyleButton::Fields::Fields() : ksoundClick(styleButton_cpp::ksoundStandard()) {}

// The limits apply to a length measured from the content, not to one the caller gives. Width and
// height are settled separately, so one may be given and the other measured.
Ref<Buttonstate> StyleButton::createState(Autocleaner* autocleaner, double width, double height,
                                          const DisplayObject* dobContent) const {
  using styleButton_cpp::enforceMinMax;
  Ref<Buttonstate> frame = createFrame(autocleaner);
  if (width < 0 && dobContent) {
    width = enforceMinMax(dobContent->width() + marginLeft() + marginRight(), widthMin(), widthMax());
  } else if (width < 0) {
    width = widthDefault();
    Assert::check(width > 0, "Specified width and widthDefault cannot both be < 0 and dobContent == null");
  }
  if (height < 0 && dobContent) {
    height = enforceMinMax(dobContent->height() + marginTop() + marginBottom(), heightMin(), heightMax());
  } else if (height < 0) {
    height = heightDefault();
    Assert::check(height > 0, "Specified height and heightDefault cannot both be < 0 and dobContent == null");
  }
  // A length that is still negative after the assertion becomes 0, so the frame never gets a
  // negative size.
  frame->setWidth(std::max(width, 0.));
  frame->setHeight(std::max(height, 0.));
  return frame;
}

// The subclasses call this from their own constructors, because the default lengths are
// overridden: during the base constructor the call would not reach StyleButtonTx's version.
void StyleButton::assertSizing() const {
  auto check = [](double length, double least, double largest, const char* stWhich) {
    Assert::check(least < 0 || largest < 0 || least <= largest, "Minimum ", stWhich, " cannot exceed maximum ",
                  stWhich);
    // An unset default has nothing to compare with the limits.
    if (length < 0) return;
    Assert::check(least < 0 || length >= least, "Default ", stWhich, " cannot be less than the minimum ", stWhich);
    Assert::check(largest < 0 || length <= largest, "Default ", stWhich, " cannot be larger than the maximum ",
                  stWhich);
  };
  check(widthDefault(), widthMin(), widthMax(), "width");
  check(heightDefault(), heightMin(), heightMax(), "height");
}

StyleButtonColors::StyleButtonColors(const Fields& fields) : StyleButton(fields) {
  assertSizing();
}

BuilderStyleButtonColors StyleButtonColors::build() {
  return BuilderStyleButtonColors();
}

BuilderStyleButtonColors StyleButtonColors::clone(const Ref<StyleButton>& style) {
  BuilderStyleButtonColors builder(style->m_fields);
  // The defaults are set to the lengths the source style works out, which may come from its
  // texture. A style sized 200 by 100 by its texture thus keeps that size as a plain rectangle.
  return builder.widthDefault(style->widthDefault()).heightDefault(style->heightDefault());
}

Ref<Buttonstate> StyleButtonColors::createFrame(Autocleaner*) const {
  return make<ButtonstateQuad>(*this);
}

// The builder stays usable after this, so variants can be finished from it one after another.
// Earlier settings remain in force.
Ref<StyleButtonColors> BuilderStyleButtonColors::finish() const {
  return make<StyleButtonColors>(static_cast<const StyleButton::Fields&>(m_fields));
}

StyleButtonTx::StyleButtonTx(const Fields& fields) : StyleButton(fields) {
  assertSizing();
}

BuilderStyleButtonTx StyleButtonTx::build() {
  return BuilderStyleButtonTx();
}

BuilderStyleButtonTx StyleButtonTx::clone(const Ref<StyleButton>& style) {
  BuilderStyleButtonTx builder(style->m_fields);
  // The size is fixed by this: a different Up texture given to the clone doesn't alter it unless
  // the defaults are reset.
  return builder.widthDefault(style->widthDefault()).heightDefault(style->heightDefault());
}

double StyleButtonTx::widthTx() const {
  return ManifestTexture::getWidth(txname().up);
}

double StyleButtonTx::heightTx() const {
  return ManifestTexture::getHeight(txname().up);
}

double StyleButtonTx::widthDefault() const {
  double width = m_fields.widthDefault;
  // Zero counts as unset here, too. Without an Up texture the length stays as it was, and only a
  // minimum can still raise it.
  if (width <= 0 && !txname().up.empty()) width = widthTx();
  return styleButton_cpp::enforceMinMax(width, widthMin(), widthMax());
}

double StyleButtonTx::heightDefault() const {
  double height = m_fields.heightDefault;
  if (height <= 0 && !txname().up.empty()) height = heightTx();
  return styleButton_cpp::enforceMinMax(height, heightMin(), heightMax());
}

Ref<Buttonstate> StyleButtonTx::createFrame(Autocleaner* autocleaner) const {
  // The assertion names the problem in the log, and the frame's constructor then throws, as it
  // can't do without this texture.
  Assert::check(!txname().up.empty(), "txnameUp is not specified");
  if (slice()) return make<ButtonstateSlice>(autocleaner, *this);
  return make<ButtonstateTx>(autocleaner, *this);
}

Ref<StyleButtonTx> BuilderStyleButtonTx::finish() const {
  return make<StyleButtonTx>(static_cast<const StyleButton::Fields&>(m_fields));
}

}  // namespace display
