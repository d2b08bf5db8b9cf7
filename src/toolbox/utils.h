#pragma once
// Shortcuts that several screens may share.
#include <initializer_list>

#include "core/record.h"
#include "platform/devices/display.h"
#include "platform/screen/scroll.h"
#include "toolbox/cameras.h"
#include "toolbox/colors.h"
#include "toolbox/words.h"

// What lies in which layer, as a number and as its bit.
struct LayerInt {
    static constexpr int Dish = 16;
};
enum class LayerBit : uint32_t { Dish = 1u << LayerInt::Dish };

namespace Utils {
inline uint32_t FindLayer(std::initializer_list<LayerBit> layers) {
    uint32_t mask = 0;
    for (LayerBit layer : layers) mask += static_cast<uint32_t>(layer);
    return mask;
}
inline Vec2 GetCamPosition(int x, int y) {
    return Camera::ToWorld({static_cast<float>(x), static_cast<float>(y)});
}
inline bool IsObjectVisible(Vec2 position) {
    return Camera::Sees(position);
}
inline Color HtmlToColor(std::string_view text) {
    return foundation::FromHex(text);
}
inline void CopyToClipboard(const std::string& text) {
    Display::CopyText(text);
}
template <std::derived_from<Visual> T>
T* ChangeAlpha(T* graphic, float alpha) {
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
    return std::max(MathExtension::RandomIndexRate(weights), 0);
}
inline std::string GenerateRandomString(int length) {
    return foundation::GenerateRandomString(length);
}
inline std::string GenerateSHA256NonceFromRawNonce(std::string_view rawNonce) {
    return Crypto::Sha256(rawNonce);
}
}  // namespace Core::Utility
