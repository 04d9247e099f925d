#include "gamekit/tables/Chips.h"

#include <algorithm>
#include <cmath>

#include "display/texture_assets/ImageX.h"
#include "gamekit/tables/model/Chips.h"
#include "services/tweening/Tweener.h"

namespace gamekit {

void throwObject(SpriteXAbstract& view, DisplayObject* dob, Point from, Point to, int32_t dtick,
                 const Callback<void()>& functionArrived) {
  double rise = std::hypot(to.x - from.x, to.y - from.y) / 4;
  view.mkTweener(dob, dtick, &EasingSine::easeInOut)
      ->tweenCurveQuadratic(from.x, from.y, (from.x + to.x) / 2, (from.y + to.y) / 2 - rise, to.x, to.y)
      ->setComplete({&view, [](SpriteXAbstract*, const Callback<void()>& arrived) { arrived(); }, functionArrived})
      ->start();
}

SpriteChipStack::SpriteChipStack(Autocleaner* owner, Txman* txman, std::vector<Chip> rgchip, double widthChip,
                                 double dy, int cchipMost)
    : SpriteX(owner, txman), m_rgchip(std::move(rgchip)), m_widthChip(widthChip), m_dy(dy), m_cchipMost(cchipMost) {
  addChild(m_chips);
  setTouchable(false);
}

void SpriteChipStack::setAmount(double amount) {
  if (std::exchange(m_amount, amount) == amount) return;
  while (m_chips->cchild() > 0) m_chips->childAt(0)->removeFromParent(true);
  std::vector<double> rgvalue;
  for (const Chip& chip : m_rgchip) rgvalue.push_back(chip.value);
  for (int ichip : chipsFor(amount, rgvalue, m_cchipMost)) {
    Ref<ImageX> image = mkImage(m_rgchip[ichip].txname);
    image->alignPivot();
    image->setScale(m_widthChip / image->width());
    image->setY(-m_dy * m_chips->cchild());
    m_chips->addChild(image);
  }
}

double SpriteChipStack::yTop() const {
  return -m_dy * std::max(0, m_chips->cchild() - 1);
}

}  // namespace gamekit
