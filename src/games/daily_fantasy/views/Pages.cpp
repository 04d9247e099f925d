/*
 * Builds the contents of dialogs as columns of labels and lines with coins. The functions make
 * their labels through the dialog that is passed in and return finished pages for the caller to
 * show. The strategy list is a view of its own: it makes checkboxes behave like radio buttons and
 * remembers the index of the selected one, which its owner reads with ichecked().
 */
#include "games/daily_fantasy/views/Pages.h"

#include "core/helpers/HelperNumber.h"
#include "display/checkboxes/Checkbox.h"
#include "games/daily_fantasy/server/SreqDailyFantasy.h"

namespace daily_fantasy {

namespace pages_cpp {

constexpr double kWidthHelp = 1900;

// Stacks the objects from y = 0 downwards in a new container. Numbers in the list are the gaps
// between them.
Ref<DisplayObject> column(const Rglayp& rglayp) {
  auto page = make<Container>();
  Layr::listV(Krefpt::Top, 0, rglayp, page);
  return page;
}

Ref<DisplayObject> block(SpriteXAbstract& dialog, const FString& stHeading, const FString& stBody) {
  // The style is cloned before its size is changed, so other users of the shared style keep
  // theirs. Only the body is wrapped to the width of the help; the heading stays on one line.
  Ref<StyleText> styleBody = wrapped(KStyleTextDFS::LabelSmall, kWhite)->clone().size(50).finish();
  return column({dialog.mkLabel(stHeading, tinted(KStyleTextDFS::LabelLargeBold, kYellow)), 20,
                 dialog.mkLabel(stBody, styleBody, kWidthHelp)});
}

FString coins(double coin) {
  return FS(HelperNumber::format(coin));
}

}  // namespace pages_cpp

// Each branch gives at least one page, which the welcome text further down relies on. Baseball has
// two pages, football five and other sports one.
std::vector<Ref<DisplayObject>> mkPagesOfHelp(SpriteXAbstract& dialog, const KSport* ksport) {
  using namespace pages_cpp;
  std::vector<Ref<DisplayObject>> rgpage;
  if (ksport == KSport::ProBaseball) {
    // The hitters' block is made first because it becomes part of a larger column, with the suffix
    // below it on the second page.
    auto hitters =
        block(dialog, DFSCommon::st("mainview.scoring_hitter"), DFSCommon::st("sportsmanager.mlb_hitter_rules"));
    auto suffix = dialog.mkLabel(DFSCommon::st("sportsmanager.mlb_help_suffix"),
                                 wrapped(KStyleTextDFS::LabelMedium, kWhite), kWidthHelp);
    rgpage = {
        block(dialog, DFSCommon::st("mainview.scoring_pitcher"), DFSCommon::st("sportsmanager.mlb_pitcher_rules")),
        column({hitters, 50, suffix})};
  } else if (ksport == KSport::ProFootball) {
    rgpage = {
        block(dialog, DFSCommon::st("mainview.scoring_nfl_player"), DFSCommon::st("sportsmanager.nfl_player_rules")),
        block(dialog, DFSCommon::st("mainview.scoring_nfl_dst"), DFSCommon::st("sportsmanager.nfl_dst_rules"))};
    // The number is appended to both keys, so the first round reads mainview.stats1 and
    // sportsmanager.nfl_stats1.
    for (int n = 1; n <= 3; ++n) {
      rgpage.push_back(
          block(dialog, DFSCommon::st(text("mainview.stats", n)), DFSCommon::st(text("sportsmanager.nfl_stats", n))));
    }
  } else {
    // A sport other than basketball gets the general heading with an empty body, so there is still
    // a page to put the welcome text on.
    rgpage = {block(dialog, DFSCommon::st("mainview.scoring"),
                    ksport == KSport::ProBasketball ? DFSCommon::st("sportsmanager.nba_rules") : FString::Empty)};
  }
  auto welcome = block(dialog, DFSCommon::st("mainview.welcome", "Corbane Daily Fantasy"),
                       DFSCommon::st("mainview.help_prefix.2"));
  // The old first page becomes the lower part of a new one. The column is built before the
  // assignment replaces the entry, so the old page is still there to be used.
  rgpage[0] = column({welcome, 40, rgpage[0]});
  return rgpage;
}

// A page with a row for each amount. The coins of all rows are aligned.
Ref<DisplayObject> mkPageOfWinnings(SpriteXAbstract& dialog, const Winnings& winnings) {
  Rglayp rows;
  std::vector<Ref<Container>> rgline;
  // Each line is kept twice: in rows for the vertical layout, and in rgline for the alignment at
  // the end.
  auto addRow = [&](const Ref<StyleText>& style, const FString& st, double coin) {
    rgline.push_back(mkLineWithCoins(dialog, style, {st, {}, pages_cpp::coins(coin)}));
    rows.insert(rows.end(), {rgline.back(), 20});
  };
  Ref<StyleText> style = tinted(KStyleTextDFS::LabelLarge, kWhite);
  // A player who has only lost gets this row too, with a count of 0 won. The second number is that
  // of all decided entries: 3 won and 2 lost give 3 and 5. The sum is made in 64 bits because two
  // large counts could overflow 32.
  if (winnings.cWon > 0 || winnings.cLost > 0) {
    addRow(style, DFSCommon::st("eventview.won_plural", winnings.cWon, int64_t(winnings.cWon) + winnings.cLost),
           winnings.coinWon);
  }
  if (winnings.cRefunded > 0) {
    addRow(style,
           winnings.cRefunded == 1 ? DFSCommon::st("eventview.refunded_singular", winnings.cRefunded)
                                   : DFSCommon::st("eventview.refunded_plural", winnings.cRefunded),
           winnings.coinRefunded);
  }
  rows.push_back(40);
  // The total is shown even when neither row above applies.
  addRow(tinted(KStyleTextDFS::LabelLargeBold, kYellow), DFSCommon::st("eventview.total_winnings"),
         winnings.coinTotal());

  // The first child of a line is its text. Each line is moved right by what its text lacks to the
  // widest one: with texts 500 and 300 wide, the lines move by 0 and 200, and what follows the
  // text starts at the same x in both.
  double widthTexts = 0;
  for (Container* line : rgline) widthTexts = std::max(widthTexts, line->childAt(0)->width());
  for (Container* line : rgline) line->setX(widthTexts - line->childAt(0)->width());
  return pages_cpp::column(rows);
}

Ref<DisplayObject> mkPageOfMissingCoins(SpriteXAbstract& dialog, double coinBalance, double coinNeeded) {
  Ref<StyleText> style = tinted(KStyleTextDFS::LabelSmall, kWhite);
  // The balance ends its sentence, so the full stop is joined to the number here. The needed
  // amount is put into a translated text instead.
  FString stBalance = FS(HelperNumber::format(coinBalance) + '.');
  FString stNeeded = DFSCommon::st("mainview.coins_to_enter", pages_cpp::coins(coinNeeded));
  return pages_cpp::column({mkLineWithCoins(dialog, style, {DFSCommon::st("mainview.not_enough_coins"), {}, stBalance}),
                            10,
                            mkLineWithCoins(dialog, style, {DFSCommon::st("mainview.need_at_least"), {}, stNeeded})});
}

Ref<DisplayObject> mkPageOfEntry(SpriteXAbstract& dialog, const DailyFantasyEvent& event) {
  Ref<StyleText> style = tinted(KStyleTextDFS::LabelSmall, kWhite);
  FString stWhat = DFSCommon::st("lineupeditor.submit_confirm_suffix", pages_cpp::coins(event.coinEntryFee.toNumber()),
                                 event.kEventType->toFString());
  FString stWhen =
      DFSCommon::st("lineupeditor.submit_confirm_second_line", SportsCommon::formatTime(event.dateEventStartTimeUTC),
                    SportsCommon::formatDateLongForm(event.dateEventStartTimeUTC));
  auto first = mkLineWithCoins(dialog, style, {DFSCommon::st("lineupeditor.submit_confirm_prefix"), {}, stWhat});
  // The description is wrapped to the width of the first line, so that line has to exist before
  // this label is made.
  auto description = dialog.mkLabel(FS(text('(', event.kEventType->stDescription().toString(), ')')),
                                    wrapped(style, kWhite), first->width());
  return pages_cpp::column({first, 10, dialog.mkLabel(stWhen, style), 100, description});
}

SpriteLineupManagerContent::SpriteLineupManagerContent(Autocleaner* autocleanerParent,
                                                       const std::vector<FString>& rgstOption)
    : SpriteView(autocleanerParent) {
  Ref<StyleText> styleText = tinted(KStyleTextDFS::LabelSmall, kWhite);
  Ref<StyleCheckbox> style = KstyleCheckbox::Standard->clone().styleText(styleText).finish();
  Rglayp rows{mkLabel(DFSCommon::st("lineupeditor.manager"), styleText), 30};
  for (const FString& stOption : rgstOption) {
    // The index is taken before the checkbox is added, so it is the checkbox's own position.
    // Option 0 starts checked, which agrees with the initial value of m_ichecked.
    auto ioption = int32_t(m_rgcheckbox.size());
    m_rgcheckbox.push_back(
        mkCheckbox(style, stOption, ioption == 0, {this, &SpriteLineupManagerContent::onCheckChanged, ioption}));
    rows.insert(rows.end(), {20, m_rgcheckbox.back()});
  }
  Layr::listV(Krefpt::Top, 0, rows, this);
}

SpriteLineupManagerContent::~SpriteLineupManagerContent() = default;

// Selects one option and clears the others. Setting a checkbox from code may report a change as
// well; the flag makes such nested calls return at once, so they can't alter the selection
// halfway.
void SpriteLineupManagerContent::onCheckChanged(int32_t ioption) {
  if (std::exchange(m_fChanging, true)) return;
  m_ichecked = ioption;
  // The touched checkbox is set too, so touching the selected option again leaves it checked
  // instead of leaving none.
  for (int32_t i = 0; i < std::ssize(m_rgcheckbox); ++i) m_rgcheckbox[i]->setChecked(i == ioption);
  m_fChanging = false;
}

}  // namespace daily_fantasy
