/** Fills in a path's parameters: "course/:packId" becomes "/course/lexivo_book133". */
export const addressOf = (path: string) => {
  const known = path
    .replace(':section', 'phonics')
    .replace(':packId', 'lexivo_book133')
    .replace(':articleId', 'a-or-an')
    .replace('lesson/:courseId', 'lesson/Text_airport')
    .replace('learn/:courseId', 'learn/unit_cet-verbs6');
  return `/${known.replace(/:\w+/g, '1')}`;
};
