#pragma once

#include "games/daily_fantasy/mavs/MavLineupEditor.h"
#include "games/daily_fantasy/views/Styles.h"

namespace daily_fantasy {

// The head of the slots, and that of the roster. What a search has found elsewhere stays below the separator, an entry
// without data, whatever the roster is sorted by.
class SpriteHeaderBarLineupEditor : public SpriteHeaderBar {
 public:
  static constexpr double heightBar = 100;
  SpriteHeaderBarLineupEditor(Autocleaner* autocleanerParent, double widthBar, bool fIsDraft);

 protected:
  int sortVector(LazyimgDob* a, LazyimgDob* b) const override;
};

// A row of either list. It decides nothing: it is told how to look, and hands on its clicks.
class SpriteAthleteListItem : public SpriteRow {
 public:
  // The function is called for the row's body and its position button.
  SpriteAthleteListItem(LazyimgTabPanelEntry& entry, MavLineupEditor* mav, const Clicked& functionClick);

  const Ref<AthleteListData> listData;
  void setState(bool fSelected, bool fDraftable);
  // Until it is told to stop; and once, after a delay.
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
