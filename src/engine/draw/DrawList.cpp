#include "engine/draw/DrawList.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>
#include <tuple>

#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

namespace {

constexpr float k_far = 1e9f;
constexpr Rect k_everything{-k_far, -k_far, 2 * k_far, 2 * k_far};
/// Saturation and value reach the card as parts of this.
constexpr float k_effectRange = 16;

std::uint64_t Clamped16(int number) {
    return std::uint64_t(std::clamp(number, 0, 0xffff));
}

/// Grows as the depth falls: what is nearer is drawn later. Subtracting makes one zero of the two there are.
std::uint32_t NearnessRank(float depth) {
    const std::uint32_t bits = std::bit_cast<std::uint32_t>(0 - depth);
    return bits & 0x80000000u ? ~bits : bits | 0x80000000u;
}

std::int16_t PackPart(float part) {
    return std::int16_t(std::clamp(part, -1.0f, 1.0f) * std::numeric_limits<std::int16_t>::max());
}

std::array<std::int16_t, 4> PackEffect(const Material::Effect& effect) {
    const float turns = effect.hue / 360;
    return {PackPart(turns - std::floor(turns)), PackPart(effect.saturation / k_effectRange),
            PackPart(effect.value / k_effectRange), PackPart(effect.additive)};
}

}  // namespace

void DrawList::Begin(Rect view) {
    m_view = view;
    m_clips.assign(1, k_everything);
    m_clip = 0;
    m_alpha = 1;
    m_object = nullptr;
    m_items.clear();
    m_ranks.clear();
    m_batches.clear();
    m_vertices.clear();
}

void DrawList::SetClip(const std::optional<Rect>& clip) {
    m_clip = 0;
    if (!clip) return;
    const auto found = std::ranges::find(m_clips, *clip);
    m_clip = std::uint32_t(found - m_clips.begin());
    if (found == m_clips.end()) m_clips.push_back(*clip);
}

void DrawList::SetVeil(const Veil& veil) {
    SetClip(veil.clip);
    m_alpha = veil.alpha;
}

void DrawList::Add(const SortKey& key, const Mesh& mesh, const Material& material) {
    if (mesh.IsEmpty() || !m_clips[m_clip].Overlaps(m_view)) return;
    const std::uint64_t high =
        Clamped16(key.layer) << 32 | Clamped16(key.order + 0x8000) << 16 | Clamped16(key.queue);
    const std::uint64_t low =
        std::uint64_t(NearnessRank(key.depth)) << 32 | (m_object ? std::uint32_t(m_object->InstanceId()) : 0);
    for (std::uint32_t part = 0; part < mesh.Parts().size(); ++part) {
        m_ranks.push_back({high, low, std::uint32_t(m_items.size())});
        m_items.push_back({key, m_object, &mesh, part, m_clip, m_alpha, material.DrawnEffect(), 0});
    }
}

void DrawList::Finish() {
    std::ranges::sort(m_ranks, [](const Rank& a, const Rank& b) {
        return std::tie(a.high, a.low, a.item) < std::tie(b.high, b.low, b.item);
    });
    for (const Rank& rank : m_ranks) Pack(m_items[rank.item]);
}

std::size_t DrawList::FindSlot(std::vector<Rect>& clips, const Rect& clip) {
    const auto found = std::ranges::find(clips, clip);
    const std::size_t slot = std::size_t(found - clips.begin());
    if (found == clips.end() && slot < k_clipsPerBatch) clips.push_back(clip);
    return slot;
}

void DrawList::Pack(Item& item) {
    const Mesh::Part& part = item.mesh->Parts()[item.part];
    const auto begin = [&] {
        m_batches.push_back({part.texture.get(), {k_everything}, m_vertices.size(), 0});
    };
    if (m_batches.empty() || m_batches.back().texture != part.texture.get()) begin();
    std::size_t clip = FindSlot(m_batches.back().clips, m_clips[item.clip]);
    if (clip == k_clipsPerBatch) {
        begin();
        clip = FindSlot(m_batches.back().clips, m_clips[item.clip]);
    }
    item.batch = std::uint32_t(m_batches.size() - 1);
    m_batches.back().vertexCount += part.vertexCount;

    const std::array<std::int16_t, 4> effect = PackEffect(item.effect);
    const auto first = item.mesh->Vertices().begin() + std::ptrdiff_t(part.firstVertex);
    const std::size_t start = m_vertices.size();
    m_vertices.insert(m_vertices.end(), first, first + std::ptrdiff_t(part.vertexCount));
    for (std::size_t i = start; i < m_vertices.size(); ++i) {
        m_vertices[i].effect = effect;
        m_vertices[i].clip = std::uint8_t(clip);
        if (item.alpha < 1) {
            std::uint8_t& opacity = m_vertices[i].tint[3];
            opacity = std::uint8_t(std::lround(float(opacity) * item.alpha));
        }
    }
}

void DrawList::Dump(nlohmann::ordered_json& out) const {
    out = nlohmann::ordered_json::array();
    for (std::size_t i = 0; i < m_batches.size(); ++i) out.push_back(nlohmann::ordered_json::array());
    for (const Rank& rank : m_ranks) {
        const Item& item = m_items[rank.item];
        const Mesh::Part& part = item.mesh->Parts()[item.part];
        out[item.batch].push_back({{"object", item.object ? item.object->Name() : ""},
                                   {"texture", part.texture->Name()},
                                   {"quads", part.vertexCount / 4},
                                   {"layer", SortingLayers::NameOf(item.key.layer)},
                                   {"order", item.key.order},
                                   {"queue", item.key.queue},
                                   {"depth", item.key.depth}});
        if (item.clip != 0) {
            const Rect& clip = m_clips[item.clip];
            out[item.batch].back()["clip"] = {clip.x, clip.y, clip.width, clip.height};
        }
    }
}

}  // namespace Quorlan::Engine
