#pragma once

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace avatar {

// Stores a PNG file in the signed-in player's folder. The server then pushes the new version number of the pictures.
struct SreqCharacterThumbnail : SreqInfo<MsgTag::kTagMessageCharacterThumbnail> {
  SreqCharacterThumbnail(std::string_view url, std::string_view rgbyteImage, bool fUpdateVersion, bool fMasterImage) {
    msg.addString(Tag::kTagURL, url);
    msg.addByteArray(Tag::kTagImage, rgbyteImage);
    msg.addBoolean(Tag::kTagNext, fUpdateVersion);
    msg.addInteger(Tag::kTagFormat, 1);
    msg.addBoolean(Tag::kTagMaster, fMasterImage);
  }
};

}  // namespace avatar
