/*
 * Offers coins for gems, with one panel for each entry of kCoinBuyOptions. A change of the special
 * percentage makes rebuild throw away the whole row and build it anew, with a banner and changed
 * amounts when there is a special. A click on a panel leads to confirm, and agreeing there calls
 * buyCoins on the MavCoinSale. The outcome comes back through its properties, which show the
 * waiting, success and error boxes.
 */
#include "features/coin_sale/DialogCoinSale.h"

#include <numbers>

#include "app/currency_display/ViewPlayerMoney.h"
#include "app/model_view/bindDialog.h"
#include "core/display_strings/FString.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/currency/LabelCurrency.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/texture_assets/ImageX.h"
#include "features/coin_sale/MavCoinSale.h"
#include "platform/glaze/Shapes.h"

namespace coin_sale {
namespace dialogCoinSale_cpp {

using Text = KstyleTextDialog;

constexpr double kWidthPanel = 618, kHeightPanel = 1524, kDxPanels = 28, kDySpecial = 70;
// Texts get 618 - 60 = 558, which leaves 30 free on either side.
constexpr double kXMiddle = kWidthPanel / 2, kWidthText = kWidthPanel - 60;
// The y of the middle of each line in a panel.
constexpr double kYPicture = 250, kYGet = 540, kYCoins = 640, kYBand = 870, kYFor = 1075, kYGems = 1180, kYBuy = 1390;
constexpr double kHeightBand = 220;
constexpr uint32_t kColorBand = 0x14532D;

Ref<StyleButton> stylePanel() {
  return buildTextured("shared/ui/dialogs/standard/panel_").slice(Slice9(48, 48, 48, 48)).finish();
}

Ref<StyleText> styleAmount(double size, uint32_t color = Text::COLOR_WHITE) {
  return Text::BIG_MONEY_INTEGER_WHITE->clone().size(size).color(color).finish();
}

}  // namespace dialogCoinSale_cpp

DialogCoinSale::DialogCoinSale(Autocleaner* owner, MavCoinSale* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, KstyleTextDialog::LARGE_DIALOG_WIDTH,
                 KstyleTextDialog::LARGE_DIALOG_HEIGHT_SANS_BUTTONS, LS("qy.coinsale.coins_sale"), false),
      m_mav(mav) {
  fAutoRemoveAndDisposeOnClose = false;
  ViewPlayerMeMoney::addToDialog(this, true, true);
  // Offers are built at once only if nothing is loading. Until the first rebuild m_offers is null,
  // which onLoading has to allow for.
  subscribe(mav, mav->prop_pctSpecial, {this, &DialogCoinSale::rebuild}, !mav->fLoading());
  subscribe(mav, mav->prop_fLoading, {this, &DialogCoinSale::onLoading}, true);
  // These three follow the purchase: the wait while it runs, then either the coins received or the
  // error. confirm itself doesn't look at the result.
  bindWait(this, mav, mav->prop_fBuying, mav->fBuying(), LS("qy.pleasewait.message"));
  bindDialog(this, mav, mav->prop_coinsReceived, mav->coinsReceived(), {this, &DialogCoinSale::mkNoticeReceived});
  bindNotice(this, mav, mav->prop_stError, mav->stError(), LS("qy.oops"));
}

// Hides the offers while the boost is being loaded, so that nothing is bought at a price that may be about to change.
void DialogCoinSale::onLoading() {
  // The old spinner goes first, so that repeated calls never leave two.
  takeAway(m_labelLoading);
  if (m_offers) m_offers->setVisible(!m_mav->fLoading());
  if (!m_mav->fLoading()) return;
  m_labelLoading =
      Put::at(spriteContent(), KstyleGame::mkSpinner(this, widthContent(), heightContent(), LS("qy.loading")), {});
}

void DialogCoinSale::rebuild() {
  using namespace dialogCoinSale_cpp;
  takeAway(m_offers);
  // Must be set before mkPanel and addBanner, which create their parts through this row.
  m_offers = Put::at(spriteContent(), make<SpriteRow>(this), {});
  Rglayp panels;
  for (const DataCoinBuyOption& option : kCoinBuyOptions) {
    // A number in the list is a gap. It is put before each panel but the first, so three panels
    // would take 3 * 618 + 2 * 28 = 1910.
    if (!panels.empty()) panels.push_back(kDxPanels);
    panels.push_back(mkPanel(option));
    // Centres the panels vertically, and moves them down by 70 when the banner needs room above.
    // With a content height of 1700 they start at 88, or at 158 with a special.
    panels.back().dob->setY((heightContent() - kHeightPanel) / 2 + (m_mav->fSpecial() ? kDySpecial : 0));
  }
  Layr::listH(Krefpt::Center, widthContent() / 2, panels, m_offers);
  if (m_mav->fSpecial()) addBanner();
}

void DialogCoinSale::addBanner() {
  using namespace dialogCoinSale_cpp;
  constexpr double kY = 35;
  SpriteRow* row = m_offers;
  // Placed before the other parts so that it lies behind them.
  Put::center(row, row->mkImage("features/bulk_coin_dialog/icons/coinsale_banner"), {widthContent() / 2, kY});
  Ref<DisplayObject> bubble =
      row->mkSlice("features/bulk_coin_dialog/frame/coinsale_bubble", Slice9(10, 10, 50, 50), 300, 100);
  Rglayp parts{row->mkLabelString("2x", styleAmount(130, Text::COLOR_YELLOW)),
               40,
               row->mkImage("shared/icons/coin_large", 120, 120),
               20,
               row->mkLabel(LS("qy.coinsale.coins_sale"), Text::DIALOG_SUBHEADER_WHITE_CENTERED),
               60,
               bubble};
  // Sets the x of each part from their widths and the gaps between them; centerY then brings them
  // to one height.
  Layr::listH(Krefpt::Center, widthContent() / 2, parts, row);
  Layr::centerY(kY, parts);
  // Has to follow listH, which gives the bubble its x. The text is centred in the bubble and kept
  // 30 narrower than it.
  Put::center(row, row->mkLabel(LS("qy.coinsale.today_only"), Text::SMALL_ALLER_WHITE->clone().color(0).finish()),
              {bubble->x() + bubble->width() / 2, kY}, bubble->width() - 30);
}

Ref<DisplayObject> DialogCoinSale::mkPanel(const DataCoinBuyOption& plain) {
  using namespace dialogCoinSale_cpp;
  SpriteRow* row = m_offers;
  // The picture, the gem price and the ribbon are taken from the plain option; the percentage and
  // the purchase use the one with the special applied.
  DataCoinBuyOption today = m_mav->fSpecial() ? plain.dataWithSpecialOption(m_mav->pctSpecial()) : plain;
  // Bound to the amounts that this panel shows. A new percentage rebuilds the panels, and with
  // them what a click would buy.
  Clicked choose{this, &DialogCoinSale::confirm, today};
  auto panel = make<Container>();
  panel->addChild(row->mkButton(stylePanel(), nullptr, kWidthPanel, kHeightPanel, choose));

  Ref<Container> face = Put::at(panel, make<Container>(), {});
  // The face covers the large button, so it must let touches through to it. The buy button is
  // added to the panel instead, which keeps it clickable.
  face->setTouchable(false);
  auto line = [&](const auto& dob, double y) { Put::center(face, dob, {kXMiddle, y}, kWidthText); };
  line(row->mkImage(plain.txCoinsImage), kYPicture);
  addAmounts(face, plain, today);
  // Comes before the two lines of text that lie on it. It reaches from 760 to 980, and they are at
  // 832 and 912.
  Put::center(face, row->mkQuad(kWidthPanel - 12, kHeightBand, kColorBand), {kXMiddle, kYBand});
  line(row->mkLabel(LS("qy.coinsale.plus_up_to_x", HelperNumber::format(today.pctAmount())),
                    Text::INTERACTIVE_TEXT_YELLOW),
       kYBand - 38);
  line(row->mkLabel(LS("qy.coinsale.extra_bonus"), Text::BODY_MEDIUM_WHITE), kYBand + 42);
  line(row->mkLabel(LS("qy.coinsale.for"), Text::BODY_LARGE_WHITE), kYFor);
  line(row->mkLabelGem(plain.gemCost, styleAmount(90)), kYGems);
  if (plain.kcoinRibbon != KcoinRibbon::None) addRibbon(face, plain.kcoinRibbon);

  Put::center(panel, row->mkButtonText(style()->styleButtonConfirm(), LS("qy.button.buy"), -1, -1, choose),
              {kXMiddle, kYBuy});
  return panel;
}

// Without a special there is one amount, at 640. With one, the heading and the plain amount move
// up by 70, to 470 and 570, and the plain amount shrinks from 76 to 60, so that today's amount
// fits below at 675.
void DialogCoinSale::addAmounts(Container* face, const DataCoinBuyOption& plain, const DataCoinBuyOption& today) {
  using namespace dialogCoinSale_cpp;
  SpriteRow* row = m_offers;
  double dy = m_mav->fSpecial() ? -kDySpecial : 0;
  Put::center(face, row->mkLabel(LS("qy.coinsale.get"), Text::BODY_LARGE_WHITE), {kXMiddle, kYGet + dy});
  Ref<LabelCoin> amount =
      Put::center(face, row->mkLabelCoin(plain.coinAmount, styleAmount(m_mav->fSpecial() ? 60 : 76)),
                  {kXMiddle, kYCoins + dy}, kWidthText);
  if (!m_mav->fSpecial()) return;
  // Added after the plain amount so that it lies over it, and made 20 wider than the amount, whose
  // width is known only once its label exists.
  Put::center(face, row->mkImage("features/bulk_coin_dialog/icons/coinsale_negative", amount->width() + 20),
              {kXMiddle, kYCoins + dy});
  Put::center(face, row->mkLabelCoin(today.coinAmount, styleAmount(80, Text::COLOR_LTGREEN)), {kXMiddle, kYCoins + 35},
              kWidthText);
}

// Puts a tag in the top right corner with its text turned by 45 degrees. kcoinRibbon must not be
// None, which mkPanel ensures, as anything but BestDeal is labelled popular.
void DialogCoinSale::addRibbon(Container* panel, KcoinRibbon kcoinRibbon) {
  using namespace dialogCoinSale_cpp;
  Ref<ImageX> tag = m_offers->mkImage("features/bulk_coin_dialog/frame/popular_tag");
  double side = Put::at(panel, tag, {kWidthPanel - tag->width(), 0})->width();
  // The label is centred on this container's origin, so the rotation turns it about its own
  // middle. For a tag 200 wide the origin is at 618 - 74 = 544 and 74, and the text may be 160
  // long.
  Ref<Container> across = Put::at(panel, make<Container>(), {kWidthPanel - 0.37 * side, 0.37 * side});
  FString st = kcoinRibbon == KcoinRibbon::BestDeal ? LS("qy.coinsale.best_deal") : LS("qy.coinsale.popular");
  Put::center(across, m_offers->mkLabel(st, Text::SMALL_BUTTON_WHITE), {}, 0.8 * side);
  across->setRotation(std::numbers::pi / 4);
}

void DialogCoinSale::confirm(const DataCoinBuyOption& option) {
  make<MessageboxConfirm>(this, KstyleDialog::Standard, LS("qy.buycoins.confirm.title"),
                          LS("qy.buycoins.confirm.message", HelperNumber::format(option.coinAmount), option.gemCost),
                          Messagebox::Told{m_mav.get(), &MavCoinSale::buyCoins, option})
      ->showModal(Kmodal::Shell);
}

// Answering the notice closes this dialog as well, so a successful purchase ends the sale, while
// an error leaves the offers open.
Ref<Dialog> DialogCoinSale::mkNoticeReceived(double coins) {
  return make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.buycoins.success.title"),
                                LS("qy.buycoins.success.message", HelperNumber::format(coins)),
                                Messagebox::Told{this, &DialogCoinSale::close});
}

}  // namespace coin_sale
