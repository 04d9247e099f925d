/*
 * Checks how stored pictures load, fall back and replace each other. The fixture encodes pictures
 * as PNG and files them under their addresses. Each test compares what is shown before and after
 * settle, which lets the loads end.
 */
#include "avatar/static_images/SpritePlayerBody.h"

#include <gtest/gtest.h>

#include "avatar/static_images/SpriteHeadshotSimple.h"
#include "platform/glaze/Shapes.h"
#include "server/server_objects/player_interface/Kgender.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace avatar {

class StoredPicturesTest : public testing::Test {
 protected:
  StoredPicturesTest() {
    WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());
    // The male silhouette is the one registered here, so the cases below use Kgender::Male or no
    // gender.
    textures.add("shared/silhouettes/male", 50, 100);
    textures.loadManifest();
  }
  // This body runs before the members are destroyed, so log and textures still exist while the
  // owner disposes of what it holds.
  ~StoredPicturesTest() override { owner->dispose(); }
  void store(const char* urlPlayer, const char* stFile, const platform::Picture& picture) {
    textures.mp_path_file[urlPlayerPicture(urlPlayer, stFile, 0)] = writePng(picture);
  }

  testing::Log log;
  testing::Textures textures;
  Ref<testing::Owner> owner = make<testing::Owner>();
  Ref<Txman> txman = make<Txman>(owner);
};

TEST_F(StoredPicturesTest, aSilhouetteStandsInForABodyThatIsLateOrMissing) {
  store("ben", "body.png", platform::Picture(20, 100, 0xFFFF0000));
  const struct {
    const char* urlPlayer;
    const Kgender* kgender;
    bool fWhileLoading;
    double alphaBefore, alphaAfter;
  } kCases[] = {
      {"ben", Kgender::Male, true, 0.6, 1}, {"nobody", Kgender::Male, false, 0, 0.6}, {"nobody", nullptr, true, 0, 0}};
  for (auto row : kCases) {
    auto body = make<SpritePlayerBody>(owner, txman, row.urlPlayer, 3, 400, 300, row.kgender, row.fWhileLoading);
    // 0 stands for no child or several, so an expected 1 also proves that the silhouette is gone.
    auto alpha = [&] { return body->cchild() == 1 ? body->childAt(0)->alpha() : 0; };
    EXPECT_EQ(alpha(), row.alphaBefore);
    textures.settle();
    EXPECT_TRUE(body->fLoaded());
    EXPECT_EQ(alpha(), row.alphaAfter);
    if (row.alphaAfter == 1) {
      // 20 by 100 fits into 400 by 300 at a scale of 3. That makes 60 by 300, with (400 - 60) / 2
      // = 170 on the left.
      EXPECT_EQ(body->childAt(0)->getBounds(), (Rect{170, 0, 60, 300}));
    }
  }
  EXPECT_TRUE(urlPlayerPicture("ben", "body.png", 3).ends_with("ben/body.png?version=3"));
}

TEST_F(StoredPicturesTest, aHeadStaysUntilTheNextHasCome) {
  store("ann", "head.png", platform::Picture(53, 70, 0xFFFF0000));
  store("ben", "head.png", platform::Picture(53, 70, 0xFF0000FF));
  auto head = make<SpriteHeadshotSimple>(owner, txman, "ann", 0, 0x00FF00, 0.5);
  textures.engine->stage().addChild(head);
  textures.settle();
  EXPECT_EQ(head->getBounds(), (Rect{0, 0, 106, 140}));
  head->setPlayer("ben", 0);
  EXPECT_EQ(textures.engine->capture().pixel(25, 35), 0xFFFF0000);
  textures.settle();
  EXPECT_EQ(textures.engine->capture().pixel(25, 35), 0xFF0000FF);
  // One texture is left, as the first was destroyed when the second took its place.
  EXPECT_EQ(txman->rgtextureCreated().size(), 1u);
}

}  // namespace avatar
