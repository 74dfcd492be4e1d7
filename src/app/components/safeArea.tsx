/*
 * Gives screens room beside notches and system bars in two ways. The hook returns the insets as
 * numbers, for callers that do their own layout, while the two components leave the insets to the
 * library's view. The scrolling component builds on the plain one and so shares its default edges.
 */
import { useMemo, type ReactNode } from 'react';
import { ScrollView, type ScrollViewProps, type StyleProp, type ViewStyle } from 'react-native';
import {
  type Edge,
  type NativeSafeAreaViewProps,
  SafeAreaView as DeviceSafeAreaView,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';

export type MinimumInsets = {
  minimumTopInset?: number;
  minimumRightInset?: number;
  minimumBottomInset?: number;
  minimumLeftInset?: number;
};

/** Each inset is at least as large as the caller needs. */
export function useResolvedSafeAreaInsets({
  minimumTopInset = 0,
  minimumRightInset = 0,
  minimumBottomInset = 0,
  minimumLeftInset = 0,
}: MinimumInsets = {}) {
  const nativeInsets = useSafeAreaInsets();
  // The larger value wins, not the sum: a native bottom inset of 34 with a minimum of 16 gives 34,
  // and a native 0 gives 16. The result stays the same object until `nativeInsets` or a minimum
  // changes.
  return useMemo(
    () => ({
      top: Math.max(nativeInsets.top, minimumTopInset),
      right: Math.max(nativeInsets.right, minimumRightInset),
      bottom: Math.max(nativeInsets.bottom, minimumBottomInset),
      left: Math.max(nativeInsets.left, minimumLeftInset),
      nativeInsets,
    }),
    [nativeInsets, minimumTopInset, minimumRightInset, minimumBottomInset, minimumLeftInset],
  );
}

const ALL_EDGES: readonly Edge[] = ['top', 'right', 'bottom', 'left'];

type SafeAreaViewProps = Omit<NativeSafeAreaViewProps, 'edges'> & MinimumInsets & { edges?: readonly Edge[] };

/** Keeps its content clear of notches and system bars. */
export function SafeAreaView({
  edges = ALL_EDGES,
  style,
  minimumTopInset: _top,
  minimumRightInset: _right,
  minimumBottomInset: _bottom,
  minimumLeftInset: _left,
  ...props
}: SafeAreaViewProps) {
  // The caller's style comes last, so it can override `flex: 1`.
  return <DeviceSafeAreaView edges={edges} style={[{ flex: 1 }, style]} {...props} />;
}

type SafeAreaScrollViewProps = Omit<ScrollViewProps, 'style'> &
  MinimumInsets & {
    children?: ReactNode;
    edges?: readonly Edge[];
    containerStyle?: StyleProp<ViewStyle>;
    scrollViewStyle?: StyleProp<ViewStyle>;
  };

/**
 * Without `edges`, the undefined value passed on takes the default of `SafeAreaView`, so four
 * edges apply. The remaining props, children included, go to the inner `ScrollView`.
 */
export function SafeAreaScrollView({
  edges,
  containerStyle,
  scrollViewStyle,
  minimumTopInset,
  minimumRightInset,
  minimumBottomInset,
  minimumLeftInset,
  ...props
}: SafeAreaScrollViewProps) {
  return (
    <SafeAreaView edges={edges} style={containerStyle}>
      <ScrollView style={scrollViewStyle} {...props} />
    </SafeAreaView>
  );
}
