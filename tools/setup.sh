# Sourced by run and test: installs the Debian packages that are missing, then builds, one at a time in a folder.

folder=$(realpath -m "${BUILD_DIR:-$root/build}")
lock=$folder/.vaskor-build.lock

fail() {
    echo "$1" >&2
    exit 1
}

# The lock marks a folder as ours before it has a cache, and when a build was broken off.
may_build_here() {
    [ "$folder" != "$root" ] || return 1
    if [ -e "$folder/CMakeCache.txt" ]; then
        grep -qxF "CMAKE_PROJECT_NAME:STATIC=Vaskor" "$folder/CMakeCache.txt"
    else
        [ -e "$lock" ] || [ -z "$(ls -A "$folder")" ]
    fi
}

open_build_folder() {
    mkdir -p "$folder" 2>/dev/null && [ -w "$folder" ] ||
        fail "You may not write to $folder: set BUILD_DIR to a folder of your own."
    may_build_here || fail "$folder holds something else: set BUILD_DIR to a new folder."
    exec 9>>"$lock"
    flock -n 9 || { echo "Waiting for the other build in $folder" && flock 9; }
}

# What steers a build names its place, so in a folder that was copied or moved it is made anew. The users' settings
# stay in bin/, beside the programs.
start_anew_elsewhere() {
    local cache=$folder/CMakeCache.txt
    [ -f "$cache" ] || return 0
    grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$root" "$cache" &&
        grep -qxF "CMAKE_CACHEFILE_DIR:INTERNAL=$folder" "$cache" && return 0
    echo "The build folder comes from another place: building anew."
    rm -rf "$folder"/{CMakeCache.txt,CMakeFiles,build.ninja,.ninja_deps,.ninja_log,*_autogen}
}

install_missing() {
    local wanted missing sudo=()
    wanted=$(cat "$root/packages.txt")
    [ -n "${DISPLAY:-}" ] || [ -z "${WAYLAND_DISPLAY:-}" ] || wanted+=$'\nqtwayland5'
    mapfile -t missing < <(dpkg-query -W -f '${Package} ${db:Status-Status}\n' 2>/dev/null |
        sed -n 's/ installed$//p' | grep -vxF -f - <(echo "$wanted"))
    [ ${#missing[@]} -gt 0 ] || return 0
    if [ "$(id -u)" -ne 0 ]; then
        sudo -l apt-get &>/dev/null || fail "Please have these packages installed: ${missing[*]}"
        sudo=(sudo)
    fi
    echo "Installing ${missing[*]}"
    "${sudo[@]}" apt-get update -qq || echo "Some package sources cannot be read; trying the others."
    LC_ALL=C apt-get install --print-uris -y --no-install-recommends "${missing[@]}" | grep '^Need to get' || true
    "${sudo[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -qq --no-install-recommends -o DPkg::Lock::Timeout=600 "${missing[@]}" >/dev/null
}

# build TARGET [CMAKE-OPTION...]
build() {
    local target=$1 output
    shift
    open_build_folder
    install_missing
    start_anew_elsewhere
    if [ ! -f "$folder/build.ninja" ] || [ $# -gt 0 ]; then
        output=$(cmake -S "$root" -B "$folder" -G Ninja "$@" 2>&1) || fail "$output"
    fi
    cmake --build "$folder" --target "$target"
    exec 9>&- # the programs started next must not hold it
}
