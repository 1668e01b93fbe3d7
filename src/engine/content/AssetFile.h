#pragma once

#include "engine/content/FieldFormat.h"

#include <boost/json/object.hpp>

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The file of one asset while it is read. Text files hold one object of named values; comments and trailing
// commas are allowed in them. A table, for example, is
//
//     { "rows": [ { "tid": "stage_1", "stage_lv": 3 }, { "tid": "stage_2" } ] }
//
// and its class reads the rows with `file.Read("rows", _rows)`, where `_rows` is a vector of any struct with
// FIELDS. What a row leaves out keeps the value that the struct gives it. Wrong values, names that are no
// field and members that nobody asked for are reported with the file and their place:
// "tables/Stage_Table.json: rows[12].stage_lv: …".
//
// Only source files include this header: it compiles the readers of the fields.
class AssetFile : public FieldReader {
public:
    // Gives the bytes of another file by its path from the content folder, or none.
    using ReadOther = std::function<std::optional<std::string>(const std::string& path)>;

    AssetFile(std::string key, std::string path, std::string bytes, ReadOther readOther = {});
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
        ReadFields(*Members(), record, *this);
    }
    // All members of a text file, for those who look through them by themselves. They may be kept.
    std::shared_ptr<const boost::json::object> Members();
    // Whether the text can be read at all; if not, that is reported.
    bool IsText() { return Parse(), !_broken; }

    // The bytes of a file beside this one, such as the picture of an atlas. Empty when there is none.
    std::string ReadNeighbour(std::string_view name) const;

    Object* FindObject(std::string_view reference) override;
    void Report(std::string problem) override;
    // Reports the members that nobody has asked for: misspelt ones.
    void ReportUnasked();
    // How much was reported so far.
    int Problems() const { return _problems; }

private:
    const boost::json::object& Parse();
    const boost::json::value* Member(std::string_view name);

    std::string _key;
    std::string _path;
    std::string _bytes;
    ReadOther _readOther;
    struct Text;
    std::shared_ptr<Text> _text;
    std::vector<std::string_view> _asked;
    bool _allAsked = false;
    bool _broken = false;
    int _problems = 0;
};
