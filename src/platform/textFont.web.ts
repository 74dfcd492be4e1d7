/**
 * Browsers draw each character with the first listed font that has it.
 */
export const TEXT_FONT =
  'Roboto, system-ui, "PingFang SC", "HarmonyOS Sans SC", "Microsoft YaHei", "Noto Sans SC", "Noto Sans CJK SC", sans-serif';
