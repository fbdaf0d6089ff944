/*
 * Fills a box with what multiplies the player's experience, row by row, and shows the sum of it as
 * text and picture. Everything is hidden until the answer is there, and stays so if it fails. Each
 * row then runs its own countdown.
 */
#include "features/welfare/ExpStatesDetails.h"

#include "net/GameServer.h"
#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

Task<> ExpStatesDetails::Init() {
  for (const auto& row : m_pobjPropItem) row->object().Hide();
  m_objNone->Hide();
  m_strMultiple->object().Hide();
  const auto answer = co_await GameServer::Request("prop.php?do=GetUserAddExpInfo", {}, Asker::Player);
  if (!answer) co_return;
  const Json entries = answer.Data();
  std::int64_t sum = 0;
  for (const Json& entry : entries) sum = SaturatedSum(sum, entry["Value"].integer());
  // Entries beyond the number of rows are not shown, but the sum above has counted them.
  for (std::size_t i = 0; i < std::min(entries.size(), m_pobjPropItem.size()); ++i) {
    m_pobjPropItem[i]->object().Show();
    m_pobjPropItem[i]->Init(entries[i]);
  }
  m_grid->Reposition();
  m_objNone->Show(entries.empty());
  m_strMultiple->object().Show(!entries.empty());
  m_strMultiple->Format({std::to_string(sum)});
  ImgLoader::Show(m_texMultiple,
                  entries.empty() ? "" : fmt::format("UIAtlas/mainInterface/ExpMultiple/{}", sum));
}

void ExpState::Init(const Json& entry) {
  m_labName->text = entry["Title"].text();
  Times(Narrow(entry["LeftTime"].integer()));
  const bool isItem = entry["Type"].text() == "1";
  // The icons are numbered one below the value: a value of 2 takes ICON100001.
  ImgLoader::Show(
      m_texIcon,
      isItem ? fmt::format("Imgs/props/ICON10000{}", SaturatedSum(entry["Value"].integer(), -1)) : "");
}

void ExpState::Times(int seconds) {
  // 90000 seconds give 1 day, with 3600 seconds left for the countdown.
  const int days = seconds / 86400;
  m_labTimes->Show(days > 0);
  m_labTimes->text = fmt::format("{}{}", days, Common::FillByKey("day"));
  if (days == 0) m_Timelimit->object().SetPosition({-50, -80, -2});  // it takes the place of the days
  m_Timelimit->setlimitTime(seconds % 86400);
  // The end is kept as a fixed moment, so the days are split anew from the time that really
  // remains, and a late call adds no error.
  m_Timelimit->SetCallback({this, [this, days, end = Time::Real() + seconds] {
                              if (days > 0) Times(Time::SecondsTo(end));
                            }});
}
