# Shared by ./build, ./dev, ./play and ./test: finds the tools, installs what is missing, builds.
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd -P)
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

fail() { echo "$*" >&2; exit 1; }

# Ctrl+C ends the script even where the interrupted command reports an ordinary failure, which would be tried again.
trap 'exit 130' INT

retry() {
  local attempt
  for attempt in 1 2 3; do
    "$@" && return
    sleep $((attempt * 3))
  done
  return 1
}

# Runs an apt-get command once nobody else holds its lock; on a new machine the system itself often does.
after_others() {
  local output told=
  until output=$("$@" 2>&1); do
    if [[ ! $output =~ (Could not get lock[^$'\n']*|[^$'\n']*locked by another process[^$'\n']*) ]]; then
      echo "$output" >&2
      return 1
    fi
    [ -n "$told" ] || echo "Waiting for another installation to end. ${BASH_REMATCH[1]}" >&2
    told=1
    sleep 3
  done
}

install_packages() {
  local as_root=()
  command -v apt-get >/dev/null || fail "Please install your system's equivalents of these Debian packages: $*"
  if [ "$(id -u)" != 0 ]; then
    sudo -n true 2>/dev/null || fail "Some system packages are missing. Run: sudo apt-get install $*"
    as_root=(sudo)
  fi
  echo "Installing $*" >&2
  retry after_others "${as_root[@]}" env LC_ALL=C apt-get update -qq || true
  retry after_others "${as_root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "$@" ||
    fail "Installing failed. Run: sudo apt-get install $*"
}

need_system() {
  command -v dotnet >/dev/null || fail "The .NET 10 SDK is missing. Install it, for example: sudo apt-get install dotnet-sdk-10.0"
  [ "$(uname)" = Linux ] || return 0
  local libraries missing=()
  libraries=$(PATH=$PATH:/sbin ldconfig -p)
  [[ $libraries == *libGL.so.1* && $libraries == *libEGL.so.1* ]] || missing+=(libgl1 libegl1 libegl-mesa0 libgl1-mesa-dri)
  [[ $libraries == *libfontconfig.so.1* ]] || missing+=(libfontconfig1)
  [ ${#missing[@]} = 0 ] || install_packages "${missing[@]}"
}

need_virtual_display() {
  [ "$(uname)" = Linux ] || return 0
  command -v xvfb-run >/dev/null && command -v xauth >/dev/null ||
    install_packages xvfb xauth libxext6 libxcursor1 libxi6 libxrandr2 libxfixes3
}

# Runs a command that opens a window; a machine without a display gets a virtual one.
with_display() {
  if [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; then exec "$@"; fi
  need_virtual_display
  echo "No display found: running on a virtual one. Ctrl+C ends it." >&2
  exec xvfb-run -a -s "-screen 0 1920x1080x24" "$@"
}

tool() { echo "$root/artifacts/bin/$1/release/Vexmoor.$1.dll"; }

# True when the stamp file is newer than every file and folder named after it.
is_fresh() {
  local stamp=$1
  shift
  [ -f "$stamp" ] && [ -z "$(cd "$root" && find "$@" -newer "$stamp" -print -quit)" ]
}

# Runs a command while no other one builds in this checkout. The lock is not handed on: the compiler's server outlives the build.
locked() {
  { mkdir -p "$root/artifacts" && touch "$root/artifacts/.lock"; } 2>/dev/null ||
    fail "Vexmoor is built in $root/artifacts, where you can't write. Change that, or copy the checkout to a folder of your own."
  if command -v flock >/dev/null; then
    { flock 9; "$@" 9>&-; } 9>"$root/artifacts/.lock"
  else
    "$@"
  fi
}

# For programs that end before the runtime's profiling pays: it costs them a third more.
briefly() { DOTNET_TieredPGO=0 "$@"; }

# compile <solution> [options]. One build process: starting more costs more than they save, as the compiler uses all cores.
compile() {
  local restored="$root/artifacts/obj/.restored"
  if ! is_fresh "$restored" "$root"/*/*/*.csproj "$root"/Directory.*.* tests/Directory.Build.props; then
    # One project first: without a network it fails within seconds, where all of them repeat the error for minutes.
    briefly dotnet restore "$root/src/Protocol" -v quiet >&2 && retry briefly dotnet restore "$root/Vexmoor.slnx" -m:1 -v quiet >&2 ||
      fail "The packages could not be fetched. Check the network."
    touch "$restored"
  fi
  briefly dotnet build "$@" -c Release --no-restore -m:1 -v quiet 2>&1 | awk '/: (error|warning) / && !seen[$0]++' >&2 ||
    fail "The build failed."
}

# Says once that the wait is for a build.
say_building() {
  [ -n "${said_building:-}" ] || echo "Building Vexmoor. The first time this can take several minutes." >&2
  said_building=1
}

# build_projects <project folders>: compiles them and what they refer to, without analyzers, unless no source changed since.
build_projects() {
  local stamps="$root/artifacts/obj/.built" folder stale=() projects=""
  for folder in "$@"; do
    local sources=(src tools "$root"/Directory.*.*)
    [[ $folder != tests/* ]] || sources+=("$folder" tests/Directory.Build.props)
    [ -d "$root/artifacts/bin/${folder#*/}" ] && is_fresh "$stamps/${folder#*/}" "${sources[@]}" && continue
    stale+=("${folder#*/}")
    projects+="<Project Path=\"../$folder/${folder#*/}.csproj\" />"
  done
  [ ${#stale[@]} != 0 ] || return 0
  say_building
  mkdir -p "$stamps" && touch "$stamps/.started"
  echo "<Solution>$projects</Solution>" >"$root/artifacts/Stale.slnx"
  compile "$root/artifacts/Stale.slnx" -p:RunAnalyzers=false -p:ShouldUnsetParentConfigurationAndPlatform=false
  (cd "$stamps" && touch -r .started "${stale[@]}")
}

# Every project, with analyzers.
build_all_code() {
  local stamps="$root/artifacts/obj/.built" folder
  say_building
  mkdir -p "$stamps" && touch "$stamps/.started"
  compile "$root/Vexmoor.slnx"
  for folder in "$root"/{src,tools,tests}/*/; do
    touch -r "$stamps/.started" "$stamps/$(basename "$folder")"
  done
}

build_content() {
  local stamp="$root/artifacts/content/.built"
  is_fresh "$stamp" content artifacts/bin/ContentBuilder && return
  say_building
  mkdir -p "$root/artifacts/content" && rm -f "$stamp" && touch "$stamp.new"
  dotnet "$(tool ContentBuilder)" "$root/content" "$root/artifacts/content" >&2 || exit 1
  mv "$stamp.new" "$stamp"
}

# build_code <project folders>. With VEXMOOR_NO_BUILD set, what was built last is used as it is.
build_code() {
  [ -z "${VEXMOOR_NO_BUILD:-}" ] || return 0
  need_system
  locked build_projects "$@"
}

# build_with_content <project folder>
build_with_content() {
  build_code tools/ContentBuilder "$1"
  [ -n "${VEXMOOR_NO_BUILD:-}" ] || locked build_content
}
