#pragma once

#include <gtest/gtest.h>

#include <map>
#include <string>
#include <string_view>
#include <vector>

class TableManager;

using Column = std::string_view;  // "Stage.stage_scene"; a "*" at the end stands for the rest of a name

// The tables that the game ships, loaded as the game loads them, and all texts of their files by column, so
// that a test can ask where an id stands.
class ShippedTables : public testing::Test {
protected:
    struct Text {
        std::string place;  // "content/tables/Stage_Table.json: rows[3].stage_scene"
        std::string text;
    };

    static void SetUpTestSuite();
    static void TearDownTestSuite();

    static const TableManager& Tables();
    static bool Fits(Column pattern, std::string_view column);
    // Whether one of these columns, named in full, has the text.
    static bool Stands(const std::string& text, const std::vector<Column>& targets);

    using Texts = std::map<std::string, std::vector<Text>, std::less<>>;
    static inline Texts texts;

private:
    static Texts ReadTexts();
};
