/*
 * Plays clips one after another along a graph of steps, choosing each follower by weighted chance.
 * The answer to the constructor's request is parsed and turned into steps and links; `start` then
 * begins at `m_head`, and repeated calls of `update` carry the sequence on. `m_running` is the
 * shared state: null means that nothing plays, otherwise it is the step whose clip is updated,
 * asked to end and then followed. A stop without `now` merely sets `m_fStop`, which later updates
 * work off.
 */
#include "avatar/animation/Animation3DSequence.h"

#include <algorithm>
#include <map>

#include "avatar/person/AnimatedPerson.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/PRandom.h"
#include "platform/clock/Clock.h"
#include "platform/formats/Xml.h"
#include "platform/network/HttpClient.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Version.h"

namespace avatar {

// Subtracts the weights from a random share of their sum until it falls below zero. With weights 1
// and 3 and a fraction of 0.5, 2 is drawn: 2 - 1 = 1 goes on, 1 - 3 = -2 picks the second.
// Negative weights count as 0, and a weight of 0 is not picked, so links without any weight end
// the sequence like no links.
AnimationStep* AnimationStep::getNext() const {
  double sum = 0;
  for (const Link& link : rglink) sum += std::max(link.weight, 0);
  double drawn = randomFraction() * sum;
  for (const Link& link : rglink) {
    if ((drawn -= std::max(link.weight, 0)) < 0) return link.step;
  }
  return nullptr;
}

Animation3DSequence::Animation3DSequence(std::string url, AnimatedPerson& person)
    : m_url(std::move(url)), m_person(person) {
  if (m_url.empty()) return;
  m_loader = platform::http().send(
      {.url = Kruntime::fStandAlone() ? m_url : m_url + "?v=" + Version::serverMain(), .cbyteLimit = 1 << 16},
      {this, &Animation3DSequence::onAnswer});
}

void Animation3DSequence::onDispose() {
  if (m_loader) m_loader->cancel();
  m_loader = nullptr;
  m_head = m_running = nullptr;
}

void Animation3DSequence::onAnswer(platform::HttpAnswer& answer) {
  m_loader = nullptr;
  if (!answer.fSuccess()) return Output::trace(this, "error loading ", m_url, " ", answer.status, " ", answer.stError);
  try {
    read(platform::Xml::parse(answer.body));
  } catch (const Error& error) {
    Output::trace(this, "error parsing xml ", m_url, ": ", error.what());
  }
}

void Animation3DSequence::read(const platform::Xml& xml) {
  auto whole = [](std::string_view st) { return int32_t(parseRange(st).first); };
  name = xml.attribute("name");
  if (xml.has("rotationSpeed")) m_rotationSpeed = whole(xml.attribute("rotationSpeed")) * kPi / 180;
  std::string urlFolder = m_url.substr(0, m_url.rfind('/') + 1);
  std::map<std::string_view, AnimationStep*> mp_stName_step;
  for (const platform::Xml& step : xml.children("Step")) {
    std::string_view stMode = step.attribute("anim");
    auto [least, most] = parseRange(step.attribute("duration"));
    mp_stName_step[step.attribute("name")] = createStep(
        {m_person.addAnimation(text(urlFolder, step.attribute("animation"))),
         stMode == "loop"       ? Animation3D::kLoop
         : stMode == "oncehold" ? Animation3D::kOnceHold
                                : Animation3D::kOnce,
         int32_t(least), int32_t(most), step.attribute("reverse") == "true", std::string(step.attribute("angle"))});
  }
  // Links need a second pass, since a step may name one that comes later in the file.
  for (const platform::Xml& step : xml.children("Step")) {
    for (const platform::Xml& next : step.children("Next")) {
      // Looking up an unknown name gives null, and the link is left out.
      if (AnimationStep* to = mp_stName_step[next.attribute("name")]) {
        linkStep(mp_stName_step[step.attribute("name")], to, whole(next.attribute("prob", "1")));
      }
    }
  }
}

AnimationStep* Animation3DSequence::createStep(AnimationStep step) {
  // A deque keeps its elements in place when it grows at the end. The links, `m_head` and
  // `m_running` rely on that, as they point into it.
  AnimationStep* made = &m_rgstep.emplace_back(std::move(step));
  if (!m_head) m_head = made;
  return made;
}

// While the sequence runs, this restarts nothing, but it withdraws a pending stop and replaces the
// angle to which signed turns refer.
bool Animation3DSequence::start(double cameraAngle, Animation3D* from, int32_t transitionTime) {
  m_fStop = false;
  m_startAngle = cameraAngle;
  if (!m_running) return m_head && startStep(m_head, from, transitionTime);
  Output::trace(this, "animation sequence already running");
  return true;
}

bool Animation3DSequence::startStep(AnimationStep* step, Animation3D* from, int32_t transitionTime) {
  // A clip that isn't loaded is not left to start by itself later: another step may be running by then.
  if (!step->animation->isLoadComplete() && !step->animation->load()) return false;
  step->animation->animationType = step->animationType;
  step->animation->setReverse(step->reverse);
  step->animation->start(&m_person.getView(), from, transitionTime);
  m_running = step;
  // With 2000 and 5000 ms and a fraction of 0.5, the clip is asked to end after 3500 ms.
  m_endTime =
      platform::tick() + step->durationMin + int32_t((step->durationMax - step->durationMin) * randomFraction());
  if (std::string_view stAngle = step->angle; !stAngle.empty()) {
    double from = stAngle[0] == '+' || stAngle[0] == '-' ? m_startAngle : 0;
    // The plus is cut off, while a minus stays as the sign of the number: from a start angle of 90
    // degrees, "-90" turns to 0 and "+90" to 180, but "90" to 90.
    turnTo(from + parseRange(stAngle.substr(stAngle[0] == '+')).first * kPi / 180);
  }
  return true;
}

void Animation3DSequence::turnTo(double angle) {
  PersonView& view = m_person.getView();
  m_rotationSpeed ? view.rotateTo(angle, m_rotationSpeed, true) : view.setAngle(angle);
}

void Animation3DSequence::stop(bool now) {
  Output::trace(this, "stop sequence ", name, " ", m_running ? m_running->animation->name : "", " ", now);
  if (!m_running) return;
  m_fStop = true;
  (now ? std::exchange(m_running, nullptr) : m_running)->animation->stop(now);
}

bool Animation3DSequence::update(int32_t curtime) {
  if (!m_running) return false;
  if (Animation3D* clip = m_running->animation; clip->isAnimating()) {
    if (curtime - m_endTime > 0 || m_fStop) clip->stop();
  } else {
    AnimationStep* next = m_running->getNext();
    if (!next || m_fStop) Output::trace(this, next ? "stop requested" : "no next stop -- end of sequence");
    // A requested stop ends here if the head was playing. After another step the head is started
    // first, unless that step has no successor.
    if (!next || (m_fStop && m_running == m_head)) {
      m_running = nullptr;
      return false;
    }
    // If the clip isn't loaded, `m_running` stays at the finished step, so the next update draws
    // and tries again.
    if (startStep(m_fStop ? m_head : next, clip, 200) && m_fStop) turnTo(m_startAngle);
  }
  Animation3D* clip = getActiveAnimation();
  return clip && clip->update(curtime) && clip->isAnimating();
}

}  // namespace avatar
