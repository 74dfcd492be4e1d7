import { registerRootComponent } from 'expo';
import { Text } from 'react-native';

// A page with a single text, for comparison: the app can't be faster.
registerRootComponent(() => <Text>Lexivo</Text>);
