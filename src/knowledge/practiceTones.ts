import { type AnswerTone, answerTones as allTones } from '@/app/theme/answerTones';
import { useAppTheme } from '@/app/theme/themes';

export const answerTones = allTones.knowledge;

/** Only a picked option stands on the page's own ground in the dark. */
export function useTone(tone: AnswerTone | undefined): AnswerTone | undefined {
  const { dark, colors } = useAppTheme();
  return dark && tone === answerTones.picked ? { ...tone, ground: colors.background } : tone;
}
