/*
 * Describes each way to practise once, as a list for the choice and as a lookup by id.
 */
import type { IconName } from '@/app/components/Icon';
import type { ModeChoice } from '../practice';

type ModeOption = { icon: IconName; title: string; description: string };

/** In the order in which they are shown. */
const options: Readonly<Record<ModeChoice, ModeOption>> = {
  both: { icon: 'school-outline', title: '拼写+默写', description: '先拼写再默写，默写错了重新拼写' },
  copy: { icon: 'pencil-outline', title: '仅拼写', description: '看着单词拼写，拼对才能下一个' },
  recall: { icon: 'target', title: '仅默写', description: '凭记忆拼写，每个单词只有一次机会' },
  walkman: { icon: 'headphones', title: '随身听', description: '多遍播放单词，沉浸式磨耳朵' },
};

/**
 * `Object.keys` returns these names in the order they are written, so moving an entry in `options`
 * moves its row on the card.
 */
export const PRACTICE_MODE_OPTIONS = (Object.keys(options) as ModeChoice[]).map((id) => ({ id, ...options[id] }));

export const modeOption = (id: ModeChoice): ModeOption => options[id];
