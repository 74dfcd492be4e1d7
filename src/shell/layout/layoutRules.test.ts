/*
 * Checks the layout rules against the real route table: the header a page gets at each width,
 * where its back button leads, which menu entry is lit and which actions the bar offers. It also
 * covers how route names are read and how the page in front is found. Nothing is mocked, so a
 * changed row in the route table can fail these tests while the rules stay the same.
 */
import { expect, test } from 'vitest';
import type { RouteName } from '@/app/routeTable';
import { currentRoute, normalizeRouteName } from '../currentRoute';
import { actionsFor, headerFor, highlightedRoute, titleOf } from './layoutRules';

/** Summarises a header bar: its title, and where its back button leads. */
const headerText = (name: string, isMobile: boolean, params?: object) => {
  // MistakeBook is passed as the last shelf tab, so KnowledgeBase leading back to it on a phone
  // shows that the target came from this argument.
  const header = headerFor({ name, params }, isMobile, 'MistakeBook');
  const title = header?.title === titleOf(name) ? 'own' : 'another';
  return header && [title, ...(header.back ? [header.back.to] : [])].join(' < ');
};

// Profile has no bar on a phone because its narrowHeader is null: the default in headerFor
// replaces only undefined, so null isn't overridden by the wide header.
test.each<[RouteName, string | null, string | null]>([
  ['Home', null, null],
  ['RecommendedBooks', 'own', 'own'],
  ['CoursePacks', 'own', 'another'],
  ['WordLookup', 'own', 'own < CoursePacks'],
  ['KnowledgeBase', 'own', 'own < MistakeBook'],
  ['KnowledgeArticle', 'own < KnowledgeBase', 'own < KnowledgeBase'],
  ['KnowledgePractice', 'another < KnowledgeBase', 'another < KnowledgeBase'],
  ['FavoriteBook', 'another', 'another'],
  ['Profile', 'own', null],
  ['DeviceManagement', 'own', 'own < Profile'],
  ['CoursePacksDetail', 'own < CoursePacks', 'own < CoursePacks'],
  ['WordLibraryDetail', 'own < WordLibrary', 'own < WordLibrary'],
  ['Lesson', null, null],
])('%s has a header bar with the title %s, and %s on a phone', (name, wide, narrow) => {
  expect([headerText(name, false), headerText(name, true)]).toEqual([wide, narrow]);
});

test('a pack leads back to the library that it was opened from, while the textbooks stay lit', () => {
  const route = { name: 'CourseDetail', params: { sourceScreen: 'WordLibrary' } };
  // The params decide the back target, so Review, given as the last shelf tab, must not win.
  // highlightedRoute gets only the name and can't depend on the params.
  expect(headerFor(route, false, 'Review')?.back).toMatchObject({ to: 'WordLibrary' });
  expect(highlightedRoute('CourseDetail')).toBe('CoursePacks');
});

// A wide window gets its buttons before the name is looked at. On a phone the library check comes
// before the shelf pills, and Rankings, being neither, has no pills.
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
