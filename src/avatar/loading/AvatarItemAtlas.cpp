/*
 * Turns the single picture of a clothing item, with its XML and JSON tables, into one record per
 * part and view, from which textures are cut on demand. A request enters through load, which
 * shares one atlas per address; item.xml is asked for first, then the three atlas files together,
 * and when the last has answered the records are built and the waiting callbacks run, after
 * success and failure alike. Cutting and drawing need the picture and scale that building sets. A
 * sprite needs textures already cut, while drawing on a canvas reads the picture directly.
 */
#include "avatar/loading/AvatarItemAtlas.h"

#include <algorithm>

#include "avatar/model/PersonPartView.h"
#include "base/Error.h"
#include "base/Text.h"
#include "core/data_structures/DictionaryWeakValues.h"
#include "core/debugging/Debugging.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/TextureAtlas.h"
#include "platform/picture/Canvas.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"

namespace avatar {

namespace avatarItemAtlas_cpp {

// Keyed by the full address, after load has completed a relative one, so that both forms of an
// address find the same atlas.
DictionaryWeakValues<std::string, AvatarItemAtlas> mp_url_atlas;

// The rows stand in the order of AvatarItemAtlas::File, whose values index them. Changing one
// order without the other would request or report the wrong file.
constexpr struct {
  const char *path, *stError;
} kFileRows[] = {{"/textures/png/atlas.png", "Couldn't load avatar texture "},
                 {"/textures/atlas.xml", "Couldn't load avatar atlas xml"},
                 {"/textures/coords.json", "Couldn't load avatar coords json"}};

// Every type not named here takes the skin colour, including "unknown".
Kavatarcolor colorOfType(std::string_view stType) {
  if (stType == "hair") return Kavatarcolor::Hair;
  if (stType == "eye") return Kavatarcolor::Eye;
  return stType == "eyebrow" ? Kavatarcolor::Eyebrow : Kavatarcolor::Skin;
}

}  // namespace avatarItemAtlas_cpp

bool HelperAvatarAtlases::fActive() {
  return Debugging::fUseAtlasAvatars;
}

bool HelperAvatarAtlases::fStainItems() {
  return Debugging::fStainAtlasAvatars;
}

// Takes ".../mglove1/left" to ".../mglove1", then to "mglove1", "mglove" and "glove". A last
// segment that doesn't start with m or f, or has nothing after that letter, gives kUnknownItem.
std::string HelperAvatarAtlases::deriveType(std::string_view url) {
  if (url.ends_with("/left") || url.ends_with("/right")) url = url.substr(0, url.rfind('/'));
  std::string_view name = url.substr(url.rfind('/') + 1);
  // For a name of digits alone the search finds nothing, and adding 1 to npos wraps to 0, so the
  // name becomes empty and ends as unknown.
  name = name.substr(0, name.find_last_not_of("0123456789") + 1);
  bool fLetters = std::ranges::all_of(name, fLetter);
  return std::string(fLetters && name.size() > 1 && (name[0] == 'm' || name[0] == 'f') ? name.substr(1) : kUnknownItem);
}

AvatarPartSprite::AvatarPartSprite(const AvatarPartTextures& textures, int isize)
    : m_kavatarcolor(textures.kavatarcolor) {
  auto add = [&](const AvatarPartTextures::Layer& layer) -> Ref<glaze::Image> {
    if (layer.fEmpty()) return nullptr;
    auto image = make<glaze::Image>(layer.rgtexture[isize]);
    // The rect was made by subtracting the frame's offset, so adding it gives back the position
    // from the JSON. With dx 10 and frame.x -2, rect.x is 12 and the image stands at 10.
    image->setPosition(layer.rect.x + layer.frame.x, layer.rect.y + layer.frame.y);
    addChild(image);
    return image;
  };
  // The tint goes in before the base, so that the base lies over it.
  m_imageTint = add(textures.mask);
  m_imageBase = add(textures.base);
  if (m_imageBase && HelperAvatarAtlases::fStainItems()) m_imageBase->setColor(0x60FF60);
}

void AvatarPartSprite::setSize(const AvatarPartTextures& textures, int isize) {
  if (m_imageTint) m_imageTint->setTexture(textures.mask.rgtexture[isize]);
  if (m_imageBase) m_imageBase->setTexture(textures.base.rgtexture[isize]);
}

void AvatarPartSprite::setColors(const PersonColors& colors) {
  // Keeps the low 24 bits, so that a colour of -1 becomes 0xFFFFFF before it is compared and set.
  uint32_t rgb = uint32_t(colors[m_kavatarcolor]) & 0xFFFFFF;
  if (m_imageTint && m_imageTint->color() != rgb) m_imageTint->setColor(rgb);
}

void AvatarItemAtlas::load(const std::string& urlItem, const Loaded& functionLoaded) {
  using avatarItemAtlas_cpp::mp_url_atlas;
  std::string url = urlItem.starts_with("http") ? urlItem : URLs::urlMain() + urlItem;
  // A failed atlas that is still referenced is found here too; its error is then reported again
  // without a new request.
  Ref<AvatarItemAtlas> atlas = mp_url_atlas.getValue(url);
  if (!atlas) {
    atlas = make<AvatarItemAtlas>(url);
    mp_url_atlas.setValue(url, atlas);
    Qloadmgr::addFile(url + "/item.xml", {atlas.get(), &AvatarItemAtlas::onDocument});
  }
  atlas->m_rgfunctionLoaded.push_back(functionLoaded);
  // While loading, the callback just waits for the finish that ends the load. Afterwards nothing
  // else would call it, so a finish is scheduled. Several requests in one frame schedule several,
  // of which the first serves all and the rest find an empty list.
  if (!atlas->m_fLoading) Delayer::nextFrame({atlas.get(), &AvatarItemAtlas::finish});
}

void AvatarItemAtlas::onDocument(const Asset& asset) {
  // The document's content isn't used here. It only has to exist before the atlas files are
  // requested.
  if (!asset) {
    m_stError = text("Cannot load ", m_url, "/item.xml");
    return finish();
  }
  for (File file : {kPicture, kDescription, kCoordinates})
    Qloadmgr::addFile(m_url + avatarItemAtlas_cpp::kFileRows[file].path, {this, &AvatarItemAtlas::onFile, file});
}

void AvatarItemAtlas::onFile(File file, const Asset& asset) {
  using avatarItemAtlas_cpp::kFileRows;
  m_rgasset[file] = asset;
  if (!asset) m_stError = text(kFileRows[file].stError, m_url, kFileRows[file].path);
  // The files may answer in any order, and a failed one counts too, so build runs exactly once,
  // after the third answer. If several fail, the last message stays.
  if (++m_cfileAnswered == kFiles) build();
}

void AvatarItemAtlas::build() {
  using avatarItemAtlas_cpp::kFileRows;
  if (m_stError.empty()) {
    try {
      m_picture = m_rgasset[kPicture];
      buildEntries(m_rgasset[kDescription], m_rgasset[kCoordinates]);
      // An atlas without a single usable part counts as failed, since fSuccess looks only at the
      // map.
      if (!fSuccess()) throw Error("No parts generated from ", m_url, kFileRows[kCoordinates].path);
    } catch (const Error& error) {
      m_stError = error.what();
    }
  }
  std::ranges::fill(m_rgasset, Asset());
  finish();
}

void AvatarItemAtlas::buildEntries(const platform::Xml& description, const platform::Json& coordinates) {
  // A picture 2048 pixels wide with a described width of 1024 gives 2 pixels per unit. Without a
  // described width the scale is 1.
  m_pixelsPerUnit = m_picture.width() / description.number("width", m_picture.width());
  // This page stays empty: it only serves to read where each texture lies, and is dropped afterwards.
  auto page = make<glaze::GpuTexture>(m_picture.width(), m_picture.height(), m_pixelsPerUnit);
  auto atlas = make<glaze::TextureAtlas>(page, description);

  auto layer = [&](const std::string& stName, Point at) -> AvatarPartTextures::Layer {
    glaze::Texture* texture = atlas->texture(stName);
    // A name that the description lacks gives an empty layer, which the later steps skip.
    if (!texture) return {};
    const Rect& frame = texture->frame();
    return {.rect = {at.x - frame.x, at.y - frame.y, texture->width(), texture->height()},
            .region = atlas->region(stName),
            .frame = frame,
            .fRotated = texture->map().uRight == 0};
  };
  for (const auto& [stName, json] : coordinates.entries()) {
    Point at{json["dx"].number(), json["dy"].number()};
    AvatarPartTextures textures;
    textures.base = layer(stName, at);
    if (json["masked"].flag()) {
      Point inset{json["mask-inset-left"].number(), json["mask-inset-top"].number()};
      textures.mask = layer(stName + "__mask", at + inset);
    }
    // A part with neither texture gets no entry, so that looking it up gives null.
    if (textures.base.fEmpty() && textures.mask.fEmpty()) continue;
    // The type comes from the item's address, so all parts of an item share one colour choice.
    textures.kavatarcolor = avatarItemAtlas_cpp::colorOfType(HelperAvatarAtlases::deriveType(m_url));
    textures.pivot = {json["pivot-dx"].number(), json["pivot-dy"].number()};
    // A matrix in another form is left out, not stored as a zero point.
    for (const auto& [stReg, value] : json["regs"].entries())
      if (auto point = parseMatrixPoint(value.text())) textures.regs[stReg] = *point;
    m_mp_stName_textures[stName] = std::move(textures);
  }
}

void AvatarItemAtlas::finish() {
  // The exchange comes first in the condition, so the flag is cleared on success too, and later
  // calls of finish don't repeat the warning.
  if (std::exchange(m_fLoading, false) && !fSuccess())
    Output::warn(this, "Atlas load failure for ", m_url, "  Error: ", m_stError);
  // The list is taken out before the calls, so a callback that requests this atlas again adds to a
  // fresh list and not to the one being walked.
  for (auto& functionLoaded : std::exchange(m_rgfunctionLoaded, {})) functionLoaded.callOnce(this);
}

std::optional<Point> AvatarItemAtlas::parseMatrixPoint(std::string_view st) {
  Point point;
  for (std::string_view stLead : {"(a=", ", b=", ", c=", ", d=", ", tx=", ", ty="}) {
    if (!st.starts_with(stLead)) return {};
    st.remove_prefix(stLead.size());
    std::string_view stNumber = st.substr(0, st.find_first_of(",)"));
    st.remove_prefix(stNumber.size());

    std::string_view digits = stNumber.substr(stNumber.starts_with('-'));
    std::size_t ichPoint = digits.find('.');
    auto fDigits = [](std::string_view part) { return !part.empty() && HelperString::isDigits(part); };
    // Digits must stand before the point and, if there is a point, after it: ".5" and "5." are
    // refused.
    if (!fDigits(digits.substr(0, ichPoint)) || (ichPoint != digits.npos && !fDigits(digits.substr(ichPoint + 1))))
      return {};
    // Each number pushes the previous one into x, so only the last two remain. With tx=12.5 and
    // ty=-3 the point is (1, 12.5) after tx, where 1 was d, and (12.5, -3) at the end.
    point = {point.y, HelperNumber::parse(stNumber)};
  }
  return st == ")" ? std::optional(point) : std::nullopt;
}

AvatarPartTextures* AvatarItemAtlas::getPartTexturesWithView(std::string_view stName, int view) {
  if (view < 1 || view > PersonPartView::kNumViews) {
    Output::warn(this, "iView must be between 1 and 6");
    return nullptr;
  }
  // The keys begin with the name of the view. The pointer leads into the map and is valid only as
  // long as the atlas lives.
  auto found = m_mp_stName_textures.find(text(PersonPartView::getNameForView(view), stName));
  return found == m_mp_stName_textures.end() ? nullptr : &found->second;
}

// Accepts a size until it would be stretched more than 1.5 times. At 2 pixels per unit in the
// picture, the half is taken up to 1.5 and the quarter up to 0.75.
int AvatarItemAtlas::isizeFor(double pixelsPerUnit) const {
  int isize = 0;
  while (isize + 1 < AvatarPartTextures::kSizes && pixelsPerUnit <= 1.5 * m_pixelsPerUnit / (2 << isize)) ++isize;
  return isize;
}

// Cuts anew even if that size exists; fCut tells a caller whether it is needed.
void AvatarItemAtlas::cut(AvatarPartTextures& textures, int isize) const {
  for (AvatarPartTextures::Layer* layer : {&textures.base, &textures.mask}) {
    if (!layer->fEmpty()) layer->rgtexture[isize] = textureOf(*layer, isize);
  }
}

platform::Picture AvatarItemAtlas::pictureOf(const AvatarPartTextures::Layer& layer) const {
  return m_picture.cropped(Matrix::scaling(m_pixelsPerUnit, m_pixelsPerUnit).apply(layer.region).moved(0.01, 0.01));
}

Ref<glaze::Texture> AvatarItemAtlas::textureOf(const AvatarPartTextures::Layer& layer, int isize) const {
  platform::Picture picture = pictureOf(layer);
  if (isize > 0) {
    // The picture is padded, so that its size can be divided by the step.
    int step = 1 << isize, width = (picture.width() + step - 1) / step, height = (picture.height() + step - 1) / step;
    picture = picture.cropped({0, 0, double(width * step), double(height * step)}).scaled(width, height);
  }
  // The scale shrinks with the picture, so sizes in units stay the same. At 2 pixels per unit,
  // those 26 pixels span 52 units, and the region's own width of 50.5 then leaves the padding out.
  Ref<glaze::GpuTexture> texture = glaze::GpuTexture::fromPicture(picture, m_pixelsPerUnit / (1 << isize));
  return make<glaze::SubTexture>(texture, Rect{0, 0, layer.region.width, layer.region.height}, layer.frame,
                                 layer.fRotated);
}

void AvatarItemAtlas::draw(platform::Canvas& canvas, const AvatarPartTextures& textures,
                           const PersonColors& colors) const {
  auto draw = [&](const AvatarPartTextures::Layer& layer, int32_t rgb) {
    if (layer.fEmpty()) return;
    Matrix toPart = Matrix::scaling(1 / m_pixelsPerUnit, 1 / m_pixelsPerUnit);
    // Turns a rotated picture upright: (x, y) goes to (y, height - x), so with a height of 40 the
    // corner (40, 0) lands on (0, 0).
    if (layer.fRotated) toPart = toPart.then({0, -1, 1, 0, 0, layer.rect.height});
    canvas.draw(pictureOf(layer), toPart.then(Matrix::translation(layer.rect.x, layer.rect.y)),
                {.colors = {(rgb >> 16 & 255) / 255.0, (rgb >> 8 & 255) / 255.0, (rgb & 255) / 255.0}});
  };
  draw(textures.mask, colors[textures.kavatarcolor]);
  // White multiplies each channel by 1 and leaves the base as it is.
  draw(textures.base, 0xFFFFFF);
}

}  // namespace avatar
