#pragma once

#include "games/live_betting/views/Styles.h"

namespace live_betting {

// The rules for a sport, on six pages. They are illustrated with the game's own views.
class ViewHelpDialog : public SpriteView {
 public:
  ViewHelpDialog(Autocleaner* owner, const KSport* ksport, const Clicked& functionClose);

  void turnPage(int32_t step);

 private:
  Ref<Button> addArrow(int32_t step);
  std::string nameOfPage() const;
  Ref<DisplayObject> mkIllustration();
  void addTicket(double y);

  const KSport* const m_ksport;
  int32_t m_ipage = 0;
  Ref<SpriteRow> m_page;
  Ref<Button> m_buttonBack, m_buttonForward;
};

}  // namespace live_betting
