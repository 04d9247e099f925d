#include "avatar/parts/PersonFace.h"

#include <algorithm>

#include "avatar/animation/Animation3D.h"
#include "core/helpers/HelperString.h"
#include "platform/formats/Xml.h"

namespace avatar {

namespace personFace_cpp {

constexpr std::string_view kBlink = R"(
  <Model><Frames category="none" anim="loop" holdframe="8" holdtime="500-6000" framerate="10-30">
    <Object name="eyes_blink">
      <Frame time="0" frame="1"/><Frame time="1" frame="2"/><Frame time="2" frame="3"/><Frame time="3" frame="4"/>
      <Frame time="6" frame="3"/><Frame time="7" frame="2"/><Frame time="8" frame="1"/>
    </Object>
  </Frames></Model>)";
// How open the eyes are at each time of a blink, for eyes that have no frames and are squeezed instead.
constexpr double kOpen[] = {1, 0.7, 0.4, 0.12, 0.12, 0.12, 0.4, 0.7, 1};

// The names of the points on the head, by view and row: two brows, two eyes, the nose and the mouth. Further rows are
// placed by their pivots.
constexpr int kRows = 6;
constexpr std::string_view kRegistrations[][kRows] = {
    {},
    {"", "left_reg2", "", "left_reg2", "left_reg5", "left_reg6"},
    {"left34_reg1", "left34_reg2", "left34_reg1", "left34_reg2", "left34_reg5", "left34_reg6"},
    {"front_reg1", "front_reg2", "front_reg1", "front_reg2", "front_reg5", "front_reg6"},
    {"right34_reg1", "right34_reg2", "right34_reg1", "right34_reg2", "right34_reg5", "right34_reg6"},
    {"right_reg1", "", "right_reg1", "", "right_reg5", "right_reg6"},
    {},
};
// How far brows and eyes are narrowed in each view, for classic faces and for those of the second generation.
constexpr double kScalesX[2][7][4] = {
    {{}, {1, 0.5, 1, 0.5}, {-0.6, 1, -0.6, 1}, {-1, 1, -1, 1}, {-1, 0.6, -1, 0.6}, {-0.5, 1, -0.5, 1}, {1, 1, 1, 1}},
    {{}, {1, 0.7, 1, 0.42}, {-0.7, 1, -0.6, 1}, {-1, 1, -1, 1}, {-1, 0.7, -1, 0.6}, {-0.7, 1, -0.42, 1}, {1, 1, 1, 1}},
};
constexpr double kBrowOffset[2] = {-12, -4.6};
constexpr double kFaceAngleTangent = 0.2125565616700221;  // of 12 degrees
// The point across a nose's or a mouth's art, as a share of its width, that is placed on the head, by view.
constexpr double kAnchors[] = {0, 0, 0.25, 0.5, 0.75, 1, 0.5};
// The order in which features are drawn, by their type.
constexpr int kDisplayOrder[] = {4, 0, 5, 0, 3, 0, 5, 2, 1};

PartDescription describeFace() {
  PartDescription description;
  description.url = "face";
  description.marker = Marker::Head;
  description.layers.fill(50);
  // The face belongs to the group of the head, whatever the head's own layer is.
  description.group = nameOf(Marker::Head);
  return description;
}

}  // namespace personFace_cpp

PersonFace::PersonFace()
    : PersonPart(personFace_cpp::describeFace()), m_blinkAnimation(make<Animation3D>("blink", false)) {
  static const platform::Xml xmlBlink = platform::Xml::parse(personFace_cpp::kBlink);
  m_blinkAnimation->loadBytes(xmlBlink);
  m_blinkAnimation->start();
}

PersonFace::~PersonFace() = default;

void PersonFace::onDispose() {
  m_blinkAnimation->dispose();
  setParts(nullptr, {});
}

void PersonFace::setParts(PersonPart* head, std::vector<Ref<PersonPart>> rgfeature) {
  m_head = head;
  m_rgfeature = std::move(rgfeature);
  if (head) m_description.layers = head->description().layers;
  if (!m_rgfeature.empty()) {
    const std::string& url = m_rgfeature.back()->getUrl();
    m_fNewFace = HelperString::contains(url, "wt-avatars/") || HelperString::contains(url, "zv/avatars/");
  }
  std::ranges::stable_sort(m_rgfeature, {}, [](const Ref<PersonPart>& feature) {
    return personFace_cpp::kDisplayOrder[feature->description().feature];
  });
  layOut();
}

void PersonFace::setFeatureScale(PartDescription::Feature type, double scale) {
  m_rgadjustment[type].scale = scaleOrOne(scale);
  layOut();
}

void PersonFace::setFeatureOffset(PartDescription::Feature type, Point offset) {
  m_rgadjustment[type].offset = offset;
  if (type == PartDescription::kTypeEye) m_rgadjustment[PartDescription::kTypeEyebrow].offset = offset;
  layOut();
}

int PersonFace::setView(double angle) {
  if (m_head && m_head->setView(angle) != m_view) layOut();
  return m_view;
}

void PersonFace::layOut() {
  m_rgpiece.clear();
  m_view = m_head ? m_head->getView() : 0;
  if (!m_head || !m_head->viewArt()) return;
  m_rgpiece.push_back({m_head, {}});
  for (PersonPart* feature : m_rgfeature) {
    feature->setView(PersonPartView::getAngleForView(m_view));
    if (!feature->viewArt()) continue;
    m_blinkAnimation->renderFrame(*feature);
    int type = feature->description().feature;
    place(*feature, type);
    if (type <= PartDescription::kTypeEye) place(*feature, type + 1);
  }
}

void PersonFace::place(PersonPart& feature, int row) {
  using namespace personFace_cpp;
  bool fPaired = row < PartDescription::kTypeNose, fEye = fPaired && row >= PartDescription::kTypeEye;
  std::optional<Point> at;
  if (row < kRows && !kRegistrations[m_view][row].empty()) at = m_head->registration(kRegistrations[m_view][row]);

  auto [scale, offset] = m_rgadjustment[feature.description().feature];
  Point stretch{scale, scale}, anchor;
  if (fPaired) {
    if (!at) return;
    stretch.x *= kScalesX[m_fNewFace][m_view][row];
    if (stretch.x < 0) offset.x = -offset.x;
    if (!fEye) offset.y += kBrowOffset[m_fNewFace];
    if (fEye && !feature.animationMarker.empty() && feature.totalFrames() == 1) stretch.y *= kOpen[m_frameBlink];
  } else {
    Rect bounds = feature.bounds();
    anchor = {bounds.x + bounds.width * kAnchors[feature.viewArt()], bounds.center().y};
    if (!at) at = m_head->getPivot() - feature.getPivot() + anchor;
    // In a side view the face recedes towards the chin.
    if (row < kRows && m_view == PersonPartView::kViewLeft) offset.x += offset.y * kFaceAngleTangent;
    if (row < kRows && m_view == PersonPartView::kViewRight) offset.x -= offset.y * kFaceAngleTangent;
  }
  Matrix matrix =
      Matrix::translation(-anchor.x, -anchor.y).then({stretch.x, 0, 0, stretch.y, at->x + offset.x, at->y + offset.y});
  if (!fPaired && feature.description().fHeadMask) {
    feature.headMask = m_head;
    feature.fromHead = matrix.inverse();
  }
  m_rgpiece.push_back({&feature, matrix});
}

bool PersonFace::blink(int32_t curtime) {
  m_blinkAnimation->update(curtime);
  int frame = std::clamp(m_blinkAnimation->getCurrentFrame(), 0, int(std::size(personFace_cpp::kOpen)) - 1);
  if (std::exchange(m_frameBlink, frame) == frame) return false;
  layOut();
  return true;
}

void PersonFace::forceEyesOpen(bool state) {
  if (state) {
    m_blinkAnimation->gotoAndHold(0);
  } else {
    m_blinkAnimation->stop(true);
    m_blinkAnimation->start();
  }
  m_frameBlink = 0;
  layOut();
}

}  // namespace avatar
