#pragma once

#include "engine/content/Assets.h"
#include "engine/content/MissingParts.h"
#include "engine/content/TreeBuilder.h"
#include "engine/object/World.h"

#include <boost/json/parse.hpp>

// A copy of a template that the test writes itself. Its root is called "Built".
inline Object& Built(std::string_view json) {
    const boost::json::value text = boost::json::parse(json);
    Object* original = nullptr;
    {
        const World::CreatingIn creating(Assets::Current().Originals());
        TreeBuilder builder("the test's template");
        original = &builder.Build(text.as_object(), "Built");
        MissingParts(builder, true).MakeFor(*original);
    }
    Object& copy = original->Clone(nullptr);
    original->DestroyNow();
    return copy;
}
