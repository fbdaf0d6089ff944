#pragma once

#include "features/gacha/pray/Pool.h"
#include "features/gacha/results/PrayResultList.h"
#include "platform/motion/Clips.h"
#include "platform/sound/Sound.h"
#include "ui/framework/UIWindow.h"

// A light in the colour of a result's rarity, which flies from the chest to the result's place.
class PrayTrack : public Component {
 public:
  void Play(std::int64_t rarity, Vec3 to);
  CALLS(PrayTrack)

  FIELDS(Widget, m_tinted);
  FIELD(Object, m_glow);  // of the three rarest
};

// A prayer: it is paid for, the player holds the chest until it opens, and the results fly out of it.
class PrayDrawCard : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/PrayDrawCard";

  void Init(std::string poolType, gacha::Draw draw, bool skipAnimation);
  void OnLoad(Navigation& navigation) override;

  void OnPressDrawCard();
  void OnReleaseDrawCard();
  void OnAnimEvent(const Cue& cue);
  void OnAudioEvent(const Cue& cue);
  Task<> OnClickReceive();
  Task<> OnClickContinueDrawCard();
  CALLS(PrayDrawCard, OnAnimEvent, OnAudioEvent, OnClickReceive, OnClickContinueDrawCard)

  FIELD(PrayResultList, m_results);
  FIELD(Clips, m_scene, m_chest);
  FIELD(SoundSource, m_audio);
  FIELD(Object, m_animation, m_background, m_tracks);
  FIELD(Object, m_pobjContinueBtn);  // where the chest is held
  FIELD(Template, TrackPrefeb);
  FIELD(Object, m_receive, m_continue);
  FIELDS(Object, m_texTips);  // before the press, and during it
  FIELD(Texture, m_texPrice);
  FIELD(PriceLabel, m_labPrice);

 private:
  Task<> Draw();
  Task<> ShowContinuePrice();
  void ResetScene();
  void OpenChest();
  void Grow(PrayResultItem& cell);
  void PresentRarest();
  void ShowResult();
  void PrayMusic(const std::string& name, bool loop = false);
  std::optional<std::size_t> OnTrack(int track) const;  // which result

  std::string drawType_;
  gacha::Draw draw_ = gacha::Draw::Once;
  bool skipAnimation_ = false, isTen_ = false;
  bool priced_ = false;  // the next ten, which nobody buys at a price that was not shown
};

// Tells the scene when its chest is pressed and let go.
class PrayChestArea : public TouchArea {
 public:
  void OnPress(bool down);
  CALLS(PrayChestArea, OnPress)
};
