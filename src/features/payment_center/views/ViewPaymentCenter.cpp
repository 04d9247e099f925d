#include "features/payment_center/views/ViewPaymentCenter.h"

#include <string>
#include <string_view>

#include "core/debugging/Debugging.h"
#include "core/display_strings/FString.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/layout/Put.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "features/payment_center/mavs/MavPaymentCenter.h"
#include "features/payment_center/mavs/MavProduct.h"
#include "features/payment_center/views/ViewCheckout.h"
#include "features/payment_center/views/ViewListboxProducts.h"

namespace payment_center {
namespace viewPaymentCenter_cpp {

constexpr double kMargin = 40, kHeightTab = 160;

Ref<StyleButton> styleTab() {
  auto tab = [](std::string_view stUp, std::string_view stOver, double duIconSpacing) {
    std::string_view txnameStart = "shared/ui/dialogs/standard_tabbed/header_";
    return StyleButtonTx::build()
        .txnameUp(text(txnameStart, stUp))
        .txnameOver(text(txnameStart, stOver))
        .slice(Slice3(40, 40))
        .styleText(KstyleText::StandardButton->clone().centerXY().finish())
        .margins(50, 0, 70, 0)
        .centerXY()
        .duIconSpacing(duIconSpacing);
  };
  return tab("up", "over", 20).styleSelected(tab("selected", "selected", 40).alphaDisabled(1).finish()).finish();
}

}  // namespace viewPaymentCenter_cpp

ViewPaymentCenter::ViewPaymentCenter(Autocleaner* owner, MavPaymentCenter* mav, double width, double height)
    : ViewArea(owner, width, height), m_mav(mav) {
  using namespace viewPaymentCenter_cpp;
  Put::at(
      this,
      mkSlice("shared/ui/dialogs/standard_tabbed/background", Slice9(40, 40, 40, 40), width, height - kHeightTab + 2),
      {0, kHeightTab - 2});
  m_spinner = Put::at(this, KstyleGame::mkSpinner(this, width, height), {});
  subscribe(mav, mav->prop_fProductsReady, {this, &ViewPaymentCenter::onProducts}, mav->fProductsReady());
  subscribe(mav, mav->prop_fFailedToLoadProducts, {this, &ViewPaymentCenter::showFailure},
            mav->fFailedToLoadProducts());
}

Rect ViewPaymentCenter::rcContent() const {
  using namespace viewPaymentCenter_cpp;
  return Rect{0, kHeightTab, width(), height() - kHeightTab}.grown(-kMargin, -kMargin);
}

void ViewPaymentCenter::onProducts() {
  buildTabs();
  if (m_rgmavTab->length() == 0) return showFailure();
  takeAway(m_spinner);
  make<HelperMutuallyExclusiveMav>(this, m_rgmavTab.get(),
                                   HelperMutuallyExclusiveMav::Changed{this, &ViewPaymentCenter::onTab});
  MavTab* mavTabFirst = m_mav->fShowGemsTab && m_mavTabRewarded ? m_mavTabRewarded.get() : m_rgmavTab->getAt(0);
  mavTabFirst->command_select();
  subscribe(m_mav, m_mav->prop_campaign, {this, &ViewPaymentCenter::onSelection});
  subscribe(m_mav, m_mav->prop_mavProductSelected, {this, &ViewPaymentCenter::onSelection}, true);
}

// Phones' stores sell Gems only. Who asks for a membership there is told so.
void ViewPaymentCenter::addTab(const Ktab& ktab) {
  bool fAskedFor = &ktab == &Ktab::Membership && !m_mav->fShowGemsTab && m_mav->rgmavProductGems()->length() > 0;
  if ((m_mav->*ktab.rgmavProduct)()->length() == 0 && !fAskedFor) return;
  auto mavTab = make<MavTab>(this, LS(ktab.stkey), ktab.txnameIcon);
  m_rgmavTab->push(mavTab);
  if (ktab.fRewarded) m_mavTabRewarded = mavTab;
  Button* button = m_tabs->add(mavTab, {this, &ViewPaymentCenter::mkList, &ktab})->button;
  subscribeTrig(button, button->trig_clicked, {m_mav.get(), &MavPaymentCenter::command_clearSelection});
}

Ref<DisplayObject> ViewPaymentCenter::mkList(const Ktab* ktab, Autocleaner* owner, double width, double height) {
  using viewPaymentCenter_cpp::kMargin;
  if ((m_mav->*ktab->rgmavProduct)()->length() == 0)
    return KstyleGame::mkLabelEmpty(this, LS("qy.payment_center.error.no_memberships"), width, height);
  auto list = make<ViewListboxProducts>(owner, m_mav, width - 2 * kMargin, height - 2 * kMargin, *ktab);
  list->setPosition(kMargin, kMargin);
  return list;
}

void ViewPaymentCenter::buildTabs() {
  using namespace viewPaymentCenter_cpp;
  addChild(m_tabs =
               make<ViewTabs>(this, StyleTabs{.styleButton = styleTab(), .height = kHeightTab}, width(), height()));
  for (const Ktab* ktab : {&Ktab::Membership, &Ktab::Gems}) addTab(*ktab);
  if (!m_mav->fForMe()) {
    Put::left(
        this,
        mkLabel(LS("qy.payment_center.gift_for", m_mav->player->name()), KstyleTextDialog::INTERACTIVE_TEXT_YELLOW),
        {m_tabs->xNext() + kMargin, kHeightTab / 2}, 750);
  }
  if (m_mav->loyalty() && Future::fEnabled()) {
    // The button is beside the close button.
    m_buttonLoyalty = Put::right(this, mkLoyaltyButton(), {width() - 170, kHeightTab / 2});
  }
}

Ref<Button> ViewPaymentCenter::mkLoyaltyButton() {
  Ref<StyleButton> style = StyleButtonTx::build()
                               .txnameUp("features/purchase_center/icons/gems_long")
                               .styleText(KstyleText::B3->clone().centerY().finish())
                               .marginLeft(530)
                               .centerY()
                               .pctMouseZoom(0.03)
                               .finish();
  std::string stValue = LabelNumber::formatNumber(
      m_mav->loyalty()->value(), KstyleText::B3->clone().numformat(Knumformat::AbbreviateToFourDigits).finish().get());
  return mkButtonText(style, LS("qy.number.percent", stValue), 709, 200,
                      {m_mav.get(), &MavPaymentCenter::command_showLoyaltyRewardsDetails});
}

void ViewPaymentCenter::showFailure() {
  takeAway(m_spinner);
  addChild(KstyleGame::mkLabelEmpty(this, LS("qy.payment_center.error.no_products"), width(), height()));
}

void ViewPaymentCenter::onTab(MavSelectable* mavTab) {
  if (m_buttonLoyalty) m_buttonLoyalty->setVisible(mavTab == m_mavTabRewarded);
}

// Shows the checkout of the selected product. A click on the selected tab then leads back to the list.
void ViewPaymentCenter::onSelection() {
  takeAway(m_checkout);
  if (MavProduct* mavProduct = m_mav->mavProductSelected()) {
    Rect rc = rcContent();
    m_checkout = Put::at(this, make<ViewCheckout>(this, m_mav, mavProduct, rc.width, rc.height), {rc.x, rc.y});
  }
  m_tabs->setCovered(bool(m_checkout));
}

}  // namespace payment_center
