# Shared by ./build, ./dev, ./play and ./test: finds the tools, installs what is missing, builds.
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

fail() { echo "$*" >&2; exit 1; }

retry() {
  local attempt
  for attempt in 1 2 3; do
    "$@" && return
    sleep $((attempt * 3))
  done
  return 1
}

install_packages() {
  local as_root=()
  command -v apt-get >/dev/null || fail "Please install your system's equivalents of these Debian packages: $*"
  if [ "$(id -u)" != 0 ]; then
    sudo -n true 2>/dev/null || fail "Some system packages are missing. Run: sudo apt-get install $*"
    as_root=(sudo)
  fi
  echo "Installing $*" >&2
  retry "${as_root[@]}" apt-get update -qq >&2
  retry "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "$@" >/dev/null ||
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

# Runs a command that opens a window; a machine without a display gets a virtual one.
with_display() {
  if [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; then exec "$@"; fi
  command -v xvfb-run >/dev/null && command -v xauth >/dev/null ||
    install_packages xvfb xauth libxext6 libxcursor1 libxi6 libxrandr2 libxfixes3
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

# compile <solution or project>. One build process: starting more costs more than they save, as the compiler uses all cores.
compile() {
  local restored="$root/artifacts/obj/.restored"
  if ! is_fresh "$restored" "$root"/*/*/*.csproj "$root"/Directory.*.* tests/Directory.Build.props; then
    retry dotnet restore "$root/Vexmoor.slnx" -m:1 -v quiet >&2 || fail "The packages could not be fetched. Check the network."
    touch "$restored"
  fi
  dotnet build "$1" -c Release --no-restore -m:1 -v quiet 2>&1 | awk '/: (error|warning) / && !seen[$0]++' >&2 || fail "The build failed."
}

# build_code <solution or filter> <folders it is made from>
build_code() {
  local solution=$1 stamp="$root/artifacts/$1.built"
  shift
  [ -f "$(tool Workbench)" ] && is_fresh "$stamp" "$@" "$solution" "$root"/Directory.*.* .editorconfig && return
  mkdir -p "$root/artifacts" && touch "$stamp.new"
  compile "$root/$solution"
  mv "$stamp.new" "$stamp"
}

content_stamp="$root/artifacts/content/.built"

build_content() {
  mkdir -p "$root/artifacts/content" && rm -f "$content_stamp" && touch "$content_stamp.new"
  dotnet "$(tool ContentBuilder)" "$root/content" "$root/artifacts/content" >&2 || exit 1
  mv "$content_stamp.new" "$content_stamp"
}
build_all_code() {
  build_code Vexmoor.slnx src tools tests
  cp -p "$root/artifacts/Vexmoor.slnx.built" "$root/artifacts/Tools.slnf.built"
}
build_game() {
  need_system
  build_code Tools.slnf src tools
  is_fresh "$content_stamp" content artifacts/bin/ContentBuilder || build_content
}
