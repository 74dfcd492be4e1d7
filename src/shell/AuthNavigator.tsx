/*
 * Builds the stack of pages that the route table lists at the place 'auth'. Each route name gives
 * a screen its component and its title, and the shared layout puts every page into a main landmark
 * that freezes some time after the page is covered. The stack starts at Login, whatever order the
 * table has.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AuthRoutes } from '@/app/navigation';
import { screenOptions } from '@/app/routes';
import { routeEntry, routesAt } from '@/app/routeTable';
import { FreezeWhenHidden } from './FreezeWhenHidden';
import { screens } from './screens';

const Stack = createNativeStackNavigator<AuthRoutes>();

export function AuthNavigator() {
  return (
    <Stack.Navigator
      initialRouteName="Login"
      screenOptions={screenOptions.headerHidden}
      screenLayout={({ children }) => (
        <FreezeWhenHidden>
          <View role="main" style={styles.page}>
            {children}
          </View>
        </FreezeWhenHidden>
      )}
    >
      {routesAt('auth').map((name) => (
        <Stack.Screen
          key={name}
          name={name}
          component={screens[name] as ComponentType}
          options={{ title: routeEntry(name).title }}
        />
      ))}
    </Stack.Navigator>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
