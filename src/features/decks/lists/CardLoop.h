#pragma once

#include <deque>

#include "features/decks/lists/LoopElements.h"
#include "platform/motion/Curve.h"
#include "ui/framework/Guide.h"

class CardsContainer;

// The carousel: a strip of cards or runes that comes to rest with one of them enlarged. However many there
// are, it has a dozen views, which it uses again while it moves.
//
//   <object use="GUI/CardGroup/Parts/Carousel" field="m_loop"/>
//
//   m_loop->Init([this](const std::string& id, bool equip) { return Place(id, equip); },
//                {this, [this](bool show) { m_details->Show(show); }});
//   m_loop->Fill(decks::ListCards(sort_, filter_), true, [this](const auto& id) { return Placed(id); });
//
// A guide drives it as its IUIWrapper.
class CardLoop : public Component, public IUIWrapper {
 public:
  using OnGUIClickEquip = LoopElement::OnGUIClickEquip;
  using OnGUISeeDetails = Callback<bool>;
  struct CardElementStruct {
    std::string id;
    bool isSelect = false, isAlive = true;
  };
  struct EquipStruct {
    std::string id;
    bool equip = false;
  };

  // Empties it. With a container, which it keeps, ids are places in that.
  void Init(OnGUIClickEquip ckCard, OnGUISeeDetails seeDet,
            std::shared_ptr<const CardsContainer> container = nullptr);
  // From the first entry on, unless they are the same as before.
  void Fill(std::vector<std::string> ids, bool isCard, const std::function<bool(const std::string&)>& marked);
  // For what comes by itself: however `fill` fills it, the entry in the middle stays there, or the nearest
  // one that is left.
  void InPlace(const std::function<void()>& fill);
  // The same as Fill, one by one.
  void Clear();
  void addCardElement(std::string id, bool isSelect, bool isAlive = true);
  void Recenter(bool isCard);

  const std::vector<CardElementStruct>& entries() const { return m_dictCardElementList; }
  LoopElement* SelectCardObj() const { return mCenteredObject; }  // null between two
  std::string centredId() const { return mCenteredObject ? mCenteredObject->id() : ""; }
  bool ShowDetails();  // of the centred one; false when the player or the tables do not know that

  void SetMark(const std::string& id, bool marked);  // the owner has placed or removed it by other means
  void SetUserCardAlive(std::string_view id, bool isAlive);
  void SetAllUserCardAlive(bool isAlive);
  void RefreshVisibleCardElements(std::string_view id = {});

  void MoveToPanel(int index);
  void MoveToPanelNow(int index);
  void Reposition() { MoveToPanel(0); }
  float GetPanelLocalOff(int index) const { return -m_f32CellWidth * static_cast<float>(index); }
  // These answer whether it sets off. Of the copies of a card or rune of the table it takes the least grown.
  bool MoveToUserCardRune(std::string_view id);
  bool MoveToCard(std::string_view cardId, bool bSelect);
  bool MoveToRune(std::string_view runeId, bool bSelect);
  bool MoveToLockCard();  // the first marked one

  // At the end of every movement, in this order.
  Callback<> onFinished;
  Callback<LoopElement*> OnSelectCardChange;
  Callback<> onDetailsClosed;  // of a card, which can be another one now

  void Pause() override;
  void Resume() override;
  bool IsPaused() const override { return !m_panel->enabled(); }
  void Control(const std::string& command) override;
  bool m_bActivateGuide = false;

  void Created() override;
  void LateFrame() override;
  void OnEquipElement(const EquipStruct& change);
  void OnClickCard(LoopElement* element);
  CALLS(CardLoop, OnEquipElement, OnClickCard)

  FIELD(ScrollPanel, m_panel);  // rests at 0 with the first entry in the middle
  FIELD(Template, m_objCardElement, m_objRuneElement);
  FIELD(Object, m_tranPosMiddle, m_tranPosRight);  // beside the panel: the middle, and where the next one is
  // With these, it reaches from its origin to that marker, whatever the screen.
  OPTIONAL_FIELD(Object, m_tranPosLoopRight);
  OPTIONAL_FIELD(UIPanel, m_cardsBGPanel, m_loopBGPanel);
  SETTING(float, m_fBGPanelWidthAdd, 0);
  SETTING(float, m_f32CellWidth, 136);
  SETTING(int, m_n32loopNum, 11);     // views
  SETTING(int, m_n32LeftHaveNum, 2);  // of them left of the middle, or one less
  SETTING(float, springStrength, 8);
  SETTING(float, m_fVelocityThreshold, 0.01f);  // the momentum at which a throw ends
  SETTING(float, m_f32AddY, 15);
  SETTING(Vec3, m_vecBaseScale, {0.5f, 0.5f, 1});
  SETTING(Vec3, m_vecToScale, {1, 1, 1});
  SETTING(Curve, m_cardScaleCurve, {});  // from nearness to the middle to how much it has grown

 private:
  struct View {
    Ref<LoopElement> element;
    int index;           // of its entry
    bool drawn = false;  // else it waits for its turn
  };

  int count() const { return static_cast<int>(m_dictCardElementList.size()); }
  float place() const { return -m_panel->object().position().x / m_f32CellWidth; }  // in entries
  void DropViews();
  void GiveViews(int first);
  void Stay(const std::vector<CardElementStruct>& before);
  int NearestLeft(const std::vector<CardElementStruct>& before, int index) const;
  void Assign(View& view);
  void Draw(View& view);
  void DrawNext();
  Task<> ShowCard(Ref<UICardElement> element);
  void Recycle();
  void ScaleElement();
  void FitContent();
  void ChangeLayout();
  void OnSpringFinished();
  void onCardLoopFinished();
  bool MoveToFirst(const std::function<bool(const CardElementStruct&)>& wanted);
  bool MoveToLeastGrown(bool bSelect, const std::function<std::optional<int>(const std::string&)>& levelOf);

  std::vector<CardElementStruct> m_dictCardElementList;
  std::deque<View> m_listElementTransform;  // from left to right
  Ref<LoopElement> mCenteredObject;
  OnGUIClickEquip m_OnGUIClickEquip;
  OnGUISeeDetails m_OnGUISeeDetails;
  std::shared_ptr<const CardsContainer> m_objCardsContainer;
  bool m_bIsCard = true, m_bEnableClick = true, m_bInMomentum = false, stays_ = false;
  int m_n32ClickElement = -1, m_n32WidthRecord = 0;
};
