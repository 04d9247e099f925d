#pragma once

#include "core/display_strings/FString.h"
#include "core/object_cleanup/Autoclean.h"
#include "platform/glaze/Container.h"

namespace core {
class Triggering;
class Value;
}  // namespace core
namespace glaze {
class Filter;
class Image;
class Quad;
class Texture;
}  // namespace glaze
namespace services {
class Easing;
class Tweener;
class TweenerGroup;
}  // namespace services

namespace display {

using glaze::Container;
using glaze::DisplayObject;

class Button;
class ButtonIcon;
class ButtonIconNumber;
class ButtonIconText;
class ButtonText;
class Checkbox;
class Dropdown;
class Filterman;
class ImageX;
class Label;
class LabelCoin;
class LabelGem;
class LabelIcon;
class LabelIconNumber;
class LabelNumber;
class LabelString;
class Radio;
class SliceBase;
class SpriteArmature;
class SpriteMascot;
class SpriteSlice;
class StyleButton;
class StyleDropdown;
class StyleMascot;
class StyleText;
class StyleTextinput;
class StyleToggle;
class Textinput;
class Txman;

// An object whose geometry is rebuilt lazily: changes only clear `fValid`, and the object calls `validate()` itself
// before it is drawn.
class Validating {
 public:
  virtual bool fValid() const = 0;
  virtual void validate() = 0;

 protected:
  ~Validating() = default;
};

// An object whose tint can be set.
class Colorable {
 public:
  virtual void setColor(uint32_t rgb) = 0;

 protected:
  ~Colorable() = default;
};

// The base of everything that is made of widgets. It knows its owner, the owner's texture handle and its filters, and
// makes widgets that belong to them, so that a view writes mkLabel(…) and never passes any of the three by hand. A
// widget shows only once it is added to a container.
//
// This header names the widgets and includes none of them: include those that you use.
class SpriteXAbstract : public glaze::Container {
 public:
  // Labels. A negative width or height follows the text. The functions that end in RS draw with the typeface's raster
  // font, if it has one.
  Ref<Label> mkLabel(const FString& st, const Ref<StyleText>& styleText, double widthLayout = -1,
                     double heightLayout = -1);
  Ref<Label> mkLabelRS(const FString& st, const Ref<StyleText>& styleText, double widthLayout = -1,
                       double heightLayout = -1);
  Ref<LabelString> mkLabelString(std::string_view st, const Ref<StyleText>& styleText, double widthLayout = -1,
                                 double heightLayout = -1);
  Ref<LabelString> mkLabelStringRS(std::string_view st, const Ref<StyleText>& styleText, double widthLayout = -1,
                                   double heightLayout = -1);
  Ref<LabelNumber> mkLabelNumber(double value, const Ref<StyleText>& styleText, double widthLayout = -1,
                                 double heightLayout = -1);
  Ref<LabelNumber> mkLabelNumberRS(double value, const Ref<StyleText>& styleText, double widthLayout = -1,
                                   double heightLayout = -1);
  // A label with an icon, the texture of that name. Given a box, both are shrunk to fit it.
  Ref<LabelIcon> mkLabelIcon(const std::string& txnameIcon, const FString& st, const Ref<StyleText>& styleText,
                             double widthLayout = -1, double heightLayout = -1, double duIconSpacing = 0,
                             bool fVertLayout = false);
  Ref<LabelIcon> mkLabelIconRS(const std::string& txnameIcon, const FString& st, const Ref<StyleText>& styleText,
                               double widthLayout = -1, double heightLayout = -1, double duIconSpacing = 0,
                               bool fVertLayout = false);
  Ref<LabelIconNumber> mkLabelIconNumber(const std::string& txnameIcon, double value, const Ref<StyleText>& styleText,
                                         double widthLayout = -1, double heightLayout = -1, double duIconSpacing = 0,
                                         bool fVertLayout = false);
  Ref<LabelIconNumber> mkLabelIconNumberRS(const std::string& txnameIcon, double value, const Ref<StyleText>& styleText,
                                           double widthLayout = -1, double heightLayout = -1, double duIconSpacing = 0,
                                           bool fVertLayout = false);
  // Without a style, the label is white and of size 60.
  Ref<LabelCoin> mkLabelCoin(double coin, const Ref<StyleText>& styleText = nullptr);
  Ref<LabelCoin> mkLabelCoinRS(double coin, const Ref<StyleText>& styleText = nullptr);
  Ref<LabelGem> mkLabelGem(double gem, const Ref<StyleText>& styleText = nullptr);
  Ref<LabelGem> mkLabelGemRS(double gem, const Ref<StyleText>& styleText = nullptr);

  // Buttons. A negative width or height is worked out from the content, or else from the style. The callback gets the
  // button, or takes nothing.
  using Clicked = Callback<void(Triggering*)>;
  Ref<Button> mkButton(const Ref<StyleButton>& style, glaze::DisplayObject* dobContent = nullptr, double width = -1,
                       double height = -1, const Clicked& functionClick = nullptr);
  // A button that shows its textures and has no content.
  Ref<Button> mkButtonTx(const std::string& txnameUp, const std::string& txnameOver = {},
                         const std::string& txnameDown = {}, const Clicked& functionClick = nullptr);
  Ref<ButtonText> mkButtonText(const Ref<StyleButton>& style, const FString& st, double width = -1, double height = -1,
                               const Clicked& functionClick = nullptr);
  Ref<ButtonText> mkButtonTextRS(const Ref<StyleButton>& style, const FString& st, double width = -1,
                                 double height = -1, const Clicked& functionClick = nullptr);
  Ref<ButtonIcon> mkButtonIcon(const Ref<StyleButton>& style, const std::string& txnameIcon, double width = -1,
                               double height = -1, const Clicked& functionClick = nullptr);
  Ref<ButtonIconText> mkButtonIconText(const Ref<StyleButton>& style, const std::string& txnameIcon, const FString& st,
                                       double width = -1, double height = -1, const Clicked& functionClick = nullptr);
  Ref<ButtonIconText> mkButtonIconTextRS(const Ref<StyleButton>& style, const std::string& txnameIcon,
                                         const FString& st, double width = -1, double height = -1,
                                         const Clicked& functionClick = nullptr);
  Ref<ButtonIconNumber> mkButtonIconNumber(const Ref<StyleButton>& style, const std::string& txnameIcon, double value,
                                           double width = -1, double height = -1,
                                           const Clicked& functionClick = nullptr);
  Ref<ButtonIconNumber> mkButtonIconNumberRS(const Ref<StyleButton>& style, const std::string& txnameIcon, double value,
                                             double width = -1, double height = -1,
                                             const Clicked& functionClick = nullptr);

  // Controls. Their callbacks get the control after each change.
  Ref<Checkbox> mkCheckbox(const Ref<StyleToggle>& style, const FString& stLabel = {}, bool fChecked = false,
                           const Clicked& functionCheckChanged = nullptr);
  // Without a text, the label shows the value's own name.
  Ref<Radio> mkRadio(const Ref<StyleToggle>& style, const Value& valueInModel, const FString& stLabel = {},
                     const Clicked& functionSelectedChanged = nullptr);
  // The open list is as high as its values need, or as `heightDroplistMax` allows.
  Ref<Dropdown> mkDropdown(const Ref<StyleDropdown>& style, double widthButton = -1, double heightButton = -1,
                           double heightDroplistMax = -1);
  Ref<Textinput> mkTextinput(const Ref<StyleTextinput>& style, double width = -1, double height = -1);

  Ref<glaze::Quad> mkQuad(double width, double height, uint32_t color, double alpha = 1);
  // A texture by its name in the loaded manifests. It belongs to the texture handle.
  glaze::Texture* mkTexture(const std::string& txname);
  // A width or height of -1 is the texture's own.
  Ref<ImageX> mkImage(const std::string& txname, double width = -1, double height = -1);
  Ref<ImageX> mkImageWithInsetTextureEdges(const std::string& txname, double insetLeft = 1, double insetTop = 1,
                                           double insetRight = 1, double insetBottom = 1, double width = -1,
                                           double height = -1);
  Ref<SpriteSlice> mkSlice(const std::string& txname, const SliceBase& slice, double width = -1, double height = -1,
                           bool fFlipHorizontal = false, bool fFlipVertical = false);
  Ref<SpriteMascot> mkMascot(const Ref<StyleMascot>& style, double pctScaleMascot = 1, bool fFlipHorizontal = false);
  // A figure (armature) of a skeletal animation, at the first frame of `nameAnimation`, or in its rest pose.
  Ref<SpriteArmature> mkSpriteArmature(const std::string& txname, const std::string& nameArmature,
                                       const std::string& nameAnimation = {});
  // Hands the filter to the owner: sprite->setFilter(mkFilter(glaze::Filter::glow(0)))
  glaze::Filter* mkFilter(const Ref<glaze::Filter>& filter);

  // A tween, or a group that runs as one, under the owner. Without an easing it is linear.
  Ref<services::Tweener> mkTweener(Object* objectTarget, int32_t dtickDuration);
  Ref<services::Tweener> mkTweener(Object* objectTarget, int32_t dtickDuration, const services::Easing& functionEasing);
  Ref<services::TweenerGroup> mkTweenerGroup(int32_t dtickDurationDefault = -1);
  Ref<services::TweenerGroup> mkTweenerGroup(int32_t dtickDurationDefault,
                                             const services::Easing& functionEasingDefault);

  // `fadeOut` hides the object at its end, unless a callback is given.
  void fadeIn(DisplayObject* dob, int32_t dtick = 300);
  void fadeOut(DisplayObject* dob, int32_t dtick = 300, const Callback<void()>& functionComplete = nullptr);

  // Calls back once the textures of the owner and of everything below it are loaded.
  void waitForAllTextureAssetsToLoad(const Callback<void(SpriteXAbstract*)>& functionCallback);

 protected:
  virtual Autocleaner* autocleaner() = 0;
  virtual Txman* txman() = 0;
  // Null for a sprite without filters.
  virtual Filterman* filterman() = 0;
};

// The plain kind: a container with the owner, texture handle and filters that it was given. It owns none of the three,
// and is disposed with its owner or with its parent, whichever ends first. The texture handle and the filters can still
// be used after that, by late calls.
class SpriteX : public SpriteXAbstract {
 public:
  SpriteX(Autocleaner* autocleaner, Txman* txman, Filterman* filterman = nullptr);

 protected:
  void onDispose() override;
  Autocleaner* autocleaner() override { return m_owner.get(); }
  Txman* txman() override { return m_txman; }
  Filterman* filterman() override { return m_filterman; }

 private:
  OwnedBy m_owner;
  Ref<Txman> m_txman;
  Ref<Filterman> m_filterman;
};

// Removes and disposes the object that a member holds, if any, and empties the member.
template <class T>
void takeAway(Ref<T>& dob) {
  if (Ref<T> taken = std::exchange(dob, nullptr)) taken->removeFromParent(true);
}

}  // namespace display
