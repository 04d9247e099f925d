/*
 * Finds the data file of an animation texture through the manifests, and takes the JSON objects
 * off the end of its bytes.
 */
#include "display/rigbone/HelperRigbone.h"

#include "display/texture_assets/ManifestTexture.h"
#include "platform/formats/Json.h"
#include "platform/glaze/skeleton/SkeletonData.h"

namespace display {

std::string HelperRigbone::getUrlForDat(const std::string& txname) {
  ManifestTexture::Found found = ManifestTexture::getManifest(txname);
  // A texture that no manifest lists gives an empty string.
  return found ? found.manifest->getUrlRigboneDat(found.txname) : std::string();
}

platform::Json HelperRigbone::readObject(std::string_view& bytes) {
  return glaze::takeLastObject(bytes);
}

}  // namespace display
