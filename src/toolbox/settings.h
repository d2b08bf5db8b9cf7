/*
 * Holds compile-time constants only, grouped by the tool that starts with them. There is no state
 * and no order of calls; a changed value takes effect when the code that includes it is built
 * again. Inside foundation the name Settings means this namespace, which is why AssetSingleton
 * writes ::Settings::Load for the global one.
 */
#pragma once
// What logging, a frame-rate display and debug drawing start with.
#include <cstdint>
#include <string_view>

#include "platform/geometry.h"

namespace foundation {
// The values rise from Info at 0 to Off at 3, so by number Off lies above every kind of message;
// keep that order when adding one.
enum class LogLevel : uint8_t { Info, Warning, Error, Off };

namespace Settings {
// Within this namespace Log means this struct and hides the global logger.
struct Log {
    static constexpr LogLevel DefaultLevel = LogLevel::Info;
    static constexpr Color InfoColor = Color::Hex(0x33CC33), WarningColor = Color::Hex(0xFF854A),
                           ErrorColor = Color::Hex(0xFF3378);
};

struct FPS {
    static constexpr float WaitingToStartCounting = 2;  // seconds
    static constexpr int UpdatePerSecond = 2, HistoryFrames = 100;
    // Keep BadFPS below WarningFPS, or no band is left between the two.
    static constexpr int WarningFPS = 30, BadFPS = 20;
    static constexpr Color GoodColor = Color::Hex(0x33CC33), WarningColor = Color::Hex(0x666633),
                           BadColor = Color::Hex(0xCC3333);
};

struct DebugDraw {
    static constexpr bool DrawInSceneView = true, DrawInGameView = true;
    static constexpr int Capacity = 5000, TextCapacity = 100;
    static constexpr std::string_view Profiler = "com.tavrin.foundation.DebugDraw";
    // OccludedColor is a plain number, unlike the Color entries below.
    static constexpr float Transparency = 0.7f, OccludedColor = 0.1f;
    static constexpr float PointSize = 0.5f, LineGapSize = 0.05f, ArrowTipSize = 0.25f, ArrowWidth = 0.5f,
                           RayLength = 1000, HitRadius = 0.1f, HitLength = 0.25f, DiamondSize = 0.5f;
    // Over a full circle, 64 parts are 5.625 degrees each.
    static constexpr int Divisions = 64;
    static constexpr Color AxisXColor = Color::Hex(0xFF0000), AxisYColor = Color::Hex(0x00FF00),
                           AxisZColor = Color::Hex(0x0000FF), LineColor = Color::Hex(0xF0CBC9),
                           ArrowColor = Color::Hex(0x0B90FC), RayColor = Color::Hex(0xA94241),
                           HitColor = Color::Hex(0xC91211), CircleColor = Color::Hex(0xAFFFF1),
                           CubeColor = Color::Hex(0xBEE6E4), SphereColor = Color::Hex(0xF5DF8C),
                           ArcColor = Color::Hex(0x90D3BE), DiamondColor = Color::Hex(0xF5D59A),
                           ConeColor = Color::Hex(0xF3ED80), BoundsColor = Color::Hex(0xF1C59C);
};
}  // namespace Settings
}  // namespace foundation
