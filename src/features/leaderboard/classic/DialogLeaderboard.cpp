/*
 * Shows a leaderboard as a sideways list of cards, with controls for the game, the timeframe and
 * friends only. The controls write to the model, the model asks for a new count, and onState then
 * rebuilds the list, the note and the rank. A card whose row isn't cached is first drawn as an
 * empty frame; its position goes through queueMavRequest and processQueue to the model, and comes
 * back through onRows and showArrived, which redraws it. The two sets of positions belong to the
 * current list, so they are emptied whenever the list is.
 */
#include "features/leaderboard/classic/DialogLeaderboard.h"

#include <utility>
#include <vector>

#include "avatar/static_images/SpritePlayerBody.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/checkboxes/Checkbox.h"
#include "display/currency/LabelCurrency.h"
#include "display/dialogs/StyleDialog.h"
#include "display/dropdowns/Dropdown.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/LazyimgDob.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/radio_buttons/Radio.h"
#include "display/scrolling/Scroller.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "features/leaderboard/classic/MavLeaderboard.h"
#include "features/leaderboard/classic/SreqTopPlayers.h"
#include "features/leaderboard/model/Kleaderboard_Old.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace leaderboard::classic {
namespace dialogLeaderboard_cpp {

using Text = KstyleTextDialog;

constexpr double kWidthCard = 460, kHeightCard = 1500;
constexpr double kYControls = 1850, kXRank = 2250, kYRank = 1570;
constexpr int32_t kccardKept = 120, kDtickBatch = 250, kccardInFrame = 2;

Ref<StyleDialog> style() {
  return KstyleDialog::Standard->clone().marginTop(200).marginBottom(0).marginRight(0).finish();
}

// Builds a card. Without a row's data it is an empty frame with the position.
void fillCard(SpriteRow* card, int32_t position, MavLeaderboardItem* mav) {
  constexpr double kXMiddle = kWidthCard / 2, kWidthInner = kWidthCard - 70;
  constexpr Rect kRcPicture{35, 220, kWidthInner, 900};
  bool fMe = mav && mav->topscore->userID == Pcache::useridMe();
  Ref<StyleButton> styleCard = StyleButtonTx::build()
                                   .txnameUp(fMe ? "features/leaderboard/frames/player_display_you"
                                                 : "features/leaderboard/frames/player_display")
                                   .txnameOver("features/leaderboard/frame/selected")
                                   .slice(Slice9(40, 40, 40, 40))
                                   .finish();
  Button::Clicked functionClick;
  // Without a row there is no profile to open, so the button keeps an empty callback.
  if (mav) functionClick = {mav, &MavLeaderboardItem::command_showProfile};
  Put::at(card, card->mkButton(styleCard, nullptr, kWidthCard - 20, kHeightCard - 40, functionClick), {10, 10});

  Ref<Container> face = Put::at(card, make<Container>(), {});
  // The face covers the button, so it must let clicks through.
  face->setTouchable(false);
  Put::center(face, card->mkLabelString(text(position + 1), Text::BIG_MONEY_INTEGER_GOLD), {kXMiddle, 115});
  Put::at(face, card->mkImage("features/leaderboard/frame/player_icon_bkgd", kRcPicture.width, kRcPicture.height),
          {kRcPicture.x, kRcPicture.y});
  if (!mav) return;

  const Topscore& topscore = *mav->topscore;
  // The body is 820 high and starts at 260, which leaves 40 free above and below it within the
  // picture's 900.
  Put::at(face,
          make<avatar::SpritePlayerBody>(card, card->txman(), topscore.imageURL, topscore.versionImage,
                                         kRcPicture.width, kRcPicture.height - 80),
          {kRcPicture.x, kRcPicture.y + 40});
  if (topscore.fOnline)
    Put::at(face, card->mkImage("features/leaderboard/frame/online"), {kRcPicture.x + 20, kRcPicture.y + 20});
  Put::center(face, card->mkLabelString(topscore.name, Text::INTERACTIVE_TEXT_WHITE), {kXMiddle, 1220}, kWidthInner);
  Put::center(face, card->mkLabelCoin(topscore.cWinnings.toNumber(), Text::SMALL_BUTTON_WHITE_MONEY), {kXMiddle, 1340},
              kWidthInner);
}

}  // namespace dialogLeaderboard_cpp

class DialogLeaderboard::LazyimgLeaderboardItem : public LazyimgDob {
 public:
  LazyimgLeaderboardItem(DialogLeaderboard* dialog, int32_t position)
      : LazyimgDob(position, dialogLeaderboard_cpp::kWidthCard, dialogLeaderboard_cpp::kHeightCard),
        m_dialog(dialog),
        m_position(position) {}

 private:
  Ref<DisplayObject> createDob() override {
    // Looks in the cache only, since cards are built one at a time; a missing row is queued to be
    // asked for together with its neighbours. showArrived later has the card built again, and this
    // lookup then finds the row.
    MavLeaderboardItem* mav = m_dialog->m_mav->requestFromServerCacheOnly(m_position);
    if (!mav) m_dialog->queueMavRequest(m_position);
    auto card = make<SpriteRow>(m_dialog->m_listbox);
    dialogLeaderboard_cpp::fillCard(card, m_position, mav);
    return card;
  }

  DialogLeaderboard* const m_dialog;
  const int32_t m_position;
};

DialogLeaderboard::DialogLeaderboard(Autocleaner* owner, MavLeaderboard* mav)
    : DialogView(owner, dialogLeaderboard_cpp::style(), nullptr,
                 computeFullscreenContentWidth(dialogLeaderboard_cpp::style()),
                 computeFullscreenContentHeight(dialogLeaderboard_cpp::style(), true, false),
                 LS("qy.leaderboard.title"), false),
      m_mav(mav) {
  fAutoRemoveAndDisposeOnClose = false;
  txman()->useAtlas("features/leaderboard/leaderboard");
  // With no spacing, the card at position n starts at n * 460, which showRank relies on for its
  // jump.
  m_listbox = make<ListboxLazy>(this, KstyleGame::Listbox->clone().fVert(false).duMainSpacing(0).finish(),
                                widthContent() + 80, heightContent() - 300, dialogLeaderboard_cpp::kccardKept);
  // The list starts 80 left of the content and is 80 wider, so its right edge still meets the
  // content's.
  Put::at(spriteContent(), m_listbox, {-80, 0});
  addControls();
  // The model is disabled while a profile is being fetched, which blocks a second click on a card.
  subscribe(mav, mav->prop_fEnabled,
            {this, [](DialogLeaderboard* self) { self->m_listbox->setTouchable(self->m_mav->fEnabled()); }});
  subscribe(mav, mav->prop_kserror, {this, &DialogLeaderboard::onState});
  subscribe(mav, mav->prop_fInitialized, {this, &DialogLeaderboard::onState}, true);
}

void DialogLeaderboard::addControls() {
  m_dropdownGames = Put::at(spriteContent(), mkDropdown(style()->styleDropdown(), 750), {1800, -170});
  for (const Kleaderboard_Old& kleaderboard : Kleaderboard_Old::rows())
    m_dropdownGames->addValue(kleaderboard, kleaderboard.nameUI());
  m_dropdownGames->setValueSelected(m_mav->kleaderboardSelected());

  m_radioGroupTimeframe = make<Radiogroup>(this);
  Rglayp row;
  for (const Ktimeframe& ktimeframe : Ktimeframe::rows()) {
    Ref<Radio> radio = mkRadio(KstyleRadio::Standard, ktimeframe, ktimeframe.nameUI());
    m_radioGroupTimeframe->add(radio);
    // Every radio is followed by a gap of 50, and 100 more come before the checkbox, so it stands
    // 150 from the last radio.
    row.insert(row.end(), {radio, 50});
  }
  m_radioGroupTimeframe->setValueSelected(m_mav->ktimeframe());
  m_checkboxFriendsOnly = mkCheckbox(KstyleCheckbox::Standard, FS("Friends Only"), m_mav->fFriendsOnly(),
                                     {this, &DialogLeaderboard::onControls});
  row.insert(row.end(), {100, m_checkboxFriendsOnly});
  Layr::listH(Krefpt::Left, style()->marginLeft(), row, this);
  Layr::alignY(Krefpt::Top, dialogLeaderboard_cpp::kYControls, row);

  // Subscribed last, because onControls reads all three controls: they must exist and hold the
  // model's values first, or it would write unset choices back to the model.
  subscribe(m_dropdownGames, m_dropdownGames->prop_valueSelected, {this, &DialogLeaderboard::onControls});
  subscribe(m_radioGroupTimeframe, m_radioGroupTimeframe->prop_valueSelected, {this, &DialogLeaderboard::onControls});
}

void DialogLeaderboard::onControls() {
  m_mav->kleaderboardSelected(m_dropdownGames->valueSelected().as<const Kleaderboard_Old*>());
  m_mav->ktimeframe(m_radioGroupTimeframe->valueSelected().as<const Ktimeframe*>());
  m_mav->fFriendsOnly(m_checkboxFriendsOnly->fChecked());
}

void DialogLeaderboard::onState() {
  takeAway(m_note);
  takeAway(m_rank);
  m_listbox->rglazyimg().removeAll();
  // Positions left over from the old list could lie beyond the end of the new one, or ask for rows
  // that are no longer shown. A pending m_timerArrived may still run, and then finds nothing to
  // do.
  m_positionsWaiting.clear();
  m_positionsArrived.clear();
  m_timerQueue.cancel();

  double width = m_listbox->width(), height = m_listbox->height();
  // Checked before fInitialized, which stays false after an error; the other order would show the
  // spinner for good.
  if (m_mav->kserror()) {
    m_note = KstyleGame::mkLabelEmpty(this, LS("qy.leaderboard2.unavailable"), width, height);
  } else if (!m_mav->fInitialized()) {
    m_note = KstyleGame::mkSpinner(this, width, height, FS("Loading..."));
  } else {
    if (m_mav->ctopscoreTotal() == 0)
      m_note = KstyleGame::mkLabelEmpty(this, LS("qy.leaderboard2.empty"), width, height);
    showList();
    showRank();
  }
  if (m_note) Put::at(spriteContent(), m_note, {m_listbox->x() + m_note->x(), m_note->y()});
}

void DialogLeaderboard::showList() {
  std::vector<Ref<LazyimgDob>> items;
  // Makes only light placeholders, at most 1000 since the model caps the total; createDob draws a
  // card when the list needs it.
  for (int32_t position = 0; position < m_mav->ctopscoreTotal(); ++position) {
    items.push_back(make<LazyimgLeaderboardItem>(this, position));
  }
  m_listbox->scroller().uScroll(0);
  m_listbox->rglazyimg().replaceAll(items);
}

void DialogLeaderboard::showRank() {
  using namespace dialogLeaderboard_cpp;
  if (m_mav->cPlayerRank() == -1) return;
  m_rank = Put::at(spriteContent(), make<Container>(), {});
  // Ranks count from zero: rank 4 reads as 5, and the jump scrolls to 4 * 460 = 1840, the left
  // edge of that card.
  Rglayp lines{mkLabelString(text("You are ranked: ", m_mav->cPlayerRank() + 1), Text::INTERACTIVE_TEXT_WHITE), 10,
               mkButtonText(style()->styleButtonConfirm(), FS("Jump to Me"), -1, -1,
                            {&m_listbox->scroller(), &Scroller::setScroll, m_mav->cPlayerRank() * kWidthCard,
                             Scroller::By::Program})};
  Layr::listV(Krefpt::Top, kYRank, lines, m_rank);
  Layr::centerX(kXRank, lines);
}

void DialogLeaderboard::queueMavRequest(int32_t position) {
  m_positionsWaiting.insert(position);
  // The delay runs from the first position queued and isn't restarted by later ones, so steady
  // scrolling can't put off the request.
  if (!m_timerQueue.fPending())
    m_timerQueue.start(dialogLeaderboard_cpp::kDtickBatch, {this, &DialogLeaderboard::processQueue});
}

// Sends one request for each run of neighbouring positions.
void DialogLeaderboard::processQueue() {
  // Takes the set and leaves it empty, so positions queued from now on go into the next batch.
  std::set<int32_t> positions = std::exchange(m_positionsWaiting, {});
  for (int32_t first : positions) {
    // Only the start of a run sends. For 3, 4, 5 and 9, position 3 asks for three rows, 4 and 5
    // are skipped, and 9 asks for one.
    if (positions.contains(first - 1)) continue;
    int32_t count = 1;
    while (positions.contains(first + count)) ++count;
    m_mav->requestRange(first, count, {this, &DialogLeaderboard::onRows});
  }
}

void DialogLeaderboard::onRows(int32_t first, const MavLeaderboard::Rows& rgmav) {
  if (fDisposed()) return;
  // A failed request gives no rows, so nothing is marked as arrived and those cards stay empty
  // frames.
  for (int32_t i = 0; i < std::ssize(rgmav); ++i) m_positionsArrived.insert(first + i);
  showArrived();
}

// Builds a few cards in each frame, since a whole screenful takes longer than a frame lasts.
void DialogLeaderboard::showArrived() {
  for (int32_t ccard = 0; ccard < dialogLeaderboard_cpp::kccardInFrame && !m_positionsArrived.empty();) {
    LazyimgDob* lazyimg = m_listbox->rglazyimg().getAt(m_positionsArrived.extract(m_positionsArrived.begin()).value());
    // A card that isn't built now needs no redraw and doesn't count towards the frame's two;
    // createDob looks its row up in the cache when the card is needed.
    if (!lazyimg->dob()) continue;
    lazyimg->refreshImage();
    ++ccard;
  }
  if (!m_positionsArrived.empty()) m_timerArrived.start(1, {this, &DialogLeaderboard::showArrived});
}

}  // namespace leaderboard::classic
