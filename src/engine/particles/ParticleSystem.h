#pragma once

#include <cstdint>
#include <vector>

#include "engine/draw/Mesh.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"

namespace Quorlan::Engine {

/// Many small sprites that are born, fly and fade. Its numbers come from the template; ranges are [least,
/// most], and what changes over a particle's life is a list of any length, from birth to death. All of it
/// grows with the object's scale. Chance here has a source of its own, so effects never change what the game
/// rolls.
class ParticleSystem : public Renderer {
  public:
    /// So many live at most in all systems together: a mass of effects thins out, and stays smooth.
    static constexpr int k_mostInAll = 3000;

    static void Describe(TypeDescriber<ParticleSystem>& type);
    ~ParticleSystem() override { Clear(); }

    /// Emits again from the start of its time.
    void Play();
    /// No new particles; those that live go on.
    void Stop();
    /// Takes away all particles.
    void Clear();
    void Emit(int count);
    bool IsPlaying() const { return m_isPlaying; }
    /// Still emitting, or some particles live.
    bool IsAlive() const { return m_isPlaying || !m_particles.empty(); }
    int ParticleCount() const { return static_cast<int>(m_particles.size()); }

    void ScaleSize(float factor) { m_sizeFactor *= factor; }
    void ScaleRate(float factor) { m_rate *= factor; }

    Bounds WorldBounds() const override;
    void Submit(DrawList& list) override;
    void OnCreate() override;
    void OnUpdate() override;
    void OnDump(nlohmann::ordered_json& out) const override;

  private:
    struct Particle {
        Vec2 position;
        Vec2 velocity;
        float age = 0;
        float life = 1;
        float size = 1;
        float angle = 0;
        float spin = 0;
        std::size_t sprite = 0;
        Color tint;
    };

    float Pick(Vec2 range);
    std::size_t PickIndex(std::size_t count);
    /// `turn` says where in the range of directions it flies, from 0 to 1.
    Particle Create(float turn);
    void EmitOverTime(float seconds);
    void Move(float seconds);
    void AddQuad(const Particle& particle, const Affine& toWorld);

    std::vector<SpriteRef> m_sprites;
    /// Seconds of emitting; a looping system begins again after them.
    float m_duration = 1;
    bool m_loops = false;
    bool m_playsOnCreate = true;
    float m_delay = 0;
    /// Particles a second, and those that come at once at the start.
    float m_rate = 0;
    int m_burst = 0;
    Vec2 m_life{0.5f, 1};
    Vec2 m_speed{1, 2};
    /// Degrees; 90 flies up.
    Vec2 m_direction{0, 360};
    Vec2 m_size{0.2f, 0.3f};
    std::vector<float> m_sizeOverLife{1, 0};
    Vec2 m_angle{0, 0};
    Vec2 m_spin{0, 0};
    Vec2 m_gravity;
    /// How much of its speed a particle loses in a second, from 0 to 1.
    float m_drag = 0;
    /// Particles are born in this box around the object, and so far out in the direction of their flight.
    Vec2 m_area;
    Vec2 m_radius;
    /// How many times longer than high they are, and whether that side points where they fly.
    float m_length = 1;
    bool m_pointsAhead = false;
    /// Each has one of these tints.
    std::vector<Color> m_colors{Color{}};
    std::vector<float> m_alphaOverLife{1, 0};
    /// They stay where they are when the object moves.
    bool m_staysInWorld = true;
    bool m_destroysObject = true;

    std::vector<Particle> m_particles;
    std::uint64_t m_chance = 0;
    float m_time = 0;
    float m_owed = 0;
    float m_sizeFactor = 1;
    bool m_isPlaying = false;
    bool m_hasBurst = false;
    Mesh m_mesh;
};

}  // namespace Quorlan::Engine
