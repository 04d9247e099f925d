/*
 * Defines the fixed objects of several enumeration classes, each with a number and a name or text
 * key. The numbers of `Kaccess`, `Kemailnotify` and `Kreportuser` are sent to the server in
 * requests, so they must not be renumbered when entries are added or moved.
 */
#include "core/debugging/Output.h"
#include "server/server_objects/player_interface/Kaccess.h"
#include "server/server_objects/player_interface/Kemailnotify.h"
#include "server/server_objects/player_interface/Kgender.h"
#include "server/server_objects/player_interface/Kleague.h"
#include "server/server_objects/player_interface/Kreportuser.h"

namespace server {

const Kaccess Kaccess::None{1, "qy.player_access.nobody"};
const Kaccess Kaccess::BestFriends{2, "qy.player_access.best_friends"};
const Kaccess Kaccess::Friends{3, "qy.player_access.friends"};
const Kaccess Kaccess::FriendsOfFriends{4, "qy.player_access.friends_of_friends"};
const Kaccess Kaccess::Everybody{5, "qy.player_access.everybody"};
// Negative because its number for the server isn't known. It can be shown, but must not be sent.
const Kaccess Kaccess::VIPOnly{-1, "qy.player_access.vip"};

int32_t Kaccess::dbvalue() const {
  // `Friends` gives 3, while `VIPOnly` with its -1 fails the check, which names the entry.
  if (valueBase() < 0) Assert::check(false, "We do not know the dbvalue for this enum: ", nameUI().toString());
  return valueBase();
}

// The numbers have gaps, such as from 4 to 7, so they can't be derived from the position in this
// list.
const Kemailnotify Kemailnotify::Gift{1, "qy.email_notification.gift"};
const Kemailnotify Kemailnotify::MemberAds{2, "qy.email_notification.member_ads"};
const Kemailnotify Kemailnotify::FriendRequest{3, "qy.email_notification.friend_request"};
const Kemailnotify Kemailnotify::FriendAdded{4, "qy.email_notification.friend_added"};
const Kemailnotify Kemailnotify::HeartReceived{7, "qy.email_notification.heart_received"};
const Kemailnotify Kemailnotify::CommentPosted{9, "qy.email_notification.comment_posted"};
const Kemailnotify Kemailnotify::InboxMessage{10, "qy.email_notification.inbox_message"};
const Kemailnotify Kemailnotify::CoinGiftMessage{12, "qy.email_notification.coin_gift_message"};
const Kemailnotify Kemailnotify::ProposalReceived{13, "qy.email_notification.marriage_proposal"};

const Kgender Kgender::Either{0, "Either"}, Kgender::Female{1, "Female"}, Kgender::Male{2, "Male"};

// `sendReport` sends this number as the category, and the text key ends in the same number.
const Kreportuser Kreportuser::PasswordHacking{1, "qy.social.report.reason.1"};
const Kreportuser Kreportuser::FoulLanguage{2, "qy.social.report.reason.2"};
const Kreportuser Kreportuser::Violence{3, "qy.social.report.reason.3"};
const Kreportuser Kreportuser::Criminal{4, "qy.social.report.reason.4"};

// -1 lies outside the real leagues, which count from 0 to 3.
const Kleague Kleague::Unknown{-1, "Unknown", ""};
const Kleague Kleague::Bronze{0, "Bronze", "shared/icons/league/bronze"};
const Kleague Kleague::Silver{1, "Silver", "shared/icons/league/silver"};
const Kleague Kleague::Gold{2, "Gold", "shared/icons/league/gold"};
const Kleague Kleague::Diamond{3, "Diamond", "shared/icons/league/diamond"};

}  // namespace server
