/*
 * Splits a dialogue line into the text to show and a list of timed pauses, then reveals the text
 * by raising the label's count of visible letters as real time passes. Both ways of showing a line
 * take the marks out through the same helper, so the finished text is the same.
 */
#include "story/player/TypedLine.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/Utf8.h"
#include "engine/ui/Text.h"

#include <charconv>
#include <limits>
#include <vector>

namespace {

constexpr float SecondsPerLetter = 0.025f;

struct Pause {
    int letter = 0;  // before which it comes
    float seconds = 0;
};

// Takes the marks out of a line. Tags are no letters; a mark that is never closed is ordinary text.
std::vector<Pause> TakePauses(std::string& line) {
    // "Hi{0.5} you" becomes "Hi you" with one pause of 0.5 before letter 2, counted from 0. A tag
    // is copied whole and doesn't move the count, which has to agree with the label's own.
    std::vector<Pause> pauses;
    std::string shown;
    int letters = 0;
    for (std::string_view rest = line; !rest.empty();) {
        const auto end = rest.front() == '<'   ? rest.find('>')
                         : rest.front() == '{' ? rest.find('}')
                                               : rest.npos;
        if (end == rest.npos) {
            AppendCharacter(shown, TakeCharacter(rest));
            ++letters;
            continue;
        }
        if (rest.front() == '<') {
            shown += rest.substr(0, end + 1);
        } else {
            float seconds = 0;
            // A mark without a readable number leaves 0 here: it disappears from the text and
            // makes no pause.
            std::from_chars(rest.data() + 1, rest.data() + end, seconds);
            pauses.push_back({letters, seconds});
        }
        rest.remove_prefix(end + 1);
    }
    // `rest` looks into `line`, so the line is replaced only once the loop is over.
    line = std::move(shown);
    return pauses;
}

}  // namespace

Routine TypeLine(Ref<Text> label, std::string line) {
    const std::vector<Pause> pauses = TakePauses(line);
    auto pause = pauses.begin();
    label->SetText(std::move(line));
    label->visibleCharacters = 0;
    float time = 0;
    for (int shown = 0; shown < label->CharacterCount();) {
        co_await NextFrame();
        // The label may have gone while the routine waited.
        if (!label) co_return;
        for (time += Clock::UnscaledDeltaTime();
             time >= SecondsPerLetter && shown < label->CharacterCount();) {
            if (pause != pauses.end() && pause->letter <= shown) {
                // The pause is paid as a debt: with 0.03 s in hand, 0.5 leaves -0.47, and no
                // letter follows until frames have made that up.
                time -= (pause++)->seconds;
                continue;
            }
            time -= SecondsPerLetter;
            ++shown;
        }
        label->visibleCharacters = shown;
    }
    label->visibleCharacters = std::numeric_limits<int>::max();
}

void ShowLine(Text& label, std::string line) {
    TakePauses(line);
    label.SetText(std::move(line));
    label.visibleCharacters = std::numeric_limits<int>::max();
}
