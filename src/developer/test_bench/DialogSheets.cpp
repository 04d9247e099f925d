/*
 * Fills the sheets that show composed styles, message boxes, a form, mascots, a layout read from
 * JSON and error dialogs. Some content is laid out with Benchsheet::line(), some is placed at
 * fixed positions with show(). Dialogs that open outside the sheet are wrapped in a Holder, a
 * child of the sheet, so that they go away when the test bench disposes the sheet to show another.
 */
#include "app/json_driven/ViewJsonDriven.h"
#include "developer/test_bench/Benchsheet.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/currency/LabelCurrency.h"
#include "display/dropdowns/Dropdown.h"
#include "display/mascots/SpriteMascot.h"
#include "display/message_boxes/Messagebox.h"
#include "display/scrolling/SpriteScrollable.h"
#include "display/styles/KstyleGame.h"
#include "display/system_dialogs/SystemDialogs.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/json_driven/SoundJsonDriven.h"

namespace developer {

namespace dialogSheets_cpp {

// Places an object at fixed coordinates. Unlike line(), this doesn't move the height at which the
// next line starts, so a sheet that mixes the two has to keep them apart itself.
void show(Benchsheet& sheet, const Ref<DisplayObject>& dob, double x, double y, double scale = 1) {
  dob->setScale(scale);
  dob->setPosition(x, y);
  sheet.addChild(dob);
}

// A container that disposes what a sheet has started outside itself.
template <class T>
struct Holder : Container {
  // Takes a reference of its own, so the object lives at least as long as the holder.
  explicit Holder(Ref<T> held) : held(std::move(held)) {}
  void onDispose() override {
    // The held object isn't a child of the container, so the base class would not reach it.
    held->dispose();
    Container::onDispose();
  }
  const Ref<T> held;
};

// Makes the dialog without showing it; the caller decides how it is shown and who disposes it.
Ref<Dialog> mkForm(Autocleaner* owner) {
  auto dialog = make<Dialog>(owner, KstyleDialog::Standard, nullptr, 2090, 700, FS("Throw a Party"), true);
  Ref<Textinput> input = dialog->mkTextinput(KstyleGame::Textinput, 1000);
  input->setStPrompt(FS("A name for your party"));
  Ref<Dropdown> dropdown = dialog->mkDropdown(KstyleGame::Dropdown, 1000);
  for (const char* st : {"My suite", "Dance club", "Poolside"}) dropdown->addValue(st, FS(st));
  dropdown->setValueSelected("My suite");
  // The numbers are the gaps between the objects: 30 below the heading and 40 between the two
  // fields.
  Layr::listV(Krefpt::Top, 0, {dialog->mkLabel(FS("Details"), KstyleGame::Subheader), 30, input, 40, dropdown},
              dialog->spriteContent());
  // The section ends at the dialog's width of 2090, so it starts at 2090 - 1000 = 1090, which
  // leaves 90 beside the fields of 1000. The label below has the same size and alignment and is
  // added later, so it lies over the section.
  Layr::alignX(Krefpt::Right, 2090, KstyleGame::mkSection(dialog, 1000, 700).get(), dialog->spriteContent());
  Layr::alignX(Krefpt::Right, 2090, KstyleGame::mkLabelEmpty(dialog, FS("Nobody is invited yet."), 1000, 700).get(),
               dialog->spriteContent());
  // Captures nothing; the form arrives as the argument bound with the callback below. The form
  // also becomes the owner of the notice.
  auto help = [](Dialog* form) {
    make<MessageboxNotice>(form, KstyleDialog::Standard, FS("Parties"), FS("Your friends are told when it begins."))
        ->showModal(Kmodal::Shell);
  };
  dialog->addBackButton({dialog.get(), &Dialog::close});
  dialog->addHelpButton({dialog.get(), help});
  dialog->addTopRightDob(dialog->mkLabelGem(120).get());
  dialog->addCancelButton();
  dialog->addBuyButtonCoins(25000);
  return dialog;
}

}  // namespace dialogSheets_cpp

using namespace dialogSheets_cpp;

void sheetStyles(Benchsheet& sheet) {
  using K = KstyleGame;
  sheet.line("small",
             {sheet.mkButtonText(K::SmallPrimary, FS("Join")), 30, sheet.mkButtonText(K::SmallSecondary, FS("Not now")),
              30, sheet.mkButtonIconNumber(K::SmallBuy, "shared/icons/coin_small", 2500), 30,
              sheet.mkButtonText(K::SmallClear, FS("Details")), 30, sheet.mkButtonText(K::Link, FS("Forgot it?")), 30,
              sheet.mkButton(K::ArrowLeft), sheet.mkButton(K::ArrowRight)});
  // The states are set by hand, so that the selected and the over look stand next to a plain tab
  // without a mouse.
  Ref<Button> tab = sheet.mkButtonText(K::Tab, FS("Selected")), tabOver = sheet.mkButtonText(K::Tab, FS("Over"));
  Ref<Button> tile = sheet.mkButtonText(K::Tile, FS("Selected"), 400, 200);
  tab->setSelected(true);
  tabOver->setKbuttonstate(Kbuttonstate::Over);
  tile->setSelected(true);
  sheet.line("tabs, tiles", {tab, 10, tabOver, 10, sheet.mkButtonText(K::Tab, FS("Friends")), 80, tile, 20,
                             sheet.mkButtonText(K::Tile, FS("Tile"), 400, 200)});
  sheet.line("grounds", {K::mkPanel(&sheet, 500, 350), 30, K::mkSection(&sheet, 500, 350), 30,
                         K::mkCard(&sheet, 500, 350), 30, K::mkSpinner(&sheet, 500, 350, FS("Please wait..."))});

  auto scrollable = [&](bool fVert) {
    // The content is 12 * 220 = 2640 long, more than the visible 900 or 1100, so there is
    // something to scroll. The number of tiles and their distance appear again in the loop and
    // have to be changed together.
    auto sprite = make<SpriteScrollable>(sheet.owner(), fVert, 1100, fVert ? 900 : 400, K::Scrollbar, 12 * 220);
    for (int i = 0; i < 12; ++i) {
      // A tile is 200 long at a distance of 220, which leaves gaps of 20; the last one ends at 11
      // * 220 + 200 = 2620. Across the scrolling direction it is 20 smaller than the visible area.
      Ref<Button> button = sheet.mkButtonText(K::Tile, FS(text(i + 1)), fVert ? sprite->widthVisible() - 20 : 200,
                                              fVert ? 200 : sprite->heightVisible() - 20);
      button->setPosition(fVert ? 0 : 220 * i, fVert ? 220 * i : 0);
      sprite->spriteContent()->addChild(button);
    }
    return sprite;
  };
  sheet.line("scrollables", {scrollable(true), 100, scrollable(false)});
}

void sheetBoxes(Benchsheet& sheet) {
  Autocleaner* owner = sheet.owner();
  const Ref<StyleDialog>& style = KstyleDialog::Standard;
  FString st = FS("Sell the Velvet Jacket for 1,200 coins? It will be taken out of all your outfits.");
  // The boxes are added to the sheet as ordinary children instead of being shown as modal, so that
  // all of them can be seen at once.
  const Ref<Dialog> rgdialog[] = {
      make<MessageboxNotice>(owner, style, FS("Notice"), st),
      make<MessageboxConfirm>(owner, style, FS("Confirm"), st),
      make<MessageboxYesNo>(owner, style, FString(), st),
      make<MessageboxUseGems>(owner, style, FS("Use Gems"), st, 25),
      make<MessageboxWaitIndicator>(owner, style, FS("Please Wait"), st),
      make<MessageboxConfirm>(owner, KstyleDialog::SystemNotice, FS("System Notice"), st),
      make<MessageboxConfirm>(owner, KbrannockShellStyleDialog::Standard, FS("Football"), st),
      make<MessageboxConfirm>(owner, KbrannockShellStyleDialog::SystemNotice, FS("Football Notice"), st),
  };
  // Fills rows of three: box 7 is at x = 1 * 970 and y = 250 + 2 * 600 = 1450. The count has to
  // match the array above.
  for (int i = 0; i < 8; ++i) show(sheet, rgdialog[i], i % 3 * 970, 250 + i / 3 * 600, 0.54);
}

void sheetForm(Benchsheet& sheet) {
  Ref<Dialog> form = mkForm(sheet.owner());
  // A modal dialog isn't a child of the sheet, so the holder is what ties its end to that of the
  // sheet.
  sheet.addChild(make<Holder<Dialog>>(form));
  form->showModal(Kmodal::Shell);
}

void sheetMascots(Benchsheet& sheet) {
  const StyleRow<StyleMascot>* const rgstyle[] = {&KstyleMascot::Pellora,       &KstyleMascot::PelloraHandsOnHips,
                                                  &KstyleMascot::PelloraGold,   &KstyleMascot::PelloraHappy,
                                                  &KstyleMascot::PelloraSilver, &KstyleMascot::Bouncer};
  for (int i = 0; i < 6; ++i) {
    // The mascots in the third column are turned to the left, with the speech on their other side.
    // They are moved 300 further right: mascot 5 stands at x = 260 + 2000 + 300 = 2560 and y =
    // 1500.
    bool fLeft = i % 3 == 2;
    Ref<SpriteMascot> mascot = sheet.mkMascot(*rgstyle[i], 0.66, fLeft);
    mascot->setSpeech(FS("Welcome to the hotel, darling!"), fLeft ? -120 : 120, -50, 440);
    show(sheet, mascot, 260 + i % 3 * 1000 + fLeft * 300, 500 + i / 3 * 1000);
  }
}

void sheetJson(Benchsheet& sheet) {
  // Starts loading the data when it is constructed and adds the view when the data has arrived, so
  // the sheet is empty at first.
  struct Layout : SpriteView {
    explicit Layout(Autocleaner* owner) : SpriteView(owner) {}
    void onData() {
      // The data may arrive after another sheet has been chosen; nothing may be added to a
      // disposed view.
      if (fDisposed()) return;
      addChild(make<ViewJsonDriven>(this, data, "bench", std::vector<std::string>{"2,500", " Coins"},
                                    ViewJsonDriven::OnButton{this, &Layout::onButton}));
    }
    // The link of a button is taken as the name of a sound to play, so a click leads nowhere else.
    void onButton(Button*, const JsonElement& element) { sounds->play(element.stLink); }
    const Ref<JsonData> data = make<JsonData>("config/bench/layout.json", Callback<void()>{this, &Layout::onData});
    const Ref<SoundJsonDriven> sounds = make<SoundJsonDriven>(this, "config/bench/sounds.json");
  };
  sheet.addChild(make<Layout>(sheet.owner()));
}

void sheetErrors(Benchsheet& sheet) {
  std::string st = HelperErrorMessage::genReloadMessage() + "\n\n- Web server: 127.0.0.1\n- Game server: 127.0.0.1";
  // Captures nothing, because it runs both directly and later as a click handler. What it needs is
  // bound with the callback in the order of its parameters. Each call adds another holder, so
  // dialogs opened by clicks also end with the sheet.
  auto fail = [](Benchsheet* sheet, const Ref<IFactorySystemDialog>& factory, const std::string& st) {
    sheet->addChild(make<Holder<IDialogSystem>>(factory->createAndShowError(
        st, "Oops, there was a Problem", [] {}, 300)));
  };
  Ref<IFactorySystemDialog> early = make<FactoryNoGlazeDialog>(nullptr), late = make<FactorySysGlazeDialog>();
  auto button = [&](const char* stName, const Ref<IFactorySystemDialog>& factory, const std::string& stMessage) {
    return sheet.mkButtonText(KstyleGame::SmallPrimary, FS(stName), -1, -1, {&sheet, fail, factory, stMessage});
  };
  // The long message is the short one five times over, to show how a dialog copes with much text.
  sheet.line("early", {button("short", early, st), 30, button("long", early, st + st + st + st + st)});
  sheet.line("in the game", {button("short", late, st), 30, button("long", late, st + st + st + st + st)});
  // Opens one dialog at once, so that it is there without a click, also in a saved picture.
  fail(&sheet, early, st);
}

}  // namespace developer
