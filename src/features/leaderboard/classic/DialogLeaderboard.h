#pragma once

#include <set>

#include "app/model_view/DialogView.h"
#include "core/helpers/Delayer.h"
#include "display/checkboxes/Checkbox.h"
#include "display/dropdowns/Dropdown.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/radio_buttons/Radio.h"
#include "features/leaderboard/classic/MavLeaderboard.h"

namespace leaderboard::classic {

using namespace app;

// The classic leaderboard, with a card for each position, side by side. Cards that come into view ask for their data,
// and the requests of a quarter of a second are sent together.
class DialogLeaderboard : public DialogView {
 public:
  DialogLeaderboard(Autocleaner* owner, MavLeaderboard* mav);

 private:
  class LazyimgLeaderboardItem;

  void addControls();
  void onControls();
  void onState();
  void showList();
  void showRank();

  void queueMavRequest(int32_t position);
  void processQueue();
  void onRows(int32_t first, const MavLeaderboard::Rows& rgmav);
  void showArrived();

  const Ref<MavLeaderboard> m_mav;
  Ref<Dropdown> m_dropdownGames;
  Ref<Radiogroup> m_radioGroupTimeframe;
  Ref<Checkbox> m_checkboxFriendsOnly;
  Ref<ListboxLazy> m_listbox;
  // `m_note` is shown over the list, `m_rank` below it.
  Ref<DisplayObject> m_note;
  Ref<Container> m_rank;
  std::set<int32_t> m_positionsWaiting, m_positionsArrived;
  Timer m_timerQueue{this}, m_timerArrived{this};
};

}  // namespace leaderboard::classic
