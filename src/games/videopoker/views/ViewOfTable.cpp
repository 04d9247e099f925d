/*
 * Gives the table's views their link to the steps of the game and a common look for texts and
 * buttons. A change of prop_kstep reaches each view through onStep, which passes the current step
 * to the view's showStep.
 */
#include "games/videopoker/views/ViewOfTable.h"

#include "display/buttons/Button.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace videopoker {

ViewOfTable::ViewOfTable(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound)
    : SpriteView(owner), m_mav(mav), m_sound(sound) {
  // While this constructor runs, a virtual call would reach only the empty showStep of the base.
  // Derived views therefore set their opening state in their own constructors.
  subscribe(mav, mav->prop_kstep, {this, &ViewOfTable::onStep});
}

Ref<Label> ViewOfTable::addLabel(const FString& st, const Ref<StyleText>& style, const Rect& rc) {
  // Centers a clone, so the caller's style keeps its own alignment.
  Ref<Label> label = mkLabel(st, style->clone().centerXY().finish(), rc.width, rc.height);
  label->setPosition(rc.x, rc.y);
  label->setTouchable(false);
  addChild(label);
  return label;
}

Ref<Button> ViewOfTable::mkButtonShared(std::string_view name, const Clicked& functionClick, const FString& st) {
  std::string txname = VideoPokerGame::txnameShared(name);
  Ref<StyleButton> style = StyleButtonTx::build()
                               .txnameUp(txname + "_up")
                               .txnameOver(txname + "_over")
                               .txnameDown(txname + "_down")
                               .centerXY()
                               .finish();
  Ref<Button> button = mkButton(style, nullptr, style->widthDefault(), style->heightDefault(), functionClick);
  // Without a text the button shows only its pictures.
  if (st) button->setDobContent(mkLabel(st, stylePlain(60, colorText)).get());
  return button;
}

Ref<StyleText> ViewOfTable::styleSign(double size, uint32_t color) {
  return StyleText::build()
      .ktypeface(Ktypeface::CurseCasual)
      .size(size)
      .color(color)
      .numformat(Knumformat::Integer)
      .finish();
}

Ref<StyleText> ViewOfTable::stylePlain(double size, uint32_t color) {
  // Only the typeface differs from styleSign, so the integer format for numbers holds here too.
  return styleSign(size, color)->clone().ktypeface(Ktypeface::AllerBold).finish();
}

}  // namespace videopoker
