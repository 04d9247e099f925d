/*
 * Runs a room with a booth in which avatars pose before a backdrop and are photographed. `onReady`
 * lays out the controls; from then on touches on the floor, the backdrop and the controls drive
 * the rest. Avatars in the booth are drawn in a layer that is clipped to the backdrop and follow
 * the zoom. The blackboard leads the player on, depending on whether a backdrop was chosen, the
 * zoom was used and somebody is in the booth. The photo itself is taken by the shell, which calls
 * back when it is done.
 */
#include "rooms/photobooth/views/ViewRoomPhotoBooth.h"

#include <algorithm>

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/shell_communication/Linkshell.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Put.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/scrollbars/Scrollbar.h"
#include "display/scrolling/Scroller.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Touch.h"
#include "rooms/photobooth/views/ViewAvatarPhotoBooth.h"
#include "rooms/photobooth/views/ViewBackdropSelector.h"

namespace rooms {

namespace viewRoomPhotoBooth_cpp {

// Floor touches left of this are ignored. It lies further right than `xBoothInnerEdge`, left of
// which an avatar counts as posing.
constexpr double xBoothOuterEdge = 1440;

Ref<StyleText> styleLabel() {
  return StyleText::build().ktypeface(Ktypeface::AllerBold).size(40).finish();
}

// The cast relies on `mkAvatar`, which makes the avatars of this room as `ViewAvatarPhotoBooth`.
bool fInBooth(ViewAvatar* avatar) {
  return static_cast<ViewAvatarPhotoBooth*>(avatar)->fInBooth();
}

}  // namespace viewRoomPhotoBooth_cpp

ViewRoomPhotoBooth::ViewRoomPhotoBooth(Autocleaner* owner, MavRoomSocial* mav, const Loaded& functionOnLoaded)
    : ViewRoomClubBase(owner, mav, {Kclub::PhotoBooth, "clubs/photo_booth", {191, 0, 53, 0}, false}, functionOnLoaded) {
  // The layer is added here but gets its clipping rectangle only in `onReady`, when there is a
  // backdrop to measure.
  addChild(m_spriteCropMask);
}

void ViewRoomPhotoBooth::onReady() {
  using namespace viewRoomPhotoBooth_cpp;
  Container* layer = spriteClubLayer();
  leadDoorTo("vip_room", KplaceCorvella::Clubs::VipRoom);

  Put::at(layer, mkLabel(LS("qy.clubs.photo_booth.backdrops"), styleLabel()), {154, 252});
  Put::at(layer,
          make<ViewBackdropSelector>(this, ViewBackdropSelector::Selected{this, &ViewRoomPhotoBooth::onSelectBackdrop}),
          {0, 80});
  // Has to come before the clipping below, which measures `m_backdrop`.
  showBackdrop(1);
  addZoom();
  Put::at(layer,
          mkButtonText(KstyleDialog::Standard->styleButtonConfirm(), LS("qy.clubs.photo_booth.take_photo"), -1, -1,
                       {this, &ViewRoomPhotoBooth::onTakePhoto}),
          {514, 1572});
  // Set just once. `showBackdrop` puts each backdrop at the same place, so the clipping fits as
  // long as they have the same size, too.
  m_spriteCropMask->setClipRect(m_backdrop->getBounds(this));

  Ref<StyleText> styleChalk = StyleText::build().ktypeface(Ktypeface::AllerRegular).size(40).centerXY().finish();
  Put::at(layer, m_labelBlackboard = mkLabel(LS("qy.clubs.photo_booth.help_1"), styleChalk, 210), {1500, 930});
}

// Avatars

Ref<ViewAvatarInRoom> ViewRoomPhotoBooth::mkAvatar(MavPlayerSocial* mavPlayer) {
  return make<ViewAvatarPhotoBooth>(this, mavPlayer);
}

Container* ViewRoomPhotoBooth::layerOf(ViewAvatarInRoom* avatar) const {
  // Posing avatars go into the clipped layer, so what a large zoom pushes past the backdrop's
  // edges is cut off.
  return viewRoomPhotoBooth_cpp::fInBooth(avatar) ? m_spriteCropMask.get() : ViewRoomClubBase::layerOf(avatar);
}

void ViewRoomPhotoBooth::onTouchFloor(glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(this, glaze::TouchPhase::Ended);
  if (touch && touch->location(this).x >= viewRoomPhotoBooth_cpp::xBoothOuterEdge)
    ViewRoomClubBase::onTouchFloor(event);
}

void ViewRoomPhotoBooth::onTouchRoom(glaze::TouchEvent& event) {
  // The player's own avatar may not be there yet, so it is tested before it is asked. While it
  // poses, the touch is taken relative to the backdrop instead of the whole room.
  bool fPosing = avatarInRoomMe() && viewRoomPhotoBooth_cpp::fInBooth(avatarInRoomMe());
  rotateToTouch(event, fPosing ? m_backdrop.get() : this);
}

// Walks the player to the floor below the touch: the higher the touch, the further back.
void ViewRoomPhotoBooth::onTouchBackdrop(glaze::TouchEvent& event) {
  const glaze::Touch* touch = getTap(event, m_backdrop);
  if (!touch) return;
  Point at = touch->location(this);
  // The height is first limited to the range from 1080 to 1392 and then moved down by 400. A touch
  // at 700 leads to 1480, one at 1200 to 1600. If the player can't walk there, the blackboard
  // keeps its text.
  if (!walkMeTo({at.x, std::clamp(at.y, 1080., 1392.) + 400})) return;
  m_labelBlackboard->setSt(m_fUsedBackdrops && m_fUsedZoom ? LS("qy.clubs.photo_booth.help_3")
                                                           : LS("qy.clubs.photo_booth.help_2"));
}

// Backdrop and zoom

void ViewRoomPhotoBooth::showBackdrop(int32_t nBackdrop) {
  // On the first call there is no backdrop to remove.
  if (m_backdrop) m_backdrop->removeFromParent(true);
  auto backdrop = make<SpriteRow>(this);
  backdrop->addChild(backdrop->mkImage(ViewBackdropSelector::txnameBackdrop(nBackdrop)));
  // The new backdrop is inserted below at a low index instead of on top, or it would cover avatars
  // or controls that were added earlier.
  backdrop->setPosition(140, 581);
  backdrop->setUseHandCursor(true);
  // Each backdrop is a new sprite, so the touch handler has to be attached anew.
  backdrop->onTouch({this, &ViewRoomPhotoBooth::onTouchBackdrop});
  (rgspritemask().empty() ? spriteClubLayer() : rgspritemask().front().get())
      ->addChildAt(backdrop, rgspritemask().empty() ? 2 : 0);
  m_backdrop = backdrop;
}

void ViewRoomPhotoBooth::onSelectBackdrop(int32_t nBackdrop) {
  showBackdrop(nBackdrop);
  // Set here and not in `showBackdrop`, so the backdrop that `onReady` shows at the start doesn't
  // count as the player's choice.
  m_fUsedBackdrops = true;
  hintAtPhoto();
}

void ViewRoomPhotoBooth::addZoom() {
  constexpr double kLength = 990;
  Ref<StyleScrollbar> style = KstyleDialog::Standard->styleScrollbar()
                                  ->clone()
                                  .dtickTouchFadeDelay(86'400'000)  // on phones, too, the thumb stays visible
                                  .styleThumbHorz(buildTextured("shared/ui/scrollbar/horz_thumb_")
                                                      .widthDefault(120)
                                                      .widthMin(120)
                                                      .widthMax(120)
                                                      .heightDefault(60)
                                                      .finish())
                                  .styleGutterHorz(StyleButtonTx::build()
                                                       .txnameUp("shared/ui/scrollbar/horz_gutter_up")
                                                       .slice(Slice3(40, 40))
                                                       .widthDefault(kLength)
                                                       .finish())
                                  .finish();
  auto scrollbar = make<Scrollbar>(this, txman(), style, false, kLength);
  // Nothing is really scrolled: the scroller only turns the thumb's place into a fraction. Its
  // content is twice as long as its view, 1980 to 990, so that there is a way to scroll.
  auto scroller = make<Scroller>(this, false, kLength, 2 * kLength);
  scroller->setScrollbar(scrollbar);
  subscribe(scroller, scroller->prop_uScroll, {this, &ViewRoomPhotoBooth::onZoom, scroller});

  Ref<Label> label = mkLabel(LS("qy.clubs.photo_booth.zoom"), viewRoomPhotoBooth_cpp::styleLabel());
  Layr::listH(Krefpt::Left, 154, {label, 10, scrollbar}, spriteClubLayer());
  scrollbar->setY(1470);
  label->setY(1470 - 8);
}

void ViewRoomPhotoBooth::onZoom(Scroller* scroller) {
  // The scale runs from 1.1 at the left end through 2.1 in the middle to 3.1 at the right end. It
  // is stored before the loop because `scaleInBooth` asks the room for it; avatars outside the
  // booth ignore the call.
  m_scaleAvatars = 1.1 + 2 * scroller->pctScroll();
  for (ViewAvatar* avatar : rgviewAvatar()) static_cast<ViewAvatarPhotoBooth*>(avatar)->scaleInBooth();
  m_fUsedZoom = true;
  hintAtPhoto();
}

// The photo

void ViewRoomPhotoBooth::hintAtPhoto() {
  // Any avatar in the booth will do, not just the player's own. If nobody is there yet,
  // `onTouchBackdrop` shows the same hint once the player walks in.
  if (m_fUsedBackdrops && m_fUsedZoom && std::ranges::any_of(rgviewAvatar(), &viewRoomPhotoBooth_cpp::fInBooth))
    m_labelBlackboard->setSt(LS("qy.clubs.photo_booth.help_3"));
}

void ViewRoomPhotoBooth::onTakePhoto() {
  // The room takes no touches until `onPhotoTaken`, so a second photo can't be started meanwhile
  // and nobody is sent walking by a touch here.
  setTouchable(false);
  // The area is in the room's own coordinates. Taking away the place of the room's origin on the
  // stage leaves the offset within the room at its present scale: at half size, a backdrop at x
  // 140 gives 70.
  Rect area = m_backdrop->getBounds(this);
  // The shell expects the size relative to the room's width, since a narrow window scales the room down.
  Point offset = localToStage({area.x, area.y}) - localToStage({0, 0});
  Linkshell::instance().takePhotoOfRoom(offset.x, offset.y, area.width / widthRoom,
                                        {this, &ViewRoomPhotoBooth::onPhotoTaken});
}

void ViewRoomPhotoBooth::onPhotoTaken() {
  m_labelBlackboard->setSt(LS("qy.clubs.photo_booth.help_4"));
  // Undoes the lock from `onTakePhoto`; without this call the room would stay deaf to touches.
  setTouchable(true);
}

}  // namespace rooms
