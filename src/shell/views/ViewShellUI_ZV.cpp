#include "shell/views/ViewShellUI_ZV.h"

#include "app/model_view/bindDialog.h"
#include "core/helpers/Delayer.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/HelperOutsideClick.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/Celebration.h"
#include "platform/glaze/Touch.h"
#include "shell/charms/DialogReviveCharm.h"
#include "shell/charms/ViewCharmManager.h"
#include "shell/charms/ViewEquippedCharms.h"
#include "shell/mavs/MavShellZV.h"
#include "shell/menus/views/ViewButtonMenuMain.h"
#include "shell/social/views/ViewSocial.h"
#include "shell/views/DialogSwitchToVellum9.h"
#include "shell/views/Layers.h"
#include "shell/views/QuadOverlay.h"
#include "shell/views/Toasts.h"
#include "shell/views/ViewInfoBar.h"
#include "shell/worldmaps/DialogWorldmap.h"

namespace shell {

ViewShellUI_ZV::ViewShellUI_ZV(Autocleaner* owner, MavShellZV* mav, const Frame& frame)
    : ViewShellUI(owner, mav, frame), m_mav(mav) {}

void ViewShellUI_ZV::init(Layers* layers, const Callback<void(const Rect&)>& functionTakePhoto) {
  ViewShellUI::init(layers, functionTakePhoto);
  MavShellZV* mav = m_mav;
  bindView(this, mav, mav->prop_mavCharmManager, mav->mavCharmManager(), {this, &ViewShellUI_ZV::showCharmManager});
  subscribe(mav, mav->prop_mavCharmManager, {this, &ViewShellUI_ZV::onCharmManager}, true);
  subscribe(mav, mav->prop_mavReviveCharm, {this, &ViewShellUI_ZV::onReviveCharm}, true);
  bindDialog(this, mav, mav->prop_mavPartyGiftReceived, mav->mavPartyGiftReceived(),
             {this, &ViewShellUI_ZV::mkPartyGift});
  bindView(this, mav, mav->prop_mavHotelfloorUnlocked, mav->mavHotelfloorUnlocked(),
           {this, &ViewShellUI_ZV::showHotelfloor});
  bindDialog<DialogSwitchToVellum9>(this, mav, mav->prop_mavSwitchToVellum9, mav->mavSwitchToVellum9());
  for (const Kcomponent* kcomponent : {&Kcomponent::WorldmapGames, &Kcomponent::WorldmapSocial}) {
    MavComponentMav* holder = mav->getMavComponent(kcomponent);
    bindView(this, holder, holder->prop_mav, holder->mav(), {this, &ViewShellUI_ZV::showWorldmap, kcomponent});
  }
}

void ViewShellUI_ZV::addBackground() {
  ViewShellUI::addBackground();
  if (frame.fInfoBarOnTop()) return;
  // The picture is the left half of the background, and is mirrored for the right half.
  for (double side : {1, -1}) {
    Ref<ImageX> half = mkImage("shell_new/frames/charms_bg", Frame::widthSidebar / 2);
    half->setPosition(side > 0 ? width() - Frame::widthSidebar : width(), height() - half->height());
    half->setScaleX(half->scaleX() * side);
    addChild(half);
  }
}

Ref<DisplayObject> ViewShellUI_ZV::showWorldmap(const Kcomponent* kcomponent, Mav*) {
  Rect rcRoom = frame.rcRoom();
  auto dialog =
      make<DialogWorldmap>(this, rcRoom.width - 50, rcRoom.height - 50, m_mav, m_mav->getMavComponent(kcomponent));
  dialog->showModal(Kmodal::RoomFullscreen);
  dialog->setY(dialog->y() - 5);
  return dialog;
}

Ref<ViewInfoBar> ViewShellUI_ZV::buildInfoBar() {
  Ref<ViewInfoBar> bar = ViewShellUI::buildInfoBar();
  bar->addChildAt(m_viewEquippedCharms = make<ViewEquippedCharms>(bar, m_mav, bar->rcCharms(), bar->fVertical), 0);
  return bar;
}

Ref<DisplayObject> ViewShellUI_ZV::showCharmManager(MavCharmManager* mavCharmManager) {
  Callback<void()> close{m_mav.get(), &MavShellZV::command_closeCharmManager};
  auto view = make<ViewCharmManager>(this, mavCharmManager, 2600, 1850, close);
  frame.fInfoBarOnTop() ? view->setPosition((width() - view->width()) / 2, 290)
                        : view->setPosition(viewInfoBar->x() - 20 - view->width(), (height() - view->height()) / 2);
  addChildAt(view, indexOf(viewInfoBar));
  make<HelperOutsideClick>(view, view, std::vector{m_viewEquippedCharms.get()}, close);
  return view;
}

// Darkens the room and the social sidebar while the charm manager is open, and in the wide frame the main menu's
// button, too. Banners are hidden, since they would cover the manager.
void ViewShellUI_ZV::onCharmManager() {
  bool fOpen = bool(m_mav->mavCharmManager());
  dobcBanners->setVisible(!fOpen);
  if (!fOpen && !m_quadOverlaySocial) return;
  if (!m_quadOverlaySocial) {
    double y = frame.rcRoom().y;
    m_quadOverlaySocial =
        make<QuadOverlay>(Frame::widthSidebar, height() - y, Callback<void()>{this, &ViewShellUI_ZV::onSocialDarkened});
    m_quadOverlaySocial->setY(y);
  }
  if (fOpen) {
    // The overlay is put into its place again, since an open menu may have changed the order of the children.
    m_quadOverlaySocial->removeFromParent();
    addChildAt(m_quadOverlaySocial, 1 + (frame.fInfoBarOnTop() ? indexOf(viewSocial) : indexOf(viewButtonMenuMain)));
  }
  layers->setRoomOverlay(fOpen, fOpen);
  m_quadOverlaySocial->setTouchable(fOpen);
  m_quadOverlaySocial->setOverlay(fOpen, !fOpen ? 0 : frame.fInfoBarOnTop() ? 1 : 0.7);
}

// When the sidebar is completely dark, it and its overlay are hidden, so that the backdrop is seen, as behind the room.
void ViewShellUI_ZV::onSocialDarkened() {
  bool fBlack = m_quadOverlaySocial->alpha() >= 1 && m_quadOverlaySocial->pctDarkenDest() >= 1;
  m_quadOverlaySocial->setVisible(!fBlack);
  viewSocial->setVisible(!fBlack);
  dobcBehindSocial->setVisible(!fBlack);
}

void ViewShellUI_ZV::onReviveCharm() {
  if (m_dialogReviveCharm) layers->removeFullscreen(m_dialogReviveCharm);
  takeAway(m_dialogReviveCharm);
  if (!m_mav->mavReviveCharm()) return;
  auto dialog = make<DialogReviveCharm>(this, m_mav->mavReviveCharm());
  dialog->fAutoRemoveAndDisposeOnClose = false;
  subscribeTrig(dialog, dialog->trig_close, {m_mav.get(), &MavShellZV::command_closeReviveCharm});
  layers->positionFullscreenDialog(dialog);
  layers->addFullscreen(m_dialogReviveCharm = dialog);
}

Ref<Dialog> ViewShellUI_ZV::mkPartyGift(MavPartyGiftReceived* mavPartyGift) {
  if (mavPartyGift->kserror != Kserror::Success) {
    Delayer::nextFrame({mavPartyGift, &MavPartyGiftReceived::command_dismiss});
    return nullptr;
  }
  using gamekit::Celebration;
  Celebration::showOnStage(Celebration::Size::Small, LS("qy.shell.party_gift.title"), 0, 0.2);
  return make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.shell.party_gift.title"),
                                LS("qy.shell.party_gift", mavPartyGift->citemReceived),
                                Messagebox::Told{mavPartyGift, &MavPartyGiftReceived::command_dismiss});
}

// The notice belongs to the sidebar, and is dark or hidden with it while the charm manager is open.
Ref<DisplayObject> ViewShellUI_ZV::showHotelfloor(MavHotelfloorUnlocked* mavHotelfloor) {
  auto view = make<ViewHotelfloorUnlocked>(this, mavHotelfloor, viewSocial->width());
  view->setY(ViewSocial::yPage() + 14);
  viewSocial->addChild(view);
  glaze::TouchProcessor::surprise(view);
  return view;
}

}  // namespace shell
