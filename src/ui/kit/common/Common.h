#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/drawing/Geometry.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Task.h"
#include "platform/system/Time.h"

class Button;
class CardData;
class Object;
class Texture;

// Small services that every window uses.
class Common {
 public:
  static constexpr int Card_Level_Max = 15;
  // Whoever uses up a card of so many stars, or a card or rune of such a level, is asked first.
  static constexpr int Elite_Star = 4, CardLevel_Warn = 5, RuneLevel_Warn = 4;
  static constexpr int Elite_Star_For_Share = 5;  // a new card with so many stars can be shown to friends
  static constexpr std::string_view m_mysticMazeMapID = "100";
  static constexpr std::string_view DefaultGS_ID = "1004712903";  // the game server without a key of its own
  static constexpr double m_UpdatePlayGroundState = 150;          // seconds
  // Preferences: the game was entered, and the player's age.
  static constexpr std::string_view m_strLoginedGame = "loginedGame", m_strGameAgeKey = "gameAge";

  // Puts the values in place of "$0" to "$9". A "$" without a value stays, and what a value holds is not
  // filled again.
  static std::string FillString(std::string_view fill, const std::vector<std::string>& paramList);
  // The same for a text of the language table; empty for an id that the table lacks.
  static std::string FillByKey(std::string_view key, const std::vector<std::string>& paramList = {});

  // What an award is called: a card by its name, coins by the player's word for them. Empty for what has no
  // name.
  static std::string GetAwardNameByAwardType(std::string_view awardType, std::string_view awardValue,
                                             std::string_view awardNum);

  static std::string RandomString(int length);
  // The three characters that invite codes of this game server begin with; none for the default server's, and
  // for what is no server's id.
  static std::string GenerateGSKey(std::string_view id);

  static std::string ShortColorString(Color color);       // "FF8000"
  static std::string strToIntStr(std::string_view text);  // "f" is "15", and what is no such letter stays
  static bool IsRuChar(char32_t letter);                  // Russian

  // Times that servers count since 1970, on this device's clock. A text that is no number throws.
  static Clock::Date GetTime(std::string_view seconds);
  static Clock::Date GetPPTime(std::string_view milliseconds);  // of the account service
  static Clock::Date GetTime_New(std::int64_t stamp, bool Millisecond);
  static std::int64_t GetStamp_New(const Clock::Date& time, bool Millisecond);
  static std::int64_t ConvertDateTimeInt(const Clock::Date& time);  // without regard to any zone, in seconds
  static std::int64_t Epoch();                                      // now, in seconds

  static Clock::Date GetTimeDateBySceonds(int seconds);  // after the beginning of the year 1

  // Greys an object and all below it, or gives them their colours back, whoever has greyed them.
  static void setGrayColor(Object& object, bool isGray);

  // A button that is not offered now turns grey and hears nothing, or tells why when it is clicked:
  //
  //   Common::disabledBtn(*m_btnSkip);
  //   m_skip = Common::setLevelfunctionName(*m_btnSkip, "ShowSkipLockTip");
  //   Common::availableBtn(*m_btnSkip, m_skip);  // as it was
  struct ClickTarget {
    Ref<Object> target;
    std::string operation;
  };
  static void disabledBtn(Button& button);
  // Answers whom its clicks have called until now. Without a target they go on calling the same one.
  static ClickTarget setLevelfunctionName(Button& button, std::string_view operation,
                                          Object* target = nullptr);
  static void availableBtn(Button& button, const ClickTarget& click);

  // Draws an object, such as an effect, in front of the panel that it was put into.
  static void UpdateRendererSortingOrder(Object& object);

  // Where pictures lie. A contract card has the picture of the card that it is about, and an id that is none
  // the default one.
  static std::string GetCardImgPath(std::string_view cardId);
  static std::string GetCardHeadPath(std::string_view cardId,
                                     std::string_view sex = "0");  // "0": a player's own
  static std::string GetLegionHeadPath(std::string_view badge);
  static std::string GetRuneImgPath(std::string_view runeId);  // with its shadow
  static std::string GetRuneIconPath(std::string_view runeId);
  static std::string GetCardLargeFramePath(std::string_view race, bool isEvolution, bool isContract);
  static std::string GetCardSmallFramePath(std::string_view race, bool isEvolution, bool isContract);
  static std::string GetCardShowFramePath(std::string_view race);
  static std::string GetRuneFramePath(std::string_view property);

  // Show a picture, and nothing that was asked for earlier. They take null for a texture that a layout does
  // without.
  static void LoadPropImg(std::string_view propId, Texture* texture);
  static void LoadPropIcon(std::string_view icon, Texture* texture);
  static void LoadCardImg(std::string_view cardId, Texture* texture, int skin = 0);
  static void LoadCardHead(std::string_view cardId, Texture* texture, int skin = 0);
  static Task<> LoadImagTexture2Async(std::string address, Texture* texture);  // from the web

  // Put the shimmer of a rare card, or of its skin, on a card or on its head, in place of what shimmers
  // there.
  static void LoadCardSkinFliker(const CardData* card, int skinId, Object& parent, float scale);
  static void LoadCardSkinHeadFliker(const CardData* card, int skinId, Object& parent, float scale);
};
