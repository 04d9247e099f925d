#pragma once

#include <string>
#include <vector>

#include "standin/Player.h"

namespace standin {

// A message from the hotel to a player. It is only information: the sender has to book whatever it is about.
struct Notice {
  // The key of its texts, "qy.letter.KEY.subject" and "qy.letter.KEY.body". They appear in the language that the player
  // has when reading.
  std::string stkey;
  std::vector<std::string> params = {};
  // The message's look when it is opened: "coins", "dailycoins", "gems", "levelup", "loyalty", "welcome", "charmparty",
  // "platinum" or "link". Empty for a plain message.
  std::string type = {};
  int64_t amount = 0;
  std::string link = {};  // a deep link
  bool fHtml = false;
};

// Sends a message, unless the player is a resident.
void sendMail(Player& player, const Notice& notice);
// The push that is sent with all mail. By itself, it makes an open profile update its hearts and proposals.
void tellOfMail(Player& player);

// Sends the message for a friend request. There is one for each player who asks.
void sendFriendRequest(Player& player, int32_t useridAsking, const std::string& st);
void withdrawFriendRequest(Player& player, int32_t useridAsking);

}  // namespace standin
