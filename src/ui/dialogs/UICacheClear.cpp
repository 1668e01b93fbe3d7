#include "ui/dialogs/UICacheClear.h"

#include "core/QNPlayerPrefs.h"
#include "engine/device/Device.h"
#include "engine/storage/SaveFile.h"

void UICacheClear::OnClick() {
    for (const char* key : {"PexaAbilityData", "PexaBuildinginfoData", "PexaWorkerInfoData", "PexaTileData",
                            "PexaPointData", "StageInfoData", "infoData", "abilityDict", "workerCount"})
        SaveFile::Delete(key);
    OnClickClear();
    Device::Quit();
}

void UICacheClear::OnClickClear() { QNPlayerPrefs::DeleteAll_Force(); }
