#pragma once

#include "display/lazy_list/LazyimgDob.h"
#include "display/lazy_list/SpriteRow.h"

namespace display {
class ListboxLazy;
}

namespace gamekit {

class LazyimgTabPanelEntry;

// The base of list rows whose backgrounds alternate, with an optional third background for disabled rows.
class SpriteOddEvenListItem : public SpriteRow {
 public:
  struct Grounds {
    std::string txnameEven, txnameOdd, txnameDisabled;
  };
  SpriteOddEvenListItem(const LazyimgTabPanelEntry& entry, const Grounds& grounds);

  void setFEvenIndex(bool fEvenIndex);
  bool fDisabled() const { return m_fDisabled; }
  void setFDisabled(bool fDisabled);

 private:
  Ref<DisplayObject> m_dobEven, m_dobOdd, m_dobDisabled;
  bool m_fEvenIndex = true, m_fDisabled = false;
};

// An entry of a list that knows its position, for the row that is made when it comes into view:
//
//   Ref<DisplayObject> ViewBets::createRow(LazyimgTabPanelEntry& entry) {
//     return make<RowBet>(entry.owner(), entry.data<Bet>(), entry.width(), entry.height(), entry.indexAdded);
class LazyimgTabPanelEntry : public LazyimgDob {
 public:
  using CreateDob = Callback<Ref<glaze::DisplayObject>(LazyimgTabPanelEntry& entry)>;
  LazyimgTabPanelEntry(Autocleaner* autocleaner, Object* data, double width, double height,
                       const CreateDob& functionCreateDob, int32_t indexAdded,
                       glaze::DisplayObject* dobHeader = nullptr);

  Autocleaner* owner() const { return m_owner; }
  template <class T>
  T* data() const {
    return key().as<T*>();
  }
  glaze::DisplayObject* dobHeader() const { return m_dobHeader; }
  int32_t indexAdded;

 protected:
  Ref<glaze::DisplayObject> createDob() override { return m_functionCreateDob(*this); }

 private:
  Autocleaner* const m_owner;
  const CreateDob m_functionCreateDob;
  const Weak<glaze::DisplayObject> m_dobHeader;
};

// Updates a list after its rows have moved: `LazyimgTabPanelEntry`s learn their new positions, and rows that exist
// change their backgrounds.
void restripe(ListboxLazy& listbox);

}  // namespace gamekit
