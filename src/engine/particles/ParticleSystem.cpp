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

void ParticleSystem::Stop() { m_isPlaying = false; }

void ParticleSystem::Clear() { m_particles.clear(); }

float ParticleSystem::Pick(Vec2 range) {
    m_chance = m_chance * 6364136223846793005u + 1442695040888963407u;
    const float share = static_cast<float>(m_chance >> 40) / static_cast<float>(1u << 24);
    return Lerp(range.x, range.y, share);
}

void ParticleSystem::Emit(int count) {
    const Affine& toWorld = Object().ToWorld();
    for (int i = 0; i < count && !m_sprites.empty() && !m_colors.empty(); ++i) {
        const float direction = Pick(m_direction) * k_degree;
        const Vec2 velocity = Vec2{std::cos(direction), std::sin(direction)} * Pick(m_speed);
        const Vec2 place{m_area.x * Pick({-0.5f, 0.5f}), m_area.y * Pick({-0.5f, 0.5f})};
        Particle particle{place, velocity, 0, std::max(0.01f, Pick(m_life)), Pick(m_size) * m_sizeFactor, Pick(m_angle),
                          Pick(m_spin)};
        particle.tint = m_colors[static_cast<std::size_t>(Pick({0, static_cast<float>(m_colors.size())}))];
        if (m_staysInWorld) particle.position = toWorld.Point(Vec3(place)).XY();
        m_particles.push_back(particle);
    }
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
    for (Particle& particle : m_particles) {
        particle.age += seconds;
        particle.velocity = particle.velocity * kept + m_gravity * seconds;
        particle.position += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
    }
    std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.life; });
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
    const float size = particle.size * Lerp(m_sizeOverLife.x, m_sizeOverLife.y, share);
    const float alpha = std::clamp(Lerp(m_alphaOverLife.x, m_alphaOverLife.y, share), 0.0f, 1.0f);
    const std::size_t kind = static_cast<std::size_t>(particle.life * 1000) % m_sprites.size();
    const SpriteRef& sprite = m_sprites[kind];
    if (!sprite || !sprite->texture) return;
    const float angle = particle.angle * k_degree;
    const Vec2 across = Vec2{std::cos(angle), std::sin(angle)} * (size / 2);
    const Vec2 up{-across.y, across.x};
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

void ParticleSystem::OnDump(nlohmann::ordered_json& out) const { out["particles"] = ParticleCount(); }

}  // namespace Quorlan::Engine
