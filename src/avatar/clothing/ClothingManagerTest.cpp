/*
 * Checks how ClothingManager dresses a person from server messages, single changes and passing
 * time, mostly by comparing the set of names worn at the end. read() builds a clothes message from
 * rows and wear() makes one change, and both settle before they return. Tests that call the
 * manager directly can look at the state in between, until worn() settles as well. The order of
 * the rows matters, since it sets the ranks by which changes are reported.
 */
#include "avatar/clothing/ClothingManager.h"

#include <gtest/gtest.h>

#include "avatar/person/PersonBuilder.h"
#include "base/Error.h"
#include "server/gameserver/messages/Message.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/player_interface/Player.h"
#include "testing/Dressing.h"

namespace avatar {

class ClothingManagerTest : public testing::Test, public testing::Dressing {
 public:
  using Names = std::set<std::string>;
  // One item of a message. Status "w" means worn on the server, while "c" makes the item known but
  // leaves it off. A length of 0 seconds stands for a permanent item.
  struct Row {
    const char *path, *location, *status = "w";
    int32_t seconds = 0, secondsWorn = 0;
  };

  ClothingManagerTest() { clothes->changeComplete.add({this, &ClothingManagerTest::onComplete}); }
  ~ClothingManagerTest() override { clothes->dispose(); }
  void onComplete() { ++ccomplete; }

  // Reads a clothes message. Ranks and ids are counted from 1.
  bool read(const std::vector<Row>& rgrow) {
    Message msg = Message::makeMessage(MsgTag::kTagMessageClothes);
    for (int32_t rank = 0; const Row& row : rgrow) {
      MessageBody element = msg.createChild(Tag::kDBItems);
      element.addString(Tag::kDBItemURL, text("i/", row.path));
      element.addString(Tag::kDBLocation, row.location);
      // Stays true once a message has named a head, and from then on worn() reports the plain face
      // parts too.
      fHeadNamed |= row.location == std::string_view("head");
      element.addString(Tag::kDBStatus, row.status);
      element.addInteger(Tag::kDBRank, ++rank);
      // The id follows from the path, so an item keeps its id when a test reads a second message.
      element.addInteger(Tag::kDBItemID, int32_t(std::hash<std::string>()(row.path) % 1'000'000));
      element.addInteger(Tag::kDBDuration, row.seconds);
      element.addLong(Tag::kDBWorn, Long(0, uint32_t(row.secondsWorn)));
    }
    bool fSexConflict = clothes->readFromClothesMessage(msg);
    settle();
    return fSexConflict;
  }
  void wear(const char* path, const char* location, const WearOptions& options = {}) {
    textures.frames.next();
    clothes->wear(url(path), location, options);
    settle();
  }
  // What is worn, except bare hands and feet, and the plain face that a person gets whose message names no head.
  Names worn() {
    settle();
    Names names = shown();
    // erase() returns 1 for a name it found, so the sum is 2 with bare hands and feet, and 0 under
    // a costume that covers both. Each call of worn() thus checks these two as well.
    EXPECT_EQ(names.erase("fglove1") + names.erase("fsocks1"), clothes->isWearingAllItem() ? 0u : 2u);
    for (const char* name : {"fhead001", "feye1", "feyebrow1", "fmouth1", "fnose1"})
      if (!fHeadNamed) names.erase(name);
    return names;
  }

  const Ref<ClothingManager> clothes = make<ClothingManager>(person);
  int ccomplete = 0;
  bool fHeadNamed = false;
};

TEST_F(ClothingManagerTest, underwearFillsEveryGapAndNoFrameHasAHole) {
  // The result is true because the URL of the jeans contains "/male/", while read() leaves fIsMale
  // at its default.
  EXPECT_TRUE(read({{"shirt", "top"}, {"male/jeans", "bott"}, {"dress", "full", "c"}}));
  EXPECT_EQ(worn(), (Names{"shirt", "jeans"}));
  EXPECT_EQ(ccomplete, 1);
  EXPECT_TRUE(clothes->isWearingItemAtLocation("head"));

  clothes->remove(url("shirt"));
  // A sum of 1 at each step means that the shirt stays until the underwear is there: 0 would be a
  // gap, 2 both at once.
  for (int i = 0; i < 20; ++i) {
    textures.step();
    EXPECT_EQ(shown().count("shirt") + shown().count("fshirt1"), 1u);
  }
  EXPECT_EQ(worn(), (Names{"fshirt1", "jeans"}));
  clothes->remove(url("zv/avatars/starter/underwear/outfit_001/fshirt1"));
  EXPECT_EQ(worn(), (Names{"fshirt1", "jeans"}));

  wear("dress", "full");
  EXPECT_EQ(worn(), Names{"dress"});
  wear("shirt", "top");
  // The dress took the place of the jeans, and they don't come back with the shirt, so underwear
  // fills the gap.
  EXPECT_EQ(worn(), (Names{"shirt", "fpants1"}));
  clothes->wearClothesFromServer();
  EXPECT_EQ(worn(), (Names{"shirt", "jeans"}));
}

TEST_F(ClothingManagerTest, aChangeOfMindWhileSomethingLoadsEndsInTheLastChoice) {
  read({{"dress", "full"}, {"cap", "hat"}});
  clothes->wear(url("gown"), "full", {.replaceWithUnderwearUntilLoads = false});
  clothes->wear(url("crown"), "hat");
  textures.frames.next();
  EXPECT_TRUE(shown().contains("cap"));
  clothes->wear(url("dress"), "full");
  EXPECT_EQ(worn(), (Names{"dress", "crown"}));
  // finishSynch() lowers this flag once all worn items are loaded, so false shows that the
  // abandoned gown isn't awaited any more.
  EXPECT_FALSE(person->fAddingItems);
}

TEST_F(ClothingManagerTest, stacksHaveLimitsAndOneColourOfEach) {
  read({{"dress", "full"}});
  // Three fit at this location. settleConflicts() goes from the latest item back, so d, c and b
  // are kept and a finds the stack full.
  for (const char* path : {"p/a", "p/b", "p/c", "p/d"}) wear(path, "potg");
  // The two bows differ only in the last part of their path, so the later colour replaces the
  // earlier one. The pin stays.
  for (const char* path : {"bow/red", "pin/gold", "bow/blue"}) wear(path, "hdec");
  EXPECT_EQ(worn(), (Names{"dress", "b", "c", "d", "gold", "blue"}));
}

TEST_F(ClothingManagerTest, aBeardTakesThePlaceOfItsHeadAndFollowsIt) {
  read({{"bodies/beard001/001", "bear"}, {"bodies/mhead003", "head"}, {"dress", "full"}});
  // The four are the dress, the beard, the bare hands and the bare feet. The separate head is
  // gone, since the beard brings its own.
  EXPECT_EQ(person->getWornItems().size(), 4u);
  // The beard was sent as 001 but takes the number of the head it is worn with, mhead003. Below,
  // mhead7 turns it into 007.
  EXPECT_TRUE(person->isWearingItem(url("bodies/beard001/003")));
  wear("bodies/mhead7", "head");
  EXPECT_EQ(worn(), (Names{"dress", "007"}));
  // The beard is found by its path without the number, and checkFace() then puts the remembered
  // head back on.
  clothes->remove(url("bodies/beard001"));
  EXPECT_EQ(worn(), (Names{"dress", "mhead7"}));

  read({{"bodies/mhead003", "head"}, {"dress", "full"}});
  wear("bodies/beard002", "bear", {.isTryingOn = true});
  EXPECT_EQ(worn(), (Names{"dress", "003"}));
  clothes->wearClothesFromServer();
  EXPECT_EQ(worn(), (Names{"dress", "mhead003"}));
}

TEST_F(ClothingManagerTest, aFaceKeepsItsEyesThoughTheirRankIsAnotherItems) {
  std::string urlEyes = url("bodies/feye7");
  read({{"bodies/fhead001", "head"}, {"bodies/feye7", "eyes"}, {"dress", "full"}});
  // Rank 2 belonged to the eyes and now belongs to the dress. The eyes must outlive that without
  // their file being requested again.
  read({{"bodies/fhead001", "head"}, {"dress", "full"}});
  wear("cap", "hat");
  EXPECT_TRUE(clothes->isWearing(urlEyes) && person->isItemLoaded(urlEyes));
  EXPECT_EQ(textures.crequest(urlEyes + "/package.cask"), 1);
}

TEST_F(ClothingManagerTest, aCostumeCoversAllAndLeavesTheOutfitBehind) {
  read({{"bodies/fhead001", "head"}, {"shirt", "top"}, {"jeans", "bott"}, {"cap", "hat"}});
  wear("fall1", "all");
  EXPECT_EQ(worn(), Names{"fall1"});
  EXPECT_TRUE(clothes->shouldSaveDefaultOutfit());
  clothes->remove(url("fall1"));
  EXPECT_EQ(worn(), (Names{"fhead001", "shirt", "jeans", "cap"}));
}

TEST_F(ClothingManagerTest, vehiclesTakeTurnsAndGiveTheShoesBack) {
  read({{"dress", "full"}, {"boots", "shoe"}, {"mittens", "hand"}, {"drink", "hold"}});
  wear("vehicles/skates", "shoe");
  wear("vehicles/car", "vehi");
  // The car replaces the skates, and the boots that the skates had replaced return. Mittens and
  // drink are off because finishSynch() clears both locations in a vehicle.
  EXPECT_EQ(worn(), (Names{"dress", "boots", "car"}));
}

TEST_F(ClothingManagerTest, aShirtThatIsTriedOnIsSeenAndIsWhatWouldBeBought) {
  read({{"shirt", "top"}, {"jeans", "bott"}, {"jacket", "coat"}});
  wear("blouse", "top", {.isTryingOn = true, .id = 5});
  // removeJacketIfTryingOnShirt() takes the jacket off for the blouse. The cloak below is itself
  // tried on, so it stays.
  EXPECT_EQ(worn(), (Names{"blouse", "jeans"}));
  wear("cloak", "coat", {.isTryingOn = true, .id = 6});
  EXPECT_EQ(worn(), (Names{"blouse", "jeans", "cloak"}));
  EXPECT_EQ(clothes->rgitemidForOutfitPurchase(), (std::vector{5, 6}));

  Message msg = Message::makeMessage(MsgTag::kTagMessageClothes);
  MessageBody element = msg.createChild(Tag::kDBItems);
  // A path with "skindeep" makes the reader put on underwear too, so blouse, jeans and cloak are
  // gone afterwards.
  element.addString(Tag::kDBItemURL, "i/skindeep/ink");
  element.addString(Tag::kDBLocation, "ta02");
  clothes->readFromTryClothesMessage(msg);
  EXPECT_EQ(worn(), (Names{"fshirt1", "fpants1", "ink"}));
}

TEST_F(ClothingManagerTest, timedItemsGiveWayAndLeaveByThemselves) {
  read({{"dress", "full"},
        {"cap", "hat"},
        {"crown", "hat", "w", 60},
        {"mask", "glas", "w", 60, 60},
        {"old", "neck", "w", 600, 50},
        {"new", "neck", "w", 60, 40}});
  // The permanent cap holds its place against the timed crown, the mask has used up its 60
  // seconds, and new, put on 40 seconds ago, beats old, put on 50 seconds ago.
  EXPECT_EQ(worn(), (Names{"dress", "cap", "new"}));
  EXPECT_TRUE(clothes->hasExpiredItems());

  clothes->wearSpecial(url("wig"), "hat", 10'000);
  EXPECT_EQ(worn(), (Names{"dress", "wig", "new"}));
  textures.frames.pass(8000);
  EXPECT_EQ(worn(), (Names{"dress", "cap", "new"}));
  textures.frames.pass(10'000);
  EXPECT_EQ(worn(), (Names{"dress", "cap"}));
  clothes->wearSpecial(url("wig"), "hat", 10'000);
  EXPECT_EQ(worn(), (Names{"dress", "wig"}));
  wear("cap", "hat");
  EXPECT_EQ(worn(), (Names{"dress", "cap"}));

  // A message that doesn't say how long the item has been worn doesn't start its time anew.
  for (int i = 0; i < 2; ++i) {
    read({{"dress", "full"}, {"halo", "hat", "w", 60}});
    EXPECT_EQ(worn(), (Names{"dress", "halo"}));
    textures.frames.pass(30'000);
  }
  // Two passes of 30 seconds use up the halo's 60. Had the second message started the time anew,
  // 30 seconds would be left here.
  EXPECT_EQ(worn(), Names{"dress"});
}

TEST_F(ClothingManagerTest, whatCannotBeLoadedLeavesThePersonWholeAndDecent) {
  read({{"bodies/missing", "head"}, {"missing/top", "top"}, {"jeans", "bott"}, {"missing/fuzz", "bear"}});
  EXPECT_EQ(worn(), (Names{"fhead001", "fshirt1", "jeans"}));
  EXPECT_TRUE(log.took("clothing load failure"));
  // Three items failed to load, yet the change is reported as complete once.
  EXPECT_EQ(ccomplete, 1);

  // Nothing is worn then, not even underwear, whose missing file is asked for only once.
  std::string path = "zv/avatars/starter/underwear/outfit_001/fpants1";
  putDocument(path, "<item/>");
  clothes->remove(url("jeans"));
  EXPECT_EQ(worn(), (Names{"fhead001", "fshirt1"}));
  EXPECT_EQ(textures.crequest(url(path + "/item.xml")), 1);
}

TEST_F(ClothingManagerTest, readsLooksAndWritesChangesAndOutfits) {
  read({{"shirt", "top"}, {"jeans", "bott"}, {"cap", "hat", "c"}, {"paint", "cans"}});
  Message looks = Message::makeMessage(MsgTag::kTagMessageClothes);
  MessageBody body = looks.createChild(Tag::kDBAvatars);
  body.addInteger(Tag::kDBSkinColor, 0x112233);
  body.addInteger(Tag::kDBScaleWidth, 1250);
  body.addInteger(Tag::kDBEyeOffsetY, -300);
  // Made before the changes below, so it still holds the jeans and not the cap.
  Message outfit = clothes->makeOutfitMessage(7, false);
  clothes->wear(url("cap"), "hat", {.id = clothes->getClothingItemForRank(3)->id, .rank = 3});
  clothes->remove(url("jeans"));

  std::string stChanges;
  for (const MessageBody& change : clothes->makeUpdateMessage(7).getChildren())
    stChanges += text(change.getInteger(Tag::kDBRank), change.getString(Tag::kDBStatus));
  // Differences from the server are listed: the jeans, rank 2, came off and the cap, rank 3, went
  // on. Shirt and paint are unchanged and left out.
  EXPECT_EQ(stChanges, "2c3w");
  EXPECT_TRUE(clothes->readOutfitFromMessage(outfit));
  EXPECT_EQ(worn(), (Names{"shirt", "jeans", "paint"}));
  outfit.addInteger(Tag::kTagSlot, 98);
  EXPECT_THROW(clothes->readOutfitFromMessage(outfit), Error);

  clothes->readFromClothesMessage(looks);
  EXPECT_EQ(person->getColor(Kavatarcolor::Skin), 0x112233);
  EXPECT_EQ(person->getMetric(Kavatarmetric::BodyWidthScale), 1.25);
  EXPECT_EQ(person->getMetric(Kavatarmetric::EyePosition), -3);
  // wearClothes() starts from naked, and a message without items has no top or bottom to change
  // that.
  EXPECT_TRUE(clothes->isNaked());
}

TEST_F(ClothingManagerTest, theBuilderShowsTheAvatarFileUntilTheMessageHasItsWay) {
  struct Packed : PlayerFull {
    Packed() { m_dbvalueImagetypes = 0x10, m_url = "7"; }
  };
  std::string xml = document("", {Part()});
  xml.insert(5, R"( url="i/gown")");
  textures.mp_path_file[URLs::urlImage() + "7/avatar.cask"] = platform::writeZip(
      {{"movie.json", movieJson(url("gown"), {Part()})}, {"item.xml", text("<items>", xml, "</items>")}});
  Message msg = Message::makeMessage(MsgTag::kTagMessageClothes);
  MessageBody element = msg.createChild(Tag::kDBItems);
  element.addString(Tag::kDBItemURL, "i/dress");
  element.addString(Tag::kDBLocation, "full");

  // The builder is to dress the same person, so the fixture's manager steps aside. The destructor
  // disposes of it again, so dispose() has to bear a second call.
  clothes->dispose();
  auto builder = make<PersonBuilder>(make<Packed>().get(), person, ClothingManager::Renderer::Main);
  builder->complete.add({this, &ClothingManagerTest::onComplete});
  builder->load({}, true, nullptr, URLs::urlImage());
  settle();
  EXPECT_EQ(shown(), Names{"gown"});
  // The gown came out of the avatar file, so its own package isn't requested.
  EXPECT_EQ(textures.crequest(url("gown/package.cask")), 0);
  EXPECT_EQ(ccomplete, 1);

  // The file with all of the player's items is missing, so each item is loaded by itself.
  builder->load(msg, true);
  EXPECT_EQ(worn(), Names{"dress"});
  EXPECT_EQ(ccomplete, 2);
  EXPECT_EQ(builder->getProgress(), 1);
}

}  // namespace avatar
