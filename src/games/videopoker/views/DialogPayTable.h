#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace videopoker {

// The pay table: what each hand pays at each of the five bets. It lies on the table, where the bet can still be
// changed.
class DialogPayTable : public ViewOfTable {
 public:
  DialogPayTable(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound, const Clicked& functionClose);
  ~DialogPayTable() override;

 private:
  void addPayouts();
  void lightColumn();

  Ref<glaze::Quad> m_quadColumn;
};

}  // namespace videopoker
