/*
 * Runs two prompts, which share one builder for their dialogs. The first appears when the core
 * reports that the client's time has expired, and ends in staying or leaving. The second is a loop
 * of two boxes, one that offers coins and one that offers to buy in again, with a single timer
 * running across both that leaves the table at its end. Game state is changed through calls to the
 * core, while the handlers here show and hide the boxes and play sounds.
 */
#include "games/blackjack/views/ui/Prompts.h"

#include "app/shell_communication/Linkshell.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/Dialog.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "games/blackjack/controllers/BlackjackAssets.h"
#include "games/blackjack/controllers/BlackjackCore.h"
#include "games/blackjack/views/game/BlackjackTFHelper.h"
#include "games/blackjack/views/game/HelpDialog.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace blackjack::classic {

namespace prompts_cpp {

constexpr double kWidth = 1000, kGap = 30;
// The title's place, in the upper margin of the frame.
constexpr double kYTitle = -70;

struct Choice {
  std::string_view stkey;
  Dialog::Clicked functionClick;
};

// Makes a dialog in which Enter presses the first button.
Ref<Dialog> createSimpleDialog(Autocleaner* owner, Container* layer, std::string_view stkeyTitle,
                               std::string_view stkeyMessage, double height, const Choice& first,
                               const Choice& second) {
  using Styles = BlackjackTFHelper;
  // The frame comes from the same builder as the help page's, so a change there changes both.
  auto dialog = make<Dialog>(owner, buildStyleFrame().finish(), nullptr, kWidth, height);
  Container* content = dialog->spriteContent();
  Ref<Label> title = dialog->mkLabel(LS(stkeyTitle), Styles::DIALOG_TITLE, 0.75 * kWidth);
  Ref<Label> message = dialog->mkLabel(LS(stkeyMessage), Styles::DIALOG_MESSAGE, 0.95 * kWidth);
  // The title begins 70 above the content's upper edge, and the message follows 15 below the
  // title.
  Layr::listV(Krefpt::Top, kYTitle, {title, kGap / 2, message}, content);
  Layr::centerX(kWidth / 2, {title, message});

  // The buttons get no click sound of their own, because handlers such as onClickKeepPlaying()
  // play one that fits the answer.
  auto style = buildTextured(BlackjackAssets::txShared("buttons/btn_gold_"))
                   .styleText(Styles::DIALOG_BUTTON)
                   .centerXY()
                   .ksoundClick(nullptr)
                   .finish();
  auto mkChoice = [&](const Choice& choice) {
    return dialog->mkButtonText(style, LS(choice.stkey), style->widthTx(), style->heightTx(), choice.functionClick);
  };
  Ref<ButtonText> left = mkChoice(first), right = mkChoice(second);
  Layr::listH(Krefpt::Center, kWidth / 2, {left, kGap, right}, content);
  Layr::alignY(Krefpt::Bottom, height, {left, right});
  // A plain pointer is enough: the content holds the button after this function's reference is
  // gone.
  dialog->buttonEnter = left.get();

  // Centered across, but raised: a dialog 400 high begins 600 above the table's center and ends
  // 200 above it, which leaves the middle free.
  dialog->setPosition(BlackjackLayout::CENTER.x - dialog->width() / 2,
                      BlackjackLayout::CENTER.y - 1.5 * dialog->height());
  layer->addChild(dialog);
  return dialog;
}

}  // namespace prompts_cpp

UITimeoutPuppeteer::UITimeoutPuppeteer(BlackjackCore* core, Container* layer)
    : SubscriberBase(core), m_core(core), m_layer(layer) {
  core->timeoutClientExpired.add({this, &UITimeoutPuppeteer::showTimeoutDialog});
}

void UITimeoutPuppeteer::showTimeoutDialog() {
  // In debug mode an expired timeout passes without a prompt, so nobody is asked to leave.
  if (m_core->debugMode) return;
  if (!m_timeoutDialog) {
    m_timeoutDialog = prompts_cpp::createSimpleDialog(
        this, m_layer, "qy.blackjack.stillPlayingQuestion", "qy.blackjack.timedOut", 375,
        {"qy.blackjack.keepPlaying", {this, &UITimeoutPuppeteer::onClickKeepPlaying}},
        {"qy.blackjack.leaveGame", {this, &UITimeoutPuppeteer::onClickLeave}});
  }
  // Outside the branch above, so the sound is heard each time the prompt appears and not just when
  // it is made.
  m_core->sounds->play(SoundBlackjack::ksoundDialogPrompt);
  m_timeoutDialog->setVisible(true);
}

void UITimeoutPuppeteer::onClickKeepPlaying() {
  m_core->sounds->play(SoundBlackjack::ksoundDialogYes);
  m_timeoutDialog->setVisible(false);
  // Hiding the box isn't enough: the core has to be told that the player is still there.
  m_core->clearTimeout();
}

void UITimeoutPuppeteer::onClickLeave() {
  m_core->sounds->play(SoundBlackjack::ksoundDialogNo);
  m_timeoutDialog->setVisible(false);
  m_core->leaveTable();
}

UIOutOfChipsPuppeteer::UIOutOfChipsPuppeteer(BlackjackCore* core, Container* layer)
    : SubscriberBase(core), m_core(core), m_layer(layer) {
  // When the core stops its timers, the boxes and the countdown to leaving have to go as well.
  core->stoppedAllTimers.add({this, &UIOutOfChipsPuppeteer::hideOutOfChips});
}

void UIOutOfChipsPuppeteer::showOutOfChips() {
  if (!m_outOfCoinsBox) {
    m_outOfCoinsBox =
        prompts_cpp::createSimpleDialog(this, m_layer, "qy.blackjack.outOfCoinsShort", "qy.blackjack.outOfCoinsLong",
                                        450, {"qy.blackjack.getCoins", {this, &UIOutOfChipsPuppeteer::onClickGetCoins}},
                                        {"qy.blackjack.leave", {this, &UIOutOfChipsPuppeteer::onClickLeaveGame, true}});
  }
  m_outOfCoinsBox->setVisible(true);
  // Stays set while the player moves between the two boxes, and is reset in hideOutOfChips().
  m_core->currentlyShowingOutOfCoinsUI = true;
  // A countdown that is running isn't started again. A player who comes back from the second box
  // after 90 seconds has 30 left, so going round the boxes gains no time.
  if (!m_timerLeave.fPending()) m_timerLeave.start(kDtickLeave, {m_core, &BlackjackCore::leaveTable});
}

void UIOutOfChipsPuppeteer::hideOutOfChips() {
  // Either box may never have been made, since each is built on first use.
  if (m_outOfCoinsBox) m_outOfCoinsBox->setVisible(false);
  if (m_rejoinBox) m_rejoinBox->setVisible(false);
  m_core->currentlyShowingOutOfCoinsUI = false;
  m_timerLeave.cancel();
}

void UIOutOfChipsPuppeteer::onClickGetCoins() {
  m_core->sounds->play(SoundBlackjack::ksoundDialogYes);
  m_outOfCoinsBox->setVisible(false);
  Linkshell::instance().showNoticeCoins();
  // The countdown goes on while the player gets coins and while this second box is open.
  if (!m_rejoinBox) {
    m_rejoinBox = prompts_cpp::createSimpleDialog(
        this, m_layer, "qy.blackjack.rejoinGameShort", "qy.blackjack.rejoinGameLong", 450,
        {"qy.blackjack.buyin", {this, &UIOutOfChipsPuppeteer::onClickBuyIn}},
        {"qy.blackjack.leave", {this, &UIOutOfChipsPuppeteer::onClickLeaveGame, false}});
  }
  m_rejoinBox->setVisible(true);
}

void UIOutOfChipsPuppeteer::onClickBuyIn() {
  m_rejoinBox->setVisible(false);
  // A balance equal to the minimum is enough. With a minimum of 500 and a balance of 300, the
  // player is sent back to the first box.
  if (Pcache::playerMe()->coinBalance() < m_core->minBuyIn) return showOutOfChips();
  m_core->checkBackIn();
  // This also cancels the countdown, which would otherwise take the player from the table after
  // buying in.
  hideOutOfChips();
}

void UIOutOfChipsPuppeteer::onClickLeaveGame(bool fWithSound) {
  // The first box passes true and the rejoin box false, so leaving from the latter is silent.
  if (fWithSound) m_core->sounds->play(SoundBlackjack::ksoundDialogNo);
  m_core->leaveTable();
}

}  // namespace blackjack::classic
