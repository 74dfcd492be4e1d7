import type { ListedShortcut } from '@/app/settings/learnSettings';

export type ShortcutItem = { key: ListedShortcut; label: string; description?: string };

const lessonShortcuts: Record<ListedShortcut, Omit<ShortcutItem, 'key'>> = {
  sound: { label: '播放发音', description: '朗读当前题目的句子发音' },
  answer: { label: '显示/隐藏答案预览', description: '在未回答时切换中文及填空提示' },
  mastered: { label: '标记为已掌握', description: '将当前题目标记并做归档处理' },
  pause: { label: '暂停/继续学习', description: '随时让当前答题进程中场休息' },
  favorite: { label: '加入收藏本', description: '将疑难题目便捷收录至收藏本' },
  previous: { label: '返回上一题', description: '撤回到刚刚做过的一道题' },
  skip: { label: '进入下一题', description: '跳过当前题目，稍后重做一次' },
};

export const LESSON_SHORTCUT_ITEMS: readonly ShortcutItem[] = (Object.keys(lessonShortcuts) as ListedShortcut[]).map(
  (key) => ({ key, ...lessonShortcuts[key] }),
);

export const WORD_LEARN_SHORTCUT_ITEMS: readonly ShortcutItem[] = [
  { key: 'sound', label: '播放发音', description: '朗读当前单词发音' },
  { key: 'mastered', label: '标记为已掌握', description: '将当前单词标记为已掌握' },
  { key: 'favorite', label: '加入收藏本', description: '将当前单词加入收藏本' },
];
