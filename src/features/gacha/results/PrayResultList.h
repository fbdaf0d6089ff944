#pragma once

#include "features/gacha/results/Decomposition.h"
#include "features/gacha/results/PrayResultItem.h"
#include "net/GameServer.h"

// The results of a prayer, to be kept or decomposed and then received: in the scene of the draw, and in the
// window for those that were left waiting.
class PrayResultList : public Component {
 public:
  void Fill(const Json& results);  // marked by the player's default, which has to be known
  const gacha::Decomposition& marks() const { return marks_; }
  const std::vector<Ref<PrayResultItem>>& cells() const { return cells_; }
  void Unveil();  // the rarest can be marked, too

  // Asks whether the player is sure, unless he wants no more of that, and sends his choice. The task ends
  // here when he is not.
  enum class Then { Leave, DrawAgain };
  Task<GameServer::Response> Receive(Then then);

  Task<> OnClickDecomposeSetting();
  CALLS(PrayResultList, OnClickDecomposeSetting)

  FIELD(Grid, m_grid);
  FIELD(Template, itemPrefeb);
  FIELD(Label, m_labDecomposePoint);
  FIELD(Object, m_tools);  // the points and the button of the settings

 private:
  void SelectType(gacha::Selection selection);
  void ShowMarks();

  gacha::Decomposition marks_;
  std::vector<Ref<PrayResultItem>> cells_;
};
