#include "games/bet_zone/views/DialogBetZone.h"

#include <cmath>

#include "app/odds/KoddsDisplay.h"
#include "display/layout/Thumb.h"
#include "display/lazy_list/ListboxLazy.h"
#include "gamekit/sports/model/SportsCommon.h"

namespace bet_zone {

DialogBetZone::DialogBetZone(Autocleaner* owner, const FString& stTitle)
    : DialogView(owner, KstyleZurozur::styleDialog, nullptr, 2500, 1750, stTitle, false) {
  constexpr double kWidthHalf = 1290, kHeightBand = 349;
  auto right = mkImage(tx("frames/top_r_bg"), kWidthHalf, kHeightBand);
  right->setX(kWidthHalf);
  addChildAt(right, 1);
  addChildAt(mkImage(tx("frames/top_l_bg"), kWidthHalf, kHeightBand).get(), 1);
}

void DialogBetZone::addAccuracy(double winPct) {
  FString stPct = std::isfinite(winPct) ? LS("qy.number.percent", SportsCommon::stPoints(winPct)) : FS("---");
  auto label =
      mkLabelIcon(tx("icons/accuracy"), LS("qy.zurozur.my_accuracy", stPct), KstyleZurozur::styleTextTitle, -1, -1, 20);
  Put::right(spriteContent(), label, {kWidthPane, kHeightBar / 2});
}

PaneList::PaneList(Autocleaner* owner, const std::vector<SpriteHeaderBar::Column>& rgcolumn) : SpriteView(owner) {
  constexpr double kTop = 30;
  constexpr int32_t kRowsKept = 30;
  double heightHeader = forThumb(100), yList = kTop + (rgcolumn.empty() ? 0 : heightHeader);
  m_listbox =
      Put::at(this, make<ListboxLazy>(this, KstyleZurozur::styleListbox, kWidthPane, kHeightPane - yList, kRowsKept),
              {0, yList});
  auto styleEmpty = KstyleZurozur::styleTextNormalLarge->clone().alpha(0.6).centerXY().finish();
  addChild(m_labelEmpty = mkLabel(LS("qy.zurozur.loading"), styleEmpty, kWidthPane, kHeightPane));
  m_labelEmpty->setTouchable(false);
  setY(kHeightBar);
  if (rgcolumn.empty()) return;
  SpriteHeaderBar::Look look{.width = kWidthRow,
                             .height = heightHeader,
                             .styletextHeader = KstyleZurozur::styleTextBlueTitle,
                             .txnameArrow = tx("icons/arrow"),
                             .txnameDivider = tx("frames/head_divider"),
                             .txnameBackground = tx("frames/tab_topbar"),
                             .colorArrow = 0xFFFFFF};
  m_header = Put::at(this, make<SpriteHeaderBar>(this, look, rgcolumn, true), {0, kTop});
  m_header->setListboxlazy(m_listbox);
}

void PaneList::clear(const FString& stEmpty) {
  m_listbox->rglazyimg().removeAll();
  m_labelEmpty->setSt(stEmpty);
  m_labelEmpty->setVisible(true);
}

void PaneList::add(Object* data, double height, const LazyimgTabPanelEntry::CreateDob& functionCreateDob) {
  MvectorLazyimg& entries = m_listbox->rglazyimg();
  entries.push(make<LazyimgTabPanelEntry>(this, data, kWidthRow, height, functionCreateDob, entries.length()));
  m_labelEmpty->setVisible(false);
}

Ref<SpriteOddEvenListItem> mkRow(LazyimgTabPanelEntry& entry) {
  return make<SpriteOddEvenListItem>(entry,
                                     SpriteOddEvenListItem::Grounds{tx("frames/item/even"), tx("frames/item/odd")});
}

Ref<DisplayObject> mkTypeSign(SpriteRow& row, KquestionType type) {
  if (txname(type).empty()) return row.mkLabel(nameUI(type), KstyleZurozur::styleTextNormal);
  return row.mkImage(txname(type));
}

FString stOdds(const DataBetAnswer& answer) {
  return FS(getBetString(answer.betLine.number(), OddsFormat(KoddsDisplay::stored()->id())));
}

}  // namespace bet_zone
