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
  std::size_t itexture;  // the page
  Rect rcRegion, rcFrame;
  bool fRotated;
};

// Pages on which many pictures lie side by side. Manifests list them; once one is known, it stays known for the run.
// Its pages are loaded while texture handles have it in use.
class Atlas : public virtual Object {
 public:
  struct Page {
    std::string urlXml, url;
    double width = 0, height = 0;  // pixels
  };

  // None for an atlas that no manifest has brought yet.
  static Atlas* getByName(const std::string& txname);
  // Fetches the descriptions of the pages on that queue; the atlas is known when all of them have come or failed. The
  // pictures of a page whose description is missing are loaded from their own files.
  static void loadFromUrls(Qloadmgr* qloadmgr, const std::string& txname, std::vector<Page> rgpage,
                           double pctTextureScale);
  // Those in use, the one that came into use first first: in this order they are asked for pictures.
  static const std::vector<Atlas*>& rgatlasInUse() { return s_state.rgatlasInUse; }

  const std::string& txname() const { return m_txname; }
  // The picture of a page.
  TextureFile file(std::size_t ipage) const;
  double pctTextureScale() const { return m_pctTextureScale; }
  const Subsection* getSubsection(const std::string& txname) const;

  // Each use is given back. Without `fLazyLoad` the pages are loaded now, for everyone; else a page comes with the
  // first picture that is cut from it.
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
  std::vector<Ref<TextureSubExtended>> m_rgtexturePage;  // while somebody uses it who didn't ask for lazy loading

  inline static State s_state;
};

}  // namespace display
