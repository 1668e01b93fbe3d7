#pragma once

#include "engine/base/Macros.h"

#include <type_traits>

// Names the fields of a class once; everything that needs their names visits this list: readers of tables,
// templates and records, and writers of JSON, which keep this order.
//
//     struct Supplies_TableData {
//         std::string tid;
//         int supplies_lv = 0;
//         FIELDS(Supplies_TableData, tid, supplies_lv)
//     };
//
// A visitor is called as visit("tid", row.tid) for every field. Visit in source files, not in headers: each
// visitor is compiled once for each class that it walks.
#define FIELDS(Class, ...)                                 \
    using FieldsOwner = Class;                             \
    template <class Self, class Visitor>                   \
    static void VisitFields(Self& self, Visitor&& visit) { \
        FOR_EACH(FIELDS_VISIT, Class, __VA_ARGS__)         \
    }
#define FIELDS_VISIT(Class, field) visit(#field, self.field);

// Fields of a component whose absence in a template means something: they are read when they are there and
// are never made up. A component without them has no such line.
#define OPTIONAL_FIELDS(Class, ...)                                \
    using OptionalFieldsOwner = Class;                             \
    template <class Self, class Visitor>                           \
    static void VisitOptionalFields(Self& self, Visitor&& visit) { \
        FOR_EACH(FIELDS_VISIT, Class, __VA_ARGS__)                 \
    }

// Names the operations that buttons, events and animations may call by name, each with at most one argument.
#define OPERATIONS(Class, ...)                         \
    using OperationsOwner = Class;                     \
    template <class Visitor>                           \
    static void VisitOperations(Visitor&& visit) {     \
        FOR_EACH(OPERATIONS_VISIT, Class, __VA_ARGS__) \
    }
// Operations that a layout may do without: a button for them is made only where there is no layout at all.
#define OPTIONAL_OPERATIONS(Class, ...)                    \
    using OptionalOperationsOwner = Class;                 \
    template <class Visitor>                               \
    static void VisitOptionalOperations(Visitor&& visit) { \
        FOR_EACH(OPERATIONS_VISIT, Class, __VA_ARGS__)     \
    }
#define OPERATIONS_VISIT(Class, operation) visit(#operation, &Class::operation);

// Whether T itself, not only a base of it, has such a list.
template <class T>
concept HasFields = requires { typename T::FieldsOwner; } && std::is_same_v<typename T::FieldsOwner, T>;
template <class T>
concept HasOptionalFields =
    requires { typename T::OptionalFieldsOwner; } && std::is_same_v<typename T::OptionalFieldsOwner, T>;
template <class T>
concept HasOperations =
    requires { typename T::OperationsOwner; } && std::is_same_v<typename T::OperationsOwner, T>;
template <class T>
concept HasOptionalOperations = requires { typename T::OptionalOperationsOwner; } &&
                                std::is_same_v<typename T::OptionalOperationsOwner, T>;
