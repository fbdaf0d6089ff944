/*
 * Declares the game's side of one channel's kit: requests go out through the upper methods, and
 * the kit answers by calling those named in CALLS.
 */
#pragma once

#include "account/NativeBridge.h"
#include "account/payment/Payment.h"

// The kit of the OPPO channel: sign-in, payment and exit.
class OppoSDkPlugin : public NativeBridge<OppoSDkPlugin> {
 public:
  // The native class is found by this text, so it must match the class's full name exactly.
  static constexpr std::string_view kNative = "com.orvel.oppo.OPPOSDKActivity";
  using Told = Callback<const std::string&>;

  void Init();
  void Login(Told signedIn);  // with the player's id there
  void sendUserInfoToOppo();
  OutcomeWait<Payment> payFromOppo(const std::string& amount, const std::string& name,
                                   const std::string& description, const std::string& payId);
  // The callback is run by exitGame, with the text the kit gives it.
  void Logout(Told left);

  // Only the exact text "success" sets inited.
  void onInitCallback(const std::string& result);
  Task<> onLoginCallback(std::string answer);
  void sendRoleInfoSuccess();
  void PaySuccess() { payment_.Answer(Payment::Success); }
  void PayFailure() { payment_.Answer(Payment::Failure); }
  void PayCancel() { payment_.Answer(Payment::Cancelled); }
  void exitGame(const std::string& result) { mSucLogOutCallBack(result); }
  CALLS(OppoSDkPlugin, onInitCallback, onLoginCallback, sendRoleInfoSuccess, PaySuccess, PayFailure,
        PayCancel, exitGame)

  bool inited = false;
  std::string token, ssoid;  // of the last sign-in; secrets

 private:
  Told mSucLoginCallBack, mSucLogOutCallBack;
  // Answered by PaySuccess, PayFailure or PayCancel; payFromOppo hands out the wait for it.
  Awaited<Payment> payment_;
};
