#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/sound/Sound.h"
#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

class MainInterface;

// Who stands in the hub and talks with the player: a picture, a bubble in which her lines are written, and a
// voice for them. The server knows all girls; the player's choice is kept on this device.
class PosterGirlController : public Component {
 public:
  enum class Type {
    Default,
    Greeting,
    Activity,
    Impatient
  };  // of a line; its number is part of the voice's name
  struct Profile {
    std::string ID, Name;
    std::map<Type, Json> SeRiFu;  // her lines; a kind that she lacks is missing
  };

  static inline Ref<PosterGirlController> Controller;  // null while there is no hub
  static inline std::vector<Profile> PostGirlInfo;     // all girls
  static std::string DefaultID();                      // the chosen one
  static void SetDefaultID(std::string_view id);       // she comes when the player is back in the hub
  static double Volumn() { return _fKanBanVolumn; }    // of the voice
  static void SetVolumn(double volume);

  void Init(MainInterface& hub);
  void PrepareReloadYourWife();  // another girl was chosen, and the player is back
  bool ClickedPosterGirl();      // whether the pointer is on her; she answers then
  void OnClickYourWife();
  void BeginTalk(Type kind);
  void ModelTalk(std::string words);  // says them, unless she is speaking
  void modelMusic(std::shared_ptr<const Clip> voice);
  void CloseTalk();
  void ResetClickCount() { m_nClickCount = 0; }

  bool IsTalking = false;

  void Frame() override;
  CALLS(PosterGirlController)

  FIELD(Object, m_objKanbanObj);
  FIELD(Texture, m_texYourWife);
  FIELD(UIPanel, m_objTalkParent);
  FIELD(Label, m_labTalk);
  FIELD(SoundSource, m_audioPlayer);
  SETTING(int, m_nCheckArea, 12);      // a tap this near counts, in pixels of her picture
  SETTING(int, m_nCheckPrecision, 4);  // so many are looked at once

 private:
  Task<> LoadGirls();
  void OnGetPosterData(const Json& data);
  Task<bool> LoadYourWife();
  Task<> Switch(std::string id);
  const Profile* GetCurKanBanSeRifu();
  void Show(bool shown);
  void Fade(bool shown);
  void Open(bool open);
  void Say(std::string words);
  bool Has(Type kind) const { return lines_.contains(kind); }
  Task<> YourWifeTalk(std::string text);
  Task<> YourWifeTalkOver();

  static inline double _fKanBanVolumn = 1;
  static inline std::string _strDefaultID;

  Ref<MainInterface> hub_;
  std::vector<Texture*> Pictures() const { return m_objKanbanObj->AllBelow<Texture>(); }
  std::string CurrentID, m_strServerKanBanID;
  std::map<Type, Json> lines_;
  std::string m_strCurTalk;
  double m_fCurSeRiFuTime = 0;             // how long her voice still needs
  double m_fCounter = 0, m_fIdelTime = 0;  // since the last line, and when her patience is back
  int m_nClickCount = 0;
  int talk_ = 0;  // counts what she says: an older line ends when a newer one begins
  bool Operating = true, m_bLoaded = false, m_bShow = false, m_bGreeting = false;
};
