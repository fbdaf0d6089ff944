#pragma once

#include "features/palace/EndlessPalaceData.h"
#include "ui/kit/details/SkillDiscrptionHtml.h"

// The tag of a relic keyword.
class Keyword2 : public Component {
 public:
  void Init(const std::string& id);
  void SetBottomStatus(int type);  // 0 plain, 1 it fits the scene, 2 it is at work there
  void SetLabAlpha(float alpha) { mLabName->color = Color{1, 1, 1, alpha}; }
  void OnClickedSelf();
  CALLS(Keyword2, OnClickedSelf)
  FIELD(Label, mLabName);
  FIELD(Object, mBottom1, mBottom2, mBottom3);
  std::string ID;
};

// The tag of a scene keyword. One that the table lacks removes itself.
class Keyword3 : public Component {
 public:
  static constexpr float kPale = 0.75f;
  // 0 out of reach, 1 the player's relics could activate it, 2 those that are picked do.
  static int StatusOf(const std::string& id, const palace::Ids& activated = {});

  void Init(int type, const std::string& id, int status);  // type 0 ignores touches
  void SetStatus(int status);
  std::string GetDes() const { return Data ? Data->Description : ""; }
  void OnClickedSelf();
  CALLS(Keyword3, OnClickedSelf)
  FIELD(Label, mLabName);
  FIELDS(Object, mBottoms);
  std::string ID;
  int Status = 0;

 private:
  std::optional<KeyWordLevel> Data;
  int Type = 0;
};

// A scene keyword with its description.
class LevelKeywordInfo : public Component {
 public:
  void Init(const std::string& id, int status);
  void SetStatus(int status);
  CALLS(LevelKeywordInfo)
  FIELD(Keyword3, mKeyword);
  FIELD(SkillDiscrptionHtml, mLabInfo);
  std::string ID;

 private:
  std::string description_;
};
