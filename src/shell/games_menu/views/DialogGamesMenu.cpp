#include "shell/games_menu/views/DialogGamesMenu.h"

#include <algorithm>

#include "app/model_view/bindDialog.h"
#include "display/buttons/Button.h"
#include "display/dialogs/HelperFitToList.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/games_menu/mavs/MavGamesMenu.h"
#include "shell/games_menu/views/ViewGamesMenu.h"
#include "shell/games_menu/views/ViewRoomdestSelected.h"

namespace shell {

DialogGamesMenu::DialogGamesMenu(Autocleaner* owner, MavGamesMenu* mav)
    : DialogView(owner, KstyleDialog::Standard->clone().marginLeft(160).marginRight(160).finish(), nullptr, 0, 0, {},
                 false),
      m_mav(mav) {
  fAutoRemoveAndDisposeOnClose = false;
  resizeContent(computeFullscreenContentWidth(style()), computeFullscreenContentHeight(style(), true, false));
  txman()->useAtlas("features/game_chooser/gamesmenu");

  Ref<ImageX> tray = mkImage("features/game_chooser/frames/level_tray");
  m_labelLevel =
      mkLabel(FString::Empty, KstyleText::BodyMedium->clone().centerXY().finish(), tray->width(), tray->height());
  Layr::alignX(Krefpt::Right, style()->marginLeft() + widthContent(), {tray, m_labelLevel}, this);
  Layr::centerY(style()->marginTop() / 2, {tray, m_labelLevel});
  m_list = make<ViewGamesMenu>(this, mav, widthContent(), heightContent() + style()->marginBottom() - 20,
                               style()->marginRight() - 40);

  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_level, {this, &DialogGamesMenu::onLevel}, true);
  subscribe(mav, mav->prop_mavRoomdestSelected, {this, &DialogGamesMenu::onSelection}, true);
  subscribe(mav, mav->prop_rgmavRoomdestFeatured, {this, &DialogGamesMenu::fit});
  subscribe(mav, mav->prop_rgmavRoomdest, {this, &DialogGamesMenu::fit});
  bindNotice(this, mav, mav->prop_stError, mav->stError(), LS("qy.games_menu.error.title"),
             {mav, &MavGamesMenu::command_clearError});
  subscribeTrig(mav, mav->trig_placeNavigation, {this, &DialogGamesMenu::close});
}

void DialogGamesMenu::onLevel() {
  m_labelLevel->setSt(LS("qy.games_menu.level", Pcache::playerMe()->level()));
}

void DialogGamesMenu::onSelection() {
  disposeAndClear(m_panel);
  removeBackButton();
  MavRoomdest* mav = m_mav->mavRoomdestSelected();
  if (!mav) {
    setSpriteContent(m_list);
    fit();
    return setStTitle(LS("qy.games_menu.title.select_game"));
  }
  fit();
  Point ptFavorite{m_labelLevel->x() - 40 - style()->marginLeft() - style()->dxFrameThickness(),
                   -style()->marginTop() / 2 - style()->dyFrameThickness()};
  setSpriteContent(m_panel = make<ViewRoomdestSelected>(this, mav, m_mav, widthContent(), heightContent(), ptFavorite));
  buttonEnter = m_panel->buttonStart;
  addBackButton({m_mav.get(), &MavGamesMenu::command_clearSelection});
  setStTitle(mav->nameUI());
}

void DialogGamesMenu::fit() {
  constexpr double kHeightLeast = 700, kHeightWithoutOthers = 1300;
  double height = computeFullscreenContentHeight(style(), true, false);
  if (m_mav->mavRoomdestSelected()) {
    if (!m_mav->gamecat->fShowRecommendedGames) height = kHeightWithoutOthers;
  } else if (m_mav->fReady()) {
    height = std::clamp(m_list->heightTiles(), kHeightLeast, height);
  }
  HelperFitToList::resizeInPlace(this, height);
}

}  // namespace shell
