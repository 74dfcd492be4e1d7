import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Loading } from '@/app/components/Loading';

/** What comes sooner needs no sign that it is coming. */
const PATIENCE = 200;

export function PageLoading() {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return <Loading visible={isLate} text="" style={StyleSheet.absoluteFill} />;
}
