#pragma once

#include <vector>

#include "core/broadcasting/Broadcast.h"

namespace app {

// The players whose profiles were looked at, each once and the latest last. It outlives the profile dialog.
class HistoryProfile : public BroadcastBase {
 public:
  static HistoryProfile* instance();

  PROPERTY(bool, fCanGoBack)
  void add(int32_t userid);
  // Removes the latest player, and returns the one before.
  int32_t popToNextPlayer();
  void clear();

 private:
  std::vector<int32_t> m_rguserid;
};

}  // namespace app
