#!/usr/bin/env bash
# Takes the photographs of the maps anew that the postcards show. Needs ImageMagick.
set -euo pipefail
cd "$(dirname "$0")/.."

pictures=$(mktemp -d)
trap 'rm -r "$pictures"' EXIT
dotnet run --project tests/Stage -- tests/Stage/Looks/Postcards.txt --pictures "$pictures"
for picture in "$pictures"/Postcards-*.png; do
    name=$(basename "$picture" .png)
    convert "$picture" -resize 448x252 -unsharp 0x0.6+0.5 -strip -quality 92 "content/pictures/photos/${name#Postcards-}.jpg"
done
