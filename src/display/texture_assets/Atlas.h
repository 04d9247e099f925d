#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "base/Geometry.h"
#include "base/Ref.h"

namespace platform {
class Xml;
}
namespace services {
class Qloadmgr;
}
namespace testing {
class Textures;
}

namespace display {

class TextureSubExtended;
struct TextureFile;

// Where a picture lies on its page, in design units.
struct Subsection {
  std::size_t itexture;  // index of the page
  Rect rcRegion, rcFrame;
  bool fRotated;
};

// A texture atlas: pages on which many pictures lie side by side. Manifests list atlases, and one that is known stays
// so for the run. Its pages are loaded while texture handles use it.
class Atlas : public virtual Object {
 public:
  struct Page {
    std::string urlXml, url;
    double width = 0, height = 0;  // pixels
  };

  // Null for an atlas that no loaded manifest lists.
  static Atlas* getByName(const std::string& txname);
  // Loads the descriptions of the pages through the given queue; the atlas is known when all of them have come or
  // failed. Pictures of a page without a description are loaded from their own files.
  static void loadFromUrls(Qloadmgr* qloadmgr, const std::string& txname, std::vector<Page> rgpage,
                           double pctTextureScale);
  // The atlases in use, in the order in which they came into use. Pictures are looked up in this order.
  static const std::vector<Atlas*>& rgatlasInUse() { return s_state.rgatlasInUse; }

  const std::string& txname() const { return m_txname; }
  // The file with a page's picture.
  TextureFile file(std::size_t ipage) const;
  double pctTextureScale() const { return m_pctTextureScale; }
  const Subsection* getSubsection(const std::string& txname) const;

  // Each `use` needs a `release`. Without `fLazyLoad` all pages are loaded now; else a page is loaded when the first
  // picture is cut from it.
  void use(bool fLazyLoad);
  void release();
  int32_t refcount() const { return m_refcount; }
  bool fLoading() const;

 private:
  friend class testing::Textures;
  class Loading;
  struct State {
    std::vector<Ref<Atlas>> rgatlas;
    std::vector<Atlas*> rgatlasInUse;
  };

  Atlas(const std::string& txname, std::vector<Page> rgpage, double pctTextureScale)
      : m_txname(txname), m_rgpage(std::move(rgpage)), m_pctTextureScale(pctTextureScale) {}
  void read(std::size_t ipage, const platform::Xml& description);

  const std::string m_txname;
  const std::vector<Page> m_rgpage;
  const double m_pctTextureScale;
  std::unordered_map<std::string, Subsection> m_mp_txname_subsection;
  int32_t m_refcount = 0;
  std::vector<Ref<TextureSubExtended>> m_rgtexturePage;  // all pages, while somebody uses them without lazy loading

  inline static State s_state;
};

}  // namespace display
