# What ./play, ./test and bench/run share. They run in the project's folder.

# install_packages LIST...: installs those of Debian's packages in these files that are missing.
install_packages() {
    local missing
    missing=$(comm -13 <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort -u) <(sort -u "$@"))
    [ -z "$missing" ] && return
    echo "Installing" $missing
    local root=(env DEBIAN_FRONTEND=noninteractive) log
    [ "$(id -u)" = 0 ] || root=(sudo "${root[@]}")
    log=$(mktemp)
    if ! { "${root[@]}" apt-get -q update && "${root[@]}" apt-get -qy install --no-install-recommends $missing; } >"$log" 2>&1; then
        cat "$log" >&2
        rm "$log"
        return 1
    fi
    rm "$log"
}

# build PRESET [TARGET...]: shows progress on a terminal, else only what goes wrong.
build() {
    local preset=$1 quiet=--quiet
    shift
    export CCACHE_DEPEND=1 CCACHE_INODECACHE=1 CCACHE_SLOPPINESS=pch_defines,time_macros
    [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" >/dev/null
    [ -t 1 ] && quiet=
    ninja -C "build/$preset" $quiet "$@"
}
