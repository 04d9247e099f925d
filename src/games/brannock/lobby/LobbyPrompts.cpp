#include "games/brannock/lobby/LobbyPrompts.h"

#include "display/layout/Layr.h"
#include "games/brannock/lobby/DialogOpenPack.h"
#include "platform/glaze/Shapes.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Version.h"

namespace brannock {
namespace lobbyPrompts_cpp {

constexpr int32_t kDtickLogo = 750;

DisplayObject* addCentered(View* content, std::string_view name) {
  ImageX* image = content->addImage(name, {0, BrannockStage::stageHeight() / 2., -1, -1});
  image->alignPivot();
  return image;
}

}  // namespace lobbyPrompts_cpp

TitleScreenPrompt::TitleScreenPrompt(Context& context) : FullScreenPrompt(context) {
  using namespace lobbyPrompts_cpp;
  modal()->setAlpha(0);
  addCentered(content(), "frame/waiting_for_players_image");
  m_logo = addCentered(content(), "icons/main_logo_large");
  m_logo->setAlpha(0);
  if (!Kenv::fBrannock()) return;
  Rect area = BrannockStage::area();
  addText(FS(VersionClient::version), TextStyles::VERSION_LABEL->clone().kalignX(Kalign::Right).finish(),
          {area.width - 1040, area.height - 100, 1000, 60});
}

void TitleScreenPrompt::fadeInLogo() {
  setVisible(true);
  mkTweener(m_logo, lobbyPrompts_cpp::kDtickLogo)->tweenTo("alpha", 1)->start();
}

void TitleScreenPromptMediator(Mediator& mediator, TitleScreenPrompt& view) {
  using Self = TitleScreenPrompt;
  view.waitForAllTextureAssetsToLoad({&view, &Self::fadeInLogo});
  mediator.on(UIEvent::INITIALIZED, {&view, [](Self* view) {
                                       constexpr int32_t kDtickStays = 900;
                                       view->mkTweener(view, kDtickTween)
                                           ->tweenFromTo("alpha", 1, 0)
                                           ->setDelay(kDtickStays)
                                           ->setComplete({view,
                                                          [](Self* view) {
                                                            view->send(KlobbyEvent::kShowSloce);
                                                            view->close();
                                                          }})
                                           ->start();
                                     }});
  view.send(DataEvent::LOAD_CARD_DATA);
}

WaitingForPlayerPrompt::WaitingForPlayerPrompt(Context& context) : FullScreenPrompt(context) {
  title(say("lobby.gameday.taking_the_field"));
}

FUEFirstGameCompletedPrompt::FUEFirstGameCompletedPrompt(Context& context) : FullScreenPrompt(context) {
  title(say("fue.done.title"));
  description(say("fue.done"));
  content()->addImage("lobby/frame/pack", around({0, 1170}, 560, 790));
  addButton(say("fue.done.open"), {this, [](FUEFirstGameCompletedPrompt* prompt) {
                                     prompt->send(KlobbyEvent::kTabSelected,
                                                  {.klobbytab = KbrannockLobbyTab::Collection});
                                     prompt->close();
                                     if (prompt->model<CollectionModel>().collection.cpack > 0)
                                       openPackDialog(&prompt->context);
                                   }});
  addButton(say("fue.done.later"), {this, &FullScreenPrompt::close});
}

void FUEFirstGameCompletedPromptMediator(Mediator&, FUEFirstGameCompletedPrompt& view) {
  view.send(FUEEvent::FUE_COMPLETED, {.name = kPartReward});
}

RestartAppPrompt::RestartAppPrompt(Context& context) : FullScreenPrompt(context) {
  title(say("lobby.restart.title"));
  description(say("lobby.restart"));
}

}  // namespace brannock
