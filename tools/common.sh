# What ./run, ./test and ./bench share: installing what is missing, and building.
# Sourced, never run.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
# For what fills much memory, as compilers do: glibc asks for it in large pages, and a build costs a quarter less.
large_pages=GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.mmap_threshold=33554432

# install_missing [LIST...]
# Installs the Debian packages of tools/packages.txt, and of further lists, that this machine lacks.
install_missing() {
  local wanted missing=()
  mapfile -t wanted < <(sed 's/#.*//; /^[[:space:]]*$/d' "$root/tools/packages.txt" "$@")
  for package in "${wanted[@]}"; do
    dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
  done
  [ ${#missing[@]} -eq 0 ] && return
  echo "Installing: ${missing[*]}"
  local as_root=()
  [ "$(id -u)" -eq 0 ] || as_root=(sudo)
  "${as_root[@]}" apt-get update -qq
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
    apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# build FOLDER BUILD_TYPE TARGET...
build() {
  local folder="$root/$1" type=$2
  shift 2
  [ -f "$folder/build.ninja" ] ||
    cmake -S "$root" -B "$folder" -G Ninja -DCMAKE_BUILD_TYPE="$type" ${CMAKE_OPTIONS:-}
  env "$large_pages" cmake --build "$folder" --target "$@"
}
