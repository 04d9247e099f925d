/*
 * Builds the notices as panels sized to their contents: the texts are shrunk first, then the lines
 * are measured, and only then is the panel made and the lines placed on it. Finished quests are a
 * stack that is rebuilt whenever the list changes, while the notice of a hotel floor is built
 * once. The close buttons only send a command to the model, so a quest's notice goes when the list
 * is shown anew.
 */
#include "shell/views/Toasts.h"

#include "core/helpers/HelperNumber.h"
#include "display/buttons/ButtonText.h"
#include "display/currency/LabelCurrency.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Thumb.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/Celebration.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"
#include "server/server_objects/player_interface/Hotelfloor.h"
#include "services/tweening/Tweener.h"
#include "shell/ground/KstyleShell.h"
#include "shell/ground/MavQuestsFinished.h"
#include "shell/mavs/PopupsZV.h"

namespace shell {

namespace toasts_cpp {

// The text column is 1000 - 250 - 120 = 630 wide: the icon lies to its left, the close button to
// its right.
constexpr double kWidth = 1000, kXText = 250, kWidthText = kWidth - kXText - 120;

void addCloseButton(SpriteView* toast, double width, const SpriteXAbstract::Clicked& functionClose) {
  Ref<Button> buttonClose = toast->mkButton(KstyleGame::Close, nullptr, 90, 90, functionClose);
  buttonClose->setName("close_toast");
  // The button is 90 wide, so 24 are left on its right, as above it.
  buttonClose->setPosition(width - 114, 24);
  toast->addChild(buttonClose);
}

// Fills a notice with a cup, and beside it the quest and its reward.
void fill(SpriteView* toast, MavQuest* mav) {
  Ref<Label> happened = toast->mkLabel(LS("qy.shell.quest_finished"), KstyleShell::Title->clone().size(56).finish());
  Ref<Label> name = toast->mkLabel(mav->quest.name, KstyleShell::Name);
  HelperDob::shrinkToFit(happened, kWidthText, -1);
  HelperDob::shrinkToFit(name, kWidthText, -1);
  std::vector<Layp> lines{happened, name, 14, toast->mkLabelCoin(mav->quest.coinReward, KstyleShell::Amount)};
  // The 80 leave a margin of 40 above and below the centred lines.
  Ref<DisplayObject> panel = KstyleGame::mkPanel(toast, kWidth, Layr::dyRglayp(lines) + 80);
  toast->addChild(panel);
  Layr::listV(Krefpt::Center, panel, lines, toast);
  Layr::alignX(Krefpt::Left, kXText, lines);

  Ref<ImageX> icon = toast->mkImage("shell_new/icons/quest", 170, 170);
  icon->setX(50);
  Layr::centerY(panel, icon, toast);
  addCloseButton(toast, kWidth, {mav, &MavQuest::command_close});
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
    // Counts the notices added so far, so the loop ends after three, and older quests move up as
    // newer ones are closed.
    if (cchild() == kCountShown) break;
    auto toast = make<SpriteView>(this);
    toasts_cpp::fill(toast, mavQuest);
    toast->setY(y);
    y += toast->height() + 20;
    // Only the first notice may fade in, and only if another quest was first the last time. When B
    // arrives above A, B fades in; when A is then closed, B is rebuilt without a fade. The count
    // has to be tested before `addChild` raises it.
    if (cchild() == 0 && std::exchange(m_mavNewest, mavQuest).get() != mavQuest) toasts_cpp::fadeIn(toast);
    addChild(toast);
  }
}

ViewHotelfloorUnlocked::ViewHotelfloorUnlocked(Autocleaner* owner, MavHotelfloorUnlocked* mav, double width)
    : SpriteView(owner) {
  Ref<Label> happened = mkLabel(LS("qy.shell.suite_unlocked"), KstyleShell::Title->clone().size(56).finish());
  Ref<Label> name = mkLabel(mav->hotelfloor->nameUI(), KstyleShell::Name);
  HelperDob::shrinkToFit(happened, width - 50, -1);
  HelperDob::shrinkToFit(name, width - 50, -1);
  // Plain numbers among the lines are gaps.
  std::vector<Layp> lines{mkImage("shell_new/icons/suite", 170, 170), 10, happened, name, 20};
  const Loyalty* loyalty = mav->hotelfloor->loyalty.get();
  // A floor may come without a reward. Then the gap for the ribbon, the reward's text and the
  // ribbon itself are all left out.
  if (loyalty) {
    constexpr double kHeightSign = 190;
    FString stReward =
        LS(text("qy.loyalty.popup.", loyalty->kloyalty->nameIdentifier), HelperNumber::format(loyalty->value(), 1));
    lines.insert(lines.end(),
                 {kHeightSign, mkLabel(stReward, KstyleText::BodySmall->clone().centerX().finish(), width - 80), 20});
  }
  lines.push_back(mkButtonText(KstyleGame::SmallPrimary, LS("qy.shell.suite_unlocked.go"), width - 80, -1,
                               {mav, &MavHotelfloorUnlocked::command_gotoSuite}));
  Ref<DisplayObject> panel = KstyleGame::mkPanel(this, width, Layr::dyRglayp(lines) + 80);
  addChild(panel);
  Layr::listV(Krefpt::Center, panel, lines, this);
  Layr::centerX(panel, lines);
  toasts_cpp::addCloseButton(this, width, {mav, &MavPopup::command_close});
  // The ribbon for the reward that the player now gets permanently.
  if (loyalty) {
    using gamekit::Celebration;
    auto sign = make<Celebration>(this, Celebration::Size::Small, LS("qy.shell.suite_unlocked.reward"), 0,
                                  Celebration::Options());
    // For a width of 650 this gives 0.52 or 0.48.
    sign->setScale(width * (leastLetters() > 0 ? 1.04 : 0.96) / 1300);
    // Relies on `listV` having placed the name. The gap kept for the ribbon runs from 20 to 210
    // below the name, and 130 falls inside it.
    sign->setPosition(width / 2, name->y() + name->height() + 130);
    addChildAt(sign, indexOf(panel) + 1);  // its light lies behind the texts
  }
  toasts_cpp::fadeIn(this);
}

}  // namespace shell
