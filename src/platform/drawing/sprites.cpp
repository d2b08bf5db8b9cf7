/*
 * Keeps the sprites read from YAML by atlas and name, and draws them as registered art, a
 * placeholder or a glyph. Load fills the atlases; LoadSprite looks a name up through Known and,
 * when it is missing, adds a placeholder, so its callers get no null. Art functions are kept apart
 * by their first word and looked up at each drawing, so they may be registered after the sprites
 * are loaded.
 */
#include "platform/drawing/sprites.h"

#include <yaml-cpp/yaml.h>

#include <map>
#include <stdexcept>

#include "platform/devices/documents.h"
#include "platform/drawing/hex.h"
#include "platform/log.h"
#include "platform/names.h"
#include "platform/resource_manager.h"

namespace {
std::map<std::string, SpriteAtlas, std::less<>> atlases;
std::map<std::string, Sprites::Art> arts;

Sprite ReadSprite(const YAML::Node& node) {
    Sprite sprite;
    // The short form: a line with nothing but text is a glyph.
    if (node.IsScalar()) {
        sprite.Glyph = node.as<std::string>();
        return sprite;
    }
    if (auto glyph = node["glyph"]) sprite.Glyph = glyph.as<std::string>();
    if (auto art = node["art"]) sprite.Art = art.as<std::string>();
    if (auto tint = node["tint"]) sprite.Tint = ToColor(tint.as<std::string>());
    if (auto grey = node["grey"]) sprite.Grey = grey.as<bool>();
    if (auto background = node["background"]) sprite.Background = ToColor(background.as<std::string>());
    if (auto size = node["size"]) sprite.Size = size.as<float>();
    return sprite;
}

// Null when there is neither a line of its own nor one for the longest beginning.
const Sprite* Known(std::string_view atlas, std::string_view name) {
    // Neither logs nor adds anything, so that Has can ask without leaving a trace.
    const SpriteAtlas* from = ResourceManager::LoadSpriteAtlas(atlas);
    if (!from) return nullptr;
    auto found = FindByName(*from, name);
    return found == from->end() ? nullptr : &found->second;
}
}  // namespace

void Sprites::Load(const std::string& folder) {
    ReadFolder(folder, "sprites", [](const std::string& atlas, const YAML::Node& document) {
        // A name read again replaces its earlier sprite; other names in the atlas stay.
        for (const auto& line : document)
            atlases[atlas][line.first.as<std::string>()] = ReadSprite(line.second);
    });
}

const SpriteAtlas* ResourceManager::LoadSpriteAtlas(std::string_view atlas) {
    auto found = atlases.find(atlas);
    return found == atlases.end() ? nullptr : &found->second;
}

const Sprite* ResourceManager::LoadSprite(std::string_view atlas, std::string_view name) {
    if (const Sprite* sprite = Known(atlas, name)) return sprite;
    Log::Error("No sprite " + std::string(atlas) + "/" + std::string(name));
    // The Label marks it as a placeholder: Draw shows it as a plate, and Has still answers no.
    Sprite& plate = atlases[std::string(atlas)][std::string(name)];
    plate.Label = name;
    return &plate;
}

const Sprite* ResourceManager::LoadSprite(std::string_view path) {
    // Splits at the first slash, so a/b/c is b/c in atlas a. Without a slash the path itself is
    // the glyph, stored so that the pointer outlasts the call.
    if (size_t slash = path.find('/'); slash != path.npos)
        return LoadSprite(path.substr(0, slash), path.substr(slash + 1));
    Sprite& glyph = atlases[""][std::string(path)];
    glyph.Glyph = path;
    return &glyph;
}

const std::string& ResourceManager::LoadSpriteAsset(std::string_view atlas, std::string_view name) {
    return LoadSprite(atlas, name)->Glyph;
}

bool Sprites::Has(std::string_view atlas, std::string_view name) {
    const Sprite* sprite = Known(atlas, name);
    return sprite && sprite->Label.empty();
}

// Replaces what the word had before. It must not contain a space, because Draw looks up what comes
// before the first one.
void Sprites::SetArt(const std::string& word, Art draw) {
    arts[word] = std::move(draw);
}

void Sprite::Draw(Painter& painter, Vec2 centre, float width, const GlyphLook& look) const {
    if (Background.a > 0) painter.Fill(centre, Shape::Ellipse({width, width}, Background));
    float inner = Background.a > 0 ? width * 0.72f : width;
    if (!Art.empty()) {
        // For "ring 3 red" the word is ring and the function gets "3 red"; without a space it gets
        // an empty text. The minima keep substr within the string. An unknown word draws nothing
        // beyond the background.
        size_t space = std::min(Art.find(' '), Art.size());
        if (auto art = arts.find(Art.substr(0, space)); art != arts.end())
            art->second(painter, centre, inner, Art.substr(std::min(space + 1, Art.size())));
    } else if (!Label.empty()) {
        painter.Fill(centre, Shape::Box({width, width * 0.6f}, width * 0.12f, Color::Hex(0xFFF8E8))
                                 .WithBorder(width * 0.04f, Color::Hex(0xEBCB96)));
        TextStyle style{.Size = width * 0.3f};
        // Shrinks a long name to 0.84 of the width: at width 100, one measuring 168 gets half the
        // size.
        style.Size *= std::min(1.f, width * 0.84f / std::max(Painter::Measure(Label, style).x, 1.f));
        painter.Write(Label, centre, style);
    } else {
        GlyphLook tinted = look;
        // The caller's tint goes first; a default colour counts as none.
        if (tinted.Tint == Color{}) tinted.Tint = Tint;
        if (Grey) tinted.Grey = 1;
        painter.Glyph(Glyph, centre, inner, tinted);
    }
}
