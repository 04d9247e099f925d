/*
 * Builds buttons whose content is an icon, alone or beside a text or number. Each constructor
 * makes a Txman and then the widget that draws from it, and hands both as one Picture to
 * ButtonWithPicture, which passes the widget to Button as content and keeps the pair for disposal.
 * Labels get their box and spacing from layout(), so the style's margins and scaling apply before
 * the label is made. Later changes to a text or icon colour go straight to the label in m_picture.
 */
#include "display/buttons/ButtonIcon.h"

#include "core/debugging/Output.h"
#include "display/SpriteX.h"
#include "display/text_rendering/LabelIcon.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"

namespace display {

namespace buttonIcon_cpp {

// The content is laid out in the button's size only where the style scales it to fit.
IconLayout layout(const StyleButton& style, double width, double height, bool fPreferRasterFont) {
  // Checked here because both label constructors go on to use styleText. ButtonIcon never calls
  // this, so an icon alone needs no text style.
  Assert::check(bool(style.styleText()), "StyleButton.styleText must be specified for buttons containing text.");
  IconLayout layout{.duIconSpacing = style.duIconSpacing(),
                    .fVertLayout = style.fVertLayout(),
                    .fPreferRasterFont = fPreferRasterFont};
  if (!style.fScaleContentToFit()) return layout;
  // The margins come off because the label fills only the space inside them: a width of 200 with
  // margins of 20 and 30 leaves 150. A negative width or height is skipped, and the layout keeps
  // its default for that side.
  if (width >= 0) layout.widthLayout = width - style.marginLeft() - style.marginRight();
  if (height >= 0) layout.heightLayout = height - style.marginTop() - style.marginBottom();
  return layout;
}

}  // namespace buttonIcon_cpp

ButtonWithPicture::ButtonWithPicture(Autocleaner* autocleaner, const Ref<StyleButton>& style, const Picture& picture,
                                     double width, double height, const Clicked& functionClick)
    : Button(autocleaner, style, picture.dob, width, height, functionClick), m_picture(picture) {}

// The button made both the widget and its Txman, so it disposes them itself. It goes through
// m_picture rather than dobContent(), since another content may be shown by then. The Txman goes
// last, after the widget that draws from it.
void ButtonWithPicture::onDispose() {
  Button::onDispose();
  m_picture.dob->dispose();
  m_picture.txman->dispose();
}

ButtonIcon::ButtonIcon(Autocleaner* autocleaner, const Ref<StyleButton>& style, const std::string& txnameIcon,
                       double width, double height, const Clicked& functionClick)
    : ButtonWithPicture(
          autocleaner, style,
          [&]() -> Picture {
            Ref<Txman> txman = make<Txman>(autocleaner);
            return {txman, txman->createImage(txnameIcon)};
          }(),
          width, height, functionClick) {}

ButtonIconText::ButtonIconText(Autocleaner* autocleaner, const Ref<StyleButton>& style, const std::string& txnameIcon,
                               const FString& st, double width, double height, const Clicked& functionClick,
                               bool fPreferRasterFont)
    : ButtonWithPicture(
          autocleaner, style,
          [&]() -> Picture {
            Ref<Txman> txman = make<Txman>(autocleaner);
            // The label gets the same width and height as the button, but through layout(), which
            // takes off the margins or ignores the size when the style doesn't scale content.
            return {txman, make<LabelIcon>(autocleaner, txman.get(), txnameIcon, st, style->styleText(),
                                           buttonIcon_cpp::layout(*style, width, height, fPreferRasterFont))};
          }(),
          width, height, functionClick) {}

// The cast is unchecked and holds because this class's constructor puts a LabelIcon into
// m_picture. It finds the label even while setContentForState shows something else.
LabelIcon& ButtonIconText::label() const {
  return static_cast<LabelIcon&>(*m_picture.dob);
}

const FString& ButtonIconText::st() const {
  return label().st();
}

// A new text can change the label's size, so the content must be placed again. Button's
// layoutContent takes the hover zoom off meanwhile, so this may be called while the mouse is over
// the button.
void ButtonIconText::setSt(const FString& st) {
  label().setSt(st);
  layoutContent();
}

uint32_t ButtonIconText::colorIcon() const {
  return label().colorIcon();
}

// A colour doesn't change the size, so no new layout is needed.
void ButtonIconText::setColorIcon(uint32_t rgb) {
  label().setColorIcon(rgb);
}

// Follows the same path as ButtonIconText, but m_picture holds a LabelIconNumber, which is given
// the number itself and not a finished text.
ButtonIconNumber::ButtonIconNumber(Autocleaner* autocleaner, const Ref<StyleButton>& style,
                                   const std::string& txnameIcon, double value, double width, double height,
                                   const Clicked& functionClick, bool fPreferRasterFont)
    : ButtonWithPicture(
          autocleaner, style,
          [&]() -> Picture {
            Ref<Txman> txman = make<Txman>(autocleaner);
            return {txman, make<LabelIconNumber>(autocleaner, txman.get(), txnameIcon, value, style->styleText(),
                                                 buttonIcon_cpp::layout(*style, width, height, fPreferRasterFont))};
          }(),
          width, height, functionClick) {}

Ref<ButtonIcon> SpriteXAbstract::mkButtonIcon(const Ref<StyleButton>& style, const std::string& txnameIcon,
                                              double width, double height, const Clicked& functionClick) {
  return make<ButtonIcon>(autocleaner(), style, txnameIcon, width, height, functionClick);
}

Ref<ButtonIconText> SpriteXAbstract::mkButtonIconText(const Ref<StyleButton>& style, const std::string& txnameIcon,
                                                      const FString& st, double width, double height,
                                                      const Clicked& functionClick) {
  return make<ButtonIconText>(autocleaner(), style, txnameIcon, st, width, height, functionClick);
}

Ref<ButtonIconText> SpriteXAbstract::mkButtonIconTextRS(const Ref<StyleButton>& style, const std::string& txnameIcon,
                                                        const FString& st, double width, double height,
                                                        const Clicked& functionClick) {
  // The last argument is fPreferRasterFont, which layout() copies into the label's IconLayout.
  return make<ButtonIconText>(autocleaner(), style, txnameIcon, st, width, height, functionClick, true);
}

Ref<ButtonIconNumber> SpriteXAbstract::mkButtonIconNumber(const Ref<StyleButton>& style, const std::string& txnameIcon,
                                                          double value, double width, double height,
                                                          const Clicked& functionClick) {
  return make<ButtonIconNumber>(autocleaner(), style, txnameIcon, value, width, height, functionClick);
}

Ref<ButtonIconNumber> SpriteXAbstract::mkButtonIconNumberRS(const Ref<StyleButton>& style,
                                                            const std::string& txnameIcon, double value, double width,
                                                            double height, const Clicked& functionClick) {
  return make<ButtonIconNumber>(autocleaner(), style, txnameIcon, value, width, height, functionClick, true);
}

}  // namespace display
