/*
 * Tells the player that his entry is complete, with the time left, his current rank and two ways
 * to go on. Everything comes from the model at construction, without awaitList and without
 * subscriptions to its properties, so the texts stay as they were when the dialog opened. Each
 * button runs a command of the model and also closes the dialog.
 */
#include "features/tournaments/views/DialogTournamentEntryCompletion.h"

#include "core/display_strings/FString.h"
#include "core/helpers/HelperString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/helper/ImageHelper.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/tournaments/mavs/MavTournamentEntryCompletion.h"
#include "platform/glaze/Shapes.h"

namespace tournaments {
namespace dialogTournamentEntryCompletion_cpp {

// The unit for the gaps in both the texts and the buttons.
constexpr double kSpacing = 40;

}

DialogTournamentEntryCompletion::DialogTournamentEntryCompletion(Autocleaner* owner, MavTournamentEntryCompletion* mav)
    : DialogTournament(owner, Text::MEDIUM_DIALOG_WIDTH, Text::MEDIUM_DIALOG_HEIGHT_SANS_BUTTONS,
                       LS("qy.tournycomplete.name_title", mav->stGameName)) {
  buildTexts(*mav);
  buildButtons(mav);
}

// The labels are made before anything is placed, since the band and the layout depend on their
// measured heights.
void DialogTournamentEntryCompletion::buildTexts(const MavTournamentEntryCompletion& mav) {
  using namespace dialogTournamentEntryCompletion_cpp;
  double width = widthContent();
  Ref<Label> heading = mkLabel(LS("qy.tournycomplete.your_entry_complete"), Text::DIALOG_HEADER_WHITE_CENTERED, width),
             time = mkLabel(mav.fOver()
                                ? LS("qy.tournycomplete.over")
                                : LS("qy.tournycomplete.time_remaining", HelperString::trim(mav.stTimeRemaining())),
                            Text::BODY_LARGE_WHITE_ALPHA_CENTERED, width),
             rank = mkLabel(LS("qy.tournycomplete.your_current_rank_is", mav.rank, mav.totalPlayers),
                            Text::INTERACTIVE_TEXT_YELLOW, width),
             note = mkLabel(LS("qy.tournycomplete.once_all_have"), Text::BODY_LARGE_WHITE_ALPHA, width);
  // Leaves kSpacing above and below the time: a label 90 high gives a band of 170.
  Ref<DisplayObject> band =
      mkQuad(width, time->height() + 2 * kSpacing, Text::COLOR_BLACK, Text::TRANSPARENCY_SEMI_LIGHT_BG);

  spriteContent()->addChild(ImageHelper::buildDivider(this, width));
  // Starts at 40 and puts the numbers between the objects as gaps: 40 below the heading, 120 below
  // the band and 40 below the rank.
  Layr::listV(Krefpt::Top, kSpacing, {heading, kSpacing, band, 3 * kSpacing, rank, kSpacing, note}, spriteContent());
  // The time isn't in the list above because it shares the band's place. It comes after the band
  // so that it lies over it.
  Layr::centerY(band, time, spriteContent());
  // A rank of 0 or less isn't shown. The label is hidden and not left out, so the note below keeps
  // its position.
  rank->setVisible(mav.rank > 0);
}

void DialogTournamentEntryCompletion::buildButtons(MavTournamentEntryCompletion* mav) {
  using namespace dialogTournamentEntryCompletion_cpp;
  Ref<Button> rankings = mkButtonText(style()->styleButtonCancel(), LS("qy.tournycomplete.rankings_btn"), -1, -1,
                                      {mav, &MavTournamentEntryCompletion::command_openResults}),
              more = mkButtonText(style()->styleButtonConfirm(), LS("qy.tournycomplete.more_tournaments"), -1, -1,
                                  {mav, &MavTournamentEntryCompletion::command_openMoreTournaments});
  // The commands are bound to the buttons already, and closing is added as a second reaction to
  // the click.
  for (Button* button : {rankings, more}) {
    subscribeTrig(button, button->trig_clicked, {this, &DialogTournamentEntryCompletion::close});
  }
  buttonEnter = more;
  // Sets the row against the right edge of the content, with the confirming button outermost.
  Layr::listH(Krefpt::Right, widthContent(), {rankings, kSpacing, more}, spriteContent());
  Layr::alignY(Krefpt::Bottom, heightContent(), {rankings, more});
  // Has to follow alignY, as it reads the button's final y. With the button at 900 the line is at
  // 860.
  Put::left(spriteContent(), ImageHelper::buildDivider(this, widthContent()), {0, more->y() - kSpacing});
}

}  // namespace tournaments
