/*
 * Shows information boxes on the high message layer and keeps the same message from piling up.
 * Both forms of Pop open and fill a box; PopOnce first checks the message against those still
 * unread, then goes through Pop. The functions in seams offer this to other code, along with the
 * question before a payment.
 */
#include "ui/kit/boxes/GeneralMessageBoxController.h"

#include <map>

#include "core/GameClient.h"
#include "data/player/Seams.h"
#include "net/Seams.h"
#include "ui/framework/UISystem.h"

Task<AlphaBox*> GeneralMessageBoxController::Pop(std::string id, std::vector<std::string> formats,
                                                 Callback<int> callback) {
  AlphaBox* box =
      co_await UISystem::OpenBox<AlphaBox>(std::string(AlphaBox::kPath), UILayer::Layer_MessageBox_High);
  if (!box) co_return nullptr;
  box->Init(id, "dialog_sclose");
  if (!formats.empty()) box->setFormatInfo(formats);
  box->SetCallback(std::move(callback));
  co_return box;
}

Task<AlphaBox*> GeneralMessageBoxController::Pop(std::string id, std::string text, Callback<int> callback) {
  // The explicit empty vector selects the other overload, which sets the id's text. The plain text
  // has to come after that to replace it.
  AlphaBox* box = co_await Pop(std::move(id), std::vector<std::string>(), std::move(callback));
  if (box && !text.empty()) box->setInfoText(text);
  co_return box;
}

// Who closes a message while something loads behind it has been told, also when that fails as well.
static Task<> KeepWhileLoading(std::shared_ptr<void> mark) {
  // Nothing reads the mark: as a parameter it stays alive until loading ends, and that keeps the
  // message in `unread`.
  co_await Until([] { return !UISystem::inLoading(); });
}

void GeneralMessageBoxController::PopOnce(std::string id, std::string text, Callback<int> callback) {
  // Each mark is held by its box, however that is closed.
  static std::map<std::string, std::weak_ptr<void>> unread;
  // Drops messages whose box went away without running its callback, as the mark went with it.
  std::erase_if(unread, [](const auto& it) { return it.second.expired(); });
  // Compared by the text shown, so two ids with the same wording count as one message.
  const std::string message = text.empty() ? seams::FillByKey(id) : text;
  // Keys are sorted, so a longer one that begins with the message comes at or right after its
  // place. While "Not enough stones" is unread, "Not enough" is held back, but not the other way
  // round.
  const auto told = unread.lower_bound(message);  // the same, or one that begins with it
  if (told != unread.end() && told->first.starts_with(message)) return;
  const auto mark = std::make_shared<char>();
  // The map holds the mark weakly; the box's callback below owns it.
  unread[message] = mark;
  Pop(std::move(id), std::move(text), {Forever, [mark, message, callback](int pressed) {
                                         // With a callback, or when nothing loads, the message may
                                         // come again at once. It is erased before the callback
                                         // runs, so even that may pop it anew.
                                         if (!callback && UISystem::inLoading())
                                           KeepWhileLoading(mark);
                                         else
                                           unread.erase(message);
                                         callback(pressed);
                                       }});
}

void seams::PopBox(std::string id, std::string text, Callback<int> closed) {
  GeneralMessageBoxController::PopOnce(std::move(id), std::move(text), std::move(closed));
}

Task<bool> seams::AgreesToPay(std::string question, std::int64_t cash) {
  std::vector<std::string> values{fmt::to_string(cash)};
  if (GameClient::Instance().ConsoleMode()) {
    // In console mode a box with one button asks: the button gives 1, the back key 0 and so a
    // refusal.
    Ref<AlphaBox> box = co_await GeneralMessageBoxController::Pop(std::move(question), std::move(values));
    co_return co_await box->Result() == 1;
  }
  auto box = co_await UISystem::OpenBox<AgreeCancelRechargeBox>();
  box->Init(question, values);
  // The recharge button's 2 does not count as agreeing.
  co_return co_await box->Result() == 1;
}
