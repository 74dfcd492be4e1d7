/*
 * Keeps the profile form's state and saves it. What is shown is the stored text overlaid with the
 * learner's edits. Saving checks the trimmed-down copy of the form, uploads a picture if one was
 * picked, merges the texts with those in the cloud, sends them, and puts the accepted part into
 * the store. The outcome then decides whether the form closes or stays open with errors. The edits
 * live apart from the stored user, so reopening the form can drop them.
 */
import { useState } from 'react';
import { hideToast, showToast } from '@/app/components/notify';
import { MAX_PICKED_IMAGE_SIZE, type PickedImage, pickImageFromLibrary } from '@/app/images/imagePicker';
import { LARGEST_PICTURE_MB } from '@/app/values/pictureSize';
import { cosUploadFile } from '@/app/requests/cloudFunctions';
import { getUserFriendlyErrorMessage, readableWords } from '@/app/requests/errorWording';
import { submit } from '@/app/requests/submissions';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { firstNonEmpty, normalizePhoneNumber } from '@/app/values/values';
import { PROFILE_TEXT_LIMITS, writtenText } from '@/app/values/writtenText';
import { mergeFields } from '@/data/collections/merge';
import { mapCloudUserToLocalUser, type User } from '@/data/learner/learner';
import { userApi } from '@/data/user/accountApi';
import { useUserStore } from '@/data/user/useUserStore';
import {
  checkProfile,
  currentTexts,
  type FieldErrors,
  limitProfileTextByLength,
  NO_ERRORS,
  type ProfileTexts,
  readModeration,
} from './profileRules';

const PICTURE_PURPOSE =
  'Lexivo需要访问设备图片/相册（存储）权限，用于从你的相册中选择头像图片，并将你确认选择的头像用于个人资料展示和头像审核。不会读取或上传未选择的其他图片。';

/** Uploads a new profile picture for the moderation to check, and returns its key. */
async function uploadAvatar(picture: PickedImage, { id, phone }: User): Promise<string> {
  const timestamp = Date.now();
  const digits = normalizePhoneNumber(phone); // only digits, since the number becomes part of an address
  const key = `web/user/avatar/temp_${digits}_${timestamp}.jpg`;
  // A user without an id gets one built from the phone's digits, so the upload has an owner either
  // way.
  const userId = id || `user-${digits}`;
  await cosUploadFile({ userId, key, body: picture, contentType: picture.type, timestamp });
  return key;
}

async function saveProfile(edited: ProfileTexts, picture: PickedImage | null, user: User) {
  // The upload has to finish first, because the profile update refers to the picture by its key.
  // Without a new picture the key is undefined.
  const avatarTempKey = picture ? await uploadAvatar(picture, user) : undefined;
  const id = firstNonEmpty(user.id, user.phone);
  // Both texts are always sent: another device may have changed the one that the learner has left as it was.
  const inCloud = mapCloudUserToLocalUser(await userApi.getUserInfo(id)) ?? user;
  // A three-way merge: base is what this device last knew, mine is the form, theirs is the cloud.
  // If base and mine have the same signature but theirs differs, theirs is kept, so an untouched
  // text doesn't overwrite a newer one.
  const copies = { base: currentTexts(user), mine: edited, theirs: currentTexts(inCloud) };
  const texts = mergeFields(copies) as ProfileTexts;
  const reply = await userApi.updateProfile(id, { ...texts, avatarTempKey });
  const moderation = readModeration(reply, texts);
  const { user: present, updateUser } = useUserStore.getState();
  // Another learner could have signed in before the reply came.
  if (present?.userId === user.userId) updateUser(moderation.accepted);
  return { ...moderation, message: readableWords(reply.message) || '保存成功！' };
}

/** The form for changing the learner's name, signature and picture. */
export function useProfileEditor() {
  const [showEditModal, setShowEditModal] = useState(false);
  // Holds only the fields that were typed in. A missing field falls back to the stored text, while
  // an empty string counts as an edit and stays empty.
  const [edited, setEdited] = useState<Partial<ProfileTexts>>({});
  const [selectedAvatarFile, setSelectedAvatarFile] = useState<PickedImage | null>(null);
  const [profileFieldErrors, setErrors] = useState(NO_ERRORS);
  const [isSaving, run] = useOneAtATime();
  /** The form was closed while it was being saved: if that fails, it opens again with what was entered. */
  const [isUnsaved, setIsUnsaved] = useState(false);
  const user = useUserStore((state) => state.user);
  const texts = { ...currentTexts(user), ...edited };

  // Returns the same object when the field has no error, so typing in a valid field causes no
  // needless state change.
  const clearError = (field: keyof FieldErrors) =>
    setErrors((errors) => (errors[field] ? { ...errors, [field]: '' } : errors));

  // Makes the change handler for one field. The text is cut to the field's limit on entry, and the
  // field's old error goes away as soon as the learner types.
  const enter = (field: keyof ProfileTexts) => (text: string) => {
    setEdited((last) => ({ ...last, [field]: limitProfileTextByLength(text, PROFILE_TEXT_LIMITS[field]) }));
    clearError(field);
  };

  async function save(sent: ProfileTexts, learner: User): Promise<void> {
    setErrors(NO_ERRORS);
    try {
      const { errors, refusals, message } = await submit(() => saveProfile(sent, selectedAvatarFile, learner));
      setErrors(errors);
      // The form stays open with the refused fields marked. By now saveProfile has already put the
      // accepted part into the store, if the same learner is still signed in.
      if (refusals) return showToast(refusals, 'error');
      setShowEditModal(false);
      setIsUnsaved(false);
      setSelectedAvatarFile(null);
      showToast(message);
    } catch (error) {
      showToast(getUserFriendlyErrorMessage(error, '保存失败，请稍后重试'), 'error');
    }
  }

  return {
    showEditModal,
    closeEditModal() {
      setShowEditModal(false);
      // Closing during a save doesn't cancel it. The flag stays true unless the save succeeds, and
      // handleOpenEditModal uses it to keep the entries.
      setIsUnsaved(isSaving);
    },
    editNickname: texts.nickname,
    setEditNickname: enter('nickname'),
    editSignature: texts.signature,
    setEditSignature: enter('signature'),
    editAvatarPreview: selectedAvatarFile?.uri || user?.avatar || '',
    selectedAvatarFile,
    profileFieldErrors,
    isSaving,

    handleOpenEditModal() {
      setShowEditModal(true);
      // Leaves the edits, the picture and the errors of the unfinished save in place. In the other
      // case the form starts afresh from the stored profile.
      if (isUnsaved) return;
      setEdited({});
      setSelectedAvatarFile(null);
      setErrors(NO_ERRORS);
      hideToast();
    },

    async handleSelectAvatar(): Promise<void> {
      try {
        const picture = await pickImageFromLibrary({
          allowsEditing: true,
          aspect: [1, 1],
          fallbackPrefix: 'avatar',
          permissionPurpose: PICTURE_PURPOSE,
          permissionNoticeKey: '@permission_notice_media_library_avatar',
        });
        // No picture means there is nothing to change, so one picked earlier stays selected.
        if (!picture) return;
        if (picture.size > MAX_PICKED_IMAGE_SIZE) return showToast(`头像图片不能超过 ${LARGEST_PICTURE_MB}MB`, 'error');
        clearError('avatar');
        setSelectedAvatarFile(picture);
      } catch (error) {
        showToast(getUserFriendlyErrorMessage(error, '打开手机相册失败，请重试'), 'error');
      }
    },

    async handleSaveProfile(): Promise<void> {
      // The check and the save both get this same copy, so what is sent is exactly what was
      // checked, even if the learner goes on typing.
      const sent = { nickname: writtenText(texts.nickname), signature: writtenText(texts.signature) };
      const problem = checkProfile(sent, selectedAvatarFile !== null, user);
      if (problem) {
        const { field, message } = problem;
        // A problem tied to a field is marked there and shown as an error. One without a field is
        // only a notice. Neither reaches the network.
        if (field) setErrors((errors) => ({ ...errors, [field]: message }));
        return showToast(message, field ? 'error' : 'info');
      }
      if (user) await run(() => save(sent, user));
    },
  };
}
