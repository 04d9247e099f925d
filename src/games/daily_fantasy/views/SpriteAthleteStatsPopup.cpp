/*
 * Lays out a popup about one athlete: name, salary, a band with key figures, an optional headline
 * about an injury or alert, and tabs with statistics and news. The constructor works from top to
 * bottom, because each part's position depends on the one above: addTitle returns the band's
 * rectangle, and the band's lower edge decides where the headline and tabs go. Figures and tabs
 * appear only if the athlete's details are already loaded. The tabs create their rows through
 * callbacks, from copies of the data and from m_columns, which must therefore be set before the
 * tabs are added.
 */
#include "games/daily_fantasy/views/SpriteAthleteStatsPopup.h"

#include "display/buttons/ButtonIcon.h"
#include "display/lazy_list/StyleListbox.h"
#include "gamekit/sports/views/SpriteTabWidget.h"
#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"

namespace daily_fantasy {

namespace spriteAthleteStatsPopup_cpp {

// The list is 50 wider than the content, and kXList moves it 25 to the left, so it sticks out by
// 25 on both sides.
constexpr double kWidthContent = kWidthRoom - 200, kWidthList = kWidthRoom - 150, kXList = -25;
constexpr double kSizeHeadshot = 300, kSizeBand = 175;
// The tab bar is 50 higher than its buttons. As both end at the same y, the bar begins 50 above
// the top of the tabs.
constexpr double kHeightStats = 100, kHeightTab = 100, kHeightTabBar = 150, kHeightPanel = 800;
// The columns of the tables: first the name of the row, then the values.
constexpr double kXName = 65, kXColumns = 800, kWidthColumns = kWidthList - kXColumns - 80;
constexpr uint32_t kLight = 0xF2F8FC, kPale = 0x7DA0C0;

// Wraps a plain value in an Object, so that the lists can hold it as the data of a row. The value
// is a copy, which keeps rows independent of the athlete's own details.
template <class T>
struct Item : virtual Object {
  explicit Item(T value) : value(std::move(value)) {}
  const T value;
};

// Gives the middle of a column when the space is shared equally: the first of four columns is
// centred at an eighth of kWidthColumns. The header and the rows must pass the same number of
// columns, which is never 0 as the points add one.
double xOfColumn(std::size_t icolumn, std::size_t ccolumn) {
  return kXColumns + (double(icolumn) + 0.5) * kWidthColumns / double(ccolumn);
}

// Adds the news. Returns their height.
double layOutNews(SpriteRow& sprite, const std::vector<NewsEntry>& rgnews) {
  constexpr double kGap = 50;
  double y = 0;
  for (const NewsEntry& news : rgnews) {
    auto headline = sprite.mkLabel(FS(news.stHeadline), tinted(KStyleTextDFS::LabelSmallBold, 0x18538B));
    auto time = sprite.mkLabel(FS(news.date ? SportsCommon::formatDate(*news.date, false, true) : ""),
                               tinted(KStyleTextDFS::LabelSmall, 0x8B8B8B));
    auto body = sprite.mkLabel(FS(news.stText), wrapped(KStyleTextDFS::LabelSmall, kGrey), kWidthContent - 2 * kXName);
    // The headline and body are placed first, since the time is then set beside the headline and
    // centred on it. The body isn't part of that horizontal list, so it gets its x separately.
    Layr::listV(Krefpt::Top, y, {headline, 10, body}, &sprite);
    Layr::listH(Krefpt::Left, kXName, {headline, 30, time}, &sprite);
    Layr::centerY(headline, time);
    body->setX(kXName);
    // The next entry starts 50 below this body. The gap also follows the last entry and so counts
    // towards the height; without news the height is 0.
    y = body->y() + body->height() + kGap;
  }
  return y;
}

}  // namespace spriteAthleteStatsPopup_cpp

SpriteAthleteStatsPopup::SpriteAthleteStatsPopup(SpriteScreen* screen, const RosterData& athlete,
                                                 const Callback<void()>& functionClose, const Clicked& functionDraft)
    : SpritePopup(screen, functionClose), m_room(screen->room) {
  using namespace spriteAthleteStatsPopup_cpp;
  Rect band = addTitle(athlete, functionDraft);
  addBand(athlete, band);
  bool fHeadline = !athlete.stInjuryOrAlertHeadline().empty();
  // A headline needs more room above the tabs. With a band that ends at 300, the tabs start at 475
  // with a headline and at 400 without.
  double yTabs = band.y + band.height + (fHeadline ? 175 : 100);
  // The last argument is the top of the tab bar, 50 above the tabs, so that the headline is
  // centred in the space that is really visible.
  if (fHeadline) addHeadline(athlete, band, yTabs + kHeightTab - kHeightTabBar);
  if (athlete.details) addTabs(athlete, yTabs);

  // The backdrop's height is known only now that the tabs have a position. It is inserted at index
  // 0 to lie behind everything added before.
  auto backdrop = mkImageWithInsetTextureEdges(tx("frames/playercard/top"), 1, 1, 1, 1, kWidthList, yTabs + kHeightTab);
  backdrop->setX(kXList);
  addChildAt(backdrop, 0);
  Ref<DisplayObject> headshot = makeHeadshot(txman(), athlete, kSizeHeadshot);
  headshot->setY(25);
  addChild(headshot);
  Layr::centerX(kXList + kWidthList - 20, buttonClose, this);
  Layr::centerY(-20, buttonClose);
}

SpriteAthleteStatsPopup::~SpriteAthleteStatsPopup() = default;

// Places the name to the right of the headshot and the salary at the right edge. Returns the area
// below the name that is left for the band, which is narrower if there is a draft button.
Rect SpriteAthleteStatsPopup::addTitle(const RosterData& athlete, const Clicked& functionDraft) {
  using namespace spriteAthleteStatsPopup_cpp;
  Ref<StyleText> style = tinted(KStyleTextDFS::LabelLargeBold, kLight);
  auto name = mkLabel(FS(athlete.stFullName()), style);
  name->setPosition(kSizeHeadshot + 25, 25);
  addChild(name);
  if (athlete.fProbable) {
    auto arrow = mkImage("shared/icons/arrow_small", 70, 70);
    arrow->setColor(0x00FF00);
    auto sign = mkButton(KstyleDFS::styleButtonInvisible, arrow, -1, -1,
                         explains(DFSCommon::st("mlb_athlete_stats_popup.probable")));
    sign->setX(name->x() + name->width() + 20);
    Layr::centerY(name, sign, this);
  }

  auto salary = mkLabel(DFSCommon::st("athletepopup.salary", SportsCommon::formatMoney(athlete.salary)), style);
  Rect band{name->x(), name->y() + name->height(), kWidthContent - name->x(), kSizeBand};
  salary->setPosition(kWidthContent - 40 - salary->width(), name->y());
  addChild(salary);
  // Without a callback for drafting there is no button: the band keeps its full width and
  // m_buttonDraft stays null.
  if (!functionDraft) return band;
  // The button stands under the salary and has its width. The salary ends 40 before the content's
  // edge, so taking off 50 more than its width leaves a gap of 10 between band and button.
  band.width -= salary->width() + 50;
  addChild(m_buttonDraft = mkButtonText(KstyleDFS::styleButtonDefaultMediumText, DFSCommon::st("athletepopup.draft"),
                                        salary->width(), kSizeBand, functionDraft));
  m_buttonDraft->setPosition(salary->x(), band.y);
  return band;
}

void SpriteAthleteStatsPopup::addBand(const RosterData& athlete, const Rect& band) {
  using namespace spriteAthleteStatsPopup_cpp;
  auto addQuad = [&](const Rect& rect, uint32_t color) {
    auto quad = mkQuad(rect.width, rect.height, color);
    quad->setPosition(rect.x, rect.y);
    addChild(quad);
  };
  // The background is added before the texts, which would otherwise be hidden behind it.
  addQuad(band, 0x18538B);
  // A football defense is a whole team and not a person, so it is shown with 00 in place of a
  // jersey number.
  bool fDefense = athlete.ksport == KSport::ProFootball && athlete.stPosition == SportsCommon::stDefenseSpecialTeams;
  std::string stTeam = text(m_room->mav->sportsManager().stTeamName(athlete.stUUIDTeam), " - #",
                            fDefense ? "00" : text(athlete.numJersey), ' ', athlete.stPosition);
  Ref<StyleText> style = tinted(KStyleTextDFS::LabelSmall, kPale);
  Rglayp lines{mkLabel(FS(stTeam), style), 15, mkLabel(athlete.stNextGameString(), style)};
  Layr::listV(Krefpt::Top, band.y + 25, lines, this);
  Layr::alignX(Krefpt::Left, band.x + 25, lines);
  if (!athlete.details) return;

  const AthleteStats& stats = athlete.details->athleteStats;
  // The figures are squares as high as the band, placed from its right edge to the left. The
  // average of points takes the outermost one, and the first season row supplies all the values.
  Rect box{band.x + band.width - kSizeBand, band.y, kSizeBand, kSizeBand};
  addQuad(box, 0x0C2947);
  addFigure(box, DFSCommon::st("stats.fppg"), stats.rgrowSeason[0].stPoints(), DFSCommon::st("stats.fppg.help"), kGold);
  // The loop runs backwards because the boxes are filled from right to left; the main columns then
  // read in their usual order. Testing before the decrement lets the unsigned index visit 2, 1, 0
  // for three columns and nothing for none.
  for (std::size_t icolumn = stats.columns.size(); icolumn-- > 0;) {
    const StatColumn& column = stats.columns[icolumn];
    if (!column.fMain) continue;
    box.x -= kSizeBand;
    addFigure(box, column.stTitle(), stats.rgrowSeason[0].stAverage(icolumn), column.stHelp(), kWhite);
  }
}

void SpriteAthleteStatsPopup::addFigure(const Rect& box, const FString& stHeader, const std::string& stStat,
                                        const FString& stHelp, uint32_t color) {
  Rglayp lines{mkLabel(stHeader, KStyleTextDFS::LabelSmall->clone().color(color).alpha(0.6).finish()), 10,
               mkLabel(FS(stStat), tinted(KStyleTextDFS::LabelSmallBold, color))};
  Layr::listV(Krefpt::Top, box.y + 25, lines, this);
  Layr::centerX(box.center().x, lines);
  // An invisible button covers the whole box, so a touch anywhere on the figure shows its
  // explanation.
  auto button = mkButton(KstyleDFS::styleButtonInvisible, nullptr, box.width, box.height, explains(stHelp));
  button->setPosition(box.x, box.y);
  addChild(button);
}

void SpriteAthleteStatsPopup::addHeadline(const RosterData& athlete, const Rect& band, double yTabBar) {
  auto icon = mkImage(tx(athlete.fHasInjury() ? "icons/injured" : "icons/alert"));
  auto label = mkLabel(FS(athlete.stInjuryOrAlertHeadline()), tinted(KStyleTextDFS::LabelTinyBold, kWhite));
  auto strip = mkQuad(spriteAthleteStatsPopup_cpp::kWidthContent, icon->height(), 0xCF0000);
  // Centres the strip between band and tab bar, then lowers it by 15: edges at 300 and 425 give
  // 377.5. The strip comes first in the list so that the icon and label lie on top of it.
  Layr::centerY((band.y + band.height + yTabBar) / 2 + 15, {strip, icon, label}, this);
  Layr::listH(Krefpt::Left, band.x, {icon, 10, label});
}

void SpriteAthleteStatsPopup::addTabs(const RosterData& athlete, double y) {
  using namespace spriteAthleteStatsPopup_cpp;
  addChild(
      m_tabs = make<SpriteTabWidget>(
          this, StyleTabContainer{
                    .styleButtonTab = KstyleDFS::styleTab,
                    .styleListbox = KstyleDFS::styleListboxWhite,
                    .widthPanel = kWidthList,
                    .heightPanel = kHeightPanel,
                    .widthButton = 440,
                    .heightButton = kHeightTab,
                    .dxFirstTabOffset = 40,
                    .dxTabText = 60,
                    .dobTabBar = getSpriteSlice3(txman(), tx("frames/playercard/tab_bg"), kWidthList, kHeightTabBar),
                }));
  m_tabs->setPosition(kXList, y);

  const AthleteDetails& details = *athlete.details;
  // Both statistics tabs read this for their headers, and createStatsRow reads it again whenever
  // the list asks for a row, so it is kept as a member.
  m_columns = details.athleteStats.columns;
  addStatsTab(DFSCommon::st("athlete_stats.season_tab"), details.athleteStats.rgrowSeason,
              KstyleDFS::styleListboxWhite->clone().styleScrollbar(nullptr).finish());
  addStatsTab(DFSCommon::st("athlete_stats.game_log_tab"), details.athleteStats.rgrowGame, nullptr);

  FString stTeamNews = DFSCommon::st("athlete_stats.team_news_tab");
  // For a defense the athlete is the team itself. If there is no separate team news, its own news
  // gets the team's title, and the call for team news below adds no second tab because its list is
  // empty.
  bool fIsTheTeam = athlete.stPosition == SportsCommon::stDefenseSpecialTeams && details.rgNewsEntryTeam.empty();
  m_tabPlayerNews =
      addNewsTab(fIsTheTeam ? stTeamNews : DFSCommon::st("athlete_stats.player_news_tab"), details.rgNewsEntryPlayer);
  addNewsTab(stTeamNews, details.rgNewsEntryTeam);
}

void SpriteAthleteStatsPopup::addStatsTab(const FString& stName, const std::vector<StatsRow>& rgrow,
                                          const Ref<StyleListbox>& styleListbox) {
  using namespace spriteAthleteStatsPopup_cpp;
  auto header = make<Container>();
  header->addChild(mkQuad(kWidthList, kHeightStats, kWhite));
  Ref<StyleButton> style = styleTextButton(tinted(KStyleTextDFS::LabelSmallerBold, kBlue));
  // There is one column more than in m_columns: the last holds the fantasy points. The test for it
  // comes before m_columns is indexed.
  for (std::size_t i = 0; i <= m_columns.size(); ++i) {
    bool fPoints = i == m_columns.size();
    auto title = mkButtonText(style, fPoints ? DFSCommon::st("stats.fp") : m_columns[i].stTitle(), 200, kHeightStats,
                              explains(fPoints ? DFSCommon::st("stats.fp.help") : m_columns[i].stHelp()));
    Layr::centerX(xOfColumn(i, m_columns.size() + 1), title, header);
  }
  std::vector<Ref<Item<StatsRow>>> rgitem;
  for (const StatsRow& row : rgrow) rgitem.push_back(make<Item<StatsRow>>(row));
  m_tabs
      ->addNewTab({{stName, KStyleTextDFS::styleTextTab, KStyleTextDFS::styleTextTabSelectedPopup}},
                  {this, &SpriteAthleteStatsPopup::createStatsRow}, kHeightStats, -1, header, styleListbox)
      ->replaceListElements(rgitem);
}

// Called by the list for a row it wants to show. The entry's data must be the Item<StatsRow> that
// addStatsTab put in, and the cells use the same column positions as the header.
Ref<DisplayObject> SpriteAthleteStatsPopup::createStatsRow(LazyimgTabPanelEntry& entry) {
  using namespace spriteAthleteStatsPopup_cpp;
  const StatsRow& stats = entry.data<Item<StatsRow>>()->value;
  auto row = make<SpriteOddEvenListItem>(
      entry, SpriteOddEvenListItem::Grounds{tx("frames/dash/list_alt"), tx("frames/dash/bg")});
  Ref<StyleText> style = tinted(KStyleTextDFS::LabelSmall, kGrey);
  Layr::alignX(Krefpt::Left, kXName, Rglayp{row->mkLabel(stats.stName, style, -1, kHeightStats)}, row);
  for (std::size_t i = 0; i <= m_columns.size(); ++i) {
    auto cell =
        i < m_columns.size()
            ? row->mkLabel(FS(stats.stAverage(i)), style, -1, kHeightStats)
            : row->mkLabel(FS(stats.stPoints()), tinted(KStyleTextDFS::LabelSmallerBold, 0x18538B), -1, kHeightStats);
    Layr::centerX(xOfColumn(i, m_columns.size() + 1), cell, row);
  }
  return row;
}

// Adds a tab with news. They are a single row of its list, which is first laid out on trial to find its height.
SpriteTabButton* SpriteAthleteStatsPopup::addNewsTab(const FString& stName, const std::vector<NewsEntry>& rgnews) {
  using namespace spriteAthleteStatsPopup_cpp;
  // No tab is added for empty news. The null result tells the caller that there is nothing to
  // select.
  if (rgnews.empty()) return nullptr;
  auto trial = make<SpriteRow>(this);
  // The height has to be passed to addNewTab before the real row exists. It fits because
  // createNews lays out the same news with the same function; the trial row is disposed of once it
  // is measured.
  double height = layOutNews(*trial, rgnews);
  trial->dispose();
  Ref<DisplayObject> header = mkQuad(kWidthList, kHeightStats, kWhite);
  m_tabs
      ->addNewTab({{stName, KStyleTextDFS::styleTextTab, KStyleTextDFS::styleTextTabSelectedPopup}},
                  {this, &SpriteAthleteStatsPopup::createNews}, height, -1, header)
      ->replaceListElements(std::vector{make<Item<std::vector<NewsEntry>>>(rgnews)});
  // The tab just added is the last one, hence the count less 1.
  return m_tabs->getTabButton(m_tabs->cTabCount() - 1);
}

Ref<DisplayObject> SpriteAthleteStatsPopup::createNews(LazyimgTabPanelEntry& entry) {
  using namespace spriteAthleteStatsPopup_cpp;
  auto row = make<SpriteRow>(entry.owner());
  layOutNews(*row, entry.data<Item<std::vector<NewsEntry>>>()->value);
  return row;
}

// Makes a click handler that passes the help text to the room's explainButton. The probable sign,
// the figures and the column titles all use it.
SpriteXAbstract::Clicked SpriteAthleteStatsPopup::explains(const FString& stHelp) {
  return {m_room, &ViewRoomDailyFantasy::explainButton, stHelp};
}

void SpriteAthleteStatsPopup::disableDraftButton() {
  // The button is missing if the popup was opened without a callback for drafting; the call then
  // does nothing.
  if (m_buttonDraft) m_buttonDraft->setEnabled(false);
}

void SpriteAthleteStatsPopup::selectPlayerNewsTab() {
  // The pointer is null if there are no details or no news of the player. It is set only after
  // m_tabs, so this one test covers both.
  if (m_tabPlayerNews) m_tabs->onTabClicked(m_tabPlayerNews);
}

}  // namespace daily_fantasy
