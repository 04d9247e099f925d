/*
 * Keeps the account of a stay at the classic table from the same pushed batches that tell of the
 * game. A growing total bet is owed to the round as a loss, and a result gives back the stake
 * together with the net take. Owing and settling are separate steps: the round is settled by
 * command_collectResult, by the timer, or at a new hand whose predecessor brought no result.
 */
#include "games/blackjack/mavs/MavRoomBlackjack.h"

#include "app/room_interface/Visit.h"
#include "app/shell_communication/Linkshell.h"
#include "games/blackjack/messages/BlackjackMessage.h"
#include "games/blackjack/model/BlackjackMessaging.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace blackjack::classic {

class VisitClassic : public Visit {
 public:
  // The balances of client and server may not differ for longer.
  static constexpr int32_t kDtickApart = 30'000;

  explicit VisitClassic(Room* room) : Visit("Blakjack player take") {
    room->functionAtStake = {this, &VisitClassic::stAtStake};
    subscribeServerpush<ServerpushBlackjackMessage>({this, &VisitClassic::onBatch});
  }

  // onResult clears this mark, so a new hand that still finds it set knows that a result was
  // missed.
  void expectResult() { m_fAwaited = true; }

 private:
  FString stAtStake() { return m_coinStaked > 0 ? Room::stGameOpen() : FString(); }

  void onBatch(const ServerpushBlackjackMessage& serverpush) {
    using M = BlackjackMessaging;
    for (const Xml& message : M::messagesOf(serverpush.stXMLResponse)) {
      std::string_view type = message.attribute("type");
      bool fMine = M::integer(message["playerID"]) == Pcache::useridMe();
      if (type == M::PLAYER_STATUS && fMine) onStake(M::parsePlayerStatusMessage(message).totalBet);
      if (type == M::RESULT && fMine) onResult(M::parseResultMessage(message).playerTake);
      if (type == M::ROUND && M::integer(message["currentRound"]) == kRoundBets) onNewHand();
    }
  }

  void onStake(double coinStaked) {
    // Status messages repeat the total, so one that hasn't grown must charge nothing.
    if (coinStaked <= m_coinStaked) return;
    // Only the growth is owed: from 100 to 300 that is -200, as the first 100 were owed before.
    round->owe({std::exchange(m_coinStaked, coinStaked) - coinStaked});
    // A pending timer is left alone, so further stakes don't put off the settling.
    if (!m_timerApart.fPending()) m_timerApart.start(kDtickApart, {round.get(), &Round::settle, 0});
  }

  void onResult(double coinTake) {
    m_timerApart.cancel();
    // The take is net, so the stake is added back: with 200 staked, a win of 200 owes 400 and a
    // loss of 200 owes 0.
    round->owe({coinTake + std::exchange(m_coinStaked, 0)});
    m_fAwaited = false;
  }

  // If the last hand's result hasn't come, the server's balance shows what it was.
  void onNewHand() {
    if (!std::exchange(m_fAwaited, false)) return;
    // Forgotten without being owed back; the next hand's stakes count from 0.
    m_coinStaked = 0;
    round->settle();
    if (Ledger* ledger = Ledger::current()) ledger->askAtRest();
  }

  double m_coinStaked = 0;
  bool m_fAwaited = false;
  Timer m_timerApart{this};
};

MavRoomBlackjack::MavRoomBlackjack(Autocleaner* owner, Room* room)
    : MavRoomSocial(owner, room), m_visit(make<VisitClassic>(room)) {}

void MavRoomBlackjack::command_expectResult() {
  m_visit->expectResult();
}

void MavRoomBlackjack::command_collectResult() {
  constexpr int32_t kDtickCount = 500;
  m_visit->round->settle(kDtickCount);
}

void MavRoomBlackjack::command_back() {
  Linkshell::instance().command_openGamesMenuBlackjack();
}

}  // namespace blackjack::classic
