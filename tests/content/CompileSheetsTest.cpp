#include "tests/content/ContentToolTest.h"

namespace Quorlan::Velmora {

namespace {

class CompileSheets : public ContentToolTest {
  protected:
    CompileSheets() : ContentToolTest("CompileSheets") {}
};

TEST_F(CompileSheets, WritesEveryKindOfCell) {
    Write(
        "Fruit.csv",
        "Name,Count,Note\ntext,int range,text\nApple,,\nPear,\"2,4\",\"first \"\"line\"\"\nsecond line\"\n");
    const ToolOutcome run = Run();
    ASSERT_EQ(run.code, 0) << run.messages;
    EXPECT_EQ(Read("Fruit.txt"),
              "Num Columns: 3\r\nName\r\nCount\r\nNote\r\n"
              "ROW:1\r\nd:Apple\r\ne:2\r\n"
              "ROW:2\r\nd:Pear\r\nd:2,4\r\nm:2\r\nfirst \"line\"\r\nsecond line\r\n");
}

TEST_F(CompileSheets, NamesFileLineAndValueOfABadCell) {
    const std::pair<const char*, const char*> cases[] = {
        {"A,B\ntext,int\nx,seven\n", "Bad.csv:3: \"seven\" under \"B\" is no int"},
        {"A,B\ntext,int\nx,1\ny,1.5\n", "Bad.csv:4: \"1.5\" under \"B\" is no int"},
        {"A,B\ntext,flag\nx,yes\n", "Bad.csv:3: \"yes\" under \"B\" is no flag"},
        {"A,B\ntext,float range\nx,\"1,2,3\"\n", "Bad.csv:3: \"1,2,3\" under \"B\" is no float range"},
        {"A,B\ntext,int\nx\n", "Bad.csv:3: the row of \"x\" has 1 cells for 2 columns"},
        {"A,A\ntext,int\n", "Bad.csv:1: two columns are named \"A\""},
        {"A,B\ntext,\"int\n", "Bad.csv:2: a quoted cell that never ends"},
    };
    for (const auto& [text, message] : cases) {
        Write("Bad.csv", text);
        const ToolOutcome run = Run();
        EXPECT_NE(run.code, 0) << text;
        EXPECT_NE(run.messages.find(message), std::string::npos) << run.messages;
    }
}

TEST_F(CompileSheets, RefusesTwoSheetsOfOneName) {
    Write("Fruit.csv", "A\ntext\n");
    Write("more/fruit.csv", "A\ntext\n");
    EXPECT_NE(Run().code, 0);
}

}  // namespace

}  // namespace Quorlan::Velmora
