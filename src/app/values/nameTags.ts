/** These tags mark a name in a word's meaning, such as 汤姆（外文人名）: learners can skip names. */
export const NAME_TAGS = {
  hasBritishName: '外文人名',
  hasChineseName: '中文人名',
  hasBritishPlaceName: '外文地名',
  hasChinesePlaceName: '中文地名',
  hasChineseCulture: '中国文化',
} as const;

const TAG = new RegExp(`（(${Object.values(NAME_TAGS).join('|')})）`, 'g');

/** For example, "汤姆（外文人名）" becomes "汤姆". */
export const withoutTags = (meaning: string): string => meaning.replace(TAG, '') || meaning;
