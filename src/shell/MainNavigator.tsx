import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { MainRoutes, RootRoutes } from '@/app/navigation';
import { screenOptions } from '@/app/routes';
import { routesAt } from '@/app/routeTable';
import { AppLayout } from './layout/AppLayout';
import { RestingPage } from './RestingPage';
import { screens } from './screens';

const Pages = createBottomTabNavigator<MainRoutes>();

/** The main pages inside the layout. Each is made at its first visit and kept from then on. */
export function MainNavigator({ navigation, route }: NativeStackScreenProps<RootRoutes, 'Main'>) {
  return (
    <AppLayout navigation={navigation} route={route}>
      <Pages.Navigator
        backBehavior="history"
        screenOptions={screenOptions.headerHidden}
        screenLayout={({ children }) => <RestingPage>{children}</RestingPage>}
        tabBar={() => null}
      >
        {routesAt('main').map((name) => (
          <Pages.Screen key={name} name={name} component={screens[name] as ComponentType} />
        ))}
      </Pages.Navigator>
    </AppLayout>
  );
}
