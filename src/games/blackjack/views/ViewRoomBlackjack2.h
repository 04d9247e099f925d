#pragma once

#include "core/helpers/Delayer.h"
#include "games/blackjack/model/Rules.h"
#include "rooms/social_rooms/views/ViewRoomSocial.h"

namespace blackjack::second {

class MavPlayer;
class MavRoomBlackjack2;
class ViewBlackjackUI;
class ViewDealer;
class ViewPlayer;

// The view of the second table. A shared table is turned so that the player sits in the middle; at a solo one all five
// seats are his.
class ViewRoomBlackjack2 : public ViewRoomSocial {
 public:
  // `functionOnLoaded` is called once the player's avatar has taken its place.
  ViewRoomBlackjack2(Autocleaner* owner, MavRoomBlackjack2* mav, const Callback<void()>& functionOnLoaded);

  // Called when a card leaves the shoe.
  void dealCard();
  // Notes a big win. Those of one round are celebrated together, once no cards are left that the celebration would
  // cover.
  void addBigWin(double coins, bool fBlackjack);
  void celebrate();

 private:
  void onDispose() override;
  void initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* avatar) override;

  void onManifests();
  void addSeatFrames();
  void addFront();
  void waitForGameState();
  void onGameState(bool fCame);

  void waitFor(const Callback<bool()>& fReady, const Callback<void(bool fCame)>& then);
  void testWaits();
  bool fAvatarReady(ViewAvatar* avatar);
  void seatAvatar(ViewAvatar* avatar, bool fCame);
  bool fSeatKnown(ViewAvatar* avatar);
  void takeMultiplayerSeat(ViewAvatar* avatar, bool fCame);
  void takeSoloSeats(ViewAvatar* avatar);
  void addControls(MavPlayer* seat);

  void onKey(int code);
  void showRules();
  void showRefusal();
  void onUnexpectedServerResponse();

  // Waits for a condition, for 15 seconds at most.
  struct Wait {
    Callback<bool()> fReady;
    Callback<void(bool fCame)> then;
    int32_t tickBegun;
  };

  const Ref<MavRoomBlackjack2> m_mav;
  const Callback<void()> m_functionOnLoaded;
  bool m_fManifestsLoaded = false;
  // The table's layers, from the back to the front.
  Ref<Container> m_rglayer[3];
  Ref<ViewDealer> m_viewDealer;
  std::vector<Ref<ViewPlayer>> m_rgviewPlayer;
  std::vector<Ref<ViewBlackjackUI>> m_rgviewUI;
  Ref<DisplayObject> m_noticeRefusal;
  double m_coinsBigWin = 0;
  bool m_fBlackjack = false;  // whether a blackjack is among the wins
  std::vector<Wait> m_rgwait;
  Timer m_timerWaits{this};
};

}  // namespace blackjack::second
