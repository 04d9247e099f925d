#include "games/slotmachine/views/SlotBanner.h"

#include "display/layout/HelperDob.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "games/slotmachine/model/Layout.h"
#include "games/slotmachine/views/LabelSlotWinnings.h"
#include "games/slotmachine/views/SlotReels.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Tweener.h"

namespace slotmachine {

SlotBanner::SlotBanner(Autocleaner* owner, const ConfigSlotMachine& config, const FString& stHeadline,
                       const Kcurrency* kcurrency, double amount, int32_t dtickCount)
    : SpriteView(owner) {
  constexpr double kWidth = Layout::rcFrame.width, kHeightHeadline = 300;
  const DataTextField& field = config.dataPayoutPopup;
  double height = kHeightHeadline + (kcurrency ? field.box.height : 0), top = -height / 2;
  Ref<glaze::Quad> band = mkQuad(kWidth, height, shade(config.payoutBackgroundColor, 0.5), 0.9);
  band->setPosition(-kWidth / 2, top);
  addChild(band);
  for (double side : {-1, 1}) {
    for (auto [distance, color] : {std::pair{6., 0xE8C358u}, {18., config.payoutOverlayTextColor}}) {
      Ref<glaze::Quad> edge = mkQuad(kWidth, 12, color);
      edge->setPosition(-kWidth / 2, side * (distance - top) - 6);
      addChild(edge);
    }
  }

  auto content = make<Container>();
  addChild(content);
  Ref<Label> headline = mkLabel(stHeadline, KstyleText::H1->clone().size(190).color(0xFFF0B8).finish());
  HelperDob::shrinkToFit(headline, kWidth - 300, -1);
  headline->setPosition(-headline->width() / 2, top + (kHeightHeadline - headline->height()) / 2);
  content->addChild(headline);
  if (kcurrency) {
    Rect box{150 - kWidth / 2, top + kHeightHeadline - 40, kWidth - 300, field.box.height};
    auto label =
        make<LabelSlotWinnings>(this, txman(), kcurrency, styleOfNumbers(KfontSlot::Payout, field.size, field.color),
                                box, std::min(field.sizeIcon, field.size * 0.9));
    label->countTo(amount, dtickCount);
    content->addChild(label);
  }
  setPosition(kWidth / 2, field.box.center().y - 60);
  setTouchable(false);
  mkTweener(this, 180)->tweenFromTo("scaleY", 0, 1)->start();
  mkTweener(content, 450, &EasingBack::easeOut)->tweenFromTo("scaleX", 0.3, 1)->tweenFromTo("scaleY", 0.3, 1)->start();
}

void SlotBanner::fadeOutAfter(int32_t dtick) {
  mkTweener(this, 300)
      ->tweenTo("alpha", 0)
      ->setDelay(dtick)
      ->setComplete({this, [](SlotBanner* banner) { banner->removeFromParent(true); }})
      ->start();
}

}  // namespace slotmachine
