/*
 * Builds labels that pair an icon with a text or a number, and the SpriteX factories that make
 * them. The base constructor creates the image and the text, and place() then arranges them once;
 * later changes of text, number or colour leave that arrangement alone. The subclasses keep the
 * value they were given and hand the base a plain string. The icon's texture comes from the Txman
 * and goes back to it in onDispose().
 */
#include "display/text_rendering/LabelIcon.h"

#include "display/SpriteX.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"

namespace display {

// The text gets one limit: the box's width when it stands below the icon, the box's height when it
// stands beside it. The limit applies before any shrinking, and -1 leaves a side open.
LabelIconBase::LabelIconBase(Autocleaner* autocleaner, Txman* txman, const std::string& txnameIcon, std::string_view st,
                             const Ref<StyleText>& styleText, const IconLayout& layout)
    : m_txman(txman),
      m_image(txman->createImage(txnameIcon)),
      m_label(make<LabelString>(autocleaner, st, styleText, layout.fVertLayout ? layout.widthLayout : -1,
                                layout.fVertLayout ? -1 : layout.heightLayout, layout.fPreferRasterFont)) {
  place(layout);
}

void LabelIconBase::place(const IconLayout& layout) {
  bool fBoxed = layout.widthLayout >= 0 || layout.heightLayout >= 0;
  // Without a box the parts go straight into the label. With one they go into a container first,
  // so that they can be shrunk as a whole.
  Ref<Container> dobc = fBoxed ? make<Container>() : Ref<Container>(this);
  const Rglayp rglayp{m_image, layout.duIconSpacing, m_label};
  if (layout.fVertLayout) {
    // The list comes first, because the centre line is taken from the size that the parts give
    // dobc. An icon 120 wide above a text box 200 wide ends up at x = 200 / 2 - 60 = 40.
    Layr::listV(Krefpt::Top, 0, rglayp, dobc);
    Layr::alignX(Krefpt::Center, dobc->width() / 2, rglayp);
  } else {
    Layr::listH(Krefpt::Left, 0, rglayp, dobc);
    Layr::alignY(Krefpt::Center, dobc->height() / 2, rglayp);
  }
  if (!fBoxed) return;
  HelperDob::shrinkToFit(dobc, layout.widthLayout, layout.heightLayout);
  addChild(dobc);
  if (layout.widthLayout >= 0) Layr::centerX(layout.widthLayout / 2, dobc);
  if (layout.heightLayout >= 0) Layr::centerY(layout.heightLayout / 2, dobc);
  // The parts move up into the label and take the container's scale with them, so the container
  // can go. In a box 60 high, an icon of 120 keeps the scale 0.5.
  HelperDob::moveToParent(m_image, this);
  HelperDob::moveToParent(m_label, this);
  dobc->removeFromParent(true);
}

void LabelIconBase::onDispose() {
  // The texture is looked up while the image still lives, as the Txman needs it once the image is
  // gone.
  Ref<glaze::Texture> texture = m_image->texture();
  Container::onDispose();
  m_label->dispose();
  m_image->dispose();
  // A texture handle that has ended has disposed its textures already.
  if (!m_txman->fDisposed()) m_txman->destroy(texture);
}

double LabelIconBase::xIcon() const {
  return m_image->x();
}

double LabelIconBase::yIcon() const {
  return m_image->y();
}

double LabelIconBase::widthIcon() const {
  return m_image->width();
}

double LabelIconBase::heightIcon() const {
  return m_image->height();
}

uint32_t LabelIconBase::colorIcon() const {
  return m_image->color();
}

void LabelIconBase::setColorIcon(uint32_t rgb) {
  m_image->setColor(rgb);
}

uint32_t LabelIconBase::colorLabel() const {
  return m_label->styleText()->color();
}

void LabelIconBase::setColorLabel(uint32_t rgb) {
  // The style may be shared with other labels, so a changed copy is set instead. An equal colour
  // is skipped, since even an equal copy would make the text be drawn anew.
  if (rgb != colorLabel()) m_label->setStyleText(m_label->styleText()->clone().color(rgb).finish());
}

LabelIcon::LabelIcon(Autocleaner* autocleaner, Txman* txman, const std::string& txnameIcon, const FString& st,
                     const Ref<StyleText>& styleText, const IconLayout& layout)
    : LabelIconBase(autocleaner, txman, txnameIcon, st.toString(), styleText, layout), m_st(st) {}

void LabelIcon::setSt(const FString& st) {
  m_st = st;
  label().setSt(st.toString());
}

// A number is centred by the height of one line, so that its digits don't move it.
LabelIconNumber::LabelIconNumber(Autocleaner* autocleaner, Txman* txman, const std::string& txnameIcon, double value,
                                 const Ref<StyleText>& styleText, const IconLayout& layout)
    : LabelIconBase(autocleaner, txman, txnameIcon, " ", styleText, layout) {
  // The base has placed the blank by now, and the number takes over its position.
  setValue(value);
}

void LabelIconNumber::setValue(double value) {
  m_value = value;
  label().setSt(LabelNumber::formatNumber(value, label().styleText()));
}

Ref<LabelIcon> SpriteXAbstract::mkLabelIcon(const std::string& txnameIcon, const FString& st,
                                            const Ref<StyleText>& styleText, double widthLayout, double heightLayout,
                                            double duIconSpacing, bool fVertLayout) {
  return make<LabelIcon>(autocleaner(), txman(), txnameIcon, st, styleText,
                         IconLayout{widthLayout, heightLayout, duIconSpacing, fVertLayout});
}

Ref<LabelIcon> SpriteXAbstract::mkLabelIconRS(const std::string& txnameIcon, const FString& st,
                                              const Ref<StyleText>& styleText, double widthLayout, double heightLayout,
                                              double duIconSpacing, bool fVertLayout) {
  return make<LabelIcon>(autocleaner(), txman(), txnameIcon, st, styleText,
                         IconLayout{widthLayout, heightLayout, duIconSpacing, fVertLayout, true});
}

Ref<LabelIconNumber> SpriteXAbstract::mkLabelIconNumber(const std::string& txnameIcon, double value,
                                                        const Ref<StyleText>& styleText, double widthLayout,
                                                        double heightLayout, double duIconSpacing, bool fVertLayout) {
  return make<LabelIconNumber>(autocleaner(), txman(), txnameIcon, value, styleText,
                               IconLayout{widthLayout, heightLayout, duIconSpacing, fVertLayout});
}

Ref<LabelIconNumber> SpriteXAbstract::mkLabelIconNumberRS(const std::string& txnameIcon, double value,
                                                          const Ref<StyleText>& styleText, double widthLayout,
                                                          double heightLayout, double duIconSpacing, bool fVertLayout) {
  return make<LabelIconNumber>(autocleaner(), txman(), txnameIcon, value, styleText,
                               IconLayout{widthLayout, heightLayout, duIconSpacing, fVertLayout, true});
}

}  // namespace display
