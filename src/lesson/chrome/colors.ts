import { pair } from '@/app/theme/pairs';
import { themedColors } from '@/app/theme/themedColors';

export const useChromeColors = themedColors({
  sentenceProgress: pair('#F3F4F6', '#F3F4F633'),
  /** The current item in the list of the lesson's contents. */
  current: pair('#EDE9FE', 'rgba(255,255,255,0.16)'),
  pauseVeil: pair('rgba(0, 0, 0, 0.92)', 'rgba(2, 6, 23, 0.94)'),
  restartVeil: pair('rgba(15, 23, 42, 0.30)', 'rgba(2, 6, 23, 0.60)'),
  restart: { color: pair('#F1F5F9', 'rgba(255,255,255,0.08)'), textColor: pair('#475569', '#CBD5E1') },
});

export const KEEP_LEARNING = '#2563eb';
/** End of the colour gradient on the button that resumes a paused lesson. */
export const RESUME_END = '#22d3ee';
/** For `SentenceProgressBar`: a newly completed segment, and the flash of light across it. */
export const SHINING = { segment: '#8E72FF', streak: 'rgba(255,255,255,0.72)' };
