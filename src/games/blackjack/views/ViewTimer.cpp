/*
 * Draws a seat's countdown as a fill whose width follows the share of time the seat's model
 * reports. The constructor subscribes to that share, and a change starts a half-second tween to
 * the new width. Changes that come while the bar is hidden are dropped, so show() reads the share
 * itself.
 */
#include "games/blackjack/views/ViewTimer.h"

#include <algorithm>

#include "display/layout/Layr.h"
#include "display/texture_assets/ImageX.h"
#include "games/blackjack/mavs/MavPlayer.h"
#include "games/blackjack/model/Layout2.h"
#include "services/tweening/Tweener.h"

namespace blackjack::second {

ViewTimer::ViewTimer(Autocleaner* owner, MavPlayer* mavPlayer, const std::string& txnameDecoration)
    : SpriteView(owner), m_mavPlayer(mavPlayer) {
  Ref<ImageX> background = mkImage(tx("frames/timer_bg"));
  m_imageTimerFill = mkImage(tx("frames/timer_fill"), widthTimerFill);
  Layr::centerXY(0, {background, m_imageTimerFill}, this);
  m_imageTimerFill->setY(m_imageTimerFill->y() - 5);
  if (!txnameDecoration.empty()) {
    m_imageDecoration = mkImage(txnameDecoration);
    Layr::centerXY(0, m_imageDecoration, this);
    m_imageDecoration->setY(m_imageDecoration->y() - m_imageDecoration->height());
  }
  setTouchable(false);
  setVisible(false);
  subscribe(mavPlayer, mavPlayer->prop_pctTimeout, {this, &ViewTimer::onTimeout});
}

void ViewTimer::show(bool fShow) {
  // Without this return, a repeated show(true) would refill the bar and restart the pulse in
  // mid-turn.
  if (fShow == fVisible()) return;
  setVisible(fShow);
  if (m_tweenerDecoration) m_tweenerDecoration->dispose();
  if (!fShow) return;
  // Begins full, not at the width left from the last turn. onTimeout() works here because
  // setVisible() has already run.
  m_imageTimerFill->setWidth(widthTimerFill);
  onTimeout();
  if (!m_imageDecoration) return;
  m_tweenerDecoration = mkTweener(m_imageDecoration, 1000);
  m_tweenerDecoration->tweenFromTo("alpha", 0, 1)->setPingPong(true)->setCountPlayback(0)->start();
}

void ViewTimer::onTimeout() {
  if (!fVisible()) return;
  if (m_tweenerFill) m_tweenerFill->dispose();
  m_tweenerFill = mkTweener(m_imageTimerFill, 500);
  // A share below zero counts as zero, which keeps the target width from going negative; a share
  // of 0.5 gives 161.
  m_tweenerFill->tweenTo("width", widthTimerFill * std::max(m_mavPlayer->pctTimeout(), 0.))->start();
}

}  // namespace blackjack::second
