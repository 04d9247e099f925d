#pragma once

#include "display/SpriteContentContainer.h"
#include "display/lazy_list/Lazyscroll.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/lazy_list/StyleListbox.h"

namespace display {

class LazyconSprite;
class Scrollbar;
class ScrollerDob;
class Txman;

// A list that the player scrolls, of any length: only the entries in view have to exist. It is filled with entries, or
// follows a vector of the model:
//
//   listbox->syncSimple<Player>(rgplayerFriends, 800, 120, {this, &ViewFriends::fillRow});
//   void ViewFriends::fillRow(SpriteRow* row, Player* player, double width, double height) {
//     row->addChild(row->mkImage(…));
class ListboxLazy : public SpriteContentContainer, public Autocleaner {
 public:
  // `cimageToStore` is how many entries may stay built, in view or not; negative: all.
  ListboxLazy(Autocleaner* autocleanerParent, const Ref<StyleListbox>& style, double width, double height,
              int32_t cimageToStore);

  Autoclean& autoclean() override { return m_autoclean; }
  const Ref<StyleListbox>& style() const { return m_style; }
  MvectorLazyimg& rglazyimg() { return m_lazyscroll->rglazyimg(); }
  // Its properties tell the scroll position and the length of the content.
  ScrollerDob& scroller() { return *m_scroller; }
  Lazyscroll& lazyscroll() { return *m_lazyscroll; }

  // When off, the player can't scroll, and sees no scroll bar.
  void setFEnableUserScrolling(bool fEnable);
  // With `fPinOppositeEdge`, the view keeps showing the same end of what it shows, and not the same beginning.
  void resize(double width, double height, bool fPinOppositeEdge = false);
  void resizeContentWidth(double width);
  const std::optional<Rect>& rcClipOverride() const;
  void setRcClipOverride(const std::optional<Rect>& rcClip);

  // Makes an entry of the given size for each value of the vector, and calls `fillRow` to fill it. What is made through
  // the row, or with the row as its owner, ends with the row.
  template <class T>
  using FillRow = Callback<void(SpriteRow* row, T* value, double width, double height)>;
  template <class T>
  void syncSimple(MvectorOf_RO<T>* mvector, double width, double height,
                  const std::type_identity_t<FillRow<T>>& functionFillRow, double duSpacing = NAN) {
    checkSimple(width, height, bool(functionFillRow));
    // Called again for the same vector, this only changes the entries that come from now on.
    auto* simple = dynamic_cast<Simple<T>*>(m_simple.get());
    if (!simple) m_simple = simple = make<Simple<T>>().get();
    simple->listbox = this;
    simple->width = width, simple->height = height, simple->duSpacing = duSpacing;
    simple->fillRow = functionFillRow;
    rglazyimg().sync(this, mvector, {simple, &Simple<T>::createEntry});
  }

 protected:
  void onDispose() override;

 private:
  template <class T>
  struct Simple : virtual Object {
    struct Entry : LazyimgDob {
      Entry(const Simple& simple, T* value)
          : LazyimgDob(value, simple.width, simple.height, simple.duSpacing),
            listbox(simple.listbox),
            fillRow(simple.fillRow) {}
      Ref<DisplayObject> createDob() override {
        Ref<SpriteRow> row = make<SpriteRow>(listbox);
        fillRow(row, key().template as<T*>(), width(), height());
        return row;
      }
      ListboxLazy* listbox;
      FillRow<T> fillRow;
    };
    Ref<LazyimgDob> createEntry(T* value) { return make<Entry>(*this, value); }

    ListboxLazy* listbox;
    double width, height, duSpacing;
    FillRow<T> fillRow;
  };

  void placeScrollbar();
  static void checkSimple(double width, double height, bool fCreateDob);

  const Ref<StyleListbox> m_style;
  Autoclean m_autoclean;
  Ref<LazyconSprite> m_content;
  Ref<ScrollerDob> m_scroller;
  Ref<Lazyscroll> m_lazyscroll;
  Ref<Txman> m_txmanScrollbar;
  Ref<Scrollbar> m_scrollbar;
  Ref<Object> m_simple;  // makes the entries for `syncSimple`
};

}  // namespace display
