/*
 * Fills the sheets of buttons, choices, text fields and drop-downs, and holds the table of all
 * sheets that the test bench shows. A fill function makes its controls through the sheet, forces
 * the states that would otherwise need a mouse or a keyboard, and hands them to
 * Benchsheet::line(), which stacks the lines downwards in the order of the calls. Functions of
 * other files enter the table by their address, and benchsheets() gives it to the callers.
 */
#include <iterator>

#include "developer/test_bench/Benchsheet.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/checkboxes/Checkbox.h"
#include "display/currency/LabelCurrency.h"
#include "display/dropdowns/Dropdown.h"
#include "display/radio_buttons/Radio.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/TextEditor.h"

namespace developer {

namespace controlSheets_cpp {

// The order has to match the names of columns in buttons(), where "selected" comes last because
// states() adds that button after these.
constexpr Kbuttonstate kStates[] = {Kbuttonstate::Up, Kbuttonstate::Over, Kbuttonstate::Down, Kbuttonstate::Disabled};

// Adds the same button in each state, and selected.
template <class Make>
void states(Benchsheet& sheet, std::string_view stName, double dx, Make&& make) {
  // Buttons and gaps alternate. A gap is what is left of dx after the button, so that buttons
  // start at multiples of dx under their column names: with dx 480, a button 400 wide is followed
  // by a gap of 80. A button wider than dx gives a negative gap.
  std::vector<Layp> rglayp;
  auto add = [&](const Ref<Button>& button) {
    rglayp.push_back(button);
    rglayp.push_back(dx - button->width());
  };
  // make() is called anew for each state, since every button is an object of its own on the line.
  // The state is set before add() measures the width, so the gap fits the button as it is shown.
  for (Kbuttonstate state : kStates) {
    Ref<Button> button = make();
    button->setKbuttonstate(state);
    add(button);
  }
  Ref<Button> selected = make();
  selected->setSelected(true);
  add(selected);
  sheet.line(stName, rglayp);
}

void buttons(Benchsheet& sheet) {
  constexpr double dx = 480;
  // Has to come before the lines, because the names take the next free height and move it down.
  // Both use the same dx, or the names would not stand above their buttons.
  sheet.columns(dx, {"up", "over", "down", "disabled", "selected"});
  struct {
    const char* stName;
    const StyleRow<StyleButton>& style;
    const char* st;
  } const rgbutton[] = {
      {"primary", KstyleGame::Primary, "Play now"},
      {"secondary", KstyleGame::Secondary, "Abbrechen"},
      {"clear", KstyleGame::Clear, "Ακύρωση"},
  };
  for (const auto& row : rgbutton) {
    // The lambda captures the row by reference, which is fine because states() calls it before it
    // returns and doesn't keep it.
    states(sheet, row.stName, dx, [&] { return sheet.mkButtonText(row.style, FS(row.st)); });
  }
  states(sheet, "buy", dx, [&] { return sheet.mkButtonIconNumber(KstyleGame::Buy, "shared/icons/gem_medium", 1250); });
  // A style made on the spot from colours instead of pictures. It sets colours for up and over
  // alone; the other states show what StyleButtonColors makes of that.
  Ref<StyleButton> colors = StyleButtonColors::build()
                                .colorUp(0xF06000)
                                .colorOver(0xFF6F10)
                                .margins(50, 30, 50, 30)
                                .widthMin(400)
                                .centerXY()
                                .pctMouseZoom(0.05)
                                .styleText(KstyleText::StandardButton->clone().centerXY().finish())
                                .finish();
  states(sheet, "colours", dx, [&] { return sheet.mkButtonText(colors, FS("Bestätigen")); });
  // Takes everything but the layout, the spacing and the text from Secondary.
  Ref<StyleButton> tall = StyleButtonTx::clone(KstyleGame::Secondary)
                              .fVertLayout(true)
                              .duIconSpacing(10)
                              .styleText(KstyleText::SmallButton->clone().color(0xFFFFFF).finish())
                              .finish();
  states(sheet, "icon above", dx,
         [&] { return sheet.mkButtonIconText(tall, "shared/icons/coin_medium", FS("Coins")); });

  auto icon = [&](const StyleRow<StyleButton>& style) { return sheet.mkButton(style); };
  sheet.line("close, help, back", {icon(KstyleGame::Close), 40, icon(KstyleGame::Help), 40, icon(KstyleGame::Back)});
  sheet.line("languages", {sheet.mkButtonText(KstyleGame::Primary, FS("Geschenk abholen")), 40,
                           sheet.mkButtonText(KstyleGame::Primary, FS("Συλλογή δώρου")), 40,
                           sheet.mkButtonText(KstyleGame::Primary, FS("Ändern & löschen"))});
}

void choices(Benchsheet& sheet) {
  sheet.line("check boxes", {sheet.mkCheckbox(KstyleCheckbox::Standard, FS("Friends only")), 120,
                             sheet.mkCheckbox(KstyleCheckbox::Standard, FS("Angemeldet bleiben"), true)});
  // These are disabled after they are made, one unticked and one ticked, to show both looks. The
  // empty name of their line makes it read as a continuation of the one above.
  Ref<Checkbox> off = sheet.mkCheckbox(KstyleCheckbox::Standard, FS("Disabled"));
  Ref<Checkbox> on = sheet.mkCheckbox(KstyleCheckbox::Standard, FS("Disabled"), true);
  off->setEnabled(false);
  on->setEnabled(false);
  sheet.line("", {off, 120, on, 120, sheet.mkCheckbox(KstyleCheckbox::Standard)});

  // The sheet's autocleaner owns the group, so the group belongs to the sheet and not to this
  // function.
  Ref<Radiogroup> group = make<Radiogroup>(sheet.owner());
  std::vector<Layp> rglayp;
  for (const char* st : {"Today", "Diese Woche", "Όλα", "Disabled"}) {
    // The same string is the value and the label, so setValueSelected() below has to name one of
    // these strings exactly.
    Ref<Radio> radio = sheet.mkRadio(KstyleRadio::Standard, st, FS(st));
    group->add(radio);
    rglayp.push_back(radio);
    rglayp.push_back(100);
    // The string_view makes this a comparison of characters; two plain pointers would be compared
    // by address.
    if (std::string_view(st) == "Disabled") radio->setEnabled(false);
  }
  group->setValueSelected("Diese Woche");
  sheet.line("radio buttons", rglayp);

  sheet.line("amounts",
             {sheet.mkLabelCoin(1234567), 80, sheet.mkLabelGem(890), 80, sheet.mkLabelCoin(25000, KstyleText::BigMoney),
              80, sheet.mkLabelGem(7, KstyleText::BodySmall)});
}

void texts(Benchsheet& sheet) {
  Ref<Focusgroup> group = make<Focusgroup>();
  // Makes a field and adds it to the focus group. Elements in braces are evaluated from left to
  // right, so the fields of a line join the group in the order in which they stand.
  auto input = [&](const StyleRow<StyleTextinput>& style, const char* stPrompt, const char* st, double height = -1) {
    Ref<Textinput> input = sheet.mkTextinput(style, 900, height);
    input->setStPrompt(FS(stPrompt));
    input->setStInput(st);
    group->add(input.get());
    return input;
  };
  sheet.line("one line", {input(KstyleGame::Textinput, "Your name", ""), 60,
                          input(KstyleGame::Textinput, "Your name", "Γιώργος Müller")});
  Ref<Textinput> focused = input(KstyleGame::Textinput, "Your name", "with the focus");
  sheet.line("", {focused, 60, input(KstyleGame::Textinput, "", "longer than the box: Donaudampfschifffahrt")});
  // Two clones are needed: one of the text style, to show the input as a password, and one of the
  // input style, to hold that text style. Textinput itself stays unmasked.
  Ref<StyleTextinput> masked =
      KstyleGame::Textinput->clone()
          .styleText(KstyleGame::Textinput->styleText()->clone().fShowAsPassword(true).finish())
          .finish();
  // The helper above takes a StyleRow, and this style is a plain Ref, so the field is made and
  // added to the group by hand.
  Ref<Textinput> password = sheet.mkTextinput(masked, 900);
  password->setStInput("secret");
  group->add(password.get());
  sheet.line("password", {password});
  const char* stLong =
      "Several lines, wrapped where they are too long for the box.\n\nMehrere Zeilen, umgebrochen, wo sie für das Feld "
      "zu "
      "lang sind.";
  sheet.line("several lines", {input(KstyleGame::TextinputMultiline, "Say something", stLong, 500), 60,
                               input(KstyleGame::TextinputReadonly, "", stLong, 500)});
  // Comes last, when the fields are all in the group and on the sheet.
  focused->setFocused(true);
}

void lists(Benchsheet& sheet) {
  // Drop-downs to be opened at the end, so that line() measures and places them while they are
  // closed.
  std::vector<Ref<Dropdown>> rgopen;
  auto dropdown = [&](const StyleRow<StyleDropdown>& style, int cvalue, bool fOpen, double heightMost = -1) {
    Ref<Dropdown> dropdown = sheet.mkDropdown(style, 700, -1, heightMost);
    const char* const rgst[] = {"Newest first", "Preis aufsteigend", "Αλφαβητικά", "Most popular"};
    // The values are distinct while the four names repeat: value 5 shows rgst[1]. The second value
    // is selected where there is one, otherwise value 0, so cvalue has to be at least 1.
    for (int i = 0; i < cvalue; ++i) dropdown->addValue(i, FS(rgst[i % 4]));
    dropdown->setValueSelected(cvalue > 1 ? 1 : 0);
    if (fOpen) rgopen.push_back(dropdown);
    return dropdown;
  };
  sheet.line("drop-downs", {dropdown(KstyleGame::Dropdown, 4, false), 60, dropdown(KstyleGame::Dropdown, 4, true), 60,
                            dropdown(KstyleGame::Dropdown, 20, true, 500)});
  // Leaves room for the lists that open downwards from the line above and upwards from the line
  // below.
  sheet.space(900);
  sheet.line("upwards", {dropdown(KstyleGame::DropdownUp, 4, true)});
  for (const Ref<Dropdown>& dropdown : rgopen) {
    // Opens the list as a click would. This relies on the first child of a Dropdown being its
    // button; if it were something else, the cast to a reference would throw std::bad_cast.
    auto& button = dynamic_cast<Button&>(*dropdown->childAt(0));
    button.triggers().fire(button.trig_clicked);
  }
}

// The order here is the order of the tabs and of the pictures, and the first row is the sheet
// shown when no known name is given. A name also becomes part of a picture's file name, so it
// should be unique and fit for one.
constexpr BenchsheetRow kSheets[] = {
    {"buttons", &buttons},       {"choices", &choices},        {"texts", &texts},
    {"lists", &lists},           {"styles", &sheetStyles},     {"boxes", &sheetBoxes},
    {"form", &sheetForm},        {"mascots", &sheetMascots},   {"json", &sheetJson},
    {"errors", &sheetErrors},    {"jukebox", &sheetJukebox},   {"skeletons", &sheetSkeletons},
    {"avatars", &sheetAvatars},  {"garments", &sheetGarments}, {"clips", &sheetClips},
    {"oddities", &sheetOddities}};

}  // namespace controlSheets_cpp

// The table has static storage, so the span stays valid for the whole run.
std::span<const BenchsheetRow> benchsheets() {
  return controlSheets_cpp::kSheets;
}

}  // namespace developer
