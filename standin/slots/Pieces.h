#pragma once

#include "games/slotmachine/model/KposType.h"
#include "standin/art/Brush.h"
#include "standin/games_menu/GameArt.h"

namespace standin {

// Draws a symbol of the reels, in a game's colours and letters. It fills the brush, however tall that is. Theme symbols
// are those of the game's art in their order, unless one is given.
void drawPiece(Brush& brush, const GameArt& art, slotmachine::KposType kpos, std::string_view stSymbol = {});
// Draws a symbol blurred, as on a turning reel.
void drawPieceBlurred(Brush& brush, const GameArt& art, slotmachine::KposType kpos, std::string_view stSymbol = {});
// Draws a framed background in the game's style.
void drawTile(Brush& brush, const GameArt& art, const Rect& rect, uint32_t color);

}  // namespace standin
