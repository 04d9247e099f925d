#include "games/slotmachine/views/LabelSlotWinnings.h"

#include <algorithm>

#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "services/tweening/Tweener.h"

namespace slotmachine {

Ref<StyleText> styleOfNumbers(KfontSlot kfont, double size, uint32_t color) {
  static const Ktypeface kTypefaces[] = {Ktypeface("number_font"), Ktypeface("freespin_font"),
                                         Ktypeface("payout_number")};
  return StyleText::build()
      .ktypeface(kTypefaces[int(kfont)])
      .size(size)
      .color(color)
      .numformat(Knumformat::Integer)
      .finish();
}

LabelSlotWinnings::LabelSlotWinnings(Autocleaner* owner, Txman* txman, const Kcurrency* kcurrency,
                                     const Ref<StyleText>& style, const Rect& box, double sizeIcon, double dyIcon)
    : SpriteX(owner, txman), m_box(box), m_label(mkLabelNumber(0, style)) {
  addChild(m_label);
  if (kcurrency) {
    std::string txname = kcurrency == Kcurrency::TourneyCredit  ? kTxDefaults + "/ui/tourney_credit"
                         : kcurrency == Kcurrency::TourneyScore ? kTxDefaults + "/ui/tourney_score"
                         : sizeIcon > 80                        ? "shared/icons/coin_super"
                                                                : "shared/icons/coin_medium";
    Ref<ImageX> icon = mkImage(txname, sizeIcon, sizeIcon);
    icon->setY(dyIcon - sizeIcon / 2);
    addChild(icon);
    m_label->setX(sizeIcon * 1.18);
  }
  setTouchable(false);
  fit();
}

double LabelSlotWinnings::value() const {
  return m_label->value();
}

void LabelSlotWinnings::setValue(double value) {
  if (std::floor(value) == this->value()) return;
  m_label->setValue(std::floor(value));
  fit();
}

void LabelSlotWinnings::countTo(double value, int32_t dtick) {
  if (m_tweener) m_tweener->dispose();
  if (dtick == 0) return setValue(value);
  m_tweener = mkTweener(this, dtick)->tweenTo("value", value)->start();
}

NumberField LabelSlotWinnings::number(std::string_view name) {
  if (name == "value") return {{this, &LabelSlotWinnings::value}, {this, &LabelSlotWinnings::setValue}};
  return SpriteX::number(name);
}

void LabelSlotWinnings::fit() {
  Rect text = m_label->rcTextBounds();
  m_label->setY(-text.center().y);
  double width = m_label->x() + text.right();
  double scale = std::min({1., m_box.width / width, m_box.height / m_label->styleText()->size()});
  setScale(scale);
  setPosition(m_box.center().x - width * scale / 2, m_box.center().y);
}

}  // namespace slotmachine
