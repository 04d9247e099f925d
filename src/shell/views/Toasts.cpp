#include "shell/views/Toasts.h"

#include "display/buttons/ButtonText.h"
#include "display/currency/LabelCurrency.h"
#include "display/layout/HelperDob.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "server/server_objects/player_interface/Hotelfloor.h"
#include "services/tweening/Tweener.h"
#include "shell/mavs/MavQuestsFinished.h"
#include "shell/mavs/PopupsZV.h"
#include "shell/views/KstyleShell.h"

namespace shell {

namespace toasts_cpp {

constexpr double kWidth = 1000, kXText = 250, kWidthText = kWidth - kXText - 120;

// A picture, and beside it what has happened, of what it is told, and one thing more.
void fill(SpriteView* toast, const std::string& txname, const FString& stHappened, const FString& stName,
          const Ref<DisplayObject>& dobMore, const SpriteXAbstract::Clicked& functionClose) {
  Ref<Label> happened = toast->mkLabel(stHappened, KstyleShell::Title->clone().size(56).finish());
  Ref<Label> name = toast->mkLabel(stName, KstyleShell::Name);
  HelperDob::shrinkToFit(happened, kWidthText, -1);
  HelperDob::shrinkToFit(name, kWidthText, -1);
  std::vector<Layp> lines{happened, name, 14, dobMore};
  Ref<DisplayObject> panel = KstyleGame::mkPanel(toast, kWidth, Layr::dyRglayp(lines) + 80);
  toast->addChild(panel);
  Layr::listV(Krefpt::Center, panel, lines, toast);
  Layr::alignX(Krefpt::Left, kXText, lines);

  Ref<ImageX> icon = toast->mkImage(txname, 170, 170);
  icon->setX(50);
  Layr::centerY(panel, icon, toast);
  Ref<Button> buttonClose = toast->mkButton(KstyleGame::Close, nullptr, 90, 90, functionClose);
  buttonClose->setName("close_toast");
  buttonClose->setPosition(kWidth - 114, 24);
  toast->addChild(buttonClose);
}

void fadeIn(SpriteView* toast) {
  toast->mkTweener(toast, 250, &EasingCubic::easeOut)->tweenFromTo("alpha", 0, 1)->start();
}

}  // namespace toasts_cpp

ViewQuestsFinished::ViewQuestsFinished(Autocleaner* owner, MavQuestsFinished* mav) : SpriteView(owner), m_mav(mav) {
  subscribeVector(mav->rgmavQuestFinished(), {this, &ViewQuestsFinished::refresh}, true);
}

void ViewQuestsFinished::refresh() {
  constexpr int kCountShown = 3;
  removeChildren(true);
  double y = yToasts;
  for (MavQuest* mavQuest : *m_mav->rgmavQuestFinished()) {
    if (cchild() == kCountShown) break;
    auto toast = make<SpriteView>(this);
    toasts_cpp::fill(toast, "shell_new/icons/quest", LS("qy.shell.quest_finished"), mavQuest->quest.name,
                     toast->mkLabelCoin(mavQuest->quest.coinReward, KstyleShell::Amount),
                     {mavQuest, &MavQuest::command_close});
    toast->setY(y);
    y += toast->height() + 20;
    if (cchild() == 0 && std::exchange(m_mavNewest, mavQuest).get() != mavQuest) toasts_cpp::fadeIn(toast);
    addChild(toast);
  }
}

ViewHotelfloorUnlocked::ViewHotelfloorUnlocked(Autocleaner* owner, MavHotelfloorUnlocked* mav) : SpriteView(owner) {
  toasts_cpp::fill(this, "shell_new/icons/suite", LS("qy.shell.suite_unlocked"), mav->hotelfloor->nameUI(),
                   mkButtonText(KstyleGame::SmallPrimary, LS("qy.shell.suite_unlocked.go"), -1, -1,
                                {mav, &MavHotelfloorUnlocked::command_gotoSuite}),
                   {mav, &MavPopup::command_close});
  toasts_cpp::fadeIn(this);
}

}  // namespace shell
