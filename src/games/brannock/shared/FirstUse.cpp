#include "games/brannock/shared/FirstUse.h"

#include <algorithm>

#include "games/brannock/server/Requests.h"
#include "games/brannock/shared/FUELayer.h"
#include "services/game_context/Kenv.h"

namespace brannock {

struct FUEStep {
  enum Where { Anywhere, TopBar, SlideInMenu };

  std::string_view part, stKey;
  FUELayer::PropertyMaps highlights;
  std::string_view picture;
  FUELayer::PropertyMap arrow;
  // If this is set, the player can use the screen, and the step ends with this event. Otherwise it ends with a tap.
  EventName awaited;
  Where where = Anywhere;
};

namespace firstUse_cpp {

constexpr std::string_view kWelcome = "welcome";

const FUELayer::PropertyMap kGameDay{"fue.game_day_button"}, kMenu{"fue.mobile_menu_button", "name", FUELayer::Left},
    kPractice{"fue.practice_button", "name", FUELayer::Left},
    // The button in the menu. The arrow is moved to the left of the word, since there is a close button in the corner.
    kPracticeInMenu{"fue.practice_button", "name", FUELayer::Left, {-150, 0}}, kPlay{"fue.play_button"},
    kField{"fue.field"}, kHand{"fue.hand"}, kMomentum{"fue.momentum"}, kScoreboard{"fue.scoreboard"};

const FUEStep kSteps[] = {
    {"lobby", kWelcome, {}, "icons/main_logo_large"},
    {"lobby", "game_day", {kGameDay, kPractice}, {}, kPractice, {}, FUEStep::TopBar},
    {"lobby", "menu", {}, {}, kMenu, FUEEvent::MOBILE_MENU_OPENED, FUEStep::SlideInMenu},
    {"lobby", "practice", {}, {}, kPracticeInMenu, KlobbyEvent::kTabSelected, FUEStep::SlideInMenu},
    {"lobby", "play", {}, {}, kPlay, FUEEvent::LAUNCH_FUE_GAME},
    {"setting", "goal", {kField}},
    {"setting", "value", {kHand}},
    {"setting", "set", {kHand}},
    {"powers", "match_up", {}, "icons/rps_diagram"},
    {"powers", "powers", {kMomentum, kHand}},
    {"downs", "downs", {kScoreboard, kField}},
    {"defense", "defense", {kHand}},
};

// The next step, beginning with this one, that applies to this product; none at the end of the part.
const FUEStep* stepFrom(const FUEStep* step, std::string_view part) {
  for (; step != std::end(kSteps) && step->part == part; ++step) {
    if (step->where != (Kenv::fBrannock() ? FUEStep::TopBar : FUEStep::SlideInMenu)) return step;
  }
  return nullptr;
}

void abandon(FUELayer* layer) {
  layer->model<FUEModel>().step = nullptr;
  layer->send(FUEEvent::SHOW_STEP);
}

void skip(FUELayer* layer) {
  abandon(layer);
  layer->send(FUEEvent::FUE_COMPLETED, {.name = kPartFirstGame});
}

void show(FUELayer* layer) {
  const FUEStep* step = layer->model<FUEModel>().step;
  layer->releaseUntouchables();
  if (!step) return layer->fadeModalAndMessage();
  layer->clearAll();
  FString st = say(text("fue.", step->stKey));
  if (step->stKey == "menu") layer->setUntouchables({kPlay});
  if (!step->awaited.empty()) return layer->showArrowWithMessage(st, step->arrow);
  layer->showMessageWithHighlight(step->highlights, st);
  if (!step->arrow.value.empty()) layer->showArrow(step->arrow);
  if (!step->picture.empty()) {
    Ref<ImageX> picture = layer->content()->addImage(step->picture, {0, -520, -1, -1});
    picture->alignPivot();
  }
  if (step->stKey == kWelcome) {
    layer->addButton(say("fue.begin"), layer->sending(FUEEvent::STEP_COMPLETE));
    layer->addButton(say("fue.skip"), {layer, &skip});
    // Who only wants the message gone is taught in his first game, or asked at the next visit.
    layer->onEscape({layer, &abandon});
    return;
  }
  constexpr Rect kRcTap = around({0, 510}, 1500, 100);
  View* hint = layer->content();
  hint->addPanel("frame/currency_field", kRcTap, 30);
  hint->addText(say("fue.tap"), colored(TextStyles::FUE_DECK, kLime), kRcTap);
  layer->tapNextEnabled(true);
}

// Called for each event. If the player does something else than the tutorial wants, he is left alone.
void onEvent(FUELayer* layer, const std::string& name, const Record& record) {
  const FUEStep* step = layer->model<FUEModel>().step;
  if (!step || step->awaited.empty()) return;
  bool fOtherTab = name == KlobbyEvent::kTabSelected && record.klobbytab != KbrannockLobbyTab::GameDaySubPractice;
  if (fOtherTab || name == UIEvent::OPEN_DIALOG) return abandon(layer);
  if (name == step->awaited) layer->send(FUEEvent::STEP_COMPLETE);
}

}  // namespace firstUse_cpp

void SetFUEModeCommand(Context& context, const Record& record) {
  context.get<FUEModel>().fActive = record.flag;
}

void RetrieveFUEProgressCommand(Context& context, const Record&) {
  if (!context.cache().fFueCompleted(kPartFirstGame)) context.send(FUEEvent::START_FUE_PART, {.name = "lobby"});
}

void StartFUEPartCommand(Context& context, const Record& record) {
  using namespace firstUse_cpp;
  FUEModel& model = context.get<FUEModel>();
  if (!model.partsBegun.insert(record.name).second) return;
  model.step = stepFrom(std::ranges::find(kSteps, record.name, &FUEStep::part), record.name);
  context.send(FUEEvent::SHOW_STEP);
}

void FUETaskCompleteCommand(Context& context, const Record&) {
  FUEModel& model = context.get<FUEModel>();
  if (model.step) model.step = firstUse_cpp::stepFrom(model.step + 1, model.step->part);
  context.send(FUEEvent::SHOW_STEP);
}

// Tells the server that a part is done. If that fails, the lobby does it again later.
void RecordFUEProgressCommand(Context& context, const Record& record) {
  context.cache().completedFUEs.insert(record.name);
  auto onRecorded = [](Context* context, const SretvalCollection& sretval) {
    if (sretval.fSound()) context->send(DataEvent::DECK_DATA_LOADED, {.messageBody = sretval.msgbody});
  };
  SreqGetCollection(record.name).send(&context, {&context, onRecorded}, Sreq::kIgnoreNoAnswer);
}

void FUEManagerMediator(Mediator& mediator, FUELayer& view) {
  using namespace firstUse_cpp;
  mediator.on(FUEEvent::SHOW_STEP, {&view, &show});
  mediator.on(FUEEvent::LAUNCH_FUE_GAME, {&view, &FUELayer::blockAllInteraction, true});
  for (EventName name :
       {FUEEvent::MOBILE_MENU_OPENED, FUEEvent::LAUNCH_FUE_GAME, KlobbyEvent::kTabSelected, UIEvent::OPEN_DIALOG}) {
    mediator.on(name, {&view, &onEvent, std::string(name)});
  }
}

}  // namespace brannock
