#include "levels/Level.h"

#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class LevelTest : public GameTest {
  protected:
    LevelData m_data;
    Level m_level{"Level_Test", m_data};
};

TEST_F(LevelTest, PointsNeverFallBelowNothing) {
    m_level.UpdatePointsCount(30);
    m_level.UpdatePointsCount(-10);
    EXPECT_EQ(m_level.Points, 20);
    m_level.UpdatePointsCount(-50);
    EXPECT_EQ(m_level.Points, 0);
}

TEST_F(LevelTest, OnlyALevelThatIsPlayedCanBeWonOrCounted) {
    m_level.SetState(LevelStateID::Complete);
    EXPECT_EQ(m_level.State(), LevelStateID::NONE);
    m_level.SetState(LevelStateID::Playing);
    Engine::Time::Advance(0.05f);
    m_level.Update();
    Engine::Component dialog;
    m_level.ActivePausers.emplace_back(&dialog);
    m_level.Update();
    EXPECT_FLOAT_EQ(m_level.PlayerTime(), 0.05f) << "an open dialog holds the clock";
    m_level.SetState(LevelStateID::Complete);
    EXPECT_TRUE(m_level.IsOver());
}

TEST_F(LevelTest, AMissingMapIsNoLevel) {
    EXPECT_EQ(Level::Load("Nowhere"), nullptr);
    EXPECT_THAT(TakeErrors(),
                ElementsAre("Trying to access data for a level [Nowhere] that doesn't have data."));
}

}  // namespace
}  // namespace Quorlan::Velmora
