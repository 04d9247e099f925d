#include "games/brannock/lobby/GameDayTab.h"

#include <algorithm>

#include "display/layout/Layr.h"
#include "gamekit/sports/model/SportsCommon.h"
#include "platform/window/Input.h"

namespace brannock {
namespace gameDayTab_cpp {

constexpr Rect kRcSide{0, 0, 1290, 1280}, kRcInvitation{120, 1370, 2640, 470}, kRcButton{2000, 1505, 660, 200};
constexpr double kXMiddle = kRcSide.width / 2;

void addInvitation(View& view, std::string_view stKey) {
  view.addImage("lobby/frame/helmet", {190, 1415, 380, 380});
  view.addText(say(stKey), TextStyles::HEADER_WORD_ONE->clone().size(96).kalignX(Kalign::Left).finish(),
               {640, 1415, 1300, 130});
  view.addParagraph(say(text(stKey, ".text")),
                    TextStyles::COLLECTION_WHITE_TITLE->clone().kalignY(Kalign::Top).finish(), {640, 1560, 1280, 250});
}

}  // namespace gameDayTab_cpp

void DeckPlayView::refresh() {
  using namespace gameDayTab_cpp;
  const Deck* deck = model<GameDayModel>().deck(m_fOffense);
  removeChildren(true);
  if (!deck)
    return void(addParagraph(say("lobby.gameday.no_deck"), TextStyles::FUE_DECK, {120, 300, kRcSide.width - 240, 700}));
  addText(FS(deck->stName), sized(TextStyles::DECK_NAME_GAME_DAY, 70), around({kXMiddle, 215}, 900, 100));
  CardIds best = deck->cards;
  cards().sort(best);
  best.erase(std::unique(best.begin(), best.end()), best.end());
  best.resize(3);
  for (auto [ibest, side] : {std::pair{2, 1}, {1, -1}, {0, 0}}) {
    CardSprite* card = add<CardSprite>({kXMiddle + 385 * side, side ? 680. : 640.}, best[ibest]);
    card->setScale(side ? 1.05 : 1.25);
    card->setRotation(0.1 * side);
  }
}

void DeckOverview::refresh() {
  const Deck* deck = model<GameDayModel>().deck(m_fOffense);
  removeChildren(true);
  if (!deck) return;
  double x = 60;
  auto addFigure = [&](const FString& stWhat, const std::string& st, uint32_t color) {
    addPanel("frame/currency_field", {x, 1040, 218, 190}, 30);
    addText(FS(st), sized(colored(TextStyles::MINI_POSITION_NUMBER_SECONDARY, color), 80), {x, 1050, 218, 110});
    addText(stWhat, sized(TextStyles::MINI_POSITION_SECONDARY, 42), {x + 10, 1155, 198, 56});
    x += 238;
  };
  addFigure(say("lobby.deck.average"), gamekit::SportsCommon::stPoints(cards().meanValue(deck->cards)), kLime);
  std::vector<Kposition> positions = positionsOf(m_fOffense);
  positions.push_back(Kposition::Power);
  for (Kposition position : positions) {
    addFigure(stPosition(position),
              text(std::ranges::count(deck->cards, position, [&](int32_t id) { return cards()[id].position; })),
              kWhite);
  }
}

PlayDeckSelection::PlayDeckSelection(Context& context, bool fOffense) : LobbyView(context), m_fOffense(fOffense) {
  using namespace gameDayTab_cpp;
  addPanel("frame/all_rounded_glass", kRcSide);
  addText(stSide(fOffense), TextStyles::HEADER_WORD_ONE->clone().size(80).fAllCaps(true).finish(),
          around({kXMiddle, 95}, 900, 110));
  add<DeckPlayView>({}, fOffense);
  add<DeckOverview>({}, fOffense);
  for (int32_t step : {-1, 1}) {
    m_rgarrow[step > 0] = addButton(step > 0 ? KstyleButtonStyles::ARROW_OPEN : KstyleButtonStyles::ARROW_CLOSE,
                                    around({kXMiddle + 530 * step, 215}, 130, 130),
                                    sending(KlobbyGameDayEvent::kDeckChosen, {.count = step, .flag = fOffense}));
  }
}

void PlayDeckSelection::refresh() {
  bool fChoice = std::ranges::count_if(model<DecksModel>().decksOf(m_fOffense), &Deck::fFull) > 1;
  for (Button* arrow : m_rgarrow) arrow->setVisible(fChoice);
}

PlayPractice::PlayPractice(Context& context) : LobbyView(context) {
  using namespace gameDayTab_cpp;
  addPanel("frame/all_rounded_glass", kRcInvitation);
  addInvitation(*this, "lobby.practice");
  addButton(KstyleButtonStyles::GREEN_BUTTON_BOLD, say("lobby.practice.play"), kRcButton,
            sending(KlobbyCommandEvent::kPlayGameVsAI))
      ->setName("fue.play_button");
}

SearchForGame::SearchForGame(Context& context) : LobbyView(context) {
  using namespace gameDayTab_cpp;
  addPanel("frame/all_rounded_glass", kRcInvitation);
  addInvitation(*(m_invitation = add<View>({})), "lobby.quick_play");
  // This text is shown beside the wait indicator.
  m_searching = add<View>({});
  m_searching->addParagraph(say("lobby.quick_play.searching"), TextStyles::COLLECTION_WHITE_TITLE,
                            {1240, 1430, 700, 350});
  m_buttonSearch = addButton(KstyleButtonStyles::GREEN_BUTTON_BOLD, say("lobby.quick_play.search"), kRcButton,
                             sending(KlobbyGameDayEvent::kSearchClicked, {.fStartSearch = true}));
  m_buttonCancel = addButton(KstyleButtonStyles::SILVER_BUTTON, say("lobby.quick_play.stop"), kRcButton,
                             sending(KlobbyGameDayEvent::kSearchClicked));
}

void SearchForGame::refresh() {
  using enum GameDayModel::Search;
  GameDayModel::Search search = model<GameDayModel>().search;
  bool fIdle = search == Idle;
  m_invitation->setVisible(fIdle);
  m_searching->setVisible(search == Running);
  m_buttonSearch->setVisible(fIdle);
  m_buttonCancel->setVisible(!fIdle);
}

GameDayTab::GameDayTab(Context& context) : LobbyView(context) {
  add<OffensePlayDeckSelection>({120, 50});
  add<DefensePlayDeckSelection>({1470, 50});
  m_practice = add<PlayPractice>({});
  m_search = add<SearchForGame>({});
}

void GameDayTab::refresh() {
  bool fPractice = model<GameDayModel>().subTab == KbrannockLobbyTab::GameDaySubPractice;
  m_practice->setVisible(fPractice);
  m_search->setVisible(!fPractice);
}

void GameDayTabMediator(Mediator& mediator, GameDayTab& view) {
  mediator.follow(KlobbyEvent::kNavigateToTab, {&view, &GameDayTab::refresh});
  mediator.on(KlobbyGameDayEvent::kDeckChosen, {&view, [](GameDayTab* view, const Record& record) {
                                                  view->model<GameDayModel>().chooseNext(record.flag, record.count);
                                                  view->send(KlobbyGameDayEvent::kDecksChanged);
                                                }});
  mediator.on(UIEvent::KEY_PRESSED, {&view, [](GameDayTab* view, const Record& key) {
                                       const GameDayModel& gameDay = view->model<GameDayModel>();
                                       if (key.id != platform::key::Enter) return;
                                       if (gameDay.search == GameDayModel::Search::Found)
                                         return view->send(KlobbyGameDayEvent::kGoToGame);
                                       if (!view->fVisible()) return;
                                       view->send(gameDay.subTab == KbrannockLobbyTab::GameDaySubPractice
                                                      ? KlobbyCommandEvent::kPlayGameVsAI
                                                      : KlobbyCommandEvent::kSearch,
                                                  {.fStartSearch = true});
                                     }});
}

}  // namespace brannock
