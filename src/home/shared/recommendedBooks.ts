// Ids of the books recommended to each kind of learner (学习身份), in the order in which they are shown.

export const IDENTITY_RECOMMENDED_BOOK_IDS = {
  k12: [
    '7f39f8317fbdb1988ef4c628',
    'quendal_book35',
    'lexivo_book102',
    'lexivo_book114',
    'lexivo_book107',
    'lexivo_book133',
  ],
  college: [
    'lexivo_book841',
    'lexivo_book1197',
    'lexivo_book1193',
    'lexivo_book1173',
    'lexivo_book754',
    'lexivo_book18',
  ],
  abroad: ['lexivo_book1012', 'lexivo_book1', 'lexivo_book8', 'lexivo_book21', 'lexivo_book1180', 'lexivo_book3'],
  career: ['lexivo_book30', 'lexivo_book66', 'lexivo_book36', 'lexivo_book99', 'lexivo_book38', 'lexivo_book53'],
};

/**
 * Needs the same identities as the table above, because `getRecommendedIds` chooses one of the two
 * by resource type and then looks up the identity. Identities may share a book, as `s_707` shows.
 * An id that the catalogue lacks is left out without an error, so a typing mistake here shows only
 * as a missing book.
 */
export const IDENTITY_RECOMMENDED_WORD_BOOK_IDS = {
  k12: [
    's_394',
    'quendal_book376',
    'quendal_book596',
    'quendal_book346',
    '64b6453f55218db608bf2c67',
    '62fda9fc95fd48238fbf532b',
  ],
  college: ['quendal_book669', 's_556', 's_2', 'quendal_book59', 'quendal_book407', 's_518'],
  abroad: ['s_707', 's_82', 's_570', 's_74', 's_77', 's_569'],
  career: ['quendal_book135', 'quendal_book191', 'quendal_book236', 's_357', 's_707', 'quendal_book128'],
};
