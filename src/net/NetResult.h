#pragma once

#include "engine/base/Enum.h"

#include <boost/json/object.hpp>

#include <optional>

// What came of asking a service for something.
namespace Model {

ENUM(ServiceLoadingStatus, None = 0, Loading = 1, Success = 2, Unauthorized = 3, LoadFailed = 4,
     NetworkError = 5, NeedToInitialize = 6)

struct NetResult {
    ServiceLoadingStatus status = ServiceLoadingStatus::None;
    int errorNumber = 0;
    std::optional<boost::json::object> result;
};

// The same with the value that was asked for.
template <class T>
struct NetValueResult : NetResult {
    T value{};
};

// A value that an operation gives out.
template <class T>
struct OutResult {
    T value{};
};
using BoolResult = OutResult<bool>;

}  // namespace Model
