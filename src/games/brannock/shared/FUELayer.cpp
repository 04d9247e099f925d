/*
 * Shows one tutorial step at a time above the rest of the stage. What a step draws hangs from one
 * container, `m_step`, which `step` makes on demand, so taking that container away clears the
 * step. Taps reach `completeStep` through `onPointer`, and keys through `onKey`, for which the
 * layer puts itself on `DialogModel`. The blocker and the untouchable objects are kept apart from
 * the step and outlast it until their own calls release them.
 */
#include "games/brannock/shared/FUELayer.h"

#include <algorithm>
#include <numbers>

#include "core/debugging/Output.h"
#include "core/reflection/Value.h"
#include "display/layout/HelperDob.h"
#include "display/text_rendering/Label.h"
#include "games/brannock/shared/Models.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Input.h"

namespace brannock {

FUELayer::FUELayer(Context& context) : View(context) {
  onTouch({this, &FUELayer::onPointer});
}

View* FUELayer::step() {
  if (!m_step) m_step = add<View>({});
  return m_step;
}

View* FUELayer::content() {
  return step()->add<View>(BrannockStage::area().center());
}

DisplayObject* FUELayer::find(const PropertyMap& map) {
  DisplayObject* dob = HelperDob::findByProperty(topmost()->asContainer(), map.property, map.value);
  if (!dob) Output::info(this, "Display Object Not Found: ", map.value);
  return dob;
}

// Covers everything but the holes. The backdrop consists of bands between the holes' upper and lower edges, which is
// cheaper than a picture of the whole stage.
void FUELayer::addBackdrop(std::vector<Rect> holes) {
  Rect area = BrannockStage::area();
  step()->addQuad(area, 0x000000, 0);
  // The bands are filled from left to right, so the holes must come in order of x.
  std::ranges::sort(holes, {}, &Rect::x);
  std::set<double> edges{0, area.height};
  for (const Rect& hole : holes) edges.insert({hole.y, hole.bottom()});
  // Each pass fills the band between two neighbouring edges. On a stage 1000 wide and 800 high, a
  // hole from x 200 to 500 and y 100 to 300 gives the bands 0 to 100, 100 to 300 and 300 to 800.
  // The middle one is filled from x 0 to 200 and from 500 to 1000, the others over the whole
  // width.
  for (auto top = edges.begin(), bottom = std::next(top); bottom != edges.end(); top = bottom++) {
    double x = 0;
    auto fillTo = [&](double xEnd) {
      if (xEnd > x) step()->addQuad({x, *top, xEnd - x, *bottom - *top}, 0x000000, StaticSettings::MODAL_ALPHA);
    };
    for (const Rect& hole : holes) {
      if (hole.y > *top || hole.bottom() < *bottom) continue;
      fillTo(hole.x);
      // The maximum keeps x from moving back when a hole lies within a wider one that began
      // further left.
      x = std::max(x, hole.right());
    }
    fillTo(area.width);
  }
}

void FUELayer::showMessage(const FString& st, bool useModal) {
  if (useModal) addBackdrop({});
  Rect area = BrannockStage::area();
  View* message = step()->add<View>(area.center() + Point{0, FUE_MESSAGE_OFFSET_Y});
  message->setTouchable(false);
  Ref<Label> label =
      message->mkLabel(st, TextStyles::PROMPT_DESC->clone().size(120).leading(-20).finish(), 0.8 * area.width);
  Rect rc = around({}, label->width(), label->height());
  message->addPanel("frame/contextual_callout", around({}, label->rcTextBounds().width + 160, rc.height + 72));
  label->setPosition(rc.x, rc.y);
  message->addChild(label);
}

void FUELayer::showMessageWithHighlight(const PropertyMaps& maps, const FString& st) {
  std::vector<Rect> holes;
  for (const PropertyMap& map : maps) {
    if (DisplayObject* dob = find(map))
      holes.push_back(dob->getBounds(this).grown(12, 12).intersection(BrannockStage::area()));
  }
  addBackdrop(holes);
  // Without `false`, a second backdrop without holes would cover the highlighted objects.
  showMessage(st, false);
}

void FUELayer::showArrowWithMessage(const FString& st, const PropertyMap& map) {
  showMessage(st, false);
  showArrow(map);
}

void FUELayer::showArrow(const PropertyMap& map) {
  DisplayObject* object = find(map);
  if (!object) return;
  Rect rc = object->getBounds(this);
  Point middle = rc.center();
  // The tip touches the side that the arrow comes from, so `Down` takes the top edge. The four
  // points must stay in the order of `Direction`.
  Point tip = std::array<Point, 4>{
      {{middle.x, rc.bottom()}, {rc.x, middle.y}, {middle.x, rc.y}, {rc.right(), middle.y}}}[map.direction];
  View* arrow = step()->add<View>(tip + map.offset);
  arrow->setTouchable(false);
  arrow->setRotation((map.direction - Down) * std::numbers::pi / 2);
  ImageX* image = arrow->addImage("fue/fue_arrow", {-80, -190, 160, 180});
  arrow->mkTweener(image, 450, &EasingSine::easeInOut)
      ->tweenTo("y", -240)
      ->setPingPong(true)
      ->setCountPlayback(6)
      ->start();
}

void FUELayer::setUntouchables(const PropertyMaps& maps) {
  for (const PropertyMap& map : maps) {
    if (DisplayObject* dob = find(map)) m_rgdobUntouchable.emplace_back(dob)->setTouchable(false);
  }
}

void FUELayer::releaseUntouchables() {
  // Objects that have gone in the meantime read as null through their weak references.
  for (DisplayObject* dob : std::exchange(m_rgdobUntouchable, {})) {
    if (dob) dob->setTouchable(true);
  }
}

void FUELayer::blockAllInteraction(bool fBlock) {
  takeAway(m_blocker);
  if (fBlock) m_blocker = addQuad(BrannockStage::area(), 0x000000, 0);
}

void FUELayer::addButton(const FString& st, const Clicked& onTrigger) {
  if (!m_buttons) m_buttons = step()->add<ButtonRow>(ButtonRow::placeAtBottom());
  m_buttons->append(st, onTrigger);
  model<DialogModel>().push(this);
}

void FUELayer::tapNextEnabled(bool fEnabled) {
  m_fTapNext = fEnabled;
  m_fPressed = false;
  fEnabled ? model<DialogModel>().push(this) : model<DialogModel>().remove(this);
}

void FUELayer::onPointer(glaze::TouchEvent& event) {
  // Only a press that began during this step counts, and not the end of the click that has led to it.
  if (event.getTouch(this, glaze::TouchPhase::Began)) m_fPressed = true;
  const glaze::Touch* touch = event.getTouch(this, glaze::TouchPhase::Ended);
  if (!touch || !m_fPressed || !m_fTapNext || !BrannockStage::area().contains(touch->location(this))) return;
  stage()->touches().answeredBy(nullptr);
  completeStep();
}

void FUELayer::onKey(int code) {
  // The handler is taken out before it runs, so it works once and may itself clear the layer.
  if (m_onEscape && code == platform::key::Escape) return std::exchange(m_onEscape, nullptr)(nullptr);
  if (m_buttons) return m_buttons->onKey(code);
  if (code == platform::key::Space || code == platform::key::Enter) completeStep();
}

void FUELayer::completeStep() {
  if (!m_fTapNext) return;
  // The step is cleared before the event goes out, because a listener may show the next step at
  // once, and clearing afterwards would wipe that one. It also resets `m_fTapNext`, so a second
  // tap sends nothing.
  fadeModalAndMessage();
  send(FUEEvent::STEP_COMPLETE);
}

void FUELayer::fadeModalAndMessage() {
  // With the container taken out of `m_step`, `clearAll` can't remove it at once. It fades while
  // the next step already builds a new one.
  Ref<View> fading = std::exchange(m_step, nullptr);
  clearAll();
  if (!fading) return;
  fading->setTouchable(false);
  fading->fadeOut(fading, kDtickTween, {fading.get(), &DisplayObject::removeFromParent, true});
}

void FUELayer::clearAll() {
  tapNextEnabled(false);
  m_buttons = nullptr;
  m_onEscape = nullptr;
  takeAway(m_step);
}

}  // namespace brannock
