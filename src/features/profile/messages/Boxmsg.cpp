/*
 * Turns the server's message records into shared objects, one for each id, and sends the player's
 * actions on them back. Two tables give a message its category and its appearance, with fallbacks
 * for values they don't know. Starring and reading change the object without waiting for an
 * answer, whereas a deletion counts only when the server confirms it. Reads and deletions are also
 * reported to CacheBoxmsg, so that the lists can follow.
 */
#include "features/profile/messages/Boxmsg.h"

#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "features/profile/messages/CacheBoxmsg.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace profile {

namespace boxmsg_cpp {

// Names the message by its id in a child element. `this->` is needed because `msg` comes from a
// base class that depends on the template argument.
template <MsgTag msgtag>
struct SreqAbout : SreqInfo<msgtag, Sretval> {
  explicit SreqAbout(const Boxmsg* boxmsg) {
    this->msg.createChild(Tag::kTagEmail).addLong(Tag::kTagID, boxmsg->emailid);
  }
};
using SreqMessagesRead = SreqAbout<MsgTag::kTagMessageMessagesRead>;

struct SreqMessagesDeleted : SreqAbout<MsgTag::kTagMessageMessagesDeleted> {
  SreqMessagesDeleted(int32_t userid, const Boxmsg* boxmsg) : SreqAbout(boxmsg) {
    // The user goes beside the child element, not into it.
    msg.addInteger(Tag::kTagUser, userid);
  }
};

struct SreqMessagesSave : SreqAbout<MsgTag::kTagMessageMessagesSave> {
  // The star travels under the same tag from which `updateChangableFieldsFromMessage` reads it.
  SreqMessagesSave(bool fStarred, const Boxmsg* boxmsg) : SreqAbout(boxmsg) { msg.addBoolean(Tag::kDBSave, fStarred); }
};

// Gives an empty document for missing as well as for unreadable metadata. The constructor of
// Boxmsg calls this, so an exception would cost the whole message and not just its looks.
platform::Xml readMeta(const MessageBody& msgbody) {
  if (!msgbody.fHasField(Tag::kDBMetaData)) return {};
  try {
    return platform::Xml::parse(msgbody.getString(Tag::kDBMetaData));
  } catch (const Error& error) {
    Output::warn("Boxmsg", "Unreadable metadata: ", error.what());
    return {};
  }
}

}  // namespace boxmsg_cpp

const Kboxmsg Kboxmsg::General{0, "qy.profile.inbox_category.messages", "profile/icons/messages"};
const Kboxmsg Kboxmsg::FriendRequest{1, "qy.profile.inbox_category.requests", "profile/icons/friendinvites"};
const Kboxmsg Kboxmsg::Notification{2, "qy.profile.inbox_category.notices", "profile/icons/notifications"};
const Kboxmsg Kboxmsg::Comments{-2, "qy.profile.inbox_category.comments", ""};
const Kboxmsg Kboxmsg::All{-1, "qy.profile.inbox_category.all", "profile/icons/inbox"};

const Kboxmsg* Kboxmsg::fromValue(int32_t dbvalue) {
  const Kboxmsg* kboxmsg = find(dbvalue);
  // `All` describes a list and not a single message, so -1 ends up as `General`, like an unknown
  // number. `Comments`, -2, is accepted.
  if (kboxmsg && kboxmsg != All) return kboxmsg;
  Output::warn("Kboxmsg", "Unknown value for enum: ", dbvalue);
  return General;
}

int32_t Kboxmsg::dbvalue() const {
  if (this != All) return valueBase();
  throw Error(
      "If passing the dbvalue to the GS for the SreqInbox, the proper syntax is to actually omit the value when you "
      "want all inbox messages.");
}

// clang-format off
#define PLAY "qy.profile.inbox.button.play", &Linkshell::command_openWorldmapGames
// The first column is the `type` in the metadata. PLAY fills two columns, the button's key and its
// command. `Link` has a key but no command, so its button follows the message's link; `LevelUp`
// and `Loyalty` have an amount but no button.
const Kboxmsgtype
    Kboxmsgtype::Standard{"", "background_default"},
    Kboxmsgtype::FriendRequest{"friendrequest", "background_default"},
    Kboxmsgtype::Coins{"coins", "background_coins", "coin_large", "qy.profile.inbox.amount.coins", PLAY},
    Kboxmsgtype::DailyCoins{"dailycoins", "background_coins", "inbox_message_coin", "qy.profile.inbox.amount.coins", PLAY},
    Kboxmsgtype::Welcome{"welcome", "background_red", "pellora", "", PLAY},
    Kboxmsgtype::Gems{"gems", "background_gems", "gem_large", "qy.profile.inbox.amount.gems", "qy.profile.inbox.button.shop", &Linkshell::command_openOutfitStore},
    Kboxmsgtype::LevelUp{"levelup", "background_purple", "falling_coins", "qy.profile.inbox.amount.coins"},
    Kboxmsgtype::Loyalty{"loyalty", "background_loyalty", "buttons/vip_large", "qy.profile.inbox.amount.coins"},
    Kboxmsgtype::CharmParty{"charmparty", "background_purple", "buttons/party_pass_large", "", "qy.profile.inbox.button.parties", &Linkshell::command_openPartyMenu},
    Kboxmsgtype::PlatinumInvite{"platinum", "background_elite", "buttons/elite_large", "", "qy.profile.inbox.button.upgrade", &Linkshell::command_openPaymentCenterForMembership},
    Kboxmsgtype::Link{"link", "background_default", "corvella_world_logo", "", "qy.profile.inbox.button.link"};
#undef PLAY
// clang-format on

Kboxmsgtype::Kboxmsgtype(std::string_view stType, std::string_view txnameBackground, std::string_view txnamePicture,
                         std::string_view stkeyAmount, std::string_view stkeyButton, void (Linkshell::*command)())
    : TableRow(stType),
      txnameBackground(txnameBackground),
      txnamePicture(txnamePicture),
      stkeyAmount(stkeyAmount),
      stkeyButton(stkeyButton),
      command(command) {}

// The category comes first: a friend request looks like one whatever its metadata says. Otherwise
// type="coins" gives `Coins`, while an unknown type gives `Standard`.
const Kboxmsgtype* Kboxmsgtype::of(const Kboxmsg* kboxmsg, const platform::Xml& xmlMeta) {
  if (kboxmsg == Kboxmsg::FriendRequest) return FriendRequest;
  const Kboxmsgtype* kboxmsgtype = find(xmlMeta.attribute("type"));
  // Metadata alone can't make a message of another category look like a friend request.
  return kboxmsgtype && kboxmsgtype != FriendRequest ? kboxmsgtype : &Standard;
}

Ref<Boxmsg> Boxmsg::fromMessage(const MessageBody& msgbody) {
  Ref<Boxmsg> boxmsg = Live<int64_t, Boxmsg>::findOrMake(msgbody.getLong(Tag::kDBEmailID).toInt64(), msgbody);
  // New objects need this too, since the constructor doesn't set the changeable properties.
  boxmsg->updateChangableFieldsFromMessage(msgbody);
  return boxmsg;
}

// Members are initialized in the order of their declaration, and some need earlier ones: `fHtml`
// and `xmlMeta` use `fSystem`, and `kboxmsgtype` uses `kboxmsg` and `xmlMeta`. The class must keep
// that order.
Boxmsg::Boxmsg(const MessageBody& msgbody)
    : emailid(msgbody.getLong(Tag::kDBEmailID)),
      kboxmsg(Kboxmsg::fromValue(msgbody.getInteger(Tag::kDBMessageClass))),
      useridFrom(msgbody.getInteger(Tag::kDBFromUser)),
      name(msgbody.getString(Tag::kDBName)),
      urlPlayer(msgbody.getString(Tag::kDBThumbnailURL)),
      versionImage(msgbody.getInteger(Tag::kDBImageVersion, 0)),
      stSubject(msgbody.getString(Tag::kDBSubject, "")),
      stMessage(msgbody.getString(Tag::kDBMessage)),
      date(msgbody.getDate(Tag::kDBCreated)),
      fSystem(msgbody.getInteger(Tag::kDBSystem, 0) > 0),
      fHtml(fSystem && msgbody.getBoolean(Tag::kDBHtml, false)),
      xmlMeta(fSystem ? boxmsg_cpp::readMeta(msgbody) : platform::Xml()),
      kboxmsgtype(Kboxmsgtype::of(kboxmsg, xmlMeta)) {}

// Updates the fields that the player can change. What he has done here stays, since the answer may be to a request from
// before he read or starred the message.
void Boxmsg::updateChangableFieldsFromMessage(const MessageBody& msgbody) {
  // Observers are told after all three fields are set, so they don't see a half-updated message.
  pausePropertyDispatch();
  fRepliedTo_(msgbody.getBoolean(Tag::kDBReplied, false));
  // Once read, a message stays read, whatever an answer says.
  fRead_(fRead() || msgbody.getBoolean(Tag::kDBReadEmail, false));
  // A star can also be taken away, so combining both values as above wouldn't do. After the first
  // toggle the server's value is ignored for as long as this object lives.
  if (!m_fStarredHere) fStarred_(msgbody.getBoolean(Tag::kDBSave, false));
  resumePropertyDispatch();
}

std::string Boxmsg::stXmlDebug() const {
  return xmlMeta.fNone() ? "" : xmlMeta.write();
}

// A subject of blanks counts as missing. Any other is shown as it came, untrimmed.
FString Boxmsg::stSubjectUI() const {
  return HelperString::trim(stSubject).empty() ? LS("qy.profile.inbox.no_subject") : FS(stSubject);
}

// The answer and a failed connection both lead to `endDelete`, which clears the pending state.
void Boxmsg::sendDelete() {
  fDeletePending_(true);
  boxmsg_cpp::SreqMessagesDeleted(Pcache::useridMe(), this)
      .send(nullptr, {this, &Boxmsg::onDeleted}, {this, &Boxmsg::endDelete, Kserror::BadConnection});
}

void Boxmsg::onDeleted(const Sretval& sretval) {
  endDelete(sretval.msgbody.getKserror());
}

// If a message is deleted twice, the lists are only told once.
void Boxmsg::endDelete(Kserror kserror) {
  pausePropertyDispatch();
  fDeletePending_(false);
  // After a success, a later failure can't undo the deletion. After a failure `fDeleted` is still
  // false, so another attempt can succeed.
  if (!fDeleted()) {
    fDeleted_(fSuccess(kserror));
    fDeleted() ? CacheBoxmsg::notifyAllCacheOfDelete(this) : CacheBoxmsg::notifyAllCacheOfFailedDelete(this, kserror);
  }
  resumePropertyDispatch();
}

void Boxmsg::toggleStar() {
  // The request must be built before the property is flipped, as both work out the new value from
  // the old one.
  boxmsg_cpp::SreqMessagesSave(!fStarred(), this).send();
  m_fStarredHere = true;
  fStarred_(!fStarred());
}

void Boxmsg::markAsRead() {
  // Repeated calls send no second request and don't notify the lists again.
  if (fRead()) return;
  boxmsg_cpp::SreqMessagesRead(this).send();
  // Set before the lists are told, so that they find the message read.
  fRead_(true);
  CacheBoxmsg::notifyAllCacheOfRead(this);
}

}  // namespace profile
