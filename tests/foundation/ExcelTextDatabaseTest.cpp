/*
 * Fixes the text format of data sheets and how its reader treats good and broken input. A sheet
 * gives its number of columns, a header line for each, and then rows of cells: "d:" holds a text,
 * "e:" a number of empty cells and "m:" a number of lines that form one cell. The tests provide
 * such a text, load it, and compare the rows, the converted cells and the reported errors.
 */
#include "foundation/ExcelTextDatabase.h"

#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class ExcelTextDatabaseTest : public GameTest {
  protected:
    ExcelTextDatabase Load(const std::string& lines) {
        ProvideSheet("Sheet", lines);
        return ExcelTextDatabase({"Sheet"});
    }
};

const std::string k_header = "Num Columns: 3\nName\nCount\nNote\n";
// Apple's "e:2" leaves both Count and Note empty; Pear's "m:2" makes one Note of the two lines
// after it.
const std::string k_fruit =
    k_header + "ROW:1\nd:Apple\ne:2\nROW:2\nd:Pear\nd:4\nm:2\nfirst line\nsecond line\n";

TEST_F(ExcelTextDatabaseTest, ReadsRowsWithEmptyAndLongCells) {
    const ExcelTextDatabase fruit = Load(k_fruit);
    ASSERT_EQ(fruit.Rows.size(), 2u);
    EXPECT_FALSE(fruit.Rows[0].HasValue("Count"));
    // An empty cell still yields a cell object, whose header is a placeholder rather than "Note".
    EXPECT_EQ(fruit.Rows[0]["Note"].ColumnHeader, "(unknown)");
    EXPECT_EQ(fruit.Rows[1]["Count"].Int32(), 4);
    EXPECT_EQ(fruit.Rows[1]["Note"].String(), "first line\r\nsecond line");
    EXPECT_EQ(fruit.Rows[0].ToString(), "(1 of 3 filled)[NAME: Apple][COUNT: ][NOTE: ]");
}

TEST_F(ExcelTextDatabaseTest, LosesNothingOfASheetWithBareLineFeeds) {
    // ProvideFile keeps the text as it is, whereas Load would turn each line feed into a carriage
    // return and line feed.
    ProvideFile("sheets", "Sheet.txt", k_fruit);
    const ExcelTextDatabase fruit({"Sheet"});
    EXPECT_THAT(fruit.Headers, ElementsAre("Name", "Count", "Note"));
    EXPECT_EQ(fruit.Rows[0]["Name"].String(), "Apple");
    EXPECT_EQ(fruit.Rows[1]["Note"].String(), "first line\nsecond line");
}

TEST_F(ExcelTextDatabaseTest, AppendsFurtherSheetsUnderTheFirstHeaders) {
    ProvideSheet("Sheet", k_fruit);
    // The second header differs on purpose: cells go by position, so 7 lands under Count. "e:0"
    // skips no column, which leaves Note for the 5.
    ProvideSheet("Twin", "Num Columns: 3\nName\nAmount\nNote\nROW:1\nd:Plum\nd:7\ne:0\nx:5\n");
    const ExcelTextDatabase fruit({"Sheet", "Missing", "Twin"});
    ASSERT_EQ(fruit.Rows.size(), 3u);
    EXPECT_EQ(fruit.Rows[2]["Count"].Int32(), 7);
    EXPECT_EQ(fruit.Rows[2]["Note"].Int32(), 5);
    EXPECT_THAT(TakeErrors(),
                ElementsAre("Could not find Missing or load it as a text resource.",
                            HasSubstr("Expected header:\n    Count\n...but found header:\n    Amount")));
}

TEST_F(ExcelTextDatabaseTest, StopsAtBrokenDataButKeepsTheRowsBefore) {
    // In turn: a cell without a colon, three empty cells where two are left, a count that isn't a
    // number, fewer lines than announced, and a row that ends early. Each costs the Pear row but
    // not the Apple row.
    for (const std::string broken : {"ROW:2\nd:Pear\nd\n", "ROW:2\nd:Pear\ne:3\n", "ROW:2\nd:Pear\ne:x\n",
                                     "ROW:2\nd:Pear\nd:4\nm:9\nfirst line\n", "ROW:2\nd:Pear\n"}) {
        SCOPED_TRACE(broken);
        EXPECT_EQ(Load(k_header + "ROW:1\nd:Apple\ne:2\n" + broken).Rows.size(), 1u);
        EXPECT_THAT(TakeErrors(),
                    ElementsAre(HasSubstr("Error trying to load Excel-Text Data file: \nSheet")));
    }
    // With a broken head there are no rows to keep: an empty file, a count that isn't a number,
    // two headers where four are announced, and a negative count.
    for (const std::string broken :
         {"", "Num Columns: many\n", "Num Columns: 4\nName\nCount", "Num Columns: -1\n"}) {
        SCOPED_TRACE(broken);
        EXPECT_THAT(Load(broken).Rows, IsEmpty());
        EXPECT_EQ(TakeErrors().size(), 1u);
    }
}

TEST_F(ExcelTextDatabaseTest, ReportsAMissingColumnOnceAndReadsItAsEmpty) {
    const ExcelTextDatabase fruit = Load(k_fruit);
    // Both rows are asked for the missing column, yet a single error is expected.
    for (const ExcelRow& row : fruit.Rows) EXPECT_EQ(row["Colour"].Int32(), 0);
    EXPECT_THAT(
        TakeErrors(),
        ElementsAre("Trying to access cell data for a column [Colour] that wasn't in the sheet: Sheet"));
}

TEST_F(ExcelTextDatabaseTest, PairsTwoColumns) {
    // Apple has a key without a value and the added row a value without a key. Both are reported
    // and left out, so only Pear remains.
    const auto counts = Load(k_fruit + "ROW:3\ne:1\nd:8\ne:1\n").GetTwoColumnDictionary("Name", "Count");
    EXPECT_THAT(counts.Keys(), ElementsAre("Pear"));
    EXPECT_THAT(TakeErrors(),
                ElementsAre(HasSubstr("[Apple]. The value cell"), HasSubstr("value is set to [8]!")));
}

TEST_F(ExcelTextDatabaseTest, CellsConvertToWhatIsAskedFor) {
    for (const char* yes : {"X", "TRUE", "t", "1"}) EXPECT_TRUE(ExcelCell(yes).Bool()) << yes;
    // A leading space spoils a yes, though the number " 7" below may have one.
    for (const char* no : {"yes", "0", " x", ""}) EXPECT_FALSE(ExcelCell(no).Bool()) << no;
    EXPECT_EQ(ExcelCell("3").RangeI(), RangeI(3, 3));
    // The two ends keep their order, even with the larger first.
    EXPECT_EQ(ExcelCell("5,2").RangeI(), RangeI(5, 2));
    EXPECT_EQ(ExcelCell("0.5, 2").RangeF(), RangeF(0.5f, 2));
    EXPECT_EQ(ExcelCell("").RangeF(), std::nullopt);
    // The space after a comma is dropped, but the empty entry between two commas stays.
    EXPECT_THAT(*ExcelCell("a, b,,c").StringArray(), ElementsAre("a", "b", "", "c"));
    EXPECT_EQ(ExcelCell(" 7").Int32(), 7);
    EXPECT_EQ(ExcelCell("+1.5e1").Float(), 15);
    EXPECT_EQ(ExcelCell("").Float(), 0);
    EXPECT_THAT(TakeErrors(), IsEmpty());
}

TEST_F(ExcelTextDatabaseTest, ACellThatDoesNotConvertIsReportedWithItsPlace) {
    // The only row is labelled 12, which shows that errors quote the sheet's own number and not
    // the index. Its cells have one number too many, a missing second number, and a fraction where
    // a whole number is wanted.
    const ExcelTextDatabase fruit = Load(k_header + "ROW:12\nd:1,2,3\nd:1,\nd:7.5\n");
    const ExcelRow& row = fruit.Rows[0];
    EXPECT_EQ(row["Name"].RangeI(), std::nullopt);
    EXPECT_EQ(row["Count"].RangeI(), std::nullopt);
    EXPECT_EQ(row["Note"].Int32(), 0);
    EXPECT_THAT(
        TakeErrors(),
        ElementsAre("Error in ExcelCell::RangeI(). Trying to convert:\n\n   1,2,3\n\n...to a RangeI. This "
                    "expects 1 or 2 numbers, but it got 3.  Under row Name.\nIn Sheet, row 12.",
                    HasSubstr("...to a RangeI under row Count."),
                    HasSubstr("...to an Int32 under row Note.")));
}

}  // namespace
}  // namespace Quorlan::Velmora
