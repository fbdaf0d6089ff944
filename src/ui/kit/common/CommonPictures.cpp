/*
 * Turns ids into the asset paths of pictures and hands those paths to ImgLoader, which puts them
 * on textures. Card paths pass through PictureId, which settles contracts and shared pictures, and
 * then CardPicture, which adds the folder; a skin is appended last. The second half hangs shimmer
 * effects on cards: ShimmerOf chooses kind and level, PutShimmer swaps the effect object, and the
 * two public functions size it for a whole card or for a head. No state is kept here, as an
 * earlier shimmer is found again by its object's name.
 */
#include "core/ResourceSystem.h"
#include "data/static/CardDataBase.h"
#include "data/static/SkinDataBase.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

// Common: which picture belongs to what, and how it gets on the screen.

namespace {

constexpr std::string_view kFrames = "Imgs/Frames/";
constexpr int kContracts =
    10000;  // the id of a card about which there is a contract, and this, is the contract's

// Cards can share a picture. Empty when the id is none.
std::string PictureId(std::string_view cardId) {
  auto id = Text::Whole(cardId);
  if (!id) return {};
  // An id of 10123 stands for the contract about card 123 and is looked up as "123". The
  // comparison is strict, so 10000 itself stays 10000.
  const std::string base = std::to_string(*id > kContracts ? *id - kContracts : *id);
  const CardData* card = CardDataBase::Instance().GetCardForID(base);
  const std::string shared = card ? card->ImageId() : "";
  // A card that the table lacks keeps its own number, and so does one whose ImageId is empty or
  // "0".
  return shared.empty() || shared == "0" ? base : shared;
}

std::string CardPicture(std::string_view kind, std::string_view cardId) {
  const std::string id = PictureId(cardId);
  // The kind carries both the folder and the beginning of the file name: "Heads/img_photoCard"
  // with id 57 gives "Imgs/Cards/Heads/img_photoCard_57".
  return id.empty() ? "Imgs/Defaults/img_maxCard_default" : fmt::format("Imgs/Cards/{}_{}", kind, id);
}

std::string WithSkin(std::string path, int skin) {
  // Skin 2 turns "img_photoCard_57" into "img_photoCard_57-2"; 0 and below mean the plain picture.
  return skin > 0 ? fmt::format("{}-{}", path, skin) : path;
}

std::string_view FrameOf(std::string_view race) {
  // Race 99 has no frame name of its own and borrows that of 98.
  return race == "99" ? "98" : race;
}
std::string_view Evolved(std::string_view race, bool isEvolution) {
  // Races 97 and 100 look the same evolved or not, so they never get the "E". Callers pass the
  // real race here, not the one from FrameOf.
  return isEvolution && race != "97" && race != "100" ? "E" : "";
}

}  // namespace

std::string Common::GetCardImgPath(std::string_view cardId) {
  return CardPicture("Img/img_maxCard", cardId);
}

std::string Common::GetCardHeadPath(std::string_view cardId, std::string_view sex) {
  // Has to come before the general case: PictureId would take "0" for a number, and the sex would
  // be lost.
  if (cardId == "0") return fmt::format("Imgs/Defaults/img_photoCard_0_{}", sex);
  // An id with an underscore names its skin already: "57_2" becomes "57-2", the form that WithSkin
  // builds. It skips PictureId, so neither contracts nor shared pictures are resolved for it.
  if (cardId.find('_') == cardId.npos) return CardPicture("Heads/img_photoCard", cardId);
  std::string withSkin(cardId);
  std::ranges::replace(withSkin, '_', '-');
  return "Imgs/Cards/Heads/img_photoCard_" + withSkin;
}

std::string Common::GetLegionHeadPath(std::string_view badge) {
  return fmt::format("Imgs/legion/badge{}", badge);
}
std::string Common::GetRuneImgPath(std::string_view runeId) {
  return fmt::format("Imgs/Runes/shade/img_rune_{}", runeId);
}
std::string Common::GetRuneIconPath(std::string_view runeId) {
  return fmt::format("Imgs/Runes/noshade/img_rune_{}", runeId);
}

std::string Common::GetCardLargeFramePath(std::string_view race, bool isEvolution, bool isContract) {
  // A contract replaces the race in the name, but the race still decides about the "E": an evolved
  // contract of race 97 gets "cardFrameL_10000" alone.
  return fmt::format("{}CardFrame/cardFrameL_{}{}", kFrames, isContract ? "10000" : FrameOf(race),
                     Evolved(race, isEvolution));
}
std::string Common::GetCardSmallFramePath(std::string_view race, bool isEvolution, bool isContract) {
  // These two races use the large frame at the small size too, whether or not the card is a
  // contract.
  if (race == "98" || race == "99") return GetCardLargeFramePath(race, isEvolution, isContract);
  return fmt::format("{}CardFrame_Small/{}{}", kFrames,
                     isContract ? "cardFrameL_10000" : fmt::format("cardFrameS_{}", race),
                     Evolved(race, isEvolution));
}
std::string Common::GetCardShowFramePath(std::string_view race) {
  // These races take the large frame here, always the plain one, as this path knows nothing of
  // evolution or contracts.
  if (race == "97" || race == "100") return GetCardLargeFramePath(race, false, false);
  return fmt::format("{}CardShowFrame/cardShowFrame_{}", kFrames, FrameOf(race));
}
std::string Common::GetRuneFramePath(std::string_view property) {
  return fmt::format("{}RuneFrame/runeFrame_{}", kFrames, property);
}

void Common::LoadPropImg(std::string_view propId, Texture* texture) {
  ImgLoader::Show(texture, fmt::format("Imgs/props/ICON{}", propId));
}
void Common::LoadPropIcon(std::string_view icon, Texture* texture) {
  ImgLoader::Show(texture, fmt::format("Imgs/props/{}", icon));
}
void Common::LoadCardImg(std::string_view cardId, Texture* texture, int skin) {
  ImgLoader::Show(texture, WithSkin(GetCardImgPath(cardId), skin));
}
void Common::LoadCardHead(std::string_view cardId, Texture* texture, int skin) {
  ImgLoader::Show(texture, WithSkin(GetCardHeadPath(cardId), skin));
}
Task<> Common::LoadImagTexture2Async(std::string address, Texture* texture) {
  return ImgLoader::ShowRemote(texture, std::move(address));
}

// Shimmers

namespace {

// The name under which PutShimmer finds what an earlier call has made. Another child of this name
// directly below the parent would be destroyed as well.
constexpr std::string_view kFlicker = "flicker_efeect";
constexpr int kStrong = 4;  // from this level on one shimmer, made for the largest card, serves all sizes

struct Shimmer {
  std::string_view kind;
  int level = 0;
};
Shimmer ShimmerOf(const CardData* card, int skinId) {
  if (!card) return {};
  // Below 1 there is no skin, and the card's own shimmer counts.
  if (skinId < 1) return {"card", card->Shimmer()};
  // The key is the two ids written together: card 57 with skin 2 is looked up as "572".
  const SkinData* skin = SkinDataBase::Instance().GetSkinForID(card->CardId() + std::to_string(skinId));
  return {"skin", skin ? skin->Flicker() : 0};
}

// Answers the new one, or null when nothing is to shimmer.
Object* PutShimmer(const Shimmer& shimmer, std::string_view part, Object& parent) {
  while (Object* old = parent.Child(kFlicker)) old->DestroyNow();
  // The old shimmer is gone by now, so a level of 0 is also the way to take one off.
  if (shimmer.level < 1) return nullptr;
  // From kStrong on, part and kind play no role: level 4 loads "effect-card-skin-4" for body and
  // head alike. Below it they make up the name, as in "Body/ef_body_card_2".
  auto layout = ResourceSystem::Load<Layout>(
      shimmer.level >= kStrong
          ? fmt::format("Effects/CardEffects/Prefabs/effect-card-skin-{}", shimmer.level)
          : fmt::format("Effects/FlickeringSkinCard/{}_{}_{}", part, shimmer.kind, shimmer.level));
  if (!layout) return nullptr;
  Object& made = layout->Create(&parent);
  made.SetName(std::string(kFlicker));
  made.SetPosition({0, 0, -20});
  return &made;
}

}  // namespace

void Common::LoadCardSkinFliker(const CardData* card, int skinId, Object& parent, float scale) {
  const Shimmer shimmer = ShimmerOf(card, skinId);
  Object* made = PutShimmer(shimmer, "Body/ef_body", parent);
  // The strong effect is built for the largest card, so it is shrunk by 1.7: a scale of 0.85
  // becomes 0.5.
  if (made) made->SetScale(shimmer.level < kStrong ? scale : scale / 1.7f);
}

void Common::LoadCardSkinHeadFliker(const CardData* card, int skinId, Object& parent, float scale) {
  const Shimmer shimmer = ShimmerOf(card, skinId);
  Object* made = PutShimmer(shimmer, "Head/ef_head", parent);
  if (!made) return;
  if (shimmer.level < kStrong) return made->SetScale(scale);
  // On a head the strong effect needs a shape of its own for each head size. The sizes are
  // compared exactly, so a caller must pass one of these four values; with any other the effect
  // keeps the scale it was created with.
  for (auto [size, shape] : {std::pair{0.8f, Vec3{0.27f, 0.18f, 0.27f}},
                             {0.85f, {0.27f, 0.18f, 0.27f}},
                             {0.9f, {0.37f, 0.25f, 0.37f}},
                             {1.f, {0.3f, 0.2f, 0.3f}}}) {
    if (scale == size) made->SetScale(shape);
  }
}
