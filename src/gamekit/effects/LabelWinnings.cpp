#include "gamekit/effects/LabelWinnings.h"

#include <algorithm>
#include <cmath>

#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "services/tweening/Tweener.h"

namespace gamekit {

LabelWinnings::LabelWinnings(Autocleaner* owner, Txman* txman, const Ref<StyleText>& style, const Rect& box,
                             const std::string& txnameIcon, double sizeIcon, double dyIcon)
    : SpriteX(owner, txman), m_box(box), m_label(mkLabelNumber(0, style)) {
  addChild(m_label);
  if (!txnameIcon.empty()) {
    Ref<ImageX> icon = mkImage(txnameIcon, sizeIcon, sizeIcon);
    icon->setY(dyIcon - sizeIcon / 2);
    addChild(icon);
    m_label->setX(sizeIcon * 1.18);
  }
  setTouchable(false);
  // The text is centred by the middle of its digits, so that a comma, which hangs lower, doesn't lift them.
  m_label->setY(-m_label->rcTextBounds().center().y);
  fit();
}

std::string LabelWinnings::txnameCoin(double sizeIcon) {
  return sizeIcon > 80 ? "shared/icons/coin_super" : "shared/icons/coin_medium";
}

void LabelWinnings::alignLeft() {
  m_shareLeft = 0;
  fit();
}

double LabelWinnings::value() const {
  return m_label->value();
}

void LabelWinnings::setValue(double value) {
  if (std::floor(value) == this->value()) return;
  m_label->setValue(std::floor(value));
  fit();
}

void LabelWinnings::countTo(double value, int32_t dtick) {
  if (m_tweener) m_tweener->dispose();
  if (dtick == 0) return setValue(value);
  m_tweener = mkTweener(this, dtick)->tweenTo("value", value)->start();
}

NumberField LabelWinnings::number(std::string_view name) {
  if (name == "value") return {{this, &LabelWinnings::value}, {this, &LabelWinnings::setValue}};
  return SpriteX::number(name);
}

void LabelWinnings::fit() {
  Rect text = m_label->rcTextBounds();
  double width = m_label->x() + text.right();
  double scale = std::min({1., m_box.width / width, m_box.height / m_label->styleText()->size()});
  setScale(scale);
  setPosition(m_box.x + (m_box.width - width * scale) * m_shareLeft, m_box.center().y);
}

}  // namespace gamekit
