import { registerRootComponent } from 'expo';
import { Text } from 'react-native';

// The least that this stack can draw: nothing in the app can be quicker.
registerRootComponent(() => <Text>Lexivo</Text>);
