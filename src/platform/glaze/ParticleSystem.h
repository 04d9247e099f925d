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

// What an effect looks like: the content of a ".pex" file (docs/formats.md). Lengths are design units, times seconds,
// angles degrees, clockwise from the right; channels reach from 0 to 1. A spread is how far single particles may be
// off, either way.
struct ParticleSettings {
  // Throws an Error when the document describes no particles.
  static ParticleSettings read(const platform::Xml& description);

  double countMost = 0;  // as many live at once
  double rate = 0;       // born in a second; 0: as many as keep their number steady
  double duration = -1;  // of the emission; negative: without end
  std::string stBlend = "normal";

  double areaX = 0, areaY = 0;  // born this far from the emitter, either way
  double life = 1, lifeSpread = 0;
  double size = 16, sizeSpread = 0, sizeEnd = 16, sizeEndSpread = 0;
  double turn = 0, turnSpread = 0, turnEnd = 0, turnEndSpread = 0;

  double direction = 270, directionSpread = 180;
  double speed = 0, speedSpread = 0;
  double pullX = 0, pullY = 0;            // what all are accelerated by
  double outward = 0, outwardSpread = 0;  // accelerated away from where the emitter was at their birth
  double around = 0, aroundSpread = 0;    // accelerated clockwise about it

  // Instead of flying they circle about the emitter, this far from it, when `orbit` or `orbitEnd` is set.
  double orbit = 0, orbitSpread = 0, orbitEnd = 0, orbitEndSpread = 0;
  double orbitTurn = 0, orbitTurnSpread = 0;  // degrees in a second

  struct Color {
    double red = 1, green = 1, blue = 1, alpha = 1;
  };
  Color color, colorEnd{1, 1, 1, 0};
  Color colorSpread{0, 0, 0, 0}, colorEndSpread{0, 0, 0, 0};
};

// A fountain of small pictures. It is made stopped and moves while it is on an AnimationClock.
//
// Particles are born at the emitter, a point in the object's coordinates, and don't follow it afterwards; moving the
// object itself takes all of them along. To layouts and touches the object is a mere point.
class ParticleSystem : public DisplayObject, public Animatable {
 public:
  // Nothing shows without a texture, and nothing is emitted by settings that no description was read into.
  ParticleSystem(const ParticleSettings& settings, Texture* texture);
  // For effects that may be missing: a bad description is logged under `stSource`, and gives one that never emits.
  static Ref<ParticleSystem> fromDescription(const platform::Xml& description, Texture* texture,
                                             std::string_view stSource);

  // Starts emitting anew, for as long as the description says, or for so many seconds (kEndless: until it is stopped).
  void start() { start(m_settings.duration); }
  void start(double seconds);
  static constexpr double kEndless = -1;
  // Living particles end their lives, unless they are cleared.
  void stop(bool fClear = false);
  bool fEmitting() const { return m_secondsLeft > 0; }
  int cparticle() const;

  // Also numbers by name, for tweens.
  double emitterX() const { return m_emitter.x; }
  void setEmitterX(double emitterX) { m_emitter.x = emitterX; }
  double emitterY() const { return m_emitter.y; }
  void setEmitterY(double emitterY) { m_emitter.y = emitterY; }
  // Of those born from now on.
  void setLife(double seconds);

  // Dispatches the event "complete" once, when the emission is over and the last particle has gone.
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
  std::vector<Particle> m_rgparticle;  // the oldest first
  Point m_emitter, m_emitterBefore;
  double m_secondsLeft = 0;  // of the emission
  double m_cdue = 0;         // particles to be born, with a fraction
  uint32_t m_random;
  bool m_fRunning = false;  // the end is still to be told
};

}  // namespace glaze
