/*
 * Shows a scene with its hidden objects and, below it, the list of what to find. Each object goes
 * from Hidden through Uncovered and Flying to Found: uncover() reveals it when a spin has earned
 * it, a tap or auto-spin leads to collect(), and onLanded() ends its flight. Delays and tweens
 * link these steps, so each step sets the state first, and late callbacks check it or draw by it.
 * Without a list of objects, only the picture of the scene is shown, as the story reader needs it.
 */
#include "games/slotmachine/hidden_object/views/SpriteSandbox.h"

#include <algorithm>
#include <cmath>

#include "display/text_rendering/Label.h"
#include "display/texture_assets/ManifestTexture.h"
#include "games/slotmachine/hidden_object/SHOAudioManager.h"
#include "games/slotmachine/hidden_object/views/SHOParticleSystems.h"
#include "games/slotmachine/hidden_object/views/SpriteCarousel.h"
#include "platform/glaze/Touch.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace slotmachine::hidden {

namespace spriteSandbox_cpp {

constexpr double kWidth = SHOStatics::kWidthScene, kHeight = SHOStatics::kHeightScene;
// How far a finger may miss an object.
constexpr double kPadding = 35;
// A clue's way from the reels; the player's head start over the glint; and how long auto-spin waits for a tap.
constexpr int32_t kDtickClue = 600, kDtickGlint = 9000, kDtickAuto = 2000, kDtickFlight = 700;

std::string txnameOfScene(int sceneId) {
  return tx(text("gameplayScenes/scene", sceneId));
}

std::string txnameOfObject(const SandboxObject& object) {
  return tx("gameplayScenes/objects/" + object.name);
}

}  // namespace spriteSandbox_cpp

std::string stkeyOfScene(int sceneId) {
  return text("qy.slotshiddenobject.murdermystery.scene.", sceneId);
}

SpriteSandbox::SpriteSandbox(Autocleaner* owner, SHOAssetManager* assets, int sceneId,
                             std::string_view sandboxObjectsStr, const Callback<void()>& functionAllFound)
    : SpriteUI(owner, assets), m_sceneId(sceneId), m_functionAllFound(functionAllFound) {
  using namespace spriteSandbox_cpp;
  addChild(m_scene);
  addImageIn(m_scene, txnameOfScene(sceneId), {0, 0, kWidth, kHeight})->setTouchable(true);
  // A bare scene ends here: it has no list and doesn't react to touches.
  if (sandboxObjectsStr.empty()) return;
  addImage(this, tx("ingame/list_bg"), {0, kHeight});
  for (const SandboxObject& object : readSandboxObjects(sandboxObjectsStr)) addThing(object);
  m_scene->onTouch({this, &SpriteSandbox::onSceneTouched});
}

std::string SpriteSandbox::txnameMissing(int sceneId, std::string_view sandboxObjectsStr) {
  using namespace spriteSandbox_cpp;
  // The scene's own picture is checked first, then the objects in their order. The result is the
  // first name that isn't in a loaded manifest, or empty if none is missing.
  std::vector rgtxname{txnameOfScene(sceneId)};
  for (const SandboxObject& object : readSandboxObjects(sandboxObjectsStr)) rgtxname.push_back(txnameOfObject(object));
  auto missing = std::ranges::find_if_not(rgtxname, &ManifestTexture::fTxnameInLoadedManifest);
  return missing != rgtxname.end() ? *missing : "";
}

void SpriteSandbox::showStorySidePanels() {
  using namespace spriteSandbox_cpp;
  double widthSide = (SHOStatics::GLAZE_WIDTH - kWidth) / 2;
  addPaddingFullScreen(this, 1);
  addImage(this, tx("story/background"));
  addSlice9(this, tx("menu/panel_base"), 150, Rect{widthSide, 130, kWidth, kHeight}.grown(50, 50));
  m_scene->setPosition(widthSide, 130);
  // Adding the scene again lifts it over the background and the frame, which were added after it.
  addChild(m_scene);
  // Scene numbers run on through the books. If a book had 10 scenes, scene 10 would give 9 / 10 +
  // 1 = 1, and scene 11 would give 10 / 10 + 1 = 2.
  int book = (m_sceneId - 1) / SHOStatics::kScenesPerBook + 1;
  // The book's name stands on the left and the scene's on the right. Both panels keep 60 from the
  // edge of the screen and 100 from the scene.
  for (auto [x, stkey] : {std::pair{60., stkeyOfBook(book)}, {widthSide + kWidth + 100, stkeyOfScene(m_sceneId)}}) {
    Container* panel = addSlice9(this, tx("menu/panel_title"), 60, {x, 760, widthSide - 160, 440});
    addLabel(panel, LS(stkey), {30, 0, widthSide - 220, 440}, 72, FontsManager::COLOR_DARK_GREEN, FontsManager::DPB_75);
  }
}

Rect SpriteSandbox::rcEntry(int ithing) {
  // Entries are 220 wide with gaps of 12, so the third one, with index 2, starts at 32 + 464 =
  // 496.
  return {32 + ithing * 232., spriteSandbox_cpp::kHeight + 70, 220, 220};
}

void SpriteSandbox::addThing(const SandboxObject& object) {
  std::string txname = spriteSandbox_cpp::txnameOfObject(object);
  int ithing = int(m_rgthing.size());
  Rect rc = rcEntry(ithing);
  addSlice9(this, tx("popups/content_item_bg"), 60, rc);
  // This reference holds only until the next object is added, since the vector may move its
  // elements. Delayed callbacks therefore get the index.
  Thing& thing = m_rgthing.emplace_back(Thing{
      .state = object.fFound ? State::Found : State::Hidden,
      .object = object,
      .sprite = make<Container>(),
      .icon = addImageIn(this, txname, rc.grown(-30, -30)),
      .mark = addImageIn(this, tx("ingame/unknown"), rc.grown(-50, -50)),
      .tick = addImageIn(this, tx("ingame/found"), {rc.right() - 70, rc.y - 16, 84, 84}),
      .label = addLabel(this, LS("qy.slotshiddenobject.murdermystery.object." + object.name),
                        {rc.x - 6, rc.bottom() + 4, rc.width + 12, 136}, 52, FontsManager::COLOR_WHITE,
                        FontsManager::BGT_90),
  });
  // The picture is centred on the sprite's origin, so the sprite turns and scales about its middle
  // and can be placed by the object's centre.
  addImageIn(thing.sprite, txname, {-object.side / 2, -object.side / 2, object.side, object.side});
  thing.sprite->setPosition(object.center.x, object.center.y);
  thing.sprite->setVisible(!object.fFound);
  m_scene->addChild(thing.sprite);
  showEntry(ithing);
}

void SpriteSandbox::showEntry(int ithing) {
  const Thing& thing = m_rgthing[ithing];
  // A hidden object shows a question mark in the list, an uncovered one its name and shadow, and a
  // found one its full colours and a tick.
  thing.mark->setVisible(thing.state == State::Hidden);
  thing.label->setVisible(thing.state != State::Hidden);
  thing.icon->setVisible(thing.state != State::Hidden);
  // Until an object is found, its icon is only a shadow.
  thing.icon->setColor(thing.state == State::Found ? 0xFFFFFF : 0x24121C);
  thing.tick->setVisible(thing.state == State::Found);
}

bool SpriteSandbox::uncover(int cobject) {
  using namespace spriteSandbox_cpp;
  bool fAny = false;
  // The number counts from the start of the list and includes objects that are out already. A
  // number beyond the list is cut to its length.
  for (int ithing = 0; ithing < std::min<int>(cobject, m_rgthing.size()); ++ithing) {
    if (m_rgthing[ithing].state != State::Hidden) continue;
    // The state changes at once, though the list shows the clue only when it arrives. A further
    // call thus doesn't send it twice, and a quick player can already tap the object.
    m_rgthing[ithing].state = State::Uncovered;
    // The clue starts in the middle of the machine, left of this sprite. The emitter's position
    // counts from that start, so the tween needs the difference and not the target itself.
    Point from{-SHOStatics::kWidthMachine / 2, kHeight / 2}, way = rcEntry(ithing).center() - from;
    mkTweener(addParticles(this, "coin_trail", from, kDtickClue / 1000., 2), kDtickClue, &EasingSine::easeInOut)
        ->tweenTo("emitterX", way.x)
        ->tweenTo("emitterY", way.y)
        ->start();
    after(this, kDtickClue, {this, &SpriteSandbox::onClueArrived, ithing});
    fAny = true;
  }
  if (fAny) SHOAudioManager::clue->play(this);
  return fAny;
}

void SpriteSandbox::onClueArrived(int ithing) {
  showEntry(ithing);
  addParticles(this, "prize_symbols_border", rcEntry(ithing).center(), 0.5, 2);
  // Whoever plays by themselves has the time to search.
  after(this,
        Pcache::playerMe()->fAutoSpinSlotMachine() ? spriteSandbox_cpp::kDtickAuto : spriteSandbox_cpp::kDtickGlint,
        {this, &SpriteSandbox::onGlint, ithing});
}

// Lets an uncovered object glint, again and again, until it is found.
void SpriteSandbox::onGlint(int ithing) {
  Thing& thing = m_rgthing[ithing];
  // This ends the chain of delayed calls once the object has been tapped.
  if (thing.state != State::Uncovered) return;
  // The first call adds the glint and lifts the object over the others in the scene. With
  // auto-spin the second call, 2 s later, collects it; otherwise the object just wiggles every 2
  // s. Switching auto-spin on in between takes effect at the next call.
  if (!thing.glint) {
    thing.glint = addParticles(m_scene, "clues_indicator", thing.object.center, SHOParticleSystemsGroup::kEndless,
                               SHOParticleSystemsGroup::kEndless);
    thing.sprite->setName("clue");
    m_scene->addChild(thing.sprite);
  } else if (Pcache::playerMe()->fAutoSpinSlotMachine()) {
    return collect(ithing);
  }
  // Two playbacks in ping-pong turn the object to 0.16 and back to 0.
  mkTweener(thing.sprite, 110)->tweenFromTo("rotation", 0, 0.16)->setPingPong(true)->setCountPlayback(2)->start();
  after(this, spriteSandbox_cpp::kDtickAuto, {this, &SpriteSandbox::onGlint, ithing});
}

void SpriteSandbox::onSceneTouched(glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(m_scene, glaze::TouchPhase::Began);
  if (!touch) return;
  Point at = touch->location(m_scene);
  for (int ithing = 0; ithing < std::ssize(m_rgthing); ++ithing) {
    const Thing& thing = m_rgthing[ithing];
    Point off = at - thing.object.center;
    // The area is a square: an object with a side of 100 is hit up to 50 + 35 = 85 from its centre
    // in both directions. Where areas overlap, the first in the list wins.
    double reach = thing.object.side / 2 + spriteSandbox_cpp::kPadding;
    if (thing.state == State::Uncovered && std::abs(off.x) < reach && std::abs(off.y) < reach) return collect(ithing);
  }
  addParticles(m_scene, "payline_trail_tail", at, 0.1, 1);
}

void SpriteSandbox::collect(int ithing) {
  using spriteSandbox_cpp::kDtickFlight;
  Thing& thing = m_rgthing[ithing];
  // From here on neither another tap nor a pending onGlint() can collect the object again.
  thing.state = State::Flying;
  if (thing.glint) thing.glint->removeFromParent(true);
  SHOAudioManager::found->play(this);
  Point from = thing.object.center, to = rcEntry(ithing).center();
  addParticles(this, "object_unlock", from, 0.25, 2);
  addParticles(thing.sprite, "payline_trail_head", {}, kDtickFlight / 1000., 2);
  thing.sprite->setName("");
  // The object leaves the scene to fly over the list. Its coordinates stay valid because the scene
  // lies at the origin during play; only the story view moves it.
  addChild(thing.sprite);
  // The flight ends at the size of the icon: 160 for an object with a side of 200 gives 0.8. It
  // starts enlarged, at 1.6.
  double scale = thing.icon->width() / thing.object.side;
  mkTweener(thing.sprite, kDtickFlight, &EasingSine::easeInOut)
      ->tweenCurveQuadratic(from.x, from.y, (from.x + to.x) / 2, from.y - 450, to.x, to.y)
      ->tweenFromTo("scaleX", 1.6, scale)
      ->tweenFromTo("scaleY", 1.6, scale)
      ->setComplete({this, &SpriteSandbox::onLanded, ithing})
      ->start();
}

void SpriteSandbox::onLanded(int ithing) {
  m_rgthing[ithing].state = State::Found;
  // The icon in the list takes the place of the object that has landed.
  m_rgthing[ithing].sprite->setVisible(false);
  showEntry(ithing);
  // Several objects can be in the air together, so the count is taken at each landing, and only
  // the last one to land makes the call.
  if (std::ranges::count(m_rgthing, State::Found, &Thing::state) == std::ssize(m_rgthing)) m_functionAllFound();
}

}  // namespace slotmachine::hidden
