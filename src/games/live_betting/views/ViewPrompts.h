#pragma once

#include "games/live_betting/views/ViewDialog.h"

namespace live_betting {

class MavRoomLiveBetting;
class ViewBetRange;
class ViewTutorials;

// Shows the room's dialog over a backdrop, and the warnings that a bet shows in its place.
class ViewPrompts : public SpriteView {
 public:
  ViewPrompts(Autocleaner* owner, MavRoomLiveBetting* mav, ViewTutorials* tutorials);
  ~ViewPrompts() override;

  void onKey(int code);

 private:
  void onPrompt();
  void onOverlay();
  Ref<ViewDialog> mkNotice(const FString& stHeader, const FString& stMessage, bool fError,
                           const Callback<void()>& functionOK, const std::string& txnamePicture = {});
  void show(const Ref<ViewDialog>& dialog, double dy = 0);
  void showQuestion();
  void showStake();
  void showWaiting(const std::vector<ViewDialog::Choice>& choices);
  void submit();

  const Ref<MavRoomLiveBetting> m_mav;
  const Ref<ViewTutorials> m_tutorials;
  Ref<Container> m_shade;
  Ref<ViewDialog> m_dialog, m_overlay;
  Ref<ViewBetRange> m_range;  // exists while the dialog asks for the stake
};

}  // namespace live_betting
