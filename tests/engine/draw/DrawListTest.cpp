#include "engine/draw/DrawList.h"

#include <nlohmann/json.hpp>

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteShape.h"
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

using DrawListTest = EngineTest;

/// Square sprites, each with a picture of its own, told apart by where they stand.
struct Pictures {
    std::vector<Mesh> meshes;

    explicit Pictures(int count) {
        for (int i = 0; i < count; ++i)
            meshes.emplace_back().AddQuad(Texture::FromImage(Image(1, 1)), {float(i), 0, 1, 1}, {0, 0, 1, 1},
                                          {});
    }
};

std::vector<float> DrawnOrder(const DrawList& list) {
    std::vector<float> places;
    for (std::size_t i = 0; i < list.Vertices().size(); i += 4)
        places.push_back(list.Vertices()[i].position.x);
    return places;
}

}  // namespace

TEST_F(DrawListTest, SortsByLayerThenOrderThenQueueThenNearness) {
    const SortKey back{1, 0, 3000, 0};
    const std::vector<SortKey> fromBackToFront{{0, 9, 9000, -9},     {1, -3, 9000, -9},   {1, 0, 2999, -9},
                                               {1, 0, 3000, 2.5f},   {1, 0, 3000, 2.25f}, back,
                                               {1, 0, 3000, -0.25f}, {1, 0, 3000, -100},  {1, 0, 3001, 50},
                                               {1, 1, 0, 50},        {2, -5, 0, 50}};
    Pictures pictures(int(fromBackToFront.size()));
    DrawList list;
    list.Begin({0, 0, 100, 100});
    for (std::size_t i = fromBackToFront.size(); i-- > 0;) list.Add(fromBackToFront[i], pictures.meshes[i]);
    list.Finish();
    EXPECT_THAT(DrawnOrder(list), testing::ElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10));
    for (std::size_t i = 1; i < fromBackToFront.size(); ++i)
        EXPECT_TRUE(fromBackToFront[i - 1].IsBelow(fromBackToFront[i])) << i;
}

TEST_F(DrawListTest, EqualKeysDrawTheNewerObjectAbove) {
    Pictures pictures(3);
    DrawList list;
    list.Begin({0, 0, 10, 10});
    const SceneObject* const objects[] = {&SceneObject::Create("a"), &SceneObject::Create("b"),
                                          &SceneObject::Create("c")};
    for (std::size_t i : {2, 0, 1}) {
        list.BeginObject(*objects[i]);
        SortKey key;
        key.depth = i == 0 ? -0.0f : 0.0f;
        list.Add(key, pictures.meshes[i]);
    }
    list.Finish();
    EXPECT_THAT(DrawnOrder(list), testing::ElementsAre(0, 1, 2));
}

TEST_F(DrawListTest, OnlyAnotherPictureOrTooManyClipsBreakABatch) {
    Pictures pictures(1);
    Material flash("flash");
    flash.SetFloat("_Value", 10);
    DrawList list;
    list.Begin({0, 0, 100, 100});
    for (int i = 0; i < 1000; ++i) {
        list.SetClip(i % 3 ? std::optional(Rect{0, 0, 5, float(1 + i % 3)}) : std::nullopt);
        list.Add({}, pictures.meshes[std::size_t(i) % pictures.meshes.size()],
                 i % 2 ? flash : *Material::Default());
    }
    list.Finish();
    ASSERT_EQ(list.Batches().size(), 1u);
    EXPECT_EQ(list.Batches()[0].vertexCount, 4000u);
    EXPECT_EQ(list.Batches()[0].clips.size(), 3u);

    Pictures more(2);
    list.Begin({0, 0, 100, 100});
    for (const Mesh& mesh : more.meshes) list.Add({}, mesh);
    list.Finish();
    ASSERT_EQ(list.Batches().size(), 2u);
    EXPECT_EQ(list.Batches()[1].firstVertex, 4u);
}

TEST(SpriteShapeTest, SlicedKeepsItsBordersUntilTheyDontFit) {
    Sprite sprite = *Sprite::White();
    sprite.size = {1, 1};
    sprite.border = {0.25f, 0.25f, 0.25f, 0.25f};
    Mesh mesh;
    AddSprite(mesh, sprite, {SpriteFit::Sliced, {0, 0, 400, 10}, {}, false, false, 100});
    std::vector<float> x;
    for (const Vertex& vertex : mesh.Vertices()) x.push_back(vertex.position.x);
    // 25 points at each end; in the height the borders meet in the middle.
    EXPECT_THAT(x, testing::Each(testing::AnyOf(0, 25, 375, 400)));
    EXPECT_EQ(mesh.Vertices().size(), 6u * 4);
    EXPECT_EQ(mesh.Area(), (Rect{0, 0, 400, 10}));
}

TEST(SpriteShapeTest, FilledShowsItsShareOfTheArea) {
    const auto triangles = [](const Mesh& mesh) {
        float area = 0;
        const auto cross = [](Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; };
        for (std::size_t i = 0; i < mesh.Vertices().size(); i += 4) {
            const Vertex* v = &mesh.Vertices()[i];
            area += cross(v[1].position - v[0].position, v[2].position - v[0].position) / 2;
            area += cross(v[2].position - v[0].position, v[3].position - v[0].position) / 2;
        }
        return std::abs(area);
    };
    for (const FillFrom from :
         {FillFrom::Left, FillFrom::Top, FillFrom::Clockwise, FillFrom::CounterClockwise}) {
        for (const float amount : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f}) {
            Mesh mesh;
            AddSprite(mesh, *Sprite::White(),
                      {SpriteFit::Filled, {2, 2, 10, 10}, {}, false, false, 1, from, amount});
            EXPECT_NEAR(triangles(mesh), 100 * amount, 0.01f) << int(from) << " " << amount;
        }
    }
}
