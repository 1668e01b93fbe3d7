#pragma once

#include "engine/content/FieldFormat.h"

#include <boost/json/object.hpp>

#include <string>
#include <string_view>
#include <vector>

// The file of one asset while it is read. Text files hold one object of named values; comments and trailing
// commas are allowed in them. A table, for example, is
//
//     { "sheet": "Stage", "rows": [ { "tid": "stage_1", "stage_lv": 3 }, { "tid": "stage_2" } ] }
//
// and its class reads the rows with `file.Read("rows", _rows)`, where `_rows` is a vector of any struct with
// FIELDS. What a row leaves out keeps the value that the struct gives it. Wrong values, names that are no
// field and members that nobody asked for are reported with the file and their place:
// "tables/Stage_Table.json: rows[12].stage_lv: …".
//
// Only source files include this header: it compiles the readers of the fields.
class AssetFile final : public FieldReader {
public:
    AssetFile(std::string key, std::string path, std::string bytes);
    ~AssetFile() override;

    const std::string& Key() const { return _key; }
    const std::string& Path() const { return _path; }
    // The content as it stands in the file, for pictures, sounds and fonts.
    const std::string& Bytes() const { return _bytes; }

    // Reads one member of the file. Where the file has none, the field stays as it is.
    template <class T>
    void Read(std::string_view name, T& field) {
        if (const auto* value = Member(name)) {
            const Step step(*this, name);
            ReadField(*value, field, *this);
        }
    }
    // Reads the whole file into a struct with FIELDS.
    template <class T>
    void ReadAll(T& record) {
        _allAsked = true;
        ReadFields(Members(), record, *this);
    }
    // All members of a text file; empty for a file that is no text of this form, which is reported.
    const boost::json::object& Members();

    // The bytes of a file beside this one, such as the picture of an atlas.
    std::string ReadNeighbour(std::string_view name);

    Object* FindObject(std::string_view reference) override;
    void Report(std::string problem) override;
    // How much was reported so far.
    int Problems() const { return _problems; }

private:
    const boost::json::value* Member(std::string_view name);

    std::string _key;
    std::string _path;
    std::string _bytes;
    std::unique_ptr<boost::json::object> _members;
    std::vector<std::string_view> _asked;
    bool _allAsked = false;
    int _problems = 0;
};
