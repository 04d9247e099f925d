/*
 * Turns the state of the social models into dialogs. bindSocialDialogs ties properties and vectors
 * of the models to dialog classes; a dialog takes its texts from its model and hands the presses
 * of its buttons to the model's commands. The dialogs about a player share a base that stacks
 * content downwards, so the order of the calls in a constructor is the order on the screen.
 * Blocking takes one step more: its dialog waits until the relation to the player is known.
 */
#include "shell/social/views/SocialDialogs.h"

#include <algorithm>

#include "app/model_view/DialogView.h"
#include "app/model_view/ViewArea.h"
#include "app/model_view/bindDialog.h"
#include "display/buttons/ButtonText.h"
#include "display/checkboxes/Checkbox.h"
#include "display/layout/Thumb.h"
#include "display/message_boxes/Messagebox.h"
#include "display/radio_buttons/Radio.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "shell/ground/PlayerViews.h"
#include "shell/mavs/MavShell.h"
#include "shell/social/mavs/MavBlockOrReportUser.h"
#include "shell/social/mavs/MavFriending.h"
#include "shell/social/mavs/MavGrouping.h"
#include "shell/social/mavs/MavSocial.h"
#include "shell/social/views/DialogStyleChatmsg.h"
#include "shell/social/views/KstyleSocial.h"

namespace shell {

// The base of dialogs about a player: his head beside a text. Subclasses add more below.
class DialogAboutPlayer : public DialogView {
 protected:
  // The text gets the width that the head and a gap of 50 leave: 1500 - 240 - 50 = 1210 by
  // default. The taller of the two sets the height, and both are centred in it: a text 100 high
  // gives m_y = 240 and a centre at 120, one 400 high gives 400 and 200. addBelow goes on from
  // this m_y.
  DialogAboutPlayer(Autocleaner* owner, const FString& stTitle, Player* player, const FString& st, double width = 1500)
      : DialogView(owner, KstyleDialog::Standard, nullptr, width, kSizeHead, stTitle) {
    Ref<Label> label = mkLabel(st, KstyleText::BodyLarge, width - kSizeHead - 50);
    m_y = std::max(kSizeHead, label->height());
    std::vector<Layp> rglayp{make<ViewHeadshot>(this, player->url(), player->versionImage(), kSizeHead), 50, label};
    Layr::listH(Krefpt::Left, 0, rglayp, spriteContent());
    Layr::centerY(m_y / 2, rglayp);
    resizeContent(width, m_y);
  }

  // Puts an object under everything added so far and lets the dialog grow by the gap and the
  // object's height. With m_y at 240, an object 280 high goes to 270, and m_y becomes 550, where
  // the next call goes on.
  void addBelow(const Ref<DisplayObject>& dob, double gap = 30) {
    Layr::alignY(Krefpt::Top, m_y + gap, dob, spriteContent());
    m_y += gap + dob->height();
    resizeContent(widthContent(), m_y);
  }

  // Adds a text field for the model, and below it a line for the model's error. The button is disabled while the model
  // waits for an answer.
  template <class M>
  void addForm(M* mav, const FString& stPrompt, void (M::*setText)(std::string), void (M::*send)()) {
    Ref<Textinput> input = mkTextinput(KstyleGame::TextinputMultiline, widthContent(), 280);
    input->setStPrompt(stPrompt);
    input->setCcharMax(M::ccharMax);
    addBelow(input);
    auto onTyped = [](M* mav, void (M::*setText)(std::string), Textinput* input) { (mav->*setText)(input->stInput()); };
    // The model gets the text as it is typed, since `send` takes no arguments and has to find it
    // there.
    subscribe(input, input->prop_stInput, {mav, onTyped, setText, input});

    // The label is made before there is an error, so its place is reserved and a later error only
    // changes its text.
    Ref<Label> labelError =
        mkLabel(FString::Empty, KstyleText::BodyMedium->clone().color(KstyleSocial::kColorError).centerXY().finish(),
                widthContent(), 70);
    addBelow(labelError, 16);
    addCancelButton();
    Button* buttonSend = addConfirmButton(LS("qy.social.send"), false, {mav, send});
    auto update = [](M* mav, Label* labelError, Button* buttonSend) {
      labelError->setSt(mav->stError() ? mav->stError() : FString::Empty);
      buttonSend->setEnabled(!mav->fSending());
    };
    // One function sets both the error and the button from the model's present state, so the
    // button is enabled again once the model is no longer sending, whether or not there was an
    // error.
    subscribeGlobal(mav, {mav, update, labelError, buttonSend}, true);
  }

 private:
  static constexpr double kSizeHead = 240;
  double m_y;
};

// The model's player supplies the head and the name; addForm then ties the message and the send
// button to the same model.
class DialogSendFriendRequest : public DialogAboutPlayer {
 public:
  DialogSendFriendRequest(Autocleaner* owner, MavFriendRequest* mav)
      : DialogAboutPlayer(owner, LS("qy.social.friend.title"), mav->player,
                          LS("qy.social.friend.send", mav->player->name())) {
    addForm(mav, LS("qy.social.friend.prompt"), &MavFriendRequest::stMessage, &MavFriendRequest::command_send);
  }
};

// The button that accepts isn't pressed by Enter: the question comes unasked, and the player may be about to send a
// line of chat.
class MessageboxInstantFriendIncoming : public DialogAboutPlayer {
 public:
  MessageboxInstantFriendIncoming(Autocleaner* owner, MavInstantFriendIncoming* mav)
      : DialogAboutPlayer(owner, LS("qy.social.friend.title"), mav->player,
                          LS("qy.social.friend.asks", mav->player->name())) {
    addCancelButton(LS("qy.social.decline"));
    addConfirmButton(LS("qy.social.accept"), false, {mav, &MavInstantFriendIncoming::command_accept});
    // Has to stay after the buttons are added, so that none of them is left as the one that Enter
    // presses.
    buttonEnter = nullptr;
  }
};

// One box for both outcomes: the model's error, if there is one, takes the place of the text about
// acceptance.
class MessageboxInstantFriendResponse : public DialogAboutPlayer {
 public:
  MessageboxInstantFriendResponse(Autocleaner* owner, MavInstantFriendResponse* mav)
      : DialogAboutPlayer(owner, LS("qy.social.friend.title"), mav->player,
                          mav->stError ? mav->stError : LS("qy.social.friend.accepted", mav->player->name())) {
    addConfirmButton();
  }
};

// An invitation with three answers. The error is read once, when the box is made: it then stands
// below the text, and only accepting is disabled, so the player can still ignore or decline.
class MessageboxGroupInvite : public DialogAboutPlayer {
 public:
  MessageboxGroupInvite(Autocleaner* owner, MavGroupInvite* mav)
      : DialogAboutPlayer(owner, LS("qy.social.invite.title"), mav->player,
                          LS("qy.social.invite.text", mav->player->name(), mav->stPlace)) {
    if (mav->stError) {
      addBelow(mkLabel(mav->stError,
                       KstyleText::BodyMedium->clone().color(KstyleSocial::kColorError).centerX().finish(),
                       widthContent()));
    }
    addCancelButton(LS("qy.social.invite.ignore"), false, {mav, &MavGroupInvite::command_ignore});
    addCancelButton(LS("qy.social.decline"));
    addConfirmButton(LS("qy.social.accept"), false, {mav, &MavGroupInvite::command_accept})->setEnabled(!mav->stError);
    // As with incoming friend requests, Enter must not accept.
    buttonEnter = nullptr;
  }
};

// Offers to block or to report a player. mkBlockOrReport makes it only if he isn't a friend.
class MessageboxBlockOrReportUser : public DialogAboutPlayer {
 public:
  MessageboxBlockOrReportUser(Autocleaner* owner, MavBlockOrReportUser* mav)
      : DialogAboutPlayer(owner, LS("qy.social.block.title"), mav->player,
                          LS("qy.social.block.text", mav->player->name())) {
    addCancelButton();
    addCancelButton(LS("qy.social.block.report"), false, {mav, &MavBlockOrReportUser::command_report});
    addConfirmButton(LS("qy.social.block.block"), false, {mav, &MavBlockOrReportUser::command_block});
  }
};

class DialogSendUserReport : public DialogAboutPlayer {
 public:
  DialogSendUserReport(Autocleaner* owner, MavSendUserReport* mav)
      : DialogAboutPlayer(owner, LS("qy.social.report.title"), mav->playerBeingReported,
                          LS("qy.social.report.text", mav->playerBeingReported->name()), 2200) {
    auto group = make<Radiogroup>(this);
    // The rows are taken by reference because their addresses matter: the pointer is the radio
    // button's value, and the comparison with PasswordHacking below is one of pointers, which a
    // local copy would never match.
    for (const Kreportuser& kreportuser : Kreportuser::rows()) {
      Ref<Radio> radio = mkRadio(KstyleRadio::Standard, &kreportuser, LS(kreportuser.stkeyDescription));
      group->add(radio);
      // Clicks are handled by the whole line, not by the radio button.
      radio->setTouchable(false);
      Ref<Button> line = mkButton(KstyleGame::Link, radio, -1, -1, {radio.get(), &Radio::setSelected, true});
      // The gap makes up for the height that a thumb needs beyond the line's own. If forThumb
      // turns 60 into 90, the gap is 30. The PasswordHacking line gets 30 more, which sets it
      // apart from the lines above.
      addBelow(line,
               forThumb(line->height()) - line->height() + (&kreportuser == Kreportuser::PasswordHacking ? 30 : 0));
    }
    // Choosing a reason also clears the error, so that one from an earlier try doesn't stay beside
    // the new choice.
    auto onChosen = [](MavSendUserReport* mav, Radiogroup* group) {
      mav->kreportuserSelected(group->valueSelected().as<const Kreportuser*>());
      mav->command_clearError();
    };
    subscribe(group, group->prop_valueSelected, {mav, onChosen, group});
    addForm(mav, LS("qy.social.report.prompt"), &MavSendUserReport::stAdditionalInformation,
            &MavSendUserReport::command_sendReport);
  }
};

// For a friend there is only a notice, without a way to block or report; for others the box with
// both. The model owns either of them.
Ref<Dialog> mkBlockOrReport(MavBlockOrReportUser* mav) {
  Ref<Dialog> dialog;
  if (mav->krelation() == Krelation::Friend) {
    dialog =
        make<MessageboxNotice>(mav, KstyleDialog::Standard, LS("qy.social.block.title"), LS("qy.social.block.friend"));
  } else {
    dialog = make<MessageboxBlockOrReportUser>(mav, mav);
  }
  // Whichever dialog was made, its closing runs the model's command_close.
  dialog->triggers().add(dialog->trig_close, mav, {mav, &MavPopup::command_close});
  return dialog;
}

// The dialog is owned by the model, and opens when the relation is known, on which its texts depend.
Ref<DisplayObject> bindBlockOrReport(MavBlockOrReportUser* mav) {
  bindDialog(mav, mav, mav->prop_fRelationKnown, mav->fRelationKnown(), {mav, &mkBlockOrReport});
  // There is no view to add as a child: the dialog comes from the binding above.
  return nullptr;
}

// Models that exist one at a time are bound by their property with bindDialog; requests, answers
// and invitations come in vectors and go through bindFirst.
void bindSocialDialogs(Autocleaner* owner, MavShell* mav) {
  MavFriending* friending = mav->mavFriending();
  bindDialog<DialogSendFriendRequest>(owner, friending, friending->prop_mavFriendRequest,
                                      friending->mavFriendRequest());
  bindFirst<MessageboxInstantFriendIncoming>(owner, friending->rgmavInstantFriendIncoming());
  bindFirst<MessageboxInstantFriendResponse>(owner, friending->rgmavInstantFriendResponse());
  bindFirst<MessageboxGroupInvite>(owner, mav->mavGrouping()->rgmavGroupInvite());
  bindDialog<DialogSendUserReport>(owner, mav, mav->prop_mavSendUserReport, mav->mavSendUserReport());
  MavSocial* social = mav->mavSocial();
  bindDialog<DialogStyleChatmsg>(owner, social, social->prop_mavStyleChatmsg, social->mavStyleChatmsg());
  // The join error is a mere text, so it gets a notice, and command_clearJoinError resets it in
  // the model.
  bindNotice(owner, mav->mavGrouping(), mav->mavGrouping()->prop_stJoinError, mav->mavGrouping()->stJoinError(),
             LS("qy.social.group.error"), {mav->mavGrouping(), &MavGrouping::command_clearJoinError});
  // This goes through bindView, not bindDialog, because the model appears before its relation is
  // known and the dialog has to wait for that.
  bindView(owner, mav, mav->prop_mavBlockOrReportUser, mav->mavBlockOrReportUser(), &bindBlockOrReport);
}

}  // namespace shell
