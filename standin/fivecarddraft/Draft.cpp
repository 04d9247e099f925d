#include "standin/Feature.h"
#include "standin/fivecarddraft/DraftTable.h"
#include "standin/tables/Table.h"

// The five-card draft's requests and settings.
namespace standin::draft {
namespace draft_cpp {

using fivecarddraft::Msg;

// Decides which players share a table. On a first visit it is the tutorial, at a table of their own.
std::string variantOf(Player& player, const MessageBody& request) {
  if (player.fSimulated || player.state<Student>().fTutorialDone) return roomByStake(player, request);
  return text(roomAlone(player, request), kEndOfTutorialRoom);
}

// Called when a player enters. The first one decides the table's stake.
void enter(Room& room, Player&) {
  room.state<DraftTable>();
}

void leave(Room& room, Player& player) {
  room.state<DraftTable>().leave(player);
}

void join(Call& call) {
  call.room().state<DraftTable>().join(call.player);
  call.ok();
}

// Handles a request from a player with a seat. The function's result decides whether it is accepted.
template <bool (*function)(DraftTable& table, Guest& guest, Call& call)>
void ofGuest(Call& call) {
  DraftTable& table = call.room().state<DraftTable>();
  Guest* guest = table.find(call.player);
  if (!guest || !function(table, *guest, call)) return call.refuse(Kserror::NotPossible);
  call.ok();
}

bool trade(DraftTable& table, Guest& guest, Call& call) {
  return table.trade(guest, call.request.getInteger(Tag::kDBPosition), call.request.getBoolean(Tag::kDBActive));
}

bool pickMVP(DraftTable& table, Guest& guest, Call& call) {
  return table.pickMVP(guest, call.request.getInteger(Tag::kDBPosition));
}

bool usePowerup(DraftTable& table, Guest& guest, Call& call) {
  auto kpowerup = fivecarddraft::KPowerup(call.request.getChildByTag(Tag::kDBPowerID).getInteger(Tag::kDBValue));
  return kpowerup == fivecarddraft::KPowerup::kExtraTrade && table.useExtraTrade(guest);
}

// Reports that the jackpot has been shown. It was booked at the game's end, so the amount in the message is ignored.
bool tellJackpot(DraftTable&, Guest& guest, Call& call) {
  call.answer.addBoolean(Tag::kDBJackpotTry, guest.game.coinsJackpot > 0);
  call.answer.addLong(Tag::kTagMoney, Long::fromInt64(guest.game.coinsJackpot));
  return true;
}

bool advanceTutorial(DraftTable& table, Guest&, Call&) {
  return table.advanceTutorial();
}

bool resetTutorial(DraftTable& table, Guest&, Call&) {
  return table.resetTutorial();
}

bool hear(DraftTable& table, Guest& guest, Call& call) {
  table.hear(guest, call.request.getTag());
  return true;
}

void setArrival(Player& player, const Setting& value) {
  player.state<Student>().fTutorialDone = value != "tutorial";
  player.state<Arrival>() = {value == "running", value == "alone"};
}

const Feature feature{
    Place{.url = kPlace, .variant = &variantOf, .enter = &enter, .leave = &leave, .cpersonMost = kSeats},
    town(Msg::kCustomMessageClientInitialized, &join).in(kPlace),
    town(Msg::kCustomMessageTradeCardSelected, &ofGuest<trade>).in(kPlace),
    town(Msg::kCustomMessageMVPCardSelected, &ofGuest<pickMVP>).in(kPlace),
    town(Msg::kCustomMessagePowerupActivated, &ofGuest<usePowerup>).in(kPlace),
    town(Msg::kCustomMessageAwardJackpot, &ofGuest<tellJackpot>).in(kPlace),
    town(Msg::kCustomMessageAdvanceTutorialRound, &ofGuest<advanceTutorial>).in(kPlace),
    town(Msg::kCustomMessageResetTutorial, &ofGuest<resetTutorial>).in(kPlace),
    town(Msg::kCustomMessageMVPInitComplete, &ofGuest<hear>).in(kPlace),
    town(Msg::kCustomMessagePostGameReady, &ofGuest<hear>).in(kPlace),
    town(Msg::kCustomMessageJackpotCompleteReady, &ofGuest<hear>).in(kPlace),
    town(Msg::kCustomMessageActivateRoundRecapWidget, &ofGuest<hear>).in(kPlace),
    town(Msg::kCustomMessageRoundRecapReady, &ofGuest<hear>).in(kPlace),
    setting("draft", "tutorial|known|running|alone",
            "the five-card draft begins with its tutorial, without, amid a game, or with nobody else", &setArrival),
    setting("draft_round", "NUMBER", "the next draft game's number in its series"),
    setting("next", "first|last|tie|jackpot|nojackpot|new_table",
            "how a person's next draft game ends; or he is sent to another table after it"),
};

}  // namespace draft_cpp
}  // namespace standin::draft
