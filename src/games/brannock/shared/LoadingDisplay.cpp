/*
 * Draws a loading screen whose bar creeps forward between real steps. startLoading sets the number
 * of steps and begins the movement; each stepComplete then counts one more and lets runOn put the
 * bar at its true place and send it on again.
 */
#include "games/brannock/shared/LoadingDisplay.h"

#include <algorithm>

#include "core/debugging/Debugging.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "games/brannock/model/StaticSettings.h"
#include "games/brannock/shared/BrannockStage.h"
#include "games/brannock/shared/TextStyles.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Tweener.h"

namespace brannock {
namespace loadingDisplay_cpp {

constexpr int32_t kDtickStep = 3000;
constexpr double kPctBar = 0.8, kDyLog = 200;

}  // namespace loadingDisplay_cpp

LoadingDisplay::LoadingDisplay(Autocleaner* owner) : SpriteView(owner) {
  Rect area = BrannockStage::area();
  addChild(mkQuad(area.width, area.height, StaticSettings::CARD_FRONT_BORDER_COLOR));
  addChild(m_bar = mkQuad(1, 40, StaticSettings::PRIMARY_YELLOW_COLOR));
  m_bar->setPosition(area.width * (1 - loadingDisplay_cpp::kPctBar) / 2, area.height - 300);
}

void LoadingDisplay::startLoading(int32_t totalLoadSteps) {
  m_cstep = totalLoadSteps;
  // The black copy is added first, 4 to the right and 4 below, and so serves as the white text's
  // shadow.
  for (auto [color, offset] : {std::pair{0x000000, 4}, {0xFFFFFF, 0}}) {
    Ref<Label> label = mkLabel(LS("qy.brannock.loading"), colored(TextStyles::ACTION_TURN_TEXT, color));
    label->alignPivot();
    label->setPosition(BrannockStage::stageWidth() / 2 + offset, BrannockStage::stageHeight() / 2 + offset);
    addChild(label);
  }
  runOn("Asset Manager Loaded");
}

void LoadingDisplay::stepComplete(std::string_view label) {
  ++m_cstepDone;
  runOn(label);
}

void LoadingDisplay::runOn(std::string_view stLog) {
  using namespace loadingDisplay_cpp;
  double widthFull = BrannockStage::stageWidth() * kPctBar;
  // Stops the old tween before the width is set, or both would drive the bar. With 4 steps and 1
  // done, the bar jumps to a quarter and then takes 9000 ticks to fill; after the last step it
  // stays full.
  if (m_tweener) m_tweener->dispose();
  m_bar->setWidth(std::max(1., widthFull * m_cstepDone / m_cstep));
  if (m_cstepDone < m_cstep) {
    m_tweener = mkTweener(m_bar, kDtickStep * (m_cstep - m_cstepDone));
    m_tweener->tweenTo("width", widthFull)->start();
  }
  if (!Future::fEnabled()) return;
  Ref<Label> line = mkLabel(FS(stLog), colored(KstyleText::BodyLarge, 0xFFFFFF));
  line->setPosition(80, 80 + kDyLog * m_cstepDone);
  addChild(line);
}

}  // namespace brannock
