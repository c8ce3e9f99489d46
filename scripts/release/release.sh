# ./build release: a folder with game, server, runtime and content that runs by itself.
release_files="$root/scripts/release"

own_system() {
  case "$(uname -sm)" in
    "Linux x86_64") echo linux-x64 ;;
    "Darwin arm64") echo osx-arm64 ;;
    MINGW*x86_64 | MSYS*x86_64) echo win-x64 ;;
  esac
}

# publish_programs <system> <work folder> <target folder>. The work folder keeps other systems' files out of the normal build.
# Both are passed on relative to a project's folder: in the checkout's path a comma or an apostrophe would mean something to the build.
publish_programs() {
  local work="../..${2#"$root"}" target="../..${3#"$root"}"
  briefly dotnet publish "$root/src/Game" -c Release -r "$1" --self-contained -m:1 -v quiet \
    -p:ArtifactsPath="$work" -p:PublishDir="$target/bin/" -p:RunAnalyzers=false -p:DebugType=none >&2 ||
    fail "The build for $1 failed. The first one for each system fetches its runtime, so it needs the network."
}

# What updates are compared with, and what a server takes for what players have.
kept_release="$root/artifacts/release/content"

# The commit that has this checkout's code; nothing for code that was never committed.
code_commit() {
  git -C "$root" rev-parse --verify --quiet HEAD:./src >/dev/null 2>&1 && [ -z "$(git -C "$root" status --porcelain -- src)" ] || return 0
  git -C "$root" rev-parse --short HEAD
}

# copy_content <target folder>: without the builder's notes and the tools' samples.
copy_content() {
  mkdir "$1/content"
  cp -R "$root/artifacts/content/"* "$1/content"
  rm "$1/content/Resources/samples.bundle"
}

# package_field <package folder> <element of its description>
package_field() { sed -nE "s|.*<$2( [^>]*)?>([^<]*)</$2>.*|\2|p" "$1"/*.nuspec; }

# copy_package_licence <package folder> <licences folder>. A package that only names its licence gets the standard text.
copy_package_licence() {
  local name target licence
  name=$(package_field "$1" id)
  target="$2/$name"
  mkdir "$target"
  find "$1" -maxdepth 1 \( -iname 'license*' -o -iname 'third-party-notices*' \) -exec cp {} "$target" \;
  [ -z "$(find "$target" -iname 'license*')" ] || return 0
  licence="$release_files/licences/$(package_field "$1" license).txt"
  [ -f "$licence" ] || fail "The package $name brings no licence text. Add $licence."
  {
    echo "$name $(package_field "$1" version), by $(package_field "$1" authors)"
    package_field "$1" copyright
    echo
    cat "$licence"
  } >"$target/LICENSE.txt"
}

# copy_licences <list of package folders> <target folder>
copy_licences() {
  local package licences="$2/Licences"
  mkdir -p "$licences/Fonts"
  cp "$root"/content/fonts/*-LICENSE.txt "$licences/Fonts"
  cp "$release_files/licences/SDL-and-SQLite.txt" "$licences"
  while IFS=$'\r' read -r package; do copy_package_licence "$package" "$licences"; done <"$1"
}

big_endian() { printf "$(printf '%08x' "$1" | sed 's/../\\x&/g')"; }

# describe_mac_application <its folder "Contents">. An icon file is a header and the picture, here one of 256 pixels.
describe_mac_application() {
  local picture="$root/src/Game/Icon/icon.png" size version
  size=$(wc -c <"$picture")
  version=$(sed -nE 's|.*<Version>(.*)</Version>.*|\1|p' "$root/Directory.Build.props")
  sed "s/@VERSION@/$version/" "$release_files/Info.plist" >"$1/Info.plist"
  mkdir "$1/Resources"
  { printf icns; big_endian $((size + 16)); printf ic08; big_endian $((size + 8)); cat "$picture"; } >"$1/Resources/Vexmoor.icns"
}

# refuse_if_played <release folder>. The system names running programs by their real path, without links.
refuse_if_played() {
  [ ! -d "$1" ] || dotnet "$(tool ContentBuilder)" free "$(cd "$1" && pwd -P)" || exit 1
}

# assemble_release <system>. The folder gets its name only when it is complete.
assemble_release() {
  local work="$root/artifacts/release/.work/$1" finished="$root/artifacts/release/Vexmoor-$1"
  local folder="$work/Vexmoor" programs="$work/Vexmoor" commit
  [ "$1" != osx-arm64 ] || programs="$folder/Vexmoor.app/Contents/MacOS"
  refuse_if_played "$finished"
  rm -rf "$folder"
  publish_programs "$1" "$work" "$programs"
  copy_content "$programs"
  copy_licences "$work/packages.txt" "$folder"
  cp "$release_files/ReadMe.txt" "$folder"
  [ "$1" != osx-arm64 ] || describe_mac_application "$folder/Vexmoor.app/Contents"
  refuse_if_played "$finished" # Somebody may have started it meanwhile.
  rm -rf "$finished"
  mv "$folder" "$finished"
  commit=$(code_commit)
  dotnet "$(tool ContentBuilder)" keep "$root/artifacts/content" "$kept_release" "$commit" || exit 1
  echo "$finished ($(du -sm "$finished" | cut -f1) MB)"
  [ -n "$commit" ] || echo "Its code isn't committed. Once src/ changes, its players can get new content only with another release."
}

build_release() {
  local system=${1:-$(own_system)}
  [[ $# -le 1 && $system =~ ^(linux-x64|win-x64|osx-arm64)$ ]] || fail "Name one system: ./build release linux-x64, win-x64 or osx-arm64."
  need_system
  locked build_projects tools/ContentBuilder
  locked build_content
  locked assemble_release "$system"
}

# build_update <number> [server's folder]
build_update() {
  [[ $# = 1 || $# = 2 ]] || fail "Number the update: ./build update 2.0"
  need_system
  locked build_projects tools/ContentBuilder
  locked build_content
  dotnet "$(tool ContentBuilder)" update "$root/artifacts/content" "$kept_release" "$@"
}
