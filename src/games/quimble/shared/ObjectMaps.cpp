/*
 * Tells the object container which class to create for which interface name, as XML text. Shared
 * entries and the font resource stand in the first two maps, and the game room and the lobby have
 * a map each. A caller asks by interface name, as `addPart` does with its part's name plus
 * "Controller", and the `className` found there has to be registered, which `CommonClassInclude`
 * does for the first two maps. The names are plain text, so the compiler accepts a misspelled one.
 * The views refer to string literals, so they stay valid until the program ends.
 */
#include "games/quimble/shared/ObjectMaps.h"

namespace quimble {

// An `object` entry may name a `singletonProperty`, the static through which code reaches the
// instance, as `playSfx` does with `AudioManager::current`. That static can belong to another
// class than `className`: the `GlazeUIFactory` goes into `UIFactory::current`. A `dynamic-object`
// has no such property here and is asked for by name, so `addPart<HelpController>("Help")` looks
// up "HelpController". `UILayerManager` and `LayerManagerController` are both deferred, and the
// second refers to the first through its `layerManager` property; `layers()` goes through
// `LayerManagerController::current`, so it needs both to exist. The three profile parts, such as
// `StatisticsController`, declare a `profileController` parameter, which their creator has to
// supply.
const std::string_view common_ioc_xml = R"(<data>
  <object interfaceName="ClientInfo" className="Object">
    <property name="isIOSProject" value="true" type="Boolean"/>
  </object>
  <object interfaceName="Environment" className="quimble_shared.com.vexlo.kestrame.core.Environment">
    <constructor><param id="stage"/><param interfaceName="ClientInfo"/></constructor>
  </object>
  <object interfaceName="UIFactory" className="quimble_shared.com.vexlo.kestrame.ui.glaze.GlazeUIFactory"
          singletonProperty="quimble_shared.com.vexlo.kestrame.ui.UIFactory::current"/>
  <object interfaceName="UILayerManager"
          className="quimble_shared.com.vexlo.kestrame.ui.glaze.QuimbleGlazeUILayerManager" defer="true"/>
  <object interfaceName="LayerManagerController"
          className="quimble_shared.com.vexlo.kestrame.mvc.LayerManagerController"
          singletonProperty="quimble_shared.com.vexlo.kestrame.mvc.LayerManagerController::current" defer="true">
    <property name="layerManager" interfaceName="UILayerManager"/>
  </object>
  <dynamic-object interfaceName="UIScroller"
                  className="quimble_shared.com.vexlo.kestrame.ui.glaze.components.GlazeUIScroller"/>
  <dynamic-object interfaceName="UIList"
                  className="quimble_shared.com.vexlo.kestrame.ui.glaze.components.GlazeUIList"/>
  <object interfaceName="AnimationFactory"
          className="quimble_shared.com.vexlo.kestrame.animation.glaze.GlazeAnimationFactory"
          singletonProperty="quimble_shared.com.vexlo.kestrame.animation.glaze.GlazeAnimationFactory::current"/>
  <dynamic-object interfaceName="XMLResource" className="quimble_shared.com.vexlo.kestrame.resource.XMLResource"/>
  <dynamic-object interfaceName="ImageResource" className="quimble_shared.com.vexlo.kestrame.resource.ImageResource"/>
  <dynamic-object interfaceName="SoundBundleResource"
                  className="quimble_shared.com.vexlo.kestrame.resource.SoundBundleResource"/>
  <object interfaceName="SoundManager" className="quimble_shared.com.vexlo.kestrame.sounds.SoundManager"
          singletonProperty="quimble_shared.com.vexlo.kestrame.sounds.SoundManager::current"/>
  <object interfaceName="AssetsManager" className="quimble_shared.resources.AssetsManager"
          singletonProperty="quimble_shared.resources.AssetsManager::current"/>
  <object interfaceName="AudioManager" className="quimble_shared.audio_vexlo.AudioManager"
          singletonProperty="quimble_shared.audio_vexlo.AudioManager::current"/>
  <object interfaceName="MessageManager" className="quimble_shared.messages.MessageManager"
          singletonProperty="quimble_shared.messages.MessageManager::current"/>
  <object interfaceName="PopupManager" className="quimble_shared.ui.popups.PopupManager"
          singletonProperty="quimble_shared.ui.popups.PopupManager::current"/>
  <object interfaceName="TutorialManager" className="quimble_shared.ui.tutorial.TutorialManager"
          singletonProperty="quimble_shared.ui.tutorial.TutorialManager::current"/>
  <dynamic-object interfaceName="BasePopup" className="quimble_shared.ui.popups.BasePopupController"/>
  <dynamic-object interfaceName="TopBarController" className="quimble_shared.ui.topbar.TopBarController"/>
  <dynamic-object interfaceName="TopCoinsController" className="quimble_shared.ui.topbar.TopCoinsController"/>
  <dynamic-object interfaceName="TopGemsController" className="quimble_shared.ui.topbar.TopGemsController"/>
  <dynamic-object interfaceName="TopOptionsController" className="quimble_shared.ui.topbar.TopOptionsController"/>
  <dynamic-object interfaceName="PowerUpPackController" className="quimble_shared.ui.powerups.PowerUpPackController"/>
  <dynamic-object interfaceName="HelpController" className="quimble_shared.ui.help.HelpController"/>
  <dynamic-object interfaceName="ProfileController" className="quimble_shared.ui.profile.ProfileController"/>
  <dynamic-object interfaceName="LoadingController" className="quimble_shared.ui.loading.LoadingController"/>
  <dynamic-object interfaceName="StatisticsController"
                  className="quimble_shared.ui.profile.statistics.StatisticsController">
    <constructor><param id="profileController"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="AchievementProfileController"
                  className="quimble_shared.ui.profile.achivement.AchievementProfileController">
    <constructor><param id="profileController"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="PowerUpProfileController"
                  className="quimble_shared.ui.profile.powerups.PowerUpProfileController">
    <constructor><param id="profileController"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="AchievementRowView"
                  className="quimble_shared.ui.profile.achivement.AchievementRowViewImpl"/>
</data>)";

// The font set has a map of its own, though its class lies in the same `resource` package as
// `XMLResource` and `ImageResource` in the common map. Like those it is a `dynamic-object` without
// a `singletonProperty` or declared parameters, so no static leads to it and whoever needs a font
// set asks for "FontSetResource" by name. `CommonClassInclude` also covers this map, so a class
// added here belongs in that function too. As in the other raw literals, the line breaks and
// indentation are part of the text, and a closing parenthesis followed by a double quote would end
// it early.
const std::string_view glaze_ui_ioc_xml = R"(<data>
  <dynamic-object interfaceName="FontSetResource"
                  className="quimble_shared.com.vexlo.kestrame.resource.FontSetResource"/>
</data>)";

// `TopOptionsController` is also in the common map, with the same class. If one of the two entries
// is changed to another class, the result depends on which map the container prefers, so change
// both together. The `param` ids name what a creator hands over: a `BoardCellController` takes
// `row`, `column`, `fruit` and `energy`, and a `PaylineButtonController` takes `index`, `row` and
// `id`. `addPart` passes an empty set of parameters unless it is given one, so parts with a
// `constructor` element need that argument. `CommonClassInclude` is meant for the first two maps,
// so a new `quimble_game` class needs its own registration besides its entry here.
const std::string_view game_ioc_xml = R"(<data>
  <object interfaceName="GameManager" className="quimble_game.GameManager"
          singletonProperty="quimble_game.GameManager::current"/>
  <object interfaceName="ActionsHelper" className="quimble_game.ingame.actions.ActionsHelper"
          singletonProperty="quimble_game.ingame.actions.ActionsHelper::current"/>
  <dynamic-object interfaceName="TopOptionsController" className="quimble_shared.ui.topbar.TopOptionsController"/>
  <dynamic-object interfaceName="PreGameController" className="quimble_game.pregame.PreGameController"/>
  <dynamic-object interfaceName="PreGamePopupContentController"
                  className="quimble_game.pregame.PreGamePopupContentController"/>
  <dynamic-object interfaceName="PreGamePlayersPanelController"
                  className="quimble_game.pregame.PreGamePlayersPanelController"/>
  <dynamic-object interfaceName="PreGameReadyController" className="quimble_game.pregame.PreGameReadyController"/>
  <dynamic-object interfaceName="PreGameFlyingBetController"
                  className="quimble_game.pregame.PreGameFlyingBetController"/>
  <dynamic-object interfaceName="PreGameCardSelectorController"
                  className="quimble_game.pregame.PreGameCardSelectorController"/>
  <dynamic-object interfaceName="PreGameNoPowerUpsController"
                  className="quimble_game.pregame.PreGameNoPowerUpsController"/>
  <dynamic-object interfaceName="PreGameBetsPanelController"
                  className="quimble_game.pregame.PreGameBetsPanelController"/>
  <dynamic-object interfaceName="PreGameNotEnoughPlayersController"
                  className="quimble_game.pregame.PreGameNotEnoughPlayersController"/>
  <dynamic-object interfaceName="PreGamePowerUpsController"
                  className="quimble_game.pregame.PreGamePowerUpsController"/>
  <dynamic-object interfaceName="PowerUpsInventoryController"
                  className="quimble_game.pregame.PowerUpsInventoryController"/>
  <dynamic-object interfaceName="InGameController" className="quimble_game.ingame.InGameController">
    <constructor><param id="config"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="BoardController" className="quimble_game.ingame.board.BoardController">
    <constructor><param id="config"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="BoardFruitController" className="quimble_game.ingame.board.BoardFruitController">
    <constructor><param id="fruit"/><param id="fruitAmount"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="BoardEnergyController" className="quimble_game.ingame.board.BoardEnergyController">
    <constructor><param id="energy"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="BoardCellController" className="quimble_game.ingame.board.BoardCellController">
    <constructor><param id="row"/><param id="column"/><param id="fruit"/><param id="energy"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="BoardFlyingScoreController"
                  className="quimble_game.ingame.board.BoardFlyingScoreController"/>
  <dynamic-object interfaceName="PaylinesController" className="quimble_game.ingame.paylines.PaylinesController"/>
  <dynamic-object interfaceName="PaylineButtonController"
                  className="quimble_game.ingame.paylines.PaylineButtonController">
    <constructor><param id="index"/><param id="row"/><param id="id"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="PaylinesToggleAllController"
                  className="quimble_game.ingame.paylines.PaylinesToggleAllController"/>
  <dynamic-object interfaceName="PaylinePathController"
                  className="quimble_game.ingame.paylines.PaylinePathController"/>
  <dynamic-object interfaceName="BandController" className="quimble_game.ingame.band.BandController"/>
  <dynamic-object interfaceName="BandFruitController" className="quimble_game.ingame.band.BandFruitController">
    <constructor><param id="fruit"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="LeaderboardController"
                  className="quimble_game.ingame.leaderboard.LeaderboardController"/>
  <dynamic-object interfaceName="PostGameController" className="quimble_game.postgame.PostGameController"/>
  <dynamic-object interfaceName="AchievementUnlockedController"
                  className="quimble_game.ingame.achievements.AchievementUnlockedController"/>
  <dynamic-object interfaceName="PostGamePopupContentController"
                  className="quimble_game.postgame.PostGamePopupContentController"/>
  <dynamic-object interfaceName="PostGameFlyingBetController"
                  className="quimble_game.postgame.PostGameFlyingBetController"/>
  <dynamic-object interfaceName="PowerUpsController" className="quimble_game.ingame.powerups.PowerUpsController"/>
  <object interfaceName="GameTutorialsManager" className="quimble_game.tutorials.GameTutorialsManager"
          singletonProperty="quimble_game.tutorials.GameTutorialsManager::current"/>
  <dynamic-object interfaceName="PostGameIslandUnlockedController"
                  className="quimble_game.postgame.PostGameIslandUnlockedController">
    <constructor><param id="island"/><param id="prize"/></constructor>
  </dynamic-object>
  <dynamic-object interfaceName="CloseRoomController" className="quimble_game.ingame.connection.CloseRoomController"/>
  <dynamic-object interfaceName="ExitController" className="quimble_game.ingame.exit.ExitController"/>
</data>)";

// No interface name here repeats one from the common map, so the lobby adds to the shared entries
// and replaces none. The class path doesn't always follow from the interface name:
// `TimerRewardController` lies in the `daily_reward` package, the two seasonal controllers in
// `island_info`, and `NewsController` one level deeper in `news.controller`. No entry declares
// constructor parameters, so `addPart` can do with its default, empty set. The two managers are
// plain objects, reached through their own `current`. Neither this map nor the common one has
// `GameManager` or `ActionsHelper`, so code that both rooms share can't count on those in the
// lobby.
const std::string_view lobby_ioc_xml = R"(<data>
  <object interfaceName="LobbyManager" className="quimble_lobby.LobbyManager"
          singletonProperty="quimble_lobby.LobbyManager::current"/>
  <object interfaceName="LobbyTutorialsManager" className="quimble_lobby.lobby.tutorial.LobbyTutorialsManager"
          singletonProperty="quimble_lobby.lobby.tutorial.LobbyTutorialsManager::current"/>
  <dynamic-object interfaceName="LobbyController" className="quimble_lobby.lobby.LobbyController"/>
  <dynamic-object interfaceName="ProfileLauncherController"
                  className="quimble_lobby.lobby.profile.ProfileLauncherController"/>
  <dynamic-object interfaceName="IslandInfoController"
                  className="quimble_lobby.lobby.island_info.IslandInfoController"/>
  <dynamic-object interfaceName="DailyRewardController"
                  className="quimble_lobby.lobby.daily_reward.DailyRewardController"/>
  <dynamic-object interfaceName="TimerRewardController"
                  className="quimble_lobby.lobby.daily_reward.TimerRewardController"/>
  <dynamic-object interfaceName="NewsController" className="quimble_lobby.lobby.news.controller.NewsController"/>
  <dynamic-object interfaceName="AchievementsCompletedController"
                  className="quimble_lobby.lobby.achievements_completed.AchievementsCompletedController"/>
  <dynamic-object interfaceName="SeasonalPostcardController"
                  className="quimble_lobby.lobby.island_info.SeasonalPostcardController"/>
  <dynamic-object interfaceName="SeasonalIslandController"
                  className="quimble_lobby.lobby.island_info.SeasonalIslandController"/>
</data>)";

// A map with the same root element as the others but no entries, for a place that requires a map
// when there is nothing to add. A self-closed root means the same in XML as an opening tag
// directly followed by its closing tag, so this is a complete document whose root has no children.
// Zero-length text would not do, because a well-formed XML document must have a root element.
// Entries belong in one of the maps above, since whoever uses this one expects it to add nothing.
const std::string_view empty_ioc_xml = "<data/>";

}  // namespace quimble
