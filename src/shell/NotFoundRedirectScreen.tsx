import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import type { RootRoutes } from '@/app/navigation';
import { useUserStore } from '@/data/user/useUserStore';
import { PageLoading } from '@/app/components/PageLoading';

/** A link that leads nowhere ends at the start page. */
export function NotFoundRedirectScreen({ navigation }: NativeStackScreenProps<RootRoutes, 'NotFound'>) {
  const isLoggedIn = useUserStore((state) => state.isLoggedIn);
  useEffect(() => {
    // The navigators first finish what brought the learner here.
    const timer = setTimeout(() => {
      const start = isLoggedIn
        ? ({ name: 'Main', params: { screen: 'Home' } } as const)
        : ({ name: 'Auth', params: { screen: 'Login' } } as const);
      navigation.reset({ index: 0, routes: [start] });
    }, 0);
    return () => clearTimeout(timer);
  }, [isLoggedIn, navigation]);
  return <PageLoading />;
}
