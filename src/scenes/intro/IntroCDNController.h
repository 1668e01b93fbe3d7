#pragma once

#include "core/consts/App.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "scenes/intro/IntroRestApiManager.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

class ContentDownload;
class Slider;
class Text;
class UICardMatch;

// Brings the game's content from the content server that the version reply names: its catalogue, and after
// asking the player, the files that this device lacks. From then on the game uses these in place of the
// shipped ones. A reply that names no web address, as that of the game's own server, means that the shipped
// content counts.
//
// Whatever fails ends in a question to try again or quit; what has arrived before is not fetched twice.
class IntroCDNController final : public Component {
public:
    void CDNVersionCheck(std::function<void()> callback);
    // Ends when the content is there.
    Routine DownloadSizeCheck(Consts::BuildServerType server);
    void DownloadCheck(Consts::BuildServerType server, std::function<void()> completed);

    void SetActiveDownloadSlider(bool active);
    void SetActiveDownloadBg(bool active);
    void SetProgressBar(const std::string& text);

    // A size for the player is the two of them together: "1.5" and "KB".
    static std::string FormatByte(std::int64_t size);
    static std::string FormatUnit(std::int64_t size);

    FIELDS(IntroCDNController, _uiProgress, _downloadGaugeSlider, _uiCardMatch)

private:
    Routine DownloadThen(Consts::BuildServerType server, std::function<void()> completed);
    Routine OpenCatalogue();
    Routine Download();
    Routine Follow(std::shared_ptr<const ContentDownload> download);
    // Shows a question and waits for OK; the other answer quits the game.
    static Routine Ask(PopupTidKind title, std::string message, std::string ok = {});
    static Routine AskToRetry(PopupTidKind message);

    Ref<Text> _uiProgress;
    Ref<Slider> _downloadGaugeSlider;
    Ref<UICardMatch> _uiCardMatch;
};

// Asks whether to download so much.
class UIUpdateDownloadDataPopup final : public Component {
public:
    void Show(const std::string& size, std::function<void()> submit);
    void OnClickSubmit();
    void OnClickClose() { Close(); }
    void Close() { SetActive(false); }

    FIELDS(UIUpdateDownloadDataPopup, _descText)
    OPERATIONS(UIUpdateDownloadDataPopup, OnClickSubmit, OnClickClose)

private:
    Ref<Text> _descText;
    std::function<void()> _submitCallback;
};
