/*
 * Draws a dressed person as a body picture and two head pictures, and uploads them if asked.
 * captureBitmap starts a chain of delayed calls: waitUntilDressed polls until the parts are there,
 * capture sets a pose, and waitFrames counts down and then draws. finish reports the body picture
 * and disposes of the object. A person without head bounds, or one disposed of during the polling,
 * gives empty pictures.
 */
#include "avatar/views/Avatarcap.h"

#include <algorithm>

#include "avatar/person/Person.h"
#include "avatar/server/SreqCharacterThumbnail.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/PRandom.h"
#include "platform/picture/Canvas.h"
#include "platform/picture/Effects.h"
#include "platform/picture/PictureFile.h"

namespace avatar {

using platform::Picture;

// NaN asks for a random choice of -35, 0 or 35 degrees: a fraction of 0.9 gives 2, then 1, then
// 35.
Avatarcap::Avatarcap(Autocleaner* autocleaner, Person* person, bool fSendToServer, double radAngle)
    : CancellableForAutoclean(autocleaner),
      m_person(person),
      m_fSendToServer(fSendToServer),
      m_radAngle(std::isnan(radAngle) ? (int(randomFraction() * 3) - 1) * 35 * kPi / 180 : radAngle) {}

Avatarcap::~Avatarcap() = default;

void Avatarcap::onDispose() {
  // Dropped so that a capture disposed of early doesn't report any more.
  m_functionComplete = nullptr;
  CancellableForAutoclean::onDispose();
}

void Avatarcap::captureBitmap(const Complete& functionComplete) {
  m_functionComplete = functionComplete;
  waitUntilDressed();
}

void Avatarcap::waitUntilDressed() {
  if (fCancelled()) return;
  if (m_person->fDisposed()) return finish({});
  if (!m_person->fAddingItems && m_person->isAllPartsLoaded()) return capture();
  Delayer::call(dtickPoll(), {this, &Avatarcap::waitUntilDressed});
}

void Avatarcap::capture() {
  pose(m_person->animations().defaultName(), 0);
  waitFrames(4);
}

void Avatarcap::waitFrames(int cframe) {
  if (fCancelled()) return;
  if (cframe > 0) return void(Delayer::nextFrame({this, &Avatarcap::waitFrames, cframe - 1}));

  AvatarPictures pictures;
  if (std::optional<Rect> head = m_person->getHeadBounds()) {
    Rect whole = m_person->bounds();
    // A head as large as the whole person means a costume in one piece, which drawHead fits in
    // completely. Both are measured before the turn.
    bool fCostume = whole.width == head->width && whole.height == head->height;
    m_person->rotateTo(m_radAngle, 0);
    m_person->update();
    pictures.body = drawBody(*head);
    // The body is sent first and doesn't ask for a new version; the two heads after it do.
    send("body.png", pictures.body, false, true);
    pose("static", 0);
    send("head.png", drawHead(kWidthHead, kHeightHead, fCostume), true, false);
    send("head2.png", drawHead(4 * kWidthHead, 4 * kHeightHead, fCostume), true, false);
  }
  m_person->forceEyesOpen(false);
  finish(pictures);
}

void Avatarcap::finish(const AvatarPictures& pictures) {
  // Keeps the object alive until dispose has run, even if the callback lets go of the last other
  // reference.
  Ref<Avatarcap> alive = this;
  m_functionComplete.callOnce(pictures);
  dispose();
}

void Avatarcap::pose(const std::string& stAnimation, double radAngle) {
  m_person->startAnimation(stAnimation, false, false, true);
  m_person->setCameraAngle(radAngle);
  m_person->forceEyesOpen(true);
  m_person->update();
}

Picture Avatarcap::draw(const Rect& area, double scale, double width, double height) const {
  constexpr double kMostPixels = 4096;
  // Written as a negation so that NaN is refused too.
  if (!(width >= 1 && height >= 1 && width <= kMostPixels && height <= kMostPixels)) return {};
  platform::Canvas canvas{int(width), int(height)};
  canvas.transform({scale, 0, 0, scale, -area.x * scale, -area.y * scale});
  m_person->draw(canvas);
  Picture picture = canvas.finish();
  if (auto color = m_person->look().colorGlow) applyEffect(picture, platform::Effect::glow(*color, 1.5, 16 * scale));
  return picture;
}

// Draws the body so that the point between the feet lies in the middle of the picture's width.
Picture Avatarcap::drawBody(const Rect& head) const {
  constexpr double kScale = kBodyScaleDefault, kRoomForGlow = 20 * kScale;
  Rect area = m_person->bounds();
  if (m_person->look().colorGlow)
    area = {area.x - kRoomForGlow, area.y - kRoomForGlow, area.width + 2 * kRoomForGlow, area.height + kRoomForGlow};
  Point base = m_person->basePoint();
  // With an area from 10 to 60 and the base at 30, half is 30 and the area becomes 0 to 60.
  double half = std::max(base.x - area.x, area.right() - base.x);
  area = {base.x - half, area.y, 2 * half, area.height};

  Picture whole = draw(area, kScale, std::ceil(area.width * kScale), std::ceil(area.height * kScale));
  Rect drawn = whole.visibleBounds();
  if (drawn.fEmpty()) return {};
  // Cutting the smaller margin from both sides keeps the middle in place: if 12 to 55 of 60
  // columns are drawn, 5 go on each side and 50 remain.
  double margin = std::min(drawn.x, whole.width() - drawn.right());
  Picture body = whole.cropped({margin, drawn.y, whole.width() - 2 * margin, drawn.height});

  // Two numbers are hidden in the first column of pixels, for whoever places the picture: the row at which the head
  // begins, and the number of rows below the feet.
  auto write = [&](int y, double rows) {
    // Halved to fit into seven bits of the top byte, so 90 and 91 are both stored as 45. Numbers
    // from 0 to 255 fit.
    body.setPixel(0, y, (uint32_t(HelperNumber::wrapToInt(rows)) >> 1 & 127) << 24 | 0x7F7F7F);
  };
  write(0, std::max(0.0, (head.y - area.y) * kScale - drawn.y));
  write(1, std::max(0.0, (area.bottom() - base.y) * kScale));
  return body;
}

Picture Avatarcap::drawHead(int width, int height, bool fCostume) const {
  constexpr double kMargin = 5;
  Rect head = m_person->getHeadBounds().value_or(Rect());
  if (head.fEmpty()) return {};
  double scale = fCostume ? std::min(width / head.width, height / head.height) : (width - 2 * kMargin) / head.width;
  // Puts the centre of a head 5 pixels above the middle, at row 135 of 280, and that of a costume
  // right in the middle.
  Point corner = head.center() - Point{width / 2.0, height / 2.0 - (fCostume ? 0 : kMargin)} * (1 / scale);
  return draw({corner.x, corner.y}, scale, width, height);
}

// A figure with missing items isn't uploaded, but its body picture still goes to the callback.
void Avatarcap::send(std::string_view stFile, const Picture& picture, bool fUpdateVersion, bool fMasterImage) const {
  if (m_fSendToServer && !picture.fEmpty() && !m_person->fMissingItems)
    SreqCharacterThumbnail(stFile, platform::writePng(picture), fUpdateVersion, fMasterImage).send();
}

}  // namespace avatar
