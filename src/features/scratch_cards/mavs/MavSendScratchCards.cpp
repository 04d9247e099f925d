/*
 * Lists the players to whom cards can be sent, and sends to the ticked ones in a single request.
 * The constructor fills the list of givers from the cards at hand before it asks for the friends,
 * because onFriends() leaves out whoever is a giver. Ticks live in the rows themselves, and
 * command_sendScratchCards() collects them from both lists.
 */
#include "features/scratch_cards/mavs/MavSendScratchCards.h"

#include <set>
#include <vector>

#include "core/debugging/Output.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"
#include "server/server_objects/scratch_cards/Scratchcard.h"

namespace scratch_cards {
namespace mavSendScratchCards_cpp {

enum class Ksocialgift : int32_t { Unknown = -1, WheelSpin = 100 };

// The kind of gift is written once, followed by a child with the user id for each recipient.
struct SreqSendSocialGift : SreqInfo<MsgTag::kTagMessageSendSocialGift, Sretval> {
  SreqSendSocialGift(Ksocialgift ksocialgift, const std::vector<int32_t>& rguserid) {
    msg.addInteger(Tag::kDBType, int32_t(ksocialgift));
    for (int32_t userid : rguserid) msg.createChild(Tag::kDBFriends).addInteger(Tag::kDBUserId, userid);
  }
};

}  // namespace mavSendScratchCards_cpp

MavSendScratchCards::MavSendScratchCards(Autocleaner* owner, int32_t useridToPick,
                                         const Callback<void(bool)>& functionShouldShow,
                                         const Callback<void()>& functionOnboardComplete)
    : MavOnboard(owner, functionShouldShow, functionOnboardComplete), m_useridToPick(useridToPick) {
  for (Scratchcard* card : *Scratchcard::rgscratchcardMe()) {
    // A player who has sent two cards gets two rows, and is listed twice in the request if both
    // stay ticked.
    rgMavScratchcardFriendsReturnTo()->push(
        make<MavScratchcardFriend>(this, card->userid, card->namePlayer, card->urlPlayer));
  }
  // Givers start out ticked, unlike friends, of whom at most the one to pick is.
  command_checkScratchcardFriendsReturnTo();
  command_load();
}

void MavSendScratchCards::command_load() {
  // The flag is raised before the request, so that onFriends() lowers it again even if it were
  // called at once.
  fLoading_(true);
  CacheFriends::instance()->getFriends(this, Pcache::useridMe(), false, {this, &MavSendScratchCards::onFriends});
}

void MavSendScratchCards::onFriends(MvectorPlayer_RO* rgplayer) {
  // The set merges the several rows of a giver into one id.
  std::set<int32_t> useridsGivers;
  for (MavScratchcardFriend* mav : *rgMavScratchcardFriendsReturnTo()) useridsGivers.insert(mav->userId);

  // The rows are gathered in a new list that replaces the old one when complete, so listeners
  // don't see it half filled. Ticks from an earlier load are not carried over.
  auto rgmav = make<Rows>(true);
  for (Player* player : *rgplayer) {
    if (useridsGivers.contains(player->userid())) continue;
    auto mav = make<MavScratchcardFriend>(this, player->userid(), player->name(), player->url());
    // If the player to pick is a giver, there is no row for them here, but theirs in the other
    // list was ticked by the constructor.
    mav->fSelected(player->userid() == m_useridToPick);
    rgmav->push(mav);
  }
  fLoading_(false);
  fLoadFailed_(!fListLoaded(rgplayer));
  rgMavScratchcardFriends_(rgmav);
  // This comes after the list and the flags, so whoever waits for it finds them set. It is also
  // set after a failed load, with whatever players there are.
  fReady_(true);
  shouldShow(rgmav->length() > 0 || !useridsGivers.empty());
}

void MavSendScratchCards::check(const Rows* rgmav, bool fSelected) {
  // The friends are null until they have come, and ticking them does nothing before then.
  if (!rgmav) return;
  for (MavScratchcardFriend* mav : *rgmav) mav->fSelected(fSelected);
}

void MavSendScratchCards::command_sendScratchCards() {
  using namespace mavSendScratchCards_cpp;
  if (!rgMavScratchcardFriends()) {
    return Output::error(this, "rgMavScratchcardFriends is null. Need to call command_getFriends()");
  }
  std::vector<int32_t> rguserid;
  for (const Rows* rgmav : {rgMavScratchcardFriends().get(), rgMavScratchcardFriendsReturnTo().get()}) {
    for (MavScratchcardFriend* mav : *rgmav) {
      if (mav->fSelected()) rguserid.push_back(mav->userId);
    }
  }
  SreqSendSocialGift(Ksocialgift::WheelSpin, rguserid).send();
}

}  // namespace scratch_cards
