import { useAppTheme } from '@/app/theme/themes';
import { ACCENT } from './knowledgeLook';

type Tone = { border: string; ground: string; badge: string; ink: string };

/** What an answer looks like, alike in both themes: its ground stays light, so its text does too. */
export const answerTones = {
  picked: { border: ACCENT, ground: '#F3E8FF', badge: ACCENT, ink: ACCENT },
  right: { border: '#86EFAC', ground: '#F0FDF4', badge: '#22C55E', ink: '#15803D' },
  wrong: { border: '#FDBA74', ground: '#FFF7ED', badge: '#F97316', ink: '#C2410C' },
  invalid: { border: '#FCA5A5', ground: '#FEF2F2', badge: '#DC2626', ink: '#DC2626' },
} satisfies Record<string, Tone>;

export const INVALID_INK = answerTones.invalid.ink;

/** Only a picked option stands on the page's own ground in the dark. */
export function useTone(tone: Tone | undefined): Tone | undefined {
  const { dark, colors } = useAppTheme();
  return dark && tone === answerTones.picked ? { ...tone, ground: colors.background } : tone;
}
