#pragma once

#include <cstddef>
#include <cstdint>
#include <numbers>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/draw/Material.h"
#include "foundation/CurrencyID.h"
#include "foundation/DrawByWeight.h"
#include "foundation/EnumText.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/Ranges.h"
#include "foundation/Singleton.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Engine {
class Widget;
}

namespace Quorlan::Velmora {

class DrawnObject;
class LootTable;
class MatchObjectDefinition;
class MetaCell;

enum class VisibilityID { Visible, Invisible };
/// A shared material shows its changes on all that use it, an instanced one on its own renderer.
enum class MaterialTypeID { SharedMaterial, InstancedMaterial };
enum class ObjectPlacementMoveTypeID {
    Swoop,  // it glides there
    Jump,   // it is there at once
};

/// The helpers and tuning values that the whole game shares.
class Globals : public Singleton<Globals> {
  public:
    static constexpr const char* k_homeLevelID = "Level_Home";
    static constexpr const char* k_DataResourceFileName = "_Data_Globals";
    static constexpr int k_minFreeLivingTiles = 2;
    static constexpr int k_minFreeLivingTilesToInitiateHarvests = 3;
    static constexpr int k_minFreeLivingTilesForBeingToCreateObjects = 5;
    static constexpr float k_minDragonPowerMultiplierToDropT2ProxyChest = 2;
    static constexpr float k_chanceOfTier2HomeEggProxyChest = 0.2f;
    static constexpr float k_FloatPrecision = 0.00000001f;
    static constexpr float k_DegreesToRadians = std::numbers::pi_v<float> / 180;
    static constexpr float k_RadiansToDegrees = 180 / std::numbers::pi_v<float>;
    static constexpr const char* k_defaultDialogTextColorRed = "[63020B]";
    /// Stands for a random egg of the current level; the second is made when that level has none.
    static constexpr const char* k_LEVEL_EGG = "LEVEL_EGG";
    static constexpr const char* k_DEFAULT_EGG = "Dragon_Crimson_0";
    static constexpr const char* k_HSV_BLACK_MaterialName = "Resource_Material_HSV_0-0-0";
    static constexpr RangeF k_CRAZY_FLOAT_POSITION_CHECK_RANGE{-9999, 9999};

    // Values of the global tuning sheet; those that one class alone uses are in Tuning.h.

    static UberDictionary<CurrencyID, std::int32_t> CurrencyBaseStorageAmounts;
    static inline float k_chanceToGetFreeItemOnLevelRecomplete = 0;
    static inline bool DropBonusPoints_InHomeLevels = false;
    static inline bool DropBonusPoints_InAwayLevels = false;
    static inline std::int32_t DropBonusPoints_MinStars = 0;
    static inline float k_rareEggChance = 0;
    static inline float k_pickAndChoose_EliteNestChance = 0;
    static inline float k_pickAndChoose_ExaltedNestChance = 0;
    static inline float k_pickAndChoose_BasicEggIsFreeChance = 0;
    static inline float k_pickAndChoose_BasicEggIsFreeChance_VictoryChest = 0;
    static inline float k_pickAndChoose_ChanceOfBasicEggIfNotFree = 0;

    /// The first step of the data load: all other definitions take their tuning from here.
    static void Init() { LoadGlobalVariables(); }
    /// A value that the sheet lacks is reported and stays as it was.
    static void LoadGlobalVariables();

    // Scene objects. What fails is reported and gives null.

    static bool VerifyPrefab(ObjectTemplate prefab);
    static Engine::SceneObject* CreateFromPrefab(ObjectTemplate prefab);
    static Engine::SceneObject* CreateFromPrefab(std::string_view prefabName);
    /// At a point of the world, not rotated.
    static Engine::SceneObject* CreateFromPrefabAt(ObjectTemplate prefab, Engine::Vec3 position);
    static Engine::SceneObject* CreateFromPrefabAt(std::string_view prefabName, Engine::Vec3 position);
    /// An empty holder.
    static Engine::SceneObject* CreateNewRoot();
    /// The loot table of that name, or one that always gives the template of that name; null without a name.
    static LootTable* TryGetLoot(std::string_view lootName);

    /// On the widget's layer, at the parent's origin, and drawn just in front of the widget.
    static Engine::SceneObject* CreateParticlesOverUI(std::string_view particlesPrefabName,
                                                      Engine::Widget& uiToCreateParticlesOver,
                                                      Engine::SceneObject& parentParticlesTo);
    /// In the world, where the interface object covers it, and following it.
    static Engine::SceneObject* CreateUIParticles(std::string_view particlePrefabName,
                                                  Engine::SceneObject& uiToAttachTo);
    static void RemoveAllParticleSystemsFrom(Engine::SceneObject& obj);

    /// A place that no object of the kind should be at is reported and becomes a random one on the board.
    static Engine::Vec3 WideLevelBoundsCheck(const MatchObjectDefinition& definition, Engine::Vec3 vec);

    // Object trees: each works on the object and all below it.

    /// The object's direct children; none for a null parent.
    static std::vector<Engine::SceneObject*> GetChildren(const Engine::SceneObject* parent);
    /// Switches the sprites of active objects on or off.
    static void SetVisibility(Engine::SceneObject& obj, VisibilityID visibility);
    static void SetLayerOnAll(Engine::SceneObject& obj, int layer);
    /// With the flag, the order within the layer becomes depth: half a unit nearer for each step.
    static void SetSortingLayerOnAll(Engine::SceneObject& root, const std::string& sortingLayerName,
                                     bool transferOrderInLayer_to_Z);
    /// Gives back what the first sprite had; none without sprites.
    static Engine::MaterialRef SetMaterialOnAll(Engine::SceneObject& replaceOn,
                                                const Engine::MaterialRef& targetMaterial,
                                                MaterialTypeID materialTypeToReturn,
                                                MaterialTypeID materialTypeToSet);
    /// Around all that is drawn. An inactive object counts as a unit box at the origin.
    static Engine::Bounds GetTotalBounds(const Engine::SceneObject& obj);
    /// Around all that can be touched.
    static Engine::Bounds GetTotalColliderBounds(const Engine::SceneObject& obj);
    /// Scales the object so that the longer side of its own picture gets this size.
    static void SetLocalScaleToXOnLargestSide(Engine::SceneObject& obj, float largestSideTargetSize);
    /// Draws everything black.
    static Engine::MaterialRef HSV_BLACK_Material() {
        return Engine::Material::Find(k_HSV_BLACK_MaterialName);
    }

    // Drops: bring things to a free place near where they are. Kinds that stay at their birth point don't
    // move.

    static void MoveDropToFreeMetaCell(DrawnObject& obj, ObjectPlacementMoveTypeID moveType,
                                       bool allowStickyCells = true);
    static void SwoopDropToFreeMetaCell(DrawnObject& obj) {
        MoveDropToFreeMetaCell(obj, ObjectPlacementMoveTypeID::Swoop);
    }
    static void JumpDropToFreeMetaCell(DrawnObject& obj) {
        MoveDropToFreeMetaCell(obj, ObjectPlacementMoveTypeID::Jump);
    }
    /// On a full board the object goes into a loot orb. Gives back whichever is on the board then.
    static DrawnObject* MoveDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& obj,
                                                              bool wasObjectCreatedThisFrame,
                                                              ObjectPlacementMoveTypeID moveType);
    static DrawnObject* SwoopDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& obj,
                                                               bool wasObjectCreatedThisFrame) {
        return MoveDropToFreeMetaCell_OrShoveIntoOrb(obj, wasObjectCreatedThisFrame,
                                                     ObjectPlacementMoveTypeID::Swoop);
    }
    static DrawnObject* JumpDropToFreeMetaCell_OrShoveIntoOrb(DrawnObject& obj,
                                                              bool wasObjectCreatedThisFrame,
                                                              ObjectTemplate particlesPrefab,
                                                              bool parentParticles,
                                                              bool shakeCameraVerticalImpact);
    static void SwoopDropToMetaCell(DrawnObject& obj, const MetaCell& target, Engine::Vec2 startingPosition);
    /// What a full storage didn't take comes back as a thing on the board.
    static void HandleCurrencyRemainderCreation(Engine::Vec2 startLocation, ObjectTemplate remainderPrefab,
                                                float remainder);

    // What the player touches; null if nothing is there.

    /// On a board, the cell's occupant also counts where its own shape is missed, and what stands there comes
    /// before what only flies past.
    static DrawnObject* GetObjectUnderScreenPoint(Engine::Vec2 pixel);
    /// What can be dragged from there. A sign above the board gives way to the thing behind it.
    static DrawnObject* GetDraggableUnderScreenPoint(Engine::Vec2 pixel);
    /// Anything with a collider.
    static Engine::SceneObject* GetGameObjectUnderScreenPoint(Engine::Vec2 pixel);
    /// The foremost first; what is a part of a thing counts as the thing.
    static std::vector<DrawnObject*> GetObjectsUnderWorldPoint(Engine::Vec2 worldPoint);
    /// What shows there can't be moved, and would hide what comes there: a sleeping tree, the sign above fog.
    static bool IsCoveredForGood(Engine::Vec2 worldPoint);

    // Points.

    static constexpr Engine::Vec3 Vec3(Engine::Vec2 vector) { return Engine::Vec3(vector); }
    static constexpr Engine::Vec2 Vec2(Engine::Vec3 vector) { return vector.XY(); }
    /// In pixels.
    static Engine::Vec3 GetScreenCenter_Screenpace();
    /// What the main camera shows there; the origin without a camera.
    static Engine::Vec3 GetScreenCenter_WorldSpace();
    /// In the plane of the board: depth doesn't count.
    static float DistanceBetween(const Engine::SceneObject& obj1, const Engine::SceneObject& obj2);
    /// Reports a vector with parts that are no numbers, and gives it back with 0 in their place.
    static Engine::Vec3 InfinityAndNaNCheck(Engine::Vec3 vec);
    static Engine::Vec2 InfinityAndNaNCheck(Engine::Vec2 vec);

    /// Gives freed memory back to the system; for the moments between scenes.
    static void GarbageCollect();
    /// Goes to the log in debug builds, while the switch for it is on.
    static void LogDebugMessage(std::string_view message);

    // Chance. Everything draws from the engine's one generator.

    /// From 0 up to, never reaching, 1.
    static float RandomFloat();
    static float Random(float min, float max);
    static float Random(float max) { return Random(0, max); }
    /// Both ends included.
    static std::int32_t RandomInt(std::int32_t min, std::int32_t max);
    static bool Chance(float chanceOfSuccess);
    static bool CoinFlip();
    static float RandomSignFlip(float f);

    /// The element type's default for an empty list.
    template <typename T>
    static T RandomElement(const std::vector<T>& list) {
        return list.empty() ? T{} : list[RandomPosition(list.size())];
    }
    template <typename T>
    static T RemoveRandomElement(std::vector<T>& list) {
        if (list.empty()) return T{};
        const auto position = list.begin() + RandomPosition(list.size());
        T element = std::move(*position);
        list.erase(position);
        return element;
    }
    template <typename T>
    static std::vector<T> RandomizedListCopy(std::vector<T> list) {
        for (std::size_t left = list.size(); left > 1; --left) {
            std::swap(list[left - 1], list[RandomPosition(left)]);
        }
        return list;
    }
    /// A key of a map from keys to weights, as often as its weight says.
    template <typename Map>
    static auto RandomElementWeighted(const Map& weightedList) {
        using Key = std::remove_cvref_t<decltype(weightedList.begin()->first)>;
        const auto* drawn = DrawByWeight(weightedList, [](const auto& pair) { return pair.second; }).item;
        return drawn ? drawn->first : Key{};
    }

    /// The member of that name, or of that number; names joined by commas are combined. An unknown name is
    /// reported and gives the member of value 0.
    template <typename E>
    static E GetEnumValue(std::string_view enumValue, const std::string& whereItStands = "") {
        return static_cast<E>(
            ParseEnum(enumValue, EnumText::Names<E>(), EnumText::TypeName<E>(), whereItStands));
    }
    template <typename T, typename Object>
    static bool IsKindOf(const Object* obj) {
        return dynamic_cast<const T*>(obj) != nullptr;
    }

    // Noise and curves: the same input always gives the same result.

    /// From -1 to 1.
    static float IntegerNoise(std::int32_t seed);
    /// Runs smoothly from one whole number's noise to the next.
    static float CoherentNoise(float seed);
    static constexpr float SCurve_Cubic(float x) { return x * x * (3 - 2 * x); }
    static constexpr float SCurve_Quintic(float x) { return x * x * x * (x * (x * 6 - 15) + 10); }
    static constexpr float Lerp(float a, float b, float weight) { return b * weight + (1 - weight) * a; }
    static constexpr double LerpDouble(double a, double b, double weight) {
        return b * weight + (1 - weight) * a;
    }

    // Dates: moments in UTC seconds, days in local time.

    static bool IsToday(std::int64_t moment) { return DaysAgo(moment) == 0; }
    /// Midnights between then and now: 1 for yesterday, whatever the hour, and negative for days to come.
    static std::int32_t DaysAgo(std::int64_t dateInPast);

    // Texts and numbers.

    /// 12345 becomes "12,345", in every language.
    static std::string FormatWithCommas(std::int64_t number);
    /// A folder's path, with its "/" at the end, is reported and stays as it is.
    static std::string StripPathToFilename(const std::string& filepath);
    static std::string StripExtensionFromFilename(const std::string& filename);
    static std::string StripPathAndFileExtension(const std::string& filepath);
    /// Exactly so many digits after the point; more are cut off, not rounded.
    static std::string TruncateFloatString(std::string f, std::int32_t truncateToNumDecimals);
    static float Truncate(float f, std::int32_t decimalPlaces);
    static std::string GetRepeatedCharacterString(char c, std::int32_t timesToRepeat);
    static constexpr bool IsEven(std::int32_t num) { return num % 2 == 0; }
    static constexpr bool IsOdd(std::int32_t num) { return num % 2 != 0; }
    /// What stands behind the point, never negative.
    static float GetRemainder(float f);
    static constexpr bool IsFloatNearZero(float f) { return -0.00000001f < f && f < 0.00000001f; }
    static std::string BetterEscapeURL(std::string_view url);

    /// Both open the player's mail program with a letter to us begun.
    static void SendFeedbackEmail_Negative();
    static void SendFeedbackEmail_General(std::string_view emailSubject);

  private:
    static std::ptrdiff_t RandomPosition(std::size_t count);
    static std::int64_t ParseEnum(std::string_view text, const std::vector<const char*>& names,
                                  const std::string& typeName, const std::string& whereItStands);
};

}  // namespace Quorlan::Velmora
