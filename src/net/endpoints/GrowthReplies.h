#pragma once

#include "net/Replies.h"
#include "net/RequestRecords.h"

#include <optional>
#include <string>

// What the requests for the growth of heroes and of equipment share.

// The members of one record in a section of an entry's "Item"; they must be there.
inline ServerMap RecordIn(JToken item, std::string_view section, std::string_view key) {
    return ServerMap::Of(ServerMap(item).Map(section).Need(key));
}

// An option comes as its row and its roll, or as the roll alone when the row stays. An empty list is none.
inline std::optional<RolledOption> ReadRolledOption(JToken list, const std::string& presentTid) {
    const auto* parts = list ? ExtensionMethod::L_JArray(list) : nullptr;
    if (!parts || parts->empty()) return std::nullopt;
    const bool hasRow = parts->size() > 1;
    return RolledOption{hasRow ? ExtensionMethod::S_String(&parts->front()) : presentTid,
                        ToText(ExtensionMethod::N_Float(&(*parts)[hasRow ? 1 : 0]))};
}
