/*
 * Checks how a run's runtime, environment, world and brand are chosen, and what is logged when a
 * name is unknown or a choice is made twice. A GameContext stands at the start of each test,
 * because these choices live in static members that would otherwise carry over. The brand is never
 * set directly: the tests set the world and the environment and then read what follows from them.
 */
#include "testing/GameContext.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "testing/Log.h"

namespace services {

using testing::GameContext;

TEST(Kruntime, isDecidedByPlayerTypeAndSystem) {
  using enum platform::OperatingSystem;
  struct {
    const char* stPlayerType;
    platform::OperatingSystem system;
    const Kruntime* kruntime;
  } cases[] = {
      {"installed", Desktop, Kruntime::FakedDesktopMobile},
      {"installed", iOS, Kruntime::Mobile},
      {"installed", Android, Kruntime::Mobile},
      {"standalone", Desktop, Kruntime::StandAlone},
      {"browser", Android, Kruntime::Web},
  };
  testing::Log log;
  GameContext context(nullptr, nullptr, nullptr);
  for (auto& expected : cases) {
    Kruntime::initialize(expected.stPlayerType, expected.system);
    EXPECT_EQ(Kruntime::current(), expected.kruntime) << expected.stPlayerType;
    EXPECT_EQ(Kruntime::fiOS(), expected.system == iOS);
    EXPECT_EQ(Kruntime::fAndroid(), expected.system == Android);
    EXPECT_TRUE(log.took(text("Kruntime is ", expected.kruntime->name())));
  }
  // The message has to name the rejected player type, which the log then shows.
  EXPECT_THROW(Kruntime::initialize("toaster"), Error);
  EXPECT_TRUE(log.took("toaster"));
}

TEST(Kenv, isNamedByTheSettings) {
  testing::Log log;
  GameContext context(nullptr);
  EXPECT_EQ(Kenv::forName("halvaneweb"), Kenv::Halvane);
  EXPECT_EQ(Kenv::forName("qyhoem"), nullptr);
  EXPECT_TRUE(log.took("unknown env named: qyhoem"));

  Kenv::init(nullptr);
  EXPECT_TRUE(log.took("Illegal env value of null, defaulting to qyhome"));
  EXPECT_TRUE(Kenv::fDefault());
  // A second init is logged as an error but still takes effect, so Brannock replaces the default.
  Kenv::init(Kenv::Brannock);
  EXPECT_TRUE(log.took("Cannot set env twice"));
  EXPECT_TRUE(Kenv::fBrannock());

  for (const Kenv& kenv : Kenv::rows()) {
    EXPECT_EQ(kenv.placeidStartingRoom, kenv == Kenv::Brannock ? 217 : 170);
    EXPECT_EQ(kenv.fAllowDeeplinkToPlace, kenv != Kenv::Brannock);
  }
}

TEST(Kworld, staysUnsetWhenTheNameIsUnknown) {
  testing::Log log;
  GameContext context(Kenv::Home, nullptr);
  Kworld::init(Kworld::forName("atlantis"));
  EXPECT_TRUE(log.took("unknown world named: atlantis"));
  EXPECT_TRUE(log.took("Illegal world value of null"));
  // This first question fixes the brand as Not, so the valid world set next comes too late to
  // change it.
  EXPECT_EQ(Kcorvella::current(), Kcorvella::Not);
  Kworld::init(Kworld::forName("corvella"));
  EXPECT_EQ(Kcorvella::current(), Kcorvella::Not) << "the brand is kept once it was asked for";
}

TEST(Kcorvella, followsFromWorldAndEnvironment) {
  for (const Kenv& kenv : Kenv::rows()) {
    // The brand is kept after the first question, so each environment needs a context of its own.
    GameContext context(kenv);
    const Kcorvella* expected = kenv == Kenv::Pellory      ? Kcorvella::Pellory
                                : kenv == Kenv::CasinoZone ? Kcorvella::CasinoZone
                                : kenv == Kenv::Halvane    ? Kcorvella::Halvane
                                                           : Kcorvella::Default;
    EXPECT_EQ(Kcorvella::current(), expected) << kenv.stUrl();
  }
}

}  // namespace services
