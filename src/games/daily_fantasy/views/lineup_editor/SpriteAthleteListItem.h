#pragma once

#include "games/daily_fantasy/mavs/MavLineupEditor.h"
#include "games/daily_fantasy/views/Styles.h"

namespace daily_fantasy {

// The header of the slots, and of the roster. However the roster is sorted, athletes whom a search has found elsewhere
// stay below the separator, which is an entry without data.
class SpriteHeaderBarLineupEditor : public SpriteHeaderBar {
 public:
  static constexpr double heightBar = 100;
  SpriteHeaderBarLineupEditor(Autocleaner* autocleanerParent, double widthBar, bool fIsDraft);

 protected:
  int sortVector(LazyimgDob* a, LazyimgDob* b) const override;
};

// A row of the slots or of the roster. It decides nothing: the editor sets its look, and gets its clicks.
class SpriteAthleteListItem : public SpriteRow {
 public:
  // `functionClick` is called for clicks on the row's body and on its position button.
  SpriteAthleteListItem(LazyimgTabPanelEntry& entry, MavLineupEditor* mav, const Clicked& functionClick);

  const Ref<AthleteListData> listData;
  void setState(bool fSelected, bool fDraftable);
  // The first lets the row pulse until it is told to stop; the second lets it flash once, after a delay.
  void pulse(bool fPulse);
  void flash(int32_t dtickDelay);
  Button* buttonPosition() const { return m_buttonPosition; }
  Button* buttonName() const { return m_buttonName; }

 private:
  void addGrounds(double width, double height, const Clicked& functionClick);
  void addButtonPosition(const Clicked& functionClick);
  void addAthlete(const SpriteHeaderBar& header, MavLineupEditor* mav, double width);
  Ref<Label> mkText(const FString& st, const Ref<StyleText>& style = KStyleTextDFS::LabelSmall);
  void startLight(int32_t dtickDelay, int32_t dtick, int32_t count);

  const double m_heightInner;
  bool m_fSelected = false;
  Ref<DisplayObject> m_groundNormal, m_groundSelected, m_groundUndraftable, m_highlight;
  Ref<Button> m_buttonBody, m_buttonPosition, m_buttonName;
  std::vector<Ref<Label>> m_rglabel;
  Ref<Tweener> m_tweener;
};

}  // namespace daily_fantasy
