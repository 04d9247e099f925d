/*
 * Reads the server's answers into new games and moves, and throws on numbers outside the limits
 * set here. A refused answer is read no further than its error code, so its other fields keep
 * their defaults. Both kinds of answer share the helpers for numbers, bonuses and jackpots, and
 * DataMove::read also serves the pushes about other players.
 */
#include "games/dodadu/server/SreqDodadu.h"

#include "base/Error.h"
#include "core/debugging/Output.h"

namespace dodadu {
namespace sreqDodadu_cpp {

constexpr int32_t kPointsMost = 10'000'000;
constexpr int64_t kCoinsBonusMost = 100'000'000'000;

int32_t readUpTo(const MessageBody& msgbody, Tag tag, int32_t most) {
  int32_t number = msgbody.getInteger(tag);
  if (number < 0 || number > most) throw Error("No game of dice comes to ", number);
  return number;
}

int64_t readCoinsBonus(const MessageBody& msgbody) {
  int64_t coins = msgbody.getLong(Tag::kDBLongCoins, {}).toInt64();
  if (coins < 0 || coins > kCoinsBonusMost) throw Error("No bonuses come to ", coins);
  return coins;
}

const KwatusiJackpot* readJackpotWon(const MessageBody& msgbody) {
  if (!msgbody.fHasField(TagDodadu::JackpotWon)) return nullptr;
  // An unknown code gives null, the same as no jackpot.
  return KwatusiJackpot::fromCode(msgbody.getInteger(TagDodadu::JackpotWon));
}

}  // namespace sreqDodadu_cpp

DataMove DataMove::read(const MessageBody& msgbody) {
  using namespace sreqDodadu_cpp;
  // An action code that isn't known becomes Unknown instead of throwing, unlike a number out of
  // range.
  return {.action = gameActionFromCode(msgbody.getInteger(Tag::kDBAction)),
          .round = readUpTo(msgbody, TagDodadu::Round, TOTAL_NUM_ROUNDS),
          .scoreBanked = readUpTo(msgbody, TagDodadu::SetScore, kPointsMost),
          .scoreUnbanked = readUpTo(msgbody, TagDodadu::RoundScore, kPointsMost),
          .dice = readDice(msgbody)};
}

SretvalDodaduStartNewGame::SretvalDodaduStartNewGame(const Sretval& sretval) : SretvalDodadu(sretval) {
  using namespace sreqDodadu_cpp;
  if (!fSuccess(kserror)) {
    Output::error("SretvalDodaduStartNewGame", "Failed to start a new game error ",
                  msgbody.getInteger(Tag::kTagStatus));
    return;
  }
  score = readUpTo(msgbody, Tag::kTagScore, kPointsMost);
  roundCurrent = readUpTo(msgbody, TagDodadu::Round, TOTAL_NUM_ROUNDS);
  jackpotCurrent = KwatusiJackpot::fromCode(msgbody.getInteger(TagDodadu::JackpotPlaying));
  dice = readDice(msgbody);
  coinsBonus = readCoinsBonus(msgbody);
  jackpotWon = readJackpotWon(msgbody);
  if (roundCurrent != 1 || dice.size() != NUM_DICE) throw Error("A game begins in round 1, with six dice");
}

SretvalDodaduGameAction::SretvalDodaduGameAction(const Sretval& sretval) : SretvalDodadu(sretval) {
  using namespace sreqDodadu_cpp;
  if (!fSuccess(kserror)) return;
  // Assigns only the part that is a DataMove, and leaves the error code and the message as they
  // are.
  static_cast<DataMove&>(*this) = DataMove::read(msgbody);
  coinsBonus = readCoinsBonus(msgbody);
  // Without this field the cost stays 0, which means that no insurance is offered.
  if (msgbody.fHasField(TagDodadu::Insurance)) insuranceCost = msgbody.getInteger(TagDodadu::Insurance);
  jackpotWon = readJackpotWon(msgbody);
  // Banking at the end of a round rolls nothing, so only there may the dice be missing.
  if (dice.empty() && action != KwatusiGameAction::BankAndEndRound) throw Error("No dice were rolled");
}

}  // namespace dodadu
