/*
 * Wipes the saved files and the preferences and then quits, or wipes the preferences alone.
 */
#include "ui/dialogs/UICacheClear.h"

#include "core/QNPlayerPrefs.h"
#include "engine/device/Device.h"
#include "engine/storage/SaveFile.h"
#include "ui/options/UISetting.h"

void UICacheClear::OnClick() {
    // The options save the volumes when they close.
    if (UISetting* options = GetInParent<UISetting>()) options->SetActive(false);
    // Only the files named here are deleted.
    for (const char* key : {"PexaAbilityData", "PexaBuildinginfoData", "PexaWorkerInfoData", "PexaTileData",
                            "PexaPointData", "StageInfoData", "infoData", "abilityDict", "workerCount"})
        SaveFile::Delete(key);
    // Comes after the options are closed, or what they write at that moment could outlive the
    // wipe.
    OnClickClear();
    Device::Quit();
}

void UICacheClear::OnClickClear() { QNPlayerPrefs::DeleteAll_Force(); }
