#include <cstddef>
#include <cstdint>
#include <stdexcept>

#include "avatar/model/AnimDefinition.h"
#include "base/Error.h"
#include "platform/formats/Xml.h"

// A fuzz target: an animation file may be refused, but what is read holds only finite poses, and can be written and
// read again.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, std::size_t size) {
  using namespace avatar;
  std::string_view bytes((const char*)data, size);
  Ref<AnimDefinition> read;
  try {
    read = bytes.starts_with('<') ? AnimDefinition::fromXml(platform::Xml::parse(bytes), kModelMale)
                                  : AnimDefinition::fromBytes(bytes, kModelMale);
  } catch (const Error&) {
    return 0;
  }
  for (const Pose& pose : read->poses) {
    for (const Joint& joint : pose.values) {
      Position sum = joint.point + joint.vector + joint.angle;
      if (!std::isfinite(sum.a + sum.b + sum.c)) throw std::logic_error("no number");
    }
  }
  read->getHoldTime();
  if (read->poses.size() < 100 &&
      AnimDefinition::fromBytes(read->getBytes(), kModelMale)->lastFrame() != read->lastFrame()) {
    throw std::logic_error("a clip changes when it is written");
  }
  return 0;
}
