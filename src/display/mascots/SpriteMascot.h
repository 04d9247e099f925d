#pragma once

#include <memory>

#include "display/SpriteX.h"
#include "display/styles/Style.h"
#include "display/styles/StyleRow.h"

namespace display {

class BuilderStyleMascot;
class BuilderStyleSpeechbubble;

struct FieldsSpeechbubble {
  std::string txnameBubble, txnameTailBottom;
  std::shared_ptr<const SliceBase> sliceBubble;  // null: the body is stretched whole
  double dxDropshadow = 0, dyDropshadow = 0;     // the shadow is a part of the body's texture
  Ref<StyleText> styleText;
  double marginLeft = 0, marginTop = 0, marginRight = 0, marginBottom = 0;
  Point ptTailBottom;          // the tail's tip, in the tail's texture
  double pctTailPosition = 0;  // where the tail stands along the body: 0.5 is the middle
};

class StyleSpeechbubble : public Style<FieldsSpeechbubble, BuilderStyleSpeechbubble> {
 public:
  using Style::Style;
  const FieldsSpeechbubble& fields() const { return m_fields; }
};

class BuilderStyleSpeechbubble : public StyleBuilder<StyleSpeechbubble, FieldsSpeechbubble> {
 public:
  using Self = BuilderStyleSpeechbubble;
  Self& txnameBubble(const std::string& txname) { return m_fields.txnameBubble = txname, *this; }
  template <class Slice>
  Self& sliceBubble(const Slice& slice) {
    return m_fields.sliceBubble = std::make_shared<const Slice>(slice), *this;
  }
  Self& txnameTailBottom(const std::string& txname) { return m_fields.txnameTailBottom = txname, *this; }
  Self& styleText(const Ref<StyleText>& styleText) { return m_fields.styleText = styleText, *this; }
  Self& xyTailBottom(double x, double y) { return m_fields.ptTailBottom = {x, y}, *this; }
  Self& margins(double left, double top, double right, double bottom);
  Self& dxDropshadow(double dx) { return m_fields.dxDropshadow = dx, *this; }
  Self& dyDropshadow(double dy) { return m_fields.dyDropshadow = dy, *this; }
  Self& pctTailPosition(double pct) { return m_fields.pctTailPosition = pct, *this; }
};

struct FieldsMascot {
  std::string txname;
  double xMouth = 0, yMouth = 0;  // the mouth, in the texture
  double pctScaleSource = 1;
  Ref<StyleSpeechbubble> styleSpeechbubble;
};

class StyleMascot : public Style<FieldsMascot, BuilderStyleMascot> {
 public:
  using Style::Style;
  const std::string& txname() const { return m_fields.txname; }
  double xMouth() const { return m_fields.xMouth; }
  double yMouth() const { return m_fields.yMouth; }
  double pctScaleSource() const { return m_fields.pctScaleSource; }
  const Ref<StyleSpeechbubble>& styleSpeechbubble() const { return m_fields.styleSpeechbubble; }
};

class BuilderStyleMascot : public StyleBuilder<StyleMascot, FieldsMascot> {
 public:
  using Self = BuilderStyleMascot;
  Self& txname(const std::string& txname) { return m_fields.txname = txname, *this; }
  Self& xyMouth(double x, double y) { return m_fields.xMouth = x, m_fields.yMouth = y, *this; }
  Self& pctSourceScale(double pct) { return m_fields.pctScaleSource = pct, *this; }
  Self& styleSpeechbubble(const Ref<StyleSpeechbubble>& style) { return m_fields.styleSpeechbubble = style, *this; }
};

struct KstyleMascot {
  static const StyleRow<StyleMascot> Pellora, PelloraHandsOnHips, PelloraGold, PelloraHappy, PelloraSilver, Bouncer;
};

// A speech bubble with the tip of its tail at the origin. The body lies above that, more to the right or, mirrored, to
// the left. A negative width or height fits the text.
class SpriteSpeechbubble : public SpriteX {
 public:
  SpriteSpeechbubble(Autocleaner* autocleaner, Txman* txman, const Ref<StyleSpeechbubble>& style, const FString& st,
                     double width = -1, double height = -1, bool fFlipHorizontal = false);

 private:
  void onDispose() override;

  std::vector<Ref<glaze::Texture>> m_rgtexture;
};

// A mascot with its mouth at the origin. It takes no touches.
//
//   Ref<SpriteMascot> mascot = mkMascot(KstyleMascot::Pellora, 0.85);
//   mascot->setSpeech(LS("qy.store.welcome"), -60, -40, 550);
class SpriteMascot : public SpriteX {
 public:
  SpriteMascot(Autocleaner* autocleaner, Txman* txman, const Ref<StyleMascot>& style, double pctScaleMascot = 1,
               bool fFlipHorizontal = false);

  // Replaces what the mascot said before. `dxBubble` and `dyBubble` are how far the tail's tip is from the mouth, and
  // the bubble lies on that side.
  void setSpeech(const FString& st, double dxBubble = 0, double dyBubble = 0, double width = -1, double height = -1);

 private:
  void onDispose() override;

  const Ref<StyleMascot> m_style;
  const Ref<ImageX> m_image;
  Ref<SpriteSpeechbubble> m_spriteSpeechbubble;
};

}  // namespace display
