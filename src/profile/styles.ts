/*
 * Turns the app theme and the profile colours into one style sheet for the profile card, the menu,
 * the setting rows, the edit form and the confirmation dialogs. `useProfileStyles` reads both
 * sources, passes them to `createStyles` and keeps the sheet until either changes. Within the
 * sheet, `card`, `centred` and `error` feed several entries, so a change to one of them shows
 * wherever it is used. Colours come from the theme and the profile colours, while sizes are fixed
 * numbers that partly depend on each other.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { ON_MAIN } from '@/app/theme/roles';
import { type AppTheme, useAppTheme } from '@/app/theme/themes';
import { type ProfileColors, useProfileColors } from './colors';

// The styles shared by the pages and dialogs for the learner's account.

function createStyles({ dark, colors, custom }: AppTheme, { errorGround }: ProfileColors) {
  // Most colours below come from this one section of the theme. `useProfileStyles` returns the
  // same section as `look`, so colours used outside the sheet can match those in it.
  const look = custom.profileLegacy.screen;
  // Joins the theme's error colour with the background from the profile colours. `refused` and
  // `errorText` both read it, so a refused field's border and the message have the same colour.
  const error = { color: colors.error, background: errorGround };
  // The surface shared by `card` and `menuCard`, which spread it first and add their own spacing.
  // The `shadow` properties draw the shadow on iOS, while Android takes it from `elevation`. The
  // opacity is higher in the dark theme, 0.3 against 0.08.
  const card = {
    backgroundColor: look.accountCardBg,
    borderRadius: 20,
    shadowColor: look.accountShadow,
    shadowOffset: { width: 0, height: 6 },
    shadowOpacity: dark ? 0.3 : 0.08,
    shadowRadius: 18,
    elevation: 2,
  };
  // `as const` keeps the literal type of 'center'. Widened to string, it would no longer be
  // accepted as a style value when spread into the entries below.
  const centred = { alignItems: 'center', justifyContent: 'center' } as const;
  // Several sizes are worked out from others and must change together. The divider's left margin
  // of 72 is the row's padding of 18, the icon's 40 and the gap of 14, so the line starts under
  // the text. The avatar button's 92 less a border of 2 on each side leaves 88 for the picture.
  // The track's 58 by 34 less its padding of 3 leaves 52 by 28, so the 28 wide thumb moves by 24
  // when `trackOn` aligns it to the end. `nicknamePhone`, `menuCardPhone`, `inputLocked` and
  // `counterFull` hold just what differs from their base entries.
  return StyleSheet.create({
    profileCard: { flexDirection: 'row', alignItems: 'center', gap: 20, padding: 28, borderRadius: 24 },
    profileCardPhone: { gap: 14, padding: 18, borderRadius: 20 },
    profileTexts: { flex: 1, minWidth: 0, gap: 4 },
    nickname: { color: look.userNickname, fontSize: 30, lineHeight: 38, fontWeight: '800' },
    nicknamePhone: { fontSize: 24, lineHeight: 32 },
    signature: { color: look.metaText, fontSize: 14, lineHeight: 20 },
    avatar: { ...centred, overflow: 'hidden', backgroundColor: look.avatarFallbackBg },
    avatarFrame: { padding: 3, borderRadius: 99, backgroundColor: look.avatarWrapperBg },
    editButton: {
      ...centred,
      flexDirection: 'row',
      gap: 6,
      minHeight: 40,
      paddingHorizontal: 14,
      borderRadius: 20,
      backgroundColor: look.editBtnBg,
    },
    editButtonText: { color: look.editBtnIcon, fontSize: 14, lineHeight: 20, fontWeight: '600' },

    sectionTitle: { marginTop: 12, color: look.sectionTitle, fontSize: 18, lineHeight: 26, fontWeight: '700' },

    // The profile page's menu, a grid of cards
    menu: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
    menuRow: { flexDirection: 'row', gap: 8 },
    menuCard: { ...card, ...centred, flex: 1, minWidth: 72, gap: 10, paddingVertical: 18, paddingHorizontal: 8 },
    menuCardPhone: { minHeight: 76, gap: 6, paddingVertical: 10, borderRadius: 16 },
    menuIcon: { ...centred, width: 48, height: 48, borderRadius: 24 },
    menuIconPhone: { width: 38, height: 38, borderRadius: 19 },
    menuLabel: { color: look.menuLabel, fontSize: 14, lineHeight: 20, fontWeight: '600' },

    card: { ...card, paddingVertical: 6 },
    cardTitle: {
      paddingTop: 12,
      paddingHorizontal: 18,
      color: look.sectionTitle,
      fontSize: 16,
      lineHeight: 24,
      fontWeight: '700',
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 14,
      minHeight: 64,
      paddingVertical: 10,
      paddingHorizontal: 18,
    },
    rowIcon: { ...centred, width: 40, height: 40, borderRadius: 20, backgroundColor: look.accountPhoneBg },
    rowTexts: { flex: 1, minWidth: 0, gap: 2 },
    rowLabel: { color: look.accountLabel, fontSize: 13, lineHeight: 18 },
    rowValue: { color: look.accountValue, fontSize: 16, lineHeight: 22, fontWeight: '600' },
    divider: { height: 1, marginLeft: 72, marginRight: 18, backgroundColor: look.accountDivider },
    eyeButton: { ...centred, width: 44, height: 44, borderRadius: 22, backgroundColor: look.eyeBtnBg },

    track: { width: 58, height: 34, padding: 3, borderRadius: 17, backgroundColor: look.saveDisabled },
    trackOn: { alignItems: 'flex-end', backgroundColor: look.saveMid },
    thumb: { width: 28, height: 28, borderRadius: 14, backgroundColor: ON_MAIN },
    footer: { marginTop: 20, color: look.accountLabel, fontSize: 12, lineHeight: 20, textAlign: 'center' },

    // The buttons for signing out and deleting the account
    leave: { alignItems: 'center', gap: 14, marginTop: 16 },
    logout: {
      ...centred,
      flexDirection: 'row',
      gap: 8,
      width: '78%',
      maxWidth: 360,
      minHeight: 50,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: look.logoutBorder,
      backgroundColor: look.logoutBg,
    },
    logoutText: { color: look.logoutText, fontSize: 16, lineHeight: 22, fontWeight: '600' },
    deleteAccount: {
      color: look.accountLabel,
      fontSize: 13,
      lineHeight: 20,
      textDecorationLine: 'underline',
    },

    // The dialog for editing the profile
    editCard: { maxWidth: 500, borderRadius: 24, backgroundColor: look.editModalBg },
    editStrip: { height: 6 },
    editContent: { gap: 18, padding: 20 },
    editHeader: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    editHeaderIcon: { ...centred, width: 44, height: 44, borderRadius: 14 },
    editTitle: { flex: 1, color: look.inputLabel, fontSize: 20, lineHeight: 28, fontWeight: '700' },
    closeButton: { ...centred, width: 40, height: 40, borderRadius: 20, backgroundColor: look.eyeBtnBg },
    editTop: { flexDirection: 'row', gap: 16 },
    avatarButton: {
      ...centred,
      width: 92,
      height: 92,
      borderWidth: 2,
      borderRadius: 46,
      borderColor: look.textInputBorder,
      backgroundColor: look.avatarFallbackBg,
    },
    avatarPicture: { width: 88, height: 88, borderRadius: 44 },
    avatarBadge: {
      ...centred,
      position: 'absolute',
      right: 2,
      bottom: 2,
      width: 24,
      height: 24,
      borderWidth: 2,
      borderRadius: 12,
      borderColor: ON_MAIN,
      backgroundColor: look.saveMid,
    },
    field: { flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: 0, gap: 6 },
    fieldHeader: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    fieldIcon: { ...centred, width: 20, height: 20, borderRadius: 6 },
    fieldLabel: { flex: 1, color: look.inputLabel, fontSize: 14, lineHeight: 20, fontWeight: '600' },
    fieldLock: { ...centred, width: 30, height: 30, borderRadius: 15, backgroundColor: look.eyeBtnBg },
    input: {
      minHeight: 44,
      paddingVertical: 10,
      paddingHorizontal: 14,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: look.textInputBorder,
      backgroundColor: look.textInputBg,
      color: look.textInputColor,
      fontSize: 16,
      lineHeight: 22,
    },
    inputLocked: { borderColor: look.readonlyBorder, backgroundColor: look.readonlyBg, color: look.readonlyText },
    inputHigh: { minHeight: 96, textAlignVertical: 'top' },
    counter: {
      alignSelf: 'flex-end',
      paddingHorizontal: 8,
      borderRadius: 9,
      backgroundColor: look.charCountBg,
      color: look.charCountText,
      fontSize: 12,
      lineHeight: 18,
    },
    counterFull: { color: look.charCountFull },
    refused: { borderColor: error.color, backgroundColor: error.background },
    errorText: { color: error.color, fontSize: 13, lineHeight: 18 },
    buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: 12 },
    button: {
      ...centred,
      flex: 1,
      flexDirection: 'row',
      gap: 6,
      minHeight: 48,
      paddingHorizontal: 10,
      borderRadius: 12,
    },
    cancelOutline: { borderWidth: 1, borderColor: look.cancelBorder },
    saveButton: { ...centred, ...StyleSheet.absoluteFill, borderRadius: 12 },
    saveDisabled: { opacity: 0.45, backgroundColor: look.saveDisabled },

    // Dialogs that ask for confirmation
    question: { maxWidth: 400, borderRadius: 24, backgroundColor: look.logoutModalBg },
    questionContent: { alignItems: 'center', padding: 28 },
    questionIcon: { ...centred, width: 72, height: 72, marginBottom: 20, borderRadius: 36 },
    questionTitle: {
      color: look.logoutModalTitle,
      fontSize: 20,
      lineHeight: 28,
      fontWeight: '700',
      textAlign: 'center',
    },
    questionText: {
      marginTop: 8,
      marginBottom: 22,
      color: look.logoutModalDesc,
      fontSize: 14,
      lineHeight: 20,
      textAlign: 'center',
    },
    cancel: { backgroundColor: look.logoutCancelBg },
    confirm: { backgroundColor: look.logoutConfirmBg },
    cancelText: { flexShrink: 1, color: look.logoutCancelText, fontSize: 15, lineHeight: 20, fontWeight: '600' },
    confirmText: { flexShrink: 1, color: look.logoutConfirmText, fontSize: 15, lineHeight: 20, fontWeight: '600' },
    busy: { opacity: 0.6 },
    codeBlock: { alignSelf: 'stretch', gap: 12, marginBottom: 20 },
    codePhone: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    codePhoneText: { color: look.accountValue, fontSize: 13, lineHeight: 18, fontWeight: '600' },
    codeRow: { flexDirection: 'row', gap: 10 },
    codeInput: { flex: 1, minWidth: 0, minHeight: 50, fontVariant: ['tabular-nums'] },
    codeButton: { flex: 0, flexBasis: 'auto', minWidth: 116, minHeight: 50, backgroundColor: look.saveMid },
  });
}

/**
 * Gives a component the sheet along with the raw values behind it. It has to be called during
 * render like any hook, and the memo belongs to the calling component, so two components that use
 * it build a sheet each.
 */
export function useProfileStyles() {
  const theme = useAppTheme();
  const own = useProfileColors();
  // The dependencies are compared by identity. The sheet is therefore kept while both hooks return
  // the same objects, and rebuilt as soon as one returns a new object, even if the colours in it
  // are equal.
  const styles = useMemo(() => createStyles(theme, own), [theme, own]);
  // `look` and `dark` go along for values that are passed as props and so cannot come from the
  // sheet. Both are read from the same `theme` as the styles, so they cannot disagree with them
  // within a render.
  return { styles, look: theme.custom.profileLegacy.screen, dark: theme.dark };
}
