import { StyleSheet } from 'react-native';
import { lifted, palette } from './base';

export const answerStyles = StyleSheet.create({
  sideAnswerCard: {
    ...lifted(8, 16),
    justifyContent: 'center',
    width: 170,
    minHeight: 120,
    maxHeight: 320,
    paddingHorizontal: 10,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: palette.outlineVariant,
    borderTopRightRadius: 12,
    borderBottomRightRadius: 12,
    backgroundColor: palette.surface,
  },
  sideAnswerText: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: palette.onSurface },
});
