import { StyleSheet } from 'react-native';
import { centred, palette } from './base';
import { sheetColors } from './colors';

// In light mode, the styles whose names end in "Light" are added.

const GLOW = 92;

export const keyboardStyles = StyleSheet.create({
  typingKeyboardContainer: { alignSelf: 'center', width: '100%', maxWidth: 620, marginTop: 14 },
  typingKeyboardStage: {
    width: '100%',
    minHeight: 248,
    paddingTop: 18,
    paddingHorizontal: 8,
    paddingBottom: 12,
    backgroundColor: 'transparent',
  },
  typingKeyboardRows: { zIndex: 1, gap: 5 },
  typingRow: { flexDirection: 'row', justifyContent: 'center', gap: 3 },

  typingKey: {
    ...centred,
    width: 36,
    height: 36,
    borderWidth: 1,
    borderColor: palette.outline,
    borderRadius: 7,
    backgroundColor: palette.inverseSurface,
    overflow: 'hidden',
  },
  typingKeyLight: { borderColor: palette.outlineVariant, backgroundColor: palette.surface },
  typingKeyBig: { width: 62 },
  typingKeyShift: { width: 50 },
  typingKeySmall: { width: 76 },
  typingKeyFunc: { width: 92 },
  typingKeySpace: { width: 236 },
  typingKeyAlt: { width: 66 },
  // A highlighted key is pale even in dark mode, so its text stays dark.
  typingKeyHighlight: { borderColor: palette.tertiary, backgroundColor: palette.tertiaryContainer },
  typingKeyHighlightLight: { borderColor: palette.primary, backgroundColor: palette.primaryContainer },
  typingKeyGlow: {
    position: 'absolute',
    top: '50%',
    left: '50%',
    width: GLOW,
    height: GLOW,
    marginTop: -GLOW / 2,
    marginLeft: -GLOW / 2,
    borderRadius: GLOW / 2,
    backgroundColor: palette.tertiary,
    opacity: 0.26,
  },
  typingKeyGlowLight: { backgroundColor: palette.primary, opacity: 0.14 },
  typingKeyTopText: { color: sheetColors.upperSign },
  typingKeyTopTextLight: { color: palette.onSurfaceVariant },
  typingKeyBottomText: { fontWeight: '600', color: palette.inverseOnSurface },
  typingKeyBottomTextLight: { color: palette.onSurface },

  typingHandsOverlay: {
    position: 'absolute',
    top: 10,
    right: 8,
    bottom: 10,
    left: 8,
    zIndex: 20,
    elevation: 20,
    pointerEvents: 'none',
  },
  typingHandsSvg: { width: '100%', height: '100%' },
});
