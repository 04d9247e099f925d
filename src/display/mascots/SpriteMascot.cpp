/*
 * Draws mascots and their speech bubbles, each placed so that one point of its texture falls on
 * the sprite's origin: the mouth for a mascot, the tail's tip for a bubble. That is why
 * `setSpeech` can place a bubble simply by its distance from the mouth. Both sprites make their
 * textures through the txman in the constructor and give them back in `onDispose`.
 */
#include "display/mascots/SpriteMascot.h"

#include "core/debugging/Output.h"
#include "display/layout/Layr.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"

namespace display {

BuilderStyleSpeechbubble& BuilderStyleSpeechbubble::margins(double left, double top, double right, double bottom) {
  m_fields.marginLeft = left, m_fields.marginTop = top, m_fields.marginRight = right, m_fields.marginBottom = bottom;
  return *this;
}

namespace spriteMascot_cpp {

// `constinit` rules out dynamic initialization, so these rows don't depend on the order in which
// source files set up their globals.
constinit const StyleRow<StyleSpeechbubble> kBubble{[] {
  return StyleSpeechbubble::build()
      .txnameBubble("shared/ui/dialogs/speechbubble/body")
      .sliceBubble(Slice9(50, 50, 50, 50))
      .txnameTailBottom("shared/ui/dialogs/speechbubble/tailbottom")
      .styleText(KstyleText::T2->clone().color(0).finish())
      .xyTailBottom(0, 110)
      .margins(20, 20, 20, 20)
      .dxDropshadow(11)
      .dyDropshadow(15)
      .pctTailPosition(1 / 3.)
      .finish();
}};

Ref<StyleMascot> figure(const char* txname, double xMouth, double yMouth) {
  return StyleMascot::build().txname(txname).xyMouth(xMouth, yMouth).styleSpeechbubble(kBubble).finish();
}

// The length that the margins leave for the text. Throws when they leave none.
double room(double length, double margins, const char* stWhich) {
  // A negative length means that the text decides, and is passed on as -1. Otherwise the margins
  // come off: 550 with margins of 20 on both sides leaves 510.
  if (length < 0) return -1;
  Assert::check(length > margins, "The input ", stWhich, " does not have enough room when factoring in the margins");
  return length > margins ? length - margins : -1;
}

}  // namespace spriteMascot_cpp

#define FIGURE(name, ...)                                    \
  constinit const StyleRow<StyleMascot> KstyleMascot::name { \
    [] { return spriteMascot_cpp::figure(__VA_ARGS__); }     \
  }
FIGURE(Pellora, "shared/mascots/pellora_002", 190, 455);
FIGURE(PelloraHandsOnHips, "shared/mascots/pellora_001", 200, 455);
FIGURE(PelloraGold, "shared/mascots/pellora_013", 190, 455);
FIGURE(PelloraHappy, "shared/mascots/pellora_015", 290, 475);
FIGURE(PelloraSilver, "shared/mascots/pellora_018", 190, 455);
FIGURE(Bouncer, "shared/mascots/max_002", 355, 420);
#undef FIGURE

SpriteSpeechbubble::SpriteSpeechbubble(Autocleaner* autocleaner, Txman* txman, const Ref<StyleSpeechbubble>& style,
                                       const FString& st, double width, double height, bool fFlipHorizontal)
    : SpriteX(autocleaner, txman) {
  using spriteMascot_cpp::room;
  // These checks come before any texture is made, so a bubble that stops here has none to give
  // back.
  Assert::check(bool(style), "Must specify StyleSpeechbubble");
  if (!style) return;
  const FieldsSpeechbubble& look = style->fields();
  Assert::check(bool(look.styleText), "Must specify StyleSpeechbubble.styleText");
  if (!look.styleText) return;
  m_rgtexture = {mkTexture(look.txnameTailBottom), mkTexture(look.txnameBubble)};

  Ref<glaze::Image> tail = make<glaze::Image>(m_rgtexture[0]);
  tail->setScaleX(fFlipHorizontal ? -1 : 1);
  // The offset takes the sign of the scale. With the tip at x = 30 the tail moves to -30, or
  // mirrored to 30, and either way the tip lands on 0.
  tail->setPosition(-look.ptTailBottom.x * tail->scaleX(), -look.ptTailBottom.y);

  double dxMargins = look.marginLeft + look.marginRight, dyMargins = look.marginTop + look.marginBottom;
  Ref<Label> label = mkLabel(st, look.styleText, room(width, dxMargins, "width"), room(height, dyMargins, "height"));
  Ref<DisplayObject> body = make<glaze::Image>(m_rgtexture[1]);
  if (look.sliceBubble) body = look.sliceBubble->buildTextures(m_rgtexture[1])->buildSprite();
  // The body is measured from the finished label and not from `width`, which may be negative.
  body->setWidth(label->width() + dxMargins);
  body->setHeight(label->height() + dyMargins);

  // The shadow is part of the body's height, so the bottom goes lower by that much. With the tip
  // at 110 and a shadow of 15 the body's texture ends at -95, and its visible edge at -110, where
  // the tail begins.
  Layr::alignY(Krefpt::Bottom, tail->y() + look.dyDropshadow, body, this);
  // What the body is wider than the tail is shared out to its two sides. For a body of 300, a tail
  // of 60 and a position of 1/3, 80 of the 240 lie left of the tail and 160 right. Mirrored, the
  // body starts 60 + 160 = 220 left of the tip, which swaps the two sides.
  double dxFree = body->width() - tail->width();
  body->setX(tail->x() -
             (fFlipHorizontal ? tail->width() + (1 - look.pctTailPosition) * dxFree : look.pctTailPosition * dxFree));
  label->setPosition(body->x() + look.marginLeft, body->y() + look.marginTop);
  addChild(label);
  addChild(tail);
}

void SpriteSpeechbubble::onDispose() {
  // The images go before the textures they draw. A txman that is already disposed is not asked to
  // destroy anything.
  SpriteX::onDispose();
  if (txman()->fDisposed()) return;
  for (glaze::Texture* texture : m_rgtexture) txman()->destroy(texture);
}

SpriteMascot::SpriteMascot(Autocleaner* autocleaner, Txman* txman, const Ref<StyleMascot>& style, double pctScaleMascot,
                           bool fFlipHorizontal)
    : SpriteX(autocleaner, txman), m_style(style), m_image(mkImage(style->txname())) {
  double scale = pctScaleMascot * style->pctScaleSource();
  m_image->setScaleX(fFlipHorizontal ? -scale : scale);
  m_image->setScaleY(scale);
  // At a scale of 0.85 a mouth at 190, 455 puts the image at -161.5, -386.75; mirrored, x is
  // 161.5.
  m_image->setPosition(-style->xMouth() * m_image->scaleX(), -style->yMouth() * scale);
  addChild(m_image);
  setTouchable(false);
}

void SpriteMascot::onDispose() {
  // Fetched while the image still stands, as it is needed after the base has disposed the
  // children.
  Ref<glaze::Texture> texture = m_image->texture();
  SpriteX::onDispose();
  if (!txman()->fDisposed()) txman()->destroy(texture);
}

void SpriteMascot::setSpeech(const FString& st, double dxBubble, double dyBubble, double width, double height) {
  if (m_spriteSpeechbubble) m_spriteSpeechbubble->removeFromParent(true);
  // The sign of `dxBubble` alone decides the mirroring, whichever way the mascot faces; 0 counts
  // as right. The mascot's scale lies on its image, so it changes neither the bubble's size nor
  // its distance.
  m_spriteSpeechbubble =
      make<SpriteSpeechbubble>(autocleaner(), txman(), m_style->styleSpeechbubble(), st, width, height, dxBubble < 0);
  m_spriteSpeechbubble->setPosition(dxBubble, dyBubble);
  addChild(m_spriteSpeechbubble);
}

// The mascot shares the autocleaner and txman of the sprite that makes it: made through a
// SpriteRow, it uses the row's own.
Ref<SpriteMascot> SpriteXAbstract::mkMascot(const Ref<StyleMascot>& style, double pctScaleMascot,
                                            bool fFlipHorizontal) {
  return make<SpriteMascot>(autocleaner(), txman(), style, pctScaleMascot, fFlipHorizontal);
}

}  // namespace display
