/*
 * Loads post-processing profiles and finds the one in force, searching all volumes anew at each
 * call.
 */
#include "engine/render/Volume.h"

#include "engine/content/AssetFile.h"
#include "engine/content/FieldFormat.h"
#include "engine/object/Object.h"

void VolumeProfile::Read(AssetFile& file) { file.ReadAll(*this); }

const VolumeProfile* Volume::CurrentProfile() {
    const Volume* latest = nullptr;
    VisitAll([&](const Volume& volume) {
        // The object's id stands for its age: the greatest wins.
        if (volume.ActiveAndEnabled() && (!latest || latest->GetObject().Id() < volume.GetObject().Id()))
            latest = &volume;
    });
    return latest ? latest->sharedProfile.Get().get() : nullptr;
}
