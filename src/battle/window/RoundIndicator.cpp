/*
 * Announces a round in one of two ways, depending on whether m_noticeAnim is there. Without it,
 * Switch sets the target side and Frame rolls the two icons along their circle until they arrive.
 * With it, ShowNoticeInConsole starts two effects and, a moment later, a film that Frame moves on
 * picture by picture. The flags rolling and m_bPlayAnim tell Frame what is under way, and each is
 * cleared when its movement ends.
 */
#include "battle/window/RoundIndicator.h"

#include <cmath>
#include <numbers>

#include "platform/system/Time.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/effects/Effect.h"

namespace {

constexpr double kSecondsAPicture = 0.02;
constexpr int kSheetSide = 8;

// Puts an icon on a circle, so many half turns from its lowest point.
void Place(Object& icon, float radius, float halfTurns) {
  // With 0 the icon is at (0, -radius), with 0.5 at (radius, 0) and with 1 at (0, radius).
  const float angle = halfTurns * std::numbers::pi_v<float>;
  icon.SetPosition({radius * std::sin(angle), -radius * std::cos(angle), 0});
}

}  // namespace

void RoundIndicator::Init() {
  // The radius is measured once, from where the sun stands at that time. Switch calls this too, in
  // case it comes before Started.
  if (std::exchange(inited, true)) return;
  const Vec3 sun = m_pobjSpriteSun->position();
  m_fRadius = std::hypot(sun.x, sun.y, sun.z);
}

void RoundIndicator::Switch(bool controlSide, int round) {
  if (m_noticeAnim) return ShowNoticeInConsole(controlSide ? "me" : "opp", round);
  Init();
  m_pobjLabelRound->text = round;
  TargetControlSide = controlSide;
  rolling = true;
}

void RoundIndicator::Frame() {
  if (rolling) Roll();
  if (!m_bPlayAnim) return;
  // A slow frame is caught up with: 0.05 seconds behind shows two pictures and carries 0.01 over.
  for (unshown_ += Time::Delta(); m_bPlayAnim && unshown_ >= kSecondsAPicture; unshown_ -= kSecondsAPicture)
    ShowNextNoticePicture();
}

void RoundIndicator::Roll() {
  const float step = m_fRollingSpeed * static_cast<float>(Time::Delta());
  // The clamp lands exactly on 0 or 1, which is what lets the comparison below end the roll. At a
  // speed of 3 the whole way takes a third of a second.
  position = std::clamp(position + (TargetControlSide ? -step : step), 0.f, 1.f);
  rolling = position != (TargetControlSide ? 0 : 1);
  Place(*m_pobjSpriteSun, m_fRadius, position);
  Place(*m_pobjSpriteMoon, m_fRadius, 1 - position);
}

// The console

void RoundIndicator::ShowNoticeInConsole(const std::string& id, int round, Callback<> onFinished) {
  const std::string word = id == "start" ? "play" : id;
  ImgLoader::Show(m_noticeAnim, "Console/effects/SequenceFrame/FightNotice_" + word);
  Effect::CreateConsoleEffect("Particles/EF/005_zhandoufenjiexian_dian_" + word, &object(),
                              [](Effect* sparks) {
                                if (sparks) sparks->object().SetPosition({0, 0, -150});
                              });
  Effect::CreateConsoleEffect("Particles/EF/005_zhandoufenjiexian_" + id, &object(),
                              {this, [this, onFinished](Effect* line) {
                                 m_objEffect = line ? &line->object() : nullptr;
                                 if (line) line->object().SetPosition({-70, -3, -10});
                                 // Counted from the moment this effect is reported, even if there
                                 // is none.
                                 After(2, [onFinished] { onFinished(); });
                               }});
  After(0.2, [this, round] {
    m_noticeAnim->Show();
    // ShowNextNoticePicture counts up before it shows, so the film begins with picture 0.
    m_nCurFrame = -1;
    unshown_ = 0;
    m_bPlayAnim = true;
    m_pobjLabelRound->text = round;
  });
}

void RoundIndicator::ShowNextNoticePicture() {
  if (++m_nCurFrame >= m_nTotalFrame) {
    m_bPlayAnim = false;
    return m_noticeAnim->Hide();
  }
  const Rect before = m_noticeAnim->window;
  const int column = m_nCurFrame % kSheetSide, row = m_nCurFrame / kSheetSide;
  // Picture 10 is in column 2 and row 1, which gives x 0.25 and y 0.875. Only the window's corner
  // moves; its size is kept.
  const float x = static_cast<float>(column) / kSheetSide, y = 1 - static_cast<float>(row) / kSheetSide;
  m_noticeAnim->window = Rect{x, y, x + before.width(), y + before.height()};
}

void RoundIndicator::DestroyNotice() {
  if (m_noticeAnim && m_noticeAnim->enabled()) Tween::Alpha(m_noticeAnim, 0, 0.1);
  if (m_objEffect) m_objEffect->Destroy();
}
