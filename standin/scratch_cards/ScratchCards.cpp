// Sends scratch cards. The prize wheel keeps them and lets players spin them.
#include "standin/Days.h"
#include "standin/Feature.h"
#include "standin/friends/Friends.h"
#include "standin/players/Residents.h"
#include "standin/prize_wheel/PrizeWheel.h"

namespace standin {
namespace scratchCards_cpp {

constexpr int32_t kWheelSpin = 100;

struct CardsSent {
  std::map<int32_t, int32_t> mp_userid_day;
  std::set<int32_t> useridsToReturn;  // residents who will send a card back
  STORED_AS("scratch cards cards sent", mp_userid_day, useridsToReturn)
};

void collectReturns(Player& player) {
  if (player.fSimulated) return;
  CardsSent& sent = player.state<CardsSent>();
  std::erase_if(sent.useridsToReturn, [&](int32_t userid) {
    if (sent.mp_userid_day[userid] == dayHere(player.world.date())) return false;
    giveScratchcard(player, userid);
    return true;
  });
  // Who has sent none gets one a week all the same. Otherwise he would never be asked to send any again.
  if (!fLacksScratchcards(player)) return;
  if (Player* resident = pickResident(player, true)) giveScratchcard(player, resident->userid);
}

// Sends a card to several players. Those who may not get one, or have got one today, are skipped.
void sendSocialGift(Call& call) {
  if (call.request.getInteger(Tag::kDBType) != kWheelSpin) return call.refuse(Kserror::WrongType);
  collectReturns(call.player);
  CardsSent& sent = call.player.state<CardsSent>();
  int32_t day = dayHere(call.world.date());
  for (const MessageBody& named : call.request.getChildren(Tag::kDBFriends)) {
    Player* receiver = call.world.find(named.getInteger(Tag::kDBUserId));
    if (!receiver || !(fFriends(call.player, *receiver) || fHasHadScratchcard(call.player, receiver->userid))) continue;
    if (std::exchange(sent.mp_userid_day[receiver->userid], day) == day) continue;
    if (receiver->fSimulated) {
      sent.useridsToReturn.insert(receiver->userid);
    } else {
      giveScratchcard(*receiver, call.player.userid);
    }
  }
  call.ok();
}

void giveCards(Player& player, const Setting& count) {
  constexpr int32_t kcresident = residents::kLast - residents::kFirst + 1;
  for (int32_t i = 0; i < count.number(); ++i) giveScratchcard(player, residents::kFirst + i % kcresident);
}

const Feature feature{
    info(MsgTag::kTagMessageSendSocialGift, &sendSocialGift),
    onOnline(&collectReturns),
    setting("scratchcards", "NUMBER", "so many more scratch cards wait at the next start", &giveCards),
};

}  // namespace scratchCards_cpp
}  // namespace standin
