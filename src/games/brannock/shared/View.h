#pragma once

#include "display/buttons/ButtonText.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/texture_assets/ImageX.h"
#include "games/brannock/shared/BrannockStage.h"
#include "games/brannock/shared/Context.h"
#include "games/brannock/shared/SoundManagers.h"
#include "games/brannock/shared/TextStyles.h"
#include "services/tweening/Tweener.h"

namespace brannock {

constexpr uint32_t kLime = StaticSettings::PRIMARY_YELLOW_COLOR, kWhite = 0xFFFFFF, kInk = 0x16191E;
constexpr int32_t kDtickTween = StaticSettings::MAGIC_TWEEN_DURATION;

// One line of text in a box. It is aligned as its style says, and shrinks if it is too long.
class TextBox : public Container {
 public:
  TextBox(Label* label, const Rect& rc);
  void setSt(const FString& st);
  void setNumber(int32_t number) { setSt(FS(text(number))); }
  void setColor(uint32_t rgb);

 private:
  void fit();

  const Ref<Label> m_label;
  const Rect m_rc;
};

// The base of the game's views. What its functions add are children, and live as long as the view.
class View : public Mediated {
 public:
  // Views that only group others are instances of this class itself.
  explicit View(Context& context) : Mediated(&context), context(context), m_contextKept(&context) {}

  Context& context;
  template <class T>
  T& model() const {
    return context.get<T>();
  }
  const CardSet& cards() const { return context.cache().data; }
  // Plays one of the place's own sounds.
  template <class Sounds>
  void play(const Ref<Ksound> Sounds::*ksound) const {
    auto& sounds = static_cast<Sounds&>(*context.assets->sounds);
    sounds.play(sounds.*ksound);
  }
  // Called for each key, while this view is the topmost dialog or prompt.
  virtual void onKey(int) {}

  template <class V, class... Args>
  V* add(Point at, Args&&... args) {
    Ref<V> view = make<V>(context, std::forward<Args>(args)...);
    view->setPosition(at.x, at.y);
    addChild(view);
    return view;
  }
  // Makes a child whose mediator is mapped as `Manual`.
  template <class V, class... Args>
  V* addMediated(Point at, Args&&... args) {
    V* view = add<V>(at, std::forward<Args>(args)...);
    context.createMediator(view);
    return view;
  }
  glaze::Quad* addQuad(const Rect& rc, uint32_t rgb, double alpha = 1);
  // Adds a picture. Names are as for `tx`.
  ImageX* addImage(std::string_view name, const Rect& rc);
  // Adds one of the game's card animations. It plays once, and is then removed unless it `fStays`.
  SpriteArmature* addAnimation(std::string_view name, Point at, bool fStays = false);
  DisplayObject* addPanel(std::string_view name, const Rect& rc, double border = 40);
  TextBox* addText(const FString& st, const Ref<StyleText>& style, const Rect& rc);
  Label* addParagraph(const FString& st, const Ref<StyleText>& style, const Rect& rc);
  ButtonText* addButton(const Ref<StyleButton>& style, const FString& st, const Rect& rc, const Clicked& functionClick);
  // Adds a button without text.
  Button* addButton(const Ref<StyleButton>& style, const Rect& rc, const Clicked& functionClick);

  // Makes a click that sends an event.
  Clicked sending(EventName name, const Record& record = {});
  // Shows a bubble with this text while the pointer is on the object.
  void explain(DisplayObject* dob, const FString& st);
  // Makes a tween that slows down at its end, and ends with the view's owner. The caller starts it.
  Tweener* tween(DisplayObject* dob, int32_t dtick = kDtickTween);
  // Enlarges an object a little for a moment.
  void pulse(DisplayObject* dob);

 private:
  void onExplained(const FString& st, glaze::TouchEvent& event);

  const Ref<Context> m_contextKept;
};

// Makes a view of class V, for `promptClass` and `dialog` of a record. The view's constructor may take the record too.
template <class V>
Ref<View> classOf(Context& context, const Record& record) {
  if constexpr (std::is_constructible_v<V, Context&, const Record&>) {
    return make<V>(context, record);
  } else {
    return make<V>(context);
  }
}

// A rectangle with this centre.
constexpr Rect around(Point center, double width, double height) {
  return {center.x - width / 2, center.y - height / 2, width, height};
}

}  // namespace brannock
