#pragma once

#include <map>

#include "games/daily_fantasy/mavs/MavLineupEditor.h"
#include "games/daily_fantasy/views/SpriteScreen.h"

namespace daily_fantasy {

class SpriteAthleteListItem;
class SpriteLineupEditorFooter;
class SpriteLineupManagerContent;

// The editor: the slots on the left, and on the right the athletes who may take the selected one.
class SpriteLineupEditorView : public SpriteScreen {
 public:
  SpriteLineupEditorView(ViewRoomDailyFantasy* room, MavLineupEditor* mav);
  ~SpriteLineupEditorView() override;

 private:
  void addTitle();
  void addLineupPanel();
  void addRosterPanel();
  void followMav();

  Ref<DisplayObject> createSlotRow(LazyimgTabPanelEntry& entry);
  Ref<DisplayObject> createRosterRow(LazyimgTabPanelEntry& entry);
  void applyState(SpriteAthleteListItem& row);
  void applyStates(ListboxLazy& listbox);
  static SpriteAthleteListItem* rowAt(ListboxLazy& listbox, int32_t index);
  void onDraftChanged();
  void showSlots();
  void placeCap();
  void onSlotSelected();
  void onRowsChanged();
  int32_t iFirstToShow() const;
  void onRosterRowClicked(AthleteListData* row);
  // Lets the slots pulse that an athlete may take; with none they stop.
  void highlightValidSlotsForAthlete(RosterData* athlete);

  void fillDropdown();
  void onDropdownChanged();
  void choose(int32_t ichoice);
  void onSearchTyped();
  void onSearchChanged();
  void onFilterChanged();
  void onLoading();
  void onSubmitted();
  void onRowInspected();
  void chooseStrategy();
  void onManagerOKPressed(SpriteLineupManagerContent* content);
  void confirmEntry();
  void onCloseClicked() override { m_mav->command_cancel(); }

  void onRosterArrived();
  void onSummariesArrived();
  void onPicked();

  const Ref<MavLineupEditor> m_mav;
  const double m_heightSlot;
  Ref<Label> m_labelCurrentSlot, m_labelNoResults;
  Ref<Dropdown> m_dropdown;
  bool m_fFillingDropdown = false;
  Ref<Button> m_buttonAuto, m_buttonTrash;
  Ref<Textinput> m_textinput;
  Ref<Checkbox> m_checkbox;
  Ref<SpriteHeaderBar> m_headerSlots, m_headerRoster;
  Ref<ListboxLazy> m_listboxSlots, m_listboxRoster;
  // The entries of the lists. An athlete keeps his entry, and so his row, while he stays in the list. The entry for
  // none is the separator.
  std::map<AthleteListData*, Ref<LazyimgDob>> m_mp_row_entry;
  Ref<DisplayObject> m_imageCap;
  Ref<SpriteLineupEditorFooter> m_footer;
};

}  // namespace daily_fantasy
