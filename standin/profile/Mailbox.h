#pragma once

#include <string>
#include <vector>

#include "standin/Player.h"

// How messages are kept; for this folder.
namespace standin::mail {

enum class Category : int32_t { Comment = -2, Letter = 0, FriendRequest = 1, Notice = 2 };

struct Letter {
  Category category = Category::Letter;
  int32_t useridFrom = 0;  // 0: the hotel
  std::string stSubject, stBody, stMeta = {};
  bool fHtml = false, fRead = false, fStarred = false, fReplied = false;
  int64_t id = 0;  // higher than all before it
  Date date = {};
  // Of what the hotel writes, in place of subject and body.
  std::string stkey = {};
  std::vector<std::string> params = {};
  STORED(category, useridFrom, stSubject, stBody, stMeta, fHtml, fRead, fStarred, fReplied, id, date, stkey, params)
};

// Both have the oldest first.
struct Inbox {
  std::vector<Letter> letters;
  STORED(letters)
};
struct Wall {
  // With what the residents have written before.
  explicit Wall(Player& player);
  std::vector<Letter> letters;
  STORED(letters)
};

// Gives it its id, and a date so long ago.
Letter stamp(World& world, Letter letter, double hoursAgo = 0);
// Into the inbox or onto the wall, and the player is told.
const Letter& deliver(Player& player, const Letter& letter, double hoursAgo = 0);

// A resident's answer to a person's letter or comment.
void answerLetter(Player& resident, int32_t userid, const std::string& stSubject);
void answerComment(Player& resident, int32_t userid);

}  // namespace standin::mail
