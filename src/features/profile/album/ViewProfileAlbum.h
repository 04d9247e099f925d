#pragma once

#include "features/profile/shared/ViewProfilePage.h"

namespace profile {

using namespace app;

class MavProfileAlbum;

// The view of the album, and if there are snapshots, of the upload tab.
class ViewProfileAlbum : public ViewProfilePage {
 public:
  ViewProfileAlbum(Autocleaner* owner, MavProfileAlbum* mav, double width, double height);

 private:
  void onTabs();

  const Ref<MavProfileAlbum> m_mav;
  const Ref<Container> m_content = make<Container>();
  Ref<DisplayObject> m_gradient;
};

}  // namespace profile
