#pragma once

#include "engine/base/Ref.h"
#include "engine/content/Asset.h"
#include "engine/object/Object.h"

#include <boost/json/fwd.hpp>

class TreeBuilder;

// An object tree in a content file, of which any number of copies can be made. `content/README.md` shows how
// it is written.
//
// What the file leaves out is made: a plain widget for every field that a component needs, a button for every
// operation that no event calls. A component class without any file gives an object with that component.
class Template final : public Asset {
public:
    ~Template() override;
    void Read(AssetFile& file) override;
    // Builds the original, unless there is one. Until then, a template only has its text, which is all that
    // those need that begin as this one.
    void Build();

    // Whether a template can do without a file: the key names a component class.
    static bool CanMake(std::string_view key);
    void ReadClass(const std::string& componentClass);

    // A copy below the parent, at its authored place relative to it, or in the scene that new objects go to.
    Object& Instantiate(Object* parent = nullptr) const { return Root().Clone(parent); }
    // The original itself, to ask for its name, layer, tag, components and children before copying it. It
    // never runs, and no look-up in the world finds it.
    const Object& Root() const { return *_root; }

    // Whether it has a file, and is not just the name of a class.
    bool IsLaidOut() const { return _isLaidOut; }
    // The widgets and buttons that the file leaves out.
    const std::vector<std::string>& MadeWidgets() const { return _madeWidgets; }

    // A tree as the text says, for a template that begins as this one.
    Object& BuildPart(TreeBuilder& builder, Object* parent);

private:
    std::string OwnName() const { return Key().substr(Key().rfind('/') + 1); }

    std::shared_ptr<const boost::json::object> _text;
    std::string _path;
    bool _isBeingBuilt = false;
    Ref<Object> _root;
    bool _isLaidOut = false;
    std::vector<std::string> _madeWidgets;
};

// The object trees that a scene begins with.
class SceneTemplate final : public Asset {
public:
    void Read(AssetFile& file) override;

    // Makes the objects in a scene that sleeps. Problems are reported each time.
    void Build(Scene& scene) const;

private:
    std::string _path;
    std::shared_ptr<const boost::json::object> _text;
};
