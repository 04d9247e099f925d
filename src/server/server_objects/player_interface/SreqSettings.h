/*
 * Builds the messages that change a player's settings. The constructors write their arguments as
 * tagged fields into `msg`, so a request is ready to send once it is constructed.
 * `SreqSetUserRights` is the exception: its constructor only names the player, and the rights are
 * then added one at a time. Requests that need to read their answer name `Sretval` as its type,
 * and the others leave that argument out.
 */
#pragma once

#include <optional>

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/player_interface/Permissions.h"

namespace server {

// The requests of `BuilderChangePlayerSettings`. Unless it says otherwise, the answer is a status.

// The answer is in kTagResult.
struct SreqChangeName : SreqInfo<MsgTag::kTagMessageChangeName, Sretval> {
  // Codes to compare with the integer in kTagResult; this answer isn't judged by a status.
  static constexpr int32_t kDone = 0, kBadWords = 2, kNameTaken = 3;

  SreqChangeName(std::string_view name, int32_t gemPrice) {
    msg.addString(Tag::kTagNew, name);
    msg.addInteger(Tag::kDBGems, gemPrice);
  }
};

struct SreqChangeIcon : SreqInfo<MsgTag::kTagMessageChangeIcon, Sretval> {
  // The price goes under kDBGemsBuyPrice here, but under kDBGems in `SreqChangeName`.
  SreqChangeIcon(int32_t dbvalueIcon, int32_t gemPrice) {
    msg.addInteger(Tag::kDBIcon, dbvalueIcon);
    msg.addInteger(Tag::kDBGemsBuyPrice, gemPrice);
  }
};

// Any answer is a success.
struct SreqSetUserRights : SreqInfo<MsgTag::kTagMessageSetUserRights, Sretval> {
  explicit SreqSetUserRights(int32_t userid) {
    msg.addInteger(Tag::kTagUser, userid);
    msg.addString(Tag::kTagPassword, "");
  }
  // Appends one more kTagUpdate child, so call it before sending. Nothing merges duplicates:
  // adding the same right twice sends both values.
  void add(Kuserright kuserright, int32_t value) {
    MessageBody update = msg.createChild(Tag::kTagUpdate);
    update.addInteger(Tag::kTagCategory, int32_t(kuserright));
    update.addInteger(Tag::kTagValue, value);
  }
};

struct SreqSetProperty : SreqInfo<MsgTag::kTagMessageSetProperty> {
  SreqSetProperty(uint32_t bitfieldUI, uint32_t bitfieldMisc, std::string_view stLocale) {
    // The casts keep the bits, so a field whose highest bit is set travels as a negative number:
    // 0x80000000 becomes -2147483648.
    msg.addInteger(Tag::kDBUIVisible, int32_t(bitfieldUI));
    msg.addInteger(Tag::kDBFlags, int32_t(bitfieldMisc));
    // Without a locale the field is absent from the message, not sent as an empty string.
    if (!stLocale.empty()) msg.addString(Tag::kDBLocale, stLocale);
  }
};

// The answer also has the description, in the form that the server has accepted.
struct SreqUpdateDetails : SreqInfo<MsgTag::kTagMessageUpdateDetails, Sretval> {
  SreqUpdateDetails(int32_t userid, const std::optional<std::string>& stDescription, int32_t colorProfile,
                    int32_t countrycodeInt, int32_t percentAvatarZoom) {
    msg.addInteger(Tag::kTagUser, userid);
    // An absent description leaves the field out, whereas a present but empty one is sent. Callers
    // must keep the two apart.
    if (stDescription) msg.addString(Tag::kTagDescription, *stDescription);
    msg.addInteger(Tag::kDBProfileColor, colorProfile);
    // A constant, since callers have no parameter for the background.
    msg.addInteger(Tag::kDBProfileBackground, -1);
    msg.addInteger(Tag::kDBCountry, countrycodeInt);
    msg.addInteger(Tag::kDBAvatarZoom, percentAvatarZoom);
  }
};

struct SreqNotifyPreferences : SreqInfo<MsgTag::kTagMessageNotifyPreferences> {
  SreqNotifyPreferences(int32_t dbvalueKemailnotify, bool fEnabled) {
    msg.addInteger(Tag::kDBNotify, dbvalueKemailnotify);
    msg.addBoolean(Tag::kDBState, fEnabled);
  }
};

struct SreqChangeFloor : SreqInfo<MsgTag::kTagMessageChangeFloor, Sretval> {
  explicit SreqChangeFloor(int32_t dbvalueHotelfloor) { msg.addInteger(Tag::kDBHotelCurrent, dbvalueHotelfloor); }
};

struct SreqChangePartyTheme : SreqInfo<MsgTag::kTagMessageChangePartyTheme, Sretval> {
  explicit SreqChangePartyTheme(int32_t dbvalueKpartyset) {
    msg.addInteger(Tag::kTagAction, 2);
    msg.addInteger(Tag::kDBPartyTheme, dbvalueKpartyset);
  }
};

struct SreqChangeProperty : SreqInfo<MsgTag::kTagMessageChangeProperty, Sretval> {
  explicit SreqChangeProperty(int32_t achievementidTitle) { msg.addInteger(Tag::kDBTitle, achievementidTitle); }
};

}  // namespace server
