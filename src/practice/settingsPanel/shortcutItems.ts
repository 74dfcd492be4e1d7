/*
 * Turns tables of descriptions into the lists of shortcuts for lessons and for word cards, in the
 * order in which the keys are written.
 */
import { SHORTCUT_NAMES } from '@/app/keys/shortcutNames';
import type { ListedShortcut } from '@/app/settings/learnSettings';

export type ShortcutItem = { key: ListedShortcut; label: string; description?: string };

/**
 * Object.keys returns plain strings, hence the cast back to shortcut names.
 */
const itemsOf = (descriptions: Partial<Record<ListedShortcut, string>>): readonly ShortcutItem[] =>
  (Object.keys(descriptions) as ListedShortcut[]).map((key) => ({
    key,
    label: SHORTCUT_NAMES[key],
    description: descriptions[key],
  }));

/**
 * "satisfies" makes a missing shortcut a type error here; the list for words may be partial.
 */
export const LESSON_SHORTCUT_ITEMS = itemsOf({
  sound: '朗读当前题目的句子发音',
  answer: '在未回答时切换中文及填空提示',
  mastered: '将当前题目标记并做归档处理',
  pause: '随时让当前答题进程中场休息',
  favorite: '将疑难题目便捷收录至复习夹',
  previous: '撤回到刚刚做过的一道题',
  skip: '当前跳过并在稍后重做一次',
} satisfies Record<ListedShortcut, string>);

export const WORD_LEARN_SHORTCUT_ITEMS = itemsOf({
  sound: '朗读当前单词发音',
  mastered: '将当前单词标记为已掌握',
  favorite: '将当前单词加入收藏本',
});
