#pragma once

#include "games/brannock/lobby/LobbyView.h"

// The pages of cards that the collection and the deck builder share.
namespace brannock {

// Shows cards in two rows, page by page.
class CardPages : public LobbyView {
 public:
  static constexpr double kDxCell = 372, kDyCell = 575;
  void refresh();
  // Returns to the first page, since other cards are shown now.
  void showFirstPage();
  void onKey(int code) override;

 protected:
  CardPages(Context& context, int32_t ccolumn);
  virtual bool fShows(const CardData& card) const = 0;
  // Adds what is shown for one card, with the card's middle at the point.
  virtual void addCell(View& page, Point at, int32_t id) = 0;

 private:
  void turnPage(int32_t step);

  const int32_t m_ccolumn;
  int32_t m_ipage = 0;
  std::optional<CardIds> m_rgidShown;
  Ref<View> m_page;
  TextBox* m_number;
  Button *m_buttonPrevious, *m_buttonNext;
};

// A row of choices that filter the cards on such pages. It sends `kSortOn`, with the group as `id` and the value as
// `count`.
class RefineOptions : public LobbyView {
 public:
  void toggle(const Record& record);

 protected:
  RefineOptions(Context& context, Refinement& refinement, bool fManage)
      : LobbyView(context), m_refinement(refinement), m_fManage(fManage) {}
  void addChip(Refinement::Group group, int32_t value, const FString& st, double width);
  void addPositions(bool fOffense);
  void addPowersAndRarities();

 private:
  struct Chip {
    Button* button;
    Refinement::Group group;
    int32_t value;
  };

  Refinement& m_refinement;
  const bool m_fManage;
  std::vector<Chip> m_rgchip;
};

template <class V>
void RefineOptionsMediator(Mediator& mediator, V& view) {
  mediator.on(KlobbyEvent::kSortOn, {&view, &RefineOptions::toggle});
}

template <class V>
void CardPagesMediator(Mediator& mediator, V& view) {
  mediator.follow(DataEvent::COLLECTION_DATA_LOADED, {&view, &CardPages::refresh});
  mediator.on(KlobbyEvent::kRefined, {&view, &CardPages::showFirstPage});
  mediator.on(KlobbyCommandEvent::kSetScoutingMode, {&view, &CardPages::showFirstPage});
  mediator.on(UIEvent::KEY_PRESSED, {&view, [](V* view, const Record& key) { view->onKey(key.id); }});
}

}  // namespace brannock
