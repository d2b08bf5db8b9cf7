/*
 * Names the store's products as enum values and turns each into the full id that the store and the
 * tables use.
 */
#pragma once
// The products of the store, by the last part of their ids: gem_0 is com.tavrin.zestoria.gem_0.
#include <string>

#include "platform/describe.h"

// The names are data: IdOf builds the store's id from the spelling, so renaming a value asks for
// another product. Underscores and later letters go into the id as they are.
ENUM(PurchaseProductKey, Allprofit, Daily, Gem_0, Gem_1, Gem_2, Gem_3, Gem_4, Gem_5, Smallbox, Bigbox,
     Starterpack, Smallbox_moon, Bigbox_moon, Lotto, Piggybank, Lotto0, Lotto1, Lotto2, Lotto3, Lotto4,
     Lotto5, Smallbox_farm, Bigbox_farm, Battle_farm, Remove_all_ads, Closet_pack, Battle_moon,
     Growth_normal_0, Growth_vip_0, Smallbox_magic, Bigbox_magic, Battle_magic, Character_helper,
     Front_runner_pack, Skill_upgrade_pack, Character_upgrade_pack, Battle_halloween, Smallbox_halloween,
     Character_pack, Small_blackfriday, Big_blackfriday, Thanksgiving, Smallbox_noel_new, Hollyjolly_m1,
     Hollyjolly_m2, Hollyjolly_m3, Hollyjolly_m4, Piggybank_universe, Hollyjolly_socks_bundle, Valentine_m1,
     Valentine_m2, Valentine_m3, Valentine_m4, Valentine_hearts_bundle_1, Valentine_hearts_bundle_2,
     Valentine_hearts_bundle_3, Easter_m1, Easter_m2, Easter_m3, Easter_m4, Easter_carrot_bundle_1,
     Easter_carrot_bundle_2, Easter_carrot_bundle_3, Easter_shovel_bundle_1, Easter_shovel_bundle_2,
     Easter_shovel_bundle_3, Starterpack_small, Starterpack_big, Hello_summer_m1, Hello_summer_m2,
     Hello_summer_m3, Hello_summer_m4, Hello_summer_watermelon_bundle_1, Hello_summer_watermelon_bundle_2,
     Hello_summer_watermelon_bundle_3, Easter_shovel_hellosummer_1, Easter_shovel_hellosummer_2,
     Easter_shovel_hellosummer_3, Piggybank_universe_special)

inline std::string IdOf(PurchaseProductKey product) {
    std::string id(EnumName(product));
    // Only the first letter is lowered, 'G' - 'A' + 'a' being 'g', which makes Gem_0 into gem_0.
    // This needs every name to begin with a capital from A to Z.
    id[0] = static_cast<char>(id[0] - 'A' + 'a');
    return "com.tavrin.zestoria." + id;
}
