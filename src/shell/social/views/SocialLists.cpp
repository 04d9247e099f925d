/*
 * Draws the sidebar's lists of players: friends, whisper conversations and the players of a game.
 * A view hands a vector and a fill function to ViewRows, whose lazy list uses the function to fill
 * a row with a button. The button's content redraws itself when its own model changes, so a change
 * to one player doesn't rebuild the list. Game players first pass through ByPlace, which keeps a
 * sorted copy of their vector.
 */
#include "shell/social/views/SocialLists.h"

#include <algorithm>
#include <cmath>

#include "app/menus/ViewBadge.h"
#include "app/shell_communication/Linkshell.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/Button.h"
#include "display/layout/Thumb.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/ground/KstyleShell.h"
#include "shell/ground/PlayerViews.h"
#include "shell/social/views/KstyleSocial.h"

namespace shell {
namespace socialLists_cpp {

constexpr double kMargin = 14, kSizeHead = 108;

// The height of a list's row. Rows are higher on a phone, where they are pressed with the thumb.
double heightRow() {
  return forThumb(132);
}

// The content of a row's button: a head, and beside it, at `kXText`, what `update` makes from the row's model.
class Content : public ViewArea {
 public:
  // The head starts at 12 and ends at 12 + 108 = 120, so the lines begin 16 to the right of it, at
  // 136.
  static constexpr double kXText = kSizeHead + 28;

  Content(Autocleaner* owner, std::string_view urlPlayer, int32_t versionImage, double width, double height)
      : ViewArea(owner, width, height) {
    Ref<DisplayObject> head = make<ViewHeadshot>(this, urlPlayer, versionImage, kSizeHead);
    // Centres the head vertically: in a row 132 high it is at (132 - 108) / 2 = 12.
    head->setPosition(12, (height - kSizeHead) / 2);
    addChild(head);
  }

 protected:
  // Replaces the row's lines.
  void showLines(std::string_view stFirst, const Ref<DisplayObject>& dobSecond, double widthLines) {
    // Needs a preceding renewLines in the same update: the lines go into m_lines, and `dobSecond`
    // is made from that sprite too. The gap of -10 moves the two lines closer together.
    Ref<DisplayObject> first = KstyleSocial::mkLine(m_lines, stFirst, KstyleSocial::Name, widthLines);
    Layr::listV(Krefpt::Center, height() / 2, {first, -10, dobSecond}, m_lines);
  }
  // Starts an update with a fresh sprite, so that the old labels, icons and bars vanish together.
  // Whatever an update draws must therefore go into the sprite returned here, not into the content
  // itself. On the first call m_lines is still empty.
  SpriteRow* renewLines() {
    takeAway(m_lines);
    addChild(m_lines = make<SpriteRow>(this));
    m_lines->setX(kXText);
    return m_lines;
  }

 private:
  Ref<SpriteRow> m_lines;
};

// The content for a friend or a whisper partner: his name, and below it whether he is online.
class ContentPlayer : public Content {
 public:
  ContentPlayer(Autocleaner* owner, Player* player, double width, double height)
      : Content(owner, player->url(), player->versionImage(), width, height), m_player(player) {
    // Only the last subscription passes true, so the lines are first drawn once, not once for each
    // property.
    for (Prop prop : {player->prop_name, player->prop_level}) subscribe(player, prop, {this, &ContentPlayer::update});
    subscribe(player, player->prop_fOnline, {this, &ContentPlayer::update}, true);
  }

 private:
  void update() {
    SpriteRow* lines = renewLines();
    bool fOnline = m_player->fOnline();
    Ref<StyleText> style = KstyleSocial::Small;
    // The shared style is cloned before it is coloured, so the offline rows keep the plain colour.
    if (fOnline) style = style->clone().color(KstyleSocial::kColorOnline).finish();
    FString st = fOnline ? LS("qy.social.online") : LS("qy.social.offline");
    // The level is added only where there is room for it, in rows wider than 500.
    if (width() > 500) st = LS("qy.social.status", st, m_player->level());
    // The name ends 70 before the right edge, which keeps it clear of the badge that fillWhisper
    // puts at 50 from that edge. In a row 600 wide it gets 600 - 136 - 70 = 394 and ends at 530,
    // with the badge at 550.
    showLines(m_player->name(), lines->mkLabel(st, style), width() - kXText - 70);
    setAlpha(fOnline ? 1 : 0.65);
  }

  const Ref<Player> m_player;
};

// The content for a player in a game: place and name, below them the score, and at the bottom a
// progress bar if the game has one.
class ContentGameplayer : public Content {
 public:
  ContentGameplayer(Autocleaner* owner, Gameplayer* row, double width, double height)
      : Content(owner, row->urlPlayer, row->versionImage, width, height), m_row(row) {
    subscribeGlobal(row, {this, &ContentGameplayer::update}, true);
  }

 private:
  void update() {
    SpriteRow* lines = renewLines();
    double widthLines = width() - kXText - 16;
    // A score that isn't a number stands for none and is shown as a dash.
    std::string stScore = std::isnan(m_row->score()) ? "-" : HelperNumber::abbreviate(m_row->score(), 1, true);
    Ref<StyleText> style = KstyleSocial::Small->clone().color(KstyleShell::kGold).finish();
    Ref<DisplayObject> score = lines->mkLabelString(stScore, style);
    // A guest without a name would read "You (Guest001)", which would be shrunk much more than the other names.
    const Player* me = Pcache::playerMe();
    bool fNameless = m_row->userid == Pcache::useridMe() && me->fGuest() && !me->fChoseName();
    showLines(text(m_row->index(), ". ", fNameless ? LS("qy.shell.you").toString() : m_row->name), score, widthLines);
    // This comes after showLines, because the coin is aligned to the height that the score got
    // there. The score then moves to 50, past the coin's width of 40 and a gap of 10.
    if (m_row->kcurrency == Kcurrency::Coin) {
      Layr::centerY(score, lines->mkImage("shared/icons/coin_small", 40, 40).get(), lines);
      score->setX(50);
    }
    if (!m_row->fShowProgress) return;
    // Keeps the bar within its track: 1.3 becomes 1, and -0.2 becomes 0. NaN also becomes 0, since
    // it isn't greater than 0; std::min alone wouldn't ensure that.
    double pct = m_row->pctProgress() > 0 ? std::min(m_row->pctProgress(), 1.) : 0;
    // The dark track is listed first and the golden part lies over it. In a row 400 wide the track
    // is 400 - 136 - 16 = 248 long, and half the progress gives 124.
    Layr::alignY(Krefpt::Bottom, height() - 6,
                 {lines->mkQuad(widthLines, 8, 0, 0.4), lines->mkQuad(widthLines * pct, 8, KstyleShell::kGold)}, lines);
  }

  const Ref<Gameplayer> m_row;
};

// Sorts a game's players by their places. The game itself only changes the numbers, not the order.
class ByPlace : public SubscriberBase {
 public:
  ByPlace(Autocleaner* owner, MvectorGameplayer* source) : SubscriberBase(owner), m_source(source) {
    subscribeVector(source, {this, &ByPlace::onSource}, true);
  }

  const Ref<MvectorGameplayer> rggameplayer = make<MvectorGameplayer>(true);

 private:
  void onSource() {
    // Until arrange runs, the sorted vector still holds the former players, so it serves as the
    // list of those to unsubscribe from. Without this step, players who stay would be subscribed
    // twice.
    for (Gameplayer* row : *rggameplayer) unsubscribeBroadcast(row);
    for (Gameplayer* row : *m_source) subscribe(row, row->prop_index, {this, &ByPlace::arrange});
    arrange();
  }
  // Sorts a copy, so the game's own vector keeps its order. The sort is stable: players with the
  // places 2, 1, 2 come out as the second, the first, the third, and those who are level don't
  // swap at random.
  void arrange() {
    std::vector<Ref<Gameplayer>> rows = m_source->vectorClone();
    std::ranges::stable_sort(rows, {}, [](const Ref<Gameplayer>& row) { return row->index(); });
    rggameplayer->replaceAll(rows, true);
  }

  const Ref<MvectorGameplayer> m_source;
};

// A row for each value of a vector. There is a scroll bar only if it is needed and there is room for one.
template <class T>
class ViewRows : public ViewArea {
 public:
  using FillRow = ListboxLazy::FillRow<T>;

  ViewRows(Autocleaner* owner, MvectorOf_RO<T>* rgvalue, const Rect& rc, const FillRow& functionFillRow)
      : ViewArea(owner, rc.width, rc.height), m_rgvalue(rgvalue), m_functionFillRow(functionFillRow) {
    setPosition(rc.x, rc.y);
    build();
    // The rows are updated on the next frame: during the vector's own notification nothing else can subscribe to it.
    subscribeVector(rgvalue, {this, [](ViewRows* view) { Delayer::nextFrame({view, &ViewRows::update}); }});
  }

 private:
  static constexpr double kGap = 10;

  // Counts a gap for every row, the last one too. With rows 132 high in a view 600 high, four need
  // 4 * 142 = 568 and get no bar, while five need 710 and get one if the view is wider than 500.
  bool fNeedsBar() const { return width() > 500 && m_rgvalue->length() * (heightRow() + kGap) > height(); }
  void update() {
    // The call comes a frame late, when the view may already be disposed of. The list is built
    // anew only if the need for a bar has changed; otherwise it stays, with its scroll position.
    if (!fDisposed() && fNeedsBar() != m_fBar) build();
  }
  // Remembers the choice in m_fBar, with which update compares. The bar is part of the list's
  // style and narrows the rows, so changing it takes a new list.
  void build() {
    bool fBar = m_fBar = fNeedsBar();
    takeAway(m_list);
    Ref<StyleListbox> style = KstyleGame::Listbox->clone()
                                  .duMainSpacing(kGap)
                                  .styleScrollbar(fBar ? Ref<StyleScrollbar>(KstyleGame::Scrollbar) : nullptr)
                                  .finish();
    addChild(m_list = make<ListboxLazy>(this, style, width(), height(), 30));
    m_list->syncSimple<T>(m_rgvalue, width() - (fBar ? KstyleGame::dxScrollbar : 0), heightRow(), m_functionFillRow);
  }

  const Ref<MvectorOf_RO<T>> m_rgvalue;
  const FillRow m_functionFillRow;
  Ref<ListboxLazy> m_list;
  bool m_fBar = false;
};

// Opens the card 110 to the right of the pressed row and 100 above its top. The point is converted
// from the row's coordinates to those of the stage, so it follows the row wherever it is scrolled.
// The trigger has to be a DisplayObject.
void openCardOfFriend(Player* player, Triggering* button) {
  auto* dob = dynamic_cast<DisplayObject*>(button);
  Point at = dob->localToStage({dob->width() + 110, -100});
  Linkshell::instance().openMiniprofile(player, at.x, at.y);
}

void fillFriend(SpriteRow* row, MavPlayer* mav, double width, double height) {
  row->addChild(row->mkButton(KstyleSocial::Row, make<ContentPlayer>(row, mav->player(), width, height).get(), width,
                              height, {mav->player(), &openCardOfFriend}));
}

// The first parameter is bound by ViewWhisperList, the others come from the list. The badge is
// added after the button, so it lies over it.
void fillWhisper(MavSocial* mavSocial, SpriteRow* row, MavChatlog* mav, double width, double height) {
  Chatlog* chatlog = mav->chatlog;
  row->addChild(row->mkButton(KstyleSocial::Row, make<ContentPlayer>(row, chatlog->playerWhisper, width, height).get(),
                              width, height, {mavSocial, &MavSocial::show, mav}));
  row->addChild(make<ViewBadge>(row, chatlog, chatlog->prop_cchatmsgUnread, chatlog->cchatmsgUnread(),
                                Point{width - 50, height / 2}));
}

void openCardOfGameplayer(Gameplayer* gameplayer) {
  // The row knows only a user id, so the player is fetched first, and without one no card opens.
  // The lambda captures nothing and so doesn't depend on the row still being there.
  auto open = [](Player* player) {
    if (player) Linkshell::instance().openMiniprofile(player);
  };
  Pcache::getPlayer(nullptr, gameplayer->userid, open);
}

void fillGameplayer(SpriteRow* row, Gameplayer* gameplayer, double width, double height) {
  // The player's own row stands out by a card, added first so that it lies behind the button.
  if (gameplayer->userid == Pcache::useridMe()) row->addChild(KstyleGame::mkCard(row, width, height));
  row->addChild(row->mkButton(KstyleSocial::Row, make<ContentGameplayer>(row, gameplayer, width, height).get(), width,
                              height, {gameplayer, &openCardOfGameplayer}));
}

// Adds a faint, centred text with 30 free on either side, and returns it so that the caller can
// hide or remove it. It can't be touched, so it doesn't take presses from the list under it.
Ref<Label> addNote(SpriteView* view, const FString& st, const Rect& rc) {
  Ref<Label> label =
      view->mkLabel(st, KstyleSocial::Small->clone().alpha(0.7).centerXY().finish(), rc.width - 60, rc.height);
  label->setPosition(rc.x + 30, rc.y);
  label->setTouchable(false);
  view->addChild(label);
  return label;
}

}  // namespace socialLists_cpp

ViewFriendList::ViewFriendList(Autocleaner* owner, MavFriends* mav, double width, double height)
    : ViewArea(owner, width, height), m_mav(mav) {
  using namespace socialLists_cpp;
  addChild(KstyleGame::mkPanel(this, width, height));
  Ref<Label> title = mkLabel(LS("qy.social.friends"), KstyleShell::Title);
  title->setY(24);
  Layr::centerX(width / 2, title, this);
  // The list starts below the title, at 140, and ends 30 above the panel's lower edge: 140 +
  // (height - 170) = height - 30.
  addChild(make<ViewRows<MavPlayer>>(this, mav->rgmavPlayer(), Rect{30, 140, width - 60, height - 170}, &fillFriend));
  subscribeVector(mav->rgmavPlayer(), {this, &ViewFriendList::update});
  subscribeGlobal(mav, {this, &ViewFriendList::update}, true);
}

// Chooses what stands in place of an empty list. The old note goes first, so none is left over the
// rows once there are friends. While loading runs or can't start yet, there is a spinner; after
// that a text tells having no friends from a failed load.
void ViewFriendList::update() {
  takeAway(m_note);
  if (m_mav->rgmavPlayer()->length() > 0) return;
  if (m_mav->fLoadingAllFriendsInProcess() || !m_mav->fReadyToLoadAllFriends()) {
    addChild(m_note = KstyleGame::mkSpinner(this, width(), height()));
  } else {
    m_note = socialLists_cpp::addNote(
        this, m_mav->fAllFriendsLoaded() ? LS("qy.social.friends.none") : LS("qy.social.friends.failed"),
        {0, 0, width(), height()});
  }
}

ViewWhisperList::ViewWhisperList(Autocleaner* owner, MavSocial* mav, double width, double height)
    : ViewArea(owner, width, height) {
  using namespace socialLists_cpp;
  // Growing by a negative margin shrinks the area by 14 on each side.
  Rect rc = Rect{0, 0, width, height}.grown(-kMargin, -kMargin);
  addChild(make<ViewRows<MavChatlog>>(this, mav->rgmavChatWhisper(), rc,
                                      ListboxLazy::FillRow<MavChatlog>{mav, &fillWhisper}));
  // The note is made once and only shown or hidden, as its text doesn't change.
  auto showIfEmpty = [](Label* label, Mvector* rgmav) { label->setVisible(rgmav->length() == 0); };
  subscribeVector(mav->rgmavChatWhisper(), {addNote(this, LS("qy.social.chat.no_whispers"), rc).get(), showIfEmpty},
                  true);
}

ViewSidebarGameplayers::ViewSidebarGameplayers(Autocleaner* owner, MavSidebarGameplayers* mav, double width,
                                               double height)
    : ViewArea(owner, width, height) {
  using namespace socialLists_cpp;
  Ref<DisplayObject> title =
      KstyleSocial::mkLine(this, mav->stTitle.toString(), KstyleShell::Title->clone().size(64).finish(), width - 40);
  Layr::centerX(width / 2, title, this);
  Layr::centerY(60, title);
  // The list is bound to the sorted vector, not to the model's own, so a change of places reaches
  // it through ByPlace, which lives as long as this view.
  auto byPlace = make<ByPlace>(this, mav->rggameplayer);
  addChild(make<ViewRows<Gameplayer>>(
      this, byPlace->rggameplayer, Rect{kMargin, 120, width - 2 * kMargin, height - 120 - kMargin}, &fillGameplayer));
}

}  // namespace shell
