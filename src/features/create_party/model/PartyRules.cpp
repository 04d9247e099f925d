#include "features/create_party/model/PartyRules.h"

#include "app/place_navigation/model/KplaceCorvella.h"
#include "platform/dates/LocalTime.h"
#include "services/localization/TimeHelper.h"

namespace create_party {

std::vector<const Kparty*> rgkpartyOffered(bool fModerator) {
  std::vector<const Kparty*> rgkparty{Kparty::GeneralEvent, Kparty::Wedding, Kparty::Charm};
  if (fModerator) rgkparty.push_back(Kparty::Admin);
  return rgkparty;
}

DefPlaces rgdefplaceOffered(const Kparty* kparty, bool fMember) {
  using Clubs = KplaceCorvella::Clubs;
  if (kparty == Kparty::Wedding) return {&Clubs::WeddingChapel};
  if (kparty != Kparty::GeneralEvent) return {&KplaceCorvella::Condo};
  DefPlaces rgdefplace{&KplaceCorvella::Condo, &Clubs::DanceClub, &Clubs::Poolside, &Clubs::ShipwreckLounge};
  if (fMember) rgdefplace.push_back(Clubs::VipRoom);
  return rgdefplace;
}

bool fValidLevels(int32_t levelMin, int32_t levelMax, int32_t levelHost, bool fModerator) {
  return levelMin > 0 && levelMin <= levelMax && (fModerator || levelMax <= levelHost);
}

PartyTime PartyTime::suggested(Date now) {
  platform::LocalTime local = platform::localTime(now.milliseconds);
  int32_t quarter = local.hour * 4 + local.minute / 15 + 2, hour = quarter / 4 % 24;
  return {.dday = quarter / (24 * 4), .hours = (hour + 11) % 12 + 1, .minutes = quarter % 4 * 15, .fPM = hour >= 12};
}

Date PartyTime::date(Date today) const {
  platform::LocalTime local = platform::localTime(today.milliseconds);
  return {platform::dateOfLocal({local.year, local.month, local.day + dday, hours % 12 + (fPM ? 12 : 0), minutes})};
}

std::vector<FString> rgstDay(Date today) {
  std::vector<FString> rgst{LS("qy.partymenu.today"), LS("qy.partymenu.tomorrow")};
  for (int32_t dday = 2; dday < 7; ++dday)
    rgst.push_back(TimeHelper::getDay(PartyTime{.dday = dday, .fPM = true}.date(today)));
  return rgst;
}

}  // namespace create_party
