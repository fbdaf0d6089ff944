/*
 * Lists recorded victories of other players for the next star of a stage, one row for each record
 * in the server's answer. A row keeps the address of its fight and replays it on a tap.
 */
#include "features/campaign/stage/StageRecordUI.h"

#include "battle/Battle.h"
#include "features/campaign/StageRules.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/lists/FillGrid.h"

void ButtonStageRecord::Init(const Json& record, int stars) {
  m_pobjName->text = record["NickName"].text();
  m_pobjLevel->text = "LV." + record["Level"].text();
  m_pobjStars->setStarNum(stars);
  m_strUrl = record["Url"].text();
}

void ButtonStageRecord::OnClick() {
  battle::Watch(m_strUrl);
}

Task<> StageRecordUI::Init(bool nightmare, std::string stageId, int stars) {
  // The request carries the stars already won, while the rows show one more: with 1 star won, they
  // show 2.
  const auto answer = co_await AskToOpen(this, campaign::StoryOperation(nightmare, "GetStrategy"),
                                         {{"MapStageDetailId", stageId}, {"Star", stars}});
  FillGrid(m_pobjGrid, m_row, answer.Data(),
           [stars](ButtonStageRecord& row, const Json& record) { row.Init(record, stars + 1); });
}
