import { registerRootComponent } from 'expo';
import { Text } from 'react-native';

// A page without the app, as a baseline for measurements.
registerRootComponent(() => <Text>Lexivo</Text>);
