/** Delta debugging: leaves out ever smaller parts of the steps while the rest still fails. */
export async function shorten<Step>(
  steps: readonly Step[],
  fails: (fewer: readonly Step[]) => Promise<boolean>,
): Promise<readonly Step[]> {
  let shortest = steps;
  let size = Math.ceil(steps.length / 2);
  while (size) {
    const before = shortest;
    for (let from = 0; from < shortest.length;) {
      const fewer = [...shortest.slice(0, from), ...shortest.slice(from + size)];
      if (await fails(fewer)) shortest = fewer;
      else from += size;
    }
    if (size > 1) size = Math.ceil(size / 2);
    else if (shortest === before) size = 0;
  }
  return shortest;
}
