/** How dark a day is in the heatmap, 0 to 3, beside its busiest day. */
export function toHeatLevel(minutes: number, maxMinutes: number): 0 | 1 | 2 | 3 {
  if (!(minutes > 0 && maxMinutes > 0)) return 0;
  const share = minutes / maxMinutes;
  if (share >= 0.75) return 3;
  return share >= 0.45 ? 2 : 1;
}
