#include "engine/content/Template.h"

#include "engine/content/AssetFile.h"
#include "engine/content/Assets.h"
#include "engine/content/MissingParts.h"
#include "engine/content/TreeBuilder.h"
#include "engine/object/ComponentClass.h"
#include "engine/object/World.h"

#include <boost/json/object.hpp>

Template::~Template() {
    if (_root) _root->DestroyNow();
}

void Template::Read(AssetFile& file) { Build(file.Members(), file.Path(), true); }

bool Template::CanMake(std::string_view key) {
    const ComponentClass* componentClass = ComponentClass::Find(key);
    return componentClass && !componentClass->IsAbstract();
}

void Template::ReadClass(const std::string& componentClass) {
    const auto text = std::make_shared<boost::json::object>();
    (*text)["components"].emplace_object()[componentClass].emplace_object();
    Build(text, componentClass, false);
}

void Template::Build(std::shared_ptr<const boost::json::object> text, const std::string& path,
                     bool isLaidOut) {
    _text = std::move(text);
    _isLaidOut = isLaidOut;
    const World::CreatingIn creating(Assets::Current().Originals());
    TreeBuilder builder(path);
    _root = &builder.Build(*_text, Key().substr(Key().rfind('/') + 1));
    MissingParts missing(builder, isLaidOut);
    missing.MakeFor(*_root);
    _madeWidgets = missing.MadeWidgets();
}

void SceneTemplate::Read(AssetFile& file) {
    _path = file.Path();
    _text = file.Members();
}

void SceneTemplate::Build(Scene& scene) const {
    const World::CreatingIn creating(scene);
    TreeBuilder builder(_path);
    const std::vector<Object*> roots = builder.BuildScene(*_text);
    MissingParts missing(builder, true);
    for (Object* root : roots) missing.MakeFor(*root);
}
