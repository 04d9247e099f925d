#pragma once

#include <string>

#include "app/model_view/Mav.h"
#include "app/startup/MavOnboard.h"
#include "core/broadcasting/Mvector.h"
#include "server/server_objects/player_interface/Player.h"

namespace scratch_cards {

using namespace app;

class MavScratchcardFriend : public Mav {
 public:
  MavScratchcardFriend(Autocleaner* owner, int32_t userId, std::string name, std::string url)
      : Mav(owner), userId(userId), name(std::move(name)), url(std::move(url)) {}

  const int32_t userId;
  const std::string name, url;
  PROPERTY_RW(bool, fSelected)
};

// The players to whom cards can be sent: friends, and those who have sent one. Nobody is in both lists.
class MavSendScratchCards : public MavOnboard {
 public:
  using Rows = MvectorOf<MavScratchcardFriend>;

  explicit MavSendScratchCards(Autocleaner* owner, int32_t useridToPick = 0,
                               const Callback<void(bool)>& functionShouldShow = nullptr,
                               const Callback<void()>& functionOnboardComplete = nullptr);

  // Null until the friends are known.
  PROPERTY(Ref<Rows>, rgMavScratchcardFriends)
  // The players who have sent cards, with a row for each card.
  PROPERTY(Ref<Rows>, rgMavScratchcardFriendsReturnTo, make<Rows>(true))
  PROPERTY(bool, fReady)
  PROPERTY(bool, fLoadFailed)
  // Whether the friends have been asked for and not come yet.
  PROPERTY(bool, fLoading)
  COMMAND(command_load)

  void command_checkAll(bool fSelected = true) { command_checkScratchcardFriends(fSelected); }
  void command_checkScratchcardFriends(bool fSelected = true) { check(rgMavScratchcardFriends(), fSelected); }
  void command_checkScratchcardFriendsReturnTo(bool fSelected = true) {
    check(rgMavScratchcardFriendsReturnTo(), fSelected);
  }
  COMMAND(command_sendScratchCards)

 private:
  static void check(const Rows* rgmav, bool fSelected);
  void onFriends(MvectorPlayer_RO* rgplayer);

  const int32_t m_useridToPick;
};

}  // namespace scratch_cards
