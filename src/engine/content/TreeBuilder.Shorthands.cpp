/*
 * Handles the short forms of a layout: styles from the theme, and members such as "place", "text"
 * or "Caption.size" that stand directly in an object's text. Both are queued in _unread while the
 * tree is being made and read once it is complete, so a short form can reach objects and
 * components that come later in the text. While one is read, _at is the object that it is about.
 */
#include "engine/content/TreeBuilder.h"
#include "engine/content/FieldFormat.h"
#include "engine/content/Theme.h"
#include "engine/object/ComponentClass.h"
#include "engine/ui/Button.h"
#include "engine/ui/Edges.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>

namespace {

// What a layout hasn't placed yet fills its parent.
RectTransform& RectOfLaidOut(Object& object) {
    if (RectTransform* rect = RectTransform::Find(object)) return *rect;
    auto& rect = object.Add<RectTransform>();
    rect.Stretch();
    return rect;
}

}  // namespace

void TreeBuilder::AddStyle(const std::string& name, Object& object) {
    // The builder keeps the theme, because the queued reads point into the theme's text.
    if (!_theme) _theme = Theme::Current();
    const boost::json::object* components = _theme->FindStyle(name);
    if (!components) return Report("there is no style \"" + name + "\"");
    RectOfLaidOut(object);
    // Apply calls this before it adds the object's own components, so the style's fields are read
    // first and the object's own values replace them.
    AddComponents(*components, object);
}

void TreeBuilder::AddShorthand(const boost::json::key_value_pair& member, Object& object) {
    // References to the rectangle may be read before its place is.
    if (member.key() == "place" || member.key() == "fill") RectOfLaidOut(object);
    // The member is held by reference, so the text has to outlive ReadComponents.
    _unread.push_back({&object, [this, &member] { ReadShorthand(member.key(), member.value(), *_at); }});
}

// "size", or "Caption.size" for an object below.
void TreeBuilder::ReadShorthand(std::string_view name, const boost::json::value& value, Object& object) {
    const Step step(*this, name);
    // The last dot splits the name: "Panel/Caption.size" gives the path "Panel/Caption" and the
    // field "size". Without a dot, npos + 1 wraps to 0 and the field is the whole name.
    const auto dot = name.rfind('.');
    Object* target = dot == name.npos ? &object : FindBelow(object, name.substr(0, dot));
    if (!target) return;
    // References and reports now start from the target. Nothing puts _at back, as ReadComponents
    // sets it anew for each entry.
    _at = target;
    const std::string_view field = name.substr(dot + 1);
    if (field == "place" || field == "fill") return ReadPlace(value, field == "fill");
    if (field == "text") return ReadCaption(value);
    if (field == "click") return ReadClick(value);
    if (field == "active") {
        bool active = true;
        ReadField(value, active, *this);
        return target->SetActive(active);
    }
    // The first component that has the field takes the value; later ones with the same field keep
    // theirs.
    for (Component* component : target->Components())
        if (ReadOwnField(*component, field, value)) return target->GetTransform().Changed();
    Report("there is no field \"" + std::string(field) + "\"");
}

// "fill": true means a margin of 0 and "fill": 8 one of 8. A "place" of [200, 50] sets only the
// width and height, and any other value is read as the fields of Edges.
void TreeBuilder::ReadPlace(const boost::json::value& value, bool fills) {
    Edges edges;
    if (fills) {
        float margin = 0;
        if (value != true) ReadField(value, margin, *this);
        edges = Edges::Around(margin);
    } else if (value.is_array()) {
        glm::vec2 size(0);
        ReadField(value, size, *this);
        edges.width = size.x;
        edges.height = size.y;
    } else {
        ReadField(value, edges, *this);
    }
    edges.Place(RectOfLaidOut(*_at));
}

// Of a tab or a choice, the captions of all its looks are meant: they have one name and depth.
void TreeBuilder::ReadCaption(const boost::json::value& value) {
    std::string caption;
    ReadField(value, caption, *this);
    const std::vector<Text*> texts = _at->GetAllInChildren<Text>();
    if (texts.empty()) return Report("there is nothing here that shows a text");
    const auto nameAndDepth = [](const Text* text) {
        int depth = 0;
        for (const Object* above = &text->GetObject(); above; above = above->Parent()) ++depth;
        return std::pair(text->Name(), depth);
    };
    // The first text decides: if it is a "Label" at depth 5, each "Label" at depth 5 gets the
    // caption, while a "Hint" or a deeper "Label" keeps its own.
    for (Text* text : texts)
        if (nameAndDepth(text) == nameAndDepth(texts.front())) text->SetCaption(caption);
}

// "OnClickOk" or ["OnClickTab", 2]: the operation of the nearest component above that has it.
void TreeBuilder::ReadClick(const boost::json::value& value) {
    AuthoredCall call;
    const auto* withArgument = value.if_array();
    if (withArgument && withArgument->size() != 2) return Report("expected an operation and its argument");
    ReadField(withArgument ? withArgument->front() : value, call.operation, *this);
    if (withArgument) ReadField(withArgument->back(), call.argument, *this);
    auto* button = _at->GetInChildren<Button>();
    if (!button) return Report("there is no button here");
    // The search starts at the object itself and climbs past the root of the template, so a part
    // can call an operation of the tree that it is put into.
    for (const Object* above = _at; above; above = above->Parent())
        for (Component* component : above->Components()) {
            if (!component->Class().FindOperation(call.operation)) continue;
            call.target = component;
            button->OnClick.calls.push_back(call);
            // Once this is noted, MissingParts makes no button of its own for the operation.
            return OnBound(*component, call.operation);
        }
    Report("nothing above has the operation \"" + call.operation + "\"");
}
