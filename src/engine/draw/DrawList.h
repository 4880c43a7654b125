#pragma once

#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/SortKey.h"

namespace Quorlan::Engine {

class SceneObject;
struct Veil;

/// Everything one camera draws in one frame. Renderers add to it, in any order; sorting and batching need no
/// window, so tests look at the same list that the card gets.
class DrawList {
  public:
    /// What can be drawn in one call. With more than one texture each point of the screen would have to ask
    /// for all of them, which costs more than a few more calls.
    struct Batch {
        Texture* texture = nullptr;
        std::vector<Rect> clips;
        std::size_t firstVertex = 0;
        std::size_t vertexCount = 0;
    };
    static constexpr std::size_t k_clipsPerBatch = 16;

    /// Starts anew for a camera that sees this part of the world.
    void Begin(Rect view);
    const Rect& View() const { return m_view; }

    /// Who adds from now on: of two at the same place in the order, the newer object is drawn above.
    void BeginObject(const SceneObject& object) { m_object = &object; }
    /// The mesh must stay as it is until the frame is drawn.
    void Add(const SortKey& key, const Mesh& mesh, const Material& material = *Material::Default());
    /// What is added from now on shows only inside this rectangle of the world; none lifts it.
    void SetClip(const std::optional<Rect>& clip);
    /// The clip, and how opaque all of it is.
    void SetVeil(const Veil& veil);

    /// Sorts, and packs the vertices into as few batches as the order allows.
    void Finish();

    const std::vector<Batch>& Batches() const { return m_batches; }
    const std::vector<Vertex>& Vertices() const { return m_vertices; }
    /// Batches, and in them what each object draws, from the back to the front. Only in the same frame.
    void Dump(nlohmann::ordered_json& out) const;

  private:
    struct Item {
        SortKey key;
        const SceneObject* object;
        const Mesh* mesh;
        std::uint32_t part;
        std::uint32_t clip;
        float alpha;
        Material::Effect effect;
        std::uint32_t batch;
    };
    /// A sort key as two numbers, and the item it belongs to.
    struct Rank {
        std::uint64_t high;
        std::uint64_t low;
        std::uint32_t item;
    };

    void Pack(Item& item);
    /// Its place among the batch's clips; k_clipsPerBatch when there is none left.
    static std::size_t FindSlot(std::vector<Rect>& clips, const Rect& clip);

    Rect m_view;
    std::vector<Rect> m_clips;
    std::uint32_t m_clip = 0;
    float m_alpha = 1;
    const SceneObject* m_object = nullptr;
    std::vector<Item> m_items;
    std::vector<Rank> m_ranks;
    std::vector<Batch> m_batches;
    std::vector<Vertex> m_vertices;
};

}  // namespace Quorlan::Engine
