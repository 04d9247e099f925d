/*
 * Tests the parts of Quimble that work without a screen: reading a board message, fitting the
 * design area to the stage, building objects from XML recipes, forming asset paths, and reporting
 * analytics. The board tests start from one valid message and replace a single item of it. The
 * others set up their own objects and compare results with values worked out by hand. Several of
 * them check a sequence, so the order of calls within a test matters.
 */
#include <gtest/gtest.h>

#include "base/Error.h"
#include "base/Geometry.h"
#include "games/quimble/framework/DisplayConfig.h"
#include "games/quimble/framework/IOCManager.h"
#include "games/quimble/model/Board.h"
#include "games/quimble/shared/AnalyticProviderImpl.h"
#include "games/quimble/shared/AssetsManager.h"
#include "testing/GameContext.h"

namespace quimble {
namespace quimbleTest_cpp {

// Builds a valid message with one item replaced. The default replaces item 4, which is empty
// anyway, so `boardWith()` is the valid message itself.
MultiplayerMessage boardWith(std::size_t iitem = 4, const std::string& item = "") {
  std::string fruits = "F:1-2,3-4";
  // Two fruits are written out and the rest are filled up, so that there is one for each of the
  // `kCells` cells.
  for (int i = 2; i < kCells; ++i) fruits += ",7-1";
  MessageVO message{"Board", {fruits, "A:5", "P:9-1_1,2_1,2_1*x-2_1,5_5", "E:1_1,2_2,3_3*3_3", "", "B:5", "C:6"}};
  message.content[iitem] = item;
  return MultiplayerMessage(message.toString());
}

TEST(QuimbleBoard, isReadColumnByColumnWithItsEnergyAndLines) {
  std::optional<BoardMessage> board = BoardMessage::read(boardWith());
  ASSERT_TRUE(board);
  auto config = make<BoardConfig>();
  config->setPaylines(board->paylines);
  config->setFruits(board->fruits);
  EXPECT_EQ(board->cardIndex, 6);
  // The second fruit, "3-4", belongs to column 1, row 2. Cells are numbered row by row with five
  // to a row, so that is cell 5, and cell 1 gets a filler.
  EXPECT_EQ(config->cells[5].fruit, 3);
  EXPECT_EQ(config->cells[5].fruitAmount, 4);
  EXPECT_EQ(config->cells[1].fruit, 7);
  // Positions are column_row, counted from 1: 3_3 is cell 2 * 5 + 2 = 12. It is listed twice and
  // so has energy 2, while 1_1 and 2_2 give cells 0 and 6 one each.
  for (int i = 0; i < kCells; ++i) EXPECT_EQ(config->cells[i].energy, i == 12 ? 2 : i == 0 || i == 6) << i;
  EXPECT_EQ(config->paylines[1].id, "x");
  // 2_1 is cell 1. The first line passes it twice and the second once, and repeats are kept.
  EXPECT_EQ(config->cells[1].paylines, (std::vector{0, 0, 1}));
}

TEST(QuimbleBoard, isRefusedWhenItBreaksTheSizes) {
  // Too few fruits, a missing label, a column or row outside 1 to 5, a line without an id, an
  // incomplete position, an empty item, and a number too large for 32 bits.
  const std::pair<std::size_t, const char*> cases[] = {{0, "F:1-2"},   {0, "no label"}, {2, "P:1-6_1"},
                                                       {2, "P:1-0_1"}, {2, "P:1_1"},    {3, "E:1_6"},
                                                       {3, "E:1"},     {6, ""},         {6, "C:99999999999"}};
  for (auto [iitem, item] : cases) EXPECT_FALSE(BoardMessage::read(boardWith(iitem, item))) << item;
  EXPECT_FALSE(BoardMessage::read(MultiplayerMessage("Board")));
}

TEST(QuimbleDisplayConfig, mapsTheDesignOntoTheStage) {
  auto stage = make<NativeStage>(nullptr);
  stage->fullScreenWidth = 2000;
  stage->fullScreenHeight = 1000;
  // The stage is twice as wide as the design area. With "noBorder" the scale is 2, so the height
  // exceeds the stage by 1000: centred, y is -500, and at the bottom -1000. "exactFit" isn't a
  // mode with a rule of its own and stretches.
  const std::tuple<const char*, const char*, Rect> cases[] = {{"", "", {500, 0, 1000, 1000}},
                                                              {"noBorder", "", {0, -500, 2000, 2000}},
                                                              {"noBorder", "B", {0, -1000, 2000, 2000}},
                                                              {"exactFit", "", {0, 0, 2000, 1000}},
                                                              {"noScale", "TR", {1000, 0, 1000, 1000}}};
  for (auto [scaleMode, align, expected] : cases) {
    DisplayConfig::init(1000, 1000, stage.get(), scaleMode, align);
    const DisplayMetrics& metrics = DisplayConfig::i->getDisplayMetrics();
    EXPECT_EQ((Rect{metrics.x, metrics.y, metrics.width, metrics.height}), expected) << scaleMode << align;
  }

  DisplayConfig::init(1000, 1000, stage.get(), "noScale", "TL", DisplayMetrics{.width = 7});
  // Setting the same alignment changes nothing, so the fixed width of 7 survives. "R" is a real
  // change: the metrics are calculated anew, and x becomes 2000 - 1000.
  DisplayConfig::i->setAlign("TL");
  EXPECT_EQ(DisplayConfig::i->getDisplayMetrics().width, 7);
  DisplayConfig::i->setAlign("R");
  EXPECT_EQ(DisplayConfig::i->getDisplayMetrics().x, 1000);
  stage->dispose();
}

struct Part : FObject {
  // The recipe for "Late" names this as its singleton property. The constructor doesn't set it, so
  // the container has to.
  inline static Weak<Part> current;
  Part(Autocleaner* owner, const Values& arguments) : FObject(owner), arguments(arguments) {}
  const Values arguments;
};

TEST(QuimbleContainer, sharesObjectsDefersThemAndFollowsRecipes) {
  auto root = make<FObject>(nullptr);
  auto container = make<IOCManager>(root.get());
  container->define<Part>("Part");
  container->addXMLClassData(R"(<data>
    <object interfaceName="Info" className="Object"><property name="on" value="true" type="Boolean"/></object>
    <object interfaceName="Late" className="a.Part" defer="true" singletonProperty="a.Part::current"/>
    <dynamic-object interfaceName="Each" className="a.Part">
      <constructor><param id="n"/><param interfaceName="Late"/></constructor>
    </dynamic-object></data>)");
  container->run({});
  // "Late" is deferred, so running the container must not make it yet. The first "Each" needs it
  // as an argument and brings it into being.
  EXPECT_FALSE(Part::current);
  // The cast throws unless the text "true" was turned into a real bool.
  EXPECT_TRUE(std::any_cast<bool>(container->instantiateObject("Info")->properties["on"]));

  Ref<FObject> first = container->instantiateObject("Each", {{"n", 3}}), second = container->instantiateObject("Each");
  EXPECT_NE(first.get(), second.get());
  EXPECT_EQ(std::any_cast<int>(static_cast<Part&>(*first).arguments[0]), 3);
  // The second object gets the shared "Late", although the two objects themselves differ.
  EXPECT_EQ(std::any_cast<Ref<FObject>>(static_cast<Part&>(*second).arguments[1]).get(), Part::current.get());
  EXPECT_THROW(container->addXMLClassData(R"(<data><object className="a.Unknown"/></data>)"), Error);
  root->dispose();
}

TEST(QuimbleAssets, lieBelowTheBaseOfTheRoomsAddress) {
  auto assets = make<AssetsManager>(nullptr);
  assets->setRoomUrl("http://quimble.example/world/quimble_lobby_mobile/");
  // Without a second argument the file lies in the room's own folder. With one, that folder takes
  // the place of the room's last folder, and the leading slash of "/m/b" isn't doubled.
  EXPECT_EQ(assets->getFileFullPath("a.xml"), "http://quimble.example/world/quimble_lobby_mobile/a.xml");
  EXPECT_EQ(assets->getFileFullPath("/m/b", "quimble/gpu_assets"),
            "http://quimble.example/world/quimble/gpu_assets/m/b");
}

// Writes events into one string as id, value and area, so that a single comparison covers their
// order too.
struct Recorder : AnalyticsClient {
  void init(const Session& session) override { visitId = session.visitId; }
  void addEvent(const std::string& eventId, int32_t value, const std::string& area) override {
    events += text(eventId, " ", value, " ", area, "|");
  }
  std::string visitId, events;
};

TEST(QuimbleAnalytics, keepsAVisitForHalfAnHourAndNamesItsEvents) {
  testing::GameContext context;
  Recorder recorder;
  AnalyticProviderImpl analytics(recorder);
  // Half an hour is 1,800,000 ms, so 6,800,000 still belongs to the visit begun at 5,000,000, even
  // for another user. A clock that has gone back keeps it too. One millisecond more starts a new
  // visit.
  const std::tuple<int32_t, double, const char*> starts[] = {
      {7, 5'000'000, "7x5000000"}, {8, 6'800'000, "8x5000000"}, {8, 1000, "8x5000000"}, {8, 6'800'001, "8x6800001"}};
  for (auto [userid, milliseconds, visitId] : starts) {
    analytics.initialize(userid, milliseconds);
    EXPECT_EQ(recorder.visitId, visitId);
  }

  analytics.logGivenCoins("Payouts", 20, "ingame");
  analytics.logBoughtPowerups(5, "lobby", 3);
  analytics.logCloseSlowRoom("lobby", 3);
  EXPECT_EQ(recorder.events,
            "Coins:Given:Payouts 20 Island -1|Powerups:Given:Paid:5_pack 5 lobby|CloseSlowRoom:null 1 Island 3|");
}

}  // namespace quimbleTest_cpp

}  // namespace quimble
