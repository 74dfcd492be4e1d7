/*
 * Turns the theme into one common look for the three kinds of learner books: a picture, an icon
 * and the colours of card and panel. Each kind has a function that spreads its own part of the
 * theme and then names the colours that part calls otherwise. Components ask through useBookLook
 * and need no branches for the kind. Adding a kind to BookKind makes the type checker demand its
 * look here.
 */
import type { ImageSourcePropType } from 'react-native';
import type { IconName } from '@/app/components/Icon';
import { type AppTheme, useAppTheme } from '@/app/theme/themes';
import favoriteBook from '../../../../assets/images/favorite-book.webp';
import mistakeBook from '../../../../assets/images/mistake-book.webp';
import reviewBook from '../../../../assets/images/review-book.webp';

export type BookKind = 'favorite' | 'review' | 'mistake';

type Colours<Name extends string> = Record<Name, string>;

/**
 * Each colour is required, so a theme part that lacks one fails the type check until it is mapped
 * by hand.
 */
type BookLook = {
  picture: ImageSourcePropType;
  icon: IconName;
  card: Colours<'title' | 'countBadgeBg' | 'countBadgeText' | 'label'>;
  panel: Colours<'overlay' | 'panelBg' | 'accent' | 'title' | 'subtitle' | 'danger' | 'onPrimary'> &
    Colours<'headerFrom' | 'headerTo' | 'headerBorder' | 'headerIconBg' | 'reviewFrom' | 'reviewTo'> &
    Colours<'itemBg' | 'courseLabel' | 'wordText' | 'meaningText'>;
};

/** Gives the colours of all learner books the same names, since the theme has different ones for each book. */
const looks: Record<BookKind, (theme: AppTheme) => BookLook> = {
  // This part of the theme has no item colours of its own in use, so they come from the general
  // colours. The danger colour is not set here and arrives with the spread of modal.
  favorite: ({ colors, custom: { favoriteLegacy } }) => {
    const { card, modal, btn } = favoriteLegacy;
    return {
      picture: favoriteBook,
      icon: 'heart',
      card: { ...card, label: card.bottomLabel },
      panel: {
        ...modal,
        accent: btn.activeIcon,
        title: modal.primary,
        subtitle: modal.secondary,
        headerIconBg: modal.iconBg,
        itemBg: colors.surfaceVariant,
        courseLabel: colors.onSurfaceVariant,
        wordText: colors.onSurface,
        meaningText: colors.onSurfaceVariant,
        reviewFrom: modal.startFrom,
        reviewTo: modal.startTo,
      },
    };
  },
  // The named colours stand after the spread so that they win: title becomes wordText even if
  // modal has a title. Only danger comes from the general colours.
  review: ({ colors, custom: { reviewLegacy } }) => {
    const { card, modal } = reviewLegacy;
    return {
      picture: reviewBook,
      icon: 'book-open-page-variant-outline',
      card: { ...card, label: card.subtitle },
      panel: {
        ...modal,
        accent: modal.primary,
        title: modal.wordText,
        subtitle: modal.meaningText,
        danger: colors.error,
      },
    };
  },
  // Takes all its colours from its own part of the theme, including danger, which is the colour of
  // the delete icon.
  mistake: ({ custom: { mistakeLegacy } }) => {
    const { card, modal } = mistakeLegacy;
    return {
      picture: mistakeBook,
      icon: 'alert-circle-outline',
      card: { ...card, label: card.subtitle },
      panel: {
        ...modal,
        accent: modal.warningMain,
        title: modal.wordText,
        subtitle: modal.meaningText,
        danger: modal.deleteIcon,
      },
    };
  },
};

/**
 * Calls useAppTheme, so the rules of hooks apply. It builds a new object at each call, so the
 * result is no stable dependency for an effect or memo.
 */
export const useBookLook = (kind: BookKind): BookLook => looks[kind](useAppTheme());
