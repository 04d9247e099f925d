#include "games/brannock/lobby/BrannockLobby.h"

#include "app/shell_communication/Linkshell.h"
#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "display/texture_assets/Txman.h"
#include "games/brannock/lobby/CollectionTab.h"
#include "games/brannock/lobby/DeckBuilder.h"
#include "games/brannock/lobby/DialogOpenPack.h"
#include "games/brannock/lobby/Dialogs.h"
#include "games/brannock/lobby/GameDayTab.h"
#include "games/brannock/lobby/LobbyCommands.h"
#include "games/brannock/lobby/LobbyPrompts.h"
#include "games/brannock/lobby/ManageTab.h"
#include "games/brannock/lobby/MiniWaitIndicator.h"
#include "games/brannock/lobby/StoreTab.h"
#include "games/brannock/lobby/TabLayer.h"
#include "games/brannock/lobby/TabSelection.h"
#include "games/brannock/shared/FUELayer.h"
#include "games/brannock/shared/FirstUse.h"
#include "games/brannock/shared/Models.h"
#include "platform/window/Input.h"
#include "services/game_context/Kenv.h"

namespace brannock {
namespace brannockLobby_cpp {

// Tells a new player about the next thing that he doesn't know.
void greet(BrannockLobby* root) {
  const BrannockCache& cache = root->context().cache();
  if (!root->fUncovered || !root->fFinalized()) return;
  root->send(FUEEvent::CHECK_FUE_PROGRESS);
  if (cache.fFueCompleted(kPartFirstGame) && !cache.fFueCompleted(kPartReward)) {
    root->send(UIEvent::OPEN_PROMPT, {.promptClass = &classOf<FUEFirstGameCompletedPrompt>});
  }
}

void onCollection(BrannockLobby* root) {
  if (!root->fFinalized()) root->finalizeLayers();
  greet(root);
}

// Offers to try again, or to leave. In the football product there is nowhere to go, so both buttons try again.
void onLoadFailed(BrannockLobby* root) {
  Messagebox::Told retry{root, [](BrannockLobby* root) { root->send(DataEvent::LOAD_CARD_DATA); }};
  Messagebox::Told leave = [] { Linkshell::instance().command_gotoLobby(); };
  make<MessageboxYesNo>(root, KbrannockShellStyleDialog::Standard, say("lobby.failed.title"), say("lobby.failed"),
                        retry, Linkshell::fInit() ? leave : retry)
      ->showModal(Kmodal::Shell);
}

void BrannockLobbyMediator(Mediator& mediator, BrannockLobby& root) {
  using Self = BrannockLobby;
  mediator.on(GameEvent::INITIALIZE_APP,
              {&root, [](Self* root) { root->startLayerInit(root->context().cache().data.fEmpty()); }});
  mediator.on(DataEvent::CARD_DATA_LOADED,
              {&root, [](Self* root) { root->send(KlobbyCommandEvent::kRequestCollection); }});
  mediator.on(DataEvent::COLLECTION_DATA_LOADED, {&root, &onCollection});
  mediator.on(DataEvent::DATA_LOAD_FAILED, {&root, &onLoadFailed});
  mediator.on(DataEvent::DECK_DATA_LOADED, {&root, [](Self* root, const Record& record) {
                                              root->context().get<CollectionModel>().take(record.messageBody);
                                            }});
  mediator.on(KlobbyEvent::kServerPush, {&root, [](Self* root, const Record& record) {
                                           root->context().get<GameDayModel>().onPossibleMatch(record.messageBody);
                                         }});
  mediator.on(UIEvent::KEY_PRESSED, {&root, [](Self*, const Record& key) {
                                       bool fBack = key.id == platform::key::Escape && Linkshell::fInit();
                                       if (fBack) Linkshell::instance().command_openGamesMenuSports();
                                     }});
  mediator.on(KlobbyEvent::kShowSloce, {&root, [](Self* root) {
                                          root->fUncovered = true;
                                          greet(root);
                                        }});
}

class LobbyContext : public Context {
 public:
  LobbyContext(BrannockLobby* root, BrannockAssetManager* assets) : Context(root, assets) {
    mapPages();
    mapDialogs();
    mapLayers();
    mapCommands();
    mediate<BrannockLobby>(&BrannockLobbyMediator, Manual, Manual);
  }

 private:
  static constexpr const EventName &kHeld = DataEvent::COLLECTION_DATA_LOADED, &kDraft = KlobbyEvent::kDraftChanged,
                                   &kDecks = KlobbyGameDayEvent::kDecksChanged;

  template <class V, const EventName&... names>
  void refreshOn(Mode mode = Auto) {
    mediate<V>(&following<V, names...>, mode, mode);
  }
  template <class V>
  void onRequest(std::type_identity_t<void (*)(Mediator&, V&)> wire = nullptr) {
    mediate<V>(wire, Manual, Manual);
  }

  void mapPages() {
    onRequest<GameDayTab>(&GameDayTabMediator);
    refreshOn<OffensePlayDeckSelection, kHeld>();
    refreshOn<DefensePlayDeckSelection, kHeld>();
    refreshOn<DeckPlayView, kHeld, kDecks>();
    refreshOn<DeckOverview, kHeld, kDecks>();
    mediate<PlayPractice>();
    refreshOn<SearchForGame, KlobbyGameDayEvent::kSearchChanged>();
    mediate<MiniWaitIndicator>(&MiniWaitIndicatorMediator);

    refreshOn<ManageTab, KlobbyEvent::kDraftOpened>();
    refreshOn<OffenseEditDeckSelection, kHeld>();
    refreshOn<DefenseEditDeckSelection, kHeld>();
    onRequest<DeckEditView>();
    onRequest<DeckBuilder>(&DeckBuilderMediator);
    onRequest<CardSelection>(&CardPagesMediator);
    onRequest<RefineOptionsManage>(&RefineOptionsMediator);
    refreshOn<DeckBuilderGraph, kDraft>(Manual);
    refreshOn<AddCardView, kDraft>(Manual);
    onRequest<CardInDeckView>();

    onRequest<CollectionTab>();
    refreshOn<CardCollectionHeader, kHeld, KlobbyCommandEvent::kSetScoutingMode>();
    refreshOn<ScoutingPoints, kHeld>();
    mediate<RefineOptionsCollection>(&RefineOptionsMediator);
    mediate<CardCollection>(&CardPagesMediator);
    refreshOn<CardView, kHeld>(Manual);
    refreshOn<OpenPacksPrompt, kHeld>();

    onRequest<StoreTab>();
    mediate<Purchasable>();
  }

  void mapDialogs() {
    onRequest<DialogPurchasePacks>(&PurchasePacksMediator);
    onRequest<DialogOpenPack>(&OpenPackMediator);
    onRequest<DialogOpenPackMobile>(&OpenPackMediator);
    onRequest<DialogExamineCard>(&ExamineCardMediator);
    onRequest<DialogSignCard>(&SignCardMediator);
    onRequest<DialogReleaseCard>();
    onRequest<DialogDeleteCardInDeckWarning>();
    onRequest<DialogCreateDeck>(&DialogMediator);
    onRequest<DialogSaveDeckWarning>(&DialogMediator);
    onRequest<DialogDeleteDeckWarning>(&DialogMediator);
    onRequest<DialogFillDeckWarning>(&FillDeckWarningMediator);
    onRequest<DialogTooManyDecks>();
    onRequest<DialogDailyWorkouts>();
    onRequest<DialogRemovedFromQueue>();
    onRequest<DialogLongSearchWarning>(&LongSearchWarningMediator);
  }

  void mapLayers() {
    mediate<TabSelection>(&TabSelectionMediator);
    onRequest<TabLayer>(&TabLayerMediator);
    mediate<DialogLayer>(&DialogManagerMediator);
    mediate<PromptsLayer>(&PromptsManagerMediator);
    mediate<ContextualPopupLayer>(&ContextualPopupManagerMediator);
    mediate<FUELayer>(&FUEManagerMediator);
    mediate<TitleScreenPrompt>(&TitleScreenPromptMediator);
    mediate<FUEFirstGameCompletedPrompt>(&FUEFirstGameCompletedPromptMediator);
    mediate<WaitingForPlayerPrompt>();
    mediate<RestartAppPrompt>();
  }

  void mapCommands() {
    using K = KlobbyCommandEvent;
    command(DataEvent::LOAD_CARD_DATA, &LoadCardDataCommand);
    command(FUEEvent::CHECK_FUE_PROGRESS, &RetrieveFUEProgressCommand);
    command(FUEEvent::START_FUE_PART, &StartFUEPartCommand);
    command(FUEEvent::STEP_COMPLETE, &FUETaskCompleteCommand);
    command(FUEEvent::FUE_COMPLETED, &RecordFUEProgressCommand);
    command(FUEEvent::LAUNCH_FUE_GAME, &LaunchFUEGameCommand);
    command(K::kGoToLobby, &GoToLobbyCommand);
    command(K::kRequestCollection, &RequestCollectionCommand);
    command(K::kSetScoutingMode, &SetScoutingModeCommand);
    command(K::kSendNewDeck, &SendNewDeckCommand);
    command(K::kSetCurrentDeckForEditing, &SetCurrentDeckForEditCommand);
    command(K::kSaveUpdatedDeck, &SaveUpdatedDeckCommand);
    command(K::kDeleteDeck, &DeleteDeckCommand);
    command(K::kSearch, &StartSearchCommand);
    command(K::kPossibleMatchReply, &PossibleMatchReplyCommand);
    command(K::kAcceptGame, &AcceptGameCommand);
    command(K::kPlayGameVsAI, &PlayGameVsAICommand);
    command(K::kReleaseCard, &ReleaseCardCommand);
  }
};

}  // namespace brannockLobby_cpp

BrannockLobby::BrannockLobby(Autocleaner* owner, BrannockAssetManager* assets) : Root(owner) {
  m_context = make<brannockLobby_cpp::LobbyContext>(this, assets);
}

void BrannockLobby::init() {
  context().createMediator(this);
  send(GameEvent::INITIALIZE_APP);
}

void BrannockLobby::startLayerInit(bool showTitleScreen) {
  addChild(make<MiniWaitIndicator>(context()));
  addChild(make<PromptsLayer>(context()));
  addChild(make<ContextualPopupLayer>(context()));
  static_cast<BrannockLobbySoundManager&>(*context().assets->sounds).playMusic();
  fUncovered = !showTitleScreen;
  if (!showTitleScreen) return send(DataEvent::LOAD_CARD_DATA);
  send(UIEvent::OPEN_PROMPT, {.promptClass = &classOf<TitleScreenPrompt>, .visible = false, .fadeIn = false});
}

void BrannockLobby::finalizeLayers() {
  BrannockCache& cache = context().cache();
  m_fFinalized = true;
  addChildAt(make<DialogLayer>(context()).get(), 0);
  addChildAt(make<TabSelection>(context()).get(), 0);
  Ref<TabLayer> pages = make<TabLayer>(context());
  context().createMediator(pages);
  addChildAt(pages, 0);

  std::string txname = tx("lobby/frame/main_blur_background");
  if (Kenv::fBrannock() && !cache.lobbyBackground) cache.lobbyBackground = cache.txman->createImage(txname);
  Ref<ImageX> background = Kenv::fBrannock() ? cache.lobbyBackground : mkImage(txname);
  background->alignPivot(0.5, 0);
  background->setPosition(BrannockStage::stageWidth() / 2, 0);
  addChildAt(background, 0);
  addChild(make<FUELayer>(context()));

  cache.loadingFromGame ? send(KlobbyCommandEvent::kGoToLobby) : send(KlobbyEvent::kNavigateToTab);
  // The title screen covers the pages until all of their pictures have been loaded, including those on the cards.
  waitForAllTextureAssetsToLoad({this, [](BrannockLobby* root) {
                                   root->context().cache().txman->waitForAssetsToLoad(
                                       {root, [](BrannockLobby* root) { root->send(UIEvent::INITIALIZED); }});
                                 }});
}

void BrannockLobby::onDispose() {
  removeChild(context().cache().lobbyBackground);
  Root::onDispose();
}

}  // namespace brannock
