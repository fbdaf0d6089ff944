/*
 * Checks that pictures from the server are fetched once, shared by the textures that ask for them
 * and kept for later. ImgLoader::ShowWeb starts a fetch and WebPictures keeps the result; the
 * tests remove, repeat or replace requests while the fetch is under way.
 */
#include "net/WebPictures.h"

#include "Harness.h"
#include "core/GameClient.h"
#include "sample/Server.h"
#include "ui/kit/common/ImgLoader.h"

namespace {

class WebPicturesTest : public Harness {
 protected:
  WebPicturesTest() { GameClient::Instance().m_strHost = server.address(); }
  // The store outlives a test, so each has addresses of its own.
  static std::string Banner() {
    static int count = 0;
    return fmt::format("/public/images/activity/voyage.svg?v={}", ++count);
  }
  static Texture& NewTexture() { return Object::Create("texture").Add<Texture>(); }
  sample::Server server;
};

TEST_F(WebPicturesTest, AreKeptThoughTheFirstToAskHasGone) {
  const std::string banner = Banner();
  Texture &first = NewTexture(), &second = NewTexture(), &third = NewTexture();
  ImgLoader::ShowWeb(first, banner);
  ImgLoader::ShowWeb(second, banner);
  // The texture that began the fetch goes away before the answer, which must not end the fetch for
  // the second.
  first.object().DestroyNow();
  ASSERT_TRUE(StepUntil([&] { return second.picture() != nullptr; }));
  ImgLoader::ShowWeb(third, banner);
  // No frame has run since the call, so the picture came straight from the store.
  EXPECT_EQ(third.picture(), second.picture());
}

// Each fetch of what is not there logs a line.
TEST_F(WebPicturesTest, AreFetchedOnceForAllWhoWaitAndAgainAfterAFailure) {
  for (int attempt = 0; attempt < 2; ++attempt) {
    ExpectLogged("No picture from");
    const Task<bool> one = ImgLoader::ShowWeb(NewTexture(), "/public/lost.png");
    const Task<bool> other = ImgLoader::ShowWeb(NewTexture(), "/public/lost.png");
    ASSERT_TRUE(StepUntil([&] { return !one.running() && !other.running(); }));
    EXPECT_FALSE(one.result() || other.result());
  }
}

TEST_F(WebPicturesTest, ThatComeLateAreNotShown) {
  const std::string banner = Banner();
  Texture& texture = NewTexture();
  const Task<bool> late = ImgLoader::ShowWeb(texture, banner);
  // An empty address withdraws the earlier request. Its task then ends with false, but the picture
  // is stored all the same.
  ImgLoader::ShowWeb(texture, "");
  ASSERT_TRUE(StepUntil([&] { return !late.running(); }));
  EXPECT_FALSE(late.result() || texture.picture());
  EXPECT_TRUE(WebPictures::Find(banner));
}

}  // namespace
