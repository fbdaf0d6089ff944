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

namespace {

constexpr int kGiftBag = 200;  // a type of item

// What always looks the same.
struct Amount {
  std::string_view type, sprite, picture = {}, atlas = {};
};
constexpr Amount kAmounts[] = {
    {"1", "icon_coin_1"},
    {"2", "icon_dimond_2"},
    {"3", "icon_piece_1"},
    {"11", {}, "UIAtlas/devilTrials/shilianzhizheng_60"},
    {"12", {}, "UIAtlas/strengthen/shangcheng_qiyuequan"},
    {"13", {}, "UIAtlas/strengthen/Hero/longjin_icon"},
    {"88", "xingshi_xiaoicon", {}, "UIAtlas/Pray/Pray"},
};

}  // namespace

void UIStoreNewIcon::Init(const GoodsData::Content& content) {
  content_ = content;
  const auto& [type, amount, id, random] = content_;
  skinData = nullptr;
  ShowPicture({});
  SetSkinRaity(0);
  m_sprHeader->Hide();
  m_fixedFrame->Show(!random);
  m_randomFrame->Show(random);
  m_monthCard->Show(type == "110");
  m_fragment->Hide();
  m_skinMark->Hide();
  m_labAmount->text = amount == "1" ? "" : amount;

  for (const Amount& known : kAmounts) {
    if (known.type != type) continue;
    if (known.sprite.empty()) return ShowPicture(std::string(known.picture));
    m_sprHeader->atlas = std::string(known.atlas);
    m_sprHeader->sprite = std::string(known.sprite);
    return m_sprHeader->Show();
  }
  if (type == "4" || type == "7") {
    const CardData* card = CardDataBase::Instance().GetCardForID(id);
    if (card) ShowPicture(Common::GetCardHeadPath(id), card->Star());
    m_fragment->Show(card && type == "7");
  } else if (type == "5") {
    if (const RuneData* rune = RuneDataBase::Instance().GetRuneForID(id))
      ShowPicture(Common::GetRuneImgPath(id), rune->Star());
  } else if (type == "10") {
    m_texPicture->Show();
    Common::LoadPropImg(id, m_texPicture);
  } else if (type == "89") {
    ShowSkin();
  }
}

void UIStoreNewIcon::ShowPicture(std::string path, int stars) {
  m_texPicture->Show(!path.empty());
  ImgLoader::Show(m_texPicture, std::move(path));
  m_stars->setStarNum(stars, true);
}

// A skin's amount is its number.
void UIStoreNewIcon::ShowSkin() {
  skinData = SkinDataBase::Instance().GetSkinForID(content_.id + content_.amount);
  if (!skinData) return;
  ShowPicture(Common::GetCardHeadPath(content_.id) + "-" + content_.amount);
  SetSkinRaity(skinData->SkinRaity());
  m_labAmount->text = "";
  m_skinMark->Show();
}

void UIStoreNewIcon::SetSkinRaity(int rarity) {
  m_texRarity->Show(rarity >= 1);
  if (rarity < 1) return;
  const std::string folder = Edition::Speaks("chs") ? "Localization/chs/textures/text/text_skin_rarity_"
                                                    : "Localization/en/textures/text/text_skin_rarity_";
  ImgLoader::Show(m_texRarity, folder + std::to_string(rarity));
}

void UIStoreNewIcon::OnClickItem() {
  const std::string &type = content_.type, &id = content_.id;
  if ((type == "4" || type == "7") && CardDataBase::Instance().GetCardForID(id))
    store::TellOfCard({.id = id, .fragment = type == "7"});
  if (type == "5" && RuneDataBase::Instance().GetRuneForID(id)) CardRuneDetailsWindow::ShowBaseRune(id);
  if (type == "10") TellOfItem();
  if (skinData) CardRuneDetailsWindow::ShowSkinCard(*skinData);
}

Task<> UIStoreNewIcon::TellOfItem() {
  const PropData* item = PropDataBase::Instance().GetPropDataForID(content_.id);
  if (!item) co_return;
  if (item->Type() == kGiftBag) co_return PropGiftBagBox::Preview(item->OriginalData());
  const auto box = co_await UISystem::OpenBox<PropDetailBox>();
  box->init(item->OriginalData());
}
