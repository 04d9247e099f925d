/*
 * Shows the player's gems and a tile for each offer wall. The dialog opens with a spinner, and
 * drawOffers replaces it once the model reports that the walls are loaded: with a message if there
 * are none, otherwise with the header and a grid of tiles. Presses on a tile go directly to that
 * wall's own model. Closing and buying go through MavGemCentral, which also reports when the
 * offers are unavailable.
 */
#include "features/gem_central/DialogGemCentral.h"

#include <algorithm>

#include "app/currency_display/ViewPlayerMoney.h"
#include "app/model_view/SpriteView.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/StyleButton.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "features/gem_central/KGemProvider.h"
#include "features/gem_central/MavGemCentral.h"

namespace gem_central {
namespace dialogGemCentral_cpp {

constexpr double kWidth = 2140, kHeight = 1180, kMarginSide = 160;
// The cells are 100 larger than the tiles in both directions, which is the gap between tiles.
constexpr double kWidthTile = 650, kHeightTile = 450, kDxCell = 750, kDyCell = 550, kInset = 36;
constexpr int32_t kccolumn = 3;
// The header is placed in the header of the dialog's frame, above the content.
constexpr double kHeightHeader = 150, kYHeader = -150, kYDivider = 0, kYTiles = 100;

// The whole tile is one button. The go button on its face is only a picture of a button: it takes
// no touches itself and copies the state of the tile.
class ViewWallTile : public SpriteView {
 public:
  ViewWallTile(Autocleaner* owner, MavGemProvider* mav) : SpriteView(owner) {
    const KGemProvider& provider = *mav->kgemprovider;
    Ref<StyleButton> styleTile = StyleButtonTx::build()
                                     .txnameUp("features/gem_center/buttons/item_up")
                                     .slice(Slice9(40, 40, 40, 40))
                                     .pctMouseZoom(0.05)
                                     .finish(),
                     styleGo = buildTextured("features/gem_center/buttons/go_")
                                   .slice(Slice9(40, 40, 40, 40))
                                   .styleText(KstyleText::SmallButton)
                                   .duIconSpacing(10)
                                   .centerXY()
                                   .finish();
    auto face = make<Container>();
    Put::at(face, mkImage(provider.stProviderIcon()), {kInset, kInset});
    m_buttonGo = mkButtonIconText(styleGo, "shared/icons/gem_small", LS("qy.gem_central.go"), 200, 110);
    // Otherwise it would catch the touches in its area, and they wouldn't reach the tile.
    m_buttonGo->setTouchable(false);
    // The line on which the go button and the name are centred: with a button 110 high, 450 - 36 -
    // 55 = 359.
    double yBottom = kHeightTile - kInset - m_buttonGo->height() / 2;
    Put::right(face, m_buttonGo, {kWidthTile - kInset, yBottom});
    // The go button must be placed first, because its x limits the name's width. At x 414 the name
    // may be 414 - 36 - 10 = 368 wide and ends 10 before the button. Names of 14 characters or
    // more get the style T3.
    Put::left(
        face,
        mkLabelString(provider.stProviderName, provider.stProviderName.size() < 14 ? KstyleText::T2 : KstyleText::T3),
        {kInset, yBottom}, m_buttonGo->x() - kInset - 10);
    addChild(m_tile =
                 mkButton(styleTile, face, kWidthTile, kHeightTile, {mav, &MavGemProvider::command_showOfferWall}));
    // Runs on touches of the tile, so that the go button shows the same state as the tile.
    onTouch({this, &ViewWallTile::passStateOn});
  }

 private:
  void passStateOn() { m_buttonGo->setKbuttonstate(m_tile->kbuttonstate()); }

  Ref<Button> m_tile, m_buttonGo;
};

}  // namespace dialogGemCentral_cpp

DialogGemCentral::DialogGemCentral(Autocleaner* owner, MavGemCentral* mav)
    : DialogView(owner,
                 KstyleDialog::Standard->clone()
                     .marginLeft(dialogGemCentral_cpp::kMarginSide)
                     .marginRight(dialogGemCentral_cpp::kMarginSide)
                     .finish(),
                 nullptr, dialogGemCentral_cpp::kWidth, dialogGemCentral_cpp::kHeight, LS("qy.gem_central.title"),
                 false),
      m_mav(mav) {
  // The dialog doesn't remove itself on closing; trig_close passes the event to the model's
  // command_close instead.
  fAutoRemoveAndDisposeOnClose = false;
  triggers().add(trig_close, mav, {mav, &MavGemCentral::command_close});
  spriteContent()->addChild(KstyleGame::mkSpinner(this, widthContent(), heightContent()));
  // The last argument has the offers drawn at once if they were loaded before the dialog opened.
  // Otherwise drawOffers must wait, since it reads the list of walls.
  subscribe(mav, mav->prop_fLoaded, {this, &DialogGemCentral::drawOffers}, mav->fLoaded());
  subscribeTrig(mav, mav->trig_unavailable, {this, &DialogGemCentral::onUnavailable});
}

void DialogGemCentral::drawOffers() {
  using namespace dialogGemCentral_cpp;
  // Takes away the spinner, or what an earlier call has drawn.
  spriteContent()->removeChildren(true);
  int32_t cwall = m_mav->rgmavGemProvider()->length();
  // Returns before the header is drawn, so without offers the balance and the button to buy gems
  // are missing too.
  if (cwall == 0) {
    Put::center(spriteContent(), mkLabel(LS("qy.gem_central.no_offers"), KstyleText::B1), {kWidth / 2, kHeight / 2},
                kWidth);
    return;
  }
  drawHeader();
  Rglayp tiles;
  for (MavGemProvider* mav : *m_mav->rgmavGemProvider()) tiles.push_back(make<ViewWallTile>(this, mav));
  // A single row is centred vertically.
  double x = (kWidth - (std::min(cwall, kccolumn) - 1) * kDxCell - kWidthTile) / 2,
         y = cwall > kccolumn ? kYTiles : kYTiles + kDyCell / 2;
  // One tile starts at x (2140 - 650) / 2 = 745, two at 370. Three or more start at -5, as a full
  // row is 2150 wide, 10 more than the content. A single row lies at y 100 + 275 = 375, several
  // rows start at 100.
  Layr::gridH(int32_t(x), int32_t(y), kccolumn, kDxCell, kDyCell, tiles, Krefpt::Left, Krefpt::Top, spriteContent());
  // The hint needs the free space above a single row, where it is centred on y 375 / 2 = 187.5.
  // With more rows the tiles take that space.
  if (cwall > kccolumn) return;
  Put::center(spriteContent(), mkLabel(LS("qy.gem_central.hint"), KstyleText::BodyLarge), {kWidth / 2, y / 2}, kWidth);
}

void DialogGemCentral::drawHeader() {
  using namespace dialogGemCentral_cpp;
  constexpr double kWidthPanel = 700;
  Container* content = spriteContent();
  // The header is laid out from the right: the panel's place follows from the x of the buy button,
  // whose width depends on its text. If the button starts at 1640, the panel starts at 1640 - 30 -
  // 700 = 910.
  Ref<Button> buy =
      Put::right(content,
                 mkButtonIconText(style()->styleButtonBuy(), "shared/icons/gem_large", LS("qy.gem_central.buy_gems"),
                                  -1, kHeightHeader, {this, &DialogGemCentral::onBuyGems}),
                 {kWidth, kYHeader});
  double xPanel = buy->x() - 30 - kWidthPanel;
  // Comes before the label and the balance, which lie on top of it.
  Put::left(content,
            mkSlice("shared/ui/dialogs/standard/grooved_window", Slice9(40, 40, 40, 40), kWidthPanel, kHeightHeader),
            {xPanel, kYHeader});
  Ref<Label> label =
      Put::left(content, mkLabel(LS("qy.gem_central.your_gems"), KstyleText::BodyMedium), {xPanel + kInset, kYHeader});
  Put::left(content, make<ViewPlayerGems>(this), {label->x() + label->width() + 24, kYHeader});

  // One texture makes both halves of the line. For side 1 it starts at x 0; for side -1 it starts
  // at 2140 and the negative scale mirrors it to the left, so that the halves meet at 1070.
  for (double side : {1, -1}) {
    Put::at(content, mkImage("shared/ui/dialogs/standard/top_divider", kWidth / 2),
            {kWidth / 2 * (1 - side), kYDivider})
        ->setScaleX(side * kWidth / 2 / ManifestTexture::getWidth("shared/ui/dialogs/standard/top_divider"));
  }
}

void DialogGemCentral::onBuyGems() {
  // Closing can release the dialog along with m_mav. The local reference keeps the model alive for
  // the command, and no member is used after close().
  Ref<MavGemCentral> mav = m_mav;
  close();
  mav->command_buyGems();
}

void DialogGemCentral::onUnavailable() {
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.gem_central.title"), LS("qy.gem_central.unavailable"))
      ->showModal(Kmodal::Shell);
}

}  // namespace gem_central
