#pragma once

#include "avatar/parts/PersonPart.h"

namespace avatar {

// The head and its features, which are posed as one part. For each view, the head's art has named points for the
// features, which are mirrored or narrowed to suit the view. Eyes and brows are drawn twice.
class PersonFace : public PersonPart {
 public:
  struct Piece {
    PersonPart* part;
    Matrix matrix;  // from the piece to the face
  };

  PersonFace();

  // Sets the head and its features. Without a head the face shows nothing.
  void setParts(PersonPart* head, std::vector<Ref<PersonPart>> rgfeature);
  PersonPart* getHeadPart() const { return m_head; }
  // Adjusts the features. Offsets of eyes and brows go outwards. The brows move with the eyes, but keep their size.
  void setFeatureScale(PartDescription::Feature type, double scale);
  void setFeatureOffset(PartDescription::Feature type, Point offset);
  // The head, and then its features in z-order, the lowest first.
  const std::vector<Piece>& pieces() const { return m_rgpiece; }

  int setView(double angle) override;
  Point getPivot() const override { return m_head ? m_head->getPivot() : Point(); }

  // Called in every frame. Returns true when the eyes have moved.
  bool blink(int32_t curtime);
  void forceEyesOpen(bool state);

 protected:
  ~PersonFace() override;
  void onDispose() override;

 private:
  void layOut();
  void place(PersonPart& feature, int row);

  Ref<PersonPart> m_head;
  std::vector<Ref<PersonPart>> m_rgfeature;
  std::vector<Piece> m_rgpiece;
  struct Adjustment {
    double scale = 1;
    Point offset;
  };
  std::array<Adjustment, PartDescription::kTypeGoatee + 1> m_rgadjustment;  // indexed by the feature's type
  bool m_fNewFace = false;

  const Ref<Animation3D> m_blinkAnimation;
  int m_frameBlink = 0;
};

}  // namespace avatar
