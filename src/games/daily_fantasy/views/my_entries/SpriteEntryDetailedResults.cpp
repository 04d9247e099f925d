#include "games/daily_fantasy/views/my_entries/SpriteEntryDetailedResults.h"

#include <algorithm>

namespace daily_fantasy {

namespace spriteEntryDetailedResults_cpp {

constexpr double kHeightPick = 160, kDyRow = 175;
constexpr double kWidthPosition = 175, kGap = 50, kWidthCell = (2440 - kWidthPosition - 2 * kGap) / 3;
constexpr double kXFrame = -100, kWidthFrame = 2640, kYTitles = 205, kYRows = 285;
constexpr std::size_t kRowsThatFit = 10;

struct Column {
  std::string_view stKey, ground;
  uint32_t colorName, colorPoints;
};
constexpr Column kColumns[] = {
    {"entry_detailed_results.your_pick", "frames/create/item", kYellow, kWhite},
    {"entry_detailed_results.best_pick", "buttons/player/listbg_selected", kBlue, kGrey},
    {"entry_detailed_results.median_pick", "frames/create/pick_item_disabled", kYellow, kWhite},
};

double xOfColumn(std::size_t icolumn) {
  return kWidthPosition + double(icolumn) * (kWidthCell + kGap);
}

}  // namespace spriteEntryDetailedResults_cpp

SpriteEntryDetailedResults::SpriteEntryDetailedResults(SpriteScreen* screen, const DetailedResults& results,
                                                       const Callback<void()>& functionClose)
    : SpritePopup(screen, functionClose) {
  using namespace spriteEntryDetailedResults_cpp;
  std::size_t crow = std::min(results.rgslot.size(), kRowsThatFit);
  Ref<DisplayObject> frame = mkLineupFrame(*this, "frames/lineup/background", kWidthFrame,
                                           double(crow) * kDyRow + dyBotLineup + dyTopLineup + 75);
  frame->setX(kXFrame);
  addChild(frame);
  auto title = mkLabelRS(DFSCommon::st("entry_detailed_results.results"), KStyleTextDFS::styleTextArvoBold);
  title->setX(kXFrame + 75);
  Layr::centerY(dyTopLineup / 2 - 20, title, this);

  for (std::size_t icolumn = 0; icolumn < std::size(kColumns); ++icolumn) {
    auto label =
        mkLabel(DFSCommon::st(kColumns[icolumn].stKey), KStyleTextDFS::styleTextTab->clone().alpha(0.9).finish());
    label->setPosition(xOfColumn(icolumn) + 10, kYTitles);
    addChild(label);
  }
  Ref<StyleText> stylePosition = KStyleTextDFS::LabelMedium->clone().color(kWhite).alpha(0.8).finish();
  for (std::size_t islot = 0; islot < crow; ++islot) {
    const DetailedResults::Slot& slot = results.rgslot[islot];
    auto label =
        mkLabel(DFSCommon::stDisplayForPosition(slot.stDraftPosition, results.ksport), stylePosition, -1, kHeightPick);
    label->setY(kYRows + double(islot) * kDyRow);
    addChild(label);
    for (std::size_t icolumn = 0; icolumn < std::size(kColumns); ++icolumn)
      addPick(screen, slot.rgpick[icolumn], icolumn, label->y());
  }
  buttonClose->setPosition(kXFrame + kWidthFrame - buttonClose->width(), -buttonClose->height() / 4);
  addChild(buttonClose);
}

void SpriteEntryDetailedResults::addPick(SpriteScreen* screen, const DetailedResults::Pick& pick, std::size_t icolumn,
                                         double y) {
  using namespace spriteEntryDetailedResults_cpp;
  const Column& column = kColumns[icolumn];
  RosterData* athlete = pick.rosterData;
  auto ground = mkImage(tx(column.ground), kWidthCell, kHeightPick);
  Ref<DisplayObject> headshot = makeHeadshot(txman(), *athlete, kHeightPick);
  auto name = mkButtonText(styleTextButton(tinted(KStyleTextDFS::LabelSmall, column.colorName)),
                           DFSCommon::abbreviateName(athlete->stFirstName, athlete->stLastName), -1, kHeightPick,
                           {screen, &SpriteScreen::showAthlete, athlete});
  auto points = mkLabel(DFSCommon::st("entry_detailed_results.points_abbreviation", SportsCommon::stPoints(pick.score)),
                        tinted(KStyleTextDFS::LabelSmall, column.colorPoints));
  Layr::centerY(y + kHeightPick / 2, {ground, headshot, name, points}, this);
  ground->setX(xOfColumn(icolumn));
  Layr::listH(Krefpt::Left, ground, {headshot, 20, name});
  Layr::alignX(Krefpt::Right, ground->x() + kWidthCell - 30, points);
}

}  // namespace daily_fantasy
