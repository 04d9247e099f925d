#include "features/create_party/mavs/createParty.h"

#include <gtest/gtest.h>

#include <cmath>
#include "app/parties/Kpartyfilter.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "server/server_objects/parties/CacheParty.h"
#include "server/server_objects/parties/PartyPlan.h"
#include "testing/SignedIn.h"

namespace create_party {

namespace createPartyTest_cpp {

struct Host : testing::SignedIn {
  explicit Host(const std::vector<std::string>& rgfault = {})
      : SignedIn(rgfault, {"guest=off", "coins=100000", "gems=5"}) {
    CacheParty::instance()->updateCurrentParties(owner);
    settle();
  }

  PartyPlan plan(double minutesAhead, int32_t itemid = PartyPlan::COINITEMID) const {
    return {.fFriends = true,
            .placeid = KplaceCorvella::Condo.placeid,
            .dateStart = {std::floor(servers.world.date().milliseconds + minutesAhead * 60'000)},
            .stTitle = "Mine",
            .itemidBoughtWith = itemid,
            .dbvalueKparty = Kparty::GeneralEvent.dbvalue()};
  }

  Kserror create(const PartyPlan& planned) {
    createParty(owner, planned, {this, [](Host* host, Kserror kserror) { host->result = kserror; }});
    for (result.reset(); !result && cpass++ < 100;) pass(1000), settle();
    pass(2000), settle();
    expectBalancesAgree();
    return result.value();
  }

  std::optional<Kserror> result;
  int cpass = 0;
};

std::string titlesOf(const Kpartyfilter& kpartyfilter, int32_t count) {
  std::string st;
  for (int32_t i = 0; i < count; ++i) st += kpartyfilter.getParties()->getAt(i)->stTitle + ";";
  return st;
}

}  // namespace createPartyTest_cpp

TEST(CreateParty, standsInItsPlaceInTheFilteredLists) {
  using namespace createPartyTest_cpp;
  Host host;
  EXPECT_EQ(titlesOf(Kpartyfilter::OnlyCharm, 6),
            "Lucky Splash;Clover Disco;Captain's Charms;Sweet Fortune;Meet the Staff;Midnight Movie;");
  // The filter leaves out only the meet market.
  EXPECT_EQ(Kpartyfilter::All.getParties()->length(), CacheParty::instance()->rgpartyUnfiltered()->length() - 1);

  PartyPlan plan = host.plan(0);
  plan.dateStart = Kpartyfilter::OnlyCharm.getParties()->getAt(1)->dateStart;
  EXPECT_EQ(host.create(plan), Kserror::Success);
  EXPECT_EQ(titlesOf(Kpartyfilter::All, 6),
            "Lucky Splash;Sundown Swim;Clover Disco;Lucia & Marco, Again;Mine;Captain's Charms;");
  EXPECT_EQ(Kpartyfilter::OnlyCharm.getParties()->length(), 6);

  Ref<Party> mine = Kpartyfilter::All.getParties()->getAt(4);
  CacheParty::instance()->updateCurrentParties(host.owner, true);
  host.settle();
  EXPECT_EQ(Kpartyfilter::All.getParties()->getAt(4), mine);

  auto closed = make<testing::Owner>();
  CacheParty::instance()->deleteParty(closed, mine);
  closed->dispose();
  host.settle();
  EXPECT_FALSE(Kpartyfilter::All.getParties()->fContains(mine));
}

TEST(CreateParty, booksWhatTheServerHasTaken) {
  using namespace createPartyTest_cpp;
  Host host({"UserEventManage 2 skip", "UserEventManage 3 skip"});
  EXPECT_EQ(host.create(host.plan(30, PartyPlan::GEMITEMID)), Kserror::Success);
  EXPECT_EQ(host.me()->gemBalance(), 2);

  // The server doesn't answer either request. The first party is created all the same, the second isn't.
  PartyPlan plan = host.plan(120);
  EXPECT_EQ(host.create(plan), Kserror::Success);
  EXPECT_EQ(host.create(plan), Kserror::Unknown);
  EXPECT_TRUE(host.log.took("Tag mismatch") && host.log.took("Tag mismatch"));
  EXPECT_EQ(host.me()->coinBalance(), 70'000);

  EXPECT_EQ(host.create(host.plan(240, PartyPlan::GEMITEMID)), Kserror::InsufficientMoney);
  EXPECT_EQ(host.create(host.plan(60)), Kserror::TooSoon);
}

}  // namespace create_party
