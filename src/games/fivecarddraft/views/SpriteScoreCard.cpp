/*
 * Builds a grid of hands whose cells begin as empty wells and are filled one row at a time. The
 * constructor draws the sheet and the row heads. addColumn places a player's name and wells, and
 * has to run before turnRow, which walks the columns that exist at that moment. turnRow fills a
 * row through fillCell, and lightBestOf then frames the best of it. The frame has to come after
 * the turn, because fillCell removes whatever the cell holds.
 */
#include "games/fivecarddraft/views/SpriteScoreCard.h"

#include <algorithm>

#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/fivecarddraft/model/TeamColors.h"
#include "games/fivecarddraft/views/PlayerHUD.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Tweener.h"

namespace fivecarddraft {
namespace spriteScoreCard_cpp {

constexpr Rect kRcSheet{20, 160, GAME_WIDTH - 40, 1460};
constexpr double kYHeads = 180, kYRows = 280, kDyRow = 262;
constexpr Rect kRcCell{0, 0, PlayerHUD::widthAvatar, 250}, kRcStripe{14, 14, 18, 222};
constexpr Rect kRcName{52, 10, 410, 72}, kRcTeam{52, 70, 262, 54}, kRcTotal{320, 72, 145, 120};
// Three parts of 92 from x = 40 end at 316, just before the total at 320.
constexpr Rect kRcPart{40, 125, 92, 62}, kRcPartName{40, 178, 92, 62}, kRcTrade{312, 182, 158, 58};

}  // namespace spriteScoreCard_cpp

SpriteScoreCard::SpriteScoreCard(ViewOfDraft* owner) : ViewOfDraft(owner) {
  using namespace spriteScoreCard_cpp;
  addFrame(tx("panel"), kRcSheet);
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    addLine(Common::abbreviationOf(rgkpositionCardOrder[icard]), {40, kYRows + kDyRow * icard, 145, kRcCell.height},
            {96, kLightBlue});
  }
}

SpriteScoreCard::~SpriteScoreCard() = default;

void SpriteScoreCard::addColumn(const ResultInfo& result, double x) {
  using namespace spriteScoreCard_cpp;
  Column& column = m_rgcolumn.emplace_back(Column{result, x});
  addLine(FS(result.seat.stPlayerName), {x, kYHeads, kRcCell.width, 90}, plain(58, result.fClient ? kYellow : kWhite));
  for (int32_t icard = 0; Ref<ViewOfDraft> & cell : column.cells) {
    // The pivot takes back the half height added here, so the content still starts at the row's
    // top, while scaleY in turnRow opens the cell from its middle. Row 0 gets y = 280 + 125 = 405
    // and draws from 280.
    cell = addAt(make<ViewOfDraft>(this), {x, kYRows + kDyRow * icard++ + kRcCell.height / 2});
    cell->setPivotY(kRcCell.height / 2);
    cell->addFrame(tx("well"), kRcCell);
    cell->addImage(tx("helmet"), kRcCell.grown(-155, -55))->setAlpha(0.12);
  }
}

void SpriteScoreCard::turnRow(int32_t icard) {
  m_sounds->play(SCORE_ROWFLIP);
  for (Column& column : m_rgcolumn) {
    fillCell(column.cells[icard], column.result, icard);
    mkTweener(column.cells[icard], 200, &EasingSine::easeOut)->tweenFromTo("scaleY", 0.05, 1)->start();
  }
}

void SpriteScoreCard::fillCell(ViewOfDraft* cell, const ResultInfo& result, int32_t icard) {
  using namespace spriteScoreCard_cpp;
  const ModelCard& card = result.modelhand[icard];
  cell->removeChildren(true);
  cell->addFrame(tx(result.fClient ? "cell_self" : "cell"), kRcCell);
  if (const auto* colors = TeamColors::getTeamColors(card.stTeam)) cell->addQuad(kRcStripe, colors->front());
  cell->addLine(FS(card.stName), kRcName, {62, kNavy})->setX(kRcName.x);
  cell->addLine(FS(Common::getLastName(card.stTeam)), kRcTeam, plain(44, 0x4A5A72))->setX(kRcTeam.x);

  const struct {
    const char* stkey;
    int32_t score;
    uint32_t color;
    bool fShown;
  } parts[] = {{"score.base", card.scoreBaseValue, kNavy, true},
               {"score.team", card.scoreSameTeamBonus, 0x1557C9, card.cNumSameTeam > 1},
               {"score.mvp", card.scoreMVPBonus, 0xC75400, card.fIsMVP}};
  // A hidden part takes no room, as dx grows after a shown one: an MVP without a team bonus has
  // the base at x = 40 and the MVP part at 132. A dx above 0 also means that a part came before,
  // so a plus is due.
  for (double dx = 0; const auto& part : parts) {
    if (!part.fShown) continue;
    cell->addLine(FS(text(dx > 0 ? "+" : "", part.score)), kRcPart.moved(dx, 0), {62, part.color});
    cell->addLine(Common::getString(part.stkey), kRcPartName.moved(dx, 0), {50, part.color});
    dx += kRcPart.width;
  }
  cell->addCounter(kRcTotal, {116, kNavy})->countTo(card.scoreTotalValue, 800);

  if (auto trade = result.mp_icard_scoreGained.find(icard); trade != result.mp_icard_scoreGained.end()) {
    // Zero counts as a gain and reads +0; a loss brings its own minus. A slot that is not in the
    // map gets no line.
    bool fGain = trade->second >= 0;
    cell->addLine(Common::getString("score.trade", text(fGain ? "+" : "", trade->second)), kRcTrade,
                  {50, fGain ? 0x127A2Cu : 0xC21F1Fu});
  }
}

void SpriteScoreCard::lightBestOf(int32_t icard) {
  auto scoreOf = [&](const Column& column) { return column.result.modelhand[icard].scoreTotalValue; };
  // The maximum of an empty range is its end, which must not be dereferenced.
  if (m_rgcolumn.empty()) return;
  int32_t scoreBest = scoreOf(*std::ranges::max_element(m_rgcolumn, {}, scoreOf));
  for (Column& column : m_rgcolumn) {
    // Ties are all lit: with 12, 9 and 12 the first and the third column get a frame and a sound.
    if (scoreOf(column) < scoreBest) continue;
    column.cells[icard]->addFrame(tx("cell_best"), spriteScoreCard_cpp::kRcCell.grown(6, 6));
    m_sounds->play(column.result.fClient ? SCORE_ROWWIN : SCORE_PLAYERHIGHLIGHT);
  }
}

}  // namespace fivecarddraft
