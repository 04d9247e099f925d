/*
 * Lays out the panel of one game or place: the screenshot at the left, the description, options
 * and start button at the right, and a band of recommended tiles at the bottom. The picture and
 * the start button both run command_goto, and the low charm warning follows a flag of the model.
 * The favourite checkbox and the model update each other through a pair of handlers. The band is
 * the one part that is rebuilt, each time the list of recommendations is announced.
 */
#include "shell/games_menu/views/ViewRoomdestSelected.h"

#include "app/model_view/bindDialog.h"
#include "app/shell_communication/Linkshell.h"
#include "display/buttons/ButtonText.h"
#include "display/checkboxes/Checkbox.h"
#include "display/helper/ImageHelper.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "services/tweening/Tweener.h"
#include "shell/games_menu/mavs/MavGamesMenu.h"
#include "shell/games_menu/views/ViewGameconfig.h"
#include "shell/games_menu/views/ViewRoomdest.h"

namespace shell {

ViewRoomdestSelected::ViewRoomdestSelected(Autocleaner* owner, MavRoomdest* mav, MavGamesMenu* mavGamesMenu,
                                           double width, double height, Point ptFavorite)
    : SpriteView(owner), m_mav(mav), m_mavGamesMenu(mavGamesMenu), m_width(width), m_height(height) {
  constexpr double kWidthPicture = 1120, kHeightPicture = 840, kInset = 16, top = 70;
  // Without a defGame there is no checkbox. The subscription that uses it is made in addFavorite
  // as well, so onFavorite can't run without one.
  if (mav->defGame) addFavorite(ptFavorite);
  addChild(ImageHelper::buildDivider(this, width));

  // A background that is seen until the picture has loaded. It is smaller than the picture, whose corners are round.
  Ref<DisplayObject> ground = KstyleGame::mkSection(this, kWidthPicture - 2 * kInset, kHeightPicture - 2 * kInset);
  Ref<Button> picture = mkButton(StyleButtonTx::build().txnameUp(mav->txnameScreenshot()).pctMouseZoom(0.02).finish(),
                                 nullptr, kWidthPicture, kHeightPicture, {mav, &MavRoomdest::command_goto});
  // The ground is 1088 by 808 and starts at (16, 86), which leaves a rim of 16 on each side within
  // the picture. It is added first so that it lies beneath.
  ground->setPosition(kInset, top + kInset);
  addChild(ground);
  Layr::alignY(Krefpt::Top, top, picture, this);

  Ref<Label> description =
      mkLabel(mav->stDescription(), KstyleText::DialogSubheader->clone().color(0xFFFFFF).finish(), width / 2);
  // Without a mavGameconfig the options stay null and are passed on like that to both layout calls
  // below.
  Ref<ViewGameconfig> options =
      mav->mavGameconfig() ? make<ViewGameconfig>(this, mav->mavGameconfig(), width / 2) : nullptr;
  Ref<ButtonText> start = mkButtonText(KstyleGame::Primary, LS("qy.games_menu.button_start_game"), -1, -1,
                                       {mav, &MavRoomdest::command_goto});
  // The scale is set before the layout, which has to place the enlarged button.
  start->setScale(1.25);
  Layr::listV(Krefpt::Top, top - 16, {description, 50, options, 45, start}, this);
  Layr::alignX(Krefpt::Left, width / 2, {description, options, start});
  // The reference is weak, so whoever uses buttonStart doesn't keep the button alive and must
  // expect it to be gone once the panel is.
  buttonStart = start.get();

  subscribe(mavGamesMenu, mavGamesMenu->prop_rgmavRoomdestRecommended, {this, &ViewRoomdestSelected::onRecommended},
            true);
  // The flag in the model decides about the dialog. Its buttons therefore call commands of the
  // model instead of just closing the box.
  bindDialog(this, mav, mav->prop_fLowCharmWarning, mav->fLowCharmWarning(),
             {this, &ViewRoomdestSelected::mkLowCharmWarning});
}

void ViewRoomdestSelected::addFavorite(Point ptFavorite) {
  Ref<StyleButton> filled = StyleButtonTx::build()
                                .txnameUp("features/game_chooser/buttons/star_filled/up")
                                .txnameOver("features/game_chooser/buttons/star_filled/up-copy")
                                .finish();
  Ref<StyleToggle> style = StyleToggle::build()
                               .styleButton(StyleButtonTx::build()
                                                .txnameUp("features/game_chooser/buttons/star_open/up")
                                                .txnameOver("features/game_chooser/buttons/star_open/over")
                                                .styleSelected(filled)
                                                .finish())
                               .styleText(KstyleText::H2->clone().color(0x4BD5A5).finish())
                               .dxSpacing(40)
                               .finish();
  m_checkboxFavorite = mkCheckbox(style, LS("qy.games_menu.favorite"), m_mav->fFavorite(),
                                  {this, &ViewRoomdestSelected::onFavoriteChecked});
  Layr::alignX(Krefpt::Right, ptFavorite.x, m_checkboxFavorite, this);
  Layr::centerY(ptFavorite.y, m_checkboxFavorite);
  subscribe(m_mav, m_mav->prop_fFavorite, {this, &ViewRoomdestSelected::onFavorite});
}

// The comparison keeps the two handlers from answering each other. If the model turns to true and
// onFavorite checks the box, both values are already equal, so a report of that change sends no
// second toggle.
void ViewRoomdestSelected::onFavoriteChecked() {
  if (m_checkboxFavorite->fChecked() != m_mav->fFavorite()) m_mav->command_toggleFavorite();
}

void ViewRoomdestSelected::onFavorite() {
  m_checkboxFavorite->setChecked(m_mav->fFavorite());
}

// Takes the old band away before looking at the list, so a list that has become null or empty
// leaves no band behind.
void ViewRoomdestSelected::onRecommended() {
  constexpr double kHeightBand = 500, kWidthTile = 512;
  takeAway(m_recommended);
  MavGamesMenu::Roomdests* rgmav = m_mavGamesMenu->rgmavRoomdestRecommended();
  if (!rgmav || rgmav->length() == 0) return;

  Ref<SpriteRow> row = make<SpriteRow>(this);
  Ref<glaze::Quad> band = row->mkQuad(m_width, kHeightBand, 0, 0.15);
  Ref<Label> label = row->mkLabel(LS("qy.games_menu.recommendations"), KstyleGame::Subheader);
  // Stacked from the bottom: the band ends at the panel's lower edge, and the label stands 10
  // above it.
  Layr::listV(Krefpt::Bottom, m_height, {label, 10, band}, row);
  int32_t dtickDelay = 300;
  double x = 84;
  for (MavRoomdest* mav : *rgmav) {
    // The row owns its tiles, so they belong to the band that is replaced and not to the panel.
    Ref<ViewRoomdest> tile = make<ViewRoomdest>(row, mav, kWidthTile, ViewRoomdest::Caption::None);
    Layr::centerY(band, tile, row);
    // Each tile slides in from 1024 further right, 100 later than the one before it. The first
    // goes from 1108 to 84 after 300, the second from 1700 to 676 after 400.
    row->mkTweener(tile, 400, &EasingSine::easeInOut)
        ->tweenFromTo("x", x + 2 * kWidthTile, x)
        ->tweenFromTo("alpha", 0, 1)
        ->setDelay(dtickDelay)
        ->start();
    x += kWidthTile + 80;
    dtickDelay += 100;
  }
  // Cuts off the tiles at the panel's edge, both while they slide in and where the list is longer
  // than the panel is wide.
  row->setClipRect(Rect{0, 0, m_width, m_height});
  row->mkTweener(row, 300, &EasingSine::easeOut)->tweenFromTo("alpha", 0, 1)->start();
  // Index 0 puts the band behind the picture and the buttons, even when the recommendations arrive
  // after these were added.
  addChildAt(m_recommended = row, 0);
}

Ref<Dialog> ViewRoomdestSelected::mkLowCharmWarning() {
  auto box = make<Messagebox>(this, KstyleDialog::Standard, LS("qy.games_menu.low_charm.title"),
                              LS("qy.games_menu.low_charm.text"), true,
                              Messagebox::Told{m_mav.get(), &MavRoomdest::command_closeLowCharmWarning});
  box->addCancelButton(LS("qy.games_menu.low_charm.get"), false, {this, &ViewRoomdestSelected::getCharms});
  box->addConfirmButton(LS("qy.games_menu.low_charm.play"), false, {m_mav.get(), &MavRoomdest::command_confirmGoto});
  return box;
}

// The warning is closed through the model first, so that it doesn't stay open along with the
// store.
void ViewRoomdestSelected::getCharms() {
  m_mav->command_closeLowCharmWarning();
  Linkshell::instance().command_openCharmStore();
}

}  // namespace shell
