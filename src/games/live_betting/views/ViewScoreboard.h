#pragma once

#include "games/live_betting/model/CacheManager.h"
#include "games/live_betting/views/Styles.h"

namespace live_betting {

// The scoreboard of the selected game. It is drawn anew for every play, and whatever differs from the board before
// moves: scores flash, runners and ball slide, the sentence fades in.
class ViewScoreboard : public SpriteView {
 public:
  using SpriteView::SpriteView;

  void showGame(LiveGame* game, const CacheManager& cache);
  // Announces the next game, or says that there is none.
  void showPlaceholder(const UpcomingGameDetails* upcoming);

 private:
  void clear();
  Ref<Label> put(const FString& st, const Ref<StyleText>& style, Point middle, double widthMax = -1);
  void slideIn(DisplayObject* dob, Point offset);
  FString stStatus() const;
  void drawScore(int32_t irow, const Rect& cell);
  void drawInnings();
  void drawDiamond();
  void drawDrive();
  void drawField();
  void drawSentence();

  Ref<LiveGame> m_game, m_before;  // the game before the last play; none if it was another one
  Ref<SpriteRow> m_face;
};

}  // namespace live_betting
