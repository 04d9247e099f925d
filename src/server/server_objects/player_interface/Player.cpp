/*
 * Keeps the signed-in player's coins and gems, and lets the displayed amounts follow gradually. An
 * adjustment writes the real balance at once and then passes the new total to `slide`, which
 * starts a tween on the matching display field. Other methods compare the client's coins with the
 * server's, count down unclaimed levels and renew the online status when a player enters or leaves
 * the room.
 */
#include "server/server_objects/player_interface/Player.h"

#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "server/server_objects/coin_syncing/HelperCoinSyncDebugger.h"
#include "server/server_objects/player_interface/Kemailnotify.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace server {

Player::Player() = default;
PlayerFriend::PlayerFriend() = default;
PlayerFull::PlayerFull() = default;
PlayerMe::PlayerMe() = default;

void Player::fInSameRoom_OnlyRoomplayersToCall(bool fInSameRoom) {
  if (fInSameRoom == m_fInSameRoom) return;
  fInSameRoom_(fInSameRoom);
  // The flag has to be set before this, since `PlayerImp::setOnline` counts a player in the same
  // room as online.
  Pcache::setOnlineStatus(this, fOnline());
}

bool PlayerMe::getEmailNotify(const Kemailnotify* kemailnotify) const {
  return kemailnotify->getEnabled(m_bitfieldKemailnotify);
}

void PlayerMe::adjustCoinBalance(std::string_view stDescription, double dcoin, int32_t dtickTween) {
  HelperCoinSyncDebugger::instance()->notifyChange(stDescription, coinBalance(), dcoin);
  coinBalance_(coinBalance() + dcoin);
  slide(m_tweenerCoinBalanceDisplay, "coinBalanceDisplay", coinBalance(), dtickTween);
}

void PlayerMe::adjustGemBalance(double dgem, int32_t dtickTween) {
  gemBalance_(HelperNumber::wrapToInt(gemBalance() + dgem));
  slide(m_tweenerGemBalanceDisplay, "gemBalanceDisplay", gemBalance(), dtickTween);
}

void PlayerMe::slide(Weak<Tweener>& tweener, std::string_view fieldname, double valueEnd, int32_t dtickTween) {
  // Disposing of the previous tween keeps two of them from writing the same field. The new one
  // heads for the latest total.
  if (tweener) tweener->dispose();
  tweener = Tweener::mk(Caches::owner(), this, dtickTween)->tweenTo(fieldname, valueEnd)->start();
}

void PlayerMe::verifyCoinBalanceInSync(std::string_view stComponent) const {
  if (coinBalance() == coinBalanceServer()) return;
  std::string st = text("[", stComponent, "] Coin balances are out of sync!  Server: ", coinBalanceServer(),
                        " Client: ", coinBalance());
  Output::warn(this, st);
  Output::sendServerLog(this, st);
}

void PlayerMe::notifyLevelUp() {
  if (dlevelEarned() > 0) dlevelEarned_(dlevelEarned() - 1);
}

}  // namespace server
