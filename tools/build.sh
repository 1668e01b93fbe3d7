# shellcheck shell=bash
# Shared by ./run, ./test and .ci/run: gets what the build needs and builds.

packages=(clang-19 lld-19 clang-format-19 cmake ninja-build ccache pkg-config git
    libboost-json1.81-dev libfmt-dev libglm-dev libre2-dev libidn2-dev libcurl4-openssl-dev libssl-dev
    libsdl2-dev libsdl2-ttf-dev libsdl2-image-dev libsdl2-mixer-dev libepoxy-dev libegl1 libgles2 libgl1-mesa-dri
    libbullet-dev librecast-dev libcpp-httplib-dev libgtest-dev libgmock-dev libbenchmark-dev fonts-noto-cjk)

install_packages() {
    command -v dpkg-query > /dev/null || return 0  # another system: its user knows its packages
    local installed missing=() package
    installed=" $(dpkg-query -W -f '${Package}:${db:Status-Status} ' "${packages[@]}" 2> /dev/null)"
    for package in "${packages[@]}"; do
        [[ $installed == *" $package:installed "* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return
    echo "Installing ${missing[*]}"
    local admin=()
    [ "$(id -u)" -eq 0 ] || admin=(sudo)
    "${admin[@]}" apt-get -qq update
    "${admin[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -qq install -y --no-install-recommends "${missing[@]}" \
        > /dev/null
}

# build PRESET [TARGET...]
build() {
    local preset=$1
    shift
    cmake --preset "$preset" > /dev/null
    if [ -t 1 ]; then
        ninja -C "build/$preset" "$@"
    else
        ninja -C "build/$preset" --quiet "$@" | sed '/no work to do/d'
    fi
}
