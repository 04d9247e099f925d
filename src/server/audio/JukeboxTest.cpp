#include "server/audio/Jukebox.h"

#include <gtest/gtest.h>

#include <cmath>
#include <optional>

#include "platform/network/HttpClient.h"
#include "platform/sound/Sound.h"
#include "server/gameserver/connection/GameServer.h"
#include "services/audio/Musicman.h"
#include "services/storage/HelperSharedObject.h"
#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Servers.h"
#include "testing/Tone.h"
#include "testing/WaitUntil.h"

namespace server {

// A client with a radio, a game server that tells which track is on, and a content server for which the test answers.
class JukeboxTest : public ::testing::Test {
 public:
  // Moves the clock before anything plays, so that a listener joins in the middle of a track.
  JukeboxTest() { frames.next(20'000); }
  ~JukeboxTest() override {
    owner->dispose();
    gameserver->dispose();
    // The test makes minutes pass in a moment, so the server may complain.
    while (servers && servers->reported("The client didn't answer whether it lives")) continue;
    // The settings outlive the fixture, so they are removed, or the next test wouldn't begin with
    // the defaults.
    for (const KstorageKey& key : {KstorageKey::JukeboxOn, KstorageKey::JukeboxStation})
      HelperSharedObject::remove(key);
  }
  void connect(const std::vector<std::string>& rgfault = {}) {
    servers.emplace(rgfault);
    URLs::updateGameServer("localhost", servers->standin->portGame());
    bool fAccepted = false;
    testing::Calls accepted([&] { fAccepted = true; });
    gameserver->connectInfo(accepted);
    ASSERT_TRUE(testing::waitUntil([&] { return fAccepted; }));
    Jukebox::initInstance(owner);
  }
  // Switches the radio on, and waits until the game server has answered and the client requests the track.
  void tuneIn() {
    // The station comes first: without availability it starts nothing, so the two settings lead to
    // a single request.
    Jukebox::instance()->kstation(Kstation::ClassicRock);
    Jukebox::instance()->fAvailable(true);
    untilRequests(1);
  }
  void untilRequests(int crequest) {
    ASSERT_TRUE(testing::waitUntil([&] { return web.crequest() >= crequest; }));
    // The wait accepts more requests than expected; this check then catches a surplus one.
    ASSERT_EQ(web.crequest(), crequest);
  }
  void pass(double milliseconds) {
    // Time passes in steps of 100 milliseconds, so that a timer started by another one still runs
    // at its proper time within a long wait.
    for (; milliseconds > 0; milliseconds -= 100) frames.next(100);
  }
  // Answers with a track of 64 seconds. When the test begins, the stations are 20 seconds into theirs.
  void answer(int irequest) {
    static const std::string track = testing::toneFile(64'000);
    web.answer(irequest, track);
  }
  std::string tracks() {
    std::string tracks;
    for (int i = 0; i < web.crequest(); ++i) {
      // Takes what lies between the last underscore and the last dot: an address that ends in
      // "_rock3.mp3" gives "rock3".
      std::string_view url = web.request(i).url;
      tracks += text(url.substr(url.rfind('_') + 1, url.rfind('.') - url.rfind('_') - 1), " ");
    }
    return tracks;
  }
  // Rounded to hundredths, so that the tests can compare for equality.
  double heard() { return std::round(100 * testing::loudness(speakers.hear(100), 20, 100)) / 100; }

  // Members are destroyed in reverse order, so the log and the context outlive the servers and the
  // owner.
  testing::Log log;
  testing::GameContext context;
  testing::Frames frames;
  platform::ManualSound speakers;
  platform::ScriptedHttp web;
  std::optional<testing::Servers> servers;
  Ref<GameServer> gameserver = make<GameServer>();
  Ref<testing::Owner> owner = make<testing::Owner>();
};

TEST_F(JukeboxTest, joinsTheTrackThatIsOnAndGoesOn) {
  connect();
  tuneIn();
  answer(0);
  // The tone sounds at 0.5 by itself, as the game's music shows in the next test; the radio's
  // factor of 0.4 makes it 0.2.
  EXPECT_EQ(heard(), 0.2);
  EXPECT_NEAR(Musicman::instance()->getSoundchannel("TunemillPlayer")->dtickPosition(), 20'100, 1);
  // The track lasts 64 seconds and was joined at 20, and the next one is loaded 10 seconds before
  // the end: 64 - 20 - 10 = 34 seconds from now. So 33 seconds bring no request, and one more
  // brings it.
  pass(33'000);
  EXPECT_EQ(web.crequest(), 1);
  pass(1000);
  untilRequests(2);
  answer(1);
  pass(10'000);
  EXPECT_EQ(heard(), 0.2) << "the next one, from its beginning";
  EXPECT_LT(Musicman::instance()->getSoundchannel("TunemillPlayer")->dtickPosition(), 300);
  // The request made at the change of tracks must be answered first, since without the following
  // address no loading can be planned.
  ASSERT_TRUE(testing::waitUntil([&] { return !gameserver->fPendingIncomingServerReply(); }));
  // This track began at 0, so the wait is 64 - 10 = 54 seconds.
  pass(54'000);
  untilRequests(3);
  EXPECT_EQ(tracks(), "rock3 rock1 rock2 ");
}

TEST_F(JukeboxTest, gamesCoverItAndItsSwitchEndsIt) {
  connect();
  auto game = make<platform::Sound>(testing::toneFile(), "game");
  Musicman* musicman = Musicman::instance();
  musicman->fMuted(true);
  tuneIn();
  answer(0);
  EXPECT_EQ(heard(), 0);
  musicman->fMuted(false);
  EXPECT_EQ(heard(), 0.2);
  musicman->pushAndPlayMusic("game", game, 1'000'000);
  EXPECT_EQ(heard(), 0.5);
  // The radio goes on below the game's music: after 34 seconds it loads the next track, and 10
  // seconds later it changes to it, within the 20 seconds that follow.
  pass(34'000);
  untilRequests(2);
  answer(1);
  pass(20'000);
  EXPECT_EQ(heard(), 0.5) << "also when the track changes";
  musicman->removeMusic("game");
  EXPECT_EQ(heard(), 0.2) << "as loud as before";

  Jukebox::instance()->fJukeboxOn(false);
  speakers.hear(20);
  EXPECT_EQ(heard(), 0);
  EXPECT_FALSE(musicman->hasMusic("TunemillPlayer"));
  pass(120'000);
  EXPECT_EQ(web.crequest(), 2) << "nothing goes on";
  musicman->removeAll();
}

TEST_F(JukeboxTest, goesOnAfterTracksThatCannotBeHad) {
  connect();
  tuneIn();
  web.answer(0, {.status = 404});
  // A track that can't be loaded counts for 3 seconds. At 2.9 nothing has happened yet; at 3.1 the
  // server has been asked again and names the same track, hence "rock3" twice.
  pass(2900);
  EXPECT_EQ(web.crequest(), 1);
  pass(200);
  untilRequests(2);
  answer(1);
  // The track is now joined at about 23 seconds, so the next one is due after 64 - 23 - 10 = 31.
  pass(31'000);
  untilRequests(3);
  // A failed preload leaves the current track alone and isn't repeated. When that track ends, 10
  // seconds after the preload began, the server is asked and names "rock1" again.
  web.answer(2, {.status = 404});
  pass(5000);
  EXPECT_EQ(heard(), 0.2) << "to its end";
  EXPECT_EQ(web.crequest(), 3);
  pass(6000);
  untilRequests(4);
  EXPECT_EQ(tracks(), "rock3 rock3 rock1 rock1 ");
}

TEST_F(JukeboxTest, isSilentWhenTheServerRefuses) {
  connect({"GetMusicTrack 1 error:5"});
  Jukebox::instance()->fAvailable(true);
  EXPECT_FALSE(gameserver->fPendingIncomingServerReply()) << "no station yet";
  Jukebox::instance()->kstation(Kstation::Country);
  ASSERT_TRUE(testing::waitUntil([&] { return !gameserver->fPendingIncomingServerReply(); }));
  EXPECT_TRUE(log.took("Error requesting music track. stationid: country kserror: 5"));
  // Setting the same value again doesn't notify the subscribers, so no new player is made and the
  // refused request isn't repeated.
  Jukebox::instance()->kstation(Kstation::Country);
  EXPECT_FALSE(gameserver->fPendingIncomingServerReply()) << "the same station";
  Jukebox::instance()->kstation(Kstation::Zv80s);
  untilRequests(1);
  EXPECT_EQ(tracks(), "electronic3 ");
}

TEST_F(JukeboxTest, theChoiceIsKept) {
  Jukebox::initInstance(owner);
  EXPECT_TRUE(Jukebox::instance()->fJukeboxOn());
  EXPECT_EQ(Jukebox::instance()->kstationUserSelected(), Kstation::ZvPop);
  Jukebox::instance()->fJukeboxOn(false);
  Jukebox::instance()->kstationUserSelected(Kstation::Electronica);
  // The second call complains but still replaces the radio, and the new one reads what the first
  // has stored.
  Jukebox::initInstance(owner);
  EXPECT_TRUE(log.took("Why is init being called twice?"));
  EXPECT_FALSE(Jukebox::instance()->fJukeboxOn());
  EXPECT_EQ(Jukebox::instance()->kstationUserSelected(), Kstation::Electronica);
  // No station is stored under this value, so the choice falls back to the default.
  HelperSharedObject::write(KstorageKey::JukeboxStation, "polka");
  owner->dispose();
  owner = make<testing::Owner>();
  Jukebox::initInstance(owner);
  EXPECT_EQ(Jukebox::instance()->kstationUserSelected(), Kstation::ZvPop);
}

}  // namespace server
