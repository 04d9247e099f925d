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

// The second table. A shared one is turned so that the player sits in the middle; at a solo one all five seats are his.
class ViewRoomBlackjack2 : public ViewRoomSocial {
 public:
  // Calls back once the player's avatar has taken its place.
  ViewRoomBlackjack2(Autocleaner* owner, MavRoomBlackjack2* mav, const Callback<void()>& functionOnLoaded);

  // A card is leaving the shoe.
  void dealCard();
  // Big wins of one round are celebrated together, once no cards are left that they would cover.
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

  // Ends when its condition holds, or after 15 seconds without it.
  struct Wait {
    Callback<bool()> fReady;
    Callback<void(bool fCame)> then;
    int32_t tickBegun;
  };

  const Ref<MavRoomBlackjack2> m_mav;
  const Callback<void()> m_functionOnLoaded;
  bool m_fManifestsLoaded = false;
  // From the back to the front.
  Ref<Container> m_rglayer[3];
  Ref<ViewDealer> m_viewDealer;
  std::vector<Ref<ViewPlayer>> m_rgviewPlayer;
  std::vector<Ref<ViewBlackjackUI>> m_rgviewUI;
  Ref<DisplayObject> m_noticeRefusal;
  double m_coinsBigWin = 0;
  bool m_fBlackjack = false;  // among them
  std::vector<Wait> m_rgwait;
  Timer m_timerWaits{this};
};

}  // namespace blackjack::second
