/*
 * Draws the keyboard with the hands over it and lights the keys that belong to one shown key. That
 * key comes from the lesson state when the mode can tell what is due, otherwise from the last key
 * pressed. It's turned into a gesture, whose tokens select the lit caps and whose two drawing
 * names select the paths of the hands. Caps and hands are memoized, so a new key redraws few of
 * them.
 */
import { memo, useDeferredValue, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Label } from '@/app/components/Label';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { useLesson } from '@/lesson/machine/lessonContext';
import { useLessonPanels } from '@/lesson/machine/lessonPanels';
import { fixedLetters } from '@/platform/fixedLetters';
import { styles } from '@/text/lessonStyles';
import { useLessonColors } from '@/text/lessonStyles/colors';
import { type Cap, type CapSize, HANDS, KEYBOARD_HEIGHT, KEYBOARD_ROWS } from './caps';
import { gestureForCharacter, gestureForPressedKey, tokensOfCap } from './fingerGuide';
import { getPathEntriesByName, type HandPart } from './handDrawings';

/** A picture of a keyboard and two hands that shows which finger presses which key. */
export function TypingKeyboard({ scale }: { scale: number }) {
  // Tests whether the mode has a `dueKey` function, not what it returns: at the end of a text the
  // mode is still guided, though no key is due.
  const isGuided = useLesson(({ mode }) => mode.typing?.dueKey !== undefined);
  // Deferred, so that the typed letter is drawn first.
  const key = useDeferredValue(useShownKey(isGuided));
  // Guided capitals also light the opposite Shift: a due "A" lights A and the right Shift, while a
  // pressed "A" lights A alone. An empty key lights nothing and gives two resting hands.
  const { highlightedKeys, left, right } = isGuided ? gestureForCharacter(key) : gestureForPressedKey(key);
  return (
    <View aria-hidden style={[own.box, { height: KEYBOARD_HEIGHT * scale }]}>
      <View style={[styles.typingKeyboardContainer, own.keyboard, { transform: [{ scale }] }]}>
        <View style={styles.typingKeyboardStage}>
          <View style={styles.typingKeyboardRows}>
            {KEYBOARD_ROWS.map((row, number) => (
              <View key={number} style={styles.typingRow}>
                {row.map((cap, place) => (
                  <KeyCap
                    key={place}
                    cap={cap}
                    isLit={tokensOfCap(cap).some((token) => highlightedKeys.includes(token))}
                  />
                ))}
              </View>
            ))}
          </View>
          <View style={styles.typingHandsOverlay}>
            <Svg
              viewBox={`0 0 ${HANDS.width} ${HANDS.height}`}
              preserveAspectRatio="none"
              style={styles.typingHandsSvg}
            >
              <Hand drawing={left} />
              <Hand drawing={right} />
            </Svg>
          </View>
        </View>
      </View>
    </View>
  );
}

/** The next key to press. In dictation, where that would be a hint, the key that was pressed last. */
function useShownKey(isGuided: boolean): string {
  const number = useLesson(({ question }) => question.number);
  const phase = useLesson(({ question }) => question.phase);
  const matchMode = useLearnSettings(({ bookSettings }) => bookSettings.matchMode);
  const due = useLesson(({ mode, question }) => mode.typing?.dueKey?.(question, matchMode) ?? '');
  // While guided, the selected value stays '' whatever is pressed, so key presses don't change it.
  const pressed = useLessonPanels(({ lastPressedKey }) => (isGuided ? '' : lastPressedKey));
  // Forgets the last key when the question, its phase or the kind of guidance changes. Otherwise a
  // key from the previous question would stay lit in the next one.
  useEffect(() => useLessonPanels.setState({ lastPressedKey: '' }), [isGuided, number, phase]);
  // Must stay below the hooks, which have to run in the same order on every render.
  if (phase === 'answer') return '';
  return isGuided ? due : pressed;
}

/**
 * Caps without a size, such as letters, keep the base style. `placeOfCap` aims the fingers by the
 * widths in `CAP_WIDTHS`, so these styles have to agree with them, or the fingers land beside
 * their keys.
 */
const KEY_SIZE_STYLES: Record<CapSize, object> = {
  big: styles.typingKeyBig,
  shift: styles.typingKeyShift,
  small: styles.typingKeySmall,
  func: styles.typingKeyFunc,
  space: styles.typingKeySpace,
  alt: styles.typingKeyAlt,
};

/**
 * The caps are constants of the module and `isLit` is a boolean, so when the shown key changes,
 * `memo` lets only the caps that go on or off render again.
 */
const KeyCap = memo(function KeyCap({ cap: { bottom, top, size }, isLit }: { cap: Cap; isLit: boolean }) {
  const { dark } = useAppTheme();
  const { outlineVariant, sidePanelSectionSurface } = useLessonColors();
  // A lit key has a light look in both themes, so only an unlit key in the dark theme keeps the
  // base text colour.
  const hasDarkText = isLit || !dark;
  return (
    <View
      style={[
        styles.typingKey,
        dark ? { borderColor: outlineVariant, backgroundColor: sidePanelSectionSurface } : styles.typingKeyLight,
        size && KEY_SIZE_STYLES[size],
        isLit && (dark ? styles.typingKeyHighlight : styles.typingKeyHighlightLight),
      ]}
    >
      {isLit && <View style={[styles.typingKeyGlow, !dark && styles.typingKeyGlowLight]} />}
      {top ? (
        <Label style={[styles.typingKeyTopText, fixedLetters(9, 10), hasDarkText && styles.typingKeyTopTextLight]}>
          {top}
        </Label>
      ) : null}
      <Label style={[styles.typingKeyBottomText, fixedLetters(10, 12), hasDarkText && styles.typingKeyBottomTextLight]}>
        {bottom}
      </Label>
    </View>
  );
});

/**
 * `drawing` is a name, so `memo` compares it by value, and a hand that keeps its pose isn't
 * rendered again.
 */
const Hand = memo(function Hand({ drawing }: { drawing: string }) {
  const { surface, ...colors } = useLessonColors();
  const { dark, custom } = useAppTheme();
  const outline = dark ? colors.onSurfaceVariant : colors.outline;
  // The cached parts carry only the name of a look. Colours are resolved here, so a change of
  // theme needs no new drawing.
  const looks: Record<HandPart['look'], object> = {
    filled: { fill: surface, fillOpacity: 0.4, stroke: outline, strokeWidth: 1.6 },
    line: { fill: 'none', stroke: outline, strokeWidth: 1.6 },
    marked: { fill: 'none', stroke: dark ? custom.roles.mainText : colors.primary, strokeWidth: 2.4 },
  };
  // SVG paints in list order, so the marked finger, which comes after the outline, lies on top. An
  // unknown name gives an empty list and draws no hand.
  return getPathEntriesByName(drawing).map(({ id, d, look }) => (
    <Path key={id} id={id} d={d} strokeLinejoin="round" strokeLinecap="round" {...looks[look]} />
  ));
});

const own = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', overflow: 'visible', pointerEvents: 'none' },
  keyboard: { flexShrink: 0 },
});
