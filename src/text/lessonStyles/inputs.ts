import { StyleSheet } from 'react-native';
import { centred, MONOSPACE, palette } from './base';

// Where a learner types: the characters to copy, and an input for each dictated word.

/** The text that is measured and the one that is seen must take the same room. */
const proxyText = {
  position: 'absolute',
  paddingHorizontal: 2,
  paddingVertical: 2,
  fontWeight: 'bold',
  textAlign: 'center',
  includeFontPadding: false,
} as const;

const wordInput = {
  padding: 0,
  borderBottomWidth: 1.5,
  borderBottomColor: palette.outlineVariant,
  outlineWidth: 0,
  fontWeight: 'bold',
  textAlign: 'center',
  color: palette.onSurface,
  backgroundColor: 'transparent',
} as const;

export const inputStyles = StyleSheet.create({
  inputSection: { alignItems: 'center', width: '100%' },

  singleWordInputContainer: { ...centred, width: '100%' },
  singleWordInputItem: { alignItems: 'center', minWidth: 72 },
  singleWordInput: { ...wordInput, fontSize: 24 },
  multiWordInputContainer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    justifyContent: 'center',
    gap: 4,
    width: '100%',
  },
  multiWordInputItem: { alignItems: 'center', minWidth: 60 },
  multiWordInput: wordInput,
  multiWordPhoneticText: {
    fontFamily: MONOSPACE,
    fontSize: 14,
    textAlign: 'center',
    color: palette.onSurfaceVariant,
  },
  multiWordMeaningText: { fontSize: 14, textAlign: 'center', color: palette.onSurfaceVariant },

  inputProxyShell: { justifyContent: 'flex-end', overflow: 'hidden' },
  inputProxyMeasureText: { ...proxyText, top: 0, left: 0, opacity: 0 },
  inputProxyText: { ...proxyText, right: 0, bottom: 0, left: 0, zIndex: 1, pointerEvents: 'none' },
  inputProxyCapture: {
    ...StyleSheet.absoluteFill,
    zIndex: 2,
    padding: 0,
    borderWidth: 0,
    outlineWidth: 0,
    backgroundColor: 'transparent',
  },
  errorCountHint: { marginTop: 8, fontSize: 13, textAlign: 'center', color: palette.error },

  copyInputStage: { alignItems: 'center', width: '100%', paddingHorizontal: 8, paddingVertical: 4 },
  // Neither focus nor a wrong letter changes the stage: the letters tell it all.
  copyInputStageFocused: { opacity: 1 },
  copyInputStageInvalid: { opacity: 1 },
  copyReferenceTextWrap: {
    ...centred,
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: 8,
    columnGap: 2,
    width: '100%',
    minHeight: 72,
  },
  copyReferenceChar: {
    paddingHorizontal: 1,
    paddingBottom: 4,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
    fontWeight: '700',
    color: palette.onSurface,
  },
  copyReferenceCharPending: { color: palette.onSurfaceVariant, opacity: 0.42 },
  copyReferenceCharTyped: { color: '#0891B2' },
  copyReferenceCharCorrected: { color: 'rgb(245, 158, 11)' },
  copyReferenceCharWrong: { color: palette.error },
  copyReferenceCharCurrent: { borderBottomColor: '#F59E0B' },
  copyHiddenInput: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: 1,
    height: 1,
    margin: 0,
    padding: 0,
    opacity: 0.01,
  },
});
