#include <algorithm>

#include "board/Board.h"
#include "creatures/DragonMerging.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/SpriteWidget.h"
#include "foundation/PrefabDB.h"
#include "game/CameraManager.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "ui/books/DragonBookButton.h"
#include "ui/books/DragonNaming.h"
#include "ui/books/Modal_SetDragonName.h"
#include "ui/books/ScrollItem_DragonBookDragon.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

class DragonBookTest : public WholeGameTest {
  protected:
    static constexpr const char* k_camp = "Level_Home";

    static MatchObjectDefinition& Kind(int level) {
        return *MatchObjectDefinition::Find("Dragon_Crimson_" + std::to_string(level) + "_Root");
    }
    static std::vector<Monster*> Dragons(int level) {
        std::vector<Monster*> dragons;
        std::ranges::copy_if(Monster::Monsters, std::back_inserter(dragons),
                             [level](Monster* dragon) { return dragon->Definition == &Kind(level); });
        return dragons;
    }
    static void Hatch(int count) {
        for (int i = 0; i < count; ++i) Kind(2).CreateInstance();
        Run(60);
    }
    static ScrollItem_DragonBookDragon* CardOf(const MatchObjectDefinition& kind) {
        for (auto* card : Engine::World::FindAll<ScrollItem_DragonBookDragon>()) {
            if (&card->Kind() == &kind) return card;
        }
        return nullptr;
    }
};

TEST_F(DragonBookTest, ThreeOrFiveMergeAndTheRestStays) {
    Start(k_camp);
    const std::size_t older = Dragons(3).size();
    ASSERT_EQ(Dragons(2).size(), 0u);
    Hatch(2);
    EXPECT_EQ(DragonMerging::CountFor(Dragons(2).front()), 0);
    Hatch(2);
    EXPECT_EQ(DragonMerging::CountFor(Dragons(2).front()), 3);
    EXPECT_TRUE(InterfaceParts::IsShowing<DragonBookButton>());
    ASSERT_TRUE(Dragons(2).front()->TrySendToRelax());
    EXPECT_TRUE(DragonMerging::Merge(DragonMerging::FindGroup(Dragons(2).back())));
    for (int i = 0; i < 8; ++i) {
        Run(50);
        SkipTip();
    }
    EXPECT_EQ(Dragons(2).size(), 1u);
    EXPECT_EQ(Dragons(3).size(), older + 1);
    Hatch(5);
    EXPECT_EQ(DragonMerging::FindGroup(Dragons(2).back()).size(), 5u);
}

TEST_F(DragonBookTest, ThePlayerSeesThemMergeWhereverTheyWere) {
    Start(k_camp);
    Hatch(3);
    const CameraManager& camera = *CameraManager::Instance();
    for (const float aside : {40.0f, 1.0f}) {
        Monster& leader = *Dragons(2).front();
        const Engine::Vec2 place = camera.Position2D() + Engine::Vec2{aside, 0};
        leader.SetRootPosition(place);
        ASSERT_TRUE(DragonMerging::Merge(DragonMerging::FindGroup(&leader)));
        EXPECT_TRUE(camera.Shows(leader.Position2D()));
        EXPECT_EQ(leader.Position2D() == place, camera.Shows(place)) << "who is seen stays there";
        for (Monster* dragon : Dragons(2)) dragon->DestroyDrawnObject();
        Hatch(3);
    }
}

TEST_F(DragonBookTest, ItTurnsOnceToWhoCanMergeAndThenKeepsItsPage) {
    Start(k_camp);
    const auto hatch = [](const std::vector<std::string>& kinds) {
        for (const std::string& kind : kinds)
            MatchObjectDefinition::Find("Dragon_" + kind + "_1_Root")->CreateInstance();
        Run(60);
    };
    auto* book = InterfaceParts::Find<Menu_DragonBook>();
    /// Opens the book, scrolls to its first card, and closes it. Gives the kind that it had in the middle.
    const auto look = [book] {
        book->Show();
        Run(10);
        const auto fromMiddle = [](const auto* card) { return std::abs(card->Object().Position().x); };
        const auto cards = book->Object().GetComponentsBelow<ScrollItem_DragonBookDragon>();
        const std::string kind = (*std::ranges::min_element(cards, {}, fromMiddle))->Kind().PrefabName;
        book->Object().GetComponentBelow<Engine::ScrollView>()->ResetPosition();
        Run(2);
        book->CloseAndClear();
        Run(30);
        return kind;
    };
    hatch(
        {"Rock", "Rock", "Grass", "Grass", "Green", "Green", "Wood", "Wood", "Sharp", "Sharp", "Sun", "Sun"});
    const std::string start = look();
    hatch({"Wood", "Sun"});
    EXPECT_EQ(look(), "Dragon_Wood_1_Root");
    EXPECT_EQ(look(), "Dragon_Sun_1_Root") << "whoever has merged the first looks for the next";
    EXPECT_EQ(look(), start);
    hatch({"Wood"});
    EXPECT_EQ(look(), "Dragon_Wood_1_Root");
}

TEST_F(DragonBookTest, WhereItGoesOnTheNextDragonPeeksIn) {
    Start(k_camp);
    Hatch(8);
    InterfaceParts::Find<Menu_DragonBook>()->Show();
    Run(10);
    const auto peeksIn = [](const ScrollItem_DragonBookDragon* card) {
        constexpr float k_seen = 0.05f;
        const auto* picture = card->Object().GetComponent<Engine::SpriteWidget>();
        const Engine::Rect area = picture->WorldBounds().Front();
        const Engine::Rect view = *picture->ClipArea();
        return area.x < view.Right() - k_seen && area.Right() > view.Right();
    };
    EXPECT_TRUE(std::ranges::any_of(Engine::World::FindAll<ScrollItem_DragonBookDragon>(), peeksIn));
}

TEST_F(DragonBookTest, ItsButtonComesWithTheDragonThatEarnsIt) {
    Start(k_camp);
    InterfaceParts::Show<DragonBookButton>(false);
    Monster::CheatDragonPowerTo(4);
    Hatch(1);
    EXPECT_TRUE(InterfaceParts::IsShowing<DragonBookButton>());
}

TEST_F(DragonBookTest, ABookWithoutEnoughDragonsLeftMergesNothing) {
    Start(k_camp);
    Hatch(3);
    auto* book = InterfaceParts::Find<Menu_DragonBook>();
    book->Show();
    Run(10);
    ASSERT_TRUE(CardOf(Kind(2)));
    Dragons(2).front()->DestroyDrawnObject(DeathReasonID::Error);
    Run(2);
    CardOf(Kind(2))->Event_MergeButtonClicked();
    Run(30);
    EXPECT_FALSE(book->Object().IsActive());
    for (const Monster* dragon : Dragons(2)) EXPECT_TRUE(dragon->m_matchPartners.empty());
}

TEST_F(DragonBookTest, WhoWasLeftBehindInALevelIsListedWithTheOthers) {
    Start(k_camp);
    Hatch(1);
    const std::string name = Dragons(2).front()->FirstName = "\"Wilhelmina\"";
    ASSERT_TRUE(SaveSet::SaveNow());
    for (Monster* dragon : Monster::List(Monster::Monsters)) {
        if (dragon->Definition != &Kind(2)) dragon->DestroyDrawnObject(DeathReasonID::Sold);
    }
    ASSERT_TRUE(SaveSet::SaveNow());
    Start(k_levelID);
    DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dragon_Portal_Random"), {})->CreatedByMatch = true;
    Run(5);
    ASSERT_EQ(Dragons(2).size(), 1u);
    ASSERT_TRUE(SaveSet::SaveNow());

    Start(k_camp);
    ASSERT_TRUE(Dragons(2).empty());
    InterfaceParts::Find<Menu_DragonBook>()->Show();
    Run(10);
    const ScrollItem_DragonBookDragon* card = CardOf(Kind(2));
    ASSERT_TRUE(card);
    const auto text = [&](const char* label) {
        return card->Object().FindByPath(label)->GetComponent<Engine::Label>()->Text();
    };
    EXPECT_EQ(text("Name/Label"), name);
    EXPECT_EQ(text("Middle/Status"), "In The Leaf");
}

TEST_F(DragonBookTest, ANameThatTheGameGaveMayStay) {
    Start(k_camp);
    Hatch(1);
    Monster& dragon = *Dragons(2).front();
    for (const char* given : {"Muffin", "\"Muffin\""}) {
        dragon.FirstName = given;
        EXPECT_TRUE(DragonNaming::TryName(dragon, "Muffin")) << given;
        EXPECT_EQ(dragon.FirstName, "\"Muffin\"");
    }
    EXPECT_FALSE(DragonNaming::TryName(dragon, "Ugly Muffin"));
    EXPECT_EQ(dragon.FirstName, "\"Muffin\"");
}

TEST_F(DragonBookTest, TheLongestNameStaysWholeWhenItIsConfirmedAgain) {
    Start(k_camp);
    Hatch(1);
    Monster& dragon = *Dragons(2).front();
    auto* dialog = InterfaceParts::Find<Modal_SetFirstDragonName>();
    dialog->ShowFor(&dragon);
    Run(30);
    Engine::Input::Type("Sir Reginald of Ember");
    for (int time = 0; time < 2; ++time) {
        Run(1);
        dialog->Event_OkayPressed();
        EXPECT_EQ(dragon.FirstName, "\"Sir Reginald of Embe\"");
        Run(30);
        dialog->ShowFor(&dragon);
    }
}

TEST_F(DragonBookTest, LettersThatNoFontHasDontComeIntoAName) {
    Start(k_camp);
    Hatch(1);
    Monster& dragon = *Dragons(2).front();
    dragon.FirstName = "\"Ember\"";
    auto* dialog = InterfaceParts::Find<Modal_SetFirstDragonName>();
    for (const auto& [typed, name] :
         {std::pair{"🐉", "\"Ember\""}, {"Łuka❤️ש 漢字", "\"Łuka 漢字\""}}) {
        dialog->ShowFor(&dragon);
        Run(30);
        Engine::Input::Type(typed);
        Run(1);
        dialog->Event_OkayPressed();
        Run(30);
        EXPECT_EQ(dragon.FirstName, name);
    }
}

TEST(DragonNamingTest, NamesStandInQuotationMarks) {
    const std::pair<const char*, const char*> cases[] = {
        {"Bob", "\"Bob\""}, {"„Bob“", "„Bob“"}, {"„Bob", "„Bob\""}, {"Bob”", "\"Bob”"}, {"", ""}};
    for (const auto& [typed, name] : cases) EXPECT_EQ(DragonNaming::Quoted(typed), name);
}

}  // namespace
}  // namespace Quorlan::Velmora
