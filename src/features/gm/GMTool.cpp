/*
 * Draws the testers' panel and runs its tools. Controls both draws and reacts: a Button call
 * returns whether it was clicked, so the action stands right behind it. Tools for a player, such
 * as live battles and the side doors, appear only once a UID is known. Longer work runs in tasks,
 * where Repair sends one request and TestBuy loops, sharing batchCount with TakeCards.
 */
#include "features/gm/GMTool.h"

#include "account/UserPassportData.h"
#include "battle/live/RealtimeBattleMessageParser.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "features/expedition/Offers.h"
#include "features/gacha/Offers.h"
#include "features/gm/DevLoginUI.h"
#include "features/gm/LocalBattleLoader.h"
#include "features/growth/Offers.h"
#include "features/social/Offers.h"
#include "features/store/Offers.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "net/GameServer.h"
#include "net/Loading.h"
#include "platform/files/Files.h"
#include "platform/files/PackageCache.h"
#include "platform/files/Preferences.h"
#include "platform/system/Log.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// Purchases for one test UID before the next one's turn; at ten cards each, that is 300 draws.
constexpr int kBatches = 30;
// Drawing one of these ids ends the run of a UID early.
constexpr std::array<std::string_view, 2> kRare = {"242", "394"};

// A button's label and the FreshStep that is sent for it.
struct RepairButton {
  std::string_view text, step;
};
constexpr RepairButton kRepairs[] = {{"修复战斗", "1_21"},
                                     {"修复卡组", "2_17"},
                                     {"修复符文", "4_13"},
                                     {"修复强化", "3_17"},
                                     {"修复迷宫", "7_7"}};

Task<> ShowFirstFriend() {
  // The count is checked before the first friend is read; a failed request or an empty list opens
  // nothing.
  if (!co_await Ask(nullptr, UserData::RequestFriendList) || UserData::Friends()->FriendCnt() == 0) co_return;
  OpenWindow(&FriendDetailInfo::Init, UISystem::FindWindow<friendList>(),
             UserData::Friends()->Friends()[0].UID());
}

}  // namespace

std::span<const GMTool::SideDoor> GMTool::SideDoors() {
  // Static, because the returned span only points at the doors and must stay valid after the call.
  static constexpr SideDoor kDoors[] = {
      {"Features", [] { tutorial::ShowFeatureList(); }},
      {"Season", [] { UISystem::CreateWindow("GUI/CompettionSeason/CompettionSeason"); }},
      {"Society", [] { UISystem::CreateWindow("GUI/Society/SocietyMainInterface"); }},
      {"Store", [] { UISystem::CreateWindow("GUI/Store/UIStoreNew"); }},
      {"Expedition cards", [] { OpenWindow(&StarExpeditionCardsRunes::Init, {}); }},
      {"Strengthen room", [] { UISystem::CreateWindow(CardGrowth::kPath); }},
      {"All rooms", [] { UISystem::CreateWindow(StrengthenMainInterface::kPath); }},
      {"Capsules", [] { UISystem::CreateWindow(CapsuleToy::kPath); }},
      {"Invitation", [] { OpenWindow<FriendInviteInterface>(); }},
      {"Short settings", [] { UISystem::CreateWindow("GUI/Menu_Set/Menu_Set"); }},
      {"Friend details", [] { ShowFirstFriend(); }},
  };
  return kDoors;
}

Ref<GMTool> GMTool::instance;

// Closes the panel if there is one, else makes it, so there is one at a time.
void GMTool::Toggle() {
  if (instance)
    instance->object().DestroyNow();
  else
    instance = &Object::Create("GMTool").Add<GMTool>();
}

void GMTool::Created() {
  payServer = GameClient::Instance().m_strTestPayURL;
}

void GMTool::Message(std::string text) {
  auto fill = [text](UIMessageBox* made) {
    auto* box = dynamic_cast<AlphaBox*>(made);
    if (!box) return;
    box->Init("", "dialog_sclose");
    box->setInfoText(text);
  };
  // Tied to Forever, not to the panel, so the message can still appear when the panel has closed.
  // The text is copied into the callback for the same reason.
  UISystem::CreateMessageBox(AlphaBox::kPath, {Forever, fill});
}

void GMTool::Controls() {
  Row([&] {
    for (const RepairButton& repair : kRepairs) {
      // The success text is the label with "成功" added; Repair shows it only if the server answers.
      if (Button(repair.text)) Repair(std::string(repair.step), std::string(repair.text) + "成功");
    }
  });
  Gap(5);
  Row([&] {
    if (Button("清除数据缓存")) {
      Preferences::DeleteAll(store::kOrderKeyPrefix);
      Preferences::Save();
      UserPassportData::deletePassPort();
    }
    if (Button("清除资源缓存")) PackageCache::Clear();
    if (Button("登录游戏服务器")) UISystem::CreateWindow(DevLoginUI::kPath);
    if (Button("Test battle")) UISystem::CreateWindow(LocalBattleLoader::kPath);
  });
  Gap(20);
  if (std::string uid = UserData::Uid(); !uid.empty()) {
    // A local copy made anew on each pass, so typing in the field changes nothing.
    std::string shown = "角色Uid " + uid;  // to be copied
    Edit(shown);
    LiveBattleControls();
    // Takes up to five doors a row from the front of the span; eleven doors give rows of 5, 5 and
    // 1.
    for (std::span doors = SideDoors(); !doors.empty();) {
      const std::size_t inRow = std::min<std::size_t>(doors.size(), 5);
      Row([&] {
        for (const SideDoor& door : doors.first(inRow)) {
          if (!Button(door.text)) continue;
          door.open();
          // Destroy, not DestroyNow as in Toggle, because this loop is still running inside the
          // panel.
          object().Destroy();
        }
      });
      doors = doors.subspan(inRow);
    }
  }
  Gap(20);
  if (Button("测试购买限时包")) {
    if (auto uid = Text::Int(testUid)) {
      // Starts the count afresh, or the new UID would take over the purchases of the last run.
      batchCount = 0;
      TestBuy(*uid);
    } else {
      Log::Error(fmt::format("测试UID: {} 不是数字", testUid));
    }
  }
  Edit(testUid);
  Gap(20);
  Button("GM模拟充值");
  Row([&] {
    Write("服务器");
    Edit(payServer);
  });
  Row([&] {
    Write("用户id");
    Edit(payUid);
    Write("充值金额");
    std::string amount = fmt::to_string(payAmount);
    Edit(amount);
    // Text that is no number leaves the former amount in place.
    payAmount = Text::Int(amount).value_or(payAmount);
  });
}

// The panel makes way for the battle.
void GMTool::LiveBattleControls() {
  using Live = RealtimeBattleMessageParser;
  Row([&] {
    Edit(opponentUid);
    if (!Button("Invite to a live battle")) return;
    Live::RequestRealtimeBattleInvite(opponentUid, {});
    object().Destroy();
  });
  for (const auto& invite : Live::inviteList()) {
    Row([&] {
      Write(fmt::format("Invited by {}", invite->uid));
      if (Button("Refuse")) Live::ConfirmRealtimeBattle(invite, false);
      // Returns from this row only; the other invitations are still drawn.
      if (!Button("Accept")) return;
      Live::ConfirmRealtimeBattle(invite, true);
      object().Destroy();
    });
  }
}

// Both strings are taken by value, as the task goes on after the button's handler has returned.
Task<> GMTool::Repair(std::string step, std::string done) {
  auto answer = co_await GameServer::Request("user.php?do=EditFresh", {{"FreshStep", step}}, Asker::Actor);
  if (answer) Message(done);
}

// Buys batch after batch and moves to the next UID after 30 of them or a rare card. It has no end
// of its own: only a failed request stops it.
Task<> GMTool::TestBuy(int uid) {
  Loading loading(nullptr);
  const std::string operation = *GameClient::Instance().m_strTestShopURL + "shop_test.php?do=Buy";
  while (true) {
    if (batchCount >= kBatches) {
      ++uid;
      batchCount = 0;
    }
    auto answer = co_await GameServer::Request(
        operation, {{"GoodsId", 7}, {"TenTimesBatch", 1}, {"Uid", uid}}, Asker::Actor);
    if (!answer) co_return;
    // Counted before TakeCards, which works out the draw numbers from it.
    ++batchCount;
    if (TakeCards(uid, answer.Data().text())) {
      ++uid;
      batchCount = 0;
    }
  }
}

// Logs the cards of one batch and tells whether a rare one was among them. Draws are numbered
// across batches: in the third, draw starts at 20 and the first card is number 21.
bool GMTool::TakeCards(int uid, const std::string& ids) {
  int draw = (batchCount - 1) * 10;
  for (const std::string& id : Text::Split(ids, "_")) {
    const CardData* card = CardDataBase::Instance().GetCardForID(id);
    // An id that the card data doesn't know is logged with 0 stars.
    Files::Append("TestBuy.log", fmt::format("{}\t{}\t{}\t{}\n", uid, ++draw, id, card ? card->Star() : 0));
    if (std::ranges::find(kRare, id) == kRare.end()) continue;
    Files::Append("PurchaseDistribute.log", fmt::format("{}\t{}\t{}\n", uid, draw, id));
    // Stops at the first rare card, so the rest of the batch is not logged.
    return true;
  }
  return false;
}
