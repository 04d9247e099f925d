#pragma once

#include <string>

#include "app/model_view/ViewArea.h"
#include "platform/glaze/Texture.h"
#include "platform/picture/Picture.h"

namespace profile {

using namespace app;

// A picture that a player has made, scaled to fit an area and centred in it.
class ViewPicture : public ViewArea {
 public:
  ViewPicture(Autocleaner* owner, double width, double height, const platform::Picture& picture);
  // Shows a file, which fades in when it has loaded. If it can't be loaded the area stays empty.
  ViewPicture(Autocleaner* owner, double width, double height, const std::string& url);

 protected:
  void onDispose() override;

 private:
  void show(const platform::Picture& picture);
  void onLoaded(const platform::Picture& picture);

  Ref<Cancellable> m_load;
  Ref<glaze::GpuTexture> m_texture;
};

}  // namespace profile
