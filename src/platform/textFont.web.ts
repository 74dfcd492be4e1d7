// A browser needs to be told what to take where the first family is missing, or has no such letter.
export const TEXT_FONT =
  'Roboto, system-ui, "PingFang SC", "HarmonyOS Sans SC", "Microsoft YaHei", "Noto Sans SC", "Noto Sans CJK SC", sans-serif';
