#include <gtest/gtest.h>

#include <iterator>
#include <regex>
#include <set>

#include "Harness.h"
#include "TempAssets.h"
#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

// Looks through all layouts, the English texts that they name, and the texts and paths of layouts in the
// sources.

namespace fs = std::filesystem;

namespace {

std::string ReadFile(const fs::path& path) {
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

class Inspection {
 public:
  explicit Inspection(const fs::path& sources) {
    for (const std::string& path : Assets::List("texts", ".json")) ReadTexts(path);
    for (const std::string& path : Assets::List("", ".xml")) CheckLayout(path.substr(0, path.size() - 4));
    for (auto& entry : fs::recursive_directory_iterator(sources)) {
      const std::string kind = entry.path().extension();
      if (kind == ".cpp" || kind == ".h") CheckSource(entry.path());
    }
  }
  const std::set<std::string>& problems() const { return problems_; }

 private:
  void ReadTexts(const std::string& path) {
    try {
      const Json table = Json::Parse(*Assets::Read(path));
      auto& ids = texts_[fs::path(path).parent_path().filename()];
      for (auto [id, text] : table.members()) {
        const auto [first, fresh] = ids.emplace(id, path);
        if (!fresh) problems_.insert(fmt::format("{}: {} is a text of {} already", path, id, first->second));
      }
    } catch (const JsonError& problem) {
      problems_.insert(path + ": " + problem.what());
    }
  }

  void CheckLayout(const std::string& path) {
    try {
      auto layout = Layout::Load(path);
      for (const std::string& problem : layout->Check()) problems_.insert(problem);
      layout->ForEachAttribute([&](std::string_view name, std::string_view text, const std::string& place) {
        if (name != "id" && !name.ends_with("Id")) return;
        if (!texts_["en"].contains(text))
          problems_.insert(fmt::format("{}: no English text {}", place, text));
      });
    } catch (const LayoutError& problem) {
      problems_.insert(problem.what());
    }
  }

  void CheckSource(const fs::path& file) {
    const std::string source = ReadFile(file);
    CheckTexts(file, source);
    CheckPaths(file, source);
  }

  // Literals that are the first argument of whatever shows a text by its id, or a choice of that argument.
  void CheckTexts(const fs::path& file, const std::string& source) {
    static const std::regex shows(
        R"re(\b(FillByKey|Tell|PopupMsgByKey|NoticeUI::Create|AgreeCancelBox::Ask|AskWithRecharge|RectConfirmBox::Show)\()re"
        R"re(\s*(?:[^,;{}+]*?\?\s*"([\w.\-]+)"\s*:\s*)?"([\w.\-]+)"\s*[,)])re");
    for (std::sregex_iterator found(source.begin(), source.end(), shows), end; found != end; ++found) {
      if (InComment(source, static_cast<std::size_t>(found->position()))) continue;
      for (const int choice : {2, 3}) {
        const std::string id = (*found)[choice];
        if (!id.empty() && !texts_["en"].contains(id))
          problems_.insert(fmt::format("{}: no English text {}",
                                       Place(file, source, static_cast<std::size_t>(found->position(choice))),
                                       id));
      }
    }
  }

  static bool InComment(const std::string& source, std::size_t at) {
    const std::size_t line = source.rfind('\n', at) + 1;
    return source.substr(line, at - line).find("//") != source.npos;
  }
  static std::string Place(const fs::path& file, const std::string& source, std::size_t at) {
    const auto before = source.begin() + static_cast<std::ptrdiff_t>(at);
    return fmt::format("{}:{}", file.string(), 1 + std::count(source.begin(), before, '\n'));
  }

  // A literal that ends in a slash, or has a place to fill in, is only the beginning of a path.
  void CheckPaths(const fs::path& file, const std::string& source) {
    for (std::size_t at = source.find("\"GUI/"); at != source.npos; at = source.find("\"GUI/", at + 1)) {
      const std::string path = source.substr(at + 1, source.find('"', at + 1) - at - 1);
      if (InComment(source, at) || path.ends_with('/') || path.find('{') != path.npos) continue;
      if (Assets::Has(path + ".xml")) continue;
      problems_.insert(fmt::format("{}: nobody has laid out {}", Place(file, source, at), path));
    }
  }

  std::map<std::string, std::map<std::string, std::string, std::less<>>> texts_;  // language, id: its file
  std::set<std::string> problems_;
};

using Layouts = Harness;

TEST_F(Layouts, AreAllSound) {
  const Inspection inspection("src");
  EXPECT_TRUE(inspection.problems().empty())
      << inspection.problems().size() << " problems (layouts and texts lie in " << Assets::Folder() << "):\n"
      << fmt::format("{}", fmt::join(inspection.problems(), "\n"));
}

// The example in docs/, and what it needs.

struct GiftItem : Component {
  FIELD(Texture, m_texGift);
  FIELD(Label, m_labName);
  FIELD(Label, m_labPrice);
  void OnClickChoose() {}
  CALLS(GiftItem, OnClickChoose)
};

struct GiftShop : Component {
  FIELD(Grid, m_gridGifts);
  FIELD(Template, m_prefabGift);
  FIELD(TextInput, m_inputCard);
  FIELD(PopupList, m_popupPaper);
  FIELD(Slider, m_sliderRibbon);
  FIELD(CheckBox, m_checkSecret);
  FIELD(UIPanel, m_panelSent);
  FIELD(Label, m_labPaperCost);
  FIELD(Label, m_labRibbonCost);
  void OnClickClose() {}
  void OnClickClear() {}
  void OnClickSend() {}
  void OnClickSent() {}
  void OnRibbonChanged() {}
  CALLS(GiftShop, OnClickClose, OnClickClear, OnClickSend, OnClickSent, OnRibbonChanged)
};

namespace flowers {
struct GiftItem : Component {
  FIELD(Texture, m_texRose);
  CALLS(GiftItem)
};
}  // namespace flowers

// Takes the place of a class that the client will have.
struct TextById : Component {
  SETTING(std::string, id, {});
  CALLS(TextById)
};
void NeedTextsById() {
  static ComponentKind kind = ComponentKind::Of<TextById>();
  kind.name = "StringIDLabel";
  if (!ComponentKind::Find(kind.name)) ComponentKind::Register(kind);
}

TEST_F(Layouts, TheExampleInThePageAboutThemIsSound) {
  NeedTextsById();
  const std::string example = ReadFile("docs/GiftShop.xml");
  EXPECT_EQ(Layout::Parse(example, "docs/GiftShop")->Check(), std::vector<std::string>());
  EXPECT_NE(ReadFile("docs/layouts.md").find(example), std::string::npos)
      << "docs/layouts.md shows another one";
}

TEST_F(Layouts, EachKindOfFaultIsFound) {
  TempAssets assets;
  assets.Write("texts/en/shop.json", R"({"ui_buy": "Buy"})");
  assets.Write("texts/en/bad.json", "{");
  assets.Write("texts/chs/shop.json", R"({"ui_buy": "买", "ui_sell": "卖"})");
  struct Case {
    std::string_view path, text, problem;
  };
  constexpr Case kCases[] = {
      {"GUI/Good.xml",
       "<object>\n<object class='GiftItem' unbound='m_texGift m_labName m_labPrice'/></object>", ""},
      {"GUI/Torn.xml", "<object>", "GUI/Torn.xml:1: "},
      {"GUI/Unbound.xml", "<box class='GiftItem'>\n<label field='m_labName'/></box>",
       "GUI/Unbound.xml:1: unbound fields: m_texGift m_labPrice"},
      {"GUI/Call.xml",
       "<object class='GiftItem' unbound='m_texGift m_labName m_labPrice'>\n"
       "<button click='OnClik'/></object>",
       "GUI/Call.xml:2: no class around has the operation OnClik"},
      {"GUI/Id.xml", "<object>\n<button id='ui_buy'/><button id='ui_sell'/></object>",
       "GUI/Id.xml:2: no English text ui_sell"},
      {"src/Open.cpp", "// \"GUI/Old\"\nOpen(\"GUI/Good\", \"GUI/\" + name,\n  \"GUI/Lost\");",
       "src/Open.cpp:3: nobody has laid out GUI/Lost"},
      {"src/Say.cpp",
       "Tell(\"ui_buy\");\nFillByKey(sold == \"0\" ? \"ui_buy\" : \"ui_lost\", {});\nFillByKey(\"ui_\" + "
       "name);",
       "src/Say.cpp:2: no English text ui_lost"},
      {"texts/en/store.json", R"({"ui_buy": "Purchase"})", "ui_buy is a text of texts/en/"},
      {"GUI/Apart.xml", "<object class='flowers::GiftItem' unbound='m_texRose'/>", ""},
      {"src/Bad.h", "", "texts/en/bad.json: "},
  };
  for (const Case& file : kCases) assets.Write(file.path, file.text);
  const Inspection inspection(assets.folder() / "src");
  const std::string all = fmt::format("{}", fmt::join(inspection.problems(), "\n"));
  for (const Case& file : kCases)
    EXPECT_NE(all.find(file.problem), all.npos) << file.problem << "\n in \n" << all;
  EXPECT_EQ(inspection.problems().size(), std::size(kCases) - 2) << all;
}

}  // namespace
