import { pair } from '@/app/theme/pairs';
import { answerColors, dangerColors } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';
import { useAppTheme } from '@/app/theme/themes';

/** For switches that are on, and for chosen or active items. */
export const ACCENT = '#3b82f6';
export const CHOSEN = '#2563eb';
export const ON_ACCENT = '#ffffff';
/** The button that resets all settings to their defaults. */
export const RESET = dangerColors.icon.light;
export const VEIL = 'rgba(0, 0, 0, 0.4)';
export const SAMPLES = { right: answerColors.marks.right.light, wrong: answerColors.marks.wrong.light };

const useColors = themedColors({
  // Opaque, or the lesson's texts behind the panel would be visible.
  panel: pair('#f8fafc', '#0f172a'),
  edge: pair('rgba(15, 23, 42, 0.1)', 'rgba(255, 255, 255, 0.1)'),
  card: pair('#ffffff', 'rgba(255, 255, 255, 0.04)'),
  line: pair('rgba(0, 0, 0, 0.05)', 'rgba(255, 255, 255, 0.05)'),
  ink: pair('#0f172a', '#f1f5f9'),
  quiet: pair('#5b6a80', '#94a3b8'),
  accent: pair('#2563eb', '#60a5fa'),
  off: pair('#cbd5e1', '#475569'),
  field: pair('#f1f5f9', 'rgba(255, 255, 255, 0.08)'),
  tint: pair('#eff6ff', 'rgba(59, 130, 246, 0.16)'),
});

export function usePanelColors() {
  const { dark: isDark } = useAppTheme();
  return { ...useColors(), isDark };
}
