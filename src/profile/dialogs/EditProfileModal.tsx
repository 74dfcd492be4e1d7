/*
 * Shows the form for changing the avatar, nickname and signature. The caller owns the values,
 * errors and saving; the form derives from them whether something has changed and whether it can
 * be saved. The state kept here is small: whether a field is unlocked, and the text that an input
 * method is still composing. Typed text passes from the native input through LimitedInput and
 * ProfileField to the caller's setter, and returns as the new value.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import {
  Image,
  Pressable,
  ScrollView,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  View,
} from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { useKeptForm } from '@/app/components/useKeptForm';
import { whenPressed } from '@/app/components/whenPressed';
import { images } from '@/app/images/images';
import { ON_MAIN } from '@/app/theme/roles';
import { getProfileTextLength, PROFILE_TEXT_LIMITS, writtenText } from '@/app/values/writtenText';
import type { User } from '@/data/learner/learner';
import { composition } from '@/platform/composition';
import { type FieldErrors, formatProfileTextLength, hasChanged } from '../centre/profileRules';
import { BUTTON_TEXTS, MODAL_TITLES, PLACEHOLDERS } from '../centre/profileTexts';
import { useProfileStyles } from '../styles';

type EditProfileModalProps = {
  visible: boolean;
  onDismiss: () => void;
  /**
   * The profile that the edited texts are compared with. A null is passed on to hasChanged as it
   * is.
   */
  user: User | null;
  editNickname: string;
  setEditNickname: (text: string) => void;
  editSignature: string;
  setEditSignature: (text: string) => void;
  /**
   * With an empty address, the built-in avatar picture is shown.
   */
  editAvatarPreview: string;
  /** The file name of the new picture, or "" if none was picked. */
  selectedAvatarName: string;
  onPickAvatar: () => void;
  isSaving: boolean;
  onSave: () => void;
  /**
   * For the avatar, nickname and signature, an empty string means that there is no error.
   */
  fieldErrors: FieldErrors;
};

export function EditProfileModal({ visible, onDismiss, ...form }: EditProfileModalProps) {
  return (
    <DialogWindow visible={visible} title={MODAL_TITLES.EDIT_PROFILE} onClose={onDismiss}>
      <EditForm onDismiss={onDismiss} {...form} />
    </DialogWindow>
  );
}

function EditForm({
  onDismiss,
  user,
  editNickname,
  setEditNickname,
  editSignature,
  setEditSignature,
  editAvatarPreview,
  selectedAvatarName,
  onPickAvatar,
  isSaving,
  onSave,
  fieldErrors,
}: Omit<EditProfileModalProps, 'visible'>) {
  const { styles, look } = useProfileStyles();
  // A picked picture counts as a change by its file name alone, since hasChanged is given just the
  // two texts.
  const isEdited = selectedAvatarName !== '' || hasChanged({ nickname: editNickname, signature: editSignature }, user);
  // The flag turns false while saving, even though isEdited may still be true. The close button in
  // the header uses goBack, whereas the cancel button calls onDismiss directly.
  const goBack = useKeptForm(isEdited && !isSaving, onDismiss);
  // A new picture or signature isn't enough if the nickname is empty: writtenText must leave
  // something of it.
  const isSavable = isEdited && writtenText(editNickname) !== '';
  return (
    // A click beside the card closes the form only while nothing has been changed.
    <DialogCard sideMargin={16} onVeilPress={isEdited ? undefined : onDismiss} style={styles.editCard}>
      <LinearGradient
        colors={[look.editTopFrom, look.editTopMid, look.editTopTo]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.editStrip}
      />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.editContent}>
        <View style={styles.editHeader}>
          <LinearGradient colors={[look.editIconFrom, look.editIconTo]} style={styles.editHeaderIcon}>
            <Icon name="account-edit" size={24} color={look.editIconText} />
          </LinearGradient>
          <Label role="heading" style={styles.editTitle}>
            {MODAL_TITLES.EDIT_PROFILE}
          </Label>
          <Pressable
            role="button"
            aria-label="关闭"
            hitSlop={6}
            onPress={goBack}
            style={whenPressed(styles.closeButton)}
          >
            <Icon name="close" size={20} color={look.eyeBtnIcon} />
          </Pressable>
        </View>
        <View style={styles.editTop}>
          <AvatarButton address={editAvatarPreview} hasError={fieldErrors.avatar !== ''} onPress={onPickAvatar} />
          <ProfileField
            label="名称"
            icon="account-edit"
            iconColor={look.labelBlueBg}
            placeholder={PLACEHOLDERS.NICKNAME}
            limit={PROFILE_TEXT_LIMITS.nickname}
            value={editNickname}
            hasError={fieldErrors.nickname !== ''}
            onChange={setEditNickname}
          />
        </View>
        <FieldError text={fieldErrors.avatar} />
        <FieldError text={fieldErrors.nickname} />
        <View style={styles.editTop}>
          <ProfileField
            isHigh
            label="个性签名"
            icon="card-text-outline"
            iconColor={look.labelOrangeBg}
            placeholder={PLACEHOLDERS.SIGNATURE}
            limit={PROFILE_TEXT_LIMITS.signature}
            value={editSignature}
            hasError={fieldErrors.signature !== ''}
            onChange={setEditSignature}
          />
        </View>
        <FieldError text={fieldErrors.signature} />
        <View style={styles.buttons}>
          <Pressable role="button" onPress={onDismiss} style={whenPressed([styles.button, styles.cancelOutline])}>
            <Label style={styles.cancelText}>{BUTTON_TEXTS.CANCEL}</Label>
          </Pressable>
          <SaveButton isSavable={isSavable} isSaving={isSaving} onPress={onSave} />
        </View>
      </ScrollView>
    </DialogCard>
  );
}

function FieldError({ text }: { text: string }) {
  const { styles } = useProfileStyles();
  // A text of blanks draws no message, yet it still marks its field, because hasError compares
  // with an empty string without trimming.
  return text.trim() ? (
    <Label role="alert" style={styles.errorText}>
      {text}
    </Label>
  ) : null;
}

type AvatarButtonProps = { address: string; hasError: boolean; onPress: () => void };

function AvatarButton({ address, hasError, onPress }: AvatarButtonProps) {
  const { styles } = useProfileStyles();
  // The picture and the camera badge lie inside one button, so a press on either picks a new
  // picture.
  return (
    <Pressable
      role="button"
      aria-label="更换头像"
      onPress={onPress}
      style={whenPressed([styles.avatarButton, hasError && styles.refused])}
    >
      <Image source={address ? { uri: address } : images.avatar} style={styles.avatarPicture} />
      <View style={styles.avatarBadge}>
        <Icon name="camera" size={12} color={ON_MAIN} />
      </View>
    </Pressable>
  );
}

type ProfileFieldProps = {
  label: string;
  icon: IconName;
  iconColor: string;
  placeholder: string;
  /** The longest text, in Chinese characters. Latin letters count half. */
  limit: number;
  /**
   * Held by the caller, so that locking or unlocking, which mounts the input again, loses no text.
   */
  value: string;
  hasError: boolean;
  isHigh?: boolean;
  onChange: (text: string) => void;
};

/** Locked until its edit button is pressed, so that a public text isn't changed by accident. */
function ProfileField(props: ProfileFieldProps) {
  const { label, icon, iconColor, placeholder, limit, value, hasError, isHigh = false, onChange } = props;
  const { styles, look } = useProfileStyles();
  // Each field has its own lock and starts locked. Locking it again neither saves nor undoes the
  // text; it just makes the input read-only.
  const [isOpen, setIsOpen] = useState(false);
  // maxLength counts Latin and Chinese characters alike, so it is twice the limit. With a limit of
  // 10 it admits 20 Latin letters, which count as 10, but also 20 Chinese characters, which count
  // as 20, so it can't keep the limit by itself. The counter changes its look as soon as the
  // length reaches the limit, not just beyond it.
  return (
    <View style={styles.field}>
      <View style={styles.fieldHeader}>
        <View style={[styles.fieldIcon, { backgroundColor: iconColor }]}>
          <Icon name={icon} size={14} color={look.labelIcon} />
        </View>
        <Label style={[styles.fieldLabel, hasError && styles.errorText]}>{label}</Label>
        <Pressable
          role="button"
          aria-label={isOpen ? `锁定${label}` : `修改${label}`}
          hitSlop={8}
          onPress={() => setIsOpen(!isOpen)}
          style={whenPressed(styles.fieldLock)}
        >
          <Icon name={isOpen ? 'check' : 'pencil-outline'} size={16} color={look.eyeBtnIcon} />
        </Pressable>
      </View>
      <LimitedInput
        key={String(isOpen)} // the field that has just been opened takes the focus
        autoFocus={isOpen}
        aria-label={label}
        aria-invalid={hasError}
        readOnly={!isOpen}
        allowFontScaling={false}
        multiline={isHigh}
        placeholder={placeholder}
        placeholderTextColor={look.textInputPlaceholder}
        maxLength={2 * limit}
        value={value}
        onChangeText={onChange}
        style={[styles.input, isHigh && styles.inputHigh, !isOpen && styles.inputLocked, hasError && styles.refused]}
      />
      <Label style={[styles.counter, getProfileTextLength(value) >= limit && styles.counterFull]}>
        {`${formatProfileTextLength(value)}/${limit}`}
      </Label>
    </View>
  );
}

/**
 * onChangeText is required here, though TextInputProps leaves it optional, because each change
 * calls it without a test.
 */
type LimitedInputProps = TextInputProps & { onChangeText: (text: string) => void };

/** Cuts no word that an input method (IME) is still composing: a change of the text would interrupt the IME. */
function LimitedInput({ value, onChangeText, ...props }: LimitedInputProps) {
  const field = useRef<TextInputInstance>(null);
  // While nothing is being composed, this is undefined. An empty string is a real text, hence the
  // ?? below: with ||, a field emptied during composition would show the caller's value again.
  const [composed, setComposed] = useState<string>();
  // The caller gets the text whether or not it is still being composed. Because isComposing
  // defaults to false, a call with the text alone counts as finished input: it clears the composed
  // text and lets the caller's value show again.
  function change(text: string, isComposing = false): void {
    setComposed(isComposing ? text : undefined);
    onChangeText(text);
  }
  composition.useComposed(field, change);
  // During composition the field shows the text as typed, even if the caller stores a shortened
  // one; afterwards the caller's value takes over. The spread comes first, so that props can't
  // replace the ref, value or onChange set here. onChangeText was taken out of props, so TextInput
  // doesn't report the same change a second time.
  return (
    <TextInput
      {...props}
      ref={field}
      value={composed ?? value}
      onChange={({ nativeEvent }) => change(nativeEvent.text, composition.isComposing(nativeEvent))}
    />
  );
}

type SaveButtonProps = { isSavable: boolean; isSaving: boolean; onPress: () => void };

function SaveButton({ isSavable, isSaving, onPress }: SaveButtonProps) {
  const { styles, look } = useProfileStyles();
  // While saving, the button keeps its gradient and shows the spinner even if isSavable has turned
  // false. It can't be pressed in either state.
  const isDull = !isSavable && !isSaving;
  const color = isDull ? look.cancelText : look.saveText;
  // The gradient is the first child so that it lies behind the icon and the label, which share one
  // colour.
  return (
    <Pressable
      role="button"
      aria-label={`${BUTTON_TEXTS.SAVE}修改`}
      aria-busy={isSaving}
      disabled={isSaving || !isSavable}
      onPress={onPress}
      style={whenPressed([styles.button, isDull && styles.saveDisabled])}
    >
      {isDull ? null : (
        <LinearGradient
          colors={[look.saveFrom, look.saveMid, look.saveTo]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.saveButton}
        />
      )}
      {isSaving ? <Spinner size={18} color={color} /> : <Icon name="check" size={18} color={color} />}
      <Label style={[styles.confirmText, { color }]}>{`${BUTTON_TEXTS.SAVE}修改`}</Label>
    </Pressable>
  );
}
