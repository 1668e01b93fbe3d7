/*
 * Checks at the start of the game whether new content is needed, and downloads it with the
 * player's consent. DownloadCheck starts a routine that opens the catalogue, asks about the size,
 * follows the download and then calls back. Each step waits for the one before, and failed steps
 * are repeated for as long as the player chooses to retry. Alerts and texts come from the intro's
 * own client.
 */
#include "scenes/intro/IntroCDNController.h"

#include "core/CDNData.h"
#include "core/Call.h"
#include "core/ManagerLoader.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentServer.h"
#include "engine/net/Http.h"
#include "engine/storage/Storage.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "scenes/intro/Awaited.h"
#include "scenes/intro/IntroTexts.h"
#include "scenes/intro/UICardMatch.h"
#include "ui/UIPopupAlert.h"

#include <boost/algorithm/string/replace.hpp>

namespace {

constexpr const char* WholeContent = "All";
constexpr float LIMIT_WAIT_TIME = 10;  // seconds that a download may stand still
constexpr int StandstillsForgiven = 3;

struct SizeUnit {
    std::int64_t bytes;
    const char* name;
};

SizeUnit UnitOfSize(std::int64_t size) {
    // The largest unit is tried first and must be exceeded, not just reached: 1536 is counted in
    // KB, but exactly 1024 still in Bytes.
    for (const SizeUnit unit : {SizeUnit{1 << 30, "GB"}, {1 << 20, "MB"}, {1 << 10, "KB"}})
        if (size > unit.bytes) return unit;
    return {1, "Bytes"};
}

IntroRestApiManager& IntroClient() { return *IntroRestApiManager::Instance(); }

// The file whose arrival shows that the content's host can be reached over TLS.
std::string ProbeAddress(const std::string& catalogue) {
    const auto build = CDNData::Load();
    // The build's own address wins if it has one. The host runs from behind the "//" to the next
    // slash; with "//" at index 6 it starts at 8.
    const std::string& address = build && !build->ContentAddress.empty() ? build->ContentAddress : catalogue;
    const std::size_t host = address.find("//") + 2;
    return "https://" + address.substr(host, address.find('/', host) - host) + "/Sign/ssl.txt";
}

}  // namespace

void IntroCDNController::CDNVersionCheck(std::function<void()> callback) {
    IntroClient().VersionCheck(std::move(callback));
}

void IntroCDNController::DownloadCheck(Consts::BuildServerType server, std::function<void()> completed) {
    StartRoutine(DownloadThen(server, std::move(completed)));
}

Routine IntroCDNController::DownloadThen(Consts::BuildServerType server, std::function<void()> completed) {
    // The callback is also called when the check ends early for want of a web address, so the
    // intro goes on without a download.
    co_await DownloadSizeCheck(server);
    Call(completed);
}

Routine IntroCDNController::DownloadSizeCheck(Consts::BuildServerType server) {
    // Set before the address is tested, so it holds even when nothing is downloaded.
    ManagerLoader::Instance()->IsCDNCheck = true;
    if (const std::string& address = IntroClient().CDNUrl;
        !address.starts_with("http://") && !address.starts_with("https://"))
        co_return;
    _uiProgress->SetText(Format(IntroText("str_ui_intro_size_check"), NameOf(server)));
    co_await OpenCatalogue();
    _uiProgress->SetText({});
    if (const std::int64_t size = Assets::Current().DownloadSize(WholeContent); size > 0) {
        // The routine gets past this only if the player agrees, as the cancel button quits the
        // game.
        co_await Ask(
            PopupTidKind::Title_NewResource,
            IntroRestApiManager::Str(PopupTidKind::Msg_NewResource, {FormatByte(size) + FormatUnit(size)}));
        co_await Download();
    }
    Assets::Current().DropFolders();
}

Routine IntroCDNController::OpenCatalogue() {
    // Files are kept by their hashes, so all servers can share them.
    if (Storage::IsOpen()) Assets::Current().SetDownloadFolder(Storage::DeviceFolder() / "downloads");
    while (true) {
        // Each round starts from a fresh copy, so a fallback to plain HTTP does not carry over
        // into the next try. The Awaited objects are new for the same reason: an old one would
        // still hold its result and not wait.
        std::string address = IntroClient().CDNUrl;
        const Awaited<HttpReply> probe;
        Http::Send({ProbeAddress(address)}, probe);
        co_await probe.Arrival();
        if (!probe.Value().Succeeded()) {
            // If the probe fails, the catalogue is fetched over plain HTTP, and under its other
            // name: "catalog" becomes "catalog_http".
            boost::replace_all(address, "https:", "http:");
            boost::replace_all(address, "catalog", "catalog_http");
        }
        const Awaited opened;
        Assets::Current().OpenServer(address, opened);
        co_await opened.Arrival();
        if (opened.Value()) co_return;
        co_await AskToRetry(PopupTidKind::Msg_Error);
    }
}

Routine IntroCDNController::Download() {
    SetActiveDownloadBg(true);
    SetActiveDownloadSlider(true);
    while (true) {
        // A retry asks for a new download, because Follow returns only once the old one has
        // stopped running.
        const auto download = Assets::Current().Download(WholeContent);
        co_await Follow(download);
        if (download->GetState() == ContentDownload::State::Succeeded) {
            SetProgressBar(Format("100% ({0}/{1})", download->Size(), download->Size()));
            co_return;
        }
        co_await AskToRetry(PopupTidKind::Msg_DownloadIssue_Retry);
    }
}

Routine IntroCDNController::Follow(std::shared_ptr<const ContentDownload> download) {
    float standstill = 0;
    std::int64_t received = 0;
    int forgiven = StandstillsForgiven;
    while (download->GetState() == ContentDownload::State::Running) {
        // The clock starts again whenever bytes have arrived or the network is away. It stands
        // still while an alert is open, so alerts do not pile up.
        if (!Http::IsReachable() || std::exchange(received, download->Received()) != download->Received())
            standstill = 0;
        else if (!IntroClient().IsAlertShown())
            standstill += Clock::AwakeDeltaTime();
        if (standstill >= LIMIT_WAIT_TIME) {
            standstill = 0;
            // The first three standstills of 10 seconds bring a plain notice, the fourth one an
            // alert that quits. Progress does not refill the count; only a new call of Follow
            // does.
            if (forgiven-- > 0)
                IntroClient().ShowAlert(
                    {.message = IntroRestApiManager::Str(PopupTidKind::Msg_NetworkIssue)});
            else
                IntroClient().ShowAlert({.message = IntroRestApiManager::Str(PopupTidKind::Msg_Error),
                                         .onClickOK = Device::Quit});
        }
        SetProgressBar(
            Format("{0:f2}% ({1}/{2})", download->Fraction() * 100, download->Received(), download->Size()));
        _downloadGaugeSlider->SetValue(download->Fraction());
        co_await NextFrame();
    }
}

Routine IntroCDNController::Ask(PopupTidKind title, std::string message, std::string ok) {
    const Awaited agreed;
    // Only OK ends the wait. Without a label for OK the cancel label is left empty too, so the
    // pair is either set here or left to the alert.
    IntroClient().ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
                             .title = IntroRestApiManager::Str(title),
                             .message = std::move(message),
                             .ok = ok,
                             .cancel = ok.empty() ? "" : IntroText("str_ui_intro_quit"),
                             .onClickOK = agreed,
                             .onClickCancel = Device::Quit});
    co_await agreed.Arrival();
}

Routine IntroCDNController::AskToRetry(PopupTidKind message) {
    return Ask(PopupTidKind::Title_Default, IntroRestApiManager::Str(message),
               IntroText("str_ui_intro_retry"));
}

void IntroCDNController::SetActiveDownloadSlider(bool active) {
    _downloadGaugeSlider->SetActive(active);
    _uiProgress->SetText({});
}

void IntroCDNController::SetActiveDownloadBg(bool active) {
    active ? _uiCardMatch->Show() : _uiCardMatch->SetActive(false);
}

void IntroCDNController::SetProgressBar(const std::string& text) {
    _uiProgress->SetText("Download : " + text);
}

std::string IntroCDNController::FormatByte(std::int64_t size) {
    // For 1536 this gives "1.5" and FormatUnit gives "KB". Both take the unit from UnitOfSize, so
    // number and name fit together.
    if (size <= 1) return "0";
    return Format("{0:##.##}", static_cast<double>(size) / static_cast<double>(UnitOfSize(size).bytes));
}

std::string IntroCDNController::FormatUnit(std::int64_t size) { return UnitOfSize(size).name; }

void UIUpdateDownloadDataPopup::Show(const std::string& size, std::function<void()> submit) {
    SetActive(true);
    // Each showing replaces the callback of the one before.
    _submitCallback = std::move(submit);
    _descText->SetText(Format(IntroText("str_ui_download_03"), size));
}

void UIUpdateDownloadDataPopup::OnClickSubmit() {
    // The callback runs while the popup is still open; closing comes after it.
    Call(_submitCallback);
    Close();
}
