export type AnswerTone = { border: string; ground: string; badge: string; ink: string };

/** What an answer looks like, for each place that colours it otherwise. */
export const answerTones = {
  /** Alike in both themes: the ground stays light, so the text on it does too. */
  knowledge: {
    picked: { border: '#7650FA', ground: '#F3E8FF', badge: '#7650FA', ink: '#7650FA' },
    right: { border: '#86EFAC', ground: '#F0FDF4', badge: '#22C55E', ink: '#15803D' },
    wrong: { border: '#FDBA74', ground: '#FFF7ED', badge: '#F97316', ink: '#C2410C' },
    /** Nothing that could be checked. */
    invalid: { border: '#FCA5A5', ground: '#FEF2F2', badge: '#DC2626', ink: '#DC2626' },
  },
} satisfies Record<string, Record<string, AnswerTone>>;
