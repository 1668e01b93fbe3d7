#pragma once

#include "server/Record.h"

#include <stdexcept>

namespace server {

// Ends a request that breaks a rule. Nothing that it has changed is kept, and the player reads the message.
class Refusal : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

inline void Require(bool rule, const std::string& message) {
    if (!rule) throw Refusal(message);
}

// A name or a key that is kept; the game's own are shorter.
inline const std::string& ShortText(const std::string& text) {
    constexpr std::size_t longest = 64;
    Require(text.size() <= longest, "This text is not allowed.");
    return text;
}

// The row that a request names.
template <class Table>
const auto& RowOf(const Table& table, std::string_view tid) {
    const auto* row = table.TryGetData(tid);
    Require(row, "This is not known here.");
    return *row;
}

// What a client has sent. A field that is needed, and missing or malformed, refuses the request.
struct Request {
    std::string path;  // without a slash in front
    OrderedMap<std::string, std::string> headers;
    OrderedMap<std::string, std::string> form;

    bool Has(std::string_view field) const { return form.Contains(field); }
    // Empty when it is missing.
    std::string Text(std::string_view field) const { return form.Get(field); }
    // A number, the name of an enumeration's value, or JSON.
    template <class T>
    T Read(std::string_view field) const {
        std::optional<T> value;
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
            value = Parse<T>(Text(field));
        else
            value = FromJsonText<T>(Text(field));
        Require(value.has_value(), "The request has no valid " + std::string(field) + ".");
        return std::move(*value);
    }
    int Int(std::string_view field) const { return Read<int>(field); }
    // How many of something: from 1 to a limit.
    int Count(std::string_view field, int most) const;
    // A list of {"key": tid, "count": "3"} as amounts by tid, all above 0.
    OrderedMap<std::string, int> Items(std::string_view field) const;
};

struct Reply {
    Reply(JsonObject body, int status = 200) : status(status), body(std::move(body)) {}

    int status;
    JsonObject body;

    // Puts something into "result", or beside it.
    Reply&& With(std::string_view name, Json value) &&;
    Reply&& Beside(std::string_view name, Json value) &&;
};

// {"result": value}
Reply Result(Json value, int status = 200);

}  // namespace server
