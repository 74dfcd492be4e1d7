import type { IconName } from '@/app/components/Icon';
import {
  type Header,
  type RouteEntry,
  type RouteName,
  type RouteNameAt,
  routeEntry,
  routesAt,
  routeTable,
} from '@/app/routeTable';
import type { OverlayName } from '@/dialogs/overlays';
import type { ActiveRoute } from '../currentRoute';

// Decides what the layout shows around a page, from the route table and the window's width.

/** A page that is shown inside the layout, with the menu around it. */
export type MainPage = RouteNameAt<'main'>;

export const COLLAPSED_SIDEBAR_WIDTH = 64;

const isKnown = (name: string): name is RouteName => Object.hasOwn(routeTable, name);

/** An unknown route gets a row with only its name. */
const rowOf = (name: string): RouteEntry => (isKnown(name) ? routeEntry(name) : { place: 'main', title: name });

export const titleOf = (name: string): string => rowOf(name).title;

/** The page whose menu entry is highlighted. */
export const highlightedRoute = (name: string): string => rowOf(name).under ?? name;

const inGroup = (group: RouteEntry['group']) => (name: string) => rowOf(name).group === group;
export const isLearning = inGroup('learning');
export const isProfile = inGroup('profile');
const shelf = routesAt('main').filter(inGroup('shelf'));
export const shelfTabs = shelf.filter((name) => name !== 'Books');
export const isShelfTab = (name: string): name is (typeof shelfTabs)[number] => (shelfTabs as string[]).includes(name);

export type HeaderView = { title: string; back?: { to: MainPage; label: string; withBackKey: boolean } };

/** The header bar of a page, or null for a page without one. */
export function headerFor({ name, params }: ActiveRoute, isMobile: boolean, lastShelfTab: MainPage): HeaderView | null {
  const { title: pageTitle, header: anyHeader, narrowHeader = anyHeader } = rowOf(name);
  const header: Header | undefined = isMobile ? narrowHeader : anyHeader;
  if (header === null) return null;
  const { title = pageTitle, backTo, withBackKey = false } = header ?? {};
  if (!backTo) return { title };
  const to = backTarget(backTo, params, lastShelfTab);
  return { title, back: { to, label: `返回${titleOf(to)}`, withBackKey } };
}

function backTarget(backTo: string, params: ActiveRoute['params'], lastShelfTab: MainPage): MainPage {
  if (backTo === 'lastShelfTab') return lastShelfTab;
  if (backTo !== 'library') return backTo as MainPage;
  const { sourceScreen } = (params ?? {}) as { sourceScreen?: unknown };
  return sourceScreen === 'WordLibrary' ? 'WordLibrary' : 'CoursePacks';
}

type Action = { label: string; icon: IconName; leadsTo: { page: MainPage } | { overlay: OverlayName } };

export const headerActions = {
  'word-lookup': { label: titleOf('WordLookup'), icon: 'magnify', leadsTo: { page: 'WordLookup' } },
  'ai-talk': { label: titleOf('AiTalk'), icon: 'robot-outline', leadsTo: { page: 'AiTalk' } },
  'knowledge-base': {
    label: titleOf('KnowledgeBase'),
    icon: 'book-search-outline',
    leadsTo: { page: 'KnowledgeBase' },
  },
  'add-book': { label: '求辞书', icon: 'book-plus-outline', leadsTo: { overlay: 'AddBook' } },
  help: { label: titleOf('Contact'), icon: 'face-agent', leadsTo: { overlay: 'Contact' } },
  feedback: { label: '意见反馈', icon: 'message-text-outline', leadsTo: { overlay: 'Feedback' } },
  settings: { label: titleOf('Settings'), icon: 'cog-outline', leadsTo: { overlay: 'Settings' } },
} satisfies Record<string, Action>;

export type HeaderAction = keyof typeof headerActions;

/** `pills` have a label and are beside the title; `buttons` are at the right end. */
export function actionsFor(name: string, isMobile: boolean): { pills: HeaderAction[]; buttons: HeaderAction[] } {
  if (!isMobile) return { pills: [], buttons: ['help', 'feedback'] };
  const isLibrary = name === 'CoursePacks' || name === 'WordLibrary';
  const shelfPills: HeaderAction[] = isShelfTab(name) ? ['ai-talk', 'knowledge-base'] : [];
  return { pills: isLibrary ? ['word-lookup', 'add-book'] : shelfPills, buttons: ['settings'] };
}
