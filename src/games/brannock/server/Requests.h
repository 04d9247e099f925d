#pragma once

#include "app/room_interface/Outcome.h"
#include "games/brannock/model/Wire.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace brannock {

struct SretvalResult : Sretval {
  Kserror kserror = msgbody.getKserror();
};

// Requests of the match.

struct SreqJoinGame : SreqTown<Messages::kCustomMessageJoinGame, SretvalResult> {
  SreqJoinGame(Kgame kgame, int32_t idOffense, int32_t idDefense) {
    msg.addInteger(Messages::kDBType, int32_t(kgame));
    msg.addInteger(Messages::kCustomTagOffense, idOffense);
    msg.addInteger(Messages::kCustomTagDeck, idDefense);
  }
};

struct SreqAct : SreqTown<Messages::kCustomMessageAct, SretvalResult> {
  SreqAct(Kaction action, const CardIds& cards, bool fTimedOut) {
    msg.addInteger(Messages::kDBAction, int32_t(action));
    msg.addBoolean(Messages::kCustomTagTimedOut, fTimedOut);
    writeCards(msg, cards);
  }
};

struct SreqEffectAction : SreqTown<Messages::kCustomMessageEffectAction, SretvalResult> {
  explicit SreqEffectAction(const CardIds& cards) { writeCards(msg, cards); }
};

struct SreqSpecialTeams : SreqTown<Messages::kCustomMessageSpecialTeams, SretvalResult> {
  explicit SreqSpecialTeams(Kcall call) { msg.addInteger(Messages::kDBAction, int32_t(call)); }
};

struct SreqFinishedPlay : SreqTown<Messages::kCustomMessageFinishedPlay, SretvalResult> {};

// Tells that a card was lifted. It isn't answered: an answer would be taken for the opponent's movement.
struct SreqCardMovement : SreqTown<Messages::kCustomMessageCardMovement> {
  explicit SreqCardMovement(int32_t icard) { msg.addInteger(Messages::kDBValue, icard); }
};

// Requests of the lobby.

// An answer with all that the player has. A refusal may lack it.
struct SretvalCollection : SretvalResult {
  bool fSound() const { return msgbody.fHasField(KlobbyMessaging::kCustomTagPacks); }
  app::Outcome outcome() const {
    return !fSuccess(kserror) ? app::Outcome::refused() : fSound() ? app::Outcome::won() : app::Outcome::unknown();
  }
};

// Asks for the collection. If a part of the tutorial is named, it is recorded as done.
struct SreqGetCollection : SreqTown<KlobbyMessaging::KCustomMessageGetCollection, SretvalCollection> {
  explicit SreqGetCollection(std::string_view part = {}) {
    if (!part.empty()) msg.addString(Tag::kDBName, part);
  }
};

struct SreqManageDeck : SreqTown<KlobbyMessaging::KCustomMessageManageDeck, SretvalCollection> {
  // Saves a deck. One without an id is created.
  explicit SreqManageDeck(const Deck& deck) { writeDeck(msg, deck); }
  // Deletes a deck.
  explicit SreqManageDeck(int32_t id) { msg.addInteger(KlobbyMessaging::kCustomTagDeck, id); }
};

struct SreqBuyPacks : SreqTown<KlobbyMessaging::KCustomMessageBuyPacks, SretvalCollection> {
  SreqBuyPacks(int32_t cpack, bool fGems) {
    msg.addInteger(Messages::kCustomTagQuantity, cpack);
    msg.addBoolean(Tag::kDBGems, fGems);
  }
};

struct SreqOpenPack : SreqTown<KlobbyMessaging::KCustomMessageOpenPack, SretvalCollection> {};

template <MsgTag msgtag>
struct SreqAboutCard : SreqTown<msgtag, SretvalCollection> {
  explicit SreqAboutCard(int32_t id) { this->msg.addInteger(KlobbyMessaging::kCustomTagCard, id); }
};
using SreqSellCard = SreqAboutCard<KlobbyMessaging::KCustomMessageSellCard>;
using SreqCraftCard = SreqAboutCard<KlobbyMessaging::KCustomMessageCraftCard>;

struct SreqMatchMaking : SreqTown<KlobbyMessaging::KCustomMessageMatchMaking, SretvalResult> {
  explicit SreqMatchMaking(bool fSearch) { msg.addBoolean(Messages::kDBAction, fSearch); }
};

struct SreqPossibleMatchReply : SreqTown<KlobbyMessaging::KCustomMessagePossibleMatchReply, SretvalResult> {
  SreqPossibleMatchReply(int32_t session, bool fAccept) {
    msg.addInteger(Messages::kCustomTagGameSessionID, session);
    msg.addBoolean(Messages::kDBAction, fAccept);
  }
};

}  // namespace brannock
