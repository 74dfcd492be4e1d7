// How study time is written on the start page and on a pack's page.

const atLeastZero = (value: unknown): number => Math.max(0, Number(value) || 0);

/** The heatmap's total, from minutes: "59分钟", "1小时", "2小时15分钟". */
export function formatMinutesLabel(minutes: unknown): string {
  const total = atLeastZero(minutes);
  const hours = Math.floor(total / 60);
  const rest = total % 60;
  if (!hours) return `${total}分钟`;
  return rest ? `${hours}小时${rest}分钟` : `${hours}小时`;
}

/** Study time in a pack, from seconds: "45秒" or "135分钟", never with hours. */
export function formatStudyDuration(seconds: unknown = 0): string {
  const total = Math.round(atLeastZero(seconds));
  return total < 60 ? `${total}秒` : `${Math.floor(total / 60)}分钟`;
}

/** Today's study time, from seconds: "12:34" or "90:00", never with hours. */
export const formatStudyClock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;

export const minutesOrHours = (minutes: number): { value: number; unit: string } =>
  minutes < 60 ? { value: minutes, unit: '分钟' } : { value: Math.floor(minutes / 60), unit: '小时' };
