/*
 * Holds the chosen game, timeframe and friends filter, and fetches the board for them. A change to
 * a choice runs requestCount, which starts over with a new m_choice and asks for the total and the
 * player's rank; rows are fetched later through requestRange and kept in m_rgmavFragmented.
 */
#include "features/leaderboard/classic/MavLeaderboard.h"

#include <algorithm>

#include "app/profile_communication/KtabProfile.h"
#include "app/shell_communication/Linkshell.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace leaderboard::classic {

MavLeaderboardItem::MavLeaderboardItem(Autocleaner* owner, MavLeaderboard* mav, Topscore* topscore)
    : Mav(owner), topscore(topscore), m_mav(mav) {}

void MavLeaderboardItem::command_showProfile() {
  if (fDisposed()) return;
  m_mav->fEnabled(false);
  Pcache::getPlayer(m_mav, topscore->userID, {this, &MavLeaderboardItem::onPlayer});
}

// Opens the profile; the shell then closes all boards.
void MavLeaderboardItem::onPlayer(Player* player) {
  // If no player came back the board is enabled again, or it would stay untouchable.
  player ? Linkshell::instance().openProfileTab(player, KtabProfile::About) : m_mav->fEnabled(true);
}

MavLeaderboard::MavLeaderboard(Autocleaner* owner) : Mav(owner) {
  for (Prop prop : {prop_ktimeframe, prop_fFriendsOnly, prop_kleaderboardSelected}) {
    subscribe(this, prop, {this, &MavLeaderboard::requestCount});
  }
  requestCount();
}

SreqTopPlayers MavLeaderboard::sreqRange(int32_t first, int32_t count) const {
  return SreqTopPlayers(kleaderboardSelected(), first, ktimeframe()->fDayQuery(), fFriendsOnly(), count);
}

void MavLeaderboard::requestCount() {
  // The requests, replies and rows of a choice are tied to m_choice, so disposing it ends them
  // together; the cached rows must go too, as they belong to it.
  if (m_choice) m_choice->dispose();
  m_choice = make<Mav>(this);
  m_rgmavFragmented.dispose();
  kserror_(std::nullopt);
  fInitialized_(false);
  // One row is enough, since onCount reads only the error, the total and the rank.
  sreqRange(0, 1).send(m_choice, {this, &MavLeaderboard::onCount}, {this, &MavLeaderboard::kserror_, Kserror::Unknown});
}

void MavLeaderboard::onCount(const SretvalTopPlayers& sretval) {
  constexpr int32_t kcpositionMost = 1000;
  if (!fSuccess(sretval.kserror)) return kserror_(sretval.kserror);
  // A total of 25000 becomes 1000, and a negative one becomes 0.
  m_ctopscoreTotal = std::clamp(sretval.total, 0, kcpositionMost);
  m_cPlayerRank = sretval.rank >= 0 && sretval.rank <= kcpositionMost ? sretval.rank : -1;
  fInitialized_(true);
}

void MavLeaderboard::requestRange(int32_t first, int32_t count, const GotRows& functionGot) {
  using Reply = CancellableCallback<int32_t, const Rows&>;
  auto reply = make<Reply>(m_choice, functionGot);
  // Cached rows are handed over in the next frame and not inside this call, so the caller gets
  // them later, as it does rows from the server.
  if (std::optional<Rows> rgmav = m_rgmavFragmented.getRange(first, count))
    return reply->doCallbackNextFrame(first, *rgmav);
  sreqRange(first, count)
      .send(m_choice, {this, &MavLeaderboard::onRange, first, count, reply.get()},
            {reply.get(), &Reply::doCallback, first, Rows()});
}

void MavLeaderboard::onRange(int32_t first, int32_t count, CancellableCallback<int32_t, const Rows&>* reply,
                             const SretvalTopPlayers& sretval) {
  Rows rgmav;
  for (Topscore* topscore : sretval.rgTopscores) {
    if (std::ssize(rgmav) < count) rgmav.push_back(make<MavLeaderboardItem>(m_choice, this, topscore));
  }
  if (m_rgmavFragmented.countAvailableValues() > m_ctopscoreTotal) m_rgmavFragmented.dispose();
  // Cached before the reply, because the dialog rebuilds its cards from the cache once it is told.
  m_rgmavFragmented.addRange(first, rgmav);
  reply->doCallback(first, rgmav);
}

}  // namespace leaderboard::classic
