#pragma once

#include <optional>

#include "features/assistant/AssistantScript.h"
#include "features/assistant/CharacterModel.h"
#include "net/GameServer.h"
#include "platform/widgets/Widgets.h"

// The one poster girl who can be talked to. She plays scenes that the server has written: each has a motion,
// a line and perhaps answers to choose from, and leads on by her mood, by taps on her, and by news of the
// player. She speaks with the poster girl's bubble and voice.
class AssistantController : public Component {
 public:
  void Started() override;
  void Frame() override;

  void OnClickHead() { ClickHeadBody("head"); }
  void OnClickBody() { ClickHeadBody("body"); }
  void OnDialog1() { DialogSelect(0); }
  void OnDialog2() { DialogSelect(1); }
  void OnDialog3() { DialogSelect(2); }
  void OnClickInteraction();  // what is new?
  void Click_Role(const std::string& scene);
  void User_Choice(const std::string& scene) { userChoiceScenes = scene; }

  const std::string& scene() const { return scenesName; }
  int Mood();

  void checkUserInfoChange();
  void UpDateInteraction() { hasShowInteraction = false; }
  CALLS(AssistantController, OnClickHead, OnClickBody, OnDialog1, OnDialog2, OnDialog3, OnClickInteraction,
        Click_Role, User_Choice, checkUserInfoChange, UpDateInteraction)

  FIELD(CharacterModel, _model);
  FIELD(Object, m_pobjDiaologPanel, m_pobjContent);
  FIELDS(Button, m_pobj_Btn);  // the answers
  FIELD(Object, m_pobjTips);   // she has news

 private:
  void OnInteraction(const GameServer::Response& answer);
  void Welcome();
  void playScene();
  void ChangeScenes(const std::string& name);
  void ForceChangeScenesToEndJump();
  void playMotion();
  void ShowDialog();
  void DialogSelect(int answer);
  void Talk();
  void ClickHeadBody(std::string_view part);
  Task<> changMoodToSever();
  void Notice(const std::string& name, bool afterThisScene);
  std::string News() const;

  Json ScenesDic;  // absent until the server has told them
  std::string scenesName;
  Json scenesData;
  Json dialog_;  // the answers on the screen, which stay when their scene is over
  bool welcome = false;
  std::optional<int> _mood;

  // What is to be played next, in this order.
  std::string userChoiceScenes, clickRoleScenes, noticeScenes;
  bool isClickInteraction = false;  // the last of these does not wait for the end of the motion

  assistant::Known known_;
  bool hasShowInteraction = false;  // the player has asked for news in this interval
};
