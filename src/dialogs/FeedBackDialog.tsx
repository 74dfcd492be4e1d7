/*
 * Asks for a kind of feedback and a message, and hands both to the caller's onSubmit. One look,
 * computed from the window and the design sizes, decides between a full page and a scaled card,
 * and is passed down to the parts so that they agree. The form holds the kind, the text and
 * whether the customer service QR code is open. That code replaces the form in the card layout and
 * lies over it in the page layout, and closing it leads back to the form.
 */
import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import { images } from '@/app/images/images';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { clamp } from '@/app/values/values';
import { LONGEST_MESSAGE, writtenText } from '@/app/values/writtenText';
import { FORM_ACCENT, QR_CODE, useFormColors, VEILS, WECHAT } from './colors';
import { FEEDBACK_KINDS, type FeedbackKind } from './feedbackKinds';
import { FormDialog, type FormDialogProps } from './parts/FormDialog';
import { FormFrame } from './parts/FormFrame';
import { type FormDesign, letters, type Look, useLook } from './parts/look';
import { TextBox } from './parts/TextBox';
import type { FeedbackFormResult } from './submissions';

/**
 * The key order of FEEDBACK_KINDS is the order of the buttons. The cast is needed because
 * Object.keys returns plain strings.
 */
const KINDS = Object.keys(FEEDBACK_KINDS) as FeedbackKind[];

/**
 * These numbers reach the code below through useLook. HelperCard takes its width and height from
 * the same look as the form, so a change here affects both.
 */
const DESIGN: FormDesign = {
  width: 800,
  height: 513,
  margins: { width: 80, height: 32 },
  titleSize: 28,
  footerHeight: 100,
  submit: { width: 180, height: 54 },
  page: { headerBottom: 0, footerTop: 8 },
};

/**
 * unsent is an earlier form to fill in again, and it takes precedence over initialType.
 */
type FeedBackDialogProps = FormDialogProps<FeedbackFormResult> & {
  unsent?: FeedbackFormResult | null;
  initialType?: FeedbackKind;
  placeholder?: string;
  helperText?: string;
};

/** Callers pass the props from `useSubmission`, which sends the form. */
export function FeedBackDialog({ title = '我想提建议', ...props }: FeedBackDialogProps) {
  // The look is computed once, above both parts, so that the dialog and the form inside it can't
  // disagree about isPage.
  const look = useLook(DESIGN);
  return (
    <FormDialog {...props} title={title} isPage={look.isPage} busyText="提交中...">
      <FeedbackForm {...props} title={title} look={look} />
    </FormDialog>
  );
}

type FeedbackFormProps = Omit<FeedBackDialogProps, 'visible'> & { title: string; look: Look };

function FeedbackForm({
  look,
  title,
  onClose,
  onSubmit,
  submitLoading = false,
  unsent,
  initialType = 'suggestion',
  placeholder = '有什么想对我们说的？写下您的发现或想法吧...',
  helperText = '也可加小助手为好友，反馈更及时',
  cancelText = '算了',
  submitText = '确认提交',
}: FeedbackFormProps) {
  // The initial values are read once, when the form mounts, so a later change of unsent or
  // initialType doesn't overwrite what the learner is entering. With ?? an empty content in unsent
  // counts as a value too.
  const [type, setType] = useState(unsent?.type ?? initialType);
  const [text, setText] = useState(unsent?.content ?? '');
  // This flag lives beside the text, above both layouts of the QR code. If the window changes its
  // layout while the code is open, the other form of it appears.
  const [isHelperOpen, setIsHelperOpen] = useState(false);
  const { isPage, size } = look;
  // The field keeps the text as typed, while everything else uses content: an empty one disables
  // the submit button, and a non-empty one marks the form as begun. During sending the form
  // doesn't count as begun, so leaving then needs no question.
  const content = writtenText(text);

  // This return unmounts the form's fields, but type and text are state of this component, so they
  // are still there when the card closes. It must come after the hooks, which have to run in the
  // same order on every render.
  if (isHelperOpen && !isPage) return <HelperCard look={look} onClose={() => setIsHelperOpen(false)} />;
  return (
    <>
      <FormFrame
        look={look}
        title={title}
        cancelText={cancelText}
        submitText={submitText}
        isSubmitDisabled={!content || submitLoading}
        onClose={onClose}
        isBegun={content !== '' && !submitLoading}
        onSubmit={() => onSubmit({ type, content })}
      >
        <View
          style={
            isPage
              ? styles.page
              : [
                  styles.column,
                  { width: Math.min(size(680), look.width - size(48)), paddingTop: size(22), gap: size(18) },
                ]
          }
        >
          <View
            role="radiogroup"
            aria-label="反馈类型"
            style={[styles.types, isPage ? { gap: 20 } : { gap: size(12), marginBottom: size(4) }]}
          >
            {KINDS.map((kind) => (
              <KindButton key={kind} look={look} kind={kind} isSelected={kind === type} onPress={() => setType(kind)} />
            ))}
          </View>
          <TextBox
            look={look}
            label="反馈内容"
            value={text}
            onChangeText={setText}
            placeholder={placeholder}
            maxLength={LONGEST_MESSAGE}
            multiline
            isMain={isPage}
            height={isPage ? 250 : 153}
            radius={isPage ? 12 : 20}
            padding={isPage ? { x: 16, y: 16 } : { x: 24, y: 18 }}
          />
          {look.keyboardHeight ? null : (
            <HelperLink look={look} text={helperText} onPress={() => setIsHelperOpen(true)} />
          )}
        </View>
      </FormFrame>
      {isHelperOpen ? <HelperOverlay width={look.width} onClose={() => setIsHelperOpen(false)} /> : null}
    </>
  );
}

type KindButtonProps = { look: Look; kind: FeedbackKind; isSelected: boolean; onPress: () => void };

/**
 * The card layout gives each button a fixed scaled size, while on a page the buttons share the
 * row. The border is 1 wide in both states, so choosing a kind changes colours without moving
 * anything.
 */
function KindButton({ look, kind, isSelected, onPress }: KindButtonProps) {
  const { label, icon } = FEEDBACK_KINDS[kind];
  const { colors } = useAppTheme();
  const { chosenType } = useFormColors();
  const { isPage, size } = look;
  return (
    <Pressable
      role="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={whenPressed([
        styles.type,
        isPage ? styles.pageType : { width: size(148), height: size(56), borderRadius: size(12) },
        isSelected ? { borderColor: FORM_ACCENT, backgroundColor: chosenType } : { borderColor: colors.outlineVariant },
      ])}
    >
      <Icon name={icon} size={isPage ? 24 : size(22)} color={isSelected ? FORM_ACCENT : colors.onSurfaceVariant} />
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={[styles.typeLabel, letters(look, isPage ? 14 : 15, 20), { color: colors.onSurface }]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

type HelperLinkProps = { look: Look; text: string; onPress: () => void };

/**
 * The form leaves this link out while look.keyboardHeight is nonzero, which gives its room to the
 * text box.
 */
function HelperLink({ look, text, onPress }: HelperLinkProps) {
  const { colors } = useAppTheme();
  const { isPage, size } = look;
  return (
    <Pressable
      role="button"
      hitSlop={8}
      onPress={onPress}
      style={whenPressed([styles.helper, isPage && styles.pageHelper])}
    >
      <Icon name="wechat" size={size(16)} color={WECHAT} />
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={[styles.helperText, letters(look, isPage ? 14 : 15, 22), { color: colors.onSurfaceVariant }]}
      >
        {text}
      </Text>
      <Icon name="chevron-right" size={isPage ? 20 : size(16)} color={colors.onSurfaceVariant} />
    </Pressable>
  );
}

/** In a wide window, the QR code of customer service (小助手) replaces the form. */
function HelperCard({ look, onClose }: { look: Look; onClose: () => void }) {
  // Unlike HelperOverlay, this card opens no DialogWindow of its own, so it registers its own back
  // step for as long as it is mounted. Here onClose returns to the form and doesn't close the
  // dialog.
  useBackLayer(true, onClose);
  const { colors } = useAppTheme();
  const { size } = look;
  return (
    <View style={styles.centre}>
      <Veil onPress={onClose} />
      <View
        style={[
          styles.helperCard,
          { width: look.width, height: look.height, borderRadius: size(30), paddingTop: size(26) },
          { backgroundColor: colors.surface },
        ]}
      >
        <Pressable
          role="button"
          aria-label="关闭"
          hitSlop={8}
          onPress={onClose}
          style={whenPressed([
            styles.helperClose,
            { top: size(22), right: size(24), width: size(32), height: size(32) },
            { backgroundColor: colors.surfaceVariant },
          ])}
        >
          <Icon name="close" size={size(20)} color={colors.onSurface} />
        </Pressable>
        <Icon name="wechat" size={size(48)} color={WECHAT} />
        <Text
          role="heading"
          style={[styles.bold, letters(look, 28, 38), { marginTop: size(16), color: colors.onSurface }]}
        >
          添加小助手
        </Text>
        <Text style={[letters(look, 16, 30), { marginTop: size(18), color: colors.onSurfaceVariant }]}>
          扫码添加小助手，反馈问题更及时
        </Text>
        <HelperCode side={size(228)} padding={size(6)} borderRadius={size(10)} marginTop={size(26)} />
      </View>
    </View>
  );
}

/** On a phone, learners take a screenshot of the QR code, since a phone can't scan its own screen. */
function HelperOverlay({ width, onClose }: { width: number; onClose: () => void }) {
  // The code takes 56% of the width, within 210 to 260: a width of 390 gives 218, 360 gives 202
  // and is raised to 210, and 480 gives 269 and is lowered to 260. The close button fills the
  // whole area behind the content, and the content ignores touches, so a tap on the code or the
  // text closes the overlay as well.
  return (
    <DialogWindow visible title="添加小助手" onClose={onClose}>
      <View style={[StyleSheet.absoluteFill, styles.centre, styles.lifted]}>
        <Pressable
          role="button"
          aria-label="关闭"
          onPress={onClose}
          style={[StyleSheet.absoluteFill, { backgroundColor: VEILS.helper }]}
        />
        <View style={styles.untouched}>
          <HelperCode side={clamp(Math.round(width * 0.56), 210, 260)} padding={6} borderRadius={8} />
          <Text style={[styles.overlayText, { marginTop: 34 }]}>截图二维码</Text>
          <Text style={styles.overlayText}>微信扫一扫选择截图识别</Text>
        </View>
      </View>
    </DialogWindow>
  );
}

type HelperCodeProps = { side: number; padding: number; borderRadius: number; marginTop?: number };

/**
 * Here look is just the remaining props (padding, radius and margin) used directly as a style. The
 * side includes the padding, so a side of 228 with a padding of 6 leaves 216 for the picture, with
 * a light edge around it.
 */
const HelperCode = ({ side, ...look }: HelperCodeProps) => (
  <View style={[styles.code, look, { width: side, height: side }]}>
    <Image source={images.kefuOfficial} alt="小助手的微信二维码" resizeMode="contain" style={styles.codePicture} />
  </View>
);

/**
 * On a page the kinds wrap: 326 of width holds two (110 + 20 + 110 = 240), while a third would
 * need 370. The automatic top margin of pageHelper pushes the link to the bottom, which works
 * because page grows to fill the height. The bottom padding of lifted moves the centred code up by
 * half of it, 42.
 */
const styles = StyleSheet.create({
  column: { alignSelf: 'center' },
  page: { flexGrow: 1, paddingHorizontal: 32, paddingTop: 40, paddingBottom: 14, gap: 32 },
  types: { flexDirection: 'row', flexWrap: 'wrap' },
  type: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, borderWidth: 1 },
  pageType: { flexGrow: 1, flexBasis: 110, height: 50, borderRadius: 12 },
  typeLabel: { fontWeight: '600' },
  helper: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  pageHelper: { marginTop: 'auto', minHeight: 40 },
  helperText: { flexShrink: 1 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  lifted: { paddingBottom: 84 },
  untouched: { alignItems: 'center', pointerEvents: 'none' },
  helperCard: { alignItems: 'center' },
  helperClose: { position: 'absolute', borderRadius: 999, alignItems: 'center', justifyContent: 'center' },
  bold: { fontWeight: '600' },
  code: { backgroundColor: QR_CODE.light },
  codePicture: { flex: 1, width: '100%', height: '100%' },
  overlayText: { color: ON_MAIN, fontSize: 20, lineHeight: 28, fontWeight: '700' },
});
