#pragma once

#include <map>

#include "app/model_view/SpriteView.h"
#include "games/blackjack/controllers/BlackjackCore.h"

namespace blackjack::classic {

class BlackjackAssets;
class HelpDialog;
class MavRoomBlackjack;
class Spotlight;
class UIDealerPuppeteer;
class UIOutOfChipsPuppeteer;
class UIPlayerInstancePuppeteer;
class UIPlayerInterfacePuppeteer;

// The classic table's screen. It plays the core's states back one at a time: a state in which seats are dealt cards
// lasts until those have turned; one with results until the dealer has shown her hand and each seat its result; any
// other is passed at once.
class UIMain : public SpriteView {
 public:
  UIMain(Autocleaner* owner, BlackjackCore* core, MavRoomBlackjack* mav, const BlackjackAssets& assets);

  void onKey(int code);
  // Forgets the avatar of a player who has left. It is fading out by itself.
  void removePlayer(int32_t userID) { m_mp_userid_avatar.erase(userID); }

  // What is won, and what is asked, stands above it.
  const Ref<Container> layerOfChatBubbles = make<Container>();

 private:
  enum class Wait { None, Cards, Showdown, Results, Frozen };

  void addSeats(MavRoomBlackjack* mav, const BlackjackAssets& assets);
  void onPlayerEntered(ViewAvatar* avatar, int32_t position);
  void teachReactions(ViewAvatar* avatar);
  void onSpotlight(int32_t userID);
  void onCoins();

  void playStates();
  void executeNextPokerState(BlackjackState& state);
  void checkOutOfCoins(const BlackjackState& state);
  void showSeats(BlackjackState& state);
  bool fSeatsWaitForCards() const;
  void onCardsDealt();
  void onShowdownDealt();
  void showResultsAfter(int32_t seatBefore);
  void endState();
  void freeze();

  const Ref<BlackjackCore> m_core;
  const Ref<Container> m_spritePlayers = make<Container>();
  std::map<int32_t, Weak<ViewAvatar>> m_mp_userid_avatar;
  Ref<Spotlight> m_spotlight;
  Ref<HelpDialog> m_help;
  Ref<UIDealerPuppeteer> m_dealerPuppeteer;
  // The seats by position; the first is the player's own.
  Ref<UIPlayerInstancePuppeteer> m_rgPlayerPuppeteer[kCseat];
  Ref<UIPlayerInterfacePuppeteer> m_playerInterfacePuppeteer;
  Ref<UIOutOfChipsPuppeteer> m_outOfCoinsPuppeteer;

  SeatOrder m_shiftedSeatArray;  // empty while the player has no seat
  Wait m_wait = Wait::None;
  Timer m_timerResults{this};
};

}  // namespace blackjack::classic
