/*
 * Follows the texts of skills from their markup to the screen: the popups that links open, the
 * notes and card links put into a description, and the rows that tell why a skill cannot be used.
 * The fixture loads the static tables from a sample server, because links are resolved by id
 * against them. Markup and rows are also tested with skills parsed from small JSON texts, so that
 * each case sets just the fields it needs.
 */
#include "core/ResourceSystem.h"
#include "data/static/DatabaseController.h"
#include "data/static/SeasonDataBase.h"
#include "data/static/SkillDataBase.h"
#include "sample/Server.h"
#include "ui/kit/Kit.h"
#include "ui/kit/details/CardRuneDetailsBox.h"
#include "ui/kit/details/DetailSkillItem.h"
#include "ui/kit/details/SkillMarkup.h"

namespace {

class SkillTexts : public Kit {
 protected:
  SkillTexts() {
    GameClient::Instance().m_strHost = server.address();
    bool done = false;
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { done = true; }});
    EXPECT_TRUE(StepUntil([&] { return done; }));
  }
  static std::string Read(const Component& text) {
    std::string all;
    for (Label* piece : text.object().AllBelow<Label>()) all += *piece->text;
    return all;
  }
  sample::Server server;
};

TEST_F(SkillTexts, LinksOpenOnePopupAfterAnother) {
  CardRuneDetailsBox::Open("card:1");
  StepFor(0.3);
  Save("popup-card");
  auto* card = UISystem::FindMessageBox<CardRuneDetailsBox>();
  ASSERT_TRUE(card);
  EXPECT_EQ(*card->label_title->text, "Lantern Apprentice");
  EXPECT_EQ(*card->label_hp->text, "180");
  auto links = card->object().AllBelow<HtmlLinkText>();
  ASSERT_EQ(links.size(), 4u);  // each skill of the card

  Input::Tap(links.at(1)->object());
  StepFor(0.3);
  Save("popup-skill");
  // Looked up afresh, because following a link replaces the popup and the earlier pointer must not
  // be used any more.
  auto* skill = UISystem::FindMessageBox<CardRuneDetailsBox>();
  ASSERT_TRUE(skill);
  EXPECT_EQ(*skill->label_title->text, "Trim the Wick");
  ASSERT_EQ(camera->AllBelow<CardRuneDetailsBox>().size(), 1u);

  Input::Tap(skill->object().AllBelow<HtmlLinkText>().at(0)->object());
  StepFor(0.4);
  EXPECT_EQ(*UISystem::FindMessageBox<CardRuneDetailsBox>()->label_title->text, "Lantern");
  // A press well away from the popup closes it without opening another.
  Input::Press({-500, -250}, 1);
  Input::Release(1);
  StepFor(0.3);
  EXPECT_FALSE(UISystem::FindMessageBox<CardRuneDetailsBox>());
}

TEST_F(SkillTexts, WhatIsNotKnownIsNamedAllTheSame) {
  // An unknown skill or card has no name to show and gets question marks, while a keyword can
  // still be titled with its own word.
  for (const auto& [link, title] :
       {std::pair{"skill:1", "????"}, {"card:777", "????"}, {"keyword:fog", "fog"}}) {
    CardRuneDetailsBox::Open(link);
    StepFor(0.3);
    EXPECT_EQ(*UISystem::FindMessageBox<CardRuneDetailsBox>()->label_title->text, title);
  }
}

TEST_F(SkillTexts, NotesAndCardsArePartOfADescription) {
  const SkillData noted(Json::Parse(R"({"DESCRIBE_EXTRA": "once"})"));
  // A note on its own stands on the left; under a description it moves to the right and gets
  // dashes before it.
  const std::string alone = skill_markup::Describe(noted, "", "0"),
                    below = skill_markup::Describe(noted, "x", "0");
  EXPECT_EQ(alone, R"(<p/><p align="left"><font size="18" color="#aaaaaa">once</font></p>)");
  EXPECT_EQ(below, R"(x<p/><p align="right"><font size="18" color="#aaaaaa">— — once</font></p>)");
  const SkillData plain(Json::Parse("{}"));
  EXPECT_EQ(skill_markup::Describe(plain, "Calls ExtraCard.", "10002"),
            R"(Calls <a href="card:2"><u>Dockside Cat</u></a>.)");
}

TEST_F(SkillTexts, RowsTellWhyASkillRests) {
  Object& table = Object::Create("table", camera);
  table.Add<UIPanel>().sortingOrder = 5;
  table.SetPosition({-280, 100});
  auto& row = *ResourceSystem::Load<Layout>("GUI/CommonWindows/CardRuneInfo/DetailSkillItem")
                   ->Create(&table)
                   .Get<DetailSkillItem>();
  const SkillData everywhere(Json::Parse(R"({"Name": "A", "DESCRIBE_NEW": "Text", "Season": "0"})"));
  const SkillData never(Json::Parse(R"({"Name": "B", "DESCRIBE_NEW": "Text", "Season": "9"})"));
  // Set after the tables have loaded. The skill of season 9 is judged by this value, as its case
  // names no season.
  SeasonDataBase::Instance().SeasonGlobal = 2;
  struct Case {
    const SkillData* skill;
    DetailSkillItem::Use use;
    std::string_view note;  // empty: the card can use it
  };
  // Season 0 fits season 5 unless the check is strict. The last case has no skill at all and must
  // show no note.
  for (const auto& [skill, use, note] : {
           Case{&everywhere, {.season = 5}, ""},
           Case{&everywhere, {.season = 5, .strictly = true}, "Rests this season"},
           Case{&everywhere, {.unlockLevel = 10, .locked = true}, "From level 10"},
           Case{&never, {}, "Rests this season"},
           Case{nullptr, {}, ""},
       }) {
    // One row serves all the cases, so each call must also clear what the one before has left: the
    // last case follows a greyed row.
    row.SetSkill(skill, use);
    EXPECT_EQ(row.label_unlockCondition->object().shown(), !note.empty());
    EXPECT_EQ(*row.label_name->grey, !note.empty());
    if (!note.empty()) EXPECT_EQ(row.label_unlockCondition->text(), note);
  }
  // A skill from the loaded table, so that the saved picture shows a real description.
  row.SetSkill(SkillDataBase::Instance().GetSkillData("101"), {});
  row.SetWash(1, 2, 3);
  Save("skill-row");
  EXPECT_EQ(*row.label_washtime->text, "Washed: 1   Super: 2   High: 3");
}

}  // namespace
