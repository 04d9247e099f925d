#pragma once

#include <span>

#include "app/model_view/DialogView.h"
#include "display/layout/Layr.h"

namespace shell {

class MavStyleChatmsg;

// A dialog for size, weight and colours of the player's own lines, with a sample above.
class DialogStyleChatmsg : public DialogView {
 public:
  DialogStyleChatmsg(Autocleaner* owner, MavStyleChatmsg* mav);

 private:
  using Get = const int32_t& (MavStyleChatmsg::*)() const;
  using Set = void (MavStyleChatmsg::*)(int32_t);
  struct Choice {
    Ref<Button> button;
    Get get;
    int32_t value;
  };

  Ref<Button> mkChoice(DisplayObject* dobContent, double width, Get get, Set set, int32_t value);
  void addColors(int irow, const FString& st, std::span<const int32_t> rgcolor, Get get, Set set);
  void addRow(int irow, const FString& st, const std::vector<Layp>& rglayp);
  void update();

  const Ref<MavStyleChatmsg> m_mav;
  std::vector<Choice> m_rgchoice;
  Ref<DisplayObject> m_ground, m_sample;
};

}  // namespace shell
