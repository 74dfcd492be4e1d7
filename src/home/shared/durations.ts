// The heatmap's total is written with hours, a pack's study time only with minutes and seconds.

const atLeastZero = (value: unknown): number => Math.max(0, Number(value) || 0);

/** From minutes: "59分钟", "1小时", "2小时15分钟". */
export function formatMinutesLabel(minutes: unknown): string {
  const total = atLeastZero(minutes);
  const hours = Math.floor(total / 60);
  const rest = total % 60;
  if (!hours) return `${total}分钟`;
  return rest ? `${hours}小时${rest}分钟` : `${hours}小时`;
}

/** From seconds, never with hours: "45秒", "135分钟". */
export function formatStudyDuration(seconds: unknown = 0): string {
  const total = Math.round(atLeastZero(seconds));
  return total < 60 ? `${total}秒` : `${Math.floor(total / 60)}分钟`;
}
