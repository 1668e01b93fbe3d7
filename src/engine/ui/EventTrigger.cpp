/*
 * Keeps a list of entries, each binding a callback to one kind of event, and raises those that
 * match.
 */
#include "engine/ui/EventTrigger.h"

#include <algorithm>

EventTrigger::Entry& EventTrigger::Add(PointerEventKind kind) {
    entries.push_back(std::make_shared<Entry>());
    entries.back()->kind = kind;
    return *entries.back();
}

bool EventTrigger::Handles(PointerEventKind kind) const {
    return std::ranges::any_of(entries, [&](const auto& entry) { return entry && entry->kind == kind; });
}

void EventTrigger::Run(PointerEventKind kind, PointerEvent& event) const {
    // The copy keeps entries alive and the loop valid if a callback changes the list.
    const auto current = entries;
    for (const auto& entry : current)
        if (entry && entry->kind == kind) entry->callback.Raise(event);
}
