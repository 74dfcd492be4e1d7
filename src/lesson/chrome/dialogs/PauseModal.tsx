/*
 * Covers the lesson with a page offering to resume or to leave. `PauseModal` keeps the page
 * mounted until its fade has ended and, while `visible` is true, handles the back action and the
 * keys. `PausedPage` draws the layer and takes over the focus. Whether the lesson is paused is up
 * to the caller, which is told through `onResume` and `onExit`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentRef, useEffect, useRef } from 'react';
import { Animated, Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { usePresence } from '@/app/components/usePresence';
import { whenPressed } from '@/app/components/whenPressed';
import { isShortcutMatch } from '@/app/keys/keyPress';
import { useKeys } from '@/app/keys/keyLayers';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { ON_MAIN } from '@/app/theme/roles';
import { styles } from '@/text/lessonStyles';
import { useLessonColors } from '@/text/lessonStyles/colors';
import { RESUME_END, useChromeColors } from '../colors';

/**
 * Durations in milliseconds.
 */
const FADE = { in: { duration: 200 }, out: { duration: 200 } };

type PauseModalProps = { visible: boolean; onResume: () => void; onExit: () => void };

/** Not a native modal window: on Android, the shortcut that resumes the lesson wouldn't reach the page. */
export function PauseModal({ visible, onResume, onExit }: PauseModalProps) {
  const { isShown, progress } = usePresence(visible, FADE);
  // Going back resumes the lesson; it doesn't leave it.
  useBackLayer(visible, onResume);
  useKeys(visible, (press) => {
    // Read at the moment of the press, so a changed shortcut works at once.
    const { pause } = useLearnSettings.getState().bookSettings.shortcutKeys;
    const isResume = press.key === 'Enter' || isShortcutMatch(press, press.key, pause);
    // At once: the learner has opened this page, however soon after the next question came.
    if (isResume && !press.isRepeat) onResume();
    // A held key doesn't resume, otherwise keeping the pause shortcut down could close the page it
    // has just opened. It still returns true, like the first press.
    return isResume;
  });
  // `isOpen` follows `visible`, not `isShown`: during the fade-out the page can be seen but takes
  // no more presses.
  return isShown && <PausedPage opacity={progress} isOpen={visible} onResume={onResume} onExit={onExit} />;
}

type PausedPageProps = { opacity: Animated.Value; isOpen: boolean; onResume: () => void; onExit: () => void };

function PausedPage({ opacity, isOpen, onResume, onExit }: PausedPageProps) {
  const { pauseVeil } = useChromeColors();
  const colors = useLessonColors();
  const { top, right, bottom, left } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  const resume = useRef<ComponentRef<typeof View>>(null);
  // Runs once per mount: puts the keyboard away, then focuses the resume button.
  useEffect(() => {
    Keyboard.dismiss();
    resume.current?.focus();
  }, []);
  // The visible caption is hidden from screen readers because the round button already has the
  // same words as its label.
  return (
    <Animated.View
      role="dialog"
      aria-modal
      aria-hidden={!isOpen}
      aria-label="学习已暂停"
      style={[
        StyleSheet.absoluteFill,
        styles.pauseOverlay,
        own.layer,
        { opacity, pointerEvents: isOpen ? 'auto' : 'none' },
        { backgroundColor: pauseVeil },
        { paddingTop: top + 12, paddingRight: right + 16, paddingBottom: bottom + 12, paddingLeft: left + 16 },
      ]}
    >
      <View style={styles.pauseContainerRef}>
        <Pressable
          ref={resume}
          role="button"
          aria-label="继续学习"
          onPress={onResume}
          style={whenPressed(styles.pauseResumeCircleBtn)}
        >
          <LinearGradient
            colors={[colors.primary, RESUME_END]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={styles.pauseResumeCircleGradient}
          >
            <Icon name="play" size={48} color={ON_MAIN} />
          </LinearGradient>
        </Pressable>
        <Label aria-hidden style={styles.pauseResumeTitleRef}>
          继续学习
        </Label>
        <Pressable role="button" onPress={onExit} style={whenPressed(styles.pauseExitBtnRef)}>
          <Label style={styles.pauseExitBtnTextRef}>退出课程</Label>
        </Pressable>
      </View>
    </Animated.View>
  );
}

/**
 * Lifts the layer above its siblings, as there is no window of its own to do so.
 */
const own = StyleSheet.create({ layer: { zIndex: 100 } });
