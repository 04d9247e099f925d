#pragma once

#include "app/model_view/SpriteView.h"
#include "display/buttons/ButtonText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"

namespace gamekit {

// A view whose parts stand in the boxes of a layout table, with its texts in one typeface. Each function adds what it
// makes on top.
class ViewPanel : public SpriteView {
 public:
  struct Letters {
    double size;
    uint32_t color = 0xFFFFFF;
    const Kalign* kalignX = Kalign::Center;
    const Kalign* kalignY = Kalign::Center;
    // In place of the panel's: a plain one, for long texts.
    const Ktypeface* ktypeface = nullptr;
  };

  ViewPanel(Autocleaner* owner, const Ktypeface* ktypeface) : SpriteView(owner), m_ktypeface(ktypeface) {}

  // Numbers have their thousands apart.
  Ref<StyleText> styleOf(const Letters& letters) const;
  Ref<Label> addText(const FString& st, const Rect& box, const Letters& letters);
  Ref<LabelNumber> addNumber(double value, const Rect& box, const Letters& letters);
  // Both fill the box and take no touches. The second keeps so much of each edge unstretched.
  Ref<ImageX> addImage(const std::string& txname, const Rect& box);
  Ref<DisplayObject> addFrame(const std::string& txname, const Rect& box, double margin = 40);
  Ref<ButtonText> addButton(const Ref<StyleButton>& style, const FString& st, const Rect& box,
                            const Clicked& functionClick);
  // Black over the whole room, which takes the touches of what lies beneath.
  void addCover(double alpha);

  // As it is, with its corner at the point.
  template <class T>
  Ref<T> addAt(Ref<T> dob, Point at) {
    dob->setPosition(at.x, at.y);
    addChild(dob.get());
    return dob;
  }
  // Makes it grow about its pivot, and shrink back to its own size.
  void pulse(DisplayObject* dob, double scale = 1.5, int32_t dtick = 500);

 private:
  const Ktypeface* const m_ktypeface;
};

// A button of any size with a text or an amount in its middle, of the textures whose names go on with "up", "over" and
// "down".
BuilderStyleButtonTx buildPanelButton(const std::string& txnameStart, const Ktypeface* ktypeface, double sizeText);

}  // namespace gamekit
