import { WORD_SCORES } from '@/speaking/colors';

export const RECORD_BUTTON = { idle: '#2563EB', recording: '#DC2626' };
export const SPOKEN_WORDS = { ...WORD_SCORES, missed: '#A1A4A9' };
