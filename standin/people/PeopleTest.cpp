/*
 * Checks the wardrobe, the served item files and the clips against what the client depends on. The
 * first test looks at the wording of paths, the second requests the files of one garment per
 * location and follows the names from one file into the next, and the third measures markers in
 * the clips of both sexes. Files are fetched by path through served, so they are checked as
 * delivered.
 */
#include <gtest/gtest.h>
#include <algorithm>

#include <set>

#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/movie/Movie.h"
#include "platform/picture/PictureFile.h"
#include "standin/people/Item.h"
#include "standin/people/Stance.h"
#include "standin/web/Content.h"

namespace peopleTest_cpp {

using namespace standin;
using namespace standin::people;

std::string served(const std::string& stPath) {
  std::optional<WebAnswer> answer = contentOf("/" + stPath);
  // A missing file counts as a failure, but the test goes on with an empty text.
  EXPECT_TRUE(answer) << stPath;
  return answer ? answer->stBody : "";
}

// The client recognises the kind of an item by words in its path, wherever they are.
TEST(People, pathsTellTheClientWhatTheyAreAndNothingElse) {
  // Each word has to occur in the paths of the locations beside it, and in no others. "eye" also
  // belongs to "brow"; an empty set, as for "all", forbids the word, so a path with "ball" in it
  // would fail.
  const std::pair<const char*, std::set<std::string>> words[] = {{"head", {"head"}},
                                                                 {"beard", {"bear"}},
                                                                 {"hair", {"hair"}},
                                                                 {"eye", {"eyes", "brow"}},
                                                                 {"nose", {"nose"}},
                                                                 {"mout", {"mout"}},
                                                                 {"vehicle", {"boar", "vehi"}},
                                                                 {"hold", {}},
                                                                 {"null", {}},
                                                                 {"all", {}}};
  std::set<std::string> paths;
  for (const Garment& garment : wardrobe()) {
    EXPECT_TRUE(paths.insert(garment.stPath).second) << garment.stPath;
    for (const auto& [stWord, locations] : words) {
      EXPECT_EQ(garment.stPath.find(stWord) != std::string::npos, locations.contains(garment.stLocation))
          << garment.stPath;
    }
  }
  for (int id = 10400; id < 10500; ++id) {
    for (const std::string& stPath : designOfId(id).rgstPath)
      EXPECT_TRUE(paths.contains(stPath)) << id << " " << stPath;
  }
  // Zero as a number, an unknown first letter, anything after the number and a number beyond 32
  // bits must give no garment.
  for (const char* stPath : {"i/zv/avatars/hair/fhair0", "i/zv/avatars/hair/xhair1", "i/zv/avatars/hair/fhair1/more",
                             "i/zv/avatars/attire/outfit_001/fdress0", "i/zv/avatars/hair/fhair99999999999"}) {
    EXPECT_FALSE(garmentAt(stPath)) << stPath;
  }
}

TEST(People, eachKindOfItemHasFilesThatFitTogether) {
  std::set<std::string> locations;
  for (const Garment& garment : wardrobe()) {
    // Only the first garment of each location is examined.
    if (!locations.insert(garment.stLocation).second) continue;
    SCOPED_TRACE(garment.stPath);
    Ref<platform::Clip> package = platform::Movie::read(served(garment.stPath + "/package.cask")).makeTree();
    platform::Json coords = platform::Json::parse(served(garment.stPath + "/textures/coords.json"));
    for (const platform::Xml& part : platform::Xml::parse(served(garment.stPath + "/item.xml")).children("part")) {
      // The source of a part names a child of the package by its full path and, up to the dot, an
      // entry of the coordinates: "a.b" needs "front_a".
      std::string stSource(part["view"].attribute("source"));
      platform::Node* movie = package->childByName(garment.stPath + "/" + stSource);
      // ASSERT ends the test here, because the next line dereferences the result.
      ASSERT_TRUE(movie) << stSource;
      EXPECT_FALSE(movie->bounds().fEmpty()) << stSource;
      EXPECT_TRUE(coords.has("front_" + stSource.substr(0, stSource.find('.')))) << stSource;
    }
    EXPECT_FALSE(
        platform::Movie::read(served(garment.stPath + "/item.cask")).drawFitted(20, 20).visibleBounds().fEmpty());
  }
  platform::Picture head = platform::readPicture(*portraitFile(designOf(true, 1), "head.png"), "head");
  EXPECT_EQ(std::pair(head.width(), head.height()), std::pair(53, 70));
}

TEST(People, clipsKeepAFootOnTheFloorAndEndWhereTheAvatarIsToStay) {
  using enum avatar::Marker;
  for (bool fMale : {false, true}) {
    avatar::Pose standing = poseOf(relaxed(fMale), fMale);
    for (const char* stName : {"dance_001", "dance_009", "dance_068", "bad_large", "fidget_01"}) {
      Ref<avatar::AnimDefinition> clip = makeClip(stName, fMale);
      EXPECT_LT(clip->poses.back()[HandLeft].point.distanceTo(standing[HandLeft].point), 0.1) << stName;
      for (const avatar::Pose& pose : clip->poses) {
        // Comparing the smaller value covers both shoes: neither may come down to 26 in any pose.
        EXPECT_GT(std::min(pose[ShoeLeft].point.c, pose[ShoeRight].point.c), 26) << stName;
      }
    }
    // Rooms show the splash at a fixed time. The first 300 ms of that are needed for blending into the clip.
    for (auto [stName, frame] : {std::pair{"dive_cannon_ball", 39}, {"dive_flip", 39}, {"dive_pencil", 30}}) {
      Ref<avatar::AnimDefinition> clip = makeClip(stName, fMale);
      // The pelvis has to be between -310 and -290 in the pose with this index, so a change to the
      // timing of a dive shows up here.
      EXPECT_NEAR(clip->poses[frame][Pelvis].point.c, -300, 10) << stName;
      EXPECT_LT(clip->poses.back()[Head].point.c, -500) << stName;
    }
  }
  // An unknown name gives no clip; clipFile and paintDancer depend on that.
  EXPECT_FALSE(makeClip("juggle", true));
}

}  // namespace peopleTest_cpp
