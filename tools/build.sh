# For ./play, ./test and ./bench: installs what a fresh machine lacks, and builds. Speaks only when there is something to wait for
# or to mend.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1 CCACHE_BASEDIR=$root CCACHE_SLOPPINESS=pch_defines,time_macros  # the last for the headers read once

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

# Reads what ninja says. Shows how far it is, and the first errors of each step that failed. What several steps have to say, as about
# a header, is shown once. Warnings are for those who run the tests.
watchBuild() {
  local line speaks= said= told= clear=
  [ -t 1 ] && clear='\r\e[K'
  while IFS= read -r line; do
    case $line in
      '['*/*'] '*)
        tellErrors
        speaks=
        if [ "$clear" ]; then
          printf "${clear}Building: %s" "${line%%]*}]"
        elif [[ $line == '[1/'???*']'* ]]; then
          echo "Building. This takes a while."  # a hundred steps or more
        fi
        continue ;;
      FAILED:*)
        tellErrors
        speaks=1
        read -r _  # its command
        continue ;;
      'ninja: build stopped'*) speaks= ;;
      'ninja: error'* | 'CMake Error'*) speaks=1 ;;
      *': warning: '*) [ "$1" = test ] && speaks=1 ;;
    esac
    [ -z "$speaks" ] || said+=${line//..\/..\//}$'\n'  # paths as seen from here, not from the build's folder
  done
  tellErrors
  printf "$clear"
}

tellErrors() {
  local first
  first=$(grep -m 1 'rror: ' <<<"$said" || grep -m 1 'warning: ' <<<"$said" || true)
  if [ "$said" ] && [[ -z $first || $told != *"$first"* ]]; then
    printf "$clear"
    head -n 30 <<<"${said%$'\n'}" >&2
  fi
  told+=$first
  said=
}

# build FOLDER TARGET [OPTION OF CMAKE]...
build() {
  local folder=$root/build/$1 target=$2
  installMissing
  [ -e "$folder/build.ninja" ] || quietly cmake --log-level=WARNING -S "$root" -B "$folder" -G Ninja "${@:3}"
  cmake --build "$folder" --target "$target" -- -k 5 2>&1 | watchBuild "$1"  # mistakes in several files are told in one run
  PATH=/usr/bin:$PATH  # what runs now takes the system's python3: one that a version manager looks for starts a third of a second later
}
