/*
 * Lists the actions with their shortcuts and lets the learner change one at a time. Pressing a
 * chip asks the caller to mark its action as edited, which mounts a hidden capture field in that
 * row. Key presses reach the field by the app's key layer or by the text field itself, and both
 * ways end in `handleShortcutCapture`. That stores the shortcut, reports a conflict and clears the
 * edited action, which unmounts the field again.
 */
import { type ComponentRef, useEffect, useRef } from 'react';
import { Pressable, StyleSheet, TextInput, type TextInputKeyPressEvent } from 'react-native';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useKeys } from '@/app/keys/keyLayers';
import { buildCapturedShortcutValue, formatShortcutDisplay, type KeyPress, normalizeKey } from '@/app/keys/keyPress';
import { tellOfShortcutConflict } from '@/app/keys/shortcutConflict';
import type { ShortcutAction } from '@/app/settings/learnSettings';
import { ANSWER_TYPING } from '@/platform/answerTyping';
import { ACCENT, usePanelColors } from './colors';
import { SectionCard, SettingRow } from './rows';
import type { ShortcutItem } from './shortcutItems';
import { useBookSetting } from './useBookSetting';

type ShortcutTabProps = {
  items: readonly ShortcutItem[];
  /** The action whose new shortcut the learner is about to press. */
  editingShortcutKey: ShortcutAction | null;
  /**
   * Called with an action to start capturing and with null to stop.
   */
  onEditShortcut: (action: ShortcutAction | null) => void;
};

/**
 * True for an arrow alone, such as "↑", but not for an arrow within a longer text such as
 * "Ctrl+↑"; just the lone arrow is drawn enlarged.
 */
const isSingleArrowShortcut = (text: string): boolean => /^[↑↓←→]$/.test(text);

export function ShortcutTab({ items, editingShortcutKey, onEditShortcut }: ShortcutTabProps) {
  const colors = usePanelColors();
  const [shortcutKeys, setShortcutKeys] = useBookSetting('shortcutKeys');

  function handleShortcutCapture(text: string | null): void {
    // A press that gives no shortcut is ignored and leaves the row waiting for another.
    if (!text || !editingShortcutKey) return;
    // A copy with one entry replaced, so the other actions keep their shortcuts and the stored
    // object isn't changed in place.
    const changed = { ...shortcutKeys, [editingShortcutKey]: text };
    setShortcutKeys(changed);
    // Gets `changed`, because `shortcutKeys` still holds the old values in this render. The
    // shortcut is already stored by now, so a conflict is reported but doesn't undo it.
    tellOfShortcutConflict(items, changed, editingShortcutKey);
    onEditShortcut(null);
  }

  return (
    <SectionCard>
      {items.map(({ key, label, description }) => {
        const isEdited = key === editingShortcutKey;
        // An action without a stored shortcut is formatted as empty text. While editing, the
        // prompt takes the shortcut's place, also in the label for screen readers.
        const text = isEdited ? '按下快捷键...' : formatShortcutDisplay(shortcutKeys[key] ?? '');
        return (
          <SettingRow key={key} label={label} description={description}>
            {isEdited && (
              <CaptureInput
                onCaptureShortcutKey={handleShortcutCapture}
                onCancelShortcutEdit={() => onEditShortcut(null)}
              />
            )}
            <Pressable
              role="button"
              aria-label={`${label} ${text}`}
              onPress={() => onEditShortcut(key)}
              style={whenPressed([
                styles.chip,
                { borderColor: colors.edge, backgroundColor: colors.field },
                isEdited && [styles.edited, { backgroundColor: colors.tint }],
              ])}
            >
              <Label
                numberOfLines={1}
                style={[
                  styles.text,
                  { color: isEdited ? colors.accent : colors.ink },
                  isSingleArrowShortcut(text) && styles.arrow,
                ]}
              >
                {text}
              </Label>
            </Pressable>
          </SettingRow>
        );
      })}
    </SectionCard>
  );
}

/** Gives the row time to be drawn before the on-screen keyboard opens. */
const FOCUS_DELAY_MS = 60;

/**
 * A key read from the text field comes without modifiers, so such a press counts as made with none
 * held.
 */
const NO_MODIFIERS = { ctrlKey: false, metaKey: false, altKey: false, shiftKey: false };

const press = (key: string): KeyPress => ({ key: normalizeKey(key), code: '', isRepeat: false, ...NO_MODIFIERS });

/** The last typed letter; empty for Chinese characters, which can't be shortcuts. */
const letterIn = (text: string): string => /[ -~]$/.exec(text)?.[0] ?? '';

type CaptureInputProps = { onCaptureShortcutKey: (shortcut: string | null) => void; onCancelShortcutEdit: () => void };

/** The hidden field opens the on-screen keyboard, and receives letters that Android sends only to fields. */
function CaptureInput({ onCaptureShortcutKey, onCancelShortcutEdit }: CaptureInputProps) {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  // Runs once per mount, and editing another row mounts a new field there. Clearing the timer
  // keeps a field that was closed within the 60 ms from taking the focus.
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  // Escape ends the editing, so it can't be captured here as a shortcut. Repeats are skipped, so a
  // key still held down from before isn't taken for the new one.
  useKeys(true, (key) => {
    if (key.key === 'Escape') onCancelShortcutEdit();
    else if (!key.isRepeat) onCaptureShortcutKey(buildCapturedShortcutValue(key));
    // Returned for skipped repeats and Escape too, not just for captured keys.
    return true;
  });

  /** For keys such as Enter; letters arrive in `onChangeText`. */
  function readControlKey({ nativeEvent }: TextInputKeyPressEvent): void {
    // Named keys have more than one character, such as "Enter" with 5. A single character like "a"
    // is left to `onChangeText`, so it isn't captured twice by this field.
    if (nativeEvent.key.length > 1) onCaptureShortcutKey(buildCapturedShortcutValue(press(nativeEvent.key)));
  }

  // The value is fixed at empty, so typed text doesn't pile up in the field and `onChangeText`
  // looks just at the last character. Submitting doesn't blur the field, so the keyboard stays
  // open until the capture ends.
  return (
    <TextInput
      {...ANSWER_TYPING}
      ref={field}
      id="lexivo-learn-shortcut-input-settings-capture"
      aria-label="按下快捷键"
      value=""
      onChangeText={(text) => onCaptureShortcutKey(buildCapturedShortcutValue(press(letterIn(text))))}
      onKeyPress={readControlKey}
      submitBehavior="submit"
      caretHidden
      contextMenuHidden
      style={styles.capture}
    />
  );
}

const styles = StyleSheet.create({
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 74,
    minHeight: 34,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 8,
  },
  edited: { borderColor: ACCENT, boxShadow: '0 0 0 3px rgba(59, 130, 246, 0.25)' },
  text: { fontSize: 12, lineHeight: 16, fontWeight: '600', textAlign: 'center' },
  arrow: { fontWeight: '400', letterSpacing: 0.2, transform: [{ scaleX: 1.12 }, { scaleY: 1.45 }] },
  capture: { position: 'absolute', top: 0, right: 0, width: 1, height: 1, padding: 0, fontSize: 16, opacity: 0 },
});
