import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import type { RootRoutes } from '@/app/navigation';
import { useUserStore } from '@/data/user/useUserStore';
import { LoadingFallback } from '@/app/components/LoadingFallback';

/** For links that match no page: opens the home page or the sign-in page. */
export function NotFoundRedirectScreen({ navigation }: NativeStackScreenProps<RootRoutes, 'NotFound'>) {
  const isLoggedIn = useUserStore((state) => state.isLoggedIn);
  useEffect(() => {
    // Wait until the navigators have finished opening this page.
    const timer = setTimeout(() => {
      const start = isLoggedIn
        ? ({ name: 'Main', params: { screen: 'Home' } } as const)
        : ({ name: 'Auth', params: { screen: 'Login' } } as const);
      navigation.reset({ index: 0, routes: [start] });
    }, 0);
    return () => clearTimeout(timer);
  }, [isLoggedIn, navigation]);
  return <LoadingFallback />;
}
