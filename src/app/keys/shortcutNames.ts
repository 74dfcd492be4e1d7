import type { ShortcutAction } from '@/app/settings/learnSettings';

export const SHORTCUT_NAMES: Readonly<Record<ShortcutAction, string>> = {
  sound: '播放发音',
  answer: '显示/隐藏答案预览',
  mastered: '标记为已掌握',
  pause: '暂停/继续学习',
  favorite: '加入收藏本',
  previous: '返回上一题',
  skip: '进入下一题',
  sideAnswer: '在侧边显示答案',
};
