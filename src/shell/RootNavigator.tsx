/*
 * Chooses the screens of the outermost stack by whether somebody is signed in: Main with the pages
 * over the whole window, or Auth. Pages at the place 'always' and NotFound exist in both cases.
 * The other group isn't registered at all, so when isLoggedIn changes, the stack drops its screens
 * without any call to navigate. IdentityPrompt lies beside the stack and stays mounted through
 * such a change.
 */
import { useIsFocused } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { type ComponentType, type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { type RootRoutes, useAppNavigation } from '@/app/navigation';
import { screenOptions } from '@/app/routes';
import { routeEntry, routesAt } from '@/app/routeTable';
import { useUserStore } from '@/data/user/useUserStore';
import { whenBackKey } from '@/platform/back';
import { AuthNavigator } from './AuthNavigator';
import { IdentityPrompt } from './IdentityPrompt';
import { MainNavigator } from './MainNavigator';
import { NotFoundRedirectScreen } from './NotFoundRedirectScreen';
import { FreezeWhenHidden } from './FreezeWhenHidden';
import { screens } from './screens';

const Stack = createNativeStackNavigator<RootRoutes>();

export function RootNavigator() {
  const isLoggedIn = useUserStore((state) => state.isLoggedIn);
  return (
    <>
      <Stack.Navigator
        screenOptions={screenOptions.headerHidden}
        screenLayout={({ children }) => <FreezeWhenHidden>{children}</FreezeWhenHidden>}
      >
        {isLoggedIn ? (
          <Stack.Group>
            <Stack.Screen name="Main" component={MainNavigator} />
            {fullScreens('signedIn')}
          </Stack.Group>
        ) : (
          <Stack.Screen name="Auth" component={AuthNavigator} />
        )}
        {fullScreens('always')}
        <Stack.Screen name="NotFound" component={NotFoundRedirectScreen} />
      </Stack.Navigator>
      <IdentityPrompt />
    </>
  );
}

/**
 * Called as a function and not used as a component, because a navigator accepts only screens,
 * groups and fragments as its children.
 */
const fullScreens = (place: 'signedIn' | 'always') =>
  routesAt(place).map((name) => (
    <Stack.Screen
      key={name}
      name={name}
      component={screens[name] as ComponentType}
      options={{ title: routeEntry(name).title }}
      layout={({ children }) => (
        <View role="main" style={styles.page}>
          <WayOut />
          {name === 'AiTalkSession' ? <EndsWhenLeft>{children}</EndsWhenLeft> : children}
        </View>
      )}
    />
  ));

/** If a link opened the page, Android's back key leads to the home or sign-in page instead of closing the app. */
function WayOut() {
  const navigation = useAppNavigation();
  useEffect(
    () =>
      whenBackKey(() => {
        // False leaves the key press to other handlers: with a history the stack goes back by
        // itself, and a page behind another one mustn't answer.
        if (navigation.canGoBack() || !navigation.isFocused()) return false;
        // NotFound then resets the stack to Main or Auth, depending on isLoggedIn.
        navigation.navigate('NotFound');
        return true;
      }),
    [navigation],
  );
  return null;
}

/** Ends a conversation behind another page, because it uses the microphone and speaks. */
const EndsWhenLeft = ({ children }: { children: ReactNode }) => (useIsFocused() ? children : null);

const styles = StyleSheet.create({ page: { flex: 1 } });
