/*
 * Shows the open tournaments in tabs, one for each type, and lets the player enter one or go to
 * the results. The constructor waits for the list through awaitList. build then makes a button and
 * a panel for each row of RG_TABS and keeps the pairs in m_rgtab, where the index ties a button to
 * its panel. Switching tabs just changes visibility, as all panels exist from the start. fillTile
 * fills the tiles, and each tile gets a ViewButtonPlay that follows its tournament's state.
 */
#include "features/tournaments/views/DialogChooseTournamentGame.h"

#include <algorithm>

#include "app/model_view/SpriteView.h"
#include "core/display_strings/FString.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/currency/LabelCurrency.h"
#include "display/helper/ImageHelper.h"
#include "display/layout/Put.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "features/tournaments/mavs/MavChooseTournamentGame.h"
#include "platform/glaze/Shapes.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace tournaments {
namespace dialogChooseTournamentGame_cpp {

// Four tabs take 4 * 590 + 3 * 30 = 2450, which fits into the tile width of 2600.
constexpr double WIDTH_TAB_BUTTON = 590, HEIGHT_TAB_BUTTON = 170, DX_TAB_BUTTONS = 30;
// The second background ends at 1990, after the fee column and before the button column at 2110,
// so the button stands outside it.
constexpr double TOURNAMENT_VIEW_WIDTH = 2600, TOURNAMENT_VIEW_HEIGHT = 364, SECOND_BG_WIDTH = 1990;
// The list is 1344 high and a tile 364, so three tiles (1092) fit whole and a fourth is cut.
constexpr double YPOS_DESCRIPTION = 38, YPOS_HEADER = 130, YPOS_LISTBOX = 200, HEIGHT_LISTBOX = 1344;
// These positions count from the left margin. The captions and the cells both add xLeft to them,
// which keeps them aligned.
constexpr double XPOS_GAME_COLUMN = 16, XPOS_SPINS_COLUMN = 770, XPOS_PRIZE_COLUMN = 1065, XPOS_FEE_COLUMN = 1660,
                 XPOS_BUTTON_COLUMN = 2110;
// Goes to mkList as the count of rows to keep. The height of the list comes from HEIGHT_LISTBOX
// instead.
constexpr int32_t N_VISIBLE_PRIZES = 3;

// The order here is the order of the tabs, and the first row is the tab that is open at the start.
// stIcon is the last part of a texture path.
constexpr struct {
  const Ktourneyslots* ktourneyslots;
  const char *stIcon, *stkeyTab, *stkeyText;
} RG_TABS[] = {
    {&Ktourneyslots::Top20Large, "topdog250", "qy.choose.tourny.tab_topdog250", "qy.choose.tourny.text_topdog250"},
    {&Ktourneyslots::Top20Small, "topdog50", "qy.choose.tourny.tab_topdog50", "qy.choose.tourny.text_topdog50"},
    {&Ktourneyslots::HighLowLarge, "highlow250", "qy.choose.tourny.tab_highlow250", "qy.choose.tourny.text_highlow250"},
    {&Ktourneyslots::HighLowSmall, "highlow50", "qy.choose.tourny.tab_highlow50", "qy.choose.tourny.text_highlow50"},
};

constexpr std::pair<const char*, double> kColumns[] = {{"qy.choose.tourny.tournament_game", XPOS_GAME_COLUMN},
                                                       {"qy.choose.tourny.spins", XPOS_SPINS_COLUMN},
                                                       {"qy.choose.tourny.prize_pool", XPOS_PRIZE_COLUMN},
                                                       {"qy.choose.tourny.entry_fee", XPOS_FEE_COLUMN}};

// The pressed state uses the same texture as the selected one, so a tab looks selected as soon as
// it is pressed.
Ref<StyleButton> styleTab() {
  const char* txnameSelected = "shared/ui/buttons/inset_tab/selected";
  BuilderStyleButtonTx tab = StyleButtonTx::build()
                                 .txnameUp("shared/ui/buttons/inset_tab/up")
                                 .txnameOver("shared/ui/buttons/inset_tab/over")
                                 .txnameDown(txnameSelected)
                                 .slice(Slice3(60, 60))
                                 .styleText(KstyleTextDialog::STANDARD_BUTTON_WHITE->clone().centerY().finish())
                                 .duIconSpacing(10)
                                 .marginLeft(30)
                                 .centerY();
  // The selected style starts from a copy of the builder and so keeps the slicing, text, icon
  // spacing and margin. Only up and over need another texture, since down has the selected one
  // already.
  return tab.styleSelected(BuilderStyleButtonTx(tab).txnameUp(txnameSelected).txnameOver(txnameSelected).finish())
      .finish();
}

Ref<StyleButton> styleResults() {
  return buildTextured("shared/ui/buttons/clear/")
      .slice(Slice9(40, 40, 40, 40))
      .margins(50, 30, 50, 30)
      .widthMin(380)
      .styleText(KstyleTextDialog::SMALL_BUTTON_WHITE)
      .centerXY()
      .finish();
}

// The button that enters a tournament. Its text depends on whether the player has entered before. The server may report
// that only after he is back here.
class ViewButtonPlay : public SpriteView {
 public:
  ViewButtonPlay(Autocleaner* owner, StyleButton* style, MavTournamentGame* mav)
      : SpriteView(owner), m_style(style), m_mav(mav) {
    // The last argument makes update run at once. Without that there would be no button until the
    // property changes.
    subscribe(mav->tourney, mav->tourney->prop_fPartialComplete, {this, &ViewButtonPlay::update}, true);
  }

 private:
  void update() {
    // fTourneyDone is tested first, so a finished entry reads as complete even if fPartialComplete
    // is also set.
    FString st = m_mav->fTourneyDone()                ? LS("qy.button.complete")
                 : m_mav->tourney->fPartialComplete() ? LS("qy.button.resume")
                                                      : LS("qy.button.play");
    // The button is replaced as a whole. If the old one stayed, both would lie on the same spot.
    takeAway(m_button);
    m_button =
        Put::at(this, mkButtonText(m_style, st, -1, -1, {m_mav.get(), &MavTournamentGame::command_enterTourney}), {});
    m_button->setEnabled(!m_mav->fTourneyDone());
  }

  const Ref<StyleButton> m_style;
  const Ref<MavTournamentGame> m_mav;
  Ref<Button> m_button;
};

}  // namespace dialogChooseTournamentGame_cpp

DialogChooseTournamentGame::DialogChooseTournamentGame(Autocleaner* owner, MavChooseTournamentGame* mav)
    : DialogTournament(owner, Text::LARGE_DIALOG_WIDTH, Text::LARGE_DIALOG_HEIGHT_SANS_BUTTONS,
                       LS("qy.choose.tourny.title")) {
  // Added before the list is awaited, so the results can be opened while the list is still
  // loading.
  addTopRightDob(mkButtonText(dialogChooseTournamentGame_cpp::styleResults(), LS("qy.choose.tourny.results_button"), -1,
                              -1, {mav, &MavChooseTournamentGame::command_openTournamentResults})
                     .get());
  awaitList(mav, {this, &DialogChooseTournamentGame::build, mav});
}

// Must run once only, because it appends to m_rgtab and takes the tab indexes from its size.
void DialogChooseTournamentGame::build(MavChooseTournamentGame* mav) {
  using namespace dialogChooseTournamentGame_cpp;
  for (auto [ktourneyslots, stIcon, stkeyTab, stkeyText] : RG_TABS) {
    // The size is read before push_back, so it is the index of the tab being made. The third tab
    // gets select(2) and stands at 2 * (590 + 30) = 1240.
    Ref<Button> button =
        mkButtonIconText(styleTab(), text("features/choose_tournament_game/", stIcon), LS(stkeyTab), WIDTH_TAB_BUTTON,
                         HEIGHT_TAB_BUTTON, {this, &DialogChooseTournamentGame::select, m_rgtab.size()});
    Put::at(spriteContent(), button, {double(m_rgtab.size()) * (WIDTH_TAB_BUTTON + DX_TAB_BUTTONS), 0});
    // The panel covers the side margins as well. It is moved left by the margin here, and mkPanel
    // adds the same margin to the positions inside.
    m_rgtab.push_back({button, Put::at(spriteContent(), mkPanel(LS(stkeyText), mav->rgMavTournament(ktourneyslots)),
                                       {-style()->marginLeft(), HEIGHT_TAB_BUTTON})});
  }
  // Until this call no panel has been hidden, and they all lie on top of each other.
  select(0);
}

// Sets the state of all tabs on each call, so the previous selection needn't be remembered. The
// selected tab loses the hand cursor, as a click on it changes nothing.
void DialogChooseTournamentGame::select(std::size_t itabSelected) {
  for (std::size_t itab = 0; itab < m_rgtab.size(); ++itab) {
    m_rgtab[itab].button->setSelected(itab == itabSelected);
    m_rgtab[itab].button->setUseHandCursor(itab != itabSelected);
    m_rgtab[itab].panel->setVisible(itab == itabSelected);
  }
}

// Makes a strip of 200 for the description and the captions, with the list below it. The list's
// background is as high as its tiles but no higher than the list: two tiles give 728, while four
// would give 1456 and are cut to 1344. The length is read once, so the list must be loaded before.
Ref<DisplayObject> DialogChooseTournamentGame::mkPanel(const FString& stText, MvectorOf_RO<MavTournamentGame>* rgmav) {
  using namespace dialogChooseTournamentGame_cpp;
  double xLeft = style()->marginLeft(), width = xLeft + TOURNAMENT_VIEW_WIDTH + style()->marginRight();
  auto panel = make<Container>();
  panel->addChild(mkQuad(width, YPOS_LISTBOX, Text::COLOR_WHITE, Text::TRANSPARENCY_SEMI_LIGHT_BG));
  Put::at(panel, mkLabel(stText, Text::BODY_MEDIUM_WHITE_CENTERED, widthContent()), {xLeft, YPOS_DESCRIPTION});
  for (auto [stkey, x] : kColumns) {
    Put::at(panel, mkLabel(LS(stkey), Text::BODY_MEDIUM_LTGREEN), {xLeft + x, YPOS_HEADER});
  }
  // The background extends below the scroll bar, too.
  Put::at(panel,
          mkQuad(width, std::min(rgmav->length() * TOURNAMENT_VIEW_HEIGHT, HEIGHT_LISTBOX), Text::COLOR_WHITE,
                 Text::TRANSPARENCY_SEMI_LIGHT_BG),
          {0, YPOS_LISTBOX});
  // The tiles are as wide as the whole panel, margins included, so fillTile has to add the left
  // margin itself.
  Put::at(panel, mkList(width, HEIGHT_LISTBOX, N_VISIBLE_PRIZES), {0, YPOS_LISTBOX})
      ->syncSimple<MavTournamentGame>(rgmav, width, TOURNAMENT_VIEW_HEIGHT,
                                      {this, &DialogChooseTournamentGame::fillTile});
  // Without tiles the background has a height of 0, and this text takes the place of the list.
  if (rgmav->length() == 0) {
    panel->addChild(KstyleGame::mkLabelEmpty(this, LS("qy.choose.tourny.none"), width, HEIGHT_LISTBOX));
  }
  return panel;
}

// The parts are made by the row or with it as owner, not with the dialog, so they belong to the
// tile they are shown in.
void DialogChooseTournamentGame::fillTile(SpriteRow* row, MavTournamentGame* mav, double, double height) {
  using namespace dialogChooseTournamentGame_cpp;
  const Tourney& tourney = *mav->tourney;
  double xLeft = style()->marginLeft();
  // The divider lies at the top of the tile, and its height is where the rest begins.
  double yTop = Put::at(row, ImageHelper::buildDivider(row, TOURNAMENT_VIEW_WIDTH), {xLeft, 0})->height();
  Put::at(row, row->mkQuad(SECOND_BG_WIDTH, height - yTop, Text::COLOR_WHITE, Text::TRANSPARENCY_SEMI_LIGHT_BG),
          {xLeft, yTop});

  // Centres a cell in the space below the divider. With a divider of 4 and a tile of 364 the
  // middle is at 184.
  auto put = [&](const auto& dob, double x, double widthMax = -1) {
    return Put::left(row, dob, {xLeft + x, (yTop + height) / 2}, widthMax);
  };
  // A game without a listed logo gets the placeholder.
  put(row->mkImage(txnameLogo(tourney.gameid, "features/choose_tournament_game/game_placeholder"), 600, 300),
      XPOS_GAME_COLUMN);
  // The width limits end a cell before the next column: 770 + 260 = 1030 is before 1065, and 1065
  // + 560 = 1625 is before 1660.
  put(row->mkLabelString(text(tourney.cSpins), Text::INTERACTIVE_TEXT_WHITE), XPOS_SPINS_COLUMN, 260);
  // The prize pool is written as a whole number, while the fee below is abbreviated.
  put(row->mkLabelCoin(tourney.coinPrizePool.toNumber(),
                       Text::BODY_MEDIUM_WHITE->clone().centerY().numformat(Knumformat::Integer).finish()),
      XPOS_PRIZE_COLUMN, 560);
  put(row->mkLabelCoin(tourney.coinEntry.toNumber(), Text::BODY_MEDIUM_WHITE_MONEY_ABBREVIATE), XPOS_FEE_COLUMN, 320);
  put(make<ViewButtonPlay>(row, style()->styleButtonConfirm(), mav), XPOS_BUTTON_COLUMN);
}

}  // namespace tournaments
