# Sourced by play, test, bench and run: installs what is missing, then offers build_preset.

cd "$(dirname "$(readlink -f "${BASH_SOURCE[0]}")")/.."

# As many steps or tests at once as there are cores, and 1.5 GB of free memory for each.
jobs=$(awk -v cores="$(nproc)" '/^MemAvailable/ { n = int($2 / 1.5e6); print n < 1 ? 1 : n < cores ? n : cores }' /proc/meminfo)
export CMAKE_BUILD_PARALLEL_LEVEL=${CMAKE_BUILD_PARALLEL_LEVEL:-$jobs}

packages=(
    cmake ninja-build ccache g++ libc6-dev mold pkg-config
    libbullet-dev librecast-dev libsdl2-dev libgles-dev libegl-dev libgl1-mesa-dri
    libfreetype-dev libharfbuzz-dev libfribidi-dev libunibreak-dev libstb-dev fonts-noto-core fonts-noto-cjk
    libopenal-dev libsndfile1-dev libcurl4-openssl-dev libssl-dev
    nlohmann-json3-dev libfmt-dev libgtest-dev libgmock-dev libbenchmark-dev
)

install_missing_packages()
{
    local status missing=()
    status=$(dpkg-query -W -f '${Package} ${db:Status-Status}\n' "${packages[@]}" 2>/dev/null || true)
    for package in "${packages[@]}"; do
        grep -qx "$package installed" <<<"$status" || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return

    echo "Installing: ${missing[*]}"
    local root=()
    [ "$(id -u)" -eq 0 ] || root=(sudo)
    "${root[@]}" apt-get update -qq
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# Of the lines about single steps, such as "[12/500] Building ...", passes on every fiftieth.
show_progress()
{
    awk '!/^\[[0-9]+\/[0-9]+\]/ || ++steps % 50 == 1 { print; fflush() }'
}

# A build stands on these. Neither ninja nor CMake notices when they change.
build_basis()
{
    echo "$PWD ${CI-}"
    cat CMakePresets.json
    g++ --version | head -1
    dpkg-query -W -f '${Package} ${source:Upstream-Version}\n' "${packages[@]}" | grep -e -dev
}

# build_preset PRESET [TARGET...]: shows each step on a terminal, elsewhere what goes wrong and that it goes on.
build_preset()
{
    local preset=$1
    shift
    install_missing_packages
    local basis recorded=.build/$preset/CMakeFiles/basis # --fresh removes it
    basis=$(build_basis)
    if [ "$basis" != "$(cat "$recorded" 2>/dev/null)" ]; then
        cmake --fresh --preset "$preset" >/dev/null
        echo "$basis" >"$recorded"
    fi
    if [ -t 1 ]; then
        cmake --build --preset "$preset" ${1:+--target "$@"}
    else
        cmake --build --preset "$preset" ${1:+--target "$@"} | show_progress
    fi
}
