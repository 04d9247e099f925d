/*
 * Checks texture handles from request to screen: files are put into a map by path, a manifest that
 * lists them is loaded, pictures are taken through a `Txman`, and the colours of captured pixels
 * show what arrived. `textures.settle()` lets the loading finish, whereas advancing
 * `textures.frames` passes time without delivering files, so a test can choose when its pictures
 * come. Expected messages are picked out of `log`, and counts from the cache and the GPU show that
 * pictures are shared and freed.
 */
#include "display/texture_assets/Txman.h"

#include <gtest/gtest.h>

#include <functional>

#include "display/texture_assets/CacheTexture.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Gpu.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace display {

class TxmanTest : public ::testing::Test {
 protected:
  // This runs before any member is destroyed, so the handles give their textures back while the
  // engine and the log still exist.
  ~TxmanTest() override { owner->dispose(); }

  // Shows an image in the corner of the stage, where a unit is half a pixel, and returns the colour of one of its
  // points.
  uint32_t pixel(glaze::DisplayObject* image, double x, double y) {
    // The point (190, 50) is read at pixel (95, 25). Where no image lies, the capture is opaque
    // black. Removing the image again keeps it out of the next capture.
    textures.engine->stage().addChild(image);
    uint32_t argb = textures.engine->capture().pixel(int(x / 2), int(y / 2));
    image->removeFromParent();
    return argb;
  }
  // Adds an atlas with one page, whose left half is red and whose right half is green above blue.
  void addAtlas(std::string_view stDescription) {
    // The page and its description count in pixels, the manifest's pictures in units. A unit is
    // half a pixel here, so the 32 by 32 cut of `a/red` is listed as 64 by 64.
    platform::Picture page(64, 32, 0xFFFF0000);
    page.fill({32, 0, 32, 16}, 0xFF00FF00);
    page.fill({32, 16, 32, 16}, 0xFF0000FF);
    textures.mp_path_file["png/zv/en/1080/a/page.png"] = platform::writePng(page);
    textures.mp_path_file["png/zv/en/1080/a/page.xml"] = text("<TextureAtlas>", stDescription, "</TextureAtlas>");
    textures.addManifest(
        "a/manifest",
        R"({"name": "a/red", "width": 64, "height": 64}, {"name": "a/turned", "width": 64, "height": 64},
                            {"name": "a/trimmed", "width": 100, "height": 64},
                            {"name": "a/coarse", "width": 32, "height": 32, "sourceScale": 540})",
        R"({"a\\atlas": [{"path": "a/page", "width": 64, "height": 32}]})");
    ManifestTexture::load(nullptr, "a/manifest", nullptr);
    textures.settle();
  }

  testing::Log log;
  testing::Textures textures;
  Ref<testing::Owner> owner = make<testing::Owner>();
  Ref<Txman> txman = make<Txman>(owner);
};

TEST_F(TxmanTest, sharesPicturesAndGivesThemBack) {
  textures.add("a/lock", 80, 60, 0xFFFF8000);
  textures.loadManifest();
  auto other = make<Txman>(owner);
  Ref<TextureSubExtended> texture = txman->create("a/lock");
  EXPECT_EQ(texture->width(), 80);
  EXPECT_TRUE(texture->fLoading());
  Ref<ImageX> image = other->createImage("a/lock", 200);
  EXPECT_EQ(image->width(), 200);
  EXPECT_EQ(image->height(), 60);
  textures.settle();
  EXPECT_EQ(textures.crequest("png/zv/en/1080/a/lock.png"), 1);
  EXPECT_EQ(pixel(image, 190, 50), 0xFFFF8000);
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 1);
  // 80 by 60 units are 40 by 30 pixels of 4 bytes, 4800 in all, counted once though two handles
  // hold the picture.
  EXPECT_EQ(CacheTexture::instance().cbyteTotalMemory(), 40 * 30 * 4);

  txman->destroy(texture);
  EXPECT_TRUE(texture->fDisposed());
  EXPECT_EQ(pixel(image, 190, 50), 0xFFFF8000);
  txman->destroy(texture);
  EXPECT_TRUE(log.took("Cannot find texture that we are trying to destroy."));
  other->dispose();
  // The second handle held the last view, so the shared picture goes with it.
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 0);
  other->destroy(image->texture());
  EXPECT_TRUE(log.took("this Txman has already been disposed of"));
}

TEST_F(TxmanTest, tellsADebuggerWhatItDoes) {
  struct Debugger : TxmanDebugger {
    void txmanAdded(Txman*) override { ++chandle; }
    void txmanRemoved(Txman*) override { --chandle; }
    void textureCreated(Txman*, TextureSubExtended* texture) override { stTextures += "+" + texture->txnameDebug(); }
    void textureDestroyed(Txman*, TextureSubExtended* texture) override { stTextures += "-" + texture->txnameDebug(); }
    int chandle = 0;
    std::string stTextures;
  };
  textures.add("a/lock", 80, 60);
  textures.loadManifest();
  auto debugger = make<Debugger>();
  Txman::subscribeDebugger(debugger);
  // The fixture's own handle was made before the debugger subscribed and isn't reported, so this
  // one brings the count from 0 to 1.
  auto other = make<Txman>(owner);
  EXPECT_EQ(debugger->chandle, 1);
  other->createImage("a/lock");
  other->dispose();
  EXPECT_EQ(debugger->chandle, 0);
  EXPECT_EQ(debugger->stTextures, "+a/lock-a/lock");
  // The debugger is static and would otherwise stay subscribed into the next test.
  Txman::unsubscribeDebugger();
}

TEST_F(TxmanTest, cutsPicturesOutOfAtlases) {
  // `a/outside` would reach to 50 + 32 = 82 on a page 64 pixels wide, so it is reported, while the
  // other entries remain usable.
  addAtlas(R"(<SubTexture name="zv/en/a/red" x="0" y="0" width="32" height="32"/>
              <SubTexture name="zv/en/a/turned" x="32" y="0" width="32" height="32" rotated="TRUE"/>
              <SubTexture name="zv/en/a/trimmed" x="32" y="0" width="32" height="16"
                frameX="-10" frameY="-16" frameWidth="50" frameHeight="32"/>
              <SubTexture name="zv/en/a/coarse" x="32" y="0" width="32" height="32"/>
              <SubTexture name="zv/en/a/outside" x="50" y="0" width="32" height="32"/>)");
  EXPECT_TRUE(log.took("1 pictures don't lie on their page"));
  auto other = make<Txman>(owner);
  // The atlas is used through one handle and the pictures are taken through another, as atlases in
  // use serve all handles. The page is loaded first, so the pictures are ready at once.
  other->useAtlas("a/atlas");
  textures.settle();
  Ref<ImageX> red = txman->createImage("a/red"), turned = txman->createImage("a/turned"),
              trimmed = txman->createImage("a/trimmed"), coarse = txman->createImage("a/coarse");
  EXPECT_FALSE(txman->fLoadingAssets());
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 1);
  EXPECT_EQ(pixel(red, 30, 30), 0xFFFF0000);
  // In the atlas, the picture lies rotated.
  EXPECT_EQ(pixel(turned, 16, 32), 0xFF00FF00);
  EXPECT_EQ(pixel(turned, 48, 32), 0xFF0000FF);
  // The frame of 50 by 32 pixels is shown as 100 by 64 units, and the cut lies 10 pixels in and 16
  // down, thus from (20, 32). So (10, 40) is empty and (22, 34) is green.
  EXPECT_EQ(trimmed->width(), 100);
  EXPECT_EQ(pixel(trimmed, 10, 40), 0xFF000000);
  EXPECT_EQ(pixel(trimmed, 22, 34), 0xFF00FF00);
  // The picture was made at a quarter of the resolution, and shows in its full size.
  EXPECT_EQ(coarse->width(), 128);
  // At x = 120 both points would miss the picture if it were shown only 64 units wide.
  EXPECT_EQ(pixel(coarse, 120, 20), 0xFF00FF00);
  EXPECT_EQ(pixel(coarse, 120, 100), 0xFF0000FF);

  // The page is freed with the last use and the last picture.
  txman->useAtlas("a/atlas", true);
  // The page outlives this release because `txman` has begun a use of its own; disposing that
  // handle ends both its use and its pictures.
  other->releaseAtlas("a/atlas");
  txman->dispose();
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 0);
  EXPECT_EQ(textures.crequest("png/zv/en/1080/a/page.png"), 1);
  // No atlas is in use any more, so the picture's own file is requested.
  EXPECT_TRUE(other->create("a/red")->fLoading());
  other->releaseAtlas("a/atlas");
  EXPECT_TRUE(log.took("Cannot release an atlas"));
  other->useAtlas("b/atlas");
  EXPECT_TRUE(log.took("Cannot use atlas that is not part of an already loaded manifest: b/atlas"));
  // The atlas's description stays known.
  ManifestTexture::unload("a/manifest");
  ManifestTexture::load(nullptr, "a/manifest", nullptr);
  textures.settle();
  EXPECT_EQ(textures.crequest("png/zv/en/1080/a/page.xml"), 1);
}

TEST_F(TxmanTest, showsTheRestOfAScreenWhenFilesAreBroken) {
  // A tag that never closes makes the description unreadable. The atlas then offers no pictures,
  // and `a/red` has to come from its own file.
  addAtlas("<SubTexture");
  textures.add("a/large", 40, 40, 0xFF123456);
  textures.add("a/wrong", 40, 40);
  textures.add("a/gone", 40, 40);
  textures.add("a/cut", 40, 40);
  textures.loadManifest();
  // The manifest already lists 40 by 40 units, that is 20 by 20 pixels. A file of another shape is
  // stretched to fill that place, as the point (38, 38), in the last pixel, shows.
  textures.mp_path_file["png/zv/en/1080/a/wrong.png"] = platform::writePng(platform::Picture(50, 7, 0xFF00FF00));
  textures.mp_path_file.erase("png/zv/en/1080/a/gone.png");
  textures.mp_path_file["png/zv/en/1080/a/cut.png"].resize(30);
  textures.mp_path_file["png/zv/en/1080/a/red.png"] = platform::writePng(platform::Picture(32, 32, 0xFFFF0000));
  txman->useAtlas("a/atlas");
  Ref<ImageX> large = txman->createImage("a/large"), wrong = txman->createImage("a/wrong"),
              gone = txman->createImage("a/gone"), cut = txman->createImage("a/cut"),
              unlisted = txman->createImage("a/unlisted"), own = txman->createImage("a/red");
  EXPECT_TRUE(log.took("a/manifest is loaded and doesn't list it"));
  EXPECT_EQ(unlisted->width(), ManifestTexture::kSizeMissing);
  textures.settle();
  EXPECT_FALSE(txman->fLoadingAssets());
  EXPECT_EQ(pixel(large, 30, 30), 0xFF123456);
  EXPECT_EQ(pixel(wrong, 38, 38), 0xFF00FF00);
  EXPECT_EQ(pixel(own, 30, 30), 0xFFFF0000);
  for (ImageX* image : {gone.get(), cut.get(), unlisted.get()}) EXPECT_NE(pixel(image, 20, 20), 0xFF000000);
}

TEST_F(TxmanTest, fitsTheArtOfItemsIntoTheirPlace) {
  AxiomaticSettings::mkFromJSON(R"({"env": "qyhome", "world": "corvella", "main-url": "http://web/qy/"})");
  WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());
  std::string url = WebServerSettings::instance()->cdn + "/items/hat.cask", urlPhoto = "http://web/photo?id=5";
  textures.mp_path_file[url] = platform::writePng(platform::Picture(200, 100, 0xFFFF0000));
  textures.mp_path_file["http://web/photo"] = platform::writePng(platform::Picture(200, 100, 0xFF00FF00));
  Ref<ImageX> art = txman->createImageFromCask(url, 80, 80, true);
  Ref<ImageX> photo = make<ImageX>(txman->createFromPng(urlPhoto, 60, 60));
  EXPECT_EQ(art->width(), 128);  // 40 pixels are rounded up to 64
  textures.settle();
  // The 200 by 100 art fits into 128 by 128 units as 128 by 64, centred from y = 32 to 96. So y =
  // 20 and y = 108 are empty, and y = 64 is red.
  EXPECT_EQ(pixel(art, 64, 20), 0xFF000000);
  EXPECT_EQ(pixel(art, 2, 64), 0xFFFF0000);
  EXPECT_EQ(pixel(art, 64, 108), 0xFF000000);
  EXPECT_EQ(pixel(photo, 50, 10), 0xFF00FF00);
}

TEST_F(TxmanTest, hasItsPicturesAgainAfterALostContext) {
  textures.add("a/lock", 80, 60, 0xFFFF8000);
  textures.loadManifest();
  Ref<ImageX> image = txman->createImage("a/lock"), missing = txman->createImage("a/b");
  EXPECT_TRUE(log.took("Could not find texture"));
  textures.settle();
  textures.engine->gpu().contextLost();
  textures.engine->gpu().contextMade();
  EXPECT_TRUE(txman->fLoadingAssets());
  textures.settle();
  EXPECT_EQ(pixel(image, 50, 50), 0xFFFF8000);
  EXPECT_EQ(pixel(missing, 50, 50), 0xFFFF00FF);
}

TEST_F(TxmanTest, waitsAsFarAsItIsAsked) {
  textures.add("a/own", 10, 10);
  textures.add("a/child", 10, 10);
  textures.add("a/sibling", 10, 10);
  textures.loadManifest();
  // `txmanChild` belongs to an owner two levels down, so a wait for children must search the whole
  // tree. `txmanSibling` shares its owner with `txman`.
  auto child = make<testing::Owner>(owner.get()), grandchild = make<testing::Owner>(child.get());
  auto txmanChild = make<Txman>(grandchild), txmanSibling = make<Txman>(owner);
  std::string called;
  testing::Calls own([&](Txman*) { called += "own "; });
  testing::Calls children([&](Txman*) { called += "children "; });
  testing::Calls siblings([&](Txman*) { called += "siblings "; });
  auto wait = [&] {
    txman->waitForAssetsToLoad(own);
    // Waiting twice with the same callback leads to one call: `own` comes once in the results
    // below.
    txman->waitForAssetsToLoad(own);
    txman->waitForChildrenToLoad(children);
    txman->waitForChildrenAndSiblingsToLoad(siblings);
  };
  auto passed = [&] {
    for (int i = 0; i < 5; ++i) textures.frames.next(50);
    return std::exchange(called, std::string());
  };
  wait();
  EXPECT_EQ(called, "");
  EXPECT_EQ(passed(), "own children siblings ");

  glaze::Texture* texture = txmanSibling->create("a/sibling");
  wait();
  // The wait for siblings stays pending from here until everything is loaded; asking again
  // meanwhile adds no further call.
  EXPECT_EQ(passed(), "own children ");
  txmanChild->create("a/child");
  wait();
  EXPECT_EQ(passed(), "own ");
  txman->create("a/own");
  wait();
  EXPECT_EQ(passed(), "");
  testing::Calls one([&](glaze::Texture*) { called += "one "; });
  testing::Calls none([&](glaze::Texture*) { called += "none "; });
  Txman::waitForTextureToLoad(owner, texture, one);
  Txman::waitForTextureToLoad(owner, texture, none)->cancel();
  textures.settle();
  // Only the length is compared, so the calls may come in any order, but each just once.
  EXPECT_EQ(passed().size(), std::string("own children siblings one ").size());

  txman->waitForAssetsToLoad(own);
  txman->dispose();
  Txman::waitForTextureToLoad(owner, texture, none);
  // The texture is loaded, so `none` would be due; destroying the texture before the next frame
  // prevents the call.
  txmanSibling->destroy(texture);
  EXPECT_EQ(passed(), "");
}

TEST_F(TxmanTest, fadesImagesInOnceTheyAreLoaded) {
  textures.add("a/lock", 80, 60);
  textures.loadManifest();
  Ref<ImageX> image = txman->createImageWithInsetTextureEdges("a/lock"), cancelled = txman->createImage("a/lock");
  EXPECT_EQ(image->width(), 78);
  std::string called;
  testing::Calls start([&](ImageX*) { called += "start "; });
  testing::Calls complete([&](ImageX*) { called += "complete "; });
  Ref<Cancellable> fade = image->fadeInUponLoad(owner, 200, {}, start, complete);
  // The second request returns the fade that is pending, and its duration of 200 stays. With 500,
  // the image couldn't be opaque after the 100 + 300 that pass below.
  EXPECT_EQ(image->fadeInUponLoad(owner, 500), fade);
  cancelled->fadeInUponLoad(owner, 200)->cancel();
  textures.frames.next(500);
  EXPECT_EQ(image->alpha(), 0);
  while (called.empty()) textures.step();
  textures.frames.next(100);
  EXPECT_GT(image->alpha(), 0);
  EXPECT_LT(image->alpha(), 1);
  textures.frames.pass(300);
  EXPECT_EQ(image->alpha(), 1);
  EXPECT_EQ(cancelled->alpha(), 0);
  EXPECT_EQ(called, "start complete ");
}

TEST_F(TxmanTest, handsOutFilesAsTheyAre) {
  textures.add("a/data", 8, 8);
  textures.add("a/gone", 8, 8);
  textures.loadManifest();
  textures.mp_path_file["png/zv/en/1080/a/data.png"] = "bytes";
  textures.mp_path_file.erase("png/zv/en/1080/a/gone.png");
  std::string called;
  std::string_view kept;
  testing::Calls loaded([&](const std::string& txname, std::string_view bytes) {
    called += text(txname, ' ', bytes, ' ');
    if (!bytes.empty()) kept = bytes;
  });
  auto other = make<Txman>(owner);
  txman->loadBytes("a/data", loaded);
  other->loadBytes("a/data", loaded);
  txman->loadBytes("a/gone", loaded);
  txman->loadBytes("unlisted", loaded);
  EXPECT_TRUE(log.took("Could not find texture"));
  EXPECT_TRUE(txman->fLoadingAssets());
  textures.settle();
  // An unlisted name needs no file, only the next frame, so it is reported first. The two spaces
  // enclose its empty bytes.
  EXPECT_TRUE(called.starts_with("unlisted  "));
  EXPECT_NE(called.find("a/data bytes a/data bytes "), called.npos);
  EXPECT_NE(called.find("a/gone  "), called.npos);
  EXPECT_EQ(textures.crequest("png/zv/en/1080/a/data.png"), 1);
  txman->releaseBytes(kept);
  // `txman` took the bytes once, so a second release finds no entry. `other` still holds them,
  // which is why `getBytes` succeeds next.
  txman->releaseBytes(kept);
  EXPECT_TRUE(log.took("Cannot release bytes that we do not have"));
  EXPECT_EQ(txman->getBytes("a/data"), "bytes");
  other->dispose();
  // This gives back what `getBytes` took. `other` has let go already, so it was the last hold and
  // the cache forgets the file.
  txman->releaseBytes(kept);
  EXPECT_EQ(txman->getBytes("a/data"), "");
  EXPECT_TRUE(log.took("Cannot get bytes that have not been loaded"));
}

TEST_F(TxmanTest, uploadsLargePicturesOverSeveralFrames) {
  textures.add("a/large", 4000, 4000, 0xFF00FF00);
  textures.loadManifest();
  // At half a pixel to a unit this is 2000 by 2000 pixels, or 16,000,000 bytes, more than is
  // uploaded in one frame.
  Ref<ImageX> image = txman->createImage("a/large");
  image->setScale(0.1);
  while (CacheTexture::instance().cbyteTotalMemory() == 0) textures.step();
  int cframe = 0;
  for (; txman->fLoadingAssets(); ++cframe) textures.frames.next();
  EXPECT_GE(cframe, 2);
  EXPECT_LE(cframe, 5);
  EXPECT_EQ(pixel(image, 390, 390), 0xFF00FF00);
  EXPECT_EQ(pixel(image, 10, 10), 0xFF00FF00);
}

TEST_F(TxmanTest, leavesNothingBehindWhenScreensClose) {
  for (int i = 0; i < 60; ++i) textures.add(text("a/", i), 40 + i * 20, 80, 0xFF000000 + uint32_t(i));
  textures.loadManifest();
  const glaze::Gpu& gpu = textures.engine->gpu();
  std::size_t cbyte = 0;
  int ctexture = gpu.ctexture();
  for (int iscreen = 0; iscreen < 100; ++iscreen) {
    auto screen = make<testing::Owner>(owner.get());
    auto handle = make<Txman>(screen);
    for (int i = 0; i < 60; ++i) textures.engine->stage().addChild(handle->createImage(text("a/", i)));
    // The textures exist on the GPU as soon as they are requested, 60 for 60 names, before any
    // file has come.
    EXPECT_EQ(gpu.ctexture(), ctexture + 60);
    // Some screens close before their pictures are loaded.
    if (iscreen % 10 == 0) textures.settle();
    textures.engine->stage().removeChildren(true);
    screen->dispose();
    // Measured after the first screen has closed, so that memory which the first use takes and
    // keeps isn't counted as left behind.
    if (iscreen == 0) cbyte = gpu.cbyte();
  }
  EXPECT_EQ(gpu.ctexture(), ctexture);
  EXPECT_EQ(gpu.cbyte(), cbyte);
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 0);
}

}  // namespace display
