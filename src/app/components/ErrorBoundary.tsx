/*
 * Catches errors thrown while its children are drawn and puts a message with a retry button in
 * their place. After such an error React first calls getDerivedStateFromError, so that the next
 * drawing already shows ErrorScreen; componentDidCatch then adds the component stack and reports
 * the error. Retrying puts NO_ERROR back, and the children are mounted anew. If they throw again,
 * the same path starts over.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from 'react-native-paper';
import { env } from '@/app/config/env';
import { diagnosticError } from '@/app/diagnostics';
import { type AppTheme, useAppTheme } from '@/app/theme/themes';
import { commonLegacy } from '@/app/theme/screenColors';
import { variantOf } from '@/app/theme/pairs';
import { Icon } from './Icon';

type BoundaryProps = { fallbackMessage?: string; children?: ReactNode };
type BoundaryState = { hasError: boolean; error: unknown; errorInfo: string | null };

/**
 * Both the first state and the one after a retry. setState merges, so a field left out here would
 * keep its value from the last error.
 */
const NO_ERROR: BoundaryState = { hasError: false, error: null, errorInfo: null };

export class ErrorBoundary extends Component<BoundaryProps, BoundaryState> {
  override state = NO_ERROR;

  /**
   * React calls this while it renders, so it must have no side effects: reporting waits for
   * componentDidCatch.
   */
  static getDerivedStateFromError(error: unknown): Partial<BoundaryState> {
    return { hasError: true, error };
  }

  /**
   * Runs once the error screen is already drawn, so a development build first shows an empty stack
   * and then fills it in.
   */
  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    this.setState({ errorInfo: componentStack ?? null });
    diagnosticError('react.error-boundary', error, { componentStack });
    if (env.IS_DEV) console.error('ErrorBoundary caught an error:', error, componentStack);
  }

  override render() {
    const { hasError, error, errorInfo } = this.state;
    if (!hasError) return this.props.children;
    return (
      <ErrorScreen
        message={this.props.fallbackMessage}
        details={env.IS_DEV ? { error: String(error), stack: errorInfo ?? '' } : null}
        onRetry={() => this.setState(NO_ERROR)}
      />
    );
  }
}

/**
 * Fixed light colours for when the theme has no custom part.
 */
const LIGHT = variantOf(commonLegacy, 'light');

type ErrorScreenProps = { message?: string; details: { error: string; stack: string } | null; onRetry: () => void };

/**
 * Separate from the boundary because useAppTheme is a hook, which a class component can't call.
 */
function ErrorScreen({ message, details, onRetry }: ErrorScreenProps) {
  // The outermost error boundary has no theme provider around it.
  const theme: Partial<AppTheme> = useAppTheme();
  const colours = (theme.custom?.commonLegacy ?? LIGHT).errorBoundary;
  return (
    <View role="alert" style={[styles.screen, { backgroundColor: colours.background }]}>
      <Icon name="alert-circle-outline" size={64} color={colours.icon} />
      <Text style={[styles.title, { color: colours.title }]}>出错了</Text>
      <Text style={[styles.message, { color: colours.description }]}>{message ?? '应用遇到了一个错误，请重试'}</Text>
      {details ? (
        <ScrollView style={[styles.details, { backgroundColor: colours.errorContainer }]}>
          <Text style={[styles.code, { color: colours.errorText }]}>{details.error}</Text>
          <Text style={[styles.code, { color: colours.stackText }]}>{details.stack}</Text>
        </ScrollView>
      ) : null}
      <Button mode="contained" onPress={onRetry} style={styles.button}>
        重试
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  title: { marginTop: 16, fontSize: 20, fontWeight: 'bold' },
  message: { marginTop: 8, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  details: { alignSelf: 'stretch', maxHeight: 200, marginTop: 16, padding: 12, borderRadius: 8, flexGrow: 0 },
  code: { fontFamily: 'monospace', fontSize: 12, lineHeight: 16 },
  button: { marginTop: 24 },
});
