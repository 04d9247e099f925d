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

// The categories of messages. Comments are those on a player's wall.
class Kboxmsg : public Kenum<Kboxmsg>, public HasNameUI {
 public:
  static const Kboxmsg General, FriendRequest, Notification, Comments, All;
  // `General` for a value that is no message's.
  static const Kboxmsg* fromValue(int32_t dbvalue);

  // Not of `All`, which is asked for by naming none.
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

// How an opened message looks, and where its one button leads. The system names the type in the message's metadata:
//
//   <meta type="coins" amount="5000" link="menu/shop"/>
class Kboxmsgtype : public TableRow<Kboxmsgtype> {
 public:
  static const Kboxmsgtype Standard, CharmParty, Gems, Coins, LevelUp, DailyCoins, Welcome, PlatinumInvite, Link,
      FriendRequest, Loyalty;
  static const Kboxmsgtype* of(const Kboxmsg* kboxmsg, const platform::Xml& xmlMeta);

  // Below "features/inbox_messages/". The picture may be empty.
  const std::string_view txnameBackground, txnamePicture;
  // Of the amount and of the button; empty where there is none.
  const std::string_view stkeyAmount, stkeyButton;
  // None follows the message's own link.
  void (Linkshell::*const command)();

 private:
  Kboxmsgtype(std::string_view stType, std::string_view txnameBackground, std::string_view txnamePicture = {},
              std::string_view stkeyAmount = {}, std::string_view stkeyButton = {},
              void (Linkshell::*command)() = nullptr);
};

// A letter, comment, friend request or notice. One object an id, so that what is done to it shows in every list.
class Boxmsg : public BroadcastBase {
 public:
  // Of a message that is known, only what the player can change is taken.
  static Ref<Boxmsg> fromMessage(const MessageBody& msgbody);

  explicit Boxmsg(const MessageBody& msgbody);

  const Emailid emailid;
  const Kboxmsg* const kboxmsg;
  // The sender; 0 when that is no player.
  const int32_t useridFrom;
  const std::string name, urlPlayer;
  const int32_t versionImage;
  const std::string stSubject, stMessage;
  const Date date;
  const bool fSystem;
  // Markup and metadata count only in what the system sends.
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

  // The server decides. The other two don't wait for it.
  void sendDelete();
  void toggleStar();
  void markAsRead();
  // A reply has been taken.
  void notifyReplied() { fRepliedTo_(true); }

 private:
  void updateChangableFieldsFromMessage(const MessageBody& msgbody);
  void onDeleted(const Sretval& sretval);
  void endDelete(Kserror kserror);

  bool m_fStarredHere = false;
};

}  // namespace profile
