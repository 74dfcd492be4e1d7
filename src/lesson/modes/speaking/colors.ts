/*
 * Holds the colours of the record button and of scored words.
 */
import { answerColors } from '@/app/theme/roles';

export const RECORD_BUTTON = { idle: '#2563EB', recording: '#DC2626' };
export const SPOKEN_WORDS = { ...answerColors.spokenWords, missed: '#A1A4A9' };
