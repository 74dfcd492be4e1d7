/*
 * Turns icon names into ready components for the sidebar, which take a size and a colour. All of
 * them come from `drawn`, and those with a fixed colour of their own use it until the caller
 * passes another.
 */
import type { ComponentType } from 'react';
import { Icon, type IconName } from '@/app/components/Icon';
import { MENU_SIGN } from './colors';

export type MenuIcon = ComponentType<{ size?: number; color?: string }>;

/**
 * Makes a new component at each call, so it's called here once per icon, when the module loads. A
 * call during a render would give React a different component each time and mount the icon anew.
 */
const drawn = (name: IconName, itsColor?: string): MenuIcon =>
  function DrawnIcon({ size = 24, color = itsColor }) {
    return <Icon name={name} size={size} color={color} />;
  };

/** The icon of an active entry is filled. */
export const sidebarIcons = {
  home: drawn('home-outline'),
  homeActive: drawn('home'),
  coursePacks: drawn('book-open-page-variant-outline'),
  coursePacksActive: drawn('book-open-page-variant'),
  coursePacksPurple: drawn('book-open-page-variant', MENU_SIGN),
  word: drawn('cards-outline'),
  wordActive: drawn('cards'),
  wordPurple: drawn('cards', MENU_SIGN),
  rank: drawn('trophy-outline'),
  rankActive: drawn('trophy'),
  wordLookup: drawn('text-box-search-outline'),
  wordLookupActive: drawn('text-box-search'),
  knowledgeBase: drawn('lightbulb-on-outline'),
  knowledgeBaseActive: drawn('lightbulb-on'),
  aiTalk: drawn('robot-outline'),
  aiTalkActive: drawn('robot'),
  recommendedBooks: drawn('star-shooting-outline'),
  recommendedBooksActive: drawn('star-shooting'),
  favoriteBook: drawn('bookmark-multiple-outline'),
  favoriteBookActive: drawn('bookmark-multiple'),
  settings: drawn('cog-outline'),
  settingsActive: drawn('cog'),
  profile: drawn('account-circle-outline'),
  profileActive: drawn('account-circle'),
} satisfies Record<string, MenuIcon>;
