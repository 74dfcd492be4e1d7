import { pair } from '@/app/theme/pairs';
import { answerColors, dangerColors, roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

export const ACCENT = '#7650FA';

export const STATISTICS = { articles: '#7C3AED', examples: '#2563EB', exercises: '#15803D', paths: '#A34A08' };
export const GOAL_SIGN = { sign: '#15803D', ground: '#DCFCE7' };
export const COMMON_MISTAKE = '#F54900';

export const useAnswerTones = themedColors({
  picked: {
    border: pair('#7650FA', '#8B5CF6'),
    ground: pair('#F3E8FF', '#2B2650'),
    badge: pair('#7650FA', roles.main.dark),
    ink: pair('#6D3DF2', '#C4B5FD'),
  },
  ...answerColors.exercises,
  /** For an empty answer, or Chinese text where English is needed. */
  invalid: { border: dangerColors.border, ground: dangerColors.ground, ink: dangerColors.text },
});

/** Films have a light background, even in the dark theme. */
export const FILM = { ground: '#F4F0FF', ink: '#5B3CC4', button: 'rgba(49, 32, 107, 0.86)' };

export const CHOSEN_LETTERS = { ground: '#7257DB', phonetic: '#F6F2FF' };

/** One colour for each group of sounds, such as nasals. */
export const PRONUNCIATION_TONES = {
  rose: { ground: '#FFF2F6', border: '#F4A8C2', label: '#B44D75' },
  pink: { ground: '#FFF6F8', border: '#F7BAD0', label: '#B9587E' },
  mint: { ground: '#F2FCF7', border: '#A9DFC5', label: '#338462' },
  sky: { ground: '#F1F9FF', border: '#9BD0F7', label: '#337CAB' },
  blue: { ground: '#F1F7FF', border: '#A9D4F8', label: '#356E9D' },
  violet: { ground: '#F8F4FF', border: '#C7A9EF', label: '#7650B8' },
  peach: { ground: '#FFF7F1', border: '#F5C1A7', label: '#B56A48' },
  graphite: { ground: '#F7F7F8', border: '#B8B8BF', label: '#595961' },
};

export const useKnowledgeColors = themedColors({
  border: roles.line,
  /** In the dark theme, text in the colour `ACCENT` would be unreadable. */
  accentInk: pair('#6D48F0', '#BBA8FF'),
  tint: pair('#F4F0FF', '#221D3F'),
  quiet: roles.field,
  activeSection: pair(roles.mainText.light, '#C4B5FD'),
  handbookStage: pair(['#F1ECFF', '#FFFFFF'], ['#1D1936', '#111827']),
});
