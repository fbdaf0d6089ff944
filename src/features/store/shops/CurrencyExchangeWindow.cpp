/*
 * Shows the exchange on offer and carries it out. Loading starts the entrance animation and the
 * request for the offer side by side. The answer fills three numbers, which the labels and the
 * question show and which the exchange sends back to the server. After a successful exchange the
 * offer is requested again, so the numbers always come from an answer and are not worked out here.
 */
#include "features/store/shops/CurrencyExchangeWindow.h"

#include "account/Edition.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/store/treasure/TreasureShopWindow.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropConsumeBox.h"

namespace {

constexpr int kRules = 7;
constexpr std::size_t kLettersInALine = 23;

}  // namespace

void CurrencyExchangeWindow::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  EnterAnimation();
  RequestOffer();
}

Task<> CurrencyExchangeWindow::RequestOffer() {
  const auto answer = co_await AskToOpen(this, "InoriExchange.php?do=GetUserCurInfo");
  UserInfo& player = *UserData::Info();
  // The present balance is the fallback, so an answer without the field leaves it unchanged.
  player.SetCash(answer["UserInfo"]["Cash"].integer(player.Cash()));
  player.SetInoriStone(answer["UserInfo"]["InoriStone"].integer(player.InoriStone()));
  const Json offer = answer["ChangeInfo"];
  exchangeNum = offer["CurTimes"].integer();
  exchangeCashNum = offer["CashNum"].integer();
  exchangeGemNum = offer["InoriStoneNum"].integer();
  m_labExchangeNum->text =
      Common::FillByKey("CurrencyExchange_ExchangeNum", {fmt::format("[ffdd8c]{}[-]", exchangeNum)});
  m_labExchangeCashNum->Show(exchangeCashNum, &UserInfo::Cash);
  m_labExchangeGemNum->text = exchangeGemNum;
}

void CurrencyExchangeWindow::EnterAnimation() {
  const auto appear = [this](double second, DesignedTween* scale, DesignedTween* alpha) {
    for (DesignedTween* tween : {scale, alpha}) {
      // Reset at once rather than together with Play, so that the tween already stands at its
      // beginning during the delay.
      tween->Reset();
      After(second, [tween] { tween->Play(); });
    }
  };
  appear(0.5, m_talkLeft_Scale, m_talkLeft_Alpha);
  appear(0.55, m_talkRight_Scale, m_talkRight_Alpha);
  After(1.1, [this] { Talk(); });
}

Task<> CurrencyExchangeWindow::Talk() {
  std::string said = m_labTip->text;
  const Vec3 place = m_labTip->object().position();
  // The limit is counted in UTF-16 units: a label text of 22 is placed at -205, one of 23 at -218.
  m_labTip->object().SetPosition(
      {place.x, Text::Utf16Length(said) < kLettersInALine ? -205.f : -218.f, place.z});
  const std::string tips = Common::FillByKey("CurrencyExchange_Tips");
  // The view points into tips, which must therefore live through all the waits. Each round takes
  // one letter from its front and adds it to what the label said before, so the text grows every
  // 0.1 seconds.
  for (std::string_view rest = tips; !rest.empty();) {
    Text::Append(said, Text::Next(rest));
    m_labTip->text = said;
    co_await Seconds(0.1);
  }
  if (*m_fCurSeRiFuTime > 0) co_await Seconds(m_fCurSeRiFuTime);
  m_fCurSeRiFuTime = 0;
}

Task<> CurrencyExchangeWindow::OnClickExchange() {
  // The height is copied from this window now, because the box calls the lambda itself. Only the
  // English edition moves the icons; the others keep the places of the layout.
  const auto arrange = [y = object().position().y](PropConsumeBox& box) {
    if (!Edition::Speaks("en")) return;
    box.m_texPropIcon->object().SetPosition({-100, y, -3});
    box.m_texCashIcon->object().SetPosition({78, 40, -3});
  };
  const std::string question = Common::FillByKey(
      "CurrencyExchange_MsgBox_tips", {std::to_string(exchangeCashNum), std::to_string(exchangeGemNum)});
  if (!co_await PropConsumeBox::Ask(question,
                                    {.prop = "00",
                                     .layout = "GUI/Pray/CurrencyExchange/CurrencyExchangeConfirmBoxPrefab",
                                     .arrange = arrange}))
    co_return;
  const Form offer{{"Times", exchangeNum}, {"CashNum", exchangeCashNum}, {"InoriStoneNum", exchangeGemNum}};
  if (!co_await Act(this, "InoriExchange.php?do=ExchangeStone", offer, [] { UserData::RequestUserInfo(); }))
    co_return;
  // Not awaited, so the message below appears without waiting for the new offer.
  RequestOffer();
  AlphaBox::Tell("Pray_havesended", {}, Layer_MessageBox_Medium);
}

Task<> CurrencyExchangeWindow::OnClickRule() {
  return CommonRole::Show(kRules);
}

void CurrencyExchangeWindow::OnClickGemShop() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
}
