/*
 * Shows the steps of the bet list in one dialog and leaves all decisions to the model. Buttons in
 * the rows report the chosen event or answer to the model, and its change of pane comes back
 * through onPane, which shows the right list and rebuilds the title. The filter and the list of
 * events are set up once the model is initialized. From then on, a change of the filter refills
 * that list.
 */
#include "games/bet_zone/views/DialogBetList.h"

#include "app/model_view/bindDialog.h"
#include "display/dropdowns/Dropdown.h"
#include "display/layout/Thumb.h"
#include "display/message_boxes/Messagebox.h"
#include "games/bet_zone/views/SpritePlaceBetSlider.h"
#include "services/audio/Ksound.h"

namespace bet_zone {

namespace dialogBetList_cpp {

constexpr int32_t kAnswersInLine = 4;
constexpr double kMargin = 40, kHeightQuestion = 120, kHeightAnswer = 170;
// Four answers and five margins fill the row exactly: a width of 1640 would give 360 for each
// answer, as 4 * 360 + 5 * 40 = 1640.
constexpr double kWidthAnswer = (kWidthRow - kMargin) / kAnswersInLine - kMargin;
constexpr int32_t kDtickSuccess = 3000;

const Ref<Ksound> kSoundPlaced = Ksound::mk("i/zv/world/bet_zone/sounds/coins.mp3");

}  // namespace dialogBetList_cpp

DialogBetList::DialogBetList(Autocleaner* owner, MavBetList* mav)
    : DialogBetZone(owner, LS("qy.zurozur.betlist.title")), m_mav(mav) {
  std::vector<SpriteHeaderBar::Column> columns{{LS("qy.zurozur.column.type"), 0.12},
                                               {LS("qy.zurozur.column.event"), 0.7},
                                               {LS("qy.zurozur.column.starts"), 0.18}};
  spriteContent()->addChild(m_paneGroups = make<PaneList>(this, columns));
  spriteContent()->addChild(m_paneQuestions = make<PaneList>(this, std::vector<SpriteHeaderBar::Column>()));
  m_buttonBack = mkButtonText(style()->styleButtonCancel(), LS("qy.zurozur.button.back"), 280, 110,
                              {mav, &MavBetList::command_back});
  m_buttonBack->countDoubleClickOnce();
  Put::left(spriteContent(), m_buttonBack, {0, kHeightBar / 2});

  // Both lists and the back button have to exist by now, because onPane uses them without a check.
  // It does check the dropdown, which is only made in onInitialized.
  subscribe(mav, mav->prop_pane, {this, &DialogBetList::onPane}, true);
  subscribe(mav, mav->prop_fInitialized, {this, &DialogBetList::onInitialized}, true);
  bindDialog(this, mav, mav->prop_kserror, mav->kserror(), {this, &DialogBetList::mkNotice});
  subscribeTrig(mav, mav->trig_successfulBet, {this, &DialogBetList::onSuccessfulBet});
}

void DialogBetList::onInitialized() {
  // The model may still be waiting for the player's bets; neither the accuracy nor the filter is
  // set up before they are in.
  if (!m_mav->fInitialized()) return;
  addAccuracy(m_mav->winPct());
  m_dropdown = Put::at(spriteContent(), mkDropdown(KstyleZurozur::styleDropdown, 650, 110), {0, 20});
  m_dropdown->addValue(int32_t(KquestionType::Unknown), LS("qy.zurozur.tickets.all_bets"));
  for (KquestionType type : m_mav->rgkquestionTypeOptions()) m_dropdown->addValue(int32_t(type), nameUI(type));
  // The selection is set before the subscription, so that updateQuestionList finds a value that it
  // can turn into a type.
  m_dropdown->setValueSelected(int32_t(KquestionType::Unknown));
  subscribe(m_dropdown, m_dropdown->prop_valueSelected, {this, &DialogBetList::updateQuestionList}, true);
}

void DialogBetList::onPane() {
  using enum MavBetList::Pane;
  MavBetList::Pane pane = m_mav->pane();
  m_paneGroups->setVisible(pane == Groups);
  m_paneQuestions->setVisible(pane == Questions);
  m_buttonBack->setVisible(pane != Groups);
  if (m_dropdown) m_dropdown->setVisible(pane == Groups);
  // Title and stake pane belong to one event or question, so they are removed on every change,
  // before the return for the list of events, which has neither.
  takeAway(m_labelTitle);
  takeAway(m_paneStake);
  if (pane == Groups) return;

  constexpr double kXTitle = 320, kWidthTitle = 1480;
  // The model dereferences its selection in both cases, so a group must be selected before the
  // pane is Questions, and a question before it is PlaceBet.
  const std::string& stTitle =
      pane == Questions ? m_mav->betGroupSelected().first().eventName : m_mav->betQuestionSelected().questionLong;
  auto styleTitle = KstyleZurozur::styleTextTitle->clone().size(60).finish();
  m_labelTitle = Put::left(spriteContent(), mkLabelString(stTitle, styleTitle), {kXTitle, kHeightBar / 2}, kWidthTitle);
  // The questions are listed afresh on each entry to this pane, since they depend on the selected
  // event and their rows on the bets placed by then.
  if (pane == Questions) return showQuestions();
  m_paneStake = Put::at(spriteContent(), make<SpritePlaceBetSlider>(this, m_mav), {0, kHeightBar});
}

void DialogBetList::updateQuestionList() {
  m_paneGroups->clear(LS("qy.zurozur.betlist.no_events"));
  for (DataQuestionGroup* group : m_mav->groupsOfType(KquestionType(m_dropdown->valueSelected().as<int32_t>()))) {
    m_paneGroups->add(group, forThumb(150), {this, &DialogBetList::createGroupRow});
  }
  // Sorting waits until all rows have been added, so that it covers the whole new list.
  m_paneGroups->header()->resort();
}

void DialogBetList::showQuestions() {
  using namespace dialogBetList_cpp;
  m_paneQuestions->clear(LS("qy.zurozur.betlist.no_questions"));
  for (DataBetQuestion* question : m_mav->questionsOffered()) {
    // The division has to be done in doubles, or the remainder would be lost before rounding up.
    // Five answers need two lines, which makes the row 120 + 2 * (170 + 40) = 540 high.
    double cline = std::ceil(double(question->answers.size()) / kAnswersInLine);
    m_paneQuestions->add(question, kHeightQuestion + cline * (kHeightAnswer + kMargin),
                         {this, &DialogBetList::createQuestionRow});
  }
}

Ref<DisplayObject> DialogBetList::createGroupRow(LazyimgTabPanelEntry& entry) {
  double y = entry.height() / 2;
  auto* group = entry.data<DataQuestionGroup>();
  // Cells take their positions and widths from the header, so a change to the columns in the
  // constructor moves them along with it.
  const SpriteHeaderBar& header = *m_paneGroups->header();
  auto row = mkRow(entry);
  Put::center(row, mkTypeSign(*row, group->first().questionType), {header.xCenter(0), y}, header.widthColumn(0));
  Put::left(row, row->mkLabelString(group->first().eventName, KstyleZurozur::styleTextTitle),
            {header.xColumn(1), y - 25}, header.widthColumn(1));
  // Only exactly one open bet has the singular text; zero uses the other one, with its number.
  FString stOpen = group->numOpenBets == 1 ? LS("qy.zurozur.betlist.open_one")
                                           : LS("qy.zurozur.betlist.open_many", group->numOpenBets);
  Put::left(row, row->mkLabel(stOpen, KstyleZurozur::styleTextNormalAlpha), {header.xColumn(1), y + 33});
  Put::center(row,
              row->mkLabelString(group->first().startDateString(), KstyleZurozur::styleTextDate, header.widthColumn(2)),
              {header.xCenter(2), y});
  // The button spans the whole row, so a click anywhere in it selects the event.
  row->addChild(row->mkButton(KstyleZurozur::styleButtonRow, nullptr, kWidthRow, entry.height(),
                              {m_mav.get(), &MavBetList::selectGroup, group}));
  return row;
}

Ref<DisplayObject> DialogBetList::createQuestionRow(LazyimgTabPanelEntry& entry) {
  using namespace dialogBetList_cpp;
  auto* question = entry.data<DataBetQuestion>();
  auto row = mkRow(entry);
  row->addChild(row->mkImage(tx("frames/item/divider"), kWidthRow));
  Put::left(row, row->mkLabelString(question->questionLong, KstyleZurozur::styleTextTitle),
            {kMargin, kHeightQuestion / 2}, kWidthRow - 2 * kMargin);
  for (int32_t i = 0; const DataBetAnswer& answer : question->answers) {
    auto content = make<Container>();
    Put::center(content, row->mkLabelString(answer.answerShort, KstyleZurozur::styleTextTitle), {0, -30},
                kWidthAnswer - kMargin);
    Put::center(content, row->mkLabel(stOdds(answer), KstyleZurozur::styleTextBetLarge), {0, 32});
    // The text lies over the button, which is added before it, and must let touches through.
    content->setTouchable(false);
    // The remainder gives the column and the whole-number division the line. Answer 5 is in the
    // second column of the second line, at a height of 120 + 210 = 330.
    Rect box{kMargin + i % kAnswersInLine * (kWidthAnswer + kMargin),
             kHeightQuestion + i / kAnswersInLine * (kHeightAnswer + kMargin), kWidthAnswer, kHeightAnswer};
    // The index is raised while the handler is made, after the box has used it. The handler still
    // gets this answer's index, but code further down would see the next one. The continue below
    // therefore can't skip the count.
    Put::at(row,
            row->mkButton(KstyleZurozur::styleButtonPrimary, nullptr, box.width, box.height,
                          {m_mav.get(), &MavBetList::selectAnswer, question, i++}),
            {box.x, box.y});
    Put::at(row, content, box.center());
    if (!m_mav->fBacked(*question, answer)) continue;
    Put::center(row, row->mkImage(tx("icons/ticket"), 110, 110), {box.right() - 60, box.bottom() - 50})
        ->setTouchable(false);
  }
  return row;
}

void DialogBetList::onSuccessfulBet() {
  using namespace dialogBetList_cpp;
  // A second bet may succeed while the notice for the first is still up, so the old one goes
  // before the new one is built.
  takeAway(m_paneSuccess);
  auto pane = make<Container>();
  Put::center(pane, mkImage(tx("frames/popup_bg"), 1800, 600), {0, 0});
  Put::center(
      pane,
      mkLabelIcon(tx("icons/ticket"), LS("qy.zurozur.betlist.placed"), KstyleZurozur::styleTextExtraLarge, -1, -1, 40),
      {0, 0});
  // The notice lies over the list for three seconds and mustn't block the buttons beneath it.
  pane->setTouchable(false);
  m_paneSuccess = Put::at(spriteContent(), pane, {kWidthPane / 2, heightContent() / 2});
  fadeIn(pane);
  kSoundPlaced->play(this);
  m_timerSuccess.start(kDtickSuccess, {this, [](DialogBetList* self) { takeAway(self->m_paneSuccess); }});
}

Ref<Dialog> DialogBetList::mkNotice(Kserror kserror) {
  using enum Kserror;
  constexpr Kserror kWorded[] = {Blocked, TooLate, InvalidStats, InvalidPrice, BetTooLarge};
  // Only the listed errors have a text of their own. The others are replaced before the text's
  // name is built from the number, so they share the general message.
  if (!std::ranges::count(kWorded, kserror)) kserror = UnexpectedError;
  return make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.zurozur.errors.title"),
                                LS(text("qy.zurozur.errors.", int32_t(kserror))),
                                Messagebox::Told{m_mav.get(), &MavBetList::command_closeErrorPopup});
}

}  // namespace bet_zone
