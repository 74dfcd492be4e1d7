/** How the content marks names inside the meaning of a word: 汤姆（外文人名）. Learners needn't type such words. */
export const NAME_TAGS = {
  hasBritishName: '外文人名',
  hasChineseName: '中文人名',
  hasBritishPlaceName: '外文地名',
  hasChinesePlaceName: '中文地名',
  hasChineseCulture: '中国文化',
} as const;

const TAG = new RegExp(`（(${Object.values(NAME_TAGS).join('|')})）`, 'g');

/** What a word means, as a learner reads it. */
export const withoutTags = (meaning: string): string => meaning.replace(TAG, '') || meaning;
