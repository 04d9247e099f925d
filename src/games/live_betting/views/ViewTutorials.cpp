/*
 * Shows one-time hints as tooltips placed at a target. A table gives the text, the alignment and
 * the handling of touches for a tutorial, and the mav remembers which ones have been seen.
 * showTutorialFor opens a tooltip if none is open. hideTooltip removes it and fires trig_hidden,
 * whether the tooltip itself or a touch on the room asked for it.
 */
#include "games/live_betting/views/ViewTutorials.h"

#include "gamekit/sports/views/SpriteTooltip.h"
#include "games/live_betting/mavs/MavRoomLiveBetting.h"

namespace live_betting {

namespace viewTutorials_cpp {

using enum SpriteTooltip::Align;

constexpr struct Hint {
  Tutorial tutorial;
  std::string_view stKey;
  SpriteTooltip::Align align = Default;
  bool fBlocking = false;
} kHints[] = {
    {TUTORIAL_SELECT_GAME, "select_game"},
    {TUTORIAL_CLICK_BET, "click_bet.MLB"},
    {TUTORIAL_CHOOSE_ANSWER, "choose_answer", Below, true},
    {TUTORIAL_CANCEL_BET, "cancel_bet", Above, true},
    {TUTORIAL_WIN_DETAILS, "win_details"},
    {TUTORIAL_BET_CONFIRM, "bet_confirm", Below},
    {TUTORIAL_AFTER_BET, "after_bet"},
    {TUTORIAL_UPDATED_ENTRIES, "updated_entries"},
    {TUTORIAL_COLLECT_WINNINGS, "collect_winnings"},
    {TUTORIAL_DETAILED_RESULTS, "detailed_results"},
    {TUTORIAL_LIGHTNING_BET, "lightning_bet", Above, true},
    {TUTORIAL_CLICK_BET_NFL, "click_bet.NFL"},
    {TUTORIAL_LIGHTNING_BET_NFL, "lightning_bet.NFL", Above, true},
    {TUTORIAL_LIGHTNING_BET_NFL_2, "lightning_bet.NFL.2", Above, true},
};

}  // namespace viewTutorials_cpp

ViewTutorials::ViewTutorials(Autocleaner* owner, MavRoomLiveBetting* mav) : SpriteView(owner), m_mav(mav) {}

ViewTutorials::~ViewTutorials() = default;

bool ViewTutorials::showTutorialFor(Tutorial tutorial, DisplayObject* dobTarget) {
  using namespace viewTutorials_cpp;
  if (m_tooltip || !dobTarget || m_mav->fSeenTutorial(tutorial)) return false;
  // The result of the search is used unchecked, so a tutorial passed in here needs a row in
  // kHints.
  const Hint& hint = *std::ranges::find(kHints, tutorial, &Hint::tutorial);
  SpriteTooltip::Look look{tx("frames/tooltip_body"), tx("frames/tooltip_tail"), KText::Label60Bold, kWidthRoom,
                           kHeightRoom};
  auto tooltip =
      make<SpriteTooltip>(this, LiveBettingCommon::st(text("tutorial.", hint.stKey)),
                          Callback<void()>{this, &ViewTutorials::hideTooltip}, hint.fBlocking, look, hint.align);
  addChild(m_tooltip = tooltip);
  tooltip->positionAt(dobTarget);
  m_fBlocking = hint.fBlocking;
  // Marked as seen on opening, not on closing. A tutorial turned down because another one was open
  // stays unmarked and can be tried again.
  m_mav->setTutorialSeen(tutorial);
  return true;
}

void ViewTutorials::hideTooltip() {
  if (!m_tooltip) return;
  takeAway(m_tooltip);
  triggers().fire(trig_hidden);
}

void ViewTutorials::onTouchBegan() {
  // A blocking tooltip closes through the callback it was given instead.
  if (!m_fBlocking) hideTooltip();
}

}  // namespace live_betting
