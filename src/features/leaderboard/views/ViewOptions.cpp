/*
 * Builds the controls with which a player chooses game, timespan and filter: a bar that shows the
 * current choices, and a tray that offers the alternatives. Tabs write a choice straight to the
 * model, while the bar only publishes which of its items is open and leaves it to the owning view
 * to make or close a tray. Whether the bar was given a function to show the rankings decides the
 * layout: with it, game and timespan share one tray and the filters are tabs on the bar; without
 * it, each of the three has its own tray.
 */
#include "features/leaderboard/views/ViewOptions.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/model_view/SpriteView.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/helper/ImageHelper.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/layout/Thumb.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/leaderboard/mavs/MavChoices.h"

namespace leaderboard {
namespace viewOptions_cpp {

constexpr double kMargin = 80, kGap = 20;
constexpr double kWidthGameItem = 1100, kWidthTimespanItem = 560, kWidthFilter = 440, kHeightItem = 135;
// The foot has to hold two rows of timespan tabs with a gap, 2 * 130 + 20 = 280, which leaves 50
// of the 330 as distance from the games.
constexpr double kWidthCategory = 440, kDyTabMost = 200, kHeightTab = 130, kHeightFoot = 330, kWidthGameLeast = 400;

// A button that is highlighted while its tab is selected.
class ViewTab : public SpriteView {
 public:
  ViewTab(Autocleaner* owner, MavTab* mav, DisplayObject* face, double width, double height)
      : SpriteView(owner), m_mav(mav) {
    // Without a face the button shows the model's name as text.
    addChild(m_button = face ? mkButton(KstyleGame::Tile, face, width, height)
                             : Ref<Button>(mkButtonText(KstyleGame::Tile, mav->nameUI(), width, height)));
    addChild(m_frame = mkSlice("features/leaderboard_new/frames/chosen", Slice9(40, 40, 40, 40), width, height));
    // The frame covers the whole button and would otherwise catch its clicks.
    m_frame->setTouchable(false);
    // Selecting is subscribed first. What callers add through whenClicked comes on top of it and
    // doesn't replace it.
    whenClicked({mav, &MavTab::command_select});
    // The last argument runs onSelected at once, so the button and the frame must exist by now.
    subscribe(mav, mav->prop_fSelected, {this, &ViewTab::onSelected}, true);
  }

  void whenClicked(const Clicked& function) { subscribeTrig(m_button, m_button->trig_clicked, function); }

 private:
  void onSelected() {
    m_button->setSelected(m_mav->fSelected());
    m_frame->setVisible(m_mav->fSelected());
  }

  const Ref<MavTab> m_mav;
  Ref<Button> m_button;
  Ref<DisplayObject> m_frame;
};

}  // namespace viewOptions_cpp

ViewOptionsBar::ViewOptionsBar(Autocleaner* owner, MavLeaderboard* mav, double width,
                               const Callback<void()>& functionShowRankings)
    : ViewSliding(owner, width, kHeight), m_mav(mav), m_functionShowRankings(functionShowRankings) {
  using namespace viewOptions_cpp;
  subscribe(mav, mav->prop_mavTimespan, {this, &ViewOptionsBar::configureViews});
  // Only this second subscription runs configureViews at once; doing so for both would build the
  // items twice.
  subscribe(mav, mav->prop_mavGame, {this, &ViewOptionsBar::configureViews}, true);
  if (!functionShowRankings) return;
  Rglayp tabs;
  for (MavKfilterPlayer* mavFilter : *mav->rgmavKplayerFilter()) {
    auto tab = make<ViewTab>(this, mavFilter, nullptr, kWidthFilter, kHeightItem);
    tab->whenClicked({this, &ViewOptionsBar::onFilter});
    // Each tab brings its gap along. The tabs are placed beside m_items, not in it, so they
    // survive when configureViews replaces the items.
    tabs.insert(tabs.end(), {kGap, tab});
  }
  Layr::listH(Krefpt::Right, width - kMargin, tabs, content());
}

void ViewOptionsBar::koptionsBarItem(KoptionsBarItem koptionsBarItem) {
  // The new value is stored before the listeners run, so a listener that asks the bar for its item
  // already gets the new one.
  listeners().fireChange(prop_koptionsBarItem, std::exchange(m_koptionsBarItem, koptionsBarItem), koptionsBarItem);
}

void ViewOptionsBar::configureViews() {
  using namespace viewOptions_cpp;
  using enum KoptionsBarItem;
  // Before a game is known there is nothing to show; the change of mavGame calls this again.
  if (!m_mav->mavGame()) return;
  takeAway(m_items);
  m_items = Put::at(content(), make<SpriteRow>(this), {});
  bool fOneTray = bool(m_functionShowRankings);
  // The game item covers 80 to 1180 and the timespan 1200 to 1760. A filter item starts at 1780
  // and takes the rest up to the margin, which is 1140 at a width of 3000.
  addItem(m_mav->mavGame(), kMargin, kWidthGameItem, fOneTray ? GameAndTimespan : Game);
  double x = kMargin + kWidthGameItem + kGap;
  addItem(m_mav->mavTimespan(), x, kWidthTimespanItem, fOneTray ? GameAndTimespan : Timespan);
  x += kWidthTimespanItem + kGap;
  // No subscription here follows the filter. The view that uses this item makes a new bar after
  // each tray, and that bar reads the new name.
  if (!fOneTray) addItem(m_mav->mavKfilterPlayer(), x, width() - kMargin - x, Filter);
}

void ViewOptionsBar::addItem(const MavTab* mav, double x, double widthItem, KoptionsBarItem koptionsBarItem) {
  using namespace viewOptions_cpp;
  constexpr double kInset = 36, kWidthPicture = 200;
  Put::at(m_items,
          m_items->mkButton(KstyleGame::Tile, nullptr, widthItem, kHeightItem,
                            {this, &ViewOptionsBar::onItem, koptionsBarItem}),
          {x, 0});
  Ref<Container> face = Put::at(m_items, make<Container>(), {x, 0});
  // The picture, caret and label only lie over the button made above, so they must let touches
  // through to it.
  face->setTouchable(false);
  double xText = kInset;
  if (!mav->txname.empty()) {
    HelperDob::addFitted(face, m_items->mkImage(mav->txname).get(), {kGap, 10, kWidthPicture, kHeightItem - 20});
    xText += kWidthPicture;
  }
  // The caret is placed before the label because its x limits how wide the label may become.
  double xCaret =
      Put::right(face, m_items->mkImage("features/leaderboard_new/icons/caret"), {widthItem - kInset, kHeightItem / 2})
          ->x();
  Put::left(face, m_items->mkLabel(mav->nameUI(), KstyleText::InteractiveText), {xText, kHeightItem / 2},
            xCaret - xText - kGap);
}

void ViewOptionsBar::onItem(KoptionsBarItem koptionsBarItemClicked) {
  // A click on the open item closes it. Where game and timespan share a tray, a click on either
  // one closes what the other opened.
  koptionsBarItem(koptionsBarItemClicked == m_koptionsBarItem ? KoptionsBarItem::None : koptionsBarItemClicked);
}

// Shows the new rankings, or if a tray is open closes it, which shows them, too.
void ViewOptionsBar::onFilter() {
  // The function can be called unchecked, because only a bar that has one makes the tabs that lead
  // here.
  m_koptionsBarItem == KoptionsBarItem::None ? m_functionShowRankings() : koptionsBarItem(KoptionsBarItem::None);
}

ViewItemTray::ViewItemTray(Autocleaner* owner, MavLeaderboard* mav, KoptionsBarItem koptionsBarItem, double width,
                           double height, const Callback<void()>& functionDone)
    : ViewSliding(owner, width, height), m_mav(mav), m_functionDone(functionDone) {
  using namespace viewOptions_cpp;
  // Negative growth insets the area by 80 at the sides and 40 at top and bottom.
  Rect rc = Rect{0, 0, width, height}.grown(-kMargin, -2 * kGap);
  if (koptionsBarItem == KoptionsBarItem::Timespan || koptionsBarItem == KoptionsBarItem::Filter) {
    constexpr double kWidthChoice = 1000, kHeightChoice = 200;
    Rglayp tabs = koptionsBarItem == KoptionsBarItem::Filter
                      ? mkTabs(mav->rgmavKplayerFilter(), kWidthChoice, kHeightChoice, true)
                      : mkTabs(mav->rgmavTimespan(), kWidthChoice, kHeightChoice, true);
    // One centred column. Each row is 200 high plus 40 of space, so the choices start at 160, 400,
    // 640 and so on.
    Layr::gridH(int32_t(width - kWidthChoice) / 2, 160, 1, 0, kHeightChoice + 2 * kGap, tabs, Krefpt::Left, Krefpt::Top,
                content());
  } else {
    addGames({rc.x, rc.y, rc.width, rc.height - kHeightFoot});
    // At a height of 1000 the area ends at 960, so the foot starts at 680 and the games end at
    // 630. The button below is centred on the foot, at 820.
    double yFoot = rc.bottom() - 2 * kHeightTab - kGap;
    if (koptionsBarItem == KoptionsBarItem::GameAndTimespan) {
      Layr::gridV(int32_t(rc.x), int32_t(yFoot), 2, kWidthCategory + kGap, kHeightTab + kGap,
                  mkTabs(mav->rgmavTimespan(), kWidthCategory, kHeightTab, false), Krefpt::Left, Krefpt::Top,
                  content());
    }
    Put::right(content(),
               mkButtonText(KstyleGame::Primary, LS("qy.leaderboard2.done"), 520, -1, {this, &ViewItemTray::done}),
               {rc.right(), (yFoot + rc.bottom()) / 2});
  }
  // Starts the slide only when the content is complete.
  slideDown();
}

// Makes a text tab for each model in the list. With fFinal a click also ends the tray, which suits
// trays with a single choice; categories and timespans beside the games leave it open until the
// button is pressed.
template <class T>
Rglayp ViewItemTray::mkTabs(MvectorOf_RO<T>* rgmav, double widthTab, double heightTab, bool fFinal) {
  Rglayp tabs;
  for (T* mav : *rgmav) {
    auto tab = make<viewOptions_cpp::ViewTab>(this, mav, nullptr, widthTab, heightTab);
    if (fFinal) tab->whenClicked({this, &ViewItemTray::done});
    tabs.push_back(tab);
  }
  return tabs;
}

void ViewItemTray::addGames(const Rect& rc) {
  using namespace viewOptions_cpp;
  // Where one column would be too tight for thumbs, the categories stand in two.
  int32_t ccategory = m_mav->rgmavGamecat()->length();
  int32_t ccolumn = rc.height / ccategory < forThumb(0) ? 2 : 1;
  // The inner division rounds up: seven categories in two columns need (7 + 1) / 2 = 4 rows, which
  // at a height of 700 gives 175 each. Few categories stop at 200 and don't fill the height.
  double dyTab = std::min(std::floor(rc.height / ((ccategory + ccolumn - 1) / ccolumn)), kDyTabMost);
  Layr::gridH(int32_t(rc.x), int32_t(rc.y), ccolumn, kWidthCategory + kGap, int32_t(dyTab),
              mkTabs(m_mav->rgmavGamecat(), kWidthCategory, dyTab - 10, false), Krefpt::Left, Krefpt::Top, content());
  Put::at(content(), ImageHelper::buildDivider(this, rc.width), {rc.x, rc.bottom() + kGap / 2});
  double xGames = rc.x + ccolumn * (kWidthCategory + kGap) + kGap;
  // The list is made wider by the scrollbar, so that the tiles can end at the right edge with the
  // bar beyond it. The last argument shows the current category at once; later changes replace the
  // list in the same area.
  subscribe(m_mav, m_mav->prop_mavGamecat,
            {this, &ViewItemTray::showGames,
             Rect{xGames, rc.y, rc.right() - xGames + KstyleGame::dxScrollbar, rc.height - 10}},
            true);
}

void ViewItemTray::showGames(const Rect& rc) {
  using namespace viewOptions_cpp;
  takeAway(m_games);
  // The width has to be at least 400, since the next line divides by this count.
  int32_t cgameInRow = int32_t(rc.width / kWidthGameLeast);
  // A row of n tiles has only n - 1 gaps, hence the added gap. With 1640 left beside the scrollbar
  // and four in a row, the step is 1660 / 4 = 415 and a tile is 395 wide, so that 4 * 415 - 20 =
  // 1640.
  double dxTile = std::floor((rc.width - KstyleGame::dxScrollbar + kGap) / cgameInRow);
  m_games = make<ListboxLazy>(this, KstyleGame::Listbox->clone().crocoGrid(cgameInRow).duGridSpacing(dxTile).finish(),
                              rc.width, rc.height, 30);
  MavGamecat* category = m_mav->mavGamecat();
  m_games->syncSimple<MavGame>(category->rgmavGame(), dxTile - kGap, 0.76 * (dxTile - kGap),
                               {this, &ViewItemTray::fillGame});
  Put::at(content(), m_games, {rc.x, rc.y});
  // Needs the entries that syncSimple has made. It brings the category's current game into view,
  // which may be far down the list.
  m_games->lazyscroll().ensureVisible(m_games->rglazyimg().getAt(category->rgmavGame()->indexOf(category->mavGame)));
}

void ViewItemTray::fillGame(SpriteRow* row, MavGame* mav, double widthTile, double heightTile) {
  Ref<DisplayObject> picture;
  // Without a texture name the picture stays null, and the tab falls back to the game's name.
  if (!mav->txname.empty()) HelperDob::scaleToFit(picture = row->mkImage(mav->txname), widthTile - 24, heightTile - 24);
  // The row owns the tab, not the tray, so the tab's lifetime follows the row's.
  row->addChild(make<viewOptions_cpp::ViewTab>(row, mav, picture, widthTile, heightTile));
}

}  // namespace leaderboard
