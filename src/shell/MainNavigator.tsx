/*
 * Places the pages of the route table's 'main' place inside the app's layout. AppLayout receives
 * the root stack's navigation and route and lies around the navigator, so it stays mounted while
 * the pages within it change. Each page takes its component and title by route name and freezes
 * some time after another one covers it.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { MainRoutes, RootRoutes } from '@/app/navigation';
import { routeEntry, routesAt } from '@/app/routeTable';
import { createPagesNavigator } from '@/app/screen/pagesNavigator';
import { AppLayout } from './layout/AppLayout';
import { FreezeWhenHidden } from './FreezeWhenHidden';
import { screens } from './screens';

const Pages = createPagesNavigator<MainRoutes>();

export function MainNavigator({ navigation, route }: NativeStackScreenProps<RootRoutes, 'Main'>) {
  return (
    <AppLayout navigation={navigation} route={route}>
      <Pages.Navigator screenLayout={({ children }) => <FreezeWhenHidden>{children}</FreezeWhenHidden>}>
        {routesAt('main').map((name) => (
          <Pages.Screen
            key={name}
            name={name}
            component={screens[name] as ComponentType}
            options={{ title: routeEntry(name).title }}
          />
        ))}
      </Pages.Navigator>
    </AppLayout>
  );
}
