/*
 * Declares a window that offers cards, the item that shows one offer, and a message box about one
 * card. EvilWaveMap shows the window when a block's next step is a recruitment and hands the block
 * to Init, again for a later block if the window is still open. An item does not recruit by
 * itself: a tap runs the callback it holds.
 */
#pragma once

#include "data/player/UserCardInfo.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/Mark.h"

// A card on offer, for tokens or as a support: "GUI/EvilWave/Parts/Offer".
class EvilWaveRecruitCardItem : public Component {
 public:
  void Init(const Json& offer, Callback<> recruit);
  void SupportSelectCard(const std::string& cardId, const std::string& skillNew, Callback<> select);
  // take_ has to be set before a tap can arrive here.
  void OnClickTake() { take_(); }
  void OnClickTip();
  CALLS(EvilWaveRecruitCardItem, OnClickTake, OnClickTip)

  FIELD(Texture, CardBgTexture);
  FIELD(Label, m_labName, ConsAmountLabel);
  MARK(m_mystical, RecruitButton, MysticalButton, RecruitedIconObj, SelectButton, CoinObj);

 private:
  void ShowCard(UserCardInfo card);
  UserCardInfo card_;  // none while it is a secret
  Callback<> take_;
};

// A step at which cards join the team for tokens.
class EvilWaveRecruitEvent : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/MapEvent/EvilWaveRecruitEvent";
  void Init(const Json& block);

  void OnLoad(Navigation& navigation) override {}
  void OnEscape() override { CloseWindow(); }
  Task<> OnClickRefresh();
  void OnClickLeave();
  void CloseWindow();
  void LoadAnew();
  CALLS(EvilWaveRecruitEvent, OnClickRefresh, OnClickLeave, CloseWindow, LoadAnew)

  FIELD(Label, TitleLabel, ResetCardPropNum, ResetCardTips);
  FIELD(Grid, ContentGrid);
  FIELD(Template, m_item);
  MARK(CanRefresh, Refreshed);

 private:
  // The offer comes by value, since a coroutine must own what it reads after a wait.
  Task<> Recruit(Json offer, int index);
  std::int64_t RerollCost() const;
  Json m_SectionData;
};

class EvilWaveRecruitSuccess : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/MapEvent/EvilWaveRecruitSuccess";
  void Init(const std::string& cardId);
  CALLS(EvilWaveRecruitSuccess)
  FIELD(Label, CardName);
};
