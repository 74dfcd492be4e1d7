import { MAX_PICKED_IMAGE_SIZE } from '@/app/images/imagePicker';
import { describe, expect, it } from 'vitest';
import type { AddBookFormResult } from '../submissions';
import { digitsOf } from '@/app/values/values';
import { checkForm, emptyForm, isTooLarge } from './bookRequestRules';

const picture = { uri: 'blob:1', name: 'a.png', type: 'image/png', size: 1 };

describe('a request for a book is kept back', () => {
  const collect = { resourceType: 'needCollect', resourceName: 'A' } as const;
  it.each<[string, Partial<AddBookFormResult>, string[]]>([
    ['without anything in it', {}, ['资源/教材名称不能为空', '网盘链接不能为空']],
    ['with a name of blanks', { resourceName: ' ', netdiskUrl: 'pan' }, ['资源/教材名称不能为空']],
    ['with a link of blanks', { resourceName: 'A', netdiskUrl: '\n' }, ['网盘链接不能为空']],
    ['without pictures, when there is no link', collect, ['上传封面不能为空', '上传封底不能为空']],
    [
      'without the back cover',
      { ...collect, uploadedFiles: { cover: picture, back: null, wordlist: picture } },
      ['上传封底不能为空'],
    ],
  ])('%s', (_case, changes, messages) => {
    expect(Object.values(checkForm({ ...emptyForm, ...changes }))).toEqual(messages);
  });

  it('and sent with what its type asks for, whatever the other type lacks', () => {
    expect(checkForm({ ...emptyForm, resourceName: 'A', netdiskUrl: 'pan' })).toEqual({});
    expect(
      checkForm({ ...emptyForm, ...collect, uploadedFiles: { cover: picture, back: picture, wordlist: null } }),
    ).toEqual({});
  });
});

it('an ISBN is its digits, however it was copied', () => {
  expect(digitsOf('ISBN 978-7 x ７')).toBe('97877');
});

it('a picture may be so large, and not a byte more', () => {
  const ofSize = (size: number) => isTooLarge({ ...picture, size });
  expect([0, MAX_PICKED_IMAGE_SIZE, MAX_PICKED_IMAGE_SIZE + 1].map(ofSize)).toEqual([false, false, true]);
});
