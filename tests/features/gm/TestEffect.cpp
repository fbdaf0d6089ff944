/*
 * Drives the effect tool with a real button and a throwaway effect asset. A name is put into the
 * tool's field, its button is tapped, and the effect should then hang below the camera until it
 * has played out. The fixture builds the root and camera before UISystem::Init.
 */
#include "features/gm/TestEffect.h"

#include "Harness.h"
#include "TempAssets.h"
#include "platform/motion/EffectLife.h"
#include "platform/scene/Input.h"
#include "platform/widgets/Controls.h"
#include "ui/framework/UIRoot.h"
#include "ui/framework/UISystem.h"

namespace {

class TestEffectTest : public Harness {
 protected:
  TestEffectTest() {
    assets_.Write("Effects/spark.xml",
                  "<object><sprite class='TweenAlpha' to='1' autoplay='true'/></object>");
    Object& root = Object::Create("UIRoot");
    root.Add<UIRoot>();
    camera = &Object::Create("Camera", &root);
    camera->Add<UICamera>();
    UISystem::Init();
  }
  void Press(std::string effect) {
    tool.m_strEffectName = std::move(effect);
    StepFor(0.1);
    Input::Tap(tool.object().GetBelow<Button>()->object());
    StepFor(0.1);
  }
  TempAssets assets_;
  Object* camera;
  TestEffect& tool = Object::Create("tool").Add<TestEffect>();
};

TEST_F(TestEffectTest, ShowsTheEffectUntilItIsOver) {
  // An unknown name must add nothing, so the one child counted below can only be the spark.
  Press("unknown");
  EXPECT_EQ(camera->childCount(), 0u);
  Press("spark");
  ASSERT_EQ(camera->childCount(), 1u);
  EXPECT_TRUE(camera->children().front()->Get<EffectLife>()->playing());
  // 1.2 seconds outlast the tween, after which its object has to be gone from the camera.
  StepFor(1.2);
  EXPECT_EQ(camera->childCount(), 0u);
}

}  // namespace
