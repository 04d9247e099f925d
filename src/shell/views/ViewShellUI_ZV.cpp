#include "shell/views/ViewShellUI_ZV.h"

#include "core/helpers/Delayer.h"
#include "display/message_boxes/Messagebox.h"
#include "display/texture_assets/ImageX.h"
#include "shell/mavs/MavShellZV.h"
#include "shell/views/BindingPopup.h"
#include "shell/views/DialogSwitchToVellum9.h"
#include "shell/views/Toasts.h"
#include "shell/views/ViewInfoBar.h"
#include "shell/worldmaps/DialogWorldmap.h"

namespace shell {

ViewShellUI_ZV::ViewShellUI_ZV(Autocleaner* owner, MavShellZV* mav, const Frame& frame)
    : ViewShellUI(owner, mav, frame), m_mav(mav) {}

void ViewShellUI_ZV::init(Layers* layers, const Callback<void(const Rect&)>& functionTakePhoto) {
  ViewShellUI::init(layers, functionTakePhoto);
  MavShellZV* mav = m_mav;
  BindingPopup::bind(this, mav, mav->prop_mavPartyGiftReceived, mav->mavPartyGiftReceived(),
                     {this, &ViewShellUI_ZV::showPartyGift});
  BindingPopup::bind(this, mav, mav->prop_mavHotelfloorUnlocked, mav->mavHotelfloorUnlocked(),
                     {this, &ViewShellUI_ZV::showHotelfloor});
  BindingPopup::dialog<DialogSwitchToVellum9>(this, mav, mav->prop_mavSwitchToVellum9, mav->mavSwitchToVellum9());
  for (const Kcomponent* kcomponent : {&Kcomponent::WorldmapGames, &Kcomponent::WorldmapSocial}) {
    MavComponentMav* holder = mav->getMavComponent(kcomponent);
    BindingPopup::bind(this, holder, holder->prop_mav, holder->mav(),
                       {this, &ViewShellUI_ZV::showWorldmap, kcomponent});
  }
}

bool ViewShellUI_ZV::fFullscreenDialog(const Kcomponent* kcomponent) const {
  return kcomponent != Kcomponent::WorldmapGames && kcomponent != Kcomponent::WorldmapSocial &&
         ViewShellUI::fFullscreenDialog(kcomponent);
}

void ViewShellUI_ZV::addBackground() {
  ViewShellUI::addBackground();
  if (frame.fInfoBarOnTop()) return;
  // The picture is the left half.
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

Ref<DisplayObject> ViewShellUI_ZV::showPartyGift(MavPartyGiftReceived* mavPartyGift) {
  if (mavPartyGift->kserror != Kserror::Success) {
    Delayer::nextFrame({mavPartyGift, &MavPartyGiftReceived::command_dismiss});
    return nullptr;
  }
  auto messagebox =
      make<MessageboxNotice>(this, KstyleDialog::Standard, FS("Success!"),
                             FS(text("Congratulations!  The Charm Party was successful and you have received ",
                                     mavPartyGift->citemReceived, " Charms!")),
                             Messagebox::Told{mavPartyGift, &MavPartyGiftReceived::command_dismiss});
  messagebox->showModal(Kmodal::Shell);
  return messagebox;
}

Ref<DisplayObject> ViewShellUI_ZV::showHotelfloor(MavHotelfloorUnlocked* mavHotelfloor) {
  auto view = make<ViewHotelfloorUnlocked>(this, mavHotelfloor);
  view->setPosition(frame.rcRoom().right() - view->width() - 40, frame.rcRoom().y + 40);
  addChildAt(view, indexOf(viewInfoBar));
  return view;
}

}  // namespace shell
