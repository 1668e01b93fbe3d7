/*
 * Passes reads, writes and removals on to one store of values in save.json, which the world keeps
 * and which writes itself a little later.
 */
#include "engine/storage/SaveFile.h"

#include "engine/storage/KeptValues.h"

namespace {

struct SavedValues final : KeptValues {
    SavedValues() : KeptValues("save.json") {}
};

KeptValues& SavedFile() { return World::Current().System<SavedValues>(); }

}  // namespace

const boost::json::value* SaveFile::Find(std::string_view key) { return SavedFile().Find(key); }
void SaveFile::Set(std::string_view key, boost::json::value value) { SavedFile().Set(key, std::move(value)); }
void SaveFile::Delete(std::string_view key) { SavedFile().Remove(key); }
