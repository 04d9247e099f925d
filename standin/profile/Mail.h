#pragma once

#include <string>
#include <vector>

#include "standin/Player.h"

namespace standin {

// What the hotel writes to a player. It only tells: whatever it speaks of is booked by who sends it.
struct Notice {
  // Its texts are "qy.letter.KEY.subject" and "qy.letter.KEY.body", in the language that the player has when reading.
  std::string stkey;
  std::vector<std::string> params = {};
  // How it looks when it is opened: "coins", "dailycoins", "gems", "levelup", "loyalty", "welcome", "charmparty",
  // "platinum" or "link". Without a type it is plain.
  std::string type = {};
  int64_t amount = 0;
  std::string link = {};  // a deep link
  bool fHtml = false;
};

// Residents get none.
void sendMail(Player& player, const Notice& notice);
// Comes with all mail. Without any it has an open profile look at its hearts and proposals again.
void tellOfMail(Player& player);

// The message that stands for a friend request, of which there is one for each who asks.
void sendFriendRequest(Player& player, int32_t useridAsking, const std::string& st);
void withdrawFriendRequest(Player& player, int32_t useridAsking);

}  // namespace standin
