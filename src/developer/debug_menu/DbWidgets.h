#pragma once

#include <string>
#include <vector>

#include "developer/VellumView.h"

namespace glaze {
class Quad;
}

namespace developer {

// The controls of the start-up debug menu. The game's own controls can't be used there: they need textures, and the
// menu is shown before the client knows where to load them from.

class DbButton : public VellumView {
 public:
  DbButton(std::string_view st, const Callback<void()>& fnClicked, double minWidth = 0);

 private:
  void onPress(glaze::TouchEvent& event);

  Ref<glaze::Quad> m_background;
};

class DbCheckbox : public VellumView {
 public:
  // Shows and sets `*fSwitch`, which must outlive the checkbox.
  DbCheckbox(std::string_view st, bool* fSwitch);

 private:
  void toggle();

  bool* const m_fSwitch;
  Ref<glaze::Quad> m_tick;
};

// A drop-down. At first its first entry is selected, and it calls back only for changes.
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

// A box with a heading and rows.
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
