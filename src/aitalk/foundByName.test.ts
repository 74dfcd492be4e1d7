import { expect, test } from 'vitest';
import { aiTalkApi, type Scene } from './aiTalkApi';
import { getRoleAvatar } from './coachPictures';
import { getQuickScenes } from './panels/historyRules';

const EVERYDAY = ['自我介绍', '日常寒暄', '表达感谢', '邀请与回应', '请求帮助', '道歉与解释'];
const namesOf = (scenes: Scene[]) => scenes.map(({ name }) => name);

test('the local services have every quick scene, and coaches with a picture each', async () => {
  const { categories = [], roles = [] } = await aiTalkApi.getScenes();
  expect(namesOf(getQuickScenes(categories))).toEqual(EVERYDAY);
  expect(new Set(roles.map(getRoleAvatar)).size).toBe(roles.length);
  expect(roles.map(getRoleAvatar)).not.toContain(null);
});

test('quick scenes and pictures go by name, whatever ids another service has', () => {
  const scene = (sceneId: string, name: string): Scene => ({ sceneId, name });
  const first = { id: 'a', name: '', scenes: [scene('1', '看电影'), scene('x9', '表达感谢')] };
  const second = { id: 'b', name: '', scenes: [scene('x2', '日常寒暄'), scene('x3', '表达感谢')] };
  expect(getQuickScenes([first, second]).map(({ sceneId }) => sceneId)).toEqual(['x2', 'x9', '1', 'x3']);
  expect(getRoleAvatar({ name: 'Theo' })).not.toBeNull();
  expect([{ name: 'theo' }, { name: 'toString' }, {}, null].map(getRoleAvatar)).toEqual([null, null, null, null]);
});
