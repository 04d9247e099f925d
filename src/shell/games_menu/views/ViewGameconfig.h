#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

class MavGameconfig;

// Rows of buttons for the options of a game. Bet sizes that the player can't afford are dimmed, and tell why when they
// are clicked.
class ViewGameconfig : public SpriteView {
 public:
  ViewGameconfig(Autocleaner* owner, MavGameconfig* mav, double width);

  double height() const override { return m_y; }

 private:
  template <class T>
  using Get = const T* const& (MavGameconfig::*)() const;
  template <class T>
  using Set = void (MavGameconfig::*)(const T*);

  // Adds a row with a button for each value.
  template <class T, class Values>
  std::vector<Ref<ButtonText>> addChoice(const FString& stTitle, const Values& values, Prop prop, Get<T> get,
                                         Set<T> set);
  template <class T>
  void showChosen(ButtonText* button, const T* value, Get<T> get);
  void onPrivate(Triggering* checkbox);
  void showAvailable();

  const Ref<MavGameconfig> m_mav;
  const double m_width;
  double m_y = 0;
  std::vector<Ref<ButtonText>> m_rgbuttonBetsize;
  Ref<Label> m_labelReason;
};

}  // namespace shell
