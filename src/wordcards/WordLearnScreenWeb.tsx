/*
 * Gets a lesson's words and the learner's settings, and hands over to `Typing3DInline` once both
 * are there. Until then it shows a spinner, and for a lesson without words a failure page or an
 * empty page. Going back is handled here only until the practice is mounted, which then brings its
 * own handler.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Spinner } from '@/app/components/Spinner';
import type { AppNavigation, RouteProps } from '@/app/navigation';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { usePageBack } from '@/app/screen/useBackLayer';
import { loadLearnSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { isWindowCutByKeyboard } from '@/platform/keyboard';
import { leaveStudy } from '@/study/leaveStudy';
import { NO_PHYSICAL_KEYBOARD_MODES, resolveWordLearnKeyboardPresentation } from './keyboardPresentation';
import { LOADING, usePracticeColors } from './colors';
import { Typing3DInline } from './Typing3DInline';
import { useWordLesson } from './useWordLesson';

/** The page on which the words of a lesson are typed, card by card. */
export function WordLearnScreenWeb({ route, navigation }: RouteProps<'WordLearn'>) {
  const { params } = route;
  const hasSettings = useLearnSettings(({ hasHydratedPreferences }) => hasHydratedPreferences);
  useEffect(() => void loadLearnSettings(), []);
  const { start, failure, retry } = useWordLesson(params);
  // Worked out once, on the first render, so connecting a keyboard during a lesson doesn't make
  // the cards jump. Where the keyboard already cuts the window, 'web' is passed and the cards
  // aren't lifted. Otherwise they are lifted only for the source 'word-library' without a hardware
  // keyboard.
  const [{ shouldLiftCardsStage }] = useState(() =>
    resolveWordLearnKeyboardPresentation({
      platform: isWindowCutByKeyboard ? 'web' : 'android',
      keyboardSnapshot: { connected: hardwareKeys.hasKeyboard() },
      mode: params.source === 'word-library' ? NO_PHYSICAL_KEYBOARD_MODES.LIFTED_CARD : undefined,
    }),
  );
  // A missing or empty `backPackId` falls back to the pack of the lesson itself.
  const leave = () =>
    void leaveStudy(navigation as AppNavigation, 'word-library', params.backPackId || params.coursePackId);
  // Must match the conditions under which `Typing3DInline` is rendered below, so that this back
  // handler ends where the practice's own one begins.
  const hasBegun = hasSettings && Boolean(start?.words.length);
  // Before a practice begins, going back opens the word library instead of closing the app.
  usePageBack(leave, !hasBegun);
  if (!start || !hasSettings) return <WordLearnLoading />;
  // An empty list has two meanings: with a `failure` the loading went wrong and can be tried
  // again, without one the lesson has no words to learn.
  if (!start.words.length) {
    return failure ? (
      <LoadFailure
        title="单词没有加载成功"
        description={getUserFriendlyErrorMessage(failure, '请稍后重试')}
        error={failure}
        onRetry={retry}
        back={{ label: '返回', onPress: leave }}
      />
    ) : (
      <Empty title="当前课程没有可学习的单词" buttonText="返回" onButtonPress={leave} />
    );
  }
  // A new key mounts a fresh practice, so no state of the previous lesson survives. Going from
  // `3:7:0:20` to `3:8:0:20`, for example, changes only the course, yet starts anew.
  return (
    <Typing3DInline
      key={`${params.coursePackId}:${params.courseId}:${start.initialWordIndex}:${start.words.length}`}
      start={start}
      params={params}
      navigation={navigation as AppNavigation}
      shouldLiftCardsStage={shouldLiftCardsStage}
    />
  );
}

/**
 * Serves both waits, for the words and for the settings, so the learner sees no change between
 * them.
 */
function WordLearnLoading() {
  const colors = usePracticeColors();
  return (
    <View style={[styles.page, { backgroundColor: colors.page }]} aria-busy>
      <Spinner size="large" color={LOADING} />
      <Text style={[styles.title, { color: colors.text }]}>加载单词中...</Text>
      <Text style={[styles.line, { color: colors.quiet }]}>正在准备学习内容</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  title: { marginTop: 16, fontSize: 18, lineHeight: 26, fontWeight: '600', textAlign: 'center' },
  line: { marginTop: 8, fontSize: 14, lineHeight: 22, textAlign: 'center' },
});
