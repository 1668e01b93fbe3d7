# shellcheck shell=bash
# Shared by ./run, ./test, .ci/run and the tools: gets what the build needs and builds.

# `set -e` ends a script without a word, so this says where.
set -E
trap 'echo "$0 ends here, at line $LINENO of ${BASH_SOURCE[0]}: \"$BASH_COMMAND\" failed with status $?" >&2' ERR

packages=(clang-19 lld-19 libclang-rt-19-dev clang-format-19 cmake ninja-build ccache pkg-config git ca-certificates
    libboost-json1.81-dev libfmt-dev libglm-dev libidn2-dev libcurl4-openssl-dev libssl-dev
    libsdl2-dev libsdl2-ttf-dev libsdl2-image-dev libvorbis-dev libepoxy-dev libegl1 libgles2 libgl1-mesa-dri
    libbullet-dev librecast-dev libcpp-httplib-dev libgtest-dev libgmock-dev libbenchmark-dev fonts-noto-cjk tzdata)
# Only for making the pictures and sounds anew.
art_packages=(python3 librsvg2-bin webp vorbis-tools)

fail() {
    echo "$0: $*" >&2
    exit 1
}

# allow "OPTION..." WORD...: ends the script when it was called with anything else.
allow() {
    local known=$1 word
    for word in "${@:2}"; do
        [[ " $known " == *" $word "* ]] || fail "unknown option $word; it takes ${known:-none}"
    done
}

# Through a link this folder has another name, for which all would be built anew.
cd -P .

# install_packages [PACKAGE...]: those of the build, unless others are named.
install_packages() {
    command -v dpkg-query > /dev/null || return 0  # another system: its user knows its packages
    local installed missing=() package
    installed=" $(dpkg-query -W -f '${Package}:${db:Status-Status} ')"
    for package in "${@:-${packages[@]}}"; do
        [[ $installed == *" $package:installed "* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    echo "Installing ${missing[*]}"
    local admin=()
    if [ "$(id -u)" -ne 0 ]; then
        command -v sudo > /dev/null || fail "there is no sudo here; install these packages as root and try again"
        admin=(sudo)
    fi
    # One broken source among others doesn't matter, as long as the packages are found.
    "${admin[@]}" apt-get -qq update || true
    "${admin[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -qq install -y --no-install-recommends "${missing[@]}" \
        > /dev/null || fail "the packages can't be installed"
}

# unwritable FOLDER: what is in the way of this user, such as a folder that was made with sudo.
unwritable() {
    mkdir -p "$1" 2> /dev/null || { echo "$1" && return; }
    find "$1" \( -type d -o -name '.ninja_*' \) ! -writable -print -quit 2> /dev/null || true
}

# build PRESET [TARGET...]
build() {
    local preset=$1 said place made_for cache fresh=()
    shift
    # CMake fails over some signs in a path, and for the others Ninja would build all anew each time.
    [[ $PWD != *[]\[\;\#\"\\\'\&\?\*\<\>\|^\`]* ]] ||
        fail "the folder $PWD has to be renamed: its path may have none of ][;#\"\\'&?*<>|^\`"
    place=$(unwritable "build/$preset")
    [ -z "$place" ] ||
        fail "$PWD/$place can't be written. If it was made with sudo, this gives it to you:"$'\n'"sudo chown -R $(id -un) ${PWD@Q}"
    # CMake refuses to go on with the set-up of a folder that was moved or copied.
    if [ -f "build/$preset/CMakeCache.txt" ]; then
        made_for=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$preset/CMakeCache.txt")
        [ "$made_for" -ef . ] || { echo "This folder was moved, so its build begins anew." && fresh=(--fresh); }
    fi
    said=$(cmake "${fresh[@]}" --preset "$preset" 2>&1) || fail "the build can't be set up:"$'\n'"$said"
    # The compiler's cache only saves time, so the build goes on where it can't be written.
    if cache=$(ccache -k cache_dir 2> /dev/null) && [ -n "$(unwritable "$cache")" ]; then
        export CCACHE_DISABLE=1
    fi
    if [ -t 1 ]; then
        ninja -C "build/$preset" "$@"
    else
        # Without a terminal, one line of progress for every twenty steps.
        NINJA_STATUS='[%f/%t] ' ninja -C "build/$preset" "$@" |
            awk '/^ninja: (Entering|no work)/ { next } !/^\[[0-9]+\/[0-9]+\] / || ++steps % 20 == 0 { print; fflush() }'
    fi || fail "the $preset build failed"
}
