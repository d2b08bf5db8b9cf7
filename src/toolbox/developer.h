#pragma once
// What helps those who make the game: messages to their chat, and tables of numbers.
#include <algorithm>
#include <cstdlib>
#include <string>

#include "app/services/servers.h"
#include "core/fields.h"
#include "platform/devices/http.h"
#include "platform/screen/terms.h"
#include "toolbox/texts.h"

namespace foundation {
class SlackApi : public Owner {
  public:
    // "  ##news " -> "#news"
    static std::string ValidateChannel(std::string channel) {
        std::erase(channel, '#');
        return "#" + Trimmed(channel);
    }
    // Writes into a channel of the chat that content/settings/Servers.yaml names. Nobody waits for it.
    void SendMessage(const std::string& channel, const std::string& message) const {
        const char* token = std::getenv("ZESTORIA_CHAT_TOKEN");
        const std::string& chat = Servers::Get().Chat;
        if (!token || !chat.starts_with("https://")) return;
        auto sent = Http::Post(chat + "/api/chat.postMessage",
                               {{"token", token}, {"channel", ValidateChannel(channel)}, {"text", message}});
        Routines::StartFor(this, Send(sent), Segment::Real);
    }

  private:
    static Routine Send(Answer<Http::Response> sent) {
        const Http::Response answer = co_await sent;
        Log::Info("The chat says: " + answer.Body);
    }
};

// Rows of numbers that count from 1, counted from 0: "2|3\n10" -> "1|2\n9\n". What is no number stays.
namespace TestStat {
inline std::string Log(const std::string& text) {
    std::string counted;
    for (std::string_view line : Split(text, '\n')) {
        std::string row;
        for (std::string_view cell : Split(line, '|')) {
            const auto number = ReadNumber<double>(cell);
            row += "|" + (number ? Format("{0}", {*number - 1}) : std::string(cell));
        }
        counted += row.erase(0, 1) + "\n";
    }
    return counted;
}
}  // namespace TestStat

// What a text that somebody types may have to be.
inline bool TextNotEmpty(std::string_view text) {
    return !text.empty();
}
inline bool TextAtLeast8Chars(std::string_view text) {
    return std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }) >= 8;
}
}  // namespace foundation
