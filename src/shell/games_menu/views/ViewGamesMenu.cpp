#include "shell/games_menu/views/ViewGamesMenu.h"

#include <algorithm>

#include "display/helper/ImageHelper.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/LabelIcon.h"
#include "shell/games_menu/mavs/MavGamesMenu.h"
#include "shell/games_menu/views/ViewRoomdest.h"

namespace shell {

namespace viewGamesMenu_cpp {

// How the tiles of a category are arranged.
struct Grid {
  int ccolumn;
  double widthTile, dxGap;
  ViewRoomdest::Caption caption;
};

// One line of tiles, with a heading above if it begins a section.
class LazyimgGameRow : public LazyimgDob {
 public:
  static constexpr double kHeightHeading = 150, kGap = 30;
  struct Heading {
    FString st;
    std::string txnameIcon;
  };

  LazyimgGameRow(Autocleaner* owner, double width, const Grid& grid, std::vector<Ref<MavRoomdest>> rgmav,
                 Heading heading)
      : LazyimgDob({}, width,
                   (heading.st ? kHeightHeading : kGap) + ViewRoomdest::heightOf(grid.widthTile, grid.caption)),
        m_owner(owner),
        m_grid(grid),
        m_rgmav(std::move(rgmav)),
        m_heading(std::move(heading)) {}

 private:
  Ref<DisplayObject> createDob() override {
    Ref<SpriteRow> row = make<SpriteRow>(m_owner);
    double step = m_grid.widthTile + m_grid.dxGap;
    double x = (width() - m_grid.ccolumn * step + m_grid.dxGap) / 2;
    if (m_heading.st) {
      Ref<LabelIcon> label = row->mkLabelIcon(m_heading.txnameIcon, m_heading.st, KstyleGame::Subheader, -1, -1, 24);
      label->setX(x);
      Layr::centerY(kHeightHeading / 2, label, row);
    }
    for (MavRoomdest* mav : m_rgmav) {
      Ref<ViewRoomdest> tile = make<ViewRoomdest>(row, mav, m_grid.widthTile, m_grid.caption);
      tile->setPosition(std::exchange(x, x + step), m_heading.st ? kHeightHeading : kGap);
      row->addChild(tile);
    }
    return row;
  }

  Autocleaner* const m_owner;
  const Grid m_grid;
  const std::vector<Ref<MavRoomdest>> m_rgmav;
  const Heading m_heading;
};

}  // namespace viewGamesMenu_cpp

ViewGamesMenu::ViewGamesMenu(Autocleaner* owner, MavGamesMenu* mav, double width, double height,
                             double marginRightExtend)
    : SpriteView(owner), m_mav(mav), m_width(width) {
  Ref<StyleListbox> style = KstyleGame::Listbox->clone().duLeadingEdge(20).finish();
  addChild(m_listbox = make<ListboxLazy>(this, style, width + marginRightExtend, height, 50));
  m_listbox->rglazyimg().fDisposeElementsOnRemoval = true;
  Ref<glaze::Image> divider = ImageHelper::buildDivider(this, width);
  addChild(divider);
  // The divider's line is in the middle of its picture. The list is clipped there.
  double yLine = divider->height() / 2;
  m_listbox->setRcClipOverride(Rect{0, yLine, m_listbox->widthContent(), height - yLine});
  addChild(m_spinner = KstyleGame::mkSpinner(this, width, height));
  subscribe(mav, mav->prop_rgmavRoomdestFeatured, {this, &ViewGamesMenu::fill});
  subscribe(mav, mav->prop_rgmavRoomdest, {this, &ViewGamesMenu::fill}, true);
}

void ViewGamesMenu::fill() {
  using namespace viewGamesMenu_cpp;
  if (!m_mav->fReady()) return;
  m_spinner->removeFromParent(true);

  bool fRecommends = m_mav->gamecat->fShowRecommendedGames;
  using Caption = ViewRoomdest::Caption;
  Caption caption = m_mav->gamecat->fShowBetSize ? Caption::Details
                    : fRecommends                ? Caption::Name
                                                 : Caption::Description;
  Grid grid = fRecommends ? Grid{4, 640 * 0.83, 90, caption}
                          : Grid{std::min(3, m_mav->rgmavRoomdest()->length()), 640, 160, caption};
  std::vector<Ref<LazyimgDob>> rglazyimg;
  auto addRows = [&](MavGamesMenu::Roomdests* rgmav, int crowMost, LazyimgGameRow::Heading heading) {
    std::vector<Ref<MavRoomdest>> rgmavLeft = rgmav->vectorClone();
    for (int irow = 0; irow < crowMost && !rgmavLeft.empty(); ++irow) {
      auto end = rgmavLeft.begin() + std::min<std::ptrdiff_t>(grid.ccolumn, std::ssize(rgmavLeft));
      rglazyimg.push_back(
          make<LazyimgGameRow>(this, m_width, grid, std::vector(rgmavLeft.begin(), end), std::exchange(heading, {})));
      rgmavLeft.erase(rgmavLeft.begin(), end);
    }
  };
  LazyimgGameRow::Heading headingAll;
  if (fRecommends) {
    addRows(m_mav->rgmavRoomdestFeatured(), 1, {LS("qy.games_menu.featured"), "features/game_chooser/icons/featured"});
    addRows(m_mav->rgmavRoomdestPopular(), 1, {LS("qy.games_menu.popular"), "features/game_chooser/icons/popular"});
    addRows(m_mav->rgmavRoomdestRecent(), 1,
            {LS("qy.games_menu.recent"), "features/game_chooser/icons/recentlyplayed"});
    headingAll = {LS("qy.games_menu.all"), "features/game_chooser/icons/classic_logo"};
  }
  addRows(m_mav->rgmavRoomdest(), INT32_MAX, headingAll);
  m_listbox->rglazyimg().replaceAll(rglazyimg);
}

double ViewGamesMenu::heightTiles() const {
  return m_listbox->scroller().duContent();
}

}  // namespace shell
