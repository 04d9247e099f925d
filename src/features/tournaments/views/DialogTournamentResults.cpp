/*
 * Lists the player's tournament entries as a table and celebrates the coins won since his last
 * look. The constructor waits for the model through awaitList, and build then makes the header,
 * the list and, if there are new winnings, the sign above them. fillResult turns one
 * MavTournamentDisplay into a row. The header and the rows use the same column positions, so a
 * column is moved by changing its constant alone.
 */
#include "features/tournaments/views/DialogTournamentResults.h"

#include "core/display_strings/FString.h"
#include "display/currency/LabelCurrency.h"
#include "display/dialogs/HelperFitToList.h"
#include "display/helper/ImageHelper.h"
#include "display/layout/Put.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/tournaments/mavs/MavTournamentResults.h"
#include "gamekit/effects/Celebration.h"
#include "platform/glaze/Shapes.h"

namespace tournaments {
namespace dialogTournamentResults_cpp {

// A row is 155 high plus 8 for the divider. Nine of them make a list of 9 * 163 = 1467.
constexpr double WIDTH = 2600, HEIGHT = 155, HEIGHT_INCLUDING_DIVIDER = 163;
constexpr int32_t N_VISIBLE_DISPLAYS = 9;
constexpr double XPOS_DATE_COLUMN = 32, XPOS_TOURNAMENT_COLUMN = 470, XPOS_TYPE_COLUMN = 1105, XPOS_RANK_COLUMN = 1600,
                 XPOS_WINNINGS_COLUMN = 2150;

constexpr std::pair<const char*, double> kHeaders[] = {{"qy.tournyresults.date", XPOS_DATE_COLUMN},
                                                       {"qy.tournyresults.tournament", XPOS_TOURNAMENT_COLUMN},
                                                       {"qy.tournyresults.type", XPOS_TYPE_COLUMN},
                                                       {"qy.tournyresults.rank", XPOS_RANK_COLUMN},
                                                       {"qy.tournyresults.winnings", XPOS_WINNINGS_COLUMN}};

// Relies on the model's rule that just one of stRank and stRankPlace is filled.
void fillResult(SpriteRow* row, MavTournamentDisplay* mav, double, double height) {
  using Text = KstyleTextDialog;
  // A cell may reach to 20 before the next column: the date gets 470 - 32 - 20 = 418. The last
  // column has no neighbour and passes WIDTH instead, which gives 2600 - 2150 - 20 = 430.
  auto put = [&](const auto& dob, double x, double xNext) { Put::left(row, dob, {x, height / 2}, xNext - x - 20); };
  put(row->mkLabelString(mav->stDate, Text::BODY_MEDIUM_WHITE_ALPHA), XPOS_DATE_COLUMN, XPOS_TOURNAMENT_COLUMN);
  put(row->mkLabel(mav->stTournament, Text::BODY_MEDIUM_WHITE), XPOS_TOURNAMENT_COLUMN, XPOS_TYPE_COLUMN);
  put(row->mkLabelString(mav->stType, Text::BODY_MEDIUM_WHITE_ALPHA), XPOS_TYPE_COLUMN, XPOS_RANK_COLUMN);
  put(mav->stRankPlace ? row->mkLabel(mav->stRankPlace, Text::BODY_MEDIUM_WHITE_ALPHA)
                       : row->mkLabel(mav->stRank, Text::BODY_MEDIUM_YELLOW),
      XPOS_RANK_COLUMN, XPOS_WINNINGS_COLUMN);
  // A final place without a prize has a text here, one with a prize has coins. An entry that is
  // still open, ran out of time or was refunded has neither, and its cell stays empty.
  if (mav->stWinnings) {
    put(row->mkLabel(mav->stWinnings, Text::BODY_MEDIUM_WHITE), XPOS_WINNINGS_COLUMN, WIDTH);
  } else if (mav->dWinnings) {
    put(row->mkLabelCoin(mav->dWinnings, Text::BODY_MEDIUM_YELLOW_MONEY_ABBREVIATE), XPOS_WINNINGS_COLUMN, WIDTH);
  }
  // The divider lies inside the row's 163, below the 155 of the content, so the list needs no
  // spacing.
  Put::at(row, ImageHelper::buildDivider(row, WIDTH), {0, HEIGHT});
}

}  // namespace dialogTournamentResults_cpp

DialogTournamentResults::DialogTournamentResults(Autocleaner* owner, MavTournamentResults* mav)
    : DialogTournament(owner, Text::LARGE_DIALOG_WIDTH, Text::LARGE_DIALOG_HEIGHT_SANS_BUTTONS,
                       LS("qy.tournyresults.title")) {
  awaitList(mav, {this, &DialogTournamentResults::build, mav});
}

void DialogTournamentResults::build(MavTournamentResults* mav) {
  using namespace dialogTournamentResults_cpp;
  Container* content = spriteContent();
  // The list is wider than its rows by the right margin, while the rows and the header both keep
  // WIDTH.
  double width = WIDTH + style()->marginRight(), heightList = HEIGHT_INCLUDING_DIVIDER * N_VISIBLE_DISPLAYS;
  content->addChild(mkQuad(WIDTH, HEIGHT_INCLUDING_DIVIDER, Text::COLOR_BLACK, 0.065));
  for (auto [stkey, x] : kHeaders) {
    Put::left(content, mkLabel(LS(stkey), Text::INTERACTIVE_TEXT_LTGREEN), {x, HEIGHT_INCLUDING_DIVIDER / 2});
  }
  Ref<ListboxLazy> listbox = mkList(width, heightList, N_VISIBLE_DISPLAYS);
  listbox->syncSimple<MavTournamentDisplay>(mav->rgMavPlayerDisplay(), WIDTH, HEIGHT_INCLUDING_DIVIDER, &fillResult);
  Put::at(content, listbox, {0, HEIGHT_INCLUDING_DIVIDER});
  // Gets the height of three rows, 3 * 163 = 489.
  make<HelperFitToList>(this, listbox, 3 * HEIGHT_INCLUDING_DIVIDER);
  if (mav->rgMavPlayerDisplay()->length() == 0) {
    content->addChild(KstyleGame::mkLabelEmpty(this, LS("qy.tournyresults.none"), WIDTH, heightContent()));
  }
  // The model has already stored the new date when it becomes ready, so wins counted now aren't
  // counted again by the next request.
  if (mav->coinNewlyWon() > 0) {
    using gamekit::Celebration;
    constexpr Celebration::Size kSize = Celebration::Size::Big;
    auto sign = make<Celebration>(this, kSize, LS("qy.tournyresults.won"), mav->coinNewlyWon(), Celebration::Options());
    // Added last, so that it lies over the list.
    Put::at(content, sign, {widthContent() / 2, heightContent() / 2});
    // Uses the same kSize as the sign, because the time it is shown depends on the size.
    sign->fadeOutAfter(Celebration::dtickShown(kSize));
  }
}

}  // namespace tournaments
