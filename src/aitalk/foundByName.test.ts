/*
 * Checks that quick scenes and coach pictures are matched by name, first against the local
 * services and then against made-up ids.
 */
import { expect, test } from 'vitest';
import { aiTalkApi, type Scene } from './aiTalkApi';
import { getRoleAvatar } from './coachPictures';
import { getQuickScenes } from './panels/historyRules';

const EVERYDAY = ['自我介绍', '日常寒暄', '表达感谢', '邀请与回应', '请求帮助', '道歉与解释'];
const namesOf = (scenes: Scene[]) => scenes.map(({ name }) => name);

test('the local services have every quick scene, and coaches with a picture each', async () => {
  const { categories = [], roles = [] } = await aiTalkApi.getScenes();
  expect(namesOf(getQuickScenes(categories))).toEqual(EVERYDAY);
  // A set drops duplicates, so equal sizes mean that no two coaches share a picture.
  expect(new Set(roles.map(getRoleAvatar)).size).toBe(roles.length);
  expect(roles.map(getRoleAvatar)).not.toContain(null);
});

test('quick scenes and pictures go by name, whatever ids another service has', () => {
  const scene = (sceneId: number, name: string): Scene => ({ sceneId, name, description: '' });
  const first = { id: 'a', name: '', scenes: [scene(1, '看电影'), scene(909, '表达感谢')] };
  const second = { id: 'b', name: '', scenes: [scene(902, '日常寒暄'), scene(903, '表达感谢')] };
  // Everyday names come first in their fixed order, so 902 precedes 909. The second scene of the
  // same name, 903, stays among the rest.
  expect(getQuickScenes([first, second]).map(({ sceneId }) => sceneId)).toEqual([902, 909, 1, 903]);
  expect(getRoleAvatar({ name: 'Theo' })).not.toBeNull();
  // "toString" must not find a property that every object inherits.
  expect([{ name: 'theo' }, { name: 'toString' }, {}, null].map(getRoleAvatar)).toEqual([null, null, null, null]);
});
