/*
 * Reads the descriptions of an atlas's pages and tells which region of which page holds a picture.
 * Loading requests one description per page, and once the last has come it reads them in page
 * order and adds the atlas to the shared list of known ones. Apart from that, use and release
 * count the users: the first use puts the atlas on the list of those in use, and the last release
 * takes it off and disposes the pages that were loaded at once.
 */
#include "display/texture_assets/Atlas.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "display/texture_assets/CacheTexture.h"
#include "platform/formats/Xml.h"

namespace display {

using platform::Xml;

// Collects the descriptions of one atlas while they are loaded.
class Atlas::Loading : public virtual Object {
 public:
  Loading(const std::string& txname, std::vector<Page> rgpage, double pctTextureScale)
      : m_atlas(Ref<Atlas>::adopt(new Atlas(txname, std::move(rgpage), pctTextureScale))),
        m_rgdescription(m_atlas->m_rgpage.size()) {}

  void start(Qloadmgr* qloadmgr) {
    // The whole count is set before the first request, because onDescription counts it down and
    // takes zero to mean that no page is left.
    m_cleft = m_rgdescription.size();
    for (std::size_t ipage = 0; ipage < m_rgdescription.size(); ++ipage) {
      qloadmgr->pushFile(m_atlas->m_rgpage[ipage].urlXml, {this, &Loading::onDescription, ipage});
    }
  }

 private:
  void onDescription(const std::size_t& ipage, const Xml& description) {
    m_rgdescription[ipage] = description;
    // Another manifest may have loaded the same atlas meanwhile.
    if (--m_cleft > 0 || getByName(m_atlas->txname())) return;
    for (std::size_t i = 0; i < m_rgdescription.size(); ++i) m_atlas->read(i, m_rgdescription[i]);
    s_state.rgatlas.push_back(m_atlas);
  }

  // Must stay declared before m_rgdescription: members are initialised in this order, and the
  // constructor takes the number of pages from the atlas.
  const Ref<Atlas> m_atlas;
  std::vector<Xml> m_rgdescription;
  std::size_t m_cleft = 0;
};

Atlas* Atlas::getByName(const std::string& txname) {
  for (const Ref<Atlas>& atlas : s_state.rgatlas) {
    if (atlas->m_txname == txname) return atlas;
  }
  return nullptr;
}

void Atlas::loadFromUrls(Qloadmgr* qloadmgr, const std::string& txname, std::vector<Page> rgpage,
                         double pctTextureScale) {
  make<Loading>(txname, std::move(rgpage), pctTextureScale)->start(qloadmgr);
}

void Atlas::read(std::size_t ipage, const Xml& description) {
  const Page& page = m_rgpage[ipage];
  int32_t coutside = 0;
  for (const Xml& picture : description.children("SubTexture")) {
    // The name's form is "product/language/name".
    std::string_view stName = picture.attribute("name");
    // In "zv/en/ui/coin" the second slash is at 5, which leaves "ui/coin". Without any slash the
    // inner find gives npos, npos + 1 wraps to 0, the outer find fails as well, and the name stays
    // whole.
    std::size_t islash = stName.find('/', stName.find('/') + 1);
    std::string txname(islash == stName.npos ? stName : stName.substr(islash + 1));
    // The description counts in pixels and Subsection in design units: at a scale of 0.5, 100
    // pixels are 200 units.
    auto rect = [&](const char* x, const char* y, const char* width, const char* height) {
      return Rect{picture.number(x) / m_pctTextureScale, picture.number(y) / m_pctTextureScale,
                  picture.number(width) / m_pctTextureScale, picture.number(height) / m_pctTextureScale};
    };
    Subsection subsection{ipage, rect("x", "y", "width", "height"),
                          rect("frameX", "frameY", "frameWidth", "frameHeight"), picture.flag("rotated")};
    // A frame without area is cleared entirely, so that no offset of it is left over.
    if (subsection.rcFrame.fEmpty()) subsection.rcFrame = {};
    const Rect& region = subsection.rcRegion;
    constexpr double kRounding = 0.5;  // pixels
    // Compares in pixels again, with half a pixel of tolerance for rounding: a page 1024 wide
    // takes a right edge up to 1024.5. The condition is negated as a whole so that NaN counts as
    // outside too. A picture that fails isn't listed, and getSubsection returns null for it.
    if (!(region.x >= 0 && region.y >= 0 && !region.fEmpty() &&
          region.right() * m_pctTextureScale <= page.width + kRounding &&
          region.bottom() * m_pctTextureScale <= page.height + kRounding)) {
      ++coutside;
      continue;
    }
    Assert::check(!m_mp_txname_subsection.contains(txname),
                  "The same tx name is referenced twice within an Atlas: ", txname);
    m_mp_txname_subsection.insert_or_assign(txname, subsection);
  }
  if (coutside) Output::warn(this, coutside, " pictures don't lie on their page: ", page.urlXml);
}

TextureFile Atlas::file(std::size_t ipage) const {
  const Page& page = m_rgpage[ipage];
  return {.url = page.url,
          .width = page.width / m_pctTextureScale,
          .height = page.height / m_pctTextureScale,
          .scale = m_pctTextureScale,
          .fFromManifest = true};
}

const Subsection* Atlas::getSubsection(const std::string& txname) const {
  auto found = m_mp_txname_subsection.find(txname);
  return found == m_mp_txname_subsection.end() ? nullptr : &found->second;
}

void Atlas::use(bool fLazyLoad) {
  // Pages are loaded at the first use that isn't lazy, even if lazy uses came before. They are
  // collected in a local list, so an exception on the way leaves the atlas and its count as they
  // were.
  if (!fLazyLoad && m_rgtexturePage.empty()) {
    std::vector<Ref<TextureSubExtended>> rgtexture;
    for (std::size_t ipage = 0; ipage < m_rgpage.size(); ++ipage) {
      rgtexture.push_back(CacheTexture::instance().createTexture(text(m_txname, '[', ipage, ']'), file(ipage)));
    }
    m_rgtexturePage = std::move(rgtexture);
  }
  if (m_refcount++ == 0) s_state.rgatlasInUse.push_back(this);
}

void Atlas::release() {
  if (--m_refcount > 0) return;
  std::erase(s_state.rgatlasInUse, this);
  // The member is emptied before the first dispose, so code that runs during it finds no
  // half-disposed pages in the atlas.
  for (const Ref<TextureSubExtended>& texture : std::exchange(m_rgtexturePage, {})) texture->dispose();
}

bool Atlas::fLoading() const {
  return std::any_of(m_rgtexturePage.begin(), m_rgtexturePage.end(),
                     [](const Ref<TextureSubExtended>& texture) { return texture->fLoading(); });
}

}  // namespace display
