#include "shell/daily_coins/views/SpriteSpinner.h"

#include <cmath>

#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "services/tweening/Tweener.h"

namespace shell {

SpriteSpinner::SpriteSpinner(Autocleaner* owner, double width, double height)
    : SpriteView(owner), m_width(width), m_heightPiece(height / 3) {
  setClipRect(Rect{0, 0, width, height});
}

void SpriteSpinner::addPiece(int32_t value, const std::string& txname) {
  Ref<Container> piece = make<Container>();
  piece->addChild(mkImage(txname, m_width, m_heightPiece));
  Ref<StyleText> style =
      KstyleTextDialog::SMALL_BUTTON_WHITE_MONEY->clone().color(0x2B1724).size(m_width * 0.26).finish();
  Ref<LabelNumber> number = mkLabelNumber(value, style);
  const Rect rcAmount{6, 6, m_width - 12, m_heightPiece - 12};
  HelperDob::shrinkToFit(number, rcAmount.width, -1);
  const Rglayp rglayp{mkImage("shared/icons/coin_small"), number};
  Ref<Container> amount = make<Container>();
  Layr::listV(Krefpt::Top, 0, rglayp, amount);
  Layr::alignX(Krefpt::Center, amount->width() / 2, rglayp);
  HelperDob::addFitted(piece, amount, rcAmount);
  addChild(piece);
  moveTo(0);
}

void SpriteSpinner::moveTo(double position) {
  m_position = position;
  for (int i = 0; i < cchild(); ++i) childAt(i)->setY((std::fmod(position + i + 2, cchild()) - 1) * m_heightPiece);
}

void SpriteSpinner::start(double rate) {
  m_rate = rate;
  onEnterFrame({this, &SpriteSpinner::run});
}

void SpriteSpinner::run(double dsecond) {
  moveTo(m_position + 20 * m_rate * dsecond);
}

void SpriteSpinner::stop(const Callback<void()>& functionAtRest) {
  offEnterFrame({this, &SpriteSpinner::run});
  auto move = [](SpriteSpinner* self, std::string_view, double position) { self->moveTo(position); };
  auto rest = [](SpriteSpinner* self, const Callback<void()>& functionAtRest) {
    for (int i = 1; i < self->cchild(); ++i) self->childAt(i)->setAlpha(0.6);  // dims all pieces but the one that pays
    functionAtRest();
  };
  mkTweener(this, 600, &EasingCubic::easeOut)
      ->setFunctionSetValue({this, move})
      ->tweenFromTo("position", m_position, std::ceil((m_position + 1) / cchild()) * cchild())
      ->setComplete({this, rest, functionAtRest})
      ->start();
}

}  // namespace shell
