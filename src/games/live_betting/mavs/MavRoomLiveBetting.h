#pragma once

#include "games/live_betting/mavs/MavBet.h"
#include "games/live_betting/mavs/MavEntries.h"
#include "games/live_betting/mavs/MavLightning.h"
#include "games/live_betting/mavs/Prompt.h"
#include "games/live_betting/model/CacheManager.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace live_betting {

// The room: everything that the server has pushed, the selected game, the dialog and the tutorials. Bets, lightning
// bets and past entries have a Mav each.
class MavRoomLiveBetting : public MavRoomSocial {
 public:
  MavRoomLiveBetting(Autocleaner* owner, Room* room);

  // Asks for the room's data, once the view can show what is pushed.
  COMMAND(command_start)
  const Terms& terms() const { return m_terms; }
  const CacheManager& cache() const { return m_cache; }

  // Fired after any change of the cache, the selection or the open dialogs.
  const Trig trig_changed = trigNext();
  void refresh();

  // The sports that have a tab, and the selected one, which is none before the first tab appears.
  const std::vector<const KSport*>& rgksport() const { return m_rgksport; }
  const KSport* ksport() const { return m_ksport; }
  void selectSport(const KSport* ksport);
  // The game on the scoreboard; and the same game, unless it is over. Both may be none.
  LiveGame* livegameShown() const;
  LiveGame* livegameForBetting() const;
  void selectGame(Long id);
  // The next game of the current sport, as the server named it on entering. None once that game should have begun.
  const UpcomingGameDetails* getUpcomingGameDetails() const;

  const Prompt& prompt() const { return m_prompt; }
  const Trig trig_prompt = trigNext();
  void showPrompt(const Prompt& prompt);
  // Shows a failure that the player hasn't seen. If he has begun another bet since, it waits until that dialog is
  // closed.
  void showWhenFree(const Prompt& prompt);
  COMMAND(command_closePrompt)

  PROPERTY(bool, fHelpShown)
  COMMAND(command_showHelp)
  COMMAND(command_hideHelp)

  bool fHasDialogs() const { return m_prompt.kind != Prompt::None || fHelpShown() || mavEntries->fOpen(); }

  // Whether the player has seen a tutorial. All count as seen until the server has answered.
  bool fSeenTutorial(Tutorial tutorial) const { return m_bitmaskTutorial & tutorial; }
  void setTutorialSeen(Tutorial tutorial);

  void playRandomDanceMove();

  const Ref<MavBet> mavBet;
  const Ref<MavLightning> mavLightning;
  const Ref<MavEntries> mavEntries;

 private:
  void onReceivedClientInitialized(const SretvalClientInitialized& sretval);
  void onStartFailed();
  FString stNoGames() const;
  template <class Push>
  void passToCache(void (CacheManager::*take)(const Fields&));
  void onGamesUpdated(const ServerpushGamesUpdated& push);
  void addValidSport(const KSport* ksport);
  void removeOldGames();

  CacheManager m_cache;
  Terms m_terms;
  std::vector<UpcomingGameDetails> m_rgupcomingGameDetails;
  std::vector<const KSport*> m_rgksport;
  const KSport* m_ksport = nullptr;
  std::map<const KSport*, Long> m_mp_ksport_idGame;  // the game that was last shown for each sport
  Prompt m_prompt;
  std::optional<Prompt> m_promptWaiting;
  uint32_t m_bitmaskTutorial = UINT32_MAX;
  bool m_fStarted = false;
};

}  // namespace live_betting
