/*
 * Connects the answer device to the page. The device owns the store, the timer and the requests;
 * the page opens it with the code from the route, draws whatever its store holds and closes it on
 * unmount. Typing and presses go back to the device as method calls, and the result returns
 * through the store. The parts below keep no state of their own.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';
import { useStore } from 'zustand';
import { DialogButton } from '@/app/components/DialogButton';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import type { RouteProps } from '@/app/navigation';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { useAssistantColors } from '../colors';
import { type AnswerDevice, createAnswerDevice } from './answerDevice';
import { normalizeShortCode } from './bindingRules';

/**
 * The methods together with the store, as opposed to `AnswerDevice`, which is the state inside
 * that store.
 */
type Device = ReturnType<typeof createAnswerDevice>;

/** The page for a streamer's second device: shows the answer to the question in their lesson. */
export function AssistantScreen({ route }: RouteProps<'Assistant'>) {
  const { colors } = useAppTheme();
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: 16, minimumBottomInset: 16 });
  // The code may come as `shortCode` or, if that is missing, as the params themselves. The result
  // is a string, so an unchanged code doesn't set off the effect below again.
  const routeCode = normalizeShortCode(route.params?.shortCode ?? route.params);
  // The initializer runs once per mounted page. A device made in each render would lose its token
  // and its timer.
  const [device] = useState(() => createAnswerDevice());
  // Runs again when a link brings another code while the page is open. `void` drops the promise,
  // since an effect may only return a cleanup function.
  useEffect(() => void device.open(routeCode), [device, routeCode]);
  // The cleanup is separate from the opening effect on purpose: tied to `routeCode`, it would cut
  // the connection whenever another code arrived.
  useEffect(() => device.close, [device]);
  const state = useStore(device.store);
  // The token alone decides this. A failed poll leaves the token in place, so the page stays bound
  // and shows the error above the last answer. While the binding card is in sight it shows the
  // error itself, so the message doesn't appear twice.
  const isBound = state.token !== '';
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={{ backgroundColor: colors.background }}
      contentContainerStyle={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom }]}
    >
      <View style={styles.column}>
        <Header device={device} state={state} />
        {(!isBound || state.isOffered) && <BindingCard device={device} state={state} />}
        {isBound && !state.isOffered && state.error ? <Failure text={state.error} /> : null}
        <AnswerCard {...state.followed} fills={isBound} />
      </View>
    </ScrollView>
  );
}

/**
 * The state is passed down from the page's single subscription, so the parts of one render agree
 * with each other.
 */
type PartProps = { device: Device; state: AnswerDevice };

/**
 * The words depend on the token and the colour on `isDisconnected`: after a failed poll it still
 * says '已连接', but in the warning colour.
 */
function Header({ device, state: { token, isUnbinding, isDisconnected } }: PartProps) {
  const { colors } = useAppTheme();
  const { warning } = useAssistantColors();
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <Label role="heading" style={[styles.title, { color: colors.onBackground }]}>
          主播答题助手
        </Label>
        <Label role="status" style={[styles.status, { color: isDisconnected ? warning : colors.onSurfaceVariant }]}>
          {token ? '已连接' : '未连接'}
        </Label>
        {token ? (
          <DialogButton label="解绑" isBusy={isUnbinding} onPress={() => void device.unbind()} style={styles.unbind} />
        ) : null}
      </View>
      <Label style={[styles.hint, { color: colors.onSurfaceVariant }]}>
        {token ? '已绑定账号，自动跟随当前课程答案' : '首次输入短码后，将持续跟随你的学习会话'}
      </Label>
    </View>
  );
}

/**
 * Serves both the first binding and the change to another code; the offer only adds the question
 * and the button to decline. The field shows the code as `device.type` has normalized it, which
 * can differ from what was typed. Both submitting and the button call `bind`, which ignores a
 * second call while one is running.
 */
function BindingCard({ device, state }: PartProps) {
  const { colors } = useAppTheme();
  const { shortCode, isOffered, isBinding, error } = state;
  return (
    <View style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}>
      {isOffered && (
        <Label style={[styles.hint, { color: colors.onSurface }]}>
          要改为跟随这个短码吗？绑定成功前，原来的绑定保持不变。
        </Label>
      )}
      <TextInput
        aria-label="主播短码"
        placeholder="输入主播短码"
        placeholderTextColor={colors.onSurfaceVariant}
        value={shortCode}
        onChangeText={device.type}
        blurOnSubmit={false} // keeps the focus: a refused code has to be typed again
        onSubmitEditing={() => void device.bind()}
        inputMode="numeric"
        allowFontScaling={false}
        style={[styles.field, { color: colors.onSurface, borderColor: colors.outline }]}
      />
      <View style={styles.row}>
        {isOffered && (
          <DialogButton label="保持原绑定" disabled={isBinding} onPress={device.decline} style={styles.fill} />
        )}
        <DialogButton
          label="绑定助手"
          color={colors.primary}
          isBusy={isBinding}
          onPress={() => void device.bind()}
          style={styles.fill}
        />
      </View>
      {error ? <Failure text={error} /> : null}
    </View>
  );
}

/**
 * The alert role lets screen readers announce the text when it appears.
 */
const Failure = ({ text }: { text: string }) => (
  <Label role="alert" style={[styles.hint, { color: useAssistantColors().failure }]}>
    {text}
  </Label>
);

type AnswerCardProps = AnswerDevice['followed'] & { fills: boolean };

/**
 * Drawn even before anything is followed, with a placeholder title, '0 / 0' and a dash for the
 * answer. `fills` lets it take the height that is left once the device is bound.
 */
function AnswerCard({ courseTitle, index, total, english, fills }: AnswerCardProps) {
  const { colors } = useAppTheme();
  const { height } = useWindowDimensions();
  return (
    <View
      style={[
        styles.card,
        styles.answerCard,
        fills && styles.fill,
        { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
      ]}
    >
      <Label numberOfLines={2} style={[styles.course, { color: colors.onSurface }]}>
        {courseTitle || '未绑定课程'}
      </Label>
      <Label style={[styles.hint, { color: colors.onSurfaceVariant }]}>{`${index} / ${total}`}</Label>
      <Label
        aria-live="polite"
        aria-label={`答案：${english || '-'}`}
        numberOfLines={12}
        adjustsFontSizeToFit
        minimumFontScale={0.35}
        style={[styles.answer, answerSize(english, height), { color: colors.onSurface }]}
      >
        {english || '-'}
      </Label>
    </View>
  );
}

/** Browsers can't shrink text to fit, so long sentences have a smaller font from the start. */
function answerSize(english: string, windowHeight: number) {
  // Over 160 characters are always small, 81 to 160 only in a window lower than 700. So 100
  // characters get 24 at a height of 650 but 36 at 800, with line heights of 34 and 46.
  const fontSize = english.length > 160 || (english.length > 80 && windowHeight < 700) ? 24 : 36;
  return { fontSize, lineHeight: fontSize + 10 };
}

/**
 * `page` and `column` both grow, or the answer card would have no spare height to fill. They can
 * still become taller than the window, and then the page scrolls.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 16 },
  column: { flexGrow: 1, width: '100%', maxWidth: 720, gap: 16 },
  header: { gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flexGrow: 1 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: '700' },
  status: { flexGrow: 1, fontSize: 13, lineHeight: 18, fontWeight: '600' },
  unbind: { paddingHorizontal: 18 },
  hint: { fontSize: 14, lineHeight: 21 },
  card: { gap: 12, padding: 16, borderWidth: 1, borderRadius: shape.card },
  field: {
    height: 52,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 12,
    fontSize: 20,
    letterSpacing: 2,
  },
  answerCard: { minHeight: 280, alignItems: 'center' },
  course: { fontSize: 16, lineHeight: 24, fontWeight: '600', textAlign: 'center' },
  answer: { width: '100%', marginTop: '5%', fontWeight: '700', textAlign: 'center' },
});
