#include "engine/particles/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <numbers>

#include "engine/core/Time.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

namespace {

constexpr float k_degree = std::numbers::pi_v<float> / 180;

int s_livingInAll = 0;

/// The value of a list at a share of the way through it.
float ValueAt(const std::vector<float>& values, float share) {
    if (values.empty()) return 1;
    const float place = share * static_cast<float>(values.size() - 1);
    const std::size_t before = std::min(static_cast<std::size_t>(place), values.size() - 1);
    const std::size_t after = std::min(before + 1, values.size() - 1);
    return Lerp(values[before], values[after], place - static_cast<float>(before));
}

}  // namespace

void ParticleSystem::Describe(TypeDescriber<ParticleSystem>& type) {
    DescribeRenderer(type);
    type.Required("sprites", &ParticleSystem::m_sprites);
    type.Field("duration", &ParticleSystem::m_duration);
    type.Field("loops", &ParticleSystem::m_loops);
    type.Field("playsOnCreate", &ParticleSystem::m_playsOnCreate);
    type.Field("delay", &ParticleSystem::m_delay);
    type.Field("rate", &ParticleSystem::m_rate);
    type.Field("burst", &ParticleSystem::m_burst);
    type.Field("life", &ParticleSystem::m_life);
    type.Field("speed", &ParticleSystem::m_speed);
    type.Field("direction", &ParticleSystem::m_direction);
    type.Field("size", &ParticleSystem::m_size);
    type.Field("sizeOverLife", &ParticleSystem::m_sizeOverLife);
    type.Field("angle", &ParticleSystem::m_angle);
    type.Field("spin", &ParticleSystem::m_spin);
    type.Field("gravity", &ParticleSystem::m_gravity);
    type.Field("drag", &ParticleSystem::m_drag);
    type.Field("area", &ParticleSystem::m_area);
    type.Field("radius", &ParticleSystem::m_radius);
    type.Field("length", &ParticleSystem::m_length);
    type.Field("pointsAhead", &ParticleSystem::m_pointsAhead);
    type.Field("colors", &ParticleSystem::m_colors);
    type.Field("alphaOverLife", &ParticleSystem::m_alphaOverLife);
    type.Field("staysInWorld", &ParticleSystem::m_staysInWorld);
    type.Field("destroysObject", &ParticleSystem::m_destroysObject);
    type.Method("Play", &ParticleSystem::Play);
    type.Method("Stop", &ParticleSystem::Stop);
}

void ParticleSystem::OnCreate() {
    m_chance = static_cast<std::uint64_t>(InstanceId());
    if (m_playsOnCreate) Play();
}

void ParticleSystem::Play() {
    m_isPlaying = true;
    m_hasBurst = false;
    m_time = 0;
    m_owed = 0;
}

void ParticleSystem::Stop() {
    m_isPlaying = false;
}

void ParticleSystem::Clear() {
    s_livingInAll -= ParticleCount();
    m_particles.clear();
}

float ParticleSystem::Pick(Vec2 range) {
    m_chance += 0x9e3779b97f4a7c15u;
    std::uint64_t bits = (m_chance ^ m_chance >> 30) * 0xbf58476d1ce4e5b9u;
    bits = (bits ^ bits >> 27) * 0x94d049bb133111ebu;
    return Lerp(range.x, range.y, static_cast<float>(bits >> 40) / static_cast<float>(1u << 24));
}

std::size_t ParticleSystem::PickIndex(std::size_t count) {
    return std::min(static_cast<std::size_t>(Pick({0, static_cast<float>(count)})), count - 1);
}

ParticleSystem::Particle ParticleSystem::Create(float turn) {
    const float direction = Lerp(m_direction.x, m_direction.y, turn) * k_degree;
    const Vec2 ahead{std::cos(direction), std::sin(direction)};
    Particle particle;
    particle.position =
        Vec2{m_area.x * Pick({-0.5f, 0.5f}), m_area.y * Pick({-0.5f, 0.5f})} + ahead * Pick(m_radius);
    particle.velocity = ahead * Pick(m_speed);
    particle.life = std::max(0.01f, Pick(m_life));
    particle.size = Pick(m_size) * m_sizeFactor;
    particle.angle = m_pointsAhead ? direction / k_degree : Pick(m_angle);
    particle.spin = Pick(m_spin);
    particle.sprite = PickIndex(m_sprites.size());
    particle.tint = m_colors[PickIndex(m_colors.size())];
    if (!m_staysInWorld) return particle;
    const Affine& toWorld = Object().ToWorld();
    particle.position = toWorld.Point(Vec3(particle.position)).XY();
    particle.velocity = toWorld.Direction(Vec3(particle.velocity)).XY();
    particle.size *= std::abs(Object().WorldScale().y);
    return particle;
}

void ParticleSystem::Emit(int count) {
    if (m_sprites.empty() || m_colors.empty()) return;
    count = std::clamp(count, 0, std::max(0, k_mostInAll - s_livingInAll));
    // Each has its own share of the directions, so that no burst is lopsided.
    for (int i = 0; i < count; ++i)
        m_particles.push_back(Create((static_cast<float>(i) + Pick({0, 1})) / static_cast<float>(count)));
    s_livingInAll += count;
}

void ParticleSystem::EmitOverTime(float seconds) {
    m_time += seconds;
    if (m_time < m_delay) return;
    if (!m_hasBurst) Emit(m_burst);
    m_hasBurst = true;
    m_owed += m_rate * seconds;
    Emit(static_cast<int>(m_owed));
    m_owed -= std::floor(m_owed);
    if (m_time < m_delay + m_duration) return;
    m_isPlaying = m_loops;
    m_hasBurst = false;
    m_time = m_delay;
}

void ParticleSystem::Move(float seconds) {
    const float kept = std::pow(1 - std::clamp(m_drag, 0.0f, 1.0f), seconds);
    const Vec2 pull = m_gravity * (seconds * (m_staysInWorld ? std::abs(Object().WorldScale().y) : 1));
    for (Particle& particle : m_particles) {
        particle.age += seconds;
        particle.velocity = particle.velocity * kept + pull;
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
        if (m_pointsAhead && particle.velocity != Vec2{})
            particle.angle = std::atan2(particle.velocity.y, particle.velocity.x) / k_degree;
    }
    s_livingInAll -= static_cast<int>(
        std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.life; }));
}

void ParticleSystem::OnUpdate() {
    Move(Time::Delta());
    if (m_isPlaying) EmitOverTime(Time::Delta());
    if (m_destroysObject && !IsAlive()) Object().Destroy();
}

Bounds ParticleSystem::WorldBounds() const {
    const Affine& toWorld = Object().ToWorld();
    if (m_particles.empty()) return {toWorld.origin, {}};
    Vec2 low = m_particles[0].position;
    Vec2 high = low;
    float largest = 0;
    for (const Particle& particle : m_particles) {
        low = {std::min(low.x, particle.position.x), std::min(low.y, particle.position.y)};
        high = {std::max(high.x, particle.position.x), std::max(high.y, particle.position.y)};
        largest = std::max(largest, particle.size);
    }
    largest *= std::max(1.0f, m_length);
    const Vec2 margin{largest, largest};
    Bounds bounds = Bounds::FromMinMax(Vec3(low - margin), Vec3(high + margin));
    bounds.center.z = 0;
    if (m_staysInWorld) return bounds;
    const Vec3 center = toWorld.Point(bounds.center);
    const Vec3 scale = Object().WorldScale();
    return {center, Scaled(bounds.extents, {std::abs(scale.x), std::abs(scale.y), 1})};
}

void ParticleSystem::AddQuad(const Particle& particle, const Affine& toWorld) {
    const float share = particle.age / particle.life;
    const float size = particle.size * ValueAt(m_sizeOverLife, share);
    const float alpha = std::clamp(ValueAt(m_alphaOverLife, share), 0.0f, 1.0f);
    const SpriteRef& sprite = m_sprites[particle.sprite];
    if (!sprite || !sprite->texture) return;
    const float angle = particle.angle * k_degree;
    const Vec2 ahead = Vec2{std::cos(angle), std::sin(angle)} * (size / 2);
    const Vec2 across = ahead * m_length;
    const Vec2 up{-ahead.y, ahead.x};
    const Color tint = particle.tint.WithAlpha(particle.tint.a * alpha);
    const Rect& uv = sprite->uv;
    const auto corner = [&](Vec2 offset, Vec2 at) {
        const Vec2 place = particle.position + offset;
        Vertex vertex;
        vertex.position = m_staysInWorld ? place : toWorld.Point(Vec3(place)).XY();
        vertex.uv = at;
        vertex.tint = PackColor(tint);
        return vertex;
    };
    m_mesh.AddQuad(sprite->texture,
                   {corner(-across - up, {uv.x, uv.y}), corner(across - up, {uv.Right(), uv.y}),
                    corner(across + up, {uv.Right(), uv.Top()}), corner(up - across, {uv.x, uv.Top()})});
}

void ParticleSystem::Submit(DrawList& list) {
    m_mesh.Clear();
    const Affine& toWorld = Object().ToWorld();
    for (const Particle& particle : m_particles) AddQuad(particle, toWorld);
    if (!m_mesh.IsEmpty()) list.Add(Key(), m_mesh, DrawnMaterial());
}

void ParticleSystem::OnDump(nlohmann::ordered_json& out) const {
    out["particles"] = ParticleCount();
}

}  // namespace Quorlan::Engine
