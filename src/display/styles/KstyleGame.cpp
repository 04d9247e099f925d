/*
 * Defines the shared styles for buttons, texts, inputs and lists, and builds ready-made panels,
 * cards, spinners and labels. Each style is a row that holds a function to build it; many take
 * their style from `KstyleDialog::Standard`, so they follow the dialogs, and the rest come from
 * the helpers at the top. The `mk` functions build their objects through the sprite that is passed
 * in, and leave adding the result to a parent to the caller.
 */
#include "display/styles/KstyleGame.h"

#include <cmath>

#include "display/dialogs/StyleDialog.h"
#include "display/dropdowns/StyleDropdown.h"
#include "display/layout/HelperDob.h"
#include "display/lazy_list/StyleListbox.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_entry/StyleTextinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace display {

// The names are joined without a separator, so `txnameStart` has to bring its own final slash. The
// builder is returned unfinished, for the caller to add a slice, text style or margins.
BuilderStyleButtonTx buildTextured(const std::string& txnameStart) {
  return StyleButtonTx::build()
      .txnameUp(txnameStart + "up")
      .txnameOver(txnameStart + "over")
      .txnameDown(txnameStart + "down");
}

namespace kstyleGame_cpp {

// The slice's scale of 0.75 draws the 40 wide corners at 30, so at the minimum height of 100 there
// are still 40 left between them.
Ref<StyleButton> small(const char* txnameStart) {
  return buildTextured(txnameStart)
      .slice(Slice9(40, 40, 40, 40, 0.75))
      .styleText(KstyleText::SmallButton->clone().size(44).centerXY().numformat(Knumformat::Integer).finish())
      .margins(36, 10, 36, 10)
      .widthMin(220)
      .heightMin(100)
      .heightDefault(100)
      .duIconSpacing(10)
      .centerXY()
      .finish();
}

// The two ends of 60 keep their width and just the middle stretches sideways; a tab narrower than
// 120 would squeeze its ends.
Ref<StyleButton> tab() {
  BuilderStyleButtonTx tab = StyleButtonTx::build()
                                 .slice(Slice3(60, 60))
                                 .styleText(KstyleText::SmallButton->clone().centerXY().finish())
                                 .margins(60, 10, 60, 10)
                                 .heightMin(120)
                                 .duIconSpacing(10)
                                 .centerXY();
  // Finished before the over texture and `styleSelected` are set, so the selected look has
  // neither. The up texture is then set again for the ordinary look.
  Ref<StyleButton> styleSelected = tab.txnameUp("shared/ui/buttons/inset_tab/selected").finish();
  return tab.txnameUp("shared/ui/buttons/inset_tab/up")
      .txnameOver("shared/ui/buttons/inset_tab/over")
      .styleSelected(styleSelected)
      .finish();
}

Ref<StyleButton> tile() {
  BuilderStyleButtonTx tile = buildTextured("shared/ui/buttons/panel/")
                                  .slice(Slice9(40, 40, 40, 40))
                                  .styleText(KstyleText::SmallButton->clone().centerXY().finish())
                                  .centerXY();
  const char* txnameSelected = "shared/ui/buttons/panel/down";
  // The selected look is made on a copy of the builder, so its texture names don't end up in
  // `tile`. As the down texture is the same one, a selected tile looks alike in all three states.
  return tile.styleSelected(BuilderStyleButtonTx(tile).txnameUp(txnameSelected).txnameOver(txnameSelected).finish())
      .finish();
}

Ref<StyleButton> link() {
  return StyleButtonColors::build()
      .alphaUp(0)
      .alphaOver(0.1)
      .alphaDisabled(0)
      .styleText(KstyleText::SmallButton->clone().color(KstyleTextDialog::COLOR_GOLD).centerXY().finish())
      .margins(20, 14, 20, 14)
      .centerXY()
      .finish();
}

// An image that steps through its textures in a loop, driven by elapsed time and not by the number
// of frames, so its speed doesn't depend on the frame rate.
class ImageSpinner : public glaze::Image {
 public:
  // The list must not be empty. The base class is initialised first, so `front()` is read before
  // the list is moved away.
  explicit ImageSpinner(std::vector<Ref<glaze::Texture>> rgtexture)
      : Image(rgtexture.front()), m_rgtexture(std::move(rgtexture)) {
    onEnterFrame({this, &ImageSpinner::turn});
  }

 private:
  void turn(double dsecond) {
    // `fmod` keeps the value below 1, so the index below stays within the list. With 8 textures,
    // 0.9 plus 0.1 * 1.5 gives 1.05, which wraps to 0.05 and texture 0; 0.5 gives texture 4.
    m_pctTurn = std::fmod(m_pctTurn + dsecond * 1.5, 1);
    setTexture(m_rgtexture[std::size_t(m_pctTurn * double(m_rgtexture.size()))]);
  }

  const std::vector<Ref<glaze::Texture>> m_rgtexture;
  // The part of the turn that is done, from 0 to just under 1, not a percentage up to 100.
  double m_pctTurn = 0;
};

}  // namespace kstyleGame_cpp

// `constinit` makes the compiler refuse a row that needs code to run at startup, so other static
// objects can refer to rows in any order. The variadic parameter lets an expression contain
// commas.
#define ROW(Style, name, ...)                        \
  constinit const StyleRow<Style> KstyleGame::name { \
    []() -> Ref<Style> { return __VA_ARGS__; }       \
  }

ROW(StyleText, Subheader, KstyleText::DialogSubheader->clone().color(KstyleTextDialog::COLOR_GOLD).finish());
ROW(StyleText, Note, KstyleText::BodySmall->clone().alpha(KstyleTextDialog::TRANSPARENCY_TEXT).finish());

ROW(StyleButton, Primary, KstyleDialog::Standard->styleButtonConfirm());
ROW(StyleButton, Secondary, KstyleDialog::Standard->styleButtonCancel());
ROW(StyleButton, Buy, KstyleDialog::Standard->styleButtonBuy());
ROW(StyleButton, Clear, KstyleDialog::Standard->styleButtonClear());
// The small buttons differ just in the folder of their textures.
ROW(StyleButton, SmallPrimary, kstyleGame_cpp::small("shared/ui/buttons/primary/"));
ROW(StyleButton, SmallSecondary, kstyleGame_cpp::small("shared/ui/buttons/secondary/"));
ROW(StyleButton, SmallBuy, kstyleGame_cpp::small("shared/ui/buttons/buy/"));
ROW(StyleButton, SmallClear, kstyleGame_cpp::small("shared/ui/buttons/clear/"));
ROW(StyleButton, Close, KstyleDialog::Standard->styleButtonClose());
ROW(StyleButton, Help, KstyleDialog::Standard->styleButtonHelp());
ROW(StyleButton, Back, KstyleDialog::Standard->styleButtonBack());
// Both arrows use the same textures; this one mirrors them.
ROW(StyleButton, ArrowLeft, buildTextured("shared/ui/buttons/arrow/").fFlipHorizontal(true).finish());
ROW(StyleButton, ArrowRight, buildTextured("shared/ui/buttons/arrow/").finish());
ROW(StyleButton, Tab, kstyleGame_cpp::tab());
ROW(StyleButton, Tile, kstyleGame_cpp::tile());
ROW(StyleButton, Link, kstyleGame_cpp::link());

ROW(StyleTextinput, Textinput, KstyleDialog::Standard->styleTextinput());
ROW(StyleTextinput, TextinputMultiline, KstyleDialog::Standard->styleTextinputMultiline());
ROW(StyleTextinput, TextinputReadonly, KstyleDialog::Standard->styleTextinputReadonly());
ROW(StyleDropdown, Dropdown, KstyleDialog::Standard->styleDropdown());
ROW(StyleDropdown, DropdownUp, KstyleDialog::Standard->styleDropdownUp());
ROW(StyleScrollbar, Scrollbar, KstyleDialog::Standard->styleScrollbar());
// The initialiser of a static member is in the scope of its class, so `Scrollbar` here is the row
// above.
ROW(StyleListbox, Listbox,
    StyleListbox::build().alphaBackground(0).duMainSpacing(16).styleScrollbar(Scrollbar).finish());

#undef ROW

// Corners are 40 wide, so a panel of 800 by 600 stretches a middle of 720 by 520. Below 80 in
// either direction the corners shrink.
Ref<DisplayObject> KstyleGame::mkPanel(SpriteXAbstract* sprite, double width, double height) {
  return sprite->mkSlice("shared/ui/dialogs/standard/background", Slice9(40, 40, 40, 40), width, height);
}

Ref<DisplayObject> KstyleGame::mkSection(SpriteXAbstract* sprite, double width, double height) {
  return sprite->mkSlice("shared/ui/dialogs/standard/section", Slice9(35, 35, 35, 35), width, height);
}

// Has the same texture and margins as `Tile` in its up state, so cards and tiles match.
Ref<DisplayObject> KstyleGame::mkCard(SpriteXAbstract* sprite, double width, double height) {
  return sprite->mkSlice("shared/ui/buttons/panel/up", Slice9(40, 40, 40, 40), width, height);
}

Ref<DisplayObject> KstyleGame::mkSpinner(SpriteXAbstract* sprite, double width, double height, const FString& st) {
  std::vector<Ref<glaze::Texture>> rgtexture;
  for (int i = 1; i <= 8; ++i) rgtexture.push_back(sprite->mkTexture(text("shared/loading/spinning_coin_0", i)));
  auto coin = make<kstyleGame_cpp::ImageSpinner>(std::move(rgtexture));
  // Has to come before the layout below, which places the coin by its size.
  HelperDob::shrinkToFit(coin, width, height);
  Ref<Label> label = st ? sprite->mkLabel(st, KstyleText::BodyMedium) : nullptr;

  Ref<Container> area = make<Container>();
  // Gives the area its full size, which the coin and the label alone would not fill.
  area->addChild(sprite->mkQuad(width, height, 0, 0));
  area->setTouchable(false);
  // Without a text the label is null and the gap 0, so the coin alone is centred.
  Layr::listV(Krefpt::Center, height / 2, {coin, label ? 20 : 0, label}, area);
  Layr::alignX(Krefpt::Center, width / 2, {coin, label});
  return area;
}

Ref<Label> KstyleGame::mkLabelEmpty(SpriteXAbstract* sprite, const FString& st, double width, double height) {
  // Works on a clone, so that the larger size doesn't change `Note` itself. The label gets the
  // whole area and centres its text in it.
  Ref<Label> label = sprite->mkLabel(st, Note->clone().size(50).centerXY().finish(), width, height);
  label->setTouchable(false);
  return label;
}

}  // namespace display
