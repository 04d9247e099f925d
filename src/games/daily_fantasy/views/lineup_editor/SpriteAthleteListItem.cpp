/*
 * Builds the rows and the headers that the editor's two lists share. A row stacks alternative
 * grounds, buttons and labels, and places its cells at the column positions of the header that its
 * list entry names, so both kinds of list use one column order. After construction, setState
 * chooses which ground shows and whether the row takes clicks, while pulse and flash share one
 * tween on a highlight above everything. A row without an athlete has dashes for its cells and no
 * name button, so users of that button must allow for null.
 */
#include "games/daily_fantasy/views/lineup_editor/SpriteAthleteListItem.h"

#include "display/buttons/ButtonIcon.h"
#include "display/layout/HelperDob.h"
#include "platform/glaze/BlendMode.h"
#include "services/tweening/Tweener.h"

namespace daily_fantasy {

namespace spriteAthleteListItem_cpp {

// The order must match the column indices of AthleteListData, such as kName and kSalary, with
// which the rows look up their positions. The shares add up to 0.95 for the slots and 0.90 for the
// roster.
std::vector<SpriteHeaderBar::Column> columns(bool fIsDraft) {
  return {{DFSCommon::st("listbox_header.pos"), 0.14},
          {DFSCommon::st("listbox_header.player"), fIsDraft ? 0.33 : 0.28},
          {DFSCommon::st("listbox_header.matchup"), 0.16},
          {DFSCommon::st("listbox_header.avg_fantasy_points_per_game"), 0.16},
          {DFSCommon::st("listbox_header.salary"), 0.16}};
}

// The group in which a row is sorted: 0 for the slot's own athletes, 1 for the separator, and 2 for the others.
int groupOf(LazyimgDob* lazyimg) {
  // The separator is the entry whose key is null, so that is tested before the row is read.
  auto* row = lazyimg->key().as<AthleteListData*>();
  return !row ? 1 : row->fOtherResult ? 2 : 0;
}

}  // namespace spriteAthleteListItem_cpp

SpriteHeaderBarLineupEditor::SpriteHeaderBarLineupEditor(Autocleaner* autocleanerParent, double widthBar, bool fIsDraft)
    : SpriteHeaderBar(autocleanerParent,
                      {.width = fIsDraft ? widthBar - 15 : widthBar,
                       .height = heightBar,
                       .styletextHeader = tinted(KStyleTextDFS::LabelSmall, kWhite),
                       .txnameArrow = tx("icons/arrow"),
                       .colorArrow = kWhite},
                      spriteAthleteListItem_cpp::columns(fIsDraft), !fIsDraft) {}

int SpriteHeaderBarLineupEditor::sortVector(LazyimgDob* a, LazyimgDob* b) const {
  using spriteAthleteListItem_cpp::groupOf;
  // The group outranks the sorted column. An athlete found elsewhere against the separator gives 2
  // - 1 = 1 and goes below it, whatever his salary; the base class only decides within a group.
  int order = groupOf(a) - groupOf(b);
  return order != 0 ? order : SpriteHeaderBar::sortVector(a, b);
}

SpriteAthleteListItem::SpriteAthleteListItem(LazyimgTabPanelEntry& entry, MavLineupEditor* mav,
                                             const Clicked& functionClick)
    : SpriteRow(entry.owner()), listData(entry.data<AthleteListData>()), m_heightInner(entry.height() - 5) {
  auto& header = static_cast<SpriteHeaderBar&>(*entry.dobHeader());
  addGrounds(entry.width(), m_heightInner, functionClick);
  addButtonPosition(functionClick);
  if (listData->rosterData) {
    // A slot that is still empty has no athlete. Its dashes begin at kName, because
    // addButtonPosition has already filled the first column.
    addAthlete(header, mav, entry.width());
  } else {
    for (int32_t i = AthleteListData::kName; i < header.cColumns(); ++i) {
      Layr::centerX(header.xCenter(i), Rglayp{mkText(FS("---"))});
    }
  }
  // Added last to lie over all other parts, and untouchable so that clicks still reach the buttons
  // below. It stays at alpha 0 until startLight moves it.
  addChild(m_highlight = mkQuad(entry.width(), m_heightInner, kWhite));
  m_highlight->setBlendMode(&glaze::BlendMode::add);
  m_highlight->setTouchable(false);
  m_highlight->setAlpha(0);
}

// Nothing is hidden here, so a new row needs a call of setState before it is shown; that leaves
// one of the three grounds visible.
void SpriteAthleteListItem::addGrounds(double width, double height, const Clicked& functionClick) {
  constexpr double kInset = 7.5;
  addChild(m_groundNormal = mkImage(tx(listData->fDraftedListbox() ? "frames/create/item" : "frames/create/pick_item"),
                                    width - 2 * kInset, height));
  addChild(m_groundSelected = mkSlice(tx("buttons/player/listbg_selected"), Slice9(15, 0, 0, 15), width, height));
  addChild(m_groundUndraftable = mkImage(tx("frames/create/pick_item_disabled"), width - 2 * kInset, height));
  // The body button comes before the position and name buttons, which therefore lie above it and
  // get their own clicks.
  addChild(m_buttonBody =
               mkButton(KstyleDFS::styleButtonInvisible, nullptr, width - 2 * kInset, height, functionClick));
  // The selected ground is left out, since it spans the full width; the others are 7.5 narrower at
  // each side.
  Layr::alignX(Krefpt::Left, kInset, {m_groundNormal, m_groundUndraftable, m_buttonBody});
}

void SpriteAthleteListItem::addButtonPosition(const Clicked& functionClick) {
  constexpr double kWidth = 147, kHeight = 120;
  std::string txname = tx(listData->fDraftedListbox() ? "buttons/arrow" : "buttons/add");
  auto style =
      StyleButtonTx::build().txnameUp(txname + "_up").txnameOver(txname + "_over").txnameDown(txname + "_down");
  // With this style the button vanishes in a selected row, and the selected ground shows through
  // behind the position text.
  auto bare = StyleButtonColors::build().alphaUp(0).alphaDisabled(0).finish();
  addChild(m_buttonPosition = mkButton(style.slice(Slice3(30, 50)).styleSelected(bare).finish(), nullptr, kWidth,
                                       kHeight, functionClick));
  double inset = (m_heightInner - kHeight) / 2;
  m_buttonPosition->setPosition(inset + 15, inset);

  // The right end of the button has a sign on it. A long text may only extend to the left.
  Ref<Label> label = mkText(listData->stPositionDisplay);
  HelperDob::shrinkToFit(label, kWidth - 50, -1);
  Layr::centerY(m_heightInner / 2, label);
  // Centres the text in the 107 units left of the sign, but at least 10 from the edge. A label of
  // width 60 starts at 23.5; one at the limit of 97 would start at 5, and is moved to 10.
  label->setX(m_buttonPosition->x() + std::max(10.0, (kWidth - 40 - label->width()) / 2));
}

void SpriteAthleteListItem::addAthlete(const SpriteHeaderBar& header, MavLineupEditor* mav, double width) {
  using Row = AthleteListData;
  const RosterData& athlete = *listData->rosterData;
  auto styleName =
      styleTextButton(tinted(KStyleTextDFS::LabelSmall, kYellow), tinted(KStyleTextDFS::LabelSmall, kBlue));
  addChild(m_buttonName = mkButtonText(styleName, DFSCommon::abbreviateName(athlete.stFirstName, athlete.stLastName),
                                       -1, 80, {mav, &MavLineupEditor::retrieveAthleteStats, listData.get(), false}));
  Layr::centerY(m_heightInner / 2, m_buttonName);
  // In the slots, headshot and name start at the column's left edge; in the roster the name alone
  // is centred.
  if (listData->fDraftedListbox()) {
    Ref<DisplayObject> headshot = makeHeadshot(txman(), athlete, m_heightInner - 15);
    Layr::centerY(m_heightInner / 2, headshot, this);
    Layr::listH(Krefpt::Left, header.xColumn(Row::kName), {headshot, 10, m_buttonName});
  } else {
    Layr::centerX(header.xCenter(Row::kName), m_buttonName);
  }

  auto [stAway, stHome] = athlete.stMatchupHalves();
  auto mkTeam = [&](const std::string& st, bool fOwn) {
    return mkText(FS(st), fOwn ? KStyleTextDFS::LabelSmallerBold : KStyleTextDFS::LabelSmall);
  };
  // The athlete's own team is bold: for a home player that is the second half.
  Layr::listH(Krefpt::Center, header.xCenter(Row::kMatchup),
              {mkTeam(stAway, !athlete.fIsOnHomeTeam()), -10, mkTeam(stHome, athlete.fIsOnHomeTeam())});
  Layr::centerX(header.xCenter(Row::kPoints), Rglayp{mkText(FS(SportsCommon::stPoints(athlete.ptsAverageFPPG)))});
  Layr::centerX(header.xCenter(Row::kSalary), Rglayp{mkText(SportsCommon::formatMoney(athlete.salary))});

  std::string txnameIcon = txnameStatus(athlete);
  // Athletes without a status icon end here, so steps that every row needs must come before this
  // one.
  if (txnameIcon.empty()) return;
  auto icon = mkButtonIcon(KstyleDFS::styleButtonInvisible, txnameIcon, -1, -1,
                           {mav, &MavLineupEditor::retrieveAthleteStats, listData.get(), true});
  Layr::alignX(Krefpt::Right, width - (listData->fDraftedListbox() ? 10 : 50), icon, this);
  Layr::centerY(m_heightInner / 2, icon);
}

// Text whose colour must follow the selection has to be made here, since setState recolours just
// the labels in m_rglabel. They take no touches, so a tap on a text reaches the button under it.
Ref<Label> SpriteAthleteListItem::mkText(const FString& st, const Ref<StyleText>& style) {
  Ref<Label> label = m_rglabel.emplace_back(mkLabel(st, tinted(style, kWhite), -1, m_heightInner));
  label->setTouchable(false);
  addChild(label);
  return label;
}

// A row with an athlete who is too expensive is grey. It can still be tapped, to learn by how much he exceeds the
// budget.
void SpriteAthleteListItem::setState(bool fSelected, bool fDraftable) {
  m_groundSelected->setVisible(fSelected);
  m_groundNormal->setVisible(!fSelected && fDraftable);
  m_groundUndraftable->setVisible(!fSelected && !fDraftable);
  // The grounds are set on each call, as the budget can change while the selection doesn't. The
  // rest runs only on a change; m_fSelected starts as false, which matches the white labels and
  // enabled buttons of a new row.
  if (std::exchange(m_fSelected, fSelected) == fSelected) return;
  for (Label* label : m_rglabel) label->setStyleText(tinted(label->styleText(), fSelected ? kGrey : kWhite));
  if (m_buttonName) m_buttonName->setSelected(fSelected);
  m_buttonPosition->setSelected(fSelected);
  m_buttonPosition->setEnabled(!fSelected);
  m_buttonBody->setEnabled(!fSelected);
}

void SpriteAthleteListItem::pulse(bool fPulse) {
  if (m_tweener) m_tweener->dispose();
  // A tween that was stopped halfway would leave the row partly lit.
  m_highlight->setAlpha(0);
  if (fPulse) startLight(0, 500, 0);
}

void SpriteAthleteListItem::flash(int32_t dtickDelay) {
  pulse(false);
  // Both lights use the same alpha, so a running pulse has to end before the flash starts.
  startLight(dtickDelay, 200, 1);
}

void SpriteAthleteListItem::startLight(int32_t dtickDelay, int32_t dtick, int32_t count) {
  m_tweener = mkTweener(m_highlight, dtick);
  m_tweener->tweenFromTo("alpha", 0, 0.5)->setPingPong(true)->setCountPlayback(count)->setDelay(dtickDelay)->start();
}

}  // namespace daily_fantasy
