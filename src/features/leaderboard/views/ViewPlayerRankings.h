#pragma once

#include "display/lazy_list/SpriteRow.h"
#include "features/leaderboard/mavs/MavChoices.h"
#include "features/leaderboard/views/ViewSliding.h"

namespace leaderboard {

class MavLeaderboard;

// The rows of the list that is requested next. Until that has come it shows a spinner.
class ViewPlayerRankings : public ViewSliding {
 public:
  // The textures of the rows.
  struct Art {
    const char *txnameRow, *txnameRowMe, *txnameDot, *txnameSparks;
    const char* rgtxnameMedal[3];
  };

  ViewPlayerRankings(Autocleaner* owner, MavLeaderboard* mav, const Art* art, double width, double height);

 private:
  class LazyimgPlace;

  void update();
  void showRows();
  void fillRow(SpriteRow* row, MavGameplayer* mav, double widthRow);
  void addPlace(SpriteRow* row, Container* face, int32_t index);
  void fillGap(SpriteRow* row, double widthRow);
  void onRowClicked(MavGameplayer* mav, const Weak<SpriteRow>& row);

  const Ref<MavLeaderboard> m_mav;
  const Art& m_art;
  Ref<SpriteRow> m_shown;
  Ref<Object> m_rowsShown;
};

}  // namespace leaderboard
