#include "engine/content/Template.h"

#include "engine/content/AssetFile.h"
#include "engine/content/Assets.h"
#include "engine/content/MissingParts.h"
#include "engine/content/TreeBuilder.h"
#include "engine/object/ComponentClass.h"
#include "engine/object/World.h"

#include <boost/json/object.hpp>

Template::Template() = default;

Template::~Template() {
    if (_root) _root->DestroyNow();
}

void Template::Read(AssetFile& file) { Build(file.Members(), file.Path()); }

bool Template::CanMake(std::string_view key) {
    const ComponentClass* componentClass = ComponentClass::Find(key);
    return componentClass && !componentClass->IsAbstract();
}

void Template::ReadClass(const std::string& componentClass) {
    boost::json::object text;
    text["components"].emplace_object()[componentClass].emplace_object();
    Build(text, componentClass);
}

void Template::Build(const boost::json::object& text, const std::string& path) {
    _text = std::make_unique<boost::json::object>(text);
    const World::CreatingIn creating(Assets::Current().Originals());
    TreeBuilder builder(path);
    _root = &builder.Build(*_text, Key().substr(Key().rfind('/') + 1));
    MissingParts(builder).MakeFor(*_root);
}

SceneTemplate::SceneTemplate() = default;
SceneTemplate::~SceneTemplate() = default;

void SceneTemplate::Read(AssetFile& file) {
    _path = file.Path();
    _text = std::make_unique<boost::json::object>(file.Members());
}

void SceneTemplate::Build(Scene& scene) const {
    const World::CreatingIn creating(scene);
    TreeBuilder builder(_path);
    const std::vector<Object*> roots = builder.BuildScene(*_text);
    MissingParts missing(builder);
    for (Object* root : roots) missing.MakeFor(*root);
}
