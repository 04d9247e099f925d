#include "features/party_bouncer/MavPartyBouncer.h"

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/parties/SreqParties.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace party_bouncer {

namespace mavPartyBouncer_cpp {

constexpr int32_t kDtickAutoBounce = 40'000;

SretvalPartyBouncer sample() {
  Message msg = Message::makeMessage(MsgTag::kTagMessagePartyBouncer);
  msg.addInteger(Tag::kTagStatus, 1);
  msg.addInteger(Tag::kDBType, SreqPartyBouncer::KtypeAdmitted);
  msg.addInteger(Tag::kDBCount, 0);
  MessageBody item = msg.createChild(Tag::kDBItems);
  item.addInteger(Tag::kDBItemID, 4);
  item.addString(Tag::kDBName, "Beer");
  item.addInteger(Tag::kDBCount, 1);
  item.addString(Tag::kDBItemURL, "url");
  msg.addInteger(Tag::kDBGems, 24);
  msg.addInteger(Tag::kDBPartyPasses, 80);
  return SretvalPartyBouncer(Sretval{msg, {}});
}

}  // namespace mavPartyBouncer_cpp

MavPartyBouncer::MavPartyBouncer(Autocleaner* owner) : MavPartyBouncer(owner, mavPartyBouncer_cpp::sample()) {}

MavPartyBouncer::MavPartyBouncer(Autocleaner* owner, const SretvalPartyBouncer& sretval)
    : Mav(owner),
      fEntranceFee(sretval.fEntranceFee()),
      fFeeDue(fEntranceFee && sretval.kpartyroom == Kpartyroom::Main),
      gemEntryFee(fFeeDue ? sretval.gemEntryFee : 0),
      gemPartyPassTotal(fFeeDue ? sretval.gemPartyPassTotal : 0) {
  if (fFeeDue) {
    stBouncerTalk_(LS(fCanPayWithPasses() ? "qy.partybouncer.party_pass" : "qy.partybouncer.you_must_agree",
                      sretval.cItemEntryFee, sretval.nameEntryFee));
    armAutoBounce();
  } else if (sretval.kpartyroom == Kpartyroom::Overflow) {
    stBouncerTalk_(LS("qy.partybouncer.party_full"));
  } else if (sretval.kpartyroom == Kpartyroom::PartyOver) {
    stBouncerTalk_(LS("qy.partybouncer.party_over"));
  } else if (sretval.kpartyroom != Kpartyroom::Main) {
    Output::error(this, "Unhandled Kpartyroom: ", sretval.kpartyroom ? sretval.kpartyroom->toString() : "");
  }
}

int32_t MavPartyBouncer::gemTotalPrice() const {
  return SretvalPartyBouncer::computeGemTotalPrice(gemEntryFee, gemPartyPassTotal);
}

void MavPartyBouncer::armAutoBounce() {
  m_autoBounce.start(mavPartyBouncer_cpp::kDtickAutoBounce, {this, &MavPartyBouncer::command_cancel});
}

// Compares with the whole balance, including gems that are set aside for a party: they were set aside for this fee.
bool MavPartyBouncer::checkIfPlayerHasEnoughGems() {
  if (Pcache::playerMe()->gemBalance() >= gemTotalPrice()) return true;
  stkeyError_("qy.partybouncer.error.not_enough_gems");
  return false;
}

void MavPartyBouncer::command_agreeToPay() {
  if (!fFeeDue || fWaiting() || !checkIfPlayerHasEnoughGems()) return;
  m_autoBounce.cancel();
  fWaiting_(true);
  SreqPartyBouncer(SreqPartyBouncer::KactionAgreesToFee, gemEntryFee)
      .send(this, {this, &MavPartyBouncer::onAgreed},
            {this, &MavPartyBouncer::fail, std::string("qy.partybouncer.error.lost")});
}

void MavPartyBouncer::onAgreed(const SretvalPartyBouncer& sretval) {
  if (fSuccess(sretval.kserror)) return fire(trig_admitted);
  if (sretval.kserror == Kserror::InsufficientMoney) return fail("qy.partybouncer.error.not_enough_gems");
  if (sretval.kserror == Kserror::Full) return fail("qy.partybouncer.error.room_full");
  if (sretval.kserror == Kserror::TooLate) return fail("qy.partybouncer.error.over");
  Output::error(this, "Fee agree error: ", getCode(sretval.kserror));
  fail("qy.partybouncer.error.other");
}

void MavPartyBouncer::fail(const std::string& stkey) {
  armAutoBounce();
  fWaiting_(false);
  stkeyError_(stkey);
}

void MavPartyBouncer::command_cancel() {
  Linkshell::instance().command_gotoCasinoLobby();
}

void MavPartyBouncer::command_resetError() {
  stkeyError_({});
}

}  // namespace party_bouncer
