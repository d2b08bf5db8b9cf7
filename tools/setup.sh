# Sourced by ./play and ./test: installs what is missing and builds. Quiet when there is nothing to do.

packages=(clang-19 lld-19 cmake ninja-build ccache pkg-config
    libsdl2-dev libsdl2-ttf-dev libsdl2-image-dev libsdl2-mixer-dev libsqlite3-dev libyaml-cpp-dev
    nlohmann-json3-dev libcpp-httplib-dev libssl-dev zlib1g-dev ca-certificates librecast-dev
    fonts-quicksand fonts-noto-color-emoji)

fail() {
    echo "$*" >&2
    exit 1
}

# install PACKAGE...: only those that are missing, as root, through sudo or through su.
install() {
    local missing=() package as
    for package in "$@"; do
        [ "$(dpkg-query -W -f='${db:Status-Abbrev}' "$package" 2>/dev/null)" = "ii " ] || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    local line="apt-get update && apt-get install -y --no-install-recommends ${missing[*]}"
    if [ "$(id -u)" = 0 ]; then
        as=(bash -c)
    elif command -v sudo >/dev/null; then
        as=(sudo bash -c)
    elif command -v su >/dev/null && [ -t 0 ]; then
        as=(su -c)
    else
        fail "Zestoria needs some Debian packages. Please run this line as root, then start again: $line"
    fi
    echo "Installing: ${missing[*]}"
    : >build/install.log
    # Only apt speaks into the log: whoever is asked for a password must see it. Another apt, say the one that looks
    # for updates after a start, gets five minutes to finish; apt's own option to wait does not cover all of its locks.
    "${as[@]}" "export DEBIAN_FRONTEND=noninteractive LC_ALL=C
        for try in $(echo {1..30}); do
            { $line; } >build/install.log 2>&1 && exit
            grep -q '^E: Could not get lock' build/install.log || exit 1
            sleep 10
        done
        exit 1" ||
        fail "The packages could not be installed (build/install.log tells why). You can run this line as root: $line"
}

# build FOLDER CMAKE-OPTION...
build() {
    local folder=$1 source
    shift
    source=$(pwd -P)
    # Where the game was moved to another place, the old build is of no use.
    grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$source" "$folder/CMakeCache.txt" || rm -rf "$folder"
    export CCACHE_DEPEND=1 CCACHE_SLOPPINESS=pch_defines,time_macros
    if [ ! -f "$folder/build.ninja" ]; then
        cmake -S "$source" -B "$folder" -G Ninja -DCMAKE_CXX_COMPILER=clang++-19 -DCMAKE_CXX_COMPILER_LAUNCHER=ccache \
            "$@" >"$folder.log" 2>&1 || fail "The build could not be set up: $folder.log tells why."
    fi
    ln -sf "$folder/compile_commands.json" compile_commands.json
}
