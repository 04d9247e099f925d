/*
 * Checks how labels with icons place, shrink and colour their parts, which icon size goes with an
 * amount, and when textures are given back; the last test loads a raster font from bytes it builds
 * itself. The fixture serves square coin icons of 40, 60, 80 and 120 pixels, from which the
 * expected sizes follow. `sprite` makes the labels for `owner` and `txman`.
 */
#include "display/text_rendering/LabelIcon.h"

#include <gtest/gtest.h>

#include "display/SpriteX.h"
#include "display/currency/LabelCurrency.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/Rasterfont.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/CacheTexture.h"
#include "platform/formats/ByteWriter.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace display {

class LabelIconTest : public testing::Test {
 protected:
  LabelIconTest() {
    for (int size : {40, 60, 80, 120}) {
      const char* stSize = size == 40 ? "small" : size == 60 ? "medium" : size == 80 ? "large" : "super";
      textures.add(text("shared/icons/coin_", stSize), size, size, 0xFFFF0000);
    }
    textures.loadManifest();
  }
  ~LabelIconTest() override { owner->dispose(); }

  // Relies on the text being added after the icon, and so being the last child. If that child is
  // no LabelString, the cast throws.
  static const LabelString& textOf(const Container& label) {
    return dynamic_cast<const LabelString&>(*label.childAt(label.cchild() - 1));
  }

  testing::Log log;
  testing::Textures textures;
  Ref<testing::Owner> owner = make<testing::Owner>();
  Ref<Txman> txman = make<Txman>(owner);
  Ref<SpriteX> sprite = make<SpriteX>(owner, txman);
  const std::string txname = "shared/icons/coin_super";
};

TEST_F(LabelIconTest, placesTheTextBesideOrBelowTheIcon) {
  const Ref<StyleText>& style = KstyleText::BodyMedium;
  // The icon is 120 wide and the gap 20, so the text starts at 140.
  Ref<LabelIcon> beside = sprite->mkLabelIcon(txname, FS("Lucky"), style, -1, -1, 20);
  const LabelString& label = textOf(*beside);
  EXPECT_EQ(label.x(), 140);
  EXPECT_NEAR(label.y() + label.height() / 2, 60, 1);
  EXPECT_EQ(beside->yIcon(), 0);
  EXPECT_EQ(beside->width(), 140 + label.width());
  beside->setSt(FS("Lucky you"));
  EXPECT_EQ(label.x(), 140);  // the text grows to the right
  EXPECT_EQ(beside->st().toString(), "Lucky you");

  // The text wraps at 200. It starts at 120 + 10 = 130, and the icon stands at (200 - 120) / 2 =
  // 40.
  Ref<LabelIcon> below = sprite->mkLabelIcon(txname, FS("Lucky you all"), style, 200, -1, 10, true);
  EXPECT_EQ(textOf(*below).y(), 130);
  EXPECT_EQ(textOf(*below).widthLayout(), 200);
  EXPECT_GT(textOf(*below).height(), 100);  // the text has wrapped
  EXPECT_NEAR(below->xIcon(), 40, 1);

  // An icon and text too large for their box are shrunk together, and centred; nothing is enlarged.
  Ref<LabelIcon> small = sprite->mkLabelIcon(txname, FS("Lucky"), style, -1, 60);
  // 60 / 120 gives the scale 0.5, and with no gap the text starts right after the icon, at 60.
  EXPECT_NEAR(small->heightIcon(), 60, 1);
  EXPECT_NEAR(textOf(*small).scaleX(), 0.5, 0.01);
  EXPECT_NEAR(textOf(*small).x(), 60, 1);
  Ref<LabelIcon> large = sprite->mkLabelIcon(txname, FS("Lucky"), style, 1000, 200);
  EXPECT_EQ(large->heightIcon(), 120);
  EXPECT_NEAR(large->getBounds().center().x, 500, 1);

  beside->setColorIcon(0x00FF00);
  beside->setColorLabel(0x0000FF);
  EXPECT_EQ(beside->colorIcon(), 0x00FF00u);
  EXPECT_EQ(beside->colorLabel(), 0x0000FFu);
}

TEST_F(LabelIconTest, showsAmountsBesideAnIconThatIsHigherThanTheText) {
  Ref<LabelCoin> coin = sprite->mkLabelCoin(12345);
  EXPECT_EQ(coin->heightIcon(), 80);  // the icon must be higher than the text, and 60 isn't higher than 60
  EXPECT_EQ(textOf(*coin).st(), "12,345");
  // The smallest icon higher than the text is taken: 40 for 20, 80 for 79. None is higher than
  // 200, so the largest, 120, has to do.
  for (auto [size, height] : {std::pair(20, 40), {79, 80}, {200, 120}}) {
    Ref<StyleText> style = KstyleText::BigMoney->clone().size(size).numformat(Knumformat::Abbreviate).finish();
    EXPECT_EQ(sprite->mkLabelCoin(0, style)->heightIcon(), height);
  }
  coin->setCoin(1.5e6);
  EXPECT_EQ(textOf(*coin).st(), "1,500,000");
  // The fraction is cut off, not rounded.
  EXPECT_EQ(textOf(*sprite->mkLabelGem(7.9)).st(), "7");
  EXPECT_TRUE(log.took("shared/icons/gem_small"));  // the icon is missing, but the amount shows
  while (log.took("shared/icons/gem")) continue;
}

TEST_F(LabelIconTest, givesItsTextureBack) {
  Ref<LabelIcon> first = sprite->mkLabelIcon(txname, FS("1"), KstyleText::BodyMedium),
                 second = sprite->mkLabelIcon(txname, FS("2"), KstyleText::BodyMedium);
  // Both labels use one master texture. Ending the first gives back its own handle and leaves the
  // second's.
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 1);
  first->dispose();
  EXPECT_EQ(txman->rgtextureCreated().size(), 1u);
  txman->dispose();
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 0);
  // The Txman has ended before this label, so there is nothing left to give back. A text set
  // afterwards must do no harm.
  second->dispose();
  second->setSt(FS("3"));
}

TEST_F(LabelIconTest, drawsWithLoadedRasterFonts) {
  platform::ByteWriter bytes;
  // One size follows, with numbers of 8 bits: size 50, line height 60, a skipped baseline of 48
  // and one letter. The letter is '7', with offsets 0, an advance of 30 and a picture of 25 by 50
  // at 0, 0.
  bytes.int16(1);
  bytes.int8(0);
  for (int value : {50, 60, 48, 1}) bytes.int8(value);
  bytes.int16('7');
  for (int value : {0, 0, 30}) bytes.int8(value);
  for (int value : {0, 0}) bytes.int16(value);
  for (int value : {25, 50}) bytes.int8(value);
  textures.mp_path_file["png/zv/en/2160/fonts/spades/spades.binfnt"] = bytes.result();
  textures.mp_path_file["png/zv/en/2160/fonts/spades/spades50.png"] =
      platform::writePng(platform::Picture(64, 64, 0xFF00FF00));
  textures.addManifest("fonts/manifest", R"({"name":"fonts/spades/spades50","width":64,"height":64})");

  static const Ktypeface ktypeface("Spades", "Spades"), ktypefaceMissing("Hearts", "Hearts");
  Ref<StyleText> style = StyleText::build().ktypeface(ktypeface).size(100).finish();
  sprite->mkLabelStringRS("7", style);
  EXPECT_TRUE(log.took("A raster font is prefered and available, but it needs to be loaded first"));

  int cloaded = 0;
  testing::Calls loaded([&] { ++cloaded; });
  // The typeface named twice is requested once, and the callback comes once for the whole batch,
  // although one font is missing.
  Ktypeface::loadBatch(nullptr, {ktypeface, ktypefaceMissing, ktypeface}, loaded);
  textures.settle();
  EXPECT_EQ(cloaded, 1);
  EXPECT_EQ(textures.crequest("png/zv/en/2160/fonts/spades/spades.binfnt"), 1);
  EXPECT_TRUE(log.took("Raster Font failed to load: hearts"));
  EXPECT_EQ(ktypefaceMissing.rasterfont(), nullptr);

  Ref<LabelString> label = sprite->mkLabelStringRS("7", style), other = sprite->mkLabelStringRS("77", style);
  // The font of 50 is shown at 100, so its scale is 2: one digit is 2 * 25 wide, two are 2 * (30 +
  // 25) = 110.
  EXPECT_EQ(label->width(), 50);  // twice the texture's own size
  EXPECT_EQ(other->width(), 110);
  textures.settle();
  textures.engine->stage().addChild(label);
  EXPECT_EQ(textures.engine->capture().pixel(10, 25), 0xFF00FF00);
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 1);
  // The texture is shared and stays until the last label that uses it ends.
  label->dispose();
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 1);
  other->dispose();
  EXPECT_EQ(CacheTexture::instance().ctextureMaster(), 0);
}

}  // namespace display
