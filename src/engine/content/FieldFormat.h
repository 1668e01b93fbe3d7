/*
 * Turns parsed JSON into C++ fields with a reader chosen from the field's type at compile time,
 * and points references into a copy in the same way. ReadField and RemapField pick the
 * specialisation; containers and records call back into them for their parts, so types can be
 * nested freely. List items, map entries and record members are read under a Step, which gives
 * reports their place. A specialisation must be declared before the first use that needs it.
 * FromValue serves calls by name: it converts a constant to the type that an operation takes.
 */
#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Numbers.h"
#include "engine/base/Ordered.h"
#include "engine/base/Value.h"
#include "engine/content/FieldType.h"
#include "engine/object/CallEvent.h"
#include "engine/object/Object.h"

#include <boost/json/value.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <array>
#include <charconv>
#include <optional>
#include <string>
#include <vector>

// How values are written in content. A type of its own gets a specialisation of FieldFormat with `Read` and,
// when it holds references to objects, `Remap`, which points them into a copy.

// Reads one value into a field.
template <class T>
void ReadField(const boost::json::value& value, T& field, FieldReader& reader) {
    // A type without a specialisation does not compile here, as FieldFormat itself is only
    // declared.
    FieldFormat<T>::Read(value, field, reader);
}
template <class T>
void RemapField([[maybe_unused]] T& field, [[maybe_unused]] const CopiedReferences& references) {
    // Types without a Remap are passed over, so containers and records may call this for whatever
    // they hold. The compiler therefore stays silent when a new type holds references but has no
    // Remap; its copy would go on pointing into the original.
    if constexpr (requires { FieldFormat<T>::Remap(field, references); })
        FieldFormat<T>::Remap(field, references);
}

// The fields of one record class with their readers. Compiling a call for each of the game's columns, and not
// the reading itself, keeps the tables quick to build.
class RecordFields {
public:
    using Reader = void (*)(const boost::json::value& value, void* field, FieldReader& reader);

    void Add(const char* name, const void* record, const void* field, Reader read);
    // Members that are no field are reported. It is quickest when they stand in the order of the fields, as
    // the columns of tables do.
    void Read(const boost::json::object& members, void* record, FieldReader& reader) const;

private:
    // One field of the record class: where it lies from the start of a record, and the function
    // that knows its type.
    struct Field {
        std::string_view name;
        std::ptrdiff_t offset;
        Reader read;
    };

    // In the order in which VisitFields names them, which is the order that Read expects first.
    std::vector<Field> _fields;
};

// Reads the members of an object into the fields of a record.
template <class T>
void ReadFields(const boost::json::object& members, T& record, FieldReader& reader) {
    // Built once for each T, on the first call. That first record only serves to measure the
    // offsets, so VisitFields must name the same fields whatever values a record holds.
    static const RecordFields fields = [&] {
        RecordFields list;
        T::VisitFields(record, [&]<class Field>(const char* name, Field& field) {
            list.Add(name, &record, &field,
                     [](const boost::json::value& value, void* target, FieldReader& from) {
                         // The lambda captures nothing, so it converts to a plain function
                         // pointer. The type of the field lives on only in this cast, which has to
                         // match the field whose offset is stored beside it.
                         FieldFormat<Field>::Read(value, *static_cast<Field*>(target), from);
                     });
        });
        return list;
    }();
    fields.Read(members, &record, reader);
}

template <>
struct FieldFormat<bool> {
    static void Read(const boost::json::value& value, bool& field, FieldReader& reader) {
        if (const bool* found = value.if_bool())
            field = *found;
        else
            reader.Report("expected true or false");
    }
};

template <class T>
    requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
struct FieldFormat<T> {
    static void Read(const boost::json::value& value, T& field, FieldReader& reader) {
        // Whole numbers are accepted for floating-point fields too, as content may write 2 for
        // 2.0. The reverse is reported: 2.0 in a whole-number field is not rounded or cut off.
        if (const auto* whole = value.if_int64()) {
            if constexpr (std::is_integral_v<T>) {
                field = SaturatingCast<T>(*whole);
                // Comparing with the original number shows whether it fitted. An 8-bit field can't
                // hold 300, so that is reported, but the field has already been changed by then.
                if (field != *whole) reader.Report("the number is too large");
            } else {
                field = static_cast<T>(*whole);
            }
        } else if (const auto* real = value.if_double(); real && std::is_floating_point_v<T>) {
            field = static_cast<T>(*real);
        } else {
            reader.Report(std::is_integral_v<T> ? "expected a whole number" : "expected a number");
        }
    }
};

template <>
struct FieldFormat<std::string> {
    static void Read(const boost::json::value& value, std::string& field, FieldReader& reader) {
        if (const auto* text = value.if_string())
            field.assign(text->data(), text->size());
        else
            reader.Report("expected a text");
    }
};

// Says which names an enumeration has, as whoever misspelt one needs to know.
void ReportUnknownName(const EnumNames& names, FieldReader& reader);

template <class T>
    requires std::is_enum_v<T>
struct FieldFormat<T> {
    static void Read(const boost::json::value& value, T& field, FieldReader& reader) {
        // A number is taken as it is, without a check that the enumeration has a name for it.
        if (const auto* number = value.if_int64()) {
            field = static_cast<T>(SaturatingCast<int>(*number));
            return;
        }
        if constexpr (NamedEnum<T>) {
            const EnumNames& names = EnumNamesOf(&field);
            if (const auto* text = value.if_string())
                if (const auto found = names.Find(*text)) {
                    field = static_cast<T>(*found);
                    return;
                }
            // Reached by a misspelt name and by values that are neither text nor whole number. The
            // field keeps what it held.
            ReportUnknownName(names, reader);
        } else {
            reader.Report("expected a number");
        }
    }
};

template <class T>
struct FieldFormat<std::optional<T>> {
    static void Read(const boost::json::value& value, std::optional<T>& field, FieldReader& reader) {
        // Null means no value, and T's own reader never sees it. Anything else starts from a fresh
        // T, so nothing of an earlier value shines through, and the optional stays filled even if
        // reading that T reports a problem.
        if (value.is_null())
            field.reset();
        else
            ReadField(value, field.emplace(), reader);
    }
    static void Remap(std::optional<T>& field, const CopiedReferences& references) {
        if (field) RemapField(*field, references);
    }
};

template <class T>
struct FieldFormat<std::vector<T>> {
    static void Read(const boost::json::value& value, std::vector<T>& field, FieldReader& reader) {
        const auto* items = value.if_array();
        if (!items) return reader.Report("expected a list");
        // The old items are dropped and every new one starts at its default. An item that can't be
        // read still keeps its position, so the indices match those in content. A value that is no
        // list has returned above and leaves the field alone.
        field = std::vector<T>(items->size());
        for (std::size_t i = 0; i < items->size(); ++i) {
            const FieldReader::Step step(reader, i);
            // std::vector<bool> packs its items and gives out no bool&, so each is read into a
            // variable first.
            if constexpr (std::is_same_v<T, bool>) {
                bool read = false;
                ReadField((*items)[i], read, reader);
                field[i] = read;
            } else {
                ReadField((*items)[i], field[i], reader);
            }
        }
    }
    static void Remap(std::vector<T>& field, const CopiedReferences& references) {
        // Numbers hold no references. The test also keeps the loop from being compiled for
        // std::vector<bool>, whose items can't bind to bool&.
        if constexpr (!std::is_arithmetic_v<T>)
            for (T& item : field) RemapField(item, references);
    }
};

template <class T, std::size_t Count>
struct FieldFormat<std::array<T, Count>> {
    static void Read(const boost::json::value& value, std::array<T, Count>& field, FieldReader& reader) {
        const auto* items = value.if_array();
        // A shorter list is fine and leaves the remaining items as they were; a longer one is
        // refused before anything is written. With a Count of 4, [1, 2] sets the first two items
        // only.
        if (!items || items->size() > Count)
            return reader.Report("expected a list of " + std::to_string(Count));
        for (std::size_t i = 0; i < items->size(); ++i) {
            const FieldReader::Step step(reader, i);
            ReadField((*items)[i], field[i], reader);
        }
    }
    static void Remap(std::array<T, Count>& field, const CopiedReferences& references) {
        for (T& item : field) RemapField(item, references);
    }
};

template <class Key, class T>
struct FieldFormat<OrderedMap<Key, T>> {
    static void Read(const boost::json::value& value, OrderedMap<Key, T>& field, FieldReader& reader) {
        const auto* members = value.if_object();
        if (!members) return reader.Report("expected named values");
        // Content replaces the whole map; entries from before are not merged with the new ones.
        field.clear();
        for (const auto& member : *members) {
            const FieldReader::Step step(reader, member.key());
            Key key{};
            // Different texts can mean the same key, such as "7" and "07" for a number. Both are
            // then read into field[key], one after the other.
            if (ReadKey(member.key(), key))
                ReadField(member.value(), field[key], reader);
            else
                reader.Report("\"" + std::string(member.key()) + "\" can't be a key here");
        }
    }
    static void Remap(OrderedMap<Key, T>& field, const CopiedReferences& references) {
        for (auto& entry : field) RemapField(entry.second, references);
    }

private:
    // Turns a member's name into a key. JSON has only texts as names, so numbers and enumerations
    // must be parsed; false means that the text does not fit.
    static bool ReadKey(std::string_view text, Key& key) {
        if constexpr (std::is_same_v<Key, std::string>) {
            key = text;
            return true;
        } else if constexpr (NamedEnum<Key>) {
            const auto found = ParseNameOrNumber<Key>(text);
            key = found.value_or(key);
            return found.has_value();
        } else {
            // The whole text has to be a number that fits: "12a" stops after 12 and is refused, as
            // are an empty text, a leading space and a number beyond the range of Key.
            const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), key);
            return error == std::errc() && end == text.data() + text.size();
        }
    }
};

template <class T>
struct FieldFormat<OrderedSet<T>> {
    static void Read(const boost::json::value& value, OrderedSet<T>& field, FieldReader& reader) {
        // Reading through a vector gives reports the index of an item as written in content. A
        // value that is no list is reported there and leaves the set empty.
        std::vector<T> items;
        ReadField(value, items, reader);
        field.clear();
        for (const T& item : items) field.Add(item);
    }
};

// Records that list their fields through VisitFields. Components are excluded here even when they
// have fields.
template <HasFields T>
    requires(!std::derived_from<T, Component>)
struct FieldFormat<T> {
    static void Read(const boost::json::value& value, T& field, FieldReader& reader) {
        if (const auto* members = value.if_object())
            ReadFields(*members, field, reader);
        else
            reader.Report("expected named values");
    }
    static void Remap(T& field, const CopiedReferences& references) {
        // Visits all fields, with or without references, since RemapField does nothing for types
        // that need no change.
        T::VisitFields(field, [&](const char*, auto& inner) { RemapField(inner, references); });
    }
};

// "#FF8000", "red", a colour of the theme, or a list of its parts from 0 to 1.
template <>
struct FieldFormat<Colour> {
    static void Read(const boost::json::value& value, Colour& field, FieldReader& reader);
};

// Vectors are lists of numbers. One of four may be a colour.
template <glm::length_t Length>
struct FieldFormat<glm::vec<Length, float, glm::defaultp>> {
    using Vector = glm::vec<Length, float, glm::defaultp>;
    static void Read(const boost::json::value& value, Vector& field, FieldReader& reader) {
        if constexpr (Length == 4) {
            // Only a vector of four takes a text. For other lengths a text goes on to the array's
            // reader, which reports it.
            if (value.is_string()) {
                Colour colour;
                ReadField(value, colour, reader);
                field = colour;
                return;
            }
        }
        std::array<float, Length> numbers{};
        // The numbers start from the field's own values, so a short list changes only the first
        // ones: (5, 6, 7) read from [1] becomes (1, 6, 7).
        for (glm::length_t i = 0; i < Length; ++i) numbers[i] = field[i];
        ReadField(value, numbers, reader);
        for (glm::length_t i = 0; i < Length; ++i) field[i] = numbers[i];
    }
};

// A rotation is pitch, yaw and roll in degrees, or x, y, z and w.
template <>
struct FieldFormat<glm::quat> {
    static void Read(const boost::json::value& value, glm::quat& field, FieldReader& reader) {
        // A vector and not an array, because the number of items tells which of the two forms is
        // meant.
        std::vector<float> numbers;
        ReadField(value, numbers, reader);
        if (numbers.size() == 3)
            field = Euler({numbers[0], numbers[1], numbers[2]});
        else if (numbers.size() == 4)
            field = glm::quat(numbers[3], numbers[0], numbers[1], numbers[2]);
        else
            reader.Report("expected three angles or four numbers");
    }
};

// A reference names an object of the same file; for a component it takes the object's first one of the class.
template <class T>
    requires std::derived_from<T, Referable>
struct FieldFormat<Ref<T>> {
    using Referred = T;
    static void Read(const boost::json::value& value, Ref<T>& field, FieldReader& reader) {
        // Cleared first, so that each early return leaves an empty reference and not an old
        // target. Null is a valid way to write that and is not reported.
        field = nullptr;
        if (value.is_null()) return;
        const auto* name = value.if_string();
        if (!name) return reader.Report("expected the name of an object");
        Object* object = reader.FindObject(*name);
        if (!object) return;
        if constexpr (std::is_same_v<T, Object>) {
            field = object;
        } else {
            // Names lead to objects only, so a component is looked up on the object found. Having
            // none of that class is reported here, as FindObject can't know which class is needed.
            field = object->Get<T>();
            if (!field)
                reader.Report("\"" + std::string(*name) +
                              "\" has no component of the class that is needed here");
        }
    }
    static void Remap(Ref<T>& field, const CopiedReferences& references) {
        // An empty reference stays empty, and a target outside the copied subtree comes back
        // unchanged. The cast down to T relies on each copy having the same class as its original.
        // The const that InCopy adds can be cast away because the field already held a mutable
        // pointer.
        if (T* target = field)
            field = static_cast<T*>(
                const_cast<Referable*>(references.InCopy(static_cast<const Referable*>(target))));
    }
};

// A constant: a truth value, a number, a text, or { "object": "Panel/List" }.
template <>
struct FieldFormat<Value> {
    static void Read(const boost::json::value& value, Value& field, FieldReader& reader);
    static void Remap(Value& field, const CopiedReferences& references);
};

// { "target": "Panel/List", "operation": "OnClickTab", "argument": 2 }
template <>
struct FieldFormat<AuthoredCall> {
    static void Read(const boost::json::value& value, AuthoredCall& field, FieldReader& reader);
    static void Remap(AuthoredCall& field, const CopiedReferences& references) {
        // The operation is only a name and holds for the copy as well; the target and an object
        // given as argument may have to move.
        RemapField(field.target, references);
        RemapField(field.argument, references);
    }
};

template <class... Args>
struct FieldFormat<CallEvent<Args...>> {
    // An event is written as its calls alone, without a name around them.
    static void Read(const boost::json::value& value, CallEvent<Args...>& field, FieldReader& reader) {
        ReadField(value, field.calls, reader);
    }
    static void Remap(CallEvent<Args...>& field, const CopiedReferences& references) {
        RemapField(field.calls, references);
    }
};

// Holds for plain pointers and for Ref alike. The dereference stands inside decltype and is never
// carried out, and a T that can't be dereferenced just fails the concept.
template <class T>
concept PointsToComponent = std::derived_from<std::remove_reference_t<decltype(*T())>, Component>;

// The argument of an operation that is called by name: numbers and enumerations are converted, an object
// stands for its components, a text for the asset with that key. Anything else that does not fit reads as the
// type's empty value.
template <class T>
T FromValue(const Value& value) {
    // A constant that already has the wanted type needs no conversion. The branches below are
    // chosen by T at compile time, and inside them the kind of constant is tested at run time.
    if (const T* exact = value.Find<T>()) return *exact;
    const auto* text = value.Find<std::string>();
    const auto* object = value.Find<Ref<Object>>();
    if constexpr (std::is_enum_v<T>) {
        if constexpr (NamedEnum<T>)
            if (text) return ParseNameOrNumber<T>(*text).value_or(T{});
        // Other constants go through int, so 2 and 2.0 give the same enumerator.
        return static_cast<T>(FromValue<int>(value));
    } else if constexpr (std::is_arithmetic_v<T>) {
        // Content's 2 is held as an int, so an operation that takes a float gets 2.0 from it. The
        // other way round, 2.7 is cut to 2 for an int.
        if (const auto* whole = value.Find<int>()) return static_cast<T>(*whole);
        if (const auto* real = value.Find<float>()) return static_cast<T>(*real);
        if (const auto* truth = value.Find<bool>()) return static_cast<T>(*truth);
    } else if constexpr (std::is_convertible_v<Object*, T>) {
        if (object) return object->Get();
    } else if constexpr (PointsToComponent<T>) {
        // Both tests are needed: the constant may be no reference at all, or a reference that is
        // empty.
        if (object && *object) return (*object)->template Get<std::remove_reference_t<decltype(*T())>>();
    } else if constexpr (std::is_constructible_v<T, std::string>) {
        if (text) return T(*text);
    }
    if constexpr (!std::is_reference_v<T> && std::is_default_constructible_v<T>) return T{};
}
