/*
 * Records drawing steps and replays them on a canvas, with colours transformed at that time.
 * Adding a step also updates the visible bounds.
 */
#include "platform/movie/Drawing.h"

namespace platform {

void Drawing::add(Step step) {
  // Strokes reach half their width beyond the path: 2 on each side for a width of 4.
  Rect shown = step.path.bounds().grown(step.width / 2, step.width / 2).intersection(m_clip);
  if (step.kind == Kind::Clip) {
    // Already cut to the former clip, so clips only shrink.
    m_clip = shown;
  } else {
    m_bounds = m_bounds.united(shown);
  }
  // The vector is copied at its exact size, to save memory.
  m_rgstep.push_back(step);
}

void Drawing::draw(Canvas& canvas, const ColorTransform& colors) const {
  // Keeps the clips from affecting later drawing.
  canvas.save();
  for (const Step& step : m_rgstep) {
    if (step.kind == Kind::Clip) canvas.clip(step.path);
    if (step.kind == Kind::Fill) canvas.fill(step.path, step.paint.transformed(colors));
    if (step.kind == Kind::Stroke) canvas.stroke(step.path, step.width, step.paint.transformed(colors));
  }
  canvas.restore();
}

}  // namespace platform
