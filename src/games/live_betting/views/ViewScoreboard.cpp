/*
 * Draws the scoreboard for one game or a line of text when there is none. Each new state of a game
 * arrives as another LiveGame object, and showGame then redraws everything on a new m_face, with
 * innings and diamond for baseball or drive and field for football. The state shown before is kept
 * in m_before if it belongs to the same game. Comparing the two decides which scores flash, what
 * slides, and whether the last play is faded in and heard.
 */
#include "games/live_betting/views/ViewScoreboard.h"

#include "services/tweening/Tweener.h"

namespace live_betting {

namespace viewScoreboard_cpp {

// The rows are 88 high with a gap of 8: the first spans 60 to 148, the second 156 to 244.
constexpr double kHeight = 330, kHeightRow = 88, kYCaptions = 32, kYRows[] = {60, 156}, kYSentence = 288;
constexpr double kXPlate = 40, kWidthPlate = 480;
constexpr uint32_t kPale = 0xA9C4E4;

constexpr int32_t kInningsShown = 9;
constexpr double kXInnings = 535, kStepInning = 86, kXTotals = 1335, kStepTotal = 104;
constexpr Point kDiamond{1830, 150};
constexpr double kReachDiamond = 92, kXAtBat = 2030;

// The field is 1560 wide for 120 yards, end zones included, so a yard is 13 wide.
constexpr Rect kField{1280, 60, 1560, 184};
constexpr double kYardsOfField = 120, kYardsOfEndZone = 10;

// The place of a base; home plate is 0.
Point placeOfBase(int32_t ibase) {
  // Steps from the centre, with y growing downward: home is at (1830, 242), first at (1922, 150),
  // second at (1830, 58) and third at (1738, 150).
  constexpr Point kWays[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
  return {kDiamond.x + kWays[ibase].x * kReachDiamond, kDiamond.y + kWays[ibase].y * kReachDiamond};
}

bool fRunnerOn(const LiveGame& game, int32_t ibase) {
  // The shift binds before the &. Each base has its own bit, so ibase must be 1 to 3; home plate
  // would give a negative shift.
  return game.jsonMetadata["bases"].whole() & LiveBettingCommon::BASES_FIRST << (ibase - 1);
}

// The place of a yard line that is so many yards ahead of the ball. The visitors play from left to right.
double xOfYard(const LiveGame& game, double yardsAhead = 0) {
  // Clamped so that a line beyond the goal is drawn on it. At yard 30 the visitors' ball is at
  // 1280 + 1560 * 40 / 120 = 1800, while the home team's is mirrored to yard 70, at 2320.
  double yard = std::clamp(game.jsonMetadata["yard"].whole() + yardsAhead, 0., 100.);
  return kField.x + kField.width * (kYardsOfEndZone + (game.jsonMetadata["home_has_ball"].flag() ? 100 - yard : yard)) /
                        kYardsOfField;
}

}  // namespace viewScoreboard_cpp

void ViewScoreboard::clear() {
  // The labels, pictures and tweeners of a drawing are made through m_face, so replacing it
  // removes them together.
  takeAway(m_face);
  addChild(m_face = make<SpriteRow>(this));
}

Ref<Label> ViewScoreboard::put(const FString& st, const Ref<StyleText>& style, Point middle, double widthMax) {
  return Put::center(m_face, m_face->mkLabel(st, style), middle, widthMax);
}

// Lets an object slide in. It must have been put where it is to end.
void ViewScoreboard::slideIn(DisplayObject* dob, Point offset) {
  // The offset leads from the end back to the start: a runner going from first to second has (92,
  // 92).
  m_face->mkTweener(dob, 400, &EasingSine::easeInOut)
      ->tweenFrom("x", dob->x() + offset.x)
      ->tweenFrom("y", dob->y() + offset.y)
      ->start();
}

void ViewScoreboard::showPlaceholder(const UpcomingGameDetails* upcoming) {
  clear();
  // Forgotten so that the next game is drawn afresh and without animations, even if it is the one
  // shown before.
  m_game = nullptr;
  FString st = upcoming ? LiveBettingCommon::st("board.next_game", upcoming->stMatchup())
                        : LiveBettingCommon::st("board.no_game");
  put(st, white(KText::Label70Bold), {kWidthRoom / 2, viewScoreboard_cpp::kHeight / 2}, kWidthRoom - 200);
}

void ViewScoreboard::showGame(LiveGame* game, const CacheManager& cache) {
  using namespace viewScoreboard_cpp;
  // Compares objects and not ids: the same object has nothing new to show, while a new object with
  // the same id is an update.
  if (game == m_game.get()) return;
  // Must be set before m_game is replaced. For another game it is null, so scores don't flash and
  // no play is announced.
  m_before = m_game && m_game->id == game->id ? m_game : nullptr;
  m_game = game;
  clear();
  // Row 0 is the visitors and row 1 the home team. The drawing code below relies on this order.
  for (int32_t irow : {0, 1}) {
    addPlate(*m_face, tx("frames/team_color_a_scoreboard"), {kXPlate, kYRows[irow], kWidthPlate, kHeightRow},
             cache.colorsOf(*game, irow), game->side(irow).stName, KText::Label60Bold);
  }
  put(stStatus(), tinted(KText::Label40Bold, kGold), {kXPlate + kWidthPlate / 2, kYCaptions});
  if (game->ksport == KSport::ProBaseball) {
    drawInnings();
    drawDiamond();
  } else {
    drawDrive();
    drawField();
  }
  drawSentence();
}

FString ViewScoreboard::stStatus() const {
  // Asked first, so that a delay is shown whether or not the game has begun.
  if (m_game->kgamestatus == KGameStatus::kDelayed) return LiveBettingCommon::st("delay");
  if (!m_game->fBegun()) return LiveBettingCommon::st("board.starts", SportsCommon::formatTime(m_game->dateStart));
  if (m_game->fDone()) return LiveBettingCommon::st("final");
  if (m_game->ksport == KSport::ProFootball)
    return FS(SportsCommon::stFullPeriodDescription(m_game->iperiod, m_game->ksport));
  std::string stInning = LiveBettingCommon::stOrdinal(m_game->iperiod);
  return m_game->fTopOfInning() ? LiveBettingCommon::st("board.top", stInning)
                                : LiveBettingCommon::st("board.bottom", stInning);
}

void ViewScoreboard::drawScore(int32_t irow, const Rect& cell) {
  Put::at(m_face, m_face->mkImage(tx("frames/value_cell_scoreboard"), cell.width, cell.height), {cell.x, cell.y});
  if (m_before && m_before->side(irow).score != m_game->side(irow).score) {
    // The gold lies over the cell but under the number, which is added afterwards and stays
    // readable while the gold fades.
    m_face->fadeOut(Put::at(m_face, m_face->mkQuad(cell.width, cell.height, kGold), {cell.x, cell.y}).get(), 600);
  }
  put(FS(text(m_game->side(irow).score)), tinted(KText::Label70Bold, 0), cell.center(), cell.width);
}

void ViewScoreboard::drawInnings() {
  using namespace viewScoreboard_cpp;
  const Ref<StyleText> styleCaption = tinted(KText::Label35Bold, kPale), styleRuns = white(KText::Label55Bold);
  for (int32_t i = 0; i < kInningsShown; ++i) {
    // Shows the last nine innings once there are more: in inning 7 the columns are 1 to 9, in
    // inning 11 they are 3 to 11.
    int32_t inning = std::max(m_game->iperiod, kInningsShown) - kInningsShown + 1 + i;
    double x = kXInnings + (i + 0.5) * kStepInning;
    put(FS(text(inning)), styleCaption, {x, kYCaptions});
    for (int32_t irow : {0, 1}) {
      const Point middle{x, kYRows[irow] + kHeightRow / 2};
      // Lights the cell of the team at bat: the visitors in the top half, the home team in the
      // bottom half.
      bool fLit = m_game->fInProgress() && inning == m_game->iperiod && m_game->fTopOfInning() == (irow == 0);
      Put::center(m_face, m_face->mkQuad(kStepInning - 6, kHeightRow, fLit ? 0xE8901C : 0, fLit ? 0.9 : 0.35), middle);
      const auto& scores = m_game->side(irow).mp_iperiod_score;
      // In the top half, the home team's cell stays empty even if the data already has a score for
      // that inning.
      bool fYetToBat = irow == 1 && inning == m_game->iperiod && m_game->fTopOfInning();
      if (scores.contains(inning) && !fYetToBat) put(FS(text(scores.at(inning))), styleRuns, middle, kStepInning);
    }
  }
  for (int32_t icolumn = 0; const char* stCaption : {"R", "H", "E"}) {
    double x = kXTotals + icolumn * kStepTotal;
    put(FS(stCaption), styleCaption, {x + kStepTotal / 2, kYCaptions});
    for (int32_t irow : {0, 1}) {
      const Rect cell{x + 4, kYRows[irow], kStepTotal - 8, kHeightRow};
      // Runs go through drawScore so that a change flashes. The cast to void gives both branches
      // the same type.
      icolumn == 0 ? drawScore(irow, cell)
                   : void(put(FS(m_game->stStatistic(irow, icolumn)), styleRuns, cell.center(), cell.width));
    }
    ++icolumn;
  }
}

void ViewScoreboard::drawDiamond() {
  using namespace viewScoreboard_cpp;
  Put::center(m_face, m_face->mkImage(tx("frames/diamond")), kDiamond);
  // Without play there are no runners, batter, pitcher or outs to show.
  if (!m_game->fInProgress()) return;
  const platform::Json& json = m_game->jsonMetadata;
  for (int32_t ibase = 1; ibase <= 3; ++ibase) {
    if (!fRunnerOn(*m_game, ibase)) continue;
    auto runner = Put::center(m_face, m_face->mkImage(tx("icons/runner")), placeOfBase(ibase));
    // The data tells only which bases are taken, so when that changes, runners slide in from the
    // base before theirs; a runner on first comes from home plate.
    if (m_before && m_before->jsonMetadata["bases"].whole() != json["bases"].whole())
      slideIn(runner, placeOfBase(ibase - 1) - placeOfBase(ibase));
  }
  auto addLine = [&](const FString& stCaption, std::string_view stValue, double y) {
    Put::left(m_face, m_face->mkLabel(stCaption, tinted(KText::Label40Bold, kPale)), {kXAtBat, y});
    Put::left(m_face, m_face->mkLabelString(stValue, white(KText::Label55Bold)), {kXAtBat + 220, y}, 590);
  };
  addLine(LiveBettingCommon::st("board.batter"), json["batter"].text(""), 70);
  addLine(LiveBettingCommon::st("board.pitcher"), json["pitcher"].text(""), 142);
  // The value is empty because the three lamps below take its place.
  addLine(LiveBettingCommon::st("board.outs"), "", 214);
  for (int32_t i = 0; i < 3; ++i) {
    // Lamps are lit from the left: with 2 outs, those at 2275 and 2339 are red and the one at 2403
    // stays dark.
    Put::center(m_face, m_face->mkImage(tx("icons/runner")), {kXAtBat + 245 + 64 * i, 214})
        ->setColor(i < json["outs"].whole() ? 0xFF5040 : 0x203050);
  }
}

void ViewScoreboard::drawDrive() {
  using namespace viewScoreboard_cpp;
  constexpr double kXScore = 535, kXClock = 1010;
  for (int32_t irow : {0, 1}) drawScore(irow, {kXScore, kYRows[irow], 150, kHeightRow});
  if (!m_game->fInProgress()) return;
  const platform::Json& json = m_game->jsonMetadata;
  FString stClock = LiveBettingCommon::st("board.clock", LiveBettingCommon::stOrdinal(json["quarter"].whole()),
                                          json["play_clock"].text(""));
  put(m_game->fHalftime() ? LiveBettingCommon::st("board.halftime") : stClock, white(KText::Label55Bold),
      {kXClock, kYRows[0] + kHeightRow / 2}, 480);
  // A down of 0 means that there is none to show.
  if (json["down"].whole() > 0) {
    FString stDown = LiveBettingCommon::st("board.down", LiveBettingCommon::stOrdinal(json["down"].whole()),
                                           json["distance"].whole());
    put(stDown, tinted(KText::Label70Bold, kGold), {kXClock, kYRows[1] + kHeightRow / 2}, 480);
  }
  Put::center(m_face, m_face->mkImage(txnameLeague(KSport::ProFootball, "sm"), 56, 56),
              {kXScore + 190, kYRows[json["home_has_ball"].flag()] + kHeightRow / 2});
}

void ViewScoreboard::drawField() {
  using namespace viewScoreboard_cpp;
  Put::at(m_face, m_face->mkImage(tx("frames/field"), kField.width, kField.height), {kField.x, kField.y});
  if (!m_game->fInProgress()) return;
  // Marks the line the offence must reach, which is the goal line if the distance goes beyond it.
  Put::center(m_face, m_face->mkQuad(8, kField.height, 0xFFE600),
              {xOfYard(*m_game, m_game->jsonMetadata["distance"].whole()), kField.center().y});
  auto ball = Put::center(m_face, m_face->mkImage(txnameLeague(KSport::ProFootball, "sm")),
                          {xOfYard(*m_game), kField.center().y - 20});
  // Slides only sideways, and only if the earlier state had a ball in play. A visitors' gain from
  // yard 30 to 37 starts at 1800 - 1891 = -91.
  if (m_before && m_before->fInProgress()) slideIn(ball, {xOfYard(*m_before) - xOfYard(*m_game), 0});
}

void ViewScoreboard::drawSentence() {
  const platform::Json& json = m_game->jsonMetadata;
  auto label = put(FS(json["last_play"].text("")), white(KText::Label50),
                   {kWidthRoom / 2, viewScoreboard_cpp::kYSentence}, kWidthRoom - 100);
  // An update within the same play, or the first sight of a game, shows the sentence without fade
  // or sound.
  if (!m_before || m_before->jsonMetadata["play"] == json["play"]) return;
  m_face->fadeIn(label);
  // Events without a sound give null and stay silent.
  if (Ksound* ksound = KsoundLiveBetting::ofEvent(json["event"].text(""))) ksound->play(this);
}

}  // namespace live_betting
