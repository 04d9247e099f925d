#pragma once

#include <map>

#include "standin/Player.h"

namespace standin {

// How long a resident takes to answer.
constexpr double kMsResidentAnswers = 2000;

struct Friends {
  struct Request {
    std::string st;
    Date date;
    bool fDenied = false;
    STORED(st, date, fDenied)
  };

  std::vector<int32_t> rguserid;  // the newest first
  // Who has asked this player to be their friend.
  std::map<int32_t, Request> mp_userid_request;
  STORED(rguserid, mp_userid_request)
};

bool fFriends(Player& player, const Player& other);
bool fMarried(Player& player);
// Both are told.
void befriend(Player& player, Player& other);
// The other lets the player see more of their profile than its card.
bool fMaySeeProfile(Player& player, Player& other);
// Online, and not hiding it.
bool fSeenOnline(Player& player);
// One who is online, hasn't blocked the player and is, or isn't, their friend; rather one of the same room. None when
// there is no such resident.
Player* pickResident(Player& player, bool fFriend);

}  // namespace standin
