/*
 * Checks the translation between links and routes in both directions, against the real route
 * table. Fixed examples cover decoding, path precedence and refused values; a round trip then
 * covers each page that has a path, so a new page with an address is tested without adding a row.
 */
import { expect, test } from 'vitest';
import { type Parameter, type RouteName, routeEntry, routeTable } from '@/app/routeTable';
import { getPathFromState, getStateFromPath, linkPrefixes, pathOf, routeOfLink } from './links';

// For handbook/practice two patterns fit. The fixed word in the earlier place wins, since its
// generality is 001 against 010 for the article's practice page. An empty mode and the unlisted
// autoBind are dropped.
test.each([
  ['home', { name: 'Home' }],
  ['/lesson/abc%20def?mode=', { name: 'Lesson', params: { courseId: 'abc def' } }],
  [
    'lesson/7?courseTitle=100%25%20right&mode=wordMode&coursePackId=9',
    { name: 'Lesson', params: { courseId: '7', courseTitle: '100% right', mode: 'wordMode', coursePackId: '9' } },
  ],
  [
    'lesson/7?courseTitle=Who?&coursePackId=9',
    { name: 'Lesson', params: { courseId: '7', courseTitle: 'Who?', coursePackId: '9' } },
  ],
  ['knowledgebase/123', { name: 'KnowledgeArticle', params: { articleId: '123' } }],
  ['knowledgebase/123/practice', { name: 'KnowledgePractice', params: { articleId: '123' } }],
  ['knowledgebase/handbook/british', { name: 'KnowledgeHandbook', params: { section: 'british' } }],
  ['knowledgebase/handbook/practice', { name: 'KnowledgeHandbook', params: { section: 'practice' } }],
  ['ai-talk', { name: 'AiTalk' }],
  ['ai-talk/s1', { name: 'AiTalkSession', params: { sessionId: 's1' } }],
  ['assistant?shortCode=123456&autoBind=1', { name: 'Assistant', params: { shortCode: '123456' } }],
])('the link %s leads to its page', (link, place) => {
  expect(routeOfLink(link)).toEqual(place);
});

// Only keys in the page's own row are looked up, so extra ones never reach the params. An optional
// value that fails to decode or is refused by fromLink is left out, and the rest of the link still
// counts.
test.each([
  ['sets what only the app may set', 'lesson/7?reviewData=x&autoPlayWalkman=true&__proto__=x'],
  ['names a value that the page does not have', 'lesson/7?mode=hackMode&source=elsewhere'],
  ['breaks off in a percent sign', 'lesson/7?courseTitle=100%&coursePackId=%E4%BD'],
])('a link that %s opens the page without it', (_what, link) => {
  expect(routeOfLink(link)).toEqual({ name: 'Lesson', params: { courseId: '7' } });
});

// The path is split before it is decoded, so the encoded slashes stay within one segment and the
// whole text is judged as a courseId. As courseId is needed, a refused or undecodable value
// rejects the link; the last two match no path at all.
test.each(['lesson/%E4%BD', 'lesson/..%2F..%2Fsecrets', 'lesson/%20', 'lesson', 'nowhere'])(
  'the link %s leads to the start',
  (link) => {
    expect(routeOfLink(link)).toBeNull();
    expect(getStateFromPath(link)).toEqual({ routes: [{ name: 'NotFound' }] });
  },
);

/**
 * Tried from the end, so a parameter that takes free text gets the sample with reserved
 * characters, which puts the encoding to the test. A needed parameter that accepts none of these
 * fails the round trip, while an optional one is skipped unnoticed.
 */
const SAMPLES = ['7', 'true', 'wordMode', 'WordLibrary', 'Lesson', 'word-library', 'lesson', 'both', '你好 100%/?&'];

/** An example of a value that the parameter accepts from a link. */
const sampleOf = ({ fromLink }: Parameter) => SAMPLES.toReversed().flatMap((text) => fromLink?.(text) ?? [])[0];

test('every page with an address comes back from it with its parameters', () => {
  const names = (Object.keys(routeTable) as RouteName[]).filter((name) => routeEntry(name).path !== undefined);
  for (const name of names) {
    const params = Object.fromEntries(
      Object.entries(routeEntry(name).params ?? {}).flatMap(([key, parameter]) => {
        const value = sampleOf(parameter);
        return value === undefined ? [] : [[key, value]];
      }),
    );
    // Without parameters the key is left out, because routeOfLink gives undefined there and an
    // empty object wouldn't equal it.
    const place = { name, ...(Object.keys(params).length && { params }) };
    expect(routeOfLink(pathOf(place))).toEqual(place);
    // For a dialog the state holds Home with an overlay parameter, and pathOf must turn that back
    // into the dialog's own address.
    expect(getPathFromState(getStateFromPath(pathOf(place)) ?? { routes: [] })).toBe(pathOf(place));
  }
});

test('links of development servers count in development alone', () => {
  expect(linkPrefixes('https://lexivo.example', false)).toEqual(['lexivo://', 'https://lexivo.example']);
  expect(linkPrefixes('', true)).toEqual(['lexivo://', 'http://localhost:8081', 'http://localhost:8083']);
});
