#include "games/daily_fantasy/views/my_lineup/SpriteMyLineups.h"

#include <algorithm>

#include "display/buttons/ButtonIcon.h"
#include "display/layout/Thumb.h"
#include "display/lazy_list/ListboxLazy.h"
#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"

namespace daily_fantasy {

namespace spriteMyLineups_cpp {

constexpr double widthCard = 1200, kGap = 4, kGapRows = 10;
constexpr double kWidthList = 2 * (widthCard + kGap) + 100;

// On a phone each of the five rows of athletes takes a finger.
double heightCard() {
  return std::max(900., dyTopLineup + dyBotLineup + 5 * (forThumb(0) + kGapRows));
}

class SpriteLineupCard : public SpriteRow {
 public:
  SpriteLineupCard(SpriteScreen* screen, Lineup* lineup);

  Ref<Button> buttonEdit;

 private:
  void addAthlete(SpriteScreen* screen, RosterData* athlete, const Rect& cell);
};

SpriteLineupCard::SpriteLineupCard(SpriteScreen* screen, Lineup* lineup) : SpriteRow(screen) {
  addChild(mkLineupFrame(*this, "frames/lineup/background", widthCard, heightCard()));
  addChild(buttonEdit = mkButtonIcon(
               KstyleDFS::styleButtonDefault, tx("icons/edit"), 150, 150,
               {screen->room->mav.get(), &MavRoomDailyFantasy::showTeamEditorViewForExistingLineup, lineup}));
  buttonEdit->setPosition(widthCard - dxRightLineup - buttonEdit->width(), 15);

  const LineupSummary& summary = lineup->summary;
  FString stUsage = summary.cNumEntries == 1 ? DFSCommon::st("lineupcard.used_in_singular", summary.cNumEntries)
                                             : DFSCommon::st("lineupcard.used_in_plural", summary.cNumEntries);
  Rglayp lines{mkLabel(FS(text(summary.ksport->toString(), ' ', summary.nameUI().toString())),
                       tinted(KStyleTextDFS::LabelSmallBold, 0xFCFCFC)),
               mkLabel(stUsage, tinted(KStyleTextDFS::LabelSmall, 0x0D468C))};
  Layr::listV(Krefpt::Center, buttonEdit, lines, this);
  Layr::alignX(Krefpt::Left, 50, lines);

  double heightAthletes = heightCard() - dyTopLineup - dyBotLineup;
  std::size_t cathlete = lineup->rgRosterData.size(), crow = (cathlete + 1) / 2;
  double heightRow = heightAthletes / double(crow) - kGapRows;
  double yFirst = dyTopLineup + (heightAthletes - double(crow) * heightRow) / 2;
  for (std::size_t i = 0; i < cathlete; ++i) {
    addAthlete(screen, lineup->rgRosterData[i],
               {i % 2 == 0 ? 50.0 : 620.0, yFirst + double(i / 2) * heightRow, 0, heightRow});
  }
}

void SpriteLineupCard::addAthlete(SpriteScreen* screen, RosterData* athlete, const Rect& cell) {
  Clicked show{screen, &SpriteScreen::showAthlete, athlete};
  Ref<ButtonIcon> icon;
  if (std::string txname = txnameStatus(*athlete); !txname.empty()) {
    icon = mkButtonIcon(KstyleDFS::styleButtonInvisible, txname, -1, -1, show);
    icon->setScale(0.75);
  }
  FString stPosition = DFSCommon::stDisplayForPosition(athlete->stPosition, athlete->ksport);
  FString stName = FS(athlete->stLastName.empty() ? athlete->stFullName() : athlete->stLastName);
  Rglayp row{makeHeadshot(txman(), *athlete, std::max(1.0, cell.height - 20)),
             15,
             mkLabel(stPosition, tinted(KStyleTextDFS::LabelSmall, kWhite)),
             10,
             mkButtonText(styleTextButton(tinted(KStyleTextDFS::LabelSmall, kGold)), stName, -1, 80, show),
             10,
             icon};
  Layr::listH(Krefpt::Left, cell.x, row, this);
  Layr::centerY(cell.center().y, row);
}

}  // namespace spriteMyLineups_cpp

SpriteMyLineups::SpriteMyLineups(ViewRoomDailyFantasy* room, MavMyLineups* mav)
    : SpriteBasicView(room, DFSCommon::st("mylineups.my_lineups"), true, spriteMyLineups_cpp::kWidthList), m_mav(mav) {
  using namespace spriteMyLineups_cpp;
  Ref<DisplayObject> capsule = getSpriteSlice3(txman(), tx("frames/lineup/display"), m_labelHeader->width());
  m_labelCount =
      mkLabel(FString::Empty, tinted(KStyleTextDFS::LabelMediumBold, kBlue), capsule->width(), capsule->height());
  Layr::alignX(Krefpt::Right, m_buttonClose->x() - 50, {capsule, m_labelCount}, this);
  Layr::centerY(m_labelHeader, {capsule, m_labelCount});

  auto style = KstyleDFS::styleListboxClear->clone().crocoGrid(2).duGridSpacing(widthCard + kGap).duMainSpacing(kGap);
  addChild(m_listbox = make<ListboxLazy>(this, style.finish(), kWidthList, kHeightRoom - 340, 50));
  m_listbox->setPosition((kWidthRoom - kWidthList) / 2, m_labelHeader->y() + m_labelHeader->height() + 50);
  auto shade = mkImage(tx("frames/dialog/fade"), kWidthRoom);
  shade->setHeight(shade->height() / 2);
  shade->setTouchable(false);
  Layr::alignY(Krefpt::Bottom, kHeightRoom - 20, shade, this);
  addEmptyState(DFSCommon::st("mylineups.no_active_header"), DFSCommon::st("mylineups.no_active_body"), kWhite);

  showLineups();
  subscribe(mav, mav->prop_fLoading, {this, &SpriteMyLineups::onLoading}, true);
  subscribeTrig(mav, mav->trig_lineupsRetrieved, {this, &SpriteMyLineups::lineupsRetrieved});
}

SpriteMyLineups::~SpriteMyLineups() = default;

void SpriteMyLineups::onLoading() {
  showLoading(m_mav->fLoading(), DFSCommon::st("mylineups.getting_lineups"));
}

void SpriteMyLineups::showLineups() {
  using namespace spriteMyLineups_cpp;
  std::vector<Ref<LazyimgDob>> rgentry;
  for (Lineup* lineup : m_mav->mavRoom->rglineupAll) {
    rgentry.push_back(make<LazyimgTabPanelEntry>(this, lineup, widthCard, heightCard(),
                                                 LazyimgTabPanelEntry::CreateDob{this, &SpriteMyLineups::createCard},
                                                 -1));
  }
  m_listbox->rglazyimg().replaceAll(rgentry);
  m_emptyState->setVisible(rgentry.empty());
  m_labelCount->setSt(rgentry.size() == 1 ? DFSCommon::st("mylineups.active_singular", rgentry.size())
                                          : DFSCommon::st("mylineups.active_plural", rgentry.size()));
}

void SpriteMyLineups::lineupsRetrieved() {
  showLineups();
  if (m_listbox->rglazyimg().length() == 0) return;
  if (auto* card = dynamic_cast<spriteMyLineups_cpp::SpriteLineupCard*>(m_listbox->rglazyimg().getAt(0)->dob())) {
    room->showTutorialFor(TUTORIAL_LINEUP_EDIT, card->buttonEdit);
  }
}

Ref<DisplayObject> SpriteMyLineups::createCard(LazyimgTabPanelEntry& entry) {
  return make<spriteMyLineups_cpp::SpriteLineupCard>(this, entry.data<Lineup>());
}

}  // namespace daily_fantasy
