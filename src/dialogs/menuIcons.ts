/*
 * Lists the names of the menu icons by route, as plain data without any drawing. An entry has an
 * icon for its normal and its selected state, and two entries have a further one for the header
 * bar.
 */
import type { IconName } from '@/app/components/Icon';
import type { RouteName } from '@/app/routeTable';

/** `active` is for a selected menu entry, `pill` for a button in a phone's header bar. */
type Signs = { icon: IconName; active: IconName; pill?: IconName };

/**
 * The type check refuses a key that isn't a route, but lets routes be left out. `as const` keeps
 * the exact icon names and shows which entries have a `pill`.
 */
export const menuIcons = {
  Home: { icon: 'home-outline', active: 'home' },
  CoursePacks: { icon: 'book-open-page-variant-outline', active: 'book-open-page-variant' },
  WordLibrary: { icon: 'cards-outline', active: 'cards' },
  Rankings: { icon: 'trophy-outline', active: 'trophy' },
  WordLookup: { icon: 'text-box-search-outline', active: 'text-box-search', pill: 'magnify' },
  KnowledgeBase: { icon: 'lightbulb-on-outline', active: 'lightbulb-on', pill: 'book-search-outline' },
  AiTalk: { icon: 'robot-outline', active: 'robot' },
  RecommendedBooks: { icon: 'star-shooting-outline', active: 'star-shooting' },
  Books: { icon: 'bookmark-multiple-outline', active: 'bookmark-multiple' },
  Settings: { icon: 'cog-outline', active: 'cog' },
  Profile: { icon: 'account-circle-outline', active: 'account-circle' },
  Contact: { icon: 'face-agent', active: 'face-agent' },
} as const satisfies Partial<Record<RouteName, Signs>>;
