#pragma once

#include <string>

#include "app/shell_communication/Linkshell.h"
#include "core/broadcasting/Broadcast.h"
#include "core/data_structures/Date.h"
#include "core/data_structures/Kenum.h"
#include "core/data_structures/Long.h"
#include "core/display_strings/FString.h"
#include "core/display_strings/HasNameUI.h"
#include "platform/formats/Xml.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"

namespace server {
class MessageBody;
struct Sretval;
}  // namespace server

namespace profile {

using namespace app;

using Emailid = Long;

// The categories of messages. `Comments` are those on a player's wall.
class Kboxmsg : public Kenum<Kboxmsg>, public HasNameUI {
 public:
  static const Kboxmsg General, FriendRequest, Notification, Comments, All;
  // Returns `General` for an unknown value.
  static const Kboxmsg* fromValue(int32_t dbvalue);

  // The value in requests. `All` has none: a request for all messages names no category.
  int32_t dbvalue() const;
  FString nameUI() const override { return LS(m_stkey); }
  std::string toString() const override { return nameUI().toString(); }
  const std::string_view txnameIcon;

  // Whether a list of this category holds a message of that one.
  bool fLists(const Kboxmsg* kboxmsg) const { return this == All ? kboxmsg != Comments : this == kboxmsg; }

 private:
  Kboxmsg(int32_t dbvalue, std::string_view stkey, std::string_view txnameIcon)
      : Kenum(dbvalue), txnameIcon(txnameIcon), m_stkey(stkey) {}

  const std::string_view m_stkey;
};

// How an opened message looks, and what its button does. System messages name their type in their metadata:
//
//   <meta type="coins" amount="5000" link="menu/shop"/>
class Kboxmsgtype : public TableRow<Kboxmsgtype> {
 public:
  static const Kboxmsgtype Standard, CharmParty, Gems, Coins, LevelUp, DailyCoins, Welcome, PlatinumInvite, Link,
      FriendRequest, Loyalty;
  static const Kboxmsgtype* of(const Kboxmsg* kboxmsg, const platform::Xml& xmlMeta);

  // Textures below "features/inbox_messages/". The picture may be empty.
  const std::string_view txnameBackground, txnamePicture;
  // The keys of the texts for the amount and for the button; empty if there is none.
  const std::string_view stkeyAmount, stkeyButton;
  // What the button does. If it is null, it follows the link in the message.
  void (Linkshell::*const command)();

 private:
  Kboxmsgtype(std::string_view stType, std::string_view txnameBackground, std::string_view txnamePicture = {},
              std::string_view stkeyAmount = {}, std::string_view stkeyButton = {},
              void (Linkshell::*command)() = nullptr);
};

// A letter, comment, friend request or notice. There is only one object for each id, so that a change shows in every
// list.
class Boxmsg : public BroadcastBase {
 public:
  // Reads a message. If it is known already, only the fields that the player can change are updated.
  static Ref<Boxmsg> fromMessage(const MessageBody& msgbody);

  explicit Boxmsg(const MessageBody& msgbody);

  const Emailid emailid;
  const Kboxmsg* const kboxmsg;
  // The sender's id; 0 if it isn't a player.
  const int32_t useridFrom;
  const std::string name, urlPlayer;
  const int32_t versionImage;
  const std::string stSubject, stMessage;
  const Date date;
  const bool fSystem;
  // Whether the text is HTML. Markup and metadata only count in system messages.
  const bool fHtml;
  const platform::Xml xmlMeta;
  const Kboxmsgtype* const kboxmsgtype;

  PROPERTY(bool, fRepliedTo)
  PROPERTY(bool, fRead)
  PROPERTY(bool, fStarred)
  PROPERTY(bool, fDeletePending)
  PROPERTY(bool, fDeleted)
  ACCESSOR(std::string, stXmlDebug)

  bool fCanBeRepliedTo() const { return !fSystem && useridFrom != 0; }
  FString stSubjectUI() const;

  // The message is deleted once the server has agreed. The other two change it at once.
  void sendDelete();
  void toggleStar();
  void markAsRead();
  // Called when a reply has been sent.
  void notifyReplied() { fRepliedTo_(true); }

 private:
  void updateChangableFieldsFromMessage(const MessageBody& msgbody);
  void onDeleted(const Sretval& sretval);
  void endDelete(Kserror kserror);

  bool m_fStarredHere = false;
};

}  // namespace profile
