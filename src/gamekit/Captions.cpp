#include "gamekit/Captions.h"

#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "services/game_context/Kruntime.h"

namespace gamekit {

Ref<StyleText> styleCaption(double size, uint32_t color) {
  return StyleText::build()
      .ktypeface(Ktypeface::AllerBold)
      .size(size)
      .color(color)
      .numformat(Knumformat::Integer)
      .centerXY()
      .finish();
}

Ref<Label> addCaption(SpriteXAbstract* view, const FString& st, const Ref<StyleText>& style, const Rect& box) {
  Ref<Label> label = view->mkLabel(st, style, box.width, box.height);
  label->setPosition(box.x, box.y);
  label->setTouchable(false);
  view->addChild(label);
  return label;
}

Ref<ImageX> addPicture(SpriteXAbstract* view, const std::string& txname, Point middle, double scale) {
  Ref<ImageX> image = view->mkImage(txname);
  image->alignPivot();
  image->setScale(scale);
  image->setPosition(middle.x, middle.y);
  image->setTouchable(false);
  view->addChild(image);
  return image;
}

FString stOfKeys(std::string_view stkeyHelp) {
  std::string stkey = text(stkeyHelp, ".keys");
  return Kruntime::fMobile() || !LString::fKeyExists(stkey) ? FString::Empty : LS(stkey);
}

std::string stAmount(double amount) {
  return Knumformat::Integer->format(amount);
}

}  // namespace gamekit
