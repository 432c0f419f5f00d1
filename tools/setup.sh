# Sourced by run, test and .ci/run: installs the Debian packages that are missing, then builds.

install_missing() {
    local missing=()
    local installed
    installed=$(dpkg-query -W -f '${Package} ${db:Status-Status}\n' 2>/dev/null | sed -n 's/ installed$//p')
    while read -r package; do
        grep -qxF -- "$package" <<<"$installed" || missing+=("$package")
    done <"$root/packages.txt"
    [ ${#missing[@]} -eq 0 ] && return
    echo "Installing: ${missing[*]}"
    local sudo=()
    [ "$(id -u)" -eq 0 ] || sudo=(sudo)
    "${sudo[@]}" apt-get update -qq
    "${sudo[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# build FOLDER TARGET [CMAKE-OPTION...]
build() {
    local folder=$1 target=$2
    shift 2
    if [ ! -f "$folder/build.ninja" ] || [ $# -gt 0 ]; then
        cmake -S "$root" -B "$folder" -G Ninja "$@" >"$folder.log" 2>&1 || { cat "$folder.log"; return 1; }
        rm -f "$folder.log"
    fi
    cmake --build "$folder" --target "$target"
}
