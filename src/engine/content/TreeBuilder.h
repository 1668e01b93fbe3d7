#pragma once

#include "engine/content/FieldType.h"

#include <boost/json/fwd.hpp>

#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Component;
class Object;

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
    // A component whose fields are still to be read.
    struct Unread {
        Component* component;
        const boost::json::value* fields;
    };

    Object& Make(const boost::json::object& text, const std::string& name, Object* parent);
    Object& MakeFrom(const std::string& key, Object* parent);
    void Apply(const Node& node, Object& object);
    void AddComponents(const boost::json::object& components, Object& object);
    void ReadComponents();

    std::string _path;
    std::vector<Object*> _roots;
    std::vector<Unread> _unread;
    std::set<std::pair<const Component*, std::string>> _bound;
    Object* _at = nullptr;
};
