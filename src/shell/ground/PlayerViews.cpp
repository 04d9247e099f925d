#include "shell/ground/PlayerViews.h"

#include <algorithm>

#include "avatar/static_images/SpriteHeadshotSimple.h"
#include "display/layout/HelperDob.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"
#include "shell/ground/KstyleShell.h"

namespace shell {

namespace playerViews_cpp {

constexpr double kHeightBar = 40, kHeightLevel = 132;

void align(DisplayObject* dob, Krefpt krefptX, double width) {
  Layr::alignX(krefptX, krefptX == Krefpt::Center ? width / 2 : 0, dob);
}

}  // namespace playerViews_cpp

ViewHeadshotMe::ViewHeadshotMe(Autocleaner* owner, double size)
    : ViewHeadshot(owner, Pcache::playerMe()->url(), Pcache::playerMe()->versionImage(), size) {
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_versionImage, {this, &ViewHeadshotMe::update});
}

void ViewHeadshotMe::update() {
  m_head->setPlayer(Pcache::playerMe()->url(), Pcache::playerMe()->versionImage());
}

ViewNameMe::ViewNameMe(Autocleaner* owner, const Ref<StyleText>& style, double width, Krefpt krefptX)
    : ViewArea(owner, width, style->size() * 1.25), m_label(mkLabelString("", style)), m_krefptX(krefptX) {
  addChild(m_label);
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_name, {this, &ViewNameMe::update}, true);
}

void ViewNameMe::update() {
  m_label->setSt(Pcache::playerMe()->name());
  m_label->setScale(1);
  HelperDob::shrinkToFit(m_label, width(), -1);
  playerViews_cpp::align(m_label, m_krefptX, width());
  Layr::centerY(height() / 2, m_label);
}

ViewLevelMe::ViewLevelMe(Autocleaner* owner, double width, Krefpt krefptX)
    : ViewArea(owner, width, playerViews_cpp::kHeightLevel),
      m_label(mkLabel(FString::Empty, KstyleShell::Title->clone().size(62).finish())),
      m_fill(mkSlice("shell_new/frames/level_fill", Slice3(18, 18), playerViews_cpp::kHeightBar,
                     playerViews_cpp::kHeightBar)),
      m_krefptX(krefptX) {
  addChild(m_label);
  Ref<SpriteSlice> gutter = mkSlice("shell_new/frames/level_bg", Slice3(18, 18), width, playerViews_cpp::kHeightBar);
  Layr::alignY(Krefpt::Bottom, height(), {gutter, m_fill}, this);
  PlayerMe* playerMe = Pcache::playerMe();
  subscribe(playerMe, playerMe->prop_level, {this, &ViewLevelMe::onLevel}, true);
  subscribe(playerMe, playerMe->prop_pctToNextLevel, {this, &ViewLevelMe::onProgress}, true);
  m_tweener->stop(true);
}

void ViewLevelMe::onLevel() {
  m_label->setSt(LS("qy.shell.level", Pcache::playerMe()->level()));
  playerViews_cpp::align(m_label, m_krefptX, width());
}

void ViewLevelMe::onProgress() {
  using playerViews_cpp::kHeightBar;
  double pct = std::clamp(Pcache::playerMe()->pctToNextLevel(), 0., 1.);
  m_fill->setVisible(pct > 0);
  if (m_tweener) m_tweener->dispose();
  m_tweener = mkTweener(m_fill, 400, &EasingCubic::easeOut);
  m_tweener->tweenTo("width", kHeightBar + pct * (width() - kHeightBar))->start();
}

}  // namespace shell
