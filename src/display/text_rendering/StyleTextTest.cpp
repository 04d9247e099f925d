/*
 * Tests how styles are copied, compared and turned into formats, how a raster font is read and its
 * sizes chosen, and when typefaces call back. The raster font is written byte by byte in memory,
 * so the expected numbers can be traced to writeSize(), and no font file is needed.
 */
#include "display/text_rendering/StyleText.h"

#include <gtest/gtest.h>

#include "display/layout/Layr.h"
#include "display/styles/KbrannockShellStyleText.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Rasterfont.h"
#include "platform/formats/ByteWriter.h"
#include "platform/text/TextFormat.h"
#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"

namespace display {

TEST(StyleText, variantsAreMadeFromCopies) {
  Ref<StyleText> style = StyleText::build().finish();
  EXPECT_EQ(style->ktypeface(), Ktypeface::Arial);
  EXPECT_EQ(style->size(), 24);
  EXPECT_EQ(style->kalignX(), Kalign::Left);
  EXPECT_EQ(style->ktextfit(), Ktextfit::Wrap);
  BuilderStyleText builder = style->clone();
  Ref<StyleText> copy = builder.finish();
  EXPECT_NE(copy, style);
  EXPECT_TRUE(copy->compare(style));
  // The builder is changed after it has made `copy`, which must not notice.
  EXPECT_FALSE(builder.fAllCaps(true).finish()->compare(style));
  EXPECT_FALSE(copy->fAllCaps());
  auto ofFace = [](const Ktypeface* ktypeface) { return StyleText::build().ktypeface(ktypeface).finish(); };
  EXPECT_FALSE(ofFace(Ktypeface::NeuzeitGro)->compare(ofFace(Ktypeface::NeuzeitGroFamilyBold).get()));
  // An explicit null ends as None, although a builder that is left alone gives Wrap.
  EXPECT_EQ(StyleText::build().ktextfit(nullptr).kalignY(nullptr).finish()->ktextfit(), Ktextfit::None);

  platform::TextFormat format = style->clone().size(60).leading(4).centerX().finish()->buildVellumTextformat(0.5);
  EXPECT_EQ(format.size, 30);
  EXPECT_EQ(format.leading, 2);
  EXPECT_EQ(format.align, platform::TextAlign::Center);
}

TEST(StyleText, canBeReadOnAPhone) {
  // 36 lies above the limit of 30 for enlarged drawings, so the phone raises it to its least size,
  // 45. The tablet leaves it alone, and 60 is large enough for both.
  for (auto [kdevprofile, size] : {std::pair{&Kdevprofile::PhoneiPhone7, 45}, {&Kdevprofile::TabletiPad3, 36}}) {
    testing::GameContext context;
    Plat::initDeviceValues(kdevprofile, Kdistributor::WebStore);
    EXPECT_EQ(StyleText::build().size(36).finish()->buildVellumTextformat(1).size, size);
    EXPECT_EQ(StyleText::build().size(60).finish()->buildVellumTextformat(1).size, 60);
  }
}

TEST(StyleText, tablesShareRowsOnlyWhereTheySaySo) {
  // Comparing the references tells whether two tables hold the same object; compare() tells only
  // whether the fields are equal. The white variant is equal but separate.
  EXPECT_EQ(KstyleTextDialog::INTERACTIVE_TEXT.ref(), KstyleText::InteractiveText.ref());
  EXPECT_NE(KstyleTextDialog::INTERACTIVE_TEXT_WHITE.ref(), KstyleText::InteractiveText.ref());
  EXPECT_TRUE(KstyleTextDialog::INTERACTIVE_TEXT_WHITE->compare(KstyleText::InteractiveText.ref()));
  EXPECT_EQ(KbrannockShellStyleText::DialogHeader->size(), 110);
  EXPECT_EQ(KbrannockShellStyleText::DialogHeader->color(), 0u);
}

namespace styleTextTest_cpp {

// Writes one size of a raster font, in its wide or narrow form, with one letter.
void writeSize(platform::ByteWriter& bytes, bool fWide, int size) {
  // The wide form takes two bytes for a number and the narrow form one. The letter's code and its
  // place in the texture take two bytes in both, since 300 and 400 don't fit into one.
  auto number = [&](int value) { fWide ? bytes.int16(int16_t(value)) : bytes.int8(int8_t(value)); };
  bytes.int8(fWide);
  for (int value : {size, size + 2, size - 2, 1}) number(value);
  bytes.int16('A');
  for (int value : {-3, 4, size}) number(value);
  for (int value : {300, 400}) bytes.int16(int16_t(value));
  for (int value : {20, 30}) number(value);
}

}  // namespace styleTextTest_cpp

TEST(Rasterfont, readsItsSizesAndChoosesTheNearest) {
  platform::ByteWriter bytes;
  // The number of sizes comes first. They follow out of order, as 48, 24 and 36, so the font has
  // to sort them itself.
  bytes.int16(3);
  styleTextTest_cpp::writeSize(bytes, true, 48);
  styleTextTest_cpp::writeSize(bytes, false, 24);
  styleTextTest_cpp::writeSize(bytes, false, 36);
  auto font = make<Rasterfont>("Aller_Bold");
  font->read(bytes.result());
  EXPECT_FALSE(font->fLoadFailed());
  // 30 is 6 away from both 24 and 36, so the larger one wins; 29 is 5 away from 24 but 7 from 36.
  // Requests beyond either end get the last size there.
  for (auto [sizeRequested, size] : {std::pair(30, 36), {29, 24}, {100, 48}, {0, 24}}) {
    EXPECT_EQ(font->getSizeBestMatch(sizeRequested), size);
  }
  for (int size : {24, 48}) {
    const Bitmapfnt* bitmapfnt = font->getBitmapfnt(size);
    EXPECT_EQ(bitmapfnt->txname, text("fonts/aller_bold/aller_bold", size));
    EXPECT_EQ(bitmapfnt->font().heightLine, size + 2);
    const glaze::BitmapFont::Letter* letter = bitmapfnt->font().letter('A');
    EXPECT_EQ(letter->rcTexture, (Rect{300, 400, 20, 30}));
    EXPECT_EQ(letter->dx, -3);
    EXPECT_EQ(letter->dxAdvance, size);
  }
  // The whole file has 2 + 25 + 16 + 16 = 59 bytes, so 50 bytes end within the third size. The two
  // sizes that are complete must not be kept either.
  auto cut = make<Rasterfont>("cut");
  cut->read(std::string_view(bytes.result()).substr(0, 50));
  EXPECT_TRUE(cut->fLoadFailed());
  EXPECT_EQ(cut->getSizeBestMatch(30), 0);
}

TEST(Ktypeface, callsBackOnTheNextFrame) {
  testing::Frames frames;
  int ccall = 0;
  testing::Calls loaded([&](const Ktypeface* ktypeface) { ccall += ktypeface == Ktypeface::AHDN; });
  // The weights 1 and 10 show in the sum which callbacks have run.
  testing::Calls allLoaded([&] { ccall += 10; });
  Ktypeface::AHDN.load(nullptr, loaded);
  Ktypeface::AHDN.load(nullptr, loaded)->cancel();
  Ktypeface::loadBatch(nullptr, {Ktypeface::AHDN, Ktypeface::Vinque}, allLoaded);
  EXPECT_EQ(ccall, 0);
  frames.next();
  // One single load and one batch make 11; the cancelled load would have made it 12.
  EXPECT_EQ(ccall, 11);
}

}  // namespace display
