/*
 * Keeps the parsed text of a template or scene and builds object trees from it on demand. Reading
 * a template only stores its text, so one that begins as another needs just BuildPart, not the
 * other's original. MissingParts runs after the whole tree has been read, since only then is it
 * known which references are still empty.
 */
#include "engine/content/Template.h"

#include "engine/base/Log.h"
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

void Template::Read(AssetFile& file) {
    _text = file.Members();
    _path = file.Path();
    _isLaidOut = true;
}

bool Template::CanMake(std::string_view key) {
    const ComponentClass* componentClass = ComponentClass::Find(key);
    return componentClass && !componentClass->IsAbstract();
}

// _isLaidOut stays false on this path, which lets MissingParts make buttons for optional
// operations too.
void Template::ReadClass(const std::string& componentClass) {
    const auto text = std::make_shared<boost::json::object>();
    (*text)["components"].emplace_object()[componentClass].emplace_object();
    _text = text;
    _path = componentClass;
}

void Template::Build() {
    if (_root || _isBeingBuilt) return;
    const World::CreatingIn creating(Assets::Current().Originals());
    TreeBuilder builder(_path);
    _root = &BuildPart(builder, nullptr);
    MissingParts missing(builder, _isLaidOut);
    missing.MakeFor(*_root);
    _madeWidgets = missing.MadeWidgets();
}

Object& Template::BuildPart(TreeBuilder& builder, Object* parent) {
    // A text that leads back to its own template ends here with a bare object instead of recursing
    // without end.
    if (_isBeingBuilt) {
        Log::Error("{}: it can't be loaded as a part of itself", _path);
        return Object::Create(OwnName(), parent);
    }
    // Also when building ends with an error: it may be asked for again.
    const struct Mark {
        bool& isBeingBuilt;
        explicit Mark(bool& flag) : isBeingBuilt(flag) { flag = true; }
        ~Mark() { isBeingBuilt = false; }
    } mark(_isBeingBuilt);
    return builder.Build(*_text, OwnName(), parent);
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
