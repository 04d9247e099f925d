#pragma once

#include <string>
#include <vector>

#include "platform/glaze/AnimationClock.h"
#include "platform/glaze/DisplayObject.h"

namespace platform {
class Xml;
}

namespace glaze {

class Texture;

// The settings of a particle effect, the content of a ".pex" file (docs/formats.md). Lengths are design units, times
// seconds, angles degrees, clockwise from the right; colour channels go from 0 to 1. Each particle's value differs by
// up to the "spread", in either direction.
struct ParticleSettings {
  // Throws an Error if the document isn't a description of particles.
  static ParticleSettings read(const platform::Xml& description);

  double countMost = 0;  // the limit of living particles
  double rate = 0;       // particles born per second; 0: as many as keep their number constant
  double duration = -1;  // of the emission, in seconds; negative: endless
  std::string stBlend = "normal";

  double areaX = 0, areaY = 0;  // distance from the emitter at birth, in either direction
  double life = 1, lifeSpread = 0;
  double size = 16, sizeSpread = 0, sizeEnd = 16, sizeEndSpread = 0;
  double turn = 0, turnSpread = 0, turnEnd = 0, turnEndSpread = 0;

  double direction = 270, directionSpread = 180;
  double speed = 0, speedSpread = 0;
  double pullX = 0, pullY = 0;            // acceleration of all particles, like gravity
  double outward = 0, outwardSpread = 0;  // acceleration away from the emitter's place at birth
  double around = 0, aroundSpread = 0;    // acceleration clockwise around it

  // If `orbit` or `orbitEnd` is set, particles circle around the emitter at this distance.
  double orbit = 0, orbitSpread = 0, orbitEnd = 0, orbitEndSpread = 0;
  double orbitTurn = 0, orbitTurnSpread = 0;  // degrees per second

  struct Color {
    double red = 1, green = 1, blue = 1, alpha = 1;
  };
  Color color, colorEnd{1, 1, 1, 0};
  Color colorSpread{0, 0, 0, 0}, colorEndSpread{0, 0, 0, 0};
};

// A particle system. It is stopped at first, and moves while it is on an AnimationClock.
//
// Particles are born at the emitter, a point in own coordinates, and don't follow it afterwards; but they all move with
// the object itself. For layouts and touches, the object has no size.
class ParticleSystem : public DisplayObject, public Animatable {
 public:
  // Without a texture nothing is shown, and default settings emit nothing.
  ParticleSystem(const ParticleSettings& settings, Texture* texture);
  // For effects that may be missing: an invalid description is logged with `stSource`, and gives a system that never
  // emits.
  static Ref<ParticleSystem> fromDescription(const platform::Xml& description, Texture* texture,
                                             std::string_view stSource);

  // Starts the emission again, for as long as the settings say, or for that many seconds (kEndless: until it is
  // stopped).
  void start() { start(m_settings.duration); }
  void start(double seconds);
  static constexpr double kEndless = -1;
  // Ends the emission. Living particles remain until the end of their lives, unless `fClear` is set.
  void stop(bool fClear = false);
  bool fEmitting() const { return m_secondsLeft > 0; }
  int cparticle() const;

  // These can also be set by name, for tweens.
  double emitterX() const { return m_emitter.x; }
  void setEmitterX(double emitterX) { m_emitter.x = emitterX; }
  double emitterY() const { return m_emitter.y; }
  void setEmitterY(double emitterY) { m_emitter.y = emitterY; }
  // Applies to particles born from now on.
  void setLife(double seconds);

  // Moves the particles. When the emission is over and the last particle has gone, dispatches the event "complete"
  // once.
  void advance(double dsecond) override;

  NumberField number(std::string_view name) override;
  Rect boundsThrough(const Matrix& matrix) const override { return {matrix.tx, matrix.ty, 0, 0}; }
  Rect overhangThrough(const Matrix& matrix) const override;
  void draw(Painter& painter) override;

 protected:
  ~ParticleSystem() override;

 private:
  struct Particle;

  void emit(double dsecond);
  Particle born(Point emitter);
  void move(Particle& particle, float dsecond) const;
  float around(double value, double spread);

  ParticleSettings m_settings;
  Ref<Texture> m_texture;
  std::vector<Particle> m_rgparticle;  // oldest first
  Point m_emitter, m_emitterBefore;
  double m_secondsLeft = 0;  // until the emission ends
  double m_cdue = 0;         // number of particles that are due to be born, with a fraction
  uint32_t m_random;
  bool m_fRunning = false;  // "complete" is still to be dispatched
};

}  // namespace glaze
