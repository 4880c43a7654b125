#include "board/Board.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

using Engine::Vec2;
using Engine::Vec3;

Engine::SceneObject* DrawnObject::Root() const {
    return m_root.Get();
}

Engine::SceneObject* DrawnObject::LocalPositionAnimTarget() const {
    return m_localPositionAnimTarget.Get();
}

Engine::Renderer* DrawnObject::Renderer() const {
    if (!m_renderer) m_renderer = Object().GetComponentBelow<Engine::Renderer>(Engine::Search::InactiveToo);
    return m_renderer.Get();
}

Vec3 DrawnObject::Position() const {
    return m_root->Position();
}

Vec3 DrawnObject::DrawnObjectPosition() const {
    const Vec3 offset = m_localPositionAnimTarget->LocalPosition();
    return Position() + Vec3(offset.XY());
}

Engine::Bounds DrawnObject::DrawnBounds() const {
    const Engine::Renderer* renderer = Renderer();
    return renderer ? renderer->WorldBounds() : Engine::Bounds{Object().Position(), {}};
}

Vec3 DrawnObject::DrawnCenter() const {
    return DrawnBounds().center;
}

Vec3 DrawnObject::PositionTopCenter() const {
    const Engine::Bounds picture = DrawnBounds();
    return {picture.center.x, picture.Max().y, Z()};
}

float DrawnObject::TopAtRest() const {
    const Vec3 scale = Object().LocalScale();
    Object().SetLocalScale(m_restingScale);
    const float top = Globals::GetTotalBounds(*m_root).Max().y;
    Object().SetLocalScale(scale);
    return top;
}

bool DrawnObject::AtOriginalLocalTransform() const {
    return m_localPositionAnimTarget && m_localPositionAnimTarget->LocalPosition() == m_originalPosition &&
           Object().LocalRotation() == m_originalRotation && Object().LocalScale() == m_restingScale;
}

bool DrawnObject::Intersects(const DrawnObject& other) const {
    const Engine::Bounds mine = DrawnBounds();
    const Engine::Bounds theirs = other.DrawnBounds();
    // Pictures are flat, and each lies at a depth of its own.
    const Vec3 gap = mine.center - theirs.center;
    const Vec3 reach = mine.extents + theirs.extents;
    return std::abs(gap.x) <= reach.x && std::abs(gap.y) <= reach.y;
}

bool DrawnObject::IsAwayFromItsCells() const {
    return m_metaCell && Engine::Distance(Position2D(), m_metaCell.Center()) > k_SwoopDistanceTolerance;
}

void DrawnObject::SetRootPosition(Vec2 position) {
    SetRootPosition(position.x, position.y, Z());
}

void DrawnObject::SetRootPosition(float x, float y, float z) {
    m_root->SetPosition(Globals::InfinityAndNaNCheck(Vec3(x, y, z)));
}

void DrawnObject::SetLocalRootPosition(Vec2 position) {
    SetLocalRootPosition(position.x, position.y, m_root->LocalPosition().z);
}

void DrawnObject::SetLocalRootPosition(float x, float y, float z) {
    m_root->SetLocalPosition({x, y, z});
}

void DrawnObject::SetDrawnPosition(Vec2 position) {
    SetRootPosition(position - m_localPositionAnimTarget->LocalPosition().XY());
}

void DrawnObject::MoveRootPosition(Vec2 movement) {
    m_root->SetPosition(Position() + Vec3(movement));
}

void DrawnObject::MoveRootPositionAtSpeedInDirection(Vec2 direction, float speed) {
    MoveRootPosition(direction.Normalized() * speed * Engine::Time::Delta());
}

void DrawnObject::MoveRootTowardAtSpeed(Vec2 destination, float speed) {
    MoveRootPositionAtSpeedInDirection(destination - Position2D(), speed);
}

void DrawnObject::MoveRootToward_WithRubberBand(Vec2 destination, float ratioPerFrame, float maxSpeed) {
    if (Engine::Time::Delta() <= 0) return;
    const Vec2 gap = destination - Position2D();
    Vec2 step = gap * ratioPerFrame;
    const float speed = std::abs(gap.Length() - (gap - step).Length()) / Engine::Time::Delta();
    if (speed > maxSpeed) step *= maxSpeed / speed;
    MoveRootPosition(step);
}

void DrawnObject::MoveOffGridObjInBoundsIfNeeded() {
    const Engine::Bounds& bounds = Board::Instance()->Bounds();
    if (Definition->RequiresCellPlacement || bounds.Contains(Position())) return;
    const float x = Globals::Random(bounds.Min().x, bounds.Max().x);
    const float y = Globals::Random(bounds.Min().y, bounds.Max().y);
    SetRootPosition({x, y});
}

void DrawnObject::SetLocalPosition(float x, float y, float z) {
    m_localPositionAnimTarget->SetLocalPosition({x, y, z});
}

void DrawnObject::SetLocalScaleToXOnLargestSide(float size) {
    Globals::SetLocalScaleToXOnLargestSide(Object(), size);
}

void DrawnObject::ScaleRestingScale(float factor) {
    m_restingScale = m_restingScale * factor;
}

void DrawnObject::RestoreLocalScale() {
    Object().SetLocalScale(m_restingScale);
}

void DrawnObject::RestoreLocalRotation() {
    Object().SetLocalRotation(m_originalRotation);
}

void DrawnObject::RestoreLocalPositionScaleRotation() {
    RestoreLocalScale();
    RestoreLocalRotation();
    if (m_localPositionAnimTarget) m_localPositionAnimTarget->SetLocalPosition(m_originalPosition);
    if (m_matchState != MatchStateID::DrawOnly && Object().LocalPosition() != Vec3()) {
        Engine::DeveloperErrors::Report("Drawn Object's local position is non-zero: " + ToString());
    }
}

}  // namespace Quorlan::Velmora
