/*
 * Shows one content of some goods as a picture with its amount, marks and stars, and opens the
 * fitting details on a touch. Init first puts all parts back to a plain state, then goes by the
 * type: fixed amounts come from a table, while cards, runes, items and skins are looked up by
 * their id. It leaves content_ and skinData behind, which are all that OnClickItem goes by.
 */
#include "features/store/goods/UIStoreNewIcon.h"

#include "account/Edition.h"
#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkinDataBase.h"
#include "features/store/packs/StoreCard.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropDetailBox.h"
#include "ui/kit/items/PropGiftBagBox.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

using enum award::Type;

constexpr int kGiftBag = 200;  // a type of item

// An amount of something, which has one picture.
struct Amount {
  award::Type type;
  std::string_view sprite, picture = {}, atlas = {};
};
// A row has either a sprite, which goes to m_sprHeader with its atlas, or a picture, which goes to
// m_texPicture. Init tells them apart by the empty sprite, so a row with both would never show its
// picture.
constexpr Amount kAmounts[] = {
    {kCoins, "icon_coin_1"},
    {kDiamonds, "icon_dimond_2"},
    {kTickets, "icon_piece_1"},
    {kTrialCoins, {}, "UIAtlas/devilTrials/shilianzhizheng_60"},
    {kContractTickets, {}, "UIAtlas/strengthen/shangcheng_qiyuequan"},
    {kDragonGlass, {}, "UIAtlas/strengthen/Hero/longjin_icon"},
    {kInoriStones, "xingshi_xiaoicon", {}, "UIAtlas/Pray/Pray"},
};

}  // namespace

void UIStoreNewIcon::Init(const GoodsData::Content& content) {
  content_ = content;
  const auto& [type, amount, id, random] = content_;
  // Without this, an icon that is given new content would still open the skin that it held before.
  skinData = nullptr;
  // Hides the picture and sets the stars to 0. The branches below mostly switch things on, so an
  // id that isn't found leaves the icon without a picture.
  ShowPicture({});
  SetSkinRaity(0);
  m_sprHeader->Hide();
  m_fixedFrame->Show(!random);
  m_randomFrame->Show(random);
  m_monthCard->Show(type == "110");
  m_fragment->Hide();
  m_skinMark->Hide();
  m_labAmount->text = amount == "1" ? "" : amount;
  const bool head = type == kCard || type == kChips || type == kRune || type == kSkin;
  // Five of an item give a picture of 50 by 50, raised by 10 to make room for the number; a single
  // one gets 70 by 70 in the middle. Cards, fragments, runes and skins keep the large size with
  // any amount.
  const bool above = amount != "1" && !head;  // the amount, which stands on heads
  m_texPicture->object().SetPosition({0, above ? 10.f : 0.f, 0});
  m_texPicture->SetSize(above ? Vec2{50, 50} : Vec2{70, 70});

  for (const Amount& known : kAmounts) {
    if (type != known.type) continue;
    // Either return ends Init, since an amount has no id to look up.
    if (known.sprite.empty()) return ShowPicture(std::string(known.picture));
    m_sprHeader->atlas = std::string(known.atlas);
    m_sprHeader->sprite = std::string(known.sprite);
    return m_sprHeader->Show();
  }
  if (type == kCard || type == kChips) {
    const CardData* card = CardDataBase::Instance().GetCardForID(id);
    if (card) ShowPicture(Common::GetCardHeadPath(id), card->Star());
    // The mark of a fragment needs a card that is known; otherwise it would stand beside an empty
    // picture.
    m_fragment->Show(card && type == kChips);
  } else if (type == kRune) {
    if (const RuneData* rune = RuneDataBase::Instance().GetRuneForID(id))
      ShowPicture(Common::GetRuneImgPath(id), rune->Star());
  } else if (type == kItem) {
    m_texPicture->Show();
    Common::LoadPropImg(id, m_texPicture);
  } else if (type == kSkin) {
    ShowSkin();
  }
}

void UIStoreNewIcon::ShowPicture(std::string path, int stars) {
  m_texPicture->Show(!path.empty());
  ImgLoader::Show(m_texPicture, std::move(path));
  m_stars->setStarNum(stars, true);
}

// Of a skin the amount is no count, but its number among the card's skins.
void UIStoreNewIcon::ShowSkin() {
  // The key is the card's id with the number put behind it as text: id "12" and amount "3" look up
  // "123", while the picture's path ends in "-3".
  skinData = SkinDataBase::Instance().GetSkinForID(content_.id + content_.amount);
  if (!skinData) return;
  ShowPicture(Common::GetCardHeadPath(content_.id) + "-" + content_.amount);
  SetSkinRaity(skinData->SkinRaity());
  // Init has already written the number as if it were a count, so it is taken away again.
  m_labAmount->text = "";
  m_skinMark->Show();
}

void UIStoreNewIcon::SetSkinRaity(int rarity) {
  m_texRarity->Show(rarity >= 1);
  // Below 1 there is no picture to load, and hiding the texture is enough.
  if (rarity < 1) return;
  const std::string folder = Edition::Speaks("chs") ? "Localization/chs/textures/text/text_skin_rarity_"
                                                    : "Localization/en/textures/text/text_skin_rarity_";
  ImgLoader::Show(m_texRarity, folder + std::to_string(rarity));
}

void UIStoreNewIcon::OnClickItem() {
  const std::string &type = content_.type, &id = content_.id;
  if ((type == kCard || type == kChips) && CardDataBase::Instance().GetCardForID(id))
    store::TellOfCard({.id = id, .fragment = type == kChips});
  if (type == kRune && RuneDataBase::Instance().GetRuneForID(id)) CardRuneDetailsWindow::ShowBaseRune(id);
  if (type == kItem) TellOfItem();
  // Only ShowSkin sets skinData, so this needs no check of the type.
  if (skinData) CardRuneDetailsWindow::ShowSkinCard(*skinData);
}

// The click doesn't wait for this task. An item that isn't in the data opens nothing, and a gift
// bag gets a preview of its own in place of the detail box.
Task<> UIStoreNewIcon::TellOfItem() {
  const PropData* item = PropDataBase::Instance().GetPropDataForID(content_.id);
  if (!item) co_return;
  if (item->Type() == kGiftBag) co_return PropGiftBagBox::Preview(item->OriginalData());
  const auto box = co_await UISystem::OpenBox<PropDetailBox>();
  box->init(item->OriginalData());
}
