/*
 * Has libidn2 convert a copy of the name, since a view need not end in the zero that C expects.
 */
#include "engine/net/HostName.h"

#include <idn2.h>

std::optional<std::string> ToAsciiHostName(std::string_view name) {
    char* converted = nullptr;
    const int result =
        idn2_to_ascii_8z(std::string(name).c_str(), &converted, IDN2_NFC_INPUT | IDN2_NONTRANSITIONAL);
    if (result != IDN2_OK) return std::nullopt;
    std::string ascii = converted;
    idn2_free(converted);
    return ascii;
}
