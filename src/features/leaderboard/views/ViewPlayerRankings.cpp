/*
 * Shows a page of ranked players as a lazily filled list, or a spinner or a note in its place.
 * Changes in three model properties all lead to update(), which replaces the whole m_shown sprite
 * and calls showRows() when there are players. showRows() only lines up LazyimgPlace entries;
 * their contents are drawn later, when createDob() calls back into fillRow() or fillGap(). A click
 * on a row ends in onRowClicked(), which opens a profile or a small card.
 */
#include "features/leaderboard/views/ViewPlayerRankings.h"

#include <string>

#include "avatar/static_images/SpriteHeadshotSimple.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/Button.h"
#include "display/buttons/StyleButton.h"
#include "display/currency/LabelCurrency.h"
#include "display/layout/Put.h"
#include "display/layout/Thumb.h"
#include "display/lazy_list/LazyimgDob.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/particles/ParticleHelper.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "features/leaderboard/mavs/MavLeaderboard.h"
#include "platform/glaze/ParticleSystem.h"
#include "server/server_objects/game_players/Gameplayer.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace leaderboard {
namespace viewPlayerRankings_cpp {

using Text = KstyleTextDialog;

constexpr double kMargin = 80, kHeightGap = 50;

double heightRow() {
  return forThumb(150);
}

// The place is centred on x = 120. Its width of 2 * 120 - 40 = 200 reaches from 20 to 220, which
// ends before the headshot at 300 - 53 = 247.
constexpr double kXPlace = 120, kXHead = 300, kXName = 410;
// With a fade of 200 and a delay of 40 between rows, the sixth row starts when the first is done,
// so at most five fade at a time.
constexpr int32_t kDtickFade = 200, kDtickBetweenRows = 40, kDtickSparks = 2500;

// A short shower of sparks around its origin.
class SpriteSparks : public SpriteRow {
 public:
  SpriteSparks(Autocleaner* owner, const std::string& txname) : SpriteRow(owner) {
    setTouchable(false);
    setScale(0.45);
    // The sparks start from the load callback, and stop() is timed from that start, so slow
    // loading doesn't shorten the shower.
    m_particles->loadParticle(txname, {this, &SpriteSparks::start, txname});
  }

 private:
  void start(const std::string& txname) {
    addChild(m_particles->startParticle(txname));
    after(this, kDtickSparks, {this, &SpriteSparks::stop, txname});
  }
  void stop(const std::string& txname) { m_particles->stopParticle(txname); }
  void onDispose() override {
    // The helper goes first, before the base class tears down the sprite to which start() added
    // the particle.
    m_particles->dispose();
    SpriteRow::onDispose();
  }

  const Ref<ParticleHelper> m_particles = make<ParticleHelper>(this, txman());
};

}  // namespace viewPlayerRankings_cpp

// A row for a player, or if there is none, dots for the places that are skipped.
class ViewPlayerRankings::LazyimgPlace : public LazyimgDob {
 public:
  // Passes the list's present length to the base class, so each place must be pushed before the
  // next is made. With three places in the list, the new one gets 3.
  LazyimgPlace(ViewPlayerRankings* view, ListboxLazy* listbox, MavGameplayer* mav, double width, double height)
      : LazyimgDob(listbox->rglazyimg().length(), width, height), m_view(view), m_listbox(listbox), m_mav(mav) {}

 private:
  Ref<DisplayObject> createDob() override {
    auto row = make<SpriteRow>(m_listbox);
    m_mav ? m_view->fillRow(row, m_mav, width()) : m_view->fillGap(row, width());
    return row;
  }

  // Plain pointers: a place must not outlive the view or the list. The player's data is held by a
  // Ref, so it stays valid even if the model moves on to another list.
  ViewPlayerRankings* const m_view;
  ListboxLazy* const m_listbox;
  const Ref<MavGameplayer> m_mav;
};

// Starts with a spinner, which stays until update() replaces it. The art is kept by reference, not
// copied, so it must outlive the view.
ViewPlayerRankings::ViewPlayerRankings(Autocleaner* owner, MavLeaderboard* mav, const Art* art, double width,
                                       double height)
    : ViewSliding(owner, width, height), m_mav(mav), m_art(*art) {
  m_shown = Put::at(content(), make<SpriteRow>(this), {});
  m_shown->addChild(KstyleGame::mkSpinner(m_shown, width, height));
  for (Prop prop : {mav->prop_rgmavGameplayer, mav->prop_fDataReceived, mav->prop_fLongRequest}) {
    subscribe(mav, prop, {this, &ViewPlayerRankings::update});
  }
}

void ViewPlayerRankings::update() {
  Object* rows = m_mav->fDataReceived() ? m_mav->rgmavGameplayer().get() : nullptr;
  // The same list isn't built twice, so a change of fLongRequest alone leaves the rows and their
  // scroll position as they are. Without rows it goes on, so that the spinner can gain its note.
  if (rows && rows == m_rowsShown) return;
  // Holding a Ref keeps the old list alive, so a new list can't get its address and be mistaken
  // for it.
  m_rowsShown = rows;
  takeAway(m_shown);
  m_shown = Put::at(content(), make<SpriteRow>(this), {});
  if (!rows) {
    FString stNote = m_mav->fLongRequest() ? LS("qy.leaderboard2.long_request") : FString();
    m_shown->addChild(KstyleGame::mkSpinner(m_shown, width(), height(), stNote));
  } else if (m_mav->rgmavGameplayer()->length() == 0) {
    // An empty list can mean a failure or a board without players; only stError() tells them
    // apart.
    FString st = m_mav->stError() ? LS("qy.leaderboard2.unavailable") : LS("qy.leaderboard2.empty");
    m_shown->addChild(KstyleGame::mkLabelEmpty(m_shown, st, width(), height()));
  } else {
    showRows();
  }
}

void ViewPlayerRankings::showRows() {
  using namespace viewPlayerRankings_cpp;
  double widthRow = width() - 2 * kMargin;
  auto listbox = make<ListboxLazy>(m_shown, KstyleGame::Listbox->clone().duMainSpacing(10).finish(),
                                   widthRow + KstyleGame::dxScrollbar, height() - 40, 16);
  Put::at(m_shown, listbox, {kMargin, 20});

  LazyimgDob* lazyimgMe = nullptr;
  // Updates are held back while the places are pushed, and must be on again before the list is
  // asked to scroll or to tell what is visible.
  listbox->lazyscroll().fSupressContentUpdate(true);
  for (int32_t indexNext = 0; MavGameplayer * mav : *m_mav->rgmavGameplayer()) {
    // Skipped places get one gap, however many they are. For indices 0, 1, 2, 7, 8, indexNext is 3
    // when 7 comes, so dots go between the third and the eighth place. A list that doesn't begin
    // at index 0 begins with dots.
    if (mav->gameplayer->index() != indexNext) {
      listbox->rglazyimg().push(make<LazyimgPlace>(this, listbox, nullptr, widthRow, kHeightGap));
    }
    indexNext = mav->gameplayer->index() + 1;
    auto lazyimg = make<LazyimgPlace>(this, listbox, mav, widthRow, heightRow());
    if (mav->gameplayer->userid == Pcache::useridMe()) lazyimgMe = lazyimg;
    listbox->rglazyimg().push(lazyimg);
  }
  listbox->lazyscroll().fSupressContentUpdate(false);
  if (lazyimgMe) listbox->lazyscroll().ensureVisible(lazyimgMe);

  // This comes after the scrolling, so that the fade goes to the rows that are then in view. Their
  // delays are 0, 40, 80 and so on.
  for (int32_t dtick = 0; LazyimgDob * lazyimg : listbox->lazyscroll().computeRgLazyimgVisible()) {
    m_shown->mkTweener(lazyimg->dob(), kDtickFade)->tweenFromTo("alpha", 0, 1)->setDelay(dtick)->start();
    dtick += kDtickBetweenRows;
  }
}

void ViewPlayerRankings::fillRow(SpriteRow* row, MavGameplayer* mav, double widthRow) {
  using namespace viewPlayerRankings_cpp;
  const Gameplayer& player = *mav->gameplayer;
  bool fMe = player.userid == Pcache::useridMe();
  Ref<StyleButton> style = StyleButtonTx::build()
                               .txnameUp(fMe ? m_art.txnameRowMe : m_art.txnameRow)
                               .slice(Slice9(40, 40, 40, 40))
                               .alphaOver(0.7)
                               .finish();
  auto face = make<Container>();
  addPlace(row, face, player.index());
  Put::at(face, make<avatar::SpriteHeadshotSimple>(row, row->txman(), player.urlPlayer, player.versionImage),
          {kXHead - 53, 5});
  Put::left(face, row->mkLabelString(player.name, fMe ? Text::INTERACTIVE_TEXT_YELLOW : Text::INTERACTIVE_TEXT_WHITE),
            {kXName, heightRow() / 2}, 1200);
  Put::right(face, row->mkLabelCoin(player.score(), Text::BIG_MONEY_INTEGER_WHITE->clone().size(64).finish()),
             {widthRow - 50, heightRow() / 2}, 900);
  // The face lies over the button, so it must let touches through to it.
  face->setTouchable(false);
  // The row is bound weakly, since it holds the button whose callback this is; a strong reference
  // would tie the two into a cycle.
  row->addChild(row->mkButton(style, nullptr, widthRow, heightRow(),
                              {this, &ViewPlayerRankings::onRowClicked, mav, Weak<SpriteRow>(row)}));
  row->addChild(face);
}

// The index counts from 0 and must not be negative. With three medals, index 2 gets the last medal
// and the label 3, while index 3 gets only the label 4. Sparks, medal and number are added in this
// order, so that the number lies on top.
void ViewPlayerRankings::addPlace(SpriteRow* row, Container* face, int32_t index) {
  using namespace viewPlayerRankings_cpp;
  Point at{kXPlace, heightRow() / 2};
  bool fMedal = index < std::ssize(m_art.rgtxnameMedal);
  if (index == 0) Put::at(face, make<SpriteSparks>(row, m_art.txnameSparks), at);
  if (fMedal) Put::center(face, row->mkImage(m_art.rgtxnameMedal[index]), at);
  Put::center(face,
              row->mkLabelString(HelperInt::format(index + 1),
                                 fMedal ? Text::STANDARD_BUTTON_BLACK : Text::STANDARD_BUTTON_WHITE),
              at, 2 * kXPlace - 40);
}

void ViewPlayerRankings::fillGap(SpriteRow* row, double widthRow) {
  // In a row 1340 wide the dots are centred at 610, 670 and 730.
  for (double dx : {-60, 0, 60}) {
    Put::center(row, row->mkImage(m_art.txnameDot, 28, 28),
                {widthRow / 2 + dx, viewPlayerRankings_cpp::kHeightGap / 2});
  }
}

void ViewPlayerRankings::onRowClicked(MavGameplayer* mav, const Weak<SpriteRow>& row) {
  using namespace viewPlayerRankings_cpp;
  if (m_mav->generation.fProfiles) return mav->showProfile();
  // The card is a child of the parent, since the list would clip it.
  Point at = parent()->stageToLocal(row->localToStage({kXName + 500, 0}));
  mav->showMiniProfile(parent(), at.x, at.y);
}

}  // namespace leaderboard
