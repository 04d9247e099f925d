/*
 * Shows coin and gem balances that follow the player's properties. ViewBalance holds the label and
 * the scaling; its subclasses build the label once, then pass each new number to show().
 * ViewPlayerMeMoney puts such views in a row and lays it out again when a balance changes, since
 * the width changes with the number.
 */
#include "app/currency_display/ViewPlayerMoney.h"

#include <algorithm>

#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "display/currency/LabelCurrency.h"
#include "display/dialogs/Dialog.h"
#include "display/layout/HelperDob.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "platform/glaze/Shapes.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

// Must run before show(), which uses the label. The gap of 20 is there only with a prefix.
void ViewBalance::build(const Ref<LabelCurrency>& label, const FString& stPrefix) {
  m_label = label;
  if (stPrefix) m_labelPrefix = mkLabel(stPrefix, label->styleText());
  Layr::listH(Krefpt::Left, 0, {m_labelPrefix, stPrefix ? 20 : 0, m_label}, this);
  Layr::centerY(height() / 2, {m_labelPrefix, m_label});
}

void ViewBalance::show(double value) {
  m_label->setValue(value);
  // Without a limit the scale stays as it is. This also guarantees that at least one of the two
  // ratios below is finite.
  if (m_widthFitTo <= 0 && m_heightFitTo <= 0) return;
  double widthOwn = m_label->x() + m_label->width();
  double heightOwn = std::max(m_label->height(), m_labelPrefix ? m_labelPrefix->height() : 0);
  // The tighter limit wins. To fit 200 by 50, content of 250 by 40 gives the ratios 0.8 and 1.25,
  // so the scale is 0.8. Content smaller than both limits is enlarged.
  double scale = std::min(m_widthFitTo > 0 ? m_widthFitTo / widthOwn : INFINITY,
                          m_heightFitTo > 0 ? m_heightFitTo / heightOwn : INFINITY);
  setScale(scale);
  // The labels' positions are scaled too, so the middle is divided by the scale: 25 / 0.8 = 31.25,
  // which shows at 25.
  if (m_heightFitTo > 0) Layr::centerY(m_heightFitTo / 2 / scale, {m_labelPrefix, m_label});
}

ViewPlayerCoins::ViewPlayerCoins(Autocleaner* owner, PlayerFull* player, const Ref<StyleText>& styleText,
                                 const FString& stPrefix, double widthFitTo, double heightFitTo,
                                 bool fTintWhenOutOfSync)
    : ViewBalance(owner, widthFitTo, heightFitTo), m_player(player) {
  build(mkLabelCoin(player->coinBalanceDisplay(), styleText), stPrefix);
  if (fTintWhenOutOfSync && Debugging::fShowCoinSyncIndicator()) {
    // The server's balance is read from the signed-in player only, so another player gets a
    // warning and no tint.
    if (PlayerMe* me = Pcache::playerMe(); player == me) {
      // Index 0 puts the tint behind the labels.
      addChildAt(m_quadOutOfSync = mkQuad(widthFitTo, heightFitTo, 0xFF0000, 0.6), 0);
      subscribe(me, me->prop_coinBalanceServer, {this, &ViewPlayerCoins::update});
    } else {
      Output::warn(this, "It does not make sense to tint out of sync coins on a non-playerMe");
    }
  }
  subscribe(player, player->prop_coinBalanceDisplay, {this, &ViewPlayerCoins::update}, true);
}

void ViewPlayerCoins::update() {
  show(m_player->coinBalanceDisplay());
  if (!m_quadOutOfSync) return;
  // The quad is a child of this view, so the inverse scale keeps it at the size to fit: 1.25 when
  // the view is at 0.8. It has to come after show(), which sets the view's scale.
  m_quadOutOfSync->setScale(1 / scaleX());
  m_quadOutOfSync->setVisible(m_player->coinBalanceDisplay() != Pcache::playerMe()->coinBalanceServer());
}

ViewPlayerGems::ViewPlayerGems(Autocleaner* owner, const Ref<StyleText>& styleText, const FString& stPrefix,
                               double widthFitTo, double heightFitTo)
    : ViewBalance(owner, widthFitTo, heightFitTo) {
  PlayerMe* me = Pcache::playerMe();
  build(mkLabelGem(me->gemBalanceDisplay(), styleText), stPrefix);
  subscribe(me, me->prop_gemBalanceDisplay, {this, &ViewPlayerGems::update}, true);
}

void ViewPlayerGems::update() {
  show(Pcache::playerMe()->gemBalanceDisplay());
}

ViewPlayerMeMoney::ViewPlayerMeMoney(Autocleaner* owner, bool fShowCoins, bool fShowGems,
                                     const Ref<StyleText>& styleText, const FString& stPrefixCoins,
                                     const FString& stPrefixGems, Krefpt krefpt)
    : SpriteView(owner), m_krefpt(krefpt) {
  Assert::check(fShowCoins || fShowGems, "It does not make sense for fShowCoins and fShowGems to both be false");
  PlayerMe* me = Pcache::playerMe();
  if (fShowCoins) m_rglayp.push_back(make<ViewPlayerCoins>(this, me, styleText, stPrefixCoins));
  // The gap of 60 is only needed between two balances.
  if (fShowCoins && fShowGems) m_rglayp.push_back(60);
  if (fShowGems) m_rglayp.push_back(make<ViewPlayerGems>(this, styleText, stPrefixGems));
  // Either balance can change the width of the row, so both lead to a new layout.
  subscribe(me, me->prop_coinBalanceDisplay, {this, &ViewPlayerMeMoney::layOut});
  subscribe(me, me->prop_gemBalanceDisplay, {this, &ViewPlayerMeMoney::layOut}, true);
}

ViewPlayerMeMoney* ViewPlayerMeMoney::addToDialog(Dialog* dialog, bool fShowCoins, bool fShowGems) {
  Ref<StyleText> style =
      KstyleText::BodyLarge->clone().numformat(Knumformat::Integer).color(KstyleText::DialogHeader->color()).finish();
  auto view = make<ViewPlayerMeMoney>(dialog, fShowCoins, fShowGems, style, LS("qy.currency.my_coins"),
                                      LS("qy.currency.my_gems"), Krefpt::Right);
  // With Krefpt::Right the row ends at its origin, so it grows to the left and keeps its distance
  // from the dialog's right edge however long the numbers get.
  view->setX(dialog->width() - dialog->style()->marginRight());
  view->setTouchable(false);
  Layr::centerY(dialog->style()->marginTop() / 2, view, dialog);
  return view;
}

}  // namespace app
