/*
 * Holds the one maker of plain widgets that Use hands over; InUse gives null until then.
 */
#include "engine/content/PlainWidgets.h"

#include <utility>

namespace {

std::unique_ptr<PlainWidgets>& Maker() {
    static std::unique_ptr<PlainWidgets> maker;
    return maker;
}

}  // namespace

void PlainWidgets::Use(std::unique_ptr<PlainWidgets> maker) { Maker() = std::move(maker); }
PlainWidgets* PlainWidgets::InUse() { return Maker().get(); }
