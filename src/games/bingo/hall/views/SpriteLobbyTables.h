#pragma once

#include "games/bingo/hall/views/HallSprites.h"

namespace bingo::hall {

// The row of tables with the players who sit there, and a marker over the player's own seat.
class SpriteLobbyTables : public SpriteBingo {
 public:
  using Tapped = Callback<void(int32_t itable)>;
  SpriteLobbyTables(SpriteBingo* parent, BingoStatics* hall, const Tapped& functionTapped);

  void populateTables();
  // Shows a gift that rises from the table.
  void awardTableCharm(int32_t tableid, const std::string& urlItem);

 private:
  struct Seat {
    int32_t userid = BingTable::EMPTY_ID;
    Ref<SpritePlayer> picture;
  };
  struct SpriteLobbyTable {
    Ref<ButtonText> button;
    Ref<Label> labelGifts;
    std::array<Seat, BingTable::MAX_SEATS> rgseat;
  };

  void seat(int32_t itable, int32_t iseat, int32_t userid);

  const Ref<BingoStatics> m_hall;
  const Tapped m_functionTapped;
  std::array<SpriteLobbyTable, BingTables::MAX_TABLES> m_rgtable;
  Ref<SpriteBingo> m_pictures, m_marker;
};

}  // namespace bingo::hall
