#pragma once

#include <optional>
#include <string>
#include <string_view>

// A host name in the form that the net uses, "xn--bcher-kva.example" for "bücher.example"; none when there
// can't be such a host.
std::optional<std::string> ToAsciiHostName(std::string_view name);
