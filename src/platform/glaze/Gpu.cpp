#include "platform/glaze/Gpu.h"

#include <GLES3/gl3.h>
// This must follow the header that it extends.
#include <GLES2/gl2ext.h>
#include <sys/mman.h>

#include <algorithm>

#include "base/Error.h"
#include "base/Log.h"
#include "base/Text.h"

namespace glaze {

namespace gpu_cpp {

Gpu* current = nullptr;
int cgpu = 0, ccontext = 0;

// The side of a shared page. A software renderer needs several frames to create one of twice that size.
constexpr int kSharedPage = 1024;
constexpr int kLargestShared = 512;
constexpr int kWhiteSpot = 4;

// The order of the shaders' shared variables matters: some software drivers mix up colours if the texture coordinates
// come first.
constexpr const char* kVertexShader = R"(#version 300 es
uniform vec2 toClip;
in vec2 position;
in vec4 color;
in vec2 place;
out vec4 col;
out vec2 uv;
void main() {
  col = color;
  uv = place;
  gl_Position = vec4(position * toClip + vec2(-1.0, toClip.y < 0.0 ? 1.0 : -1.0), 0.0, 1.0);
}
)";

constexpr const char* kFragmentStart = R"(#version 300 es
precision highp float;
uniform highp sampler2D picture;
uniform vec4 factors;
in vec4 col;
in vec2 uv;
out vec4 result;
)";
constexpr const char* kPlain = "void main() { result = texture(picture, uv) * col; }";
constexpr const char* kMask = R"(void main() {
  if (texture(picture, uv).a < 0.1) discard;
  result = col;
})";
// One direction of a blur with soft edges. `factors` has the distance between samples, and their number to each side.
constexpr const char* kBlur = R"(void main() {
  int reach = int(factors.z);
  float spread = max(factors.w, 0.0001);
  vec4 sum = vec4(0.0);
  float weights = 0.0;
  for (int i = -reach; i <= reach; ++i) {
    float weight = exp(-float(i * i) / (2.0 * spread * spread));
    sum += texture(picture, uv + factors.xy * float(i)) * weight;
    weights += weight;
  }
  result = sum / weights * col;
})";
constexpr const char* kTint = "void main() { result = col * min(texture(picture, uv).a * factors.x, 1.0); }";

unsigned makeShader(unsigned kind, const std::string& source) {
  unsigned shader = glCreateShader(kind);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  return shader;
}

unsigned makeProgram(const char* body) {
  unsigned program = glCreateProgram();
  unsigned vertex = makeShader(GL_VERTEX_SHADER, kVertexShader);
  unsigned fragment = makeShader(GL_FRAGMENT_SHADER, std::string(kFragmentStart) + body);
  glAttachShader(program, vertex);
  glAttachShader(program, fragment);
  glBindAttribLocation(program, 0, "position");
  glBindAttribLocation(program, 1, "color");
  glBindAttribLocation(program, 2, "place");
  glLinkProgram(program);
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  int linked = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &linked);
  if (!linked) {
    char reason[500] = "";
    glGetProgramInfoLog(program, sizeof reason, nullptr, reason);
    logLine(LogLevel::Error, "Gpu", text("Gpu: a program can't be linked: ", reason));
  }
  return program;
}

bool fOpaque(const uint32_t* pixels, int width, int height, int widthRow) {
  uint32_t common = 0xFF000000;
  for (int y = 0; y < height; ++y, pixels += widthRow) {
    for (int x = 0; x < width; ++x) common &= pixels[x];
    if (common != 0xFF000000) return false;
  }
  return true;
}

// Sets the size of the bound texture. Without pixels, its content is undefined.
void setImage(int width, int height, const uint32_t* pixels) {
  glTexImage2D(GL_TEXTURE_2D, 0, GL_BGRA_EXT, width, height, 0, GL_BGRA_EXT, GL_UNSIGNED_BYTE, pixels);
}

// Clears the bound texture by uploading memory that was never written to: its pages are all the same physical one, so
// this needs no memory.
void setTransparent(int width, int height) {
  std::size_t cbyte = std::size_t(width) * std::size_t(height) * sizeof(uint32_t);
  void* transparent = mmap(nullptr, cbyte, PROT_READ, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
  if (transparent == MAP_FAILED) throw Error("There is no memory for a picture of ", width, " by ", height);
  setImage(width, height, static_cast<const uint32_t*>(transparent));
  munmap(transparent, cbyte);
}

// Creates a texture, which is then bound.
unsigned makeName() {
  unsigned name = 0;
  glGenTextures(1, &name);
  glBindTexture(GL_TEXTURE_2D, name);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  return name;
}

}  // namespace gpu_cpp

Gpu::Gpu() : m_identity(++gpu_cpp::cgpu) {
  gpu_cpp::current = this;
}

Gpu::~Gpu() {
  if (gpu_cpp::current == this) gpu_cpp::current = nullptr;
  for (GpuTexture* texture : m_rgtexture) texture->m_page = nullptr;
}

Gpu* Gpu::current() {
  return gpu_cpp::current;
}

void Gpu::contextMade() {
  m_fValid = true;
  m_generation = ++gpu_cpp::ccontext;
  glGetIntegerv(GL_MAX_TEXTURE_SIZE, &m_largestTexture);
  m_programs = {gpu_cpp::makeProgram(gpu_cpp::kPlain), gpu_cpp::makeProgram(gpu_cpp::kMask),
                gpu_cpp::makeProgram(gpu_cpp::kBlur), gpu_cpp::makeProgram(gpu_cpp::kTint)};
  for (auto& page : m_rgpage) makePage(*page);
  // The list is copied, since owners may create and dispose textures while they restore theirs.
  std::vector<Ref<GpuTexture>> rgtexture(m_rgtexture.begin(), m_rgtexture.end());
  for (const Ref<GpuTexture>& texture : rgtexture) {
    if (!texture->fDisposed()) texture->m_restore(texture.get());
  }
}

void Gpu::contextLost() {
  m_fValid = false;
  m_rgtargetFree.clear();
  m_rgtarget.clear();
  for (auto& page : m_rgpage) page->name = 0;
  m_rgpageLeft.clear();
}

std::size_t Gpu::cbyte() const {
  std::size_t cbyte = 0;
  for (const auto& page : m_rgpage) cbyte += std::size_t(page->width) * std::size_t(page->height) * 4;
  return cbyte;
}

TexturePage* Gpu::addPage(int width, int height, bool fShared) {
  auto page = std::make_unique<TexturePage>();
  page->width = width;
  page->height = height;
  page->fShared = fShared;
  if (fShared) page->rgfree = {{gpu_cpp::kWhiteSpot, height - gpu_cpp::kWhiteSpot}};
  makePage(*page);
  m_rgpage.push_back(std::move(page));
  return m_rgpage.back().get();
}

void Gpu::makePage(TexturePage& page) {
  ++m_cupload;
  page.crowOpaque = 0;
  page.name = gpu_cpp::makeName();
  // A screen creates all its textures in one frame, so a large one is a single transparent pixel until its picture is
  // uploaded.
  if (!page.fShared) {
    page.upload = 0;
    page.parts.reset(page.width, page.height);
    return gpu_cpp::setTransparent(1, 1);
  }
  // A new shared page isn't cleared, which would take a whole frame: each texture clears its own area when it is added.
  page.ctexture > 0 ? gpu_cpp::setTransparent(page.width, page.height)
                    : gpu_cpp::setImage(page.width, page.height, nullptr);
  uint32_t white[gpu_cpp::kWhiteSpot * gpu_cpp::kWhiteSpot];
  std::fill(std::begin(white), std::end(white), 0xFFFFFFFF);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, gpu_cpp::kWhiteSpot, gpu_cpp::kWhiteSpot, GL_BGRA_EXT, GL_UNSIGNED_BYTE,
                  white);
}

TexturePage* Gpu::whitePage() {
  for (auto& page : m_rgpage) {
    if (page->fShared) return page.get();
  }
  return addPage(gpu_cpp::kSharedPage, gpu_cpp::kSharedPage, true);
}

// Takes a part from the beginning of a gap, and returns its position.
int Gpu::take(TexturePage::Gaps& rgfree, std::size_t igap, int length) {
  TexturePage::Gap& gap = rgfree[igap];
  int start = gap.start;
  gap.start += length;
  gap.length -= length;
  if (gap.length == 0) rgfree.erase(rgfree.begin() + std::ptrdiff_t(igap));
  return start;
}

// Adds a gap, and joins it with its neighbours.
void Gpu::giveBack(TexturePage::Gaps& rgfree, TexturePage::Gap gap) {
  auto after = std::find_if(rgfree.begin(), rgfree.end(), [&](const auto& at) { return at.start > gap.start; });
  if (after != rgfree.end() && gap.start + gap.length == after->start) {
    gap.length += after->length;
    after = rgfree.erase(after);
  }
  if (after != rgfree.begin() && std::prev(after)->start + std::prev(after)->length == gap.start) {
    std::prev(after)->length += gap.length;
  } else {
    rgfree.insert(after, gap);
  }
}

bool Gpu::findPlace(TexturePage& page, int width, int height, int& x, int& y) {
  auto gapOf = [](const TexturePage::Gaps& rgfree, int length) {
    auto found = std::find_if(rgfree.begin(), rgfree.end(), [&](const auto& gap) { return gap.length >= length; });
    return found == rgfree.end() ? -1 : found - rgfree.begin();
  };
  TexturePage::Row* best = nullptr;
  for (TexturePage::Row& row : page.rgrow) {
    if (row.height < height || (best && best->height <= row.height)) continue;
    if (gapOf(row.rgfree, width) >= 0) best = &row;
  }
  // A row that is much too high is used only if there is no space for a new one.
  std::ptrdiff_t igap = gapOf(page.rgfree, height);
  if (igap >= 0 && (!best || best->height > height * 5 / 4 + 4)) {
    int heightRow = std::min((height + 7) & ~7, page.rgfree[std::size_t(igap)].length);
    page.rgrow.push_back({take(page.rgfree, std::size_t(igap), heightRow), heightRow, {{0, page.width}}});
    best = &page.rgrow.back();
  }
  if (!best) return false;
  x = take(best->rgfree, std::size_t(gapOf(best->rgfree, width)), width);
  y = best->y;
  return true;
}

void Gpu::add(GpuTexture* texture) {
  // Pictures on a shared page have a border of one pixel, which repeats their edge.
  int width = texture->m_widthNative + 2, height = texture->m_heightNative + 2;
  if (std::max(width, height) <= gpu_cpp::kLargestShared) {
    int x = 0, y = 0;
    for (auto& page : m_rgpage) {
      if (!page->fShared || !findPlace(*page, width, height, x, y)) continue;
      texture->m_page = page.get();
      break;
    }
    if (!texture->m_page) {
      texture->m_page = addPage(gpu_cpp::kSharedPage, gpu_cpp::kSharedPage, true);
      findPlace(*texture->m_page, width, height, x, y);
    }
    texture->m_xPage = x + 1;
    texture->m_yPage = y + 1;
  } else {
    texture->m_page = addPage(texture->m_widthNative, texture->m_heightNative, false);
  }
  TexturePage& page = *texture->m_page;
  texture->m_map =
      TextureMap().part({double(texture->m_xPage) / page.width, double(texture->m_yPage) / page.height,
                         double(texture->m_widthNative) / page.width, double(texture->m_heightNative) / page.height});
  ++page.ctexture;
  m_rgtexture.push_back(texture);
  if (page.fShared) {
    std::vector<uint32_t> transparent(std::size_t(width) * std::size_t(height));
    page.upload = ++m_cupload;
    glBindTexture(GL_TEXTURE_2D, page.name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, texture->m_xPage - 1, texture->m_yPage - 1, width, height, GL_BGRA_EXT,
                    GL_UNSIGNED_BYTE, transparent.data());
  }
}

void Gpu::remove(GpuTexture* texture) {
  TexturePage* page = std::exchange(texture->m_page, nullptr);
  std::erase(m_rgtexture, texture);
  --page->ctexture;
  // One empty shared page is kept: else a dialog that doesn't fit on the others would need a new one each time it
  // opens.
  auto fOtherSpare = [&](const auto& at) { return at.get() != page && at->fShared && at->ctexture == 0; };
  if (!page->fShared || (page->ctexture == 0 && std::ranges::any_of(m_rgpage, fOtherSpare))) {
    auto left = std::find_if(m_rgpage.begin(), m_rgpage.end(), [page](const auto& at) { return at.get() == page; });
    m_rgpageLeft.push_back(std::move(*left));
    m_rgpage.erase(left);
    if (!m_fFrame) dropPages();
    return;
  }
  auto row = std::find_if(page->rgrow.begin(), page->rgrow.end(),
                          [&](const TexturePage::Row& row) { return row.y == texture->m_yPage - 1; });
  giveBack(row->rgfree, {texture->m_xPage - 1, texture->m_widthNative + 2});
  if (row->rgfree.front().length < page->width) return;
  giveBack(page->rgfree, {row->y, row->height});
  page->rgrow.erase(row);
}

void Gpu::upload(TexturePage& page, int x, int y, int width, int height, const uint32_t* pixels, int widthRow) {
  bool fFirst = !std::exchange(page.upload, ++m_cupload) && !page.fShared;
  bool fOpaque =
      !page.fShared && width == page.width && y <= page.crowOpaque && gpu_cpp::fOpaque(pixels, width, height, widthRow);
  page.crowOpaque = fOpaque ? std::max(page.crowOpaque, y + height) : std::min(page.crowOpaque, y);
  if (!page.fShared) {
    if (width == page.width && height == page.height) page.parts.reset(width, height);
    page.parts.add(x, y, width, height, pixels, widthRow);
  }

  glBindTexture(GL_TEXTURE_2D, page.name);
  auto put = [&](int xTo, int yTo, int widthPart, int heightPart, int xFrom, int yFrom) {
    glTexSubImage2D(GL_TEXTURE_2D, 0, xTo, yTo, widthPart, heightPart, GL_BGRA_EXT, GL_UNSIGNED_BYTE,
                    pixels + std::ptrdiff_t(yFrom) * widthRow + xFrom);
  };
  bool fWhole = fFirst && width == page.width && height == page.height;
  if (fFirst && !fWhole) gpu_cpp::setTransparent(page.width, page.height);
  glPixelStorei(GL_UNPACK_ROW_LENGTH, widthRow);
  fWhole ? gpu_cpp::setImage(width, height, pixels) : put(x, y, width, height, 0, 0);
  if (page.fShared) {
    put(x - 1, y, 1, height, 0, 0);
    put(x + width, y, 1, height, width - 1, 0);
    put(x, y - 1, width, 1, 0, 0);
    put(x, y + height, width, 1, 0, height - 1);
  }
  glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

RenderTarget* Gpu::takeTarget(int width, int height, bool fStencil) {
  // Sizes are rounded up, so that an object that grows or moves a little can reuse a target. Powers of two are avoided,
  // since drivers compile special shaders for them.
  auto inSteps = [this](int side) { return std::min(((std::max(side, 33) + 31) & ~63) + 32, m_largestTexture); };
  width = inSteps(width);
  height = inSteps(height);
  ++m_ctargetTaken;
  // The oldest target that fits is taken, so that the same frame gets the same targets again.
  for (const auto& target : m_rgtarget) {
    if (target->page.width != width || target->page.height != height || bool(target->stencil) != fStencil) continue;
    if (std::erase(m_rgtargetFree, target.get())) return target.get();
  }
  auto made = std::make_unique<RenderTarget>();
  made->page.width = width;
  made->page.height = height;
  made->page.name = gpu_cpp::makeName();
  gpu_cpp::setImage(width, height, nullptr);
  glGenFramebuffers(1, &made->framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, made->framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, made->page.name, 0);
  if (fStencil) {
    glGenRenderbuffers(1, &made->stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, made->stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, made->stencil);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  m_rgtarget.push_back(std::move(made));
  return m_rgtarget.back().get();
}

void Gpu::giveBackTarget(RenderTarget* target) {
  if (!m_fValid) return;
  m_rgtargetFree.push_back(target);
  if (!m_fFrame) dropTargets();
}

void Gpu::dropTargets() {
  constexpr std::size_t kMostFree = 8;
  while (m_rgtargetFree.size() > std::max(kMostFree, m_ctargetTaken)) {
    RenderTarget* oldest = m_rgtargetFree.front();
    m_rgtargetFree.erase(m_rgtargetFree.begin());
    glDeleteFramebuffers(1, &oldest->framebuffer);
    if (oldest->stencil) glDeleteRenderbuffers(1, &oldest->stencil);
    glDeleteTextures(1, &oldest->page.name);
    std::erase_if(m_rgtarget, [oldest](const auto& at) { return at.get() == oldest; });
  }
}

void Gpu::dropPages() {
  for (const auto& page : m_rgpageLeft) {
    if (page->name && m_fValid) glDeleteTextures(1, &page->name);
  }
  m_rgpageLeft.clear();
}

void Gpu::frameEnds() {
  m_fFrame = false;
  dropPages();
  dropTargets();
}

}  // namespace glaze
