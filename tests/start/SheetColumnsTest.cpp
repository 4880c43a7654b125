/*
 * Holds the columns of the content sheets to two rules: a column that has a value is asked for
 * while the game starts, and each header stands in columns.md. For the first, ExcelRow notes the
 * headers it is asked for in the fixture's set, which is then held against the built sheets. For
 * the second, the header line of each source sheet is split at its commas and looked up in the
 * page.
 */
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "engine/core/Files.h"
#include "foundation/ExcelTextDatabase.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {

namespace {

class SheetColumnsTest : public WholeGameTest {
  protected:
    // The pointer is static and outlives the fixture, so the destructor must clear it before the
    // set is gone.
    SheetColumnsTest() { ExcelRow::s_asked = &m_asked; }
    ~SheetColumnsTest() override { ExcelRow::s_asked = nullptr; }

    std::set<std::string> m_asked;
};

bool IsFilled(const ExcelTextDatabase& database, const std::string& header) {
    return std::ranges::any_of(database.Rows, [&](const ExcelRow& row) { return row[header].HasValue(); });
}

// What a designer fills in, and no rule asks for, is a broken promise.
TEST_F(SheetColumnsTest, EveryFilledColumnIsAskedFor) {
    Start();
    // A copy, because IsFilled() reads row[header] too, and its own questions must not count as
    // the game's.
    const std::set<std::string> asked = m_asked;
    for (const auto& file : std::filesystem::directory_iterator(TestPaths::Build() + "/content/sheets")) {
        const std::string sheet = file.path().stem().string();
        const ExcelTextDatabase database({sheet});
        for (const std::string& header : database.Headers) {
            if (!IsFilled(database, header)) continue;
            EXPECT_TRUE(asked.contains(header)) << sheet << ": " << header;
        }
    }
}

/// "Item 3" as the page has it: `Item N`.
std::string WithoutNumbers(std::string header) {
    // Each digit turns into its own N, so "Item 12" becomes "Item NN".
    std::ranges::replace_if(
        header, [](char c) { return '0' <= c && c <= '9'; }, 'N');
    return header;
}

TEST(ColumnsPageTest, TellsWhatEachColumnDoes) {
    const std::string page = Engine::Files::Read(TestPaths::Source() + "/content/columns.md").value();
    // With the backticks around it, a name isn't found inside a longer one.
    const auto isTold = [&page](const std::string& name) { return page.find("`" + name + "`") != page.npos; };
    for (const auto& file : std::filesystem::directory_iterator(TestPaths::Source() + "/content/sheets")) {
        std::ifstream sheet(file.path());
        std::string names;
        std::getline(sheet, names);
        std::istringstream headers(names);
        for (std::string header; std::getline(headers, header, ',');)
            EXPECT_TRUE(isTold(header) || isTold(WithoutNumbers(header)))
                << "content/columns.md doesn't tell what \"" << header << "\" of " << file.path().filename()
                << " does";
    }
}

}  // namespace

}  // namespace Quorlan::Velmora
