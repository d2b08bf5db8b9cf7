/*
 * Thin helpers over the camera, the clipboard, tweens, scroll views, records and crypto. Many just
 * forward a call; those with rules of their own build layer masks, read colours by name or hex,
 * and keep a weighted random index from being negative. The only thing kept between calls is the
 * fixed colour table, built at first use.
 */
#pragma once
// Shortcuts that several screens may share.
#include <initializer_list>
#include <map>

#include "core/math_extension.h"
#include "core/record.h"
#include "platform/devices/display.h"
#include "platform/screen/scroll.h"
#include "platform/texts.h"
#include "toolbox/cameras.h"
#include "toolbox/colors.h"
#include "toolbox/words.h"

// What lies in which layer, as a number and as its bit.
struct LayerInt {
    static constexpr int Dish = 16;
};
// Layer 16 gives 65536. The number must stay from 0 to 31 to fit the 32 bits.
enum class LayerBit : uint32_t { Dish = 1u << LayerInt::Dish };

namespace Utils {
inline uint32_t FindLayer(std::initializer_list<LayerBit> layers) {
    uint32_t mask = 0;
    // Bits are added, so name each layer once: Dish twice would give 131072, the bit of layer 17.
    // An empty list gives 0.
    for (LayerBit layer : layers) mask += static_cast<uint32_t>(layer);
    return mask;
}
inline Vec2 GetCamPosition(int x, int y) {
    return Camera::ToWorld({static_cast<float>(x), static_cast<float>(y)});
}
inline bool IsObjectVisible(Vec2 position) {
    return Camera::Sees(position);
}
// "#FF8000" or "red"; what can't be read is transparent.
inline Color HtmlToColor(const std::string& text) {
    static const std::map<std::string, Color> names{
        {"aqua", Hex(0x00FFFF)},    {"black", Hex(0)},         {"blue", Hex(0x0000FF)},
        {"fuchsia", Hex(0xFF00FF)}, {"gray", Hex(0x808080)},   {"green", Hex(0x008000)},
        {"lime", Hex(0x00FF00)},    {"maroon", Hex(0x800000)}, {"navy", Hex(0x000080)},
        {"olive", Hex(0x808000)},   {"purple", Hex(0x800080)}, {"red", Hex(0xFF0000)},
        {"silver", Hex(0xC0C0C0)},  {"teal", Hex(0x008080)},   {"white", Hex(0xFFFFFF)},
        {"yellow", Hex(0xFFFF00)}};
    // Names match in any case, so "Red" is found; other text goes on to FromHex as it was written.
    const auto named = names.find(Lower(text));
    return named == names.end() ? foundation::FromHex(text) : named->second;
}
inline void CopyToClipboard(const std::string& text) {
    Display::CopyText(text);
}
template <std::derived_from<Visual> T>
T* ChangeAlpha(T* graphic, float alpha) {
    // The alpha belongs to the host object, not to this graphic alone. The graphic must not be
    // null.
    graphic->Host().Alpha = alpha;
    return graphic;
}

// Glides ended by nobody but their owner.
inline void TweenValue(const Owner* owner, float start, float end, float duration, Callback<float> stepped) {
    Tweens::Value(owner, start, end, duration, std::move(stepped));
}
inline void TweenScrollVertical(ScrollView& view, float target, float duration) {
    view.ScrollTo(target, duration);
}

// A described type from a JSON object, a list of them from an array.
template <Described T>
T Parse(const JsonValue& node) {
    // Starts from the defaults of T, so T needs a default constructor.
    T value;
    records::Read(value, node);
    return value;
}
template <Described T>
std::vector<T> ParseList(const JsonValue& node) {
    std::vector<T> list;
    records::Read(list, node);
    return list;
}
}  // namespace Utils

namespace Core::Utility {
inline int RandomIndexWeighted(const std::vector<float>& weights) {
    // A negative answer becomes 0. With no weights 0 is still not a valid index, so check for an
    // empty list first.
    return std::max(MathExtension::RandomIndexRate(weights), 0);
}
inline std::string GenerateRandomString(int length) {
    // A length below 1 throws std::invalid_argument.
    return foundation::GenerateRandomString(length);
}
inline std::string GenerateSHA256NonceFromRawNonce(std::string_view rawNonce) {
    // The raw nonce can't be got back from its hash, so a caller who needs both must keep it.
    return Crypto::Sha256(rawNonce);
}
}  // namespace Core::Utility
