/*
 * Fills its parent with a spinner without text once useIsLate returns true.
 */
import { StyleSheet } from 'react-native';
import { Loading } from '@/app/components/Loading';
import { useIsLate } from '@/app/screen/useIsLate';

export const LoadingFallback = () => <Loading visible={useIsLate()} text="" style={StyleSheet.absoluteFill} />;
