#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// The standings of the series, on a curtain. It falls, the game's scores are added, and the rows change places; then it
// calls back. Below the standings the player says that he is ready for the next game.
class SpriteRoundRecap : public ViewOfDraft {
 public:
  SpriteRoundRecap(ViewOfDraft* owner, const Callback<void()>& functionComplete);
  ~SpriteRoundRecap() override;

  void processPendingPlayers();
  void slideUpReadyWidget(const Clicked& functionLeave);
  void showReady();

 private:
  struct Row {
    int64_t scoreBefore, scoreAfter;
    Ref<ViewOfDraft> view;
    Ref<LabelWinnings> labelTotal;
    Ref<LabelNumber> labelRank;
  };

  void addRow(const ResultInfo& result);
  void countUp();
  void changePlaces();
  // Sorts the rows by a score. Returns whether any row has to move.
  bool rank(int64_t Row::*score, int32_t dtick);
  void updateReadyWidgetTime();
  void pressReady();

  std::vector<Row> m_rgrow;
  Ref<Label> m_labelPending;
  Ref<ViewOfDraft> m_readyWidget;
  Ref<LabelNumber> m_labelSeconds;
  Ref<ButtonText> m_buttonReady;
};

}  // namespace fivecarddraft
