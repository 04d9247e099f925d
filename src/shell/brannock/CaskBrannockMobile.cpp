/*
 * Builds the view of a shell: a background, a centred room, and an area without a frame through
 * which dialogs are tied to the model. The root makes the room manager and that area first, hands
 * both to a Layers, and passes the Layers to init. From then on the model decides what is seen:
 * two dialogs are bound to its properties, and two components are bound fullscreen, each with the
 * command that closes it.
 */
#include "shell/brannock/CaskBrannockMobile.h"

#include <algorithm>

#include "app/model_view/bindDialog.h"
#include "app/room_interface/views/ViewRoom.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Shapes.h"
#include "services/game_context/Plat.h"
#include "shell/views/BindingFullscreen.h"
#include "shell/views/Layers.h"
#include "shell/views/ViewRoommgr.h"

namespace shell {
namespace caskBrannockMobile_cpp {

struct BrannockDialogNoticeGems : Messagebox {
  BrannockDialogNoticeGems(Autocleaner* owner, MavNoticeGems* mav)
      : Messagebox(owner, KbrannockShellStyleDialog::Standard, mav->stTitle, mav->stMessage, true) {
    addBottomButton(mkButtonText(style()->styleButtonBuy(), LS("qy.shell.menu.buy_gems"), -1, -1,
                                 {mav, &MavNoticeGems::command_buyGems}),
                    false);
    addCancelButton();
  }
};

struct BrannockDialogCheatCoinsAndGems : Dialog {
  BrannockDialogCheatCoinsAndGems(Autocleaner* owner, MavCheatCoinsAndGems* mav)
      : Dialog(owner, KbrannockShellStyleDialog::Standard, nullptr, 2600, 500, FS("Cheat Coins and Gems")) {
    using M = MavCheatCoinsAndGems;
    constexpr double kWidthButton = 560, kGap = 60, kDyRow = 220;
    constexpr int kColumns = 4;
    // The grid is filled in this order, row by row, so the four additions form the first row and
    // the matching subtractions stand below them. A ninth entry would start a third row at y 440,
    // in a dialog made with a height of 500.
    constexpr std::pair<const char*, void (M::*)()> kCheats[] = {
        {"+1 Gem", &M::command_addGems1},           {"+10 Gems", &M::command_addGems10},
        {"+100 Gems", &M::command_addGems100},      {"+1000 Gems", &M::command_addGems1000},
        {"-1 Gem", &M::command_subtractGems1},      {"-10 Gems", &M::command_subtractGems10},
        {"-100 Gems", &M::command_subtractGems100}, {"-1000 Gems", &M::command_subtractGems1000}};
    // A row takes four steps of 620 less the gap after the last button, 4 * 620 - 60 = 2420. Half
    // of the width left over goes before the first button, which centres the grid.
    double xFirst = (widthContent() - kColumns * (kWidthButton + kGap) + kGap) / 2;
    for (int i = 0; i < std::ssize(kCheats); ++i) {
      Ref<ButtonText> button =
          mkButtonText(style()->styleButtonBuy(), FS(kCheats[i].first), kWidthButton, -1, {mav, kCheats[i].second});
      // For i = 5 the column is 5 % 4 = 1 and the row is 5 / 4 = 1, which gives xFirst + 620 and
      // 220. The row relies on the integer division being done before the product with the double
      // kDyRow.
      button->setPosition(xFirst + i % kColumns * (kWidthButton + kGap), i / kColumns * kDyRow);
      spriteContent()->addChild(button);
    }
  }
};

// The shell without a frame. It draws nothing; the layers place its dialogs.
struct ViewBrannockShellUI : ViewArea {
  ViewBrannockShellUI(Autocleaner* owner, double width, double height) : ViewArea(owner, width, height) {}

  // Separate from the constructor because the Layers is itself made with this view as an argument,
  // so the view has to exist first.
  void init(MavBrannockShell* mav, Layers* layers) {
    make<BindingFullscreen>(this, layers, mav->mavComponentPaymentCenter,
                            Callback<void()>{mav, &MavBrannockShell::command_closePaymentCenter});
    make<BindingFullscreen>(this, layers, mav->mavComponentSaveGuest,
                            Callback<void()>{mav, &MavBrannockShell::command_closeSaveGuest});
    bindDialog<BrannockDialogNoticeGems>(this, mav, mav->prop_mavNotice, mav->mavNotice());
    bindDialog<BrannockDialogCheatCoinsAndGems>(this, mav, mav->prop_mavCheatCoinsAndGems, mav->mavCheatCoinsAndGems());
  }
};

}  // namespace caskBrannockMobile_cpp

ViewBrannockShellRoot::ViewBrannockShellRoot(Autocleaner* owner, MavBrannockShell* mav, double width, double height)
    : ViewArea(owner, width, height) {
  txman()->useAtlas("shared/shared");
  // The colour of the sky over a stadium at night.
  Ref<glaze::Quad> background = mkQuad(width, height, 0x050A1C);
  for (int icorner : {2, 3}) background->setCornerColor(icorner, 0x1B3268);
  // On a phone the game fills the screen. On an iPad it keeps a room's shape, and the sky is seen beside it.
  double widthRoom = Plat::fIpad() ? std::min(width, height * ViewRoom::widthRoom / ViewRoom::heightRoom) : width;
  auto viewRoommgr = make<ViewRoommgr>(this, mav->mavRoommgr(), widthRoom, height, ViewRoommgr::Cover::Football);
  viewRoommgr->setX((width - widthRoom) / 2);
  auto viewShellUI = make<caskBrannockMobile_cpp::ViewBrannockShellUI>(this, width, height);
  viewShellUI->init(mav, make<Layers>(this, this, viewRoommgr, viewShellUI, background, Layers::Manner::Plain).get());
}

}  // namespace shell
