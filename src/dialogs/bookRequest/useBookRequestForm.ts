/*
 * Holds the state of the book request form and hands out the actions that change it. Edits go into
 * `form` and clear the errors that they may have settled, while new errors come from
 * `handleSubmit` alone, which checks the whole form and passes a trimmed copy to `onSubmit`.
 * Problems with picking a picture are shown as toasts and leave the form as it was.
 */
import { useState } from 'react';
import { showToast } from '@/app/components/notify';
import { type PickedImage, pickImageFromLibrary } from '@/app/images/imagePicker';
import { LARGEST_PICTURE_MB } from '@/app/values/pictureSize';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { digitsOf } from '@/app/values/values';
import type { AddBookFormResult, SlotKey } from '../submissions';
import { checkForm, emptyForm, trimmed, isTooLarge, type Marks } from './bookRequestRules';
import type { Slot } from './slots';

const PERMISSION = {
  permissionNoticeKey: '@permission_notice_media_library_dictionary',
  permissionPurpose:
    'Lexivo需要访问设备图片/相册（存储）权限，用于从你的相册中选择辞书封面、目录或样张图片，并随求辞书申请提交给工作人员处理。不会读取或上传未选择的其他图片。',
};

export type BookRequestForm = ReturnType<typeof useBookRequestForm>;

export function useBookRequestForm(onSubmit: (form: AddBookFormResult) => void, unsent?: AddBookFormResult | null) {
  // `unsent` counts on the first render only; a later change of it doesn't reach the form.
  const [form, setForm] = useState(unsent ?? emptyForm);
  const [marks, setMarks] = useState<Marks>({});
  const [message, setMessage] = useState('');

  const change = (changes: Partial<AddBookFormResult>) => setForm((now) => ({ ...now, ...changes }));

  function clearFieldErrors(...fields: (keyof Marks)[]): void {
    setMessage('');
    // A cleared field keeps its key with the value `undefined`. A count of the keys in `marks`
    // would still include it, so `handleSubmit` counts those of a fresh check.
    setMarks((now) => ({ ...now, ...Object.fromEntries(fields.map((field) => [field, undefined])) }));
  }

  function keepPicture(slot: SlotKey, picture: PickedImage): void {
    // Builds on the newest state, because the learner may have changed the form while the picker
    // was open.
    setForm((now) => ({ ...now, uploadedFiles: { ...now.uploadedFiles, [slot]: picture } }));
    clearFieldErrors(slot);
  }

  return {
    form,
    isBegun: JSON.stringify(form) !== JSON.stringify(emptyForm),
    marks,
    message,

    setResourceName(resourceName: string) {
      change({ resourceName });
      clearFieldErrors('resourceName');
    },
    setNetdiskUrl(netdiskUrl: string) {
      change({ netdiskUrl });
      clearFieldErrors('netdiskUrl');
    },
    setIsbnCode: (text: string) => change({ isbnCode: digitsOf(text) }),
    setExtraNeeds: (extraNeeds: string) => change({ extraNeeds }),
    setResourceType(resourceType: AddBookFormResult['resourceType']) {
      change({ resourceType });
      // The type decides which of these fields are required, so their old errors may no longer
      // apply. The word list is optional and has none to clear.
      clearFieldErrors('netdiskUrl', 'cover', 'back');
    },

    async pickPicture({ key, title }: Slot): Promise<void> {
      try {
        const picture = await pickImageFromLibrary({ fallbackPrefix: `dictionary_${key}`, ...PERMISSION });
        // Without a picture, an earlier one in this field stays.
        if (!picture) return;
        if (isTooLarge(picture)) showToast(`${title}不能超过 ${LARGEST_PICTURE_MB}MB`, 'error');
        else keepPicture(key, picture);
      } catch (error) {
        showToast(getUserFriendlyErrorMessage(error, '打开手机相册失败，请重试'), 'error');
      }
    },

    /** Submits only a complete form, and returns the errors of missing fields. */
    handleSubmit(): Marks {
      const missing = checkForm(form);
      setMarks(missing);
      setMessage(Object.values(missing).join('，'));
      if (!Object.keys(missing).length) onSubmit(trimmed(form));
      return missing;
    },
  };
}
