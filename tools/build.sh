# For ./play, ./test and ./bench: installs what a fresh machine lacks, and builds. Speaks only when there is something to wait for.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export CCACHE_NOHASHDIR=1 CCACHE_BASEDIR=$root

# Runs a command without a word. When it fails, the end of what it said is shown.
quietly() {
  local log
  log=$(mktemp)
  "$@" >"$log" 2>&1 && rm "$log" && return
  tail -n 100 "$log" >&2
  echo "failed: $* (all of it: $log)" >&2
  exit 1
}

installMissing() {
  local missing sudo=
  if ! command -v apt-get >/dev/null; then
    echo "This machine has no apt. If the build fails, install what the Debian packages in $root/packages hold." >&2
    return
  fi
  missing=$(comm -23 <(sort "$root/packages") <(xargs dpkg-query -Wf '${db:Status-Status} ${Package}\n' <"$root/packages" 2>/dev/null |
    sed -n 's/^installed //p' | sort -u))
  [ -n "$missing" ] || return 0
  if [ "$(id -u)" != 0 ]; then
    sudo=sudo
    command -v sudo >/dev/null || { echo "Please install as root: apt-get install" $missing >&2; exit 1; }
  fi
  echo "Installing" $missing
  $sudo apt-get update >/dev/null 2>&1 || true  # what is known already may do
  quietly $sudo env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing
}

# build FOLDER TARGET [OPTION OF CMAKE]...
build() {
  local folder=$root/build/$1 target=$2
  installMissing
  if [ ! -e "$folder/build.ninja" ]; then
    echo "Building. The first time takes a few minutes."
    quietly cmake -S "$root" -B "$folder" -G Ninja "${@:3}"
  fi
  quietly ninja -C "$folder" "$target"
}
