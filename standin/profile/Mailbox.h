#pragma once

#include <string>
#include <vector>

#include "standin/Player.h"

// How messages are stored. Only for this folder: others use Mail.h.
namespace standin::mail {

enum class Category : int32_t { Comment = -2, Letter = 0, FriendRequest = 1, Notice = 2 };

struct Letter {
  Category category = Category::Letter;
  int32_t useridFrom = 0;  // 0 for the hotel
  std::string stSubject, stBody, stMeta = {};
  bool fHtml = false, fRead = false, fStarred = false, fReplied = false;
  int64_t id = 0;  // higher than those of all earlier ones
  Date date = {};
  // The key of the texts that replace subject and body in a message of the hotel. These texts stay as long as players
  // may have such messages.
  std::string stkey = {};
  std::vector<std::string> params = {};
  STORED(category, useridFrom, stSubject, stBody, stMeta, fHtml, fRead, fStarred, fReplied, id, date, stkey, params)
};

// The player's messages, and the comments on his wall, each with the oldest first.
struct Inbox {
  std::vector<Letter> letters;
  STORED_AS("mail inbox", letters)
};
struct Wall {
  // Makes a wall on which residents have written already.
  explicit Wall(Player& player);
  std::vector<Letter> letters;
  STORED_AS("mail wall", letters)
};

// Gives a letter its id, and a date that is so many hours ago.
Letter stamp(World& world, Letter letter, double hoursAgo = 0);
// Puts a letter into the inbox or onto the wall, and tells the player.
const Letter& deliver(Player& player, const Letter& letter, double hoursAgo = 0);

// Lets a resident answer a person's letter or comment.
void answerLetter(Player& resident, int32_t userid, const std::string& stSubject);
void answerComment(Player& resident, int32_t userid);

}  // namespace standin::mail
