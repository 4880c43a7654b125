#include "ui/onboard/FloatingText.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/text/TextMesh.h"
#include "engine/tween/Tweens.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "text/Localization_TextObjectToggler.h"
#include "ui/onboard/FloatingTextManager.h"
#include "ui/toolkit/FreeView.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::SceneObject;
using Engine::TweenKind;
using Engine::Vec3;

namespace {

constexpr float k_secondsToGrow = 0.5f;

/// From 0 for 1 to 1 for the most there is; what is less than 1 counts as 1.
float LogShare(std::int32_t value, float most) {
    return std::log(std::max(1.0f, static_cast<float>(value))) / std::log(most);
}

float PointsSize(std::int32_t points) {
    return 1 +
           FloatingText::k_maxScaleIncreasePointsText * LogShare(points, FloatingText::k_maxPointsPossible);
}

Localization_TextObjectToggler* TogglerOf(const SceneObject& object) {
    return object.GetComponentBelow<Localization_TextObjectToggler>(Engine::Search::InactiveToo);
}

/// Puts the text into the labels; false, with a report, when there are none.
bool Write(SceneObject& object, const std::string& text, TextTypeID type) {
    auto* toggler = TogglerOf(object);
    if (type == TextTypeID::LocKey) {
        if (toggler) {
            toggler->SetText_ByLocKey(text);
            return true;
        }
        GuiManager::ErrorMessage(
            "Could not get a Localization_TextObjectToggler component in FloatingText::Create(): " + text +
            ". It needs one.");
        return false;
    }
    if (auto* label = object.GetComponent<Engine::TextMesh>()) {
        label->SetText(text);
    } else if (toggler) {
        toggler->SetText(text);
    } else {
        GuiManager::ErrorMessage("The floating text object has neither a text nor a text toggler: " + text);
        return false;
    }
    return true;
}

Vec3 PlaceBeside(const DrawnObject& object, const SceneObject& textObject, TextAppearLocationID placement) {
    const auto* toggler = TogglerOf(textObject);
    const SceneObject* shown = toggler ? toggler->GetActiveTextGameObject() : nullptr;
    if (!shown) {
        GuiManager::ErrorMessage(
            "Found null text mesh object in TextObjectToggler in FloatingText::GetPositionForText()");
        return {1, 1, 1};
    }
    const Engine::Bounds sprites = Globals::GetTotalBounds(object.Object());
    const Vec3 half = Globals::GetTotalBounds(*shown).extents;
    const Vec3 root = object.Position();
    switch (placement) {
        case TextAppearLocationID::Left:
            return {sprites.Min().x - half.x, root.y, root.z};
        case TextAppearLocationID::Right:
            return {sprites.Max().x + half.x, root.y, root.z};
        case TextAppearLocationID::Above:
            return {root.x, sprites.Max().y + half.y, root.z};
        case TextAppearLocationID::Below:
            return {root.x, sprites.Min().y - half.y, root.z};
        case TextAppearLocationID::OverlapObject:
            break;
    }
    return root;
}

}  // namespace

FloatingText* FloatingText::Create(const std::string& text, TextTypeID type, ObjectTemplate prefab,
                                   Vec3 position, const FloatingTextMotion& motion) {
    SceneObject* object = prefab ? Globals::CreateFromPrefabAt(prefab, position) : nullptr;
    return Finish(object, text, type, position, true, motion);
}

FloatingText* FloatingText::Finish(SceneObject* object, const std::string& text, TextTypeID type,
                                   Vec3 position, bool bottomOnPosition, const FloatingTextMotion& motion) {
    if (!object) {
        GuiManager::ErrorMessage("Could not instantiate Text from FloatingText::Create(): " + text);
        return nullptr;
    }
    if (!Write(*object, text, type)) {
        object->Destroy();
        return nullptr;
    }
    const float raise = bottomOnPosition ? Globals::GetTotalBounds(*object).extents.y : 0;
    object->SetPosition(position + Vec3{0, raise});
    auto& floating = object->AddComponent<FloatingText>();
    floating.Init(motion);
    return &floating;
}

void FloatingText::CreateOverheadSpeech(const std::string& text, ObjectTemplate prefab, Vec3 position,
                                        SceneObject& attachTo) {
    FloatingText* speech = Create(text, TextTypeID::Text, prefab, position, {0.25f, 0.1f, 2, 1});
    if (speech) speech->StayWith(attachTo);
}

void FloatingText::StayWith(SceneObject& thing) {
    Object().SetParent(&thing);
    m_thing = thing.GetComponentBelow<DrawnObject>();
}

void FloatingText::CreateChainText(const std::string& textLocKey, std::int32_t chainCount, Vec3 position) {
    const FloatingTextManager* manager = FloatingTextManager::Instance();
    if (!manager || manager->ChainTextPrefabs.empty()) return;
    const std::vector<std::string>& prefabs = manager->ChainTextPrefabs;
    const auto last = static_cast<std::int32_t>(prefabs.size()) - 1;
    const auto index = static_cast<std::size_t>(std::clamp(chainCount, 0, last));
    Create(textLocKey, TextTypeID::LocKey, PrefabDB::GetPrefab(prefabs[index]), position,
           {1.5f, 0.2f, 22, 1.2f});
}

void FloatingText::CreateDragonPowerUp(SceneObject* dragon, std::int32_t amount) {
    if (!dragon || dragon->IsGoing()) return;
    FloatingText* text = CreateDragonPowerUpAtLocation(dragon->Position(), amount);
    if (text) text->StayWith(*dragon);
}

FloatingText* FloatingText::CreateDragonPowerUpAtLocation(Vec3 position, std::int32_t amount) {
    const float size = 1 + k_maxScaleIncreaseDragonPower * LogShare(amount, k_maxDragonPower);
    return Create("+" + std::to_string(amount), TextTypeID::Text,
                  PrefabDB::GetPrefab(PrefabDB::kPrefabName_TextDragonPowerUp), position, {1, 0.1f, 0, size});
}

void FloatingText::CreateCurrencyFloatingText(const std::string& text, CurrencyID currency, Vec3 position,
                                              std::int32_t itemLevel) {
    const FloatingTextManager* manager = FloatingTextManager::Instance();
    const ObjectTemplate prefab = manager ? manager->GetCurrencyFloatingText(currency) : nullptr;
    const float size = 1 + 0.2f * static_cast<float>(itemLevel - 1);
    if (prefab) Create(text, TextTypeID::Text, prefab, position, {0.5f, 0.1f, 6, size});
}

void FloatingText::CreateBonusPointsText(const std::string& text, std::int32_t points, ObjectTemplate prefab,
                                         Vec3 position) {
    Create(text, TextTypeID::Text, prefab, position, {0.5f, 0.1f, 6, PointsSize(points)});
}

void FloatingText::CreateObjectMatchedPointsText(std::int32_t points, ObjectTemplate prefab,
                                                 const DrawnObject& object) {
    const Vec3 position = object.PositionTopCenter();
    if (AddToPointsNear(points, position)) return;
    const float size = k_pointsScale * PointsSize(points);
    FloatingText* text = Create("+" + std::to_string(points), TextTypeID::Text, prefab, position,
                                {Globals::Random(0.5f, size / 2), size / 2, 6, size});
    if (!text) return;
    text->m_thing = &object;
    text->m_points = points;
    text->m_start = position;
}

bool FloatingText::AddToPointsNear(std::int32_t points, Vec3 position) {
    constexpr float k_togetherSeconds = 0.3f;
    constexpr float k_togetherDistance = 1.2f;
    for (FloatingText* text : Engine::World::FindAll<FloatingText>()) {
        const bool isYoung = text->m_lifetime.TimeLeft() > k_secondsToLive - k_togetherSeconds;
        if (text->m_points == 0 || !isYoung ||
            Engine::Distance(text->m_start.XY(), position.XY()) > k_togetherDistance)
            continue;
        text->m_points += points;
        Write(text->Object(), "+" + std::to_string(text->m_points), TextTypeID::Text);
        text->Measure();
        return true;
    }
    return false;
}

void FloatingText::CreateDeathHealedPointsText(std::int32_t points, ObjectTemplate prefab, Vec3 position) {
    Create("+" + std::to_string(points), TextTypeID::Text, prefab, position,
           {Globals::Random(0.5f, 1), 0.5f, 6, 1});
}

FloatingText* FloatingText::CreateInfoText(const std::string& text, InfoTextColorID color,
                                           const DrawnObject& object, TextAppearLocationID placement) {
    return CreateInfoText(text, color, object, InfoTextStyle{.placement = placement});
}

FloatingText* FloatingText::CreateInfoText(const std::string& text, InfoTextColorID color,
                                           const DrawnObject& object, const InfoTextStyle& style) {
    SceneObject* textObject =
        Globals::CreateFromPrefab(PrefabDB::kPrefabName_TextInfoNormal_Base + EnumText::Of(color));
    if (!textObject) {
        GuiManager::ErrorMessage("Could not instantiate EasyText from FloatingText::CreateInfoText(): " +
                                 text);
        return nullptr;
    }
    auto* toggler = TogglerOf(*textObject);
    if (!toggler) {
        GuiManager::ErrorMessage(
            "Could not get a Localization_TextObjectToggler in FloatingText::CreateInfoText(): " + text +
            ". It needs one.");
        textObject->Destroy();
        return nullptr;
    }
    // Measured with its text.
    toggler->SetText(text);
    const Vec3 position = PlaceBeside(object, *textObject, style.placement);
    if (style.staysWithObject) textObject->SetParent(object.LocalPositionAnimTarget());
    const FloatingTextMotion way{style.rises ? Globals::Random(0.5f, 1) : 0.2f, style.drifts ? 0.5f : 0,
                                 style.turns ? 6.0f : 0, 1};
    FloatingText* floating = Finish(textObject, text, TextTypeID::Text, position, false, way);
    if (floating && style.placement != TextAppearLocationID::OverlapObject) floating->m_thing = &object;
    return floating;
}

void FloatingText::Init(const FloatingTextMotion& motion) {
    m_lifetime.Reset();
    Object().SetLocalEuler({0, 0, Globals::Random(-motion.rotation, motion.rotation)});
    Object().SetLocalScale({0, 0, 1});
    m_fullScale = motion.grow;
    m_way = {Globals::Random(-motion.drift, motion.drift), motion.rise};
    Measure();

    Engine::TweenSpec grow;
    grow.kind = TweenKind::ScaleTo;
    grow.name = "Floating Text - Scale Up";
    grow.seconds = k_secondsToGrow;
    grow.amount = {motion.grow, motion.grow};
    grow.ease = Engine::Ease::OutQuad;
    Engine::Tweens::Start(Object(), grow);

    Engine::TweenSpec rise;
    rise.kind = TweenKind::MoveBy;
    rise.name = "Floating Text - Rise";
    rise.seconds = k_secondsToLive;
    rise.amount = m_way;
    rise.ease = Engine::Ease::OutQuint;
    Engine::Tweens::Start(Object(), rise);
    m_initialized = true;
}

void FloatingText::Measure() {
    const Vec3 scale = Object().LocalScale();
    Object().SetLocalScale({m_fullScale, m_fullScale, 1});
    // So that "1/10" and "+80" don't become one.
    constexpr float k_gap = 0.25f;
    m_fullSize = Globals::GetTotalBounds(Object()).Size().XY() + Engine::Vec2{k_gap, 0};
    Object().SetLocalScale(scale);
}

void FloatingText::ScaleOut() {
    m_startedScaleOut = true;
    Engine::TweenSpec squash;
    squash.kind = TweenKind::ScaleTo;
    squash.name = "Floating Text - Scale Out";
    squash.seconds = k_fadeOverSeconds;
    squash.amount = {1, 0};
    Engine::Tweens::Start(Object(), squash);
}

Engine::Rect FloatingText::AreaOnBoard() const {
    constexpr float k_partOfRise = 0.25f;
    const float left = std::max(0.0f, m_lifetime.TimeLeft() / k_secondsToLive);
    // As its motion slows down.
    const Engine::Vec2 end = Object().Position().XY() + m_way * std::pow(left, 5.0f);
    const float below = m_way.y * k_partOfRise;
    return {end.x - m_fullSize.x / 2, end.y - m_fullSize.y / 2 - below, m_fullSize.x, m_fullSize.y + below};
}

bool FloatingText::IsAnyIn(const Engine::Rect& area) {
    return std::ranges::any_of(
        s_live, [&area](const FloatingText* text) { return text->AreaOnBoard().Overlaps(area); });
}

Engine::Vec2 FloatingText::WayToClearPlace() const {
    std::vector<Engine::Rect> taken = FreeView::TakenFromWords();
    for (const FloatingText* text : s_live) {
        if (text->m_thing) taken.push_back(text->m_thing->DrawnBounds().Front());
    }
    for (const FloatingText* older : s_live) {
        if (older == this) break;
        taken.push_back(older->AreaOnBoard());
    }
    return FreeView::WayToClearPlace(AreaOnBoard(), taken);
}

// Its motion sets its place anew in each frame, so the step is added each time.
void FloatingText::OnLateUpdate() {
    constexpr float k_partPerSecond = 10;
    const Engine::Camera* camera = Engine::Camera::Main();
    // Who would see a part of it sees it whole.
    if (!camera || !camera->WorldRect().Overlaps(AreaOnBoard())) return;
    Object().SetPosition(Object().Position() + Vec3(m_step));
    // It appears in a clear place, and glides when that is taken while it grows. Then it is being read.
    if (m_hasStepped && m_lifetime.TimeLeft() < k_secondsToLive - k_secondsToGrow) return;
    const float part = m_hasStepped ? std::min(1.0f, k_partPerSecond * Engine::Time::Delta()) : 1;
    const Engine::Vec2 missing = WayToClearPlace() * part;
    m_hasStepped = true;
    if (missing == Engine::Vec2{}) return;
    m_step = m_step + missing;
    Object().SetPosition(Object().Position() + Vec3(missing));
}

void FloatingText::OnUpdate() {
    if (!m_initialized) {
        GuiManager::ErrorMessage("Somehow floating text was made without being initialized.");
        Destroy();
        return;
    }
    m_lifetime.Update(Engine::Time::Delta());
    if (m_lifetime.TimeLeft() <= k_fadeOverSeconds && !m_startedScaleOut) ScaleOut();
    if (!m_lifetime.Done()) return;
    if (DEBUG::PrintObjectDestruction)
        Globals::LogDebugMessage("Destroying Floating Text: " + Object().Name());
    Engine::Tweens::StopAll(Object());
    Object().Destroy();
    Object().SetActive(false);
}

}  // namespace Quorlan::Velmora
