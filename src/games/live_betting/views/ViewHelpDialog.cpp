/*
 * Draws the rules over a darkened room. The frame, the close button and the two arrows stay, while
 * the page between them is rebuilt at each turn. turnPage does this from the page index and the
 * sport: nameOfPage picks the texts, and mkIllustration or addTicket adds the picture. What a page
 * shows hangs on m_page, so taking that away clears it.
 */
#include "games/live_betting/views/ViewHelpDialog.h"

#include <algorithm>

#include "gamekit/Captions.h"
#include "games/live_betting/views/ViewBetRange.h"
#include "games/live_betting/views/ViewDialog.h"
#include "games/live_betting/views/ViewLightningBetDialog.h"
#include "games/live_betting/views/WinEffects.h"

namespace live_betting {

namespace viewHelpDialog_cpp {

// The order must match the names in nameOfPage, which are indexed by the same number. kPages is
// the count, so a new page goes before it.
enum Page { kObjective, kSport, kSubmit, kLightning, kCoins, kNotes, kPages };

// kBody has no height because that depends on the text; only its corner and width are used.
constexpr Rect kPanel{440, 80, 2000, 2000}, kBody{525, 400, 1830, 0};
constexpr double kYArrows = 1960;

}  // namespace viewHelpDialog_cpp

ViewHelpDialog::ViewHelpDialog(Autocleaner* owner, const KSport* ksport, const Clicked& functionClose)
    : SpriteView(owner), m_ksport(ksport) {
  using viewHelpDialog_cpp::kPanel;
  addChild(mkQuad(kWidthRoom, kHeightRoom, 0, 0.8));
  addFrame(*this, kPanel, LiveBettingCommon::st("help.title"), KText::Label70Bold);
  addCloseButton(*this, kPanel, functionClose);
  m_buttonBack = addArrow(-1);
  m_buttonForward = addArrow(1);
  // Comes last, since it enables or disables both arrows and then builds the first page.
  turnPage(0);
}

Ref<Button> ViewHelpDialog::addArrow(int32_t step) {
  auto style = buildButton("help_arrow").alphaDisabled(0.35).fFlipHorizontal(step < 0).finish();
  return Put::center(this, mkButton(style, nullptr, -1, -1, {this, &ViewHelpDialog::turnPage, step}),
                     {kWidthRoom / 2 + step * 180, viewHelpDialog_cpp::kYArrows});
}

std::string ViewHelpDialog::nameOfPage() const {
  bool fOnlyLightning = LiveBettingCommon::fOnlyLightningBets(m_ksport);
  // On a sport with only lightning bets, page index 2 reads "help.submit_only_lb" and
  // "help.submit_only_lb_header".
  const std::string names[] = {"objective",
                               m_ksport->toString(),
                               fOnlyLightning ? "submit_only_lb" : "submit",
                               fOnlyLightning ? "lightning_only" : "lightning",
                               "coins",
                               "notes"};
  return names[m_ipage];
}

void ViewHelpDialog::turnPage(int32_t step) {
  using namespace viewHelpDialog_cpp;
  // Clamped because the room's arrow keys also come here, even when a button is disabled: a step
  // of 1 from index 5 stays at 5.
  m_ipage = std::clamp(m_ipage + step, 0, kPages - 1);
  m_buttonBack->setEnabled(m_ipage > 0);
  m_buttonForward->setEnabled(m_ipage < kPages - 1);
  takeAway(m_page);
  addChild(m_page = make<SpriteRow>(this));
  // The examples on a page are pictures only and must not react to touches.
  m_page->setTouchable(false);
  Put::center(m_page, m_page->mkLabelString(text(m_ipage + 1, " / ", int32_t(kPages)), KText::Label40),
              {kWidthRoom / 2, kYArrows});
  Put::left(m_page, m_page->mkLabel(LiveBettingCommon::st(text("help.", nameOfPage(), "_header")), KText::Label100Bold),
            {kBody.x, kBody.y - 100});
  FString stBody = LiveBettingCommon::st(text("help.", nameOfPage()), SportsCommon::stPeriodForSport(m_ksport),
                                         gamekit::stOfKeys(text("qy.livebetting.help.", nameOfPage())));
  auto body = Put::at(m_page, m_page->mkLabel(stBody, wrapping(KText::Label50Bold, Kalign::Left), kBody.width),
                      {kBody.x, kBody.y});
  // Halfway between the end of the text and a point 80 above the arrows. A text 600 high gives
  // (400 + 600 + 1880) / 2 = 1440.
  double yMiddle = (kBody.y + body->height() + kYArrows - 80) / 2;
  if (m_ipage == kCoins) return addTicket(yMiddle + 200);
  if (Ref<DisplayObject> picture = mkIllustration()) Put::center(m_page, picture, {kWidthRoom / 2, yMiddle});
}

Ref<DisplayObject> ViewHelpDialog::mkIllustration() {
  using namespace viewHelpDialog_cpp;
  // Wraps a scaled view so that its visible corner lies at the holder's origin. The view must be
  // scaled and in the holder before it is measured, or the shift would be wrong.
  auto scaled = [](const Ref<DisplayObject>& dob, double scale) {
    auto holder = make<Container>();
    dob->setScale(scale);
    holder->addChild(dob);
    Rect shown = dob->getBounds(holder);  // some views have margins
    dob->setPosition(-shown.x, -shown.y);
    return holder;
  };
  if (m_ipage == kObjective) return m_page->mkImage("gamelogos/live_betting/logo");
  if (m_ipage == kSubmit) {
    auto range = make<ViewBetRange>(m_page.get(), Terms{100'000, 500'000, 0.95}, 100'000);
    range->setupForHelpDialog();
    return scaled(range, 0.7);
  }
  // The null Mav leaves the strip's buttons without callbacks.
  if (m_ipage == kLightning)
    return scaled(make<ViewLightningBetDialog>(m_page.get(), Outcome::mkExampleOutcome(m_ksport), nullptr), 0.8);
  if (m_ipage != kSport) return nullptr;
  if (LiveBettingCommon::fOnlyLightningBets(m_ksport)) {
    auto drive = make<Container>();
    Put::at(drive, m_page->mkImage(tx("frames/field"), 1800, 212), {0, 0});
    Put::center(drive, m_page->mkImage(txnameLeague(m_ksport, "lg")), {900, 90});
    return drive;
  }
  // Sample answers without callbacks, worth 75 and 25 points.
  std::vector<ViewDialog::Choice> choices{
      {KstyleLiveBetting::styleButtonNormal, stUp(LiveBettingCommon::stShared("common.yes")), nullptr,
       LiveBettingCommon::st("button_points", 75)},
      {KstyleLiveBetting::styleButtonNormal, stUp(LiveBettingCommon::stShared("common.no")), nullptr,
       LiveBettingCommon::st("button_points", 25)}};
  FString stHeader =
      LiveBettingCommon::st("help.question_dialog_header", SportsCommon::stFullPeriodDescription(4, m_ksport));
  auto dialog = make<ViewDialog>(m_page.get(), stHeader, choices, ViewDialog::kSizeQuestion);
  dialog->setMessage(DefQuestion::of(KQuestion::kHomeRun).toString(), {}, KText::Label70);
  return scaled(dialog, 0.65);
}

// Adds the tab that announces a win. It rises from behind a line.
void ViewHelpDialog::addTicket(double y) {
  using namespace viewHelpDialog_cpp;
  // The window shows nothing below y. The tab is placed 45 lower, so it is hidden until animate()
  // raises it into view.
  auto window = Put::at(m_page, make<Container>(), {0, 0});
  window->setClipRect(Rect{kPanel.x, 0, kPanel.width, y});
  Put::at(window, make<ViewEntryWinEffect>(m_page.get(), nullptr),
          {(kWidthRoom - ViewEntryWinEffect::kSize.x) / 2, y + 45})
      ->animate();
  Put::at(m_page, m_page->mkQuad(kBody.width, 6, COLOR_SCORE), {kBody.x, y});
}

}  // namespace live_betting
