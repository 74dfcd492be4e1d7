import type { IconName } from '@/app/components/Icon';
import { formatDate } from '@/app/values/formats';
import type { Scene, SceneCategory, TalkSession } from '../aiTalkApi';

/** By name, which is the same on every service; ids aren't. */
const QUICK_SCENES = ['自我介绍', '日常寒暄', '表达感谢', '邀请与回应', '请求帮助', '道歉与解释'];

/** Returns the everyday scenes, with other scenes in place of those that the service lacks. */
export function getQuickScenes(categories: SceneCategory[]): Scene[] {
  const scenes = categories.flatMap((category) => category.scenes ?? []);
  const named = QUICK_SCENES.flatMap((name) => scenes.find((scene) => scene.name === name) ?? []);
  const taken = new Set(named.map(({ sceneId }) => String(sceneId)));
  return [...named, ...scenes.filter(({ sceneId }) => !taken.has(String(sceneId)))].slice(0, QUICK_SCENES.length);
}

/** By words in the categories' names, which are in `services/conversation/scenes`. */
const CATEGORY_ICONS: readonly [RegExp, IconName][] = [
  [/自我|日常/, 'account-circle-outline'],
  [/学习|工作/, 'briefcase-outline'],
  [/社交|沟通/, 'account-group-outline'],
  [/办事|生活/, 'calendar-check-outline'],
  [/娱乐|兴趣/, 'gamepad-variant-outline'],
  [/旅行|世界/, 'earth'],
];

export const getCategoryIcon = (name: string): IconName =>
  CATEGORY_ICONS.find(([words]) => words.test(name))?.[1] ?? 'message-text-outline';

/** A conversation of today shows its time, an earlier one its date. */
export const formatUpdatedAt = (value: TalkSession['updatedAt'], now = new Date()): string =>
  formatDate(value, formatDate(value) === formatDate(now) ? 'HH:mm' : 'MM/DD');
