import { expect, test } from 'vitest';
import type { RouteName } from '@/app/routeTable';
import { currentRoute, normalizeRouteName } from '../currentRoute';
import { actionsFor, headerFor, highlightedRoute } from './layoutRules';

/** "title", or "title < page" for a bar with a way back. */
const headerText = (name: string, isMobile: boolean, params?: object) => {
  const header = headerFor({ name, params }, isMobile, 'MistakeBook');
  return header && [header.title, ...(header.back ? [header.back.to] : [])].join(' < ');
};

test.each<[RouteName, string | null, string | null]>([
  ['Home', null, null],
  ['RecommendedBooks', '为您推荐', '为您推荐'],
  ['CoursePacks', '书库', '学习资源'],
  ['WordLibrary', '单词库', '学习资源'],
  ['WordLookup', '查单词', '查单词 < CoursePacks'],
  ['KnowledgeBase', '知识库', '知识库 < MistakeBook'],
  ['KnowledgeArticle', '知识详情 < KnowledgeBase', '知识详情 < KnowledgeBase'],
  ['KnowledgePractice', '练习题 < KnowledgeBase', '练习题 < KnowledgeBase'],
  ['KnowledgeHandbook', '基础手册 < KnowledgeBase', '基础手册 < KnowledgeBase'],
  ['AiTalk', 'AI对话', 'AI对话 < MistakeBook'],
  ['Books', '我的藏书', '我的藏书'],
  ['FavoriteBook', '我的藏书', '我的藏书'],
  ['Rankings', '排行榜', '排行榜'],
  ['Profile', '个人信息', null],
  ['DeviceManagement', '设备管理', '设备管理 < Profile'],
  ['Changelog', '更新日志', '更新日志 < Profile'],
  ['AnchorReward', '推广奖励', '推广奖励'],
  ['CoursePacksDetail', '课程详情 < CoursePacks', '课程详情 < CoursePacks'],
  ['WordLibraryDetail', '课程详情 < WordLibrary', '课程详情 < WordLibrary'],
  ['Lesson', null, null],
  ['Result', null, null],
])('%s has the header bar %s, and %s on a phone', (name, wide, narrow) => {
  expect([headerText(name, false), headerText(name, true)]).toEqual([wide, narrow]);
});

test('a pack leads back to the library that it was opened from, while the textbooks stay lit', () => {
  const route = { name: 'CourseDetail', params: { sourceScreen: 'WordLibrary' } };
  expect(headerFor(route, false, 'Review')?.back).toMatchObject({ to: 'WordLibrary', label: '返回单词库' });
  expect(highlightedRoute('CourseDetail')).toBe('CoursePacks');
});

test.each([
  ['CoursePacks', false, [], ['help', 'feedback']],
  ['WordLibrary', true, ['word-lookup', 'add-book'], ['settings']],
  ['Mastered', true, ['ai-talk', 'knowledge-base'], ['settings']],
  ['Rankings', true, [], ['settings']],
])('on %s (phone: %s) the bar offers %j and %j', (name, isMobile, pills, buttons) => {
  expect(actionsFor(name, isMobile)).toEqual({ pills, buttons });
});

test('the page in front is known before any is drawn', () => {
  const main = { name: 'Main', params: { screen: 'ai-talk' } };
  expect(currentRoute({ name: 'Lesson', params: { courseId: '1' } }, main).name).toBe('Lesson');
  expect(currentRoute(main, main).name).toBe('AiTalk');
  expect(currentRoute(undefined, { name: 'Main' }).name).toBe('Home');
});

test.each([
  [' Knowledge-Base ', 'KnowledgeBase'],
  ['rank', 'Rankings'],
  ['COURSEPACKSDETAIL', 'CoursePacksDetail'],
  ['Elsewhere', 'Elsewhere'],
  ['', undefined],
  [7, undefined],
])('callers may name a route %j', (given, name) => {
  expect(normalizeRouteName(given)).toBe(name);
});
