/*
 * Fills the game tabs of a category, and opens a player's card or profile from a row. A category
 * is built in one go from its game definitions; afterwards only its current game changes. Both
 * ways of opening a player go through `fetch`, which asks `Pcache` for the full record and
 * continues in a callback, so the view may have changed by the time anything opens.
 */
#include "features/leaderboard/mavs/MavChoices.h"

#include <optional>

#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/Gamecat.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "app/profile_communication/KtabProfile.h"
#include "app/shell_communication/Linkshell.h"
#include "core/display_strings/FString.h"
#include "platform/glaze/Container.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace leaderboard {

// With 3 neighbours, `placesShown` gives at most 3 + 7 = 10 rows, against 3 + 9 = 12 for `Third`.
const Generation Generation::Second{.cneighbour = 3,
                                    .fPreviousTimespans = false,
                                    .fLogos = true,
                                    .fProfiles = true,
                                    .stkeyAllGames = "qy.leaderboard2.all_games",
                                    .txnameAllGames = "",
                                    .stkeyFriendsOnly = "qy.leaderboard2.friends_only",
                                    .stkeyGlobal = "qy.leaderboard2.global"};
const Generation Generation::Third{.cneighbour = 4,
                                   .fPreviousTimespans = true,
                                   .fLogos = false,
                                   .fProfiles = false,
                                   .stkeyAllGames = "qy.leaderboard2.all_slots",
                                   .txnameAllGames = "features/leaderboard3/icons/all_games",
                                   .stkeyFriendsOnly = "qy.leaderboard3.friends_only",
                                   .stkeyGlobal = "qy.leaderboard3.global"};

MavGamecat::MavGamecat(Autocleaner* owner, const Gamecat* gamecat, const Generation& generation)
    : MavTab(owner, gamecat->nameUI(), std::string(gamecat->txnameIcon)) {
  DefGames rgdefGame = gamecat->rgdefGame();
  if (gamecat == KgamecatCorvella::Bingo) rgdefGame.push_back(KgameCorvella::ThirdParty::Quimble);

  std::optional<Leaderboard> leaderboardOfAll;
  for (const DefGame* def : rgdefGame) {
    // Games without a leaderboard get no tab. If no game is left, `mavGame` stays null, and
    // `MavLeaderboard` drops the category.
    if (def->fComingSoon || !def->leaderboard) continue;
    m_rgmavGame->push(make<MavGame>(this, def->gameid, *def->leaderboard, def->nameDisplay(),
                                    generation.fLogos ? def->txnameLogo : def->txnameMenu));
    // If several games qualify, the last one's leaderboard is used for the common entry.
    if (def->leaderboard->kleaderboard->fIncludeAllGamesOption()) leaderboardOfAll = def->leaderboard;
  }
  if (leaderboardOfAll) {
    // Put in front, so that it becomes the category's first choice below. With two games the order
    // is: all games, first, second.
    m_rgmavGame->unshift(
        make<MavGame>(this, 0, *leaderboardOfAll, LS(generation.stkeyAllGames), generation.txnameAllGames));
  }
  if (m_rgmavGame->length() > 0) mavGame = m_rgmavGame->getAt(0);
}

void MavGameplayer::fetch(const Callback<void(PlayerFull*)>& functionGot) {
  // Only the latest click counts: a fetch still under way is cancelled, so that its player doesn't
  // open as well.
  if (m_fetch) m_fetch->cancel();
  m_fetch = Pcache::getPlayerFull(this, gameplayer->userid, functionGot);
}

void MavGameplayer::showMiniProfile(glaze::Container* parent, double x, double y) {
  // The container is held weakly, because it may be gone before the player arrives;
  // `openMiniprofile` then does nothing.
  fetch({this, &MavGameplayer::openMiniprofile, Weak<glaze::Container>(parent), x, y});
}

void MavGameplayer::openMiniprofile(const Weak<glaze::Container>& parent, double x, double y, PlayerFull* player) {
  if (player && parent && !parent->fDisposed()) Linkshell::instance().openMiniprofile(player, x, y, parent);
}

void MavGameplayer::showProfile() {
  fetch({this, &MavGameplayer::openProfile});
}

// Opens the profile; the shell then closes all boards.
void MavGameplayer::openProfile(PlayerFull* player) {
  if (player) Linkshell::instance().openProfileTab(player, KtabProfile::About);
}

}  // namespace leaderboard
