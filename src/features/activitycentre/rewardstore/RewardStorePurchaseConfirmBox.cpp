/*
 * Asks the player to confirm an exchange, with the price drawn as pictures and numbers inside the
 * sentence. AskPrice first draws each cost hidden and measures it, then has Sentence leave gaps of
 * those widths in the text, and finally moves each cost into its gap. The order matters, since the
 * gaps depend on the measured widths and the positions on the finished text.
 */
#include "features/activitycentre/rewardstore/RewardStorePurchaseConfirmBox.h"

#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

namespace {

constexpr std::string_view PaidTextKey = "reward-store-purchase-confirm-paid";
constexpr std::string_view FreeTextKey = "reward-store-purchase-confirm-free";
constexpr float CurrencyContentPadding = 4, CurrencyIconSize = 45, CurrencyIconYOffset = 5,
                CurrencyIconTextSpacing = 6, QuestionWidth = 600,
                QuestionLineGap = 0.6f;  // in letter heights

// A picture and "×20" in the letters of the question, around the item's place. Answers how wide it is.
float DrawCost(Object& item, const rewardstore::CurrencyCost& cost, const Label& question) {
  // Cloning the question's own label gives the amount the same letters as the sentence around it.
  Object& text = question.object().Clone(&item);
  text.SetName("txt-cost");
  Label& label = *text.Get<Label>();
  label.lineWidth = 0.f;
  label.shrink = false;
  label.text = fmt::format("×{}", cost.cost);

  const float iconRoom = cost.iconName.empty() ? 0 : CurrencyIconSize + CurrencyIconTextSpacing;
  // Icon and text are centred together on the item. With a text 40 wide the room is 45 + 6 = 51
  // and the width 91: the text's centre goes to 25.5 and the icon's to (45 - 91) / 2 = -23, which
  // leaves the gap of 6 between them. Without an icon the text sits at 0.
  const float width = label.textSize().x + iconRoom;
  text.SetPosition({iconRoom / 2, 0, -2});
  if (iconRoom > 0) {
    Texture& icon = Object::Create("tex-icon", &item).Add<Texture>();
    icon.SetSize({CurrencyIconSize, CurrencyIconSize});
    icon.object().SetPosition({(CurrencyIconSize - width) / 2, CurrencyIconYOffset, -1});
    Common::LoadPropIcon(cost.iconName, &icon);
  }
  return width + CurrencyContentPadding;
}

void AskPrice(Label& label, const std::vector<rewardstore::CurrencyCost>& costs) {
  label.lineWidth = 0.f;
  label.shrink = false;
  label.lineGap = QuestionLineGap;
  // The costs hang beside the label under the same parent and at its position, so places worked
  // out for the text hold for them too.
  Object& root = Object::Create("grid-currencies", label.object().parent());
  root.SetPosition(label.object().position());
  std::vector<float> widths;
  for (const auto& cost : costs) {
    Object& item = Object::Create("obj-currency-cost", &root);
    widths.push_back(DrawCost(item, cost, label));
    // Hidden until it has a place, so a cost for which the sentence has no gap never shows at a
    // wrong spot.
    item.Hide();
  }

  const std::string pattern = Common::FillByKey(PaidTextKey);
  // Measuring writes each trial text into the label itself, so the final text has to be set again
  // afterwards. A missing pattern falls back to the costs alone.
  const auto sentence = rewardstore::Sentence::WithRoomFor(widths, pattern.empty() ? "{0}" : pattern,
                                                           QuestionWidth, [&label](const std::string& text) {
                                                             label.text = text;
                                                             return label.textSize().x;
                                                           });
  label.text = sentence.text;
  // The text's height has one gap fewer than it has lines, so one is added before dividing. Two
  // lines of height 20 with gaps of 12 measure 52, and (52 + 12) / 2 = 32 from line to line.
  const float pitch =
      (label.textSize().y + QuestionLineGap * label.size().y) / static_cast<float>(sentence.lines);
  for (const auto& [index, place] : sentence.places) {
    // Lines are counted from the top and y grows upwards around the middle: three lines at a pitch
    // of 32 lie at 32, 0 and -32.
    const float y = (static_cast<float>(sentence.lines - 1) / 2 - static_cast<float>(place.line)) * pitch;
    // The index works because children were created in the order of the costs, as were the widths.
    root.children()[index]->SetPosition({place.x, y, 0});
    root.children()[index]->Show();
  }
}

}  // namespace

Task<bool> RewardStorePurchaseConfirmBox::Show(std::vector<rewardstore::CurrencyCost> costs) {
  auto box = co_await UISystem::OpenBox<AgreeCancelBox>(std::string(AgreeCancelBox::kPath),
                                                        UILayer::Layer_MessageBox_Medium);
  costs.empty() ? box->Init(FreeTextKey) : AskPrice(box->info->label(), costs);
  // Any result other than 1 counts as a refusal.
  co_return co_await box->Result() == 1;
}
