#pragma once

#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/cards/CardSkinManager.h"
#include "ui/kit/text/StringIDLabel.h"

class CardData;
class CardObject;
class RuneData;
class RuneObject;
class SkinData;

// How a card or rune is shown there, and what may be done with it.
struct CardRuneDetailsOptions {
  // Unlock and Lock are one button, which the box adds by itself for a card of the player's own. Hide leaves
  // no room for it.
  enum class ButtonType { None, Unlock, Lock, Equip, Unequip, ConfigureDeck, ConfigureSkill, Hide };
  ButtonType btnUp = ButtonType::None, btnDown = ButtonType::None;

  int level = 0;                         // 0: the player's card's
  std::string spellUltima, spellBase;    // ids joined by "_"; empty: the card's
  int superWash = 0, superWashHigh = 0;  // how often its skill was washed; 0: the card's
  int seasonSpecific = 0;                // whose skills count; 0: the global one
  bool spellDescSpecialMode = false;     // and no others: for battles
  bool ShowCardFormSkinAward = false;    // shows the skin below, to look at
  int curShowSkinId = 0;
  bool fromBaseCard = false;  // the player's card is made up, as from a link in the chat
  bool canStrengthen = true;  // not over a box whose closing has consequences: it closes all
};

// The box that tells all about a card or a rune. There is one at a time:
//
//   CardRuneDetailsWindow::ShowBaseCard(card);
//
//   auto box = co_await CardRuneDetailsWindow::ShowUserCard(id, {.btnUp = ButtonType::Unequip});
//   box->onClosed = {this, &Deck::OnCardButton};  // what was pressed; not called when it was just closed
class CardRuneDetailsWindow : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/CardRuneInfo/CardRuneDetailsWindowPrefab";
  using Options = CardRuneDetailsOptions;
  using ButtonType = Options::ButtonType;
  using Opened = Task<Ref<CardRuneDetailsWindow>>;

  // What does not exist is shown as a card or rune on its face.
  static Opened ShowBaseCard(const CardData* card, Options options = {});
  static Opened ShowBaseCard(std::string_view cardId, Options options = {});
  static Opened ShowSkinCard(const SkinData& skin);
  static Opened ShowUserCard(const UserCardInfo& card, Options options = {});
  static Opened ShowUserCard(std::string_view userCardId, Options options = {});
  static Opened ShowBaseRune(const RuneData* rune, Options options = {});
  static Opened ShowBaseRune(std::string_view runeId, Options options = {});
  static Opened ShowUserRune(const UserRuneInfo& rune, Options options = {});
  static Opened ShowUserRune(std::string_view userRuneId, Options options = {});

  static inline Ref<CardRuneDetailsWindow> current;
  Callback<ButtonType> onClosed;
  std::string baseId() const;  // of the card or rune in its table
  bool isFragment() const;
  void SetFragment(bool fragment);
  void ShowActSubscript();                     // it belongs to an event
  void RefreshBaseCard(const CardData* card);  // another one, in the same box

  struct Shown {
    const CardData* baseCard = nullptr;
    UserCardInfo userCard;  // none for a card of the table
    const RuneData* baseRune = nullptr;
    UserRuneInfo userRune;
    bool isRune = false;
  };
  Shown shown;
  Options Opt;

  void OnLinkClicked(const std::string& linkText);
  void OnClickButton(int type);
  void OnClickClose();
  void ShowBigCard();       // over the whole screen,
  void ShowBigCardImage();  // then its picture alone, then no more
  void RefreshCardSkin(int skinId);
  void OnClickBtnSeasonCardSkill();
  void OnClickStrengthenBtn();
  void OnClickBtnLeftDetail();  // through the levels of awakening
  void OnClickBtnRightDetail();

  void OnLoad(Navigation& navigation) override;
  void Destroy(Callback<> onFinished) override;
  CALLS(CardRuneDetailsWindow, OnLinkClicked, OnClickButton, OnClickClose, ShowBigCard, ShowBigCardImage,
        RefreshCardSkin, OnClickBtnSeasonCardSkill, OnClickStrengthenBtn, OnClickBtnLeftDetail,
        OnClickBtnRightDetail)

  FIELD(Object, obj_cardruneObjectParent);
  FIELD(Object, obj_cardBigParent, m_cardBigPlace);  // the enlarged card's layer
  FIELD(Label, label_name, label_level, label_race);
  FIELD(StringIDLabel, label_static_race, label_superscript);
  FIELD(Texture, texture_sp, texture_camp);  // its soul mark, its camp's grace
  FIELD(Object, obj_superscript);            // how many of it a deck may hold
  FIELD(ScrollPanel, panel_skills);
  FIELD(Object, m_skillRows);
  FIELD(Template, m_skillRow);
  FIELD(Grid, obj_buttonGrid);
  FIELDS(Button, obj_buttons);  // from Unlock on
  FIELD(Object, btn_seasonCardSkill, strengthenBtn);
  FIELD(Object, btn_LeftDetail, btn_RightDetail);
  FIELD(Object, m_awakening);
  FIELD(Texture, tex_JuexingLevel);
  FIELD(Label, label_JuexingLevel);
  FIELD(CardSkinManager, cardSkinManager);

 private:
  static Opened Open(Shown shown, Options options);
  static UserCardInfo OwnedCard(std::string_view userCardId);  // as a deck has it, or the collection
  void Refresh();
  void RefreshButtons();
  Task<> SwitchLock();
  void HideBigCard();
  void ShowImageOnly(bool alone);

  // What it tells; CardRuneDetailsContent.cpp.
  void refreshCard();
  void refreshRune();
  void ShowNothing();
  void ShowCardViews(int level);
  void ShowMarks();
  void ShowTexts(std::string_view name, int level, std::string_view raceCaption, std::string_view race);
  void refreshAwakenLevelShow();
  void StepAwakening(int step);
  void ShowCardSkills(int level);
  void SetCardSkin();

  Ref<CardObject> cardObj, cardBigObj;
  Ref<RuneObject> runeObj;
  int cardAwakenLevel = -1;  // that is looked at; below 0 until a card has told its own
  Json cardAwakenData;
  std::string ExtraSkills;  // of the season
  bool showImageOnly = false;
};
