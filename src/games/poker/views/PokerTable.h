#pragma once

#include "core/helpers/UpdateManager.h"
#include "games/poker/mavs/GameModel.h"
#include "games/poker/views/SpriteSeat.h"

namespace rooms {
class ViewAvatar;
}

namespace poker {

// The table with its dealer, seats, board and chips. Each state describes the whole table, so this view compares it
// with what is shown, and moves whatever differs.
class PokerTable : public SpriteView, public IUpdatable {
 public:
  PokerTable(Autocleaner* owner, GameModel* gameModel, PokerAssetManager* assets);
  ~PokerTable() override;

  void addAvatar(rooms::ViewAvatar* avatar);
  // Puts each avatar on its player's seat, or among the watchers.
  void placeAvatars();
  void update(double dsecond) override;

  // The layer for chat bubbles. Announcements of wins lie above it.
  const Ref<Container> layerOfChatBubbles = make<Container>();

 private:
  struct Sitter {
    Weak<rooms::ViewAvatar> avatar;
    int32_t iplace = -2;  // kNobody for a watcher
  };

  const TableState& state() const { return m_gameModel->state(); }
  int32_t placeOf(int32_t iseat) const;
  SpriteSeat& seatOf(int32_t iseat) const { return *m_rgseat[placeOf(iseat)]; }
  void seatAvatar(rooms::ViewAvatar* avatar, int32_t iplace);
  void gesture(const std::string& name);

  void onChanged();
  void beginHand();
  void dealNext(int32_t cdealt);
  void showSeats();
  void showCards();
  void nameHand();
  void showBoard();
  void showChips();
  void playSounds();
  void slide(Ref<ChipStack> stack, Point to);
  Ref<ChipStack> addChips(int64_t amount, Point at);

  // The showdown, pot by pot. See PokerTableResult.cpp.
  void awardNextPot();
  void announce(int32_t ipot, const std::vector<TableState::Award>& awards);
  void celebrate(const std::vector<TableState::Award>& awards);

  const Ref<GameModel> m_gameModel;
  const Ref<PokerAssetManager> m_assets;
  const Ref<Container> m_farSide = make<Container>(), m_nearSide = make<Container>(), m_onFelt = make<Container>();
  std::array<Ref<SpriteArmature>, 2> m_rgdealer;
  // Seats and bets, in the order of `layout::kPlaces`.
  std::array<Ref<SpriteSeat>, kSeats> m_rgseat;
  std::array<Ref<ChipStack>, kSeats> m_rgbet;
  std::vector<Ref<ChipStack>> m_rgpot;
  std::vector<Ref<PokerCard>> m_rgcardBoard;
  std::vector<Sitter> m_rgsitter;
  Ref<ImageX> m_button;
  Ref<Label> m_labelVerdict, m_labelHandName;

  TableState m_shown;
  int32_t m_iseatViewed = 0, m_cpotAwarded = 0;
  double m_secondsTurnLeft = 0;
  bool m_fMyTurn = false;
  Timer m_timerDeal{this}, m_timerAward{this};
};

}  // namespace poker
