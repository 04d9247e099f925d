#include "gamekit/screens/ViewPanel.h"

#include <algorithm>

#include "app/room_interface/views/ViewRoom.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "services/tweening/Tweener.h"

namespace gamekit {

Ref<StyleText> ViewPanel::styleOf(const Letters& letters) const {
  return StyleText::build()
      .ktypeface(letters.ktypeface ? letters.ktypeface : m_ktypeface)
      .size(letters.size)
      .color(letters.color)
      .kalignX(letters.kalignX)
      .kalignY(letters.kalignY)
      .numformat(Knumformat::Integer)
      .finish();
}

// Lines that are too many for the box are written smaller.
Ref<Label> ViewPanel::addText(const FString& st, const Rect& box, const Letters& letters) {
  Ref<Label> label = mkLabel(st, styleOf(letters), box.width, box.height);
  const double sizeLeast = letters.size * 0.7, heightMost = std::max(box.height, 2 * letters.size);
  for (Letters smaller = letters; smaller.size > sizeLeast && label->rcTextBounds().height > heightMost;) {
    smaller.size -= 2;
    label->setStyleText(styleOf(smaller));
  }
  label->setTouchable(false);
  return addAt(label, {box.x, box.y});
}

Ref<LabelNumber> ViewPanel::addNumber(double value, const Rect& box, const Letters& letters) {
  Ref<LabelNumber> label = mkLabelNumber(value, styleOf(letters), box.width, box.height);
  label->setTouchable(false);
  return addAt(label, {box.x, box.y});
}

Ref<ImageX> ViewPanel::addImage(const std::string& txname, const Rect& box) {
  Ref<ImageX> image = mkImage(txname, box.width, box.height);
  image->setTouchable(false);
  return addAt(image, {box.x, box.y});
}

Ref<DisplayObject> ViewPanel::addFrame(const std::string& txname, const Rect& box, double margin) {
  Ref<SpriteSlice> frame = mkSlice(txname, Slice9(margin, margin, margin, margin), box.width, box.height);
  frame->setTouchable(false);
  return addAt(frame, {box.x, box.y});
}

Ref<ButtonText> ViewPanel::addButton(const Ref<StyleButton>& style, const FString& st, const Rect& box,
                                     const Clicked& functionClick) {
  return addAt(mkButtonText(style, st, box.width, box.height, functionClick), {box.x, box.y});
}

void ViewPanel::addCover(double alpha) {
  addChild(mkQuad(ViewRoom::widthRoom, ViewRoom::heightRoom, 0, alpha));
}

void ViewPanel::pulse(DisplayObject* dob, double scale, int32_t dtick) {
  mkTweener(dob, dtick / 2, &EasingSine::easeInOut)
      ->tweenFromTo("scaleX", 1, scale)
      ->tweenFromTo("scaleY", 1, scale)
      ->setPingPong(true)
      ->start();
}

BuilderStyleButtonTx buildPanelButton(const std::string& txnameStart, const Ktypeface* ktypeface, double sizeText) {
  return buildTextured(txnameStart)
      .slice(Slice9(40, 40, 40, 40))
      .centerXY()
      .marginBottom(10)
      .duIconSpacing(12)
      .styleText(
          StyleText::build().ktypeface(ktypeface).size(sizeText).numformat(Knumformat::Integer).centerXY().finish());
}

}  // namespace gamekit
