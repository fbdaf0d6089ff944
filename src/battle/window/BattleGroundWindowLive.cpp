// The controls of a live battle.

#include "battle/live/RealtimeBattleMessageParser.h"
#include "battle/model/FighterBase.h"
#include "battle/window/BattleGroundWindow.h"
#include "net/ChatServer.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/text/ChatLinks.h"

using Live = RealtimeBattleMessageParser;

// Derives the live buttons from Myself's status and from whose round it is. The finish button has
// three captions: one for the opponent's round, and two for the player's own, depending on whether
// a card is ready for manual battle.
void BattleGroundWindow::ProcessLiveButtons() {
  if (!IsBattleStart()) return;
  const bool managed = Myself->status() == FighterBase::Status::Managed;
  m_pobjManagedButton->object().Show(!managed);
  m_pobjUnManagedButton->object().Show(managed);
  const std::string_view ownTurn = Myself->hasManualBattleCard() ? "bg_kaishigongji" : "bg_huihejieshu";
  ShowTurn(*m_pobjFinishButton, IsMyRound() ? ownTurn : "bg_duishouhuihe");
  m_pobjFinishButton->interactable = IsMyRound();
  m_pobjManualHint->Show(InManualControlling && !Myself->hasActiveWaitingCard());
}

void BattleGroundWindow::ShowCountdown(bool shown, float left) {
  m_pobjProgress->object().Show(shown);
  m_pobjProgress->value = left;
}

void BattleGroundWindow::OnClickManaged() {
  // A status other than Normal or Managed sends no request.
  if (Myself->status() == FighterBase::Status::Normal) Live::RequestUserControl(Live::kManaged);
  if (Myself->status() == FighterBase::Status::Managed) Live::RequestUserControl(Live::kUnmanaged);
}

Task<> BattleGroundWindow::OnClickSurrender() {
  // The box is kept in a member so that WithdrawQuestion can cancel it while this coroutine waits
  // for the answer. Any result other than 1 leaves the battle going.
  question_ = co_await UISystem::OpenBox<AgreeCancelBox>();
  question_->Init("realtimebattle_confirm_surrender");
  if (co_await question_->Result() == 1) Surrender();
}

// The opponent may end the battle at any time.
void BattleGroundWindow::WithdrawQuestion() {
  if (question_) question_->Cancel();
}

void BattleGroundWindow::OnClickChat() {
  Object& input = m_pobjChatInput->object();
  // The tween's goal tells the direction: if it is ChatHide, the field is hidden or on its way
  // there, and this click opens it. A click in mid-movement therefore reverses it.
  const bool opens = *m_pobjChatInput->to == ChatHide;
  // Shown when closing too, so that the slide out can be seen. The callback below hides the field
  // once the movement has finished.
  input.Show();
  input.GetBelow<TextInput>()->Focus(opens);
  m_pobjChatInput->finished.also = {this, [opens, &input] { input.Show(opens); }};
  // Starting from the present position avoids a jump when the field turns round halfway.
  m_pobjChatInput->from = input.position();
  m_pobjChatInput->to = opens ? ChatShow : ChatHide;
  m_pobjChatInput->Reset();
  m_pobjChatInput->Play();
}

void BattleGroundWindow::OnChatSubmit() {
  TextInput& input = *m_pobjChatInput->object().GetBelow<TextInput>();
  // When the player may not speak yet, the typed text stays in the field, as it is cleared after a
  // request has been sent.
  if (input.text->empty() || !ChatServer::Instance().CanSpeak()) return;
  Live::RequestChat(ChatLinks::FromTyped(*input.text));
  input.text = "";
}
