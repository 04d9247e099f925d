#pragma once

#include <deque>

#include "app/model_view/ViewArea.h"
#include "shell/social/mavs/MavSocial.h"

namespace display {
class SpriteScrollable;
}

namespace shell {

// One conversation: its latest lines, and below them the field for the next one. Lines that come while it is shown
// count as read.
class ViewChatlog : public ViewArea {
 public:
  ViewChatlog(Autocleaner* owner, MavSocial* mavSocial, MavChatlog* mav, double width, double height);
  void focus();

 protected:
  void onDispose() override;

 private:
  double addHeader();
  double addControls();
  void onCompany();
  void onLines();
  void showEarlierLines();
  Ref<DisplayObject> buildLine(Chatmsg* chatmsg, bool fNamed);
  void onUndelivered();
  void onDraft();
  void onTyped();
  void togglePicker();
  void pick(const std::string& code);

  struct Line {
    Ref<Chatmsg> chatmsg;
    Ref<DisplayObject> dob;
  };

  const Ref<MavSocial> m_mavSocial;
  const Ref<MavChatlog> m_mav;
  Ref<SpriteScrollable> m_scrollable;
  std::deque<Line> m_rgline;
  int32_t m_clineEarlier = 0;  // how many earlier lines are shown, because the player has asked for them
  Ref<Textinput> m_input;
  Ref<Label> m_labelEmpty;
  Ref<DisplayObject> m_namePartner, m_buttonEarlier, m_noteUndelivered, m_buttonPicker, m_picker;
};

}  // namespace shell
