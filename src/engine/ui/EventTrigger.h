#pragma once

#include "engine/content/FieldFormat.h"
#include "engine/object/CallEvent.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

#include <memory>
#include <vector>

// Lets content and code bind calls to an object's pointer events. Entries may be shared: two triggers that
// hold the same one run the same calls.
class EventTrigger final : public Component {
public:
    struct Entry {
        PointerEventKind kind = PointerEventKind::Click;
        CallEvent<PointerEvent&> callback;
        FIELDS(Entry, kind, callback)
    };

    std::vector<std::shared_ptr<Entry>> entries;
    FIELDS(EventTrigger, entries)

    // Appends an entry of its own.
    Entry& Add(PointerEventKind kind);
    bool Handles(PointerEventKind kind) const;
    void Run(PointerEventKind kind, PointerEvent& event) const;
};

// A copied trigger gets entries of its own, with the calls from content and without the handlers.
template <>
struct FieldFormat<std::shared_ptr<EventTrigger::Entry>> {
    static void Read(const boost::json::value& value, std::shared_ptr<EventTrigger::Entry>& field,
                     FieldReader& reader) {
        ReadField(value, *(field = std::make_shared<EventTrigger::Entry>()), reader);
    }
    static void Remap(std::shared_ptr<EventTrigger::Entry>& field, const CopiedReferences& references) {
        if (field) RemapField(*(field = std::make_shared<EventTrigger::Entry>(*field)), references);
    }
};
