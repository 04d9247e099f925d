#pragma once

#include <string>

#include "app/model_view/ViewArea.h"
#include "platform/glaze/Texture.h"
#include "platform/picture/Picture.h"

namespace profile {

using namespace app;

// A picture of a player's making, as large as it fits an area and in its middle.
class ViewPicture : public ViewArea {
 public:
  ViewPicture(Autocleaner* owner, double width, double height, const platform::Picture& picture);
  // It fades in when the file has come. Without the file the area stays empty.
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
