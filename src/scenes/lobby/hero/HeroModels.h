#pragma once

#include <string>

class Object;

// The models in which heroes are seen outside of battles. A model needs no template of its own: without one,
// the hero's figure is put into a frame that all share, and a costume without a figure looks like its hero.
namespace HeroModels {

inline const std::string Prefix = "FAB_MODEL_";

// From the id of a hero or of a costume's art to the key of its model, and back.
std::string KeyOf(const std::string& art);
std::string ArtOf(const std::string& key);

// None when there is no such hero.
Object* Create(const std::string& key, Object* parent);
// The template `key`, or else the figure of `art` in the template `frame`.
Object* Create(const std::string& key, const std::string& frame, const std::string& art, Object* parent);

}  // namespace HeroModels
