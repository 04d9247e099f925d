#pragma once

#include "app/model_view/SpriteView.h"
#include "display/buttons/ButtonText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"

namespace gamekit {

// A view whose parts stand in the boxes of a layout table, with its texts in one typeface. The `add…` functions add
// what they make on top.
class ViewPanel : public SpriteView {
 public:
  struct Letters {
    double size;
    uint32_t color = 0xFFFFFF;
    const Kalign* kalignX = Kalign::Center;
    const Kalign* kalignY = Kalign::Center;
    // Replaces the panel's typeface, for long texts.
    const Ktypeface* ktypeface = nullptr;
  };

  ViewPanel(Autocleaner* owner, const Ktypeface* ktypeface) : SpriteView(owner), m_ktypeface(ktypeface) {}

  // The text style for these letters. Numbers are written in groups of three digits.
  Ref<StyleText> styleOf(const Letters& letters) const;
  Ref<Label> addText(const FString& st, const Rect& box, const Letters& letters);
  Ref<LabelNumber> addNumber(double value, const Rect& box, const Letters& letters);
  // Add a picture that fills the box and takes no touches. `addFrame` keeps a part of each edge unstretched.
  Ref<ImageX> addImage(const std::string& txname, const Rect& box);
  Ref<DisplayObject> addFrame(const std::string& txname, const Rect& box, double margin = 40);
  Ref<ButtonText> addButton(const Ref<StyleButton>& style, const FString& st, const Rect& box,
                            const Clicked& functionClick);
  // Adds a black layer over the whole room, which takes the touches of what lies beneath.
  void addCover(double alpha);

  // Adds an object unscaled, with its corner at the point.
  template <class T>
  Ref<T> addAt(Ref<T> dob, Point at) {
    dob->setPosition(at.x, at.y);
    addChild(dob.get());
    return dob;
  }
  // Lets an object grow about its pivot, and shrink back to its own size.
  void pulse(DisplayObject* dob, double scale = 1.5, int32_t dtick = 500);

 private:
  const Ktypeface* const m_ktypeface;
};

// Builds a button of any size with a text or an amount in its middle. Its textures' names are `txnameStart` with "up",
// "over" and "down" appended.
BuilderStyleButtonTx buildPanelButton(const std::string& txnameStart, const Ktypeface* ktypeface, double sizeText);

}  // namespace gamekit
