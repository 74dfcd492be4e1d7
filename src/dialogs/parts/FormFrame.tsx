/*
 * Draws the frame around a form: a header with the title, a scrolling body and a footer with the
 * two buttons. `look.isPage` chooses between a full page with fixed sizes and a card whose lengths
 * go through `look.size`. There are separate ways out: the header's button goes through
 * `useKeptForm`, while the cancel button calls `onClose` directly. `FormFrame` makes room for the
 * keyboard and tells `Footer` how much space is left to keep below it.
 */
import type { ComponentRef, ReactNode, RefObject } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { Icon } from '@/app/components/Icon';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useKeptForm } from '@/app/components/useKeptForm';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { FORM_ACCENT, FORM_DISABLED, FORM_MISTAKE } from '../colors';
import { type Look, letters } from './look';

type FormFrameProps = {
  look: Look;
  title: string;
  cancelText: string;
  submitText: string;
  isSubmitDisabled: boolean;
  onClose: () => void;
  /** Something is filled in: a click outside doesn't close the form, and only the cancel button does so without asking. */
  isBegun: boolean;
  onSubmit: () => void;
  /** Not shown on phones, where errors are only at the fields. */
  message?: string;
  /**
   * Gives the owner a handle on the scrolling body.
   */
  scroll?: RefObject<ComponentRef<typeof ScrollView> | null>;
  children: ReactNode;
};

const MARGIN = 12;

export function FormFrame({ look, title, scroll, isBegun, children, ...form }: FormFrameProps) {
  // Serves the header's button alone. The footer gets `form.onClose` itself, so cancelling doesn't
  // pass through here.
  const goBack = useKeptForm(isBegun, form.onClose);
  const { colors } = useAppTheme();
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: MARGIN, minimumBottomInset: MARGIN });
  const { isPage, size, keyboardHeight } = look;
  // An open keyboard covers the bottom edge of the screen, so its inset gives way to the plain
  // margin. With a keyboard of 300, a card keeps 300 + 12 = 312 free below it; a page keeps 300,
  // and its footer adds 12 + 8 = 20 inside.
  const bottom = keyboardHeight ? MARGIN : insets.bottom;
  const line = { borderColor: colors.outlineVariant };
  const back = (
    <Pressable
      role="button"
      aria-label={isPage ? '返回' : '关闭'}
      onPress={goBack}
      hitSlop={8}
      style={whenPressed(
        isPage ? styles.pageBack : [styles.close, square(size(32)), { backgroundColor: colors.surfaceVariant }],
      )}
    >
      <Icon name={isPage ? 'chevron-left' : 'close'} size={isPage ? 28 : size(20)} color={colors.onSurface} />
    </Pressable>
  );
  // As large as the button and on the other side of the title, which would otherwise stand off
  // centre.
  const nothing = <View style={isPage ? styles.pageBack : square(size(32))} />;
  // A page leaves only the keyboard free here. Its top inset goes into the header and its bottom
  // inset into the footer, so that its background reaches the edges of the screen. A card stays
  // clear of the insets on all sides.
  const room = isPage
    ? { paddingBottom: keyboardHeight }
    : {
        paddingTop: insets.top,
        paddingBottom: keyboardHeight + bottom,
        paddingLeft: insets.left,
        paddingRight: insets.right,
      };

  // The height of the card is a wish: `flexShrink` makes it smaller when the keyboard takes the
  // room. The header and footer then keep their heights, and the body, which has `flex: 1`, gives
  // way and scrolls.
  return (
    <View style={[styles.window, room, isPage && { backgroundColor: colors.surface }]}>
      {isPage ? null : <Veil onPress={isBegun ? undefined : form.onClose} />}
      <View
        style={[
          isPage ? styles.page : [styles.card, { width: look.width, height: look.height, borderRadius: size(30) }],
          { backgroundColor: colors.surface },
        ]}
      >
        <View
          style={[
            styles.header,
            line,
            isPage
              ? { paddingTop: insets.top, paddingBottom: look.design.page.headerBottom, minHeight: insets.top + 64 }
              : { height: size(84), paddingHorizontal: size(24) },
          ]}
        >
          {isPage ? back : nothing}
          <Text
            role="heading"
            allowFontScaling={false}
            numberOfLines={1}
            style={[
              styles.title,
              isPage ? styles.pageTitle : letters(look, look.design.titleSize, 34),
              { color: colors.onSurface },
            ]}
          >
            {title}
          </Text>
          {isPage ? nothing : back}
        </View>
        <ScrollView
          ref={scroll}
          style={styles.body}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.content}
        >
          {children}
        </ScrollView>
        <Footer look={look} {...form} bottomInset={bottom} />
      </View>
    </View>
  );
}

/**
 * Whatever `FormFrame` doesn't use itself reaches the footer through its `form` rest, so a new
 * prop for the footer needs no change in between.
 */
type FooterProps = Omit<FormFrameProps, 'title' | 'scroll' | 'isBegun' | 'children'> & { bottomInset: number };

function Footer({ look, bottomInset, message, ...form }: FooterProps) {
  const { colors } = useAppTheme();
  const { isPage, size, design } = look;
  // On a card the message takes the free width and so holds the buttons at the right, even while
  // it's empty. On a page it's left out, and the submit button grows into the space instead.
  return (
    <View
      style={[
        styles.footer,
        { borderColor: colors.outlineVariant },
        isPage
          ? [styles.pageFooter, { paddingTop: design.page.footerTop, paddingBottom: bottomInset + 8 }]
          : { height: size(design.footerHeight), paddingHorizontal: size(28) },
      ]}
    >
      {isPage ? null : (
        <Text role="alert" numberOfLines={1} style={[styles.message, letters(look, 14, 20)]}>
          {message}
        </Text>
      )}
      <Pressable
        role="button"
        onPress={form.onClose}
        style={whenPressed(isPage ? styles.pageCancel : { padding: size(20) })}
      >
        <Text
          allowFontScaling={false}
          style={[styles.bold, letters(look, isPage ? 18 : 17, 26), { color: colors.onSurfaceVariant }]}
        >
          {form.cancelText}
        </Text>
      </Pressable>
      <Pressable
        role="button"
        aria-disabled={form.isSubmitDisabled}
        disabled={form.isSubmitDisabled}
        onPress={form.onSubmit}
        style={({ pressed }) => [
          styles.submit,
          isPage
            ? styles.pageSubmit
            : { width: size(design.submit.width), height: size(design.submit.height), borderRadius: size(16) },
          form.isSubmitDisabled && styles.disabled,
          pressed && styles.pressed,
        ]}
      >
        <Text allowFontScaling={false} style={[styles.bold, styles.submitText, letters(look, isPage ? 20 : 17, 28)]}>
          {form.submitText}
        </Text>
      </Pressable>
    </View>
  );
}

const square = (side: number) => ({ width: side, height: side });

/**
 * In a list of styles the later one wins, so `disabled` has to follow `submit` for its colour to
 * show. In the footer of a page the buttons need 32 + 88 + 24 + 120 + 32 = 296 to stand side by
 * side; on a narrower one `flexWrap` moves the submit button to a second row.
 */
const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  page: { flex: 1, alignSelf: 'stretch' },
  card: { flexShrink: 1, overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: StyleSheet.hairlineWidth },
  pageBack: { width: 64, height: 62, alignItems: 'center', justifyContent: 'center' },
  close: { borderRadius: 999, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, textAlign: 'center', fontWeight: '600' },
  pageTitle: { fontSize: 20, lineHeight: 26, fontWeight: '700' },
  body: { flex: 1 },
  content: { flexGrow: 1 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  message: { flex: 1, color: FORM_MISTAKE },
  bold: { fontWeight: '700', textAlign: 'center' },
  submit: { backgroundColor: FORM_ACCENT, alignItems: 'center', justifyContent: 'center' },
  disabled: { backgroundColor: FORM_DISABLED },
  pressed: { opacity: 0.85 },
  submitText: { color: ON_MAIN },
  pageFooter: { paddingHorizontal: 32, columnGap: 24, flexWrap: 'wrap' },
  pageCancel: { width: 88, height: 56, alignItems: 'center', justifyContent: 'center' },
  pageSubmit: { flexGrow: 1, minWidth: 120, height: 56, borderRadius: 12 },
});
