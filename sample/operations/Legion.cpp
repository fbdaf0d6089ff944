// Legions. "legion.php?do=GetLegions" holds them all, the player's own as one of them.

#include "platform/values/Text.h"
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Countdown.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

constexpr const char* kQuartermaster = "quartermaster";
constexpr std::int64_t kBuyWait = 3600;

struct LegionApplication {
  std::string to;  // it says yes before the player looks again
  auto kept() { return std::tie(to); }
};
struct Membership {
  // The order matters beyond display: SetDuty, Exit and GetMember reach the player through index
  // 0, so nothing may be put in front of that entry.
  Json members, applicants;  // the player is the first member
};

Json Legions(Game& game) {
  return game.Data("legion.php?do=GetLegions");
}
Json Own(Game& game) {
  return game.Data("legion.php?do=GetUserLegion");
}
Json Me(Game& game) {
  return Legions(game)["MyInfo"];
}
// Looks the legion up anew by the id in the player's own record and refuses when there is none.
// Other methods call it just for that refusal.
Json Mine(Game& game) {
  return Need(Legions(game)["LegionInfos"], "LegionId", Own(game)["LegionId"].text(), "You are in no clan.");
}
Json Rules(Game& game) {
  return game.Data("legion.php?do=GetSetting");
}
// Numbers in these records are kept as text, so the sum is written back as text: "40" and -15
// become "25". The record is a handle on shared contents, which is why the change reaches the
// caller's data. Nothing stops the sum from falling below zero; Buy checks for that beforehand.
void Add(Json record, std::string_view key, std::int64_t amount) {
  record.set(key, std::to_string(record[key].integer() + amount));
}

// The figures are derived from the player's own: 12 wins make a contribution of 36, and a rank
// that three divides, such as 6, was last seen "2 days ago".
Json Listed(Json player, int duty) {
  player.set("Duty", duty);
  player.set("Contribute", player["Win"].integer() * 3);
  player.set("LastLoginDate", player["Rank"].integer() % 3 ? "today" : "2 days ago");
  player.set("JoinTime", "2023-09-14");
  return player;
}

Membership Lists(Game& game) {
  return {game.Data("legion.php?do=GetMember")["Members"], game.Data("legion.php?do=ApplyList")["Applys"]};
}

// Those lists are filled when they are first needed.
Membership People(Game& game) {
  // Comes first for its refusal, so that nobody without a legion gets lists.
  const Json mine = Mine(game);
  Membership people = Lists(game);
  // Having members is the sign that the lists are filled. Join empties both, and the next call
  // here then builds them for the new legion.
  if (!people.members.empty()) return people;
  people.members.push(
      Listed(Someone(game, game.player().id()), static_cast<int>(Me(game)["Duty"].integer())));
  // Players of the same legion become members, with duty 1 for the one named as its head and 5 for
  // the rest. The first three players without a legion become applicants.
  for (Json other : Others(game)) {
    if (other["LegionName"] == mine["Name"])
      people.members.push(Listed(other, other["NickName"] == mine["HeadName"] ? 1 : 5));
    else if (other["LegionName"].text().empty() && people.applicants.size() < 3)
      people.applicants.push(Listed(other, 5));
  }
  return people;
}

void Count(Game& game) {
  Mine(game).set("MemberCount", fmt::format("{}/30", People(game).members.size()));
}

// The player's duty is stored in three places: MyInfo, the player's legion record and the first
// member. They must change together, since NeedDuty reads the first and MakeHead goes by the
// member list.
void SetDuty(Game& game, std::int64_t duty) {
  for (Json record : {Me(game), Own(game), People(game).members[0]}) record.set("Duty", duty);
}

// A lower number is a higher duty: 1 is the head and 5 a plain member, so a limit of 2 admits 1
// and 2. Mine is called for its refusal, because after leaving a legion MyInfo has no duty, which
// would read as 0 and pass any limit.
void NeedDuty(Game& game, int duty) {
  Mine(game);
  if (Me(game)["Duty"].integer() > duty) throw Refusal("Your duty does not allow that.");
}

// Takes duty 1 from whoever has it before giving it to the member, so it also works when that
// member is the head already. It does not touch MyInfo or the player's legion record; callers
// follow it with SetDuty where the player's duty changes.
void MakeHead(Game& game, Json member) {
  for (Json other : People(game).members) {
    if (other["Duty"].integer() == 1) other.set("Duty", 5);
  }
  member.set("Duty", 1);
  Mine(game).set("HeadName", member["NickName"]);
  Mine(game).set("HeadLevel", member["Level"]);
}

// In percent: what it adds to the experience of strengthened cards.
std::int64_t Schooling(Game& game) {
  return 2 * game.Data("legion.php?do=GetTech")["Techs"]["1"]["Level"].integer();
}

// An empty legion means leaving: the id becomes 0, which NeedNoLegion takes as being free, and
// MyInfo becomes empty. The order matters on entering: the lists are cleared so that People builds
// new ones, and Count comes last because it finds the legion by the new LegionId and People takes
// the player's duty from the new MyInfo.
void Join(Game& game, const Json& legion, int duty) {
  game.State<LegionApplication>() = {};
  for (Json list : {Lists(game).members, Lists(game).applicants}) list.clear();
  Own(game).set("LegionId", legion["LegionId"].integer());
  Own(game).set("LegionName", legion["Name"].text());
  Own(game).set("StrengExpAdd", legion ? Schooling(game) : 0);
  Own(game).set("Duty", duty);
  Legions(game).set(
      "MyInfo", legion ? Json::Object({{"Duty", duty}, {"Honor", 0}, {"Contribute", 0}}) : Json::Object());
  if (legion) Count(game);
}

void NeedNoLegion(Game& game) {
  if (Own(game)["LegionId"].integer() != 0) throw Refusal("You are in a clan already.");
}

// Takes the coins from the player and returns their number. Text that is no whole number counts as
// 0 and is rejected like any amount below 1, before anything is paid.
std::int64_t Gold(Call& call) {
  const std::int64_t amount = Text::Whole(call["Coins"]).value_or(0);
  if (amount < 1) throw Complaint("a donation of " + call["Coins"]);
  call.player.Pay("Coins", amount);
  return amount;
}

// The same points go to three tallies. Only Honor is spent, by Buy; the two contributions keep
// growing.
void Honour(Game& game, std::int64_t points) {
  Add(Mine(game), "Contribute1", points);
  Add(Me(game), "Contribute", points);
  Add(Me(game), "Honor", points);
}

const Operations kLegion{
    {"legion.php?do=GetUserLegion",
     [](Call& call) {
       call.acts = false;
       // A pending application is granted here, at the next query, with the duty of a plain
       // member. Join clears the application, so it is granted once.
       const std::string id = call.game.State<LegionApplication>().to;
       if (const Json legion = Find(Legions(call.game)["LegionInfos"], "LegionId", id))
         Join(call.game, legion, 5);
     }},
    {"legion.php?do=GetLegions",
     [](Call& call) {
       const Json all = Legions(call.game)["LegionInfos"];
       // The page runs from Start up to but not including Start + Amount: 20 and 10 give the
       // entries 20 to 29, or fewer where the list ends. Unreadable numbers count as 0, so without
       // an Amount the page is empty. Count below is the size of the whole list, not of the page.
       const auto start = Text::Whole(call["Start"]).value_or(0),
                  end = start + Text::Whole(call["Amount"]).value_or(0);
       Json page = Json::Array();
       for (auto i = start; i < end && all[i]; ++i) page.push(all[i]);
       const Json mine = Find(all, "LegionId", Own(call.game)["LegionId"].text());
       call.answer.set("data", Json::Object({{"Count", std::to_string(all.size())},
                                             {"LegionInfos", page},
                                             {"MyLegion", mine ? mine : Json::Object()},
                                             {"MyInfo", Me(call.game)}}));
     }},
    {"legion.php?do=Search",
     [](Call& call) {
       Json found = Json::Array();
       for (Json legion : Legions(call.game)["LegionInfos"]) {
         if (Text::Lower(legion["Name"].text()).find(Text::Lower(call["KeyWord"])) != std::string::npos)
           found.push(legion);
       }
       call.answer.set("data", Json::Object({{"LegionInfos", found}}));
     }},
    {"legion.php?do=Apply",
     [](Call& call) {
       NeedNoLegion(call.game);
       // Called only to refuse an id that no legion has. A later application replaces an earlier
       // one.
       Need(Legions(call.game)["LegionInfos"], "LegionId", call["LegionId"]);
       call.game.State<LegionApplication>().to = call["LegionId"];
     }},
    {"legion.php?do=Create",
     [](Call& call) {
       NeedNoLegion(call.game);
       Json all = Legions(call.game)["LegionInfos"];
       // The name is checked before the price is paid, so a refused name costs nothing.
       if (call["Name"].empty() || Find(all, "Name", call["Name"])) throw Refusal("That name cannot be had.");
       call.player.Pay("Cash", Rules(call.game)["create_legion_cash"].integer());
       Json legion = Json::Parse(
           R"({"LegionLevel": "1", "Emblem": "1", "EmblemLevel": "1", "Contribute1": "0", "Resources": "0"})");
       // One more than the id of the last record: after "12" comes "13". This stays unique as long
       // as the last record has the highest id.
       legion.set("LegionId", std::to_string(all[all.size() - 1]["LegionId"].integer() + 1));
       legion.set("Name", call["Name"]);
       // The legion must be in the list before Join, whose Count looks it up there.
       all.push(legion);
       Join(call.game, legion, 1);
       MakeHead(call.game, People(call.game).members[0]);
     }},
    {"legion.php?do=Exit",
     [](Call& call) {
       Json members = People(call.game).members;
       members.erase(0);
       Count(call.game);
       if (members.empty())
         Remove(Legions(call.game)["LegionInfos"], "LegionId", Mine(call.game)["LegionId"].text());
       else if (Me(call.game)["Duty"].integer() == 1)
         MakeHead(call.game, members[0]);
       // Must come last: it sets the player's LegionId to 0, and the steps above still find the
       // legion through it.
       Join(call.game, Json(), 0);
     }},

    {"legion.php?do=ApplyDuty",
     [](Call& call) {
       // One step up for each request, from 5 to 4 and so on, but not past 1. On reaching 1 the
       // former head has to give way first, which MakeHead sees to; SetDuty then brings the
       // player's other records in line.
       const auto duty = std::max<std::int64_t>(Me(call.game)["Duty"].integer() - 1, 1);
       if (duty == 1) MakeHead(call.game, People(call.game).members[0]);
       SetDuty(call.game, duty);
     }},
    {"legion.php?do=Resign", [](Call& call) { SetDuty(call.game, 5); }},
    {"legion.php?do=Slogan",
     [](Call& call) {
       NeedDuty(call.game, 2);
       Mine(call.game).set("Slogan", call["Slogan"]);
     }},
    {"legion.php?do=Emblem",
     [](Call& call) {
       NeedDuty(call.game, 1);
       Mine(call.game).set("Emblem", call["Emblem"]);
     }},
    {"legion.php?do=UpEmblem",
     [](Call& call) {
       NeedDuty(call.game, 1);
       // The terms are filed under the present level, so they price the step to the next one. A
       // level without terms is the highest.
       const Json terms = Rules(call.game)["Emblem"][Mine(call.game)["EmblemLevel"].text()];
       if (!terms) throw Refusal("There is no finer frame.");
       call.player.Pay("Cash", terms["Cash"].integer());
       Add(Mine(call.game), "EmblemLevel", 1);
       call.answer.set("data", Json::Object({{"Cash", terms["Cash"]}}));
     }},

    {"legion.php?do=GetMember",
     [](Call& call) {
       call.acts = false;
       const Json members = People(call.game).members;
       Refresh(call.game, members);
       // The list got its figure from the player's wins, while donations are added to MyInfo; the
       // latter is the one to show.
       members[0].set("Contribute", Me(call.game)["Contribute"]);
     }},
    {"legion.php?do=Transfer",
     [](Call& call) {
       NeedDuty(call.game, 1);
       // Without this check the player would be made head and then set to duty 5 below, leaving
       // the legion without a head.
       if (call["TransferUid"] == call.player.id()) throw Refusal("You are the head already.");
       MakeHead(call.game, Need(People(call.game).members, "Uid", call["TransferUid"]));
       SetDuty(call.game, 5);
     }},
    {"legion.php?do=Out",
     [](Call& call) {
       const Json members = People(call.game).members;
       // One must outrank the member to be sent away, and have duty 2 at least. For a member of
       // duty 5 the limit is min(2, 4) = 2, for one of duty 2 it is 1, and for the head it is 0,
       // which no duty meets.
       NeedDuty(call.game,
                std::min(2, static_cast<int>(Need(members, "Uid", call["OutUid"])["Duty"].integer()) - 1));
       Remove(members, "Uid", call["OutUid"]);
       Count(call.game);
     }},
    {"legion.php?do=ApplyList",
     [](Call& call) {
       call.acts = false;
       People(call.game);
     }},
    {"legion.php?do=Handle",
     [](Call& call) {
       NeedDuty(call.game, 3);
       Membership people = People(call.game);
       const Json applicant = Need(people.applicants, "Uid", call["ApplyUid"]);
       // Any other type turns the applicant down. Either way the application is removed, and an
       // accepted one already carries duty 5 from People.
       if (call["Type"] == "1") people.members.push(applicant);
       Remove(people.applicants, "Uid", call["ApplyUid"]);
       Count(call.game);
     }},

    {"legion.php?do=Resources",
     [](Call& call) {
       // Fetched in a statement of its own, so that a player without a legion is refused before
       // Gold takes any coins.
       Json mine = Mine(call.game);
       Add(mine, "Resources", Gold(call));
     }},
    {"legion.php?do=Donate",
     [](Call& call) {
       Mine(call.game);
       Json tech = call.game.Data("legion.php?do=GetTech")["Techs"][call["TechType"]];
       if (!tech.has("Level")) throw Refusal("Nobody studies that.");
       // Type 3 gives coins, a point for each full thousand: 4500 coins make 4 points. The other
       // types cost cash, one for each point, 100 or 20.
       const std::int64_t points = call["Type"] == "3" ? Gold(call) / 1000 : call["Type"] == "1" ? 100 : 20;
       if (call["Type"] != "3") call.player.Pay("Cash", points);
       // Progress is text such as "150/200". With 100 points more it comes to 250, which raises
       // the level by 1 and leaves "50/200"; a large gift can raise several levels at once.
       const auto progress = Text::Whole(Pieces(tech["Progress"].text(), '/')[0]).value_or(0) + points;
       tech.set("Level", tech["Level"].integer() + progress / 200);
       tech.set("Progress", fmt::format("{}/200", progress % 200));
       // The tech just raised may be the one that Schooling reads, so the stored bonus is worked
       // out again.
       Own(call.game).set("StrengExpAdd", Schooling(call.game));
       Honour(call.game, points);
     }},
    {"legion.php?do=Shop",
     [](Call& call) { call.answer["data"].set("BuyTime", WaitLeft(call.game, kQuartermaster)); }},
    {"legion.php?do=Buy",
     [](Call& call) {
       const std::int64_t price = TableCard(call.game, call["CardId"])["Glory"].integer();
       if (WaitLeft(call.game, kQuartermaster) > 0) throw Refusal("The quartermaster is resting.");
       if (Me(call.game)["Honor"].integer() < price) throw Refusal("You have not enough honour.");
       Add(Me(call.game), "Honor", -price);
       GiveCard(call.game, call["CardId"]);
       Wait(call.game, kQuartermaster, kBuyWait);
       call.answer.set("data", Json::Object({{"BuyTime", kBuyWait}, {"Honor", Me(call.game)["Honor"]}}));
     }},
    {"legion.php?do=ClearBuyTime",
     [](Call& call) {
       const Json rules = Rules(call.game);
       // Whole numbers, divided first: a time of 10 and a cash of 2 give 60 / 10 * 2 = 12. The
       // time must not be 0, and a remainder is dropped, so a time of 7 counts 8 steps.
       const auto price =
           60 / rules["shop_clear_user_cd_time"].integer() * rules["shop_clear_user_cd_cash"].integer();
       call.player.Pay("Cash", price);
       Wait(call.game, kQuartermaster, 0);
       call.answer.set("data", Json::Object({{"Cash", price}}));
     }},
};

}  // namespace
}  // namespace sample
