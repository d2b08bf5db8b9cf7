#pragma once
// All that the game loads by its name. Each function is defined where its kind of data is read and kept.
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

struct Animation;
struct Clip;
struct Layout;
struct Sprite;
struct SpriteAtlas;
class Template;
template <class... Args>
class Callback;

namespace ResourceManager {
// All sprites of a file; null when there is none of that name.
const SpriteAtlas* LoadSpriteAtlas(std::string_view atlas);
// Stays valid as long as the program runs. An unknown one shows its name.
const Sprite* LoadSprite(std::string_view atlas, std::string_view name);
// Takes "atlas/name", or a glyph as it stands.
const Sprite* LoadSprite(std::string_view path);
// The picture as a sign inside a text.
const std::string& LoadSpriteAsset(std::string_view atlas, std::string_view name);

template <class E>
requires std::is_enum_v<E>
const Sprite* LoadSprite(std::string_view atlas, E name) {
    return LoadSprite(atlas, EnumName(name));
}
template <class E>
requires std::is_enum_v<E>
const std::string& LoadSpriteAsset(std::string_view atlas, E name) {
    return LoadSpriteAsset(atlas, EnumName(name));
}

// A single sound of Sound.yaml, made when it is first asked for and kept. Null when there is none.
std::shared_ptr<const Clip> LoadSound(const std::string& name);
void ClearSound();
// A tune of Music.yaml takes a while: it is made beside the game, and told at the start of a frame.
void LoadMusic(const std::string& name, Callback<std::shared_ptr<const Clip>> made);

// How a view is arranged; null when there is no file for it.
const Layout* LoadView(std::string_view type);
// The clips of a kind of figure: "Customer/3" is a Customer.
Animation& LoadAnimation(const std::string& figure);
// What was offered under this path, see templates.h; null when there is none.
const Template* LoadGameObject(const std::string& path);
}  // namespace ResourceManager
