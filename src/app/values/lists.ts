/** Every order is equally likely. */
export function shuffleArray<Entry>(list: readonly Entry[], random: () => number): Entry[] {
  const shuffled = [...list];
  for (let last = shuffled.length - 1; last > 0; last -= 1) {
    // Without the + 1, `last` could never be drawn, so no entry could keep its place.
    const other = Math.floor(random() * (last + 1));
    [shuffled[last], shuffled[other]] = [shuffled[other]!, shuffled[last]!];
  }
  return shuffled;
}

/**
 * 5 entries in 2 columns give 3 rows, the last with one entry.
 */
export const splitIntoRows = <Entry>(list: readonly Entry[], columns: number): Entry[][] =>
  Array.from({ length: Math.ceil(list.length / columns) }, (_, row) => list.slice(row * columns, (row + 1) * columns));
