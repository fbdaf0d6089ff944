/*
 * Fills a season row with rank points, honour, title and the heads of the defending cards.
 */
#include "features/arena/season/RankBattleSeasionTarget.h"

#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

void RankBattleSeasionTarget::Init(const Json& entry) {
  Show(entry, {.score = "RankPoints"});
  const Json honour = entry["honourByMins"];
  m_labelHonour->text = honour ? Common::FillByKey("HonourPoints", {honour.text()}) : "";
  m_labelTitle->text = entry["UserGlory"].text(Common::FillByKey("NoTitle"));
  const std::vector<std::string> cards = Text::Split(entry["DEFCardIds"].text(), "_");
  std::size_t place = 0;
  for (const Ref<Texture>& head : m_CardGroup) {
    // Places without a card are hidden, not closed up: "12_0_7" shows the first and third heads
    // and hides the second, along with those past the end.
    const bool held = place < cards.size() && Text::Whole(cards[place]).value_or(0) > 0;
    head->Show(held);
    if (held) ImgLoader::Show(head.get(), Common::GetCardHeadPath(cards[place]));
    ++place;
  }
}
