#include "app/place_navigation/model/DefPlace.h"
#include "standin/Feature.h"
#include "standin/players/Profile.h"
#include "standin/players/Residents.h"

namespace standin {
namespace parties_cpp {

using Clubs = app::KplaceCorvella::Clubs;

constexpr int64_t kMsBetween = 20 * 60'000;
constexpr int32_t kCountListed = 4, kKindCharm = 5, kItemidFee = 12000733;

// The residents take turns: one charm party begins as the last one ends.
void list(Call& call) {
  const struct {
    const char* stTitle;
    const app::DefPlace& defPlace;
  } rgkind[] = {{"Lucky Splash", Clubs::Poolside},
                {"Clover Disco", Clubs::DanceClub},
                {"Captain's Charms", Clubs::ShipwreckLounge}};
  Date now = call.world.date();
  int64_t ipartyNow = int64_t(now.milliseconds) / kMsBetween;
  auto startOf = [](int64_t iparty) { return Date{double(iparty * kMsBetween)}; };
  for (int64_t iparty = ipartyNow; iparty < ipartyNow + std::min(kCountListed, call.request.getInteger(Tag::kTagMax));
       ++iparty) {
    const auto& kind = rgkind[iparty % std::size(rgkind)];
    Player& host = call.world.player(residents::kFirst + int32_t(iparty % 7));
    MessageBody party = call.answer.createChild(Tag::kDBUserEvents);
    party.addLong(Tag::kDBEventID, Long::fromInt64(iparty));
    party.addInteger(Tag::kDBType, kKindCharm);
    party.addInteger(Tag::kDBUserId, host.userid);
    party.addString(Tag::kDBPlayerName, host.state<Profile>().name);
    party.addInteger(Tag::kDBPlaceID, kind.defPlace.placeid);
    party.addInteger(Tag::kDBOwnerID, 0);
    party.addString(Tag::kDBTitle, kind.stTitle);
    party.addString(Tag::kDBDescription, "Everybody is welcome.");
    party.addDate(Tag::kDBStart, startOf(iparty));
    party.addDate(Tag::kDBEnd, startOf(iparty + 1));
    party.addInteger(Tag::kDBEntranceFee, kItemidFee);
    party.addInteger(Tag::kDBEntranceCount, int32_t(iparty % 3) + 1);
    party.addInteger(Tag::kDBGems, 2);
  }
  call.answer.addInteger(Tag::kDBPartyPasses, 0);
  call.answer.addDate(Tag::kTagTime, now);
  call.answer.addDate(Tag::kTagNext, startOf(ipartyNow + 1));
}

const Feature feature{info(MsgTag::kTagMessageUserEventList, &list)};

}  // namespace parties_cpp
}  // namespace standin
