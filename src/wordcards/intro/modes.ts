import type { IconName } from '@/app/components/Icon';
import type { ModeChoice } from '../practice';

type ModeOption = { id: ModeChoice; icon: IconName; title: string; description: string };

export const PRACTICE_MODE_OPTIONS: readonly ModeOption[] = [
  { id: 'both', icon: 'school-outline', title: '拼写+默写', description: '先拼写再默写，默写错了重新拼写' },
  { id: 'copy', icon: 'pencil-outline', title: '仅拼写', description: '看着单词拼写，拼对才能下一个' },
  { id: 'recall', icon: 'target', title: '仅默写', description: '凭记忆拼写，每个单词只有一次机会' },
  { id: 'walkman', icon: 'headphones', title: '随身听', description: '多遍播放单词，沉浸式磨耳朵' },
];

export const modeOption = (id: ModeChoice): ModeOption => PRACTICE_MODE_OPTIONS.find((option) => option.id === id)!;
