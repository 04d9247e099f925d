#pragma once

#include "core/helpers/Delayer.h"
#include "server/server_objects/player_interface/Player.h"

namespace server {

class Marriage;
class MessageBody;
struct SretvalMarriage;
using MvectorMarriage = MvectorOf<Marriage>;
using MvectorMarriage_RO = MvectorOf_RO<Marriage>;

// The state of a marriage, from the point of view of the player in whose list it is.
class Kmarriage : public Kenum<Kmarriage> {
 public:
  static const Kmarriage ProposalSent, ProposalReceived, Married, HasWedding, Divorced, ProposalRejected;
  static const Kmarriage* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }
  std::string toString() const override { return std::string(m_st); }

 private:
  Kmarriage(int32_t dbvalue, std::string_view st) : Kenum(dbvalue), m_st(st) {}
  const std::string_view m_st;
};

// A marriage or proposal. There is one object for each player, partner and date.
class Marriage : public BroadcastBase {
 public:
  static constexpr int32_t coinRing = 50'000, coinDivorce = 250'000;

  static Ref<Marriage> readFromMessage(Player* playerQueryFrom, const MessageBody& msgbody);
  static Marriage* findMarried(const MvectorMarriage_RO* rgmarriage);

  Marriage(Player* playerQueryFrom, const MessageBody& msgbody);

  const Ref<Player> playerQueryFrom;
  // The partner.
  const int32_t userid;
  const std::string name, urlThumbnail;
  const Date dateCreated;
  PROPERTY(const Kmarriage*, kmarriage)

  // `acceptProposal` only changes this object. `sendAcceptance` asks the server first; a missing answer gives
  // `BadConnection`.
  void acceptProposal();
  void sendAcceptance(Autocleaner* autocleaner, const Callback<void(Kserror kserror)>& functionComplete);
  void rejectProposal(Autocleaner* autocleaner, const Callback<void()>& functionComplete);
  // Costs money, even if the caller is gone before the answer.
  void divorce(Autocleaner* autocleaner, const Callback<void(Kserror kserror)>& functionComplete);

 private:
  void onAccepted(CancellableCallback<Kserror>* reply, const SretvalMarriage& sretval);
  void onRejected(CancellableCallback<>* reply, const SretvalMarriage& sretval);
  void onDivorced(CancellableCallback<Kserror>* reply, const SretvalMarriage& sretval);
};

}  // namespace server
