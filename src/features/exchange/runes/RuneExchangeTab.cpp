/*
 * Offers runes and better fragments in exchange for fragments, and sends the player's choice to
 * the server. Offered builds the list once, and each row is drawn from it together with the
 * current selection and the fragments held. Those two change later, so SelectRune and
 * RequestPieces redraw the rows without refilling the list. After a successful exchange the
 * fragments are requested again instead of being reckoned here.
 */
#include "features/exchange/runes/RuneExchangeTab.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/static/RuneDataBase.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/text/HeldOfNeeded.h"

namespace {

struct Conversion {
  std::string_view id, name;
  int given, taken, cost;  // the first two are fragments for runes of so many stars
};
// The first row costs 10 fragments for four-star runes and gives one for five-star runes; the
// second costs 20 of the three-star kind and gives the four-star kind.
constexpr Conversion kConversions[] = {{"99999", "jinsesuipian", 5, 4, 10},
                                       {"99998", "zisesuipian", 4, 3, 20}};

std::string PieceOf(int star) {
  return fmt::format("piece_{}", star);
}

std::vector<RuneData> Offered() {
  using namespace RuneMask;
  std::vector<RuneData> runes;
  for (const unsigned element : {Property_1, Property_2, Property_3, Property_4}) {
    for (const RuneData* rune : RuneDataBase::Instance().GetRunes(Star_3 | Star_4 | Star_5 | element))
      runes.push_back(*rune);
  }
  // Conversions join the list as runes with only an id and a name, so a row must take their stars
  // and cost from kConversions.
  for (const Conversion& each : kConversions)
    runes.emplace_back(Json::Object({{"RuneId", each.id}, {"RuneName", Common::FillByKey(each.name)}}));
  return runes;
}

}  // namespace

void RuneInfoPanel::Init(const RuneData& rune, bool selected, const Pieces& held) {
  m_strRuneId = rune.RuneId();
  object().SetName("rune" + m_strRuneId);
  m_LabelRuneName->text = rune.RuneName();
  m_objSelectIcon = selected;
  const auto* conversion = std::ranges::find(kConversions, m_strRuneId, &Conversion::id);
  const bool converts = conversion != std::end(kConversions);
  m_spritePiece->Show(converts);
  m_objRuneTex->Show(!converts);
  // For a conversion this is the fragment that is paid, not the one received. It picks both the
  // chip picture and the held amount.
  const int star = converts ? conversion->taken : rune.Star();
  // The amounts held cover 3, 4 and 5 stars at positions 0 to 2, so any other star would read
  // outside the array below.
  if (star < 3 || star > 5) return DebugLog::LogError("muse, rune star is error");
  if (converts)
    m_spritePiece->sprite = PieceOf(conversion->given);
  else
    ImgLoader::Show(m_objRuneTex, Common::GetRuneIconPath(m_strRuneId));
  m_LabelContent->text = converts ? "" : rune.Condition(0);
  m_sprChip->sprite = PieceOf(star);
  // For "99999" this compares a cost of 10 with held[1], the fragments for four-star runes.
  m_labChipNum->text = PriceText(converts ? Json(conversion->cost) : Json(rune.Fragment()),
                                 held[static_cast<std::size_t>(star) - 3]);
}

void RuneInfoPanel::OnClickRuneInfo() {
  // A row whose id is not in the rune data, as a conversion may be, opens no details.
  if (const RuneData* rune = RuneDataBase::Instance().GetRuneForID(m_strRuneId))
    CardRuneDetailsWindow::ShowBaseRune(rune);
}

void RuneExchangeTab::Init() {
  RequestPieces();
  m_objRunes = Offered();
  // The row callback reads the selection and pieces_ when it runs, so UpdateAllRecords is enough
  // to show later changes.
  m_list->Refill(static_cast<int>(m_objRunes.size()), [this](RuneInfoPanel& row, int index) {
    const RuneData& rune = m_objRunes[static_cast<std::size_t>(index)];
    row.Init(rune, rune.RuneId() == m_strSelect, pieces_);
  });
}

Task<> RuneExchangeTab::RequestPieces() {
  const auto answer = co_await Ask(this, "meditation.php?do=ExchangeList");
  if (!answer) co_return Leave();
  // Position 0 reads "Fragment_3" and position 2 "Fragment_5", the order that the rows rely on.
  for (std::size_t i = 0; i < pieces_.size(); ++i)
    m_labChips[i]->text = pieces_[i] = answer[fmt::format("Fragment_{}", i + 3)].integer();
  m_list->UpdateAllRecords();
  GuideSystem::OnEvent(GuideEvent::EnterExchangePieceUI);
}

void RuneExchangeTab::SelectRune(const std::string& id) {
  m_strSelect = id == m_strSelect ? "" : id;
  m_btnExchange->interactable = !m_strSelect.empty();
  m_list->UpdateAllRecords();
}

Task<> RuneExchangeTab::OnClickExchange() {
  if (m_strSelect.empty()) co_return;
  // The selection survives a success, so the same exchange can be repeated with another click.
  if (!co_await Act(this, "meditation.php?do=Exchange", {{"RuneId", m_strSelect}},
                    [] { UserData::RequestUserRunes(); }))
    co_return;
  ShowSuccess(true);
  RequestPieces();
}

void RuneExchangeTab::ShowSuccess(bool show) {
  m_objSuccessTip = show;
  // While the tip is up, the window's callback leads to OnClickTip. Hiding the tip empties it
  // again, or the window would go on calling a tip that is gone.
  Callback<>& back = object().GetAbove<UIWindow>()->closesPanel;
  back = show ? Callback<>(this, &RuneExchangeTab::OnClickTip) : Callback<>();
}
