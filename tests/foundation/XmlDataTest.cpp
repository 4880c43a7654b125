/*
 * Loads XML texts through LoadedXmlData and, on top of that, spreadsheets through
 * ExcelXMLDatabase. Every document is provided under one resource name, so a test replaces it by
 * providing another before it loads. Elements come out as a tree of XmlDataItem, grouped by name,
 * and a worksheet as rows with named columns.
 */
#include "foundation/ExcelXMLDatabase.h"
#include "foundation/LoadedXmlData.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class XmlDataTest : public GameTest {
  protected:
    void ProvideXml(std::string_view text) { ProvideFile("maps", "Map.tmx", text); }
};

TEST_F(XmlDataTest, GroupsElementsByNameInDocumentOrder) {
    ProvideXml(R"(<?xml version="1.0"?>
        <map width="12" height="wide">
            <layer name="Ground"/><tileset firstgid="1"/><layer name="Objects">first<data>7</data>last</layer>
            <!-- passed over --><![CDATA[this too]]>
        </map>)");
    const LoadedXmlData xml("Map");
    const XmlDataItem& map = *xml.Data().GetFirstElementWithName("map");
    EXPECT_EQ(map.AttributeInt32("width"), 12);
    EXPECT_THROW(map.AttributeInt32("height"), std::invalid_argument);
    // Neither line breaks, comments nor CDATA between the children count as text.
    EXPECT_EQ(map.Text, "");
    // Counts names, not elements: two layers and a tileset make 2.
    EXPECT_EQ(map.DataItems.Count(), 2);

    const std::list<XmlDataItem>& layers = map.DataItems.Item("layer");
    ASSERT_EQ(layers.size(), 2u);
    EXPECT_EQ(layers.front().Attribute("name"), "Ground");
    EXPECT_EQ(layers.front().DataItems.Count(), 0);
    // Text after a child element replaces the text before it, so "first" is gone.
    EXPECT_EQ(layers.back().Text, "last");
    EXPECT_EQ(layers.back().Parent, &map);
    EXPECT_EQ(layers.back().GetTextAsIntFromFirstElementWithName("data"), 7);
    EXPECT_EQ(layers.back().GetTextFromFirstElementWithName("missing"), "");
}

TEST_F(XmlDataTest, MissingAndBrokenDocumentsAreTold) {
    const LoadedXmlData missing("Nowhere");
    EXPECT_TRUE(missing.HadLoadError);
    // After a failed load the data can still be asked and is simply empty.
    EXPECT_EQ(missing.Data().DataItems.Count(), 0);
    EXPECT_THAT(TakeErrors(), ElementsAre("Could not find resource with name: Nowhere"));

    ProvideXml("<map><layer></map>");
    // A missing document sets a flag, but one with mismatched tags throws.
    EXPECT_THROW(LoadedXmlData("Map"), std::runtime_error);
}

/// A saved spreadsheet; `rows` follow the header "Name, Count, Note, Price".
std::string Spreadsheet(const std::string& rows) {
    // Another worksheet comes first, so the right one must be found by its name.
    return R"(<Workbook><Worksheet ss:Name="Other"/><Worksheet ss:Name="Fruit"><Table><Row>
                <Cell><Data ss:Type="String">Name</Data></Cell><Cell><Data ss:Type="String">Count</Data></Cell>
                <Cell><Data ss:Type="String">Note</Data></Cell><Cell><Data ss:Type="String">Price</Data></Cell>
              </Row>)" +
           rows + "</Table></Worksheet></Workbook>";
}

TEST_F(XmlDataTest, ASpreadsheetGivesTheSameRowsAsATextSheet) {
    // The empty row gives no entry. ss:Index="4" jumps to the fourth column, so the 7 is a price,
    // with count and note left blank.
    ProvideXml(Spreadsheet(R"(<Row/>
        <Row><Cell><Data ss:Type="String">Apple</Data></Cell><Cell ss:Index="4"><Data>7</Data></Cell></Row>
        <Row><Cell><Data>Pear</Data></Cell><Cell/></Row>)"));
    const ExcelXMLDatabase fruit("Map", "Fruit");
    ASSERT_EQ(fruit.Rows.size(), 2u);
    EXPECT_EQ(fruit.Rows[0].ToString(), "(2 of 4 filled)[NAME: Apple][COUNT: ][NOTE: ][PRICE: 7]");
    EXPECT_EQ(fruit.Rows[1].ToString(), "(1 of 4 filled)[NAME: Pear][COUNT: ][NOTE: ][PRICE: ]");

    EXPECT_EQ(fruit.GetTwoColumnDictionary("Name", "Price").Item("Apple").Int32(), 7);
    // Pear has no price, which is reported when the two columns are paired.
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("[Pear]")));
    EXPECT_TRUE(ExcelXMLDatabase("Map", "Vegetables").Rows.empty());
}

TEST_F(XmlDataTest, ACellOutsideItsSheetEndsTheReading) {
    // With four columns 1 to 4 are valid. 0 and 5 lie just outside, 2147483647 is the largest int,
    // where adding one would overflow, and "x" is no number.
    for (const std::string column : {"0", "5", "2147483647", "x"}) {
        SCOPED_TRACE(column);
        ProvideXml(Spreadsheet(R"(<Row><Cell/></Row><Row><Cell ss:Index=")" + column + R"("/></Row>)"));
        // The row read before the bad cell is kept.
        EXPECT_EQ(ExcelXMLDatabase("Map", "Fruit").Rows.size(), 1u);
        EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Error trying to load xmlData file: \nMap")));
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
