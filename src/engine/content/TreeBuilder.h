#pragma once

#include "engine/content/FieldType.h"

#include <boost/json/fwd.hpp>

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Component;
class Object;
class Theme;

// Turns the text of a template or a scene into objects, in the sleeping scene that new objects go to. All
// objects and components are made first and the fields are read afterwards, since they may refer to any of
// them.
class TreeBuilder final : public FieldReader {
public:
    // Problems are reported with the file's path. Without one they are not, since they have been already.
    explicit TreeBuilder(std::string path = {}) : _path(std::move(path)) {}

    // A single tree, whose root has the name unless the text gives it another one.
    Object& Build(const boost::json::object& text, const std::string& name, Object* parent = nullptr);
    // The trees side by side that a scene lists under "objects".
    std::vector<Object*> BuildScene(const boost::json::object& text);
    // Whether some event calls the operation.
    bool IsBound(const Component& component, const std::string& operation) const {
        return _bound.contains({&component, operation});
    }
    void ReportAt(const Component& component, const std::string& problem);

    Object* FindObject(std::string_view reference) override;
    void Report(std::string problem) override;
    void OnBound(Component& target, std::string_view operation) override {
        _bound.emplace(&target, operation);
    }

private:
    struct Node;
    // Something that is still to be read for an object.
    struct Unread {
        Object* object;
        std::function<void()> read;
    };

    Object& Make(const boost::json::object& text, const std::string& name, Object* parent);
    Object& MakeFrom(const std::string& key, Object* parent);
    Node ReadNode(const boost::json::object& text);
    void Apply(const Node& node, Object& object);
    void AddChildren(const std::vector<const boost::json::object*>& children, Object& object);
    void AddComponents(const boost::json::object& components, Object& object);
    void ReadComponents();
    void ReadComponent(Component& component, const boost::json::value& text);
    bool ReadOwnField(Component& component, std::string_view name, const boost::json::value& value);
    Object* FindBelow(Object& object, std::string_view path);
    Object* MakeListed(const std::string& name);

    // The short forms of layouts.
    void AddStyle(const std::string& name, Object& object);
    void AddShorthand(const boost::json::key_value_pair& member, Object& object);
    void ReadShorthand(std::string_view name, const boost::json::value& value, Object& object);
    void ReadPlace(const boost::json::value& value, bool fills);
    void ReadCaption(const boost::json::value& value);
    void ReadClick(const boost::json::value& value);

    std::string _path;
    std::vector<Object*> _roots;
    std::vector<Unread> _unread;
    std::set<std::pair<const Component*, std::string>> _bound;
    std::shared_ptr<const Theme> _theme;
    Object* _at = nullptr;
    const std::type_info* _listed = nullptr;  // what the list at hand refers to
};
