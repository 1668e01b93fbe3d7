#pragma once

#include "engine/base/Ref.h"
#include "engine/content/Asset.h"
#include "engine/object/Object.h"

// An object tree in a content file, of which any number of copies can be made.
class Template final : public Asset {
public:
    ~Template() override;
    void Read(AssetFile& file) override;

    // A copy below the parent, at its authored place relative to it, or in the scene that new objects go to.
    Object& Instantiate(Object* parent = nullptr) const { return Root().Clone(parent); }
    // The original itself, to ask for its name, layer, tag, components and children before copying it. It
    // never runs, and no look-up in the world finds it.
    const Object& Root() const { return *_root; }

private:
    Ref<Object> _root;
};
