#include "shell/daily_coins/views/GiveawayViews.h"

#include <algorithm>

#include "avatar/static_images/SpriteHeadshotSimple.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "platform/dates/LocalTime.h"
#include "services/localization/TimeHelper.h"
#include "shell/daily_coins/mavs/MavDailyCoins.h"
#include "shell/daily_coins/views/ViewSpinnerPanel.h"

namespace shell {

namespace giveawayViews_cpp {

constexpr double PANEL_WIDTH = 2162, PADDING_BETWEEN_TICKET = 20;

// Writes a date such as "Mar 7".
std::string giveMonthAndDay(Date date) {
  platform::LocalTime time = platform::localTime(date.milliseconds);
  return LS("qy.dailycoins.month_and_day", TimeHelper::getShortMonth(time.month), time.day).toString();
}

}  // namespace giveawayViews_cpp

ViewGiveawayPanel::ViewGiveawayPanel(Autocleaner* owner, const GiveawayLine& line) : SpriteView(owner) {
  using namespace giveawayViews_cpp;
  constexpr double kWidthDate = 216;
  Ref<SpriteSlice> background = mkSlice("features/daily_coins/update_grey_box", Slice3(kWidthDate, 36), PANEL_WIDTH);
  Ref<Label> date = mkLabel(FS(giveMonthAndDay(line.date)),
                            KstyleTextDialog::BODY_SMALL_WHITE->clone().centerX().finish(), kWidthDate);
  Ref<DisplayObject> sign = mkImage("features/daily_coins/ticket");
  if (!line.fQualified)
    sign = ViewDailySpinner::makeWoodPiece(this, {sign->width(), sign->height()}, ScoreDistribution::MAX_DAYS);
  Ref<Label> label = mkLabel(LS(line.fWon         ? "qy.dailycoins.you_have_won"
                                : line.fQualified ? "qy.dailycoins.you_have_a_ticket_to"
                                                  : "qy.dailycoins.sign_in_seven_days_gems"),
                             KstyleTextDialog::BODY_MEDIUM_WHITE);
  addChild(background);
  Layr::listH(Krefpt::Left, 0, {date, PADDING_BETWEEN_TICKET, sign, PADDING_BETWEEN_TICKET, label}, this);
  Layr::centerY(background, {date, sign, label});
}

SpritePastWinnersPanel::SpritePastWinnersPanel(Autocleaner* owner, const std::vector<GiveawayWinner>& winners)
    : SpriteView(owner) {
  constexpr double kWidthCell = 351, kLeft = 28;
  addChild(mkSlice("features/daily_coins/past_winners_background", Slice3(44, 44), giveawayViews_cpp::PANEL_WIDTH));
  Ref<Label> title = mkLabel(LS("qy.dailycoins.congrats_to_past_winners"), KstyleTextDialog::BODY_SMALL_WHITE);
  title->setPosition(kLeft + 8, 12);
  addChild(title);
  for (std::size_t i = 0; i < std::min<std::size_t>(winners.size(), 6); ++i) {
    auto head = make<SpriteHeadshotSimple>(this, txman(), winners[i].urlThumbnail, winners[i].imageVersion);
    Ref<Label> name =
        mkLabel(FS(winners[i].name), KstyleTextDialog::BODY_VERY_SMALL_YELLOW_CENTERED->clone().size(45).finish());
    HelperDob::shrinkToFit(name, kWidthCell - 10, name->height());
    double x = kLeft + (i + 0.5) * kWidthCell;
    head->setPosition(x - 53, 80);
    name->setPosition(x - name->width() / 2, 218);
    addChild(head);
    addChild(name);
  }
}

}  // namespace shell
