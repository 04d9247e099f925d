#pragma once

#include "app/model_view/MavSelectable.h"
#include "platform/glaze/Container.h"
#include "server/server_objects/actionitem_interface/Actionitem.h"
#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/player_interface/Player.h"
#include "shell/ground/MavPopup.h"
#include "shell/social/server/SreqSocial.h"

namespace shell {

// The card of one player, which opens wherever he is clicked.
class MavMiniprofile : public MavPopup {
 public:
  // Where the card opens in its parent; -1 centres it. Without a parent it opens in the shell.
  struct Position {
    double x = -1, y = -1;
    Weak<glaze::Container> dobcParent;
  };

  const Ref<Player> player;
  const Position position;
  // Null until the player's record has come.
  PROPERTY(Ref<PlayerFull>, playerFull)
  PROPERTY(bool, fPurchaseInProgress)

  COMMAND(command_viewFullProfile)
  COMMAND(command_blockPlayer)
  COMMAND(command_unblockPlayer)

 protected:
  MavMiniprofile(Autocleaner* owner, Player* player, const Position& position, const Callback<void()>& functionClose);
  // Buys an item for the card's player. The purchase ends with the card.
  void buyItem(DefItemShop* def, int32_t countStackable = 1);
  void showWhatLiesBeneath();

 private:
  void onPurchaseFinished();
};

// A tab with dance moves or with emoticons.
class MavTabActionitems : public MavTab {
 public:
  using MavTab::MavTab;
  // Null until they have come.
  PROPERTY_RW(Ref<MvectorActionitem_RO>, rgactionitem)
  PROPERTY_RW(bool, fLoadFailed)
  void take(MvectorActionitem_RO* rgactionitemGot);
};

// The card of the signed-in player.
class MavMiniprofileMe : public MavMiniprofile {
 public:
  MavMiniprofileMe(Autocleaner* owner, const Position& position, const Callback<void()>& functionClose);

  const Ref<MavTabActionitems> mavTabDancemovesRecent, mavTabDancemoves, mavTabEmoticons;
  MvectorOf_RO<MavTabActionitems>* rgmavTab() const { return m_rgmavTab; }
  COMMAND(command_load)

  // Performs a move or an emoticon. An emoticon is used up; when none is left, more are offered.
  void perform(Actionitem* actionitem);
  void buyEmoticons(Actionitem* actionitem);
  COMMAND(command_takePhoto)

 private:
  const Ref<MvectorOf<MavTabActionitems>> m_rgmavTab;
};

// The card of any other player.
class MavMiniprofileThem : public MavMiniprofile {
 public:
  MavMiniprofileThem(Autocleaner* owner, Player* player, const Position& position,
                     const Callback<void()>& functionClose);

  PROPERTY(Krelation, krelation, Krelation::Unknown)
  COMMAND(command_addFriend)
  COMMAND(command_whisperChat)
  PROPERTY(bool, fGroupInviteSent)
  COMMAND(command_groupInvite)

  // Where a friend is, or why that isn't known. Empty before he is looked for.
  PROPERTY(FString, stLocation)
  PROPERTY(bool, fCanGoToFriend)
  COMMAND(command_locateFriend)
  COMMAND(command_goToFriend)

  PROPERTY(FString, stVisitSuiteError)
  COMMAND(command_visitSuite)
  COMMAND(command_clearVisitSuiteError)

  MvectorDefItem_RO* rgdefGift() const { return m_rgdefGift; }
  void buyGift(DefItemShop* def);
  COMMAND(command_moreGifts)

  // For moderators: disconnects the player. The first call only asks for a confirmation.
  PROPERTY(bool, fConfirmForceDisconnect)
  COMMAND(command_forceDisconnect)

 private:
  void onRelationship(const server::ServerpushRelationship& serverpush);
  void onGifts(MvectorDefItem_RO* rgdef);
  void onLocation(const Whereabouts& whereabouts);
  void onJoinReply(const ServerpushJoinReply& serverpush);
  void visit(PlayerFull* owner);

  const Ref<MvectorDefItem> m_rgdefGift = make<MvectorDefItem>(true);
  Whereabouts m_whereabouts;
  std::string m_stRefusal;  // why the player can't go there; empty if he can
  Ref<Cancellable> m_fetchSuite;
};

}  // namespace shell
