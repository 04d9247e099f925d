/*
 * Turns the description of a skeleton into armatures with bones, keyframes and pictures, and does
 * the arithmetic of bone poses. The reader replaces names by indexes as it meets them: listed
 * pictures are entered first, then the names of all armatures, then their contents from the last
 * armature to the first. An Error thrown on the way is caught in SkeletonData::read, which logs it
 * and empties the list of armatures. Packed files are taken apart from the end by takeLastObject,
 * and JSON is converted to the XML form, so both forms share one reader.
 */
#include "platform/glaze/skeleton/SkeletonData.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/Error.h"
#include "base/Log.h"
#include "platform/formats/Amf3.h"
#include "platform/formats/ByteReader.h"
#include "platform/formats/Zlib.h"
#include "platform/glaze/Description.h"

namespace glaze {

using platform::Xml;

namespace skeletonData_cpp {

// The names of elements and attributes in a description.
constexpr const char *kName = "name", *kPicture = "picture", *kArmature = "armature", *kBone = "bone",
                     *kParent = "parent", *kOrder = "order", *kVisible = "visible", *kColor = "color",
                     *kAnimation = "animation", *kSeconds = "seconds", *kTimes = "times", *kFadeIn = "fadeIn",
                     *kTrack = "track", *kKey = "key", *kAt = "at", *kSoft = "soft", *kAnchorX = "x", *kAnchorY = "y";

// Descriptions give angles in degrees: 90 becomes about 1.5708.
constexpr double kRadians = 3.14159265358979323846 / 180;

// Links an attribute to the field that it fills. The factor turns the file's unit into that of the
// field.
struct PoseName {
  const char* attribute;
  double BonePose::*field;
  double factor;
};
constexpr PoseName kPose[] = {
    {"x", &BonePose::x, 1},
    {"y", &BonePose::y, 1},
    {"turn", &BonePose::turn, kRadians},
    {"skew", &BonePose::skew, kRadians},
    {"scaleX", &BonePose::scaleX, 1},
    {"scaleY", &BonePose::scaleY, 1},
    {"alpha", &BonePose::alpha, 1},
};

// Limits far above any real figure, so that an invalid file can't use up memory or time. An armature's bones include
// those of the armatures that it shows.
constexpr std::size_t kBonesMost = 2000, kPicturesMost = 5000, kArmaturesMost = 500;

// Starts from the neutral pose, so an attribute that is left out changes nothing when poses are
// combined.
BonePose readPose(const Xml& element) {
  BonePose pose;
  for (const PoseName& name : kPose) {
    double& field = pose.*name.field;
    // The default is divided by the factor first, because the result is multiplied by it again.
    field = numberIn(element, name.attribute, field / name.factor) * name.factor;
  }
  std::string_view stColor = element.attribute(kColor);
  if (stColor.empty()) return pose;
  uint32_t rgb = 0;
  // Parsing stops at the first character that isn't a hexadecimal digit, so the end position tells
  // whether all six were read: "#12G456" stops at the G. "#FF8000" gives red 1, green 128 / 255
  // and blue 0.
  auto [end, error] = std::from_chars(stColor.data() + 1, stColor.data() + stColor.size(), rgb, 16);
  if (stColor.size() != 7 || stColor[0] != '#' || end != stColor.data() + 7) {
    throw Error("a colour is written #RRGGBB, not ", stColor);
  }
  pose.red = (rgb >> 16) / 255.;
  pose.green = (rgb >> 8 & 0xFF) / 255.;
  pose.blue = (rgb & 0xFF) / 255.;
  return pose;
}

// Returns the first match, so of two entries with the same name the later one can't be reached by
// name. -1 means none.
template <class List>
int indexOf(const List& list, std::string_view stName) {
  for (std::size_t i = 0; i < list.size(); ++i) {
    if (list[i].name == stName) return int(i);
  }
  return -1;
}

class Reader {
 public:
  explicit Reader(SkeletonData& data) : m_data(data) {}

  void read(const Xml& description) {
    for (const Xml& picture : description.children(kPicture)) {
      m_data.rgpicture.push_back(
          {std::string(picture.attribute(kName)), numberIn(picture, kAnchorX, NAN), numberIn(picture, kAnchorY, NAN)});
    }
    std::vector<Xml> rgarmature = description.children(kArmature);
    if (rgarmature.empty() || rgarmature.size() > kArmaturesMost) throw Error(rgarmature.size(), " armatures in it");
    // All names are entered before any bones are read, so that a bone can refer to a later
    // armature. The list also has its final size then, which keeps the reference in readArmature
    // valid.
    for (const Xml& armature : rgarmature) {
      m_data.rgarmature.emplace_back().name = armature.attribute(kName);
    }
    // Backward, since an armature can only show later ones, whose bones must be counted first.
    std::vector<std::size_t> rgcbone(rgarmature.size());
    for (std::size_t i = rgarmature.size(); i-- > 0;) {
      readArmature(rgarmature[i], int(i));
      for (const SkeletonBone& bone : m_data.rgarmature[i].rgbone) {
        // Counts the bones as they'd be built. An armature with two plain bones and a third that
        // shows an armature of 10 counts 1 + 1 + (1 + 10) = 13. Checking after each addition stops
        // nested armatures before the sum can grow out of hand.
        rgcbone[i] += bone.iarmature < 0 ? 1 : 1 + rgcbone[std::size_t(bone.iarmature)];
        if (rgcbone[i] > kBonesMost) throw Error("armature ", m_data.rgarmature[i].name, " has too many bones");
      }
    }
  }

 private:
  void readArmature(const Xml& element, int iarmature) {
    SkeletonArmature& armature = m_data.rgarmature[std::size_t(iarmature)];
    // Bones come before animations, because tracks find their bone by name and the list of tracks
    // is sized by the number of bones.
    for (const Xml& bone : element.children(kBone)) readBone(bone, armature, iarmature);
    for (const Xml& each : element.children(kAnimation)) {
      SkeletonAnimation& animation = armature.rganimation.emplace_back();
      animation.name = each.attribute(kName);
      animation.seconds = std::max(numberIn(each, kSeconds), 0.);
      animation.times = numberIn(each, kTimes, 1);
      animation.secondsFadeIn = std::max(numberIn(each, kFadeIn), 0.);
      animation.rgtrack.resize(armature.rgbone.size());
      for (const Xml& track : each.children(kTrack)) {
        int ibone = indexOf(armature.rgbone, track.attribute(kBone));
        if (ibone < 0) throw Error("animation ", animation.name, " moves an unknown bone: ", track.attribute(kBone));
        // Two tracks for the same bone share one list of keys, which readTrack sorts again as a
        // whole.
        readTrack(track, armature.rgbone[std::size_t(ibone)], animation.rgtrack[std::size_t(ibone)]);
      }
    }
  }

  void readBone(const Xml& element, SkeletonArmature& armature, int iarmature) {
    SkeletonBone bone;
    bone.name = element.attribute(kName);
    if (std::string_view stParent = element.attribute(kParent); !stParent.empty()) {
      // The bone itself isn't in the list yet, so it can't be its own parent, and a parent's index
      // is always lower than its child's. Loops are impossible.
      bone.iparent = indexOf(armature.rgbone, stParent);
      if (bone.iparent < 0) throw Error("no bone before ", bone.name, " is called ", stParent);
    }
    if (std::string_view stShown = element.attribute(kArmature); !stShown.empty()) {
      bone.iarmature = indexOf(m_data.rgarmature, stShown);
      // Covers an unknown name (-1) as well as this armature and earlier ones. Since references
      // only lead forward, armatures can't contain each other in a circle.
      if (bone.iarmature <= iarmature) throw Error("no armature behind ", armature.name, " is called ", stShown);
    }
    bone.rest = readPose(element);
    bone.ipicture = readPicture(element, -1);
    // Without an order, bones are stacked as they are listed: the first gets 0, the second 1.
    bone.order = numberIn(element, kOrder, double(armature.rgbone.size()));
    if (armature.rgbone.size() == kBonesMost) throw Error("armature ", armature.name, " has too many bones");
    armature.rgbone.push_back(std::move(bone));
  }

  void readTrack(const Xml& element, const SkeletonBone& bone, std::vector<BoneKey>& rgkey) {
    for (const Xml& each : element.children(kKey)) {
      BoneKey& key = rgkey.emplace_back();
      key.second = numberIn(each, kAt);
      key.softness = std::clamp(numberIn(each, kSoft), 0., 1.);
      key.pose = readPose(each);
      // A key without a picture keeps that of the bone. To show nothing, it has to be made
      // invisible.
      key.ipicture = readPicture(each, bone.ipicture);
      key.order = numberIn(each, kOrder, bone.order);
      key.fVisible = each.flag(kVisible, true);
    }
    // Files needn't list keys by time. Keys with the same time keep their order in the file.
    std::stable_sort(rgkey.begin(), rgkey.end(),
                     [](const BoneKey& a, const BoneKey& b) { return a.second < b.second; });
  }

  // A name that isn't listed yet is added with a centred anchor, so a picture needs its own
  // element only for another anchor. Indexes stay valid, since the list only grows at its end.
  int readPicture(const Xml& element, int ipictureElse) {
    std::string_view stPicture = element.attribute(kPicture);
    if (stPicture.empty()) return ipictureElse;
    int ipicture = indexOf(m_data.rgpicture, stPicture);
    if (ipicture >= 0) return ipicture;
    if (m_data.rgpicture.size() == kPicturesMost) throw Error("too many pictures");
    m_data.rgpicture.push_back({std::string(stPicture), NAN, NAN});
    return int(m_data.rgpicture.size()) - 1;
  }

  SkeletonData& m_data;
};

}  // namespace skeletonData_cpp

// Offsets and angles add up, while scales and colours multiply. The default pose therefore leaves
// the other unchanged. x 10 moved by 5 is 15, and scaleX 2 by 1.5 is 3.
BonePose BonePose::moved(const BonePose& by) const {
  return {x + by.x,           y + by.y,     turn + by.turn,   skew + by.skew, scaleX * by.scaleX,
          scaleY * by.scaleY, red * by.red, green * by.green, blue * by.blue, alpha * by.alpha};
}

// `pct` is a fraction and isn't clamped: 0.25 between x 10 and 30 gives 15, and values outside 0
// to 1 go beyond the two poses.
BonePose BonePose::towards(const BonePose& to, double pct) const {
  auto between = [pct](double from, double to) { return from + (to - from) * pct; };
  return {between(x, to.x),           between(y, to.y),           between(turn, to.turn), between(skew, to.skew),
          between(scaleX, to.scaleX), between(scaleY, to.scaleY), between(red, to.red),   between(green, to.green),
          between(blue, to.blue),     between(alpha, to.alpha)};
}

// The horizontal axis is rotated by `turn`, the vertical one by `turn + skew`. With a quarter turn
// and scales 2 and 1, the axes become about (0, 2) and (-1, 0). Upright bones skip the
// trigonometry.
Matrix BonePose::matrix() const {
  if (turn == 0 && skew == 0) return {scaleX, 0, 0, scaleY, x, y};
  double sine = std::sin(turn), cosine = std::cos(turn);
  double sineDown = skew == 0 ? sine : std::sin(turn + skew), cosineDown = skew == 0 ? cosine : std::cos(turn + skew);
  return {cosine * scaleX, sine * scaleX, -sineDown * scaleY, cosineDown * scaleY, x, y};
}

// The pointer leads into the armature's own list, so it's valid only while that list exists
// unchanged. Null if the name is unknown.
const SkeletonAnimation* SkeletonArmature::animation(std::string_view stName) const {
  int ianimation = skeletonData_cpp::indexOf(rganimation, stName);
  return ianimation < 0 ? nullptr : &rganimation[std::size_t(ianimation)];
}

Ref<SkeletonData> SkeletonData::read(const Xml& description) {
  Ref<SkeletonData> data = make<SkeletonData>();
  // Read outside the try block, so that an invalid skeleton still has its name for the log and for
  // lookups.
  data->name = description.attribute(skeletonData_cpp::kName);
  try {
    skeletonData_cpp::Reader(*data).read(description);
  } catch (const Error& error) {
    logLine(LogLevel::Warn, "SkeletonData", text("SkeletonData: skeleton ", data->name, ": ", error.what()));
    data->rgarmature.clear();
  }
  return data;
}

Ref<SkeletonData> SkeletonData::read(const platform::Json& description) {
  return read(descriptionOf(description));
}

platform::Json takeLastObject(std::string_view& bytes) {
  constexpr std::size_t kObjectMost = 16 << 20;
  // Input too short for a length gives -1, which fails the next check before `bytes.size() - 4`
  // could wrap around.
  int32_t length = bytes.size() < 4 ? -1 : platform::ByteReader(bytes.substr(bytes.size() - 4)).int32();
  if (length < 0 || std::size_t(length) > bytes.size() - 4) throw Error("no skeleton data at the end of the file");
  // With 1000 bytes and a final length of 96, the object is at 900 to 995, and 900 bytes remain.
  std::size_t start = bytes.size() - 4 - std::size_t(length);
  std::string object =
      platform::inflate(bytes.substr(start, std::size_t(length)), platform::Deflated::Zlib, kObjectMost);
  // Cut between unpacking and parsing: if inflate throws, the bytes stay as they were, but if
  // readAmf3 does, the next call still finds the object before.
  bytes = bytes.substr(0, start);
  return platform::readAmf3(object);
}

}  // namespace glaze
