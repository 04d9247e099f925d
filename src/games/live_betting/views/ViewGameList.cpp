/*
 * Keeps a scrolling list of game tiles in step with the room's cache. On each change, the list of
 * the selected sport compares the cached game ids with its own, then adds, removes and sorts
 * entries without rebuilding the others. The tiles are created lazily and listen to the same
 * trigger by themselves. A tile gathers what it shows into a snapshot and redraws its face when
 * that differs from the last one; selection and flames are updated apart from it.
 */
#include "games/live_betting/views/ViewGameList.h"

#include "display/lazy_list/ListboxLazy.h"
#include "display/scrolling/ScrollerDob.h"
#include "games/live_betting/mavs/MavRoomLiveBetting.h"

namespace live_betting {

namespace viewGameList_cpp {

constexpr double xScoreBox = 261, widthScoreBox = 88, heightScoreBox = 78, kYRows[] = {21, 102};
// The part of the tile to the right of the scores, from x = 349 to 509. Its centre, (429, 102), is
// the origin for all that drawPeriod places.
constexpr Rect kBlankArea{xScoreBox + widthScoreBox, 21, 160, 162};

// Works for entries made in ViewGameList::update, whose key is the game.
Long idOf(LazyimgDob* entry) {
  return entry->key().as<LiveGame*>()->id;
}

}  // namespace viewGameList_cpp

ViewGamePreview::ViewGamePreview(Autocleaner* owner, MavRoomLiveBetting* mav, Long id)
    : ViewWithParticles(owner), m_mav(mav), m_id(id) {
  auto plate = [](std::string_view stState) { return tx(text("frames/scorebug_backplate_", stState)); };
  auto selected = StyleButtonTx::build().txnameUp(plate("selected")).finish();
  auto style = StyleButtonTx::build()
                   .txnameUp(plate("up"))
                   .txnameOver(plate("over"))
                   .txnameDown(plate("down"))
                   .styleSelected(selected);
  addChild(m_button = mkButton(style.finish(), nullptr, widthGamePreview, heightGamePreview,
                               {mav, &MavRoomLiveBetting::selectGame, id}));
  addChild(m_flames = make<Container>());
  subscribeTrig(mav, mav->trig_changed, {this, &ViewGamePreview::update});
  // A tile may be created between two changes, so it fills itself now and does not wait for the
  // next one.
  update();
}

ViewGamePreview::~ViewGamePreview() = default;

void ViewGamePreview::update() {
  const CacheManager& cache = m_mav->cache();
  LiveGame* game = cache.getGameByID(m_id);
  // A game that has left the cache, or whose sport is not selected, leaves the tile as it was last
  // drawn.
  if (!game || game->ksport != m_mav->ksport()) return;
  m_button->setSelected(game == m_mav->livegameShown());
  setFOnFire(cache.fOnFire(m_id));
  // One flag is for an entry on the period being played, the other for one on a period still to
  // come. If period 3 is on and bets are taken for period 4, an entry on 4 sets fAhead. If bets
  // are still for period 3, an entry on it sets just fNow. Before the start, the period for
  // betting counts as ahead whatever its number.
  bool fNow = game->fInProgress() && cache.fHasEntry(*game, game->iperiod);
  bool fAhead = !game->fDone() && (!game->fBegun() || game->getPeriodForBetting() > game->iperiod) &&
                cache.fHasEntry(*game, game->getPeriodForBetting());
  // The aliases are included because they come from the cache and not from the game. Anything else
  // that drawFace takes from outside the game must be added too, or its change will not cause a
  // redraw.
  Shown shown{game, cache.stAlias(*game, 0) + cache.stAlias(*game, 1), fNow, fAhead};
  // The snapshot is stored before drawing, since drawFace and drawPeriod read m_shown. The first
  // one differs from the empty default, so a new tile is drawn.
  if (std::exchange(m_shown, shown) != shown) drawFace();
}

void ViewGamePreview::drawFace() {
  using namespace viewGameList_cpp;
  const LiveGame& game = *m_shown.game;
  takeAway(m_face);
  addChild(m_face = make<SpriteRow>(this));
  // The face lies over the button and must let presses through to it.
  m_face->setTouchable(false);
  for (int32_t irow : {0, 1}) {
    Rect plate{21, kYRows[irow], xScoreBox - 21, heightScoreBox};
    addPlate(*m_face, tx("frames/team_color_a_scorebug"), plate, m_mav->cache().colorsOf(game, irow),
             m_mav->cache().stAlias(game, irow), KText::Label60Bold);
    Put::center(m_face, m_face->mkLabelNumber(game.side(irow).score, KText::Label60),
                {xScoreBox + widthScoreBox / 2, plate.center().y}, widthScoreBox);
  }
  drawPeriod();
  if (!m_shown.fEntryAhead) return;
  constexpr Point kBadge{58, 44};
  Put::center(m_face, m_face->mkImage(tx("icons/scorebug_inning_ready")), kBadge);
  Put::center(
      m_face,
      m_face->mkLabelString(LiveBettingCommon::stOrdinal(game.getPeriodForBetting()), white(KText::Label40Bold)),
      kBadge);
}

// Fills the blank area according to the state of the game: date and time before the start, then
// the period or clock, and a final mark at the end. A finished baseball game shows its last inning
// as well, so that case runs on past the mark.
void ViewGamePreview::drawPeriod() {
  const LiveGame& game = *m_shown.game;
  const Point middle = viewGameList_cpp::kBlankArea.center();
  auto put = [&](const FString& st, const Ref<StyleText>& style, Point offset) {
    Put::center(m_face, m_face->mkLabel(st, style), middle + offset, viewGameList_cpp::kBlankArea.width - 10);
  };
  if (!game.fBegun()) {
    put(FS(SportsCommon::formatDateNumeric(game.dateStart, false)), KText::Label35Bold, {0, -24});
    put(game.kgamestatus == KGameStatus::kDelayed ? LiveBettingCommon::st("delay")
                                                  : FS(SportsCommon::formatTime(game.dateStart)),
        KText::Label35Bold, {0, 24});
    return;
  }
  if (game.fDone())
    put(LiveBettingCommon::st("final"), KText::Label45Bold, {0, game.ksport == KSport::ProBaseball ? 56. : 0});
  if (game.jsonMetadata.fNone()) return;
  if (game.ksport == KSport::ProBaseball) {
    auto inning = make<Container>();
    Put::center(inning, m_face->mkImage(game.fTopOfInning() ? tx("frames/inning_top") : tx("frames/inning_bot")),
                {0, 0});
    Put::center(inning, m_face->mkLabel(FS(text(game.iperiod)), KText::Label60Bold), {0, 0});
    inning->setScale(game.fDone() ? 0.7 : 1);
    // With an entry on this inning, the inning moves 30 to the left and the lightning stands 42 to
    // the right of the middle, at x = 399 and 471. In a finished game it is smaller and higher,
    // leaving the space below for the final mark.
    Put::at(m_face, inning, middle + Point{m_shown.fEntryNow ? -30. : 0, game.fDone() ? -25. : 0});
    if (m_shown.fEntryNow)
      Put::center(m_face, m_face->mkImage(tx("icons/scorebug_lighyning_active")), middle + Point{42, 0});
  } else if (game.fInProgress()) {
    // Makes room for the lightning above the text: the two lines move from -24 and 24 to 6 and 54.
    double dy = m_shown.fEntryNow ? 30 : 0;
    if (game.fHalftime()) {
      put(LiveBettingCommon::st("halftime_abbrev"), KText::Label45, {0, dy});
    } else {
      put(FS(LiveBettingCommon::stOrdinal(game.jsonMetadata["quarter"].whole())), KText::Label45, {0, dy - 24});
      put(FS(game.jsonMetadata["play_clock"].text("")), KText::Label45, {0, dy + 24});
    }
    if (m_shown.fEntryNow)
      Put::center(m_face, m_face->mkImage(tx("icons/scorebugnfl_lightning_active")), middle - Point{0, 52});
  }
}

void ViewGamePreview::setFOnFire(bool fOnFire) {
  // update calls this on every change of the room, so the emitters are touched only when the state
  // flips. They live in m_flames, which a redraw of the face leaves alone.
  if (std::exchange(m_fOnFire, fOnFire) == fOnFire) return;
  for (auto [name, y] : {std::pair{"hotgame_bugflame_top", 40.}, {"hotgame_bugflame_bot", heightGamePreview - 10}}) {
    fOnFire ? emit(name, m_flames, {widthGamePreview / 2, y}) : stopEmitting(name);
  }
}

ViewGameList::ViewGameList(Autocleaner* owner, MavRoomLiveBetting* mav, const KSport* ksport)
    : SpriteView(owner), m_mav(mav), m_ksport(ksport) {
  m_listbox =
      Put::at(this, make<ListboxLazy>(this, KstyleLiveBetting::styleListbox, kWidth, kHeightRoom - kHeightTopBar, 100),
              {0, kHeightTopBar});
  m_listbox->setRcClipOverride(Rect{0, 0, kWidth, kHeightRoom - kHeightTopBar});
  // Hidden until update finds that its sport is selected.
  setVisible(false);
  subscribeTrig(mav, mav->trig_changed, {this, &ViewGameList::update});
}

ViewGameList::~ViewGameList() = default;

void ViewGameList::update() {
  using viewGameList_cpp::idOf;
  setVisible(m_mav->ksport() == m_ksport);
  // A hidden list does no work. It may fall behind, and catches up at the first change after its
  // sport is selected.
  if (!fVisible()) return;
  MvectorLazyimg& entries = m_listbox->rglazyimg();
  std::vector<Long> rgid;
  for (LiveGame* game : m_mav->cache().getGamesForSport(m_ksport)) {
    rgid.push_back(game->id);
    // m_rgid still holds the ids of the last update here, so games already listed keep their
    // entries and tiles.
    if (std::ranges::count(m_rgid, game->id)) continue;
    LazyimgTabPanelEntry::CreateDob create{this, &ViewGameList::createGamePreviewDob};
    entries.push(make<LazyimgTabPanelEntry>(this, game, ViewGamePreview::widthGamePreview,
                                            ViewGamePreview::heightGamePreview, create, 0));
  }
  // Applies when the list goes from empty to filled, so later updates do not move what the player
  // has scrolled to. It has to come before the exchange below, which overwrites the old ids.
  if (m_rgid.empty() && !rgid.empty()) after(this, 100, {this, &ViewGameList::scrollToSelected});
  // The same ids in the same order mean that nothing was added and that there is nothing to remove
  // or sort.
  if (std::exchange(m_rgid, rgid) == rgid) return;
  // Goes backwards, because a removal shifts the entries behind it, which have been checked
  // already.
  for (int32_t i = entries.length(); i-- > 0;) {
    if (!std::ranges::count(rgid, idOf(entries.getAt(i)))) entries.removeAt(i);
  }
  // Compares places in the cache's order. With ids 7, 9, 4, comparing 4 to 7 gives 2 - 0 = 2, so 4
  // goes after 7. Removal came first, so every id left is found in rgid.
  entries.sort(
      [&](LazyimgDob* a, LazyimgDob* b) { return Long::indexOf(rgid, idOf(a)) - Long::indexOf(rgid, idOf(b)); });
}

// Scrolls to the selected game. The one that the room has selected at first may be far down.
void ViewGameList::scrollToSelected() {
  constexpr int32_t kTilesAbove = 5;
  if (LiveGame* game = m_mav->livegameShown()) {
    // Leaves up to five tiles above the game. Index 8 scrolls to 3 * 210 = 630, while indexes up
    // to 5 stay at the top.
    m_listbox->scroller().uScroll(std::max(0, Long::indexOf(m_rgid, game->id) - kTilesAbove) *
                                  ViewGamePreview::heightGamePreview);
  }
}

Ref<DisplayObject> ViewGameList::createGamePreviewDob(LazyimgTabPanelEntry& entry) {
  // The tile gets the id alone and looks the game up in the cache on each update.
  return make<ViewGamePreview>(this, m_mav, viewGameList_cpp::idOf(&entry));
}

DisplayObject* ViewGameList::tileToPointAt() const {
  Button* found = nullptr;
  for (LazyimgDob* entry : m_listbox->rglazyimg()) {
    auto* tile = entry->fVisible() ? dynamic_cast<ViewGamePreview*>(entry->dob()) : nullptr;
    // The first tile in view is taken provisionally, and a selected one found later replaces it.
    if (tile && (!found || tile->button()->fSelected())) found = tile->button();
  }
  return found;
}

}  // namespace live_betting
