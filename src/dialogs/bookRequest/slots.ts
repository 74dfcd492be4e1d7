/*
 * Describes the three picture fields of the book request, with their texts and an example picture
 * for each. `checkForm` walks through `slots` in this order, so the order here is also that of the
 * picture errors. The cover and the back are required, the word list is optional and therefore
 * never gets an error.
 */
import type { ImageSourcePropType } from 'react-native';
import type { SlotKey } from '../submissions';
import backExample from '../../../assets/images/book-end.webp';
import coverExample from '../../../assets/images/book-front.webp';
import wordlistExample from '../../../assets/images/words-list.webp';

export type Slot = {
  key: SlotKey;
  title: string;
  isRequired: boolean;
  description: string;
  exampleTitle: string;
  example: ImageSourcePropType;
};

/** The pictures of a missing book that learners can upload. */
export const slots: readonly Slot[] = [
  {
    key: 'cover',
    title: '上传封面',
    isRequired: true,
    description: '包括完整书名和出版社信息',
    exampleTitle: '封面示例',
    example: coverExample,
  },
  {
    key: 'back',
    title: '上传封底',
    isRequired: true,
    description: '包括完整 ISBN 码',
    exampleTitle: '封底示例',
    example: backExample,
  },
  {
    key: 'wordlist',
    title: '上传单词列表',
    isRequired: false,
    description: '包括完整的单词列表',
    exampleTitle: '单词列表示例',
    example: wordlistExample,
  },
];
