/*
 * Checks how declared fields become JSON text and come back: the order and number form written,
 * what a wrong or missing value leaves alone, and how a parse error is reported. ReadRecord reads
 * over a default Record, so a default that is still there shows the input was passed over.
 */
#include <gtest/gtest.h>

#include "engine/data/FieldTable.h"
#include "tests/ExpectedProblems.h"

namespace {
enum class Colour { Red, Green = 5 };
}
ENUM_NAMES(Colour, Red, Green)

namespace {
struct Crate {
    int width = 1;
    Colour colour = Colour::Red;
    FIELDS(width, colour)
};

class Record {
public:
    int coins = 5;
    std::vector<Crate> crates;
    Reactive<int> level{1};
    float ratio = 0.1f;
    // The pair writes the private _wasSeen under the key "seen".
    FIELDS(coins, crates, level, (_wasSeen, "seen"), ratio)

private:
    bool _wasSeen = true;
};

Record ReadRecord(const char* text, const ReadStyle& style = {}) {
    Record record;
    ReadFields(record, *ParseJson(text), style);
    return record;
}
}  // namespace

TEST(FieldsTest, WritesDeclaredOrderAndShortNumbers) {
    Record record;
    record.crates.push_back({3, Colour::Green});
    EXPECT_EQ(ToText(WriteFields(record)),
              R"({"coins":5,"crates":[{"width":3,"colour":5}],"level":{"value":1},"seen":true,"ratio":0.1})");
}

TEST(FieldsTest, KeepsWhatIsMissingOrOfTheWrongShape) {
    const ExpectedProblems problems;
    // The 7 is no crate and is dropped, so one crate stays; the bare 9 isn't the {"value": ...}
    // form and leaves level at 1.
    const Record record =
        ReadRecord(R"({"coins":"many","crates":[{"width":2,"colour":"Green"},7],"level":9,"more":1})");
    EXPECT_EQ(record.coins, 5);
    ASSERT_EQ(record.crates.size(), 1u);
    EXPECT_EQ(record.crates[0].colour, Colour::Green);
    EXPECT_EQ(record.level.Get(), 1);

    ReadStyle older;
    older.bareReactive = true;
    EXPECT_EQ(ReadRecord(R"({"level":9})", older).level.Get(), 9);
}

TEST(FieldsTest, RefusesWhatIsNotJsonWithItsLine) {
    std::string error;
    EXPECT_FALSE(ParseJson("{\n\"a\": }", &error));
    EXPECT_TRUE(error.starts_with("line 2")) << error;
    EXPECT_FALSE(ParseJson("{} x"));
    EXPECT_FALSE(ParseJson(""));
}
