/*
 * Tests radio buttons and their group by clicking them as a player would. The buttons write their
 * selection changes into `heard`, and listeners of the group write its changes of value into the
 * same string, so that one comparison checks what was told and in which order. Expected warnings
 * are taken from the log.
 */
#include "display/radio_buttons/Radio.h"

#include <gtest/gtest.h>

#include "core/display_strings/HasNameUI.h"
#include "display/buttons/StyleButton.h"
#include "display/text_rendering/Label.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Player.h"

namespace display {

namespace radio_test {

// A model value with a name of its own, for a button that is made without a text.
struct Kweek : TableRow<Kweek>, HasNameUI {
  static const Kweek Today, Week;
  FString nameUI() const override { return FS(valueBase()); }

 private:
  using TableRow::TableRow;
};
const Kweek Kweek::Today{"Today"}, Kweek::Week{"This week"};

}  // namespace radio_test

class RadioTest : public testing::Test {
 protected:
  // Makes a button that reports to `onChanged` and puts it before the simulated player at `x`, so
  // that a test can click it.
  Ref<Radio> radio(const Value& value, double x, const FString& stLabel = FS("")) {
    Ref<Radio> radio = player.view->mkRadio(style, value, stLabel, Toggled(this, &RadioTest::onChanged));
    return player.show(radio, x);
  }
  using Toggled = Triggers::Listener;
  void onChanged(Triggering* triggering) {
    auto* radio = static_cast<Radio*>(triggering);
    // Selecting the button of value 2 adds "2+ ", deselecting it adds "2- ".
    heard += text(radio->value().toString(), radio->fSelected() ? "+ " : "- ");
  }

  testing::Log log;
  testing::Player player;
  Ref<StyleRadio> style =
      StyleRadio::build()
          .styleButton(StyleButtonColors::build().widthDefault(40).heightDefault(40).ksoundClick(nullptr).finish())
          .styleText(StyleText::build().finish())
          .finish();
  std::string heard;
};

TEST_F(RadioTest, selectsOneOfAGroup) {
  Ref<Radiogroup> group = make<Radiogroup>(player.owner);
  Ref<Radio> one = radio(1, 0), two = radio(2, 100), three = radio(3, 200);
  // The group has no button yet, so this warns, but the value is kept: `two` gets selected once it
  // is added.
  group->setValueSelected(2);
  EXPECT_TRUE(log.took("Could not find value in our radio group: 2"));
  // `one` comes twice, and the repeat leaves no trace in `heard`.
  for (Radio* radio : {one.get(), two.get(), three.get(), one.get()}) group->add(radio);
  EXPECT_EQ(heard, "2+ ");

  heard.clear();
  one->setTouchable(false);
  // The checks inside the listener prove that the buttons already match the new value when the
  // group tells of it.
  testing::Calls changed([&](Broadcast*, int before, int now) {
    heard += text(before, ">", now, " ");
    EXPECT_EQ(one->fSelected(), now == 1);
    EXPECT_EQ(two->fSelected(), now == 2);
    EXPECT_EQ(three->fSelected(), now == 3);
  });
  group->listeners().addDetailed(group->prop_valueSelected, player.owner, changed);
  player.click(three, 20, 20);
  EXPECT_EQ(heard, "3+ 2- 2>3 ");
  EXPECT_FALSE(one->fTouchable());  // as before, since the change didn't concern it
  player.click(three, 20, 20);      // a click on the selected button doesn't deselect it
  EXPECT_EQ(heard, "3+ 2- 2>3 ");
  group->setValueSelected(1);
  EXPECT_EQ(heard, "3+ 2- 2>3 1+ 3- 3>1 ");
  // Null matches none of the buttons, so the selected one is deselected without a successor.
  group->setValueSelected(nullptr);
  EXPECT_FALSE(one->fSelected());

  Ref<Radio> again = radio(3, 300);
  group->add(again);
  EXPECT_TRUE(log.took("Cannot have more than one radio button with the same value: 3"));
  // Without the group, nothing deselects `one` when `two` is clicked, so both report a selection
  // and neither a deselection.
  group->dispose();
  heard.clear();
  player.click(one, 20, 20);
  player.click(two, 20, 20);
  EXPECT_EQ(heard, "1+ 2+ ");
}

TEST_F(RadioTest, tellsOfAChoiceThatAListenerTakesBack) {
  Ref<Radiogroup> group = make<Radiogroup>(player.owner);
  Ref<Radio> one = radio("today", 0), two = radio("a week", 100);
  for (Radio* radio : {one.get(), two.get()}) group->add(radio);
  group->setValueSelected("today");
  // Sets the old value again from within the notification. The expected text shows that "today>a
  // week" is told before the buttons change back, so `changed` hears two complete changes in their
  // order.
  testing::Calls refuse([&] { group->setValueSelected("today"); });
  testing::Calls changed(
      [&](Broadcast*, std::string_view before, std::string_view now) { heard += text(before, ">", now, " "); });
  group->listeners().add(group->prop_valueSelected, player.owner, refuse);
  group->listeners().addDetailed(group->prop_valueSelected, player.owner, changed);
  heard.clear();
  player.click(two, 20, 20);
  EXPECT_EQ(heard, "a week+ today- today>a week today+ a week- a week>today ");
}

TEST_F(RadioTest, showsTheNameOfItsValue) {
  Ref<Radio> today = radio(radio_test::Kweek::Today, 0, FString());
  auto* label = dynamic_cast<Label*>(today->childAt(1));
  ASSERT_TRUE(label);
  EXPECT_EQ(label->st().toString(), "Today");
  today->setEnabled(false);
  EXPECT_EQ(label->alpha(), 0.7);
  player.click(today, 20, 20);
  EXPECT_EQ(heard, "");
  // A plain number has no name to fall back on, hence the warning.
  radio(5, 0, FString());
  EXPECT_TRUE(log.took("stLabel must be specified or valueInModel must implement HasNameUI"));
}

}  // namespace display
