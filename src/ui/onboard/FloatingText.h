#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "foundation/CurrencyID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

enum class TextTypeID : std::int32_t { Text, LocKey };
enum class InfoTextColorID : std::int32_t { Blue, Green, Red };
enum class TextAppearLocationID : std::int32_t { OverlapObject, Left, Right, Above, Below };

class DrawnObject;

/// How a floating text moves.
struct FloatingTextMotion {
    /// Upward, in world units, over its whole life.
    float rise = 0;
    /// At most so far to either side.
    float drift = 0;
    /// Turned at most so many degrees either way.
    float rotation = 0;
    /// The size it grows to, as a factor of its template.
    float grow = 1;
};

/// How a text about an object behaves; by default it stands still where it appeared.
struct InfoTextStyle {
    bool staysWithObject = false;
    bool drifts = false;
    bool rises = false;
    bool turns = false;
    TextAppearLocationID placement = TextAppearLocationID::Above;
};

/// A text that pops out of something on the board, rises and vanishes within two seconds.
class FloatingText : public Engine::Component {
  public:
    static constexpr float k_secondsToLive = 2;
    static constexpr float k_fadeOverSeconds = 0.15f;
    static constexpr float k_maxPointsPossible = 525000;
    static constexpr float k_maxScaleIncreasePointsText = 2;
    static constexpr float k_pointsScale = 0.85f;
    static constexpr float k_maxDragonPower = 4200;
    static constexpr float k_maxScaleIncreaseDragonPower = 3;

    /// With its bottom on the position. Null, with a report, when that fails.
    static FloatingText* Create(const std::string& text, TextTypeID type, ObjectTemplate prefab,
                                Engine::Vec3 position, const FloatingTextMotion& motion);
    static void CreateOverheadSpeech(const std::string& text, ObjectTemplate prefab, Engine::Vec3 position,
                                     Engine::SceneObject& attachTo);
    static void CreateChainText(const std::string& textLocKey, std::int32_t chainCount,
                                Engine::Vec3 position);
    /// Nothing for a dragon that is gone.
    static void CreateDragonPowerUp(Engine::SceneObject* dragon, std::int32_t amount);
    static FloatingText* CreateDragonPowerUpAtLocation(Engine::Vec3 position, std::int32_t amount);
    static void CreateCurrencyFloatingText(const std::string& text, CurrencyID currency,
                                           Engine::Vec3 position, std::int32_t itemLevel);
    static void CreateBonusPointsText(const std::string& text, std::int32_t points, ObjectTemplate prefab,
                                      Engine::Vec3 position);
    static void CreateObjectMatchedPointsText(std::int32_t points, ObjectTemplate prefab,
                                              const DrawnObject& object);
    static void CreateDeathHealedPointsText(std::int32_t points, ObjectTemplate prefab,
                                            Engine::Vec3 position);

    static FloatingText* CreateInfoText(const std::string& text, InfoTextColorID color,
                                        const DrawnObject& object,
                                        TextAppearLocationID placement = TextAppearLocationID::Above);
    static FloatingText* CreateInfoText(const std::string& text, InfoTextColorID color,
                                        const DrawnObject& object, const InfoTextStyle& style);

    /// Whether one of them is read there.
    static bool IsAnyIn(const Engine::Rect& area);

    void OnEnable() override { s_live.push_back(this); }
    void OnDisable() override { std::erase(s_live, this); }
    void OnUpdate() override;
    void OnLateUpdate() override;

  private:
    /// Adds to points that just popped up here: two "+30" side by side would read "+300".
    static bool AddToPointsNear(std::int32_t points, Engine::Vec3 position);
    static FloatingText* Finish(Engine::SceneObject* object, const std::string& text, TextTypeID type,
                                Engine::Vec3 position, bool bottomOnPosition,
                                const FloatingTextMotion& motion);
    void Init(const FloatingTextMotion& motion);
    /// Dragons fly on while one reads.
    void StayWith(Engine::SceneObject& thing);
    void ScaleOut();
    void Measure();
    /// Where one reads it: where its way ends, and a little before.
    Engine::Rect AreaOnBoard() const;
    /// Beside what it and the others speak about: the player wants to see that.
    Engine::Vec2 WayToClearPlace() const;

    /// In the order of their making: the younger steps aside for the older.
    static inline std::vector<const FloatingText*> s_live;

    /// What it tells about, unless it is meant to lie on it.
    Engine::Handle<const DrawnObject> m_thing;
    Engine::Vec2 m_way;
    float m_fullScale = 1;
    Engine::Vec2 m_fullSize;
    /// How far it stands beside its way.
    Engine::Vec2 m_step;
    bool m_hasStepped = false;
    Timer m_lifetime{k_secondsToLive};
    /// As it shows, when it tells points; and where it began.
    std::int32_t m_points = 0;
    Engine::Vec3 m_start;
    bool m_startedScaleOut = false;
    bool m_initialized = false;
};

}  // namespace Quorlan::Velmora
