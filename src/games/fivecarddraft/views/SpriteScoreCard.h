#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// All hands side by side: a column for each player, and a row for each position. The rows are turned one by one.
class SpriteScoreCard : public ViewOfDraft {
 public:
  explicit SpriteScoreCard(ViewOfDraft* owner);
  ~SpriteScoreCard() override;

  void addColumn(const ResultInfo& result, double x);
  void turnRow(int32_t icard);
  // Highlights the card that has scored the most in this row.
  void lightBestOf(int32_t icard);

 private:
  struct Column {
    ResultInfo result;
    double x;
    std::array<Ref<ViewOfDraft>, cCardsInHand> cells;
  };

  void fillCell(ViewOfDraft* cell, const ResultInfo& result, int32_t icard);

  std::vector<Column> m_rgcolumn;
};

}  // namespace fivecarddraft
