#include "features/profile/shared/Flows.h"

#include "app/room_interface/Outcome.h"
#include "app/room_interface/Round.h"
#include "core/broadcasting/SubscriberBase.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "display/text_entry/Textinput.h"

namespace profile {

namespace flows_cpp {

class Binding : public SubscriberBase {
 public:
  Binding(Autocleaner* owner, Broadcast* mav, Prop prop, const Callback<Ref<Dialog>()>& functionMake)
      : SubscriberBase(owner), m_functionMake(functionMake) {
    subscribe(mav, prop, {this, &Binding::update}, true);
  }

 private:
  void update() {
    takeAway(m_dialog);
    m_dialog = m_functionMake();
    if (m_dialog) m_dialog->showModal(Kmodal::Shell);
  }

  const Callback<Ref<Dialog>()> m_functionMake;
  Ref<Dialog> m_dialog;
};

Messagebox::Told told(Autocleaner* owner, const Callback<void()>& function) {
  return {owner, [](Autocleaner*, const Callback<void()>& function) { function(); }, function};
}

}  // namespace flows_cpp

void bindDialog(Autocleaner* owner, Broadcast* mav, Prop prop, const Callback<Ref<Dialog>()>& functionMake) {
  make<flows_cpp::Binding>(owner, mav, prop, functionMake);
}

void bindNotice(Autocleaner* owner, Broadcast* mav, Prop prop, const FString& st, const FString& stTitle,
                const Callback<void()>& functionClear) {
  auto mkNotice = [](Autocleaner* owner, const FString* st, const FString& stTitle,
                     const Callback<void()>& functionClear) -> Ref<Dialog> {
    if (!*st) return nullptr;
    return make<MessageboxNotice>(owner, KstyleDialog::Standard, stTitle, *st, flows_cpp::told(owner, functionClear));
  };
  bindDialog(owner, mav, prop, {owner, mkNotice, &st, stTitle, functionClear});
}

void bindWait(Autocleaner* owner, Broadcast* mav, Prop prop, const bool& f, const FString& stMessage) {
  auto mkWait = [](Autocleaner* owner, const bool* f, const FString& stMessage) -> Ref<Dialog> {
    if (!*f) return nullptr;
    return make<MessageboxWaitIndicator>(owner, KstyleDialog::Standard, FString(), stMessage);
  };
  bindDialog(owner, mav, prop, {owner, mkWait, &f, stMessage});
}

void bindText(Textinput* textinput, Broadcast* mav, Prop prop, const std::string& st,
              const Callback<void(std::string)>& functionSet) {
  auto toField = [](Textinput* textinput, const std::string* st) { textinput->setStInput(*st); };
  auto toMav = [](Textinput* textinput, const Callback<void(std::string)>& set) { set(textinput->stInput()); };
  mav->listeners().add(prop, textinput, {textinput, toField, &st}, true);
  textinput->listeners().add(textinput->prop_stInput, textinput, {textinput, toMav, functionSet});
}

void ask(Autocleaner* owner, const FString& stTitle, const FString& stQuestion, const Callback<void()>& functionYes) {
  make<MessageboxYesNo>(owner, KstyleDialog::Standard, stTitle, stQuestion, flows_cpp::told(owner, functionYes))
      ->showModal(Kmodal::Shell);
}

Callback<void(Kserror)> watchBalance(Round* round, const Callback<void(Kserror)>& functionComplete) {
  auto onEnd = [](Round*, Stake* stake, const Callback<void(Kserror)>& functionComplete, Kserror kserror) {
    stake->decide(fSuccess(kserror) ? Outcome::won({}) : Outcome::unknown());
    functionComplete(kserror);
  };
  return {round, onEnd, round->take({}), functionComplete};
}

FString stWhyNot(Kserror kserror) {
  switch (kserror) {
    case Kserror::BadConnection:
      return LS("qy.profile.error.no_answer");
    case Kserror::BadWords:
      return LS("qy.profile.error.bad_words");
    case Kserror::Blocked:
      return LS("qy.profile.error.blocked");
    case Kserror::InsufficientMoney:
      return LS("qy.profile.error.coins");
    default:
      return LS("qy.profile.error.other", getCode(kserror));
  }
}

}  // namespace profile
