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
  bool fMembership = m_mav->rgmavProductMembership()->length() > 0, fGems = m_mav->rgmavProductGems()->length() > 0;
  if (!fMembership && !fGems) return showFailure();
  takeAway(m_spinner);
  buildTabs();
  m_ktab = (m_mav->fShowGemsTab && fGems) || !fMembership ? Gems : Membership;
  subscribe(m_mav, m_mav->prop_mavProductSelected, {this, &ViewPaymentCenter::onSelection}, true);
}

void ViewPaymentCenter::buildTabs() {
  using namespace viewPaymentCenter_cpp;
  double x = 0;
  auto add = [&](Ktab ktab, const MavPaymentCenter::Rows* rgmav, const char* txnameIcon, const FString& st) {
    if (rgmav->length() == 0) return;
    m_rgtab[ktab].button = Put::at(
        this,
        mkButtonIconText(styleTab(), txnameIcon, st, -1, kHeightTab, {this, &ViewPaymentCenter::onTabClicked, ktab}),
        {x, 0});
    x += m_rgtab[ktab].button->width() + 20;
  };
  add(Membership, m_mav->rgmavProductMembership(), "features/purchase_center/icons/crown",
      LS("qy.payment_center.tab_membership"));
  add(Gems, m_mav->rgmavProductGems(), "shared/icons/gem_large", LS("qy.payment_center.tab_gems"));

  if (!m_mav->fForMe()) {
    Put::left(
        this,
        mkLabel(LS("qy.payment_center.gift_for", m_mav->player->name()), KstyleTextDialog::INTERACTIVE_TEXT_YELLOW),
        {x + kMargin, kHeightTab / 2}, 750);
  }
  if (m_mav->loyalty() && Future::fEnabled()) {
    // Beside the close button.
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
  return mkButtonText(style, FS(stValue + "%"), 709, 200,
                      {m_mav.get(), &MavPaymentCenter::command_showLoyaltyRewardsDetails});
}

void ViewPaymentCenter::showFailure() {
  takeAway(m_spinner);
  addChild(KstyleGame::mkLabelEmpty(this, LS("qy.payment_center.error.no_products"), width(), height()));
}

void ViewPaymentCenter::onTabClicked(Ktab ktab) {
  m_ktab = ktab;
  m_mav->command_clearSelection();
  showTab();
}

void ViewPaymentCenter::onSelection() {
  takeAway(m_checkout);
  if (MavProduct* mavProduct = m_mav->mavProductSelected()) {
    Rect rc = rcContent();
    m_checkout = Put::at(this, make<ViewCheckout>(this, m_mav, mavProduct, rc.width, rc.height), {rc.x, rc.y});
  }
  showTab();
}

void ViewPaymentCenter::showTab() {
  if (Ref<DisplayObject>& list = m_rgtab[m_ktab].list; !list) {
    Rect rc = rcContent();
    list =
        Put::at(this, make<ViewListboxProducts>(this, m_mav, rc.width, rc.height, m_ktab == Membership), {rc.x, rc.y});
  }
  for (Ktab ktab : {Membership, Gems}) {
    const Tab& tab = m_rgtab[ktab];
    if (tab.list) tab.list->setVisible(ktab == m_ktab && !m_checkout);
    if (!tab.button) continue;
    tab.button->setSelected(ktab == m_ktab);
    // From the checkout it leads back to the list.
    tab.button->setEnabled(ktab != m_ktab || m_checkout);
  }
  if (m_buttonLoyalty) m_buttonLoyalty->setVisible(m_ktab == Gems);
}

}  // namespace payment_center
