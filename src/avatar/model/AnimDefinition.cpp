/*
 * Turns the XML of a clip into one pose per frame, and back. fromBytes inflates the bytes and
 * hands the text to fromXml, which groups the key frames by object and time, finds the span that
 * they cover, and fills it: fillJoints computes the joints of markers, drawnFrames the frames of
 * other objects. insertFrame and removeFrame edit `poses` and the drawn frames together, so that
 * one index stays good for both. getXML writes each frame as a key of its own. AnimLibrary keeps
 * definitions in one map, by address.
 */
#include "avatar/model/AnimDefinition.h"

#include <algorithm>
#include <charconv>

#include "base/Error.h"
#include "core/helpers/PRandom.h"
#include "platform/formats/Xml.h"
#include "platform/formats/Zlib.h"

namespace avatar {

using platform::Xml;

namespace animDefinition_cpp {

constexpr int kFrameMost = 3600, kcobjectMost = 64;
constexpr double kNumberMost = 1e6;
constexpr std::size_t kcbyteMost = 16 << 20;

// Removes a number, and the character after it, from the front of a text.
double takeNumber(std::string_view& st) {
  double value = 0;
  // Text that doesn't start with a number gives 0, and still loses one character. "1,2,3" gives 1
  // and leaves "2,3".
  std::size_t cchar = std::from_chars(st.data(), st.data() + st.size(), value).ptr - st.data();
  st.remove_prefix(std::min(cchar + 1, st.size()));
  // from_chars also accepts "nan" and "inf". Neither passes this comparison, so the result is
  // finite and at most a million either way.
  return std::fabs(value) <= kNumberMost ? value : 0;
}

Position positionOf(std::string_view st) {
  // Braces evaluate their parts from left to right. The calls need that order, as each one
  // shortens `st` for the next.
  return {takeNumber(st), takeNumber(st), takeNumber(st)};
}

std::string textOf(const Position& position, double precision) {
  // Adding 0. removes the sign of a negative zero: with precision 10, -0.04 rounds to -0, which
  // becomes 0.
  auto rounded = [=](double value) { return std::round(value * precision) / precision + 0.; };
  return text(rounded(position.a), ',', rounded(position.b), ',', rounded(position.c));
}

std::string textOf(double least, double most) {
  return least < most ? text(least, '-', most) : text(most);
}

double drawnFrom(double least, double most) {
  return least < most ? least + (most - least) * randomFraction() : most;
}

std::map<std::string, Ref<AnimDefinition>>& definitions() {
  // Built at the first call, so it is ready whatever the order in which static objects are
  // initialised.
  static std::map<std::string, Ref<AnimDefinition>> all;
  return all;
}

using Keys = std::map<int, Xml>;

// Needs at least one key, and `poses` at its final length. The keys come in order of time, and
// frames before the first key take that key's joint.
void fillJoints(AnimDefinition& definition, Marker marker, const Keys& keys) {
  std::size_t index = 0;
  for (const auto& [time, key] : keys) {
    Joint joint{positionOf(key.attribute("point")), positionOf(key.attribute("vector", "0,0,-100")),
                positionOf(key.attribute("angle"))};
    Joint before = index ? definition.poses[index - 1][marker] : joint;
    std::size_t end = definition.indexOf(time) + 1, count = end - index;
    for (; index < end; ++index) {
      // With keys at indices 0 and 4, the second key starts at index 1 with a count of 4, and the
      // fractions are 0.75, 0.5, 0.25 and 0. The last belongs to the key's own frame, from which
      // the next key starts.
      definition.poses[index][marker] = linearInterpolate(before, joint, double(end - 1 - index) / count);
    }
  }
  // Frames after the last key repeat it. `index` is at least 1 here because the first key has
  // filled index 0.
  for (; index < definition.poses.size(); ++index)
    definition.poses[index][marker] = definition.poses[index - 1][marker];
  definition.fHas[marker] = true;
}

std::vector<DrawnFrame> drawnFrames(const AnimDefinition& definition, const Keys& keys) {
  std::vector<DrawnFrame> frames;
  DrawnFrame shown;
  for (const auto& [time, key] : keys) {
    // Each key first extends the list with what was shown before it. Keys A at index 0 and B at
    // index 3 of five frames give A, A, A, B, B. Frames before the first key tell nothing.
    frames.resize(definition.indexOf(time), shown);
    shown = {key.whole("frame")};
    // A whole number reads the same whatever the fallback is. A different result means that the
    // attribute is text, and so a label.
    if (key.whole("frame", 1) != shown.number) shown.label = key.attribute("frame").substr(0, 100);
  }
  frames.resize(definition.poses.size(), shown);
  return frames;
}

}  // namespace animDefinition_cpp

std::pair<double, double> parseRange(std::string_view st) {
  // The search skips the first character, which may be a minus sign: "-1" is a single number and
  // gives -1 twice, while "500-6000" splits at index 3.
  std::size_t hyphen = st.find('-', 1);
  std::string_view stMost = hyphen == st.npos ? st : st.substr(hyphen + 1);
  return {animDefinition_cpp::takeNumber(st), animDefinition_cpp::takeNumber(stMost)};
}

// The empty braces stand for scales of 1, so model 1 gets an offset from 27 + 145 + 102 = 274. All
// markers count as present, so getXML writes the whole rest pose.
AnimDefinition::AnimDefinition(int model) : model(model), poses{restPose(model)}, offset(calcPelvisOffset(model, {})) {
  fHas.values.fill(true);
}

Ref<AnimDefinition> AnimDefinition::fromXml(const Xml& xml, int model, bool fSit) {
  using namespace animDefinition_cpp;
  Xml frames = xml["Frames"];
  std::map<std::string_view, Keys> mp_stObject_keys;
  int first = kFrameMost, last = -1;
  for (const Xml& object : frames.children("Object")) {
    for (const Xml& key : object.children("Frame")) {
      int time = key.whole("time", -1);
      if (time < 0 || time > kFrameMost) throw Error("a key frame's time is out of range");
      // Objects of the same name share one set of keys, and a later key replaces an earlier one at
      // the same time. An object without keys gets no entry, so fillJoints never sees an empty
      // set.
      mp_stObject_keys[object.attribute("name")][time] = key;
      first = std::min(first, time);
      last = std::max(last, time);
    }
  }
  if (last < 0 || mp_stObject_keys.size() > kcobjectMost) throw Error("no objects, or too many");

  Ref<AnimDefinition> made = make<AnimDefinition>(model);
  made->firstFrame = first;
  // This and `firstFrame` must be set before the loop below, because indexOf takes the range from
  // both.
  made->poses.assign(last - first + 1, {});
  // The constructor marked all markers as present. From here on only fillJoints marks them.
  made->fHas = {};
  for (const auto& [stObject, keys] : mp_stObject_keys) {
    if (std::optional<Marker> marker = markerNamed(stObject)) {
      fillJoints(*made, *marker, keys);
    } else {
      made->mp_stObject_frames.emplace(stObject, drawnFrames(*made, keys));
    }
  }
  std::string_view stMode = frames.attribute("anim");
  made->displayName = xml.attribute("name");
  made->animationType = stMode == "loop" ? kLoop : stMode == "oncehold" ? kOnceHold : kOnce;
  std::tie(made->frameRateMin, made->frameRateMax) = parseRange(frames.attribute("framerate", "20"));
  // Text that is no number reads as 0 and so is refused here too.
  if (made->frameRateMin < 1 || made->frameRateMax < 1) throw Error("the frame rate is out of range");
  std::tie(made->holdTimeMin, made->holdTimeMax) = parseRange(frames.attribute("holdtime", "-1"));
  if (int frame = frames.whole("holdframe", -1); frame >= 0) made->holdFrame = std::clamp(frame, first, last);
  made->fInterruptible = frames.flag("interruptible", true);
  made->offset = std::clamp(frames.whole("offset", made->offset), -10'000, 10'000);
  made->fConstantOffset = frames.flag("constant", fSit);
  // NaN fails the comparison, so a missing angle leaves `bestAngle` at NaN, for which getXML
  // writes nothing.
  if (double angle = frames.number("bestangle", NAN); std::fabs(angle) < 100) made->bestAngle = angle;
  return made;
}

Ref<AnimDefinition> AnimDefinition::fromBytes(std::string_view bytes, int model, bool fSit) {
  std::string st = platform::inflate(bytes, platform::Deflated::Zlib, animDefinition_cpp::kcbyteMost);
  return fromXml(Xml::parse(st), model, fSit);
}

// Since every frame becomes a key, reading the result interpolates nothing. Positions are rounded
// to tenths and angles to hundredths.
std::string AnimDefinition::getXML() const {
  using animDefinition_cpp::textOf;
  Xml xml("Model");
  if (!displayName.empty()) xml.set("name", displayName);
  Xml frames = xml.add("Frames");
  frames.set("anim", animationType == kLoop ? "loop" : animationType == kOnceHold ? "oncehold" : "once");
  frames.set("framerate", textOf(frameRateMin, frameRateMax)).set("offset", offset).set("constant", fConstantOffset);
  frames.set("interruptible", fInterruptible);
  if (holdFrame >= 0) frames.set("holdframe", holdFrame);
  if (holdTimeMax >= 0) frames.set("holdtime", textOf(holdTimeMin, holdTimeMax));
  if (!std::isnan(bestAngle)) frames.set("bestangle", bestAngle);
  for (int imarker = 0; imarker < kNumMarkers; ++imarker) {
    if (!fHas.values[imarker]) continue;
    Xml object = frames.add("Object").set("name", nameOf(Marker(imarker)));
    for (int time = firstFrame; const Pose& pose : poses) {
      const Joint& joint = pose.values[imarker];
      Xml key = object.add("Frame").set("time", time++).set("point", textOf(joint.point, 10));
      key.set("vector", textOf(joint.vector, 10)).set("angle", textOf(joint.angle, 100));
    }
  }
  for (const auto& [stObject, drawn] : mp_stObject_frames) {
    Xml object = frames.add("Object").set("name", stObject);
    for (int time = firstFrame; const DrawnFrame& frame : drawn) {
      object.add("Frame").set("time", time++).set("frame", frame.label.empty() ? text(frame.number) : frame.label);
    }
  }
  return xml.write();
}

std::string AnimDefinition::getBytes() const {
  return platform::deflate(getXML());
}

std::size_t AnimDefinition::indexOf(int frame) const {
  // With `firstFrame` 10 and five poses, frame 12 has index 2, frame 3 index 0 and frame 99 index
  // 4.
  return std::clamp(frame, firstFrame, lastFrame()) - firstFrame;
}

double AnimDefinition::getFrameRate() const {
  return animDefinition_cpp::drawnFrom(frameRateMin, frameRateMax);
}

int32_t AnimDefinition::getHoldTime() const {
  // The fraction is cut off, and anything below -1 becomes -1, the value for no hold time.
  return std::max(-1, int32_t(animDefinition_cpp::drawnFrom(holdTimeMin, holdTimeMax)));
}

void AnimDefinition::insertFrame(int frame) {
  std::size_t index = indexOf(frame);
  // The copy goes in front of the frame, so A, B, C becomes A, B, B, C at index 1. Later frames
  // move up by one, and `firstFrame` stays.
  poses.insert(poses.begin() + index, poses[index]);
  for (auto& [stObject, drawn] : mp_stObject_frames) drawn.insert(drawn.begin() + index, drawn[index]);
}

void AnimDefinition::removeFrame(int frame) {
  // Keeps `poses` from becoming empty; indexOf could not clamp to an empty range.
  if (poses.size() == 1) return;
  std::size_t index = indexOf(frame);
  poses.erase(poses.begin() + index);
  for (auto& [stObject, drawn] : mp_stObject_frames) drawn.erase(drawn.begin() + index);
}

AnimDefinition* AnimLibrary::get(const std::string& url) {
  // The map keeps its reference, and the caller gets a bare pointer. Adding another definition for
  // the same address drops that reference.
  auto found = animDefinition_cpp::definitions().find(url);
  return found == animDefinition_cpp::definitions().end() ? nullptr : found->second.get();
}

void AnimLibrary::add(const std::string& url, Ref<AnimDefinition> definition) {
  animDefinition_cpp::definitions()[url] = std::move(definition);
}

}  // namespace avatar
