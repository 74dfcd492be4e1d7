/**
 * Maps status words to colour tones, with `danger` for words the table lacks.
 */
export type Tone = 'green' | 'amber' | 'blue' | 'violet' | 'gray' | 'danger';

const STATUS_TONES: Readonly<Record<string, Tone>> = {
  可提现: 'green',
  已结算: 'gray',
  已提现: 'gray',
  结算中: 'amber',
  提现中: 'amber',
};

export const statusTone = (status: string): Tone => STATUS_TONES[status] ?? 'danger';
