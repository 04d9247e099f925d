#include "shell/social/server/SreqSocial.h"

#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"

namespace shell {

Whereabouts::Whereabouts(const MessageBody& msgbody) {
  if (!msgbody.fHasField(Tag::kTagPlaceName)) return;
  defPlace = DefPlace::getByServerUrl(msgbody.getString(Tag::kTagPlaceName));
  useridOwner = msgbody.getInteger(Tag::kTagPerson);
  if (msgbody.fHasField(Tag::kDBServerID)) {
    serverdesc = {msgbody.getInteger(Tag::kDBServerID), msgbody.getString(Tag::kDBHost),
                  msgbody.getInteger(Tag::kDBPort)};
  }
  if (defPlace == KplaceCorvella::Condo && !useridOwner) defPlace = nullptr;
  if (!defPlace || !defPlace->fGamePlace) return;

  MessageBody details = msgbody.getChildByTag(Tag::kTagDetails);
  if (details.fHasField(Tag::kDBGameID)) defGame = DefGame::fromGameid(details.getInteger(Tag::kDBGameID));
  if (defGame && defGame->defPlace == defPlace) gameconfig = defGame->buildGameconfigFromMsgbodyDetails(details);
  if (!gameconfig) *this = {};
}

FString Whereabouts::nameUI() const {
  return defGame ? defGame->nameDisplay() : defPlace ? defPlace->nameUI() : FString();
}

void Whereabouts::go(int32_t useridGoto, int32_t useridGroupWith) const {
  PlaceController::switchPlace(defPlace, defGame, gameconfig, useridOwner, serverdesc, useridGoto, useridGroupWith);
}

}  // namespace shell
