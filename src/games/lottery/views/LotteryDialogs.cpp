/*
 * Builds the lottery's three dialogs and the band that announces a drawing. The rules dialog is
 * laid out once from its list. The overview passes clicks on numbers and offers to its model, and
 * repaints the selection and the ticket count when the model reports a change. The winnings dialog
 * starts the claim from its button or on closing, celebrates a paid one, and then closes for good,
 * which loads the next lottery. Positions come from the constants at the top, which fit together
 * and have to be changed together.
 */
#include "games/lottery/views/LotteryDialogs.h"

#include <algorithm>

#include "core/helpers/Delayer.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/lazy_list/StyleListbox.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "gamekit/effects/Celebration.h"
#include "games/lottery/views/KstyleLottery.h"
#include "platform/glaze/Shapes.h"
#include "services/localization/TimeHelper.h"

namespace lottery {
namespace lotteryDialogs_cpp {

using gamekit::addCaption;
using gamekit::styleCaption;
using K = KstyleLottery;

// Used both for the rows and in rcLines, so the box of the winnings grows in step with them.
constexpr double kHeightTicket = 150;
constexpr int32_t kRowsKept = 16;

// The table ends at 290 + 1150 = 1440, the height of the dialog.
constexpr Rect kRcRules{0, 0, 2000, 1440}, kRcRulesText{0, 0, 2000, 260}, kRcRulesTable{100, 290, 1800, 1150};
constexpr double kHeightRuleMost = 144;

// The left side holds the player's tickets and the right side, from 1060 on, the choice of new
// ones. The ticket box ends at 110 + 1450 = 1560, the height of the dialog.
constexpr Rect kRcOverview{0, 0, 2400, 1560}, kRcCount{0, 0, 960, 90}, kRcTickets{0, 110, 960, 1450};
constexpr Rect kRcPick{1130, 0, 830, 90}, kRcUltra{1130, 790, 830, 90}, kRcNote{1060, 1090, 1340, 130};
// kRcOffer is the box of the first offer. The others follow to its right.
constexpr Rect kRcQuickPick{2040, 380, 360, 130}, kRcOffer{1075, 1380, 410, 160};
// Five columns reach from 1130 to 1130 + 4 * 170 + 150 = 1960, just as wide as the headings. The
// twenty normal numbers fill four rows and end at 770, above the ultraball's heading at 790.
constexpr double kXNumbers = 1130, kYNormals = 110, kYUltraballs = 890, kStepNumber = 170, kSizeNumber = 150;
// Three offers of width 410 with gaps of 40 end at 2385, within the dialog's 2400. A fourth
// wouldn't fit.
constexpr int32_t kColumns = 5, kOffers[] = {1, 5, 25};

constexpr Rect kRcSummary{0, 0, 1900, 90}, kRcTotal{0, 100, 1900, 150};
// The least height leaves room for the text that is shown if there are no winning tickets. Beyond
// the most, the list has to scroll.
constexpr double kHeightLinesLeast = 360, kHeightLinesMost = 1010;
constexpr int32_t kDtickClaimedLeast = 2000, kDtickClaimedMost = 4000;
constexpr uint32_t kCoinsBig = 100'000, kCoinsGrand = 1'000'000;

constexpr double kYBand = 1560, kHeightBand = 380;

// The box of the list. It is as high as the winning tickets need.
Rect rcLines(const MavLotteryDraw& mav) {
  // Counts the lines after merging, not the tickets. The extra 40 makes up for the margin that the
  // dialog leaves around the list.
  double height = mav.rgWinningSoloTickets->length() * (kHeightTicket + KstyleGame::Listbox->duMainSpacing()) + 40;
  return {0, 290, 1900, std::clamp(height, kHeightLinesLeast, kHeightLinesMost)};
}

// Adds a sprite to which captions and pictures can be added.
Ref<SpriteRow> addSheet(Dialog* dialog) {
  auto sheet = make<SpriteRow>(dialog);
  dialog->spriteContent()->addChild(sheet);
  return sheet;
}

// The list gets its rows afterwards, from syncSimple, which each caller invokes on the result.
Ref<ListboxLazy> addList(Dialog* dialog, const Rect& rc) {
  return Put::at(dialog->spriteContent(),
                 make<ListboxLazy>(dialog, KstyleGame::Listbox, rc.width, rc.height, kRowsKept), {rc.x, rc.y});
}

// Words what a rule asks for. With 2 normal numbers and the ultraball, the text for 2 numbers is
// built first and then put into the one that adds the ultraball. One number has a text of its own
// for the singular.
FString stMatches(const LottoRule& rule) {
  if (rule.cNonPowerballs == 0) return LS("qy.ultraball.rules.ultraball");
  FString st = rule.cNonPowerballs == 1 ? LS("qy.ultraball.rules.number")
                                        : LS("qy.ultraball.rules.numbers", rule.cNonPowerballs);
  return rule.cPowerballs > 0 ? LS("qy.ultraball.rules.with_ultraball", st) : st;
}

}  // namespace lotteryDialogs_cpp

// Shows the rules as a text with the game's limits and price, and a table below with a row for
// each rule. It takes the rules in the given order, which is by falling prize after
// SretvalGetActiveLottery has sorted them.
DialogRules::DialogRules(Autocleaner* owner, const std::vector<LottoRule>& rgLottoRules)
    : Dialog(owner, KstyleDialog::Standard, nullptr, lotteryDialogs_cpp::kRcRules.width,
             lotteryDialogs_cpp::kRcRules.height, LS("qy.ultraball.rules.title")) {
  using namespace lotteryDialogs_cpp;
  Ref<SpriteRow> sheet = addSheet(this);
  addCaption(sheet, LS("qy.ultraball.rules.text", kNormals, kNormalMost, kUltraMost, MavLottery::GEM_COST_PER_TICKET),
             styleCaption(54), kRcRulesText);
  Rect row = kRcRulesTable;
  // Five rules would get 230 each and are held to 144, while ten share the table with 115 each.
  // The division is in floating point, so an empty list gives infinity, which the limit brings
  // down to 144.
  row.height = std::min(row.height / double(rgLottoRules.size()), kHeightRuleMost);
  for (const LottoRule& rule : rgLottoRules) {
    // A tenth of each row stays free as the gap to the next.
    Put::at(sheet.get(), KstyleGame::mkSection(sheet, row.width, row.height * 0.9), {row.x, row.y});
    Rect half{row.x, row.y, row.width / 2, row.height * 0.9};
    addCaption(sheet, stMatches(rule), styleCaption(56), half);
    K::addPrize(sheet, rule, half.moved(half.width, 0), 60, K::colorGold);
    row.y += row.height;
  }
}

// The overview

DialogLottoOverview::DialogLottoOverview(MavDialogLottoOverview* mav)
    : DialogView(mav, KstyleDialog::Standard, nullptr, lotteryDialogs_cpp::kRcOverview.width,
                 lotteryDialogs_cpp::kRcOverview.height, LS("qy.ultraball.overview.title"), false),
      m_mav(mav) {
  using namespace lotteryDialogs_cpp;
  Ref<SpriteRow> sheet = addSheet(this);
  Put::at(sheet.get(), KstyleGame::mkSection(sheet, kRcTickets.width, kRcTickets.height), {kRcTickets.x, kRcTickets.y});
  // Starts out empty, since onTickets fills in the count.
  m_labelCount = addCaption(sheet, {}, styleCaption(60, K::colorGold), kRcCount);
  m_labelEmpty = addCaption(sheet, LS("qy.ultraball.overview.empty"), styleCaption(52), kRcTickets.grown(-80, 0));
  addCaption(sheet, LS("qy.ultraball.overview.pick", kNormals), styleCaption(60, K::colorGold), kRcPick);
  addCaption(sheet, LS("qy.ultraball.overview.pick_ultraball"), styleCaption(60, K::colorGold), kRcUltra);
  addCaption(sheet, LS("qy.ultraball.overview.note"), styleCaption(46, 0xD8C8D4), kRcNote);
  addTickets();
  // The normal numbers have to be added before the ultraballs, because onPicked tells them apart
  // by their place in m_rgbuttonNumber.
  addNumbers(kNormalMost, false, kYNormals);
  addNumbers(kUltraMost, true, kYUltraballs);
  addOffers();
  // The subscriptions come last, since their handlers use the buttons and labels made above.
  subscribeTrig(mav, mav->trig_picked, {this, &DialogLottoOverview::onPicked});
  subscribeVector(mav->mavLottery->rgMavLottoTickets, {this, &DialogLottoOverview::onTickets}, true);
}

DialogLottoOverview::~DialogLottoOverview() = default;

void DialogLottoOverview::addTickets() {
  using namespace lotteryDialogs_cpp;
  Rect rc = kRcTickets.grown(-20, -20);
  // The rows come from the lottery's own list of tickets, and fillRow draws each. The scrollbar's
  // width is taken off so that it doesn't cover them.
  addList(this, rc)->syncSimple<MavLottoTicket>(m_mav->mavLottery->rgMavLottoTickets,
                                                rc.width - KstyleGame::dxScrollbar, kHeightTicket,
                                                {this, &DialogLottoOverview::fillRow});
}

// No drawn numbers are passed, so the whole ticket is lit: its lottery is still open.
void DialogLottoOverview::fillRow(SpriteRow* row, MavLottoTicket* ticket, double width, double height) {
  KstyleLottery::addTicket(row, width, height);
  KstyleLottery::addNumbers(row, ticket->numbers, height);
}

void DialogLottoOverview::addNumbers(int32_t count, bool fUltraball, double y) {
  using namespace lotteryDialogs_cpp;
  Ref<StyleButton> style = K::styleNumber(fUltraball);
  for (int32_t i = 0; i < count; ++i) {
    // The number and its kind are bound to the callback, so one handler in the model serves all
    // the buttons.
    Ref<ButtonText> button = mkButtonText(style, FS(text(i + 1)), kSizeNumber, kSizeNumber,
                                          {m_mav.get(), &MavDialogLottoOverview::toggle, i + 1, fUltraball});
    button->setName(text(fUltraball ? "ultraball" : "number", i + 1));
    // A second toggle from a double click would undo the choice.
    button->countDoubleClickOnce();
    m_rgbuttonNumber.push_back(
        Put::at(spriteContent(), button, {kXNumbers + i % kColumns * kStepNumber, y + i / kColumns * kStepNumber}));
  }
}

void DialogLottoOverview::addOffers() {
  using namespace lotteryDialogs_cpp;
  Put::at(spriteContent(),
          mkButtonText(KstyleGame::SmallSecondary, LS("qy.ultraball.overview.quick_pick"), kRcQuickPick.width,
                       kRcQuickPick.height, {m_mav.get(), &MavDialogLottoOverview::command_quickPick}),
          {kRcQuickPick.x, kRcQuickPick.y});
  Rect rc = kRcOffer;
  // Each offer has a caption above its button. The price is worked out from the count, so 25
  // tickets show 50 gems, and the same count is bound to the purchase.
  for (int32_t cticket : kOffers) {
    FString st = cticket == 1 ? LS("qy.ultraball.overview.buy_one") : LS("qy.ultraball.overview.buy_many", cticket);
    spriteContent()->addChild(addCaption(this, st, styleCaption(54), {rc.x, rc.y - 90, rc.width, 80}));
    Ref<Button> button =
        mkButtonIconNumber(KstyleGame::Buy, "shared/icons/gem_medium", cticket * MavLottery::GEM_COST_PER_TICKET,
                           rc.width, rc.height, {m_mav.get(), &MavDialogLottoOverview::buy, cticket});
    button->setName(text("buy", cticket));
    // Here a double click would otherwise ask for two purchases.
    button->countDoubleClickOnce();
    Put::at(spriteContent(), button, {rc.x, rc.y});
    // The offers start at 1075, 1525 and 1975.
    rc.x += rc.width + 40;
  }
}

// Repaints all buttons from the model, since one click can change two of them: a fifth normal
// number pushes out the first.
void DialogLottoOverview::onPicked() {
  for (int32_t i = 0; ButtonText * button : m_rgbuttonNumber) {
    // Places 0 to 19 are the normal numbers 1 to 20. Place 20 gives 20 % 20 + 1 = 1 and is the
    // first ultraball, and place 24 is the fifth.
    button->setSelected(m_mav->fPicked(i % kNormalMost + 1, i >= kNormalMost));
    ++i;
  }
}

void DialogLottoOverview::onTickets() {
  // The count is the lottery's own and not the length of the list, which is loaded by a separate
  // request.
  uint32_t cticket = m_mav->mavLottery->cTickets();
  m_labelCount->setSt(LS("qy.ultraball.overview.mine", cticket));
  m_labelEmpty->setVisible(cticket == 0);
}

// The winnings

DialogShowWinnings::DialogShowWinnings(Autocleaner* owner, MavLotteryDraw* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, lotteryDialogs_cpp::rcLines(*mav).width,
                 lotteryDialogs_cpp::rcLines(*mav).bottom(), LS("qy.ultraball.winnings.title")),
      m_mav(mav) {
  using namespace lotteryDialogs_cpp;
  // The local name hides the function, so the function is called with its namespace.
  const Rect rcLines = lotteryDialogs_cpp::rcLines(*mav);
  Ref<SpriteRow> sheet = addSheet(this);
  // Tickets are counted before merging. Twenty-five small wins of coins make one line, but the
  // summary says 25.
  uint32_t cticket = mav->cWinningSoloTickets;
  FString st = cticket == 1 ? LS("qy.ultraball.winnings.one") : LS("qy.ultraball.winnings.many", cticket);
  Put::at(sheet.get(), KstyleGame::mkSection(sheet, rcLines.width, rcLines.height), {rcLines.x, rcLines.y});
  if (cticket > 0) {
    addCaption(sheet, st, styleCaption(60), kRcSummary);
    K::addPrize(sheet, {mav->coinWon, mav->gemWon}, kRcTotal, 110, K::colorGold);
  } else {
    // This text only appears after a refused claim.
    addCaption(sheet, LS("qy.ultraball.info.none.text"), styleCaption(60), rcLines.grown(-80, 0));
  }
  Rect rc = rcLines.grown(-20, -20);
  addList(this, rc)->syncSimple<MavWinningsTicket>(mav->rgWinningSoloTickets, rc.width - KstyleGame::dxScrollbar,
                                                   kHeightTicket, {this, &DialogShowWinnings::fillRow});
  // The button claims even if nothing was won. Only its label differs, and the next lottery
  // follows once the claim has succeeded.
  m_buttonClaim = addConfirmButton(cticket > 0 ? LS("qy.ultraball.winnings.claim") : LS("qy.ultraball.winnings.next"),
                                   false, {mav, &MavLotteryDraw::command_claimWinnings});
  // Closing the dialog by other means mustn't skip the claim, so it is handled too.
  subscribeTrig(this, trig_close, {this, &DialogShowWinnings::onClose});
}

void DialogShowWinnings::fillRow(SpriteRow* row, MavWinningsTicket* line, double width, double height) {
  using namespace lotteryDialogs_cpp;
  Rect half{0, 0, width / 2, height};
  K::addTicket(row, width, height);
  // A merged line has no numbers of its own to draw, so it tells how many wins it stands for.
  if (line->cSmallWins > 0) {
    addCaption(row, LS("qy.ultraball.winnings.small", line->cSmallWins), styleCaption(58, K::colorInk), half);
  } else {
    // Numbers that weren't drawn are dimmed. If the drawing is unknown, all stay lit.
    K::addNumbers(row, line->numbers, height, m_mav->rgWinningNumbers);
  }
  K::addPrize(row, {line->coinsWon, line->gemsWon}, half.moved(half.width, 0).grown(-40, 0), 64, K::colorInk);
}

// Closing means two things. Before the claim has succeeded it starts one, and if that is refused
// the model opens a new dialog. Afterwards it moves the room on to the next lottery.
void DialogShowWinnings::onClose() {
  m_mav->fClaimWinnings() ? m_mav->command_loadNextLottery() : m_mav->command_claimWinnings();
}

// Celebrates a claim that was paid and closes the dialog after it. fClaimWinnings should be set by
// then, or onClose would claim again instead of loading the next lottery.
void DialogShowWinnings::showClaimWinnings(int32_t dtickCount) {
  using namespace lotteryDialogs_cpp;
  using gamekit::Celebration;
  // There is nothing to celebrate, so the room moves on at once.
  if (m_mav->cWinningSoloTickets == 0) return close();
  // Small wins stay visible for at least 2,000 milliseconds, and a count of 10,000 is cut to
  // 4,000.
  int32_t dtick = std::clamp(dtickCount, kDtickClaimedLeast, kDtickClaimedMost);
  // The dialog stays open during the celebration, and the winnings have been claimed already.
  m_buttonClaim->setEnabled(false);
  // Only coins decide the size: 100,000 is already Big, and a win of gems alone is Small.
  auto size = m_mav->coinWon >= kCoinsGrand ? Celebration::Size::Grand
              : m_mav->coinWon >= kCoinsBig ? Celebration::Size::Big
                                            : Celebration::Size::Small;
  // Counting gets half of the time, so the full sum can be read in the other half. Without coins
  // the gems are counted, and their icon is shown.
  Celebration::Options options{.txnameIcon = m_mav->coinWon ? "" : "shared/icons/gem_medium", .dtickCount = dtick / 2};
  Put::at(this,
          make<Celebration>(this, size, LS("qy.ultraball.winnings.claimed"),
                            m_mav->coinWon ? m_mav->coinWon : m_mav->gemWon, options),
          {width() / 2, height() / 2});
  after(this, dtick, {this, &Dialog::close});
}

// The band

SpriteInfoPopup::SpriteInfoPopup(Autocleaner* owner, MavLotteryDraw* mav, double width, bool fNoWinners)
    : SpriteView(owner) {
  using namespace lotteryDialogs_cpp;
  setY(kYBand);
  addChild(mkQuad(width, kHeightBand, 0x14082A, 0.9));
  // The lines are 8 high and centred on the band's upper and lower edges. Both values in the
  // braces must be doubles for the loop to compile.
  for (double y : {0., kHeightBand}) Put::at(this, mkQuad(width, 8, 0xD8A548), {0, y - 4});
  // Without winners the band says so at once. Otherwise it announces the drawing with its date.
  addCaption(this, fNoWinners ? LS("qy.ultraball.info.none") : LS("qy.ultraball.info.title"),
             styleCaption(120, K::colorGold), {0, 50, width, 160});
  addCaption(this,
             fNoWinners ? LS("qy.ultraball.info.none.text")
                        : LS("qy.ultraball.info.text", TimeHelper::getShortDate(mav->dateEnd)),
             styleCaption(68), {0, 220, width, 110});
  fadeIn(this);
}

// Fades the band out, then calls back and removes it. The callback comes at the end of the fade,
// so what follows doesn't overlap with the band.
void SpriteInfoPopup::closeInfoPopup(const Callback<void()>& callback) {
  // The callback runs before the removal, and self isn't touched after it.
  auto end = [](SpriteInfoPopup* self, const Callback<void()>& closed) { closed(), self->removeFromParent(true); };
  fadeOut(this, 300, {this, end, callback});
}

}  // namespace lottery
