/*
 * Keeps the rules of the book request form apart from its state: the blank form, the check for
 * missing fields, the clean-up before sending and the limit for a picture. `checkForm` and
 * `trimmed` clean the name and the link in the same way, so a link of mere spaces counts as
 * missing and is never sent as text.
 */
import { MAX_PICKED_IMAGE_SIZE, type PickedImage } from '@/app/images/imagePicker';
import { writtenText } from '@/app/values/writtenText';
import type { AddBookFormResult, SlotKey } from '../submissions';
import { slots } from './slots';

export const emptyForm: AddBookFormResult = {
  resourceName: '',
  resourceType: 'hasResource',
  netdiskUrl: '',
  isbnCode: '',
  extraNeeds: '',
  uploadedFiles: { cover: null, back: null, wordlist: null },
};

/** The error for each missing field, in the order of the form. */
export type Marks = Partial<Record<'resourceName' | 'netdiskUrl' | SlotKey, string>>;

export function checkForm({ resourceName, resourceType, netdiskUrl, uploadedFiles }: AddBookFormResult): Marks {
  const marks: Marks = {};
  if (!writtenText(resourceName)) marks.resourceName = '资源/教材名称不能为空';
  // Whoever has the resource needs a name and a link, so the pictures aren't checked here, not
  // even the required ones.
  if (resourceType === 'hasResource') {
    if (!netdiskUrl.trim()) marks.netdiskUrl = '网盘链接不能为空';
    return marks;
  }
  for (const { key, title, isRequired } of slots) {
    if (isRequired && !uploadedFiles[key]?.uri) marks[key] = `${title}不能为空`;
  }
  return marks;
}

export const trimmed = (form: AddBookFormResult): AddBookFormResult => ({
  ...form,
  resourceName: writtenText(form.resourceName),
  netdiskUrl: form.netdiskUrl.trim(),
  isbnCode: form.isbnCode.trim(),
  extraNeeds: writtenText(form.extraNeeds),
});

/**
 * A picture of exactly the limit still passes.
 */
export const isTooLarge = ({ size }: PickedImage): boolean => size > MAX_PICKED_IMAGE_SIZE;
