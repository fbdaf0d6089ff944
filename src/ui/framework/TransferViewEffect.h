#pragma once

#include "core/Singleton.h"
#include "platform/widgets/Widgets.h"

enum class BlackMovingEffectDirect { LEFT, RIGHT };

// Covers the screen while the view changes: a coloured mask fades in, the caller's action switches the view
// behind it, and the mask fades out. Or a black band sweeps across. Touches do not reach the old view any
// more, but the new one as soon as it is there. A transition that begins during another runs the other's
// action at once and takes its mask over.
class TransferViewEffect : public Singleton<TransferViewEffect>, public Tracked {
 public:
  bool isPlaying() const { return static_cast<bool>(maskPanel); }
  void showFadeChangeViewEffect(Color color, Callback<> action);
  void showBlackMovingChangeViewEffect(BlackMovingEffectDirect direct, Callback<> action);

 private:
  enum class Type { FadeInOut, FlowLeft, FlowRight };
  struct Transfer {
    Color color;
    Type type;
    Callback<> callback;
  };
  void Begin(Transfer next);
  void Covered(Color color);  // runs the action and uncovers the screen
  void fadeInOut(bool isFadeIn, Color color, double duration, Callback<> action);
  void CreateMask();

  Ref<Object> maskPanel;
  Ref<Texture> maskTexture;
  float ZPosition = -1500;
  std::optional<Transfer> transition;
};
