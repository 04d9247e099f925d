/*
 * Checks how picture names resolve to sizes and file URLs, and when callbacks come. Each test puts
 * manifest text into the `textures` double, requests manifests through the static
 * `ManifestTexture` calls, and lets `settle` carry out the pending work before it looks at the
 * answers. The calls share static state, so the order of loads and unloads within a test decides
 * which manifest answers. Callbacks are observed through `stCalled`, and errors through the log.
 */
#include "display/texture_assets/ManifestTexture.h"

#include <gtest/gtest.h>

#include <functional>

#include "testing/Calls.h"
#include "testing/ErrorDialogs.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace display {

class ManifestTextureTest : public ::testing::Test {
 protected:
  // Cuts the server prefix off by its length alone, without comparing it, so the expected values
  // can start at the format folder. A name that no loaded manifest lists gives "none" and logs
  // nothing.
  std::string url(const std::string& txname) {
    ManifestTexture::Found found = ManifestTexture::getManifest(txname, false);
    return found ? found.url().substr(std::string("http://web/i/assets/textures/").size()) : "none";
  }
  // Empties the record while reading it, so each check sees only the calls since the previous one.
  // Two calls would give "loaded loaded ", so comparing with "loaded " also proves that there was
  // just one.
  std::string took() { return std::exchange(stCalled, std::string()); }

  testing::Log log;
  testing::ErrorDialogs dialogs;
  testing::Textures textures;
  std::string stCalled;
  testing::Calls<std::function<void()>> loaded{[this] { stCalled += "loaded "; }};
};

// One manifest is read under the product "bq" and the language "pt". "a/small" comes from the
// language's list, "a/ours" from the product's and "a/both" from the list for both; the rest falls
// back to "zv" and "en". The format matters too: with "ETC1", lossy pictures and animations become
// .atf files, while the plain picture stays a png.
TEST_F(ManifestTextureTest, tellsSizesAndFilesAsProductAndLanguageHaveThem) {
  const char* stManifest = R"({"textures": [
      {"zv": [{"en": [{"name": "a/plain", "width": 100, "height": 50},
                      {"name": "a/small", "width": 100, "height": 50, "sourceScale": 1080},
                      {"name": "a/photo", "width": 10, "height": 10, "format": "lossy"},
                      {"name": "a/animations/coin", "width": 8, "height": 8},
                      {"name": "a/ours", "width": 10, "height": 10}]},
              {"pt": [{"name": "a/small", "width": 30, "height": 20}]}]},
      {"bq": [{"en": [{"name": "a/ours", "width": 12, "height": 10}]},
              {"pt": [{"name": "a/both", "width": 14, "height": 10}]}]}]})";
  struct Case {
    const char *stFormat, *txname;
    double width;
    const char* url;
  } rgcase[] = {
      {"png", "a/plain", 100, "png/zv/en/1080/a/plain.png"},
      {"png", "a/photo", 10, "jpg/zv/en/1080/a/photo.jpg"},
      {"png", "a/animations/coin", 8, "png/zv/en/1080/a/animations/coin.png"},
      {"ETC1", "a/plain", 100, "png/zv/en/1080/a/plain.png"},
      {"ETC1", "a/photo", 10, "etc1/zv/en/1080/a/photo.atf"},
      {"ETC1", "a/animations/coin", 8, "etc1/zv/en/1080/a/animations/coin.atf"},
      {"png", "a/small", 30, "png/zv/pt/1080/a/small.png"},
      {"png", "a/ours", 12, "png/bq/en/1080/a/ours.png"},
      {"png", "a/both", 14, "png/bq/pt/1080/a/both.png"},
  };
  // The manifest lies in the 2160 folder, although the expected picture URLs name 1080: the
  // manifest is shared by all resolutions, the pictures aren't.
  textures.mp_path_file["png/zv/en/2160/a/manifest.json"] = stManifest;
  for (const Case& each : rgcase) {
    textures.init(each.stFormat, "bq", "pt");
    // Animations are switched off because the test supplies no skeleton file for
    // "a/animations/coin".
    ManifestTexture::load(nullptr, "a/manifest", nullptr, {.fLoadAnimations = false});
    textures.settle();
    EXPECT_EQ(ManifestTexture::getWidth(each.txname), each.width) << each.txname;
    EXPECT_EQ(url(each.txname), each.url);
    // Without this, the next case would find the manifest already loaded and wouldn't read it for
    // its own format.
    ManifestTexture::unload("a/manifest");
  }
  // A picture that a language or product replaces is still in the atlas.
  textures.init("png", "zv", "en");
  ManifestTexture::load(nullptr, "a/manifest", nullptr, {.fLoadAnimations = false});
  textures.settle();
  // The source scale 1080 stands for 1080 / 2160 = 0.5 pixels to a design unit, so a width of 100
  // pixels becomes 100 / 0.5 = 200 units.
  EXPECT_EQ(ManifestTexture::getWidth("a/small"), 200);
  EXPECT_EQ(ManifestTexture::getManifest("a/small").entry.pctSourceScale, 0.5);
  EXPECT_FALSE(ManifestTexture::getManifest("a/small").entry.fDoNotLoadFromAtlas);
  EXPECT_TRUE(ManifestTexture::getManifest("a/photo").entry.fDoNotLoadFromAtlas);
}

TEST_F(ManifestTextureTest, answersWithWhatWasAskedForLast) {
  textures.addManifest("a/manifest",
                       R"({"name": "x", "width": 1, "height": 1}, {"name": "y", "width": 1, "height": 1})");
  textures.addManifest("b/manifest", R"({"name": "x", "width": 2, "height": 1})");
  textures.addManifest("skin/manifest", R"({"name": "skin/x", "width": 3, "height": 1})");
  ManifestTexture::load(nullptr, "a/manifest", loaded);
  // Names count only once the file has come, so nothing is found between the request and `settle`.
  EXPECT_FALSE(ManifestTexture::fTxnameInLoadedManifest("x"));
  textures.settle();
  EXPECT_EQ(took(), "loaded ");
  ManifestTexture::load(nullptr, "b/manifest", nullptr);
  // The manifest requested last has no names yet, so the older one goes on answering.
  EXPECT_EQ(ManifestTexture::getWidth("x"), 1);
  textures.settle();
  EXPECT_EQ(ManifestTexture::getWidth("x"), 2);

  // A manifest that is loaded already calls back, too, but not from inside the call.
  ManifestTexture::load(nullptr, "a/manifest", loaded);
  EXPECT_EQ(took(), "");
  textures.frames.next();
  EXPECT_EQ(took(), "loaded ");
  // The repeated request puts "a/manifest" ahead of "b/manifest" again, so the width goes from 2
  // back to 1, and the file isn't fetched a second time.
  EXPECT_EQ(ManifestTexture::getWidth("x"), 1);
  EXPECT_EQ(textures.crequest("png/zv/en/2160/a/manifest.json"), 1);

  ManifestTexture::load(nullptr, "skin/manifest", nullptr,
                        {.txnameOverrideSource = "game/", .txnameOverrideDest = "skin/"});
  textures.settle();
  EXPECT_EQ(ManifestTexture::getWidth("game/x"), 3);
  EXPECT_EQ(url("game/x"), "png/zv/en/1080/skin/x.png");
  // The options of the first load stay in force. A second load with other overrides, here empty
  // ones, logs one error for the source and one for the destination.
  ManifestTexture::load(nullptr, "skin/manifest", nullptr);
  EXPECT_TRUE(
      log.took("Cannot change source override of already loaded manifest: skin/manifestcurrent source: game/ new "
               "source: null"));
  EXPECT_TRUE(log.took("Cannot change the dest override"));

  ManifestTexture::unload("a/manifest");
  // With "a/manifest" gone, "b/manifest" answers. The skin doesn't, since it lists the picture
  // only as "skin/x".
  EXPECT_EQ(ManifestTexture::getWidth("x"), 2);
  ManifestTexture::unload("a/manifest");
  EXPECT_TRUE(log.took("Trying to unload manifest that is not in memory: a/manifest"));
  ManifestTexture::load(nullptr, "a/manifest", nullptr);
  // Unloading has dropped the names, and the new request hasn't been answered yet, so "y" is
  // reported as missing.
  EXPECT_EQ(ManifestTexture::getHeight("y"), ManifestTexture::kSizeMissing);
  EXPECT_TRUE(log.took("Could not find texture in our loaded manifests: y\r\n"));
  textures.settle();
  EXPECT_EQ(textures.crequest("png/zv/en/2160/a/manifest.json"), 2);
}

TEST_F(ManifestTextureTest, callsBackForABatchAndNotForWhoHasGone) {
  auto owner = make<testing::Owner>();
  textures.addManifest("a/manifest", "");
  // Cancelling takes away only this callback. The manifest still loads for the batch below, which
  // is why "loaded " is expected once and not twice.
  ManifestTexture::load(owner, "a/manifest", loaded)->cancel();
  // The batch completes although one of its manifests can't be loaded; the failure shows only in
  // the log and the dialogs.
  ManifestTexture::loadBatch(owner, {"a/manifest", "missing/manifest"}, loaded);
  textures.settle();
  EXPECT_EQ(took(), "loaded ");
  EXPECT_TRUE(log.took("Could not load manifest: missing/manifest"));
  EXPECT_TRUE(log.took("Could not load or parse json"));
  EXPECT_TRUE(log.took("(404) Not Found"));
  EXPECT_TRUE(log.took("-Could not load: "));
  EXPECT_GT(dialogs.count(), 0);

  // A manifest that failed is loaded anew when it is requested again.
  textures.addManifest("missing/manifest", R"({"name": "found", "width": 1, "height": 1})");
  ManifestTexture::load(owner, "missing/manifest", loaded);
  textures.settle();
  EXPECT_EQ(took(), "loaded ");
  EXPECT_TRUE(ManifestTexture::fTxnameInLoadedManifest("found"));

  ManifestTexture::loadBatch(owner, {"a/manifest", "missing/manifest"}, loaded);
  // An empty batch doesn't call back from inside the call either, so disposing of the owner still
  // stops it.
  ManifestTexture::loadBatch(owner, {}, loaded);
  owner->dispose();
  textures.settle();
  EXPECT_EQ(took(), "");
}

// Whatever the file holds, the callback must come exactly once, or a feature would wait forever
// for its view. The files go from empty and cut-off text through values of the wrong type to an
// animation and an atlas whose own files don't exist.
TEST_F(ManifestTextureTest, keepsNobodyWaitingForWhatIsBroken) {
  const char* rgstFile[] = {
      "",
      R"({"textures": [{"zv": [{"en": [{"name": "a)",
      R"([])",
      R"({"textures": 5, "atlases": {"zv": []}})",
      R"({"textures": [null, {"zv": [7, {"en": [{}, 5, {"name": 3, "width": "wide", "sourceScale": -1}]}]}]})",
      R"({"textures": [{"zv": [{"en": [{"name": "a/animations/b", "width": 1, "height": 1}]}]}]})",
      R"({"atlases": [{"zv": [{"en": [{"1080": 5}, {"1080": [5, {"x": 5}, {"y": [{}, {"path": "gone"}]}]}]}]}]})",
  };
  for (const char* stFile : rgstFile) {
    textures.mp_path_file["png/zv/en/2160/a/manifest.json"] = stFile;
    ManifestTexture::load(nullptr, "a/manifest", loaded);
    textures.settle();
    EXPECT_EQ(took(), "loaded ") << stFile;
    ManifestTexture::unload("a/manifest");
  }
  // Takes the expected errors out of the log until neither message is left, as their number
  // depends on the files above.
  while (log.took("Could not load or parse json") || log.took("Cannot parse json")) {
  }
}

}  // namespace display
