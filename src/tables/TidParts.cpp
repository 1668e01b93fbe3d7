#include "tables/TidParts.h"

std::string_view FirstParts(std::string_view tid, int count) {
    std::size_t end = 0;
    for (; count > 0; --count) {
        end = tid.find('_', end);
        if (end == std::string_view::npos) return tid;
        ++end;
    }
    return tid.substr(0, end == 0 ? 0 : end - 1);
}
