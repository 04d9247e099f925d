#pragma once

#include <memory>
#include <string>

#include "core/object_cleanup/Autoclean.h"
#include "display/buttons/Kbuttonstate.h"
#include "display/layout/Layr.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/StyleText.h"

namespace services {
class Ksound;
}

namespace display {

class BuilderStyleButtonColors;
class BuilderStyleButtonTx;
class Buttonstate;

// How a button looks and behaves. A style never changes and serves any number of buttons:
//
//   StyleButtonTx::build().txnameUp("shared/ui/buttons/buy/up").slice(Slice9(40, 40, 40, 40)).centerXY().finish()
//
// Lengths are design units; a negative one is not set. A button without a given size takes that of its content and the
// margins, within the least and the largest size; without a content, the default size.
class StyleButton : public virtual Object {
 public:
  double marginLeft() const { return m_fields.marginLeft; }
  double marginTop() const { return m_fields.marginTop; }
  double marginRight() const { return m_fields.marginRight; }
  double marginBottom() const { return m_fields.marginBottom; }
  virtual double widthDefault() const { return m_fields.widthDefault; }
  virtual double heightDefault() const { return m_fields.heightDefault; }
  double widthMin() const { return m_fields.widthMin; }
  double widthMax() const { return m_fields.widthMax; }
  double heightMin() const { return m_fields.heightMin; }
  double heightMax() const { return m_fields.heightMax; }

  const Ref<StyleText>& styleText() const { return m_fields.styleText; }
  // The look of a selected button. That style's own `styleSelected` is ignored.
  const Ref<StyleButton>& styleSelected() const { return m_fields.styleSelected; }
  bool fScaleContentToFit() const { return m_fields.fScaleContentToFit; }
  const Kalign* kalignX() const { return m_fields.kalignX; }
  const Kalign* kalignY() const { return m_fields.kalignY; }
  double duIconSpacing() const { return m_fields.duIconSpacing; }
  bool fVertLayout() const { return m_fields.fVertLayout; }  // the icon above the text
  double pctMouseZoom() const { return m_fields.pctMouseZoom; }
  int32_t dtickMouseZoom() const { return m_fields.dtickMouseZoom; }
  const Ref<services::Ksound>& ksoundClick() const { return m_fields.ksoundClick; }

  // The frame's colour for each state, 0xRRGGBB. Textures are multiplied by it.
  const PerState<int32_t>& color() const { return m_fields.color; }
  const PerState<double>& alpha() const { return m_fields.alpha; }
  const PerState<std::string>& txname() const { return m_fields.txname; }
  const SliceBase* slice() const { return m_fields.slice.get(); }
  bool fFlipHorizontal() const { return m_fields.fFlipHorizontal; }
  bool fFlipVertical() const { return m_fields.fFlipVertical; }

  // Makes the frame of a button of that size.
  Ref<Buttonstate> createState(Autocleaner* autocleaner, double width, double height,
                               const DisplayObject* dobContent) const;

  struct Fields {
    Fields();

    double marginLeft = 0, marginTop = 0, marginRight = 0, marginBottom = 0;
    double widthDefault = -1, heightDefault = -1;
    double widthMin = -1, widthMax = -1, heightMin = -1, heightMax = -1;
    Ref<StyleText> styleText;
    Ref<StyleButton> styleSelected;
    bool fScaleContentToFit = false, fVertLayout = false;
    const Kalign *kalignX = Kalign::Left, *kalignY = Kalign::Top;
    double duIconSpacing = 0;
    double pctMouseZoom = 0;
    int32_t dtickMouseZoom = 100;
    Ref<services::Ksound> ksoundClick;  // at first the standard sound, which all styles share
    PerState<int32_t> color{0xFFFFFF, -1, -1, -1};
    PerState<double> alpha{1, -1, -1, 0.6};
    PerState<std::string> txname;
    std::shared_ptr<const SliceBase> slice;
    bool fFlipHorizontal = false, fFlipVertical = false;
  };

 protected:
  explicit StyleButton(const Fields& fields) : m_fields(fields) {}
  virtual Ref<Buttonstate> createFrame(Autocleaner* autocleaner) const = 0;
  void assertSizing() const;

  friend class StyleButtonColors;
  friend class StyleButtonTx;
  const Fields m_fields;
};

// A style of plain rectangles.
class StyleButtonColors : public StyleButton {
 public:
  static BuilderStyleButtonColors build();
  static BuilderStyleButtonColors clone(const Ref<StyleButton>& style);

 private:
  friend class BuilderStyleButtonColors;
  friend Ref<StyleButtonColors> base::make<StyleButtonColors>(const Fields&);
  explicit StyleButtonColors(const Fields& fields);
  Ref<Buttonstate> createFrame(Autocleaner* autocleaner) const override;
};

// A style with a texture for each state, stretched or sliced. Without a default size the button is as large as the
// first texture, so the manifest that lists it must be loaded by the time the style is made.
class StyleButtonTx : public StyleButton {
 public:
  static BuilderStyleButtonTx build();
  // Copies the default size as a number: another texture doesn't change it any more.
  static BuilderStyleButtonTx clone(const Ref<StyleButton>& style);

  double widthDefault() const override;
  double heightDefault() const override;
  double widthTx() const;
  double heightTx() const;

 private:
  friend class BuilderStyleButtonTx;
  friend Ref<StyleButtonTx> base::make<StyleButtonTx>(const Fields&);
  explicit StyleButtonTx(const Fields& fields);
  Ref<Buttonstate> createFrame(Autocleaner* autocleaner) const override;
};

// The setters that both kinds of style have.
template <class Self>
class BuilderStyleButton {
 public:
  Self& marginLeft(double marginLeft) { return set(m_fields.marginLeft, marginLeft); }
  Self& marginTop(double marginTop) { return set(m_fields.marginTop, marginTop); }
  Self& marginRight(double marginRight) { return set(m_fields.marginRight, marginRight); }
  Self& marginBottom(double marginBottom) { return set(m_fields.marginBottom, marginBottom); }
  Self& margins(double left, double top, double right, double bottom) {
    return marginLeft(left).marginTop(top).marginRight(right).marginBottom(bottom);
  }
  Self& widthDefault(double widthDefault) { return set(m_fields.widthDefault, widthDefault); }
  Self& heightDefault(double heightDefault) { return set(m_fields.heightDefault, heightDefault); }
  Self& widthMin(double widthMin) { return set(m_fields.widthMin, widthMin); }
  Self& widthMax(double widthMax) { return set(m_fields.widthMax, widthMax); }
  Self& heightMin(double heightMin) { return set(m_fields.heightMin, heightMin); }
  Self& heightMax(double heightMax) { return set(m_fields.heightMax, heightMax); }
  Self& styleText(const Ref<StyleText>& styleText) { return set(m_fields.styleText, styleText); }
  Self& styleSelected(const Ref<StyleButton>& styleSelected) { return set(m_fields.styleSelected, styleSelected); }
  Self& fScaleContentToFit(bool fScale) { return set(m_fields.fScaleContentToFit, fScale); }
  Self& kalignX(const Kalign* kalignX) { return set(m_fields.kalignX, kalignX); }
  Self& kalignY(const Kalign* kalignY) { return set(m_fields.kalignY, kalignY); }
  Self& centerX() { return kalignX(Kalign::Center); }
  Self& centerY() { return kalignY(Kalign::Center); }
  Self& centerXY() { return centerX().centerY(); }
  Self& duIconSpacing(double duIconSpacing) { return set(m_fields.duIconSpacing, duIconSpacing); }
  Self& fVertLayout(bool fVertLayout) { return set(m_fields.fVertLayout, fVertLayout); }
  // By which share a button grows under the mouse: 0.05 is a twentieth.
  Self& pctMouseZoom(double pctMouseZoom) { return set(m_fields.pctMouseZoom, pctMouseZoom); }
  Self& dtickMouseZoom(int32_t dtickMouseZoom) { return set(m_fields.dtickMouseZoom, dtickMouseZoom); }
  // Null makes the button silent.
  Self& ksoundClick(const Ref<services::Ksound>& ksoundClick) { return set(m_fields.ksoundClick, ksoundClick); }
  Self& colorUp(int32_t color) { return set(m_fields.color.up, color); }
  Self& colorOver(int32_t color) { return set(m_fields.color.over, color); }
  Self& colorDown(int32_t color) { return set(m_fields.color.down, color); }
  Self& colorDisabled(int32_t color) { return set(m_fields.color.disabled, color); }
  Self& alphaUp(double alpha) { return set(m_fields.alpha.up, alpha); }
  Self& alphaOver(double alpha) { return set(m_fields.alpha.over, alpha); }
  Self& alphaDown(double alpha) { return set(m_fields.alpha.down, alpha); }
  Self& alphaDisabled(double alpha) { return set(m_fields.alpha.disabled, alpha); }

 protected:
  explicit BuilderStyleButton(const StyleButton::Fields& fields = {}) : m_fields(fields) {}

  template <class T, class Given>
  Self& set(T& field, const Given& value) {
    field = value;
    return static_cast<Self&>(*this);
  }

  StyleButton::Fields m_fields;
};

class BuilderStyleButtonColors : public BuilderStyleButton<BuilderStyleButtonColors> {
 public:
  Ref<StyleButtonColors> finish() const;

 private:
  friend class StyleButtonColors;
  using BuilderStyleButton::BuilderStyleButton;
};

class BuilderStyleButtonTx : public BuilderStyleButton<BuilderStyleButtonTx> {
 public:
  using Self = BuilderStyleButtonTx;

  Self& txnameUp(const std::string& txname) { return set(m_fields.txname.up, txname); }
  Self& txnameOver(const std::string& txname) { return set(m_fields.txname.over, txname); }
  Self& txnameDown(const std::string& txname) { return set(m_fields.txname.down, txname); }
  Self& txnameDisabled(const std::string& txname) { return set(m_fields.txname.disabled, txname); }
  template <class Slice>
  Self& slice(const Slice& slice) {
    return set(m_fields.slice, std::make_shared<const Slice>(slice));
  }
  Self& slice(std::nullptr_t) { return set(m_fields.slice, nullptr); }
  Self& fFlipHorizontal(bool fFlip) { return set(m_fields.fFlipHorizontal, fFlip); }
  Self& fFlipVertical(bool fFlip) { return set(m_fields.fFlipVertical, fFlip); }
  Ref<StyleButtonTx> finish() const;

 private:
  friend class StyleButtonTx;
  using BuilderStyleButton::BuilderStyleButton;
};

}  // namespace display
