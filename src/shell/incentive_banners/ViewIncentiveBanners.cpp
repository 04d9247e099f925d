#include "shell/incentive_banners/ViewIncentiveBanners.h"

#include "app/json_driven/ViewJsonDriven.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/modal/HelperOutsideClick.h"
#include "display/modal/Kmodal.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "services/game_context/Systeminfo.h"
#include "services/localization/TimeHelper.h"
#include "shell/incentive_banners/MavIncentiveBanners.h"

namespace shell {

namespace viewIncentiveBanners_cpp {

constexpr double kWidthBanner = 1800;

std::string stCoins() {
  return " " + LS("qy.currency.coin_multiple").toString();
}

bool fCountDown(const JsonElement& element) {
  std::string st = LString(element.stValue).stRawValue();
  return st.find("{2}") != st.npos || st.find("{3}") != st.npos;
}

}  // namespace viewIncentiveBanners_cpp

ViewIncentiveBanners::ViewIncentiveBanners(Autocleaner* owner, MavIncentiveBanners* mav)
    : SpriteView(owner), m_mav(mav) {
  subscribeTrig(mav, mav->trig_showBanner, {this, &ViewIncentiveBanners::showBanner});
  subscribeTrig(mav, mav->trig_showResult, {this, &ViewIncentiveBanners::showResult});
  subscribe(mav, mav->prop_fReady, {this, &ViewIncentiveBanners::onReady}, true);
  PlaceController* places = PlaceController::instance();
  subscribe(places, places->prop_roomCurrent, {this, &ViewIncentiveBanners::onRoom}, true);
}

// Banners are shown in the lobby only: elsewhere they would cover the controls. A modal banner isn't a child of this
// view, and is shown everywhere.
void ViewIncentiveBanners::onRoom() {
  setVisible(PlaceController::instance()->defPlaceCurrent() == KplaceCorvella::defPlaceLobby());
}

void ViewIncentiveBanners::onDispose() {
  removeCurrent();
  SpriteView::onDispose();
}

void ViewIncentiveBanners::onReady() {
  if (m_mav->fReady()) m_mav->command_showIncentiveBanner();
}

void ViewIncentiveBanners::removeCurrent() {
  takeAway(m_viewResult);
  Ref<ViewJsonDriven> view = std::exchange(m_viewBanner, nullptr);
  if (!view) return;
  if (view->parent() != this && Kmodal::Shell) Kmodal::Shell->remove(view, false);
  view->removeFromParent(true);
}

void ViewIncentiveBanners::showBanner() {
  removeCurrent();
  const Banner& banner = *m_mav->banner();
  m_viewBanner = make<ViewJsonDriven>(this, m_mav->jsonData(), banner.stLayoutId, layoutArgs(),
                                      ViewJsonDriven::OnButton{this, &ViewIncentiveBanners::onButton});
  bool fCounts = false;
  for (const auto& [element, label] : m_viewBanner->rgtext()) {
    if (!viewIncentiveBanners_cpp::fCountDown(*element)) continue;
    fCounts = true;
    if (!banner.expireDate) label->setSt(LS("qy.rv.incentive.limited_time"));
  }
  if (fCounts && banner.expireDate) m_viewBanner->onEnterFrame({this, &ViewIncentiveBanners::countDown});
  bool fModal = m_viewBanner->layoutData() && m_viewBanner->layoutData()->fModal;
  if (!fModal) return addChild(m_viewBanner);
  Kmodal::Shell->add(m_viewBanner);
  // The helper closes the banner on Escape. A click beside the banner doesn't close it, since the parent counts as
  // inside.
  make<HelperOutsideClick>(m_viewBanner, m_viewBanner, std::vector<DisplayObject*>{m_viewBanner->parent()},
                           Callback<void()>{this, &ViewIncentiveBanners::decline});
}

void ViewIncentiveBanners::decline() {
  m_mav->command_declineBanner();
  removeCurrent();
}

double ViewIncentiveBanners::dtickRemaining() const {
  const std::optional<Date>& date = m_mav->banner()->expireDate;
  return date ? date->milliseconds - Systeminfo::instance()->timeCurrent() : 0;
}

std::vector<std::string> ViewIncentiveBanners::layoutArgs() const {
  int32_t coins = m_mav->banner()->coins;
  TimeHelper::TimeRemaining left = TimeHelper::convertMillisecondsToTimeRemaining(dtickRemaining());
  return {coins ? text(coins) : "-", coins ? viewIncentiveBanners_cpp::stCoins() : "-", text(left.dDuration),
          LS(left.stDurationUnits).toString()};
}

void ViewIncentiveBanners::countDown() {
  dtickRemaining() < 1000 ? removeCurrent() : m_viewBanner->setLayoutArgs(layoutArgs());
}

void ViewIncentiveBanners::onButton(Button*, const JsonElement& element) {
  m_mav->buttonPressed(element);
  removeCurrent();
}

// Shows the reward for saving the character. It is the only offer whose completion the client notices.
void ViewIncentiveBanners::showResult() {
  removeCurrent();
  Ref<SpriteRow> view = make<SpriteRow>(this);
  Ref<ImageX> art = view->mkImage("features/incentive_banners/results");
  Ref<Label> label =
      view->mkLabel(LS("qy.incentive.register.reward", HelperNumber::format(m_mav->bannerAccepted()->coins),
                       viewIncentiveBanners_cpp::stCoins()),
                    KstyleTextDialog::BODY_SMALL_BLACK, 650);
  Ref<Button> close = view->mkButton(KstyleGame::Close, nullptr, -1, -1, {this, &ViewIncentiveBanners::removeCurrent});
  close->setScale(0.6);
  close->setPosition(art->width() - 50, -20);
  view->addChild(art);
  HelperDob::shrinkToFit(label, -1, art->height() - 60);
  Layr::alignX(Krefpt::Right, art->width() - 60, label, view);
  Layr::centerY(art, label);
  view->addChild(close);
  Layr::centerX(viewIncentiveBanners_cpp::kWidthBanner / 2, view);
  addChild(m_viewResult = view);
}

}  // namespace shell
