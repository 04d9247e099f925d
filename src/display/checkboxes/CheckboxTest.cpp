#include "display/checkboxes/Checkbox.h"

#include <gtest/gtest.h>

#include "display/buttons/Button.h"
#include "display/text_rendering/Label.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Player.h"

namespace display {

TEST(CheckboxTest, tellsOfEachChange) {
  testing::Log log;
  testing::Player player;
  Ref<StyleButton> box = StyleButtonColors::build().widthDefault(40).heightDefault(100).ksoundClick(nullptr).finish();
  Ref<StyleCheckbox> style =
      StyleCheckbox::build().styleButton(box).styleText(StyleText::build().size(50).finish()).dxSpacing(15).finish();
  std::string heard;
  Ref<Checkbox> checkbox;
  testing::Calls changed([&](Triggering* triggering) {
    EXPECT_EQ(triggering, checkbox);
    heard += checkbox->fChecked() ? "on " : "off ";
  });
  checkbox = player.show(player.view->mkCheckbox(style, FS("Friends only"), true, changed), 20, 20);
  EXPECT_TRUE(checkbox->fChecked());
  EXPECT_EQ(heard, "");
  player.click(checkbox, 20, 50);
  player.click(checkbox, 100, 50);  // on its text
  checkbox->setChecked(true);
  EXPECT_EQ(heard, "off on ");
  checkbox->setEnabled(false);
  player.click(checkbox, 20, 50);
  player.click(checkbox, 100, 50);
  EXPECT_EQ(heard, "off on ");
  checkbox->setChecked(false);
  EXPECT_EQ(heard, "off on off ");

  EXPECT_EQ(checkbox->xLabel(), 55);
  EXPECT_NEAR(checkbox->yLabel() + (checkbox->height() - 100) / 2, 50 - 32, 5);
  EXPECT_EQ(player.view->mkCheckbox(style)->width(), 40);

  StyleCheckbox::build().finish();
  EXPECT_TRUE(log.took("You must specify styleButton"));
  player.owner->dispose();
  EXPECT_TRUE(checkbox->fDisposed());
}

TEST(CheckboxTest, hasAStandardLook) {
  testing::Player player;
  for (const char* st : {"up", "over", "checked_up", "checked_over"})
    player.add(text("shared/ui/buttons/checkbox/", st), 84, 84);
  player.loadManifest();
  Ref<Checkbox> checkbox = player.show(player.view->mkCheckbox(KstyleCheckbox::Standard, FS("Remember me")));
  EXPECT_EQ(checkbox->xLabel(), 134);
  EXPECT_EQ(KstyleCheckbox::Standard->clone().dxSpacing(9).finish()->styleText(),
            KstyleCheckbox::Standard->styleText());
}

}  // namespace display
