#pragma once

#include "games/live_betting/model/EntryHistory.h"
#include "games/live_betting/views/Styles.h"

namespace live_betting {

class MavEntries;
class ViewTutorials;

// The list of the player's entries, over the darkened room. The details of an entry replace it.
class ViewEntryHistory : public SpriteView {
 public:
  ViewEntryHistory(Autocleaner* owner, MavEntries* mav, ViewTutorials* tutorials);
  ~ViewEntryHistory() override;

  // The object from which collected coins fly to the counter.
  DisplayObject* source() const { return m_source; }

 private:
  Ref<DisplayObject> mkTextBetweenCoins();
  void onLoaded();
  void onResultsChanged();
  void announceWinnings();
  void offerTutorial();
  Ref<DisplayObject> createRow(LazyimgTabPanelEntry& entry);
  void collect(std::optional<Long> idEntry, Triggering* button);
  void refreshRows();
  void onDetails();

  const Ref<MavEntries> m_mav;
  const Ref<ViewTutorials> m_tutorials;
  Ref<Container> m_panel;
  Ref<SpriteHeaderBar> m_spriteHeader;
  Ref<ListboxLazy> m_listboxlazy;
  Ref<Button> m_buttonCollect;
  Ref<Label> m_labelEmpty;
  Ref<DisplayObject> m_imageWatermark, m_source, m_viewDetailedResults;
};

}  // namespace live_betting
