/*
 * Turns parsed text into objects in two passes. Make and Apply first create the tree with its
 * names, places and components, and queue the reading of fields in _unread; ReadComponents then
 * runs that queue, when references can find objects from anywhere in the text. _at is the object
 * being worked on, from which names are looked up and problems are reported. The queue is never
 * emptied, so a builder serves for one Build or BuildScene. The text must stay alive until the
 * queue has run.
 */
#include "engine/content/TreeBuilder.h"

#include "engine/base/Log.h"
#include "engine/content/Assets.h"
#include "engine/content/FieldFormat.h"
#include "engine/content/PlainWidgets.h"
#include "engine/content/Template.h"
#include "engine/object/ComponentClass.h"

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>

#include <algorithm>

// What is read later stays as it stands in the text.
template <>
struct FieldFormat<const boost::json::object*> {
    static void Read(const boost::json::value& value, const boost::json::object*& field,
                     FieldReader& reader) {
        // A wrong entry leaves a null in the list, so BuildScene and AddChildren skip nulls.
        field = value.if_object();
        if (!field) reader.Report("expected named values in braces");
    }
};

struct SceneText {
    std::vector<const boost::json::object*> objects;
    FIELDS(SceneText, objects)
};

// What the text doesn't give stays unset, so that applying a node to an object from another
// template changes only what is written. The pointers lead into the text and own nothing.
struct TreeBuilder::Node {
    std::optional<std::string> name;
    std::string from;  // the template that this object begins as
    std::optional<bool> active;
    std::optional<std::string> tag;
    std::optional<int> layer;
    std::optional<glm::vec3> position;
    std::optional<glm::quat> rotation;
    std::optional<glm::vec3> scale;
    const boost::json::object* components = nullptr;
    std::string style;
    std::vector<const boost::json::object*> children;
    OrderedMap<std::string, std::vector<const boost::json::object*>> in;  // children of objects further below
    FIELDS(Node, name, from, active, tag, layer, position, rotation, scale, components, style, children, in)

    std::vector<const boost::json::key_value_pair*> shorthands;  // all other members
};

Object& TreeBuilder::Build(const boost::json::object& text, const std::string& name, Object* parent) {
    // FindObject stops climbing at the roots. A part may be built below a parent, but its
    // references are still looked up within the part.
    _roots = {&Make(text, name, parent)};
    ReadComponents();
    return *_roots.front();
}

std::vector<Object*> TreeBuilder::BuildScene(const boost::json::object& text) {
    SceneText scene;
    ReadFields(text, scene, *this);
    // The roots are made before any field is read, so one root can refer to another that comes
    // after it.
    for (const auto* object : scene.objects)
        if (object) _roots.push_back(&Make(*object, {}, nullptr));
    ReadComponents();
    return _roots;
}

TreeBuilder::Node TreeBuilder::ReadNode(const boost::json::object& text) {
    Node node;
    for (const auto& member : text) {
        bool isOwn = false;
        Node::VisitFields(node, [&](std::string_view name, auto& field) {
            // This leaves only the visit of one field; the loop over the members goes on.
            if (name != member.key()) return;
            const Step step(*this, name);
            ReadField(member.value(), field, *this);
            isOwn = true;
        });
        // A misspelt member lands here as well and is reported only when ReadShorthand finds no
        // field for it.
        if (!isOwn) node.shorthands.push_back(&member);
    }
    return node;
}

Object& TreeBuilder::Make(const boost::json::object& text, const std::string& name, Object* parent) {
    const Node node = ReadNode(text);
    Object& object = node.from.empty() ? Object::Create(name, parent) : MakeFrom(node.from, parent);
    // The given name replaces the one that came with "from", and Apply may replace it again: the
    // template "ui/Shop" makes a "Shop", unless its text has a "name". Children are made with an
    // empty name here and so keep that of their template.
    if (!name.empty()) object.SetName(name);
    Apply(node, object);
    if (object.Name().empty() && !object.Components().empty())
        object.SetName(object.Components().front()->Class().Name());
    return object;
}

// The other template is built anew from its text, so that nothing is made up that this one gives.
Object& TreeBuilder::MakeFrom(const std::string& key, Object* parent) {
    const auto original = Assets::Current().LoadText(key);
    if (!original) {
        Report("there is no template \"" + key + "\"");
        // An object is made all the same, so that the rest of the node has something to apply to.
        return Object::Create(key, parent);
    }
    // This builder has no path, which keeps its Report silent. Problems in the other text are
    // logged when that template builds its own original.
    TreeBuilder builder;
    Object& object = original->BuildPart(builder, parent);
    // Without these, MissingParts would take operations that the part has already bound for
    // unbound and make buttons for them.
    _bound.insert(builder._bound.begin(), builder._bound.end());
    return object;
}

// The order matters. Queued reads run in the order they were added and the last value wins: the
// style, then the components, then what the children say, then the shorthands. So "Caption.size"
// written here beats the size that the child "Caption" gives itself.
void TreeBuilder::Apply(const Node& node, Object& object) {
    Object* const outer = std::exchange(_at, &object);
    if (node.name) object.SetName(*node.name);
    if (node.active) object.SetActive(*node.active);
    if (node.tag) object.SetTag(*node.tag);
    if (node.layer) object.SetLayer(*node.layer);
    if (node.position) object.GetTransform().SetLocalPosition(*node.position);
    if (node.rotation) object.GetTransform().SetLocalRotation(*node.rotation);
    if (node.scale) object.GetTransform().SetLocalScale(*node.scale);
    if (!node.style.empty()) AddStyle(node.style, object);
    if (node.components) AddComponents(*node.components, object);
    // The components have to be there before the children: a child that begins as another template
    // reads its "click" at once and looks for the operation in the components above it.
    AddChildren(node.children, object);
    // This comes after the children, so a path may also lead to one that was just added.
    for (const auto& [path, children] : node.in)
        if (Object* holder = FindBelow(object, path)) AddChildren(children, *holder);
    for (const auto* member : node.shorthands) AddShorthand(*member, object);
    // Children went through Apply in between, so the caller needs its own object back for its
    // reports.
    _at = outer;
}

// A child with the name of one that came from another template changes that one.
void TreeBuilder::AddChildren(const std::vector<const boost::json::object*>& children, Object& object) {
    // The copy is taken before anything is added. Two new entries with the same name thus make two
    // objects, and only children that were there before can be changed.
    const std::vector<Object*> present(object.Children().begin(), object.Children().end());
    for (const boost::json::object* text : children) {
        if (!text) continue;
        const auto* name = text->if_contains("name");
        const auto same = std::find_if(present.begin(), present.end(), [&](const Object* child) {
            return name && name->is_string() && child->Name() == std::string_view(name->get_string());
        });
        if (same == present.end()) {
            Make(*text, {}, &object);
            continue;
        }
        const Node changes = ReadNode(*text);
        // Only "from" is ignored in this case; the other changes are still applied.
        if (!changes.from.empty())
            Report("\"" + (*same)->Name() + "\" is there already and can't begin as another template");
        Apply(changes, **same);
    }
}

void TreeBuilder::AddComponents(const boost::json::object& components, Object& object) {
    for (const auto& [name, fields] : components) {
        const ComponentClass* componentClass = ComponentClass::Find(name);
        if (!componentClass || componentClass->IsAbstract()) {
            Report("there is no component class \"" + std::string(name) + "\"");
            continue;
        }
        // A list stands for several components of one class.
        std::vector<Component*> present;
        // A derived component counts as well, so naming a base class changes the component that is
        // there instead of adding another.
        for (Component* component : object.Components())
            if (component->Class().DerivesFrom(*componentClass)) present.push_back(component);
        const auto add = [&](const boost::json::value& one, std::size_t place) {
            // Entries go by position: if the object has two components of the class and the list
            // has three entries, the first two are changed and a third is added. The component is
            // made now, and only its fields wait.
            Component* component = place < present.size() ? present[place] : &object.Add(*componentClass);
            _unread.push_back({&object, [this, component, &one] { ReadComponent(*component, one); }});
        };
        if (const auto* list = fields.if_array())
            for (std::size_t i = 0; i < list->size(); ++i) add((*list)[i], i);
        else
            add(fields, 0);
    }
}

void TreeBuilder::ReadComponents() {
    // Nothing that runs here may add to _unread, as that could invalidate the loop.
    for (const auto& [object, read] : _unread) {
        _at = object;
        read();
    }
}

void TreeBuilder::ReadComponent(Component& component, const boost::json::value& text) {
    const Step inComponent(*this, component.Class().Name());
    const boost::json::object* members = nullptr;
    ReadField(text, members, *this);
    if (!members) return;
    for (const auto& [name, value] : *members) {
        const Step inField(*this, name);
        // The component's own fields come first, so a class with a field called "enabled" gets the
        // value there.
        if (ReadOwnField(component, name, value)) continue;
        if (name == "enabled") {
            bool enabled = true;
            ReadField(value, enabled, *this);
            component.SetEnabled(enabled);
        } else {
            Report("there is no such field");
        }
    }
    component.GetTransform().Changed();  // a rectangle's fields place the object
}

// False means that there is no such field and nothing was read, which lets ReadShorthand try the
// next component. A value that doesn't fit still gives true.
bool TreeBuilder::ReadOwnField(Component& component, std::string_view name, const boost::json::value& value) {
    const std::vector<FieldInfo>& fields = component.Class().Fields();
    const auto field = std::ranges::find(fields, name, &FieldInfo::name);
    if (field == fields.end()) return false;
    _listed = field->type->ListedClass();
    field->type->Read(value, field->In(component), *this);
    // If this stayed set, a wrong name in a later single reference would make an object as if it
    // stood in a list.
    _listed = nullptr;
    return true;
}

// The least deep object below that has the name, or from which the path leads somewhere.
Object* TreeBuilder::FindBelow(Object& object, std::string_view path) {
    std::vector<const Object*> starts{&object};
    // This goes level by level, with the list growing as it is walked. Hence the index, and a
    // reference to the object rather than to the list's element.
    for (std::size_t i = 0; i < starts.size(); ++i) {
        const Object& start = *starts[i];
        if (Object* found = start.Find(path)) return found;
        starts.insert(starts.end(), start.Children().begin(), start.Children().end());
    }
    Report("there is no object \"" + std::string(path) + "\"");
    return nullptr;
}

// A reference names an object, or one by its path below a named one: "Panel/List". The nearest is meant: one
// below the object that refers, else one below its parent, and so on. "." is the object itself.
Object* TreeBuilder::FindObject(std::string_view reference) {
    if (reference == ".") return _at;
    const auto slash = reference.find('/');
    const std::string_view first = reference.substr(0, slash);
    std::vector<Object*> found;
    // Collects each match in the whole subtree, the object itself included. For "Panel/List",
    // every "Panel" counts from which "List" can be found.
    const auto look = [&](const auto& self, Object& object) -> void {
        if (object.Name() == first)
            if (Object* one =
                    slash == std::string_view::npos ? &object : object.Find(reference.substr(slash + 1)))
                found.push_back(one);
        for (Object* child : object.Children()) self(self, *child);
    };
    // Each step up takes in a larger subtree and the first one with a match ends the search, so an
    // "Icon" below the object hides one below its sibling.
    for (Object* scope = _at; scope && found.empty(); scope = scope->Parent()) {
        look(look, *scope);
        if (std::find(_roots.begin(), _roots.end(), scope) != _roots.end()) break;
    }
    // This matters for scenes, where the name may be below another root.
    if (found.empty())
        for (Object* root : _roots) look(look, *root);

    if (found.empty()) Report("there is no object \"" + std::string(reference) + "\"");
    // Several matches are reported, but the first in the order of the tree is still used.
    if (found.size() > 1) Report("several objects are called \"" + std::string(reference) + "\"");
    return found.empty() ? MakeListed(std::string(reference)) : found.front();
}

// A list keeps its length when one of its names is wrong: whoever reads it counts on every entry.
Object* TreeBuilder::MakeListed(const std::string& name) {
    const ComponentClass* wanted = _listed ? ComponentClass::Find(*_listed) : nullptr;
    // Outside a list the reference stays null. A list of plain objects has no component class, so
    // wanted is null and a bare object is made below.
    if (!_listed || (wanted && wanted->IsAbstract())) return nullptr;
    PlainWidgets* widgets = PlainWidgets::InUse();
    if (widgets && widgets->IsOnScreen(*_at)) return &widgets->Make(wanted, *_at, name);
    Object& made = Object::Create(name, _at);
    if (wanted) made.Add(*wanted);
    return &made;
}

void TreeBuilder::ReportAt(const Component& component, const std::string& problem) {
    // MissingParts calls this after the reading is over, when _at still stands at the last object
    // read.
    _at = &component.GetObject();
    Report(component.Class().Name() + "." + problem);
}

void TreeBuilder::Report(std::string problem) {
    if (_path.empty()) return;
    std::string object;
    // The path grows from its end: "Buy", then "Panel/Buy", then "Shop/Panel/Buy".
    for (const Object* one = _at; one; one = one->Parent())
        object.insert(0, one->Name() + (one == _at ? "" : "/"));
    std::string place = Place();
    Log::Error("{}: {}{}{}: {}", _path, object, place.empty() ? "" : ": ", place, problem);
}
