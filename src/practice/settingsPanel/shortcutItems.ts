import type { ShortcutAction } from '@/app/settings/learnSettings';

export type ShortcutItem = { key: ShortcutAction; label: string; description?: string };

export const LESSON_SHORTCUT_ITEMS: readonly ShortcutItem[] = [
  { key: 'sound', label: '播放发音', description: '朗读当前题目的句子发音' },
  { key: 'answer', label: '显示/隐藏答案预览', description: '在未回答时切换中文及填空提示' },
  { key: 'mastered', label: '标记为已掌握', description: '将当前题目标记并做归档处理' },
  { key: 'pause', label: '暂停/继续学习', description: '随时让当前答题进程中场休息' },
  { key: 'favorite', label: '加入收藏本', description: '将疑难题目便捷收录至收藏本' },
  { key: 'previous', label: '返回上一题', description: '撤回到刚刚做过的一道题' },
  { key: 'skip', label: '进入下一题', description: '跳过当前题目，稍后重做一次' },
];

export const WORD_LEARN_SHORTCUT_ITEMS: readonly ShortcutItem[] = [
  { key: 'sound', label: '播放发音', description: '朗读当前单词发音' },
  { key: 'mastered', label: '标记为已掌握', description: '将当前单词标记为已掌握' },
  { key: 'favorite', label: '加入收藏本', description: '将当前单词加入收藏本' },
];
