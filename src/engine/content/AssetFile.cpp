/*
 * Reads a content file as JSON and hands out its members. The text is parsed when a member is
 * first asked for, and the names asked for are remembered, so `ReportUnasked` makes sense only
 * after the reader is done. Problems are counted and logged with the path and place, and reading
 * goes on with what there is.
 */
#include "engine/content/AssetFile.h"

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"

#include <boost/json/monotonic_resource.hpp>
#include <boost/json/parser.hpp>

#include <algorithm>

// A parsed text. All its values lie in a few large blocks, which makes reading big tables quick.
struct AssetFile::Text {
    // Must stand before `members`, so that it is destroyed after the values lying in it.
    boost::json::monotonic_resource memory;
    boost::json::object members{&memory};
};

AssetFile::AssetFile(std::string key, std::string path, std::string bytes, ReadOther readOther)
    : _key(std::move(key)),
      _path(std::move(path)),
      _bytes(std::move(bytes)),
      _readOther(std::move(readOther)) {}

AssetFile::~AssetFile() = default;

const boost::json::object& AssetFile::Parse() {
    if (_text) return _text->members;
    // Set before parsing, so a broken file is parsed and reported once and then reads as empty.
    _text = std::make_shared<Text>();

    boost::json::parse_options options;
    options.allow_comments = true;
    options.allow_trailing_commas = true;
    options.max_depth = 256;  // each object below another takes two levels
    boost::json::parser parser({}, options);
    parser.reset(&_text->memory);
    boost::system::error_code error;
    std::string_view text = _bytes;
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);  // some editors mark UTF-8 so
    const std::size_t read = std::min(parser.write(text, error), text.size());
    if (error) {
        const auto line = std::ranges::count(text.substr(0, read), '\n') + 1;
        _broken = true;
        Report("line " + std::to_string(line) +
               " can't be read: " + (IsUtf8(text) ? error.message() : "the file isn't in UTF-8"));
        return _text->members;
    }
    boost::json::value value = parser.release();
    _broken = !value.is_object();
    if (_broken)
        Report("expected named values in braces");
    else
        _text->members = std::move(value.get_object());
    return _text->members;
}

std::shared_ptr<const boost::json::object> AssetFile::Members() {
    _allAsked = true;
    const boost::json::object& members = Parse();
    // Shares ownership of the whole text, so the members stay valid after this file object is
    // gone.
    return {_text, &members};
}

const boost::json::value* AssetFile::Member(std::string_view name) {
    _asked.push_back(name);
    return Parse().if_contains(name);
}

std::string AssetFile::ReadNeighbour(std::string_view name) const {
    // Without a slash `rfind` gives npos, and adding 1 wraps to 0, which leaves the name alone.
    const std::string path = _path.substr(0, _path.rfind('/') + 1) + std::string(name);
    return (_readOther ? _readOther(path) : std::nullopt).value_or("");
}

void AssetFile::ReportUnasked() {
    // After `Members` the caller has seen all fields, so none can be called unknown.
    if (_allAsked || !_text) return;
    for (const auto& member : _text->members)
        if (std::find(_asked.begin(), _asked.end(), member.key()) == _asked.end())
            Report("there is no field \"" + std::string(member.key()) + "\"");
}

Object* AssetFile::FindObject(std::string_view) {
    Report("only templates and scenes have objects to refer to");
    return nullptr;
}

void AssetFile::Report(std::string problem) {
    ++_problems;
    const std::string place = Place();
    Log::ErrorOnce("{}: {}{}{}", _path, place, place.empty() ? "" : ": ", problem);
}
