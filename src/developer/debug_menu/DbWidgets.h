#pragma once

#include <string>
#include <vector>

#include "developer/VellumView.h"

namespace glaze {
class Quad;
}

namespace developer {

// The few controls of the start-up debug menu, black on light. The game's own need textures, and the menu comes before
// it is known where those are.

class DbButton : public VellumView {
 public:
  DbButton(std::string_view st, const Callback<void()>& fnClicked, double minWidth = 0);

 private:
  void onPress(glaze::TouchEvent& event);

  Ref<glaze::Quad> m_background;
};

class DbCheckbox : public VellumView {
 public:
  // It shows and sets a switch that outlives it.
  DbCheckbox(std::string_view st, bool* fSwitch);

 private:
  void toggle();

  bool* const m_fSwitch;
  Ref<glaze::Quad> m_tick;
};

// It begins on its first entry, and tells only of changes.
class DbComboBox : public VellumView {
 public:
  DbComboBox(const std::vector<std::string>& rgst, const Callback<void(int32_t i)>& fnChanged);

 private:
  void toggleItems();
  void select(int32_t i, const std::string& st);

  const Callback<void(int32_t)> m_fnChanged;
  const Ref<VellumView> m_items = make<VellumView>();
  Ref<LabelString> m_label;
  int32_t m_iSelected = 0;
};

// Rows under a heading.
class DbGroup : public VellumView {
 public:
  explicit DbGroup(std::string_view stTitle);

  void addText(std::string_view st);
  void addCheckbox(std::string_view st, bool* fSwitch);
  void addComboBox(std::string_view stLabel, const std::vector<std::string>& rgst,
                   const Callback<void(int32_t i)>& fnChanged);

 private:
  void addComponent(DisplayObject* dob, double dxIndent = 0, double dyAfter = 5);

  double m_y = 5;
};

}  // namespace developer
