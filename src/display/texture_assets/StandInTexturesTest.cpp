// The client reads what the stand-in for the servers draws and writes.

#include <gtest/gtest.h>

#include "display/text_rendering/Rasterfont.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "platform/formats/Xml.h"
#include "platform/glaze/BitmapFont.h"
#include "platform/glaze/ParticleSystem.h"
#include "platform/glaze/skeleton/Armature.h"
#include "platform/sound/SoundData.h"
#include "standin/web/Content.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace display {

namespace standInTexturesTest_cpp {

std::string file(std::string_view path) {
  std::optional<standin::WebAnswer> answer = standin::contentOf(text("/i/assets/textures/", path));
  return answer ? answer->stBody : "";
}

}  // namespace standInTexturesTest_cpp

using standInTexturesTest_cpp::file;

class StandInTexturesTest : public ::testing::Test {
 protected:
  StandInTexturesTest() { textures.functionOther = &file; }
  ~StandInTexturesTest() override { owner->dispose(); }

  testing::Log log;
  testing::Textures textures;
  Ref<testing::Owner> owner = make<testing::Owner>();
  Ref<Txman> txman = make<Txman>(owner);
};

TEST_F(StandInTexturesTest, screensShowPicturesAndFigures) {
  ManifestTexture::load(nullptr, "shared/manifest", nullptr);
  textures.settle();
  EXPECT_EQ(ManifestTexture::getWidth("shared/ui/buttons/close/up"), 140);
  // The atlas, the image and the armature are all requested before the one `settle` that brings
  // them.
  txman->useAtlas("shared/shared");
  Ref<ImageX> image = txman->createImage("shared/ui/buttons/close/up");
  Ref<glaze::Armature> armature = txman->buildArmature("shared/emoticons/animations/mad", "emoji_mad");
  textures.settle();
  // An assertion that ends the test, because the armature is dereferenced next.
  ASSERT_TRUE(armature);
  EXPECT_TRUE(armature->gotoAndStop("anim"));
  // The pixel of the stage with neither object on it; what is shown below must change it.
  uint32_t argbEmpty = textures.engine->capture().pixel(15, 15);
  for (glaze::DisplayObject* shown :
       {static_cast<glaze::DisplayObject*>(image), static_cast<glaze::DisplayObject*>(armature)}) {
    textures.engine->stage().addChild(shown);
    EXPECT_NE(textures.engine->capture().pixel(15, 15), argbEmpty);
    // Each object has to be on the stage alone, or the second check could pass because of the
    // first one's picture.
    shown->removeFromParent();
  }
}

TEST_F(StandInTexturesTest, fontsEffectsAndSoundsAreRead) {
  Rasterfont aller("aller_bold");
  aller.read(file("png/zv/en/2160/fonts/aller_bold/aller_bold.binfnt"));
  // No exact match is needed: a request for 50 is answered with the font's size 48.
  EXPECT_EQ(aller.getSizeBestMatch(50), 48);

  // A machine's own pictures, under names that only the standard machine's manifest lists.
  std::string machine = "png/zv/en/2160/games/slotmachines/space_girls/";
  platform::Xml font = platform::Xml::parse(file(machine + "number_fonts/number_font.fnt"));
  EXPECT_EQ(font.attribute("name"), "number_font");
  EXPECT_GT(font.children("letter").size(), 10u);
  EXPECT_GT(glaze::ParticleSettings::read(platform::Xml::parse(file(machine + "particles/big_win_1.pex"))).countMost,
            0);

  // Sounds lie outside the textures folder that `file` puts before its paths, so the full path is
  // given here.
  std::string sound = standin::contentOf("/i/zv/world/shared/sounds/betamount.mp3")->stBody;
  EXPECT_TRUE(platform::openSoundDecoder(std::make_shared<platform::SoundData>(sound)));
}

}  // namespace display
