#pragma once

#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/DefPlace.h"
#include "app/place_navigation/model/Gameconfig.h"
#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"

namespace app {

struct ServerpushSlotChange;
struct SretvalGetSlots;
struct SretvalSlotChange;

// The room that the player is in, or on his way to. `PlaceController` makes it and disposes it when he goes elsewhere.
class Room : public SubscriberAndBroadcastBase {
 public:
  Room(Autocleaner* owner, const DefPlace* defPlace, const DefGame* defGame = nullptr, Gameconfig* gameconfig = nullptr,
       int32_t useridOwner = 0);

  const DefPlace* const defPlace;
  // The game that is played here, or null in a place without one.
  const DefGame* const defGame;
  const Ref<Gameconfig> gameconfig;
  // The player whose suite or party it is, or 0.
  const int32_t useridOwner;

  // The game's options, or null if they are of another class.
  template <class T>
  T* gameconfigAs() const {
    return dynamic_cast<T*>(gameconfig.get());
  }

  // Whether the player has arrived and the seats are known. It never becomes false again.
  PROPERTY(bool, fConnected)
  // For each seat the id of the player who sits there, or 0.
  MvectorInt_RO* rguseridSeatTakenBy() const { return m_rguseridSeatTakenBy; }

  // The question whether to leave the game now, with what that would cost. Set by a game; empty while nothing is at
  // stake. `PlaceController` asks it before any switch.
  Callback<FString()> functionAtStake;
  // The question of a game that has no words of its own.
  static FString stGameOpen() { return LS("qy.room.leave.text"); }

  // Asks the server for a seat, or to leave it. Calls back whether that was granted, unless the owner has ended by
  // then.
  void changeSeat(Autocleaner* owner, int32_t index, bool fTake, const Callback<void(bool fSuccess)>& functionComplete);

 private:
  friend class PlaceController;
  using Completed = CancellableCallback<bool>;

  // Completes the connection once the server has put the player into the room. Calls back whether it succeeded.
  void completeConnection(bool fSendPosition, const Callback<void(bool)>& functionComplete);
  void onSeats(const SretvalGetSlots& sretval);
  void onConnectionStep(bool fSuccess);
  void onSeatChanged(int32_t index, Completed* completed, const SretvalSlotChange& sretval);
  void onSlotChange(const ServerpushSlotChange& serverpush);
  void setSeat(int32_t index, int32_t userid);

  const Ref<MvectorInt> m_rguseridSeatTakenBy = make<MvectorInt>(false);
  int m_cstepAwaited = 0;
  Callback<void(bool)> m_functionComplete;
};

}  // namespace app
