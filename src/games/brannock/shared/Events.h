/*
 * Defines the keys under which `Context::send` finds a command and the listeners of a channel.
 * Each key is a view of a string literal, which lives as long as the program, so the context's
 * maps and the mediators' lists can keep it without copying the text. The maps order keys by their
 * characters and not by their addresses, so a key built at run time matches too if its text is
 * equal. An event that has neither command nor listener is dropped silently, and two constants
 * with equal text would share one command and one channel.
 */
#pragma once

#include <string_view>

// The names of the events with which views, mediators and commands talk. Names are compared exactly, case included.
namespace brannock {

using EventName = std::string_view;

struct DataEvent {
  static constexpr EventName LOAD_CARD_DATA = "DataEvent.LOAD_CARD_DATA";
  static constexpr EventName CARD_DATA_LOADED = "DataEvent.CARD_DATA_LOADED";
  static constexpr EventName DATA_LOAD_FAILED = "DataEvent.DATA_LOAD_FAILED";
  static constexpr EventName LOAD_DECK_DATA = "DataEvent.LOAD_DECK_DATA";
  // `RecordFUEProgressCommand` sends this as well, with the server's answer in
  // `Record::messageBody`. It does so only for a sound answer, so a listener can't count on one
  // event for each request.
  static constexpr EventName DECK_DATA_LOADED = "DataEvent.DECK_DATA_LOADED";
  static constexpr EventName COLLECTION_DATA_LOADED = "DataEvent.COLLECTION_DATA_LOADED";
};

struct ServerEvent {
  static constexpr EventName REQUEST_GAME_STATE = "ServerEvent.REQUEST_GAME_STATE";
  static constexpr EventName SEND_PLAYER_ACTION = "ServerEvent.SEND_PLAYER_ACTION";
  static constexpr EventName MESSAGE_RECEIVED = "ServerEvent.MESSAGE_RECEIVED";
  // The text differs from the constant's name. Both ends must use the constant, since a literal
  // typed after the name would be another key and reach nobody.
  static constexpr EventName ADD_MESSAGE_LOCK = "ServerEvent.LOCK_MESSAGES";
  static constexpr EventName REMOVE_MESSAGE_LOCK = "ServerEvent.REMOVE_MESSAGE_LOCK";
};

struct UIEvent {
  // If a tutorial step is waiting for an event, opening a dialog makes the tutorial give up. Steps
  // that end with a tap ignore this event.
  static constexpr EventName OPEN_DIALOG = "UIEvent.OPEN_DIALOG";
  static constexpr EventName CLOSE_DIALOG = "UIEvent.CLOSE_DIALOG";
  static constexpr EventName CLOSE_INACTIVE = "UIEvent.CLOSE_INACTIVE";
  static constexpr EventName OPEN_SCREEN = "UIEvent.OPEN_SCREEN";
  static constexpr EventName CLOSE_SCREEN = "UIEvent.CLOSE_SCREEN";
  static constexpr EventName SHOW_LOADING = "UIEvent.SHOW_LOADING";
  static constexpr EventName ON_DIALOG_CANCEL = "UIEvent.ON_DIALOG_CANCEL";
  static constexpr EventName ON_DIALOG_CONFIRM = "UIEvent.ON_DIALOG_CONFIRM";
  static constexpr EventName OPEN_PROMPT = "UIEvent.OPEN_PROMPT";
  static constexpr EventName CLOSE_PROMPT = "UIEvent.CLOSE_PROMPT";
  static constexpr EventName INSPECTING_SET_CARD = "UIEvent.INSPECTING_SET_CARD";
  static constexpr EventName RETURN_FOOTBALL_FIELD = "UIEvent.RETURN_FOOTBALL_FIELD";
  static constexpr EventName INITIALIZED = "UIEvent.INITIALIZED";
  static constexpr EventName SHOW_CONTEXTUAL_HELP = "UIEvent.SHOW_CONTEXTUAL_HELP";
  static constexpr EventName HIDE_CONTEXTUAL_HELP = "UIEvent.HIDE_CONTEXTUAL_HELP";
  static constexpr EventName HIDE_ALL_CONTEXTUAL_HELP = "UIEvent.HIDE_ALL_CONTEXTUAL_HELP";
  static constexpr EventName MY_CARD_MOVE = "UIEvent.MY_CARD_MOVE";
  static constexpr EventName OPP_CARD_MOVE = "UIEvent.OPP_CARD_MOVE";
  static constexpr EventName OPPONENT_SET_CARD_FLIPPED = "UIEvent.OPPONENT_SET_CARD_FLIPPED";
  static constexpr EventName SCALE_AND_CENTER_COLLECTION_FILTER = "UIEvent.SCALE_AND_CENTER_COLLECTION_FILTER";
  static constexpr EventName SCALE_AND_CENTER_MANAGE_FILTER = "UIEvent.SCALE_AND_CENTER_MANAGE_FILTER";
  // The text says `SHOW_HIDE_PACKS`, so a search for the constant's name won't find it where texts
  // are printed.
  static constexpr EventName TOGGLE_PACK_VISIBILITY = "UIEvent.SHOW_HIDE_PACKS";
  // `Root::onKey` sends this with the key's code in `Record::id`, but only while `DialogModel` has
  // no topmost view. Otherwise that view gets the key and this event isn't sent.
  static constexpr EventName KEY_PRESSED = "UIEvent.KEY_PRESSED";
};

struct GameEvent {
  static constexpr EventName ACTION_PHASE = "GameEvent.ACTION_PHASE";
  static constexpr EventName CARD_SET = "GameEvent.CARD_SET";
  static constexpr EventName CHANGE_OF_POSSESSION = "GameEvent.CHANGE_OF_POSSESSION";
  static constexpr EventName CLASH = "GameEvent.CLASH";
  static constexpr EventName DEAL_CARDS = "GameEvent.DEAL_CARDS";
  static constexpr EventName DISCARD = "GameEvent.DISCARD";
  static constexpr EventName DISCARD_OPPONENT_CARD = "GameEvent.DISCARD_OPPONENT_CARD";
  static constexpr EventName DRAW_CARDS = "GameEvent.DRAW_CARDS";
  static constexpr EventName EFFECT_ACTION = "GameEvent.EFFECT_ACTION";
  // Lookup compares whole texts, so a listener for `EFFECT_ACTION` doesn't hear this one, although
  // its text begins the same way.
  static constexpr EventName EFFECT_ACTION_REQUEST = "GameEvent.EFFECT_ACTION_REQUEST";
  static constexpr EventName GAME_OVER = "GameEvent.GAME_OVER";
  static constexpr EventName GAME_SCREEN_INITIALIZED = "GameEvent.GAME_SCREEN_INITIALIZED";
  static constexpr EventName GAME_STATE_UPDATED = "GameEvent.GAME_STATE_UPDATED";
  static constexpr EventName GET_CARDS_IN_HAND = "GameEvent.GET_CARDS_IN_HAND";
  static constexpr EventName HALFTIME = "GameEvent.HALFTIME";
  static constexpr EventName INITIALIZE_APP = "GameEvent.INITIALIZE_APP";
  static constexpr EventName JOIN_GAME = "GameEvent.JOIN_GAME";
  static constexpr EventName KICK_TO_LOBBY = "GameEvent.KICK_TO_LOBBY";
  static constexpr EventName LOAD_PLAYER_IMAGES = "GameEvent.LOAD_PLAYER_IMAGES";
  static constexpr EventName MULLIGAN_CARDS = "GameEvent.MULLIGAN_CARDS";
  static constexpr EventName MY_CARD_DOUBLE_TAPPED = "GameEvent.MY_CARD_DOUBLE_TAPPED";
  static constexpr EventName MY_CARD_DROPPED = "GameEvent.MY_CARD_DROPPED";
  static constexpr EventName MY_CARD_SELECTED = "GameEvent.MY_CARD_SELECTED";
  static constexpr EventName NO_EFFECT_ACTION = "GameEvent.NO_EFFECT_ACTION";
  static constexpr EventName OPPONENT_DRAW_CARDS = "GameEvent.OPPONENT_DRAW_CARDS";
  static constexpr EventName OPPONENT_SET_CARD = "GameEvent.OPPONENT_SET_CARD";
  // The text says `STOP_PLAYCLOCK`, but there is no separate constant for stopping.
  static constexpr EventName PAUSE_PLAYCLOCK = "GameEvent.STOP_PLAYCLOCK";
  static constexpr EventName PLAYBOOK_PHASE = "GameEvent.PLAYBOOK_PHASE";
  static constexpr EventName PLAYCLOCK_COMPLETE = "GameEvent.PLAYCLOCK_COMPLETE";
  static constexpr EventName PLAYER_ACTION = "GameEvent.PLAYER_ACTION";
  static constexpr EventName RESET_PLAYCLOCK = "GameEvent.RESET_PLAYCLOCK";
  static constexpr EventName RESUME_PLAYCLOCK = "GameEvent.RESUME_PLAYCLOCK";
  static constexpr EventName RETURN_DROPPED_CARD_TO_HAND = "GameEvent.RETURN_DROPPED_CARD_TO_HAND";
  static constexpr EventName REVEAL_ACTION_CARDS = "GameEvent.REVEAL_ACTION_CARDS";
  static constexpr EventName REVEAL_SET_CARDS = "GameEvent.REVEAL_SET_CARDS";
  static constexpr EventName SAFETY = "GameEvent.SAFETY";
  static constexpr EventName SEND_CARD_TO_HAND = "GameEvent.SEND_CARD_TO_HAND";
  // This is another key than `CARD_SET`. Swapping the two compiles and sends the event to the
  // other one's listeners.
  static constexpr EventName SET_CARD = "GameEvent.SET_CARD";
  static constexpr EventName SPECIAL_TEAMS_PLAY = "GameEvent.SPECIAL_TEAMS_PLAY";
  static constexpr EventName START_GAME = "GameEvent.START_GAME";
  static constexpr EventName START_PLAYCLOCK = "GameEvent.START_PLAYCLOCK";
  static constexpr EventName SWAP_SET_CARD = "GameEvent.SWAP_SET_CARD";
  static constexpr EventName TOUCHDOWN = "GameEvent.TOUCHDOWN";
  static constexpr EventName GAME_STATUS_MESSAGE = "GameEvent.GAME_STATUS_MESSAGE";
  static constexpr EventName AUTO_SET_CARD = "GameEvent.AUTO_SET_CARD";
  static constexpr EventName SHOW_WINNER = "GameEvent.SHOW_WINNER";
  // The text is shortened to `PLAYERS_INIT`.
  static constexpr EventName PLAYERS_INITIALIZED = "GameEvent.PLAYERS_INIT";
  static constexpr EventName KICK_PAT = "GameEvent.KICK_PAT";
  static constexpr EventName FUE_MANUAL_OPEN_PROMPT = "GameEvent.FUE_MANUAL_OPEN_PROMPT";
  static constexpr EventName RESOLVE_PLAY = "GameEvent.RESOLVE_PLAY";
  // The text says `FINISHED_PLAY`, yet this is a different key from `PLAY_COMPLETED` below. Go by
  // the constants when matching printed texts to code.
  static constexpr EventName CLIENT_READY = "GameEvent.FINISHED_PLAY";
  static constexpr EventName PLAY_COMPLETED = "GameEvent.PLAY_COMPLETED";
  static constexpr EventName FOURTH_DOWN = "GameEvent.FOURTH_DOWN";
};

// These events drive the tutorial, but the current step travels in `FUEModel` and not in the
// record. Whoever changes the step must set the model first and send `SHOW_STEP` afterwards, since
// the layer reads the model when it hears the event.
struct FUEEvent {
  static constexpr EventName SET_FUE_MODE = "FUEEvent.SET_FUE_MODE";
  static constexpr EventName CHECK_FUE_PROGRESS = "FUEEvent.CHECK_FUE_PROGRESS";
  // `Record::name` holds the part, such as "lobby". `StartFUEPartCommand` ignores a name that is
  // already among `partsBegun`, so a part isn't begun twice in one context.
  static constexpr EventName START_FUE_PART = "FUEEvent.START_FUE_PART";
  // Carries no values. If the model's step is null, the layer fades out what it shows.
  static constexpr EventName SHOW_STEP = "FUEEvent.SHOW_STEP";
  // Comes from a tap or key on the layer, from the button of the welcome step, or from `onEvent`
  // when the awaited event has arrived.
  static constexpr EventName STEP_COMPLETE = "FUEEvent.STEP_COMPLETE";
  // `Record::name` holds the finished part. Skipping the tutorial sends this too, after the step
  // has been set to null.
  static constexpr EventName FUE_COMPLETED = "FUEEvent.FUE_COMPLETED";
  static constexpr EventName FUE_GAME_STATE_UPDATE = "FUEEvent.FUE_GAME_STATE_UPDATE";
  // Ends the lobby's "play" step. The layer also blocks all interaction when it hears this.
  static constexpr EventName LAUNCH_FUE_GAME = "FUEEvent.LAUNCH_FUE_GAME";
  static constexpr EventName MOBILE_MENU_OPENED = "FUEEvent.MOBILE_MENU_OPENED";
};

// The texts drop the constant's leading k, so `kDeleteDeck` is `KlobbyCommandEvent.deleteDeck`.
// Some differ further, as `kSearch` does with `startSearch`.
struct KlobbyCommandEvent {
  static constexpr EventName kRequestCollection = "KlobbyCommandEvent.requestCollection";
  static constexpr EventName kSaveUpdatedDeck = "KlobbyCommandEvent.saveUpdatedDeck";
  static constexpr EventName kSendNewDeck = "KlobbyCommandEvent.sendNewDeckCommand";
  static constexpr EventName kSetCurrentDeckForEditing = "KlobbyCommandEvent.setCurrentDeckForEditing";
  static constexpr EventName kSetScoutingMode = "KlobbyCommandEvent.setScoutingMode";
  static constexpr EventName kDeleteDeck = "KlobbyCommandEvent.deleteDeck";
  static constexpr EventName kSearch = "KlobbyCommandEvent.startSearch";
  // From here to the end of the struct the texts begin with a small k. Since case counts, the
  // prefix can't be assumed from the struct's name.
  static constexpr EventName kPossibleMatchReply = "klobbyCommandEvent.possibleMatchReply";
  static constexpr EventName kAcceptGame = "klobbyCommandEvent.acceptGameCommand";
  static constexpr EventName kPlayGameVsAI = "klobbyCommandEvent.playGameVsAI";
  static constexpr EventName kReleaseCard = "klobbyCommandEvent.releaseCard";
  static constexpr EventName kGoToLobby = "klobbyCommandEvent.kGoToLobby";
};

struct KlobbyEvent {
  // `Record::klobbytab` holds the tab. Its default is `GameDay`, so a sender that leaves it out
  // reports that tab. While a tutorial step awaits an event, any tab but `GameDaySubPractice` ends
  // the tutorial.
  static constexpr EventName kTabSelected = "KlobbyEvent.tabSelected";
  static constexpr EventName kNavigateToTab = "KlobbyEvent.navigateToTab";
  static constexpr EventName kServerPush = "KlobbyEvent.serverPush";
  static constexpr EventName kGameFound = "KlobbyEvent.gameFound";
  static constexpr EventName kShowSplash = "KlobbyEvent.showSplash";
  // The text is `KlobbyEvent.closeSplash`, a key of its own beside `kShowSplash`.
  static constexpr EventName kShowSloce = "KlobbyEvent.closeSplash";
  static constexpr EventName kOK = "KlobbyEvent.ok";
  static constexpr EventName kCancel = "KlobbyEvent.cancel";
  static constexpr EventName kSortOn = "KlobbyEvent.sortOn";
  static constexpr EventName kSubTabSelected = "KlobbyEvent.subTabSelected";
  static constexpr EventName GUEST_STATUS_CHANGED = "KlobbyEvent.GUEST_STATUS_CHANGED";
  static constexpr EventName kDraftOpened = "KlobbyEvent.draftOpened";
  static constexpr EventName kDraftChanged = "KlobbyEvent.draftChanged";
  static constexpr EventName kRefined = "KlobbyEvent.refined";
  static constexpr EventName kCardAdded = "KlobbyEvent.cardAdded";
  static constexpr EventName kCardRemoved = "KlobbyEvent.cardRemoved";
  static constexpr EventName kPackOpened = "KlobbyEvent.packOpened";
};

struct KlobbyGameDayEvent {
  static constexpr EventName kGoToGame = "KlobbyGameDayEvent.goToGame";
  static constexpr EventName kSearchClicked = "KlobbyGameDayEvent.searchClicked";
  static constexpr EventName kSearchChanged = "KlobbyGameDayEvent.searchChanged";
  static constexpr EventName kSearchTick = "KlobbyGameDayEvent.searchTick";
  static constexpr EventName kDeckChosen = "KlobbyGameDayEvent.deckChosen";
  static constexpr EventName kDecksChanged = "KlobbyGameDayEvent.decksChanged";
};

}  // namespace brannock
