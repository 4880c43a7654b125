#include "events/ScorePuzzleBoard.h"

#include <cctype>
#include <string>
#include <vector>

#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

class ScorePuzzleBoardTest : public BoardObjectTest {
  protected:
    /// Sticky land to the left of "|", the play area to the right; a digit is a laurel of that step, "_" an
    /// empty place.
    static ScorePuzzleBoard Read(const std::vector<std::string>& rows) {
        ScorePuzzleBoard board;
        board.width = rows[0].size() - 1;
        for (const std::string& row : rows) {
            const std::size_t border = row.find('|');
            for (std::size_t i = 0; i < row.size(); ++i) {
                if (i == border) continue;
                ScorePuzzleBoard::Place place{
                    .isLand = true, .isPlayArea = i > border, .isSticky = i < border};
                place.anchor = board.places.size();
                if (row[i] != '_') place.kind = MatchObjectDefinition::Find(std::string("Laurel_") + row[i]);
                board.places.push_back(place);
            }
        }
        return board;
    }
};

TEST_F(ScorePuzzleBoardTest, KnowsWhetherAnyMoveIsLeft) {
    struct Case {
        const char* what;
        std::vector<std::string> rows;
        bool hasMoves;
    };
    const Case cases[] = {
        {"nothing fits", {"12|3", "21|3", "12|4"}, false},
        {"the generator is free", {"12|_", "21|_", "12|_"}, true},
        {"there is sticky land", {"12|3", "_1|3", "12|4"}, true},
        {"three alike came", {"12|3", "21|3", "12|3"}, true},
        {"two alike reach a third through the gap", {"12|3", "23|_", "12|3"}, true},
        {"two alike reach a third where something else lies", {"12|3", "23|4", "12|3"}, true},
        {"it takes two drags", {"13|4", "21|3", "12|3"}, true},
        {"two alike, but the third lies too far away", {"32|4", "21|4", "12|1"}, false},
        {"the third would meet two", {"11|2", "23|4", "42|1"}, true},
        {"the two don't touch", {"12|3", "21|3", "32|1"}, false},
        {"the third would come between two", {"21|4", "1|31"}, true},
        {"two alike already touch a third", {"12|2", "31|2", "13|4"}, true},
        {"the best never merge", {"55|5", "55|5", "55|5"}, false},
    };
    for (const Case& one : cases) EXPECT_EQ(Read(one.rows).AnyMovesPossible(), one.hasMoves) << one.what;
}

}  // namespace
}  // namespace Quorlan::Velmora
