/*
 * Shows the party themes as tiles in up to two rows and sends the player's choice to the model.
 * The constructor builds the tiles once; they are not rebuilt after a change, as the dialog then
 * closes through trig_changed. Everything the player can choose sits in m_choices, so showState
 * can hide or block it as a whole while the model loads or a change is under way. An error is
 * shown as a notice.
 */
#include "features/party_theme_selector/DialogPartyThemeSelector.h"

#include "app/model_view/bindDialog.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/HelperDob.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/party_theme_selector/MavPartyThemeSelector.h"

namespace party_theme_selector {

namespace dialogPartyThemeSelector_cpp {

constexpr double kWidthContent = 530, kHeightContent = 620, kMargin = 40, kGap = 40, kYTiles = 140;
// The margin is added on both sides: a tile measures 610 by 700, and with the gap the next one
// starts 650 further right or 740 further down.
constexpr double kWidthTile = kWidthContent + 2 * kMargin, kHeightTile = kHeightContent + 2 * kMargin;
constexpr double kSizeIcon = 475, kSizeShadow = 500, kYName = 555;

Ref<StyleButton> styleTile() {
  const std::string txnameSelected = "condo/theme_selector/frames/selected_state";
  // One builder makes both styles. The selected one must be finished before the picture is
  // replaced, as the normal style refers to it.
  auto builder = StyleButtonTx::build().txnameUp(txnameSelected).slice(Slice9(48, 48, 48, 48)).centerXY();
  Ref<StyleButton> styleSelected = builder.finish();
  return builder.txnameUp("condo/theme_selector/frames/unselected_state")
      .txnameOver(txnameSelected)
      .styleSelected(styleSelected)
      .finish();
}

}  // namespace dialogPartyThemeSelector_cpp

DialogPartyThemeSelector::DialogPartyThemeSelector(Autocleaner* owner, MavPartyThemeSelector* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, KstyleTextDialog::LARGE_DIALOG_WIDTH,
                 KstyleTextDialog::LARGE_DIALOG_HEIGHT_SANS_BUTTONS, LS("qy.partyselect.party_themes"), false),
      m_mav(mav) {
  using namespace dialogPartyThemeSelector_cpp;
  Ref<ButtonText> reset = mkButtonText(style()->styleButtonCancel(), LS("qy.partyselect.reset_room"), -1, -1,
                                       {mav, &MavPartyThemeSelector::command_resetPartyTheme});
  // The width follows from the text, so the button can be aligned to the right only once it is
  // made.
  reset->setPosition(widthContent() - reset->width(), -40);
  m_choices->addChild(reset);
  m_choices->addChild(mkLabel(LS("qy.partyselect.upgrade_room_for_any_occasion"), KstyleTextDialog::BODY_LARGE_WHITE));

  // Rounds up, so the first row gets the odd tile: 5 themes give rows of 3 and 2. Without themes
  // this is 0, but then the loop does not divide by it.
  int32_t ctileInRow = int32_t(mav->rgkpartyset.size() + 1) / 2;
  for (int32_t itile = 0; const Kpartyset* kpartyset : mav->rgkpartyset) {
    Ref<Container> tile = mkTile(kpartyset);
    // With 3 tiles in a row, tile 4 has column 1 and row 1, so it goes to x 650 and y 140 + 740 =
    // 880.
    tile->setPosition(itile % ctileInRow * (kWidthTile + kGap), kYTiles + itile / ctileInRow * (kHeightTile + kGap));
    m_choices->addChild(tile);
    ++itile;
  }
  spriteContent()->addChild(m_choices);

  subscribe(mav, mav->prop_fReady, {this, &DialogPartyThemeSelector::showState}, true);
  subscribe(mav, mav->prop_fChanging, {this, &DialogPartyThemeSelector::showState});
  bindNotice(this, mav, mav->prop_stError, mav->stError(), LS("qy.oops"));
  subscribeTrig(mav, mav->trig_changed, {this, &DialogPartyThemeSelector::close});
}

// The current theme is tested first, so it shows no lock even if its level is not reached. It
// looks selected and ignores clicks, as choosing it again would change nothing.
Ref<Container> DialogPartyThemeSelector::mkTile(const Kpartyset* kpartyset) {
  using namespace dialogPartyThemeSelector_cpp;
  bool fCurrent = kpartyset == m_mav->partyset();
  Ref<Button> button = mkButton(styleTile(), mkTileContent(kpartyset, fCurrent).get(), kWidthTile, kHeightTile,
                                {m_mav.get(), &MavPartyThemeSelector::command_changePartyTheme, kpartyset});
  auto tile = make<Container>();
  tile->addChild(button);
  if (fCurrent) {
    button->setSelected(true);
    button->setTouchable(false);
  } else if (m_mav->fLocked(kpartyset)) {
    button->setEnabled(false);
    button->setAlpha(0.15);
    // Added to the tile and not to the button, or the lock would fade with it to 0.15.
    addLock(tile, kpartyset->levelUnlocked);
  } else {
    // The pressed look needs content of its own, since an object can have only one parent.
    button->setContentForState(Kbuttonstate::Down, false, mkTileContent(kpartyset, true).get());
  }
  return tile;
}

Ref<Container> DialogPartyThemeSelector::mkTileContent(const Kpartyset* kpartyset, bool fPressed) {
  using namespace dialogPartyThemeSelector_cpp;
  auto content = make<Container>();
  auto add = [&](const Ref<DisplayObject>& dob, double x, double y) { dob->setPosition(x, y), content->addChild(dob); };
  // An invisible quad gives both looks the same size, so the button centres them alike, whatever
  // the size of the picture and the name.
  add(mkQuad(kWidthContent, kHeightContent, 0, 0), 0, 0);
  if (!fPressed)
    add(mkSlice("condo/theme_selector/frames/thumbnail_shadow", Slice9(44, 44, 44, 44), kSizeShadow, kSizeShadow), 12.5,
        25);
  // At 25 the picture is centred across the shadow: 25 + 475 / 2 and 12.5 + 500 / 2 are both
  // 262.5. When pressed, the shadow is gone and the picture moves by 3 to the right and down.
  double inset = fPressed ? 28 : 25;
  add(mkImage(std::string(kpartyset->txname), kSizeIcon, kSizeIcon), inset, inset);
  const auto& styleName = fPressed ? KstyleTextDialog::STANDARD_BUTTON_BLACK : KstyleTextDialog::STANDARD_BUTTON_WHITE;
  Ref<Label> name = mkLabel(LS(kpartyset->name), styleName);
  // The box reaches from y 540 to 635, thus 15 beyond the content, and a long name is fitted into
  // it.
  HelperDob::addFitted(content, name, {12.5, kYName - 15, kSizeShadow, kHeightContent - kYName + 30});
  return content;
}

void DialogPartyThemeSelector::addLock(Container* tile, int32_t level) {
  using namespace dialogPartyThemeSelector_cpp;
  Rglayp column{mkImage("shared/icons/lock"),
                mkLabel(LS("qy.partyselect.unlocked_at"), KstyleTextDialog::STANDARD_BUTTON_WHITE),
                mkLabelNumber(level, KstyleTextDialog::STANDARD_BUTTON_WHITE)};
  // The column is centred 20 above the middle of the tile, at y 330.
  Layr::listV(Krefpt::Center, kHeightTile / 2 - 20, column, tile);
  Layr::centerX(kWidthTile / 2, column);
}

// While loading, the choices are hidden; during a change they stay visible but cannot be touched.
// The old spinner is taken away first, so that two calls in a busy state do not leave two of them.
void DialogPartyThemeSelector::showState() {
  bool fBusy = !m_mav->fReady() || m_mav->fChanging();
  m_choices->setVisible(m_mav->fReady());
  m_choices->setTouchable(!fBusy);
  takeAway(m_spinner);
  if (fBusy) spriteContent()->addChild(m_spinner = KstyleGame::mkSpinner(this, widthContent(), heightContent()));
}

}  // namespace party_theme_selector
