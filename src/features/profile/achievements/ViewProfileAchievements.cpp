/*
 * Shows the achievements page: tabs with the completed achievements and with tiles of games, or
 * the achievements of one game in their place. Building waits until the MavProfileAchievements is
 * initialized, as its tabs don't exist before. A tap on a tile leads to a new mavGameSelected, on
 * which onGameSelected() hides the tabs and adds a ViewGame; Back clears the property, and the
 * tabs return. The completed tab and a game's page use the same kind of list, whose rows redraw
 * themselves when an achievement or the player's title changes.
 */
#include "features/profile/achievements/ViewProfileAchievements.h"

#include "app/model_view/MavSelectable.h"
#include "app/model_view/SpriteView.h"
#include "app/model_view/ViewArea.h"
#include "app/place_navigation/model/DefGame.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/currency/LabelCurrency.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "features/profile/achievements/MavProfileAchievements.h"
#include "features/profile/shared/KstyleProfile.h"
#include "features/profile/shared/Widgets.h"
#include "server/server_objects/achievements/Achievement.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

namespace viewProfileAchievements_cpp {

// An achievement: the game's badge, its name and summary, the reward, and the progress.
class ViewAchievement : public ViewArea {
 public:
  ViewAchievement(Autocleaner* owner, MavAchievement* mav, double width, double height)
      : ViewArea(owner, width, height), m_mav(mav) {
    Achievement* achievement = mav->achievement;
    // The prerequisite is watched too, because completing it can unlock this achievement and so
    // change its look. It is null for an achievement without one.
    for (Achievement* watched : {achievement, achievement->achievementLockedBy()}) {
      if (watched) subscribe(watched, watched->prop_fCompleted, {this, &ViewAchievement::update});
    }
    // When another title is chosen, the row of the former one must offer its button again. This
    // subscription also runs at once and so draws the row the first time.
    subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_stTitle, {this, &ViewAchievement::update}, true);
  }

 private:
  void update() {
    const Achievement* achievement = m_mav->achievement;
    takeAway(m_row);
    // All parts are children of this one sprite, so the next update can remove them together and
    // the fading of a locked achievement covers them all.
    addChild(m_row = make<SpriteRow>(this));
    m_row->setAlpha(achievement->fLocked() ? 0.55 : 1);
    // The panel is added first, so that it lies behind the rest.
    m_row->addChild(HelperProfileView::buildPanel(m_row, width(), height()));
    const DefGame* defGame = DefGame::fromGameid(achievement->gameid);
    // In a row of height 240 the badge has 20 above and below.
    Put::at(m_row, m_row->mkImage(defGame ? defGame->txnameAchievement : "gamelogos/defaults/achievement", 200, 200),
            {30, 20});

    // The texts end 30 before the reward. In a row of width 2000 they go from 270 to 870, the
    // reward starts at 900, and the state takes 1320 to 1960.
    Rect rcName{270, 40, width() - 1400, 80};
    addLine(m_row, achievement->name, KstyleText::B2, rcName);
    addLine(m_row, achievement->stSummary, KstyleText::BodyMedium, rcName.moved(0, 84));
    Ref<DisplayObject> reward = m_row->mkLabelCoin(achievement->coinReward);
    Put::at(m_row, reward, {width() - 1100, (height() - reward->height()) / 2});
    addState({width() - 680, 0, 640, height()});
  }

  void addState(const Rect& rc) {
    const Achievement* achievement = m_mav->achievement;
    // Without completion there is only a line of text: the name of the achievement that must come
    // first, or a note that this one is in progress. The title can be used only after this point.
    if (!achievement->fCompleted()) {
      FString st = achievement->fLocked()
                       ? LS("qy.profile.achievements.locked", achievement->achievementLockedBy()->name)
                       : LS("qy.profile.achievements.in_progress");
      Put::at(m_row, m_row->mkLabel(st, KstyleText::BodySmall->clone().centerXY().finish(), rc.width, rc.height),
              {rc.x, rc.y});
      return;
    }
    Put::at(m_row, m_row->mkImage("profile/icons/checkmark"), {rc.x + 40, rc.center().y - 50});
    // Leaves 180 for the checkmark, so 460 of the 640 remain for the title's text or button.
    Rect rcTitle{rc.x + 180, rc.y, rc.width - 180, rc.height};
    // The title in use is shown as a text, so it can't be chosen again.
    if (achievement->fSelectedTitle()) {
      addLine(m_row, LS("qy.profile.achievements.your_title"),
              KstyleText::B3->clone().color(KstyleTextDialog::COLOR_GOLD).finish(), rcTitle, Krefpt::Center);
    } else {
      // The click changes nothing in the row itself. Once the player's title has changed, the
      // subscription to prop_stTitle calls update(), which puts the gold text here.
      Ref<Button> button = m_row->mkButtonText(KstyleGame::SmallPrimary, LS("qy.profile.achievements.use_title"), -1,
                                               -1, {m_mav.get(), &MavAchievement::command_useTitle});
      HelperDob::addFitted(m_row, button, rcTitle);
    }
  }

  const Ref<MavAchievement> m_mav;
  Ref<SpriteRow> m_row;
};

// Builds the list for both the completed tab and a game's page. The rows follow `rgmav`, so an
// achievement that is completed while the tab is open gets its row without a rebuild.
Ref<ListboxLazy> buildListboxAchievement(Autocleaner* owner, MvectorOf_RO<MavAchievement>* rgmav, double width,
                                         double height) {
  Ref<ListboxLazy> listbox = mkList(owner, {.width = width, .height = height, .duLeadingEdge = 80});
  syncRows<ViewAchievement>(listbox, rgmav, width - 120, 240, 20);
  return listbox;
}

// The list and the text for an empty page are both made at the start, and only the text is shown
// or hidden, since the first achievement may be completed while the tab is open.
class ViewCompleted : public SpriteView {
 public:
  ViewCompleted(Autocleaner* owner, MavTabCompleted* mav, double width, double height)
      : SpriteView(owner), m_rgmav(mav->rgmavAchievementCompleted()) {
    // Moved 40 to the right and made 40 narrower, so the list still ends at the tab's right edge.
    Put::at(this, buildListboxAchievement(this, m_rgmav, width - 40, height), {40, 0});
    m_labelNoAchievements = addEmptyPage(this, LS("qy.profile.achievements.none"), "achievements", width);
    subscribeVector(m_rgmav, {this, &ViewCompleted::update}, true);
  }

 private:
  void update() { m_labelNoAchievements->setVisible(m_rgmav->length() == 0); }

  const Ref<MvectorOf_RO<MavAchievement>> m_rgmav;
  Ref<DisplayObject> m_labelNoAchievements;
};

// A button for one game, with its menu picture if there is one and otherwise its name.
class ViewGameTile : public SpriteView {
 public:
  ViewGameTile(Autocleaner* owner, MavGame* mav, double width, double height) : SpriteView(owner) {
    Ref<StyleButton> style = StyleButtonColors::build()
                                 .colorUp(0x000000)
                                 .alphaUp(0.2)
                                 .pctMouseZoom(0.04)
                                 .centerXY()
                                 .styleText(KstyleText::StandardButton->clone().centerXY().finish())
                                 .finish();
    Clicked select{mav, &MavGame::command_select};
    const DefGame* defGame = mav->defGame();
    // Both tests are needed: a game outside the catalogue has no DefGame, and one inside it may
    // have no picture.
    if (defGame && !defGame->txnameMenu.empty()) {
      addChild(mkButton(style, mkImage(defGame->txnameMenu, width, height).get(), width, height, select));
    } else {
      addChild(mkButtonText(style, mav->name(), width, height, select));
    }
  }
};

// A tab with tiles of games. The tiles appear together when their pictures have loaded.
class ViewCategory : public SpriteView {
 public:
  ViewCategory(Autocleaner* owner, MavTabCategory* mav, double width, double height) : SpriteView(owner) {
    constexpr double kSpacing = 50;
    // With a width of 2160 a column is 2000 / 5 = 400 wide and a tile 350, which at 640 to 480
    // makes it 262.5 high.
    double dxColumn = (width - 160) / 5, widthTile = dxColumn - kSpacing;
    m_labelLoading = addCentered(this, LS("qy.loading"), {0, 0, width, height});
    m_listbox = mkList(this, {.width = width - 65,
                              .height = height,
                              .ccolumn = 5,
                              .dxColumn = dxColumn,
                              .duLeadingEdge = 120,
                              .cimageToStore = 60});
    // Rows up to half a page beyond the visible part are fetched early, so that their pictures
    // have time to load before they are scrolled into view.
    m_listbox->lazyscroll().duExtraContentFetch(int32_t(height / 2));
    syncRows<ViewGameTile>(m_listbox, mav->rgmavGame.get(), widthTile, widthTile * 480 / 640, kSpacing);
    // The list is hidden but already added, because its pictures must be loading as children for
    // the wait below to cover them. The wait therefore has to come after the rows.
    Put::at(this, m_listbox, {65, 0})->setVisible(false);
    txman()->waitForChildrenToLoad({this, &ViewCategory::onLoaded});
  }

 private:
  void onLoaded() {
    takeAway(m_labelLoading);
    m_listbox->setVisible(true);
  }

  Ref<Label> m_labelLoading;
  Ref<ListboxLazy> m_listbox;
};

// The page of one game. Its Back button only clears the selection; ViewProfileAchievements then
// takes this view away.
class ViewGame : public SpriteView {
 public:
  ViewGame(Autocleaner* owner, MavProfileAchievements* mavPage, MavGame* mav, double width, double height)
      : SpriteView(owner) {
    Ref<Button> buttonBack = mkButtonText(KstyleProfile::styleButtonClear, LS("qy.button.back"), 300, -1,
                                          {mavPage, &MavProfileAchievements::command_clearGameSelected});
    Put::at(this, buttonBack, {0, 14});
    addLine(this, mav->name(), KstyleText::H1, {360, 14, width - 360, buttonBack->height()});
    // The header is as high as the tab bar, so the list starts at the height where the shade under
    // the tabs lies.
    Put::at(this, buildListboxAchievement(this, mav->rgmavAchievement(), width, height - KstyleProfile::heightTab),
            {40, KstyleProfile::heightTab});
  }
};

}  // namespace viewProfileAchievements_cpp

ViewProfileAchievements::ViewProfileAchievements(Autocleaner* owner, MavProfileAchievements* mav, double width,
                                                 double height)
    : ViewProfilePage(owner, mav, width, height), m_mav(mav) {
  whenInitialized({this, &ViewProfileAchievements::buildUI});
}

void ViewProfileAchievements::buildUI() {
  using namespace viewProfileAchievements_cpp;
  // The tabs reach beyond the page by its margin, to the right and at the bottom.
  addChild(m_tabs = make<ViewTabs>(this, KstyleProfile::tabs(), width() + kMarginPage, height() + kMarginPage));
  m_tabs->add(m_mav->mavTabCompleted(), contentOf<ViewCompleted>(m_mav->mavTabCompleted().get()));
  for (MavTabCategory* mavTab : m_mav->rgmavTabCategory()) m_tabs->add(mavTab, contentOf<ViewCategory>(mavTab));
  // The content of a tab that is left is dropped and made again on return, so the pictures of
  // several categories aren't held at once. The loop reaches only tabs that were already added.
  for (ViewTab* viewTab : m_tabs->rgviewTab()) viewTab->fDestroyContentWhenNotSelected = true;
  // Both shades are added after the tabs, so that they lie over the scrolling content.
  addShade(this, "profile/frames/tab_bg", 0, width())->setY(KstyleProfile::heightTab);
  HelperProfileView::addBottomShade(this, width(), height());
  // Comes last, because the handler runs at once and uses m_tabs.
  subscribe(m_mav, m_mav->prop_mavGameSelected, {this, &ViewProfileAchievements::onGameSelected}, true);
}

void ViewProfileAchievements::onGameSelected() {
  // The old view goes first in either case, whether the new value is another game or null.
  takeAway(m_viewGame);
  MavGame* mavGame = m_mav->mavGameSelected();
  // The tabs are hidden and not destroyed, so that Back returns to the selected tab as it was
  // left.
  m_tabs->setVisible(!mavGame);
  if (!mavGame) return;
  m_viewGame = make<viewProfileAchievements_cpp::ViewGame>(this, m_mav, mavGame, width(), height() + kMarginPage);
  // Index 0 puts the view beneath the shades, which were added earlier and have to cover the edges
  // of its list too.
  addChildAt(m_viewGame, 0);
}

}  // namespace profile
