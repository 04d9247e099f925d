/*
 * Simulates short-lived coloured sprites that are born at a movable point, and draws each as a
 * textured quad. The constructor limits the settings, and `born` turns them into start values and
 * changes per second. `advance` drives the rest: it moves the living particles, removes dead ones,
 * lets `emit` create new ones, and dispatches "complete" when nothing is left to do. It has no
 * effect before `start`. `draw` and `overhangThrough` only read the particles.
 */
#include "platform/glaze/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "base/Log.h"
#include "platform/glaze/Description.h"
#include "platform/glaze/Painter.h"

namespace glaze {

namespace particleSystem_cpp {

constexpr float kRadians = 3.14159265f / 180;
constexpr double kCountMost = 5000, kLifeMost = 60, kRateMost = 50000;

struct NumberName {
  const char* element;
  const char* attribute;
  double ParticleSettings::*field;
};
struct ColorName {
  const char* element;
  ParticleSettings::Color ParticleSettings::*field;
};

// The names of elements in a description.
using S = ParticleSettings;
constexpr NumberName kNumbers[] = {
    {"emission", "most", &S::countMost},
    {"emission", "rate", &S::rate},
    {"emission", "duration", &S::duration},
    {"area", "x", &S::areaX},
    {"area", "y", &S::areaY},
    {"life", "seconds", &S::life},
    {"life", "spread", &S::lifeSpread},
    {"size", "start", &S::size},
    {"size", "startSpread", &S::sizeSpread},
    {"size", "end", &S::sizeEnd},
    {"size", "endSpread", &S::sizeEndSpread},
    {"turn", "start", &S::turn},
    {"turn", "startSpread", &S::turnSpread},
    {"turn", "end", &S::turnEnd},
    {"turn", "endSpread", &S::turnEndSpread},
    {"direction", "degrees", &S::direction},
    {"direction", "spread", &S::directionSpread},
    {"speed", "value", &S::speed},
    {"speed", "spread", &S::speedSpread},
    {"pull", "x", &S::pullX},
    {"pull", "y", &S::pullY},
    {"outward", "value", &S::outward},
    {"outward", "spread", &S::outwardSpread},
    {"around", "value", &S::around},
    {"around", "spread", &S::aroundSpread},
    {"orbit", "start", &S::orbit},
    {"orbit", "startSpread", &S::orbitSpread},
    {"orbit", "end", &S::orbitEnd},
    {"orbit", "endSpread", &S::orbitEndSpread},
    {"orbit", "turn", &S::orbitTurn},
    {"orbit", "turnSpread", &S::orbitTurnSpread},
};
constexpr ColorName kColors[] = {
    {"color", &S::color},
    {"colorSpread", &S::colorSpread},
    {"colorEnd", &S::colorEnd},
    {"colorEndSpread", &S::colorEndSpread},
};
constexpr const char *kBlendElement = "emission", *kBlendAttribute = "blend";

}  // namespace particleSystem_cpp

ParticleSettings ParticleSettings::read(const platform::Xml& description) {
  using namespace particleSystem_cpp;
  ParticleSettings settings;
  for (const NumberName& name : kNumbers) {
    double& field = settings.*name.field;
    // The field still holds its default here, which is passed on as the fallback.
    field = numberIn(description[name.element], name.attribute, field);
  }
  for (const ColorName& name : kColors) {
    platform::Xml element = description[name.element];
    Color& color = settings.*name.field;
    color.red = numberIn(element, "red", color.red);
    color.green = numberIn(element, "green", color.green);
    color.blue = numberIn(element, "blue", color.blue);
    color.alpha = numberIn(element, "alpha", color.alpha);
  }
  // Written as a negation so that NaN is refused too, since comparisons with it are false. The
  // default `countMost` of 0 also fails here, so a description has to give at least 1.
  if (!(settings.countMost >= 1 && settings.life > 0)) throw Error("it describes no particles that live");
  settings.stBlend = description[kBlendElement].attribute(kBlendAttribute, settings.stBlend);
  return settings;
}

// All values of a particle change linearly, so each comes with its change per second.
struct ParticleSystem::Particle {
  float x, y, dx, dy;
  float xBorn, yBorn;  // the emitter's position at birth
  float outward, around;
  float angle, dangle, radius, dradius;  // angle and distance on its orbit
  float secondsLeft;
  float size, dsize, turn, dturn;
  // Red, green, blue and alpha, in this order; `draw` takes the alpha from index 3.
  float rgchannel[4], rgdchannel[4];
};

ParticleSystem::ParticleSystem(const ParticleSettings& settings, Texture* texture)
    : m_settings(settings), m_texture(texture) {
  static uint32_t seed = 0;
  // Made odd, because the xorshift generator in `around` could never leave 0.
  m_random = ++seed * 2654435761u | 1;
  m_settings.countMost = std::clamp(m_settings.countMost, 0., particleSystem_cpp::kCountMost);
  m_settings.rate = std::clamp(m_settings.rate, 0., particleSystem_cpp::kRateMost);
  m_settings.lifeSpread = std::clamp(m_settings.lifeSpread, 0., particleSystem_cpp::kLifeMost);
  setLife(m_settings.life);
  const BlendMode* blendMode = BlendMode::get(m_settings.stBlend);
  if (!blendMode) {
    logLine(LogLevel::Warn, "ParticleSystem", text("ParticleSystem: unknown blend mode ", m_settings.stBlend));
  }
  setBlendMode(blendMode);
}

ParticleSystem::~ParticleSystem() = default;

int ParticleSystem::cparticle() const {
  return int(m_rgparticle.size());
}

Ref<ParticleSystem> ParticleSystem::fromDescription(const platform::Xml& description, Texture* texture,
                                                    std::string_view stSource) {
  ParticleSettings settings;
  try {
    // If this throws, nothing is assigned, and `settings` keeps its defaults with a `countMost` of
    // 0.
    settings = ParticleSettings::read(description);
  } catch (const Error& error) {
    logLine(LogLevel::Warn, "ParticleSystem", text("ParticleSystem: ", stSource, ": ", error.what()));
  }
  return make<ParticleSystem>(settings, texture);
}

void ParticleSystem::setLife(double seconds) {
  // The lower limit keeps `emit` from dividing by zero when it derives the rate from the life.
  m_settings.life = std::clamp(seconds, 0.001, particleSystem_cpp::kLifeMost);
}

void ParticleSystem::start(double seconds) {
  m_rgparticle.reserve(std::size_t(m_settings.countMost));
  m_secondsLeft = seconds < 0 ? INFINITY : seconds;
  m_cdue = 1;  // the first particle is born at once
  // Otherwise the first particles would be spread along the way from an earlier place of the
  // emitter.
  m_emitterBefore = m_emitter;
  m_fRunning = true;
}

void ParticleSystem::stop(bool fClear) {
  // `m_fRunning` is left as it is, so a running system still dispatches "complete" in a later
  // `advance`, even after its particles were cleared.
  m_secondsLeft = 0;
  if (!fClear || m_rgparticle.empty()) return;
  m_rgparticle.clear();
  changed();
}

// Returns a random number between `value - spread` and `value + spread`, from a 32-bit xorshift
// generator: 10 with a spread of 2 gives 8 to 12.
float ParticleSystem::around(double value, double spread) {
  if (spread == 0) return float(value);
  m_random ^= m_random << 13;
  m_random ^= m_random >> 17;
  m_random ^= m_random << 5;
  return float(value + spread * (m_random * (2 / 4294967295.) - 1));
}

ParticleSystem::Particle ParticleSystem::born(Point emitter) {
  using particleSystem_cpp::kRadians;
  const ParticleSettings& s = m_settings;
  Particle p;
  // A spread larger than the life could give a negative time, and `perSecond` must stay positive
  // and finite.
  p.secondsLeft = std::max(around(s.life, s.lifeSpread), 0.001f);
  float perSecond = 1 / p.secondsLeft;
  p.xBorn = float(emitter.x);
  p.yBorn = float(emitter.y);
  p.x = p.xBorn + around(0, s.areaX);
  p.y = p.yBorn + around(0, s.areaY);
  float angle = around(s.direction, s.directionSpread) * kRadians, speed = around(s.speed, s.speedSpread);
  p.dx = std::cos(angle) * speed;
  p.dy = std::sin(angle) * speed;
  p.outward = around(s.outward, s.outwardSpread);
  p.around = around(s.around, s.aroundSpread);
  p.angle = angle;
  p.dangle = around(s.orbitTurn, s.orbitTurnSpread) * kRadians;
  p.radius = around(s.orbit, s.orbitSpread);
  // The changes per second are chosen so that the end value is reached just when the life ends: a
  // size going from 16 to 0 in 2 seconds changes by -8 per second.
  p.dradius = (around(s.orbitEnd, s.orbitEndSpread) - p.radius) * perSecond;
  p.size = std::max(around(s.size, s.sizeSpread), 0.f);
  p.dsize = (std::max(around(s.sizeEnd, s.sizeEndSpread), 0.f) - p.size) * perSecond;
  p.turn = around(s.turn, s.turnSpread) * kRadians;
  p.dturn = (around(s.turnEnd, s.turnEndSpread) * kRadians - p.turn) * perSecond;
  constexpr double ParticleSettings::Color::*kChannels[] = {
      &ParticleSettings::Color::red, &ParticleSettings::Color::green, &ParticleSettings::Color::blue,
      &ParticleSettings::Color::alpha};
  for (int i = 0; i < 4; ++i) {
    auto channel = kChannels[i];
    p.rgchannel[i] = std::clamp(around(s.color.*channel, s.colorSpread.*channel), 0.f, 1.f);
    float end = std::clamp(around(s.colorEnd.*channel, s.colorEndSpread.*channel), 0.f, 1.f);
    p.rgdchannel[i] = (end - p.rgchannel[i]) * perSecond;
  }
  return p;
}

void ParticleSystem::move(Particle& p, float dsecond) const {
  p.secondsLeft -= dsecond;
  // The settings decide, not the particle, so an orbit spread alone doesn't make particles circle.
  // On an orbit, speed, pull, the other accelerations and the random offset at birth have no
  // effect, as the position is computed afresh from the emitter's place at birth.
  if (m_settings.orbit != 0 || m_settings.orbitEnd != 0) {
    p.angle += p.dangle * dsecond;
    p.radius += p.dradius * dsecond;
    p.x = p.xBorn + std::cos(p.angle) * p.radius;
    p.y = p.yBorn + std::sin(p.angle) * p.radius;
  } else {
    float ddx = float(m_settings.pullX), ddy = float(m_settings.pullY);
    if (p.outward != 0 || p.around != 0) {
      // The vector from the emitter's place at birth, divided by its length, points outward;
      // turned by a quarter to (-y, x), it points around. The lower limit avoids a division by
      // zero right at that place, where neither acceleration acts.
      float x = p.x - p.xBorn, y = p.y - p.yBorn, distance = std::max(std::sqrt(x * x + y * y), 0.01f);
      ddx += (x * p.outward - y * p.around) / distance;
      ddy += (y * p.outward + x * p.around) / distance;
    }
    // Half the acceleration makes a constant pull independent of the step length: from rest, a
    // pull of 10 moves a particle by 20 in one step of 2 seconds, and by 5 and 15 in two steps of
    // 1 second.
    p.x += (p.dx + ddx * dsecond / 2) * dsecond;
    p.y += (p.dy + ddy * dsecond / 2) * dsecond;
    p.dx += ddx * dsecond;
    p.dy += ddy * dsecond;
  }
  p.size += p.dsize * dsecond;
  p.turn += p.dturn * dsecond;
  for (int i = 0; i < 4; ++i) p.rgchannel[i] += p.rgdchannel[i] * dsecond;
}

// Each particle is born at its own moment of the step, at the emitter's place at that time, so that a fast emitter
// leaves an even trail.
void ParticleSystem::emit(double dsecond) {
  double window = std::min(dsecond, m_secondsLeft);
  // `advance` calls this only if `countMost` is positive, so the rate isn't 0. Without a given
  // rate, births replace deaths: 100 particles that live 2 seconds need 50 per second.
  double rate = m_settings.rate > 0 ? m_settings.rate : m_settings.countMost / m_settings.life;
  double cdueBefore = m_cdue;
  m_cdue += window * rate;
  // After a long pause, only the latest particles can still be alive.
  double cborn = std::floor(m_cdue), cskipped = std::max(cborn - m_settings.countMost, 0.);
  for (double iborn = cskipped; iborn < cborn && double(m_rgparticle.size()) < m_settings.countMost; ++iborn) {
    // The moment at which the number due reaches `iborn + 1`: with 0.4 due before and 50 per
    // second, the first is born after 0.6 / 50 = 0.012 seconds. A step of length 0 uses the
    // current emitter, which avoids 0 / 0.
    double second = std::max((iborn + 1 - cdueBefore) / rate, 0.), pct = dsecond > 0 ? second / dsecond : 1;
    Particle particle = born(m_emitterBefore + (m_emitter - m_emitterBefore) * pct);
    move(particle, float(dsecond - second));
    if (particle.secondsLeft > 0) m_rgparticle.push_back(particle);
  }
  // Particles that found no room are dropped, not saved for later; only the fraction carries over.
  m_cdue -= cborn;
  m_secondsLeft -= window;
}

void ParticleSystem::advance(double dsecond) {
  if (!m_fRunning || fDisposed()) return;
  auto alive = m_rgparticle.begin();
  for (Particle& particle : m_rgparticle) {
    move(particle, float(dsecond));
    if (particle.secondsLeft > 0) *alive++ = particle;
  }
  // Taken before the erase, so that `changed` is also called when the last particle has just
  // vanished.
  bool fAny = !m_rgparticle.empty();
  m_rgparticle.erase(alive, m_rgparticle.end());
  // Comes after the erase, so that dead particles make room for new ones, and before
  // `m_emitterBefore` is updated, which `emit` still needs.
  if (m_secondsLeft > 0 && m_settings.countMost > 0) emit(dsecond);
  m_emitterBefore = m_emitter;
  if (fAny || !m_rgparticle.empty()) changed();
  // With a `countMost` of 0 nothing can be born, so even an endless emission is over at once.
  if (!m_rgparticle.empty() || (m_secondsLeft > 0 && m_settings.countMost > 0)) return;
  // Cleared before the event, so that a handler can call `start` without its new run being
  // cancelled here.
  m_fRunning = false;
  // Keeps the object alive if a handler gives up the last other reference to it.
  Ref<ParticleSystem> self = this;
  dispatchEvent("complete");
}

NumberField ParticleSystem::number(std::string_view name) {
  if (name == "emitterX") return {{this, &ParticleSystem::emitterX}, {this, &ParticleSystem::setEmitterX}};
  if (name == "emitterY") return {{this, &ParticleSystem::emitterY}, {this, &ParticleSystem::setEmitterY}};
  return DisplayObject::number(name);
}

Rect ParticleSystem::overhangThrough(const Matrix& matrix) const {
  if (!m_texture || !(m_texture->width() > 0)) return {};
  // The particle may be rotated, so half its diagonal counts.
  double halfPerSize = std::hypot(1, m_texture->height() / m_texture->width()) / 2;
  Rect overhang;
  for (const Particle& p : m_rgparticle) {
    // The size is the width: a texture of 30 by 40 at size 30 has a diagonal of 50, so this is 25.
    double half = p.size * halfPerSize;
    overhang = overhang.united({p.x - half, p.y - half, 2 * half, 2 * half});
  }
  return overhang.fEmpty() ? overhang : matrix.apply(overhang);
}

void ParticleSystem::draw(Painter& painter) {
  if (!m_texture || m_rgparticle.empty() || !(m_texture->width() > 0)) return;
  // A copy, because `state()` refers to what `setState` overwrites, and each particle needs the
  // object's matrix, not that of the particle before.
  const Painter::State before = painter.state();
  Painter::State state = before;
  double heightPerWidth = m_texture->height() / m_texture->width();
  for (const Particle& p : m_rgparticle) {
    uint32_t rgb = 0;
    // Red ends up in the highest of the three bytes: 1, 0.5 and 0 give 0xff8000. The clamp catches
    // rounding errors that add up over many steps.
    for (int i = 0; i < 3; ++i) rgb = rgb << 8 | uint32_t(std::clamp(p.rgchannel[i], 0.f, 1.f) * 255 + 0.5f);
    double width = p.size, height = width * heightPerWidth;
    Matrix matrix = p.turn == 0 ? Matrix() : Matrix::rotation(p.turn);
    matrix.tx = p.x;
    matrix.ty = p.y;
    state.matrix = matrix.then(before.matrix);
    painter.setState(state);
    painter.quad({-width / 2, -height / 2, width, height}, m_texture, rgb, p.rgchannel[3]);
  }
}

}  // namespace glaze
