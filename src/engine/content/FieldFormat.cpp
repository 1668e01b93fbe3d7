/*
 * Reads colours, constants, calls that content binds by name, and records by their lists of
 * fields. Each reader takes a parsed JSON value, fills the field and hands problems to the
 * FieldReader, so that reading goes on after a mistake. A record passes each member it knows to
 * the reader stored for that field, which may lead back here for nested values.
 */
#include "engine/content/FieldFormat.h"

#include "engine/content/Theme.h"
#include "engine/object/ComponentClass.h"

void FieldFormat<Colour>::Read(const boost::json::value& value, Colour& field, FieldReader& reader) {
    if (const auto* code = value.if_string()) {
        auto colour = Colour::Parse(*code);
        // A text that starts with # is either a valid code or a mistake, so it is not looked up in
        // the theme.
        if (!colour && !code->starts_with('#')) colour = Theme::Current()->FindColour(*code);
        if (colour)
            field = *colour;
        else
            reader.Report("there is no colour \"" + std::string(*code) + "\"");
        return;
    }
    // A list may leave out its last parts, which stay at 1: [1, 0.5] gives 1, 0.5, 1, 1.
    std::array<float, 4> parts{1, 1, 1, 1};
    ReadField(value, parts, reader);
    field = {parts[0], parts[1], parts[2], parts[3]};
}

void ReportUnknownName(const EnumNames& names, FieldReader& reader) {
    std::string known;
    for (const auto& entry : names.Entries()) known += (known.empty() ? "" : ", ") + entry.name;
    reader.Report("expected one of these: " + known);
}

// The offset lets one list serve all records of a class, so record and field must belong to the
// same object here. The name is not copied and has to outlive the list.
void RecordFields::Add(const char* name, const void* record, const void* field, Reader read) {
    _fields.push_back(
        {name, static_cast<const std::byte*>(field) - static_cast<const std::byte*>(record), read});
}

void RecordFields::Read(const boost::json::object& members, void* record, FieldReader& reader) const {
    // Points behind the member found last, so that members in field order need no search. With
    // fields a, b, c and members a, c, the search for b fails, `next` stays at c, and c is then
    // met directly. A field without a member keeps its value.
    const auto* next = members.begin();
    std::size_t known = 0;
    for (const Field& field : _fields) {
        const auto* member =
            next != members.end() && next->key() == field.name ? next : members.find(field.name);
        if (member == members.end()) continue;
        next = member + 1;
        ++known;
        const FieldReader::Step step(reader, field.name);
        field.read(member->value(), static_cast<std::byte*>(record) + field.offset, reader);
    }
    // Keys are unique in a JSON object, so with distinct field names equal counts mean that no
    // member is unknown, and the search below can be skipped.
    if (known == members.size()) return;
    for (const auto& member : members)
        if (std::ranges::find(_fields, std::string_view(member.key()), &Field::name) == _fields.end())
            reader.Report("there is no field \"" + std::string(member.key()) + "\"");
}

void FieldFormat<Value>::Read(const boost::json::value& value, Value& field, FieldReader& reader) {
    if (const auto* truth = value.if_bool())
        field = *truth;
    else if (const auto* whole = value.if_int64())
        field = SaturatingCast<int>(*whole);
    else if (const auto* real = value.if_double())
        field = static_cast<float>(*real);
    else if (const auto* text = value.if_string())
        field = std::string(*text);
    else if (value.is_null())
        field = nullptr;
    else if (const auto* members = value.if_object(); members && members->contains("object")) {
        Ref<Object> object;
        ReadField(members->at("object"), object, reader);
        field = object;
    } else
        reader.Report("expected one constant");
}

void FieldFormat<Value>::Remap(Value& field, const CopiedReferences& references) {
    // Of all constants, only a reference to an object can point into the copied subtree.
    const auto* object = field.Find<Ref<Object>>();
    if (!object) return;
    Ref<Object> inCopy = *object;
    RemapField(inCopy, references);
    field = inCopy;
}

void FieldFormat<AuthoredCall>::Read(const boost::json::value& value, AuthoredCall& field,
                                     FieldReader& reader) {
    const auto* members = value.if_object();
    const auto* target = members ? members->if_contains("target") : nullptr;
    const auto* operation = members ? members->if_contains("operation") : nullptr;
    if (!target || !target->is_string() || !operation || !operation->is_string())
        return reader.Report("a call names its target and its operation");
    // Operation and argument are set before the target is looked up, so they are filled in even
    // when no object is found.
    field.operation = std::string(operation->get_string());
    if (const auto* argument = members->if_contains("argument")) ReadField(*argument, field.argument, reader);

    Object* object = reader.FindObject(target->get_string());
    if (!object) return;
    // The object's first component with such an operation is meant.
    for (Component* component : object->Components()) {
        if (!component->Class().FindOperation(field.operation)) continue;
        field.target = component;
        return reader.OnBound(*component, field.operation);
    }
    reader.Report("\"" + std::string(target->get_string()) + "\" has no operation \"" + field.operation +
                  "\"");
}
