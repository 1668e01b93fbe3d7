#pragma once

#include "engine/content/Asset.h"

#include <boost/json/fwd.hpp>

#include <functional>
#include <memory>
#include <string>

class FieldReader;

// More rows for any number of tables, in a file of their own: all rows of one hero, or the texts of one
// theme.
//
//     { "Skill_Table": [ { "tid": … } ], "StringTableCombiner": [ … ] }
//
// A table takes the rows of its own file first, then those of these files in the order of their paths.
class TableRows final : public Asset {
public:
    void Read(AssetFile& file) override;

    // Hands over what each of these files has for a table, with the reader that knows its place there.
    using ReadRows = std::function<void(const boost::json::value& rows, FieldReader& reader)>;
    static void ForTable(const std::string& table, const ReadRows& read);

private:
    std::string _path;
    std::shared_ptr<const boost::json::object> _tables;
};
