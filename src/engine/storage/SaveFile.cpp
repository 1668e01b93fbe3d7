#include "engine/storage/SaveFile.h"

#include "engine/storage/KeptValues.h"

namespace {

struct SavedValues final : KeptValues {
    SavedValues() : KeptValues("save.json") {}
};

KeptValues& Values() { return World::Current().System<SavedValues>(); }

}  // namespace

const boost::json::value* SaveFile::Find(std::string_view key) { return Values().Find(key); }
void SaveFile::Set(std::string_view key, boost::json::value value) { Values().Set(key, std::move(value)); }
void SaveFile::Delete(std::string_view key) { Values().Remove(key); }
